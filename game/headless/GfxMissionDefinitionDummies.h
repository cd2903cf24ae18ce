/*
 * Describes the main missions of a headless game: what they are called, when they are open, what
 * they cost and which container they are played in. Aquascape missions depend on a level, the
 * three habitat missions on a waiting time, and the eating mission on stages. The habitat missions
 * share a template that is fed with a HeadlessHabitatMission, and each adds only the method that
 * makes its run. The definitions hold a reference to the catalogue and reach the connection from
 * graphics through it, so the catalogue has to outlive them.
 */
#pragma once

#include "contracts/containers/HabitatTypes.h"
#include "contracts/gfx/IGfxMainMissionDefinitions.h"
#include "contracts/missions/MissionTypes.h"
#include "core/money/SimpleMonetaryValueStructBased.h"
#include "game/headless/HeadlessValues.h"

#include <memory>
#include <string>

// The main missions of a game without graphics. Without a connection from graphics they have no containers.

namespace kt7 {

// A declaration is enough, because this header only passes the catalogue on by reference. Code
// that calls its methods has to include its header.
class GfxGamePrototypeDummy;

// Makes its picture once, in the constructor, and hands out the same object for each use case.
class DummyThumbProvider final : public I2DThumbnailInfoProvider<> {
public:
    explicit DummyThumbProvider(const std::string& fileName);

    std::shared_ptr<I2DThumbnailInfo> Get2DThumbnailInfo(Get2DThumbnailInfoUseCases) override { return thumbnail_; }

private:
    std::shared_ptr<I2DThumbnailInfo> thumbnail_;
};

// One of three: for the levels 2, 3 and 5.
class GfxMainMissionAquascapeDefinitionDummy final : public IGfxMainMissionAquascapeDefinition {
public:
    GfxMainMissionAquascapeDefinitionDummy(GfxGamePrototypeDummy& catalogue, int32_t level);

    IMainMissionLevelBasedLevelBasedTypes Type() override {
        return IMainMissionLevelBasedLevelBasedTypes::AquascapeLevelBased;
    }
    Identifier Id() override;
    int32_t LevelRequired() override { return level_; }
    SimpleMonetaryValueStructBased Reward1() override;
    SimpleMonetaryValueStructBased PriceContinue() override { return headless::Diamonds(1); }
    std::shared_ptr<IConnectionFromGfxIContentCreationIAquariumAbstration> TargetAquariumAbstraction() override;
    // The caller gets a reference to a member, which is valid only as long as this definition
    // lives. The same holds for the other providers here.
    I2DThumbnailInfoProvider<>& ThumbnailInfoProviderTargetAquarium() override { return targetPicture_; }
    I2DThumbnailInfoProvider<>& ThumbnailInfoProviderMission() override { return missionPicture_; }
    AquascapeRating GetRating(ILogicAquarium& logicAquarium, uint32_t timesFailedWithoutContinuePlacedAll) override;

private:
    GfxGamePrototypeDummy& catalogue_;
    int32_t level_;
    DummyThumbProvider targetPicture_;
    // The same at each level, whereas the target picture is chosen by level in the constructor.
    DummyThumbProvider missionPicture_{"thumbGravel1"};
};

// What the three missions in habitats have in common, and their differences as values.
struct HeadlessHabitatMission {
    // The fields are filled by position in constexpr values, so a new field belongs at the end or
    // has to be added to each of them. The texts are bare pointers, and string literals suit them
    // because they live as long as the program.
    IMainMissionTimeBasedTimeBasedTypes Type;
    const char* Id;
    const char* Picture;
    uint32_t ShortWaits; // so many are shorter than the later ones
    ILogicHabitatPrototypeHabitatTypes Habitat;
    bool IsAuthored; // the habitat is content, if there is any
};

template <class TInterface>
class GfxMainMissionTimeBasedHabitatDefinitionDummy : public TInterface {
public:
    // The mission's values are copied, so the argument may be a temporary; the catalogue is not
    // copied.
    GfxMainMissionTimeBasedHabitatDefinitionDummy(GfxGamePrototypeDummy& catalogue,
                                                  const HeadlessHabitatMission& mission)
        : catalogue_(catalogue), mission_(mission), picture_(mission.Picture) {}

