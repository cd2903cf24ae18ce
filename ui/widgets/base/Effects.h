/*
 * Declares the visual changes that a widget shows while an effect type is set on it and drops
 * again afterwards. SingleEffectV2 turns setting and unsetting into calls of Show with a flag, so
 * a derived class needs just its targets, the values for the effect and, in some cases, the values
 * to bring back. EffectV2List stands beside it and spreads the same two calls over several
 * effects. In the derived classes, public fields are settings and private ones hold what was
 * remembered at run time.
 */
#pragma once

#include "contracts/widgets/StylesV2.h"
#include "core/enums/ColorsV2.h"
#include "core/enums/GradientStylesV2.h"
#include "platform/drawing/Material.h"
#include "platform/maths/Color.h"
#include "platform/ui/Graphic.h"
#include "ui/widgets/base/EffectV2Base.h"
#include "ui/widgets/style/TemplateV2Inflater.h"

#include <vector>

// The kinds of effects. A widget may replace its control at any time, so effects look the control up for each change.
// Templates use only three kinds so far: SceneObjectSetActive, TextColor and ImageGradient.
namespace kt7 {

class ImageReplacementV2;
class TextReplacementV2;

// An effect that reacts only to `EffectType1`. With `plainOnForeign`, SetEffect with another type removes the effect.
class SingleEffectV2 : public EffectV2Base {
public:
    // Left at Default, the effect reacts to StateTransitionHandlerEffect::SetDisabled, which sets
    // exactly that type. With another value here, the same call counts as a foreign type.
    EffectTypesV2 EffectType1 = EffectTypesV2::Default;

    static void Describe(platform::Fields<SingleEffectV2>& fields);

protected:
    explicit SingleEffectV2(bool plainOnForeign) : plainOnForeign_(plainOnForeign) {}

