#include "contracts/creatures/Food.h"

#include "core/money/SimpleMonetaryValueStructBased.h"
#include "platform/base/EnumTable.h"

namespace kt7 {

float FoodTypeExtensions::GetAmountBetween0AndMaxWhenEaten(FoodFoodTypes type) {
    static constexpr float none = 0;
    static constexpr platform::EnumTable<FoodFoodTypes, float> amounts({
        {FoodFoodTypes::Level0, 1},
        {FoodFoodTypes::Level1, 1.5f},
        {FoodFoodTypes::Level2, 2},
        {FoodFoodTypes::Level3, 3},
        {FoodFoodTypes::Level4, 4},
    });
    return amounts.Or(type, none);
}

SimpleMonetaryValueStructBased FoodTypeExtensions::GetPrice(FoodFoodTypes) {
    return SimpleMonetaryValueStructBased::Free();
}

} // namespace kt7
