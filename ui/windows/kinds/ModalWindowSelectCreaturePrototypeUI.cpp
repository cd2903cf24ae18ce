/*
 * Offers the given kinds as cards and reports the one picked through the OnSelect callback of the
 * record. Configure sets the selection, then gives list_ the two callbacks with which it works:
 * Items wraps the kinds, and CardOf turns each wrapper into a card with an info and a pick
 * operation.
 */
#include "ui/windows/kinds/ModalWindowSelectCreaturePrototypeUI.h"

#include "platform/content/ComponentFields.h"
#include "ui/windows/WindowFrames.h"
#include "ui/windows/kinds/CreaturePrototypeCards.h"
#include "ui/windows/kinds/SizeFilters.h"

namespace kt7 {

using Method = OperationWithMethodAndPermission<>;

ModalWindowSelectCreaturePrototypeUI::~ModalWindowSelectCreaturePrototypeUI() = default;

void ModalWindowSelectCreaturePrototypeUI::Describe(platform::Fields<ModalWindowSelectCreaturePrototypeUI>& fields) {
    fields("Commons", &ModalWindowSelectCreaturePrototypeUI::Commons);
    fields("List", &ModalWindowSelectCreaturePrototypeUI::List);
    fields("UIFilterSizeClass", &ModalWindowSelectCreaturePrototypeUI::UIFilterSizeClass);
}

void ModalWindowSelectCreaturePrototypeUI::Configure() {
    IUIContext& ui = *UIContext();
    Commons->Configure(WindowType(), Closer());
    List->ShowCards<CreaturePrototypePickCardUI>();
    // This wrapper is another object than the one that Items makes for the same kind, so the two
    // pointers differ. Without an initial kind the selection is null.
    list_.Select(Given().Initial ? std::make_shared<Item>(Given().Initial) : nullptr);
    list_.Show(ui, *List, {UIFilterSizeClass},
               {.Memory = ListMemory<Item>::Of(
                    ui, WindowType(),
                    [&ui] {
                        return std::make_shared<ListMemory<Item>>(
                            ui, std::vector{SizeFilters<Item>()},
                            MultiStageSortingTypes::LevelA_CreatureSizeClassA_CreatureKindA_DefaultA);
                    }),
                .Items = Bind<&ModalWindowSelectCreaturePrototypeUI::Items>(this),
                .Card = Bind<&ModalWindowSelectCreaturePrototypeUI::CardOf>(this)});
    // Has to follow Show, which gives the list the items among which the selected one is to be
    // found.
    list_.BringIntoView(list_.Selected());
}

std::vector<ModalWindowSelectCreaturePrototypeUI::ItemPtr> ModalWindowSelectCreaturePrototypeUI::Items() const {
    std::vector<ItemPtr> items;
    // Keeps the given order and drops just the excluded kind: A, B and C with B excluded give
    // items for A and C.
    for (const auto& kind : Given().Kinds)
        if (kind != Given().Exclusion) items.push_back(std::make_shared<Item>(kind));
    return items;
}

std::shared_ptr<ItemModelBase> ModalWindowSelectCreaturePrototypeUI::CardOf(const ItemPtr& item) {
    const auto info = std::make_shared<Method>(Fn(this, [this, item] { item->OpenInfoUIPrototype(*UIContext()); }));
    // Closer gets the callback's answer, or true if there is no callback. The breed lab answers
    // false when the kind can't be crossed with the other parent. OnSelect is copied into the
    // lambda, so a click doesn't read the record again.
    const auto pick = std::make_shared<Method>(
        Closer(Fn([item, select = Given().OnSelect] { return !select || select(item->Kind()); })));
    // Passes the required game level for level-locked items only, otherwise null.
    return std::make_shared<CreaturePrototypePickCardModel>(
        item, info, pick, item->IsLevelLocked() ? item->GetGameLevelRequired(*UIContext(), false) : nullptr);
}

} // namespace kt7
