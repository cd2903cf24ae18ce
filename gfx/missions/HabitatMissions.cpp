/*
 * Defines the missions in habitats (clean, catch, photograph) and the mini game of eating fish. A
 * Kind holds what sets the habitat missions apart; HabitatMission uses it to create a habitat and
 * to make a Run with time limits, reward and goal. Both look up the place with timesRewarded, so
 * the same number must be passed for the habitat and its run, or the goal may not fit the
 * creatures that swim there. The eating mission has no such place: its EatStage takes difficulty
 * and reward from FishEaterRules.
 */
#include "gfx/missions/HabitatMissions.h"

#include "contracts/containers/HabitatTypes.h"
#include "contracts/containers/ILogicHabitat.h"
#include "contracts/containers/MiniGameTypes.h"
#include "contracts/creatures/MaturityStates.h"
#include "contracts/game/ILogicGame.h"
#include "contracts/gfx/IConnectionFromGfx.h"
#include "contracts/gfx/IContentCreation.h"
#include "contracts/gfx/IGfxCreaturePrototype.h"
#include "contracts/gfx/IGfxMainMissionDefinitions.h"
#include "contracts/missions/MissionResults.h"
#include "contracts/missions/MissionTypes.h"
#include "contracts/pictures/TwoDThumbnailInfos.h"
#include "core/async/DelayedValueWithCode.h"
#include "core/callbacks/Guard.h"
#include "game/balance/MissionRules.h"
#include "game/balance/ZRConstants.h"
#include "game/missions/main/MainMissionDefinitions.h"
#include "gfx/containers/GfxHabitat.h"
#include "gfx/containers/WildSpecies.h"
#include "gfx/game/FixedPictures.h"
#include "gfx/game/GfxGamePrototype.h"
#include "gfx/game/GfxGameReal.h"
#include "platform/maths/Random.h"

#include <algorithm>

namespace kt7 {
namespace {

constexpr uint32_t TimeoutsBeforeSkip = 3;

// The differences between the three missions in habitats.
struct Kind {
    IMainMissionTimeBasedTimeBasedTypes Type;
    const char* Id;
    const char* Picture;
    const MissionRules::Dive& Rules;
    // A member function of the manager, so that habitat and run can get the place of their kind
    // without a switch.
    const MyMissionHabiatData& (MyGfxRandomMissionManager::*Place)(uint32_t timesRewarded);
};
// Each Kind has static storage, which a reference as template argument of HabitatMission requires.
constexpr Kind Clean{IMainMissionTimeBasedTimeBasedTypes::Clean, "Clean", "missionClean", MissionRules::Clean,
                     &MyGfxRandomMissionManager::GetCleanMission};
constexpr Kind Catch{IMainMissionTimeBasedTimeBasedTypes::Catch, "Catch", "missionCatch", MissionRules::Catch,
                     &MyGfxRandomMissionManager::GetCatchMission};
constexpr Kind Photo{IMainMissionTimeBasedTimeBasedTypes::TakePicture, "TakePic", "missionPhoto", MissionRules::Photo,
                     &MyGfxRandomMissionManager::GetPhotoMission};

// The common part of all runs of a habitat mission. A run's values are fixed when it is created.
template <class TInterface>
class Run : public TInterface {
public:
    Run(GfxGameReal& game, const Kind& kind, uint32_t timesRewarded)
        : game_(game), place_((game.RandomMissions().*kind.Place)(timesRewarded)), isFirst_(timesRewarded == 0) {
        const float seed = MissionRules::GetMissionSeed(timesRewarded, kind.Rules.SeedConstant);
        // The first run is easy whatever the seed says. Later the same seed decides both hardness
        // and reward.
        hardness_ = isFirst_ ? MissionHardness::Easy : MissionRules::GetMissionHardness(seed);
        // Hardness is the index into both lists of seconds, so each of its values needs an entry
        // there.
        const auto column = static_cast<size_t>(hardness_);
        seconds_ = MissionRules::GetMissionTimeInSeconds(kind.Rules.Seconds[column], timesRewarded, hardness_);
        secondsForBonus_ = kind.Rules.SecondsForBonus[column];
        reward_ = MissionRules::GetDiveReward(kind.Rules, hardness_, seed, game.PlayerLevel());
    }

