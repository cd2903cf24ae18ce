/*
 * Decides the numbers, pictures and containers of the main missions in a game without graphics. A
 * definition makes a new run object at each request; it holds the times, prices and goals, and the
 * count of earlier rewards or skips only decides whether hints show at the start. Containers come
 * from content creation, which is reached through the catalogue's connection, so they are null
 * until that connection is there. Where a player's result has to be judged, chance does it.
 */
#include "game/headless/GfxMissionDefinitionDummies.h"

#include "contracts/containers/ILogicHabitat.h"
#include "contracts/containers/MiniGameTypes.h"
#include "contracts/creatures/MaturityStates.h"
#include "contracts/gfx/IContentCreation.h"
#include "contracts/gfx/IGfxCreaturePrototype.h"
#include "contracts/missions/MissionResults.h"
#include "contracts/screen/Screenshots.h"
#include "core/async/DelayedValueWithCode.h"
#include "core/persistence/Bytes.h"
#include "game/headless/ConnectionToGfxDummy.h"
#include "game/headless/GfxGamePrototypeDummy.h"
#include "platform/maths/Random.h"

namespace kt7 {

namespace {

// None before the connection was injected.
IConnectionFromGfxIContentCreation* Creation(GfxGamePrototypeDummy& catalogue) {
    // Asked for at each call and not stored, so a definition that was built before the connection
    // arrived finds it later. Callers have to check for null.
    IConnectionFromGfx* connection = catalogue.Connection().ConnectionFromGfx();
    return connection ? &connection->ContentCreation() : nullptr;
}

// The catalogue must have at least one creature available, as front() of an empty list is
// undefined. The reference is to the prototype itself, not to an element of the list, so it
// doesn't depend on how long the list lives.
IGfxPureCreaturePrototype& FirstCreature(GfxGamePrototypeDummy& catalogue) {
    return *catalogue.GetAvailablePureCreaturePrototypes().front();
}

// The numbers of a run.
struct Run {
    // Runs are written as plain lists of values in this order. The three times share a type, and
    // so do the two prices, so swapping neighbours compiles without a complaint and changes the
    // game.
    int64_t Time, TimeForBonus, TimeOnContinue;
    SimpleMonetaryValueStructBased Continue, Hint;
    uint32_t TimeoutsForSkip;
};

// What the catch, clean and picture runs have in common. The rewards are the same for all three
// and stand here; the values that differ come in through Run.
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

class CatchRun final : public RunDummy<IGfxMainMissionHabitatCatchCreatureDefinition> {
public:
    // Read in the order of Run: 20 seconds, 10 for the bonus, 20 more on continuing, one diamond
    // each for continuing and for a hint, and 3 timeouts for skipping. The run keeps a reference
    // to the catalogue, which has to outlive it.
    CatchRun(GfxGamePrototypeDummy& catalogue, bool showHints)
        : RunDummy({20, 10, 20, headless::Diamonds(1), headless::Diamonds(1), 3}, showHints), catalogue_(catalogue) {}

    IGfxCreaturePrototype* RequiredCreaturePrototype() override { return &FirstCreature(catalogue_); }
    int32_t CreatureCountNeeded() override { return 2; }

private:
    GfxGamePrototypeDummy& catalogue_;
};

class CleanRun final : public RunDummy<IGfxMainMissionHabitatCleanGarbageDefinition> {
public:
    // The only timed run that is continued for coins, 2 of them, with a hint for 1. It needs no
    // creature and therefore no catalogue.
    explicit CleanRun(bool showHints) : RunDummy({20, 10, 10, headless::Coins(2), headless::Coins(1), 2}, showHints) {}

    int32_t GarbageCountNeeded() override { return 5; }
    std::shared_ptr<I2DThumbnailInfo> RequiredGarbageThumbnailInfo() override {
        return garbage_.Get2DThumbnailInfo(Get2DThumbnailInfoUseCases::Standard);
    }

private:
    DummyThumbProvider garbage_{"thumbHabitat"};
};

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

