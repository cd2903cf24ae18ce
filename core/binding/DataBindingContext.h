#pragma once

#include "core/async/DelayedValueContext.h"

namespace kt7 {

// Gives bindings the threading manager that runs their listeners.
class DataBindingContext {
public:
    DataBindingContext() = default;
    explicit DataBindingContext(const IInjectionManager& injectionManager) : delayValueContext_(injectionManager) {}
    static DataBindingContext Create(const IInjectionManager& injectionManager) {
        return DataBindingContext(injectionManager);
    }

    IThreadingManager* ThreadingManager() const { return delayValueContext_.ThreadingManager(); }
    const DelayedValueContext& DelayValueContext() const { return delayValueContext_; }

private:
    DelayedValueContext delayValueContext_;
};

} // namespace kt7
