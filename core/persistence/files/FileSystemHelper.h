#pragma once

#include "core/enums/SystemFolders.h"
#include "core/results/Result.h"

#include <string>
#include <vector>

namespace kt7 {

class File;
class Folder;
class IUIContext;

// Operations on files by their full paths, with failures as results of the caller's use case.
namespace FileSystemHelper {

inline constexpr char UNSAFE_REPLACEMENT = '_';
// With UNSAFE_REPLACEMENT for each character that may not stand in a file name, and for the dots of "." and "..".
std::string MakeSafeFileName(std::string fileName);

// Creates the destination's folder when it is missing, and replaces the destination as a whole. No user so far.
Result<> CopyNoThrow(const std::string& fullSourceFileName, const std::string& fullDestinationFileName,
                     ErrorUseCases useCase);
Result<bool> ExistsNoThrow(const std::string& fullFileName, ErrorUseCases useCase);
// A missing file counts as deleted.
Result<> DeleteNoThrow(const std::string& fullFileName, ErrorUseCases useCase);
Result<> DeleteFolderNoThrow(const std::string& fullFolderName, bool recursive, ErrorUseCases useCase);

// Paths of what lies directly in the folder, by name; none when that can't be read. "*" stands for any text.
std::vector<std::string> GetAllFiles(const std::string& pathName, const std::string& pattern = {});
std::vector<std::string> GetAllSubdirectories(const std::string& pathName, const std::string& pattern = {});
bool Matches(const std::string& name, const std::string& pattern);

// Splits a path in the system folder. False, and nothing in both, for a path that lies elsewhere. No user so far.
bool GetFolderAndFile(const std::string& fullPath, const IUIContext& uiContext, Folder& folder, File& file,
                      SystemFolders systemFolder);

} // namespace FileSystemHelper

} // namespace kt7
