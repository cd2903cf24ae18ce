#pragma once

#include "game/containers/base/IMissionContainers.h"
#include "game/containers/minigames/MiniGameContainer.h"

#include <memory>

namespace kt7 {

// The arena of a run of the eat mission, which counts the bites.
class MissionMiniGameStageBased final : public MiniGameContainer, public virtual IMissionMiniGameContainer {
public:
    static std::shared_ptr<MissionMiniGameStageBased> Create(GameBase& game,
                                                             MainMissionStageBasedMiniGameContainer& mission,
                                                             const MiniGameContainerCreationData& creationData);
    ~MissionMiniGameStageBased() override;

    MiniGameContainer& AsMiniGameContainer() override { return *this; }
    GameUIModes GameUIMode() const override;

    // Only the first one counts. From then on the stages are the mission's.
    void InjectMission(IMission& mission) override;
    IObservableObject<uint32_t>& CurrentStage1Based() override;
    uint32_t TimesCurrentStageReplayed() override;
    using MiniGameContainer::ReportCreatureEaten;
    using MiniGameContainer::ReportEatenMyself;
    void ReportCreatureEaten(const EatCreatureResult& result) override;
    void ReportEatenMyself(const EatenMyselfResult& result) override;

private:
    MissionMiniGameStageBased(GameBase& game, MainMissionStageBasedMiniGameContainer& mission)
        : MiniGameContainer(game), mission_(mission) {}

    bool TakesReports(); // none from under a window

    MainMissionStageBasedMiniGameContainer& mission_; // that made the arena
    MainMissionStageBasedMiniGameContainer* injectedMission_ = nullptr;
};

} // namespace kt7
