#pragma once

#include "core/engine/EngineEvents.h"
#include "core/engine/IEngineManager.h"
#include "core/events/IEventManager.h"
#include "core/managers/IInjectionManager.h"

namespace kt7 {

// The part of an IEngineManager that registers handlers: adds them as listeners of the engine's events.
template <class TBase>
class EngineHandlers : public TBase {
public:
    void RegisterUpdateHandler(Action<> handler) final { Events().AddListener(E_ENGINE_UPDATE, handler); }
    void DeregisterUpdateHandler(const Action<>& handler) final { Events().RemoveListener(E_ENGINE_UPDATE, handler); }
    void RegisterLateUpdateHandler(Action<> handler) final { Events().AddListener(E_ENGINE_LATEUPDATE, handler); }
    void DeregisterLateUpdateHandler(const Action<>& handler) final {
        Events().RemoveListener(E_ENGINE_LATEUPDATE, handler);
    }
    void RegisterApplicationPauseHandler(Action<bool> handler) final { Events().AddListener(E_ENGINE_PAUSE, handler); }
    void DeregisterApplicationPauseHandler(const Action<bool>& handler) final {
        Events().RemoveListener(E_ENGINE_PAUSE, handler);
    }
    void RegisterDeepLinkHandler(Action<std::string> handler) final {
        Events().AddListener(E_ENGINE_DEEPLINK, handler);
    }
    void DeregisterDeepLinkHandler(const Action<std::string>& handler) final {
        Events().RemoveListener(E_ENGINE_DEEPLINK, handler);
    }
    void RegisterLowMemoryHandlers(Action<> actionPreUnload, Action<> actionPostUnload) final {
        Events().AddListener(E_ENGINE_LOW_MEMORY_PRE, actionPreUnload);
        Events().AddListener(E_ENGINE_LOW_MEMORY_POST, actionPostUnload);
    }
    void UnregisterLowMemoryHandlers(const Action<>& actionPreUnload, const Action<>& actionPostUnload) final {
        Events().RemoveListener(E_ENGINE_LOW_MEMORY_PRE, actionPreUnload);
        Events().RemoveListener(E_ENGINE_LOW_MEMORY_POST, actionPostUnload);
    }

protected:
    IEventManager& Events() const { return *this->InjectionManager()->template Get<IEventManager>(); }
};

} // namespace kt7
