#pragma once

#include "platform/maths/Vector.h"

namespace kt7 {

class ConnectionToGfx;
class IConnectionFromGfx;

// The player's finger in the scene: it drags the handle, draws ripples on the water, pushes eggs, startles creatures
// and chooses whom the camera follows. The logic decides who owns a press; the scene asks only in its first frame.
class SceneTouch {
public:
    explicit SceneTouch(ConnectionToGfx& connection) : connection_(connection) {}

    void Update(); // once a frame

private:
    bool FingerDown(platform::Vector2 at); // true: the scene wants the press
    void FingerPressed(platform::Vector2 at);
    void FingerUp();
    void TouchCreature(platform::Vector2 at);
    bool MayFollow() const;
    bool MayTouch() const;
    bool TouchWater(platform::Vector2 at);
    bool PushEgg(platform::Vector2 at);

    ConnectionToGfx& connection_;
    bool seen_ = false;         // the press was there in the last frame
    bool handles_ = false;      // it belongs to the scene
    bool handlesWater_ = false; // and began on the water
};

} // namespace kt7
