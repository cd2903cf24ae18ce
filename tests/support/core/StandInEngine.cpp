#include "support/core/StandInEngine.h"

#include "core/observables/ObservableObject.h"
#include "core/results/Failures.h"
#include "platform/scene/Routine.h"

namespace tests {

using namespace kt7;

StandInEngine::StandInEngine() = default;
StandInEngine::~StandInEngine() = default;

void StandInEngine::RaiseFrame() {
    Events().Invoke(E_ENGINE_UPDATE, ExecutionModes::Now);
    Events().Invoke(E_ENGINE_LATEUPDATE, ExecutionModes::Now);
}
void StandInEngine::RaisePause(bool paused) { Events().Invoke(E_ENGINE_PAUSE, paused, ExecutionModes::Now); }
void StandInEngine::RaiseLowMemory() {
    Events().Invoke(E_ENGINE_LOW_MEMORY_PRE, ExecutionModes::Now);
    Events().Invoke(E_ENGINE_LOW_MEMORY_POST, ExecutionModes::Now);
}

IWritableObservableObject<bool>& StandInEngine::IsOnline() {
    if (!isOnline_)
        isOnline_ =
            std::make_unique<WritableObservableObject<bool>>(true, ObservableObjectBaseContext(*InjectionManager()));
    return *isOnline_;
}

platform::RoutineHandle StandInEngine::StartRoutine(platform::Routine) {
    throw NotSupportedException("no routines without an engine");
}

} // namespace tests
