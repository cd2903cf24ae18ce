#pragma once

#include "contracts/creatures/CreatureTypes.h"
#include "contracts/water/WaterTypes.h"
#include "core/persistence/SavedEnum.h"
#include "platform/base/NamedEnum.h"

#include <cstdint>
#include <memory>
#include <string_view>

namespace kt7 {

SAVED_ENUM(ILogicAquariumPrototypeAquariumTypes, int32_t, Rect = 0, RectTutorial = 1, MissionAquascapeRect = 2,
           Round = 3)

namespace AquariumTypeExtensions {
constexpr bool IsRound(ILogicAquariumPrototypeAquariumTypes type) {
    return type == ILogicAquariumPrototypeAquariumTypes::Round;
}
constexpr bool IsRect(ILogicAquariumPrototypeAquariumTypes type) { return !IsRound(type); }
constexpr bool IsMission(ILogicAquariumPrototypeAquariumTypes type) {
    return type == ILogicAquariumPrototypeAquariumTypes::MissionAquascapeRect;
}
constexpr bool CanMoveDecoFrom(ILogicAquariumPrototypeAquariumTypes type) { return !IsMission(type); }
constexpr bool SupportsDecoration(ILogicAquariumPrototypeAquariumTypes type) { return IsRect(type); }
constexpr bool SupportsBackground(ILogicAquariumPrototypeAquariumTypes type) {
    return IsRect(type) && !IsMission(type);
}
constexpr bool SupportsScattered(ILogicAquariumPrototypeAquariumTypes type) { return SupportsBackground(type); }
constexpr IndividualWaterTypes GetDefaultWaterType(ILogicAquariumPrototypeAquariumTypes type) {
    return IsRound(type) ? IndividualWaterTypes::Jelly : IndividualWaterTypes::Fresh;
}
constexpr MultipleWaterTypes GetSupportedWaterTypes(ILogicAquariumPrototypeAquariumTypes type) {
    return IsRound(type) ? MultipleWaterTypes::Jelly : MultipleWaterTypes::SaltAndFresh;
}
constexpr ILogicCreaturePrototypeMultipleTypes GetSupportedCreatureTypes(ILogicAquariumPrototypeAquariumTypes type) {
    using Types = ILogicCreaturePrototypeMultipleTypes;
    return IsRound(type) ? Types::Jelly : Types::Fish | Types::Crab | Types::Tetrapod;
}
std::string_view GetLid(ILogicAquariumPrototypeAquariumTypes type); // text id of the name
} // namespace AquariumTypeExtensions

PLATFORM_ENUM(AquariumPublicationStates, int32_t, NeverPublished, Unpublished, Published)

// Whether a tank can be published, and if not, what the player must improve first.
PLATFORM_ENUM(ILogicAquariumBeautifyStates, int32_t, ReadyForPublishing, BeautifyNeededAdultFish, BeautifyNeededDeco,
              BeautifyNeededDirty)

namespace ILogicAquariumBeautifyStateExtensions {
constexpr bool BeautifyNeeded(ILogicAquariumBeautifyStates state) {
    return state != ILogicAquariumBeautifyStates::ReadyForPublishing;
}
std::shared_ptr<const IString> GetMessage(ILogicAquariumBeautifyStates state, const IUIContext& uiContext);
} // namespace ILogicAquariumBeautifyStateExtensions

} // namespace kt7
