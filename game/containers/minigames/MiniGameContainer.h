#pragma once

#include "contracts/containers/ILogicMiniGameContainer.h"
#include "contracts/gfx/GfxTwin.h"
#include "contracts/widgets/VirtualStick.h"
#include "core/observables/ObservableObjectDummy.h"
#include "game/containers/base/ContainerBase.h"
#include "game/containers/minigames/MiniGameContainerPrototype.h"
#include "game/containers/minigames/MiniGameContainerRecord.h"

#include <memory>

namespace kt7 {

struct EatCreatureResult;
struct EatenMyselfResult;

// The arena of "Eat or be eaten". Its twin reports what is eaten there. So far, only the derived class
// MissionMiniGameStageBased is used.
class MiniGameContainer : public ContainerBase,
                          public virtual ILogicMiniGameContainer,
                          public virtual I2DThumbnailInfoProvider<> {
public:
    using CreationData = MiniGameContainerCreationData;
    using CreationParameters = MiniGameContainerCreationParameters;

    static std::shared_ptr<MiniGameContainer> CreateInternal(GameBase& game,
                                                             const MiniGameContainerCreationData& creationData);
    ~MiniGameContainer() override;

    // Apart from tests, nothing uses these so far: no game saves or copies an arena.
    MiniGameContainerCreationData GetCreationData(); // without the name
    MiniGameContainerCreationParameters GetCreationParameters();

    IGivenNameManagerGivenNameTypes GivenNameType() const final { return IGivenNameManagerGivenNameTypes::Empty; }
    kt7::MiniGameContainerPrototype* Prototype() final { return prototype_; }
    kt7::MiniGameContainerPrototype* MiniGameContainerPrototype() final { return prototype_; }
    ContainerBasePermissionsBaseImpl& Permissions() final { return permissions_; }
    IndividualWaterTypes CurrentWaterType() const final { return currentWaterType_; }
    IGfxMiniGameContainer* GfxOnlyUseIfReallyNeeded() final;
    IGfxMiniGameContainer* GfxIfExistsOnlyUseIfReallyNeeded() final { return twin_.IfExists(); }
    std::shared_ptr<I2DThumbnailInfo> Get2DThumbnailInfo(Get2DThumbnailInfoUseCases useCase) final;

    kt7::VirtualStick& VirtualStick() final { return virtualStick_; }
    IObservableObject<uint32_t>& CurrentStage1Based() override { return firstStage_; }
    uint32_t TimesCurrentStageReplayed() override { return 0; }
    void ReportCreatureEaten(const GfxEatCreatureResult& result) final;
    void ReportEatenMyself(const GfxEatCreatureEatenMySelfResult& result) final;
    virtual void ReportCreatureEaten(const EatCreatureResult&) {}
    virtual void ReportEatenMyself(const EatenMyselfResult&) {}

protected:
    explicit MiniGameContainer(GameBase& game);
    void Init(const MiniGameContainerCreationData& creationData);

private:
    kt7::MiniGameContainerPrototype* prototype_ = nullptr;
    ContainerBasePermissionsBaseImpl permissions_;
    GfxTwin<IGfxMiniGameContainer> twin_;
    IndividualWaterTypes currentWaterType_{};
    kt7::VirtualStick virtualStick_{VirtualStickTypes::MiniGameControl, true, true};
    ObservableObjectDummy<uint32_t> firstStage_{1};
};

} // namespace kt7
