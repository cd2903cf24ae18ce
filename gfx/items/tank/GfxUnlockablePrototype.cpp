/*
 * Looks up a record's unlock price and level in the item library. A missing library counts like a
 * missing entry: both lead to default UnlockNumbers.
 */
#include "gfx/items/tank/GfxUnlockablePrototype.h"

#include "engine/connector/KT7ItemLibrary.h"
#include "engine/contract/scene/Single.h"
#include "game/balance/Prices.h"

namespace kt7 {

UnlockNumbers UnlockNumbersOf(const platform::Record* record) {
    const auto* const items = Shoalcore::Single<Shoalcore::KT7ItemLibrary>();
    const Shoalcore::KT7LogicData* const balance = items ? items->GetKT7PriceData(record) : nullptr;
    return balance ? UnlockNumbers{Prices::OfThing(balance->value, balance->premium), balance->level} : UnlockNumbers();
}

} // namespace kt7
