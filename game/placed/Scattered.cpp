#include "game/placed/Scattered.h"

#include "contracts/gfx/IGfxGame.h"
#include "game/containers/base/ContainerBase.h"
#include "game/core/GameBase.h"
#include "game/core/GameContextImpl.h"
#include "game/placed/Scattereds.h"

namespace kt7 {

std::shared_ptr<Scattered> Scattered::CreateInternal(GameBase& game, const ScatteredCreationData& creationData,
                                                     IGfxGameCreationUseCases useCase) {
    return std::shared_ptr<Scattered>(new Scattered(game, creationData, useCase));
}
Scattered::Scattered(GameBase& game, const ScatteredCreationData& data, IGfxGameCreationUseCases useCase)
    : PlacedItemBase(game, useCase, data.Position, data.GfxData),
      prototype_(game.Scattereds().GetTheOnePrototype(data.Prototype)),
      logicPrototype_(prototype_, game.GameContext().ObservableObjectContext()) {}
Scattered::~Scattered() { FreeTwin(); }

std::unique_ptr<IGfxScattered> Scattered::CreateTwin(std::span<const uint8_t> data, std::span<const uint8_t>) {
    return Game().Gfx().CreateNewScattered(*this, data);
}

ScatteredCreationData Scattered::GetCreationData() {
    ScatteredCreationData data;
    data.Prototype = prototype_->Id();
    data.GfxData = Twin().DataToSave();
    data.Position = Position();
    return data;
}
ScatteredCreationParameters Scattered::GetCreationParameters() {
    return ScatteredCreationParameters(GetCreationData());
}

void Scattered::SetPrototype(ILogicScatteredIndex, kt7::ScatteredPrototype& prototype) {
    prototype_ = &prototype;
    logicPrototype_.Set(&prototype);
    MarkChanged(Game());
}
std::shared_ptr<I2DThumbnailInfo> Scattered::Get2DThumbnailInfo(Get2DThumbnailInfoUseCases useCase,
                                                                const ILogicScatteredIndex&) {
    return Gfx().Get2DThumbnailInfo(useCase);
}

bool Scattered::CanRemoveAll(ContainerBase* container) {
    return container && PermissionResultExtensions::Has(container->Permissions().CanChangeScattereds(true));
}
bool Scattered::RemoveAll(ContainerBase* container) {
    return MarkedIf(CanRemoveAll(container) && Gfx().RemoveAll(), Game());
}

} // namespace kt7
