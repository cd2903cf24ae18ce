/*
 * Fills the windows around a run of a main mission: before the start, before a stage, after a win,
 * after a loss and after a photo that doesn't count. Configure reads the record from Given(), and
 * all but the stage window hand picture, words and figures to the shared MissionFactsUI, where
 * Show must precede ShowRewards because it hides the rewards. The local helpers use dynamic_cast
 * to tell the stage-based mini game from dives with a time limit. Methods wrapped by Closer return
 * true if the window still has to close, and false if that is done elsewhere.
 */
#include "ui/windows/missions/MissionRunWindows.h"

#include "contracts/gfx/IConnectionToGfx.h"
#include "contracts/pictures/TwoDThumbnailInfos.h"
#include "contracts/screen/IToastManager.h"
#include "contracts/screen/Screenshots.h"
#include "contracts/services/IAdManager.h"
#include "contracts/texts/ILidManager.h"
#include "contracts/windows/IUIManager.h"
#include "core/texts/IString.h"
#include "core/texts/LocalisationFormattingParameter.h"
#include "core/texts/StringJoin.h"
#include "platform/content/ComponentFields.h"
#include "platform/drawing/Sprite.h"
#include "platform/ui/Canvas.h"
#include "ui/flows/TakenPictures.h"
#include "ui/widgets/base/TextReplacementV2.h"
#include "ui/widgets/compounds/ButtonWithMonetaryValueV2Real.h"
#include "ui/widgets/compounds/ImagesAndTexts.h"
#include "ui/widgets/compounds/Thumbnails.h"
#include "ui/widgets/controls/ButtonReplacementV2.h"
#include "ui/windows/WindowFrames.h"

