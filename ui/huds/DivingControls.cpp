/*
 * Connects the controls of a dive or mini game with the container being played: sticks, pause,
 * map, catching, photographing and feeding. Reconfigure sets up what depends on the container and
 * may be called again with another one or none. After that, OnFrame drives the rest: it notices a
 * change of the UI mode, rebuilds the action button for it, refreshes what the buttons permit and
 * passes on the crosshair's place. The container is only watched, so the code looks it up again
 * whenever it is needed.
 */
#include "ui/huds/DivingControls.h"

#include "contracts/containers/HabitatTypes.h"
#include "contracts/gfx/IConnectionToGfx.h"
#include "contracts/items/CatchCreature.h"
#include "contracts/managers/IGameSessionManager.h"
#include "contracts/managers/IGameSessionManagerIUIData.h"
#include "contracts/managers/IModalWindowManager.h"
#include "contracts/managers/IUIManager.h"
#include "contracts/missions/MissionResults.h"
#include "contracts/settings/IGlobalSettingsManager.h"
#include "contracts/widgets/ToggleEncapsulationV2Callbacks.h"
#include "core/screen/IScreenManager.h"
#include "core/ui/IUIContext.h"
#include "core/ui/RectTransformExtensions.h"
#include "game/containers/base/IMissionContainers.h"
#include "game/containers/habitats/Habitat.h"
#include "game/containers/habitats/HabitatPrototype.h"
#include "game/containers/minigames/MiniGameContainer.h"
#include "game/core/GameBase.h"
#include "game/missions/main/MainMissionTimeBasedHabitatTakePicture.h"
#include "game/modes/GameReal.h"
#include "game/modes/GameSettingsBase.h"
#include "game/settings/GameGlobalSettings.h"
#include "platform/content/ComponentFields.h"
#include "ui/encapsulations/missions/MainMissionEncapsulation.h"
#include "ui/flows/Flow.h"
#include "ui/huds/HudControl.h"
#include "ui/pictures/HabitatMapUI.h"
#include "ui/sticks/VirtualStickActionUI.h"
#include "ui/sticks/VirtualStickUI.h"

