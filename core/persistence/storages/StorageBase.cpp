#include "core/persistence/storages/StorageBase.h"

#include "core/persistence/storages/StorageAnswers.h"

namespace kt7 {

IStorageContext::IStorageContext(const IInjectionManager& injectionManager)
    : FolderContext(injectionManager), BytePersisterContext(injectionManager), DelayedValueContext(injectionManager) {}

StorageBase::StorageBase(IStorageContext context, PersistenceOptions persistenceOption)
    : context_(std::move(context)), persistenceOption_(persistenceOption) {}

StorageBase::~StorageBase() = default;

Result<Bytes> StorageBase::BinarySaveNoThrowBlocking(const PersistableBase& anObject) const {
    return BytePersister(context_.BytePersisterContext, persistenceOption_).SaveNoThrow(anObject, PersistenceSystem());
}

LoadedRecord StorageBase::BinaryLoadNoThrowBlocking(const RecordType& type, std::span<const uint8_t> data) const {
    const BytePersister persister(context_.BytePersisterContext, persistenceOption_);
    Result<std::shared_ptr<PersistableBase>> record = persister.LoadNoThrow(type, data, PersistenceSystem());
    if (!record.Success()) return Answer(LoadResults::FailedInvalidData, record.Exception());
    return LoadedRecord::Of(LoadResults::Okay, std::move(record).Value());
}

Result<SaveResults> StorageBase::SaveBlocking(const PersistableBase& anObject, const RecordType& type,
                                              const File& file) {
    const Result<Bytes> bytes = BinarySaveNoThrowBlocking(anObject);
    if (!bytes.Success() || bytes.Value().empty()) return Answer(SaveResults::FailedBinary, bytes.Exception());
    const auto write = [&] {
        return NoThrow(type.UseCase, [&] { WriteBytesOrThrow(GetFullPathForFilenameBlocking(file), bytes.Value()); });
    };
    Result<> written = write();
    if (!written.Success()) written = write();
    if (!written.Success()) return Answer(SaveResults::FailedWriteFile, written.Exception());
    return Answer(SaveResults::Okay);
}

LoadedRecord StorageBase::LoadBlocking(const RecordType& type, const File& file) {
    const Result<bool> exists = ExistsNoThrow(file, type.UseCase);
    if (exists.Success() && !exists.Value()) return Answer(LoadResults::FailedNoData, ResultException::NONE);
    const Result<Bytes> bytes =
        NoThrow(type.UseCase, [&] { return ReadBytesOrThrow(GetFullPathForFilenameBlocking(file)); });
    if (!bytes.Success()) return Answer(LoadResults::FailedUnknown, bytes.Exception());
    if (bytes.Value().empty()) return Answer(LoadResults::FailedNoData, ResultException::NONE);
    return BinaryLoadNoThrowBlocking(type, bytes.Value());
}

Reporting<Result<SaveResults>> StorageBase::Saving(std::shared_ptr<const PersistableBase> anObject, RecordType type,
                                                   File file) {
    return [self = Hold(this), anObject = std::move(anObject), type, file = std::move(file)](const auto& report) {
        report(self->SaveBlocking(*anObject, type, file));
    };
}

Reporting<LoadedRecord> StorageBase::Loading(RecordType type, File file) {
    return [self = Hold(this), type, file = std::move(file)](const auto& report) {
        report(self->LoadBlocking(type, file));
    };
}

} // namespace kt7
