/*
 * Builds main missions for a game without real graphics, out of fixed numbers, test pictures and
 * random results. The three GfxGameRealDummy methods at the end choose a mission dummy by type and
 * wrap it in a definition class of the game. A mission dummy answers for identity, prices and
 * waiting times, creates the container to play in through the content creation interface, and
 * makes a new run object when asked for the details of one play. Missions and runs refer to the
 * catalogue where they need it, so it must outlive them.
 */
#include "contracts/containers/HabitatTypes.h"
#include "contracts/containers/ILogicHabitat.h"
#include "contracts/containers/MiniGameTypes.h"
#include "contracts/creatures/MaturityStates.h"
#include "contracts/gfx/IContentCreation.h"
#include "contracts/gfx/IGfxCreaturePrototype.h"
#include "contracts/missions/MissionResults.h"
#include "contracts/missions/MissionTypes.h"
#include "contracts/screen/Screenshots.h"
#include "core/async/DelayedValueWithCode.h"
#include "core/persistence/Bytes.h"
#include "game/headless/ConnectionToGfxDummy.h"
#include "game/headless/GfxGameDummy.h"
#include "game/headless/GfxGamePrototypeDummy.h"
#include "game/headless/HeadlessValues.h"
#include "game/missions/main/MainMissionDefinitions.h"
#include "platform/maths/Random.h"

namespace kt7 {

namespace {

// Gives null if the catalogue's connection has no ConnectionFromGfx. The callers here then return
// a null abstraction, so their own callers must expect one.
IConnectionFromGfxIContentCreation* Creation(GfxGamePrototypeDummy& catalogue) {
    IConnectionFromGfx* connection = catalogue.Connection().ConnectionFromGfx();
    return connection ? &connection->ContentCreation() : nullptr;
}

// The list must hold at least one prototype, as front() of an empty vector is undefined. The
// reference is to the prototype itself, so it does not depend on how long the list lives.
IGfxPureCreaturePrototype& FirstCreature(GfxGamePrototypeDummy& catalogue) {
    return *catalogue.GetAvailablePureCreaturePrototypes().front();
}

// Makes its thumbnail once, in the constructor, and hands out the same shared object for each use
// case. The file name goes into both strings: thumbLight gives test/thumbLight as the second one.
class DummyThumbProvider final : public I2DThumbnailInfoProvider<> {
public:
    explicit DummyThumbProvider(const std::string& fileName)
        : thumbnail_(headless::MakeThumbnail("prefix for thumbnail dummy:" + fileName, "test/" + fileName)) {}

    std::shared_ptr<I2DThumbnailInfo> Get2DThumbnailInfo(Get2DThumbnailInfoUseCases) override { return thumbnail_; }

private:
    std::shared_ptr<I2DThumbnailInfo> thumbnail_;
};

// The values in which runs of missions in habitats differ. Times are in seconds.
struct Run {
    // The runs below fill this struct by position, so a change in the order of the fields must be
    // repeated in their brace lists. For example, 20, 10, 20 in CatchRun means 20 seconds to play,
    // 10 for the bonus and 20 more on a continue.
    int64_t Time, TimeForBonus, TimeOnContinue;
    SimpleMonetaryValueStructBased Continue, Hint;
    uint32_t TimeoutsForSkip;
};

// Answers what the three kinds of habitat runs share, from the Run given by the derived class. The
// rewards, 1 diamond and 2 more as a bonus, are equal for all three and so are not part of Run.
template <class TInterface>
class RunDummy : public TInterface {
public:
    RunDummy(Run run, bool showHints) : run_(std::move(run)), showHints_(showHints) {}

    int64_t AllowedTimeInSeconds() override { return run_.Time; }
    int64_t AllowedTimeInSecondsForBonus() override { return run_.TimeForBonus; }
    int64_t AdditionalTimeInSecondsOnContinue() override { return run_.TimeOnContinue; }
    SimpleMonetaryValueStructBased Reward1() override { return headless::Diamonds(1); }
    SimpleMonetaryValueStructBased AdditionalRewardBonus() override { return headless::Diamonds(2); }
    SimpleMonetaryValueStructBased PriceContinue() override { return run_.Continue; }
    SimpleMonetaryValueStructBased PriceShowHint() override { return run_.Hint; }
    uint32_t TimeoutsForSkip() override { return run_.TimeoutsForSkip; }
    bool ShowHintsInitially() override { return showHints_; }

private:
    Run run_;
    bool showHints_;
};

// Looks the prototype up at each call instead of storing it, so the catalogue need not be filled
// yet when the run is made.
class CatchRun final : public RunDummy<IGfxMainMissionHabitatCatchCreatureDefinition> {
public:
    CatchRun(GfxGamePrototypeDummy& catalogue, bool showHints)
        : RunDummy({20, 10, 20, headless::Diamonds(1), headless::Diamonds(1), 3}, showHints), catalogue_(catalogue) {}

