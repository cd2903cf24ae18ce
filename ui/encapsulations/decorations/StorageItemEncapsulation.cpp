/*
 * Builds the list of items in a storage and carries out what differs between creatures and
 * decorations. Create wraps each item in the facade that fits it, and the UI then works with the
 * common base class. Selling all decorations is left to EditDecorationEncapsulation, whereas
 * selling all creatures is set up here, because it also depends on the delivery state. Immediate
 * delivery is implemented for creatures; decorations keep the refusing default of the base class.
 */
#include "ui/encapsulations/decorations/StorageItemEncapsulation.h"

#include "contracts/gfx/IConnectionToGfx.h"
#include "contracts/windows/IUIManager.h"
#include "game/containers/storages/Storage.h"
#include "game/creatures/ListOfCreatures.h"
#include "game/decorations/ListOfDecorations.h"
#include "ui/encapsulations/SellAll.h"

namespace kt7 {

StorageItemEncapsulation::~StorageItemEncapsulation() = default;
StorageItemEncapsulationCreature::~StorageItemEncapsulationCreature() = default;
StorageItemEncapsulationDecoration::~StorageItemEncapsulationDecoration() = default;

// The list is a snapshot with new facades: items that enter or leave the storage later do not
// change it, so it has to be created again. Each facade shares the ownership of its item.
StorageItemEncapsulation::All StorageItemEncapsulation::Create(Storage& storage) {
    All all;
    for (const auto& creature : storage.Creatures().TheItems())
        all.push_back(std::make_shared<StorageItemEncapsulationCreature>(creature));
    for (const auto& decoration : storage.Decorations().TheItems())
        all.push_back(std::make_shared<StorageItemEncapsulationDecoration>(decoration));
    return all;
}

// A null storage remains null when converted to the container type, so CanSellAllIn deals with it
// and returns false.
bool StorageItemEncapsulation::CanSellAllDecorationsIn(Storage* storage) {
    return EditDecorationEncapsulation::CanSellAllIn(storage);
}
void StorageItemEncapsulation::SellAllDecorationsInWithUIIntegration(Storage* storage, const IUIContext& ui,
                                                                     const Action<Price>& onSold) {
    EditDecorationEncapsulation::SellAllInWithUIIntegration(storage, ui, onSold);
}
bool StorageItemEncapsulation::CanSellAllCreaturesIn(Storage* storage, PostalDeliveryStates deliveryState) {
    return storage && SellResultExtensions::IsSuccess(storage->CanSellAllCreaturesSimple(deliveryState));
}
void StorageItemEncapsulation::SellAllCreaturesInWithUIIntegration(Storage* storage, PostalDeliveryStates deliveryState,
                                                                   const IUIContext& ui, const Action<Price>& onSold) {
    // Shared by the callbacks in place of the raw pointer. It is null just when `storage` is null,
    // and then CanSell is false.
    const auto held = storage ? HoldContainer(*storage) : nullptr;
    // The same `deliveryState` goes into CanSell, Check and Sell, so the creatures that are
    // checked are selected in the same way as those that are sold.
    SellAll<Creature>(ui,
                      {.Type = ConfirmationTypes::CreaturesRemoveAll,
                       .Question = &ILidManager::GetRemoveAllCreaturesConfirmationMessage,
                       .Toast = &ILidManager::GetAllCreaturesRemovedMessage,
                       .CanSell = CanSellAllCreaturesIn(storage, deliveryState),
                       .Check = [held, deliveryState] { return held->CanSellAllCreatures(deliveryState); },
                       .Sell = [held, deliveryState] { return held->SellAllCreatures(deliveryState); },
                       .Report = Fn([held](IConnectionToGfxIUI& gfx) { gfx.ReportAllCreaturesRemoved(*held); }),
                       .ToastIfFree = "creatures.released"},
                      onSold);
}

StorageItemEncapsulation::Text StorageItemEncapsulation::GetGameLevelRequired(const IUIContext& ui,
                                                                              bool withLevelText) {
    return ui.LidManager()->GetLevel(GameLevelRequired(), withLevelText);
}
StorageItemEncapsulation::Text StorageItemEncapsulation::GetSupportedWaterTypes(const IUIContext& ui) {
    return MultipleWaterTypesExtensions::GetText(SupportedWaterTypes(), ui);
}

bool StorageItemEncapsulationCreature::CanRandomName(Storage& storage) { return Edit().CanRandomName(storage); }
void StorageItemEncapsulationCreature::SetNewRandomName(Storage& storage, const IUIContext& ui) {
    Edit().SetNewRandomName(storage, ui);
}
// Gives the range for adults whatever the present maturity of the creature, unlike
// GetActualSizeInCentimetres, which asks the creature itself.
FloatRange StorageItemEncapsulationCreature::GetRealSizeRangeInCentimetres() {
    return Edit().Kind().GetRealSizeRangeInCentimetres(MaturityStates::Adult);
}
StorageItemEncapsulation::Text StorageItemEncapsulationCreature::GetSizeClass(const IUIContext& ui) {
    return LogicCreaturePrototypeSizeClassExtensions::GetText(SizeClass(), ui);
}

PostalDeliveryResults StorageItemEncapsulationCreature::CanDeliverNow(Storage&) {
    return CodeOf(Item()->CanDeliverNow());
}
// Asks for confirmation and delivers in the callback, which holds the creature itself, so this
// facade may be gone by then. `ui` and the texts are captured by reference and must outlive the
// question.
void StorageItemEncapsulationCreature::DeliverNowWithUIIntegration(Storage&, const IUIContext& ui,
                                                                   const Action<>& onDelivered) {
    ILidManager& texts = *ui.LidManager();
    const std::string name = GivenName();
    // Read once, so the question and the final step use the same amount.
    const Price price = GetPriceDeliverNow();
    Ask(ui,
        {ConfirmationTypes::DeliverStorageItem, texts.GetStorageItemDeliverNowConfirmationMessage(name, price), price,
         Item()},
        Fn([&ui, &texts, name, price, creature = Item(), onDelivered] {
            return Finish(ui, creature->DeliverNow(),
                          {.Toast = texts.GetStorageItemDeliveredMessage(name), .Then = onDelivered, .Price = price});
        }));
}
// The window needs a shared pointer, so it gets a new facade around the same creature; the entry
// for that creature in `all` is a different object with the same item.
void StorageItemEncapsulationCreature::OpenInfoUI(Storage& storage, const All& all, const IUIContext& ui) {
    ui.UIManager()->ShowStorageItemInfoCreature(&storage, std::make_shared<StorageItemEncapsulationCreature>(Item()),
                                                all, ModalWindowCreatureInfoUseCases::Storage);
}

IconTypesV2 StorageItemEncapsulationDecoration::GetDecorationTypeIconTypeV2() {
    return ILogicDecorationPrototypeExtensions::GetIconTypeV2(DecorationType());
}
// As for creatures, a second facade is made that shares the decoration, so both show the same
// state.
void StorageItemEncapsulationDecoration::OpenInfoUI(Storage& storage, const All& all, const IUIContext& ui) {
    ui.UIManager()->ShowStorageItemInfoDecoration(&storage,
                                                  std::make_shared<StorageItemEncapsulationDecoration>(Item()), all,
                                                  ModalWindowDecorationInfoUseCases::Storage);
}

} // namespace kt7
