#pragma once

#include "engine/contract/scene/IAquariumCamera.h"

namespace Shoalcore {

class TankEye;

// Shows a tank from all sides: the camera looks at a point in the tank and moves smoothly to where gestures send it.
class OrbitView {
public:
    static constexpr float MaxUpDownAngle = 45; // degrees

    struct Places {
        PositionData now, target;
    };

    explicit OrbitView(TankEye& eye) : eye_(eye) {}

    static float AngleOf(CameraPositions side); // degrees about y

    const Places& Position() const { return places_; }
    void SetPosition(const Places& places) { places_ = places; }
    void ShowSide(const IAquarium& tank, CameraPositions side, bool force);
    void Apply(); // moves the camera to Position().now

    // Gestures. `force` skips the smooth transition; `share` is a share of the screen.
    void Turn(float degrees, bool force);
    void Tilt(float degrees, bool force);
    void SetDistance(float distance, bool force);
    void Pan(platform::Vector2 share);

    void Ease(); // to be called once a frame

private:
    TankEye& eye_;
    Places places_;
};

} // namespace Shoalcore
