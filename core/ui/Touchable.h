#pragma once

#include "platform/ui/Graphic.h"

#include <vector>

namespace kt7 {

class IUIContext;

// Invisible, but what lies behind its rectangle gets no touches.
class Touchable : public platform::Graphic {
public:
    void FillMesh(platform::UiMesh& mesh) override { mesh.Clear(); }
    static void Describe(platform::Fields<Touchable>& fields);
};

// One with holes: touches inside the given rectangles pass. Without a UI context it takes every touch.
class TouchableWithCutout final : public Touchable {
public:
    using RectTransforms = std::vector<platform::Ref<platform::RectTransform>>;

    void SetHandlingRectTransform(platform::Ref<platform::RectTransform> rectTransform,
                                  RectTransforms additionalHandlingRectTransforms, const IUIContext* uiContext);

    bool TakesHit(platform::Vector2 screenPoint) const override;
    static void Describe(platform::Fields<TouchableWithCutout>& fields);

private:
    platform::Ref<platform::RectTransform> handlingRectTransform_;
    RectTransforms additionalHandlingRectTransforms_;
    const IUIContext* uiContext_ = nullptr;
};

} // namespace kt7
