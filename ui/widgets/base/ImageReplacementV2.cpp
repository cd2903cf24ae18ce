/*
 * Styles an image made from a template and decides which picture, tint, material and gradient it
 * shows. Three layers meet here: values read from the fresh template, the Overwrites on top, and
 * the effects' settings above both. Style writes the first two and ends with ApplyEffects, which
 * the effect setters also call on their own. Pictures take another path: Reconfigure stores the
 * callbacks and sets the visibility, and Configure then passes the sprite on once the control
 * exists.
 */
#include "ui/widgets/base/ImageReplacementV2.h"

#include "contracts/windows/IUIManager.h"
#include "core/ui/IUIContext.h"
#include "platform/content/ComponentFields.h"
#include "platform/drawing/Material.h"
#include "platform/ui/UiFields.h"
#include "ui/widgets/style/QVGradientV2.h"

namespace kt7 {

using platform::Vector2;

// Looks the icon up at once and keeps just the sprite, so `uiContext` must already have a
// UIManager.
ImageReplacementV2Callbacks::ImageReplacementV2Callbacks(const IUIContext& uiContext, IconTypesV2 iconType,
                                                         bool forceStyleOverwrite)
    : Sprite(uiContext.UIManager()->GetIconTypeV2Sprite(iconType)), ForceStyleOverwrite(forceStyleOverwrite) {}

void ShadowOverwrite::Describe(platform::Fields<ShadowOverwrite>& fields) {
    fields("Color", &ShadowOverwrite::Color);
    fields("EffectDistance", &ShadowOverwrite::EffectDistance);
}

void ImageStyleV2Overwrites::Describe(platform::Fields<ImageStyleV2Overwrites>& fields) {
    fields("RaycastTarget", &ImageStyleV2Overwrites::RaycastTarget);
    fields("Color", &ImageStyleV2Overwrites::Color);
    fields("NativeColor", &ImageStyleV2Overwrites::NativeColor);
    fields("PivotFromSprite", &ImageStyleV2Overwrites::PivotFromSprite);
    fields("Sprite", &ImageStyleV2Overwrites::Sprite);
    fields("IconType", &ImageStyleV2Overwrites::IconType);
    fields("ImageType", &ImageStyleV2Overwrites::ImageType);
    fields("PixelsPerUnitMultiplier", &ImageStyleV2Overwrites::PixelsPerUnitMultiplier);
    fields("FillCenter", &ImageStyleV2Overwrites::FillCenter);
    fields("Maskable", &ImageStyleV2Overwrites::Maskable);
    fields("PreserveAspect", &ImageStyleV2Overwrites::PreserveAspect);
    fields("Gradient", &ImageStyleV2Overwrites::Gradient);
    fields("Shadow", &ImageStyleV2Overwrites::Shadow);
}

ImageStyleV2Overwrites ImageStyleV2Overwrites::Over(const ImageStyleV2Overwrites& templates) const {
    ImageStyleV2Overwrites all = templates;
    const auto take = [](auto& into, const auto& from) {
        if (from) into = from;
    };
    // Taken as a pair, because Style prefers Color. If `templates` has a Color and this object
    // only a NativeColor, copying field by field would keep both, and the template's Color would
    // win. The same holds for IconType and Sprite below.
    if (Color || NativeColor) all.Color = Color, all.NativeColor = NativeColor;
    if (Sprite || IconType) all.Sprite = Sprite, all.IconType = IconType;
    take(all.RaycastTarget, RaycastTarget);
    take(all.PivotFromSprite, PivotFromSprite);
    take(all.ImageType, ImageType);
    take(all.PixelsPerUnitMultiplier, PixelsPerUnitMultiplier);
    take(all.FillCenter, FillCenter);
    take(all.Maskable, Maskable);
    take(all.PreserveAspect, PreserveAspect);
    take(all.Gradient, Gradient);
    take(all.Shadow, Shadow);
    return all;
}

platform::DropShadow& ImageStyleV2Overwrites::MakeAShadow(platform::SceneObject& sceneObject,
                                                          const IUIContext& uiContext, const ShadowOverwrite& shadow) {
    // Reuses an existing shadow, so repeated calls leave a single one on the object.
    auto* drop = sceneObject.Get<platform::DropShadow>();
    if (!drop) drop = &sceneObject.Add<platform::DropShadow>();
    drop->SetDistance(shadow.EffectDistance);
    drop->SetTint(uiContext.UIManager()->GetColorV2(shadow.Color));
    drop->SetFollowAlpha(true);
    return *drop;
}

void ImageReplacementV2::Describe(platform::Fields<ImageReplacementV2>& fields) {
    fields.Base<EngineUIReplacementV2Base>();
    fields("ImageStyle", &ImageReplacementV2::imageStyle_);
    fields("Overwrites", &ImageReplacementV2::Overwrites);
    fields("MadeShadow", &ImageReplacementV2::madeShadow_).Copied();
    fields("TemplateTint", &ImageReplacementV2::templateTint_).Copied();
    fields("TemplateMaterial", &ImageReplacementV2::templateMaterial_).Copied();
    fields("TemplateGradient", &ImageReplacementV2::templateGradient_).Copied();
}

platform::SceneObject* ImageReplacementV2::TemplateObject() {
    IUIContext* const context = UIContext();
    // Without a context or manager there is no template yet, and ProvideInstanceIfNeeded leaves
    // the control uncreated.
    return context && context->UIManager() ? context->UIManager()->GetImageStyleV2Template(imageStyle_) : nullptr;
}

void ImageReplacementV2::OnInflated() {
    const platform::Image* const image = Instance();
    if (!image) return;
    // Read before Style changes the image. Read later, an overwritten tint would pass for the
    // template's, and removing the overwrite couldn't bring the original back.
    templateTint_ = image->Tint();
    templateMaterial_ = image->OwnMaterial();
    templateGradient_ = CurrentGradient();
    // The old reference belonged to the previous control.
    madeShadow_ = nullptr;
}

QVGradientV2UI* ImageReplacementV2::Gradient() const { return Owner().GetInChildren<QVGradientV2UI>(); }

GradientStylesV2 ImageReplacementV2::CurrentGradient() const {
    const QVGradientV2UI* const gradient = Gradient();
    return gradient ? gradient->CurrentStyle() : GradientStylesV2::None;
}

void ImageReplacementV2::Style() {
    platform::Image* const image = Instance();
    if (!image) return;
    IUIManager& styles = *UIContext()->UIManager();
    if (Overwrites.RaycastTarget) image->SetRaycastTarget(*Overwrites.RaycastTarget);
    if (Overwrites.ImageType) image->SetType(*Overwrites.ImageType);
    if (Overwrites.PixelsPerUnitMultiplier) image->SetPixelsPerUnitMultiplier(*Overwrites.PixelsPerUnitMultiplier);
    if (Overwrites.Maskable) image->SetMaskable(*Overwrites.Maskable);
    if (Overwrites.PreserveAspect) image->SetPreserveAspect(*Overwrites.PreserveAspect);
    if (Overwrites.FillCenter) image->SetFillCenter(*Overwrites.FillCenter);
    // Written in any case, unlike the fields above, so that removing both colour overwrites
    // restores the template's tint.
    image->SetTint(Overwrites.Color         ? styles.GetColorV2(*Overwrites.Color)
                   : Overwrites.NativeColor ? platform::Color(*Overwrites.NativeColor)
                                            : templateTint_);
    if (Overwrites.IconType)
        image->SetShown(styles.GetIconTypeV2Sprite(*Overwrites.IconType));
    else if (Overwrites.Sprite)
        image->SetShown(*Overwrites.Sprite);
    if (Overwrites.Shadow) {
        // Tells a shadow from the template apart from one added here, as only the latter may be
        // destroyed when the overwrite goes. On a second call `had` is true and `madeShadow_`
        // keeps its value from the first.
        const bool had = image->Owner().Get<platform::DropShadow>() != nullptr;
        platform::DropShadow& shadow =
            ImageStyleV2Overwrites::MakeAShadow(image->Owner(), *UIContext(), *Overwrites.Shadow);
        if (!had) madeShadow_ = &shadow;
    } else if (madeShadow_) {
        platform::Destroy(madeShadow_.Get());
        madeShadow_ = nullptr;
    }
    // Comes last so that a renewed styling keeps the effects that are set.
    ApplyEffects(*image);
}

void ImageReplacementV2::ApplyEffects(platform::Image& image) {
    image.SetOwnMaterial(material_ ? UIContext()->UIManager()->GetMaterialV2(*material_) : templateMaterial_);
    // Separate from the tint, so hiding the image this way leaves its colour untouched.
    image.SetRendererAlpha(transparent_ ? 0 : 1);
    QVGradientV2UI* const shown = Gradient();
    // Example: with an effect's gradient and greying both set, GreyButton shows. SetGreyed(false)
    // brings the effect's gradient back, and SetGradient with an empty optional then leads to the
    // overwrite or, without one, to the template's gradient.
    const GradientStylesV2 wanted = greyed_     ? GradientStylesV2::GreyButton
                                    : gradient_ ? *gradient_
                                                : Overwrites.Gradient.value_or(templateGradient_);
    // An image without a gradient component stays as it is, since none is added here.
    if (shown && shown->CurrentStyle() != wanted) shown->Reconfigure(wanted);
}

void ImageReplacementV2::SetGradient(std::optional<GradientStylesV2> gradient) {
    gradient_ = gradient;
    // The value is stored first: if this call creates the control, Style already applies it, and
    // if no control can be made yet, it waits for the next one. The other effect setters work in
    // the same way.
    if (platform::Image* const image = GetInstanceThinkTwiceBeforeUsing()) ApplyEffects(*image);
}

void ImageReplacementV2::SetGreyed(bool greyed) {
    greyed_ = greyed;
    if (platform::Image* const image = GetInstanceThinkTwiceBeforeUsing()) ApplyEffects(*image);
}

void ImageReplacementV2::SetMaterial(std::optional<MaterialsV2> material) {
    material_ = material;
    if (platform::Image* const image = GetInstanceThinkTwiceBeforeUsing()) ApplyEffects(*image);
}

void ImageReplacementV2::SetTransparent(bool transparent) {
    transparent_ = transparent;
    if (platform::Image* const image = GetInstanceThinkTwiceBeforeUsing()) ApplyEffects(*image);
}

void ImageReplacementV2::Reconfigure(const std::optional<ImageReplacementV2Callbacks>& callbacks) {
    // `fixed` means that the overwrites decide on the picture. Then the image is visible even if
    // the callbacks' sprite is empty, and Configure isn't needed. With ForceStyleOverwrite, an
    // empty sprite hides the image despite the overwrites.
    const bool fixed = callbacks && (Overwrites.Sprite || Overwrites.IconType) && !callbacks->ForceStyleOverwrite;
    // Stored before ConfigureSafely, because Configure reads it from here, possibly only when the
    // control is created.
    lastCallbacks_ = callbacks;
    SetContainingSceneObjectActiveNonManually(callbacks && (fixed || callbacks->Sprite));
    if (callbacks && !fixed) ConfigureSafely();
}

void ImageReplacementV2::Configure() {
    platform::Image* const image = Instance();
    if (!image || !lastCallbacks_) return;
    // Repeats the check from Reconfigure, because ReplaceInstance leads here without passing
    // through it.
    if ((Overwrites.Sprite || Overwrites.IconType) && !lastCallbacks_->ForceStyleOverwrite) return;
    if (image->Shown() == lastCallbacks_->Sprite) return;
    image->SetShown(lastCallbacks_->Sprite);
    ApplySpritePivot(*image);
}

// Sets the point around which the image is scaled: ChildPivot or, with PivotFromSprite, the sprite's pivot mirrored at
// the middle. Nothing sets either of them so far.
void ImageReplacementV2::ApplySpritePivot(platform::Image& image) const {
    if (!image.Shown()) return;
    // With PivotFromSprite, a sprite pivot of (0.25, 1) becomes (0.75, 0).
    const Vector2 pivot = image.Shown().Pivot;
    image.Place().SetPivot(Overwrites.PivotFromSprite.value_or(false) ? Vector2(1 - pivot.x, 1 - pivot.y)
                                                                      : ChildPivot());
}

void ImageReplacementV2::ReplaceImageStyle(ImageStylesV2 imageStyle) {
    // std::exchange returns the old style, so asking for the current one doesn't rebuild the
    // control.
    if (std::exchange(imageStyle_, imageStyle) != imageStyle) ReplaceInstance();
}

void ImageReplacementV2::ReapplyOverwrites(bool reconfigure) {
    Style();
    // Style may have put the overwrites' picture in place of a forced sprite; this brings the
    // sprite back and updates the visibility. The argument is a copy because Reconfigure assigns
    // to `lastCallbacks_`.
    if (reconfigure && lastCallbacks_) Reconfigure(std::optional(*lastCallbacks_));
}

void ImageReplacementV2::ReapplyOverwrites(const ImageStyleV2Overwrites& overwrites, bool reconfigure) {
    Overwrites = overwrites;
    ReapplyOverwrites(reconfigure);
}

void ImageReplacementV2::ShowSprite(const platform::Sprite& sprite) {
    // Forced, so the sprite wins over a picture from the overwrites. An empty one hides the image.
    Reconfigure(ImageReplacementV2Callbacks(sprite, true));
}

// Scales the placeholder rather than the control, so the scale outlasts a change of style.
void ImageReplacementV2::SetLocalScale(float scale) { Transform().SetLocalScale({scale, scale, 1}); }

} // namespace kt7
