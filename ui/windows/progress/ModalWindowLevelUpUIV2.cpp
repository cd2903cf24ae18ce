/*
 * Presents a new level with its rewards and a sample of what it unlocks. Configure takes the
 * mission of that level, fills a fixed number of slots and hides those left over. AllOf sets the
 * order of the unlocked things and so decides which of them get a slot. Closing sends the reward
 * flights off from the same reward slots, after which the milestones may follow.
 */
#include "ui/windows/progress/ModalWindowLevelUpUIV2.h"

#include "contracts/gfx/IConnectionToGfx.h"
#include "contracts/gfx/IGfxGravel.h"
#include "contracts/gfx/IGfxScattered.h"
#include "contracts/texts/ILidManager.h"
#include "contracts/windows/IUIManager.h"
#include "game/containers/aquariums/Aquarium.h"
#include "game/creatures/CreaturePrototype.h"
#include "game/decorations/DecorationPrototype.h"
#include "game/missions/LevelMission.h"
#include "game/missions/Missions.h"
#include "game/modes/GameReal.h"
#include "game/placed/BackgroundPrototype.h"
#include "game/placed/GravelPrototype.h"
#include "game/placed/ScatteredPrototype.h"
#include "platform/content/ComponentFields.h"
#include "ui/widgets/base/TextReplacementV2.h"
#include "ui/widgets/compounds/ImagesAndTexts.h"
#include "ui/widgets/compounds/Thumbnails.h"
#include "ui/widgets/controls/ButtonReplacementV2.h"

namespace kt7 {

// Puts the tank first and then takes one thing of each kind in turn, so that the first entries are
// varied. With creatures A and B, decoration C and gravel D, the result is A, C, D, B. Callers
// that show only the first entries depend on this order.
std::vector<UnlockedThing> UnlockedThing::AllOf(const ILevelMission& mission, const IUIContext& ui) {
    std::vector<UnlockedThing> all;
    const auto add = [&](auto& kind) {
        all.push_back({kind.GetFixedName(ui), kind.Get2DThumbnailInfo(Get2DThumbnailInfoUseCases::Standard)});
    };
    // Not every level has a tank, so the pointer may be null. A tank is listed under its given
    // name, unlike the other things, which use the fixed name of their kind.
    if (Aquarium* const tank = mission.UnlockedAquarium())
        all.push_back(
            {AsDirectString(tank->GivenName()), tank->Get2DThumbnailInfo(Get2DThumbnailInfoUseCases::Standard)});
    // Skips a kind whose list has already run out, since the loop below runs as far as the longest
    // list.
    const auto addNth = [&](const auto& kinds, size_t n) {
        if (n < kinds.size()) add(*kinds[n]);
    };
    const size_t most = std::max({mission.UnlockedCreatures().size(), mission.UnlockedDecorations().size(),
                                  mission.UnlockedScattereds().size(), mission.UnlockedBackgrounds().size(),
                                  mission.UnlockedGravels().size()});
    for (size_t n = 0; n < most; ++n) {
        addNth(mission.UnlockedCreatures(), n);
        addNth(mission.UnlockedDecorations(), n);
        addNth(mission.UnlockedScattereds(), n);
        addNth(mission.UnlockedBackgrounds(), n);
        addNth(mission.UnlockedGravels(), n);
    }
    return all;
}

void UnlockedItemUI::Describe(platform::Fields<UnlockedItemUI>& fields) {
    fields("Picture", &UnlockedItemUI::Picture);
    fields("TextName", &UnlockedItemUI::TextName);
}

void ModalWindowLevelUpUIV2::Describe(platform::Fields<ModalWindowLevelUpUIV2>& fields) {
    using View = ModalWindowLevelUpUIV2;
    fields("LevelWithNumber", &View::LevelWithNumber);
    fields("TextTitle", &View::TextTitle);
    fields("TextUnlockedItemsPlusMore", &View::TextUnlockedItemsPlusMore);
    fields("Reward1", &View::Reward1);
    fields("Reward2", &View::Reward2);
    fields("Reward3", &View::Reward3);
    fields("UnlockedItem1", &View::UnlockedItem1);
    fields("UnlockedItem2", &View::UnlockedItem2);
    fields("ButtonClaim", &View::ButtonClaim);
}

void ModalWindowLevelUpUIV2::Configure() {
    const IUIContext& ui = *UIContext();
    const auto mission = Given().Game->AsReal()->Missions()->GetNewLevelMission(Given().Level);
    LevelWithNumber->Reconfigure(Texts().GetIntAsIString(Given().Level));
    TextTitle->Reconfigure(Texts().LevelUp());

    // Drops amounts that aren't real before the slots are filled, so that no gap appears. If only
    // the first and third of three rewards are real, they take Reward1 and Reward2, and Reward3 is
    // hidden.
    std::vector<SimpleMonetaryValueStructBased> rewards;
    for (const SimpleMonetaryValueStructBased& reward : mission->Rewards())
        if (reward.IsRealAmount()) rewards.push_back(reward);
    size_t next = 0;
    // A slot without a reward is only switched off and not configured. Rewards beyond the third
    // have no slot and aren't shown.
    for (const Reward& view : {Reward1, Reward2, Reward3}) {
        view->Owner().SetActive(next < rewards.size());
        if (next < rewards.size()) view->Reconfigure(rewards[next]);
        ++next;
    }

    const std::vector<UnlockedThing> unlocked = UnlockedThing::AllOf(*mission, ui);
    next = 0;
    for (const auto& view : {UnlockedItem1, UnlockedItem2}) {
        view->Owner().SetActive(next < unlocked.size());
        if (next < unlocked.size()) {
            view->Picture->Show(unlocked[next].Picture);
            view->TextName->Reconfigure(unlocked[next].Name);
        }
        ++next;
    }
    // Subtracts the two slots above: five things give 3. The cast comes first because the size is
    // unsigned and 1 - 2 would wrap around; as an int it gives -1. With two things or fewer,
    // GetPlusXMore therefore receives zero or less.
    TextUnlockedItemsPlusMore->Reconfigure(Texts().GetPlusXMore(static_cast<int>(unlocked.size()) - 2));
    // The button does nothing but close the window; the flights start in OnClosing, so they don't
    // depend on this button being the way out.
    ButtonClaim->Reconfigure(ButtonReplacementV2Callbacks(Texts().GetLocalizedString("general.collect"),
                                                          ButtonEncapsulationV2Callbacks(Closer(), true)));
}

void ModalWindowLevelUpUIV2::OnFullyShown() { UIContext()->ConnectionToGfx()->UI().ReportLeveledUp(Given().Level); }

void ModalWindowLevelUpUIV2::OnClosing() {
    size_t next = 0;
    // Pairs flights and slots by position, so the flights must be in the order of the rewards that
    // Configure has shown. With two flights, Reward3 emits nothing; a fourth flight would be left
    // out.
    for (const Reward& view : {Reward1, Reward2, Reward3})
        if (next < Given().Flights.size()) view->EmitMonetaryValue(Given().Flights[next++]);
}

void ModalWindowLevelUpUIV2::OnCloseOnly() {
    // The milestones are shown only if the game is activated at this moment.
    if (Given().Game->Activated()) UIContext()->UIManager()->ShowMilestones(*Given().Game->AsReal(), false);
}

} // namespace kt7
