#include "core/persistence/storages/StorageBase.h"

#include "core/persistence/storages/StorageAnswers.h"

namespace kt7 {

IStorageContext::IStorageContext(const IInjectionManager& injectionManager)
    : FolderContext(injectionManager), BytePersisterContext(injectionManager), DelayedValueContext(injectionManager) {}

StorageBase::StorageBase(IStorageContext context, PersistenceOptions persistenceOption)
    : context_(std::move(context)), persistenceOption_(persistenceOption) {}

StorageBase::~StorageBase() = default;

LoadedRecord StorageBase::BinaryLoadNoThrowBlocking(const RecordType& type, std::span<const uint8_t> data) const {
    const BytePersister persister(context_.BytePersisterContext, persistenceOption_);
    Result<std::shared_ptr<PersistableBase>> record = persister.LoadNoThrow(type, data, PersistenceSystem());
    if (!record.Success()) return Answer(LoadResults::FailedInvalidData, record.Exception());
    return LoadedRecord::Of(LoadResults::Okay, std::move(record).Value());
}

Result<SaveResults> StorageBase::SaveBlocking(const PersistableBase& anObject, const RecordType& type,
                                              const File& file) {
    const BytePersister persister(context_.BytePersisterContext, persistenceOption_);
    const Result<Bytes> framed = persister.SaveNoThrow(anObject, PersistenceSystem());
    if (!framed.Success()) return Answer(SaveResults::FailedBinary, framed.Exception());
    return SaveFramedBlocking(framed.Value(), type, file);
}

Result<SaveResults> StorageBase::SaveFramedBlocking(const Bytes& framed, const RecordType& type, const File& file) {
    if (framed.empty()) return Answer(SaveResults::FailedBinary);
    const auto write = [&] {
        return NoThrow(type.UseCase, [&] { WriteBytesOrThrow(GetFullPathForFilenameBlocking(file), framed); });
    };
    Result<> written = write();
    if (!written.Success()) written = write();
    return written.Success() ? Answer(SaveResults::Okay) : Answer(SaveResults::FailedWriteFile, written.Exception());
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
