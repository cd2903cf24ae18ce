#pragma once

#include "platform/ui/Graphic.h"

namespace kt7 {

// Gives an image round, smooth corners. It fills its whole box, and what doesn't fit is cut evenly at both sides, or is
// seen whole.
class PhotoShape final : public platform::MeshEffect {
public:
    float Radius = 10; // units
    bool Whole = false;

    void Modify(platform::UiMesh& mesh, const platform::Rect& box) override;
    static void Describe(platform::Fields<PhotoShape>& fields);
};

} // namespace kt7
