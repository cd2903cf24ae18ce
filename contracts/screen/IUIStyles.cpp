#include "contracts/screen/IUIStyles.h"

#include "platform/content/Fields.h"
#include "platform/drawing/Material.h"
#include "platform/drawing/Sprite.h"
#include "platform/maths/Color.h"

namespace kt7 {

void QVGradientV2UIGradientDefinition::Describe(platform::Fields<QVGradientV2UIGradientDefinition>& fields) {
    fields("Color1", &QVGradientV2UIGradientDefinition::Color1);
    fields("Color2", &QVGradientV2UIGradientDefinition::Color2);
    fields("Angle", &QVGradientV2UIGradientDefinition::Angle);
    fields("IgnoreAspectRatio", &QVGradientV2UIGradientDefinition::IgnoreAspectRatio);
}

IUIStyles::~IUIStyles() = default;

platform::SceneObject* IUIStyles::GetTemplateV2Template(TemplateV2Types) { return nullptr; }
platform::Sprite IUIStyles::GetIconTypeV2Sprite(IconTypesV2) { return {}; }
platform::SceneObject* IUIStyles::GetImageStyleV2Template(ImageStylesV2) { return nullptr; }
platform::SceneObject* IUIStyles::GetTextStyleV2Template(TextStylesV2) { return nullptr; }
platform::SceneObject* IUIStyles::GetButtonStyleV2Template(ButtonStylesV2) { return nullptr; }
platform::SceneObject* IUIStyles::GetInputFieldV2StyleTemplate(InputFieldStylesV2) { return nullptr; }
platform::SceneObject* IUIStyles::GetToggleStyleV2Template(ToggleStylesV2) { return nullptr; }
platform::SceneObject* IUIStyles::GetSliderStyleV2Template(SliderStylesV2) { return nullptr; }
platform::SceneObject* IUIStyles::GetValueListStyleV2Template(ValueListStylesV2) { return nullptr; }
QVGradientV2UIGradientDefinition IUIStyles::GetGradientV2Definition(GradientStylesV2) { return {}; }
platform::Ref<platform::Material> IUIStyles::GetMaterialV2(MaterialsV2) { return {}; }
platform::Color IUIStyles::GetColorV2(ColorsV2) { return {0, 0, 0, 0}; }

} // namespace kt7
