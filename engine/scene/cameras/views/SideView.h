#pragma once

#include "engine/scene/cameras/views/TankEye.h"
#include "platform/maths/Geometry.h"
#include "platform/scene/Component.h"

namespace Shoalcore {

// The view straight from the side. The camera moves along or around the glass and can follow a creature.
class SideView {
public:
    struct State {
        platform::Box water;
        platform::Vector3 place, lowest, highest; // the camera's position and its limits
        float farZ = 0, nearZ = 0, zoom = 0;      // zoom is 0 at farZ and 1 at nearZ
        float roundAngle = 0;                     // degrees around a round tank
        float aspect = 0;                         // aspect ratio for which all this was computed
        // True if the view opened nearer to the tank than usual, since all creatures were small.
        bool isNear = false;
    };

    explicit SideView(TankEye& eye) : eye_(eye) {}

    void Init(); // computes everything for the current tank and screen
    // Returns the front part of the water, as far as it is visible when the view opens and not covered by buttons.
    platform::Box WaterInSight() const;
    void RefreshBorders();
    void ShowAll();
    void ShowNear(platform::Vector3 point); // moves near a small thing, without a transition
    void Pan(platform::Vector2 shares);     // by shares of the screen; stops following
    void Zoom(float amount);                // above 0: away, below 0: nearer; 1 is the whole range
    // Moves the tank's picture up by a share of the view's height.
    void Rise(float share);
    void Update(); // to be called once a frame

    platform::Transform* Followed() const { return followed_.Get(); }
    void Follow(platform::Transform* target);
    void FollowNobody(); // like Follow(nullptr), but without a sound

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
