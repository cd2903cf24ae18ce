#pragma once

#include "contracts/items/PermissionResults.h"
#include "core/enums/Flags.h"
#include "core/enums/IconTypesV2.h"
#include "platform/base/NamedEnum.h"

#include <cstdint>
#include <memory>
#include <optional>

namespace platform {
struct Sprite;
}

namespace kt7 {

class IContainerSize;
class IString;
class IUIContext;
enum class ILogicAquariumPrototypeAquariumTypes : int32_t;
enum class ILogicContainerPrototypeMultipleContainerTypes : uint32_t;
enum class ILogicEquipmentFilterLevelLevels : int32_t;

PLATFORM_ENUM(ILogicCreaturePrototypeTypes, int32_t, Unknown, Fish, BigFish, Crab, Tetrapod, Jelly)

PLATFORM_ENUM(ILogicCreaturePrototypeMultipleTypes, uint32_t, None = 0, Fish = 1, BigFish = 2, Crab = 4, Tetrapod = 8,
              Jelly = 16, All = 31)
template <>
inline constexpr bool IsFlags<ILogicCreaturePrototypeMultipleTypes> = true;

// Crossed: bred from two pure kinds.
PLATFORM_ENUM(ILogicCreaturePrototypeBreedTypes, int32_t, Pure, Crossed)

PLATFORM_ENUM(ILogicCreaturePrototypeSizeClasses, int32_t, Small, Medium, Large)

namespace MultipleTypesExtensions {
ILogicCreaturePrototypeMultipleTypes ToMultiple(ILogicCreaturePrototypeTypes type);
bool Contains(ILogicCreaturePrototypeMultipleTypes set, ILogicCreaturePrototypeTypes type);
} // namespace MultipleTypesExtensions

// What creatures of a type can do and where they live.
namespace LogicCreaturePrototypeTypeClassExtensions {
PermissionResults CanBreed(ILogicCreaturePrototypeTypes type);
PermissionResults CanXBreed(ILogicCreaturePrototypeTypes type); // nothing asks for it so far: the graphics side decides
PermissionResults CanInstantGrow(ILogicCreaturePrototypeTypes type);
PermissionResults CanRecolor(ILogicCreaturePrototypeTypes type);
PermissionResults CanPlaceStickers(ILogicCreaturePrototypeTypes type);
bool UsePercentageFed(ILogicCreaturePrototypeTypes type); // the UI shows the feeding level as a percentage
bool ShowSizeClass(ILogicCreaturePrototypeTypes type);    // as text, which nothing shows so far
ILogicContainerPrototypeMultipleContainerTypes GetSupportedContainerTypes(ILogicCreaturePrototypeTypes type);
constexpr int GetDefaultSortingRank(ILogicCreaturePrototypeTypes type) { return static_cast<int>(type); }
} // namespace LogicCreaturePrototypeTypeClassExtensions

namespace LogicCreaturePrototypeBreedTypesExtensions {
constexpr IconTypesV2 GetIconV2(ILogicCreaturePrototypeBreedTypes breedType) {
    return breedType == ILogicCreaturePrototypeBreedTypes::Crossed ? IconTypesV2::XBreed : IconTypesV2::None;
}
} // namespace LogicCreaturePrototypeBreedTypesExtensions

// How much room a creature takes. Nothing asks for the dimensions, in the containers' internal units of 5 cm, nor for
// the sprite so far.
namespace LogicCreaturePrototypeSizeClassExtensions {
int GetBaseUnitsNeeded(ILogicCreaturePrototypeSizeClasses sizeClass);
float GetInternalMinDimensionNeededRect(ILogicCreaturePrototypeSizeClasses sizeClass);
float GetInternalMinRadiusNeededRound(ILogicCreaturePrototypeSizeClasses sizeClass);
float GetInternalMinHeightNeededRound(ILogicCreaturePrototypeSizeClasses sizeClass);
std::shared_ptr<const IString> GetText(ILogicCreaturePrototypeSizeClasses sizeClass, const IUIContext& uiContext);
IconTypesV2 GetIconTypeV2(ILogicCreaturePrototypeSizeClasses sizeClass);
platform::Sprite GetSprite(ILogicCreaturePrototypeSizeClasses sizeClass, const IUIContext& uiContext);
constexpr int GetDefaultSortingRank(ILogicCreaturePrototypeSizeClasses sizeClass) {
    return static_cast<int>(sizeClass);
}
} // namespace LogicCreaturePrototypeSizeClassExtensions

// The creatures that a container holds, or may hold, by size. A small one takes 1 base unit, a medium one 5, a large
// one 25.
struct ILogicCreaturePrototypeSizeClassesAmounts {
    using SizeClasses = ILogicCreaturePrototypeSizeClasses;

    int AmountSmall = 0, AmountMedium = 0, AmountLarge = 0, AmountAny = 0;
    int BaseUnits = 0;

    static constexpr ILogicCreaturePrototypeSizeClassesAmounts None() { return {}; }
    static constexpr ILogicCreaturePrototypeSizeClassesAmounts Create(int count) {
        return {count, count, count, count, 1};
    }
    static ILogicCreaturePrototypeSizeClassesAmounts CreateCurrent(int amountSmall, int amountMedium, int amountLarge,
                                                                   int amountAny);

    // Room of an aquarium in base units.
    static int GetBaseUnitsAquarium(const IContainerSize& containerSize,
                                    ILogicAquariumPrototypeAquariumTypes aquariumType,
                                    ILogicEquipmentFilterLevelLevels filterLevel);
    // Throws if `maxOverallCreatures` is negative.
    static ILogicCreaturePrototypeSizeClassesAmounts
    CreateMaximumForAquarium(IContainerSize& containerSize, ILogicAquariumPrototypeAquariumTypes aquariumType,
                             ILogicEquipmentFilterLevelLevels filterLevel, int maxOverallCreatures);

    ILogicCreaturePrototypeSizeClassesAmounts Add(const ILogicCreaturePrototypeSizeClassesAmounts& other) const;
    ILogicCreaturePrototypeSizeClassesAmounts Subtract(const ILogicCreaturePrototypeSizeClassesAmounts& other) const;
    int GetAmount(std::optional<SizeClasses> sizeClassOrNull) const;
    // Whether one more creature fits beside these; in a habitat only its own class counts.
    bool ThisHasSpaceFor(SizeClasses sizeClass, const ILogicCreaturePrototypeSizeClassesAmounts& max,
                         bool isHabitat) const;

    friend constexpr bool operator==(const ILogicCreaturePrototypeSizeClassesAmounts&,
                                     const ILogicCreaturePrototypeSizeClassesAmounts&) = default;
};

} // namespace kt7
