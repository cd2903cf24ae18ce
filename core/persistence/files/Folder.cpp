#include "core/persistence/files/Folder.h"

#include "core/engine/IEngineManager.h"
#include "core/managers/IInjectionManager.h"
#include "core/persistence/ConverterFromBytesBasedOnBinaryWriter.h"
#include "core/persistence/ConverterToBytesBasedOnBinaryWriter.h"
#include "core/persistence/files/File.h"
#include "core/persistence/files/FileSystemHelper.h"
#include "core/results/Failures.h"

#include <algorithm>
#include <filesystem>

namespace kt7 {
namespace {

constexpr uint8_t PersistVersion = 0;

bool StaysInside(const std::string& subFolder) {
    const std::filesystem::path path(subFolder);
    return path.is_relative() && std::find(path.begin(), path.end(), "..") == path.end() &&
           subFolder.find('\0') == subFolder.npos;
}

} // namespace

FolderContext::FolderContext(const IInjectionManager& injectionManager)
    : engineManager_(injectionManager.Get<IEngineManager>()) {}

Folder::Folder(kt7::SystemFolders systemFolder, std::string subFolder)
    : systemFolder_(systemFolder), subFolder_(std::move(subFolder)) {
    if (!platform::IsDefined(systemFolder_) || !StaysInside(subFolder_) || (IsNone() && !subFolder_.empty()))
        throw ArgumentException("no folder of this program: " + subFolder_);
}

std::string Folder::GetFullFolder(const FolderContext& context) const {
    const std::string system = context.EngineManager()->GetSystemFolder(systemFolder_);
    return subFolder_.empty() ? system : (std::filesystem::path(system) / subFolder_).string();
}

std::string Folder::GetFullPathForFilename(const FolderContext& context, const File& file) const {
    return (std::filesystem::path(GetFullFolder(context)) / file.NameWithExtension()).string();
}

bool Folder::Exists(const FolderContext& context) const {
    std::error_code error;
    return std::filesystem::is_directory(GetFullFolder(context), error);
}

Result<> Folder::Delete(const FolderContext& context, bool recursive) const {
    return FileSystemHelper::DeleteFolderNoThrow(GetFullFolder(context), recursive, ErrorUseCases::Disk);
}

Result<> Folder::DeleteFiles(const FolderContext& context, const std::string& extension, bool recursive) const {
    return NoThrow(ErrorUseCases::Disk, [&] {
        const std::string pattern = extension.empty() ? File::Wildcard : File::GetWildcard(extension);
        std::vector<std::string> found;
        const auto collect = [&](const auto& entries) {
            for (const std::filesystem::directory_entry& entry : entries) {
                if (entry.is_regular_file() && FileSystemHelper::Matches(entry.path().filename().string(), pattern))
                    found.push_back(entry.path().string());
            }
        };
        const std::string folder = GetFullFolder(context);
        recursive ? collect(std::filesystem::recursive_directory_iterator(folder))
                  : collect(std::filesystem::directory_iterator(folder));
        for (const std::string& path : found) (void)FileSystemHelper::DeleteNoThrow(path, ErrorUseCases::Disk);
    });
}

Bytes Folder::Persist() const {
    ConverterToBytesBasedOnBinaryWriter writer;
    writer.WriteByteOrThrow(PersistVersion);
    writer.WriteByteOrThrow(systemFolder_);
    writer.WriteStringOrThrow(subFolder_);
    return writer.GetBytesAndCleanup().Value();
}

Folder Folder::Unpersist(const Bytes& persistedValue) {
    ConverterFromBytesBasedOnBinaryWriter reader(persistedValue);
    reader.ReadByteOrThrow(); // the version: there has been only one
    const auto systemFolder = static_cast<kt7::SystemFolders>(reader.ReadByteOrThrow());
    return Folder(systemFolder, reader.ReadStringOrThrow());
}

} // namespace kt7
