#pragma once

#include "platform/base/NamedEnum.h"

#include <cstdint>

namespace kt7 {

// The filters of the shop. IShopPurchaseEncapsulation::FilteredBy tells whether a filter shows an offer.
PLATFORM_ENUM(ShopMarkers, int32_t, Coins, Diamonds, SkillPoints, LevelSkipper, Consumables, Sale, Creatures)

} // namespace kt7
