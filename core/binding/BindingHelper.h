#pragma once

#include "core/binding/IDataBinding.h"

#include <memory>
#include <string>
#include <typeindex>

namespace kt7 {

// A name in the registry. Who holds it sees when the binding is taken out: then there is none any more.
struct BindingHelper {
    std::string Name;
    std::type_index Type;
    std::shared_ptr<IDataBinding<>> DataBinding;
};

} // namespace kt7
