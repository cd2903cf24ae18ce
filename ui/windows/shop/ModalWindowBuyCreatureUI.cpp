/*
 * Lets the player fill a tank with creatures from the shop, the hybrids, the storages and the
 * nurseries, all in one list with tabs. Configure reads the kinds, prepares the filter rows and
 * hands the list its callbacks. Items then delivers everything, CardOf and OfferOf describe one
 * item, and OnMade refreshes the amounts and badges and chooses where the list begins. Changes in
 * the tank, its equipment filter, the storages, the nurseries or the player's level make the list
 * work again. The questions of room all rest on Capacity, so the cards and the amounts agree.
 */
#include "ui/windows/shop/ModalWindowBuyCreatureUI.h"

#include "contracts/managers/IGameSessionManagerIVariousLogic.h"
#include "contracts/screen/ITutorialManager.h"
#include "contracts/texts/ILidManager.h"
#include "contracts/trade/TradeResults.h"
#include "contracts/windows/IUIManager.h"
#include "game/containers/base/ContainerBase.h"
#include "game/containers/base/IContainerWithEquipmentFilter.h"
#include "game/containers/nurseries/Nurseries.h"
#include "game/containers/nurseries/Nursery.h"
#include "game/containers/storages/Storage.h"
#include "game/containers/storages/Storages.h"
#include "game/items/EquipmentFilterLevel.h"
#include "game/modes/GameReal.h"
#include "game/skills/FeatureSkills.h"
#include "game/skills/Skills.h"
#include "platform/content/ComponentFields.h"
#include "ui/encapsulations/creatures/BuyCreatureEncapsulation.h"
#include "ui/lists/ItemFilters.h"
#include "ui/widgets/base/TextReplacementV2.h"
#include "ui/widgets/compounds/ItemMarks.h"
#include "ui/widgets/compounds/TankFigures.h"
#include "ui/widgets/controls/ButtonReplacementV2.h"
#include "ui/widgets/messages/Tooltips.h"
#include "ui/windows/TabRow.h"
#include "ui/windows/WindowFrames.h"
#include "ui/windows/kinds/CreaturePrototypeCards.h"

