#include "core/async/DelayedValueContext.h"

#include "core/managers/IInjectionManager.h"

namespace kt7 {

DelayedValueContext::DelayedValueContext(const IInjectionManager& injectionManager)
    : threadingManager_(injectionManager.Get<IThreadingManager>()) {}

} // namespace kt7
