#include "contracts/containers/ILogicAquarium.h"
#include "contracts/containers/ILogicHabitat.h"
#include "contracts/containers/ILogicMiniGameContainer.h"
#include "contracts/containers/ILogicNursery.h"
#include "contracts/containers/ILogicStorage.h"

namespace kt7 {

ILogicAquarium::~ILogicAquarium() = default;
ILogicAquariumPrototype::~ILogicAquariumPrototype() = default;
ILogicAquariums::~ILogicAquariums() = default;
ILogicCleanable::~ILogicCleanable() = default;
ILogicContainer::~ILogicContainer() = default;
ILogicContainerPrototype::~ILogicContainerPrototype() = default;
ILogicHabitat::~ILogicHabitat() = default;
ILogicHabitatPrototype::~ILogicHabitatPrototype() = default;
ILogicHabitats::~ILogicHabitats() = default;
ILogicMiniGameContainer::~ILogicMiniGameContainer() = default;
ILogicMiniGameContainerPrototype::~ILogicMiniGameContainerPrototype() = default;
ILogicMiniGameContainers::~ILogicMiniGameContainers() = default;
ILogicNurseries::~ILogicNurseries() = default;
ILogicNursery::~ILogicNursery() = default;
ILogicNurseryPrototype::~ILogicNurseryPrototype() = default;
ILogicStorage::~ILogicStorage() = default;
ILogicStorageLevel::~ILogicStorageLevel() = default;
ILogicStoragePrototype::~ILogicStoragePrototype() = default;
ILogicStorages::~ILogicStorages() = default;

} // namespace kt7
