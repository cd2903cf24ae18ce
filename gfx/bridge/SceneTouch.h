#pragma once

#include "platform/maths/Vector.h"

namespace kt7 {

class ConnectionToGfx;
class IConnectionFromGfx;

// Handles touches in the scene: drags the handle of decorations, makes ripples on the water, pushes eggs, startles
// creatures and chooses which one the camera follows.
class SceneTouch {
public:
    explicit SceneTouch(ConnectionToGfx& connection) : connection_(connection) {}

    void Update();

private:
    bool FingerDown(platform::Vector2 at); // returns true if the scene should handle the press
    void FingerPressed(platform::Vector2 at);
    void FingerUp();
    void TouchCreature(platform::Vector2 at);
    bool MayFollow() const;
    bool MayTouch() const;
    bool TouchWater(platform::Vector2 at);
    bool PushEgg(platform::Vector2 at);

    ConnectionToGfx& connection_;
    bool seen_ = false;         // the current press has already been seen in an earlier frame
    bool handles_ = false;      // the scene handles the current press
    bool handlesWater_ = false; // the current press began on the water's surface
};

} // namespace kt7