    int64_t AllowedTimeInSeconds() override { return seconds_; }
    int64_t AllowedTimeInSecondsForBonus() override { return secondsForBonus_; }
    // Continuing grants the whole time again: a limit of 60 seconds comes to 120 in total.
    int64_t AdditionalTimeInSecondsOnContinue() override { return seconds_; }
    SimpleMonetaryValueStructBased Reward1() override { return reward_; }
    SimpleMonetaryValueStructBased AdditionalRewardBonus() override { return MissionRules::GetBonusReward(hardness_); }
    SimpleMonetaryValueStructBased PriceContinue() override { return MissionRules::PriceContinue(); }
    SimpleMonetaryValueStructBased PriceShowHint() override { return MissionRules::GetBonusReward(hardness_); }
    uint32_t TimeoutsForSkip() override { return TimeoutsBeforeSkip; }
    // Depends on rewards, not on attempts: new runs start with hints until the first reward.
    bool ShowHintsInitially() override { return isFirst_; }

protected:
    GfxGameReal& Game() const { return game_; }
    const MyMissionHabiatData& Place() const { return place_; }
    MissionHardness Hardness() const { return hardness_; }
    IGfxCreaturePrototype* Species() const {
        return game_.TheCatalogue().GetPureCreaturePrototype(Identifier(place_.creatureId));
    }

private:
    GfxGameReal& game_;
    // A copy, although the manager hands out a reference: the run keeps its place even if the
    // manager's data changes.
    const MyMissionHabiatData place_;
    const bool isFirst_;
    MissionHardness hardness_ = MissionHardness::Easy;
    int64_t seconds_ = 0, secondsForBonus_ = 0;
    SimpleMonetaryValueStructBased reward_;
};

class CleanRun final : public Run<IGfxMainMissionHabitatCleanGarbageDefinition> {
public:
    using Run::Run;
    int32_t GarbageCountNeeded() override { return Place().itemCount; }
    std::shared_ptr<I2DThumbnailInfo> RequiredGarbageThumbnailInfo() override {
        return InternalTwoDThumbnailInfoImpl::WithSprite(FixedPicture("garbage"));
    }
};

class CatchRun final : public Run<IGfxMainMissionHabitatCatchCreatureDefinition> {
public:
    using Run::Run;
    IGfxCreaturePrototype* RequiredCreaturePrototype() override { return Species(); }
    int32_t CreatureCountNeeded() override { return Place().itemCount; }
};

class PhotoRun final : public Run<IGfxMainMissionHabitatTakePicturePictureDefinition> {
public:
    using Run::Run;
    IGfxMainMissionHabitatTakePicturePictureDefinitionPictureTypes PictureType() override {
        return PictureTypes::SidePic;
    }
    IGfxCreaturePrototype* RequiredCreaturePrototype() override { return Species(); }
    // The higher the hardness, the fewer shots: a value of 0 gives 3, 1 gives 2 and 2 gives 1.
    int32_t AllowedShotCount() override { return 3 - static_cast<int32_t>(Hardness()); }
    int32_t AdditionalShotCountOnContinue() override { return AllowedShotCount(); }

