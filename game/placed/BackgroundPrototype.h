#pragma once

#include "contracts/gfx/IGfxBackground.h"
#include "game/items/VariantInformation.h"
#include "game/placed/PlacedItemRecords.h"
#include "game/placed/PlacedPrototypeBase.h"

#include <memory>

namespace kt7 {

class IContainerSize;

class BackgroundPrototypeVariantInformation final
    : public VariantInformationBase<BackgroundPrototypeVariantInformation, IGfxBackgroundPrototypeIVariantInformation> {
public:
    using VariantInformationBase::VariantInformationBase;
    ~BackgroundPrototypeVariantInformation() override;

    bool HasRandomVariant() const { return GfxVariantInformation().HasRandomVariant(); }
    bool SetRandomVariant() { return Tell(GfxVariantInformation().SetRandomVariant()); }
};

// A kind of background. The functions DefaultColor... return the colours with which the player begins.
class BackgroundPrototype final : public PlacedPrototypeBase<BackgroundFamily> {
public:
    using VariantInformation = BackgroundPrototypeVariantInformation;

    // Only PlacedItemRegistry may call the constructor.
    BackgroundPrototype(GameBase& game, Identifier id);
    ~BackgroundPrototype() override;

    ILogicBackgroundPrototypeTypes Type() override;
    bool IsSupportedDueToSkills() override;
    platform::Color32 DefaultColor();
    platform::Color32 DefaultColor1();
    platform::Color32 DefaultColor2();
    std::unique_ptr<VariantInformation> GetDefaultVariantInformation(); // new at each call
    std::shared_ptr<I2DThumbnailInfo> Get2DThumbnailInfo(Get2DThumbnailInfoUseCases useCase) override;
    BackgroundCreationParameters GetDefaultCreationParameters(IContainerSize& containerSize,
                                                              ILogicBackgroundPrototypeIndividualPositions position,
                                                              const VariantInformation* variantInformationOrNull);
};

} // namespace kt7
