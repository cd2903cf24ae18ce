#pragma once

#include "contracts/managers/IInputManager.h"
#include "core/callbacks/CallbackTarget.h"
#include "core/managers/ManagerBase.h"
#include "platform/maths/Vector.h"
#include "platform/scene/Component.h"
#include "platform/scene/Ref.h"

#include <functional>
#include <memory>
#include <optional>
#include <string>

union SDL_Event;

namespace kt7 {

class ContainerBase;
class GameComponent;
class GameReal;
class GameSessionManagerStandIn;
class Habitat;

// The one finger, pen or mouse button that is down, and whether the scene has it.
class PointerManager final : public ManagerBase<IInputManager> {
public:
    OneDownPointerInfo CurrentOneDownInfo() override;
    IInputManagerRequestOneDownHandlingStartResults RequestOneDownHandlingByGfxStart() override;
    void ReportOneDownHandlingByGfxEndsCanBeCalledSeveralTimesWithoutEffect() override { isScenes_ = false; }
    bool IsHandledByScene() const { return isScenes_; }

private:
    bool isScenes_ = false;
};

// Mouse, fingers and keys for a game without buttons:
//     drag, tap, wheel, right button   look around, choose, zoom, turn
//     Tab, Shift+Tab                   the next or former container
//     V, N                             from the side or all around, day or night
//     F, K                             feeding or knocking by taps, until the same key again
//     W, A, S, D, arrows               diving and looking around in a habitat; C for catching
class PlayerInput final : public platform::Component, public CallbackTarget {
public:
    static constexpr int HookOrder = -150; // after the managers, before the scene takes presses

    platform::Ref<GameComponent> Game;
    std::shared_ptr<PointerManager> Pointers;
    std::shared_ptr<GameSessionManagerStandIn> Session;
    std::function<void(const std::string&)> Say; // what was touched, and what came of it

    void OnEvent(const SDL_Event& event);
    void OnFrame() override;

private:
    GameReal* Career() const; // the one that is played, or none
    ContainerBase* Shown() const;
    void ShowNext(int step);
    void Toggle(int key);
    void Tap(platform::Vector2 at);
    void Dive(Habitat& habitat, platform::Vector2 turned);
    void Drag(ContainerBase& shown, platform::Vector2 at);
    void TurnAndZoom(ContainerBase& shown, platform::Vector2 moved, float notches);

    std::optional<platform::Vector2> start_, last_; // of the press
    bool moved_ = false;
    platform::Vector2 turned_; // pixels since the last frame, with the right button
    float notches_ = 0;        // of the wheel
};

} // namespace kt7
