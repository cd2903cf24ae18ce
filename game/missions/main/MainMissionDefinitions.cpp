#include "game/missions/main/MainMissionDefinitions.h"

#include "contracts/gfx/IContentCreation.h"
#include "contracts/missions/MissionResults.h"
#include "core/observables/ObservableObject.h"
#include "game/containers/aquariums/Aquarium.h"
#include "game/containers/aquariums/AquariumRecord.h"
#include "game/core/GameBase.h"
#include "game/core/GameContextImpl.h"

#include <utility>

namespace kt7 {

MainMissionLevelBasedDefinition::MainMissionLevelBasedDefinition(IGfxMainMissionLevelBasedDefinition& gfxDefinition)
    : Type(gfxDefinition.Type()),
      Id(gfxDefinition.Id()),
      LevelRequired(gfxDefinition.LevelRequired()),
      Reward1(gfxDefinition.Reward1()) {}
MainMissionLevelBasedDefinition::~MainMissionLevelBasedDefinition() = default;

MainMissionLevelBasedAquascapeDefinition::MainMissionLevelBasedAquascapeDefinition(
    std::shared_ptr<IGfxMainMissionAquascapeDefinition> gfxDefinition)
    : MainMissionLevelBasedDefinition(*gfxDefinition),
      PriceContinue(gfxDefinition->PriceContinue()),
      gfxDefinition_(std::move(gfxDefinition)),
      targetAbstraction_(gfxDefinition_->TargetAquariumAbstraction()) {
    const auto target = targetAbstraction_ ? targetAbstraction_->GetCreationParameters() : nullptr;
    if (!target) return;
    AquariumCreationData data = target->CreationData;
    data.Scattereds.clear();
    data.Creatures.clear();
    target_ = std::make_shared<AquariumCreationParameters>(data);
    data.Decorations.clear();
    initial_ = std::make_shared<AquariumCreationParameters>(std::move(data));
}
MainMissionLevelBasedAquascapeDefinition::~MainMissionLevelBasedAquascapeDefinition() = default;

I2DThumbnailInfoProvider<>& MainMissionLevelBasedAquascapeDefinition::ThumbnailInfoProvider() const {
    return gfxDefinition_->ThumbnailInfoProviderMission();
}
I2DThumbnailInfoProvider<>& MainMissionLevelBasedAquascapeDefinition::ThumbnailInfoProviderTargetAquarium() const {
    return gfxDefinition_->ThumbnailInfoProviderTargetAquarium();
}

std::shared_ptr<AquariumCreationParameters>
MainMissionLevelBasedAquascapeDefinition::GetTargetAquariumCreationParametersForGallery() const {
    return targetAbstraction_ ? targetAbstraction_->GetCreationParameters() : nullptr;
}

bool MainMissionLevelBasedAquascapeDefinition::PlacedAll(Aquarium& aquarium) const {
    return target_ && aquarium.Decorations().Count() == static_cast<int>(target_->CreationData.Decorations.size());
}

bool MainMissionLevelBasedAquascapeDefinition::GetRating(Aquarium& aquarium,
                                                         uint32_t timesFailedWithoutContinuePlacedAll) const {
    return PlacedAll(aquarium) && gfxDefinition_->GetRating(aquarium, timesFailedWithoutContinuePlacedAll).IsSuccess;
}

MainMissionStageBasedDefinition::MainMissionStageBasedDefinition(IGfxMainMissionStageBasedDefinition& gfxDefinition)
    : Type(gfxDefinition.Type()),
      Id(gfxDefinition.Id()),
      PlayNowOption1Price(gfxDefinition.PlayNowOption1Price()),
      PlayNowOption2Price(gfxDefinition.PlayNowOption2Price()) {}
MainMissionStageBasedDefinition::~MainMissionStageBasedDefinition() = default;

void MainMissionStageBasedDefinition::InjectGame(GameBase& game) {
    timesCurrentStageReplayed_ = 0;
    currentStage1Based_ =
        std::make_unique<WritableObservableObject<uint32_t>>(1, game.GameContext().ObservableObjectContext());
}

IObservableObject<uint32_t>& MainMissionStageBasedDefinition::CurrentStage1Based() const {
    return *currentStage1Based_;
}

void MainMissionStageBasedDefinition::NextStage() {
    timesCurrentStageReplayed_ = 0;
    currentStage1Based_->Set(currentStage1Based_->Get() + 1);
}

void MainMissionStageBasedDefinition::RepeatStage() {
    ++timesCurrentStageReplayed_;
    currentStage1Based_->InvokeChanged();
}

void MainMissionStageBasedDefinition::Free() {
    timesCurrentStageReplayed_ = 0;
    currentStage1Based_->Set(1);
}

MainMissionStageBasedMiniGameContainerDefinition::MainMissionStageBasedMiniGameContainerDefinition(
    std::shared_ptr<IGfxMainMissionStageBasedMiniGameContainerDefinition> gfxDefinition)
    : MainMissionStageBasedDefinition(*gfxDefinition), gfxDefinition_(std::move(gfxDefinition)) {}
MainMissionStageBasedMiniGameContainerDefinition::~MainMissionStageBasedMiniGameContainerDefinition() = default;

float MainMissionStageBasedMiniGameContainerDefinition::GetBaseSecondsBlocked(uint32_t timesRewardedStage1) const {
    return gfxDefinition_->GetBaseSecondsBlocked(timesRewardedStage1);
}

I2DThumbnailInfoProvider<>& MainMissionStageBasedMiniGameContainerDefinition::ThumbnailInfoProvider() const {
    return gfxDefinition_->ThumbnailInfoProviderMission();
}

std::shared_ptr<MiniGameContainerCreationParameters>
MainMissionStageBasedMiniGameContainerDefinition::GetNewMiniGameContainerCreationParameters(
    uint32_t timesRewardedStage1SoFar, uint32_t highestStageEverRewarded) const {
    const auto abstraction =
        gfxDefinition_->GetMiniGameContainerAbstraction(timesRewardedStage1SoFar, highestStageEverRewarded);
    return abstraction ? abstraction->GetCreationParameters() : nullptr;
}

MainMissionStageBasedMiniGameContainerEatDefinition::MainMissionStageBasedMiniGameContainerEatDefinition(
    std::shared_ptr<IGfxMainMissionMiniGameContainerEatDefinition> gfxDefinition)
    : MainMissionStageBasedMiniGameContainerDefinition(gfxDefinition), gfxDefinition_(std::move(gfxDefinition)) {}
MainMissionStageBasedMiniGameContainerEatDefinition::~MainMissionStageBasedMiniGameContainerEatDefinition() = default;

std::shared_ptr<IGfxMainMissionMiniGameContainerEatCreatureDefinition>
MainMissionStageBasedMiniGameContainerEatDefinition::GetNewEatCreatureDefinition(
    uint32_t timesRewardedStage1SoFar, uint32_t stage1Based, uint32_t highestStageEverRewarded,
    uint32_t timesCurrentStageReplayed) const {
    return gfxDefinition_->GetEatCreatureDefinition(timesRewardedStage1SoFar, stage1Based, highestStageEverRewarded,
                                                    timesCurrentStageReplayed);
}

MainMissionTimeBasedDefinition::MainMissionTimeBasedDefinition(IGfxMainMissionTimeBasedDefinition& gfxDefinition)
    : Type(gfxDefinition.Type()),
      Id(gfxDefinition.Id()),
      PlayNowOption1Price(gfxDefinition.PlayNowOption1Price()),
      PlayNowOption2Price(gfxDefinition.PlayNowOption2Price()) {}
MainMissionTimeBasedDefinition::~MainMissionTimeBasedDefinition() = default;

MainMissionTimeBasedHabitatDefinition::MainMissionTimeBasedHabitatDefinition(
    std::shared_ptr<IGfxMainMissionTimeBasedHabitatDefinition> gfxDefinition)
    : MainMissionTimeBasedDefinition(*gfxDefinition), gfxDefinition_(std::move(gfxDefinition)) {}
MainMissionTimeBasedHabitatDefinition::~MainMissionTimeBasedHabitatDefinition() = default;

float MainMissionTimeBasedHabitatDefinition::GetBaseSecondsBlocked(uint32_t timesRewardedOrSkippedSoFar) const {
    return gfxDefinition_->GetBaseSecondsBlocked(timesRewardedOrSkippedSoFar);
}

I2DThumbnailInfoProvider<>& MainMissionTimeBasedHabitatDefinition::ThumbnailInfoProvider() const {
    return gfxDefinition_->ThumbnailInfoProviderMission();
}

std::shared_ptr<HabitatCreationParameters>
MainMissionTimeBasedHabitatDefinition::GetNewHabitatCreationParameters(uint32_t timesRewardedOrSkippedSoFar) const {
    const auto abstraction = gfxDefinition_->GetHabitatAbstraction(timesRewardedOrSkippedSoFar);
    return abstraction ? abstraction->GetCreationParameters() : nullptr;
}

MainMissionTimeBasedHabitatCatchDefinition::MainMissionTimeBasedHabitatCatchDefinition(
    std::shared_ptr<IGfxMainMissionHabitatCatchDefinition> gfxDefinition)
    : MainMissionTimeBasedHabitatDefinition(gfxDefinition), gfxDefinition_(std::move(gfxDefinition)) {}
MainMissionTimeBasedHabitatCatchDefinition::~MainMissionTimeBasedHabitatCatchDefinition() = default;

std::shared_ptr<IGfxMainMissionHabitatCatchCreatureDefinition>
MainMissionTimeBasedHabitatCatchDefinition::GetNewCatchCreatureDefinition(uint32_t timesRewardedOrSkippedSoFar) const {
    return gfxDefinition_->GetCatchCreatureDefinition(timesRewardedOrSkippedSoFar);
}

MainMissionTimeBasedHabitatCleanDefinition::MainMissionTimeBasedHabitatCleanDefinition(
    std::shared_ptr<IGfxMainMissionHabitatCleanDefinition> gfxDefinition)
    : MainMissionTimeBasedHabitatDefinition(gfxDefinition), gfxDefinition_(std::move(gfxDefinition)) {}
MainMissionTimeBasedHabitatCleanDefinition::~MainMissionTimeBasedHabitatCleanDefinition() = default;

std::shared_ptr<IGfxMainMissionHabitatCleanGarbageDefinition>
MainMissionTimeBasedHabitatCleanDefinition::GetNewCleanGarbageDefinition(uint32_t timesRewardedOrSkippedSoFar) const {
    return gfxDefinition_->GetCleanGarbageDefinition(timesRewardedOrSkippedSoFar);
}

MainMissionTimeBasedHabitatTakePictureDefinition::MainMissionTimeBasedHabitatTakePictureDefinition(
    std::shared_ptr<IGfxMainMissionTimeBasedHabitatTakePictureDefinition> gfxDefinition)
    : MainMissionTimeBasedHabitatDefinition(gfxDefinition), gfxDefinition_(std::move(gfxDefinition)) {}
MainMissionTimeBasedHabitatTakePictureDefinition::~MainMissionTimeBasedHabitatTakePictureDefinition() = default;

std::shared_ptr<IGfxMainMissionHabitatTakePicturePictureDefinition>
MainMissionTimeBasedHabitatTakePictureDefinition::GetNewPictureDefinition(uint32_t timesRewardedOrSkippedSoFar) const {
    return gfxDefinition_->GetPictureDefinition(timesRewardedOrSkippedSoFar);
}

} // namespace kt7
