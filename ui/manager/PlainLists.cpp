/*
 * Builds the windows that list many things: what is in a container, the player's places,
 * containers to buy, and containers to choose from. Each thing is wrapped in an encapsulation and
 * becomes an Entry, whose Tab is an index into the content's Tabs. PlaceOf makes the cards of
 * existing containers and Planned those of containers that can be bought; the callers then replace
 * details or the operation where the state calls for it. Closures run after the builder has
 * returned, so they hold shared pointers to containers and take the game, its collections and the
 * UI by reference.
 */
#include "ui/manager/PlainLists.h"

#include "contracts/containers/NurseryTypes.h"
#include "contracts/items/DecorationTypes.h"
#include "contracts/items/MaturityStates.h"
#include "contracts/managers/IModalWindowManager.h"
#include "contracts/managers/ITutorialManager.h"
#include "contracts/managers/IUIManager.h"
#include "game/containers/aquariums/Aquariums.h"
#include "game/containers/aquariums/GalleryAquariums.h"
#include "game/containers/base/IContainerWithDecorations.h"
#include "game/containers/base/IContainerWithPlacedItems.h"
#include "game/containers/habitats/Habitats.h"
#include "game/containers/nurseries/Nurseries.h"
#include "game/containers/storages/Storage.h"
#include "game/creatures/Creatures.h"
#include "game/decorations/Decorations.h"
#include "game/modes/GameReal.h"
#include "game/skills/AquaristSkills.h"
#include "game/skills/Skills.h"
#include "ui/encapsulations/containers/EditAquariumEncapsulation.h"
#include "ui/encapsulations/containers/EditHabitatEncapsulation.h"
#include "ui/encapsulations/containers/EditNurseryEncapsulation.h"
#include "ui/encapsulations/containers/EditStorageEncapsulation.h"
#include "ui/encapsulations/creatures/BuyCreatureEncapsulation.h"
#include "ui/encapsulations/creatures/EditCreatureEncapsulation.h"
#include "ui/encapsulations/decorations/BuyDecorationEncapsulation.h"
#include "ui/encapsulations/decorations/EditDecorationEncapsulation.h"
#include "ui/encapsulations/decorations/StorageItemEncapsulation.h"
#include "ui/encapsulations/placed/BackgroundEncapsulations.h"
#include "ui/encapsulations/placed/GravelEncapsulations.h"
#include "ui/encapsulations/placed/LightEncapsulations.h"
#include "ui/manager/PlainItems.h"
#include "ui/manager/PlainParts.h"

#include <fmt/core.h>