    IGfxCreaturePrototype* RequiredCreaturePrototype() override { return &FirstCreature(catalogue_); }
    int32_t CreatureCountNeeded() override { return 2; }

private:
    GfxGamePrototypeDummy& catalogue_;
};

// Needs no catalogue, since garbage is described by a count and a picture alone.
class CleanRun final : public RunDummy<IGfxMainMissionHabitatCleanGarbageDefinition> {
public:
    explicit CleanRun(bool showHints) : RunDummy({20, 10, 10, headless::Coins(2), headless::Coins(1), 2}, showHints) {}

    int32_t GarbageCountNeeded() override { return 5; }
    std::shared_ptr<I2DThumbnailInfo> RequiredGarbageThumbnailInfo() override {
        return garbage_.Get2DThumbnailInfo(Get2DThumbnailInfoUseCases::Standard);
    }

private:
    DummyThumbProvider garbage_{"thumbHabitat"};
};

// Besides its fixed limits, this run delivers a rating through a delayed value, because the
// screenshot is not there at once.
class PictureRun final : public RunDummy<IGfxMainMissionHabitatTakePicturePictureDefinition> {
public:
    PictureRun(GfxGamePrototypeDummy& catalogue, bool showHints)
        : RunDummy({10, 5, 10, headless::Diamonds(1), headless::Diamonds(3), 2}, showHints), catalogue_(catalogue) {}

    IGfxMainMissionHabitatTakePicturePictureDefinitionPictureTypes PictureType() override {
        return IGfxMainMissionHabitatTakePicturePictureDefinitionPictureTypes::SidePic;
    }
    IGfxCreaturePrototype* RequiredCreaturePrototype() override { return &FirstCreature(catalogue_); }
    int32_t AllowedShotCount() override { return 3; }
    int32_t AdditionalShotCountOnContinue() override { return 2; }

    // Takes a screenshot and gives it a random rating.
    std::shared_ptr<IDelayedValue<HabitatTakePictureRatingWithScreenshot>>
    GetRatingWithScreenshot(ILogicHabitat& logicHabitat, const std::optional<platform::Rect>& screenRect) override {
        // Made before the screenshot is requested, so that it can be returned now and filled in
        // later. The callback captures the shared pointer by value, which keeps the object alive
        // after this method has returned.
        const auto rating = std::make_shared<DelayedExecuterClass<HabitatTakePictureRatingWithScreenshot>>(
            catalogue_.Connection().DelayedContext(), ExecutionModes::MainThreadLater);
        logicHabitat.GfxOnlyUseIfReallyNeeded()
            ->GetScreenshotDelayed(ScreenshotUseCases::HabitatMissionPhoto, false, screenRect)
            ->Get(Fn([rating](const std::shared_ptr<IScreenshot>& screenshot) {
                      // The rating is drawn from the values of the enum, whatever the picture
                      // shows, so a value added to the enum takes part without a change here. The
                      // screenshot is passed on as it came, null included.
                      const auto all = platform::EnumValues<HabitatTakePictureRatings>();
                      const int judged = headless::Chance().Below(static_cast<int>(all.size()));
                      rating->ReportResult({screenshot, {all[static_cast<size_t>(judged)]}});
                  }),
                  ExecutionModes::MainThreadLater);
        return rating->AsDelayedValue();
    }

private:
    GfxGamePrototypeDummy& catalogue_;
};

// The numbers are the same for each stage, and the stage itself is merely handed back. Energy
// starts at 0.5 and falls by 0.02 a second, so with nothing to raise it, it is gone after 0.5 /
// 0.02 = 25 seconds.
class EatRun final : public IGfxMainMissionMiniGameContainerEatCreatureDefinition {
public:
    explicit EatRun(uint32_t stage1Based) : stage1Based_(stage1Based) {}

