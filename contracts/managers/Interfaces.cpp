// The destructors of the interfaces in this folder: each class then has its virtual table here alone.
#include "contracts/managers/IBlockedOperation.h"

namespace kt7 {

IBlockedOperation::~IBlockedOperation() = default;

} // namespace kt7
