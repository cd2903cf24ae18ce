#include "contracts/creatures/CreatureTypes.h"

#include "contracts/containers/AquariumTypes.h"
#include "contracts/containers/ContainerSizes.h"
#include "contracts/containers/ContainerTypes.h"
#include "contracts/pictures/IconSprite.h"
#include "contracts/texts/ErrorTexts.h"
#include "contracts/texts/ILidManager.h"
#include "contracts/water/EquipmentFilterLevels.h"
#include "core/helpers/RoundingHelper.h"
#include "core/results/Failures.h"
#include "core/texts/IString.h"
#include "platform/drawing/Sprite.h"

#include <algorithm>

namespace kt7 {

using Types = ILogicCreaturePrototypeTypes;
using SizeClasses = ILogicCreaturePrototypeSizeClasses;
using Amounts = ILogicCreaturePrototypeSizeClassesAmounts;

ILogicCreaturePrototypeMultipleTypes MultipleTypesExtensions::ToMultiple(Types type) {
    const auto place = static_cast<int32_t>(type);
    return static_cast<ILogicCreaturePrototypeMultipleTypes>(place >= 1 && place <= 5 ? 1u << (place - 1) : 0u);
}

bool MultipleTypesExtensions::Contains(ILogicCreaturePrototypeMultipleTypes set, Types type) {
    return HasAny(set, ToMultiple(type));
}

namespace {

constexpr uint32_t Aquarium = 1, Habitat = 2, Nursery = 4, Storage = 8;

struct TypeRules {
    bool Breeds, Crosses, GrowsInstantly, IsRecolored, TakesStickers, IsFedInPercent, HasSizeClass;
    uint32_t Containers;
};

// clang-format off
constexpr platform::EnumTable<Types, TypeRules> typeRules({
    //                 breed  cross  grow   colour sticker fed %  size   containers
    {Types::Unknown,  {false, false, false, false, false, false, true,  0}},
    {Types::Fish,     {true,  true,  true,  true,  true,  false, true,  Aquarium | Habitat | Nursery | Storage}},
    {Types::BigFish,  {false, false, true,  false, false, true,  false, Habitat}},
    {Types::Crab,     {true,  false, true,  true,  false, false, true,  Aquarium | Habitat | Nursery | Storage}},
    {Types::Tetrapod, {true,  false, true,  true,  false, false, true,  Aquarium | Nursery | Storage}},
    {Types::Jelly,    {true,  false, true,  true,  false, false, true,  Aquarium | Nursery | Storage}},
});

struct SizeRules {
    int BaseUnits;
    float MinDimension;
    NamedText Text;
    IconTypesV2 Icon;
};
constexpr platform::EnumTable<SizeClasses, SizeRules> sizeRules({
    {SizeClasses::Small,  {1,  0, &ILidManager::Small,  IconTypesV2::FishS}},
    {SizeClasses::Medium, {5,  3, &ILidManager::Medium, IconTypesV2::FishM}},
    {SizeClasses::Large,  {25, 6, &ILidManager::Large,  IconTypesV2::FishL}},
});
constexpr SizeRules otherSize = {1, 0, nullptr, IconTypesV2::None};
// clang-format on

const TypeRules& RulesOf(Types type) { return typeRules.Or(type, typeRules[Types::Unknown]); }
const SizeRules& RulesOf(SizeClasses size) { return sizeRules.Or(size, otherSize); }
PermissionResults Answer(bool allowed) {
    return allowed ? PermissionResults::Permission : PermissionResults::NoPermissionAtAll;
}

} // namespace

namespace LogicCreaturePrototypeTypeClassExtensions {

PermissionResults CanBreed(Types type) { return Answer(RulesOf(type).Breeds); }
PermissionResults CanXBreed(Types type) { return Answer(RulesOf(type).Crosses); }
PermissionResults CanInstantGrow(Types type) { return Answer(RulesOf(type).GrowsInstantly); }
PermissionResults CanRecolor(Types type) { return Answer(RulesOf(type).IsRecolored); }
PermissionResults CanPlaceStickers(Types type) { return Answer(RulesOf(type).TakesStickers); }
bool UsePercentageFed(Types type) { return RulesOf(type).IsFedInPercent; }
bool ShowSizeClass(Types type) { return RulesOf(type).HasSizeClass; }
ILogicContainerPrototypeMultipleContainerTypes GetSupportedContainerTypes(Types type) {
    return static_cast<ILogicContainerPrototypeMultipleContainerTypes>(RulesOf(type).Containers);
}

} // namespace LogicCreaturePrototypeTypeClassExtensions

namespace LogicCreaturePrototypeSizeClassExtensions {

int GetBaseUnitsNeeded(SizeClasses size) { return RulesOf(size).BaseUnits; }
float GetInternalMinDimensionNeededRect(SizeClasses size) { return RulesOf(size).MinDimension; }
float GetInternalMinRadiusNeededRound(SizeClasses size) { return RulesOf(size).MinDimension; }
float GetInternalMinHeightNeededRound(SizeClasses size) { return RulesOf(size).MinDimension; }
std::shared_ptr<const IString> GetText(SizeClasses size, const IUIContext& uiContext) {
    return TextOf(RulesOf(size).Text, uiContext);
}
IconTypesV2 GetIconTypeV2(SizeClasses size) { return RulesOf(size).Icon; }
platform::Sprite GetSprite(SizeClasses size, const IUIContext& uiContext) {
    return IconSprite(GetIconTypeV2(size), uiContext);
}

} // namespace LogicCreaturePrototypeSizeClassExtensions

Amounts Amounts::CreateCurrent(int amountSmall, int amountMedium, int amountLarge, int amountAny) {
    return {amountSmall, amountMedium, amountLarge, amountAny, amountSmall + 5 * amountMedium + 25 * amountLarge};
}

Amounts Amounts::Add(const Amounts& other) const {
    return {AmountSmall + other.AmountSmall, AmountMedium + other.AmountMedium, AmountLarge + other.AmountLarge,
            AmountAny + other.AmountAny, BaseUnits + other.BaseUnits};
}

Amounts Amounts::Subtract(const Amounts& other) const {
    return {AmountSmall - other.AmountSmall, AmountMedium - other.AmountMedium, AmountLarge - other.AmountLarge,
            AmountAny - other.AmountAny, BaseUnits - other.BaseUnits};
}

int Amounts::GetAmount(std::optional<SizeClasses> sizeClassOrNull) const {
    if (sizeClassOrNull) switch (*sizeClassOrNull) {
        case SizeClasses::Small: return AmountSmall;
        case SizeClasses::Medium: return AmountMedium;
        case SizeClasses::Large: return AmountLarge;
        }
    return AmountAny;
}

bool Amounts::ThisHasSpaceFor(SizeClasses sizeClass, const Amounts& max, bool isHabitat) const {
    if (GetAmount(sizeClass) + 1 > max.GetAmount(sizeClass)) return false;
    return isHabitat ||
           (AmountAny + 1 <= max.AmountAny &&
            BaseUnits + LogicCreaturePrototypeSizeClassExtensions::GetBaseUnitsNeeded(sizeClass) <= max.BaseUnits);
}

int Amounts::GetBaseUnitsAquarium(const IContainerSize& containerSize,
                                  ILogicAquariumPrototypeAquariumTypes aquariumType,
                                  ILogicEquipmentFilterLevelLevels filterLevel) {
    using namespace EquipmentFilterLevelLevelExtensions;
    const float litresPerUnit = AquariumTypeExtensions::IsRound(aquariumType) ? 8.589f : 8.0f;
    const float units = containerSize.VolumeInLitres() / litresPerUnit;
    const float filtered = units * GetMultiplierBaseUnitsAquarium(filterLevel);
    return std::max(RoundingHelper::RoundToInt(units, RoundingOptions::RoundUp) +
                        GetMinBaseUnitsIncreaseAquarium(filterLevel, aquariumType),
                    RoundingHelper::RoundToInt(filtered, RoundingOptions::RoundUp));
}

Amounts Amounts::CreateMaximumForAquarium(IContainerSize& containerSize,
                                          ILogicAquariumPrototypeAquariumTypes aquariumType,
                                          ILogicEquipmentFilterLevelLevels filterLevel, int maxOverallCreatures) {
    const int units = GetBaseUnitsAquarium(containerSize, aquariumType, filterLevel);
    const int any = std::min(units, maxOverallCreatures);
    if (any < 0) throw ArgumentException("a tank can't hold fewer than no creatures");

    // Creatures need room to turn. If the shortest side, or the radius of a round tank, is too short for a size class,
    // the tank can't hold any of it.
    int shortest = 0;
    if (const IRectContainerSize* rect = containerSize.AsRect())
        shortest = std::min({rect->XInternal(), rect->YInternal(), rect->ZInternal()});
    else if (const IRoundContainerSize* round = containerSize.AsRound())
        shortest = std::min(round->RadiusInternal(), round->HeightInternal());
    const auto amount = [&](SizeClasses size) {
        const SizeRules& rules = RulesOf(size);
        return static_cast<float>(shortest) < rules.MinDimension ? 0 : std::clamp(units / rules.BaseUnits, 0, any);
    };
    return {amount(SizeClasses::Small), amount(SizeClasses::Medium), amount(SizeClasses::Large), any, units};
}

} // namespace kt7
