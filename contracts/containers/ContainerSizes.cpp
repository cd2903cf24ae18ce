#include "contracts/containers/ContainerSizes.h"

namespace kt7 {

IRectContainerSize::~IRectContainerSize() = default;
IRoundContainerSize::~IRoundContainerSize() = default;
IContainerSize::~IContainerSize() = default;

} // namespace kt7