namespace kt7::PlainLists {

using namespace PlainParts;

namespace {

// The common start of the builders here, so that all of them have the same look and are live.
PlainContent List() { return {.Look = PlainLooks::List, .IsLive = true}; }

// What lives, stands and lies in a container

PlainContent CreaturesIn(ContainerBase& container, const IUIContext& ui) {
    ILidManager& texts = *ui.LidManager();
    PlainContent content = List();
    content.NothingHere = texts.NoCreaturesInAquariumOrHabitat();
    auto* const tank = dynamic_cast<IContainerWithCreatures*>(&container);
    // A container that can't hold creatures gives an empty list with the text for it.
    if (!tank) return content;
    const auto held = Hold(&container);
    // The full list is built before the first card, because each card's closure copies it to open
    // the information with all neighbours at hand. In one joint loop, the first of three creatures
    // would know only itself.
    EditCreatureEncapsulation::All all;
    for (const auto& creature : tank->Creatures().TheItems())
        all.push_back(std::make_shared<EditCreatureEncapsulation>(creature));
    for (const auto& one : all) {
        Entry card = CardOf(one, one->ToCreature(), ui);
        const bool isEgg = MaturityStateExtensions::IsEgg(one->ToCreature()->MaturityState().Get());
        // The kind's name has to move to the details before the given name takes its place in the
        // next line. The other way round, the given name would stand in both.
        card.Details = Lines({card.Name, isEgg ? texts.Hatch() : one->GetSize(ui)});
        card.Name = AsDirectString(one->GivenName());
        card.OnInfo = Stay([held, tank, one, all, &ui] { one->OpenInfoUI(*tank, all, ui); });
        // Takes the action set one line above, so the button and the card do the same.
        card.Operation = Button{.Label = texts.Show(), .OnClick = card.OnInfo};
        content.Entries.push_back(std::move(card));
    }
    // Adds a card that leads to more creatures, but only if this tank can take them.
    if (EditCreatureEncapsulation::CanAddTo(tank))
        content.Entries.push_back(More(
            texts.Creatures(), [held, tank, &ui] { EditCreatureEncapsulation::AddToWithUIIntegration(tank, ui); }, ui));
    return content;
}

// The counterpart for decorations. These have no given name, so the card keeps the name it starts
// with.
PlainContent DecorationsIn(ContainerBase& container, const IUIContext& ui) {
    ILidManager& texts = *ui.LidManager();
    PlainContent content = List();
    auto* const tank = dynamic_cast<IContainerWithDecorations*>(&container);
    if (!tank) return content;
    const auto held = Hold(&container);
    // Complete before the cards are made, as each closure copies the whole list.
    EditDecorationEncapsulation::All all;
    for (const auto& decoration : tank->Decorations().TheItems())
        all.push_back(std::make_shared<EditDecorationEncapsulation>(decoration));
    for (const auto& one : all) {
        Entry card = CardOf(one, one->ToDecoration(), ui);
        card.Details = one->GetRealSizeMaxText(ui);
        card.OnInfo = Stay([held, tank, one, all, &ui] { one->OpenInfoUI(*tank, all, ui); });
        card.Operation = Button{.Label = texts.Show(), .OnClick = card.OnInfo};
        content.Entries.push_back(std::move(card));
    }
    if (EditDecorationEncapsulation::CanAddTo(tank))
        content.Entries.push_back(More(
            texts.Decorations(), [held, tank, &ui] { EditDecorationEncapsulation::AddToWithUIIntegration(tank, ui); },
            ui));
    return content;
}

// Lists the storage under two tabs, 0 for creatures and 1 for decorations.
PlainContent StorageItems(ContainerBase& container, const IUIContext& ui) {
    ILidManager& texts = *ui.LidManager();
    PlainContent content = List();
    content.NothingHere = texts.StorageEmptyInfo();
    // The cast shares ownership with the held container, so the closures need this one pointer
    // only. It is empty if the container isn't a storage.
    const auto storage = std::dynamic_pointer_cast<Storage>(Hold(&container));
    if (!storage) return content;
    content.Tabs = {texts.Creatures(), texts.Decorations()};
    const StorageItemEncapsulation::All all = StorageItemEncapsulation::Create(*storage);
    for (const auto& item : all) {
        const bool isCreature = item->ToCreature() != nullptr;
        // The two pointers have no common type, so one is cast to const void* and the other
        // follows.
        Entry card = CardOf(item, isCreature ? static_cast<const void*>(item->ToCreature()) : item->ToDecoration(), ui);
        card.Tab = isCreature ? 0 : 1;
        // A creature shows its kind in the details and its given name as the title. A decoration
        // keeps its kind as the title and passes null here.
        card.Details = Lines({isCreature ? card.Name : nullptr, item->GetSize(ui)});
        if (isCreature) card.Name = AsDirectString(item->GivenName());
        card.OnInfo = Stay([storage, item, all, &ui] { item->OpenInfoUI(*storage, all, ui); });
        // A delivered item can be placed. One on its way shows the remaining time instead of its
        // size and can be delivered at once for a price.
        if (item->PostalDeliveryState().Get() == PostalDeliveryStates::Delivered) {
            card.Operation =
                Button{.Label = texts.Select(),
                       .OnClick = Stay([storage, item, &ui] { item->PlaceWithUIIntegration(*storage, ui, {}); }),
                       .IsEnabled = item->CanPlace(*storage)};
        } else {
            // One such item is enough for the whole window to tell time; without any it stays off.
            content.TellsTime = true;
            card.Details = texts.GetDeliveryTime(item->RemainingPostalDeliveryTimeInSecondsConsideringSkills().Get());
            card.Operation =
                Button{.Label = texts.DeliverNow(),
                       .OnClick = Stay([storage, item, &ui] { item->DeliverNowWithUIIntegration(*storage, ui, {}); }),
                       .Value = item->GetPriceDeliverNow()};
        }
        content.Entries.push_back(std::move(card));
    }
    const auto slots = std::make_shared<EditStorageEncapsulation>(storage);
    // The slots are shared by creatures and decorations, so the same card for more room goes into
    // both tabs, with the same counts.
    if (BuyResultExtensions::TreatAsSuccessInUI(CodeOf(slots->CanUpgrade())))
        for (const size_t tab : {0, 1}) {
            Entry more = More(
                texts.Storage(), [slots, &ui] { slots->UpgradeWithUIIntegration(ui, {}); }, ui,
                slots->GetPriceUpgrade());
            more.Details = texts.GetAOfB(slots->UsedSlotCount(), slots->MaxSlotCount());
            // This relies on More having set an operation, and replaces only its label.
            more.Operation->Label = texts.Increase();
            more.Tab = tab;
            content.Entries.push_back(std::move(more));
        }
    return content;
}

// Plans a container and offers it. One that found no buyer ends.
template <class TFacade, class TPrototype, class TCollection, class F>
Entry Planned(TPrototype& kind, TCollection& collection, const typename TFacade::Callback& onBought,
              const IUIContext& ui, F plan) {
    // A container has to exist before its water, size and price can be read. This first one serves
    // the card alone and is never offered to the collection.
    const auto sample = plan();
    const auto facade = std::make_shared<TFacade>(sample);
    Entry card{.Name = kind.GetFixedName(ui),
               .Details = facade->GetCurrentWaterType(ui),
               .Picture = facade->GetThumbnailInfo(ui),
               .Icon = IconTypesV2::Habitats,
               .Thing = &kind};
    // Checked at compile time: only an encapsulation with GetSize gets size and volume in front of
    // its water, so nurseries, habitats and aquariums can share this function.
    if constexpr (requires { facade->GetSize(ui); })
        card.Details = Lines({facade->GetSize(ui), AsDirectString(facade->GetVolume(ui)), card.Details});
    Price price;
    // An encapsulation with a current price is asked for that one, the others for their buying
    // price.
    if constexpr (requires { facade->GetCurrentPrice(collection); })
        price = facade->GetCurrentPrice(collection);
    else
        price = facade->GetPriceBuy(collection);
    // Plans a second container at the click, since the sample is gone by then. The captured
    // references mean the collection and the UI themselves, not the parameters of this function,
    // and plan is copied.
    const auto buy = [&collection, onBought, &ui, plan] {
        const auto planned = plan();
        TFacade(planned).AddToWithUIIntegration(collection, ui, onBought);
        // If the collection doesn't have the container after the attempt, nobody owns it as a
        // place, so it is destroyed here.
        if (!collection.Items().Contains(planned.get())) planned->DestroyContainer();
    };
    // A locked kind tells what it waits for and has no way to buy.
    card.Operation = facade->IsLevelLocked()
                         ? WaitsForLevel(*facade, ui)
                         : Button{.Label = ui.LidManager()->Buy(), .OnClick = Leave(buy), .Value = price};
    // Must come after the last use of facade, which reads from the sample.
    sample->DestroyContainer();
    return card;
}

// A place that the player enters; the windows go.
template <class TFacade>
Entry PlaceOf(const std::shared_ptr<TFacade>& facade, const IUIContext& ui) {
    // Makes the card for an existing container, with a button that takes the player there. Some
    // callers replace that operation.
    ContainerBase& container = facade->ToContainer();
    Entry card = CardOf(facade, &container, ui);
    // An empty given name leaves the name that the card already has.
    if (const std::string name = facade->GivenName(); !name.empty()) card.Name = AsDirectString(name);
    // Everything other than a habitat gets the aquarium icon, nurseries included.
    card.Icon = container.ContainerType() == ILogicContainerPrototypeContainerTypes::Habitat ? IconTypesV2::Habitats
                                                                                             : IconTypesV2::Aquarium;
    // The container is held when the card is made, not when the button is clicked, so it is still
    // there for the click.
    card.Operation = Button{.Label = ui.LidManager()->Show(), .OnClick = Leave([&ui, held = Hold(&container)] {
                                                                  held->WorkOnContainer();
                                                                  ui.ModalWindowManager()->CloseAllModalWindows();
                                                              })};
    return card;
}

} // namespace

// Lists what is inside a container for five window types and passes the remaining ones on to
// PlainItems. The index isn't used for the choice.
PlainContent OfContainer(ModalWindowTypes type, ContainerBase& container, int32_t index, const IUIContext& ui) {
    switch (type) {
    case ModalWindowTypes::CreaturesInAquarium:
    case ModalWindowTypes::CreaturesInHabitat:
    case ModalWindowTypes::CreaturesInNursery: return CreaturesIn(container, ui);
    case ModalWindowTypes::DecorationsInAquarium: return DecorationsIn(container, ui);
    case ModalWindowTypes::ItemsInStorage: return StorageItems(container, ui);
    default: break;
    }
    return PlainItems::OfContainer(type, container, ui);
}

// Lists own aquariums, gallery aquariums and nurseries under tabs 0, 1 and 2, along with the
// toggles for automation.
PlainContent Aquariums(GameBase& game, bool nurseriesFirst, const IUIContext& ui) {
    ILidManager& texts = *ui.LidManager();
    IUIManager& manager = *ui.UIManager();
    PlainContent content = List();
    content.Tabs = {texts.AquariumFilterOwn(), texts.AquariumFilterGallery(), texts.Nurseries()};
    content.FirstTab = nurseriesFirst ? 2 : 0;
    // Takes a function instead of the finished toggle, so that the manager is asked for one only
    // if the permission is there.
    const auto toggle = [&](const Text& label, PermissionResults allowed, auto logic) {
        if (PermissionResultExtensions::Has(allowed)) content.Toggles.push_back({label, logic()});
    };
    toggle(texts.AutomateFeeding(), game.Permissions().CanAutomateFeeding(),
           [&] { return manager.GetToggleEncapsulationCallbacksAutomateFeeding(true); });
    toggle(texts.AutomateWaterChange(), game.Permissions().CanAutomateWaterChange(),
           [&] { return manager.GetToggleEncapsulationCallbacksAutomateWaterChange(true); });
    // Serves both kinds of aquarium. It works on local references and runs within this call, while
    // the closures it stores hold the aquarium itself.
    const auto add = [&](Aquarium& aquarium, size_t tab) {
        const auto facade = std::make_shared<EditAquariumEncapsulation>(Hold(&aquarium));
        Entry card = PlaceOf(facade, ui);
        card.Details =
            Lines({facade->GetSize(ui), facade->GetCurrentWaterType(ui),
                   AsDirectString(fmt::format("{} {}", facade->Creatures().Count(), texts.Creatures()->Value()))});
        // Only own aquariums open their information; those of the gallery can just be visited.
        if (tab == 0)
            card.OnInfo = Stay([&manager, held = Hold(&aquarium)] { manager.ShowDetailedAquariumInfo(*held); });
        card.Tab = tab;
        content.Entries.push_back(std::move(card));
    };
    for (const auto& aquarium : game.Aquariums().TheItems()) add(*aquarium, 0);
    // Stands after the own aquariums and before those of the gallery. It sets no tab, whereas the
    // card for a new nursery below has to be put into tab 2.
    if (EditAquariumEncapsulation::CanAddAquarium(game.Aquariums()))
        content.Entries.push_back(More(
            texts.Aquarium(), [&manager] { manager.ShowAddAquarium({}); }, ui));
    for (Aquarium* const aquarium : game.GalleryAquariums().ComputeAvailableAquariums()) add(*aquarium, 1);
    for (const auto& nursery : game.Nurseries().TheItems()) {
        const auto facade = std::make_shared<EditNurseryEncapsulation>(nursery);
        Entry card = PlaceOf(facade, ui);
        card.Details =
            Lines({facade->GetCurrentWaterType(ui), texts.GetAOfB(facade->UsedSlotCount(), facade->MaxSlotCount())});
        // A nursery shows its creatures here, where an own aquarium shows its information.
        card.OnInfo = Stay([facade, &ui] { facade->ShowCreaturesUI(ui); });
        card.Tab = 2;
        content.Entries.push_back(std::move(card));
    }
    if (EditNurseryEncapsulation::CanAddNursery(game.Nurseries())) {
        content.Entries.push_back(More(
            texts.Nursery(), [&manager] { manager.ShowAddNursery({}, {}); }, ui));
        content.Entries.back().Tab = 2;
    }
    return content;
}

// Lists the habitats under two tabs, with those that can be bought in the second.
PlainContent Habitats(GameBase& game, std::optional<ILogicHabitatPrototypeHabitatAbstractedTypes> firstType,
                      const IUIContext& ui) {
    using Types = ILogicHabitatPrototypeHabitatAbstractedTypes;
    ILidManager& texts = *ui.LidManager();
    // Written with the namespace because this function has the same name as the class and hides
    // it.
    kt7::Habitats& habitats = game.Habitats();
    PlainContent content = List();
    content.Tabs = {texts.HabitatAbstractTypeShallow(), texts.HabitatAbstractTypeDeep()};
    // Without a wish the optional is empty and compares unequal, so the first tab opens.
    content.FirstTab = firstType == Types::CanBeBought ? 1 : 0;
    std::vector<std::shared_ptr<EditHabitatEncapsulation>> all;
    for (const auto& habitat : habitats.TheItems()) all.push_back(std::make_shared<EditHabitatEncapsulation>(habitat));
    // Sorted before the cards are made, since entries keep the order in which they are added.
    SortForShop(all);
    for (const auto& facade : all) {
        Entry card = PlaceOf(facade, ui);
        card.Name = facade->GetNameToBeShown(ui);
        card.Details = facade->GetCurrentWaterType(ui);
        card.Tab = HabitatTypeExtensions::GetAbstractedType(facade->HabitatType()) == Types::CanBeBought ? 1 : 0;
        // The level is tested before the purchase, so a habitat that is locked and not yet owned
        // shows the level and no price. In both cases the operation from PlaceOf is replaced, and
        // the player can't enter. Only a usable habitat keeps it and also opens its creatures.
        if (facade->IsLevelLocked())
            card.Operation = WaitsForLevel(*facade, ui);
        else if (!facade->CanUse(habitats))
            card.Operation =
                Button{.Label = texts.Unlock(),
                       .OnClick = Stay([facade, &habitats, &ui] { facade->BuyWithUIIntegration(habitats, ui, {}); }),
                       .Value = facade->GetCurrentPrice(habitats)};
        else
            card.OnInfo = Stay([facade, &ui] { facade->ShowCreaturesUI(ui); });
        content.Entries.push_back(std::move(card));
    }
    // The last card leads to another deep habitat and belongs to the tab where those are listed.
    if (PermissionResultExtensions::HasOrCanFix(game.Permissions().CanAddHabitat())) {
        content.Entries.push_back(More(
            texts.HabitatAbstractTypeDeep(), [&ui] { ui.UIManager()->ShowAddDeepHabitat({}); }, ui));
        content.Entries.back().Tab = 1;
    }
    return content;
}

// For each water that the player has: small, medium, and as large as his skills allow.
PlainContent NewAquariums(GameBase& game, const Action<std::shared_ptr<EditAquariumEncapsulation>>& onBought,
                          const IUIContext& ui) {
    using Types = ILogicAquariumPrototypeAquariumTypes;
    // Null in other modes than the real game. There are no skills to ask then, and the kind's
    // default size is used.
    auto* const career = dynamic_cast<GameReal*>(&game);
    ITutorialManager* const tutorial = ui.TutorialManager();
    const bool isFirst = game.Aquariums().Count() == 0 && tutorial && !tutorial->ShouldUseSpecialAquarium();
    PlainContent content = List();
    // Each type yields a card for each pair of water and size: two waters and three sizes make six
    // cards. The first aquarium of all may be a rectangular one made for the tutorial.
    for (const Types type : {isFirst ? Types::RectTutorial : Types::Rect, Types::Round}) {
        AquariumPrototype* const kind = game.Aquariums().GetTheOnePrototype(type);
        std::vector<SimpleContainerSizeStructBased> sizes;
        for (const float part : {0.0f, 0.5f, 1.0f}) {
            // Picks a point within a range, with the fraction cut off. From 10 to 21, the parts 0,
            // 0.5 and 1 give 10, 15 and 21.
            const auto at = [part](const IntRange& range) {
                return range.Min() + static_cast<int>(part * static_cast<float>(range.Max() - range.Min()));
            };
            SimpleContainerSizeStructBased size = kind->DefaultSize();
            // Round tanks take radius and height from one skill, rectangular ones take three edges
            // from another.
            if (career && type == Types::Round) {
                const auto range =
                    career->Skills().AquaristLargerTanksRound().GetSupportedSize(type, true, false, false);
                size = SimpleContainerSizeStructBased::CreateRound(at(range.Round.RadiusInternalRange),
                                                                   at(range.Round.HeightInternalRange));
            } else if (career) {
                const auto range =
                    career->Skills().AquaristLargerTanksRect().GetSupportedSize(type, true, false, false);
                size = SimpleContainerSizeStructBased::CreateRect(
                    at(range.Rect.XInternalRange), at(range.Rect.YInternalRange), at(range.Rect.ZInternalRange));
            }
            // Equal sizes come one after another, so comparing with the last one is enough. A
            // range from 4 to 5 gives 4, 4 and 5, and the second 4 is dropped. Without skills all
            // three are the default size and one remains.
            if (sizes.empty() || !(sizes.back() == size)) sizes.push_back(size);
        }
        for (const IndividualWaterTypes water :
             IndividualWaterTypesExtensions::ToAllIndividualDoNotAlter(kind->GetSupportedWaterTypes(true)))
            for (const SimpleContainerSizeStructBased& size : sizes) {
                // The function is kept for the purchase and runs again then, so it copies water
                // and size and doesn't refer to the loop.
                Entry card = Planned<EditAquariumEncapsulation>(
                    *kind, game.Aquariums(), onBought, ui, [kind, water, size, &game] {
                        auto parameters = kind->GetDefaultCreationParameters(Identifier::None);
                        // The size is part of what the aquarium is created from and has to be set
                        // first. The water is set on the finished aquarium.
                        parameters.CreationData.ContainerSize = size;
                        const auto aquarium = parameters.Create(game);
                        EditAquariumEncapsulation(aquarium).ResetWaterType(water);
                        return aquarium;
                    });
                card.Picture = nullptr; // there is none of an empty one
                card.Icon = IconTypesV2::Aquarium;
                content.Entries.push_back(std::move(card));
            }
    }
    return content;
}

// Offers a rectangular and a round nursery for each water they support, or only for the one asked
// for.
PlainContent NewNurseries(GameBase& game, std::optional<IndividualWaterTypes> waterType,
                          const Action<std::shared_ptr<EditNurseryEncapsulation>>& onBought, const IUIContext& ui) {
    using Types = ILogicNurseryPrototypeNurseryTypes;
    PlainContent content = List();
    // The first nursery is of a kind of its own; as soon as there is one, the usual kind takes its
    // place.
    for (const Types type : {game.Nurseries().Count() == 0 ? Types::RectFirstBuy : Types::Rect, Types::Round}) {
        NurseryPrototype* const kind = game.Nurseries().GetTheOnePrototype(type);
        // An empty waterType lets all supported waters through. A given one that a kind doesn't
        // support leaves that kind without a card.
        for (const IndividualWaterTypes water :
             IndividualWaterTypesExtensions::ToAllIndividualDoNotAlter(kind->GetSupportedWaterTypes(true)))
            if (!waterType || water == *waterType)
                content.Entries.push_back(
                    Planned<EditNurseryEncapsulation>(*kind, game.Nurseries(), onBought, ui, [kind, water, &game] {
                        const auto nursery = kind->GetDefaultCreationParameters().Create(game);
                        EditNurseryEncapsulation(nursery).ResetWaterType(water);
                        return nursery;
                    }));
    }
    return content;
}

// Offers each available habitat that can be bought. Neither water nor size is set here, so there
// is one card per kind.
PlainContent NewDeepHabitats(GameBase& game, const Action<std::shared_ptr<EditHabitatEncapsulation>>& onBought,
                             const IUIContext& ui) {
    PlainContent content = List();
    for (HabitatPrototype* const kind :
         game.Habitats().GetAvailablePrototypes(ILogicHabitatPrototypeHabitatAbstractedTypes::CanBeBought))
        content.Entries.push_back(
            Planned<EditHabitatEncapsulation>(*kind, game.Habitats(), onBought, ui, [kind, &game] {
                return kind->GetDefaultCreationParameters().Create(game);
            }));
    return content;
}

// Lets the player choose a container for something. The choice says which places are shown, which
// of them fit, and what happens then.
PlainContent Containers(GameBase& game, const SelectAquariumOrHabitat& choice, const IUIContext& ui) {
    ILidManager& texts = *ui.LidManager();
    PlainContent content = List();
    // Generic, since aquariums and habitats come as different types. It captures the choice by
    // value for the button, so the caller's object may be gone by the time of the click.
    const auto add = [&](const auto& container) {
        // Without a test every container fits. ErrorOther gives no card at all, ErrorNoSpace a
        // disabled one, and other results can be selected.
        const MoveFractionOnlyResults fits =
            choice.OnCanSelect ? CodeOf(choice.OnCanSelect(*container)) : MoveFractionOnlyResults::Success;
        if (fits == MoveFractionOnlyResults::ErrorOther) return;
        Entry card = PlaceOf(EditContainerEncapsulation::Create(container), ui);
        // Replaces the way into the container that PlaceOf has set. If the choice has no OnSelect,
        // the answer is true.
        card.Operation =
            Button{texts.Select(), Fn([container, choice] { return !choice.OnSelect || choice.OnSelect(*container); })};
        if (fits == MoveFractionOnlyResults::ErrorNoSpace) // the player sees why it isn't among the others
            card.Operation = Button{.Label = texts.NoCapacity(), .IsEnabled = false};
        content.Entries.push_back(std::move(card));
    };
    // A list in the choice is shown as it is; otherwise all aquariums of the game are, and the
    // habitats below follow the same rule.
    if (choice.ShowAquariums)
        for (const auto& one : choice.Aquariums ? *choice.Aquariums : game.Aquariums().Items().ToArray()) add(one);
    if (choice.ShowHabitats)
        for (const auto& one : choice.Habitats ? *choice.Habitats : game.Habitats().Items().ToArray()) add(one);
    // The storage isn't tested for space and passes its own callback on directly.
    if (choice.ShowStorage)
        content.Entries.push_back({.Name = texts.Storage(),
                                   .Icon = IconTypesV2::Storage,
                                   .Operation = Button{texts.Select(), choice.OnSelectStorage}});
    return content;
}

} // namespace kt7::PlainLists
