#include "core/components/ComponentExtensionBase.h"

#include "core/callbacks/Guard.h"
#include "core/components/RootCanvas.h"
#include "core/threading/IThreadingManager.h"

namespace kt7 {

ComponentExtensionBaseAbstract::~ComponentExtensionBaseAbstract() = default;

void ComponentExtensionBaseAbstract::OnCreated() {
    ProvideUIContext();
    AwakeInternal();
}

IUIContext* ComponentExtensionBaseAbstract::UIContext() {
    ProvideUIContext();
    return uiContext_;
}

void ComponentExtensionBaseAbstract::ProvideUIContext() {
    if (uiContext_) return;
    const platform::Transform* parent = Transform().Parent();
    if (!parent) return;
    if (auto* root = parent->Owner().GetInParents<RootCanvas>()) uiContext_ = root->UIContext();
}

void ComponentExtensionBaseAbstract::StartInternal() {
    if (actionsOnStart_.empty()) return;
    IUIContext* context = UIContext();
    IThreadingManager* threading = context ? context->ThreadingManager() : nullptr;
    if (threading)
        threading->ExecuteOnMainThreadNextFrame(Bind<&ComponentExtensionBaseAbstract::RunActionsOnStart>(this));
    else
        RunActionsOnStart();
}

void ComponentExtensionBaseAbstract::ExecuteNowOrAfterStarted(Action<> action) {
    if (HasStarted() && actionsOnStart_.empty()) return action();
    actionsOnStart_.push_back(std::move(action));
    if (HasStarted()) RunActionsOnStart();
}

void ComponentExtensionBaseAbstract::RunActionsOnStart() {
    for (const Action<>& action : std::exchange(actionsOnStart_, {}))
        Guarded("an action that waited for a start", action);
}

} // namespace kt7
