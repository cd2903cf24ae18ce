#include "core/persistence/storages/SimpleFileSystemStorage.h"

namespace kt7 {

SimpleFileSystemStorage::SimpleFileSystemStorage(IStorageContext context, kt7::Folder folder,
                                                 PersistenceOptions persistenceOption)
    : StorageBase(std::move(context), persistenceOption), folder_(std::move(folder)) {}

std::string SimpleFileSystemStorage::GetFullPathForFilenameBlocking(const File& file) const {
    return folder_.GetFullPathForFilename(Context().FolderContext, file);
}

void SimpleFileSystemStorage::WriteBytesOrThrow(const std::string& fileName, std::span<const uint8_t> bytes) {
    ReplaceFile(Files(), fileName, bytes);
}

Bytes SimpleFileSystemStorage::ReadBytesOrThrow(const std::string& fileName) { return Files().Read(fileName); }

Result<bool> SimpleFileSystemStorage::ExistsNoThrow(const File& file, ErrorUseCases useCase) {
    return NoThrow(useCase, [&] { return Files().Exists(GetFullPathForFilenameBlocking(file)); });
}

Result<> SimpleFileSystemStorage::DeleteNoThrow(const File& file, ErrorUseCases useCase) {
    return NoThrow(useCase, [&] { Files().Remove(GetFullPathForFilenameBlocking(file)); });
}

Result<Bytes> SimpleFileSystemStorage::LoadNativelyNoThrowBlocking(const File& localFile) {
    const Result<bool> exists = ExistsNoThrow(localFile, ErrorUseCases::Disk);
    if (exists.Success() && !exists.Value()) return Result<Bytes>::Of({});
    return NoThrow(ErrorUseCases::Disk, [&] { return Files().Read(GetFullPathForFilenameBlocking(localFile)); });
}

} // namespace kt7
