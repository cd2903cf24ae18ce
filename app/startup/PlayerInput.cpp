#include "app/startup/PlayerInput.h"

#include "app/console/CareerCommands.h"
#include "contracts/gfx/IConnectionFromGfx.h"
#include "contracts/managers/IGameSessionManager.h"
#include "contracts/managers/IGameSessionManagerIUIData.h"
#include "contracts/screen/GameUIModes.h"
#include "contracts/screen/IHudManager.h"
#include "contracts/screen/IInputHandler.h"
#include "contracts/screen/ITutorialManager.h"
#include "contracts/texts/ILidManager.h"
#include "contracts/windows/IModalWindowManager.h"
#include "contracts/windows/IUIManager.h"
#include "core/managers/IInjectionManager.h"
#include "core/ui/IUIContext.h"
#include "game/containers/aquariums/Aquariums.h"
#include "game/containers/habitats/Habitat.h"
#include "game/containers/minigames/MiniGameContainer.h"
#include "game/core/GameHost.h"
#include "game/modes/GameReal.h"
#include "platform/base/NamedEnum.h"
#include "platform/input/Input.h"

#include <SDL.h>

#include <algorithm>
#include <utility>
#include <vector>

namespace kt7 {

using platform::Vector2;

namespace {

constexpr float WheelStep = 0.06f; // like a movement of two fingers by this share of the screen's diagonal
constexpr float LookPerPixel = 0.1f;

// The UI modes that keys switch on. A key with two modes uses the one that is possible in the shown container.
constexpr std::pair<int, GameUIModes> ModeKeys[] = {{SDLK_f, GameUIModes::AquariumFeed},
                                                    {SDLK_k, GameUIModes::AquariumKnock},
                                                    {SDLK_e, GameUIModes::AquariumEditCreatures},
                                                    {SDLK_e, GameUIModes::NurseryEditCreatures},
                                                    {SDLK_c, GameUIModes::HabitatCatch}};

// Returns 1 if only `more` is held, -1 if only `less` is held, else 0.
float WayOf(const std::set<int>& held, SDL_Scancode less, SDL_Scancode more) {
    return static_cast<float>(held.count(more)) - static_cast<float>(held.count(less));
}

} // namespace

GameReal* PlayerInput::Career() const {
    GameBase* const game = Host->TheGame();
    return game ? game->AsReal() : nullptr;
}

ContainerBase* PlayerInput::Shown() const { return Career() ? Career()->ContainerWorkingOn().Get().get() : nullptr; }
bool PlayerInput::IsCovered() const {
    IModalWindowManager& windows = *UI->ModalWindowManager();
    auto* const graphics = windows.InjectionManager()->Get<IConnectionFromGfxManager>();
    return windows.OpeningOrOpenOrClosingModalWindowCount() > 0 || (graphics && graphics->UI().IsPleaseWaitOpen());
}

void PlayerInput::OnEvent(const SDL_Event& event) {
    if (event.type == SDL_MOUSEWHEEL) notches_ += static_cast<float>(event.wheel.y);
    if (event.type == SDL_MOUSEBUTTONDOWN || event.type == SDL_MOUSEBUTTONUP)
        if (event.button.button == SDL_BUTTON_RIGHT) turns_ = event.type == SDL_MOUSEBUTTONDOWN;
    if (event.type == SDL_KEYUP) lifted_.insert(event.key.keysym.scancode);
    if (event.type == SDL_KEYDOWN) {
        held_.insert(event.key.keysym.scancode);
        lifted_.erase(event.key.keysym.scancode);
    }
    if (event.type == SDL_WINDOWEVENT && event.window.event == SDL_WINDOWEVENT_FOCUS_LOST) {
        turns_ = false;
        held_.clear();
    }
    if (event.type == SDL_MOUSEMOTION && turns_)
        turned_ += Vector2(static_cast<float>(event.motion.xrel), -static_cast<float>(event.motion.yrel));
    if (event.type != SDL_KEYDOWN || event.key.repeat || !Career() || IsCovered()) return;
    if (UI->TutorialManager()->IsTutorialShown()) return;
    if (event.key.keysym.sym == SDLK_TAB)
        ShowNext(event.key.keysym.mod & KMOD_SHIFT ? -1 : 1);
    else
        Toggle(platform::KeyOf(event));
}

void PlayerInput::ShowNext(int step) {
    const std::vector<std::shared_ptr<ContainerBase>> all = CareerCommands::PlacesOf(*Career());
    if (all.empty()) return;
    const auto now = std::ranges::find(all, Shown(), &std::shared_ptr<ContainerBase>::get);
    const auto count = static_cast<int>(all.size());
    const int index = now == all.end() ? 0 : static_cast<int>(now - all.begin()) + step;
    const std::shared_ptr<ContainerBase>& next = all[static_cast<size_t>((index + count) % count)];
    if (next.get() == Shown()) return;
    const Action<> go = Fn(this, [this, next] {
        next->WorkOnContainer();
        Say("to " + next->GivenName());
    });
    if (!Career()->CurrentMissionOrNull()) return go();
    UI->UIManager()->ShowYesNoMessage(UI->LidManager()->MissionExitConfirmationMessage(), go, {}, {});
}

void PlayerInput::Toggle(int key) {
    IGameSessionManagerIUIData& now = UI->SessionManager()->UIData();
    if (key == SDLK_v) {
        const bool flat = now.GfxDisplayMode().Mode().Get() == GameGfxDisplayModes::TwoD;
        now.GfxDisplayMode().Request(flat ? GameGfxDisplayModes::ThreeD : GameGfxDisplayModes::TwoD, true);
    }
    if (key == SDLK_n) {
        const bool day = now.LightingMode().Mode().Get() == GameLightingModes::DayMode;
        now.LightingMode().Request(day ? GameLightingModes::NightMode : GameLightingModes::DayMode, true);
    }
    if (auto* const habitat = dynamic_cast<Habitat*>(Shown()); habitat && key == SDLK_f)
        Say(habitat->Feed() ? "bait" : "no bait now");
    if (key == SDLK_c && UI->HudManager()->Act()) return;
    const GameUIModes before = now.UIMode().Mode().Get();
    for (const auto& [ofMode, mode] : ModeKeys)
        if (ofMode == key && now.UIMode().Request(before == mode ? GameUIModeExtensions::GetHome(mode) : mode))
            return Say(platform::EnumName(now.UIMode().Mode().Get()));
}

void PlayerInput::OnFrame() {
    Steer();
    for (const int key : std::exchange(lifted_, {})) held_.erase(key);
}

void PlayerInput::Steer() {
    ContainerBase* const shown = Shown();
    const Vector2 turned = std::exchange(turned_, {});
    const float notches = std::exchange(notches_, 0);
    if (!shown || IsCovered()) return;
    auto* const arena = dynamic_cast<MiniGameContainer*>(shown);
    const Vector2 way = arena ? HeldLetters() + HeldArrows() : Vector2();
    ITutorialManager& tutorial = *UI->TutorialManager();
    // This step tells the player to steer by keys, and blocks all input until it is finished.
    if (way != Vector2() && tutorial.TutorialTypeShown() == TutorialTypes::MissionEat1)
        tutorial.FinishTutorial(TutorialTypes::MissionEat1);
    const TutorialInputHandling allowed = tutorial.AllowedInput();
    if (dynamic_cast<Habitat*>(shown) || arena // these need all gestures
            ? allowed != TutorialInputHandling::AllowAll()
            : !allowed.AllowTwoDown)
        return;
    if (auto* const habitat = dynamic_cast<Habitat*>(shown)) return Dive(*habitat, turned);
    if (arena) {
        if (way != Vector2()) arena->VirtualStick().MoveTo(way);
        return;
    }
    TurnAndZoom(turned, notches);
}

Vector2 PlayerInput::HeldLetters() const {
    return {WayOf(held_, SDL_SCANCODE_A, SDL_SCANCODE_D), WayOf(held_, SDL_SCANCODE_S, SDL_SCANCODE_W)};
}
Vector2 PlayerInput::HeldArrows() const {
    return {WayOf(held_, SDL_SCANCODE_LEFT, SDL_SCANCODE_RIGHT), WayOf(held_, SDL_SCANCODE_DOWN, SDL_SCANCODE_UP)};
}

// Moves the virtual sticks by keys and mouse.
void PlayerInput::Dive(Habitat& habitat, Vector2 turned) {
    const Vector2 move = HeldLetters();
    const Vector2 look = HeldArrows() + turned * LookPerPixel;
    if (move != Vector2()) habitat.VirtualStickMove().MoveTo(move);
    if (look != Vector2()) habitat.VirtualStickViewDirection().MoveTo(look);
}

// Simulates a gesture with two fingers: moving their centre turns the view, their distance zooms.
void PlayerInput::TurnAndZoom(Vector2 moved, float notches) {
    auto& session = dynamic_cast<IInputHandler&>(*UI->SessionManager());
    TwoDownMovementInfoWithDelta fingers;
    fingers.ScreenPositionCenterNowChangedSinceLastCall = moved;
    fingers.TwoPointersDownGestureType = IInputManagerTwoPointersDownGestureTypes::Move;
    if (moved != Vector2()) session.HandleTwoDownMovement(fingers);
    fingers.ScreenPositionDistanceNowChangedSinceLastCall =
        notches * WheelStep * Vector2(platform::Input::Now().Screen().Size).Length();
    fingers.TwoPointersDownGestureType = IInputManagerTwoPointersDownGestureTypes::Pinch;
    if (notches != 0) session.HandleTwoDownMovement(fingers);
}

} // namespace kt7
