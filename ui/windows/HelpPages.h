#pragma once

#include "contracts/windows/ModalWindowTypes.h"
#include "core/enums/IconTypesV2.h"

#include <cstdint>
#include <memory>
#include <span>
#include <string>

namespace kt7 {

class IUIContext;
enum class HudTypes : int32_t;
template <class... P>
class OperationWithMethodAndPermission;

// Help that the game itself shows, as a window with a few lines.
PLATFORM_ENUM(ModalWindowHelpSimpleTypes, int32_t, None, PersonalizeCreature, RecolorCreature, DetailedSkillList,
              BreedLab, Missions, CreatureInfoAquarium, CreatureInfoNursery, CreatureInfoHabitat, CreatureInfoBasicOnly,
              Mission, StorageItemInfoCreature, PublishAquarium, HabitatPause)
// Pages of the help website.
PLATFORM_ENUM(HelpLinksTypes, int32_t, None, Main, Aquariums, Nurseries, Habitats, Skills, Achievements, Lab, Storage,
              Missions, Shop, Neighbors, AddAquarium, AddCreature, HudAquarium, HudNursery, Decoration)

// Which help belongs to a window or HUD. `subtype` tells apart the tabs of a window, or kinds of missions or habitats.
namespace HelpPages {

struct Line {
    const char* Phrase = nullptr; // null: an empty line
    IconTypesV2 Icon = IconTypesV2::None;
    int Number = 0; // 0: none
    // Whether the line is left out if nothing is sold for real money.
    bool NeedsStore = false;
};
std::span<const Line> LinesOf(ModalWindowHelpSimpleTypes page, int32_t subtype);
std::span<const Line> LinesOf(HelpLinksTypes page); // shown if there is no help website

ModalWindowHelpSimpleTypes ToSimpleHelpType(ModalWindowTypes window);
HelpLinksTypes ToLinkHelpType(ModalWindowTypes window, int32_t subtype);
HelpLinksTypes ToLinkHelpType(HudTypes hud);
std::string UrlOf(HelpLinksTypes page); // empty if there is no help website

IconTypesV2 IconOf(ModalWindowTypes window); // a special icon if the help opens the browser
// Returns the operation that shows the help of `window`. CanOperation returns false if there is none.
std::shared_ptr<OperationWithMethodAndPermission<>> Operation(const IUIContext& uiContext, ModalWindowTypes window,
                                                              int32_t subtype = 0);

} // namespace HelpPages

} // namespace kt7