    // Chance is the judge.
    std::shared_ptr<IDelayedValue<HabitatTakePictureRatingWithScreenshot>>
    GetRatingWithScreenshot(ILogicHabitat& logicHabitat, const std::optional<platform::Rect>& screenRect) override {
        // The lambda below holds a copy of this shared pointer, which keeps the pending result
        // alive after this method has returned. The caller gets the delayed value at once, and the
        // rating follows when the screenshot has arrived.
        const auto rating = std::make_shared<DelayedExecuterClass<HabitatTakePictureRatingWithScreenshot>>(
            catalogue_.Connection().DelayedContext(), ExecutionModes::MainThreadLater);
        // The pointer is used without a check, so the habitat has to have its graphics object
        // here, even in a headless game.
        logicHabitat.GfxOnlyUseIfReallyNeeded()
            ->GetScreenshotDelayed(ScreenshotUseCases::HabitatMissionPhoto, false, screenRect)
            ->Get(Fn([rating](const std::shared_ptr<IScreenshot>& screenshot) {
                      const auto all = platform::EnumValues<HabitatTakePictureRatings>();
                      // An index into the list of ratings: with 4 ratings the bound is 4, so the
                      // highest index is 3. Taking the bound from the list means that a new rating
                      // in the enumeration joins the draw without a change here.
                      const int judged = headless::Chance().Below(static_cast<int>(all.size()));
                      rating->ReportResult({screenshot, {all[static_cast<size_t>(judged)]}});
                  }),
                  ExecutionModes::MainThreadLater);
        return rating->AsDelayedValue();
    }

private:
    GfxGamePrototypeDummy& catalogue_;
};

// Only the stage number varies between these runs; energy, reward and price are the same at each
// stage. Starting at 0.5 and losing 0.02 per second, the energy lasts 0.5 / 0.02 = 25 seconds if
// nothing is added.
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

// The values that tell the three habitat missions apart. Take-picture and clean prefer the
// authored habitat, while catch goes straight to a generated one.
constexpr HeadlessHabitatMission TakePicture{
    IMainMissionTimeBasedTimeBasedTypes::TakePicture,  "TakePic", "thumbHabitat", 1,
    ILogicHabitatPrototypeHabitatTypes::Mission_Photo, true};
constexpr HeadlessHabitatMission Catch{IMainMissionTimeBasedTimeBasedTypes::Catch,        "Catch", "thumbNursery", 4,
                                       ILogicHabitatPrototypeHabitatTypes::Mission_Catch, false};
constexpr HeadlessHabitatMission Clean{IMainMissionTimeBasedTimeBasedTypes::Clean,        "Clean", "thumbLight", 4,
                                       ILogicHabitatPrototypeHabitatTypes::Mission_Clean, true};

} // namespace

// The identifier is derived from the file name alone, so two providers of the same file have equal
// identifiers, and these also stand for the same picture.
DummyThumbProvider::DummyThumbProvider(const std::string& fileName)
    : thumbnail_(headless::MakeThumbnail("prefix for thumbnail dummy:" + fileName, "test/" + fileName)) {}

GfxMainMissionAquascapeDefinitionDummy::GfxMainMissionAquascapeDefinitionDummy(GfxGamePrototypeDummy& catalogue,
                                                                               int32_t level)
    : catalogue_(catalogue),
      level_(level),
      targetPicture_(level == 2   ? "thumbHabitat"
                     : level == 3 ? "thumbLight"
                                  : "thumbNursery") {}

// The digit in the identifier is not the level: level 2 has "Aquascape1". A level other than 2 and
// 3 ends in the last case, here as well as for the picture and the reward, so two such levels
// would share an identifier.
Identifier GfxMainMissionAquascapeDefinitionDummy::Id() {
    return Identifier(level_ == 2 ? "Aquascape1" : level_ == 3 ? "Aquascape3" : "Aquascape5");
}

// Level 2 gives 1000 coins, level 3 one diamond and level 5 two diamonds.
SimpleMonetaryValueStructBased GfxMainMissionAquascapeDefinitionDummy::Reward1() {
    return level_ == 2 ? headless::Coins(1000) : headless::Diamonds(level_ == 3 ? 1 : 2);
}

// The same aquarium is the target at each level. Null without a connection, so callers have to
// expect that.
std::shared_ptr<IAquariumAbstration> GfxMainMissionAquascapeDefinitionDummy::TargetAquariumAbstraction() {
    IConnectionFromGfxIContentCreation* creation = Creation(catalogue_);
    return creation ? creation->CreateAquarium(headless::LoadBytes("test/aqua1")) : nullptr;
}

// Neither the aquarium nor the number of failures counts: a draw of 0.35 gives true, one of 0.1 or
// less gives false.
AquascapeRating GfxMainMissionAquascapeDefinitionDummy::GetRating(ILogicAquarium&, uint32_t) {
    return {headless::Chance().Value() > 0.1f};
}

