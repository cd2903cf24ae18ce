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

// What a step of the tutorial points at and the player may tap then. A view's key "step" makes one; it comes and goes
// with its node.
class TutorialUIProvider final : public ComponentExtensionBaseNoInjection {
public:
    TutorialTypes TutorialType = TutorialTypes::None;
    platform::Ref<platform::RectTransform> StepTarget; // none: its own node

    platform::RectTransform& Target() const;
    // For cards, whenever they show another thing: they are the target only while the step wants that kind.
    void SetKind(const Identifier& kind) { kind_ = kind; }
    const Identifier& Kind() const { return kind_; }
    static void SetKindOf(const platform::SceneObject& card, const Identifier& kind); // all of a card's

    static void Describe(platform::Fields<TutorialUIProvider>& fields);

protected:
    void EnableInternal(bool started) override;
    void DisableInternal() override;

private:
    Identifier kind_;
};

// All targets that are on the screen, the oldest first.
struct TutorialTargets {
    explicit TutorialTargets(platform::World&) {}
    static TutorialTargets& Now();

    std::vector<platform::Ref<TutorialUIProvider>> All;
};

// Whether a control is there already: one of its steps is explained, or it has none and nothing is held back.
bool IsExplained(const platform::SceneObject& control, ITutorialManager& tutorial);

} // namespace kt7
