/*
 * Shows a back button for as long as a visit lasts. StartInternal looks up the connection manager
 * once and ties the button to EndVisit; OnFrame then switches the button's object on or off to
 * match IsVisiting.
 */
#include "ui/huds/VisitExit.h"

#include "contracts/windows/IUIManager.h"
#include "core/managers/IInjectionManager.h"
#include "core/ui/IUIContext.h"
#include "game/connection/ConnectionFromGfxManager.h"
#include "platform/content/ComponentFields.h"
#include "platform/scene/SceneObject.h"
#include "ui/huds/HudControl.h"

namespace kt7 {

void VisitExit::Describe(platform::Fields<VisitExit>& fields) { fields("ButtonBack", &VisitExit::ButtonBack); }

void VisitExit::StartInternal() {
    ComponentExtensionBase::StartInternal();
    const auto* const managers = UIContext()->UIManager()->InjectionManager();
    auto* const logic = dynamic_cast<ConnectionFromGfxManager*>(managers->Get<IConnectionFromGfxManager>());
    // Leaves visits_ null, so OnFrame keeps the button hidden and its missing logic doesn't
    // matter.
    if (!logic) return;
    visits_ = &logic->UI();
    ButtonBack->Reconfigure(
        IconTypesV2::Back, {},
        ButtonEncapsulationV2Callbacks(Bind<&ConnectionFromGfxManagerUIImpl::EndVisit>(visits_), true),
        GradientStylesV2::BlueButton);
}

void VisitExit::OnFrame() { ButtonBack->Owner().SetActive(visits_ && visits_->IsVisiting()); }

} // namespace kt7
