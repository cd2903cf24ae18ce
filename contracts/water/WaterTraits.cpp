#include "contracts/water/WaterTraits.h"

namespace kt7 {

IIndividualWaterTyped::~IIndividualWaterTyped() = default;
IMultipleWaterTyped::~IMultipleWaterTyped() = default;
IWaterChangeable::~IWaterChangeable() = default;

} // namespace kt7
