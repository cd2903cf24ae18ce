#pragma once

#include "platform/maths/Vector.h"
#include "platform/scene/Component.h"

namespace platform {
template <class T>
class Fields;
}

namespace kt7 {

// Grows and shrinks in an even rhythm, and fades with it: for what the player shall notice. All on the screen do so
// together.
class Breathing final : public platform::Component {
public:
    float Seconds = 1.2f;               // of one breath
    platform::Vector2 Scales{1, 1.15f}; // from and to
    platform::Vector2 Alphas{1, 1};     // of the graphic on its object
    float Delay = 0;                    // behind the others, in breaths

    void OnFrame() override;
    static void Describe(platform::Fields<Breathing>& fields);
};

} // namespace kt7
