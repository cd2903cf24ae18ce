/*
 * Declares the entries a player can choose from when adding decorations to a tank. Create returns
 * them as one list of base pointers, so a window can treat them alike: it asks CanBuyFor, starts
 * BuyForWithUIIntegration and receives the decoration through the callback. The subclasses differ
 * in where the decoration comes from. Those that offer an existing one share a base class that
 * holds it and shows its own picture.
 */
#pragma once

#include "game/containers/base/IContainerWithDecorations.h"
#include "ui/encapsulations/decorations/DecorationPrototypeEncapsulations.h"

#include <vector>

namespace kt7 {

// An entry in the window for adding decorations to a tank: a kind from the shop, or a decoration from a storage or
// another container.
class BuyDecorationEncapsulation : public DecorationPrototypeEncapsulation {
public:
    using BoughtCallback = Action<std::shared_ptr<Decoration>>; // gets the decoration in its new place

    using DecorationPrototypeEncapsulation::DecorationPrototypeEncapsulation;
    ~BuyDecorationEncapsulation() override;

    static std::vector<std::shared_ptr<BuyDecorationEncapsulation>> Create(const DecorationPrototypeArray& shop,
                                                                           const DecorationsInStorages& storages,
                                                                           const DecorationsInOtherContainers& others);

    // The answer applies to the given container. The same entry can be accepted for one tank and
    // refused for another.
    virtual BuyResults CanBuyFor(IContainerWithDecorations& container) = 0;
    // May return before anything is bought, as the shop entry waits for the player to pick a
    // variant. Continue in onBought, not after the call.
    virtual void BuyForWithUIIntegration(IContainerWithDecorations& container, const IUIContext& ui,
                                         const BoughtCallback& onBought) = 0;
};

// Offers a kind, so no decoration exists until the purchase succeeds.
class BuyDecorationEncapsulationImplDecorationPrototypeShop final : public BuyDecorationEncapsulation {
public:
    using BuyDecorationEncapsulation::BuyDecorationEncapsulation;
    ~BuyDecorationEncapsulationImplDecorationPrototypeShop() override;

    BuyResults CanBuyFor(IContainerWithDecorations& container) override;
    // Lets the player choose one of the kind's variants, then buys a decoration of that variant.
    void BuyForWithUIIntegration(IContainerWithDecorations& container, const IUIContext& ui,
                                 const BoughtCallback& onBought) override;
};

// Offers an existing decoration, which moves into the tank when the player accepts the offer.
class BuyDecorationEncapsulationImplDecorationBase : public BuyDecorationEncapsulation {
public:
    ~BuyDecorationEncapsulationImplDecorationBase() override;
    // An existing decoration already has its variant. False also makes
    // GetThumbnailInfoNextVariantOrNull return null instead of stepping through the variants of
    // the kind.
    bool CanViewVariants() override { return false; }
    std::shared_ptr<I2DThumbnailInfo> GetThumbnailInfo(const IUIContext& ui) override;

protected:
    explicit BuyDecorationEncapsulationImplDecorationBase(Decoration& decoration);
    // The address of the decoration tells apart two entries of the same kind.
    const void* Thing() const override { return decoration_.get(); }
    // The reference points to a member of this entry. Copy the pointer if it is needed after an
    // action that may destroy the entry.
    const std::shared_ptr<Decoration>& TheDecoration() const { return decoration_; }

private:
    // Shared, so the decoration stays alive while it is offered.
    std::shared_ptr<Decoration> decoration_;
};
// Takes the decoration out of a storage by moving it, so it is subject to the rules for moves as
// well as those of the target container.
class BuyDecorationEncapsulationImplDecorationStorage final : public BuyDecorationEncapsulationImplDecorationBase {
public:
    BuyDecorationEncapsulationImplDecorationStorage(Decoration& decoration, Storage& storage);
    ~BuyDecorationEncapsulationImplDecorationStorage() override;

    // Replaces the shop price of the base class, because taking something out of a storage costs
    // nothing.
    SimpleMonetaryValueStructBased GetPriceBuy() override { return SimpleMonetaryValueStructBased::Free(); }
    BuyResults CanBuyFor(IContainerWithDecorations& container) override;
    void BuyForWithUIIntegration(IContainerWithDecorations& container, const IUIContext& ui,
                                 const BoughtCallback& onBought) override;
    void OpenInfoUIPrototype(const IUIContext& ui) override;

private:
    // Needed as the source of the move and for the info window.
    std::shared_ptr<Storage> storage_;
};
// Offers a decoration from a container that is not handled as a storage. The target container's
// BuyDecoration does the transfer, and the source is not passed to it.
class BuyDecorationEncapsulationImplDecorationOtherContainer final
    : public BuyDecorationEncapsulationImplDecorationBase {
public:
    BuyDecorationEncapsulationImplDecorationOtherContainer(Decoration& decoration, IContainerWithDecorations& source);
    ~BuyDecorationEncapsulationImplDecorationOtherContainer() override;

    SimpleMonetaryValueStructBased GetPriceBuy() override;
    BuyResults CanBuyFor(IContainerWithDecorations& container) override;
    void BuyForWithUIIntegration(IContainerWithDecorations& container, const IUIContext& ui,
                                 const BoughtCallback& onBought) override;
    bool CanOpenInfoUIPrototype() override { return true; }
    void OpenInfoUIPrototype(const IUIContext& ui) override;

private:
    std::shared_ptr<IContainerWithDecorations> source_; // keeps it alive while its decoration is offered
};

} // namespace kt7
