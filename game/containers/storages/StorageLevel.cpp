#include "game/containers/storages/StorageLevel.h"

#include "game/balance/Prices.h"

#include <deque>

namespace kt7 {

StorageLevel::~StorageLevel() = default;

StorageLevel& StorageLevel::Of(ILogicStorageLevelLevels level) {
    const auto sorted = StorageLevelLevelExtensions::AllLevelsSorted();
    static std::deque<StorageLevel> levels(sorted.begin(), sorted.end());
    return levels.at(static_cast<size_t>(level));
}

SimpleMonetaryValueStructBased StorageLevel::GetPriceBuy(const IBuyableBaseIContextBase& context) {
    return context.BuyOption() == IBuyableBaseBuyOptions::ForFree ? SimpleMonetaryValueStructBased::Free()
                                                                  : Prices::OfStorage(level_);
}

} // namespace kt7
