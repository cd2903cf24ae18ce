#pragma once

#include "core/binding/IDataBinding.h"

#include <memory>

namespace kt7 {

struct BindingResultBase {
    BindingResults Result = BindingResults::NotFound;

    bool IsSuccess() const { return BindingResultsExtensions::IsSuccess(Result); }
};

struct ListenerBindingResult : BindingResultBase {};
struct RemoveBindingResult : BindingResultBase {};
struct SetBindingValueResult : BindingResultBase {};

template <class T>
struct GetBindingResult : BindingResultBase {
    std::shared_ptr<IDataBinding<T>> DataBinding;
};
template <class T>
struct AddBindingResult : BindingResultBase {
    std::shared_ptr<IDataBinding<T>> DataBinding;
};
template <class T>
struct GetBindingValueResult : BindingResultBase {
    T Value{};
};

} // namespace kt7
