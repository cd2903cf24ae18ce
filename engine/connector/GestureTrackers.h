#pragma once

#include "core/callbacks/Action.h"
#include "platform/base/EnumTable.h"
#include "platform/maths/Vector.h"

#include <array>

namespace Shoalcore {

enum class Gestures {
    MoveDecoration,
    RotateDecoration,
    RotateTank,
    ZoomTank,
    MoveInHabitat,
    RotateInHabitat,
    PaintScattered,
    EraseScattered
};

// Tells the tutorial when the player has carried out a gesture, such as moving a decoration far enough.
class GestureTrackers {
public:
    void Start(Gestures gesture, const kt7::Action<>& done) {
        trackers_[Index(gesture)] = {};
        trackers_[Index(gesture)].Done = done;
    }
    void Stop(Gestures gesture) { trackers_[Index(gesture)] = {}; }

    void MovedDeco(platform::Vector3 delta);
    void RotatedDecoAxis(platform::Vector3 axis);
    void CamAngleChanged(float degX, float degY);
    void Zoomed(float distance);
    void MovedInHabitat(platform::Vector3 amount);
    void HabitatRotated(platform::Vector2 degrees);
    void ScatteredPlaced();
    void ScatteredRemoved();

private:
    struct Tracker {
        kt7::Action<> Done;
        platform::Vector3 Sum;                // sum of all movements
        platform::Vector2 Positive, Negative; // sums of the movements in each direction
        int Count = 0;

        void AddEachWay(platform::Vector2 amount);
    };

    static size_t Index(Gestures gesture) { return static_cast<size_t>(gesture); }
    // `add` adds a movement and returns whether the gesture is complete now.
    template <class F>
    void Report(Gestures gesture, F&& add);

    std::array<Tracker, platform::ValueCount<Gestures>> trackers_;
};

} // namespace Shoalcore
