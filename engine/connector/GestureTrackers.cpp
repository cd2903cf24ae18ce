/*
 * Adds up the player's movements per gesture and calls the stored callback once a threshold is
 * reached. Each public method hands Report a function that adds to the gesture's Tracker and says
 * whether it is complete; Report skips gestures nobody has started. Completing a gesture empties
 * its tracker, so Start is needed before it can be reported again.
 */
#include "engine/connector/GestureTrackers.h"

#include <cmath>
#include <utility>

namespace Shoalcore {

using platform::Vector2;
using platform::Vector3;

namespace {

Vector3 Abs(Vector3 v) { return {std::fabs(v.x), std::fabs(v.y), std::fabs(v.z)}; }

} // namespace

// Keeps opposite movements apart so that they don't cancel out: +15 and -15 leave 15 in Positive
// and -15 in Negative.
void GestureTrackers::Tracker::AddEachWay(Vector2 amount) {
    (amount.x > 0 ? Positive : Negative).x += amount.x;
    (amount.y > 0 ? Positive : Negative).y += amount.y;
}

template <class F>
void GestureTrackers::Report(Gestures gesture, F&& add) {
    Tracker& tracker = trackers_[Index(gesture)];
    if (!tracker.Done || !add(tracker)) return;
    // Emptied before the call, so that a Start for the same gesture inside done() isn't wiped out
    // afterwards.
    const kt7::Action<> done = std::exchange(tracker, {}).Done;
    done(); // may call Start
}

void GestureTrackers::MovedDeco(Vector3 delta) {
    // Distances count whatever their direction: 2 along x and then 1 back make 3, and 9 > 5
    // completes the gesture.
    Report(Gestures::MoveDecoration, [&](Tracker& t) { return (t.Sum += Abs(delta)).SqrLength() > 5; });
}

void GestureTrackers::RotatedDecoAxis(Vector3 axis) {
    Report(Gestures::RotateDecoration, [&](Tracker& t) {
        // The sum keeps its sign, so turning back undoes progress: 0.4 and then -0.4 leave 0.
        const Vector3 turned = Abs(t.Sum += axis);
        return turned.x > 0.5f || turned.y > 0.5f || turned.z > 0.5f;
    });
}

void GestureTrackers::CamAngleChanged(float degX, float degY) {
    Report(Gestures::RotateTank, [&](Tracker& t) {
        t.AddEachWay({degX, degY});
        // One direction is enough, but it must reach 20 by itself; 15 each way isn't enough.
        return t.Positive.x >= 20 || t.Negative.x <= -20 || t.Positive.y >= 20 || t.Negative.y <= -20;
    });
}

void GestureTrackers::Zoomed(float distance) {
    Report(Gestures::ZoomTank, [&](Tracker& t) {
        t.AddEachWay({distance, 0});
        // Needs both ways: at least 2 in one direction and 2 in the other.
        return t.Positive.x >= 2 && t.Negative.x <= -2;
    });
}

void GestureTrackers::MovedInHabitat(Vector3 amount) {
    // Only movement along z counts, forwards and backwards alike.
    Report(Gestures::MoveInHabitat, [&](Tracker& t) { return (t.Sum.z += std::fabs(amount.z)) > 5; });
}

void GestureTrackers::HabitatRotated(Vector2 degrees) {
    Report(Gestures::RotateInHabitat, [&](Tracker& t) {
        t.AddEachWay(degrees);
        // All four directions need 10 degrees, in any order.
        return t.Positive.x >= 10 && t.Negative.x <= -10 && t.Positive.y >= 10 && t.Negative.y <= -10;
    });
}

void GestureTrackers::ScatteredPlaced() {
    Report(Gestures::PaintScattered, [](Tracker& t) { return ++t.Count >= 3; });
}

void GestureTrackers::ScatteredRemoved() {
    Report(Gestures::EraseScattered, [this](Tracker&) {
        // One removal completes the gesture. Painting then has to start counting anew, though its
        // callback stays in place.
        trackers_[Index(Gestures::PaintScattered)].Count = 0;
        return true;
    });
}

} // namespace Shoalcore
