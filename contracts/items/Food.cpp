#include "contracts/items/Food.h"

#include "core/money/SimpleMonetaryValueStructBased.h"

namespace kt7 {

float FoodTypeExtensions::GetAmountBetween0AndMaxWhenEaten(FoodFoodTypes type) {
    static constexpr float amounts[] = {1, 1.5f, 2, 3, 4};
    return platform::IsDefined(type) ? amounts[static_cast<size_t>(type)] : 0;
}

SimpleMonetaryValueStructBased FoodTypeExtensions::GetPrice(FoodFoodTypes) {
    return SimpleMonetaryValueStructBased::Free();
}

} // namespace kt7
