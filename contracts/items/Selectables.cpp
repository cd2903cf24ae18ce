#include "contracts/items/Selectables.h"

namespace kt7 {

ICreatureSelectable::~ICreatureSelectable() = default;
IDecorationSelectable::~IDecorationSelectable() = default;
IBeautifiable::~IBeautifiable() = default;

} // namespace kt7
