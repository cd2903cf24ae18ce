#pragma once

#include "core/binding/IDataBinding.h"

#include <memory>
#include <string>
#include <typeindex>

namespace kt7 {

// An entry in the registry of IDataBindingManager. `DataBinding` becomes null when the binding is removed.
struct BindingHelper {
    std::string Name;
    std::type_index Type;
    std::shared_ptr<IDataBinding<>> DataBinding;
};

} // namespace kt7
