#pragma once

#include "contracts/furnishings/DecorationTypes.h"
#include "game/containers/base/IContainer.h"
#include "game/decorations/ListOfDecorations.h"

#include <memory>
#include <utility>
#include <vector>

namespace kt7 {

class Decoration;
class DecorationPrototype;
class DecorationPrototypeVariantInformation;
class IContainerWithDecorations;
class Storage;
template <class T>
struct ISellableBaseSellAllResult;

using DecorationPrototypeArray = std::vector<DecorationPrototype*>;
using DecorationsInStorages = std::vector<std::pair<Decoration*, Storage*>>;
using DecorationsInOtherContainers = std::vector<std::pair<Decoration*, IContainerWithDecorations*>>;

class IContainerWithDecorations : public virtual IContainer,
                                  public virtual IDecorationSelectable,
                                  public virtual ILogicContainerWithDecorations,
                                  public virtual IBeautifiable {
public:
    ~IContainerWithDecorations() override;

    ListOfDecorations& Decorations() override = 0;

    virtual Result<SellResults> SellDecoration(Decoration* decoration) = 0;
    virtual Result<SellResults> CanSellDecoration(Decoration* decoration) = 0;
    virtual SimpleMonetaryValueStructBased GetPriceSell(bool considerSkills, Decoration& decoration) = 0;
    virtual Result<ISellableBaseSellAllResult<Decoration>> SellAllDecorations() = 0;
    virtual Result<ISellableBaseSellAllResult<Decoration>> CanSellAllDecorations() = 0;
    virtual SellResults CanSellAllDecorationsSimple() = 0;

    virtual Result<BuyResults, std::shared_ptr<Decoration>>
    BuyDecorationViaPrototype(DecorationPrototype& prototype,
                              const DecorationPrototypeVariantInformation* variantOrNull) = 0;
    virtual Result<BuyResults>
    CanBuyDecorationViaPrototype(DecorationPrototype& prototype,
                                 const DecorationPrototypeVariantInformation* variantOrNull) = 0;
    virtual SimpleMonetaryValueStructBased GetPriceBuy(DecorationPrototype& prototype) = 0;
    // May return another decoration than the one that was passed. Only use the returned one afterwards.
    virtual Result<BuyResults, std::shared_ptr<Decoration>> BuyDecoration(std::shared_ptr<Decoration> decoration) = 0;
    virtual Result<BuyResults> CanBuyDecoration(Decoration* decoration) = 0;
    virtual SimpleMonetaryValueStructBased GetPriceBuy(Decoration& decoration) = 0;

    // The decorations that can be added to this container: one function for each source
    virtual DecorationPrototypeArray GetAvailableDecorationPrototypesShop() = 0;
    virtual DecorationsInStorages GetAvailableDecorationsStorage() = 0;
    virtual DecorationsInOtherContainers GetAvailableDecorationsOtherContainers() = 0;

    virtual BuyResults CanAddDecorations() = 0;
    virtual BuyResults CanChangeDecorationsInAnyWay() = 0;
    virtual BuyResults CanChangeDecorationVariants() = 0;
    virtual BuyResults CanChangeDecorationVirtualSize() = 0;
    virtual BuyResults CanChangeDecorationPosition() = 0;
    virtual BuyResults CanChangeDecorationRotation() = 0;
    virtual SellResults CanRemoveDecorations() = 0;
    virtual LockResults CanLockOrUnlockDecorations() = 0;

    virtual ILogicDecorationPrototypeSizeClassesAmounts GetMaximumDecorationAmounts(bool includeSkills) = 0;
    virtual ILogicDecorationPrototypeSizeClassesAmounts GetCurrentDecorationAmounts() = 0;
    virtual float CurrentDecorationPercentage() = 0; // 0 to 1
};

} // namespace kt7
