#include "core/persistence/storages/NonBlockingStorageBase.h"

#include "core/persistence/storages/StorageAnswers.h"

namespace kt7 {

NonBlockingStorageBase::NonBlockingStorageBase(IStorageContext context, PersistenceOptions persistenceOption)
    : context_(std::move(context)), persistenceOption_(persistenceOption) {}

NonBlockingStorageBase::~NonBlockingStorageBase() = default;

Reporting<Result<SaveResults>> NonBlockingStorageBase::Saving(std::shared_ptr<const PersistableBase> anObject,
                                                              RecordType type, File file) {
    return [self = Hold(this), anObject = std::move(anObject), type, file = std::move(file)](const auto& report) {
        const BytePersister persister(self->context_.BytePersisterContext, self->persistenceOption_);
        Result<Bytes> bytes = persister.SaveNoThrow(*anObject, self->PersistenceSystem());
        if (!bytes.Success() || bytes.Value().empty())
            return report(Answer(SaveResults::FailedBinary, bytes.Exception()));
        const std::string path = self->GetFullPathForFilenameBlocking(file);
        const SharedBytes blob = Share(std::move(bytes).Value());
        self->StartWriting(path, blob, type.UseCase, [=](const Result<>& first) {
            if (first.Success()) return report(Answer(SaveResults::Okay));
            self->StartWriting(path, blob, type.UseCase, [report](const Result<>& second) {
                report(second.Success() ? Answer(SaveResults::Okay)
                                        : Answer(SaveResults::FailedWriteServer, second.Exception()));
            });
        });
    };
}

Reporting<LoadedRecord> NonBlockingStorageBase::Loading(RecordType type, File file) {
    return [self = Hold(this), type, file = std::move(file)](const auto& report) {
        self->StartReading(self->GetFullPathForFilenameBlocking(file), type.UseCase, [=](const Result<Bytes>& bytes) {
            if (!bytes.Success()) return report(Answer(LoadResults::FailedUnknown, bytes.Exception()));
            if (bytes.Value().empty()) return report(Answer(LoadResults::FailedNoData, ResultException::NONE));
            const BytePersister persister(self->context_.BytePersisterContext, self->persistenceOption_);
            Result<std::shared_ptr<PersistableBase>> record =
                persister.LoadNoThrow(type, bytes.Value(), self->PersistenceSystem());
            report(record.Success() ? LoadedRecord::Of(LoadResults::Okay, std::move(record).Value())
                                    : Answer(LoadResults::FailedInvalidData, record.Exception()));
        });
    };
}

} // namespace kt7
