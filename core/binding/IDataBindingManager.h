#pragma once

#include "core/binding/BindingHelper.h"
#include "core/binding/BindingResults.h"
#include "core/binding/DataBinding.h"
#include "core/binding/ObservingDataBinding.h"
#include "core/managers/IInjectable.h"

#include <memory>
#include <string>
#include <typeindex>

namespace kt7 {

// The registry of named bindings. A name belongs to the very type with which it was added; every operation tests that.
// Main thread.
class IDataBindingManager : public IManager {
public:
    template <class T>
    GetBindingResult<T> Get(const std::string& bindingName) const {
        if (bindingName.empty()) return {{BindingResults::NoBindingName}, nullptr};
        const auto helper = Find(bindingName);
        if (!helper) return {{BindingResults::NotFound}, nullptr};
        if (helper->Type != typeid(T)) return {{BindingResults::WrongType}, nullptr};
        return {{BindingResults::Okay}, std::static_pointer_cast<IDataBinding<T>>(helper->DataBinding)};
    }

    template <class T>
    GetBindingValueResult<T> GetValue(const std::string& bindingName) const {
        const auto found = Get<T>(bindingName);
        return {{found.Result}, found.DataBinding ? found.DataBinding->DataValue() : T()};
    }
    template <class T>
    SetBindingValueResult SetValue(const std::string& bindingName, T newValue) {
        const auto found = Get<T>(bindingName);
        if (!found.DataBinding) return {{found.Result}};
        if (!found.DataBinding->IsWritable()) return {{BindingResults::NotWritable}};
        found.DataBinding->SetDataValue(std::move(newValue));
        return {{BindingResults::Okay}};
    }

    // `listener` is an Action<T> or an Action<>.
    template <class T, class TListener>
    ListenerBindingResult AddListener(const std::string& bindingName, TListener listener, bool invokeNow,
                                      bool invokeOnMain) {
        const auto found = Get<T>(bindingName);
        if (found.DataBinding) found.DataBinding->AddListener(std::move(listener), invokeNow, invokeOnMain);
        return {{found.Result}};
    }
    // A binding with RemoveAfterLastListenerRemoved goes with its last listener.
    template <class T, class TListener>
    ListenerBindingResult RemoveListener(const std::string& bindingName, const TListener& listener) {
        const auto found = Get<T>(bindingName);
        if (found.DataBinding) {
            found.DataBinding->RemoveListener(listener);
            ReleaseUnused(Find(bindingName));
        }
        return {{found.Result}};
    }

    // Who holds the binding can go on using it.
    template <class T>
    RemoveBindingResult Remove(const std::string& bindingName) {
        const auto found = Get<T>(bindingName);
        if (found.DataBinding) Release(Find(bindingName));
        return {{found.Result}};
    }

    // An existing binding keeps its value but takes over the option.
    template <class T>
    AddBindingResult<T> AddOrGet(const std::string& bindingName, T initialValue = T(),
                                 DataBindingOptions option = DataBindingOptions::None) {
        auto result = AddOrGetWith<T>(
            bindingName, [&] { return std::make_shared<DataBinding<T>>(std::move(initialValue), option, Context()); });
        if (result.DataBinding) result.DataBinding->SetOption(option);
        return result;
    }
    // Nothing uses it so far: a read-only binding that asks `readDataValue` again and again.
    template <class T>
    AddBindingResult<T> AddOrGet(const std::string& bindingName, Func<T> readDataValue, float pollIntervalInSeconds = 5,
                                 ExecutionModes pollExecutionMode = ExecutionModes::MainThreadNow,
                                 bool initNow = true) {
        return AddOrGetWith<T>(bindingName, [&] {
            return ObservingDataBinding<T>::Create(std::move(readDataValue), Context(), pollIntervalInSeconds,
                                                   pollExecutionMode, initNow);
        });
    }

    // What all bindings made here are given.
    virtual const DataBindingContext& Context() = 0;
    virtual std::shared_ptr<BindingHelper> Find(const std::string& bindingName) const = 0;
    // Only for a name that isn't there.
    virtual std::shared_ptr<BindingHelper> Add(std::string bindingName, std::type_index type,
                                               std::shared_ptr<IDataBinding<>> binding) = 0;
    // Takes a binding out. From any thread: from others than the main thread it happens in the next frame.
    virtual void Release(std::shared_ptr<BindingHelper> helper) = 0;
    // The same, but only for one that goes with its last listener and has none.
    void ReleaseUnused(const std::shared_ptr<BindingHelper>& helper);

private:
    template <class T, class TMake>
    AddBindingResult<T> AddOrGetWith(const std::string& bindingName, TMake make) {
        auto found = Get<T>(bindingName);
        if (found.Result == BindingResults::Okay) found.Result = BindingResults::AlreadyExists;
        if (found.Result != BindingResults::NotFound) return {{found.Result}, std::move(found.DataBinding)};
        std::shared_ptr<IDataBinding<T>> binding = make();
        Add(bindingName, typeid(T), binding);
        return {{BindingResults::Okay}, std::move(binding)};
    }
};

} // namespace kt7
