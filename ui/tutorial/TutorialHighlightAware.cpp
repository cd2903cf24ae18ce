/*
 * Keeps a dot on a control in line with the marks of the tutorial manager. The state is asked for
 * again in each frame, so a mark that is finished elsewhere takes its dot away without any notice
 * to the component.
 */
#include "ui/tutorial/TutorialHighlightAware.h"

#include "contracts/screen/ITutorialManager.h"
#include "platform/content/ComponentFields.h"
#include "platform/scene/World.h"
#include "ui/huds/HudControl.h"
#include "ui/widgets/controls/ToggleReplacementV2.h"

#include <algorithm>

namespace kt7 {

void TutorialHighlightAware::Describe(platform::Fields<TutorialHighlightAware>& fields) {
    fields("HighlightTypes", &TutorialHighlightAware::HighlightTypes);
    fields("MarkedNode", &TutorialHighlightAware::MarkedNode).Optional();
}

// Without a UI context or manager the mark counts as not shown. The dot is switched off, not
// destroyed, and serves again if a mark comes back.
void TutorialHighlightAware::OnFrame() {
    ITutorialManager* const tutorial = UIContext() ? UIContext()->TutorialManager() : nullptr;
    const bool isShown = tutorial && std::ranges::any_of(HighlightTypes, [tutorial](TutorialHighlightTypes type) {
                             return tutorial->IsHighlightShown(type);
                         });
    if (isShown && !dot_)
        if (const auto* const tree = platform::World::Now().Content().Load<platform::SceneObject>("ui/tutorial/NewDot"))
            dot_ = &platform::Instantiate(*tree, &Marked().Transform());
    if (dot_ && dot_->Active() != isShown) dot_->SetActive(isShown);
}

platform::SceneObject& TutorialHighlightAware::Marked() const {
    if (MarkedNode) return *MarkedNode;
    // A HudToggle also contains its name, which is wider: put the dot on the toggle itself.
    const auto* const control = Owner().Get<HudToggle>();
    return control ? control->Toggle->Owner() : Owner();
}

// As the mark is finished first, a second call returns at once and doesn't enable the step again.
void FindWhatIsNew(ITutorialManager* tutorial, TutorialHighlightTypes mark, TutorialTypes next) {
    if (!tutorial || !tutorial->IsHighlightShown(mark)) return;
    tutorial->FinishHighlight(mark);
    tutorial->EnableTutorial(next);
}

} // namespace kt7
