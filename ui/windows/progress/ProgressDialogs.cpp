/*
 * Runs two dialogs about progress: the milestones around the player's level and the daily reward
 * with an optional advert. The milestones dialog prepares its list once, and on closing gives the
 * tutorial and the review teaser their turn. The daily reward dialog refreshes its advert offer
 * whenever availability changes, and pays the addition through a callback that belongs to the game
 * instead of the window.
 */
#include "ui/windows/progress/ProgressDialogs.h"

#include "contracts/screen/IParticleManager.h"
#include "contracts/screen/ITutorialManager.h"
#include "contracts/services/IAdManager.h"
#include "contracts/services/IReviewManager.h"
#include "contracts/texts/ILidManager.h"
#include "contracts/windows/IBlockedOperation.h"
#include "contracts/windows/IUIManager.h"
#include "game/missions/LevelMission.h"
#include "game/missions/Missions.h"
#include "game/modes/GameReal.h"
#include "platform/content/ComponentFields.h"
#include "ui/widgets/compounds/ImagesAndTexts.h"
#include "ui/widgets/controls/ButtonReplacementV2.h"
#include "ui/widgets/displays/MilestonesUI.h"
#include "ui/windows/WindowFrames.h"
#include "ui/windows/progress/ModalWindowLevelUpUIV2.h"

#include <algorithm>

namespace kt7 {

void ModalWindowMilestonesUI::Describe(platform::Fields<ModalWindowMilestonesUI>& fields) {
    fields("Commons", &ModalWindowMilestonesUI::Commons);
    fields("Milestones", &ModalWindowMilestonesUI::Milestones);
    fields("ButtonOkay", &ModalWindowMilestonesUI::ButtonOkay);
}

void ModalWindowMilestonesUI::Configure() {
    GameReal& game = *Given().Game->AsReal();
    Commons->Configure(Closer(), Header());
    // If there is no milestone at the current level, adds the first thing that this level has unlocked.
    std::vector<Milestone> milestones = MilestonesExtensions::All(game);
    // The search needs the milestones sorted by level. If none matches, both iterators point to
    // the place where one would belong: with levels 3, 5 and 9 at level 7, both point to 9.
    const auto [now, next] = std::ranges::equal_range(milestones, game.Level(), {}, &Milestone::Level);
    // AllOf puts a tank first, so a level that unlocks one is represented by it.
    const auto brought = UnlockedThing::AllOf(*game.Missions()->GetNewLevelMission(game.Level()), *UIContext());
    // Inserting at next keeps the list sorted, here as 3, 5, 7, 9. The insertion invalidates now
    // and next, so they mustn't be used afterwards. The namespace is spelled out because the
    // member Milestones hides the type of that name.
    if (now == next && !brought.empty())
        milestones.insert(next, {kt7::Milestones::SpecialCreatureA, brought[0].Picture, game.Level(), brought[0].Name});
    Milestones->Reconfigure(milestones, game.Level());
    ButtonOkay->Reconfigure(
        ButtonReplacementV2Callbacks(*UIContext(), IconTypesV2::Confirm, Texts().Okay(), {Closer(), true}));
}

void ModalWindowMilestonesUI::OnClosing() {
    // There may be no tutorial manager, in which case closing has no further effect here.
    if (ITutorialManager* const tutorial = UIContext()->TutorialManager()) tutorial->EnableLevelBasedTutorialIfNeeded();
}

void ModalWindowMilestonesUI::OnCloseOnly() {
    if (IReviewManager* const reviews = UIContext()->ReviewManager()) reviews->ShowReviewTeaser(*UIContext());
}

void ModalWindowDailyRewardV2UI::Describe(platform::Fields<ModalWindowDailyRewardV2UI>& fields) {
    fields("Commons", &ModalWindowDailyRewardV2UI::Commons);
    fields("Diamonds", &ModalWindowDailyRewardV2UI::Diamonds);
    fields("DiamondsAd", &ModalWindowDailyRewardV2UI::DiamondsAd);
    fields("ButtonClaim", &ModalWindowDailyRewardV2UI::ButtonClaim);
    fields("ButtonAd", &ModalWindowDailyRewardV2UI::ButtonAd);
}

void ModalWindowDailyRewardV2UI::Configure() {
    Commons->Configure(Closer(), Texts().DailyReward());
    Diamonds->Reconfigure(Given().Reward);
    // Adds to a copy, so the given reward stays as it is. A reward of 10 with an addition of 10
    // shows 20 beside the advert.
    SimpleMonetaryValueStructBased total = Given().Reward;
    total.Add(Given().AdditionalReward);
    DiamondsAd->Reconfigure(total, GradientStylesV2::YellowButton);
    ButtonClaim->Reconfigure(
        ButtonReplacementV2Callbacks(*UIContext(), IconTypesV2::Confirm, Texts().Okay(), {Closer(), true}));
    if (IAdManager* const adverts = UIContext()->AdManager()) {
        const Action<> show = Bind<&ModalWindowDailyRewardV2UI::ShowAdvert>(this);
        // Removes the listener before adding it, so that configuring the window again doesn't
        // leave two of them.
        adverts->HasRewardedAd().Unlisten(show);
        adverts->HasRewardedAd().Listen(show, false);
    }
    // Also runs without an ad manager, because the advert controls need their state set in that
    // case too.
    ShowAdvert();
}

// Offers to double the reward for watching an advert. The player is paid even if the window has closed meanwhile.
void ModalWindowDailyRewardV2UI::ShowAdvert() {
    // Called by Configure and again by the listener, so everything here must bear repetition.
    constexpr auto doubles = IAdManagerRewardedAdTypes::AdditionalDailyReward;
    const IUIContext& ui = *UIContext();
    IAdManager* const adverts = ui.AdManager();
    DiamondsAd->SetEnabled(HasAdverts(adverts));
    ButtonAd->SetEnabled(HasAdverts(adverts));
    // Nothing below may run without this check, as the code from here on uses the ad manager.
    if (!HasAdverts(adverts)) return;
    const Action<> leave = Fn(this, [this] { Close(); });
    const Action<> watch = WhileOpen([&ui, leave, game = Given().Game, more = Given().AdditionalReward] {
        // The callback is bound to the game and doesn't capture the window, so the payout doesn't
        // depend on the window. Closing is kept apart in leave, which is bound to the window.
        const auto blocked = ui.UIManager()->GetNewBlockedOperation(Fn(game.get(), [game = game.get(), more, leave] {
            // Pays only the addition, not the total shown beside the advert: 10 in the example of
            // 20.
            static_cast<void>(game->Payout(more, true, false));
            leave();
        }));
        // Without a blocked operation no advert is requested, and the callback isn't used.
        if (blocked) blocked->RequireRewardedAd(ui, doubles);
    });
    // The permission asks the ad manager each time it is evaluated, since an advert may have
    // become unavailable after the button was set up.
    const auto operation = std::make_shared<OperationWithMethodAndPermission<>>(
        watch, Fn([adverts] { return adverts->RewardedAdMightBeAvailable(doubles); }));
    ButtonAd->Reconfigure(ButtonReplacementV2Callbacks(ui, IconTypesV2::AdColored, Texts().DoubleIt(),
                                                       operation->AsButtonEncapsulationV2Callbacks(ui)));
}

// The flight starts from the plain reward however the window is closed, whether or not an advert
// was watched.
void ModalWindowDailyRewardV2UI::OnClosing() { Diamonds->EmitMonetaryValue(Given().Flight); }

} // namespace kt7
