/*
 * Builds the contents of the windows around a main mission: before it starts, before a stage of
 * the fish eater, and after a run is won or lost. Building a content plays nothing; the buttons
 * carry callbacks that start, continue, skip or stop the mission when clicked. These callbacks
 * hold the mission by shared pointer but the UI context by reference, so the context must outlive
 * the contents. After a loss, the shared GoesOn flag tells the window that the run was continued.
 */
#include "ui/manager/PlainMissions.h"

#include "contracts/managers/IAdManager.h"
#include "contracts/managers/IUIManager.h"
#include "game/missions/main/MainMissionTimeBasedHabitatTakePicture.h"
#include "ui/encapsulations/missions/MainMissionEncapsulation.h"
#include "ui/manager/PlainParts.h"

namespace kt7::PlainMissions {

using namespace PlainParts;
using FishEater = MainMissionItemEncapsulationStageBasedMiniGameContainerEatCreature;

namespace {

void ShowStage(FishEater& eater, const IUIContext& ui) {
    ui.UIManager()->ShowMainMissionEatCreatureGetReadyScreen(eater.Mission());
}

// A stage that is won leads to the next one.
PlainContent WonRun(const std::shared_ptr<MainMissionEncapsulation>& mission, const IUIContext& ui) {
    ILidManager& texts = *ui.LidManager();
    PlainContent content{.Title = texts.MissionSuccess()};
    // Without the bonus this is the not-applicable price; the loop below shows only real amounts.
    const Price bonus = mission->QualifiesForBonus() ? mission->GetAdditionalRewardBonus() : Price::NotApplicable();
    for (const Price& reward : {mission->GetReward1(), bonus})
        if (reward.IsRealAmount()) content.Lines.push_back(LineOf(reward, ui));
    // Null for other missions. The raw pointer stays valid in goOn because that captures the
    // shared mission as well.
    auto* const eater = dynamic_cast<FishEater*>(mission.get());
    if (!eater) {
        const Action<> leave = Fn([mission, &ui] { mission->StopPlayingWithUIIntegration(ui); });
        // The button and OnCloseOnly share one action, so either way out stops the mission.
        content.OnCloseOnly = leave;
        content.Buttons = {{texts.Okay(), Leave([leave] { leave(); }), IconTypesV2::Confirm}};
        return content;
    }
    const Action<> goOn = Fn([mission, eater, &ui] {
        eater->Mission().OnStageFinished();
        ShowStage(*eater, ui);
    });
    // Read while the content is built, before goOn can finish the stage, so the message names the
    // stage just won.
    content.Message = texts.GetMissionEatSuccess(eater->CurrentStage1Based());
    content.OnCloseOnly = goOn;
    content.Buttons = {{texts.Continue(), Leave([goOn] { goOn(); }), IconTypesV2::Play}};
    return content;
}

// Exit, skip, or pay for more.
PlainContent LostRun(const EndOfRun& end, const IUIContext& ui) {
    ILidManager& texts = *ui.LidManager();
    const auto& mission = end.Mission;
    const Action<> leave = Fn([mission, &ui] { mission->StopPlayingWithUIIntegration(ui); });
    PlainContent content{.Title = texts.MissionNoSuccess(),
                         .Message = end.Reason ? end.Reason : mission->GetReasonOfLoss(ui),
                         .OnCloseOnly = leave,
                         .IsLive = true}; // this run may be the one after which the player can skip the mission
    content.Buttons = {{texts.Exit(), Leave([leave] { leave(); }), IconTypesV2::Close}};

    auto* const eater = dynamic_cast<FishEater*>(mission.get());
    // Passed to the mission by both Continue buttons. It raises the flag for any mission, but only
    // the fish eater has a stage to repeat and a get-ready screen to show again.
    const Action<> onContinued = Fn([mission, eater, &ui, goesOn = end.GoesOn] {
        *goesOn = true;
        if (!eater) return;
        eater->Mission().OnStageRepeating();
        ShowStage(*eater, ui);
    });
    // The Continue buttons use Stay, so a click alone doesn't close the window: the payment or the
    // advert may not go through. The bool is shared with onContinued, so this check sees the
    // change as soon as the run goes on.
    content.IsOver = Fn([goesOn = end.GoesOn] { return *goesOn; });
    for (const MissionFigure& gain : mission->GetGainsOfContinue(ui)) content.Lines.push_back({gain.Icon, gain.Words});
    if (auto* const dive = dynamic_cast<IMainMissionTimeBased*>(&mission->MainMissionBase()))
        content.Buttons.push_back({.Label = texts.Skip(),
                                   .OnClick = Leave([mission, dive, leave] {
                                       // Skips first, as leave stops the mission.
                                       dive->Skip();
                                       leave();
                                   }),
                                   .Icon = IconTypesV2::Swap,
                                   .IsEnabled = dive->CanSkip()});
    // A price of zero still gives a Continue button, but no advert button beside it.
    const Price price = mission->ContinuePaidPrice();
    content.Buttons.push_back(
        {.Label = texts.Continue(),
         .OnClick = Stay([mission, onContinued, &ui] { mission->ContinuePaidWithUIIntegration(ui, onContinued); }),
         .Value = price});
    if (!price.IsZero() && HasAdverts(ui.AdManager())) // else nobody needs an advert
        content.Buttons.push_back(
            {.Label = texts.Continue(),
             .OnClick = Stay([mission, onContinued, &ui] { mission->ContinueAdWithUIIntegration(ui, onContinued); }),
             .Value = Price::WatchAd(),
             .IsEnabled = mission->IsAdAvailableContinue()});
    return content;
}

} // namespace

PlainContent Start(const std::shared_ptr<MainMissionEncapsulation>& mission, bool isRunning, const IUIContext& ui) {
    ILidManager& texts = *ui.LidManager();
    PlainContent content{.Title = mission->GetFixedName(ui),
                         .Message = mission->GetDescription(ui),
                         .Picture = mission->GetThumbnailInfo(ui),
                         .IsLive = true};
    const Price reward = mission->GetReward1();
    if (reward.IsRealAmount()) content.Lines.push_back(LineOf(reward, ui));
    const auto delayed = std::dynamic_pointer_cast<MainMissionEncapsulationDelayedPlayBased>(mission);
    // A mission without a delay counts as zero seconds and so can be played now.
    const float seconds = delayed ? delayed->CanPlayInSecondsConsideringSkills().Get() : 0;
    if (isRunning) {
        content.Buttons = {{texts.Continue(), {}, IconTypesV2::Play}};
    } else if (seconds <= 0) {
        content.Buttons = {{texts.PlayNow(), Leave([mission, &ui] {
                                mission->PlayWithUIIntegration(ui);
                                // The mission is started before its first get-ready screen is
                                // opened.
                                if (auto* const eater = dynamic_cast<FishEater*>(mission.get())) ShowStage(*eater, ui);
                            }),
                            IconTypesV2::Play}};
    } else { // wait, or pay
        content.TellsTime = true;
        content.Lines.push_back(
            {IconTypesV2::Time, AsDirectString(texts.GetAllComponentsFromSeconds(
                                    seconds, ILidManager::TimeUnitOptions::Long, ILidManager::ZeroOptions::Keep))});
        // Called only within this method, so it may capture by reference. The click comes later,
        // so OnClick copies the shared mission and the member pointer. If option 1 is an advert,
        // there are no adverts and option 2 has a price, just one button is added.
        const auto pay = [&](const Price& price,
                             void (MainMissionEncapsulationDelayedPlayBased::*option)(const IUIContext&)) {
            if (!price.IsNotApplicable() && (!price.IsWatchAd() || HasAdverts(ui.AdManager())))
                content.Buttons.push_back({.Label = texts.PlayNow(),
                                           .OnClick = Leave([delayed, option, &ui] { ((*delayed).*option)(ui); }),
                                           .Value = price});
        };
        pay(delayed->PlayNowOption1Price(),
            &MainMissionEncapsulationDelayedPlayBased::HandlePaidOption1WithUIIntegration);
        pay(delayed->PlayNowOption2Price(),
            &MainMissionEncapsulationDelayedPlayBased::HandlePaidOption2WithUIIntegration);
    }
    return content;
}

PlainContent GetReady(FishEater& eater, const IUIContext& ui) {
    ILidManager& texts = *ui.LidManager();
    PlainContent content{.Title = texts.GetReady(),
                         .Message = texts.GetMissionEatGetReadyStage(eater.CurrentStage1Based())};
    if (const Price reward = eater.GetReward1(); reward.IsRealAmount()) content.Lines = {LineOf(reward, ui)};
    content.Buttons = {{texts.Start(), {}, IconTypesV2::Play}};
    return content;
}

// The result picks the content, then what both outcomes share is added. OnShown copies the mission
// pointer, as end is only borrowed for this call.
PlainContent End(const EndOfRun& end, const IUIContext& ui) {
    PlainContent content = end.Mission->IsSuccess() ? WonRun(end.Mission, ui) : LostRun(end, ui);
    content.Picture = end.Mission->GetThumbnailInfo(ui);
    content.OnShown = Fn([mission = end.Mission] { mission->OnOpenedEndUIMission(); });
    return content;
}

} // namespace kt7::PlainMissions
