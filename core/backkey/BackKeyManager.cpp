#include "core/backkey/BackKeyManager.h"

#include "core/callbacks/Action.h"
#include "core/managers/IInjectionManager.h"
#include "core/results/Failures.h"
#include "platform/input/Input.h"

namespace kt7 {

BackKeyManagerSettings::BackKeyManagerSettings(platform::InputActionAsset& inputActions) {
    platform::InputActionMap* const own = inputActions.FindMap("Own");
    backAction_ = own ? own->Find("Back") : nullptr;
    if (!backAction_) throw InvalidOperationException("the input actions have no back key");
    own->Enable();
    backAction_->Enable();
}

BackKeyManager::~BackKeyManager() = default;

void BackKeyManager::InjectionManagerSetCalledOnceOnly() {
    const auto* const settings = InjectionManager()->Get<IBackKeyManagerSettings>();
    platform::InputAction* const backAction = settings ? settings->BackAction() : nullptr;
    if (!backAction) return;
    const Action<> press = Bind<&BackKeyManager::OnKeyPressed>(this);
    backAction->Performed.Add([press](const platform::ActionInfo&) { press(); });
}

} // namespace kt7
