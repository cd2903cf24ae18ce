#include "ui/windows/shop/ModalWindowBuyDecorationUI.h"

#include "contracts/gfx/GfxGameEnums.h"
#include "contracts/managers/IGameSessionManagerIUIData.h"
#include "contracts/texts/ILidManager.h"
#include "contracts/trade/TradeResults.h"
#include "game/containers/base/ContainerBase.h"
#include "game/containers/storages/Storage.h"
#include "game/containers/storages/Storages.h"
#include "game/core/GameBase.h"
#include "platform/content/ComponentFields.h"
#include "ui/lists/ItemFilters.h"
#include "ui/widgets/compounds/TankFigures.h"
#include "ui/windows/TabRow.h"
#include "ui/windows/WindowFrames.h"
#include "ui/windows/shop/BuyDecorationCard.h"

namespace kt7 {

namespace {

constexpr size_t TypeRow = 0;

} // namespace

ModalWindowBuyDecorationUI::~ModalWindowBuyDecorationUI() = default;

void ModalWindowBuyDecorationUI::Describe(platform::Fields<ModalWindowBuyDecorationUI>& fields) {
    fields("Commons", &ModalWindowBuyDecorationUI::Commons);
    fields("List", &ModalWindowBuyDecorationUI::List);
    fields("UIFilterTabs", &ModalWindowBuyDecorationUI::UIFilterTabs);
    fields("UIFilterDecoType", &ModalWindowBuyDecorationUI::UIFilterDecoType);
    fields("Gauge", &ModalWindowBuyDecorationUI::Gauge);
}

IContainerWithDecorations& ModalWindowBuyDecorationUI::Tank() const {
    return dynamic_cast<IContainerWithDecorations&>(*Given().Container);
}

void ModalWindowBuyDecorationUI::Configure() {
    IUIContext& ui = *UIContext();
    GameBase& game = Given().Container->Game();
    Commons->Configure(WindowType(), Closer());
    const auto memory = Memory::Of(ui, WindowType(), [this] { return MakeMemory(); });
    memory->DropIfAllAreHidden(TypeRow, Items());
    List->ShowCards<BuyDecorationCardUI>();
    list_.Show(ui, *List, {UIFilterDecoType, UIFilterTabs->Row},
               {.Memory = memory,
                .Items = Bind<&ModalWindowBuyDecorationUI::Items>(this),
                .Card = Bind<&ModalWindowBuyDecorationUI::CardOf>(this),
                .NothingHere = Bind<&ModalWindowBuyDecorationUI::NothingHere>(this),
                .OnMade = Bind<&ModalWindowBuyDecorationUI::OnMade>(this)});
    list_.Follow(Tank().Decorations());
    for (const auto& storage : game.Storages().TheItems()) list_.Follow(storage->Decorations());
    if (game.GamePoints().IsUsed()) list_.Follow(game.GamePoints().Level());
}

void ModalWindowBuyDecorationUI::OnClosing() { list_.Remember(); }

std::shared_ptr<ModalWindowBuyDecorationUI::Memory> ModalWindowBuyDecorationUI::MakeMemory() {
    using enum DisjunctionsWithVisualInfoOptions;
    using Types = ILogicDecorationPrototypeTypes;
    const auto sign = [](Types type) { return ILogicDecorationPrototypeExtensions::GetIconTypeV2(type); };
    ListFilterRow<Item> tabs{ExactlyOne, {}};
    if (Given().IsAquascapeMission())
        tabs.Filters = {{SimpleBuyDecorationEncapsulationFilterOtherContainer::Instance(),
                         Texts().AquascapeMissionItems(), IconTypesV2::None, true}};
    else
        tabs.Filters = {
            {SimpleBuyDecorationEncapsulationFilterShop::Instance(), Texts().ShopOfItems(), IconTypesV2::None, true},
            {SimpleBuyDecorationEncapsulationFilterStorage::Instance(), Texts().Storage()}};
    const std::vector<ListFilterRow<Item>> rows{
        {AtMostOneWithNoneMeaningNoFilter,
         {{SimpleBuyDecorationEncapsulationFilterRockType::Instance(), nullptr, sign(Types::Rock)},
          {SimpleBuyDecorationEncapsulationFilterPlantType::Instance(), nullptr, sign(Types::Plant)},
          {SimpleBuyDecorationEncapsulationFilterWoodType::Instance(), nullptr, sign(Types::Wood)},
          {SimpleBuyDecorationEncapsulationFilterShellType::Instance(), nullptr, sign(Types::Shell)},
          {SimpleBuyDecorationEncapsulationFilterCoralType::Instance(), nullptr, sign(Types::Coral)},
          {SimpleBuyDecorationEncapsulationFilterMiscType::Instance(), nullptr, sign(Types::Misc)}}},
        tabs};
    return std::make_shared<Memory>(*UIContext(), rows,
                                    MultiStageSortingTypes::LevelA_DecoTypeA_SizeD_FixedNameA_DefaultA);
}

std::vector<ModalWindowBuyDecorationUI::ItemPtr> ModalWindowBuyDecorationUI::Items() const {
    return BuyDecorationEncapsulation::Create(Tank().GetAvailableDecorationPrototypesShop(),
                                              Tank().GetAvailableDecorationsStorage(),
                                              Tank().GetAvailableDecorationsOtherContainers());
}

std::shared_ptr<ItemModelBase> ModalWindowBuyDecorationUI::CardOf(const ItemPtr& item) {
    const auto info = std::make_shared<OperationWithMethodAndPermission<>>(
        Fn(this, [this, item] { item->OpenInfoUIPrototype(*UIContext()); }),
        Fn([item] { return item->CanOpenInfoUIPrototype(); }));
    return std::make_shared<BuyDecorationCardModel>(item, info, Hold(&Given().Container->Game()),
                                                    Fn(this, [this, item] { return OfferOf(item); }));
}

CardOffer ModalWindowBuyDecorationUI::OfferOf(const ItemPtr& item) {
    const bool isKind = dynamic_cast<BuyDecorationEncapsulationImplDecorationPrototypeShop*>(item.get()) != nullptr;
    const bool isOffered = dynamic_cast<BuyDecorationEncapsulationImplDecorationOtherContainer*>(item.get()) != nullptr;
    return {.Answer =
                item->IsLevelLocked() && !isOffered ? BuyResults::ErrorInsufficientLevel : item->CanBuyFor(Tank()),
            .Price = item->GetPriceBuy(),
            .Level = item->GetGameLevelRequired(*UIContext(), false),
            .Size = IconTypesV2::Deco,
            .IsOwned = !isKind,
            .OnBuy = Fn(this, [this, item] {
                if (!IsTopMost()) return;
                item->BuyForWithUIIntegration(Tank(), *UIContext(), Bind<&ModalWindowBuyDecorationUI::OnBought>(this));
            })};
}

// Null means "No matching items".
ModalWindowUIBase::Text ModalWindowBuyDecorationUI::NothingHere(bool isFiltered) {
    if (Given().IsAquascapeMission())
        return isFiltered ? nullptr : Texts().GetLocalizedString("general.aquascapemissionitems.allplaced");
    const auto& stored = SimpleBuyDecorationEncapsulationFilterStorage::Instance();
    const bool isEmpty = list_.IsFilterSet(stored) && FilterGetCount(list_.Items(), stored.get()) == 0;
    return isEmpty ? Texts().StorageEmptyInfo() : nullptr;
}

void ModalWindowBuyDecorationUI::OnMade() {
    Gauge->ReconfigurePercentage(Tank().CurrentDecorationPercentage());
    list_.BeginAtTheNewest();
}

void ModalWindowBuyDecorationUI::OnBought(const std::shared_ptr<Decoration>& decoration) {
    if (!decoration) return;
    IGameSessionManagerIUIData& session = UIContext()->SessionManager()->UIData();
    session.UIMode().Request(Given().IsAquascapeMission() ? GameUIModes::AquascapeMissionEditDeco
                                                          : GameUIModes::AquariumEditDeco);
    session.EditDecorationMode().SetSelection(decoration.get());
    session.EditDecorationMode().RequestSelectionMode(IGfxDecorationGfxSelectionEditMode::Move);
    CloseWithAllBelow();
}

} // namespace kt7
