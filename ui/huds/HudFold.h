#pragma once

#include "core/components/ComponentExtensionBase.h"
#include "platform/scene/Ref.h"

#include <memory>

namespace kt7 {

class HudToggle;
class IToggleEncapsulationV2Callbacks;

// A toggle that unfolds further controls beside it.
class HudFold final : public ComponentExtensionBase {
public:
    platform::Ref<HudToggle> ToggleMore;
    platform::Ref<platform::SceneObject> Folded;

    // Folds the controls at the first call, and if the HUD was hidden since the last one. Else leaves them as they are.
    void Reconfigure();
    void SetShown(bool shown);
    bool IsOpen() const { return Folded->Active(); }

    void OnFrame() override;
    static void Describe(platform::Fields<HudFold>& fields);

protected:
    void DisableInternal() override;

private:
    void OnToggled(bool open);

    std::shared_ptr<IToggleEncapsulationV2Callbacks> logic_;
    bool wasHudHidden_ = false;
};

} // namespace kt7
