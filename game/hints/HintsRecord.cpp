/*
 * Stores the hint positions as three fields without names, so Load must read them in the order in
 * which Save writes them.
 */
#include "game/hints/HintsRecord.h"

#include "core/persistence/IPersistableLoadHelper.h"
#include "core/persistence/IPersistableSaveHelper.h"

namespace kt7 {

void HintsCreationData::Load(IPersistableLoadHelper& helper, uint16_t) {
    NextCommonHintIndexToShow = helper.ReadIntOrThrow();
    // The limit applies to each list separately. Equal lengths aren't checked here;
    // HintsImpl::MixInSafely copes with lists that differ.
    NextHintIndexesToShow = helper.ReadIntsOrThrow(MaxLocalWindowTypesEverPersisted);
    NextHintIndexesToShowModalWindowTypes = helper.ReadIntsOrThrow(MaxLocalWindowTypesEverPersisted);
}
void HintsCreationData::Save(IPersistableSaveHelper& helper) const {
    helper.WriteIntOrThrow(NextCommonHintIndexToShow);
    helper.WriteIntsOrThrow(NextHintIndexesToShow, MaxLocalWindowTypesEverPersisted);
    helper.WriteIntsOrThrow(NextHintIndexesToShowModalWindowTypes, MaxLocalWindowTypesEverPersisted);
}

} // namespace kt7
