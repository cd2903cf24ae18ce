#pragma once

#include "engine/scene/cameras/views/TankEye.h"
#include "platform/maths/Geometry.h"
#include "platform/scene/Component.h"

namespace Shoalcore {

// Straight from the side, along the glass. A round tank turns before it. It can follow a creature.
class SideView {
public:
    // Where it is; what it works out from the tank and the screen.
    struct State {
        platform::Box water;
        platform::Vector3 place, lowest, highest; // the camera's, and how far it may go
        float farZ = 0, nearZ = 0, zoom = 0;      // 0: far
        float roundAngle = 0;                     // degrees about a round tank
        float aspect = 0;                         // shape of the view for which that holds
        bool isNear = false;                      // it began with little ones; who sees them grow stays there
    };

    explicit SideView(TankEye& eye) : eye_(eye) {}

    void Init();                        // for the current tank, and for another shape of the screen
    platform::Box WaterInSight() const; // at the beginning, between the player's controls
    void RefreshBorders();
    void ShowAll();
    void ShowNear(platform::Vector3 point); // something small, at once
    void Pan(platform::Vector2 shares); // of the screen; who is moved follows nobody
    void Zoom(float amount);            // a share of the way; less than 0: nearer
    void Rise(float share);             // the ground, by so much of the view's height
    void Update();                      // each frame

    platform::Transform* Followed() const { return followed_.Get(); }
    void Follow(platform::Transform* target);
    void FollowNobody(); // without a sound: another view begins

    const State& Now() const { return s_; }
    void Restore(const State& state) { s_ = state; }

private:
    bool IsRect() const;
    bool IsRound() const;
    State Beginning(const TankEye::Fit& view) const;
    static void FindBorders(State& state, const TankEye::Fit& view, float raised);
    void FitToScreen();
    void GoAfter(const platform::Transform& target);

    TankEye& eye_;
    State s_;
    platform::Ref<platform::Transform> followed_;
};

} // namespace Shoalcore
