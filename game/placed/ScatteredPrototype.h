#pragma once

#include "game/placed/PlacedItemRecords.h"
#include "game/placed/PlacedPrototypeBase.h"

namespace kt7 {

class IContainerSize;

// A kind of carpet, such as moss.
class ScatteredPrototype final : public PlacedPrototypeBase<ScatteredFamily> {
public:
    // Only PlacedItemRegistry may call the constructor.
    ScatteredPrototype(GameBase& game, Identifier id);
    ~ScatteredPrototype() override;

    std::shared_ptr<I2DThumbnailInfo> Get2DThumbnailInfo(Get2DThumbnailInfoUseCases useCase) override;
    ScatteredCreationParameters GetDefaultCreationParameters(IContainerSize& containerSize,
                                                             ILogicScatteredPrototypeIndividualPositions position);
};

} // namespace kt7
