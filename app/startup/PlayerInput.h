#pragma once

#include "core/callbacks/CallbackTarget.h"
#include "platform/maths/Vector.h"
#include "platform/scene/Component.h"

#include <functional>
#include <set>
#include <string>

union SDL_Event;

namespace kt7 {

class ContainerBase;
class GameHost;
class GameReal;
class Habitat;
class IUIContext;

// Mouse and keys beside the fingers:
//     wheel, right button              zoom, turn
//     Tab, Shift+Tab                   the next or former container
//     V, N                             from the side or all around, day or night
//     F, K, E                          feeding, knocking or selecting by taps, until the same key again
//     F in the deep ocean              bait for sharks, before the diver
//     W, A, S, D, arrows               diving and looking around in a habitat, or the way of the fish that eats others
//     C                                catching
class PlayerInput final : public platform::Component, public CallbackTarget {
public:
    static constexpr int HookOrder = -150; // after the managers, before the scene takes presses

    GameHost* Host = nullptr;
    const IUIContext* UI = nullptr;
    std::function<void(const std::string&)> Say; // what came of it

    void OnEvent(const SDL_Event& event);
    void OnFrame() override;

private:
    GameReal* Career() const; // the one that is played, or none
    ContainerBase* Shown() const;
    bool IsCovered() const; // by a window, or while a place is built
    void ShowNext(int step);
    void Toggle(int key);
    void Steer();
    void Dive(Habitat& habitat, platform::Vector2 turned);
    void TurnAndZoom(platform::Vector2 moved, float notches);
    platform::Vector2 HeldLetters() const, HeldArrows() const; // W A S D and the arrows as sticks

    std::set<int> held_, lifted_; // keys, by their places on the keyboard; each is held for a frame at least

    bool turns_ = false;       // the right button is held
    platform::Vector2 turned_; // pixels since the last frame, with the right button
    float notches_ = 0;        // of the wheel
};

} // namespace kt7
