#pragma once

#include "contracts/screen/TutorialTypes.h"
#include "core/components/ComponentExtensionBaseNoInjection.h"
#include "core/identifiers/Identifier.h"
#include "platform/scene/Ref.h"
#include "platform/ui/RectTransform.h"

#include <vector>

namespace platform {
class World;
}

namespace kt7 {

class ITutorialManager;

// Makes its object the target of a tutorial step: the step points at it, and the player may tap it. Created by the key
// "step" of templates.
class TutorialUIProvider final : public ComponentExtensionBaseNoInjection {
public:
    TutorialTypes TutorialType = TutorialTypes::None;
    platform::Ref<platform::RectTransform> StepTarget; // null: the component's own object

    platform::RectTransform& Target() const;
    // Sets the kind that a card shows now. If the step asks for a certain kind, only cards of that kind are targets.
    void SetKind(const Identifier& kind) { kind_ = kind; }
    const Identifier& Kind() const { return kind_; }
    static void SetKindOf(const platform::SceneObject& card, const Identifier& kind); // for all targets in a card

    static void Describe(platform::Fields<TutorialUIProvider>& fields);

protected:
    void EnableInternal(bool started) override;
    void DisableInternal() override;

private:
    Identifier kind_;
};

// The targets whose objects are active, in the order in which they were activated.
struct TutorialTargets {
    explicit TutorialTargets(platform::World&) {}
    static TutorialTargets& Now();

    std::vector<platform::Ref<TutorialUIProvider>> All;
};

// Returns whether a control may be shown yet. Many are hidden until the tutorial has explained them.
bool IsExplained(const platform::SceneObject& control, ITutorialManager& tutorial);

} // namespace kt7
