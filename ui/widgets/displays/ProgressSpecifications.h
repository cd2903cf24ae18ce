#pragma once

#include "contracts/widgets/ProgressIndicatorV2ISpecification.h"
#include "platform/base/NamedEnum.h"

#include <cstdint>
#include <memory>

// The functions in this file create the specifications of progress indicators: which value an indicator shows, and with
// which icon and text. A specification returns 0, no icon and no text after the creature or container that it describes
// is destroyed.
namespace kt7 {

class IBeautifiable;
class IBreedable;
class IContainerWithCreatures;
class IFeedable;
class IHappinessable;
class IMaturityStated;
class IMaturityStatedAndBreedableAndHappinessableAndFeedable;
class IUIContext;

PLATFORM_ENUM(SpecificationMaturityStatedAndBreedableAndHappinessableShowTypes, int32_t, BreedIn, Size, Happiness, Feed)

namespace ProgressSpecifications {

using Ptr = std::shared_ptr<ProgressIndicatorV2ISpecification>;

// The size of a creature, and the time until it reaches the next maturity state.
Ptr MaturityStatedTimeToNextState(const IUIContext& uiContext, IMaturityStated& creature, IBeautifiable* container);
// The growth of an egg in a nursery. For creatures that have hatched, the bar is full.
Ptr MaturityStatedNursery(const IUIContext& uiContext, IMaturityStated& creature);

Ptr Happinessable(const IUIContext& uiContext, IHappinessable& creature);
Ptr Feedable(const IUIContext& uiContext, IFeedable& creature, bool showWarning);
Ptr Breedable(const IUIContext& uiContext, IBreedable& breedable, IMaturityStated& maturityStated,
              IHappinessable& happinessable, IContainerWithCreatures& container);
// The values of the next two never change: create another specification for a new value.
Ptr FishCountInPercentManualUpdateNeeded(const IUIContext& uiContext, float valueFrom0To1);
Ptr BeautyValueManualUpdateNeeded(const IUIContext& uiContext, float beautyValueFrom0To1);
std::string GetBeautyValueText(const IUIContext& uiContext, float beautyValueFrom0To1);
// Shows whichever of hunger, happiness, breeding and growth matters most now.
Ptr MaturityStatedAndBreedableAndHappinessable(const IUIContext& uiContext,
                                               IMaturityStatedAndBreedableAndHappinessableAndFeedable& creature,
                                               IBeautifiable* container);
// Returns which of hunger, happiness, breeding and growth matters most now.
SpecificationMaturityStatedAndBreedableAndHappinessableShowTypes
GetShowType(IMaturityStatedAndBreedableAndHappinessableAndFeedable& creature);

} // namespace ProgressSpecifications

} // namespace kt7
