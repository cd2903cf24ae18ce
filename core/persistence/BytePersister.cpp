#include "core/persistence/BytePersister.h"

#include "core/managers/IInjectionManager.h"
#include "core/persistence/PersistableLoadHelper.h"
#include "core/persistence/PersistableSaveHelper.h"
#include "core/persistence/PersistenceManager.h"
#include "core/threading/IThreadingManager.h"

namespace kt7 {
namespace {

void ThrowIfFailed(const ResultException& failure) {
    if (!failure.IsNone()) failure.Rethrow();
}

PersistableKey KeyOf(const IInjectionManager& injectionManager) {
    const auto* const settings = injectionManager.Get<IPersistenceManagerSettings>();
    return settings ? settings->Key() : PersistableKey::OfBuild();
}

} // namespace

BytePersisterContext::BytePersisterContext(const IInjectionManager& injectionManager)
    : BytePersisterContext(injectionManager, KeyOf(injectionManager)) {}

BytePersisterContext::BytePersisterContext(const IInjectionManager& injectionManager, const PersistableKey& key)
    : threadingManager_(injectionManager.Get<IThreadingManager>()), key_(key) {}

bool BytePersister::MayHandle(const PersistableBase& record) const {
    return record.SupportsAsyncExecution() || context_.ThreadingManager()->IsOnMainThread();
}

Result<Bytes> BytePersister::SaveNoThrow(const PersistableBase& anObject, PersistenceSystems targetSystem) const {
    return NoThrow(anObject.ErrorUseCase(), [&] {
        if (!MayHandle(anObject)) throw MainThreadNeededException("this record is saved on the main thread");
        PersistableSaveHelper helper(option_, context_.Key());
        ThrowIfFailed(helper.Prepare().Exception());
        ThrowIfFailed(anObject.SaveNoThrow(helper, targetSystem).Exception());
        return helper.GetBytesAndCleanup();
    });
}

Result<std::shared_ptr<PersistableBase>> BytePersister::LoadNoThrow(const RecordType& type,
                                                                    std::span<const uint8_t> array,
                                                                    PersistenceSystems sourceSystem) const {
    return NoThrow(type.UseCase, [&] {
        if (array.empty()) throw OwnException("empty input");
        std::shared_ptr<PersistableBase> record = type.Create();
        if (!MayHandle(*record)) throw MainThreadNeededException("this record is loaded on the main thread");
        PersistableLoadHelper helper(array, option_, context_.Key());
        ThrowIfFailed(helper.Prepare().Exception());
        ThrowIfFailed(record->LoadNoThrow(helper, sourceSystem).Exception());
        return record;
    });
}

} // namespace kt7
