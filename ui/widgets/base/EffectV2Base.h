#pragma once

#include "core/components/ComponentExtensionBase.h"
#include "platform/base/NamedEnum.h"

#include <cstdint>
#include <optional>

namespace kt7 {

// Who asks for a look: a slider with a special value, a toggle that is on, anybody who switches a look on and off, a
// highlighted control.
PLATFORM_ENUM(EffectTypesV2, int32_t, SliderEffect, ToggleEffect, Default, HighlightEffect)

// A look that can be switched on and off. Each kind takes the type that it was authored for; what it changes comes from
// the template.
class EffectV2Base : public ComponentExtensionBase {
public:
    ~EffectV2Base() override;

    bool AutoDefaultOnAwake = false; // shows the look without the effect when it wakes

    std::optional<EffectTypesV2> CurrentEffect() const { return currentEffect_; }
    // Whether the effect is shown now.
    bool SetEffect(EffectTypesV2 type);
    // Does nothing to an effect that isn't set.
    void UnsetEffect();
    void SetOrUnset(bool set, EffectTypesV2 type = EffectTypesV2::Default) {
        set ? void(SetEffect(type)) : UnsetEffect();
    }

    static void Describe(platform::Fields<EffectV2Base>& fields);

protected:
    void AwakeInternal() override;
    // Whether it is the effect's own type. Kinds that show the plain look for a foreign one forget what was set.
    virtual bool SetEffectInternal(EffectTypesV2 type) = 0;
    virtual void UnsetEffectInternal() = 0;

    std::optional<EffectTypesV2> currentEffect_;
};

} // namespace kt7
