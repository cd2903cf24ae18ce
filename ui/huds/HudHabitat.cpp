/*
 * Runs three HUDs for dives: free swimming in a habitat, a mission in a habitat, and the mini game
 * in which the player eats. Bind sets up the controls for a place, and OnFrame, after that of the
 * base class, refreshes what changes by itself, such as waits, progress and energy. In free
 * swimming the aim follows the UI mode, which the buttons request and OnModeChanged applies; in a
 * mission it follows from the kind of mission. The two mission HUDs also check in each frame
 * whether the mission is over.
 */
#include "ui/huds/HudHabitat.h"

#include "contracts/containers/HabitatTypes.h"
#include "contracts/managers/IGameSessionManagerIUIData.h"
#include "contracts/screen/IToastManager.h"
#include "contracts/texts/ILidManager.h"
#include "contracts/trade/TradeResults.h"
#include "contracts/windows/IModalWindowManager.h"
#include "contracts/windows/IUIManager.h"
#include "core/observables/IObservableObject.h"
#include "core/screen/IScreenManager.h"
#include "core/ui/IUIContext.h"
#include "core/ui/RectTransformExtensions.h"
#include "game/containers/habitats/Habitat.h"
#include "game/containers/habitats/HabitatPrototype.h"
#include "game/containers/minigames/MiniGameContainer.h"
#include "game/core/GameBase.h"
#include "game/creatures/CreaturePrototype.h"
#include "platform/content/ComponentFields.h"
#include "platform/ui/Tween.h"
#include "ui/encapsulations/missions/MainMissionEncapsulation.h"
#include "ui/huds/HudControl.h"
#include "ui/sticks/VirtualStickActionUI.h"
#include "ui/widgets/base/TextReplacementV2.h"
#include "ui/widgets/compounds/ColorTracks.h"
#include "ui/widgets/compounds/Thumbnails.h"

#include <cmath>
#include <utility>

