/*
 * Folds and unfolds a group of HUD controls through one toggle. Its state object is created by the
 * first Reconfigure and kept afterwards, and both a change of that state and each Reconfigure end
 * in OnToggled, which sets what is visible and how the toggle looks.
 */
#include "ui/huds/HudFold.h"

#include "contracts/widgets/ToggleEncapsulationV2Callbacks.h"
#include "core/ui/IUIContext.h"
#include "platform/content/ComponentFields.h"
#include "ui/huds/HudControl.h"

#include <utility>

namespace kt7 {

void HudFold::Describe(platform::Fields<HudFold>& fields) {
    fields("ToggleMore", &HudFold::ToggleMore);
    fields("Folded", &HudFold::Folded);
}

void HudFold::Reconfigure() {
    if (!logic_) {
        logic_ =
            std::make_shared<ToggleEncapsulationV2CallbacksSimple>(false, true, UIContext()->ObservableObjectContext());
        logic_->Listen(Bind<&HudFold::OnToggled>(this), false);
    }
    // The exchange clears the mark, so the controls fold once after the HUD was hidden and further
    // calls keep the state.
    if (std::exchange(wasHudHidden_, false)) logic_->SetAndReturnIfSet(false);
    OnToggled(logic_->Get());
}

void HudFold::DisableInternal() {
    if (Owner().Active()) wasHudHidden_ = true; // else only this control was hidden
}

void HudFold::SetShown(bool shown) { Owner().SetActive(shown); }

void HudFold::OnToggled(bool open) {
    Folded->SetActive(open);
    ToggleMore->Reconfigure(open ? IconTypesV2::Next : IconTypesV2::Previous, open ? "hud.less" : "hud.more", logic_);
}

void HudFold::OnFrame() {
    int calls = 0;
    // Only folded controls are counted, so an open fold passes 0.
    if (!IsOpen())
        for (const HudPressable* const control : Folded->GetAllInChildren<HudPressable>())
            calls += control->AsksForAttention();
    ToggleMore->ShowCount(calls);
}

} // namespace kt7
