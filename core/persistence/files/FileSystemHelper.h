#pragma once

#include "core/results/Result.h"

#include <string>
#include <vector>

namespace kt7 {

// Operations on files by their full paths, with failures as results of the caller's use case.
namespace FileSystemHelper {

inline constexpr char UNSAFE_REPLACEMENT = '_';
// With UNSAFE_REPLACEMENT for each character that may not stand in a file name, and for the dots of "." and "..".
std::string MakeSafeFileName(std::string fileName);

// A missing file counts as deleted.
Result<> DeleteNoThrow(const std::string& fullFileName, ErrorUseCases useCase);
Result<> DeleteFolderNoThrow(const std::string& fullFolderName, bool recursive, ErrorUseCases useCase);

// Paths of what lies directly in the folder, by name; none when that can't be read. "*" stands for any text.
std::vector<std::string> GetAllFiles(const std::string& pathName, const std::string& pattern = {});
std::vector<std::string> GetAllSubdirectories(const std::string& pathName, const std::string& pattern = {});
bool Matches(const std::string& name, const std::string& pattern);

} // namespace FileSystemHelper

} // namespace kt7
