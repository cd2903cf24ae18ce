#pragma once

#include "platform/base/NamedEnum.h"

#include <cstdint>

namespace kt7 {

class SimpleMonetaryValueStructBased;

// Foods of rising quality: the better, the longer it lasts.
PLATFORM_ENUM(FoodFoodTypes, int32_t, Level0, Level1, Level2, Level3, Level4)

struct Food {
    using FoodTypes = FoodFoodTypes;

    FoodTypes Type = FoodTypes::Level0;

    static constexpr Food Create(FoodTypes type) { return {type}; }
    friend constexpr bool operator==(const Food&, const Food&) = default;
};

namespace FoodTypeExtensions {
inline constexpr float MaxAmountFed = 4.0f;
inline constexpr float MaxAmountFedToTreatAsHungryInUI = 0.042f;
inline constexpr float SecondsEatingForAmountFedEqualsOne = 43200.0f; // of game time, for one unit of the amount fed
float GetAmountBetween0AndMaxWhenEaten(FoodFoodTypes type);           // an unknown food: 0
SimpleMonetaryValueStructBased GetPrice(FoodFoodTypes type);
} // namespace FoodTypeExtensions

PLATFORM_ENUM(FeedResults, int32_t, Success, ErrorUnknown, ErrorNull, ErrorInsufficientFunds, ErrorNotHungry,
              SuccessNearlyNotHungry)

namespace FeedResultExtensions {
inline constexpr float PercentageNearlyNotHungry =
    0.95f; // share of a food's amount from which a creature is nearly full
constexpr bool IsSuccess(FeedResults result) {
    return result == FeedResults::Success || result == FeedResults::SuccessNearlyNotHungry;
}
} // namespace FeedResultExtensions

PLATFORM_ENUM(PlaceFoodResults, int32_t, SuccessPlacedInContainer, SuccessDirectlyFed, ErrorUnknown)

namespace PlaceFoodExtensions {
constexpr bool IsSuccess(PlaceFoodResults result) { return result < PlaceFoodResults::ErrorUnknown; }
} // namespace PlaceFoodExtensions

} // namespace kt7
