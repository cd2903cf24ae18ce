#pragma once

#include "game/containers/base/ContainerWithCreaturesAndDecorationsBase.h"
#include "game/containers/base/IContainerWithPlacedItems.h"

#include <vector>

namespace kt7 {

struct BackgroundCreationData;
struct GravelCreationData;
struct LightCreationData;
struct ScatteredCreationData;

// The part of Aquarium that keeps the tank's background, ground, carpets and light, and checks and makes changes to
// them.
class ContainerWithCreaturesAndDecorationsAndBackgroundAndGravelAndScatteredAndLightBase
    : public ContainerWithCreaturesAndDecorationsBase,
      public virtual IContainerWithBackgrounds,
      public virtual IContainerWithGravels,
      public virtual IContainerWithScattereds,
      public virtual IContainerWithLights {
public:
    ~ContainerWithCreaturesAndDecorationsAndBackgroundAndGravelAndScatteredAndLightBase() override;

    ListOfBackgrounds& Backgrounds() final;
    ListOfLights& Lights() final;
    ListOfGravels& Gravels() final;
    ListOfScattereds& Scattereds() final;

    bool CanUse(BackgroundPrototype& prototype) final;
    bool CanUse(GravelPrototype& prototype) final;
    bool CanUse(ScatteredPrototype& prototype) final;
    bool CanUse(LightPrototype& prototype) final;

    Result<SellResults> SellBackgroundForFree(Background* background) final;
    Result<SellResults> CanSellBackgroundForFree(Background* background) final;
    Result<BuyResults>
    BuyBackgroundViaPrototypeForFree(BackgroundPrototype& prototype,
                                     ILogicBackgroundPrototypeIndividualPositions position,
                                     const BackgroundPrototypeVariantInformation* variantOrNull) final;
    Result<BuyResults>
    CanBuyBackgroundViaPrototypeForFree(BackgroundPrototype& prototype,
                                        ILogicBackgroundPrototypeIndividualPositions position,
                                        const BackgroundPrototypeVariantInformation* variantOrNull) final;
    Result<BuyResults> BuyBackgroundForFree(std::shared_ptr<Background> background) final;
    Result<BuyResults> CanBuyBackgroundForFree(Background* background) final;

    Result<SellResults> SellLightForFree(Light* light) final;
    Result<SellResults> CanSellLightForFree(Light* light) final;
    Result<BuyResults> BuyLightViaPrototypeForFree(LightPrototype& prototype,
                                                   ILogicLightPrototypeIndividualPositions position) final;
    Result<BuyResults> CanBuyLightViaPrototypeForFree(LightPrototype& prototype,
                                                      ILogicLightPrototypeIndividualPositions position) final;
    Result<BuyResults> BuyLightForFree(std::shared_ptr<Light> light) final;
    Result<BuyResults> CanBuyLightForFree(Light* light) final;

    Result<SellResults> SellScatteredForFree(Scattered* scattered) final;
    Result<SellResults> CanSellScatteredForFree(Scattered* scattered) final;
    Result<BuyResults> BuyScatteredForFree(std::shared_ptr<Scattered> scattered) final;
    Result<BuyResults> CanBuyScatteredForFree(Scattered* scattered) final;
    Result<BuyResults> BuyScatteredViaPrototypeForFree(ScatteredPrototype& prototype,
                                                       ILogicScatteredPrototypeIndividualPositions position,
                                                       ILogicScatteredIndex index) final;
    Result<BuyResults> CanBuyScatteredViaPrototypeForFree(ScatteredPrototype& prototype,
                                                          ILogicScatteredPrototypeIndividualPositions position,
                                                          ILogicScatteredIndex index) final;

    Result<BuyResults> BuyGravelViaPrototypeForFree(GravelPrototype& prototype,
                                                    ILogicGravelPrototypeIndividualPositions position,
                                                    ILogicGravelIndex index) final;
    Result<BuyResults> CanBuyGravelViaPrototypeForFree(GravelPrototype& prototype,
                                                       ILogicGravelPrototypeIndividualPositions position,
                                                       ILogicGravelIndex index) final;

    BuyResults CanAddBackgrounds() final;
    SellResults CanRemoveBackgrounds() final;
    BuyResults CanChangeBackgrounds() final;
    BuyResults CanAddGravels() final;
    BuyResults CanChangeGravels() final;
    BuyResults CanRecolorGravels() final;
    SellResults CanRemoveGravels() final;
    BuyResults CanChangeLights(bool includeGame) final;
    bool CanChangeScattereds(bool includeGame) final;

protected:
    ContainerWithCreaturesAndDecorationsAndBackgroundAndGravelAndScatteredAndLightBase(
        GameBase& game, IGfxGameCreationUseCases useCase,
        ISellableBaseSellOptions decorationSellOption = ISellableBaseSellOptions::Standard);

    // Must be called after the creatures and decorations were created.
    void InitPlacedItems(const std::vector<BackgroundCreationData>& backgrounds,
                         const std::vector<LightCreationData>& lights, const std::vector<GravelCreationData>& gravels,
                         const std::vector<ScatteredCreationData>& scattereds);
    void SavePlacedItems(std::vector<BackgroundCreationData>& backgrounds, std::vector<LightCreationData>& lights,
                         std::vector<GravelCreationData>& gravels, std::vector<ScatteredCreationData>& scattereds);

    // Return the graphics layer's callbacks for changes to the lists; null if it needn't know.
    virtual IListOfLogicBackgroundsCallbacks* BackgroundsSinkOfTwin() = 0;
    virtual IListOfLogicLightsCallbacks* LightsSinkOfTwin() = 0;
    virtual IListOfLogicGravelsCallbacks* GravelsSinkOfTwin() = 0;
    virtual IListOfLogicScatteredsCallbacks* ScatteredsSinkOfTwin() = 0;

private:
    struct PlacedItems;

    std::unique_ptr<PlacedItems> placed_;
};

} // namespace kt7
