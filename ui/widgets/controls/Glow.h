#pragma once

#include "platform/scene/Ref.h"
#include "platform/ui/RectTransform.h"

#include <optional>
#include <vector>

namespace platform {
class World;
}

namespace kt7 {

class EffectV2Base;

// Shows the golden edges of highlighted controls. While the tutorial shows a step, only the controls that this step
// points to have them.
class Glow {
public:
    using Places = std::vector<platform::Ref<platform::RectTransform>>;

    explicit Glow(platform::World&) {}
    static Glow& Now();

    void Set(const platform::Ref<EffectV2Base>& edge, bool glows);
    void ShowOnlyAt(const std::optional<Places>& places); // none: all highlighted controls glow

private:
    void Show(EffectV2Base& edge) const;

    std::vector<platform::Ref<EffectV2Base>> wanted_;
    std::optional<Places> places_;
};

} // namespace kt7
