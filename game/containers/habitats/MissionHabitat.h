#pragma once

#include "game/containers/base/IMissionContainers.h"
#include "game/containers/habitats/Habitat.h"

#include <memory>

namespace kt7 {

class MainMissionTimeBasedHabitat;

// The habitat for one run of a mission. In a catch mission, it reports caught creatures to the mission; in a cleaning
// mission, removed garbage.
class MissionHabitatTimeBased final : public Habitat, public virtual IMissionHabitat {
public:
    // Creates a habitat of the type that the mission demands; ignores the type in the data.
    static std::shared_ptr<MissionHabitatTimeBased> Create(GameBase& game, MainMissionTimeBasedHabitat& mission,
                                                           HabitatCreationData creationData);
    ~MissionHabitatTimeBased() override;

    Habitat& AsHabitat() override { return *this; }
    GameUIModes GameUIMode() const override;
    void InjectMission(IMission&) override {} // it has its mission from the start
    MainMissionTimeBasedHabitat& MainMissionTimeBased() const { return mission_; }

    using Habitat::ReportCreatureCaught;
    using Habitat::ReportGarbageCleaned;

protected:
    void ReportCreatureCaught(const CatchCreatureResult& result) override;
    void ReportGarbageCleaned(const CleanGarbageResult& result) override;

private:
    MissionHabitatTimeBased(GameBase& game, MainMissionTimeBasedHabitat& mission,
                            const HabitatCreationData& creationData)
        : Habitat(game, creationData), mission_(mission) {}

    MainMissionTimeBasedHabitat& mission_;
};

} // namespace kt7
