#include "contracts/lists/ISortable.h"

namespace kt7 {

IDefaultSortable::~IDefaultSortable() = default;
IPriceSortable::~IPriceSortable() = default;
ICreaturePrototypeSizeClassed::~ICreaturePrototypeSizeClassed() = default;
ICreaturePrototypeTyped::~ICreaturePrototypeTyped() = default;
IDecorationPrototypeTyped::~IDecorationPrototypeTyped() = default;
IBackgroundPrototypeTyped::~IBackgroundPrototypeTyped() = default;
IContainerSized::~IContainerSized() = default;

} // namespace kt7
