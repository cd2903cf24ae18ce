/*
 * Chooses the dialog type for buying creatures by the type of the container, and finds out whether
 * a tank belongs to an aquascape mission, which decides the type of the decoration dialog.
 */
#include "ui/windows/shop/ShopRecords.h"

#include "contracts/gfx/GfxGameEnums.h"
#include "game/containers/aquariums/Aquarium.h"

namespace kt7 {

ModalWindowTypes BuyCreatureWindow::Type() const {
    return Container->ContainerType() == ILogicContainerPrototypeContainerTypes::Habitat
               ? ModalWindowTypes::BuyCreatureDeepHabitat
               : ModalWindowTypes::BuyCreatureAquarium;
}

bool BuyDecorationWindow::IsAquascapeMission() const {
    // Containers of other types, or null, give null here and count as no mission.
    const auto* const aquarium = dynamic_cast<Aquarium*>(Container.get());
    return aquarium && IGfxGameExtensions::IsAquascapeMission(aquarium->UseCase());
}

} // namespace kt7
