/*
 * Applies a style from the UI manager to an object once, as the object awakes. The base class
 * checks that a UI context and manager exist, calls Apply of the derived class and then removes
 * the component. Changing a field such as Color afterwards therefore has no effect.
 */
#include "ui/widgets/style/Appliers.h"

#include "contracts/windows/IUIManager.h"
#include "core/ui/IUIContext.h"
#include "platform/content/ComponentFields.h"
#include "platform/drawing/Material.h"
#include "platform/ui/Image.h"
#include "platform/ui/InputField.h"
#include "ui/widgets/base/ImageReplacementV2.h"
#include "ui/widgets/style/QVGradientV2.h"

namespace kt7 {

// Apply runs only if there is a UI manager, which is why the overrides use UIContext() and
// UIManager() without a check. The component is destroyed in either case, so a style that couldn't
// be applied isn't tried again.
void ApplierBase::AwakeInternal() {
    if (IUIContext* const context = UIContext(); context && context->UIManager()) Apply();
    platform::Destroy(this);
}

void ColorV2ApplierToGraphic::Describe(platform::Fields<ColorV2ApplierToGraphic>& fields) {
    fields("Color", &ColorV2ApplierToGraphic::Color);
}
// An object without a graphic is left as it is.
void ColorV2ApplierToGraphic::Apply() {
    if (auto* const graphic = Owner().Get<platform::Graphic>())
        graphic->SetTint(UIContext()->UIManager()->GetColorV2(Color));
}

void ColorV2ApplierInputFieldSelectionColor::Describe(
    platform::Fields<ColorV2ApplierInputFieldSelectionColor>& fields) {
    fields("Color", &ColorV2ApplierInputFieldSelectionColor::Color);
}
void ColorV2ApplierInputFieldSelectionColor::Apply() {
    if (auto* const field = Owner().Get<platform::InputField>())
        field->SetSelectionColor(UIContext()->UIManager()->GetColorV2(Color));
}

void ShadowApplierToRawImage::Describe(platform::Fields<ShadowApplierToRawImage>& fields) {
    fields("Color", &ShadowApplierToRawImage::Color);
    fields("EffectDistance", &ShadowApplierToRawImage::EffectDistance);
}
// The raw image is only a condition here; the shadow itself is made on the owner.
void ShadowApplierToRawImage::Apply() {
    if (Owner().Get<platform::RawImage>())
        ImageStyleV2Overwrites::MakeAShadow(Owner(), *UIContext(), {Color, EffectDistance});
}

void GradientV2ApplierToGraphic::Describe(platform::Fields<GradientV2ApplierToGraphic>& fields) {
    fields("Gradient", &GradientV2ApplierToGraphic::Gradient);
}
// An existing gradient component is used again, so that the object doesn't get a second one.
void GradientV2ApplierToGraphic::Apply() {
    auto* gradient = Owner().Get<QVGradientV2UI>();
    if (!gradient) gradient = &Owner().Add<QVGradientV2UI>();
    gradient->Reconfigure(Gradient);
}

void MaterialV2ApplierToGraphic::Describe(platform::Fields<MaterialV2ApplierToGraphic>& fields) {
    fields("Material", &MaterialV2ApplierToGraphic::Material);
}
void MaterialV2ApplierToGraphic::Apply() {
    if (auto* const graphic = Owner().Get<platform::Graphic>())
        graphic->SetOwnMaterial(UIContext()->UIManager()->GetMaterialV2(Material));
}

} // namespace kt7
