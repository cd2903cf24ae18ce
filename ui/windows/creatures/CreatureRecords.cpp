#include "ui/windows/creatures/CreatureRecords.h"

#include "contracts/missions/CreatureMissionStates.h"
#include "game/containers/habitats/Habitat.h"
#include "game/containers/storages/Storage.h"
#include "game/core/GameBase.h"
#include "game/creatures/Creature.h"
#include "game/missions/Missions.h"
#include "game/modes/GameReal.h"
#include "ui/encapsulations/creatures/EditCreatureEncapsulation.h"
#include "ui/encapsulations/decorations/StorageItemEncapsulation.h"
#include "ui/manager/PlainItems.h"
#include "ui/manager/PlainParts.h"

namespace kt7 {

using namespace PlainParts;

ModalWindowTypes CreatureInfoWindow::Type() const {
    using Containers = ILogicContainerPrototypeContainerTypes;
    if (UseCase == ModalWindowCreatureInfoUseCases::BasicOnly) return ModalWindowTypes::CreatureInfoBasicOnly;
    if (UseCase == ModalWindowCreatureInfoUseCases::Storage) return ModalWindowTypes::CreatureInfoStorage;
    switch (Container->ContainerType()) {
    case Containers::Habitat: return ModalWindowTypes::CreatureInfoHabitat;
    case Containers::Nursery: return ModalWindowTypes::CreatureInfoNursery;
    default: return ModalWindowTypes::CreatureInfoAquarium;
    }
}

PlainContent CreatureInfoWindow::Plain(const IUIContext& ui) const {
    auto* const tank = dynamic_cast<IContainerWithCreatures*>(Container.get());
    if (!tank) return {};
    PlainContent content =
        PlainItems::OfCreature(*tank, Creatures.Current(), UseCase == ModalWindowCreatureInfoUseCases::BasicOnly, ui);
    Creatures.AddTo(content);
    return content;
}

PlainContent StoredCreatureWindow::Plain(const IUIContext& ui) const {
    PlainContent content = PlainItems::OfStored(Storage, Items.Current(), ui);
    Items.AddTo(content);
    return content;
}

PlainContent CaughtWindow::Plain(const IUIContext& ui) const {
    ILidManager& texts = *ui.LidManager();
    const auto creature = std::make_shared<EditCreatureEncapsulation>(Caught.Creature);
    PlainContent content{.Message = Lines({creature->GetFixedName(ui),
                                           texts.GetDeliveryTime(creature->GetPostalDeliveryTimeInSeconds(true))}),
                         .Picture = creature->GetThumbnailInfo(ui)};
    const Action<> onMoved = Fn([game = Game, caught = Caught.Creature] {
        GameReal* const career = game->AsReal();
        if (career && career->Missions()) career->Missions()->OnCreatureCaughtAndMovedToStorage(*caught);
    });
    content.Buttons = {{texts.Send(), Fn([&ui, creature, habitat = Caught.Habitat, onMoved] {
                            return creature->MoveToStorageWithUIIntegration(*habitat, ui, onMoved);
                        }),
                        IconTypesV2::Storage}};
    return content;
}

} // namespace kt7
