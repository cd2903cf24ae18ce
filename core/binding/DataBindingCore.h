#pragma once

#include "core/base/Shared.h"
#include "core/binding/DataBindingContext.h"
#include "core/binding/DataBindingOptions.h"
#include "core/callbacks/ListenerList.h"
#include "core/enums/ExecutionModes.h"

#include <memory>

namespace kt7 {

extern template class ListenerList<AnyArguments>;

// What bindings of all types share: their listeners, and the ways to the right thread. It knows the value only through
// a few operations of the typed part, so that little is compiled anew for each type.
class DataBindingCore : public Shared {
public:
    // A copy of the value that other threads may read.
    using Copy = std::shared_ptr<const void>;
    // Calls a listener with the value behind such a copy.
    using Caller = void (*)(const AnyAction& listener, const void* value);

protected:
    explicit DataBindingCore(const DataBindingContext& context);
    virtual ~DataBindingCore();

    virtual Copy CopyValue() const = 0;
    virtual void WriteCopy(const Copy& value) = 0;
    virtual Caller ListenerCaller() const = 0;
    virtual void CallWithValue(const AnyAction& listener) const = 0;

    void Notify();
    // Listeners with and without the value stand in lists of their own.
    void Add(AnyAction listener, bool withValue, bool invokeNow, bool invokeOnMain);
    void Remove(const AnyAction& listener, bool withValue);
    bool HasAny() const;

    bool IsOnMainThread() const;
    // Writes in the next frame, for other threads.
    void WriteLater(Copy value);
    void Execute(ExecutionModes mode, Action<> action) const;
    void ExecuteLater(Action<> action, float inSeconds) const; // for an ObservingDataBinding
    [[noreturn]] static void ThrowNotWritable();

    DataBindingOptions option_ = DataBindingOptions::None;

private:
    class AsyncListeners;

    template <class F>
    void OnMainThread(F code);

    const DataBindingContext context_;
    ListenerList<AnyArguments> onDataChangedMain_;
    ListenerList<AnyArguments> onDataChangedAdvancedMain_;
    std::shared_ptr<AsyncListeners> async_; // made with the first of them
};

} // namespace kt7
