#pragma once

#include "contracts/pictures/I2DThumbnailInfo.h"
#include "contracts/widgets/StylesV2.h"
#include "core/enums/ColorsV2.h"
#include "core/enums/GradientStylesV2.h"
#include "core/enums/IconTypesV2.h"
#include "platform/ui/Image.h"
#include "ui/widgets/base/EngineUIReplacementV2.h"

#include <optional>

namespace platform {
class DropShadow;
}

namespace kt7 {

class QVGradientV2UI;

// The picture to show. An empty sprite hides the image, unless its ImageStyleV2Overwrites set a picture. With
// `ForceStyleOverwrite`, the sprite replaces that picture, too.
struct ImageReplacementV2Callbacks {
    ImageReplacementV2Callbacks() = default;
    explicit ImageReplacementV2Callbacks(const platform::Sprite& sprite, bool forceStyleOverwrite = false)
        : Sprite(sprite), ForceStyleOverwrite(forceStyleOverwrite) {}
    ImageReplacementV2Callbacks(const IUIContext& uiContext, IconTypesV2 iconType, bool forceStyleOverwrite = false);
    static ImageReplacementV2Callbacks Null() { return {}; }

    platform::Sprite Sprite;
    bool ForceStyleOverwrite = false;
};

struct ShadowOverwrite {
    ColorsV2 Color = ColorsV2::Black;
    platform::Vector2 EffectDistance{1, 1};

    bool operator==(const ShadowOverwrite&) const = default;
    static void Describe(platform::Fields<ShadowOverwrite>& fields);
};

// Changes that a single image makes to its style.
struct ImageStyleV2Overwrites {
    std::optional<bool> RaycastTarget;
    std::optional<ColorsV2> Color;
    std::optional<platform::Color32> NativeColor; // used only without `Color`
    std::optional<bool> PivotFromSprite;
    std::optional<platform::Sprite> Sprite;
    std::optional<IconTypesV2> IconType; // has priority over `Sprite`
    std::optional<platform::ImageTypes> ImageType;
    std::optional<float> PixelsPerUnitMultiplier;
    std::optional<bool> FillCenter, Maskable, PreserveAspect;
    std::optional<GradientStylesV2> Gradient;
    std::optional<ShadowOverwrite> Shadow;

    // Setting one kind of colour removes the other.
    void SetColor(ColorsV2 color) { Color = color, NativeColor.reset(); }
    void SetNativeColor(platform::Color32 color) { NativeColor = color, Color.reset(); }

    // Returns these overwrites, completed by `templates`. Color and NativeColor are taken together, and so are Sprite
    // and IconType.
    ImageStyleV2Overwrites Over(const ImageStyleV2Overwrites& templates) const;

    bool operator==(const ImageStyleV2Overwrites&) const = default;
    static void Describe(platform::Fields<ImageStyleV2Overwrites>& fields);
    // Adds a drop shadow to the object of any graphic, or changes the one that it has.
    static platform::DropShadow& MakeAShadow(platform::SceneObject& sceneObject, const IUIContext& uiContext,
                                             const ShadowOverwrite& shadow);
};

// Placeholder in a template that creates an image in one of the ImageStylesV2.
class ImageReplacementV2 final : public EngineUIReplacementV2<platform::Image>, public IThumbnailImage {
public:
    ImageStyleV2Overwrites Overwrites; // after a change, call ReapplyOverwrites

    ImageStylesV2 ImageStyle() const { return imageStyle_; }
    void ReplaceImageStyle(ImageStylesV2 imageStyle); // only tests call it so far

    void Reconfigure(const std::optional<ImageReplacementV2Callbacks>& callbacks);
    void ReapplyOverwrites(bool reconfigure = false);
    void ReapplyOverwrites(const ImageStyleV2Overwrites& overwrites, bool reconfigure = false);

    // For effects: change the gradient or material, or make the image invisible without changing the layout. These have
    // priority over the overwrites.
    void SetGradient(std::optional<GradientStylesV2> gradient);
    void SetGreyed(bool greyed); // has priority over any gradient
    void SetMaterial(std::optional<MaterialsV2> material);
    void SetTransparent(bool transparent);

    // Returns the style of the gradient on this object or below it.
    GradientStylesV2 CurrentGradient() const;

    void ShowSprite(const platform::Sprite& sprite) override;
    void SetLocalScale(float scale) override;

    static void Describe(platform::Fields<ImageReplacementV2>& fields);

protected:
    platform::SceneObject* TemplateObject() override;
    void Style() override;
    void Configure() override;
    void OnInflated() override;

private:
    void ApplyEffects(platform::Image& image);
    void ApplySpritePivot(platform::Image& image) const;
    QVGradientV2UI* Gradient() const;

    ImageStylesV2 imageStyle_ = ImageStylesV2::Standard;
    std::optional<ImageReplacementV2Callbacks> lastCallbacks_;
    platform::Ref<platform::DropShadow> madeShadow_; // added by the overwrites, not by the template
    platform::Color templateTint_{1, 1, 1, 1};
    platform::Ref<platform::Material> templateMaterial_;
    GradientStylesV2 templateGradient_ = GradientStylesV2::None;
    std::optional<GradientStylesV2> gradient_;
    std::optional<MaterialsV2> material_;
    bool greyed_ = false, transparent_ = false;
};

} // namespace kt7
