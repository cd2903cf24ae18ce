#pragma once

#include "core/enums/ColorsV2.h"
#include "core/enums/GradientStylesV2.h"
#include "core/enums/IconTypesV2.h"
#include "platform/scene/Ref.h"

#include <cstdint>

namespace platform {
class Material;
class SceneObject;
struct Color;
struct Sprite;
template <class T>
class Fields;
} // namespace platform

namespace kt7 {

enum class ButtonStylesV2 : int32_t;
enum class ImageStylesV2 : int32_t;
enum class InputFieldStylesV2 : int32_t;
enum class MaterialsV2 : int32_t;
enum class SliderStylesV2 : int32_t;
enum class TemplateV2Types : int32_t;
enum class TextStylesV2 : int32_t;
enum class ToggleStylesV2 : int32_t;
enum class ValueListStylesV2 : int32_t;

struct QVGradientV2UIGradientDefinition {
    ColorsV2 Color1 = ColorsV2::Black;
    ColorsV2 Color2 = ColorsV2::Black; // where the gradient begins: at the bottom when the angle is 0
    float Angle = 0;                   // degrees; 90: from left to right
    bool IgnoreAspectRatio = false;

    bool operator==(const QVGradientV2UIGradientDefinition&) const = default;
    static void Describe(platform::Fields<QVGradientV2UIGradientDefinition>& fields);
};

// The look of the UI. Templates are scene objects that must be copied for use.
class IUIStyles {
public:
    virtual ~IUIStyles();

    virtual platform::SceneObject* GetTemplateV2Template(TemplateV2Types type);
    virtual platform::Sprite GetIconTypeV2Sprite(IconTypesV2 iconType);
    virtual platform::SceneObject* GetImageStyleV2Template(ImageStylesV2 style);
    virtual platform::SceneObject* GetTextStyleV2Template(TextStylesV2 style);
    virtual platform::SceneObject* GetButtonStyleV2Template(ButtonStylesV2 style);
    virtual platform::SceneObject* GetInputFieldV2StyleTemplate(InputFieldStylesV2 style);
    virtual platform::SceneObject* GetToggleStyleV2Template(ToggleStylesV2 style);
    virtual platform::SceneObject* GetSliderStyleV2Template(SliderStylesV2 style);
    virtual platform::SceneObject* GetValueListStyleV2Template(ValueListStylesV2 style);
    virtual QVGradientV2UIGradientDefinition GetGradientV2Definition(GradientStylesV2 style);
    virtual platform::Ref<platform::Material> GetMaterialV2(MaterialsV2 material);
    virtual platform::Color GetColorV2(ColorsV2 color);
};

} // namespace kt7
