#pragma once

#include "platform/drawing/Sprite.h"
#include "platform/scene/Component.h"
#include "platform/ui/Graphic.h"

namespace kt7 {

class Turning final : public platform::Component {
public:
    float SecondsPerTurn = 1.1f; // clockwise
    void OnFrame() override;
    static void Describe(platform::Fields<Turning>& fields);
};

// Draws bubbles that rise through its rectangle and fade at both ends.
class RisingBubbles final : public platform::Graphic {
public:
    int Count = 24;
    platform::Vector2 Sizes{6, 26};   // smallest and largest
    platform::Vector2 Seconds{7, 15}; // from bottom to top: the largest bubbles are the fastest
    platform::Sprite Picture;

    void OnFrame() override { MarkVerticesDirty(); }
    void FillMesh(platform::UiMesh& mesh) override;
    platform::Ref<platform::Texture> MainTexture() const override { return Picture.Picture; }
    static void Describe(platform::Fields<RisingBubbles>& fields);
};

} // namespace kt7
