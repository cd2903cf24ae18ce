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

// The golden edges of controls that call the player. One thing calls at a time: while something is explained to him,
// only that glows, and all else again afterwards.
class Glow {
public:
    using Places = std::vector<platform::Ref<platform::RectTransform>>;

    explicit Glow(platform::World&) {}
    static Glow& Now();

    void Set(const platform::Ref<EffectV2Base>& edge, bool glows);
    void ShowOnlyAt(const std::optional<Places>& places); // none: everywhere

private:
    void Show(EffectV2Base& edge) const;

    std::vector<platform::Ref<EffectV2Base>> wanted_;
    std::optional<Places> places_;
};

} // namespace kt7
