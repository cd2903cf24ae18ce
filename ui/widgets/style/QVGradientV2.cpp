/*
 * Tints a graphic with a gradient between two colours, vertex by vertex. QVGradientV2UI settles on
 * a definition, from a style or from its template, and Apply passes it to the QVGradientV2 on the
 * same object. That one looks up the actual colours, marks itself dirty if something changed, and
 * multiplies them into the mesh in Modify.
 */
#include "ui/widgets/style/QVGradientV2.h"

#include "contracts/windows/IUIManager.h"
#include "core/ui/IUIContext.h"
#include "platform/content/ComponentFields.h"

#include <cmath>

namespace kt7 {

using platform::Color, platform::Vector2;

void QVGradientV2::Describe(platform::Fields<QVGradientV2>& fields) {
    fields("Color1", &QVGradientV2::color1_);
    fields("Color2", &QVGradientV2::color2_);
    fields("Angle", &QVGradientV2::angle_);
    fields("IgnoreAspectRatio", &QVGradientV2::ignoreAspectRatio_);
}

void QVGradientV2::Reconfigure(Color color1, Color color2, float angle, bool ignoreAspectRatio) {
    // Returning before MarkDirty spares a rebuild when the same values are set again.
    if (color1 == color1_ && color2 == color2_ && angle == angle_ && ignoreAspectRatio == ignoreAspectRatio_) return;
    color1_ = color1;
    color2_ = color2;
    angle_ = angle;
    ignoreAspectRatio_ = ignoreAspectRatio;
    MarkDirty();
}

void QVGradientV2::Reconfigure(const IUIContext& uiContext, const QVGradientV2UIGradientDefinition& definition) {
    IUIManager& styles = *uiContext.UIManager();
    Reconfigure(styles.GetColorV2(definition.Color1), styles.GetColorV2(definition.Color2), definition.Angle,
                definition.IgnoreAspectRatio);
}

void QVGradientV2::Modify(platform::UiMesh& mesh, const platform::Rect& rect) {
    if (rect.width <= 0 || rect.height <= 0) return;
    const float angle = angle_ * 0.017453292f;
    Vector2 direction(std::cos(angle), std::sin(angle));
    // Positions below are shares of the box, so this correction keeps the angle true on the
    // canvas. In a 200 x 100 box at 45 degrees, the direction becomes about (0.447, 0.894): one
    // unit to the right then counts as much as one unit up.
    if (!ignoreAspectRatio_) {
        direction.x *= rect.height / rect.width;
        const float length = direction.Length();
        direction = length > 1e-5f ? direction / length : Vector2();
    }
    for (platform::UiVertex& vertex : mesh.Vertices()) {
        const float across = (vertex.Position.x - rect.x) / rect.width - 0.5f;
        const float up = (vertex.Position.y - rect.y) / rect.height - 0.5f;
        // `direction.x` weighs the height and `direction.y` the width, since the angle is measured
        // from the top. A share of 1 gives the first colour, 0 the second.
        const float share = platform::Clamp01(direction.y * across + direction.x * up + 0.5f);
        vertex.Tint = platform::Color32(Color(vertex.Tint) * platform::LerpUnclamped(color2_, color1_, share));
    }
}

void QVGradientV2UI::Describe(platform::Fields<QVGradientV2UI>& fields) {
    fields("Definition", &QVGradientV2UI::definition_);
    fields("CurrentStyle", &QVGradientV2UI::currentStyle_);
    fields("Gradient", &QVGradientV2UI::gradient_).Copied();
}

void QVGradientV2UI::AwakeInternal() {
    // Without a style, Reconfigure is bypassed because it would overwrite the template's
    // definition_ with the one looked up for None.
    if (currentStyle_ != GradientStylesV2::None)
        Reconfigure(currentStyle_);
    else
        Apply();
}

void QVGradientV2UI::Reconfigure(GradientStylesV2 style) {
    IUIContext* const context = UIContext();
    currentStyle_ = style;
    if (context && context->UIManager()) definition_ = context->UIManager()->GetGradientV2Definition(style);
    Apply();
}

void QVGradientV2UI::Apply() {
    if (!gradient_) gradient_ = Owner().Get<QVGradientV2>();
    // An existing gradient is reused, so that repeated calls do not stack several on one object.
    if (!gradient_) gradient_ = &Owner().Add<QVGradientV2>();
    IUIContext* const context = UIContext();
    if (context && context->UIManager()) gradient_->Reconfigure(*context, definition_);
}

} // namespace kt7
