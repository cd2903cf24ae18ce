/*
 * Picks the type of the creature window from the use case and, unless that is BasicOnly, from the
 * type of the container.
 */
#include "ui/windows/creatures/CreatureRecords.h"

#include "game/containers/base/ContainerBase.h"

namespace kt7 {

ModalWindowTypes CreatureInfoWindow::Type() const {
    using Containers = ILogicContainerPrototypeContainerTypes;
    // Must stay first: in this case Container isn't read, so it may be null here.
    if (UseCase == ModalWindowCreatureInfoUseCases::BasicOnly) return ModalWindowTypes::CreatureInfoBasicOnly;
    switch (Container->ContainerType()) {
    case Containers::Habitat: return ModalWindowTypes::CreatureInfoHabitat;
    case Containers::Nursery: return ModalWindowTypes::CreatureInfoNursery;
    case Containers::Storage: return ModalWindowTypes::CreatureInfoStorage;
    default: return ModalWindowTypes::CreatureInfoAquarium;
    }
}

} // namespace kt7