    IMainMissionTimeBasedTimeBasedTypes Type() override { return mission_.Type; }
    Identifier Id() override { return Identifier(mission_.Id); }
    SimpleMonetaryValueStructBased PlayNowOption1Price() override { return headless::Diamonds(1); }
    SimpleMonetaryValueStructBased PlayNowOption2Price() override { return SimpleMonetaryValueStructBased::WatchAd(); }
    // The comparison includes the limit. With ShortWaits of 1, the counts 0 and 1 give 30 seconds
    // and 2 gives 45; with 4, the longer wait begins at a count of 5.
    float GetBaseSecondsBlocked(uint32_t timesRewardedOrSkippedSoFar) override {
        return timesRewardedOrSkippedSoFar <= mission_.ShortWaits ? 30 : 45;
    }
    I2DThumbnailInfoProvider<>& ThumbnailInfoProviderMission() override { return picture_; }
    // Null without a connection from graphics. The argument has no influence on the habitat.
    std::shared_ptr<IConnectionFromGfxIContentCreationIHabitatAbstraction> GetHabitatAbstraction(uint32_t) override;

protected:
    // The way for derived classes to hand the catalogue to their runs, as the reference itself is
    // private.
    GfxGamePrototypeDummy& Catalogue() const { return catalogue_; }

private:
    GfxGamePrototypeDummy& catalogue_;
    HeadlessHabitatMission mission_;
    DummyThumbProvider picture_;
};

class GfxMainMissionHabitatTakePictureDefinitionDummy final
    : public GfxMainMissionTimeBasedHabitatDefinitionDummy<IGfxMainMissionTimeBasedHabitatTakePictureDefinition> {
public:
    explicit GfxMainMissionHabitatTakePictureDefinitionDummy(GfxGamePrototypeDummy& catalogue);

    std::shared_ptr<IGfxMainMissionHabitatTakePicturePictureDefinition>
    GetPictureDefinition(uint32_t timesRewardedOrSkippedSoFar) override;
};

class GfxMainMissionHabitatCatchDefinitionDummy final
    : public GfxMainMissionTimeBasedHabitatDefinitionDummy<IGfxMainMissionHabitatCatchDefinition> {
public:
    explicit GfxMainMissionHabitatCatchDefinitionDummy(GfxGamePrototypeDummy& catalogue);

    std::shared_ptr<IGfxMainMissionHabitatCatchCreatureDefinition>
    GetCatchCreatureDefinition(uint32_t timesRewardedOrSkippedSoFar) override;
};

class GfxMainMissionHabitatCleanDefinitionDummy final
    : public GfxMainMissionTimeBasedHabitatDefinitionDummy<IGfxMainMissionHabitatCleanDefinition> {
public:
    explicit GfxMainMissionHabitatCleanDefinitionDummy(GfxGamePrototypeDummy& catalogue);

    std::shared_ptr<IGfxMainMissionHabitatCleanGarbageDefinition>
    GetCleanGarbageDefinition(uint32_t timesRewardedOrSkippedSoFar) override;
};

class GfxMainMissionMiniGameContainerEatDefinitionDummy final : public IGfxMainMissionMiniGameContainerEatDefinition {
public:
    explicit GfxMainMissionMiniGameContainerEatDefinitionDummy(GfxGamePrototypeDummy& catalogue)
        : catalogue_(catalogue) {}

    IMainMissionStageBasedStageBasedTypes Type() override { return IMainMissionStageBasedStageBasedTypes::EatCreature; }
    Identifier Id() override { return Identifier("Eat Fish"); } // as with graphics, so that a save goes on there
    SimpleMonetaryValueStructBased PlayNowOption1Price() override { return headless::Diamonds(1); }
    SimpleMonetaryValueStructBased PlayNowOption2Price() override { return SimpleMonetaryValueStructBased::WatchAd(); }
    // The same rule as for the habitat missions with a limit of 4, but it counts rewards for stage
    // 1: 4 gives 30 seconds, 5 gives 45.
    float GetBaseSecondsBlocked(uint32_t timesRewardedStage1) override { return timesRewardedStage1 <= 4 ? 30 : 45; }
    I2DThumbnailInfoProvider<>& ThumbnailInfoProviderMission() override { return picture_; }
    std::shared_ptr<IConnectionFromGfxIContentCreationIMiniGameContainerAbstraction>
    GetMiniGameContainerAbstraction(uint32_t timesRewardedStage1SoFar, uint32_t highestStageEverRewarded) override;
    std::shared_ptr<IGfxMainMissionMiniGameContainerEatCreatureDefinition>
    GetEatCreatureDefinition(uint32_t timesRewardedStage1SoFar, uint32_t stage1Based, uint32_t highestStageEverReached,
                             uint32_t timesCurrentStageReplayed) override;

private:
    GfxGamePrototypeDummy& catalogue_;
    DummyThumbProvider picture_{"thumbHabitat"};
};

} // namespace kt7
