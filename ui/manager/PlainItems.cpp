/*
 * Builds the windows that are about one thing: a container, a creature, a decoration, a stored
 * item, or a kind that can be bought. Each builder fills a PlainContent and returns it by value,
 * and OfContainer chooses a builder by window type. Texts, prices and enabled flags are read while
 * the content is being built; button actions and IsOver are closures that run later. The closures
 * therefore hold shared pointers to, or copies of, what they act on. They take the UI context, the
 * manager and the game's collections by reference, so those must outlive the content.
 */
#include "ui/manager/PlainItems.h"

#include "contracts/managers/IUIManager.h"
#include "contracts/skills/SkillTypes.h"
#include "game/containers/aquariums/Aquariums.h"
#include "game/containers/base/IContainerWithDecorations.h"
#include "game/containers/storages/Storage.h"
#include "game/items/TimeWarpOptionSpecification.h"
#include "game/modes/GameReal.h"
#include "ui/encapsulations/containers/EditAquariumEncapsulation.h"
#include "ui/encapsulations/containers/EquipmentFilterLevelEncapsulation.h"
#include "ui/encapsulations/creatures/EditCreatureEncapsulation.h"
#include "ui/encapsulations/decorations/EditDecorationEncapsulation.h"
#include "ui/encapsulations/decorations/StorageItemEncapsulation.h"
#include "ui/manager/PlainParts.h"
#include "ui/widgets/displays/ProgressSpecifications.h"

#include <fmt/core.h>

