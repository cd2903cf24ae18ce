/*
 * Builds the list of decorations that can be added to a tank and carries out the player's choice.
 * A shop entry lets the player pick a variant and buys a new decoration, a storage entry moves an
 * existing one, and an entry from another container buys an existing one through the target
 * container. Both kinds of purchase read the price first, then buy, and then pass result, price
 * and callback to Finish. The storage entry leaves its move to EditDecorationEncapsulation.
 * Windows may rebuild their lists meanwhile, so whatever is needed later is held or copied.
 */
#include "ui/encapsulations/decorations/BuyDecorationEncapsulation.h"

#include "contracts/windows/IUIManager.h"
#include "game/containers/storages/Storage.h"
#include "game/decorations/Decoration.h"
#include "ui/encapsulations/Operations.h"
#include "ui/encapsulations/decorations/EditDecorationEncapsulation.h"
#include "ui/encapsulations/decorations/StorageItemEncapsulation.h"

namespace kt7 {

BuyDecorationEncapsulation::~BuyDecorationEncapsulation() = default;
BuyDecorationEncapsulationImplDecorationPrototypeShop::~BuyDecorationEncapsulationImplDecorationPrototypeShop() =
    default;
BuyDecorationEncapsulationImplDecorationBase::~BuyDecorationEncapsulationImplDecorationBase() = default;
BuyDecorationEncapsulationImplDecorationStorage::~BuyDecorationEncapsulationImplDecorationStorage() = default;
BuyDecorationEncapsulationImplDecorationOtherContainer::~BuyDecorationEncapsulationImplDecorationOtherContainer() =
    default;

// The entries keep the order shop, storages, other containers. With 3 kinds, 2 stored decorations
// and 1 elsewhere, the list has 6 entries: 0 to 2 from the shop, 3 and 4 from storages, and 5 from
// the other container. Duplicates are not removed. The pointers to decorations and their
// containers are dereferenced, so they must not be null.
std::vector<std::shared_ptr<BuyDecorationEncapsulation>>
BuyDecorationEncapsulation::Create(const DecorationPrototypeArray& shop, const DecorationsInStorages& storages,
                                   const DecorationsInOtherContainers& others) {
    std::vector<std::shared_ptr<BuyDecorationEncapsulation>> all;
    for (DecorationPrototype* const kind : shop)
        all.push_back(std::make_shared<BuyDecorationEncapsulationImplDecorationPrototypeShop>(kind));
    for (const auto& [decoration, storage] : storages)
        all.push_back(std::make_shared<BuyDecorationEncapsulationImplDecorationStorage>(*decoration, *storage));
    for (const auto& [decoration, source] : others)
        all.push_back(std::make_shared<BuyDecorationEncapsulationImplDecorationOtherContainer>(*decoration, *source));
    return all;
}

// The variant is null because the player has not picked one yet. The purchase below passes the
// picked one.
BuyResults BuyDecorationEncapsulationImplDecorationPrototypeShop::CanBuyFor(IContainerWithDecorations& container) {
    return CodeOf(container.CanBuyDecorationViaPrototype(Kind(), nullptr));
}
void BuyDecorationEncapsulationImplDecorationPrototypeShop::BuyForWithUIIntegration(
    IContainerWithDecorations& container, const IUIContext& ui, const BoughtCallback& onBought) {
    // A kind without a default variant offers nothing to select, so an error is reported, no
    // window opens and onBought is not called.
    if (!Kind().GetNewDefaultVariantInformation())
        return ui.UIManager()->HandleBuyError(BuyResults::ErrorNotSupported, GetPriceBuy());
    // The lambda runs when the player picks a variant, at which time this entry may be gone. It
    // therefore holds the kind, the container and the callback itself and does not capture this.
    // The context is captured by reference and has to outlive the window.
    ui.UIManager()->ShowSelectDecorationPrototypeVariant(
        Kind(), nullptr, nullptr,
        Fn([&ui, kind = SharedKind(), held = HoldContainer(container),
            onBought](const DecorationPrototypeVariantInformation& picked) {
            // Read before the purchase, so that Finish gets the price as it was then, even if
            // buying changes it.
            const SimpleMonetaryValueStructBased price = held->GetPriceBuy(*kind);
            const auto bought = held->BuyDecorationViaPrototype(*kind, &picked);
            // The new decoration is copied into the callback, which thus does not depend on the
            // local result.
            Finish(ui, bought,
                   {.Then = Fn([onBought, arrived = bought.Value2()] { onBought(arrived); }), .Price = price});
            // After a failure the window stays open.
            return BuyResultExtensions::IsSuccess(CodeOf(bought));
        }));
}

// The decoration comes as a reference, and Hold turns it into shared ownership, so the entry can
// outlast the list it was made from.
BuyDecorationEncapsulationImplDecorationBase::BuyDecorationEncapsulationImplDecorationBase(Decoration& decoration)
    : BuyDecorationEncapsulation(decoration.DecorationPrototype()), decoration_(Hold(&decoration)) {}
// Shows the decoration as it is and skips the base class version, which would go on to another
// variant with every call.
std::shared_ptr<I2DThumbnailInfo> BuyDecorationEncapsulationImplDecorationBase::GetThumbnailInfo(const IUIContext&) {
    return decoration_->Get2DThumbnailInfo(Get2DThumbnailInfoUseCases::Standard);
}

BuyDecorationEncapsulationImplDecorationStorage::BuyDecorationEncapsulationImplDecorationStorage(Decoration& decoration,
                                                                                                 Storage& storage)
    : BuyDecorationEncapsulationImplDecorationBase(decoration), storage_(HoldContainer(storage)) {}
BuyResults BuyDecorationEncapsulationImplDecorationStorage::CanBuyFor(IContainerWithDecorations& container) {
    // The decoration has to be movable before the container is asked about it. If the move is
    // refused, its code is translated into a buy result and CanBuyDecoration is not called.
    const MoveToResults move = EditDecorationEncapsulation(TheDecoration()).CanMoveTo(container);
    return MoveToResultExtensions::IsSuccess(move) ? CodeOf(container.CanBuyDecoration(TheDecoration().get()))
                                                   : MoveToResultExtensions::ToBuyResult(move);
}
void BuyDecorationEncapsulationImplDecorationStorage::BuyForWithUIIntegration(IContainerWithDecorations& container,
                                                                              const IUIContext& ui,
                                                                              const BoughtCallback& onBought) {
    // This is a move, not a purchase, so no price is read and onBought serves as the callback of
    // the move. The encapsulation is a temporary that is destroyed at the end of this statement.
    EditDecorationEncapsulation(TheDecoration()).MoveWithUIIntegration(*storage_, &container, ui, onBought);
}
void BuyDecorationEncapsulationImplDecorationStorage::OpenInfoUIPrototype(const IUIContext& ui) {
    // Opens the window for the stored item itself, together with its storage, instead of the one
    // for its kind.
    ui.UIManager()->ShowStorageItemInfoDecoration(storage_.get(),
                                                  std::make_shared<StorageItemEncapsulationDecoration>(TheDecoration()),
                                                  {}, ModalWindowDecorationInfoUseCases::FromShop);
}

BuyDecorationEncapsulationImplDecorationOtherContainer::BuyDecorationEncapsulationImplDecorationOtherContainer(
    Decoration& decoration, IContainerWithDecorations& source)
    : BuyDecorationEncapsulationImplDecorationBase(decoration), source_(HoldContainer(source)) {}
// Asks the decoration, not its kind, and in the ForFree context where the base class uses the
// standard one.
SimpleMonetaryValueStructBased BuyDecorationEncapsulationImplDecorationOtherContainer::GetPriceBuy() {
    return TheDecoration()->GetPriceBuy(IBuyableBaseContextBaseImpl::ForFree());
}
// Unlike the storage entry, this leaves the decision to the target container alone.
BuyResults BuyDecorationEncapsulationImplDecorationOtherContainer::CanBuyFor(IContainerWithDecorations& container) {
    return CodeOf(container.CanBuyDecoration(TheDecoration().get()));
}
void BuyDecorationEncapsulationImplDecorationOtherContainer::BuyForWithUIIntegration(
    IContainerWithDecorations& container, const IUIContext& ui, const BoughtCallback& onBought) {
    // Not used again, but it keeps the container alive until the function ends, even if the
    // purchase drops other references to it.
    const auto held = HoldContainer(container);
    const BoughtCallback then = onBought; // a copy: the purchase may rebuild the list that owns this object
    // Has to come before the purchase, since this entry and its decoration may be gone afterwards.
    const SimpleMonetaryValueStructBased price = container.GetPriceBuy(*TheDecoration());
    // From here on, use locals and parameters but no members, because this object may already be
    // destroyed.
    const auto bought = container.BuyDecoration(TheDecoration());
    Finish(ui, bought, {.Then = Fn([then, arrived = bought.Value2()] { then(arrived); }), .Price = price});
}
void BuyDecorationEncapsulationImplDecorationOtherContainer::OpenInfoUIPrototype(const IUIContext& ui) {
    ui.UIManager()->ShowDecorationPrototypeInfo(*TheDecoration());
}

} // namespace kt7
