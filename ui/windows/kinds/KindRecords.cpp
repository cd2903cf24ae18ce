#include "ui/windows/kinds/KindRecords.h"

#include "contracts/missions/CreatureMissionStates.h"
#include "game/containers/base/IContainerWithDecorations.h"
#include "game/containers/storages/Storage.h"
#include "game/core/GameBase.h"
#include "game/creatures/Creature.h"
#include "game/decorations/Decoration.h"
#include "game/missions/collection/CreatureMissions.h"
#include "ui/encapsulations/creatures/BreedLibraryCreaturePrototypeEncapsulation.h"
#include "ui/encapsulations/creatures/EditCreatureEncapsulation.h"
#include "ui/encapsulations/decorations/EditDecorationEncapsulation.h"
#include "ui/encapsulations/decorations/StorageItemEncapsulation.h"
#include "ui/encapsulations/missions/MissionEncapsulation.h"
#include "ui/manager/PlainItems.h"
#include "ui/manager/PlainParts.h"

namespace kt7 {

using namespace PlainParts;

PlainContent CreatureKindWindow::Plain(const IUIContext& ui) const {
    ILidManager& texts = *ui.LidManager();
    CreaturePrototypeEncapsulation kind(Creature);
    PlainContent content = PlainItems::OfKind(kind, ui);
    if (Creature->BreedType() == ILogicCreaturePrototypeBreedTypes::Crossed) {
        const CrossedCreaturePrototypeEncapsulation crossed(Creature);
        content.Lines.push_back(
            {IconTypesV2::XBreed, AsDirectString(crossed.Parent1().GetFixedName(ui)->Value() + " + " +
                                                 crossed.Parent2().GetFixedName(ui)->Value())});
    }
    if (Mission) {
        const Price reward = MissionCollectionItemEncapsulation(*Mission).GetReward();
        content.Lines.push_back({IconTypesV2::Gem, AsDirectString(reward.GetText(ui, true, true))});
        if (Kind == ModalWindowTypes::CreaturePrototypeInfoCollectionJustBred) {
            const auto claim = [game = Game, mission = Mission] { static_cast<void>(mission->ClaimReward()); };
            content.Buttons = {{texts.ClaimYourReward(), Leave(claim)}};
            content.OnCloseOnly = Fn(claim);
        }
    }
    if (Kind == ModalWindowTypes::CreaturePrototypeInfoBreedLab) {
        const auto facade = std::make_shared<BreedLibraryCreaturePrototypeEncapsulation>(Creature);
        BreedLibrary& library = Game->BreedLibrary();
        if (RemoveResultExtensions::IsSuccess(facade->CanRemoveFrom(library)))
            content.Buttons.push_back({texts.Remove(), Stay([facade, game = Game, &library, &ui] {
                                           facade->RemoveFromWithUIIntegration(library, {}, ui);
                                       }),
                                       IconTypesV2::Delete});
        content.IsOver =
            Fn([game = Game, &library, creature = Creature, was = library.TheItems().Contains(Creature.get())] {
                return was && !library.TheItems().Contains(creature.get());
            });
    }
    return content;
}

PlainContent DecorationKindWindow::Plain(const IUIContext& ui) const {
    DecorationPrototypeEncapsulation kind(*Kind);
    PlainContent content = PlainItems::OfKind(kind, ui);
    if (Decoration) content.Picture = Decoration->Get2DThumbnailInfo(Get2DThumbnailInfoUseCases::Standard);
    return content;
}

PlainContent DecorationInfoWindow::Plain(const IUIContext& ui) const {
    auto* const tank = dynamic_cast<IContainerWithDecorations*>(Container.get());
    if (!tank) return {};
    PlainContent content = PlainItems::OfDecoration(*tank, Decorations.Current(), ui);
    Decorations.AddTo(content);
    return content;
}

PlainContent SelectCreatureKindWindow::Plain(const IUIContext& ui) const {
    PlainContent content{.Look = PlainLooks::List, .StartAt = Initial.get()};
    std::vector<std::shared_ptr<CreaturePrototypeEncapsulation>> facades;
    for (const auto& kind : Kinds)
        if (kind != Exclusion) facades.push_back(std::make_shared<CreaturePrototypeEncapsulation>(kind));
    SortForShop(facades);
    for (const auto& facade : facades) {
        Entry card = CardOf(facade, &facade->Kind(), ui);
        card.Details = Lines({facade->GetMaxSize(ui), facade->GetSupportedWaterTypes(ui)});
        card.Operation = facade->IsLevelLocked()
                             ? WaitsForLevel(*facade, ui)
                             : Button{ui.LidManager()->Select(),
                                      Fn([facade, choose = OnSelect] { return !choose || choose(facade->Kind()); })};
        content.Entries.push_back(std::move(card));
    }
    return content;
}

PlainContent StoredDecorationWindow::Plain(const IUIContext& ui) const {
    PlainContent content = PlainItems::OfStored(Storage, Items.Current(), ui);
    Items.AddTo(content);
    return content;
}

} // namespace kt7