namespace kt7::PlainItems {

using namespace PlainParts;

namespace {

// Keeps just the icon and the text of a progress, so how far it has come is told only as far as
// its default text tells it.
PlainContent::Line LineOf(const ProgressSpecifications::Ptr& progress) {
    return {progress->IconTypeV2(), AsDirectString(progress->GetText(ProgressIndicatorV2Versions::Default))};
}

// Gives one button to each time warp that can be done for this container. If there is none, the
// content holds the warning and no buttons.
PlainContent TimeWarps(ContainerBase& container, const IUIContext& ui) {
    using Options = TimeWarpOptionSpecificationTimeWarpOptions;
    ILidManager& texts = *ui.LidManager();
    PlainContent content{.Message = texts.TimeWarpWarning(), .IsLive = true};
    for (const Options option : platform::EnumValues<Options>()) {
        const auto warp = TimeWarpOptionSpecification::GetOption(option, container);
        // A warp that can't be done is left out altogether, whereas the aquarium window keeps such
        // buttons and disables them.
        if (!warp.CanDo()) continue;
        const std::string time = texts.GetLargestComponentFromSecondsAtMostHours(
            static_cast<float>(warp.Seconds()), ILidManager::TimeUnitOptions::Long, ILidManager::ZeroOptions::Keep);
        // The closure copies warp because the local one ends with this pass of the loop. Label,
        // price and action come from the same warp object, so the button does what it shows.
        content.Buttons.push_back(
            {.Label = AsDirectString(time), .OnClick = Stay([warp, &ui] { warp.Do(ui, {}); }), .Value = warp.Price()});
    }
    return content;
}

// Lists the filter levels of a container, one card per level, with an operation that depends on
// the level's state.
PlainContent FilterLevels(ContainerBase& container, const IUIContext& ui) {
    ILidManager& texts = *ui.LidManager();
    PlainContent content{.Look = PlainLooks::List, .IsLive = true};
    // The cast gives null for a container that has no filter, and the caller then gets a list
    // without entries.
    auto* const tank = dynamic_cast<IContainerWithEquipmentFilterAndCreatures*>(&container);
    if (!tank) return content;
    for (const ILogicEquipmentFilterLevelLevels level : platform::EnumValues<ILogicEquipmentFilterLevelLevels>()) {
        // Shared, because the Buy closure below needs the encapsulation after this pass of the
        // loop has ended.
        const auto filter = std::make_shared<EquipmentFilterLevelEncapsulation>(*tank, level);
        Entry card{.Name = filter->GetName(ui), .Picture = filter->GetThumbnailInfo(ui), .Icon = IconTypesV2::Filter};
        // The three states exclude each other and are tested in this order: a level in use shows a
        // disabled confirmation even if it also counts as locked, a locked one tells what it waits
        // for, and just the remaining ones get a price and can be bought.
        if (filter->IsEnabled())
            card.Operation = Button{.Label = texts.IAPActivated(), .Icon = IconTypesV2::Confirm, .IsEnabled = false};
        else if (filter->IsLevelLocked())
            card.Operation = WaitsForLevel(*filter, ui);
        else
            card.Operation = Button{.Label = texts.Buy(),
                                    .OnClick = Stay([filter, &ui] { filter->BuyWithUIIntegration(ui, {}); }),
                                    .Value = filter->GetPriceUpgradeTo()};
        // The card is moved from here, so anything still to be set on it has to come before this
        // line.
        content.Entries.push_back(std::move(card));
    }
    return content;
}

// Shows an aquarium with its name field, its key figures and the actions on it. The facade
// supplies nearly all the values, and most of the button closures share it.
PlainContent Information(Aquarium& aquarium, const IUIContext& ui) {
    ILidManager& texts = *ui.LidManager();
    IUIManager& manager = *ui.UIManager();
    // The facade and the closures share this pointer, as the reference that came in owns nothing.
    const std::shared_ptr<Aquarium> held = Hold(&aquarium);
    const auto facade = std::make_shared<EditAquariumEncapsulation>(held);
    // The game's own collection, taken by reference: selling removes the aquarium from it, and
    // IsOver looks the aquarium up in it.
    Aquariums& all = aquarium.Game().Aquariums();
    PlainContent content{.Picture = facade->GetThumbnailInfo(ui),
                         .Input = facade->GetGivenNameEncapsulationV2Callbacks(),
                         .IsLive = true,
                         .TellsTime = true};
    const ContainerEarnings earnings = facade->GetEarnings();
    // Size and volume share one line, joined by a comma. The number of creatures is formatted
    // without a unit, so 12 of them give the text "12" beside the fish icon.
    content.Lines = {
        {IconTypesV2::Size, AsDirectString(facade->GetSize(ui)->Value() + ", " + facade->GetVolume(ui))},
        {IconTypesV2::WaterChange, facade->GetCurrentWaterType(ui)},
        {IconTypesV2::Fish, AsDirectString(fmt::format("{}", facade->Creatures().Count()))},
        {IconTypesV2::CoinColored, texts.GetHourlyRewardWithHour(earnings.CoinsForegroundPerHour)},
    };
    // Actions with a condition stay in the row and are disabled while it fails, so the others
    // don't change places. Creatures, decorations and publishing have no condition here. The price
    // for selling is marked as a gain, as the player receives it.
    content.Buttons = {
        {texts.Creatures(), Stay([facade, &ui] { facade->ShowCreaturesUI(ui); }), IconTypesV2::Fish},
        {texts.Decorations(), Stay([held, &manager] { manager.ShowDecorationsInContainer(held.get()); }),
         IconTypesV2::Deco},
        {.Label = texts.EquipmentFilters(),
         .OnClick = Stay([facade, &ui] { facade->ShowEquipmentFiltersUI(ui); }),
         .Icon = IconTypesV2::Filter,
         .IsEnabled = facade->CanShowEquipmentFiltersUI()},
        {.Label = texts.GetModalWindowHeader(ModalWindowTypes::TimeWarp),
         .OnClick = Stay([facade, &ui] { facade->ShowTimeWarpUI(ui); }),
         .Icon = IconTypesV2::TimeWarp,
         .IsEnabled = facade->CanShowTimeWarpUI()},
        {.Label = texts.CloneAquarium(),
         .OnClick = Stay([facade, &ui] { facade->ShowCloneAquariumUI(ui, {}); }),
         .Icon = IconTypesV2::Clone,
         .IsEnabled = facade->CanCloneAquarium()},
        {texts.AquariumPublish(), Stay([facade, &ui] { facade->ShowPublicationDetails(ui); }), IconTypesV2::Share},
        {.Label = texts.ChangeWater(),
         .OnClick = Stay([facade, &ui] { facade->ChangeWaterWithUIIntegration(ui); }),
         .Icon = IconTypesV2::WaterChange,
         .IsEnabled = facade->CanChangeWater()},
        {.Label = texts.Sell(),
         .OnClick = Stay([facade, &all, &ui] { facade->RemoveFromWithUIIntegration(all, ui, {}); }),
         .Value = facade->GetPriceSell(all),
         .IsGain = true,
         .IsEnabled = facade->CanRemoveFrom(all)},
    };
    // The window is over once the aquarium has left the collection, by its own Sell button or in
    // some other way. The lookup goes by address, and held keeps that address valid until then.
    content.IsOver = Fn([held, &all] { return !all.TheItems().Contains(held.get()); });
    return content;
}

} // namespace

// Sends a window type to its builder. Time warps and filters are tried for whatever container
// comes in, and the filter builder checks for itself whether the container suits.
PlainContent OfContainer(ModalWindowTypes type, ContainerBase& container, const IUIContext& ui) {
    if (type == ModalWindowTypes::TimeWarp) return TimeWarps(container, ui);
    if (type == ModalWindowTypes::EquipmentFilters) return FilterLevels(container, ui);
    // Null for anything but an aquarium. The last line then answers with an empty content, even if
    // the type asks for aquarium information.
    auto* const aquarium = dynamic_cast<Aquarium*>(&container);
    return type == ModalWindowTypes::DetailedAquariumInfo && aquarium ? Information(*aquarium, ui) : PlainContent();
}

// Shows a creature within the container it lives in. With basicOnly the player sees the same facts
// but can't act on them.
PlainContent OfCreature(IContainerWithCreatures& container, const std::shared_ptr<EditCreatureEncapsulation>& creature,
                        bool basicOnly, const IUIContext& ui) {
    ILidManager& texts = *ui.LidManager();
    IUIManager& manager = *ui.UIManager();
    // Two handles to the same container: held keeps it alive, while tank has the interface that
    // the calls need. A closure that uses tank captures held as well, since tank is a raw pointer
    // and owns nothing.
    const std::shared_ptr<ContainerBase> held = Hold(&container.AsContainerBase());
    IContainerWithCreatures* const tank = &container;
    // The encapsulation must have a creature at this point, because the pointer is dereferenced
    // unchecked.
    Creature& item = *creature->ToCreature();
    // Decides two things below: whether the second line tells of hatching or of size, and whether
    // the growth button is labelled for hatching or for growing.
    const bool isEgg = MaturityStateExtensions::IsEgg(item.MaturityState().Get());
    // Asked once and used for two buttons, so moving to another aquarium and moving to the storage
    // are on or off together.
    const bool canLeave = MoveFromResultExtensions::IsSuccess(creature->CanMoveFrom(container));
    PlainContent content{.Title = creature->GetFixedName(ui),
                         .Picture = creature->GetThumbnailInfo(ui),
                         .Input = creature->GetGivenNameEncapsulationV2Callbacks(ui, container),
                         .IsLive = true,
                         .TellsTime = true};
    // There are four lines in either case; an egg has its nursery progress where a hatched
    // creature has its size.
    content.Lines = {{IconTypesV2::Fish, creature->GetScientificName(ui)},
                     isEgg ? LineOf(ProgressSpecifications::MaturityStatedNursery(ui, item))
                           : PlainContent::Line{IconTypesV2::Size, creature->GetSize(ui)},
                     LineOf(ProgressSpecifications::Happinessable(ui, item)),
                     LineOf(ProgressSpecifications::Feedable(ui, item, true))};
    // Breeding adds a fifth line, and only while its progress is enabled.
    if (const auto breeding = ProgressSpecifications::Breedable(ui, item, item, item, container); breeding->IsEnabled())
        content.Lines.push_back(LineOf(breeding));
    // This is set before the basicOnly return, so the window without actions also ends when the
    // creature leaves the tank, for example after being sold elsewhere.
    content.IsOver =
        Fn([held, tank, creature] { return !tank->Creatures().TheItems().Contains(creature->ToCreature()); });
    // Leaves one button, which has a label and no action of its own.
    if (basicOnly) {
        content.Buttons = {{texts.Okay()}};
        return content;
    }
    // Missing funds leave a button on: it leads to the shop.
    content.Buttons = {
        {.Label = texts.Sell(),
         .OnClick = Stay([held, tank, creature, &ui] { creature->SellInWithUIIntegration(*tank, ui, {}); }),
         .Value = creature->GetPriceSellIn(true, container),
         .IsGain = true,
         .IsEnabled = SellResultExtensions::IsSuccess(creature->CanSellIn(container))},
        {.Label = texts.Breed(),
         .OnClick = Stay([held, creature, &ui] { creature->BreedWithUIIntegration(ui, {}); }),
         .Value = creature->GetPriceBreed(true),
         .IsEnabled = BreedResultExtensions::TreatAsSuccessInUI(creature->CanBreed())},
        {.Label = isEgg ? texts.InstantHatch() : texts.InstantGrow(),
         .OnClick = Stay([held, tank, creature, &ui] { creature->InstantGrowInWithUIIntegration(tank, ui, {}); }),
         .Value = creature->GetPriceInstantGrowIn(tank, true),
         .IsEnabled = InstantGrowResultExtensions::TreatAsSuccessInUI(creature->CanInstantGrowIn(tank))},
        {.Label = texts.Aquariums(),
         .OnClick = Stay([held, tank, creature, &ui] { creature->MoveFromWithUIIntegration(*tank, ui, {}); }),
         .Icon = IconTypesV2::MoveItem,
         .IsEnabled = canLeave},
        {.Label = texts.Storage(),
         .OnClick = Stay([held, tank, creature, &ui] { creature->MoveToStorageWithUIIntegration(*tank, ui, {}); }),
         .Icon = IconTypesV2::Storage,
         .IsEnabled = canLeave},
        {.Label = texts.Recolor(),
         .OnClick =
             Stay([held, creature, &manager] { manager.ShowRecolorCreature(creature->ToCreature(), held.get()); }),
         .Icon = IconTypesV2::Color,
         .IsEnabled = RecolorResultExtensions::IsSuccess(creature->CanRecolorAtAllIn(tank))},
        {.Label = texts.Personalize(),
         .OnClick =
             Stay([held, creature, &manager] { manager.ShowPersonalizeCreature(creature->ToCreature(), held.get()); }),
         .Icon = IconTypesV2::Personalize,
         .IsEnabled = PersonalizeResultExtensions::IsSuccess(creature->CanPlaceStickerAtAllIn(tank))},
        {texts.Info(), Stay([creature, &manager] { manager.ShowCreaturePrototypeInfoGeneral(creature->Kind()); }),
         IconTypesV2::Info},
    };
    return content;
}

// Shows a decoration within its container, with selling, moving and, where there are some, its
// variants.
PlainContent OfDecoration(IContainerWithDecorations& container,
                          const std::shared_ptr<EditDecorationEncapsulation>& decoration, const IUIContext& ui) {
    ILidManager& texts = *ui.LidManager();
    const std::shared_ptr<ContainerBase> held = Hold(&container.AsContainerBase());
    IContainerWithDecorations* const tank = &container;
    PlainContent content{.Title = decoration->GetFixedName(ui),
                         .Message = decoration->GetRealSizeMaxText(ui),
                         .Picture = decoration->GetThumbnailInfo(ui),
                         .IsLive = true};
    // Selling and moving depend on what the decoration allows in this container; the way to the
    // storage is offered without a condition.
    content.Buttons = {
        {.Label = texts.Sell(),
         .OnClick = Stay([held, tank, decoration, &ui] { decoration->SellInWithUIIntegration(*tank, ui, {}); }),
         .Value = decoration->GetPriceSellIn(true, container),
         .IsGain = true,
         .IsEnabled = SellResultExtensions::IsSuccess(decoration->CanSellIn(container))},
        {.Label = texts.Aquariums(),
         .OnClick = Stay([held, tank, decoration, &ui] { decoration->MoveFromWithUIIntegration(*tank, ui, {}); }),
         .Icon = IconTypesV2::MoveItem,
         .IsEnabled = MoveFromResultExtensions::IsSuccess(decoration->CanMoveFrom(container))},
        {texts.Storage(),
         Stay([held, tank, decoration, &ui] { decoration->MoveToStorageWithUIIntegration(*tank, ui, {}); }),
         IconTypesV2::Storage}};
    // Both arrows appear as soon as one of them has somewhere to go. On the first of three
    // variants, Previous is disabled and Next is enabled; in the middle both are enabled. A
    // decoration with a single variant gets neither.
    if (decoration->HasNextVariant(container) || decoration->HasPreviousVariant(container)) {
        content.Buttons.push_back({.OnClick = Stay([held, tank, decoration] { decoration->SetPreviousVariant(*tank); }),
                                   .Icon = IconTypesV2::Previous,
                                   .IsEnabled = decoration->HasPreviousVariant(container)});
        content.Buttons.push_back({.OnClick = Stay([held, tank, decoration] { decoration->SetNextVariant(*tank); }),
                                   .Icon = IconTypesV2::Next,
                                   .IsEnabled = decoration->HasNextVariant(container)});
    }
    // Over once the decoration is no longer in the container, whether it was sold, moved or
    // stored.
    content.IsOver =
        Fn([held, tank, decoration] { return !tank->Decorations().TheItems().Contains(decoration->ToDecoration()); });
    return content;
}

// Shows something in the storage, be it a creature or a decoration, delivered or still on its way.
PlainContent OfStored(const std::shared_ptr<Storage>& storage, const std::shared_ptr<StorageItemEncapsulation>& item,
                      const IUIContext& ui) {
    ILidManager& texts = *ui.LidManager();
    // Read once, so that the message, the ticking time and the last button agree on whether the
    // item is here.
    const bool hasArrived = item->PostalDeliveryState().Get() == PostalDeliveryStates::Delivered;
    PlainContent content{.Title = item->GetFixedName(ui),
                         .Picture = item->GetThumbnailInfo(ui),
                         .IsLive = true,
                         .TellsTime = !hasArrived};
    // Parts that don't apply are passed as null: the given name for a decoration, the delivery
    // time for an item that has arrived.
    content.Message = Lines(
        {item->ToCreature() ? AsDirectString(item->GivenName()) : nullptr, item->GetSize(ui),
         item->GetRealSizeMaxTextOrNull(ui),
         hasArrived ? nullptr
                    : texts.GetDeliveryTime(item->RemainingPostalDeliveryTimeInSecondsConsideringSkills().Get())});
    // Selling doesn't depend on the delivery, so the button is there for items on their way too.
    content.Buttons = {{.Label = texts.Sell(),
                        .OnClick = Stay([storage, item, &ui] { item->SellInWithUIIntegration(*storage, ui, {}); }),
                        .Value = item->GetPriceSellIn(true, *storage),
                        .IsGain = true,
                        .IsEnabled = SellResultExtensions::IsSuccess(item->CanSellIn(*storage))}};
    // The second button is either placing or delivering at once for a price. An item on its way
    // can't be placed from here.
    if (hasArrived)
        content.Buttons.push_back(
            {.Label = texts.Aquariums(),
             .OnClick = Stay([storage, item, &ui] { item->PlaceWithUIIntegration(*storage, ui, {}); }),
             .Icon = IconTypesV2::MoveItem,
             .IsEnabled = item->CanPlace(*storage)});
    else
        content.Buttons.push_back(
            {.Label = texts.DeliverNow(),
             .OnClick = Stay([storage, item, &ui] { item->DeliverNowWithUIIntegration(*storage, ui, {}); }),
             .Value = item->GetPriceDeliverNow()});
    // An item counts as a decoration if it has no creature, and is looked up in the matching
    // collection of the storage.
    content.IsOver = Fn([storage, item] {
        return item->ToCreature() ? !storage->Creatures().TheItems().Contains(item->ToCreature())
                                  : !storage->Decorations().TheItems().Contains(item->ToDecoration());
    });
    return content;
}

// What it takes to buy one.
template <class TKind>
static void AddTerms(PlainContent& content, TKind& kind, const Price& price, const IUIContext& ui) {
    // A required level of 0 adds no line; a kind that needs level 5 gets one.
    if (kind.GameLevelRequired() > 0)
        content.Lines.push_back({IconTypesV2::LevelColored, kind.GetGameLevelRequired(ui, true)});
    // Only a price that is a real amount is listed, so the number of lines differs between kinds.
    if (price.IsRealAmount())
        content.Lines.push_back({IconTypesV2::ShoppingCart, AsDirectString(price.GetText(ui, true))});
}

// Describes a kind of creature before there is one. No closure captures kind, so the reference is
// needed just for the duration of this call.
PlainContent OfKind(CreaturePrototypeEncapsulation& kind, const IUIContext& ui) {
    ILidManager& texts = *ui.LidManager();
    PlainContent content{.Title = kind.GetFixedName(ui), .Picture = kind.GetThumbnailInfo(ui)};
    content.Lines = {{IconTypesV2::Fish, kind.GetScientificName(ui)},
                     {IconTypesV2::Size, kind.GetMaxSize(ui)},
                     {IconTypesV2::WaterChange, kind.GetSupportedWaterTypes(ui)}};
    // The price depends on maturity; the one listed is for a juvenile.
    AddTerms(content, kind, kind.GetPriceBuy(MaturityStates::Juvenile), ui);
    content.Buttons = {{texts.Okay()}};
    return content;
}

// The same for a kind of decoration, with its size as the one fixed line.
PlainContent OfKind(DecorationPrototypeEncapsulation& kind, const IUIContext& ui) {
    PlainContent content{.Title = kind.GetFixedName(ui), .Picture = kind.GetThumbnailInfo(ui)};
    content.Lines = {{IconTypesV2::Size, kind.GetRealSizeMaxText(ui)}};
    // Decorations have no maturity, so their price needs no further choice.
    AddTerms(content, kind, kind.GetPriceBuy(), ui);
    content.Buttons = {{ui.LidManager()->Okay()}};
    return content;
}

} // namespace kt7::PlainItems
