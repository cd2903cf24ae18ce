#include "game/missions/main/MainMissionTimeBasedHabitat.h"

#include "contracts/creatures/CatchCreature.h"
#include "contracts/gfx/IGfxMainMissionDefinitions.h"
#include "game/containers/base/ContainerBase.h"
#include "game/containers/base/IMissionContainers.h"
#include "game/containers/habitats/HabitatRecord.h"
#include "game/missions/main/MainMissionDefinitions.h"

#include <algorithm>
#include <utility>

namespace kt7 {

MainMissionTimeBasedHabitatRuntimeData::MainMissionTimeBasedHabitatRuntimeData(MainMissionTimeBasedHabitat& mission)
    : MainMissionBaseRuntimeData(mission.Game()), mission_(mission) {}
MainMissionTimeBasedHabitatRuntimeData::~MainMissionTimeBasedHabitatRuntimeData() = default;

IGfxMainMissionHabitatRunDefinition& MainMissionTimeBasedHabitatRuntimeData::RunDefinition() {
    if (!runDefinition_) {
        runDefinition_ = CreateNewRunDefinition();
        showsHints_ = runDefinition_->ShowHintsInitially();
    }
    return *runDefinition_;
}

int64_t MainMissionTimeBasedHabitatRuntimeData::AllowedTimeInSeconds() {
    return RunDefinition().AllowedTimeInSeconds() + AdditionalTimeInSeconds;
}

IMissionHabitat* MainMissionTimeBasedHabitatRuntimeData::GetNewOrCurrentMissionHabitat() {
    if (!habitat_) habitat_ = mission_.CreateNewHabitat();
    return habitat_.get();
}
IMissionContainer* MainMissionTimeBasedHabitatRuntimeData::GetNewOrCurrentContainer() {
    return GetNewOrCurrentMissionHabitat();
}
bool MainMissionTimeBasedHabitatRuntimeData::IsPlayedIn(const Habitat* habitat) const {
    return habitat_ && habitat == &habitat_->AsHabitat();
}
void MainMissionTimeBasedHabitatRuntimeData::FreeCurrentMissionContainer() {
    Leave(std::exchange(habitat_, nullptr).get());
}

double MainMissionTimeBasedHabitatRuntimeData::TimeLeftInSeconds() {
    if (!runDefinition_) return 0;
    return std::max(0.0, static_cast<double>(AllowedTimeInSeconds()) - TimePlayedInSeconds);
}
bool MainMissionTimeBasedHabitatRuntimeData::IsWithinBonusTime() {
    return runDefinition_ && TimePlayedInSeconds <= static_cast<double>(runDefinition_->AllowedTimeInSecondsForBonus());
}

MainMissionTimeBasedHabitat::MainMissionTimeBasedHabitat(GameBase& game,
                                                         const MainMissionTimeBasedCreationData& creationData,
                                                         MainMissionTimeBasedHabitatDefinition& definition,
                                                         IMissionICallbacks* callbacks)
    : MainMissionTimeBased(game, creationData, definition, callbacks), habitatDefinition_(definition) {}
MainMissionTimeBasedHabitat::~MainMissionTimeBasedHabitat() = default;

MainMissionTimeBasedHabitatRuntimeData& MainMissionTimeBasedHabitat::TheRuntimeDataHabitat() {
    return static_cast<MainMissionTimeBasedHabitatRuntimeData&>(TheRuntimeData());
}

std::optional<HabitatMissionCatchResult> MainMissionTimeBasedHabitat::ReportCreatureCaught(const CatchCreatureResult&) {
    return {};
}
std::optional<HabitatMissionCleanResult> MainMissionTimeBasedHabitat::ReportGarbageCleaned(const CleanGarbageResult&) {
    return {};
}

SimpleMonetaryValueStructBased MainMissionTimeBasedHabitat::Reward1() {
    return TheRuntimeDataHabitat().RunDefinition().Reward1();
}
SimpleMonetaryValueStructBased MainMissionTimeBasedHabitat::AdditionalRewardBonus() {
    return TheRuntimeDataHabitat().RunDefinition().AdditionalRewardBonus();
}
SimpleMonetaryValueStructBased MainMissionTimeBasedHabitat::ContinuePaidPrice() {
    return TheRuntimeDataHabitat().RunDefinition().PriceContinue();
}
SimpleMonetaryValueStructBased MainMissionTimeBasedHabitat::PriceShowHint() {
    return TheRuntimeDataHabitat().RunDefinition().PriceShowHint();
}
int64_t MainMissionTimeBasedHabitat::AllowedTimeInSecondsForBonus() {
    return TheRuntimeDataHabitat().RunDefinition().AllowedTimeInSecondsForBonus();
}
int64_t MainMissionTimeBasedHabitat::AdditionalAllowedTimeInSecondsOnPurchase() {
    return TheRuntimeDataHabitat().RunDefinition().AdditionalTimeInSecondsOnContinue();
}

int64_t MainMissionTimeBasedHabitat::TimeoutsUntilSkip() {
    return int64_t{TheRuntimeDataHabitat().RunDefinition().TimeoutsForSkip()} -
           TimesFailedWithTimeoutSinceLastRewardOrSkip();
}

void MainMissionTimeBasedHabitat::BuyContinueInternal() {
    TheRuntimeDataHabitat().AdditionalTimeInSeconds += AdditionalAllowedTimeInSecondsOnPurchase();
}

I2DThumbnailInfoProvider<>& MainMissionTimeBasedHabitat::ThumbnailInfoProvider() const {
    return habitatDefinition_.ThumbnailInfoProvider();
}

std::shared_ptr<IMissionHabitat> MainMissionTimeBasedHabitat::CreateNewHabitat() {
    const auto parameters = habitatDefinition_.GetNewHabitatCreationParameters(TimesRewardedOrSkipped());
    if (!parameters) return nullptr;
    auto habitat = parameters->CreateForMission(game_, *this);
    habitat->InjectMission(*this);
    return habitat;
}

} // namespace kt7