    uint32_t Stage1Based() override { return stage1Based_; }
    float InitialEnergy_0_1() override { return 0.5f; }
    float EnergyLossPerSecond() override { return 0.02f; }
    SimpleMonetaryValueStructBased Reward1() override { return headless::Diamonds(1); }
    SimpleMonetaryValueStructBased PriceRestart() override { return headless::Diamonds(1); }
    std::shared_ptr<I2DThumbnailInfo> CreaturesInfoThumbnailInfo() override {
        return creatures_.Get2DThumbnailInfo(Get2DThumbnailInfoUseCases::Standard);
    }

private:
    uint32_t stage1Based_;
    DummyThumbProvider creatures_{"thumbFish"};
};

// One of three aquascape missions
class AquascapeDummy final : public IGfxMainMissionAquascapeDefinition {
public:
    // Whatever differs between the missions hangs on the level: picture, Id and reward are chosen
    // by comparing it with 2 and 3, and any other value gets the answers meant for 5. A fourth
    // level needs a case in each of these places, or it would share the Id Aquascape5.
    AquascapeDummy(GfxGamePrototypeDummy& catalogue, int32_t level)
        : catalogue_(catalogue),
          level_(level),
          targetPicture_(level == 2   ? "thumbHabitat"
                         : level == 3 ? "thumbLight"
                                      : "thumbNursery") {}

    IMainMissionLevelBasedLevelBasedTypes Type() override {
        return IMainMissionLevelBasedLevelBasedTypes::AquascapeLevelBased;
    }
    // The number in the Id is not always the level: level 2 has Aquascape1, while 3 and 5 match.
    Identifier Id() override {
        return Identifier(level_ == 2 ? "Aquascape1" : level_ == 3 ? "Aquascape3" : "Aquascape5");
    }
    int32_t LevelRequired() override { return level_; }
    SimpleMonetaryValueStructBased Reward1() override {
        return level_ == 2 ? headless::Coins(1000) : headless::Diamonds(level_ == 3 ? 1 : 2);
    }
    SimpleMonetaryValueStructBased PriceContinue() override { return headless::Diamonds(1); }
    // The target is the same test aquarium for all levels. Its bytes are loaded again at each
    // call, but not if there is no connection to create it with.
    std::shared_ptr<IAquariumAbstration> TargetAquariumAbstraction() override {
        IConnectionFromGfxIContentCreation* creation = Creation(catalogue_);
        return creation ? creation->CreateAquarium(headless::LoadBytes("test/aqua1")) : nullptr;
    }
    I2DThumbnailInfoProvider<>& ThumbnailInfoProviderTargetAquarium() override { return targetPicture_; }
    I2DThumbnailInfoProvider<>& ThumbnailInfoProviderMission() override { return missionPicture_; }
    // The aquarium does not count. A random draw of 0.05 gives false and one of 0.5 gives true, so
    // callers can meet both results.
    AquascapeRating GetRating(ILogicAquarium&, uint32_t) override { return {headless::Chance().Value() > 0.1f}; }

private:
    GfxGamePrototypeDummy& catalogue_;
    int32_t level_;
    DummyThumbProvider targetPicture_;
    DummyThumbProvider missionPicture_{"thumbGravel1"};
};

// The values in which the three types of missions in habitats differ.
struct HeadlessHabitatMission {
    // Also decides the habitat that is built without authored content, so it must be a type for
    // which KindOf gives a habitat; value() throws otherwise.
    IMainMissionTimeBasedTimeBasedTypes Type;
    // Kept as a plain pointer and read at each call of Id(), so the text must live as long as the
    // mission. String literals do.
    const char* Id;
    const char* Picture;
    uint32_t ShortWaits; // the wait is shorter up to this number of rewards
    bool IsAuthored;     // the habitat comes from the content if that has one
};

// Holds what the habitat missions have in common; a derived class adds just the method that makes
// its run.
template <class TInterface>
class HabitatMissionDummy : public TInterface {
public:
    HabitatMissionDummy(GfxGamePrototypeDummy& catalogue, const HeadlessHabitatMission& mission)
        : catalogue_(catalogue), mission_(mission), picture_(mission.Picture) {}

