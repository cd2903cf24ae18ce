#pragma once

#include "game/placed/PlacedItemRecords.h"
#include "game/placed/PlacedPrototypeBase.h"

namespace kt7 {

class IContainerSize;

// A kind of gravel, for either layer of a floor.
class GravelPrototype final : public PlacedPrototypeBase<GravelFamily> {
public:
    // For Gravels.
    GravelPrototype(GameBase& game, Identifier id);
    ~GravelPrototype() override;

    std::shared_ptr<I2DThumbnailInfo> Get2DThumbnailInfo(Get2DThumbnailInfoUseCases useCase) override;
    // Of a floor with this kind as its first layer.
    GravelCreationParameters GetDefaultCreationParameters(GravelPrototype& prototype2, IContainerSize& containerSize,
                                                          ILogicGravelPrototypeIndividualPositions position);
};

} // namespace kt7
