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

// A small bar over each creature: how fed, happy or grown it is. One that is there goes on to the next creature.
class CreatureMarkers final : public ComponentExtensionBase {
public:
    using Creatures = std::vector<std::shared_ptr<Creature>>;
    using Specification = Func<std::shared_ptr<ProgressIndicatorV2ISpecification>, Creature&>;

    platform::Ref<platform::SceneObject> Marker; // is copied for each

    // What the bars show is asked once for each creature.
    void Show(const Creatures& creatures, const Specification& specification);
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
    };

    std::vector<Shown> shown_;
};

} // namespace kt7
