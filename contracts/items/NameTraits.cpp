#include "contracts/items/NameTraits.h"

namespace kt7 {

IFixedNamed::~IFixedNamed() = default;
IScientificallyNamed::~IScientificallyNamed() = default;
IGivenNamedSimple::~IGivenNamedSimple() = default;

} // namespace kt7
