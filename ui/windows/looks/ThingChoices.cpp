/*
 * Fills two windows in which the player picks by tapping a card: one for stickers, one for the
 * variants of a decoration. Configure sets the current choice in list_ and then hands the list its
 * callbacks: Items builds the entries from the data in Given(), and CardOf wraps an entry in a
 * model whose tap passes the choice to OnSelect. With a pack, the sticker window only displays its
 * cards. With a single variant, the other window shows one large card and leaves the list unused.
 */
#include "ui/windows/looks/ThingChoices.h"

#include "contracts/creatures/StickerPacks.h"
#include "contracts/texts/ILidManager.h"
#include "game/core/GameBase.h"
#include "platform/content/ComponentFields.h"
#include "ui/lists/ItemFilters.h"
#include "ui/widgets/base/TextReplacementV2.h"
#include "ui/windows/TabRow.h"
#include "ui/windows/WindowFrames.h"

namespace kt7 {

using Method = OperationWithMethodAndPermission<>;
using PackTypes = ILogicStickerPackPackTypes;

ModalWindowSelectStickerPrototypeUI::~ModalWindowSelectStickerPrototypeUI() = default;

void ModalWindowSelectStickerPrototypeUI::Describe(platform::Fields<ModalWindowSelectStickerPrototypeUI>& fields) {
    fields("Commons", &ModalWindowSelectStickerPrototypeUI::Commons);
    fields("List", &ModalWindowSelectStickerPrototypeUI::List);
    fields("UIFilterTabs", &ModalWindowSelectStickerPrototypeUI::UIFilterTabs);
}

void ModalWindowSelectStickerPrototypeUI::Configure() {
    Commons->Configure(WindowType(), Closer());
    List->ShowPairs("StickerPair");
    // This must come before Show: Memory() runs while the arguments of Show are built, and it
    // reads list_.Selected() to choose the tab. With no current sticker, the selection is null.
    list_.Select(Given().Present ? std::make_shared<Item>(Given().Present) : nullptr);
    list_.Show(*UIContext(), *List, {UIFilterTabs->Row},
               {.Memory = Memory(),
                .Items = Bind<&ModalWindowSelectStickerPrototypeUI::Items>(this),
                .Card = Bind<&ModalWindowSelectStickerPrototypeUI::CardOf>(this),
                .InPairs = true});
    list_.BringIntoView(list_.Selected());
}

// Returns the ListMemory, in which the tab of the current sticker is chosen or, if there is none, the tab that was
// shown last. The contents of a pack have no tabs.
std::shared_ptr<ListMemory<SelectStickerPrototypeEncapsulation>> ModalWindowSelectStickerPrototypeUI::Memory() {
    const auto make = [this] {
        std::vector<ListFilterRow<Item>> tabs;
        // The order of the two tabs fixes their bits in the filter mask: the default tab is bit 0
        // (mask 1), the premium tab is bit 1 (mask 2). Memory() relies on this below.
        if (!Given().Pack)
            tabs.push_back({DisjunctionsWithVisualInfoOptions::ExactlyOne,
                            {{SimpleSelectStickerPrototypeEncapsulationFilterTypeDefault::Instance(),
                              Texts().StickerSourceDefault(), IconTypesV2::None, true},
                             {SimpleSelectStickerPrototypeEncapsulationFilterTypePremium::Instance(),
                              Texts().StickerSourcePremium()}}});
        return std::make_shared<ListMemory<Item>>(*UIContext(), tabs, MultiStageSortingTypes::DefaultA);
    };
    // A pack gets a new memory on each call instead of the one looked up by window type, because
    // that one has the row of tabs and this one has none.
    if (Given().Pack) return make();
    const auto memory = ListMemory<Item>::Of(*UIContext(), WindowType(), make);
    if (list_.Selected()) {
        const bool isPremium = list_.Selected()->StickerPack().PackType() == PackTypes::Premium;
        // Row 0 is the only row of tabs. A current sticker from a premium pack gives mask 2; one
        // from a pack of another type gives mask 1. Without this, the current sticker could lie
        // under a tab that is not shown.
        memory->Rows.SetCurrentFilterBitmaskAndReturnIfChanged(0, isPremium ? 2 : 1, true);
    }
    return memory;
}

std::vector<ModalWindowSelectStickerPrototypeUI::ItemPtr> ModalWindowSelectStickerPrototypeUI::Items() const {
    std::vector<ItemPtr> items;
    // Exclusion is compared by pointer, so it removes just that prototype object. If it is null,
    // no sticker is left out.
    const auto add = [&](const std::vector<StickerPrototype*>& stickers) {
        for (StickerPrototype* const sticker : stickers)
            if (sticker != Given().Exclusion) items.push_back(std::make_shared<Item>(sticker));
    };
    if (Given().Pack) {
        add(Given().Pack->GetAllStickerPrototypes());
    } else {
        // Both pack types are added whichever tab is chosen; the filters of the tabs narrow them
        // down later.
        add(Given().Game->Stickers().GetAllStickersOfPackType(PackTypes::Default));
        add(Given().Game->Stickers().GetAllStickersOfPackType(PackTypes::Premium));
    }
    return items;
}

std::shared_ptr<ItemModelBase> ModalWindowSelectStickerPrototypeUI::CardOf(const ItemPtr& item) {
    // A null operation makes the card a mere picture. Otherwise the function given to Closer
    // returns the answer of OnSelect, or true if there is no OnSelect. It holds its own copies of
    // the item and of OnSelect, so it does not read Given() when it runs.
    const auto pick = Given().Pack ? nullptr : std::make_shared<Method>(Closer(Fn([item, select = Given().OnSelect] {
        return !select || select(item->ToStickerPrototype());
    })));
    return std::make_shared<ItemModel<Item>>(item, pick);
}

ModalWindowSelectDecorationPrototypeVariantUI::~ModalWindowSelectDecorationPrototypeVariantUI() = default;

void ModalWindowSelectDecorationPrototypeVariantUI::Describe(
    platform::Fields<ModalWindowSelectDecorationPrototypeVariantUI>& fields) {
    fields("Commons", &ModalWindowSelectDecorationPrototypeVariantUI::Commons);
    fields("List", &ModalWindowSelectDecorationPrototypeVariantUI::List);
    fields("Single", &ModalWindowSelectDecorationPrototypeVariantUI::Single);
}

void ModalWindowSelectDecorationPrototypeVariantUI::Configure() {
    const SelectVariantWindow& given = Given();
    Commons->Configure(WindowType(), Closer());
    // An empty list of variants is not single either, so it takes the path of the list and shows
    // no cards.
    const bool isSingle = given.Variants.size() == 1;
    Single->Owner().SetActive(isSingle);
    List->Owner().SetActive(!isSingle);
    // Items() has one entry for each variant, so front() is valid here. The early return leaves
    // list_ without a selection, a memory or callbacks.
    if (isSingle) {
        const ItemPtr item = Items().front();
        Single->ApplyModel(*CardOf(item), 0);
        Single->TextName->Reconfigure(item->GetFixedName(*UIContext()));
        return;
    }
    constexpr size_t MostInOneRow = 4;
    // Up to four variants fit in one row of single cards; more are stacked in pairs. So 4 variants
    // use ShapeCard and 5 use ShapePair. The same flag goes to Show as InPairs, and the two must
    // agree.
    const bool inPairs = given.Variants.size() > MostInOneRow;
    inPairs ? List->ShowPairs("ShapePair") : List->ShowCardsOf<ItemModel<Item>>("ShapeCard");
    list_.Select(given.Present ? std::make_shared<Item>(*given.Kind, given.Present) : nullptr);
    const auto make = [this] {
        return std::make_shared<ListMemory<Item>>(*UIContext(), std::vector<ListFilterRow<Item>>(),
                                                  MultiStageSortingTypes::DefaultA);
    };
    list_.Show(*UIContext(), *List, {},
               {.Memory = ListMemory<Item>::Of(*UIContext(), WindowType(), make),
                .Items = Bind<&ModalWindowSelectDecorationPrototypeVariantUI::Items>(this),
                .Card = Bind<&ModalWindowSelectDecorationPrototypeVariantUI::CardOf>(this),
                .InPairs = inPairs});
    list_.BringIntoView(list_.Selected());
}

std::vector<ModalWindowSelectDecorationPrototypeVariantUI::ItemPtr>
ModalWindowSelectDecorationPrototypeVariantUI::Items() const {
    std::vector<ItemPtr> items;
    for (const auto& variant : Given().Variants) items.push_back(std::make_shared<Item>(*Given().Kind, variant));
    return items;
}

std::shared_ptr<ItemModelBase> ModalWindowSelectDecorationPrototypeVariantUI::CardOf(const ItemPtr& item) {
    // Unlike the stickers, a variant can be chosen from each card, also from the large one. The
    // result of OnSelect is passed on in the same way, with true if there is none.
    return std::make_shared<ItemModel<Item>>(
        item, std::make_shared<Method>(Closer(
                  Fn([item, select = Given().OnSelect] { return !select || select(item->ToVariantInformation()); }))));
}

} // namespace kt7
