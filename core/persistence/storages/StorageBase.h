#pragma once

#include "core/base/Shared.h"
#include "core/persistence/storages/IStorage.h"

namespace kt7 {

// The base of storages whose reads and writes are finished when ReadBytesOrThrow and WriteBytesOrThrow return. A write
// that fails is tried once more.
class StorageBase : public Shared, public virtual IStorage {
public:
    ~StorageBase() override;

    PersistenceOptions PersistenceOption() const override { return persistenceOption_; }
    const IStorageContext& Context() const { return context_; }

protected:
    StorageBase(IStorageContext context, PersistenceOptions persistenceOption);

    virtual PersistenceSystems PersistenceSystem() const = 0;
    virtual std::string GetFullPathForFilenameBlocking(const File& file) const = 0;
    virtual void WriteBytesOrThrow(const std::string& fileName, std::span<const uint8_t> bytes) = 0;
    virtual Bytes ReadBytesOrThrow(const std::string& fileName) = 0;

    Result<SaveResults> SaveBlocking(const PersistableBase& anObject, const RecordType& type, const File& file) final;
    Result<SaveResults> SaveFramedBlocking(const Bytes& framed, const RecordType& type, const File& file) override;
    LoadedRecord LoadBlocking(const RecordType& type, const File& file) override;

    LoadedRecord BinaryLoadNoThrowBlocking(const RecordType& type, std::span<const uint8_t> data) const;

private:
    DelayedValueContext DelayedContext() const final { return context_.DelayedValueContext; }
    Reporting<Result<SaveResults>> Saving(std::shared_ptr<const PersistableBase> anObject, RecordType type,
                                          File file) final;
    Reporting<LoadedRecord> Loading(RecordType type, File file) final;

    const IStorageContext context_;
    const PersistenceOptions persistenceOption_;
};

} // namespace kt7
