#include "ui/windows/containers/ModalWindowDecorationsUI.h"

#include "contracts/items/DecorationTypes.h"
#include "contracts/texts/ILidManager.h"
#include "contracts/trade/TradeResults.h"
#include "game/containers/base/ContainerBase.h"
#include "game/containers/base/IContainerWithDecorations.h"
#include "game/decorations/ListOfDecorations.h"
#include "platform/content/ComponentFields.h"
#include "ui/lists/ItemFilters.h"
#include "ui/widgets/compounds/TankFigures.h"
#include "ui/widgets/controls/ButtonReplacementV2.h"
#include "ui/windows/WindowFrames.h"
#include "ui/windows/containers/OwnedCards.h"

namespace kt7 {

void ModalWindowDecorationsUI::Describe(platform::Fields<ModalWindowDecorationsUI>& fields) {
    fields("Commons", &ModalWindowDecorationsUI::Commons);
    fields("List", &ModalWindowDecorationsUI::List);
    fields("UIFilterType", &ModalWindowDecorationsUI::UIFilterType);
    fields("ButtonAdd", &ModalWindowDecorationsUI::ButtonAdd);
    fields("ButtonSellAll", &ModalWindowDecorationsUI::ButtonSellAll);
    fields("DecoUsed", &ModalWindowDecorationsUI::DecoUsed);
}

IContainerWithDecorations& ModalWindowDecorationsUI::Tank() const {
    return dynamic_cast<IContainerWithDecorations&>(*Given().Container);
}

std::vector<ModalWindowDecorationsUI::ItemPtr> ModalWindowDecorationsUI::Items() const {
    std::vector<ItemPtr> all;
    for (const auto& decoration : Tank().Decorations().TheItems()) all.push_back(std::make_shared<Item>(decoration));
    return all;
}

void ModalWindowDecorationsUI::Configure() {
    IUIContext& ui = *UIContext();
    Commons->Configure(WindowType(), Closer());
    List->ShowCards<OwnedCardUI>();
    const auto memory = ListMemory<Item>::Of(ui, WindowType(), [this] { return MakeMemory(); });
    if (!IsFullyShown()) memory->DropIfAllAreHidden(0, Items());
    list_.Show(ui, *List, {UIFilterType},
               {.Memory = memory,
                .Items = Bind<&ModalWindowDecorationsUI::Items>(this),
                .Card = Bind<&ModalWindowDecorationsUI::CardOf>(this),
                .NothingHere = Fn(this,
                                  [this](const bool& isFiltered) -> Text {
                                      if (isFiltered) return nullptr;
                                      return Texts().GetLocalizedString("window.decorationsinaquarium.empty");
                                  }),
                .OnMade = Bind<&ModalWindowDecorationsUI::OnMade>(this)});
    list_.Follow(Tank().Decorations());
}

std::shared_ptr<ListMemory<EditDecorationEncapsulation>> ModalWindowDecorationsUI::MakeMemory() {
    using enum ILogicDecorationPrototypeTypes;
    const auto sign = [](ILogicDecorationPrototypeTypes type) {
        return ILogicDecorationPrototypeExtensions::GetIconTypeV2(type);
    };
    const std::vector<ListFilterRow<Item>> rows{
        {DisjunctionsWithVisualInfoOptions::AtMostOneWithNoneMeaningNoFilter,
         {{SimpleDecorationsInAquariumEncapsulationFilterRockType::Instance(), nullptr, sign(Rock)},
          {SimpleDecorationsInAquariumEncapsulationFilterPlantType::Instance(), nullptr, sign(Plant)},
          {SimpleDecorationsInAquariumEncapsulationFilterWoodType::Instance(), nullptr, sign(Wood)},
          {SimpleDecorationsInAquariumEncapsulationFilterShellType::Instance(), nullptr, sign(Shell)},
          {SimpleDecorationsInAquariumEncapsulationFilterCoralType::Instance(), nullptr, sign(Coral)},
          {SimpleDecorationsInAquariumEncapsulationFilterMiscType::Instance(), nullptr, sign(Misc)}}}};
    return std::make_shared<ListMemory<Item>>(*UIContext(), rows,
                                              MultiStageSortingTypes::DecoTypeA_ActualSizeD_FixedNameA_DefaultA);
}

std::shared_ptr<ItemModelBase> ModalWindowDecorationsUI::CardOf(const ItemPtr& item) {
    const IUIContext& ui = *UIContext();
    IContainerWithDecorations& tank = Tank();
    return std::make_shared<OwnedCardModel>(OwnedCardSettings{
        .Thing = item,
        .Name = Fn([item, &ui] { return item->GetFixedName(ui); }),
        .Details = Fn([item, &ui] { return item->GetRealSizeMaxText(ui); }),
        .Shapes = item->GetVariantCountOrNullForNone(ui).value_or(""),
        .Lock = Fn([item, &tank] { return item->GetNewToggleEncapsulationV2CallbacksLockState(tank); }),
        .Info = OwnedCardSettings::Always(
            Fn(this, [this, item] { item->OpenInfoUI(Tank(), list_.Shown(), *UIContext()); })),
        .PriceSell = Fn([item, &tank] { return item->GetPriceSellIn(true, tank); }),
        .CanSell = Fn([item, &tank] { return SellResultExtensions::IsSuccess(item->CanSellIn(tank)); }),
        .Sell = Fn([item, &tank, &ui](const OwnedCardSettings::OnSold& then) {
            item->SellInWithUIIntegration(tank, ui, then);
        }),
        .Growth = {OwnedCardSettings::ChangeOf(item->LockState()),
                   OwnedCardSettings::ChangeOf(item->VirtualSizeBetween0And1())},
    });
}

void ModalWindowDecorationsUI::OnMade() {
    const IUIContext& ui = *UIContext();
    const float full = Tank().CurrentDecorationPercentage();
    DecoUsed->ReconfigurePercentage(full);
    ButtonAdd->Reconfigure(ButtonReplacementV2Callbacks(
        ui, IconTypesV2::Plus, Texts().Add(),
        {WhileOpen([this] { Item::AddToWithUIIntegration(&Tank(), *UIContext()); }), Item::CanAddTo(&Tank())}));
    ButtonAdd->SetHighlighted(full < 0.99f && ShowsHighlights());
    ButtonSellAll->Reconfigure(ButtonReplacementV2Callbacks(
        ui, IconTypesV2::CoinColored, nullptr,
        {WhileOpen([this] {
             Item::SellAllInWithUIIntegration(&Tank(), *UIContext(), Fn(this, [this](const auto& paid) {
                 ButtonSellAll->EmitMonetaryValueNow(paid);
             }));
         }),
         Item::CanSellAllIn(&Tank())}));
}

} // namespace kt7
