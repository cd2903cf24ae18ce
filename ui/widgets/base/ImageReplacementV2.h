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

// The picture to show; none hides the image. With the flag it also replaces one that the overwrites fix.
struct ImageReplacementV2Callbacks {
    ImageReplacementV2Callbacks() = default;
    explicit ImageReplacementV2Callbacks(const platform::Sprite& sprite, bool forceStyleOverwrite = false)
        : Sprite(sprite), ForceStyleOverwrite(forceStyleOverwrite) {}
    ImageReplacementV2Callbacks(const IUIContext& uiContext, IconTypesV2 iconType, bool forceStyleOverwrite = false);
    static ImageReplacementV2Callbacks Null() { return {}; }

    platform::Sprite Sprite;
    bool ForceStyleOverwrite = false;
};

// A shadow that images, and other graphics, throw.
struct ShadowOverwrite {
    ColorsV2 Color = ColorsV2::Black;
    platform::Vector2 EffectDistance{1, 1};

    bool operator==(const ShadowOverwrite&) const = default;
    static void Describe(platform::Fields<ShadowOverwrite>& fields);
};

// What one image changes of its style.
struct ImageStyleV2Overwrites {
    std::optional<bool> RaycastTarget;
    std::optional<ColorsV2> Color;
    std::optional<platform::Color32> NativeColor; // only without a named one
    std::optional<bool> PivotFromSprite;
    std::optional<platform::Sprite> Sprite;
    std::optional<IconTypesV2> IconType; // goes before the sprite
    std::optional<platform::ImageTypes> ImageType;
    std::optional<float> PixelsPerUnitMultiplier;
    std::optional<bool> FillCenter, Maskable, PreserveAspect;
    std::optional<GradientStylesV2> Gradient;
    std::optional<ShadowOverwrite> Shadow;

    // The two kinds of colour take each other's place.
    void SetColor(ColorsV2 color) { Color = color, NativeColor.reset(); }
    void SetNativeColor(platform::Color32 color) { NativeColor = color, Color.reset(); }

    // These, and for what they leave open those of the template.
    ImageStyleV2Overwrites Over(const ImageStyleV2Overwrites& templates) const;

    bool operator==(const ImageStyleV2Overwrites&) const = default;
    static void Describe(platform::Fields<ImageStyleV2Overwrites>& fields);
    // Gives any graphic's object a drop shadow, or changes the one that it has.
    static platform::DropShadow& MakeAShadow(platform::SceneObject& sceneObject, const IUIContext& uiContext,
                                             const ShadowOverwrite& shadow);
};

// An image in one of the styles.
class ImageReplacementV2 final : public EngineUIReplacementV2<platform::Image>, public IThumbnailImage {
public:
    ImageStyleV2Overwrites Overwrites; // ReapplyOverwrites after a change

    ImageStylesV2 ImageStyle() const { return imageStyle_; }
    void ReplaceImageStyle(ImageStylesV2 imageStyle); // nothing calls it so far

    void Reconfigure(const std::optional<ImageReplacementV2Callbacks>& callbacks);
    void ReapplyOverwrites(bool reconfigure = false);
    void ReapplyOverwrites(const ImageStyleV2Overwrites& overwrites, bool reconfigure = false);

    // For effects: another gradient or material, or hidden without giving up its place. They go before the overwrites
    // and outlive a change of style.
    void SetGradient(std::optional<GradientStylesV2> gradient);
    void SetGreyed(bool greyed); // goes before any gradient
    void SetMaterial(std::optional<MaterialsV2> material);
    void SetTransparent(bool transparent);

    // What the gradient on or below it shows; None without one.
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
    platform::Ref<platform::DropShadow> madeShadow_; // that the template doesn't have
    platform::Color templateTint_{1, 1, 1, 1};
    platform::Ref<platform::Material> templateMaterial_;
    GradientStylesV2 templateGradient_ = GradientStylesV2::None;
    std::optional<GradientStylesV2> gradient_;
    std::optional<MaterialsV2> material_;
    bool greyed_ = false, transparent_ = false;
};

} // namespace kt7
