#include "game/containers/base/ICleanable.h"
#include "game/containers/base/IContainerWithDecorations.h"
#include "game/containers/base/IContainerWithEquipmentFilter.h"
#include "game/containers/base/IContainerWithPlacedItems.h"
#include "game/containers/base/IMissionContainers.h"

namespace kt7 {

ICleanable::~ICleanable() = default;
IContainer::~IContainer() = default;
IContainerWithBackgrounds::~IContainerWithBackgrounds() = default;
IContainerWithCreatures::~IContainerWithCreatures() = default;
IContainerWithDecorations::~IContainerWithDecorations() = default;
IContainerWithEquipmentFilter::~IContainerWithEquipmentFilter() = default;
IContainerWithEquipmentFilterAndCreatures::~IContainerWithEquipmentFilterAndCreatures() = default;
IContainerWithGravels::~IContainerWithGravels() = default;
IContainerWithLights::~IContainerWithLights() = default;
IContainerWithScattereds::~IContainerWithScattereds() = default;
IMissionAquarium::~IMissionAquarium() = default;
IMissionAquariumAquascape::~IMissionAquariumAquascape() = default;
IMissionContainer::~IMissionContainer() = default;
IMissionHabitat::~IMissionHabitat() = default;
IMissionMiniGameContainer::~IMissionMiniGameContainer() = default;

} // namespace kt7