namespace kt7 {

namespace {

// Positions in the rows that MakeMemory builds: sizes first, then tabs in the order shop 0,
// hybrids 1, storage 2, nurseries 3. A change of order there has to be repeated here.
constexpr size_t SizeRow = 0, TabsRow = 1;
constexpr size_t ShopTab = 0, HybridsTab = 1, NurseriesTab = 3;

using Sizes = ILogicCreaturePrototypeSizeClasses;

// The result holds raw pointers and owns nothing, so it may only be used while `kinds` lives.
IUnviewedKinds::Kinds Plain(const CreaturePrototypeArray& kinds) {
    IUnviewedKinds::Kinds plain;
    for (const auto& kind : kinds) plain.push_back(kind.get());
    return plain;
}

} // namespace

ModalWindowBuyCreatureUI::~ModalWindowBuyCreatureUI() = default;

void ModalWindowBuyCreatureUI::Describe(platform::Fields<ModalWindowBuyCreatureUI>& fields) {
    fields("Commons", &ModalWindowBuyCreatureUI::Commons);
    fields("List", &ModalWindowBuyCreatureUI::List);
    fields("UIFilterTabs", &ModalWindowBuyCreatureUI::UIFilterTabs).Optional();
    fields("UIFilterSizeClass", &ModalWindowBuyCreatureUI::UIFilterSizeClass).Optional();
    fields("CreaturesUsedS", &ModalWindowBuyCreatureUI::CreaturesUsedS).Optional();
    fields("CreaturesUsedM", &ModalWindowBuyCreatureUI::CreaturesUsedM).Optional();
    fields("CreaturesUsedL", &ModalWindowBuyCreatureUI::CreaturesUsedL).Optional();
    fields("CreaturesUsedUnits", &ModalWindowBuyCreatureUI::CreaturesUsedUnits).Optional();
    fields("TooltipUsed", &ModalWindowBuyCreatureUI::TooltipUsed).Optional();
    fields("TextFull", &ModalWindowBuyCreatureUI::TextFull).Optional();
    fields("ButtonFilter", &ModalWindowBuyCreatureUI::ButtonFilter).Optional();
    fields("ItemCount", &ModalWindowBuyCreatureUI::ItemCount).Optional();
}

// Throws std::bad_cast if the container of the record can't hold creatures.
IContainerWithCreatures& ModalWindowBuyCreatureUI::Tank() const {
    return dynamic_cast<IContainerWithCreatures&>(*Given().Container);
}

void ModalWindowBuyCreatureUI::Configure() {
    IUIContext& ui = *UIContext();
    GameBase& game = Given().Container->Game();
    Commons->Configure(WindowType(), Closer());
    // These three lists are read once and stay the same while the window is open. Creatures in
    // storages and nurseries are read anew by Items.
    shop_ = Tank().GetAvailableCreaturePrototypesShop();
    hybrids_ = Tank().GetAvailableCreaturePrototypesBreedLibrary();
    collected_ = Tank().GetAvailableCreaturesCollections(true);

    const auto memory = Memory::Of(ui, WindowType(), [this] { return MakeMemory(); });
    // Needs the three lists above, because it calls Items, and has to come before Show, which
    // takes over the memory.
    PrepareRows(*memory);
    // Kept from the opening on, so buying the last creature that fits doesn't push a card in front
    // of the list.
    beginsFull_ = UIFilterTabs && IsFull();
    hasShownWanted_ = false;
    List->ShowCards<CreaturePrototypeBuyCardUI, MoreCardUI>();
    // The order must match SizeRow and TabsRow. A window without tabs passes null for the second
    // row.
    WindowListBase::FilterRows rows{UIFilterSizeClass, UIFilterTabs ? UIFilterTabs->Row : nullptr};
    list_.Show(ui, *List, rows,
               {.Memory = memory,
                .Items = Bind<&ModalWindowBuyCreatureUI::Items>(this),
                .Card = Bind<&ModalWindowBuyCreatureUI::CardOf>(this),
                .CardsInFront = Bind<&ModalWindowBuyCreatureUI::CardsInFront>(this),
                .NothingHere = Bind<&ModalWindowBuyCreatureUI::NothingHere>(this),
                .OnMade = Bind<&ModalWindowBuyCreatureUI::OnMade>(this)});
    // The offers depend on the room in the tank, and the items on what the storages and nurseries
    // hold, so the list follows all of them.
    list_.Follow(Tank().Creatures());
    for (const auto& storage : game.Storages().TheItems()) list_.Follow(storage->Creatures());
    for (const auto& nursery : game.Nurseries().TheItems()) list_.Follow(nursery->Creatures());
    if (game.GamePoints().IsUsed()) list_.Follow(game.GamePoints().Level());
    if (auto* const filtered = dynamic_cast<IContainerWithEquipmentFilter*>(&Tank())) // a better filter makes room
        filtered->ListenForLevelChangeEquipmentFilter(Fn(this, [this] { list_.Changed(); }));
}

void ModalWindowBuyCreatureUI::OnClosing() { list_.Remember(); }

std::shared_ptr<ModalWindowBuyCreatureUI::Memory> ModalWindowBuyCreatureUI::MakeMemory() {
    using enum DisjunctionsWithVisualInfoOptions;
    const auto sign = [](Sizes size) { return LogicCreaturePrototypeSizeClassExtensions::GetIconTypeV2(size); };
    ILidManager& texts = Texts();
    // In the row of sizes nothing need be chosen, and then all sizes show. Of the tabs exactly one
    // is always set.
    const std::vector<ListFilterRow<Item>> rows{
        {AtMostOneWithNoneMeaningNoFilter,
         {{SimpleBuyCreatureEncapsulationFilterSmall::Instance(), nullptr, sign(Sizes::Small)},
          {SimpleBuyCreatureEncapsulationFilterMedium::Instance(), nullptr, sign(Sizes::Medium)},
          {SimpleBuyCreatureEncapsulationFilterLarge::Instance(), nullptr, sign(Sizes::Large)}}},
        {ExactlyOne,
         {{SimpleBuyCreatureEncapsulationFilterShop::Instance(), texts.ShopOfItems(), IconTypesV2::None, true},
          {SimpleBuyCreatureEncapsulationFilterBreedLibraryOrCollection::Instance(), texts.XLibrary()},
          {SimpleBuyCreatureEncapsulationFilterStorage::Instance(), texts.Storage()},
          {SimpleBuyCreatureEncapsulationFilterNursery::Instance(), texts.Nurseries()}}}};
    return std::make_shared<Memory>(*UIContext(), rows,
                                    MultiStageSortingTypes::LevelA_CreatureSizeClassA_CreatureKindA_DefaultA);
}

// Hides the tab for hybrids until the player can crossbreed, chooses the tab of a wanted kind, and drops a filter for
// sizes that would hide all items.
void ModalWindowBuyCreatureUI::PrepareRows(Memory& memory) {
    // Null for a game that isn't a GameReal, which hides the tab for hybrids as well.
    auto* const career = dynamic_cast<GameReal*>(&Given().Container->Game());
    const auto tabs = memory.Rows.GetDisjunction(TabsRow);
    tabs[HybridsTab].SetShownToBeDoneInitially(career && career->Skills().FeatureXBreedAtAll().IsActivatedAtAll());
    auto shown = tabs;
    shown.EnsureInitial();
    memory.Rows.SetCurrentFilterBitmaskAndReturnIfChanged(TabsRow, shown.GetInitialBitMask(), false);
    // Comes after the initial tab was set, so the wanted one wins. For a hybrid the mask is 1u <<
    // 1 = 2, otherwise 1u << 0 = 1. The size mask 0 clears that filter, which could hide the
    // wanted kind.
    if (!WantedKind().IsNone()) {
        memory.Rows.SetCurrentFilterBitmaskAndReturnIfChanged(TabsRow, 1u << (Given().Hybrid ? HybridsTab : ShopTab),
                                                              true);
        memory.Rows.SetCurrentFilterBitmaskAndReturnIfChanged(SizeRow, 0, true);
    }
    // Comes last, when both rows have the masks they will begin with.
    memory.DropIfAllAreHidden(SizeRow, Items());
}

// PrepareRows calls this before the list is shown, so it must not rely on `list_`.
std::vector<ModalWindowBuyCreatureUI::ItemPtr> ModalWindowBuyCreatureUI::Items() const {
    return BuyCreatureEncapsulation::Create(shop_, hybrids_, collected_, MaturityStates::Juvenile,
                                            Tank().GetAvailableCreaturesStorages(),
                                            Tank().GetAvailableCreaturesNurseries());
}

// The offer is passed as a function, so it is worked out when the card asks and not for every item
// in advance.
std::shared_ptr<ItemModelBase> ModalWindowBuyCreatureUI::CardOf(const ItemPtr& item) {
    const auto info = std::make_shared<OperationWithMethodAndPermission<>>(
        Fn(this, [this, item] { item->OpenInfoUIPrototype(*UIContext()); }),
        Fn([item] { return item->CanOpenInfoUIPrototype(); }));
    return std::make_shared<CreaturePrototypeBuyCardModel>(item, info, Hold(&Given().Container->Game()),
                                                           Fn(this, [this, item] { return OfferOf(item); }));
}

CardOffer ModalWindowBuyCreatureUI::OfferOf(const ItemPtr& item) {
    const IUIContext& ui = *UIContext();
    // Starts from no creatures at all: a size is too large if not even an empty tank has room for
    // one. Windows without tabs skip this test.
    const bool isTooLarge = UIFilterTabs && MostOf(item->SizeClass(), Amounts::None()) == 0;
    // Ownership is read from the item's dynamic type. It also rules out repeated purchases below.
    const bool isOwned = dynamic_cast<BuyCreatureEncapsulationImplCreatureBase*>(item.get()) != nullptr;
    // The level lock is tested first, so a locked kind names the level even if the tank is full
    // too.
    return {.Answer = item->IsLevelLocked() ? BuyResults::ErrorInsufficientLevel : item->CanBuyFor(Tank()),
            .Price = item->GetPriceBuy(),
            .Level = item->GetGameLevelRequired(ui, false),
            .Size = LogicCreaturePrototypeSizeClassExtensions::GetIconTypeV2(item->SizeClass()),
            .Full = isTooLarge ? Texts().GetLocalizedString("general.toolargefortank") : nullptr,
            .IsOwned = isOwned,
            .OnBuy = Fn(this,
                        [this, item] {
                            // A tap counts only while no other window lies on top.
                            if (IsTopMost()) item->BuyForWithUIIntegration(Tank(), *UIContext());
                        }),
            .Repeats = !isOwned && item->GetPriceBuy().Currency == Currencies::Coin}; // diamonds: one at a time
}

// For an empty tab, returns how to fill it. Null means "No matching items".
ModalWindowUIBase::Text ModalWindowBuyCreatureUI::NothingHere(bool) {
    // The shop tab isn't listed, so it ends with null.
    const std::pair<Memory::FilterPtr, Text> tabs[] = {
        {SimpleBuyCreatureEncapsulationFilterNursery::Instance(), Texts().NoCreaturesInNursery()},
        {SimpleBuyCreatureEncapsulationFilterStorage::Instance(), Texts().StorageEmptyInfo()},
        {SimpleBuyCreatureEncapsulationFilterBreedLibraryOrCollection::Instance(), Texts().CrossBreedsEmpty()}};
    // Counts with the tab's filter alone and leaves the size aside. If the nurseries hold 3 large
    // creatures and the filter is set to small, the count is 3 and the result null. Only a count
    // of 0 means that the tab itself is empty and gets its text.
    for (const auto& [tab, text] : tabs)
        if (list_.IsFilterSet(tab)) return FilterGetCount(list_.Items(), tab.get()) == 0 ? text : nullptr;
    return nullptr;
}

// A hybrid from the record goes before a wish of the tutorial. None means that no kind is wanted.
Identifier ModalWindowBuyCreatureUI::WantedKind() {
    if (Given().Hybrid) return Given().Hybrid->Id();
    ITutorialManager* const tutorial = UIContext()->TutorialManager();
    return tutorial ? tutorial->WantedKind(TutorialTypes::Buy10Fish) : Identifier::None;
}

// Brings the wanted kind into view only once, so later changes don't pull the list back to it. If
// it isn't among the shown items, the flag stays false and the next run looks again. The early
// return keeps BeginAtTheNewest from moving the list away.
void ModalWindowBuyCreatureUI::OnMade() {
    ShowAmounts();
    ShowBadges();
    if (const Identifier wanted = hasShownWanted_ ? Identifier::None : WantedKind(); !wanted.IsNone())
        for (const ItemPtr& item : list_.Shown())
            if (item->Kind().Id() == wanted) {
                hasShownWanted_ = true;
                return list_.BringIntoView(item);
            }
    list_.BeginAtTheNewest();
}

ModalWindowBuyCreatureUI::Amounts ModalWindowBuyCreatureUI::Capacity() const {
    return Tank().GetMaximumCreatureAmounts(IContainerWithCreaturesCreatureAmountsFilterOptions::CurrentFilter, true);
}

// Full means that not even one more small creature fits. A tank that only refuses a large one
// isn't full yet.
bool ModalWindowBuyCreatureUI::IsFull() const {
    return !Tank().GetCurrentCreatureAmounts().ThisHasSpaceFor(Sizes::Small, Capacity(), false);
}

// Null unless the tank is full, can have an equipment filter and has at least one more level to
// buy. Callers use null as the sign to hide their hint, button or card.
ModalWindowUIBase::Operation ModalWindowBuyCreatureUI::ShowFilters() {
    auto* const filtered = dynamic_cast<IContainerWithEquipmentFilterAndCreatures*>(&Tank());
    if (!IsFull() || !filtered || filtered->ComputeEquipmentFilterLevelsBuyableCount() == 0) return nullptr;
    return std::make_shared<OperationWithMethodAndPermission<>>(Fn(this, [this, filtered] {
        if (IsTopMost()) UIContext()->UIManager()->ShowEquipmentFilters(filtered);
    }));
}

// Returns a card for the next filter, which tells how much room it adds. Empty if the tank wasn't full when the window
// opened, or if ShowFilters has nothing to offer.
std::vector<ScrollModelBase::Ptr> ModalWindowBuyCreatureUI::CardsInFront() {
    const Operation filters = beginsFull_ ? ShowFilters() : nullptr;
    if (!filters) return {};
    // This cast can't fail, since ShowFilters only returns an operation after the same cast has
    // succeeded.
    auto& tank = dynamic_cast<IContainerWithEquipmentFilterAndCreatures&>(Tank());
    namespace Levels = EquipmentFilterLevelLevelExtensions;
    const auto next = Levels::GetNextLevelIfExists(tank.EquipmentFilter().CurrentLevel().Get()->Level());
    // Only the difference counts: if the next filter allows 12 small creatures and the current one
    // 9, the card speaks of 3.
    const Amounts added = tank.GetMaximumCreatureAmounts(next, true).Subtract(Capacity());
    return {std::make_shared<MoreModel>(MoreModel::Settings{
        .Name = Levels::GetName(next, *UIContext()),
        .Details = EquipmentFilterLevelUIV2::RoomInWords(added, false, "equipmentfilter.room.more", Texts()),
        .Button = Texts().Show(),
        .Operation = filters,
        .Icon = IconTypesV2::Filter})};
}

// Tries it out by adding creatures of one size to `beside` until no more fit. The result includes
// those of this size that were there before: with 2 small ones and room for 3 more, the loop runs
// three times and returns 5. It ends only because the capacity is finite for the size.
int ModalWindowBuyCreatureUI::MostOf(Sizes size, Amounts beside) const {
    const Amounts most = Capacity(),
                  one = Amounts::CreateCurrent(size == Sizes::Small, size == Sizes::Medium, size == Sizes::Large, 1);
    while (beside.ThisHasSpaceFor(size, most, false)) beside = beside.Add(one);
    return beside.GetAmount(size);
}

void ModalWindowBuyCreatureUI::ShowAmounts() {
    const Amounts used = Tank().GetCurrentCreatureAmounts(), most = Capacity();
    if (ItemCount) ItemCount->Reconfigure(used.AmountAny, most.AmountAny, OperationWithMethodAndPermission<>::None());
    // Stands for the whole group: if this part exists, the three figures, TextFull and
    // ButtonFilter are used without a further check, so the content must supply them together.
    if (!CreaturesUsedUnits) return;
    const std::pair<CreaturesOrDecoUsedV2*, Sizes> figures[] = {
        {CreaturesUsedS, Sizes::Small}, {CreaturesUsedM, Sizes::Medium}, {CreaturesUsedL, Sizes::Large}};
    for (const auto& [figure, size] : figures) {
        // Counts what fits beside all present creatures. With 3 medium ones and room for 2 more
        // the figure reads 3 of 5, and the 5 shrinks when other sizes take up the room.
        const int room = MostOf(size, used);
        figure->SetEnabled(room > 0); // hides "0 of 0"
        figure->ReconfigureTextKindOfMisuse(LogicCreaturePrototypeSizeClassExtensions::GetIconTypeV2(size),
                                            Texts().GetAOfB(used.GetAmount(size), room),
                                            !used.ThisHasSpaceFor(size, most, false));
    }
    CreaturesUsedUnits->ReconfigureUnitsPercentage(used, most, IsFull());
    const Operation filters = ShowFilters();
    TextFull->ReconfigureOrHide(filters ? Texts().GetLocalizedString("hints.general.18") : nullptr);
    ButtonFilter->SetEnabled(filters != nullptr);
    // The button's callbacks come from the operation, so they are only set when there is one.
    if (filters)
        ButtonFilter->Reconfigure(ButtonReplacementV2Callbacks(
            *UIContext(), IconTypesV2::Filter, filters->AsButtonEncapsulationV2Callbacks(*UIContext())));
    // Asks for the tank when the tooltip needs it, so its numbers aren't fixed here.
    if (TooltipUsed) TooltipUsed->Reconfigure(Fn(this, [this] { return &Tank(); }));
}

// Shows on two tabs how many new hybrids and how many young creatures from nurseries there are.
void ModalWindowBuyCreatureUI::ShowBadges() {
    if (!UIFilterTabs) return;
    IGameSessionManagerIVariousLogic& news = UIContext()->SessionManager()->VariousLogic();
    const bool showsHybrids =
        list_.IsFilterSet(SimpleBuyCreatureEncapsulationFilterBreedLibraryOrCollection::Instance());
    int count = 0;
    // Marks the kinds as viewed before counting, so they no longer count as new while the player
    // has the hybrids tab open. A null source adds nothing.
    const auto add = [&](IUnviewedKinds* unviewed, const CreaturePrototypeArray& kinds) {
        if (unviewed && showsHybrids) unviewed->ConsiderViewed(Plain(kinds));
        if (unviewed) count += unviewed->CountOf(Plain(kinds));
    };
    // Both sources add to one number, because they share a tab: 2 new kinds in the library and 1
    // in the collection give 3.
    add(news.UnviewedInBreedLibrary(), hybrids_);
    add(news.UnviewedInCollection(), collected_);
    UIFilterTabs->SetBadge(HybridsTab, count);
    // Counts all creatures available from nurseries, whether or not the player has seen them.
    UIFilterTabs->SetBadge(NurseriesTab, static_cast<int>(Tank().GetAvailableCreaturesNurseries().size()));
}

} // namespace kt7
