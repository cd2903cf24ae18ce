#include "game/placed/UnlockedKindsRecord.h"

#include "core/persistence/IPersistableLoadHelper.h"
#include "core/persistence/IPersistableSaveHelper.h"

namespace kt7 {

template <class TFamily>
void UnlockedKindsCreationData<TFamily>::Load(IPersistableLoadHelper& helper, uint16_t) {
    Bought = helper.ReadStringsOrThrow(MaxEverPersisted);
}
template <class TFamily>
void UnlockedKindsCreationData<TFamily>::Save(IPersistableSaveHelper& helper) const {
    helper.WriteStringsOrThrow(Bought, MaxEverPersisted);
}

template struct UnlockedKindsCreationData<BackgroundFamily>;
template struct UnlockedKindsCreationData<GravelFamily>;
template struct UnlockedKindsCreationData<LightFamily>;
template struct UnlockedKindsCreationData<ScatteredFamily>;

} // namespace kt7