    IMainMissionTimeBasedTimeBasedTypes Type() override { return mission_.Type; }
    Identifier Id() override { return Identifier(mission_.Id); }
    SimpleMonetaryValueStructBased PlayNowOption1Price() override { return headless::Diamonds(1); }
    SimpleMonetaryValueStructBased PlayNowOption2Price() override { return SimpleMonetaryValueStructBased::WatchAd(); }
    // The limit itself still counts as short: with ShortWaits 1, the counts 0 and 1 give 30
    // seconds and 2 gives 45.
    float GetBaseSecondsBlocked(uint32_t timesRewardedOrSkippedSoFar) override {
        return timesRewardedOrSkippedSoFar <= mission_.ShortWaits ? 30 : 45;
    }
    I2DThumbnailInfoProvider<>& ThumbnailInfoProviderMission() override { return picture_; }

    // Tries the authored habitat first, if the mission has one, and otherwise builds a plain one.
    // A null for the test data is therefore no error. Null goes out if there is no connection or
    // if the plain habitat cannot be created either.
    std::shared_ptr<IHabitatAbstraction> GetHabitatAbstraction(uint32_t) override {
        IConnectionFromGfxIContentCreation* creation = Creation(catalogue_);
        if (!creation) return nullptr;
        std::shared_ptr<IHabitatAbstraction> habitat;
        if (mission_.IsAuthored) habitat = creation->CreateHabitat(headless::LoadBytes("test/habitat1"));
        if (habitat) return habitat;
        habitat = creation->CreateHabitat(MainMissionExtensions::KindOf(mission_.Type).Habitat.value(),
                                          IndividualWaterTypes::Fresh, {});
        if (!habitat) return nullptr;
        // Just the plain habitat is filled here, as the authored one has been returned above. It
        // gets the first four prototypes, so the catalogue must offer at least four.
        const std::vector<IGfxPureCreaturePrototype*> creatures = catalogue_.GetAvailablePureCreaturePrototypes();
        for (size_t i = 0; i < 4; ++i)
            habitat->AddCreatureCreatesGarbage(creatures[i]->Identifier(), MaturityStates::Adult);
        return habitat;
    }

protected:
    GfxGamePrototypeDummy& Catalogue() const { return catalogue_; }

private:
    GfxGamePrototypeDummy& catalogue_;
    // A copy and not a reference, because GetTimeBasedMissionDefinition passes a temporary that is
    // gone once the mission is made.
    const HeadlessHabitatMission mission_;
    DummyThumbProvider picture_;
};

// The inherited constructor gives the three mission classes the same signature, which the lambda
// in GetTimeBasedMissionDefinition relies on.
class PictureMissionDummy final : public HabitatMissionDummy<IGfxMainMissionTimeBasedHabitatTakePictureDefinition> {
public:
    using HabitatMissionDummy::HabitatMissionDummy;
    // Hints show from the start if times is 0, and from 1 on they do not. The other two habitat
    // missions follow the same rule.
    std::shared_ptr<IGfxMainMissionHabitatTakePicturePictureDefinition> GetPictureDefinition(uint32_t times) override {
        return std::make_shared<PictureRun>(Catalogue(), times == 0);
    }
};
class CatchMissionDummy final : public HabitatMissionDummy<IGfxMainMissionHabitatCatchDefinition> {
public:
    using HabitatMissionDummy::HabitatMissionDummy;
    std::shared_ptr<IGfxMainMissionHabitatCatchCreatureDefinition> GetCatchCreatureDefinition(uint32_t times) override {
        return std::make_shared<CatchRun>(Catalogue(), times == 0);
    }
};
class CleanMissionDummy final : public HabitatMissionDummy<IGfxMainMissionHabitatCleanDefinition> {
public:
    using HabitatMissionDummy::HabitatMissionDummy;
    std::shared_ptr<IGfxMainMissionHabitatCleanGarbageDefinition> GetCleanGarbageDefinition(uint32_t times) override {
        return std::make_shared<CleanRun>(times == 0);
    }
};

// Does not derive from HabitatMissionDummy, as it is played in a mini-game container and its
// methods also take stages.
class EatMissionDummy final : public IGfxMainMissionMiniGameContainerEatDefinition {
public:
    explicit EatMissionDummy(GfxGamePrototypeDummy& catalogue) : catalogue_(catalogue) {}

