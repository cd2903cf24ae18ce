#include "game/missions/main/MainMissionTimeBasedHabitatClean.h"

#include "contracts/gfx/GfxInteractions.h"
#include "game/missions/main/MainMissionDefinitions.h"

#include <utility>

namespace kt7 {

class MainMissionTimeBasedHabitatClean::Run final : public MainMissionTimeBasedHabitatRuntimeData {
public:
    explicit Run(MainMissionTimeBasedHabitatClean& mission)
        : MainMissionTimeBasedHabitatRuntimeData(mission), mission_(mission) {}

    int GarbageCleanedCount = 0;

    IGfxMainMissionHabitatCleanGarbageDefinition& Task() {
        RunDefinition();
        return *task_;
    }

protected:
    std::shared_ptr<IGfxMainMissionHabitatRunDefinition> CreateNewRunDefinition() override {
        return task_ = mission_.definition_.GetNewCleanGarbageDefinition(mission_.TimesRewardedOrSkipped());
    }

private:
    MainMissionTimeBasedHabitatClean& mission_;
    std::shared_ptr<IGfxMainMissionHabitatCleanGarbageDefinition> task_;
};

MainMissionTimeBasedHabitatClean::MainMissionTimeBasedHabitatClean(
    GameBase& game, const MainMissionTimeBasedCreationData& creationData,
    MainMissionTimeBasedHabitatCleanDefinition& definition, IMissionICallbacks* callbacks)
    : MainMissionTimeBasedHabitat(game, creationData, definition, callbacks), definition_(definition) {}
MainMissionTimeBasedHabitatClean::~MainMissionTimeBasedHabitatClean() = default;

std::shared_ptr<MainMissionBaseRuntimeData> MainMissionTimeBasedHabitatClean::CreateNewRuntimeData() {
    return std::make_shared<Run>(*this);
}
MainMissionTimeBasedHabitatClean::Run& MainMissionTimeBasedHabitatClean::TheRun() {
    return static_cast<Run&>(TheRuntimeData());
}

int MainMissionTimeBasedHabitatClean::GarbageCountNeeded() { return TheRun().Task().GarbageCountNeeded(); }
int MainMissionTimeBasedHabitatClean::GarbageCountCleaned() { return TheRun().GarbageCleanedCount; }
std::shared_ptr<I2DThumbnailInfo> MainMissionTimeBasedHabitatClean::RequiredGarbageThumbnailInfo() {
    return TheRun().Task().RequiredGarbageThumbnailInfo();
}

std::optional<HabitatMissionCleanResult>
MainMissionTimeBasedHabitatClean::ReportGarbageCleaned(const CleanGarbageResult& result) {
    auto* run = static_cast<Run*>(RuntimeDataOrNull());
    if (!run || !run->IsTimeLeft() || !run->IsPlayedIn(result.Habitat.get())) return {};
    if (result.IsRemoved) {
        ++run->GarbageCleanedCount;
        if (GarbageCountLeft() < 1 && run->IsWithinBonusTime()) run->QualifiesForBonus = true;
    }
    return HabitatMissionCleanResult{result.IsRemoved, {result.IsRemoved}, this};
}

} // namespace kt7
