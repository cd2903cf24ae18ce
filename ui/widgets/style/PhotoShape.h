#pragma once

#include "platform/ui/Graphic.h"

namespace kt7 {

// Gives an image smooth, round corners. The image fills its box and is cropped evenly at both sides; with Whole it is
// fitted into the box instead.
class PhotoShape final : public platform::MeshEffect {
public:
    float Radius = 10; // canvas units
    bool Whole = false;

    void Modify(platform::UiMesh& mesh, const platform::Rect& box) override;
    static void Describe(platform::Fields<PhotoShape>& fields);
};

} // namespace kt7
