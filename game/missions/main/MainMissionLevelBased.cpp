#include "game/missions/main/MainMissionLevelBased.h"

#include "contracts/screen/GameUIModes.h"
#include "game/containers/aquariums/AquariumRecord.h"
#include "game/containers/base/ContainerBase.h"
#include "game/containers/base/IMissionContainers.h"
#include "game/core/GameBase.h"
#include "game/missions/main/MainMissionDefinitions.h"

#include <algorithm>
#include <limits>
#include <utility>

namespace kt7 {

int MainMissionLevelBasedExtensions::GetSortOrder(IMainMissionLevelBasedLevelBasedTypes type) {
    return MainMissionExtensions::KindOf(type).SortOrder;
}
GameUIModes MainMissionLevelBasedExtensions::GetGameUIMode(IMainMissionLevelBasedLevelBasedTypes type) {
    return MainMissionExtensions::KindOf(type).Mode;
}

std::unique_ptr<MainMissionLevelBased>
MainMissionLevelBased::Create(GameBase& game, const MainMissionLevelBasedCreationData& creationData,
                              MainMissionLevelBasedDefinition& definition, IMissionICallbacks* callbacks) {
    auto* aquascape = dynamic_cast<MainMissionLevelBasedAquascapeDefinition*>(&definition);
    if (!aquascape) return nullptr;
    auto mission = std::make_unique<MainMissionLevelBasedAquascape>(game, creationData, *aquascape, callbacks);
    mission->Init();
    return mission;
}

MainMissionLevelBased::MainMissionLevelBased(GameBase& game, const MainMissionLevelBasedCreationData& creationData,
                                             const MainMissionLevelBasedDefinition& definition,
                                             IMissionICallbacks* callbacks)
    : MainMissionBase(game, callbacks), definition_(definition), state_(creationData) {
    state_.Id = definition.Id;
}
MainMissionLevelBased::~MainMissionLevelBased() = default;

void MainMissionLevelBased::MixIn(const MainMissionLevelBasedCreationData& creationData) {
    state_ = creationData;
    state_.Id = definition_.Id;
    UpdateDerivedState();
}

SimpleMonetaryValueStructBased MainMissionLevelBased::Reward1() { return definition_.Reward1; }
int MainMissionLevelBased::GameLevelRequired() { return definition_.LevelRequired; }
bool MainMissionLevelBased::IsLevelLocked() { return !game_.HasReachedLevel(GameLevelRequired()); }

IMainMissionStates MainMissionLevelBased::TheState() {
    if (state_.DateTimePaidOutUTC != DateTimeReplacement()) return IMainMissionStates::AlreadyPlayed;
    return IsLevelLocked() ? IMainMissionStates::CanBePlayedLaterWithLevel : IMainMissionStates::CanBePlayedNow;
}

bool MainMissionLevelBased::ConsiderAsNew() {
    return state_.TimesFailed == 0 && MainMissionExtensions::CanBePlayedNow(DerivedAbstractedState().Get());
}

void MainMissionLevelBased::RewardClaimedInternal(MainMissionBaseRuntimeData&) {
    state_.DateTimePaidOutUTC = game_.UTCNowNeverGoingBackwards();
}

class MainMissionLevelBasedAquascape::Run final : public MainMissionBaseRuntimeData {
public:
    explicit Run(MainMissionLevelBasedAquascape& mission)
        : MainMissionBaseRuntimeData(mission.Game()), mission_(mission) {}

    std::optional<AquascapeResult> LastResult;

    IMissionAquarium* MissionAquarium() {
        if (!aquarium_) aquarium_ = mission_.CreateNewMissionAquarium();
        return aquarium_.get();
    }

