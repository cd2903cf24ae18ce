#include "contracts/creatures/CreatureTraits.h"

namespace kt7 {

ILogicMaturityStated::~ILogicMaturityStated() = default;
IBreedable::~IBreedable() = default;
ILogicHappinessable::~ILogicHappinessable() = default;
IInstantGrowable::~IInstantGrowable() = default;
ILogicPostalDeliverable::~ILogicPostalDeliverable() = default;
IFeedable::~IFeedable() = default;
IFoodPlaceable::~IFoodPlaceable() = default;
IUIFeedable::~IUIFeedable() = default;
ILogicPersonalizable::~ILogicPersonalizable() = default;
ILogicRecolorable::~ILogicRecolorable() = default;

} // namespace kt7
