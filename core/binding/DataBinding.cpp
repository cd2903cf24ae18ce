#include "core/binding/DataBinding.h"

#include "core/results/Failures.h"
#include "core/threading/IThreadingManager.h"

namespace kt7 {

IDataBinding<void>::~IDataBinding() = default;

bool DataBindingCore::IsOnMainThread() const { return context_.ThreadingManager()->IsOnMainThread(); }

void DataBindingCore::Execute(ExecutionModes mode, Action<> action) const {
    context_.ThreadingManager()->Execute(mode, std::move(action));
}

void DataBindingCore::ExecuteLater(Action<> action, float inSeconds) const {
    context_.ThreadingManager()->ExecuteOnMainThreadLater(std::move(action), inSeconds);
}

void DataBindingCore::ThrowNotWritable() { throw InvalidOperationException("DataBinding is not writable"); }

} // namespace kt7
