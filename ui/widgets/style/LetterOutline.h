#pragma once

#include "platform/maths/Color.h"
#include "platform/ui/Graphic.h"

namespace kt7 {

// Draws dark copies behind light letters, so that they are readable on any gradient.
class LetterOutline final : public platform::MeshEffect {
public:
    platform::Color Dark{0.043f, 0.184f, 0.290f, 0.85f};
    float Width = 0.72f; // canvas units

    void Modify(platform::UiMesh& mesh, const platform::Rect& rect) override;
    static void Describe(platform::Fields<LetterOutline>& fields);
};

} // namespace kt7
