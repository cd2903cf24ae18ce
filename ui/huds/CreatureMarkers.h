#pragma once

#include "core/callbacks/Action.h"
#include "core/components/ComponentExtensionBase.h"
#include "platform/scene/Ref.h"

#include <memory>
#include <vector>

namespace platform {
class RectTransform;
}

namespace kt7 {

class Creature;
class ProgressIndicatorV2;
class ProgressIndicatorV2ISpecification;

// Shows small progress bars above creatures, for example how fed, happy or grown they are.
class CreatureMarkers final : public ComponentExtensionBase {
public:
    using Creatures = std::vector<std::shared_ptr<Creature>>;
    using Specification = Func<std::shared_ptr<ProgressIndicatorV2ISpecification>, Creature&>;
    using Wants = Func<bool, Creature&>;

    platform::Ref<platform::SceneObject> Marker; // the template of a bar

    // `specification` returns what a creature's bar shows. The bar is visible while `wants` returns true.
    void Show(const Creatures& creatures, const Specification& specification, const Wants& wants);
    void Clear();

    void OnFrame() override;
    static void Describe(platform::Fields<CreatureMarkers>& fields);

protected:
    void DestroyInternal() override { Clear(); }

private:
    struct Shown {
        std::shared_ptr<Creature> Of;
        platform::Ref<ProgressIndicatorV2> View;
        platform::Ref<platform::RectTransform> Place;
        bool Wants = false;
    };

    std::vector<Shown> shown_;
    Wants wants_;
    size_t next_ = 0; // counts frames: in each one, wants_ is called for a single creature
};

} // namespace kt7
