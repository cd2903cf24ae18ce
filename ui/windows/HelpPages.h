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

// The game's own help: a window with a few lines.
PLATFORM_ENUM(ModalWindowHelpSimpleTypes, int32_t, None, PersonalizeCreature, RecolorCreature, DetailedSkillList,
              BreedLab, Missions, CreatureInfoAquarium, CreatureInfoNursery, CreatureInfoHabitat, CreatureInfoBasicOnly,
              Mission, StorageItemInfoCreature, PublishAquarium, HabitatPause)
// Pages of the help site.
PLATFORM_ENUM(HelpLinksTypes, int32_t, None, Main, Aquariums, Nurseries, Habitats, Skills, Achievements, Lab, Storage,
              Missions, Shop, Neighbors, AddAquarium, AddCreature, HudAquarium, HudNursery, Decoration)

// Which help windows and HUDs have. A subtype tells what is meant: a tab, a kind of mission or of habitat.
namespace HelpPages {

struct Line {
    const char* Phrase = nullptr; // none: a gap
    IconTypesV2 Icon = IconTypesV2::None;
    int Number = 0; // 0: none
    bool NeedsStore = false;
};
std::span<const Line> LinesOf(ModalWindowHelpSimpleTypes page, int32_t subtype);
std::span<const Line> LinesOf(HelpLinksTypes page); // in place of the help site's page

ModalWindowHelpSimpleTypes ToSimpleHelpType(ModalWindowTypes window);
HelpLinksTypes ToLinkHelpType(ModalWindowTypes window, int32_t subtype);
HelpLinksTypes ToLinkHelpType(HudTypes hud);
std::string UrlOf(HelpLinksTypes page); // empty: the program knows no help site

IconTypesV2 IconOf(ModalWindowTypes window); // tells help that opens the browser from the game's own
std::shared_ptr<OperationWithMethodAndPermission<>> Operation(const IUIContext& uiContext, ModalWindowTypes window,
                                                              int32_t subtype = 0);

} // namespace HelpPages

} // namespace kt7