    // Takes the screenshot first and rates it in its callback; report outlives this call because
    // the lambda shares it. The connection to the logic must be set.
    std::shared_ptr<IDelayedValue<HabitatTakePictureRatingWithScreenshot>>
    GetRatingWithScreenshot(ILogicHabitat& logicHabitat, const std::optional<platform::Rect>& screenRect) override {
        using Rated = HabitatTakePictureRatingWithScreenshot;
        IConnectionFromGfx* const logic = Game().TheCatalogue().GfxParameters().ConnectionFromGfx();
        const auto report = std::make_shared<DelayedExecuterClass<Rated>>(logic->Infrastructure().DelayedValueContext(),
                                                                          ExecutionModes::MainThreadLater);
        auto* const habitat = dynamic_cast<GfxHabitat*>(logicHabitat.GfxOnlyUseIfReallyNeeded());
        if (!habitat) {
            // Reports at once, or the caller would wait for a result that never comes.
            report->ReportResult({nullptr, {HabitatTakePictureRatings::FishNotInPicture}});
            return report->AsDelayedValue();
        }
        // Rates the view in the same frame in which the picture was taken.
        const auto judge = [report, habitat, alive = habitat->CallbackLife().Watch(), place = Place(),
                            screenRect](const std::shared_ptr<IScreenshot>& picture) {
            // Stays the answer unless the analysis below sets another, so the picture is reported
            // with a rating in either case.
            auto rating = HabitatTakePictureRatings::FishNotInPicture;
            // The habitat may be gone when the picture arrives; its raw pointer is used only while
            // the watch says that it is alive.
            if (alive.Alive())
                Guarded("a photo's rating", [&] { rating = habitat->AnalyzeMissionPhoto(place, screenRect); });
            report->ReportResult({picture, {rating}});
        };
        // With a later mode the creatures could have swum on between the shot and its rating.
        habitat->GetScreenshotDelayed(ScreenshotUseCases::HabitatMissionPhoto, false, screenRect)
            ->Get(Fn(judge), ExecutionModes::Now);
        return report->AsDelayedValue();
    }
};

// If the mission asks for a species, adds creatures to its habitat: some of this species, and groups of others.
void Populate(IHabitatAbstraction& habitat, GfxGamePrototype& catalogue, const MyMissionHabiatData& place) {
    std::vector<IGfxPureCreaturePrototype*> species =
        WildSpecies::Matching(catalogue, place.mainType, {ILogicCreaturePrototypeTypes::Fish, false});
    // An identifier of fewer than two characters counts as no species; the habitat then gets no
    // creatures here.
    if (species.empty() || place.creatureId.size() < 2) return;
    const int all = WildSpecies::MaxCreatureCount(place.mainType);
    // Leaves the wanted species out of the draw, so that the groups can't raise its number.
    std::erase_if(species, [&](auto* kind) { return kind->Identifier().Id() == place.creatureId; });
    int left = all;
    const auto add = [&](const Identifier& id, int count) {
        // Cuts a group to the free places and uses them up one by one: with 3 left, a group of 5
        // adds 3, and the loop below ends.
        for (count = std::min(count, left); count > 0; --count, --left)
            habitat.AddCreatureCreatesGarbage(id, MaturityStates::Adult);
    };
    // The mission needs this species, so it comes before others can fill the habitat. At least 2
    // are added if there is room; with 12 places and an itemCount of 4, 8 are left for groups. If
    // no other species matches, it takes all places, which also keeps the draw below from an empty
    // list.
    add(Identifier(place.creatureId), species.empty() ? all : std::max<int>(place.itemCount, 2));
    // The seed depends only on the place, so the same place draws the same sequence of numbers
    // each time.
    platform::Random chance(static_cast<int>(place.mainType) + place.version + static_cast<int>(place.missionId));
    // Ends only because groups use up places, so GroupSize() must not keep returning 0.
    while (left > 0) {
        IGfxPureCreaturePrototype* const kind =
            species[static_cast<size_t>(chance.Below(static_cast<int>(species.size())))];
        add(kind->Identifier(), WildSpecies::GroupSize(*kind, chance));
    }
}

// What the habitat missions share. TheKind supplies the constants; derived classes only choose the
// type of run.
template <class TInterface, const Kind& TheKind>
class HabitatMission : public TInterface {
public:
    explicit HabitatMission(GfxGameReal& game) : game_(game) {}

    IMainMissionTimeBasedTimeBasedTypes Type() override { return TheKind.Type; }
    Identifier Id() override { return Identifier(TheKind.Id); }
    SimpleMonetaryValueStructBased PlayNowOption1Price() override { return MissionRules::PriceDiveNow(); }
    SimpleMonetaryValueStructBased PlayNowOption2Price() override { return SimpleMonetaryValueStructBased::WatchAd(); }
    float GetBaseSecondsBlocked(uint32_t timesRewarded) override {
        return ZRConstants::GetMissionBaseSecondsBlocked(timesRewarded);
    }
    I2DThumbnailInfoProvider<>& ThumbnailInfoProviderMission() override { return picture_; }

