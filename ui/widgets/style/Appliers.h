#pragma once

#include "contracts/widgets/StylesV2.h"
#include "core/components/ComponentExtensionBase.h"
#include "core/enums/ColorsV2.h"
#include "core/enums/GradientStylesV2.h"
#include "platform/maths/Vector.h"

// Components that style their object when they are created, and then destroy themselves.
namespace kt7 {

class ApplierBase : public ComponentExtensionBase {
protected:
    void AwakeInternal() final;
    virtual void Apply() = 0;
};

// No template uses it so far.
class ColorV2ApplierToGraphic final : public ApplierBase {
public:
    ColorsV2 Color = ColorsV2::Black;
    static void Describe(platform::Fields<ColorV2ApplierToGraphic>& fields);

protected:
    void Apply() override;
};

// No template uses it so far.
class ColorV2ApplierInputFieldSelectionColor final : public ApplierBase {
public:
    ColorsV2 Color = ColorsV2::Black;
    static void Describe(platform::Fields<ColorV2ApplierInputFieldSelectionColor>& fields);

protected:
    void Apply() override;
};

// No template uses it so far.
class ShadowApplierToRawImage final : public ApplierBase {
public:
    ColorsV2 Color = ColorsV2::Black;
    platform::Vector2 EffectDistance{1, 1};
    static void Describe(platform::Fields<ShadowApplierToRawImage>& fields);

protected:
    void Apply() override;
};

// No template uses it so far.
class GradientV2ApplierToGraphic final : public ApplierBase {
public:
    GradientStylesV2 Gradient = GradientStylesV2::None;
    static void Describe(platform::Fields<GradientV2ApplierToGraphic>& fields);

protected:
    void Apply() override;
};

class MaterialV2ApplierToGraphic final : public ApplierBase {
public:
    MaterialsV2 Material = MaterialsV2::None;
    static void Describe(platform::Fields<MaterialV2ApplierToGraphic>& fields);

protected:
    void Apply() override;
};

} // namespace kt7
