#pragma once

#include "game/containers/base/IContainer.h"
#include "game/placed/ListOfBackgrounds.h"
#include "game/placed/ListOfGravels.h"
#include "game/placed/ListOfLights.h"
#include "game/placed/ListOfScattereds.h"

#include <cstdint>
#include <memory>
#include <vector>

// Containers that have at most one background, gravel, light and carpet at each position. Kinds of these items are
// unlocked once for the whole game.
namespace kt7 {

class Background;
class BackgroundPrototype;
class BackgroundPrototypeVariantInformation;
class GravelPrototype;
class Light;
class LightPrototype;
class Scattered;
class ScatteredPrototype;
enum class ILogicBackgroundPrototypeIndividualPositions : int32_t;
enum class ILogicGravelIndex : int32_t;
enum class ILogicGravelPrototypeIndividualPositions : int32_t;
enum class ILogicLightPrototypeIndividualPositions : int32_t;
enum class ILogicScatteredIndex : int32_t;
enum class ILogicScatteredPrototypeIndividualPositions : int32_t;

using BackgroundPrototypeArray = std::vector<BackgroundPrototype*>;
using GravelPrototypeArray = std::vector<GravelPrototype*>;
using LightPrototypeArray = std::vector<LightPrototype*>;
using ScatteredPrototypeArray = std::vector<ScatteredPrototype*>;

class IContainerWithBackgrounds : public virtual IContainer, public virtual ILogicContainerWithBackgrounds {
public:
    ~IContainerWithBackgrounds() override;

    ListOfBackgrounds& Backgrounds() override = 0;

    virtual Result<SellResults> SellBackgroundForFree(Background* background) = 0;
    virtual Result<SellResults> CanSellBackgroundForFree(Background* background) = 0;
    virtual bool CanUse(BackgroundPrototype& prototype) = 0;
    virtual Result<BuyResults>
    BuyBackgroundViaPrototypeForFree(BackgroundPrototype& prototype,
                                     ILogicBackgroundPrototypeIndividualPositions position,
                                     const BackgroundPrototypeVariantInformation* variantOrNull) = 0;
    virtual Result<BuyResults>
    CanBuyBackgroundViaPrototypeForFree(BackgroundPrototype& prototype,
                                        ILogicBackgroundPrototypeIndividualPositions position,
                                        const BackgroundPrototypeVariantInformation* variantOrNull) = 0;
    virtual Result<BuyResults> BuyBackgroundForFree(std::shared_ptr<Background> background) = 0;
    virtual Result<BuyResults> CanBuyBackgroundForFree(Background* background) = 0;
    virtual BackgroundPrototypeArray GetAvailableBackgroundPrototypesShop(bool considerSkills) = 0;
    virtual BuyResults CanAddBackgrounds() = 0;
    virtual SellResults CanRemoveBackgrounds() = 0;
    virtual BuyResults CanChangeBackgrounds() = 0;
};

// A purchase changes the kind of the existing gravel, or adds gravel if there is none.
class IContainerWithGravels : public virtual IContainer, public virtual ILogicContainerWithGravels {
public:
    ~IContainerWithGravels() override;

    ListOfGravels& Gravels() override = 0;

    virtual bool CanUse(GravelPrototype& prototype) = 0;
    virtual Result<BuyResults> BuyGravelViaPrototypeForFree(GravelPrototype& prototype,
                                                            ILogicGravelPrototypeIndividualPositions position,
                                                            ILogicGravelIndex index) = 0;
    virtual Result<BuyResults> CanBuyGravelViaPrototypeForFree(GravelPrototype& prototype,
                                                               ILogicGravelPrototypeIndividualPositions position,
                                                               ILogicGravelIndex index) = 0;
    virtual GravelPrototypeArray GetAvailableGravelPrototypesShop() = 0;
    virtual BuyResults CanAddGravels() = 0;
    virtual BuyResults CanChangeGravels() = 0;
    virtual BuyResults CanRecolorGravels() = 0;
    virtual SellResults CanRemoveGravels() = 0;
};

class IContainerWithLights : public virtual IContainer, public virtual ILogicContainerWithLights {
public:
    ~IContainerWithLights() override;

    ListOfLights& Lights() override = 0;

    virtual Result<SellResults> SellLightForFree(Light* light) = 0;
    virtual Result<SellResults> CanSellLightForFree(Light* light) = 0;
    virtual bool CanUse(LightPrototype& prototype) = 0;
    virtual Result<BuyResults> BuyLightViaPrototypeForFree(LightPrototype& prototype,
                                                           ILogicLightPrototypeIndividualPositions position) = 0;
    virtual Result<BuyResults> CanBuyLightViaPrototypeForFree(LightPrototype& prototype,
                                                              ILogicLightPrototypeIndividualPositions position) = 0;
    virtual Result<BuyResults> BuyLightForFree(std::shared_ptr<Light> light) = 0;
    virtual Result<BuyResults> CanBuyLightForFree(Light* light) = 0;
    virtual LightPrototypeArray GetAvailableLightPrototypesShop(bool considerSkills) = 0;
    virtual BuyResults CanChangeLights(bool includeGame) = 0;
};

class IContainerWithScattereds : public virtual IContainer, public virtual ILogicContainerWithScattereds {
public:
    ~IContainerWithScattereds() override;

    ListOfScattereds& Scattereds() override = 0;

    virtual Result<SellResults> SellScatteredForFree(Scattered* scattered) = 0;
    virtual Result<SellResults> CanSellScatteredForFree(Scattered* scattered) = 0;
    virtual bool CanUse(ScatteredPrototype& prototype) = 0;
    // Changes the kind of the item at this position, or adds an item if there is none.
    virtual Result<BuyResults> BuyScatteredViaPrototypeForFree(ScatteredPrototype& prototype,
                                                               ILogicScatteredPrototypeIndividualPositions position,
                                                               ILogicScatteredIndex index) = 0;
    virtual Result<BuyResults> CanBuyScatteredViaPrototypeForFree(ScatteredPrototype& prototype,
                                                                  ILogicScatteredPrototypeIndividualPositions position,
                                                                  ILogicScatteredIndex index) = 0;
    virtual Result<BuyResults> BuyScatteredForFree(std::shared_ptr<Scattered> scattered) = 0;
    virtual Result<BuyResults> CanBuyScatteredForFree(Scattered* scattered) = 0;
    virtual ScatteredPrototypeArray GetAvailableScatteredPrototypesShop() = 0;
    virtual bool CanChangeScattereds(bool includeGame) = 0;
};

} // namespace kt7
