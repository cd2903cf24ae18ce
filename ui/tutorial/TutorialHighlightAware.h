#pragma once

#include "contracts/screen/TutorialTypes.h"
#include "core/components/ComponentExtensionBase.h"

#include <vector>

namespace kt7 {

class ITutorialManager;

// A glowing dot on the way to something new, until the player has been there. A view's key "mark" makes one.
class TutorialHighlightAware final : public ComponentExtensionBase {
public:
    std::vector<TutorialHighlightTypes> HighlightTypes; // any of them
    platform::Ref<platform::SceneObject> MarkedNode;    // none: its own

    void OnFrame() override;
    static void Describe(platform::Fields<TutorialHighlightAware>& fields);

private:
    platform::SceneObject& Marked() const;

    platform::Ref<platform::SceneObject> dot_; // made when it is first needed
};

// The player is behind the marked door: its dots go out, and this step can come.
void FindWhatIsNew(ITutorialManager* tutorial, TutorialHighlightTypes mark, TutorialTypes next);

} // namespace kt7
