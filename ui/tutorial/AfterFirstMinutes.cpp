/*
 * On each frame, hides its object and lets touches pass through it until TutorialTypes::None
 * counts as explained, using a CanvasGroup added only when there is something to hide; without a
 * tutorial manager the object stays visible.
 */
#include "ui/tutorial/AfterFirstMinutes.h"

#include "contracts/screen/ITutorialManager.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/Canvas.h"

namespace kt7 {

void AfterFirstMinutes::OnFrame() {
    ITutorialManager* const tutorial = UIContext() ? UIContext()->TutorialManager() : nullptr;
    const bool isThere = !tutorial || tutorial->IsExplained(TutorialTypes::None);
    auto* group = Owner().Get<platform::CanvasGroup>();
    if (!group && isThere) return;
    if (!group) group = &Owner().Add<platform::CanvasGroup>();
    group->SetAlpha(isThere ? 1 : 0);
    group->SetBlocksRaycasts(isThere);
}

} // namespace kt7
