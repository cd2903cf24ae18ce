/*
 * Holds the built-in help lines as constant tables and finds the help for a window or HUD. There
 * are two routes: ToSimpleHelpType leads from a window to a page type, whose lines one LinesOf
 * takes from AllPages; ToLinkHelpType leads to a page of the help website, for which UrlOf gives
 * the address and the other LinesOf the lines to show without a website. A search that finds
 * nothing gives None or an empty span instead of failing. Operation wraps the call that opens a
 * window's help together with its permission check.
 */
#include "ui/windows/HelpPages.h"

#include "contracts/screen/HudTypes.h"
#include "contracts/settings/WebPages.h"
#include "contracts/widgets/OperationWithMethodAndPermission.h"
#include "contracts/windows/IUIManager.h"
#include "core/ui/IUIContext.h"

#include <algorithm>
#include <iterator>
#include <string_view>

namespace kt7::HelpPages {

namespace {

using Pages = ModalWindowHelpSimpleTypes;

// The numbers in these tables are written by hand and not derived from a line's position, so
// whoever inserts a line must renumber those after it.
constexpr Line PersonalizeCreature[] = {
    {"help.personalizecreature.pickcreature", IconTypesV2::Swap, 1},
    {"help.personalizecreature.picksticker", IconTypesV2::Swap, 2},
    {"help.personalizecreature.setposition", IconTypesV2::Move, 3},
    {"help.personalizecreature.setorientation", IconTypesV2::Rotate, 4},
    {"help.personalizecreature.pay", IconTypesV2::Gem, 5},
};
constexpr Line RecolorCreature[] = {
    {"help.recolorcreature.pickcreature", IconTypesV2::Swap, 1},
    {"help.recolorcreature.picksourcecolor", IconTypesV2::Swap, 2},
    {"help.recolorcreature.picktargetcolor", IconTypesV2::Color, 3},
    {"help.recolorcreature.adjuststrength", IconTypesV2::Slider, 4},
    {"help.recolorcreature.pay", IconTypesV2::Gem, 5},
};
// Used twice: as the page of the skill list in AllPages and, in PageTable, as the substitute for
// the website's page about skills. A change here shows in both.
constexpr Line DetailedSkillList[] = {
    {"help.detailedskilllist.levelup", IconTypesV2::Level, 1},
    {"help.detailedskilllist.receiveskillpoints", IconTypesV2::Skill, 2},
    {"help.detailedskilllist.enableskills", IconTypesV2::Skills, 3},
    {"help.detailedskilllist.enjoybenefits", IconTypesV2::Plus, 4},
};
constexpr Line BreedLab[] = {
    {"help.breedlab.pickparents", IconTypesV2::Swap, 1}, {"help.breedlab.selectresult", IconTypesV2::Next, 2},
    {"help.breedlab.pay", IconTypesV2::Gem, 3},          {"help.breedlab.xlibrary", IconTypesV2::XBreed, 4},
    {"help.breedlab.add", IconTypesV2::Aquarium, 5},
};
// Also used twice, in AllPages and PageTable. The empty entries are part of the span that LinesOf
// returns, so code that goes through the lines meets entries without a text key. The two lines
// between them have no number, which is why the count goes on with 3 after them.
constexpr Line MissionsMain[] = {
    {"help.missionsmain.playmission", IconTypesV2::Play, 1},
    {},
    {"help.missionsmain.wingetpaid", IconTypesV2::Gem, 2},
    {"help.missionsmain.looseandplayagain", IconTypesV2::Play},
    {"help.missionsmain.skipafter3losses", IconTypesV2::Close},
    {},
    {"help.missionsmain.waituntilavailable", IconTypesV2::Time, 3},
};
// Missions has four tables, of which LinesOf picks one by subtype: 0 for MissionsMain, 1 for this
// one, 2 for collections and 3 for discoveries.
constexpr Line MissionsDaily[] = {
    {"help.missionsdaily.performaction", IconTypesV2::Missions, 1},
    {"help.missionsdaily.finishgetpaid", IconTypesV2::Gem, 2},
    {"help.missionsdaily.refreshedeveryday", IconTypesV2::Time, 3},
};
constexpr Line MissionsCollections[] = {
    {"help.missionscollections.gotoxbreedlab", IconTypesV2::XBreed, 1},
    {"help.missionscollections.pickparents", IconTypesV2::Swap, 2},
    {"help.missionscollections.breedlikeshown", IconTypesV2::Fish, 3},
    {"help.missionscollections.getpaid", IconTypesV2::Gem, 4},
};
constexpr Line MissionsDiscoveries[] = {
    {"help.missionsdiscoveries.enterhabitat", IconTypesV2::Habitats, 1},
    {"help.missionsdiscoveries.lookaround", IconTypesV2::View, 2},
    {"help.missionsdiscoveries.findfish", IconTypesV2::Fish, 3},
    {"help.missionsdiscoveries.catchfish", IconTypesV2::Fishing, 4},
    {"help.missionsdiscoveries.getpaid", IconTypesV2::Gem, 5},
};
// Serves four page types, because LinesOf turns those for nurseries, habitats and basic
// information into CreatureInfoAquarium. A line added here therefore appears in all of them. The
// lines have no numbers, as they explain separate things and not steps.
constexpr Line CreatureInfo[] = {
    {"help.creatureinfo.happiness", IconTypesV2::Happy},
    {"help.creatureinfo.hunger", IconTypesV2::Eat},
    {"help.creatureinfo.breedreadiness", IconTypesV2::Heart},
    {"help.creatureinfo.size", IconTypesV2::Size},
    {"help.creatureinfo.sell", IconTypesV2::Coin},
    {"help.creatureinfo.move", IconTypesV2::MoveItem},
    {"help.creatureinfo.recolor", IconTypesV2::Color},
    {"help.creatureinfo.personalize", IconTypesV2::Personalize},
};
// The tables for a single mission are told apart by subtypes that have a gap: 1 for this one, then
// 3, 4 and 5 for the next three.
constexpr Line MissionPicture[] = {
    {"help.missionmainpicture.lookaround", IconTypesV2::View, 1},
    {"help.missionmainpicture.find", IconTypesV2::Fish, 2},
    {"help.missionmainpicture.position", IconTypesV2::Slider, 3},
    {"help.missionmainpicture.tap", IconTypesV2::GamePhoto, 4},
};
constexpr Line MissionCatch[] = {
    {"help.missionmaincatch.lookaround", IconTypesV2::View, 1},
    {"help.missionmaincatch.find", IconTypesV2::Fish, 2},
    {"help.missionmaincatch.distance", IconTypesV2::Slider, 3},
    {"help.missionmaincatch.focus", IconTypesV2::ProgressOuter, 4},
    {"help.missionmaincatch.tap", IconTypesV2::GameFishing, 5},
};
constexpr Line MissionClean[] = {
    {"help.missionmainclean.lookaround", IconTypesV2::View, 1},
    {"help.missionmainclean.find", IconTypesV2::Barrel, 2},
    {"help.missionmainclean.swimclose", IconTypesV2::Slider, 3},
    {"help.missionmainclean.autopickup", IconTypesV2::Confirm, 4},
    {"help.missionmainclean.repeat", IconTypesV2::Refresh, 5},
};
constexpr Line MissionEat[] = {
    {"help.missionmaineat.lookaround", IconTypesV2::View, 1},
    {"help.missionmaineat.eat", IconTypesV2::Fish, 2},
    {"help.missionmaineat.fullenergy", IconTypesV2::Crown, 3},
    {"help.missionmaineat.noenergy", IconTypesV2::Skull, 4},
    {"help.missionmaineat.eatenyourself", IconTypesV2::Skull, 5},
};
// Shares five texts with CreatureInfo, so rewording one of them changes both pages. The lines
// about breeding, recolouring and personalizing are left out, and one about delivery is added.
constexpr Line StorageItemInfoCreature[] = {
    {"help.creatureinfo.happiness", IconTypesV2::Happy}, {"help.creatureinfo.hunger", IconTypesV2::Eat},
    {"help.creatureinfo.size", IconTypesV2::Size},       {"help.creatureinfo.sell", IconTypesV2::Coin},
    {"help.creatureinfo.move", IconTypesV2::MoveItem},   {"help.storageiteminfo.delivernow", IconTypesV2::DeliverNow},
};
// The first three lines are steps in order; the last one stands outside the sequence and has no
// number. Neighbors repeats all four lines, so the two tables should be changed together.
constexpr Line PublishAquarium[] = {
    {"help.publishaquarium.publish", IconTypesV2::Share, 1},
    {"help.publishaquarium.copycode", IconTypesV2::Clone, 2},
    {"help.publishaquarium.othersview", IconTypesV2::View, 3},
    {"help.publishaquarium.unpublish", IconTypesV2::Close},
};
// Shown for subtype 1 of HabitatPause, while HabitatDeep is for subtype 2. The texts about photos,
// the pin and the pause are the same in both.
constexpr Line HabitatShallow[] = {
    {"help.habitat.photo", IconTypesV2::Photo},
    {"help.habitat.shallow.catch", IconTypesV2::Fishing},
    {"help.habitat.pin", IconTypesV2::PinJoystick},
    {"help.habitat.pause", IconTypesV2::Pause},
};
constexpr Line HabitatDeep[] = {
    {"help.habitat.deep.list", IconTypesV2::Fish},      {"help.habitat.photo", IconTypesV2::Photo},
    {"help.habitat.deep.feed", IconTypesV2::CallShark}, {"help.habitat.pin", IconTypesV2::PinJoystick},
    {"help.habitat.pause", IconTypesV2::Pause},
};

// Lines that are shown if there is no help website
constexpr Line GameAtAll[] = {
    {"tutorial.basicsdone.text2", IconTypesV2::Fish},
    {"hints.general.10", IconTypesV2::Happy},
    {"hints.general.9.missions", IconTypesV2::Missions},
    {"help.detailedskilllist.receiveskillpoints", IconTypesV2::Skill},
    {"tutorial.featureshallowhabitatinfo.text2", IconTypesV2::Habitats},
};
// The texts of this and the next tables are mostly borrowed from hints, tutorials and other help
// pages, so changing such a text also changes it there.
constexpr Line Aquariums[] = {
    {"hints.general.10", IconTypesV2::Happy},  {"hints.general.8", IconTypesV2::Deco},
    {"hints.general.18", IconTypesV2::Filter}, {"hints.general.25", IconTypesV2::Size},
    {"hints.general.19", IconTypesV2::Coin},
};
constexpr Line Nurseries[] = {
    {"hints.general.20", IconTypesV2::Eggs},
    {"help.creatureinfo.breedreadiness", IconTypesV2::Heart},
    {"help.creatureinfo.move", IconTypesV2::MoveItem},
};
// The icon belongs to the line and not to the text: hints.general.23 has DeliverNow here but
// Fishing in Storage.
constexpr Line Habitats[] = {
    {"tutorial.featureshallowhabitatinfo.text2", IconTypesV2::Habitats},
    {"hints.general.23", IconTypesV2::DeliverNow},
    {"hints.general.1.habitatsfordiamonds", IconTypesV2::Gem},
};
// The first two lines of MissionsDaily, but without their numbers, since here they aren't steps.
constexpr Line Achievements[] = {
    {"help.missionsdaily.performaction", IconTypesV2::Missions},
    {"help.missionsdaily.finishgetpaid", IconTypesV2::Gem},
};
constexpr Line Lab[] = {
    {"hints.general.11.personalize", IconTypesV2::Personalize},
    {"hints.general.12.recolor", IconTypesV2::Color},
    {"hints.general.13.crossbreed", IconTypesV2::XBreed},
};
constexpr Line Storage[] = {
    {"hints.general.21.storage", IconTypesV2::Storage},
    {"hints.general.23", IconTypesV2::Fishing},
    {"help.storageiteminfo.delivernow", IconTypesV2::DeliverNow},
};
// Values are given by position, so the 0 has to be written out for the fourth value to be reached.
constexpr Line Shop[] = {
    {"hints.general.35.exchange", IconTypesV2::Swap},
    {"hints.general.3.bubblesbank", IconTypesV2::Pig, 0, true},
    {"hints.general.34.levelupbyiap", IconTypesV2::Level, 0, true},
};
// The lines of PublishAquarium after one about viewing by code. Their numbers still start at 1,
// because that first line has none.
constexpr Line Neighbors[] = {
    {"aquarium.viewbycode.description", IconTypesV2::View},   {"help.publishaquarium.publish", IconTypesV2::Share, 1},
    {"help.publishaquarium.copycode", IconTypesV2::Clone, 2}, {"help.publishaquarium.othersview", IconTypesV2::View, 3},
    {"help.publishaquarium.unpublish", IconTypesV2::Close},
};
constexpr Line AddAquarium[] = {
    {"hints.general.25", IconTypesV2::Size},
    {"hints.general.14.biggertanks", IconTypesV2::Skill},
    {"help.addaquarium.oversize", IconTypesV2::DiamondColored},
    {"hints.general.47.jellytanks", IconTypesV2::Aquarium},
};
// Two of these hints, 25 and 18, are in Aquariums as well, and 25 is also in AddAquarium.
constexpr Line AddCreature[] = {
    {"hints.general.25", IconTypesV2::Size},
    {"hints.general.26", IconTypesV2::Fish},
    {"hints.general.18", IconTypesV2::Filter},
    {"hints.general.15", IconTypesV2::Coin},
};
// Uses hints.general.8 with another icon than Aquariums does.
constexpr Line Decorating[] = {
    {"hints.general.8", IconTypesV2::Happy},
    {"tutorial.enlargedeco.text2", IconTypesV2::Size},
    {"hints.general.21.storage", IconTypesV2::Storage},
};

struct Page {
    Pages Type;
    // Tells apart the pages of one type. It must be 0 except for Missions, Mission and
    // HabitatPause, because LinesOf searches with 0 for the other types and would never find the
    // entry.
    int32_t Subtype;
    // Views one of the arrays above. These last as long as the program, so the span can be handed
    // out and kept.
    std::span<const Line> Lines;
};
// Has to stand below the tables it refers to. Type and subtype together form the key; if two
// entries had the same key, only the first would be found.
constexpr Page AllPages[] = {
    {Pages::PersonalizeCreature, 0, PersonalizeCreature},
    {Pages::RecolorCreature, 0, RecolorCreature},
    {Pages::DetailedSkillList, 0, DetailedSkillList},
    {Pages::BreedLab, 0, BreedLab},
    {Pages::Missions, 0, MissionsMain},
    {Pages::Missions, 1, MissionsDaily},
    {Pages::Missions, 2, MissionsCollections},
    {Pages::Missions, 3, MissionsDiscoveries},
    {Pages::CreatureInfoAquarium, 0, CreatureInfo},
    {Pages::Mission, 1, MissionPicture},
    {Pages::Mission, 3, MissionCatch},
    {Pages::Mission, 4, MissionClean},
    {Pages::Mission, 5, MissionEat},
    {Pages::StorageItemInfoCreature, 0, StorageItemInfoCreature},
    {Pages::PublishAquarium, 0, PublishAquarium},
    {Pages::HabitatPause, 1, HabitatShallow},
    {Pages::HabitatPause, 2, HabitatDeep},
};

// Connects a window with its built-in page. The search takes the first match, so a second entry
// for the same window would have no effect.
struct SimpleHelp {
    ModalWindowTypes Window;
    Pages Page;
};
// The page types CreatureInfoNursery, CreatureInfoHabitat and CreatureInfoBasicOnly have no entry
// of their own in AllPages; LinesOf replaces them.
constexpr SimpleHelp SimpleHelps[] = {
    {ModalWindowTypes::PersonalizeCreature, Pages::PersonalizeCreature},
    {ModalWindowTypes::RecolorCreature, Pages::RecolorCreature},
    {ModalWindowTypes::CreatureInfoAquarium, Pages::CreatureInfoAquarium},
    {ModalWindowTypes::CreatureInfoNursery, Pages::CreatureInfoNursery},
    {ModalWindowTypes::BreedLab, Pages::BreedLab},
    {ModalWindowTypes::CreatureInfoHabitat, Pages::CreatureInfoHabitat},
    {ModalWindowTypes::PauseStandard, Pages::HabitatPause},
    {ModalWindowTypes::DetailedSkillList, Pages::DetailedSkillList},
    {ModalWindowTypes::Missions, Pages::Missions},
    {ModalWindowTypes::CreatureInfoBasicOnly, Pages::CreatureInfoBasicOnly},
    {ModalWindowTypes::PauseMission, Pages::Mission},
    {ModalWindowTypes::PublishAquariums, Pages::PublishAquarium},
    {ModalWindowTypes::CreatureInfoStorage, Pages::StorageItemInfoCreature},
};

struct WebHelp {
    ModalWindowTypes Window;
    HelpLinksTypes Page;
};
// Several windows may lead to the same page, as the five about decorations do. DetailedSkillList
// and Missions are in SimpleHelps too, so for them both lookups succeed, and IconOf lets the
// built-in page decide.
constexpr WebHelp WebHelps[] = {
    {ModalWindowTypes::AddAquarium, HelpLinksTypes::AddAquarium},
    {ModalWindowTypes::DetailedAquariumList, HelpLinksTypes::Aquariums},
    {ModalWindowTypes::BuyCreatureAquarium, HelpLinksTypes::AddCreature},
    {ModalWindowTypes::MainMenu, HelpLinksTypes::Main},
    {ModalWindowTypes::Lab, HelpLinksTypes::Lab},
    {ModalWindowTypes::Shop, HelpLinksTypes::Shop},
    {ModalWindowTypes::BuyDecoration, HelpLinksTypes::Decoration},
    {ModalWindowTypes::DecorationsInAquarium, HelpLinksTypes::Decoration},
    {ModalWindowTypes::DetailedHabitatList, HelpLinksTypes::Habitats},
    {ModalWindowTypes::ItemsInStorage, HelpLinksTypes::Storage},
    {ModalWindowTypes::MissionsAchievements, HelpLinksTypes::Achievements},
    {ModalWindowTypes::DetailedSkillList, HelpLinksTypes::Skills},
    {ModalWindowTypes::Missions, HelpLinksTypes::Missions},
    {ModalWindowTypes::AquascapeMissionBuyDecoration, HelpLinksTypes::Decoration},
    {ModalWindowTypes::SelectDecorationPrototypeVariant, HelpLinksTypes::Decoration},
    {ModalWindowTypes::BuyCreatureDeepHabitat, HelpLinksTypes::AddCreature},
    {ModalWindowTypes::Social, HelpLinksTypes::Neighbors},
    {ModalWindowTypes::SelectDecorationPrototypeVariant1, HelpLinksTypes::Decoration},
    {ModalWindowTypes::DetailedAquariumInfo, HelpLinksTypes::Aquariums},
};

struct WebPage {
    // Appended to the address in WebPages::Help, so only the file's name belongs here.
    const char* File;
    // What LinesOf returns for this page, independently of whether there is a website.
    std::span<const Line> Lines;
};
// In the order of HelpLinksTypes. Some pages serve two types.
constexpr WebPage PageTable[] = {
    {"Marrowpond-Help.html", GameAtAll},
    {"Marrowpond-Help.html", GameAtAll},
    {"Marrowpond-Help-Aquariums.html", Aquariums},
    {"Marrowpond-Help-Nurseries.html", Nurseries},
    {"Marrowpond-Help-Habitats.html", Habitats},
    {"Marrowpond-Help-Skills.html", DetailedSkillList},
    {"Marrowpond-Help-Achievements.html", Achievements},
    {"Marrowpond-Help-Lab.html", Lab},
    {"Marrowpond-Help-Storage.html", Storage},
    {"Marrowpond-Help-Missions.html", MissionsMain},
    {"Marrowpond-Help-Shop.html", Shop},
    {"Marrowpond-Help-Neighbors.html", Neighbors},
    {"Marrowpond-Help-Add-Aquarium.html", AddAquarium},
    {"Marrowpond-Help-Add-Fish.html", AddCreature},
    {"Marrowpond-Help-Aquariums.html", Aquariums},
    {"Marrowpond-Help-Nurseries.html", Nurseries},
    {"Marrowpond-Help-Deco.html", Decorating},
};

// The value is used as a position in PageTable, so a new type needs an entry at the same place.
// The table has 17 entries: 16 gives the last one, while 17 or more gives the first, the general
// help. A negative value becomes a huge size_t and ends there too.
const WebPage& WebPageOf(HelpLinksTypes page) {
    const auto index = static_cast<size_t>(page);
    return PageTable[index < std::size(PageTable) ? index : 0];
}

} // namespace

std::span<const Line> LinesOf(HelpLinksTypes page) {
    // None has to be caught before the lookup, because WebPageOf gives a page for every value.
    return page == HelpLinksTypes::None ? std::span<const Line>() : WebPageOf(page).Lines;
}

// For example, Missions with subtype 2 gives MissionsCollections, and CreatureInfoNursery with
// subtype 3 becomes CreatureInfoAquarium with 0 and gives CreatureInfo. Mission with subtype 2 has
// no entry and gives an empty span.
std::span<const Line> LinesOf(ModalWindowHelpSimpleTypes page, int32_t subtype) {
    switch (page) {
    case Pages::Missions:
    case Pages::Mission:
    // Only these three types keep the caller's subtype. A further type with several pages must be
    // added here, or only its page 0 can be found.
    case Pages::HabitatPause: break;
    case Pages::CreatureInfoNursery:
    case Pages::CreatureInfoHabitat:
    // The fall through is needed: the entry for aquariums is stored with subtype 0, so the subtype
    // must be reset along with the page.
    case Pages::CreatureInfoBasicOnly: page = Pages::CreatureInfoAquarium; [[fallthrough]];
    default: subtype = 0;
    }
    const auto found = std::ranges::find_if(
        AllPages, [page, subtype](const Page& each) { return each.Type == page && each.Subtype == subtype; });
    return found == std::end(AllPages) ? std::span<const Line>() : found->Lines;
}

// None means that the window has no built-in page; it may still have one on the website.
ModalWindowHelpSimpleTypes ToSimpleHelpType(ModalWindowTypes window) {
    const auto found = std::ranges::find(SimpleHelps, window, &SimpleHelp::Window);
    return found == std::end(SimpleHelps) ? Pages::None : found->Page;
}

HelpLinksTypes ToLinkHelpType(ModalWindowTypes window, int32_t subtype) {
    constexpr int32_t ShowsNurseries = 1;
    // Must come before the search, which would find Aquariums for this window. The subtype makes
    // no difference for other windows.
    if (window == ModalWindowTypes::DetailedAquariumList && subtype == ShowsNurseries) return HelpLinksTypes::Nurseries;
    const auto found = std::ranges::find(WebHelps, window, &WebHelp::Window);
    return found == std::end(WebHelps) ? HelpLinksTypes::None : found->Page;
}

// The HUDs for viewing an aquarium and for editing any part of it share one page, and so do the
// two for nurseries. Other HUDs have no help.
HelpLinksTypes ToLinkHelpType(HudTypes hud) {
    switch (hud) {
    case HudTypes::AquariumEditCreatures:
    case HudTypes::AquariumEditDeco:
    case HudTypes::AquariumEditGravel:
    case HudTypes::AquariumEditBackground:
    case HudTypes::AquariumEditLight:
    case HudTypes::AquariumEditScattered:
    case HudTypes::AquariumView: return HelpLinksTypes::HudAquarium;
    case HudTypes::NurseryGeneral:
    case HudTypes::NurseryEditCreatures: return HelpLinksTypes::HudNursery;
    default: return HelpLinksTypes::None;
    }
}

// An empty result means that there is no help website. None isn't sorted out here and yields the
// address of a page like other values do, so whether there is help at all has to be checked
// before.
std::string UrlOf(HelpLinksTypes page) {
    // The two parts are joined as they are, so the configured address must already end with its
    // separator.
    return WebPages::Help.empty() ? "" : std::string(WebPages::Help) + WebPageOf(page).File;
}

// HelpBrowser is used only if a website is configured and the window has no built-in page. That
// includes windows without any help, so the icon doesn't tell whether help exists; the permission
// in Operation is there for that.
IconTypesV2 IconOf(ModalWindowTypes window) {
    return ToSimpleHelpType(window) != Pages::None || WebPages::Help.empty() ? IconTypesV2::Help
                                                                             : IconTypesV2::HelpBrowser;
}

// The callbacks copy the window, the subtype and the plain pointer to the UI manager. So the
// context needn't outlive the operation, but the manager must. Whether help can be shown is asked
// when the permission is checked and not fixed here.
std::shared_ptr<OperationWithMethodAndPermission<>> Operation(const IUIContext& uiContext, ModalWindowTypes window,
                                                              int32_t subtype) {
    IUIManager* const ui = uiContext.UIManager();
    return std::make_shared<OperationWithMethodAndPermission<>>(
        Fn([ui, window, subtype] { ui->ShowHelp(window, subtype); }),
        Fn([ui, window, subtype] { return ui->CanShowHelp(window, subtype); }));
}

} // namespace kt7::HelpPages
