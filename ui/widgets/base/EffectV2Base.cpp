/*
 * Remembers which effect is set, so that setting it again or unsetting it twice doesn't reach the
 * subclass a second time.
 */
#include "ui/widgets/base/EffectV2Base.h"

#include "platform/content/ComponentFields.h"

#include <utility>

namespace kt7 {

EffectV2Base::~EffectV2Base() = default;

void EffectV2Base::Describe(platform::Fields<EffectV2Base>& fields) {
    fields("AutoDefaultOnAwake", &EffectV2Base::AutoDefaultOnAwake);
}

bool EffectV2Base::SetEffect(EffectTypesV2 type) {
    if (currentEffect_ == type) return true;
    if (!SetEffectInternal(type)) return false;
    currentEffect_ = type;
    return true;
}

void EffectV2Base::UnsetEffect() {
    // The effect is cleared before the call, so the subclass already sees none as current.
    if (std::exchange(currentEffect_, std::nullopt)) UnsetEffectInternal();
}

void EffectV2Base::AwakeInternal() {
    if (AutoDefaultOnAwake && !currentEffect_) UnsetEffectInternal();
}

} // namespace kt7
