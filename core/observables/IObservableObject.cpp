#include "core/observables/IObservableObject.h"

namespace kt7 {

IObservableObject<void>::~IObservableObject() = default;

} // namespace kt7
