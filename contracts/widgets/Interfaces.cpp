// Defines the destructor of an interface that has no source file of its own, so that its virtual table is compiled only
// once.
#include "contracts/widgets/ProgressIndicatorV2ISpecification.h"

namespace kt7 {

ProgressIndicatorV2ISpecification::~ProgressIndicatorV2ISpecification() = default;

} // namespace kt7