    IMissionContainer* GetNewOrCurrentContainer() override { return MissionAquarium(); }
    bool HasContainer() const override { return aquarium_ != nullptr; }
    void FreeCurrentMissionContainer() override {
        Leave(std::exchange(aquarium_, nullptr).get());
    }
    double TimeLeftInSeconds() override {
        return std::max(0.0, static_cast<double>(mission_.AllowedTimeInSeconds()) - TimePlayedInSeconds);
    }
    bool IsWithinBonusTime() override {
        return TimePlayedInSeconds <= static_cast<double>(mission_.AllowedTimeInSecondsForBonus());
    }
    void Free() override {
        MainMissionBaseRuntimeData::Free();
        LastResult.reset();
    }

private:
    MainMissionLevelBasedAquascape& mission_;
    std::shared_ptr<IMissionAquarium> aquarium_;
};

MainMissionLevelBasedAquascape::MainMissionLevelBasedAquascape(GameBase& game,
                                                               const MainMissionLevelBasedCreationData& creationData,
                                                               MainMissionLevelBasedAquascapeDefinition& definition,
                                                               IMissionICallbacks* callbacks)
    : MainMissionLevelBased(game, creationData, definition, callbacks), definition_(definition) {}
MainMissionLevelBasedAquascape::~MainMissionLevelBasedAquascape() = default;

std::shared_ptr<MainMissionBaseRuntimeData> MainMissionLevelBasedAquascape::CreateNewRuntimeData() {
    return std::make_shared<Run>(*this);
}

MainMissionLevelBasedAquascape::Run* MainMissionLevelBasedAquascape::CurrentRun() const {
    return static_cast<Run*>(RuntimeDataOrNull());
}

IMainMissionStates MainMissionLevelBasedAquascape::TheState() {
    return definition_.GetTargetAquariumCreationParameters() ? MainMissionLevelBased::TheState()
                                                             : IMainMissionStates::Error;
}

// If the run was lost although all decorations were placed, later comparisons are more lenient.
void MainMissionLevelBasedAquascape::FreeCurrentMission() {
    const Run* const run = CurrentRun();
    const bool isLost = run && run->HasContainer() && run->Booking == Run::Bookings::Lost;
    if (isLost && PlacedAll()) IncreaseTimesFailedWithoutContinuePlacedAll();
    MainMissionLevelBased::FreeCurrentMission();
}

SimpleMonetaryValueStructBased MainMissionLevelBasedAquascape::ContinuePaidPrice() { return definition_.PriceContinue; }
int64_t MainMissionLevelBasedAquascape::AllowedTimeInSeconds() { return std::numeric_limits<int64_t>::max(); }

std::shared_ptr<IMissionAquarium> MainMissionLevelBasedAquascape::CreateNewMissionAquarium() {
    const auto& parameters = definition_.GetInitialAquariumCreationParameters();
    if (!parameters) return nullptr;
    auto aquarium = parameters->CreateForMission(game_, LevelBasedType(), definition_.LevelRequired);
    if (aquarium) aquarium->InjectMission(*this);
    return aquarium;
}

IMissionAquarium* MainMissionLevelBasedAquascape::GetCurrentMissionAquarium() {
    Run* run = CurrentRun();
    return run ? run->MissionAquarium() : nullptr;
}

bool MainMissionLevelBasedAquascape::PlacedAll() {
    IMissionAquarium* aquarium = GetCurrentMissionAquarium();
    return aquarium && definition_.PlacedAll(aquarium->AsAquarium());
}

std::optional<AquascapeResult> MainMissionLevelBasedAquascape::CompareScapes() {
    IMissionAquarium* aquarium = GetCurrentMissionAquarium();
    if (!aquarium) return {};
    const bool success = definition_.GetRating(aquarium->AsAquarium(), TimesFailedWithoutContinuePlacedAll());
    Run& run = *CurrentRun();
    run.LastResult = AquascapeResult{{success}, this};
    if (success && run.IsWithinBonusTime()) run.QualifiesForBonus = true;
    return run.LastResult;
}

std::optional<AquascapeResult> MainMissionLevelBasedAquascape::LastResult() const {
    const Run* run = CurrentRun();
    return run ? run->LastResult : std::nullopt;
}

} // namespace kt7
