// GfxAquarium: water, beauty, income and prices.
#include "contracts/containers/AquariumTypes.h"
#include "contracts/containers/ContainerSizes.h"
#include "contracts/containers/ILogicAquarium.h"
#include "contracts/containers/Publishing.h"
#include "contracts/creatures/ILogicCreature.h"
#include "contracts/furnishings/ILogicDecoration.h"
#include "contracts/game/ILogicGame.h"
#include "core/money/SimpleMonetaryValueStructBased.h"
#include "core/observables/IObservableObject.h"
#include "engine/connector/KT7ItemLibrary.h"
#include "engine/contract/scene/Single.h"
#include "game/balance/Prices.h"
#include "game/balance/ZRConstants.h"
#include "gfx/containers/GfxAquarium.h"
#include "gfx/game/GfxParameters.h"

#include <algorithm>
#include <cmath>

namespace kt7 {
namespace {

// Compared with "less than", so a cleanliness of exactly 0.9 is still enough.
constexpr float CleanEnough = 0.9f; // least cleanliness of a tank that may be published, 0 to 1

// Falls back to level 1 while there is no game, so the multipliers below can be asked for at any
// time.
int LevelOf(const GfxParameters& parameters) {
    ILogicGame* const game = parameters.LogicGame();
    return game ? game->Level() : 1;
}

// Rounds to the nearest integer, halves to the even one.
int32_t Rounded(float value) { return static_cast<int32_t>(std::lrint(value)); }

} // namespace

bool GfxAquarium::IsRound() const {
    return AquariumTypeExtensions::IsRound(logicAquarium_.AquariumPrototype()->AquariumType());
}

// The four green shares are the complement of the cleanliness: a tank at 0.75 gets 0.25 for each.
// The calcHard share doesn't depend on dirt, only on whether the tank holds salt water.
Shoalcore::WaterProperties GfxAquarium::GetWaterPropertiesRawValue() const {
    const float green = 1 - logicAquarium_.CleanlinessBetween0DirtyAnd1Clean();
    Shoalcore::WaterProperties water;
    water.greenGlass = water.greenWater = water.greenPlants = water.greenHard = green;
    water.calcHard = IsSaltWater() ? 0.55f : 0;
    return water;
}

// Grows linearly with the volume: 80 litres need 500, 1040 litres need 500 + 960 / 1920 * 3500 =
// 2250, and from 2000 litres on the need stays at 4000. The limits also keep the result above
// zero, which GetBeautyValueFrom0To1 needs as it divides by it.
int32_t GfxAquarium::DecoValueForMaxBeauty(float volumeInLitres) {
    const float litres = std::nearbyint(volumeInLitres);
    return std::clamp(Rounded(500.0f + (litres - 80.0f) / 1920.0f * 3500.0f), 200, 4000);
}

// Adds up the values of all decorations. One that the item library doesn't know adds nothing, and
// without the library the sum is 0.
int32_t GfxAquarium::DecoValue() {
    const auto* const items = Shoalcore::Single<Shoalcore::KT7ItemLibrary>();
    int32_t value = 0;
    if (!items) return value;
    for (ILogicDecoration* const decoration : logicAquarium_.Decorations().Items())
        if (const auto* const numbers = items->GetKT7DecoData(decoration->Prototype()->Id().Id()))
            value += numbers->value;
    return value;
}

// Share of the needed decoration value that is reached: 1125 in a tank of 1040 litres is 1125 /
// 2250 = 0.5. More decoration than needed still gives 1.
float GfxAquarium::GetBeautyValueFrom0To1() {
    const auto needed = static_cast<float>(DecoValueForMaxBeauty(logicAquarium_.ContainerSize().VolumeInLitres()));
    return std::clamp(static_cast<float>(DecoValue()) / needed, 0.0f, 1.0f);
}

// Reports the first thing that is missing, in the order dirt, decoration, adult fish. A tank that
// lacks several gets the next answer only when the one before is settled.
ILogicAquariumBeautifyStates GfxAquarium::GetBeautifyState() {
    using States = ILogicAquariumBeautifyStates;
    if (logicAquarium_.CleanlinessBetween0DirtyAnd1Clean() < CleanEnough) return States::BeautifyNeededDirty;
    // Round tanks skip this test, so they can be published without any decoration.
    if (!IsRound() && GetBeautyValueFrom0To1() < BeautyToBePublished) return States::BeautifyNeededDeco;
    // Points that the adult creatures must reach, one per 10 litres but 1 to 10 in total. A tank
    // of 60 litres needs 6: a medium adult (5) and one of a smaller class (1) are enough.
    int needed = std::clamp(Rounded(logicAquarium_.ContainerSize().VolumeInLitres() / 10), 1, 10);
    for (ILogicCreature* const creature : logicAquarium_.Creatures().Items()) {
        if (creature->MaturityState().Get() != MaturityStates::Adult) continue;
        using Sizes = ILogicCreaturePrototypeSizeClasses;
        const Sizes size = creature->Prototype()->SizeClass();
        // 25 is above the highest need of 10, so a single large adult is enough for any tank.
        needed -= size == Sizes::Large ? 25 : size == Sizes::Medium ? 5 : 1;
        if (needed <= 0) return States::ReadyForPublishing;
    }
    return States::BeautifyNeededAdultFish;
}

double GfxAquarium::GetPassiveMultiplierCoins(int64_t baseValue) {
    return ZRConstants::GetPassiveMultiplierCoins(baseValue, LevelOf(Parameters()));
}

double GfxAquarium::GetPassiveMultiplierGamePoints(int32_t) {
    return ZRConstants::GetPassiveMultiplierGamePoints(LevelOf(Parameters()));
}

// The price follows from the oversize slots alone; the price passed in and the last number have no
// influence.
SimpleMonetaryValueStructBased GfxAquarium::CorrectPriceBuyForOversize(const SimpleMonetaryValueStructBased&,
                                                                       int32_t slotsOversizeNoFiltersCurrentSkills,
                                                                       int32_t) {
    return Prices::OfOversize(slotsOversizeNoFiltersCurrentSkills);
}

SimpleMonetaryValueStructBased
GfxAquarium::GetPriceBuyEquipmentFilterLevel(ILogicEquipmentFilterLevelLevels equipmentFilterLevel,
                                             int32_t additionalSlots) {
    return Prices::OfFilter(equipmentFilterLevel, additionalSlots);
}

} // namespace kt7
