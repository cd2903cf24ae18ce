// The destructors of the interfaces in this folder: each class then has its virtual table here alone.
#include "contracts/widgets/ProgressIndicatorV2ISpecification.h"

namespace kt7 {

ProgressIndicatorV2ISpecification::~ProgressIndicatorV2ISpecification() = default;

} // namespace kt7
