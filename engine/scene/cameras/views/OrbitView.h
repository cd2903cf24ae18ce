#pragma once

#include "engine/contract/scene/IAquariumCamera.h"

namespace Shoalcore {

class TankEye;

// Round about the tank, looking at a point in it. It eases towards what gestures ask for.
class OrbitView {
public:
    static constexpr float MaxUpDownAngle = 45;

    struct Places {
        PositionData now, target;
    };

    explicit OrbitView(TankEye& eye) : eye_(eye) {}

    static float AngleOf(CameraPositions side); // degrees about y

    const Places& Position() const { return places_; }
    void SetPosition(const Places& places) { places_ = places; }
    void ShowSide(const IAquarium& tank, CameraPositions side, bool force);
    void Apply(); // places the camera now

    // Degrees; a share of the screen; force: at once.
    void Turn(float degrees, bool force);
    void Tilt(float degrees, bool force);
    void SetDistance(float distance, bool force);
    void Pan(platform::Vector2 share);

    void Ease(); // each frame

private:
    TankEye& eye_;
    Places places_;
};

} // namespace Shoalcore
