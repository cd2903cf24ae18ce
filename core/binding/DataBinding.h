#pragma once

#include "core/base/Shared.h"
#include "core/binding/DataBindingContext.h"
#include "core/binding/IDataBinding.h"
#include "core/callbacks/ListenerList.h"
#include "core/enums/ExecutionModes.h"
#include "core/values/SameValue.h"

#include <algorithm>
#include <any>
#include <iterator>
#include <memory>
#include <mutex>
#include <utility>
#include <vector>

namespace kt7 {

// What bindings of all types share: the listeners without a value, and the ways to the right thread.
class DataBindingCore : public Shared {
protected:
    explicit DataBindingCore(const DataBindingContext& context) : context_(context) {}
    ~DataBindingCore() = default;

    bool IsOnMainThread() const;
    void Execute(ExecutionModes mode, Action<> action) const;
    void ExecuteLater(Action<> action, float inSeconds) const;
    [[noreturn]] static void ThrowNotWritable();

    const DataBindingContext context_;
    DataBindingOptions option_ = DataBindingOptions::None;
    ListenerList<> onDataChangedMain_;
};

// Listeners that run in worker tasks, with a copy of the value for them. Made with the first one.
template <class T>
class AsyncListeners {
public:
    void SetValue(const T& value) {
        const std::lock_guard lock(mutex_);
        value_ = value;
    }
    T Value() const {
        const std::lock_guard lock(mutex_);
        return value_;
    }
    template <class... A>
    void Add(Action<A...> listener) {
        const std::lock_guard lock(mutex_);
        ListFor(listener).push_back(std::move(listener));
    }
    template <class... A>
    void Remove(const Action<A...>& listener) {
        const std::lock_guard lock(mutex_);
        auto& list = ListFor(listener);
        const auto last = std::find(list.rbegin(), list.rend(), listener);
        if (last != list.rend()) list.erase(std::next(last).base());
    }
    bool Empty() const {
        const std::lock_guard lock(mutex_);
        return plain_.empty() && withValue_.empty();
    }
    // Each reads the value that stands when its turn comes: the last one always arrives.
    void Invoke() const {
        for (const Action<>& listener : Copy(plain_)) Guarded("an asynchronous listener", [&] { listener(); });
        for (const Action<T>& listener : Copy(withValue_))
            Guarded("an asynchronous listener", [&] { listener(Value()); });
    }

private:
    std::vector<Action<>>& ListFor(const Action<>&) { return plain_; }
    std::vector<Action<T>>& ListFor(const Action<T>&) { return withValue_; }
    template <class TList>
    TList Copy(const TList& list) const {
        const std::lock_guard lock(mutex_);
        return list;
    }

    mutable std::mutex mutex_;
    T value_{};
    std::vector<Action<>> plain_;
    std::vector<Action<T>> withValue_;
};

template <class T = void>
class DataBinding;

template <>
class DataBinding<void> {
public:
    using Context = DataBindingContext;
};

// A value that tells its listeners when it changes. It lives on the main thread: what other threads ask of it is done
// there in the next frame. Held by std::shared_ptr.
template <class T>
class DataBindingBase : public IDataBinding<T>, public DataBindingCore {
public:
    T DataValue() const override { return dataValue_; }
    std::any DataValueUntyped() const final { return DataValue(); }

    void InvokeDataChanged() final {
        if (!IsOnMainThread()) return OnMainThread([this] { InvokeDataChanged(); });
        const auto self = Hold(this);
        ++changes_;
        if (async_ && !async_->Empty()) {
            async_->SetValue(dataValue_);
            Execute(ExecutionModes::AsynchronousLater, Fn([async = async_] { async->Invoke(); }));
        }
        onDataChangedMain_.InvokeSnapshot("a listener to a value");
        if (onDataChangedAdvancedMain_.Empty()) return;
        T value = dataValue_;
        unsigned changes = changes_;
        onDataChangedAdvancedMain_.ForSnapshot("a listener to a value", [&](const Action<T>& listener) {
            if (changes != changes_) { // a listener set another one: nobody hears of the old one after it
                value = dataValue_;
                changes = changes_;
            }
            listener(value);
        });
    }

    void AddListener(Action<> action, bool invokeNow = true, bool invokeOnMain = true) final {
        Add(onDataChangedMain_, std::move(action), invokeNow, invokeOnMain);
    }
    void AddListener(Action<T> action, bool invokeNow = true, bool invokeOnMain = true) final {
        Add(onDataChangedAdvancedMain_, std::move(action), invokeNow, invokeOnMain);
    }
    void RemoveListener(const Action<>& action) final { Remove(onDataChangedMain_, action); }
    void RemoveListener(const Action<T>& action) final { Remove(onDataChangedAdvancedMain_, action); }
    bool HasListeners() const final {
        return !onDataChangedMain_.Empty() || !onDataChangedAdvancedMain_.Empty() || (async_ && !async_->Empty());
    }

    DataBindingOptions Option() const final { return option_; }
    void SetOption(DataBindingOptions option) final { option_ = option; }

protected:
    DataBindingBase(T value, const DataBindingContext& context)
        : DataBindingCore(context), dataValue_(std::move(value)) {}

    // Keeps the old value, and quiet, when the new one is the same.
    void Write(T value) {
        if (!IsOnMainThread()) return OnMainThread([this, value] { Write(value); });
        if (SameValue(value, dataValue_)) return;
        std::swap(dataValue_, value); // the old one ends last: its end may call back here
        InvokeDataChanged();
    }

    // The binding lives until it is done.
    template <class F>
    void OnMainThread(F&& code) {
        Execute(ExecutionModes::MainThreadNow, Fn([self = Hold(this), code = std::forward<F>(code)] { code(); }));
    }

private:
    template <class... A>
    void Add(ListenerList<A...>& main, Action<A...> action, bool invokeNow, bool invokeOnMain) {
        if (!action) return;
        if (!IsOnMainThread()) return OnMainThread([=, this, &main] { Add(main, action, invokeNow, invokeOnMain); });
        if (invokeOnMain) {
            main.Add(action);
            if (invokeNow) Guarded("a listener to a value", [&] { Call(action, DataValue()); });
            return;
        }
        if (!async_) async_ = std::make_shared<AsyncListeners<T>>();
        async_->SetValue(dataValue_);
        async_->Add(action);
        if (invokeNow)
            Execute(ExecutionModes::AsynchronousNow, Fn([async = async_, action] { Call(action, async->Value()); }));
    }
    template <class... A>
    void Remove(ListenerList<A...>& main, const Action<A...>& action) {
        if (!IsOnMainThread()) return OnMainThread([this, &main, action] { Remove(main, action); });
        main.RemoveLast(action);
        if (async_) async_->Remove(action);
    }
    static void Call(const Action<>& action, const T&) { action(); }
    static void Call(const Action<T>& action, const T& value) { action(value); }

    T dataValue_;
    unsigned changes_ = 0;
    ListenerList<T> onDataChangedAdvancedMain_;
    std::shared_ptr<AsyncListeners<T>> async_;
};

// A binding whose value is set by writing it.
template <class T>
class DataBinding final : public DataBindingBase<T> {
public:
    DataBinding(T val, DataBindingOptions option, const DataBindingContext& context, bool writeable = true)
        : DataBindingBase<T>(std::move(val), context), isWritable_(writeable) {
        this->option_ = option;
    }

    bool IsWritable() const override { return isWritable_; }
    void SetDataValue(T value) override {
        if (!isWritable_) this->ThrowNotWritable();
        this->Write(std::move(value));
    }

private:
    const bool isWritable_;
};

} // namespace kt7
