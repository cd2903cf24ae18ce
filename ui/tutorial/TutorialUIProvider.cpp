/*
 * Keeps the shared list of tutorial targets up to date and answers questions about them. A
 * component appends itself to TutorialTargets when it is enabled and erases itself when disabled.
 * IsExplained looks at the steps on the control itself and asks the tutorial manager about their
 * types.
 */
#include "ui/tutorial/TutorialUIProvider.h"

#include "contracts/screen/ITutorialManager.h"
#include "platform/content/ComponentFields.h"
#include "platform/scene/World.h"

#include <algorithm>

namespace kt7 {

void TutorialUIProvider::Describe(platform::Fields<TutorialUIProvider>& fields) {
    fields("TutorialType", &TutorialUIProvider::TutorialType);
    fields("StepTarget", &TutorialUIProvider::StepTarget).Optional();
}

// Without a StepTarget the object must have a RectTransform, else the cast throws std::bad_cast.
platform::RectTransform& TutorialUIProvider::Target() const {
    return StepTarget ? *StepTarget : dynamic_cast<platform::RectTransform&>(Transform());
}

void TutorialUIProvider::SetKindOf(const platform::SceneObject& card, const Identifier& kind) {
    for (TutorialUIProvider* const target : card.GetAllInChildren<TutorialUIProvider>()) target->SetKind(kind);
}

void TutorialUIProvider::EnableInternal(bool) { TutorialTargets::Now().All.emplace_back(this); }
void TutorialUIProvider::DisableInternal() {
    std::erase(TutorialTargets::Now().All, platform::Ref<TutorialUIProvider>(this));
}

TutorialTargets& TutorialTargets::Now() { return platform::World::Now().Service<TutorialTargets>(); }

bool IsExplained(const platform::SceneObject& control, ITutorialManager& tutorial) {
    const std::vector<TutorialUIProvider*> steps = control.GetAll<TutorialUIProvider>();
    // A control without steps is looked up as None; with several steps, one that is explained is
    // enough.
    if (steps.empty()) return tutorial.IsExplained(TutorialTypes::None);
    return std::ranges::any_of(
        steps, [&tutorial](const TutorialUIProvider* step) { return tutorial.IsExplained(step->TutorialType); });
}

} // namespace kt7