namespace kt7 {

namespace {

using FishEater = MainMissionItemEncapsulationStageBasedMiniGameContainerEatCreature;
using Delayed = MainMissionEncapsulationDelayedPlayBased;
using Price = SimpleMonetaryValueStructBased;

// Gives null for any other kind of mission, so callers use the result both as the test and as the
// access to the stages. The pointer is borrowed from the record's Mission.
FishEater* EaterOf(const MissionWindow& given) { return dynamic_cast<FishEater*>(given.Mission.get()); }
// The cast is made on the underlying mission and not on the encapsulation as in EaterOf. The
// record's Mission is dereferenced, so it must not be null.
IMainMissionTimeBased* DiveOf(const MissionWindow& given) {
    return dynamic_cast<IMainMissionTimeBased*>(&given.Mission->MainMissionBase());
}

// The second value is IsPlace: a dive gives false and is shown in Picture, any other mission gives
// true and is shown in Place.
MissionPicture SoughtIn(const MissionWindow& given, const IUIContext& ui) {
    return {given.Mission->GetThumbnailSought(ui), !DiveOf(given)};
}

// Returns the photo, or the picture of SoughtIn if there is none.
MissionPicture PictureOf(const std::shared_ptr<IScreenshot>& photo, const MissionWindow& given, const IUIContext& ui) {
    // The sprite decides and not the pointer, so a photo that yields no sprite also falls back to
    // the picture of what is sought.
    const platform::Sprite shown = SpriteOf(photo.get());
    return shown ? MissionPicture{InternalTwoDThumbnailInfoImpl::WithSprite(shown)} : SoughtIn(given, ui);
}

// The caller chooses what seconds means: the time played after a win, the time left after a loss
// or a photo. It is ignored unless the mission is a dive, so the mini game gets at most one figure
// and a dive at most two, progress first.
std::vector<MissionFigure> FiguresOf(const MissionWindow& given, double seconds, const IUIContext& ui) {
    std::vector<MissionFigure> figures;
    if (const auto progress = given.Mission->GetProgress(ui)) figures.push_back(*progress);
    if (DiveOf(given))
        figures.push_back({IconTypesV2::Time, ui.LidManager()->GetMinutesAndSecondsFromSeconds(seconds)});
    return figures;
}

// The action shares ownership of the photo, but holds ui only by reference, so the context has to
// outlive the button's action.
Action<> Save(const std::shared_ptr<IScreenshot>& photo, const IUIContext& ui) {
    return Fn(
        [photo, &ui] { ui.UIManager()->ShowSaveAsGalleryImage(photo, ScreenshotUseCases::HabitatMissionPhoto, {}); });
}

// Without a photo the button is hidden and keeps whatever it was configured with before. The
// action isn't wrapped by Closer, so the window stays open after saving.
void ShowSave(ButtonReplacementV2& button, const std::shared_ptr<IScreenshot>& photo, const IUIContext& ui) {
    button.Owner().SetActive(photo != nullptr);
    if (photo)
        button.Reconfigure(ButtonReplacementV2Callbacks(ui, IconTypesV2::Photo, ui.LidManager()->SaveScreenshot(),
                                                        {Save(photo, ui), true}));
}

// The caller picks the event as a pointer to a member function, which is called with the type of
// the mission. Without a connection nothing is reported.
template <class TReport>
void Report(const IUIContext& ui, const MissionWindow& given, TReport report) {
    if (IConnectionToGfx* const gfx = ui.ConnectionToGfx()) (gfx->UI().*report)(given.Mission->MainMissionType());
}
using Reports = IConnectionToGfxIUI;

// Both callers first tell the mission whether its stage is finished or repeats, and only then open
// the screen for what comes next.
void ShowStage(FishEater& eater, const IUIContext& ui) {
    ui.UIManager()->ShowMainMissionEatCreatureGetReadyScreen(eater.Mission());
}

} // namespace

void MissionFactsUI::Describe(platform::Fields<MissionFactsUI>& fields) {
    fields("Picture", &MissionFactsUI::Picture);
    fields("Place", &MissionFactsUI::Place);
    fields("Words", &MissionFactsUI::Words);
    fields("Figures", &MissionFactsUI::Figures);
    fields("Rewards", &MissionFactsUI::Rewards);
    fields("Reward", &MissionFactsUI::Reward);
    fields("Bonus", &MissionFactsUI::Bonus);
    fields("Quick", &MissionFactsUI::Quick);
    fields("TextQuick", &MissionFactsUI::TextQuick);
}

void MissionFactsUI::Show(const MissionPicture& picture, const Text& words, const std::vector<MissionFigure>& figures) {
    // Exactly one of the two widgets is active after this, also if the window is filled again with
    // the other sort of picture.
    Picture->Owner().SetActive(!picture.IsPlace);
    Place->Owner().SetActive(picture.IsPlace);
    (picture.IsPlace ? Place : Picture)->Show(picture.Thumbnail);
    Words->ReconfigureOrHide(words);
    // Runs over the widgets and not over the figures, so unused widgets get hidden: with three
    // widgets and one figure, the first is filled and two are switched off. Figures beyond the
    // number of widgets are dropped.
    for (size_t i = 0; i < Figures.size(); ++i) {
        Figures[i]->Owner().SetActive(i < figures.size());
        if (i < figures.size()) Figures[i]->Reconfigure(figures[i].Icon, figures[i].Words);
    }
    // Windows that have rewards call ShowRewards afterwards; those for a loss or a photo don't,
    // and so show none.
    Rewards->SetActive(false);
}

void MissionFactsUI::ShowRewards(MainMissionEncapsulation& mission, const Price& reward, const Price& bonus,
                                 bool hasBonus) {
    // The frame appears if at least one of the two amounts is real, while each part below depends
    // on its own amount.
    Rewards->SetActive(reward.IsRealAmount() || bonus.IsRealAmount());
    Reward->Owner().SetActive(reward.IsRealAmount());
    Reward->Reconfigure(reward);
    Quick->Owner().SetActive(bonus.IsRealAmount());
    // Quick is already hidden here, so its amount and the text about the time limit needn't be
    // filled.
    if (!bonus.IsRealAmount()) return;
    const IUIContext& ui = *UIContext();
    Bonus->Reconfigure(bonus);
    TextQuick->Reconfigure(ui.LidManager()->GetLocalizedString(
        "general.mainmission.bonustime",
        {ui.LidManager()->GetIStringAsFormattingParameter(mission.GetTimeGivenBonus(ui))}));
    // A bonus that the player missed stays readable but faded, to show what a faster run would
    // have earned.
    Quick->SetAlpha(hasBonus ? 1 : 0.4f);
}

void ModalWindowMissionStartUI::Describe(platform::Fields<ModalWindowMissionStartUI>& fields) {
    fields("Commons", &ModalWindowMissionStartUI::Commons);
    fields("Facts", &ModalWindowMissionStartUI::Facts);
    fields("ButtonStartOrContinue", &ModalWindowMissionStartUI::ButtonStartOrContinue);
}

void ModalWindowMissionStartUI::Configure() {
    const IUIContext& ui = *UIContext();
    MainMissionEncapsulation& mission = *Given().Mission;
    Commons->Configure(Closer(), mission.GetFixedName(ui));
    std::vector<MissionFigure> figures;
    // FiguresOf isn't used here, since before the run the time that counts is the whole time
    // given, and there is no progress to show.
    if (DiveOf(Given())) figures.push_back({IconTypesV2::Time, mission.GetTimeGiven(ui)});
    // Advice goes on a line of its own below the description. Without advice the description is
    // used alone, so no separator is added.
    Text words = mission.GetDescription(ui);
    if (const Text advice = mission.GetAdvice(ui))
        words = IStringExtensions::Join(StringJoinOptions::SeparateLines, {words, advice});
    Facts->Show(SoughtIn(Given(), ui), words, figures);
    Facts->ShowRewards(mission, mission.GetReward1(), mission.GetAdditionalRewardBonus());
    if (auto* const delayed = dynamic_cast<Delayed*>(&mission)) {
        // Removing the same binding first keeps a second Configure from registering ShowButton
        // twice. ShowButton is also called directly below, which covers missions without a delay.
        const Action<> show = Bind<&ModalWindowMissionStartUI::ShowButton>(this);
        delayed->CanPlayInSecondsConsideringSkills().Unlisten(show);
        delayed->CanPlayInSecondsConsideringSkills().Listen(show, false);
    }
    ShowButton();
}

// If the player has to wait, the button is disabled and shows how long.
void ModalWindowMissionStartUI::ShowButton() {
    // The button has three states. A running mission counts as 0 seconds and gets Continue, which
    // only closes the window. With 90 seconds to wait, it shows the time icon and the wait, and is
    // disabled. With 0 seconds it shows Start and is enabled.
    auto* const delayed = dynamic_cast<Delayed*>(Given().Mission.get());
    const float seconds = delayed && !Given().IsRunning ? delayed->CanPlayInSecondsConsideringSkills().Get() : 0;
    const Text wait = AsDirectString(Texts().GetAllComponentsFromSeconds(seconds, ILidManager::TimeUnitOptions::Short,
                                                                         ILidManager::ZeroOptions::ReplaceByNow));
    ButtonStartOrContinue->Reconfigure(ButtonReplacementV2Callbacks(
        *UIContext(), seconds > 0 ? IconTypesV2::Time : IconTypesV2::Play,
        Given().IsRunning ? Texts().Continue()
        : seconds > 0     ? wait
                          : Texts().Start(),
        {Given().IsRunning ? Closer() : Closer(Bind<&ModalWindowMissionStartUI::Start>(this)), seconds <= 0}));
}

// Returns false, since starting the mission has already closed all windows.
bool ModalWindowMissionStartUI::Start() {
    const IUIContext& ui = *UIContext();
    // The record is copied, and ui fetched, before the mission starts: starting closes this
    // window, so its own members aren't used afterwards.
    const MissionStartWindow given = Given();
    given.Mission->PlayWithUIIntegration(ui);
    // Only the mini game reports here, for its first stage; ModalWindowMissionStageUI sends the
    // same report for the stages it announces.
    if (EaterOf(given)) Report(ui, given, &Reports::ReportMissionGetReady);
    return false;
}

void ModalWindowMissionStageUI::Describe(platform::Fields<ModalWindowMissionStageUI>& fields) {
    fields("Commons", &ModalWindowMissionStageUI::Commons);
    fields("TextStage", &ModalWindowMissionStageUI::TextStage);
    fields("Reward", &ModalWindowMissionStageUI::Reward);
    fields("ButtonContinue", &ModalWindowMissionStageUI::ButtonContinue);
}

void ModalWindowMissionStageUI::Configure() {
    FishEater* const eater = EaterOf(Given());
    Commons->Configure(std::nullopt, Texts().GetReady()); // no close button, since closing starts the stage
    // TextStage is left as it is if the mission isn't the mini game, as there is no stage number
    // to show.
    if (eater) TextStage->Reconfigure(Texts().GetMissionEatGetReadyStage(eater->CurrentStage1Based()));
    Reward->Reconfigure(Given().Mission->GetReward1());
    // The button needs no action of its own: closing the window is what starts the stage.
    ButtonContinue->Reconfigure(
        ButtonReplacementV2Callbacks(*UIContext(), IconTypesV2::Play, Texts().Start(), {Closer(), true}));
}

// Sent from here and not from Configure, so that filling the window again doesn't report the stage
// anew.
void ModalWindowMissionStageUI::OnFullyShown() { Report(*UIContext(), Given(), &Reports::ReportMissionGetReady); }

void ModalWindowMissionWonUI::Describe(platform::Fields<ModalWindowMissionWonUI>& fields) {
    fields("Commons", &ModalWindowMissionWonUI::Commons);
    fields("Facts", &ModalWindowMissionWonUI::Facts);
    fields("ButtonSave", &ModalWindowMissionWonUI::ButtonSave);
    fields("ButtonOkay", &ModalWindowMissionWonUI::ButtonOkay);
}

void ModalWindowMissionWonUI::Configure() {
    const IUIContext& ui = *UIContext();
    MainMissionEncapsulation& mission = *Given().Mission;
    FishEater* const eater = EaterOf(Given());
    // Both amounts are fixed on the first call, so a later Configure shows the same ones, and Pay
    // emits what was shown even if the mission's values have changed since. They are set together,
    // so bonus_ has a value whenever reward_ has one.
    if (!reward_) {
        reward_ = mission.GetReward1();
        bonus_ = mission.QualifiesForBonus() ? mission.GetAdditionalRewardBonus() : Price::NotApplicable();
    }
    Commons->Configure(Closer(), Texts().MissionSuccess());
    Facts->Show(PictureOf(Given().Photo, Given(), ui),
                eater ? Texts().GetMissionEatSuccess(eater->CurrentStage1Based()) : nullptr,
                FiguresOf(Given(), mission.TimePlayedInSeconds(), ui));
    // If the bonus was missed, the amount the mission offers is shown instead, faded by hasBonus
    // being false. A missed bonus of 50 thus still reads 50, but Pay doesn't emit it.
    const bool hasBonus = bonus_->IsRealAmount();
    Facts->ShowRewards(mission, *reward_, hasBonus ? *bonus_ : mission.GetAdditionalRewardBonus(), hasBonus);
    ShowSave(*ButtonSave, Given().Photo, ui);
    ButtonOkay->Reconfigure(ButtonReplacementV2Callbacks(ui, eater ? IconTypesV2::Play : IconTypesV2::Confirm,
                                                         eater ? Texts().Continue() : Texts().Okay(),
                                                         {Closer(Bind<&ModalWindowMissionWonUI::Leave>(this)), true}));
}

void ModalWindowMissionWonUI::Pay() {
    // The exchange sets the flag and returns its old value, so only the first call gets past this
    // line. Configure must have run before, since reward_ and bonus_ are dereferenced below.
    if (std::exchange(isPaid_, true)) return;
    Report(*UIContext(), Given(), &Reports::ReportMissionWon);
    // The win is reported in any case, but the amounts are emitted only if the mission answers
    // true.
    if (!Given().Mission->OnOpenedEndUIMission()) return;
    Facts->Reward->EmitMonetaryValueNow(*reward_);
    if (bonus_->IsRealAmount()) Facts->Bonus->EmitMonetaryValueNow(*bonus_);
}

// After the reward, leads the player to the next stage of "Eat or be eaten", or out of any other mission.
bool ModalWindowMissionWonUI::Leave() {
    const IUIContext& ui = *UIContext();
    if (FishEater* const eater = EaterOf(Given())) {
        // The stage has to be finished before ShowStage, so that the screen is opened for the next
        // stage and not for the one just won.
        eater->Mission().OnStageFinished();
        ShowStage(*eater, ui);
    } else {
        Given().Mission->StopPlayingWithUIIntegration(ui);
    }
    return true;
}

void ModalWindowMissionLostUI::Describe(platform::Fields<ModalWindowMissionLostUI>& fields) {
    fields("Commons", &ModalWindowMissionLostUI::Commons);
    fields("Facts", &ModalWindowMissionLostUI::Facts);
    fields("TextContinue", &ModalWindowMissionLostUI::TextContinue);
    fields("TextGains", &ModalWindowMissionLostUI::TextGains);
    fields("ButtonBuyContinueMoney", &ModalWindowMissionLostUI::ButtonBuyContinueMoney);
    fields("ButtonBuyContinueAd", &ModalWindowMissionLostUI::ButtonBuyContinueAd);
    fields("Skip", &ModalWindowMissionLostUI::Skip);
    fields("ButtonSkip", &ModalWindowMissionLostUI::ButtonSkip);
    fields("ButtonWhy", &ModalWindowMissionLostUI::ButtonWhy);
    fields("ButtonExit", &ModalWindowMissionLostUI::ButtonExit);
}

void ModalWindowMissionLostUI::Configure() {
    constexpr auto plays = ButtonWithMonetaryValueV2RealOperationTypes::Play;
    const IUIContext& ui = *UIContext();
    // A shared pointer and not a reference, because the actions below capture it and so keep the
    // mission alive as long as they exist.
    const auto mission = Given().Mission;
    Commons->Configure(Closer(), Texts().MissionNoSuccess());
    // A reason in the record wins only if it is neither null nor empty; otherwise the mission
    // gives its own.
    Facts->Show(PictureOf(Given().Photo, Given(), ui),
                Given().Reason && !Given().Reason->Value().empty() ? Given().Reason : mission->GetReasonOfLoss(ui),
                FiguresOf(Given(), mission->TimeLeftInSeconds(), ui));

    TextContinue->Reconfigure(Texts().Continue());
    std::string gains;
    // The line break goes before each gain but the first, so two gains "a" and "b" become "a", a
    // break and "b", with none at the end.
    for (const Text& gain : mission->GetGainsOfContinue(ui)) gains += (gains.empty() ? "" : "\n") + gain->Value();
    TextGains->ReconfigureOrHide(AsDirectString(gains));
    const Action<> onPaid = Bind<&ModalWindowMissionLostUI::GoOn>(this);
    const Price price = mission->ContinuePaidPrice();
    // Builds the action for either way of paying from a pointer to the mission's method. It
    // returns false to keep the window open while the payment runs; GoOn closes it once the
    // payment has succeeded. An abandoned payment thus leaves the player with the same choices.
    const auto pay = [this, onPaid,
                      mission](void (MainMissionEncapsulation::*option)(const IUIContext&, const Action<>&)) {
        return Closer(Fn(this, [this, onPaid, mission, option] {
            ((*mission).*option)(*UIContext(), onPaid);
            return false;
        }));
    };
    ButtonBuyContinueMoney->Reconfigure({pay(&MainMissionEncapsulation::ContinuePaidWithUIIntegration), true}, price,
                                        ButtonWithMonetaryValueV2RealOperationDirection::Spend, plays);
    const bool offersAdvert = !price.IsZero() && HasAdverts(ui.AdManager()); // if going on is free, no advert is needed
    ButtonBuyContinueAd->Owner().SetActive(offersAdvert);
    // The permission is passed as a function and not as a value read now, because an advert may
    // become available while the window is open.
    if (offersAdvert)
        ButtonBuyContinueAd->Reconfigure(
            std::make_shared<OperationWithMethodAndPermission<>>(
                pay(&MainMissionEncapsulation::ContinueAdWithUIIntegration),
                Fn([mission] { return mission->IsAdAvailableContinue(); })),
            MainMissionExtensions::AsRewardedAdTypeContinuePlaying(mission->MainMissionType()), plays);
    ButtonExit->Reconfigure(ButtonReplacementV2Callbacks(ui, IconTypesV2::Close, Texts().Exit(),
                                                         {Closer(Bind<&ModalWindowMissionLostUI::Leave>(this)), true}));
    ShowSkip();
}

// While the mission can't be skipped yet, a tap on the disabled button tells when that will be possible.
void ModalWindowMissionLostUI::ShowSkip() {
    // Only this type of mission can be skipped. For others the whole section is hidden and its
    // buttons stay unconfigured.
    auto* const dive = dynamic_cast<MainMissionTimeBasedHabitat*>(&Given().Mission->MainMissionBase());
    Skip->SetActive(dive != nullptr);
    if (!dive) return;
    // Skipping comes before Leave, which stops the mission. The action holds dive as a plain
    // pointer, so it relies on the record still holding the mission.
    const Action<> skip = Closer(Fn(this, [this, dive] {
        dive->Skip();
        return Leave();
    }));
    ButtonSkip->Reconfigure(
        ButtonReplacementV2Callbacks(*UIContext(), IconTypesV2::Swap, Texts().Skip(), {skip, dive->CanSkip()}));
    // Enabled exactly when ButtonSkip is disabled, so a tap either skips or explains.
    ButtonWhy->SetEnabled(!dive->CanSkip());
    // The number is put into the text now, so ShowSkip has to run again whenever the count
    // changes.
    const Text why = Texts().GetLocalizedString("error.skipaftertimeouts",
                                                {Texts().GetIntegerAsFormattingParameter(dive->TimeoutsUntilSkip())});
    ButtonWhy->Reconfigure(ButtonReplacementV2Callbacks(
        {Fn(this, [this, why] { static_cast<void>(UIContext()->ToastManager()->ShowToast(why)); }), true}));
}

// Reports the loss. After this loss, the player may be able to skip the mission, so ButtonSkip is updated.
void ModalWindowMissionLostUI::OnFullyShown() {
    Report(*UIContext(), Given(), &Reports::ReportMissionLost);
    // Must come before ShowSkip, which reads CanSkip and TimeoutsUntilSkip again. The result is
    // dropped, as there is no reward to emit after a loss.
    static_cast<void>(Given().Mission->OnOpenedEndUIMission());
    ShowSkip();
}

// Closing the window counts as giving up, so the mission is stopped as by ButtonExit. The mission
// is told of its end here too, which covers a close before OnFullyShown has run.
void ModalWindowMissionLostUI::OnCloseOnly() {
    static_cast<void>(Given().Mission->OnOpenedEndUIMission());
    static_cast<void>(Leave());
}

// Shared by ButtonExit, skipping and OnCloseOnly. The result matters only to Closer, which closes
// the window on true.
bool ModalWindowMissionLostUI::Leave() {
    Given().Mission->StopPlayingWithUIIntegration(*UIContext());
    return true;
}

// Continues the mission after the player has paid. A dive goes on with more time; "Eat or be eaten" repeats its stage.
void ModalWindowMissionLostUI::GoOn() {
    const IUIContext& ui = *UIContext();
    // Context and mission are fetched before Close and the mission is held by a shared pointer,
    // since both are used after the window has closed.
    const auto mission = Given().Mission;
    Close();
    if (auto* const eater = dynamic_cast<FishEater*>(mission.get())) {
        // The mission must know that the stage repeats before the screen for it opens. For a dive,
        // closing the window is all that is done here.
        eater->Mission().OnStageRepeating();
        ShowStage(*eater, ui);
    }
}

void ModalWindowMissionPhotoUI::Describe(platform::Fields<ModalWindowMissionPhotoUI>& fields) {
    fields("Commons", &ModalWindowMissionPhotoUI::Commons);
    fields("Facts", &ModalWindowMissionPhotoUI::Facts);
    fields("Sought", &ModalWindowMissionPhotoUI::Sought);
    fields("ButtonSave", &ModalWindowMissionPhotoUI::ButtonSave);
    fields("ButtonContinue", &ModalWindowMissionPhotoUI::ButtonContinue);
}

void ModalWindowMissionPhotoUI::Configure() {
    const IUIContext& ui = *UIContext();
    Commons->Configure(Closer(), Texts().PictureTaken());
    Facts->Show(PictureOf(Given().Photo, Given(), ui), Given().Reason,
                FiguresOf(Given(), Given().Mission->TimeLeftInSeconds(), ui));
    // Shows what was wanted beside the photo, so the player can compare. If the photo gives no
    // sprite, Facts shows the sought picture as well.
    Sought->Show(Given().Mission->GetThumbnailSought(ui));
    ShowSave(*ButtonSave, Given().Photo, ui);
    // The mission is still running, so closing the window is enough to go on.
    ButtonContinue->Reconfigure(
        ButtonReplacementV2Callbacks(ui, IconTypesV2::Play, Texts().Continue(), {Closer(), true}));
}

} // namespace kt7
