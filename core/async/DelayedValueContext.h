#pragma once

namespace kt7 {

class IInjectionManager;
class IThreadingManager;

// Gives delayed values the threading manager that runs their callbacks.
class DelayedValueContext {
public:
    DelayedValueContext() = default;
    explicit DelayedValueContext(const IInjectionManager& injectionManager);
    explicit DelayedValueContext(IThreadingManager& threadingManager) : threadingManager_(&threadingManager) {}
    static DelayedValueContext Create(const IInjectionManager& injectionManager) {
        return DelayedValueContext(injectionManager);
    }

    IThreadingManager* ThreadingManager() const { return threadingManager_; }

private:
    IThreadingManager* threadingManager_ = nullptr;
};

} // namespace kt7