    bool SetEffectInternal(EffectTypesV2 type) final;
    // Final, like SetEffectInternal, so a derived class can't change the choice by type and has to
    // put its whole change into Show.
    void UnsetEffectInternal() final { Show(false); }
    virtual void Show(bool set) = 0;

private:
    // Fixed by the derived class's constructor: true for the effects on scene objects and
    // components and for the image swap, false for those on colours, gradients, materials and
    // scale.
    const bool plainOnForeign_;
};

class EffectV2SceneObjectFadeViaCanvasGroup final : public SingleEffectV2 {
public:
    EffectV2SceneObjectFadeViaCanvasGroup() : SingleEffectV2(true) {}
    std::vector<platform::Ref<platform::SceneObject>> EffectSceneObjects1, EffectSceneObjectsDefault;
    static void Describe(platform::Fields<EffectV2SceneObjectFadeViaCanvasGroup>& fields);

protected:
    void Show(bool set) override;
};

class EffectV2SceneObjectSetActive final : public SingleEffectV2 {
public:
    EffectV2SceneObjectSetActive() : SingleEffectV2(true) {}
    std::vector<platform::Ref<platform::SceneObject>> EffectSceneObjects1, EffectSceneObjectsDefault;
    static void Describe(platform::Fields<EffectV2SceneObjectSetActive>& fields);

protected:
    void Show(bool set) override;
};

// Enables or disables components, in the next frame.
class EffectV2SceneObjectSetEnabled final : public SingleEffectV2 {
public:
    EffectV2SceneObjectSetEnabled() : SingleEffectV2(true) {}
    std::vector<platform::Ref<platform::Component>> Behaviours;
    // Don't confuse it with the field of the same name in StateTransitionHandlerSetEnabled, which
    // is the state for a disabled control, not for a missing effect.
    bool EnabledOnDisabled = false; // whether the components are enabled without the effect
    static void Describe(platform::Fields<EffectV2SceneObjectSetEnabled>& fields);

protected:
    void Show(bool set) override;
};

class EffectV2ImageSwap final : public SingleEffectV2 {
public:
    EffectV2ImageSwap() : SingleEffectV2(true) {}
    std::vector<platform::Ref<ImageReplacementV2>> EffectImages1, EffectImagesDefault;
    static void Describe(platform::Fields<EffectV2ImageSwap>& fields);

protected:
    void Show(bool set) override;
};

class EffectV2ImageColor final : public SingleEffectV2 {
public:
    EffectV2ImageColor() : SingleEffectV2(false) {}
    // Refers to the placeholder, not to the image made by it: a change of style destroys that
    // image, while the placeholder stays and styles the next one.
    platform::Ref<ImageReplacementV2> EffectImage;
    ColorsV2 ColorOverwriteEffectType1 = ColorsV2::Black;
    static void Describe(platform::Fields<EffectV2ImageColor>& fields);

protected:
    void Show(bool set) override;

private:
    // Mirrors the two colour fields of ImageStyleV2Overwrites. Both can be empty, which stands for
    // an image without a colour overwrite, whose tint comes from its template.
    struct Colors {
        std::optional<ColorsV2> Named;
        std::optional<platform::Color32> Native;
    };
    // Empty means that nothing is remembered, which differs from remembered Colors with two empty
    // fields.
    std::optional<Colors> colorNoEffect_;
};

class EffectV2TextColor final : public SingleEffectV2 {
public:
    EffectV2TextColor() : SingleEffectV2(false) {}
    platform::Ref<TextReplacementV2> EffectText;
    ColorsV2 ColorOverwriteEffectType1 = ColorsV2::Black;
    static void Describe(platform::Fields<EffectV2TextColor>& fields);

protected:
    void Show(bool set) override;

private:
    // The outer optional tells whether something is remembered, the inner one whether that was a
    // named colour. Assigning std::nullopt clears the outer one.
    std::optional<std::optional<ColorsV2>> colorNoEffect_;
};

class EffectV2ImageGradient final : public SingleEffectV2 {
public:
    EffectV2ImageGradient() : SingleEffectV2(false) {}
    // No earlier gradient is stored in this class. ImageReplacementV2 keeps an effect's gradient
    // apart from its overwrites, so SetGradient with an empty optional is enough to return to
    // them.
    platform::Ref<ImageReplacementV2> EffectImage;
    GradientStylesV2 GradientOverwriteEffectType1 = GradientStylesV2::None;
    static void Describe(platform::Fields<EffectV2ImageGradient>& fields);

protected:
    void Show(bool set) override;
};

// A graphic, and the material that it had before the effect.
struct RememberedMaterial {
    // Stored in pairs because the graphics under one effect can have had different materials.
    platform::Ref<platform::Graphic> Graphic;
    platform::Ref<platform::Material> Material;
};

class EffectV2ImageMaterial final : public SingleEffectV2 {
public:
    EffectV2ImageMaterial() : SingleEffectV2(false) {}
    std::vector<platform::Ref<ImageReplacementV2>> EffectImages1;
    MaterialsV2 MaterialEffectType1 = MaterialsV2::None;
    static void Describe(platform::Fields<EffectV2ImageMaterial>& fields);

protected:
    void Show(bool set) override;

private:
    std::vector<RememberedMaterial> materialsNoEffect_;
};

// Changes the material of all images in the picture that a TemplateV2Inflater shows.
class EffectV2AllNativeImageMaterialsForTemplatesV2 final : public SingleEffectV2, public TemplateV2InflaterICallback {
public:
    EffectV2AllNativeImageMaterialsForTemplatesV2() : SingleEffectV2(false) {}
    platform::Ref<kt7::TemplateV2Inflater> TemplateInflater;
    MaterialsV2 MaterialEffectType1 = MaterialsV2::None;

    // The inflater can show its picture later than the effect is set, so this class needs a
    // callback besides Show.
    void OnInflated() override;
    static void Describe(platform::Fields<EffectV2AllNativeImageMaterialsForTemplatesV2>& fields);

protected:
    void AwakeInternal() override;
    void DestroyInternal() override;
    void Show(bool set) override;

private:
    std::vector<RememberedMaterial> materialsNoEffect_;
};

class EffectV2RectTransformScale final : public SingleEffectV2 {
public:
    EffectV2RectTransformScale() : SingleEffectV2(false) {}
    platform::Ref<platform::RectTransform> EffectRT;
    platform::Vector3 ScaleOverwriteEffectType1{1, 1, 1};
    static void Describe(platform::Fields<EffectV2RectTransformScale>& fields);

protected:
    void Show(bool set) override;

private:
    // An optional, because no scale value, not even 1 or 0, could mark that nothing is remembered.
    std::optional<platform::Vector3> scaleNoEffect_;
};

// Passes SetEffect and UnsetEffect on to all `Effects`.
class EffectV2List final : public EffectV2Base {
public:
    // Can contain further lists, as EffectV2List is an EffectV2Base, too.
    std::vector<platform::Ref<EffectV2Base>> Effects;
    static void Describe(platform::Fields<EffectV2List>& fields);

protected:
    // There is no choice by type at this level: each member decides for itself whether the type
    // concerns it.
    bool SetEffectInternal(EffectTypesV2 type) override;
    void UnsetEffectInternal() override;
};

} // namespace kt7
