#include "game/placed/ScatteredPrototype.h"

#include "contracts/gfx/IGfxScattered.h"

namespace kt7 {

ScatteredPrototype::ScatteredPrototype(GameBase& game, Identifier id) : PlacedPrototypeBase(game, std::move(id)) {}
ScatteredPrototype::~ScatteredPrototype() = default;

std::shared_ptr<I2DThumbnailInfo> ScatteredPrototype::Get2DThumbnailInfo(Get2DThumbnailInfoUseCases useCase) {
    return Ask(std::shared_ptr<I2DThumbnailInfo>(), [&](auto& gfx) { return gfx.Get2DThumbnailInfo(useCase); });
}

ScatteredCreationParameters
ScatteredPrototype::GetDefaultCreationParameters(IContainerSize&,
                                                 ILogicScatteredPrototypeIndividualPositions position) {
    ScatteredCreationData data;
    data.Prototype = Id();
    data.Position = position;
    return ScatteredCreationParameters(std::move(data));
}

} // namespace kt7
