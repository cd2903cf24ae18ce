/*
 * Turns three window records into plain content made of lines, buttons and callbacks. The level-up
 * and daily reward callbacks carry their own copy of the game pointer, so they don't depend on the
 * record once the content exists. They may also hold the UI context by reference, so that context
 * has to outlive the content.
 */
#include "ui/windows/progress/ProgressRecords.h"

#include "contracts/managers/IAdManager.h"
#include "contracts/managers/IBlockedOperation.h"
#include "contracts/managers/IUIManager.h"
#include "core/helpers/RoundingHelper.h"
#include "game/core/GameBase.h"
#include "game/modes/GameReal.h"
#include "game/skills/InvestorSkills.h"
#include "game/skills/Skills.h"
#include "ui/manager/PlainParts.h"

namespace kt7 {

using namespace PlainParts;

namespace {

// Pays once an advert was watched, and closes the window.
void AddAdvert(PlainContent& content, const Text& label, IAdManagerRewardedAdTypes type, const Action<>& pay,
               const IUIContext& ui) {
    if (!HasAdverts(ui.AdManager())) return;
    // This flag is shared because two callbacks outlive the call: onWatched sets it and IsOver
    // reads it. The exchange lets `pay` run only once, even if onWatched runs again.
    const auto isPaid = std::make_shared<bool>();
    const Action<> onWatched = Fn([isPaid, pay] {
        if (!std::exchange(*isPaid, true)) pay();
    });
    IAdManager* const adverts = ui.AdManager();
    content.Buttons.push_back({.Label = label,
                               .OnClick = Stay([&ui, type, onWatched] {
                                   // Without a blocked operation no advert is requested, and so
                                   // nothing is paid.
                                   const auto blocked = ui.UIManager()->GetNewBlockedOperation(onWatched);
                                   if (blocked) blocked->RequireRewardedAd(ui, type);
                               }),
                               .Value = Price::WatchAd(),
                               .IsEnabled = adverts && adverts->RewardedAdMightBeAvailable(type)});
    content.IsOver = Fn([isPaid] { return *isPaid; });
}

} // namespace

PlainContent SkillsWindow::Plain(const IUIContext& ui) const {
    return PlainGame::Skills(*Game->AsReal(), Highlighted, ui);
}

// Afterwards the player sees what the level has opened.
PlainContent LevelUpWindow::Plain(const IUIContext& ui) const {
    ILidManager& texts = *ui.LidManager();
    // Used for both the button and closing alone. Milestones follow only for a real game that is
    // still activated.
    const Action<> goOn = Fn([&ui, game = Game] {
        if (game->AsReal() && game->Activated()) ui.UIManager()->ShowMilestones(*game->AsReal(), false);
    });
    PlainContent content{.Title = texts.LevelUp(), .OnCloseOnly = goOn};
    content.Lines = {{IconTypesV2::LevelColored, texts.GetLevel(Level, true)}};
    // The record must hold a real game here. Rewards that are no real amount get no line.
    for (const Price& reward : Game->AsReal()->GetRewardsLevelUp(Level))
        if (reward.IsRealAmount()) content.Lines.push_back(LineOf(reward, ui));
    content.Buttons = {{texts.Okay(), Leave([goOn] { goOn(); }), IconTypesV2::Confirm}};
    return content;
}

// Paid when it closes, whatever the way. An advert pays as much again.
PlainContent DailyRewardWindow::Plain(const IUIContext& ui) const {
    PlainContent content{.Lines = {LineOf(Reward, ui)}};
    content.Buttons = {{ui.LidManager()->ClaimYourReward()}};
    // With 5 as Reward and 5 as AdditionalReward, the advert pays 5 here and OnClosed pays the
    // other 5, which makes 10.
    const Action<> pay =
        Fn([game = Game, more = AdditionalReward] { static_cast<void>(game->Payout(more, true, false)); });
    AddAdvert(content, ui.LidManager()->DoubleIt(), IAdManagerRewardedAdTypes::AdditionalDailyReward, pay, ui);
    content.OnClosed = Fn([game = Game, reward = Reward] { static_cast<void>(game->Payout(reward, true, false)); });
    return content;
}

} // namespace kt7
