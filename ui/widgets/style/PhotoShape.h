#pragma once

#include "platform/ui/Graphic.h"

namespace kt7 {

// Lets an image fill its whole box with round, smooth corners: what doesn't fit the box is cut evenly at both sides.
class PhotoShape final : public platform::MeshEffect {
public:
    float Radius = 10; // units

    void Modify(platform::UiMesh& mesh, const platform::Rect& rect) override;
    static void Describe(platform::Fields<PhotoShape>& fields);
};

} // namespace kt7
