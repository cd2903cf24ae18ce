#include "game/containers/minigames/MiniGameContainer.h"

#include "contracts/gfx/GfxGameEnums.h"
#include "contracts/gfx/GfxInteractions.h"
#include "game/containers/minigames/MiniGameContainers.h"
#include "game/core/GameBase.h"

namespace kt7 {

namespace {

constexpr ContainerPermissionSet OfArena{ContainerPermissions::Move, ContainerPermissions::Rotate,
                                         ContainerPermissions::Zoom};

} // namespace

MiniGameContainer::MiniGameContainer(GameBase& game)
    : ContainerBase(game, IGfxGameCreationUseCases::MiniGameMission), permissions_(*this, OfArena) {}
MiniGameContainer::~MiniGameContainer() = default;

std::shared_ptr<MiniGameContainer>
MiniGameContainer::CreateInternal(GameBase& game, const MiniGameContainerCreationData& creationData) {
    std::shared_ptr<MiniGameContainer> container(new MiniGameContainer(game));
    container->Init(creationData);
    return container;
}

void MiniGameContainer::Init(const MiniGameContainerCreationData& creationData) {
    prototype_ = Game().MiniGameContainers().GetTheOnePrototype(creationData.Prototype);
    twin_ = GfxTwin<IGfxMiniGameContainer>(creationData.GfxData);
    SetContainerSize(creationData.ContainerSize, prototype_->DefaultSize());
    currentWaterType_ = creationData.WaterType;
    InitGivenName(creationData.GivenName, Fn([](const std::string&) { return false; }), 1);
}

MiniGameContainerCreationData MiniGameContainer::GetCreationData() {
    MiniGameContainerCreationData data;
    data.Prototype = prototype_->Id();
    data.GfxData = twin_.DataToSave();
    data.ContainerSize = ContainerSize().AsStruct();
    data.WaterType = currentWaterType_;
    return data;
}
MiniGameContainerCreationParameters MiniGameContainer::GetCreationParameters() {
    return MiniGameContainerCreationParameters(GetCreationData());
}

IGfxMiniGameContainer* MiniGameContainer::GfxOnlyUseIfReallyNeeded() {
    return twin_.Get([this](std::span<const uint8_t> data, std::span<const uint8_t>) {
        return Game().MiniGameContainers().CreateGfxMiniGameContainer(*this, data);
    });
}
std::shared_ptr<I2DThumbnailInfo> MiniGameContainer::Get2DThumbnailInfo(Get2DThumbnailInfoUseCases useCase) {
    return GfxOnlyUseIfReallyNeeded()->Get2DThumbnailInfo(useCase);
}

void MiniGameContainer::ReportCreatureEaten(const GfxEatCreatureResult& result) {
    ReportCreatureEaten(EatCreatureResult{Hold(this), result.Eaten, result.EnergyToAdd0_1});
}
void MiniGameContainer::ReportEatenMyself(const GfxEatCreatureEatenMySelfResult& result) {
    ReportEatenMyself(EatenMyselfResult{Hold(this), result.EatenMyself});
}

} // namespace kt7
