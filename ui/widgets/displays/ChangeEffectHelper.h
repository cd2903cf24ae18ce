#pragma once

#include "core/components/ComponentExtensionBase.h"
#include "core/values/BigInt.h"
#include "platform/ui/RectTransform.h"
#include "platform/ui/Tween.h"

#include <cstdint>
#include <optional>
#include <vector>

namespace kt7 {

// Shows by how much an amount has changed, in a label that rises beside it.
class ChangeEffectHelper final : public ComponentExtensionBase {
public:
    platform::Ref<platform::RectTransform> EffectParentRT; // parent of the labels; null: the component's own object
    platform::Ref<platform::SceneObject> EffectTemplate;   // must have a TextReplacementV2

    // Shows by how much the amount has changed since the last call. Quick successive changes are shown as one sum. The
    // first amount isn't shown as a change.
    void OnChanged(const BigInt& amount);
    void Forget(); // treats the next amount as the first one

    void OnLateFrame() override;
    static void Describe(platform::Fields<ChangeEffectHelper>& fields);

protected:
    void StartInternal() override;
    void DisableInternal() override;

private:
    void ShowEffect(int32_t change);
    platform::SceneObject& GetNewOrPooledEffect();
    void PoolEffect(platform::SceneObject& label);

    int32_t change_ = 0; // since the last label
    std::optional<BigInt> lastKnownAmount_;
    std::vector<platform::Ref<platform::SceneObject>> pooledEffects_;
    std::vector<platform::Ref<platform::Tween>> running_;
    double lastShown_ = 0;
};

} // namespace kt7
