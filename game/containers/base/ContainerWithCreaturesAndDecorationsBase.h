#pragma once

#include "game/containers/base/ContainerWithCreaturesBase.h"
#include "game/containers/base/IContainerWithDecorations.h"

#include <vector>

namespace kt7 {

struct DecorationCreationData;

class ContainerWithCreaturesAndDecorationsBase : public ContainerWithCreaturesBase,
                                                 public virtual IContainerWithDecorations {
public:
    ~ContainerWithCreaturesAndDecorationsBase() override;

    ListOfDecorations& Decorations() final { return *decorations_; }

    using ContainerWithCreaturesBase::GetPriceBuy;
    using ContainerWithCreaturesBase::GetPriceSell;
    Result<SellResults> SellDecoration(Decoration* decoration) override;
    Result<SellResults> CanSellDecoration(Decoration* decoration) override;
    SimpleMonetaryValueStructBased GetPriceSell(bool considerSkills, Decoration& decoration) override;
    Result<ISellableBaseSellAllResult<Decoration>> SellAllDecorations() override;
    Result<ISellableBaseSellAllResult<Decoration>> CanSellAllDecorations() override;
    SellResults CanSellAllDecorationsSimple() final;

    Result<BuyResults, std::shared_ptr<Decoration>>
    BuyDecorationViaPrototype(DecorationPrototype& prototype,
                              const DecorationPrototypeVariantInformation* variantOrNull) override;
    Result<BuyResults>
    CanBuyDecorationViaPrototype(DecorationPrototype& prototype,
                                 const DecorationPrototypeVariantInformation* variantOrNull) override;
    SimpleMonetaryValueStructBased GetPriceBuy(DecorationPrototype& prototype) override;
    Result<BuyResults, std::shared_ptr<Decoration>> BuyDecoration(std::shared_ptr<Decoration> decoration) override;
    Result<BuyResults> CanBuyDecoration(Decoration* decoration) override;
    SimpleMonetaryValueStructBased GetPriceBuy(Decoration& decoration) override;

    // Return only decorations that suit the container's water.
    DecorationPrototypeArray GetAvailableDecorationPrototypesShop() override;
    DecorationsInStorages GetAvailableDecorationsStorage() override;
    DecorationsInOtherContainers GetAvailableDecorationsOtherContainers() override { return {}; }

    BuyResults CanAddDecorations() override;
    BuyResults CanChangeDecorationsInAnyWay() final;
    BuyResults CanChangeDecorationVariants() final;
    BuyResults CanChangeDecorationVirtualSize() final;
    BuyResults CanChangeDecorationPosition() final;
    BuyResults CanChangeDecorationRotation() final;
    SellResults CanRemoveDecorations() override;
    LockResults CanLockOrUnlockDecorations() override;

    ILogicDecorationPrototypeSizeClassesAmounts GetCurrentDecorationAmounts() final;
    float CurrentDecorationPercentage() final;

    bool HasSpaceForDecoration() { return decorations_->HasCapacity(); }

protected:
    ContainerWithCreaturesAndDecorationsBase(
        GameBase& game, IGfxGameCreationUseCases useCase,
        ISellableBaseSellOptions decorationSellOption = ISellableBaseSellOptions::Standard);

    // Must be called after InitCreatures.
    void InitDecorations(const std::vector<DecorationCreationData>& decorations);

    virtual int GetMaxCapacityLeftDecorations(); // the maximum number in the list, not what is left
    virtual DecorationPrototypeArray GetPrototypesOfDecorationShop() = 0; // for all kinds of water
    // Returns the graphics layer's callbacks for changes to the list of decorations; null if it needn't know.
    virtual IListOfLogicDecorationsCallbacks* DecorationsSinkOfTwin() = 0;

private:
    struct Trade;

    std::shared_ptr<Decoration> CreateDecoration(DecorationPrototype& prototype,
                                                 const DecorationPrototypeVariantInformation* variantOrNull);

    std::unique_ptr<Trade> trade_;
    std::unique_ptr<IListOfCallbacks<Decoration>> decorationsCallbacks_;
    std::unique_ptr<ListOfDecorations> decorations_;
};

} // namespace kt7
