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

// Controls the game by mouse and keyboard:
//     wheel, right button              zoom, turn the view
//     Tab, Shift+Tab                   go to the next or previous container
//     V, N                             change the view (from the side or all around), switch between day and night
//     F, K, E                          feed, knock or select by taps, until the same key is pressed again
//     F in the deep ocean              throw bait for sharks
//     W, A, S, D, arrows               dive and look around in a habitat, or steer the fish in "Eat or be eaten"
//     C                                catch an animal or take a photo
class PlayerInput final : public platform::Component, public CallbackTarget {
public:
    static constexpr int HookOrder = -150; // after the managers, before the scene handles presses

    GameHost* Host = nullptr;
    const IUIContext* UI = nullptr;
    std::function<void(const std::string&)> Say; // reports what a key did

    void OnEvent(const SDL_Event& event);
    void OnFrame() override;

private:
    GameReal* Career() const; // null if no career is played
    ContainerBase* Shown() const;
    bool IsCovered() const; // true under a window or the loading circle
    void ShowNext(int step);
    void Toggle(int key);
    void Steer();
    void Dive(Habitat& habitat, platform::Vector2 turned);
    void TurnAndZoom(platform::Vector2 moved, float notches);
    platform::Vector2 HeldLetters() const, HeldArrows() const; // the pressed keys as positions of a virtual stick

    std::set<int> held_, lifted_; // SDL scan codes; a released key counts as held until the end of the frame

    bool turns_ = false;       // the right button is pressed
    platform::Vector2 turned_; // mouse movement with the right button since the last frame, in pixels
    float notches_ = 0;        // movement of the wheel
};

} // namespace kt7
