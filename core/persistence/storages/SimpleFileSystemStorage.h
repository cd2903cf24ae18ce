#pragma once

#include "core/persistence/storages/StorageBase.h"

namespace kt7 {

// One file per record in a folder. A save replaces the file as a whole, so an interrupted one leaves the old.
class SimpleFileSystemStorage : public StorageBase {
public:
    SimpleFileSystemStorage(IStorageContext context, kt7::Folder folder, PersistenceOptions persistenceOption);

    const kt7::Folder& Folder() const { return folder_; }

    Result<bool> ExistsNoThrow(const File& file, ErrorUseCases useCase) override;
    Result<> DeleteNoThrow(const File& file, ErrorUseCases useCase) override;
    // The bytes as they lie in the file; none for a missing one.
    Result<Bytes> LoadNativelyNoThrowBlocking(const File& localFile);

protected:
    PersistenceSystems PersistenceSystem() const override { return PersistenceSystems::LocalDisk; }
    std::string GetFullPathForFilenameBlocking(const File& file) const override;
    void WriteBytesOrThrow(const std::string& fileName, std::span<const uint8_t> bytes) override;
    Bytes ReadBytesOrThrow(const std::string& fileName) override;

    IFileLayer& Files() const { return *Context().Files; }

private:
    const kt7::Folder folder_;
};

// Stands in for a storage on a server: its files lie in the persistent folder.
class CloudStorageDummy final : public SimpleFileSystemStorage {
public:
    CloudStorageDummy(IStorageContext context, PersistenceOptions persistenceOption)
        : SimpleFileSystemStorage(std::move(context), kt7::Folder::PERSISTENT, persistenceOption) {}
};

} // namespace kt7
