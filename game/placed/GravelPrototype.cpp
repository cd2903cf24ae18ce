#include "game/placed/GravelPrototype.h"

#include "contracts/gfx/IGfxGravel.h"

namespace kt7 {

GravelPrototype::GravelPrototype(GameBase& game, Identifier id) : PlacedPrototypeBase(game, std::move(id)) {}
GravelPrototype::~GravelPrototype() = default;

std::shared_ptr<I2DThumbnailInfo> GravelPrototype::Get2DThumbnailInfo(Get2DThumbnailInfoUseCases useCase) {
    return Ask(std::shared_ptr<I2DThumbnailInfo>(), [&](auto& gfx) { return gfx.Get2DThumbnailInfo(useCase); });
}

GravelCreationParameters
GravelPrototype::GetDefaultCreationParameters(GravelPrototype& prototype2, IContainerSize&,
                                              ILogicGravelPrototypeIndividualPositions position) {
    GravelCreationData data;
    data.Prototype1 = Id();
    data.Prototype2 = prototype2.Id();
    data.Position = position;
    return GravelCreationParameters(std::move(data));
}

} // namespace kt7
