/*
 * Shows what the storage holds, with one card per item for placing, selling or speeding up its
 * delivery. Configure connects the list to the storage and rebuilds it when creatures, decorations
 * or the level change. The active filters, asked through Shows, steer the sorting, the text for an
 * empty list and the button that sells everything. CardOf hands over functions instead of fixed
 * values, so a card can follow its item between rebuilds. After each build, OnMade updates what
 * surrounds the list, and CardsBehind may add an offer for more places.
 */
#include "ui/windows/containers/ModalWindowStorageUI.h"

#include "contracts/texts/ILidManager.h"
#include "contracts/trade/TradeResults.h"
#include "contracts/water/WaterTypes.h"
#include "core/results/CodeOf.h"
#include "core/texts/StringJoin.h"
#include "game/containers/storages/Storage.h"
#include "game/core/GameBase.h"
#include "game/core/GamePermissions.h"
#include "game/creatures/ListOfCreatures.h"
#include "game/decorations/ListOfDecorations.h"
#include "game/modes/GameReal.h"
#include "game/skills/FeatureSkills.h"
#include "game/skills/Skills.h"
#include "platform/content/ComponentFields.h"
#include "ui/encapsulations/containers/EditStorageEncapsulation.h"
#include "ui/lists/ItemFilters.h"
#include "ui/widgets/compounds/ItemMarks.h"
#include "ui/widgets/controls/ButtonReplacementV2.h"
#include "ui/windows/TabRow.h"
#include "ui/windows/WindowFrames.h"
#include "ui/windows/containers/OwnedCards.h"
#include "ui/windows/containers/Waters.h"