    std::shared_ptr<IHabitatAbstraction> GetHabitatAbstraction(uint32_t timesRewarded) override {
        GfxGamePrototype& catalogue = game_.TheCatalogue();
        IConnectionFromGfx* const logic = catalogue.GfxParameters().ConnectionFromGfx();
        // Looked up with the same function and number as in Run, so that the creatures match the
        // run's goal.
        const MyMissionHabiatData place = (game_.RandomMissions().*TheKind.Place)(timesRewarded);
        // value() requires that this type of mission has a habitat. The place travels along in
        // encoded form.
        auto habitat = logic->ContentCreation().CreateHabitat(
            MainMissionExtensions::KindOf(TheKind.Type).Habitat.value(), WildSpecies::WaterOf(place.mainType),
            place.EncodeMissionHabitatData());
        // Creation may fail; the null is then passed on to the caller.
        if (habitat) Populate(*habitat, catalogue, place);
        return habitat;
    }

protected:
    template <class TRun>
    std::shared_ptr<TRun> NewRun(uint32_t timesRewarded) {
        // Passes the mission's own Kind, so a run can't get the rules of another mission.
        return std::make_shared<TRun>(game_, TheKind, timesRewarded);
    }

private:
    GfxGameReal& game_;
    FixedPictureProvider picture_{TheKind.Picture};
};

class CleanMission final : public HabitatMission<IGfxMainMissionHabitatCleanDefinition, Clean> {
public:
    using HabitatMission::HabitatMission;
    std::shared_ptr<IGfxMainMissionHabitatCleanGarbageDefinition> GetCleanGarbageDefinition(uint32_t times) override {
        return NewRun<CleanRun>(times);
    }
};
class CatchMission final : public HabitatMission<IGfxMainMissionHabitatCatchDefinition, Catch> {
public:
    using HabitatMission::HabitatMission;
    std::shared_ptr<IGfxMainMissionHabitatCatchCreatureDefinition> GetCatchCreatureDefinition(uint32_t times) override {
        return NewRun<CatchRun>(times);
    }
};
class PhotoMission final : public HabitatMission<IGfxMainMissionTimeBasedHabitatTakePictureDefinition, Photo> {
public:
    using HabitatMission::HabitatMission;
    std::shared_ptr<IGfxMainMissionHabitatTakePicturePictureDefinition> GetPictureDefinition(uint32_t times) override {
        return NewRun<PhotoRun>(times);
    }
};

// One stage of the eating mission. Difficulty and reward are worked out once, so a change of the
// setting or of the player's level affects only stages made later.
class EatStage final : public IGfxMainMissionMiniGameContainerEatCreatureDefinition {
public:
    EatStage(uint32_t stage1Based, uint32_t replays, double adjustment, int32_t level)
        : stage_(stage1Based),
          difficulty_(FishEaterRules::GetDifficultyByStage(stage1Based, replays, adjustment)),
          reward_(FishEaterRules::GetStageReward(stage1Based, level)) {}

    uint32_t Stage1Based() override { return stage_; }
    float InitialEnergy_0_1() override { return FishEaterRules::InitialEnergy(difficulty_); }
    // Stage 1 has difficulty 0 and loses 0.01 per second, so the initial 0.5 lasts 50 seconds
    // without food. A difficulty of 0.4 loses 0.014.
    float EnergyLossPerSecond() override { return FishEaterRules::EnergyLossPerSecond(difficulty_); }
    SimpleMonetaryValueStructBased Reward1() override { return reward_; }
    SimpleMonetaryValueStructBased PriceRestart() override { return MissionRules::PriceContinue(); }
    std::shared_ptr<I2DThumbnailInfo> CreaturesInfoThumbnailInfo() override {
        return InternalTwoDThumbnailInfoImpl::WithSprite(FixedPicture("missionEat"));
    }

private:
    const uint32_t stage_;
    const float difficulty_;
    const SimpleMonetaryValueStructBased reward_;
};

class EatMission final : public IGfxMainMissionMiniGameContainerEatDefinition {
public:
    explicit EatMission(GfxGameReal& game) : game_(game) {}

