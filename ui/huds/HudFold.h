#pragma once

#include "core/components/ComponentExtensionBase.h"
#include "platform/scene/Ref.h"

#include <memory>

namespace kt7 {

class HudToggle;
class IToggleEncapsulationV2Callbacks;

// A toggle that unfolds further controls beside it, in one row along the lower edge. Folded, it has a badge while one
// of them glows or counts.
class HudFold final : public ComponentExtensionBase {
public:
    platform::Ref<HudToggle> ToggleMore;
    platform::Ref<platform::SceneObject> Folded;

    // Folds them.
    void Reconfigure();
    void SetShown(bool shown);
    bool IsOpen() const { return Folded->Active(); }

    void OnFrame() override;
    static void Describe(platform::Fields<HudFold>& fields);

private:
    void OnToggled(bool open);

    std::shared_ptr<IToggleEncapsulationV2Callbacks> logic_;
};

} // namespace kt7
