#include "ui/huds/DivingHud.h"

#include "contracts/creatures/CatchCreature.h"
#include "contracts/gfx/GfxInteractions.h"
#include "contracts/gfx/IConnectionFromGfx.h"
#include "contracts/gfx/IConnectionToGfx.h"
#include "contracts/managers/IGameSessionManagerIUIData.h"
#include "contracts/missions/MissionResults.h"
#include "contracts/settings/IGlobalSettingsManager.h"
#include "contracts/texts/ILidManager.h"
#include "contracts/windows/IModalWindowManager.h"
#include "contracts/windows/IUIManager.h"
#include "core/dates/DateTimeReplacement.h"
#include "core/managers/IInjectionManager.h"
#include "core/observables/IObservableObject.h"
#include "core/screen/IScreenManager.h"
#include "core/ui/IUIContext.h"
#include "core/ui/RectTransformExtensions.h"
#include "game/containers/habitats/Habitat.h"
#include "game/core/GameBase.h"
#include "game/missions/main/MainMissionTimeBasedHabitatTakePicture.h"
#include "game/modes/GameReal.h"
#include "game/modes/GameSettingsBase.h"
#include "game/settings/GameGlobalSettings.h"
#include "platform/content/ComponentFields.h"
#include "platform/ui/Image.h"
#include "ui/encapsulations/missions/MainMissionEncapsulation.h"
#include "ui/flows/Flow.h"
#include "ui/input/AllowedInputObjects.h"
#include "ui/pictures/HabitatMapUI.h"
#include "ui/sticks/VirtualStickActionUI.h"
#include "ui/sticks/VirtualStickUI.h"
#include "ui/widgets/base/TextReplacementV2.h"

#include <utility>

