#pragma once

#include "contracts/screen/IUIStyles.h"

#include <memory>

namespace platform {
class Content;
}

namespace kt7 {

// The styles of the UI: reads their mappings in content/ui/mappings/ and the atlas with all icons at first use.
class UIStyles : public virtual IUIStyles {
public:
    UIStyles();
    ~UIStyles() override;

    platform::SceneObject* GetTemplateV2Template(TemplateV2Types type) override;
    platform::Sprite GetIconTypeV2Sprite(IconTypesV2 iconType) override;
    platform::SceneObject* GetImageStyleV2Template(ImageStylesV2 style) override;
    platform::SceneObject* GetTextStyleV2Template(TextStylesV2 style) override;
    platform::SceneObject* GetButtonStyleV2Template(ButtonStylesV2 style) override;
    platform::SceneObject* GetInputFieldV2StyleTemplate(InputFieldStylesV2 style) override;
    platform::SceneObject* GetToggleStyleV2Template(ToggleStylesV2 style) override;
    platform::SceneObject* GetSliderStyleV2Template(SliderStylesV2 style) override;
    platform::SceneObject* GetValueListStyleV2Template(ValueListStylesV2 style) override;
    QVGradientV2UIGradientDefinition GetGradientV2Definition(GradientStylesV2 style) override;
    platform::Ref<platform::Material> GetMaterialV2(MaterialsV2 material) override;
    platform::Color GetColorV2(ColorsV2 color) override;

    // Lets the option --check-content also check the files in content/ui/mappings/ that this class reads.
    static void AddMappings(platform::Content& content);

private:
    struct Tables;
    Tables& Read();
    void PrepareMaterials();

    std::unique_ptr<Tables> tables_;
};

} // namespace kt7
