/*
 * Chooses the HUD for the current type and place and routes taps, the action, the back key and the
 * corner button to what they should do. Refresh is the centre: it creates the shared frame and the
 * HUDs from templates when they are first needed, hides the former HUD, configures the frame and
 * then shows the new HUD. Without a game or canvas, or while windows cover the screen, it works
 * with a null place and thus shows none. LeaveByButton and GoBack are the two ways out, and both
 * end missions through EndMissionOr.
 */
#include "ui/huds/HudManager.h"

#include "contracts/gfx/GfxGameEnums.h"
#include "contracts/managers/IDeveloperManager.h"
#include "contracts/managers/IGameSessionManager.h"
#include "contracts/managers/IGameSessionManagerIUIData.h"
#include "contracts/screen/IInputHandler.h"
#include "contracts/windows/IModalWindowManager.h"
#include "contracts/windows/IUIManager.h"
#include "contracts/windows/UIContextImpl.h"
#include "core/managers/IInjectionManager.h"
#include "core/texts/ILocalisationManager.h"
#include "game/containers/aquariums/SpecialAquariums.h"
#include "game/core/GameBase.h"
#include "game/modes/GameReal.h"
#include "platform/base/Log.h"
#include "platform/content/Content.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/World.h"
#include "platform/ui/RectTransform.h"
#include "ui/encapsulations/friends/FriendEncapsulation.h"
#include "ui/encapsulations/missions/MainMissionEncapsulation.h"
#include "ui/huds/Hud.h"
#include "ui/huds/HudFrame.h"

#include <fmt/core.h>

#include <algorithm>
#include <utility>

