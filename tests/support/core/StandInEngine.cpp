#include "support/core/StandInEngine.h"

#include "core/engine/EngineEvents.h"
#include "core/events/IEventManager.h"
#include "core/managers/IInjectionManager.h"
#include "core/results/Failures.h"

namespace tests {

using namespace kt7;

StandInEngine::StandInEngine() = default;
StandInEngine::~StandInEngine() = default;

IEventManager& StandInEngine::Events() { return *InjectionManager()->Get<IEventManager>(); }

void StandInEngine::RaiseFrame() {
    Events().Invoke(E_ENGINE_UPDATE, ExecutionModes::Now);
    Events().Invoke(E_ENGINE_LATEUPDATE, ExecutionModes::Now);
}
void StandInEngine::RaisePause(bool paused) { Events().Invoke(E_ENGINE_PAUSE, paused, ExecutionModes::Now); }
void StandInEngine::RaiseLowMemory() {
    Events().Invoke(E_ENGINE_LOW_MEMORY_PRE, ExecutionModes::Now);
    Events().Invoke(E_ENGINE_LOW_MEMORY_POST, ExecutionModes::Now);
}

void StandInEngine::RegisterLowMemoryHandlers(Action<> actionPreUnload, Action<> actionPostUnload) {
    Events().AddListener(E_ENGINE_LOW_MEMORY_PRE, actionPreUnload);
    Events().AddListener(E_ENGINE_LOW_MEMORY_POST, actionPostUnload);
}
void StandInEngine::UnregisterLowMemoryHandlers(const Action<>& actionPreUnload, const Action<>& actionPostUnload) {
    Events().RemoveListener(E_ENGINE_LOW_MEMORY_PRE, actionPreUnload);
    Events().RemoveListener(E_ENGINE_LOW_MEMORY_POST, actionPostUnload);
}

IObservableObject<bool>& StandInEngine::IsOnline() { throw NotSupportedException("no network in this test"); }

void StandInEngine::RegisterDeepLinkHandler(Action<std::string> handler) {
    Events().AddListener<std::string>(E_ENGINE_DEEPLINK, handler);
}
void StandInEngine::DeregisterDeepLinkHandler(const Action<std::string>& handler) {
    Events().RemoveListener<std::string>(E_ENGINE_DEEPLINK, handler);
}
void StandInEngine::RegisterUpdateHandler(Action<> handler) { Events().AddListener(E_ENGINE_UPDATE, handler); }
void StandInEngine::DeregisterUpdateHandler(const Action<>& handler) {
    Events().RemoveListener(E_ENGINE_UPDATE, handler);
}
void StandInEngine::RegisterLateUpdateHandler(Action<> handler) { Events().AddListener(E_ENGINE_LATEUPDATE, handler); }
void StandInEngine::DeregisterLateUpdateHandler(const Action<>& handler) {
    Events().RemoveListener(E_ENGINE_LATEUPDATE, handler);
}
void StandInEngine::RegisterApplicationPauseHandler(Action<bool> handler) {
    Events().AddListener<bool>(E_ENGINE_PAUSE, handler);
}
void StandInEngine::DeregisterApplicationPauseHandler(const Action<bool>& handler) {
    Events().RemoveListener<bool>(E_ENGINE_PAUSE, handler);
}

} // namespace tests