namespace kt7 {

using Icons = IconTypesV2;
using enum GameUIModes;
using Catching = MainMissionItemEncapsulationTimeBasedHabitatCatchCreature;
using Photographing = MainMissionItemEncapsulationTimeBasedHabitatTakePicture;

void HudHabitat::Describe(platform::Fields<HudHabitat>& fields) {
    fields.Base<HabitatHud>();
    fields("Modes", &HudHabitat::Modes);
    fields("ButtonBack", &HudHabitat::ButtonBack);
    fields("TogglePhotoMode", &HudHabitat::TogglePhotoMode);
    fields("ToggleCatchMode", &HudHabitat::ToggleCatchMode);
    fields("ButtonFeed", &HudHabitat::ButtonFeed);
    fields("ButtonShowCreatures", &HudHabitat::ButtonShowCreatures);
}

void HudHabitat::Bind(const std::shared_ptr<ContainerBase>& place) {
    const std::shared_ptr<Habitat> sea = Sea();
    if (!sea) return;
    const auto type = sea->Prototype()->AbstractedType();
    // The answer depends only on the type of habitat, so it is worked out once and captured. The
    // HUD for missions has to ask each time, as hints can be bought during the dive.
    ConfigureSea(Fn([always = HabitatAbstractedTypeExtensions::AlwaysShowHints(type)] { return always; }));
    IUIMode& modes = Session().UIMode();
    ButtonBack->Reconfigure(Icons::Habitats, "hud.swim", Operation(Fn([&modes] { modes.Request(HabitatGeneral); })),
                            GradientStylesV2::BlueButton);
    TogglePhotoMode->Reconfigure(Icons::Photo, "hud.photo", ToggleOf(HabitatPhoto));
    ToggleCatchMode->Reconfigure(Icons::Fishing, "hud.catch", ToggleOf(HabitatCatch));
    ButtonFeed->SetShown(sea->CanFeedAtAll());
    // Both functions fetch the habitat when they are called instead of capturing it. The button
    // thus neither keeps the habitat alive nor acts on one that the player has left.
    ButtonFeed->Reconfigure(Icons::CallShark, "hud.bait",
                            Operation(Fn(this,
                                         [this] {
                                             if (const auto now = Sea()) now->Feed();
                                         }),
                                      Fn(this, [this] {
                                          const auto now = Sea();
                                          return now && now->CanFeedNow();
                                      })));
    // Differs from a wait of 0, so the next OnFrame labels the button even if bait is ready at
    // once.
    shownWait_ = -1;
    ButtonShowCreatures->SetShown(HabitatAbstractedTypeExtensions::CanBuy(type));
    ButtonShowCreatures->Reconfigure(Icons::Fish, "hud.fish",
                                     Operation(Fn(this, [this] { Windows().ShowCreaturesInHabitat(Sea().get()); })));
    Follow(modes.Mode(), Fn(this, [this](GameUIModes mode) { OnModeChanged(mode); }));
    AdviseToThrowBait(sea);
}

// Advises the player to call sharks with bait, once per visit and only if the habitat has no creatures and bait can be
// thrown now.
void HudHabitat::AdviseToThrowBait(const std::shared_ptr<Habitat>& sea) {
    IObservableObject<std::shared_ptr<ContainerBase>>& place = Game()->ContainerWorkingOn();
    // The qualifiers are needed: inside this class, Action is the action button and Bind is the
    // method above.
    const kt7::Action<std::shared_ptr<ContainerBase>> onMoved = kt7::Bind<&HudHabitat::OnPlayerMoved>(this);
    // Bind can run many times for the same game, so the former listener is removed before it is
    // added again. Otherwise they would pile up.
    place.Unlisten(onMoved);
    place.Listen(onMoved, false); // also while this HUD is hidden
    // The place is remembered only when the advice is really given. A habitat whose bait isn't
    // ready at first can therefore still get it at a later Bind of the same visit.
    if (advisedIn_.lock() == sea || sea->Creatures().Count() > 0 || !sea->CanFeedNow()) return;
    advisedIn_ = sea;
    static_cast<void>(UIContext()->ToastManager()->ShowToast(Texts().GetLocalizedString("hud.advice.bait")));
}

void HudHabitat::OnPlayerMoved(const std::shared_ptr<ContainerBase>& to) {
    // Forgets the visit once the player is somewhere else, so that a return to the same habitat
    // counts as a new one.
    if (advisedIn_.lock() != to) advisedIn_.reset();
}

void HudHabitat::OnModeChanged(GameUIModes mode) {
    if (!Sea()) return;
    AimAt(mode == HabitatCatch ? Aims::Catch : mode == HabitatPhoto ? Aims::Photo : Aims::None);
    // The back button leads from taking photos or catching to swimming, so it is hidden while the
    // player only swims. The toggle of the current mode is hidden too, which leaves that button as
    // the way out.
    const bool acts = Aim() != Aims::None;
    ButtonBack->SetShown(acts);
    TogglePhotoMode->SetShown(mode != HabitatPhoto);
    ToggleCatchMode->SetShown(mode != HabitatCatch && Session().UIMode().CanRequest(HabitatCatch));
}

// Puts the buttons for the modes above the action button or, while that is hidden, in its place. The player may have
// moved the action button.
void HudHabitat::PlaceModes() {
    constexpr float Name = 19, Gap = 8; // canvas units
    const platform::Vector2 scale = UIContext()->ScreenManager()->ScreenProperties().Get()->ScreenScale();
    const platform::Rect action = RectTransformExtensions::GetRectInScreenCoordinates(
        dynamic_cast<const platform::RectTransform&>(Action->Owner().Transform()), scale);
    // With the action button at y 100, 120 high, and a vertical scale of 2, the modes start at 100
    // - 19 * 2 = 62 while it is hidden and at 100 + 120 + 8 * 2 = 236 while it is shown. The
    // constants are canvas units and the rectangle is in screen coordinates, hence the scale.
    const float bottom = Aim() == Aims::None ? action.y - Name * scale.y : action.y + action.height + Gap * scale.y;
    RectTransformExtensions::SetPositionIntoBounds(*Modes, {action.x + action.width / 2, bottom, 0},
                                                   dynamic_cast<const platform::RectTransform*>(&Owner().Transform()),
                                                   scale, true, false);
}

void HudHabitat::OnFrame() {
    HabitatHud::OnFrame();
    const std::shared_ptr<Habitat> sea = Sea();
    if (!sea) return;
    // Repeated in each frame, as the aim, the screen and the place of the action button can change
    // without a new Bind.
    PlaceModes();
    if (!sea->CanFeedAtAll()) return;
    // Rounds up, so 0.2 seconds still show as 1 and the name returns only when no time is left.
    const int wait = static_cast<int>(std::ceil(sea->SecondsToNextFeed()));
    // The label is rebuilt only when the whole second changes, not in each frame.
    if (std::exchange(shownWait_, wait) == wait) return;
    if (wait > 0)
        ButtonFeed->ShowText(Texts().GetMinutesAndSecondsFromSeconds(static_cast<float>(wait)));
    else
        ButtonFeed->ShowName("hud.bait");
}

void HudHabitatMission::Describe(platform::Fields<HudHabitatMission>& fields) {
    fields.Base<HabitatHud>();
    fields("Task", &HudHabitatMission::Task);
    fields("Sought", &HudHabitatMission::Sought);
    fields("Done", &HudHabitatMission::Done);
    fields("TimeLeft", &HudHabitatMission::TimeLeft);
    fields("ButtonShowHints", &HudHabitatMission::ButtonShowHints);
}

void HudHabitatMission::Bind(const std::shared_ptr<ContainerBase>& place) {
    mission_ = MainMissionEncapsulation::Create(Mission());
    ConfigureSea(Fn(this, [this] {
        auto* const timed = dynamic_cast<IMainMissionTimeBased*>(Mission());
        return timed && timed->ShowsHints();
    }));
    // An empty text makes the next OnFrame write count and time afresh, and keeps it from taking
    // the first count for a new catch.
    done_.clear();
    time_.clear();
    // A place can be bound before its mission starts. The remaining setup then waits until OnFrame
    // finds the mission and calls Show.
    if (!mission_) return AimAt(Aims::None);
    // Clean is what remains for a mission that is neither of the two kinds tested.
    AimAt(dynamic_cast<Catching*>(mission_.get())        ? Aims::Catch
          : dynamic_cast<Photographing*>(mission_.get()) ? Aims::MissionPhoto
                                                         : Aims::Clean);
    constexpr float Wide = 270, Narrow = 188; // canvas units
    // A photo mission shows its count at the action button instead, see OnFrame, so the box needs
    // no room for it.
    const bool countsFinds = Aim() != Aims::MissionPhoto;
    Task->SetSizeDelta({countsFinds ? Wide : Narrow, Task->SizeDelta().y});
    Done->Owner().SetActive(countsFinds);
    Sought->Show(mission_->GetThumbnailSought(*UIContext()));
    ButtonShowHints->Reconfigure(
        Icons::View, "hud.hints",
        Operation(Fn(this,
                     [this] {
                         if (auto* const timed = dynamic_cast<IMainMissionTimeBased*>(Mission()))
                             Windows().ShowBuyTimeBasedMissionHints(*timed);
                     }),
                  Fn(this, [this] {
                      auto* const timed = dynamic_cast<IMainMissionTimeBased*>(Mission());
                      if (!timed) return false;
                      // The button can be used only if buying would give a result that the UI
                      // treats as success. The value is read only after Success() was checked.
                      const Result<BuyResults> can = timed->CanBuyHints();
                      return can.Success() && BuyResultExtensions::TreatAsSuccessInUI(can.Value());
                  })));
}

void HudHabitatMission::Free() {
    Sought->Free();
    mission_ = nullptr;
}

void HudHabitatMission::OnFrame() {
    HabitatHud::OnFrame();
    // Compared by address. Without a mission both sides are null and thus equal, so a place that
    // has none doesn't call Show in each frame.
    const IMainMission* const shown = mission_ ? &mission_->MainMissionBase() : nullptr;
    if (Place() && shown != Mission()) return Show(Place()); // the mission starts after its place was entered
    // Windows that open or are open also stop the check at the end, so a mission can't be ended
    // from here behind them.
    if (!mission_ || UIContext()->ModalWindowManager()->OpeningOrOpenModalWindowCount() > 0) return;
    // Returns true only if a text that was already shown has been replaced. Going from empty to
    // "0" gives false, from "0" to "1" gives true, and an unchanged or missing text gives false
    // without touching the view.
    const auto refresh = [](TextReplacementV2& view, std::string& now, const std::shared_ptr<const IString>& text) {
        if (!text || text->Value() == now) return false;
        const bool isNews = !std::exchange(now, text->Value()).empty();
        view.Reconfigure(text);
        return isNews;
    };
    const double left = mission_->TimeLeftInSeconds();
    const auto progress = mission_->GetProgress(*UIContext());
    TextReplacementV2& count = Aim() == Aims::MissionPhoto ? *ActionName : *Done;
    // refresh has to stand before the test for Catch, as it also updates the count for the other
    // aims.
    if (progress && refresh(count, done_, progress->Words) && Aim() == Aims::Catch)
        platform::PunchScale(Ring->Transform(), {1.1f, 1.1f, 1}, 1, 4, 0); // one more was caught
    // Rounded up like the wait for bait, so the display reaches 0 only when the time is up, in
    // step with the test for the end below.
    refresh(*TimeLeft, time_, Texts().GetMinutesAndSecondsFromSeconds(static_cast<float>(std::ceil(left))));
    auto* const timed = dynamic_cast<IMainMissionTimeBased*>(Mission());
    ButtonShowHints->SetShown(timed && !timed->ShowsHints()); // hints are bought only once
    auto* const photo = dynamic_cast<Photographing*>(mission_.get());
    // A photo that is still being rated may turn out to be good enough.
    EndMissionIf(left <= 0 && (!photo || photo->Mission().ShotsUnderWay() == 0));
}

void HudMiniGameContainerMissionEat::Describe(platform::Fields<HudMiniGameContainerMissionEat>& fields) {
    fields.Base<DivingHud>();
    fields("EnergyProgress", &HudMiniGameContainerMissionEat::EnergyProgress);
}

void HudMiniGameContainerMissionEat::Bind(const std::shared_ptr<ContainerBase>& place) {
    EnergyProgress->Reconfigure();
    // The stick belongs to the container that is shown, so it is looked up through a function that
    // gives null for a place of another kind.
    ConfigureStick(IsNewPlace(), *VirtualStickMove, *VirtualStickMoveFingerPlacement, [](ContainerBase& shown) {
        auto* const eater = dynamic_cast<MiniGameContainer*>(&shown);
        return eater ? &eater->VirtualStick() : nullptr;
    });
}

void HudMiniGameContainerMissionEat::OnFrame() {
    DivingHud::OnFrame();
    auto* const mission = dynamic_cast<MainMissionStageBasedMiniGameContainerEat*>(Mission());
    IModalWindowManager& windows = *UIContext()->ModalWindowManager();
    if (!mission || windows.OpeningOrOpenModalWindowCount() > 0) return;
    EnergyProgress->SetProgressBetween0And1(mission->CurrentEnergy());
    // A window that is still closing passes the check above, but holds back the end by starvation.
    // The end of the time isn't held back by it.
    const bool hasStarved = windows.OpeningOrOpenOrClosingModalWindowCount() == 0 && mission->CurrentEnergy() <= 0 &&
                            !mission->EatenMyself();
    EndMissionIf(hasStarved || mission->TimeLeftInSeconds() <= 0);
}

} // namespace kt7
