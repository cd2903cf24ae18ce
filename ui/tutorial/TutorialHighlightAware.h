#pragma once

#include "contracts/screen/TutorialTypes.h"
#include "core/components/ComponentExtensionBase.h"

#include <vector>

namespace kt7 {

class ITutorialManager;

// Shows a glowing dot on a control that leads to something new, until the player has been there. Created by the key
// "mark" of templates.
class TutorialHighlightAware final : public ComponentExtensionBase {
public:
    std::vector<TutorialHighlightTypes> HighlightTypes; // the dot is shown for any of them
    platform::Ref<platform::SceneObject> MarkedNode;    // null: the component's own object

    void OnFrame() override;
    static void Describe(platform::Fields<TutorialHighlightAware>& fields);

private:
    platform::SceneObject& Marked() const;

    platform::Ref<platform::SceneObject> dot_; // made when it is first needed
};

// If the mark is shown, finishes it and enables the step `next`. Call it when the player has opened the place to which
// the mark leads.
void FindWhatIsNew(ITutorialManager* tutorial, TutorialHighlightTypes mark, TutorialTypes next);

} // namespace kt7