    IMainMissionStageBasedStageBasedTypes Type() override { return IMainMissionStageBasedStageBasedTypes::EatCreature; }
    Identifier Id() override { return Identifier("Eat Fish"); }
    SimpleMonetaryValueStructBased PlayNowOption1Price() override { return MissionRules::PriceEatNow(); }
    SimpleMonetaryValueStructBased PlayNowOption2Price() override { return SimpleMonetaryValueStructBased::WatchAd(); }
    float GetBaseSecondsBlocked(uint32_t timesRewardedStage1) override {
        return FishEaterRules::GetBaseSecondsBlocked(timesRewardedStage1);
    }
    I2DThumbnailInfoProvider<>& ThumbnailInfoProviderMission() override { return picture_; }
    // The same container serves each stage; what makes a stage harder comes from EatStage.
    std::shared_ptr<IMiniGameContainerAbstraction> GetMiniGameContainerAbstraction(uint32_t, uint32_t) override {
        return Logic().ContentCreation().CreateMiniGameContainer(
            ILogicMiniGameContainerPrototypeMiniGameTypes::EatCreatures, IndividualWaterTypes::Fresh, {});
    }
    // Uses just the stage and its replays. Stage 6 after five replays with a setting of 1 gives (6
    // - 1 - 1) / 10 = 0.4, while the reward stays that of stage 6.
    std::shared_ptr<IGfxMainMissionMiniGameContainerEatCreatureDefinition>
    GetEatCreatureDefinition(uint32_t, uint32_t stage1Based, uint32_t, uint32_t timesCurrentStageReplayed) override {
        return std::make_shared<EatStage>(stage1Based, timesCurrentStageReplayed,
                                          Logic().Settings().MaxDifficultyMissionEat(), game_.PlayerLevel());
    }

private:
    IConnectionFromGfx& Logic() const { return *game_.TheCatalogue().GfxParameters().ConnectionFromGfx(); }

    GfxGameReal& game_;
    FixedPictureProvider picture_{"missionEat"};
};

} // namespace

// The missions keep a reference to game, which must outlive them.
std::shared_ptr<IGfxMainMissionHabitatCleanDefinition> MakeCleanMission(GfxGameReal& game) {
    return std::make_shared<CleanMission>(game);
}
std::shared_ptr<IGfxMainMissionHabitatCatchDefinition> MakeCatchMission(GfxGameReal& game) {
    return std::make_shared<CatchMission>(game);
}
std::shared_ptr<IGfxMainMissionTimeBasedHabitatTakePictureDefinition> MakePhotoMission(GfxGameReal& game) {
    return std::make_shared<PhotoMission>(game);
}
std::unique_ptr<MainMissionTimeBasedDefinition> MakeHabitatMission(GfxGameReal& game,
                                                                   IMainMissionTimeBasedTimeBasedTypes type) {
    switch (type) {
    case IMainMissionTimeBasedTimeBasedTypes::TakePicture:
        return std::make_unique<MainMissionTimeBasedHabitatTakePictureDefinition>(MakePhotoMission(game));
    case IMainMissionTimeBasedTimeBasedTypes::Catch:
        return std::make_unique<MainMissionTimeBasedHabitatCatchDefinition>(MakeCatchMission(game));
    case IMainMissionTimeBasedTimeBasedTypes::Clean:
        return std::make_unique<MainMissionTimeBasedHabitatCleanDefinition>(MakeCleanMission(game));
    }
    // Reached only with a type other than these three, so callers must expect null.
    return nullptr;
}
// Not wrapped here, unlike in MakeHabitatMission(): the caller gets the bare definition.
std::shared_ptr<IGfxMainMissionMiniGameContainerEatDefinition> MakeEatMission(GfxGameReal& game) {
    return std::make_shared<EatMission>(game);
}

} // namespace kt7