namespace kt7 {

using Icons = IconTypesV2;
using Placings = GameGlobalSettingsControlPlacings;
using PhotoMission = MainMissionTimeBasedHabitatTakePicture;

static constexpr double SecondsOfAdvice = 8; // how long "hud.advice.catch" is shown

DivingHud::~DivingHud() = default;

void DivingHud::Describe(platform::Fields<DivingHud>& fields) {
    fields("VirtualStickMove", &DivingHud::VirtualStickMove);
    fields("VirtualStickMoveFingerPlacement", &DivingHud::VirtualStickMoveFingerPlacement);
}

bool DivingHud::IsNewPlace() {
    const bool isNew = steered_.lock() != Place();
    steered_ = Place();
    return isNew;
}

void DivingHud::ConfigureStick(bool isNew, VirtualStickUIControl& stick, VirtualStickFingerPlacementUI& area,
                               VirtualStick* (*stickOf)(ContainerBase& place)) {
    if (!isNew) return stick.PutInPlace();
    VirtualStickCallbacks made;
    made.FuncDetermineIfInputHandled = Fn(this, [this] {
        IModalWindowManager& windows = *UIContext()->ModalWindowManager();
        auto* const graphics = windows.InjectionManager()->Get<IConnectionFromGfxManager>();
        const bool isLoading = graphics && graphics->UI().IsPleaseWaitOpen();
        return !isLoading && windows.OpeningOrOpenOrClosingModalWindowCount() == 0;
    });
    made.FuncVirtualStick =
        Fn(this, [this, stickOf]() -> VirtualStick* { return Place() ? stickOf(*Place()) : nullptr; });
    made.FuncDetermineSticky = Fn(this, [this] {
        return Game() && (dynamic_cast<Habitat*>(Place().get()) ? Game()->SettingsBase().HabitatsStickyController()
                                                                : Game()->SettingsBase().MiniGamesStickyController());
    });
    stick.Reconfigure(made);
    area.Reconfigure(made);
}

IMainMission* DivingHud::Mission() {
    GameReal* const career = Game() ? Game()->AsReal() : nullptr;
    return career ? career->CurrentMissionOrNull() : nullptr;
}

void DivingHud::EndMissionIf(bool isOver) {
    if (!isOver || UIContext()->ModalWindowManager()->OpeningOrOpenModalWindowCount() > 0) return;
    if (const auto mission = MainMissionEncapsulation::Create(Mission())) mission->OpenEndUIMission(*UIContext());
}

HabitatHud::HabitatHud() = default;
HabitatHud::~HabitatHud() = default;

void HabitatHud::Describe(platform::Fields<HabitatHud>& fields) {
    fields.Base<DivingHud>();
    fields("VirtualStickView", &HabitatHud::VirtualStickView);
    fields("VirtualStickViewFingerPlacement", &HabitatHud::VirtualStickViewFingerPlacement);
    fields("VirtualStickLeftFingerPlacement", &HabitatHud::VirtualStickLeftFingerPlacement);
    fields("VirtualStickRightFingerPlacement", &HabitatHud::VirtualStickRightFingerPlacement);
    fields("DynamicThumbnailHabitatMap", &HabitatHud::DynamicThumbnailHabitatMap);
    fields("Action", &HabitatHud::Action);
    fields("ActionName", &HabitatHud::ActionName);
    fields("RTCrosshair", &HabitatHud::RTCrosshair);
    fields("Corners", &HabitatHud::Corners);
    fields("Ring", &HabitatHud::Ring);
    fields("Progress", &HabitatHud::Progress);
    fields("StayClose", &HabitatHud::StayClose);
}

void HabitatHud::AwakeInternal() {
    mapBlocker_ = std::make_unique<AllowedInputObjectBlockingInTutorial>(
        dynamic_cast<platform::RectTransform*>(&DynamicThumbnailHabitatMap->Transform()), *UIContext());
    mapBlocker_->Register();
}

void HabitatHud::DestroyInternal() {
    mapBlocker_.reset();
    DivingHud::DestroyInternal();
}

std::shared_ptr<Habitat> HabitatHud::Sea() const { return std::dynamic_pointer_cast<Habitat>(Place()); }

void HabitatHud::ConfigureSea(const Func<bool>& showHints) {
    const std::shared_ptr<Habitat> sea = Sea();
    const bool isNew = IsNewPlace();
    ConfigureStick(isNew, *VirtualStickMove, *VirtualStickMoveFingerPlacement, [](ContainerBase& place) {
        auto* const habitat = dynamic_cast<Habitat*>(&place);
        return habitat ? &habitat->VirtualStickMove() : nullptr;
    });
    ConfigureStick(isNew, *VirtualStickView, *VirtualStickViewFingerPlacement, [](ContainerBase& place) {
        auto* const habitat = dynamic_cast<Habitat*>(&place);
        return habitat ? &habitat->VirtualStickViewDirection() : nullptr;
    });
    const std::shared_ptr<IDynamicThumbnailHabitatMap> map = sea ? sea->GetDynamicThumbnailMap() : nullptr;
    DynamicThumbnailHabitatMap->Owner().SetActive(map != nullptr);
    DynamicThumbnailHabitatMap->Reconfigure({map, showHints});
    Follow(UIContext()->GlobalSettingsManager()->GlobalSettings().Habitats().ControlPlacing(),
           Fn(this, [this](Placings placing) { OnPlacingChanged(placing); }));
}

void HabitatHud::OnPlacingChanged(Placings placing) {
    const bool moveLeft = placing == Placings::LeftMoveRightRotate;
    const auto put = [](platform::Component& area, platform::RectTransform& half) {
        area.Owner().Transform().SetParent(&half, platform::Keep::Local);
    };
    put(*VirtualStickMoveFingerPlacement,
        moveLeft ? *VirtualStickLeftFingerPlacement : *VirtualStickRightFingerPlacement);
    put(*VirtualStickViewFingerPlacement,
        moveLeft ? *VirtualStickRightFingerPlacement : *VirtualStickLeftFingerPlacement);
}

void HabitatHud::AimAt(Aims aim) {
    aim_ = aim;
    const bool catches = aim == Aims::Catch, photographs = aim == Aims::Photo || aim == Aims::MissionPhoto;
    Action->Owner().SetActive(catches || photographs);
    RTCrosshair->Owner().SetActive(aim != Aims::None && aim != Aims::Photo);
    Ring->SetActive(catches);
    Corners->SetActive(!catches);
    aimsSince_ = DateTimeReplacement::SecondsSinceStartup();
    said_ = " "; // no phrase has this id, so the next line always hides the text
    Say({});
    action_ = nullptr;
    if (!catches && !photographs) return Action->Reconfigure({}); // hidden, but other buttons are placed relative to it
    action_ = std::make_shared<OperationWithMethodAndPermission<>>(
        Fn(this, [this] { aim_ == Aims::Catch ? CatchNow() : TakePhoto(); }), Fn(this, [this] { return CanAct(); }));
    VirtualStickActionCallbacks made;
    made.IconTypeV2 = catches ? Icons::Fishing : Icons::Photo;
    made.Operation = action_;
    Action->Reconfigure(made);
    ActionName->Reconfigure(Texts().GetLocalizedString(catches ? "hud.catch" : "hud.photo"));
}

bool HabitatHud::Act() {
    const std::shared_ptr<OperationWithMethodAndPermission<>> action = action_;
    if (action) action->Operation();
    return action != nullptr;
}

bool HabitatHud::CanAct() {
    if (aim_ == Aims::Catch) return Session().HabitatCatchMode().State().Get().CanInvokeCatch;
    auto* const mission = dynamic_cast<PhotoMission*>(Mission());
    return Sea() && (!mission || mission->CanTakePicture());
}

void HabitatHud::CatchNow() {
    const std::shared_ptr<Habitat> sea = Sea();
    const auto creature = Session().HabitatCatchMode().State().Get().CreatureInFocus.lock();
    if (!sea || !creature) return;
    // Clears the aim until the graphics layer reports it again in the next frame, so that a second press can't catch
    // the creature again.
    Session().HabitatCatchMode().ReportState({});
    sea->ReportCreatureCaught(GfxCatchCreatureResult{creature.get(), sea.get()});
}

void HabitatHud::TakePhoto() {
    using Shot = std::shared_ptr<HabitatTakePictureResult>;
    const std::shared_ptr<Habitat> sea = Sea();
    if (!sea) return;
    const IUIContext& ui = *UIContext();
    auto* const mission = dynamic_cast<PhotoMission*>(Mission());
    if (!mission) return Windows().ShowTakeScreenshotAndShareOrSave(*sea, ScreenshotUseCases::HabitatPhoto, {});
    const auto onRated = [&ui, mission](const Shot& shot) {
        if (shot) ui.ConnectionToGfx()->UI().ReportPictureTakenInMission();
        if (mission->ShotsUnderWay() > 0) return; // wait until all photos are rated
        const Shot best = shot && shot->Rating.IsSuccess() ? shot : mission->LastSuccessfulShot();
        const bool isOver = mission->ShotsLeft() <= 0 || mission->TimeLeftInSeconds() <= 0;
        if (best || (shot && isOver))
            ui.UIManager()->ShowMainMissionTakePictureEndScreen(*mission, best ? best.get() : shot.get());
        else if (shot)
            ui.UIManager()->ShowMainMissionTakePictureTakenScreen(*mission, *shot);
    };
    const platform::Rect area = Session().HabitatPhotoMode().LastKnownScreenRectCrosshair();
    Windows().ShowPleaseWait(std::make_shared<ServiceFlow<Shot>>(
        FlowContext{ui, nullptr}, [mission, area] { return mission->TakePictureDelayed(area); }, nullptr,
        Fn(&mission->Game(), onRated), false));
}

void HabitatHud::OnFrame() {
    DivingHud::OnFrame();
    if (!Place()) return;
    if (action_) action_->Recalculate();
    if (RTCrosshair->Owner().ActiveInHierarchy()) ShowAim();
}

void HabitatHud::Say(std::string_view phrase) {
    if (std::exchange(said_, phrase) == phrase) return;
    StayClose->Owner().SetActive(!phrase.empty());
    if (!phrase.empty()) StayClose->Reconfigure(Texts().GetLocalizedString(phrase));
}

// Tells the graphics layer where the crosshair is, and shows what that layer last reported to be there.
void HabitatHud::ShowAim() {
    const platform::Rect place = RectTransformExtensions::GetRectInScreenCoordinates(
        *RTCrosshair, UIContext()->ScreenManager()->ScreenProperties().Get()->ScreenScale());
    IGameSessionManagerIUIData& session = Session();
    bool holds = false;
    switch (aim_) {
    case Aims::Catch: {
        session.HabitatCatchMode().SetScreenRectCrosshair(place);
        const GfxCatchCreatureState state = session.HabitatCatchMode().State().Get();
        holds = !state.CreatureInFocus.expired();
        Progress->SetFillAmount(state.ProgressBetween0And1);
        const bool isNew = DateTimeReplacement::SecondsSinceStartup() < aimsSince_ + SecondsOfAdvice;
        Say(holds ? state.CanInvokeCatch ? "" : "hud.stayclose" : isNew ? "hud.advice.catch" : "");
        break;
    }
    case Aims::Clean:
        session.HabitatCleanMode().SetScreenRectCrosshair(place);
        holds = session.HabitatCleanMode().State().Get().GarbageInCrosshair;
        break;
    default:
        session.HabitatPhotoMode().SetScreenRectCrosshair(place);
        holds = session.HabitatPhotoMode().State().Get().CorrectCreatureInCrosshair;
    }
    RTCrosshair->Owner().Get<platform::CanvasGroup>()->SetAlpha(holds || !said_.empty() ? 1 : 0.6f);
}

} // namespace kt7