namespace kt7 {

namespace {

// The template of each HUD, below content/ui/huds/. Types with the same template share one HUD.
struct View {
    HudTypes Type;
    const char* Name;
};
// A type without a row gets no HUD: Has logs a warning and returns false, and ViewOf returns null.
// The name is both the key in views_ and the end of the content path, as in ui/huds/HudHabitat.
constexpr View Views[] = {
    {HudTypes::AquariumView, "HudAquariumView"},
    {HudTypes::AquariumEditCreatures, "HudAquariumEditCreature"},
    {HudTypes::AquariumEditDeco, "HudAquariumEditDecoration"},
    {HudTypes::AquascapeMissionEditDeco, "HudAquascapeMissionEditDecoration"},
    {HudTypes::AquariumEditGravel, "HudAquariumEditGravel"},
    {HudTypes::AquariumEditBackground, "HudAquariumEditBackground"},
    {HudTypes::AquariumEditScattered, "HudAquariumEditScattered"},
    {HudTypes::AquariumEditLight, "HudAquariumEditLight"},
    {HudTypes::NurseryGeneral, "HudNurseryDefault"},
    {HudTypes::NurseryEditCreatures, "HudNurseryEditCreature"},
    {HudTypes::HabitatGeneral, "HudHabitat"},
    {HudTypes::HabitatPhoto, "HudHabitat"},
    {HudTypes::HabitatCatch, "HudHabitat"},
    {HudTypes::HabitatMissionPhoto, "HudHabitatMission"},
    {HudTypes::HabitatMissionCatch, "HudHabitatMission"},
    {HudTypes::HabitatMissionClean, "HudHabitatMission"},
    {HudTypes::MiniGameContainerMissionEat, "HudMiniGameContainerMissionEat"},
};

} // namespace

HudManager::HudManager() = default;
HudManager::~HudManager() = default;

void HudManager::InjectionManagerSetCalledOnceOnly() {
    // Has to come first, as the listeners added below, and the methods they call, use uiContext_.
    uiContext_ = UIContextImpl::Create(*InjectionManager());
    HudManagerBase::InjectionManagerSetCalledOnceOnly();
    uiContext_->SessionManager()->UIData().UIModeDisplayState().State().Listen(
        Action<GameUIModeDisplayStates>(Bind<&HudManager::OnPlayerHides>(this)), false);
    uiContext_->ModalWindowManager()->WindowsHideEntireScreen().Listen(Action<bool>(Bind<&HudManager::OnCovered>(this)),
                                                                       true);
    if (ILocalisationManager* const texts = uiContext_->LocalisationManager())
        texts->RegisterLanguageChangedListener(Bind<&HudManager::OnLanguageChanged>(this));
}

platform::Canvas* HudManager::Canvas() const {
    const auto* const settings = InjectionManager()->Get<IHudManagerSettings>();
    return settings ? settings->HudCanvas() : nullptr;
}

bool HudManager::Has(HudTypes type) {
    if (std::ranges::find(Views, type, &View::Type) != std::end(Views)) return true;
    platform::Log(platform::LogLevel::Warning, fmt::format("there are no controls for {}", platform::EnumName(type)));
    return false;
}

Hud* HudManager::ViewOf(HudTypes type) {
    const auto known = std::ranges::find(Views, type, &View::Type);
    // HUDs are created below the frame's own node, so there can be none before Refresh has made
    // the frame.
    if (!frame_ || known == std::end(Views)) return nullptr;
    // A reference into the map, so the assignment below stores the HUD for later calls. If loading
    // fails, the entry stays empty and the next call tries again.
    platform::Ref<Hud>& view = views_[known->Name];
    if (view) return view.Get();
    const auto* const tree =
        platform::World::Now().Content().Load<platform::SceneObject>(fmt::format("ui/huds/{}", known->Name));
    if (!tree) return nullptr;
    view = platform::Instantiate(*tree, frame_->Huds.Get()).Get<Hud>();
    // A new HUD stays hidden until Refresh has configured the frame and shows it with its place.
    if (view) view->Hide();
    return view.Get();
}

void HudManager::Refresh(bool anew) {
    platform::Canvas* const canvas = Canvas();
    const std::shared_ptr<ContainerBase> place =
        Game() && !covered_ && canvas ? Game()->ContainerWorkingOn().Get() : nullptr;
    const HudTypes type = CurrentHud().Get();
    if (place && !frame_)
        if (const auto* const tree = platform::World::Now().Content().Load<platform::SceneObject>("ui/huds/HudFrame"))
            frame_ = platform::Instantiate(*tree, &canvas->Owner().Transform()).Get<HudFrame>();
    Hud* const hud = place ? ViewOf(type) : nullptr;
    const bool appears = hud && shown_.Get() != hud;
    // The place is compared as well, since two habitats share one HUD: moving from one to the
    // other keeps hud but must still bind it anew. With anew, the setup is repeated even if
    // nothing differs. No HUD before and none now counts as no change.
    if (!anew && !appears && shown_.Get() == hud && (!hud || place_.lock() == place)) return;
    if (Hud* const former = shown_.Get(); former && former != hud) former->Hide();
    shown_ = hud;
    place_ = place;
    // Also called without a HUD or place, as that is how the frame gets hidden.
    if (frame_) frame_->Reconfigure(type, place, hud, Fn(this, [this] { LeaveByButton(); }));
    if (!hud) return;
    // A HUD that newly appears brings back controls that the player has hidden, without fading.
    // The state is read back after the request, so the frame shows what was really set. A mere
    // change of place within the same HUD leaves the player's choice alone.
    if (appears) {
        IUIModeDisplayState& state = uiContext_->SessionManager()->UIData().UIModeDisplayState();
        state.Request(GameUIModeDisplayStates::Default);
        frame_->Show(state.State().Get(), 0, 0);
    }
    if (shown_.Get() == hud) hud->Show(place); // a listener may have changed the HUD meanwhile
}

void HudManager::PlayGame(IGame& game) {
    HudManagerBase::PlayGame(game);
    // Needs Game(), so it follows the call of the base class. StopPlayingGame goes the other way
    // round and stops listening before the base class lets go of the game.
    ListenToLevel(true);
}

void HudManager::StopPlayingGame(IGame& game) {
    // Stopping a game other than the current one must not remove the current one's listener.
    if (Game() && static_cast<IGame*>(Game()) == &game) ListenToLevel(false);
    HudManagerBase::StopPlayingGame(game);
}

void HudManager::ListenToLevel(bool listen) {
    const Action<> onChanged = Bind<&HudManager::OnLevelChanged>(this);
    IObservableObject<int32_t>& level = Game()->GamePoints().Level();
    listen ? level.Listen(onChanged, false) : level.Unlisten(onChanged);
}

void HudManager::OnCovered(bool covered) {
    // Repeated reports of the same state change nothing. Covering clears shown_, so after
    // uncovering the HUD counts as newly appeared.
    if (std::exchange(covered_, covered) != covered) Refresh(false);
}

void HudManager::OnPlayerHides(GameUIModeDisplayStates state) {
    const auto* const times = InjectionManager()->Get<IHudManagerSettings>();
    // The settings are read only if there is a frame, and Refresh creates one only after Canvas()
    // has got its canvas from the same settings.
    if (frame_ && shown_) frame_->Show(state, times->FadeInInSeconds(), times->FadeOutInSeconds());
}

bool HudManager::Act() { return shown_ && shown_->Act(); }

IInputHandlerHandleTapResults HudManager::HandleTap(platform::Vector2 position) {
    // Windows that are still closing count too, so a tap during their animation doesn't reach the
    // HUD.
    const bool isTaken = shown_ && uiContext_->ModalWindowManager()->OpeningOrOpenOrClosingModalWindowCount() == 0 &&
                         shown_->HandleTap(position);
    return isTaken ? IInputHandlerHandleTapResults::HandledByGfx : IInputHandlerHandleTapResults::NotHandled;
}

BackKeyHandlerResults HudManager::OnBackKeyPressed() {
    if (!shown_) return BackKeyHandlerResults::NotHandledContinue;
    IUIModeDisplayState& state = uiContext_->SessionManager()->UIData().UIModeDisplayState();
    // While the controls are hidden, the first press only brings them back. It takes another one
    // to leave.
    if (state.State().Get() == GameUIModeDisplayStates::Default)
        GoBack();
    else
        state.Request(GameUIModeDisplayStates::Default);
    return BackKeyHandlerResults::Handled;
}

void HudManager::EndMissionOr(const Action<>& otherwise) {
    // Only a game that is a GameReal can supply a mission. In all other cases, and without a
    // mission, otherwise runs.
    GameReal* const career = Game() ? Game()->AsReal() : nullptr;
    if (const auto mission = MainMissionEncapsulation::Create(career ? career->CurrentMissionOrNull() : nullptr))
        mission->LeaveWithUIIntegration(*uiContext_);
    else
        otherwise();
}

// Handles a tap on the button in the upper left corner.
void HudManager::LeaveByButton() {
    IUIManager& windows = *uiContext_->UIManager();
    const HudTypes type = CurrentHud().Get();
    // Tested before the back mode, so a dive gets the pause window even if its type has a mode to
    // return to.
    if (HudTypeExtensions::IsDive(type))
        return windows.ShowPause(Fn(this, [this, &windows] {
            EndMissionOr(Fn([&windows] { windows.ShowDetailedHabitatOverviewByClosingAllAboveOrCreatingNew({}, {}); }));
        }));
    if (const std::optional<GameUIModes> back = HudTypeExtensions::GetBackUIMode(type)) {
        uiContext_->SessionManager()->UIData().UIMode().Request(*back);
        return;
    }
    const std::shared_ptr<ContainerBase> place = place_.lock();
    // Somebody else's tank has no main menu here, matching the Back icon that the frame gives it.
    if (place && !IGfxGameExtensions::IsStandard(place->UseCase())) return GoBack();
    windows.ShowMainMenuByClosingOtherWindows();
}

// Finds the friend whose game id equals that of the tank's publisher. Null if there is no such
// tank, no developer manager or no match. Game() may be dereferenced because GoBack gets the tank
// from it, so a tank implies a game.
std::shared_ptr<FriendEncapsulation> HudManager::FriendOf(const IFriendAquarium* tankOrNone) {
    IDeveloperManager* const console = tankOrNone ? uiContext_->DeveloperManager() : nullptr;
    if (!console) return nullptr;
    for (const std::shared_ptr<IFriend>& player : console->TestFriends(*Game()))
        if (player->PlayerInfo().GameId == tankOrNone->GameIdPublisher())
            return std::make_shared<FriendEncapsulation>(player);
    return nullptr;
}

// Opens the window for choosing another tank or habitat, or ends the current mission. While the player takes photos or
// catches creatures, only returns to swimming.
void HudManager::GoBack() {
    // Gives the HUD its turn before a window opens or the mode changes.
    if (shown_) shown_->BeforeBack();
    IUIManager& windows = *uiContext_->UIManager();
    using enum HudTypes;
    const HudTypes type = CurrentHud().Get();
    switch (type) {
    case AquariumEditCreatures:
    case AquariumEditDeco:
    case AquariumEditGravel:
    case AquariumEditBackground:
    case AquariumEditLight:
    case AquariumEditScattered:
    case AquariumView: {
        Aquarium* const tank = Game() ? Game()->AquariumWorkingOn() : nullptr;
        // The most special kind is tested first: a known friend's tank, then other published ones,
        // then the player's own. Without a game the tank is null, both casts give null and the
        // overview opens.
        if (const auto player = FriendOf(dynamic_cast<IFriendAquarium*>(tank)))
            return windows.ShowPublishedAquariumsUnusedNowDummy(player);
        if (dynamic_cast<IPublishedAquarium*>(tank)) return windows.ShowSocialByClosingAllAboveOrCreatingNew();
        return windows.ShowDetailedAquariumOverviewByClosingAllAboveOrCreatingNew();
    }
    case NurseryGeneral:
    case NurseryEditCreatures: return windows.ShowDetailedNurseryOverviewByClosingAllAboveOrCreatingNew();
    case HabitatGeneral: return windows.ShowDetailedHabitatOverviewByClosingAllAboveOrCreatingNew({}, {});
    case HabitatMissionPhoto:
    case HabitatMissionCatch:
    case HabitatMissionClean:
    case MiniGameContainerMissionEat:
    case AquascapeMissionEditDeco: return EndMissionOr(Fn([&windows] { windows.ShowMainMenuByClosingOtherWindows(); }));
    // Of the types in Views, only HabitatPhoto and HabitatCatch get here. A type without a back
    // mode does nothing.
    default:
        if (const std::optional<GameUIModes> back = HudTypeExtensions::GetBackUIMode(type))
            uiContext_->SessionManager()->UIData().UIMode().Request(*back);
    }
}

} // namespace kt7
