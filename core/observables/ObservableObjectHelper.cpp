#include "core/observables/ObservableObjectHelper.h"

#include "core/results/Failures.h"

namespace kt7 {

void ThrowListenerRegisteredTwice() { throw ArgumentException("the listener is registered already"); }

} // namespace kt7
