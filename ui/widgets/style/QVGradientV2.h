#pragma once

#include "contracts/screen/IUIStyles.h"
#include "core/components/ComponentExtensionBase.h"
#include "platform/ui/Graphic.h"

namespace kt7 {

// Multiplies the colours of the graphic on its object by a gradient between two colours.
class QVGradientV2 final : public platform::MeshEffect {
public:
    // `angle` is in degrees: at 0 the first colour is at the top, at 90 it is at the right.
    void Reconfigure(platform::Color color1, platform::Color color2, float angle, bool ignoreAspectRatio);
    void Reconfigure(const IUIContext& uiContext, const QVGradientV2UIGradientDefinition& definition);

    void Modify(platform::UiMesh& mesh, const platform::Rect& rect) override;
    static void Describe(platform::Fields<QVGradientV2>& fields);

private:
    platform::Color color1_{1, 1, 1, 1}, color2_{1, 1, 1, 1};
    float angle_ = 0;
    bool ignoreAspectRatio_ = false;
};

// Gives the graphic on its object a gradient: one of the GradientStylesV2 or, if the template names no style, the
// template's own `Definition`.
class QVGradientV2UI final : public ComponentExtensionBase {
public:
    using GradientDefinition = QVGradientV2UIGradientDefinition;

    void Reconfigure(GradientStylesV2 style);
    GradientStylesV2 CurrentStyle() const { return currentStyle_; }

    static void Describe(platform::Fields<QVGradientV2UI>& fields);

protected:
    void AwakeInternal() override;

private:
    void Apply();

    QVGradientV2UIGradientDefinition definition_;
    // The style that is set in the template or by Reconfigure. None: the template sets definition_ instead.
    GradientStylesV2 currentStyle_ = GradientStylesV2::None;

    platform::Ref<QVGradientV2> gradient_;
};

} // namespace kt7
