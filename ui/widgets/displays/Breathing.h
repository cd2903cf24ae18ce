#pragma once

#include "platform/maths/Vector.h"
#include "platform/scene/Component.h"

namespace platform {
template <class T>
class Fields;
}

namespace kt7 {

// Lets its object grow and shrink again and again to attract attention. If `Alphas` differ, the object's graphic also
// fades in and out in the same rhythm.
class Breathing final : public platform::Component {
public:
    float Seconds = 1.2f;               // of one breath
    platform::Vector2 Scales{1, 1.15f}; // smallest and largest
    platform::Vector2 Alphas{1, 1}; // opacity of the graphic on its object, at the smallest and at the largest scale
    float Delay = 0;                // how far it lags behind other such objects, in breaths

    void OnFrame() override;
    static void Describe(platform::Fields<Breathing>& fields);
};

} // namespace kt7
