/*
 * Implements the effects that templates can put on UI objects. A call to SetEffect of the base
 * class ends up in SetEffectInternal, which for a single effect compares the type with EffectType1
 * and calls Show with true; Show with false brings back the normal looks. Some effects switch
 * between two groups of objects, while those that overwrite a color, scale or native material keep
 * the original in a member to restore it. EffectV2List does nothing itself but passes calls on to
 * other effects.
 */
#include "ui/widgets/base/Effects.h"

#include "contracts/windows/IUIManager.h"
#include "core/threading/IThreadingManager.h"
#include "core/ui/IUIContext.h"
#include "platform/content/ComponentFields.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Image.h"
#include "ui/widgets/base/ImageReplacementV2.h"
#include "ui/widgets/base/TextReplacementV2.h"

namespace kt7 {

using platform::Fields, platform::Ref, platform::SceneObject;

void SingleEffectV2::Describe(Fields<SingleEffectV2>& fields) {
    // Includes the inherited fields. The form "effect" sets AutoDefaultOnAwake on whatever it
    // creates, so this field has to be known here. The names given in these functions must also
    // match those in the table of WidgetForms.cpp.
    fields.Base<EffectV2Base>();
    fields("EffectType1", &SingleEffectV2::EffectType1);
}

bool SingleEffectV2::SetEffectInternal(EffectTypesV2 type) {
    const bool own = type == EffectType1;
    // Normally a foreign type is refused and the looks stay as they are. With plainOnForeign_ it
    // takes this effect back: the base class doesn't touch currentEffect_ when the result is
    // false, so it is reset here before the normal looks are shown.
    if (!own && !plainOnForeign_) return false;
    if (!own) currentEffect_.reset();
    Show(own);
    return own;
}

void EffectV2SceneObjectFadeViaCanvasGroup::Describe(Fields<EffectV2SceneObjectFadeViaCanvasGroup>& fields) {
    fields.Base<SingleEffectV2>();
    fields("EffectSceneObjects1", &EffectV2SceneObjectFadeViaCanvasGroup::EffectSceneObjects1);
    fields("EffectSceneObjectsDefault", &EffectV2SceneObjectFadeViaCanvasGroup::EffectSceneObjectsDefault);
}
void EffectV2SceneObjectFadeViaCanvasGroup::Show(bool set) {
    const auto show = [](const std::vector<Ref<SceneObject>>& objects, bool visible) {
        for (const Ref<SceneObject>& object : objects) {
            if (!object) continue;
            auto* group = object->Get<platform::CanvasGroup>();
            // The group is created on first use, so templates needn't contain one. Alpha alone
            // would leave an invisible object that still catches taps, hence the two calls after
            // it.
            if (!group) group = &object->Add<platform::CanvasGroup>();
            group->SetAlpha(visible ? 1 : 0);
            group->SetBlocksRaycasts(visible);
            group->SetInteractable(visible);
        }
    };
    show(EffectSceneObjects1, set);
    show(EffectSceneObjectsDefault, !set);
}

void EffectV2SceneObjectSetActive::Describe(Fields<EffectV2SceneObjectSetActive>& fields) {
    fields.Base<SingleEffectV2>();
    fields("EffectSceneObjects1", &EffectV2SceneObjectSetActive::EffectSceneObjects1);
    fields("EffectSceneObjectsDefault", &EffectV2SceneObjectSetActive::EffectSceneObjectsDefault);
}
void EffectV2SceneObjectSetActive::Show(bool set) {
    for (const Ref<SceneObject>& object : EffectSceneObjects1)
        if (object) object->SetActive(set);
    // Comes second, so an object that is in both lists ends up in the state given here.
    for (const Ref<SceneObject>& object : EffectSceneObjectsDefault)
        if (object) object->SetActive(!set);
}

void EffectV2SceneObjectSetEnabled::Describe(Fields<EffectV2SceneObjectSetEnabled>& fields) {
    fields.Base<SingleEffectV2>();
    fields("Behaviours", &EffectV2SceneObjectSetEnabled::Behaviours);
    fields("EnabledOnDisabled", &EffectV2SceneObjectSetEnabled::EnabledOnDisabled);
}
void EffectV2SceneObjectSetEnabled::Show(bool set) {
    // True if exactly one of the two is true. With EnabledOnDisabled, setting the effect yields
    // true != true, so the behaviours are off while it is set and on otherwise.
    const bool enabled = set != EnabledOnDisabled;
    // The change happens one frame later. The function holds its own copies of the list and the
    // flag and doesn't access this effect, which may be gone by then.
    UIContext()->ThreadingManager()->ExecuteOnMainThreadNextFrame(Fn([behaviours = Behaviours, enabled] {
        for (const Ref<platform::Component>& behaviour : behaviours)
            if (behaviour) behaviour->SetEnabled(enabled);
    }));
}

void EffectV2ImageSwap::Describe(Fields<EffectV2ImageSwap>& fields) {
    fields.Base<SingleEffectV2>();
    fields("EffectImages1", &EffectV2ImageSwap::EffectImages1);
    fields("EffectImagesDefault", &EffectV2ImageSwap::EffectImagesDefault);
}
void EffectV2ImageSwap::Show(bool set) {
    // The objects themselves stay active; only their images turn transparent.
    for (const Ref<ImageReplacementV2>& image : EffectImages1)
        if (image) image->SetTransparent(!set);
    for (const Ref<ImageReplacementV2>& image : EffectImagesDefault)
        if (image) image->SetTransparent(set);
}

void EffectV2ImageColor::Describe(Fields<EffectV2ImageColor>& fields) {
    fields.Base<SingleEffectV2>();
    fields("EffectImage", &EffectV2ImageColor::EffectImage);
    fields("ColorOverwriteEffectType1", &EffectV2ImageColor::ColorOverwriteEffectType1);
}
void EffectV2ImageColor::Show(bool set) {
    if (!EffectImage) return;
    ImageStyleV2Overwrites& overwrites = EffectImage->Overwrites;
    if (set) {
        // Saved at the first set only, and kept from then on. Each unset returns to this color,
        // even if other code has changed the overwrites in the meantime. Both forms of the color
        // are saved, since they are restored together.
        if (!colorNoEffect_) colorNoEffect_ = {overwrites.Color, overwrites.NativeColor};
        overwrites.SetColor(ColorOverwriteEffectType1);
    } else if (colorNoEffect_) {
        overwrites.Color = colorNoEffect_->Named;
        overwrites.NativeColor = colorNoEffect_->Native;
    }
    EffectImage->ReapplyOverwrites();
}

void EffectV2TextColor::Describe(Fields<EffectV2TextColor>& fields) {
    fields.Base<SingleEffectV2>();
    fields("EffectText", &EffectV2TextColor::EffectText);
    fields("ColorOverwriteEffectType1", &EffectV2TextColor::ColorOverwriteEffectType1);
}
void EffectV2TextColor::Show(bool set) {
    if (!EffectText) return;
    std::optional<ColorsV2>& color = EffectText->Overwrites.Color;
    if (set) {
        // As with images, only the first set saves the color; a repeated one would otherwise store
        // the effect's color as the normal one.
        if (!colorNoEffect_) colorNoEffect_ = color;
        color = ColorOverwriteEffectType1;
    } else if (colorNoEffect_) {
        color = *colorNoEffect_;
    }
    EffectText->ReapplyOverwrites();
}

void EffectV2ImageGradient::Describe(Fields<EffectV2ImageGradient>& fields) {
    fields.Base<SingleEffectV2>();
    fields("EffectImage", &EffectV2ImageGradient::EffectImage);
    fields("GradientOverwriteEffectType1", &EffectV2ImageGradient::GradientOverwriteEffectType1);
}
void EffectV2ImageGradient::Show(bool set) {
    // An empty optional stands for no overwrite, so the original needn't be saved here. The same
    // goes for the materials below.
    if (EffectImage) EffectImage->SetGradient(set ? std::optional(GradientOverwriteEffectType1) : std::nullopt);
}

void EffectV2ImageMaterial::Describe(Fields<EffectV2ImageMaterial>& fields) {
    fields.Base<SingleEffectV2>();
    fields("EffectImages1", &EffectV2ImageMaterial::EffectImages1);
    fields("MaterialEffectType1", &EffectV2ImageMaterial::MaterialEffectType1);
}
void EffectV2ImageMaterial::Show(bool set) {
    for (const Ref<ImageReplacementV2>& image : EffectImages1)
        if (image) image->SetMaterial(set ? std::optional(MaterialEffectType1) : std::nullopt);
}

void EffectV2AllNativeImageMaterialsForTemplatesV2::Describe(
    Fields<EffectV2AllNativeImageMaterialsForTemplatesV2>& fields) {
    fields.Base<SingleEffectV2>();
    fields("TemplateInflater", &EffectV2AllNativeImageMaterialsForTemplatesV2::TemplateInflater);
    fields("MaterialEffectType1", &EffectV2AllNativeImageMaterialsForTemplatesV2::MaterialEffectType1);
}
void EffectV2AllNativeImageMaterialsForTemplatesV2::AwakeInternal() {
    EffectV2Base::AwakeInternal();
    // The images come from a template that may be inflated after the effect was set, so the effect
    // has itself notified through OnInflated.
    if (TemplateInflater) TemplateInflater->RegisterCallback(*this);
}
void EffectV2AllNativeImageMaterialsForTemplatesV2::DestroyInternal() {
    // Otherwise the inflater would keep a reference to a destroyed effect.
    if (TemplateInflater) TemplateInflater->UnregisterCallback(*this);
}
void EffectV2AllNativeImageMaterialsForTemplatesV2::OnInflated() {
    // What was saved belongs to the images from before, so it is dropped without being restored.
    // The list must also be empty for Show to apply the material to the new images.
    materialsNoEffect_.clear();
    if (CurrentEffect()) Show(true);
}
void EffectV2AllNativeImageMaterialsForTemplatesV2::Show(bool set) {
    if (!set) {
        // Empties the list while restoring, which marks the materials as normal again. Images that
        // no longer exist are skipped.
        for (const auto& [graphic, material] : std::exchange(materialsNoEffect_, {}))
            if (graphic) graphic->SetOwnMaterial(material);
        return;
    }
    // A filled list means that the material is already applied. Saving again would store the
    // effect's material as the original.
    if (!TemplateInflater || !materialsNoEffect_.empty()) return;
    const Ref<platform::Material> material = UIContext()->UIManager()->GetMaterialV2(MaterialEffectType1);
    for (platform::Image* const image : TemplateInflater->Owner().GetAllInChildren<platform::Image>()) {
        materialsNoEffect_.push_back({image, image->OwnMaterial()});
        image->SetOwnMaterial(material);
    }
}

void EffectV2RectTransformScale::Describe(Fields<EffectV2RectTransformScale>& fields) {
    fields.Base<SingleEffectV2>();
    fields("EffectRT", &EffectV2RectTransformScale::EffectRT);
    fields("ScaleOverwriteEffectType1", &EffectV2RectTransformScale::ScaleOverwriteEffectType1);
}
void EffectV2RectTransformScale::Show(bool set) {
    if (!EffectRT) return;
    // An object with scale 0.8 and an overwrite of 1 goes to 1, and back to 0.8 on unset. Before
    // the first set nothing is saved, so an unset leaves the scale alone.
    if (set && !scaleNoEffect_) scaleNoEffect_ = EffectRT->LocalScale();
    if (scaleNoEffect_) EffectRT->SetLocalScale(set ? ScaleOverwriteEffectType1 : *scaleNoEffect_);
}

void EffectV2List::Describe(Fields<EffectV2List>& fields) {
    fields.Base<EffectV2Base>();
    fields("Effects", &EffectV2List::Effects);
}
bool EffectV2List::SetEffectInternal(EffectTypesV2 type) {
    bool taken = false;
    // Doesn't stop at the first effect that accepts, because several may be meant for the same
    // type. The list counts as set if at least one of them took it.
    for (const Ref<EffectV2Base>& effect : Effects)
        if (effect && effect->SetEffect(type)) taken = true;
    return taken;
}
void EffectV2List::UnsetEffectInternal() {
    // Goes through all effects and not just those for the current type, because one that was set
    // for an earlier type may still be set.
    for (const Ref<EffectV2Base>& effect : Effects)
        if (effect) effect->UnsetEffect();
}

} // namespace kt7