namespace kt7 {

using enum GameUIModes;
using Icons = IconTypesV2;

namespace {

// That which is played in the game of a container; or none.
IMainMission* MissionOf(const std::shared_ptr<ContainerBase>& containerOrNull) {
    // AsReal may give null, so there can be a container without a mission.
    GameReal* const game = containerOrNull ? containerOrNull->Game().AsReal() : nullptr;
    return game ? game->CurrentMissionOrNull() : nullptr;
}

// Also null if the current mission is of another kind; taking a photo then works as in a free
// dive.
MainMissionTimeBasedHabitatTakePicture* PhotoMissionOf(const std::shared_ptr<ContainerBase>& containerOrNull) {
    return dynamic_cast<MainMissionTimeBasedHabitatTakePicture*>(MissionOf(containerOrNull));
}

} // namespace

void DivingControls::Describe(platform::Fields<DivingControls>& fields) {
    fields("Move", &DivingControls::Move);
    fields("View", &DivingControls::View);
    fields("MoveArea", &DivingControls::MoveArea);
    fields("ViewArea", &DivingControls::ViewArea);
    fields("Action", &DivingControls::Action);
    fields("LeftHalf", &DivingControls::LeftHalf);
    fields("RightHalf", &DivingControls::RightHalf);
    fields("Crosshair", &DivingControls::Crosshair);
    fields("CrosshairGroup", &DivingControls::CrosshairGroup);
    fields("Progress", &DivingControls::Progress);
    fields("Map", &DivingControls::Map);
    fields("Pause", &DivingControls::Pause);
    fields("Catch", &DivingControls::Catch);
    fields("Photo", &DivingControls::Photo);
    fields("Call", &DivingControls::Call);
}

void DivingControls::Reconfigure(const std::shared_ptr<ContainerBase>& containerOrNull) {
    // Set first, because ConfigureSticks and ConfigureModes read the container from this member.
    container_ = containerOrNull;
    const auto habitat = std::dynamic_pointer_cast<Habitat>(containerOrNull);
    // Only habitats and mini games have these controls. For anything else, or null, the whole
    // object is hidden and the map emptied.
    const bool dives = habitat || std::dynamic_pointer_cast<MiniGameContainer>(containerOrNull);
    Owner().SetActive(dives);
    ConfigureSticks();
    if (!dives) return Map->Reconfigure({});
    Pause->Reconfigure(
        Icons::Pause, "general.pause",
        ButtonEncapsulationV2Callbacks(
            Fn(this, [this] { UIContext()->UIManager()->ShowPause(Fn(this, [this] { Leave(); })); }), true));
    // A habitat that belongs to a mission offers no free modes. Neither does a mini game, since
    // `habitat` is null then.
    ConfigureModes(habitat && !std::dynamic_pointer_cast<IMissionHabitat>(habitat));

    auto* const mission = dynamic_cast<IMainMissionTimeBased*>(MissionOf(habitat));
    // The hints on the map follow a mission that is based on time, asked anew at each call;
    // otherwise the type of the habitat decides once, here.
    const bool always =
        habitat && HabitatAbstractedTypeExtensions::AlwaysShowHints(habitat->Prototype()->AbstractedType());
    const std::shared_ptr<IDynamicThumbnailHabitatMap> map = habitat ? habitat->GetDynamicThumbnailMap() : nullptr;
    Map->Owner().SetActive(map != nullptr);
    Map->Reconfigure({map, Fn([always, mission] { return mission ? mission->ShowsHints() : always; })});
    // Forgetting the mode makes the next OnFrame call OnModeChanged even if the mode is still the
    // same, so that the action button fits the new container.
    mode_.reset();
    // Removing the listener first keeps it from being registered twice when Reconfigure runs
    // again.
    ListenToPlacing(false);
    ListenToPlacing(true);
}

void DivingControls::ConfigureSticks() {
    // `stickOf` picks a stick from a container. It is applied anew at each call, so the callbacks
    // themselves hold no pointer to a stick.
    const auto callbacks = [this](VirtualStick* (*stickOf)(ContainerBase&)) {
        VirtualStickCallbacks made;
        // Input counts only while no modal window is open, opening or closing.
        made.FuncDetermineIfInputHandled = Fn(
            this, [this] { return UIContext()->ModalWindowManager()->OpeningOrOpenOrClosingModalWindowCount() == 0; });
        made.FuncVirtualStick = Fn(this, [this, stickOf]() -> VirtualStick* {
            const std::shared_ptr<ContainerBase> shown = container_.lock();
            return shown ? stickOf(*shown) : nullptr;
        });
        made.FuncDetermineSticky = Fn(this, [this] {
            const std::shared_ptr<ContainerBase> shown = container_.lock();
            return shown && shown->Game().SettingsBase().HabitatsStickyController();
        });
        return made;
    };
    const VirtualStickCallbacks move = callbacks([](ContainerBase& shown) -> VirtualStick* {
        if (auto* const habitat = dynamic_cast<Habitat*>(&shown)) return &habitat->VirtualStickMove();
        auto* const eater = dynamic_cast<MiniGameContainer*>(&shown);
        return eater ? &eater->VirtualStick() : nullptr;
    });
    // Only a habitat has a stick for the view. For a mini game this gives null, and the view stick
    // is hidden below.
    const VirtualStickCallbacks view = callbacks([](ContainerBase& shown) -> VirtualStick* {
        auto* const habitat = dynamic_cast<Habitat*>(&shown);
        return habitat ? &habitat->VirtualStickViewDirection() : nullptr;
    });
    Move->Reconfigure(move);
    MoveArea->Reconfigure(move);
    View->Reconfigure(view);
    ViewArea->Reconfigure(view);
    View->Owner().SetActive(view.FuncVirtualStick() != nullptr);
}

// What a free dive offers beside swimming.
void DivingControls::ConfigureModes(bool isFree) {
    const auto habitat = std::dynamic_pointer_cast<Habitat>(container_.lock());
    // `habitat` may be null. `isFree` must be tested first, since the caller sets it only if there
    // is a habitat.
    const bool catches =
        isFree && HabitatAbstractedTypeExtensions::CanEnableCatchMode(habitat->Prototype()->AbstractedType());
    const bool calls = isFree && habitat->CanFeedAtAll();
    Photo->Owner().SetActive(isFree);
    Catch->Owner().SetActive(catches);
    Call->Owner().SetActive(calls);
    if (isFree) Photo->Reconfigure(Icons::Photo, "hud.photo", ToggleOf(HabitatPhoto));
    if (catches) Catch->Reconfigure(Icons::Fishing, "hud.catch", ToggleOf(HabitatCatch));
    // Dropped first, so that OnFrame doesn't go on refreshing the feeding of an earlier container
    // when this one has none.
    call_ = nullptr;
    if (!calls) return;
    const auto now = [this] { return std::dynamic_pointer_cast<Habitat>(container_.lock()); };
    // The first function feeds, the second says whether feeding is possible now. OnFrame calls
    // Recalculate in each frame to keep the button up to date.
    call_ = std::make_shared<Operation>(Fn(this,
                                           [now] {
                                               if (const auto shown = now()) shown->Feed();
                                           }),
                                        Fn(this, [now] {
                                            const auto shown = now();
                                            return shown && shown->CanFeedNow();
                                        }));
    Call->Reconfigure(Icons::CallShark, "hud.feed", call_->AsButtonEncapsulationV2Callbacks(*UIContext()),
                      GradientStylesV2::GreenButton);
}

std::shared_ptr<IToggleEncapsulationV2Callbacks> DivingControls::ToggleOf(GameUIModes mode) {
    IUIMode& modes = UIContext()->SessionManager()->UIData().UIMode();
    // Switching a toggle off requests the general mode: for the catch toggle, on asks for
    // HabitatCatch and off for HabitatGeneral. Both toggles follow the same observed mode, so at
    // most one of them is on.
    const auto wanted = [mode](bool on) { return on ? mode : HabitatGeneral; };
    return std::make_shared<ToggleEncapsulationV2CallbacksAdvanced<GameUIModes>>(
        UIContext()->ObservableObjectContext(),
        OperationWithMethodAndPermission<bool>(Fn([&modes, wanted](bool on) { modes.Request(wanted(on)); }),
                                               Fn([&modes, wanted](bool on) { return modes.CanRequest(wanted(on)); })),
        &modes.Mode(), Fn([mode](GameUIModes now) { return now == mode; }),
        Fn([&modes, mode] { return modes.CanRequest(mode); }));
}

void DivingControls::DestroyInternal() { ListenToPlacing(false); }

void DivingControls::ListenToPlacing(bool listen) {
    using Placings = GameGlobalSettingsControlPlacings;
    // Without a context or settings there is nothing to listen to, and the call does nothing.
    IGlobalSettingsManager* const options = UIContext() ? UIContext()->GlobalSettingsManager() : nullptr;
    if (!options) return;
    // Built in each call from the same method and object, so that Unlisten names what Listen
    // registered.
    const kt7::Action<Placings> onChanged = Bind<&DivingControls::OnPlacingChanged>(this);
    IObservableObject<Placings>& placing = options->GlobalSettings().Habitats().ControlPlacing();
    if (listen)
        placing.Listen(onChanged, true);
    else
        placing.Unlisten(onChanged);
}

void DivingControls::OnPlacingChanged(GameGlobalSettingsControlPlacings placing) {
    // LeftMoveRightRotate puts moving on the left; every other value swaps the halves.
    const bool moveLeft = placing == GameGlobalSettingsControlPlacings::LeftMoveRightRotate;
    const auto put = [](platform::Component& area, platform::RectTransform& half) {
        area.Owner().Transform().SetParent(&half, platform::Keep::Local);
    };
    put(*MoveArea, moveLeft ? *LeftHalf : *RightHalf);
    put(*ViewArea, moveLeft ? *RightHalf : *LeftHalf);
}

// The end of a mission is told by its own window.
void DivingControls::Leave() {
    if (const auto mission = MainMissionEncapsulation::Create(MissionOf(container_.lock())))
        mission->OpenEndUIMission(*UIContext());
    else
        UIContext()->UIManager()->ShowDetailedHabitatOverviewByClosingAllAboveOrCreatingNew({}, {});
}

// Aiming

void DivingControls::OnModeChanged(GameUIModes mode) {
    const bool catches = mode == HabitatCatch || mode == HabitatMissionCatch;
    const bool photographs = mode == HabitatPhoto || mode == HabitatMissionPhoto;
    Action->Owner().SetActive(catches || photographs);
    // A free photo is taken without a crosshair, while a mission photo is taken with the
    // crosshair's area.
    Crosshair->Owner().SetActive(catches || mode == HabitatMissionPhoto);
    Progress->Owner().SetActive(catches);
    // Stays null in the other modes, which makes OnFrame stop before aiming.
    action_ = nullptr;
    if (!catches && !photographs) return;
    IGameSessionManagerIUIData& session = UIContext()->SessionManager()->UIData();
    action_ = std::make_shared<Operation>(Fn(this, [this, catches] { catches ? CatchNow() : TakePhoto(); }),
                                          Fn(this, [this, &session, catches] {
                                              // A catch depends on the state of the catch mode. A
                                              // photo is always possible without a photo mission;
                                              // with one, the mission decides.
                                              if (catches)
                                                  return session.HabitatCatchMode().State().Get().CanInvokeCatch;
                                              auto* const mission = PhotoMissionOf(container_.lock());
                                              return !mission || mission->CanTakePicture();
                                          }));
    VirtualStickActionCallbacks made;
    made.IconTypeV2 = catches ? Icons::Fishing : Icons::Photo;
    made.Operation = action_;
    Action->Reconfigure(made);
}

void DivingControls::CatchNow() {
    const auto habitat = std::dynamic_pointer_cast<Habitat>(container_.lock());
    // Locking keeps creature and habitat alive during the report below, which gets plain pointers.
    // If either is gone, nothing is caught.
    const auto creature =
        UIContext()->SessionManager()->UIData().HabitatCatchMode().State().Get().CreatureInFocus.lock();
    if (habitat && creature) habitat->ReportCreatureCaught(GfxCatchCreatureResult{creature.get(), habitat.get()});
}

void DivingControls::TakePhoto() {
    using Shot = std::shared_ptr<HabitatTakePictureResult>;
    const auto habitat = std::dynamic_pointer_cast<Habitat>(container_.lock());
    if (!habitat) return;
    const IUIContext& ui = *UIContext();
    auto* const mission = PhotoMissionOf(habitat);
    // Without a photo mission, a window offers to save or share the screenshot, with no area
    // given.
    if (!mission)
        return ui.UIManager()->ShowTakeScreenshotAndShareOrSave(*habitat, ScreenshotUseCases::HabitatPhoto, {});
    // An empty shot shows no screen. Otherwise the mission goes on only with both shots and time
    // left: no shots but 30 seconds still lead to the end screen.
    const auto onRated = [&ui, mission](const Shot& shot) {
        if (!shot) return;
        ui.ConnectionToGfx()->UI().ReportPictureTakenInMission();
        if (mission->ShotsLeft() > 0 && mission->TimeLeftInSeconds() > 0)
            return ui.UIManager()->ShowMainMissionTakePictureTakenScreen(*mission, *shot);
        ui.UIManager()->ShowMainMissionTakePictureEndScreen(*mission, shot.get());
    };
    // Aim reports the crosshair's place in each frame of the mission's photo mode, so the photo
    // uses the place last reported.
    const platform::Rect area = ui.SessionManager()->UIData().HabitatPhotoMode().LastKnownScreenRectCrosshair();
    ui.UIManager()->ShowPleaseWait(std::make_shared<ServiceFlow<Shot>>(
        FlowContext{ui, nullptr}, [mission, area] { return mission->TakePictureDelayed(area); }, nullptr,
        Fn(&mission->Game(), onRated), false));
}

// The graphics side reads the crosshair's place each frame, and tells what is in it.
void DivingControls::Aim(GameUIModes mode) {
    // `mode` must be one that shows the crosshair: whatever isn't HabitatMissionPhoto is handled
    // as catching.
    IGameSessionManagerIUIData& session = UIContext()->SessionManager()->UIData();
    const platform::Rect place = RectTransformExtensions::GetRectInScreenCoordinates(
        *Crosshair, UIContext()->ScreenManager()->ScreenProperties().Get()->ScreenScale());
    bool holds = false;
    if (mode == HabitatMissionPhoto) {
        session.HabitatPhotoMode().SetScreenRectCrosshair(place);
        holds = session.HabitatPhotoMode().State().Get().CorrectCreatureInCrosshair;
    } else {
        session.HabitatCatchMode().SetScreenRectCrosshair(place);
        const GfxCatchCreatureState state = session.HabitatCatchMode().State().Get();
        holds = !state.CreatureInFocus.expired();
        Progress->SetFillAmount(state.ProgressBetween0And1);
    }
    CrosshairGroup->SetAlpha(holds ? 1 : 0.6f);
}

void DivingControls::OnFrame() {
    if (container_.expired()) return;
    const GameUIModes mode = UIContext()->SessionManager()->UIData().UIMode().Mode().Get();
    if (mode_ != mode) OnModeChanged(*(mode_ = mode));
    // Feeding is refreshed before the check of action_, because it is also offered in modes
    // without an action.
    if (call_) call_->Recalculate();
    if (!action_) return;
    action_->Recalculate();
    // In a free photo the crosshair is off, so no place is reported then.
    if (Crosshair->Owner().ActiveInHierarchy()) Aim(mode);
}

} // namespace kt7
