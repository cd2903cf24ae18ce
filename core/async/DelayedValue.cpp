#include "core/async/DelayedValue.h"

#include "core/callbacks/Guard.h"
#include "core/threading/IThreadingManager.h"

namespace kt7 {

DelayedValueBase::DelayedValueBase(DelayedValueContext context, ExecutionModes getExecutionMode)
    : context_(context), getExecutionMode_(getExecutionMode) {}

DelayedValueBase::~DelayedValueBase() = default;

void DelayedValueBase::Dispatch(ExecutionModes mode, Action<> action) const {
    context_.ThreadingManager()->Execute(mode, std::move(action));
}

void DelayedValueBase::StartFetch(std::unique_lock<std::mutex> lock) {
    if (std::exchange(getting_, true)) return;
    lock.unlock();
    Dispatch(getExecutionMode_, Fn([self = Hold(this)] { self->Fetch(); }));
}

void DelayedValueBase::Fetch() {
    try {
        GetInternal();
        return;
    } catch (...) {
        ReportException("fetching a delayed value");
        const ResultException failure = ResultException::Caught(ErrorUseCases::Unknown);
        // GetInternal may have delivered the value before it threw: then the failure isn't delivered.
        const bool missing = [this] {
            std::lock_guard lock(mutex_);
            return !has_;
        }();
        if (missing) Guarded("reporting a failed fetch", [&] { ReportFailure(failure); });
    }
    std::lock_guard lock(mutex_);
    getting_ = false; // without a value the next request tries again
}

} // namespace kt7
