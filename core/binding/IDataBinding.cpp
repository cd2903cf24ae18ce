#include "core/binding/IDataBinding.h"

namespace kt7 {

IDataBinding<void>::~IDataBinding() = default;

} // namespace kt7