namespace kt7 {

namespace {

// The values are positions in the row of tabs that MakeMemory builds, so both have to keep the
// same order. The enum is unscoped because OnTheWay serves directly as an index.
enum StorageTabs : size_t { StoredCreatures, StoredDecorations, OnTheWay };

} // namespace

void ModalWindowStorageUI::Describe(platform::Fields<ModalWindowStorageUI>& fields) {
    fields("Commons", &ModalWindowStorageUI::Commons);
    fields("List", &ModalWindowStorageUI::List);
    fields("UIFilterTabs", &ModalWindowStorageUI::UIFilterTabs);
    fields("UIFilterWater", &ModalWindowStorageUI::UIFilterWater);
    fields("ButtonSellAll", &ModalWindowStorageUI::ButtonSellAll);
    fields("ItemCount", &ModalWindowStorageUI::ItemCount);
}

std::shared_ptr<Storage> ModalWindowStorageUI::Storage() const {
    // The cast gives null if the container isn't a Storage. Callers use the result without a
    // check, so the window must be opened with a Storage.
    return std::dynamic_pointer_cast<kt7::Storage>(Given().Container);
}

// Whether there can be deliveries: creatures that the player catches in habitats come by post.
bool ModalWindowStorageUI::GetsPost() const {
    // AsReal gives null for other kinds of games. They have no skill to ask here, so deliveries
    // are taken as possible.
    GameReal* const career = Given().Container->Game().AsReal();
    return !career || career->Skills().FeatureShallowHabitats().IsActivatedAtAll();
}

// The row of waters allows at most one active filter, so false means that items of all waters are
// shown.
bool ModalWindowStorageUI::ShowsOneWater() const {
    return Shows(SimpleStorageEncapsulationFilterFreshwater::Instance()) ||
           Shows(SimpleStorageEncapsulationFilterSaltwater::Instance()) ||
           Shows(SimpleStorageEncapsulationFilterJelly::Instance());
}

MultiStageSortingTypes ModalWindowStorageUI::Order() const {
    using enum MultiStageSortingTypes;
    // One tab is always active, so creatures are what remains after the tests for decorations and
    // deliveries.
    if (Shows(SimpleStorageEncapsulationFilterDecoration::Instance())) return DecoTypeA_ActualSizeD_FixedNameA_DefaultA;
    return Shows(SimpleStorageEncapsulationFilterInDelivery::Instance())
               ? PostalDeliveryTimeA_DefaultA
               : CreatureSizeClassD_LevelA_CreatureKindA_DefaultA;
}

void ModalWindowStorageUI::Configure() {
    IUIContext& ui = *UIContext();
    Commons->Configure(WindowType(), Closer());
    List->ShowCards<OwnedCardUI, MoreCardUI>();
    const auto memory = ListMemory<Item>::Of(ui, WindowType(), [this] { return MakeMemory(); });
    // The memory can be older than this window, in which case MakeMemory doesn't run again.
    // Whether the tab for deliveries is shown can change in the meantime, so it is set at each
    // opening, before the list uses the rows.
    memory->Rows.GetDisjunction(TabsRow)[OnTheWay].SetShownToBeDoneInitially(GetsPost());
    list_.Show(ui, *List, {UIFilterWater, UIFilterTabs->Row},
               {.Memory = memory,
                .Items = Fn(this, [this] { return Item::Create(*Storage()); }),
                .Card = Bind<&ModalWindowStorageUI::CardOf>(this),
                .CardsBehind = Bind<&ModalWindowStorageUI::CardsBehind>(this),
                .Order = Bind<&ModalWindowStorageUI::Order>(this),
                .NothingHere = Fn(this,
                                  [this](const bool& isFiltered) -> Text {
                                      // Null means "No matching items". That is only right for the filter of waters:
                                      // the player doesn't see tabs as filters.
                                      if (isFiltered && ShowsOneWater()) return nullptr;
                                      // Also reached if only the tab leaves nothing to show: a
                                      // storage with four decorations and no creatures gives this
                                      // text on the tab of creatures.
                                      return GetsPost() ? Texts().StorageEmptyInfoHasHabitats()
                                                        : Texts().StorageEmptyInfo();
                                  }),
                .OnMade = Bind<&ModalWindowStorageUI::OnMade>(this)});
    UIFilterWater->Owner().SetActive(
        PermissionResultExtensions::Has(Storage()->Game().Permissions().SupportsSaltwater()));
    // The level is followed as well because the number of places can change without an item coming
    // or going, and both the count in OnMade and the offer in CardsBehind depend on it.
    list_.Follow(Storage()->Creatures());
    list_.Follow(Storage()->Decorations());
    list_.Follow(Storage()->Level());
}

std::shared_ptr<ListMemory<StorageItemEncapsulation>> ModalWindowStorageUI::MakeMemory() {
    using enum DisjunctionsWithVisualInfoOptions;
    const auto sign = [](IndividualWaterTypes water) { return IndividualWaterTypesExtensions::GetIconTypeV2(water); };
    // Configure relies on this order: its widgets are given as waters, then tabs, and TabsRow has
    // to pick the second row. The tab of creatures starts active. At most one water can be chosen,
    // and none means no restriction.
    const std::vector<ListFilterRow<Item>> rows{
        {AtMostOneWithNoneMeaningNoFilter,
         {{SimpleStorageEncapsulationFilterFreshwater::Instance(), nullptr, sign(IndividualWaterTypes::Fresh)},
          {SimpleStorageEncapsulationFilterSaltwater::Instance(), nullptr, sign(IndividualWaterTypes::Salt)},
          {SimpleStorageEncapsulationFilterJelly::Instance(), nullptr, sign(IndividualWaterTypes::Jelly)}}},
        {ExactlyOne,
         {{SimpleStorageEncapsulationFilterCreature::Instance(), Texts().Creatures(), IconTypesV2::None, true},
          {SimpleStorageEncapsulationFilterDecoration::Instance(), Texts().Decorations()},
          {SimpleStorageEncapsulationFilterInDelivery::Instance(), Texts().StorageContentTypeInDelivery()}}}};
    return std::make_shared<ListMemory<Item>>(*UIContext(), rows, MultiStageSortingTypes::DefaultA);
}

// When an item is delivered, only its card changes: the item stays in the list until the next rebuild.
std::shared_ptr<ItemModelBase> ModalWindowStorageUI::CardOf(const ItemPtr& item) {
    const IUIContext& ui = *UIContext();
    const std::shared_ptr<kt7::Storage> storage = Storage();
    // Reads the state on each call, since the functions below run again after the item has
    // arrived.
    const auto isHere = [item] { return item->PostalDeliveryState().Get() == PostalDeliveryStates::Delivered; };
    // The functions hold the item and the storage through shared pointers, but the UI context by
    // reference, so the context has to outlive the card.
    OwnedCardSettings card{
        .Thing = item,
        .Name =
            Fn([item, &ui] { return item->ToCreature() ? AsDirectString(item->GivenName()) : item->GetFixedName(ui); }),
        .Details = Fn([item, isHere, &ui] {
            // The title of a creature is its given name, so its fixed name goes here. A decoration
            // already has the fixed name as its title and shows its size instead, which may be
            // null.
            const Text about = item->ToCreature() ? item->GetFixedName(ui) : item->GetRealSizeMaxTextOrNull(ui);
            if (isHere()) return about;
            // Until the item arrives, a second line gives the remaining time.
            const Text time =
                ui.LidManager()->GetDeliveryTime(item->RemainingPostalDeliveryTimeInSecondsConsideringSkills().Get());
            return IStringExtensions::Join(StringJoinOptions::SeparateLines, {about, time});
        }),
        .StillIs = Fn([isHere] { return isHere() ? IconTypesV2::None : IconTypesV2::Storage; }),
        .Signs = Fn([item] {
            return item->ToCreature() ? item->Attributed().Attributes().Get()
                                      : ILogicAttributedMultipleAttributes::None;
        }),
        .Shapes = item->GetVariantCountOrNullForNone(ui).value_or(""),
        .Info = OwnedCardSettings::Always(
            Fn(this, [this, item] { item->OpenInfoUI(*Storage(), list_.Shown(), *UIContext()); })),
        .Main = Fn([item, storage, isHere, &ui] {
            // One button has two tasks. For an item in delivery it offers to deliver now, at a
            // price; once the state is Delivered, the same function returns the deed for placing,
            // which has no price and depends on CanPlace.
            if (isHere())
                return OwnedCardDeed{ui.LidManager()->GetLocalizedString("general.place"),
                                     std::make_shared<OperationWithMethodAndPermission<>>(
                                         Fn([item, storage, &ui] { item->PlaceWithUIIntegration(*storage, ui, {}); }),
                                         Fn([item, storage] { return item->CanPlace(*storage); }))};
            return OwnedCardDeed{ui.LidManager()->DeliverNow(), OwnedCardSettings::Always(Fn([item, storage, &ui] {
                                     item->DeliverNowWithUIIntegration(*storage, ui, {});
                                 })),
                                 item->GetPriceDeliverNow()};
        }),
        .PriceSell = Fn([item, storage] { return item->GetPriceSellIn(true, *storage); }),
        .CanSell = Fn([item, storage] { return SellResultExtensions::IsSuccess(item->CanSellIn(*storage)); }),
        .Sell = Fn([item, storage, &ui](const OwnedCardSettings::OnSold& then) {
            item->SellInWithUIIntegration(*storage, ui, then);
        }),
        .Changes = {OwnedCardSettings::ChangeOf(item->PostalDeliveryState())},
        .Growth = {OwnedCardSettings::ChangeOf(item->RemainingPostalDeliveryTimeInSecondsConsideringSkills())},
    };
    // Items whose name can't be observed give null. For the others, a new name refreshes the card
    // in the same way as the remaining time does. This has to happen before the settings are moved
    // into the model.
    if (auto* const named = item->GetGivenNameObservable()) card.Growth.push_back(OwnedCardSettings::ChangeOf(*named));
    return std::make_shared<OwnedCardModel>(std::move(card));
}

// Used for the count above the list and for the card behind it, so both offer the same upgrade
// under the same condition. Both functions share ownership of places, which therefore lives as
// long as the operation. Only the upgrade itself needs the window, hence WhileOpen around it
// alone.
ModalWindowStorageUI::Operation ModalWindowStorageUI::MorePlaces() {
    const auto places = std::make_shared<EditStorageEncapsulation>(Storage());
    return std::make_shared<OperationWithMethodAndPermission<>>(
        WhileOpen([this, places] { places->UpgradeWithUIIntegration(*UIContext(), {}); }),
        Fn([places] { return BuyResultExtensions::TreatAsSuccessInUI(CodeOf(places->CanUpgrade())); }));
}

// Returns a card that sells more places. Empty if the storage isn't full or can't be enlarged.
std::vector<ScrollModelBase::Ptr> ModalWindowStorageUI::CardsBehind() {
    EditStorageEncapsulation places(Storage());
    const Operation more = MorePlaces();
    // With 19 of 20 places used there is no card; with 20 of 20 there is one, provided that the
    // upgrade is permitted.
    if (places.UsedSlotCount() < places.MaxSlotCount() || !more->CanOperation()) return {};
    return {std::make_shared<MoreModel>(MoreModel::Settings{.Name = Texts().Increase(),
                                                            .Details = places.GetUpgradeOffer(*UIContext()),
                                                            .Button = Texts().Buy(),
                                                            .Price = places.GetPriceUpgrade(),
                                                            .Operation = more})};
}

// Runs when the list has been made, since it reads both the items and the active tab.
void ModalWindowStorageUI::OnMade() {
    const IUIContext& ui = *UIContext();
    const std::shared_ptr<kt7::Storage> storage = Storage();
    EditStorageEncapsulation places(storage);
    ItemCount->Reconfigure(places.UsedSlotCount(), places.MaxSlotCount(), MorePlaces());
    // Counts over all items and not just those shown, so the badge is the same on each tab: 3 if
    // 10 items include 3 that haven't been delivered.
    UIFilterTabs->SetBadge(OnTheWay, static_cast<int>(std::ranges::count_if(list_.Items(), [](const ItemPtr& item) {
                               return item->PostalDeliveryState().Get() != PostalDeliveryStates::Delivered;
                           })));

    // The button sells all items of the tab, or releases them if they are still being delivered. This includes those
    // that the filter of waters hides.
    const bool showsDecorations = Shows(SimpleStorageEncapsulationFilterDecoration::Instance());
    // Stays at Delivered on the tab of decorations, where it only affects the look of the button,
    // as the call that sells decorations takes no state.
    const auto state = Shows(SimpleStorageEncapsulationFilterInDelivery::Instance()) ? PostalDeliveryStates::InDelivery
                                                                                     : PostalDeliveryStates::Delivered;
    const OwnedCardSettings::OnSold flies =
        Fn(this, [this](const SimpleMonetaryValueStructBased& paid) { ButtonSellAll->EmitMonetaryValueNow(paid); });
    // Keeps the tab and the state as they were when the button was set up, so a tap does what the
    // label and the permission were made for. Another tab needs a new run of OnMade.
    const Action<> sell = Fn(this, [this, storage, flies, showsDecorations, state, &ui] {
        // A tap while the window isn't fully shown must not sell anything.
        if (!IsFullyShown()) return;
        showsDecorations ? Item::SellAllDecorationsInWithUIIntegration(storage.get(), ui, flies)
                         : Item::SellAllCreaturesInWithUIIntegration(storage.get(), state, ui, flies);
    });
    // Only delivered items bring money. For those in delivery the button shows the sign for
    // deleting and no text, because they are released without payment.
    const bool isPaid = state == PostalDeliveryStates::Delivered;
    ButtonSellAll->Reconfigure(
        ButtonReplacementV2Callbacks(ui, isPaid ? IconTypesV2::CoinColored : IconTypesV2::Delete,
                                     isPaid ? Texts().GetLocalizedString("hud.sellall") : nullptr,
                                     {sell, showsDecorations ? Item::CanSellAllDecorationsIn(storage.get())
                                                             : Item::CanSellAllCreaturesIn(storage.get(), state)}));
}

} // namespace kt7
