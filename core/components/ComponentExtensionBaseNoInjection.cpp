#include "core/components/ComponentExtensionBaseNoInjection.h"

#include "core/engine/AppQuitting.h"

#include <utility>

namespace kt7 {

ComponentExtensionBaseAbstractNoInjection::~ComponentExtensionBaseAbstractNoInjection() = default;

void ComponentExtensionBaseAbstractNoInjection::OnCreated() { AwakeInternal(); }

void ComponentExtensionBaseAbstractNoInjection::OnStart() {
    started_ = true;
    StartInternal();
}

void ComponentExtensionBaseAbstractNoInjection::OnEnabled() { EnableInternal(started_); }
void ComponentExtensionBaseAbstractNoInjection::OnDisabled() { DisableInternal(); }

void ComponentExtensionBaseAbstractNoInjection::OnAppQuit() {
    AppQuitting::Set(true);
    DestroyOnce();
}

void ComponentExtensionBaseAbstractNoInjection::OnDestroyed() { DestroyOnce(); }

void ComponentExtensionBaseAbstractNoInjection::DestroyOnce() {
    if (!std::exchange(destroyCalled_, true)) DestroyInternal();
}

} // namespace kt7