// The body stands in this source file, not in the header, so a habitat mission with another
// interface has to be instantiated here as well, or it won't link.
template <class TInterface>
std::shared_ptr<IHabitatAbstraction>
GfxMainMissionTimeBasedHabitatDefinitionDummy<TInterface>::GetHabitatAbstraction(uint32_t) {
    IConnectionFromGfxIContentCreation* creation = Creation(catalogue_);
    if (!creation) return nullptr;
    std::shared_ptr<IHabitatAbstraction> habitat;
    // Without the file the bytes are empty. If no habitat comes of them, the generated one below
    // takes over, so an authored mission can be played without its content.
    if (mission_.IsAuthored) habitat = creation->CreateHabitat(headless::LoadBytes("test/habitat1"));
    if (habitat) return habitat;
    habitat = creation->CreateHabitat(mission_.Habitat, IndividualWaterTypes::Fresh, {});
    if (!habitat) return nullptr;
    const std::vector<IGfxPureCreaturePrototype*> creatures = catalogue_.GetAvailablePureCreaturePrototypes();
    // Only a generated habitat is filled here; an authored one has been returned as it is. The
    // catalogue has to offer at least four creatures, since the index isn't checked. The first of
    // them is the one that FirstCreature gives to the runs as the required creature.
    for (size_t i = 0; i < 4; ++i)
        habitat->AddCreatureCreatesGarbage(creatures[i]->Identifier(), MaturityStates::Adult);
    return habitat;
}

GfxMainMissionHabitatTakePictureDefinitionDummy::GfxMainMissionHabitatTakePictureDefinitionDummy(
    GfxGamePrototypeDummy& catalogue)
    : GfxMainMissionTimeBasedHabitatDefinitionDummy(catalogue, TakePicture) {}

std::shared_ptr<IGfxMainMissionHabitatTakePicturePictureDefinition>
GfxMainMissionHabitatTakePictureDefinitionDummy::GetPictureDefinition(uint32_t timesRewardedOrSkippedSoFar) {
    // Hints show from the start only while the count is 0, that is until the mission was first
    // rewarded or skipped. The other two habitat missions follow the same rule.
    return std::make_shared<PictureRun>(Catalogue(), timesRewardedOrSkippedSoFar == 0);
}

GfxMainMissionHabitatCatchDefinitionDummy::GfxMainMissionHabitatCatchDefinitionDummy(GfxGamePrototypeDummy& catalogue)
    : GfxMainMissionTimeBasedHabitatDefinitionDummy(catalogue, Catch) {}

std::shared_ptr<IGfxMainMissionHabitatCatchCreatureDefinition>
GfxMainMissionHabitatCatchDefinitionDummy::GetCatchCreatureDefinition(uint32_t timesRewardedOrSkippedSoFar) {
    return std::make_shared<CatchRun>(Catalogue(), timesRewardedOrSkippedSoFar == 0);
}

GfxMainMissionHabitatCleanDefinitionDummy::GfxMainMissionHabitatCleanDefinitionDummy(GfxGamePrototypeDummy& catalogue)
    : GfxMainMissionTimeBasedHabitatDefinitionDummy(catalogue, Clean) {}

std::shared_ptr<IGfxMainMissionHabitatCleanGarbageDefinition>
GfxMainMissionHabitatCleanDefinitionDummy::GetCleanGarbageDefinition(uint32_t timesRewardedOrSkippedSoFar) {
    return std::make_shared<CleanRun>(timesRewardedOrSkippedSoFar == 0);
}

std::shared_ptr<IMiniGameContainerAbstraction>
GfxMainMissionMiniGameContainerEatDefinitionDummy::GetMiniGameContainerAbstraction(uint32_t, uint32_t) {
    // There is no authored container for this mission, so the arguments about progress have no
    // influence and the result is either a new container or null.
    IConnectionFromGfxIContentCreation* creation = Creation(catalogue_);
    return creation ? creation->CreateMiniGameContainer(ILogicMiniGameContainerPrototypeMiniGameTypes::EatCreatures,
                                                        IndividualWaterTypes::Fresh, {})
                    : nullptr;
}

std::shared_ptr<IGfxMainMissionMiniGameContainerEatCreatureDefinition>
GfxMainMissionMiniGameContainerEatDefinitionDummy::GetEatCreatureDefinition(uint32_t, uint32_t stage1Based, uint32_t,
                                                                            uint32_t) {
    // Of the four arguments only the stage goes into the run; repeating a stage therefore gives
    // the same numbers again.
    return std::make_shared<EatRun>(stage1Based);
}

} // namespace kt7
