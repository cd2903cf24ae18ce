#pragma once

#include "core/components/ComponentExtensionBase.h"
#include "platform/base/NamedEnum.h"

#include <cstdint>
#include <optional>

namespace kt7 {

// Why an effect is set: a slider has a special value, a toggle is on, a control is highlighted; Default for all others.
PLATFORM_ENUM(EffectTypesV2, int32_t, SliderEffect, ToggleEffect, Default, HighlightEffect)

// Changes the looks of UI objects while it is set. The template says what the effect changes.
class EffectV2Base : public ComponentExtensionBase {
public:
    ~EffectV2Base() override;

    bool AutoDefaultOnAwake = false; // applies the look without the effect when it awakes

    std::optional<EffectTypesV2> CurrentEffect() const { return currentEffect_; }
    // Sets the effect if it is meant for this type, and returns whether it is.
    bool SetEffect(EffectTypesV2 type);
    // Restores the normal looks. Does nothing if no effect is set.
    void UnsetEffect();

    void SetOrUnset(bool set, EffectTypesV2 type = EffectTypesV2::Default) {
        set ? void(SetEffect(type)) : UnsetEffect();
    }

    static void Describe(platform::Fields<EffectV2Base>& fields);

protected:
    void AwakeInternal() override;
    // Changes the looks if the effect is meant for this type, and returns whether it is.
    virtual bool SetEffectInternal(EffectTypesV2 type) = 0;

    virtual void UnsetEffectInternal() = 0;

    std::optional<EffectTypesV2> currentEffect_;
};

} // namespace kt7