    IMainMissionStageBasedStageBasedTypes Type() override { return IMainMissionStageBasedStageBasedTypes::EatCreature; }
    Identifier Id() override { return Identifier("Eat Fish"); } // as in the real graphics layer, so that saves fit both
    SimpleMonetaryValueStructBased PlayNowOption1Price() override { return headless::Diamonds(1); }
    SimpleMonetaryValueStructBased PlayNowOption2Price() override { return SimpleMonetaryValueStructBased::WatchAd(); }
    // A count of 4 still waits 30 seconds; 5 is the first to wait 45.
    float GetBaseSecondsBlocked(uint32_t timesRewardedStage1) override { return timesRewardedStage1 <= 4 ? 30 : 45; }
    I2DThumbnailInfoProvider<>& ThumbnailInfoProviderMission() override { return picture_; }
    // Both arguments are ignored, so each stage asks for the same kind of fresh water container.
    std::shared_ptr<IMiniGameContainerAbstraction> GetMiniGameContainerAbstraction(uint32_t, uint32_t) override {
        IConnectionFromGfxIContentCreation* creation = Creation(catalogue_);
        return creation ? creation->CreateMiniGameContainer(ILogicMiniGameContainerPrototypeMiniGameTypes::EatCreatures,
                                                            IndividualWaterTypes::Fresh, {})
                        : nullptr;
    }
    std::shared_ptr<IGfxMainMissionMiniGameContainerEatCreatureDefinition>
    GetEatCreatureDefinition(uint32_t, uint32_t stage1Based, uint32_t, uint32_t) override {
        return std::make_shared<EatRun>(stage1Based);
    }

private:
    GfxGamePrototypeDummy& catalogue_;
    DummyThumbProvider picture_{"thumbHabitat"};
};

} // namespace

// Other types give an empty list. The levels 2, 3 and 5 are the ones that AquascapeDummy tells
// apart.
std::vector<std::unique_ptr<MainMissionLevelBasedDefinition>>
GfxGameRealDummy::GetLevelBasedMissionDefinitions(IMainMissionLevelBasedLevelBasedTypes type) {
    std::vector<std::unique_ptr<MainMissionLevelBasedDefinition>> definitions;
    if (type != IMainMissionLevelBasedLevelBasedTypes::AquascapeLevelBased) return definitions;
    for (const int32_t level : {2, 3, 5})
        definitions.push_back(std::make_unique<MainMissionLevelBasedAquascapeDefinition>(
            std::make_shared<AquascapeDummy>(Catalogue(), level)));
    return definitions;
}

// Gives null for a type without a case, so the caller has to test the result.
std::unique_ptr<MainMissionTimeBasedDefinition>
GfxGameRealDummy::GetTimeBasedMissionDefinition(IMainMissionTimeBasedTimeBasedTypes type) {
    // The two types cannot be deduced from the mission, so each call names them through
    // make.operator(), the definition first and the dummy second.
    const auto make = [this]<class TDefinition, class TDummy>(const HeadlessHabitatMission& mission) {
        return std::make_unique<TDefinition>(std::make_shared<TDummy>(Catalogue(), mission));
    };
    // The last two values are ShortWaits and IsAuthored: TakePic and Clean try the test habitat
    // first, while Catch goes straight to the plain one.
    switch (type) {
    case IMainMissionTimeBasedTimeBasedTypes::TakePicture:
        return make.operator()<MainMissionTimeBasedHabitatTakePictureDefinition, PictureMissionDummy>(
            {type, "TakePic", "thumbHabitat", 1, true});
    case IMainMissionTimeBasedTimeBasedTypes::Catch:
        return make.operator()<MainMissionTimeBasedHabitatCatchDefinition, CatchMissionDummy>(
            {type, "Catch", "thumbNursery", 4, false});
    case IMainMissionTimeBasedTimeBasedTypes::Clean:
        return make.operator()<MainMissionTimeBasedHabitatCleanDefinition, CleanMissionDummy>(
            {type, "Clean", "thumbLight", 4, true});
    }
    return nullptr;
}

// One definition serves all stages; the stage comes in later, when a run is requested from
// EatMissionDummy.
std::unique_ptr<MainMissionStageBasedDefinition>
GfxGameRealDummy::GetStageBasedMissionDefinition(IMainMissionStageBasedStageBasedTypes type) {
    if (type != IMainMissionStageBasedStageBasedTypes::EatCreature) return nullptr;
    return std::make_unique<MainMissionStageBasedMiniGameContainerEatDefinition>(
        std::make_shared<EatMissionDummy>(Catalogue()));
}

} // namespace kt7
