// Plays each mission to its reward. The tests send the reports that the twin of the mission's place gets from the
// engine.
#include "contracts/creatures/CatchCreature.h"
#include "contracts/creatures/ILogicCreature.h"
#include "contracts/gfx/GfxInteractions.h"
#include "contracts/gfx/IGfxMainMissionDefinitions.h"
#include "contracts/managers/IGameSessionManager.h"
#include "contracts/managers/IGameSessionManagerIUIData.h"
#include "contracts/missions/MissionResults.h"
#include "core/async/IDelayedValue.h"
#include "core/money/SimpleMonetaryValueStructBased.h"
#include "core/ui/IUIContext.h"
#include "engine/base/EngineLayers.h"
#include "engine/contract/items/IDecoration.h"
#include "engine/contract/tank/IAquarium.h"
#include "engine/contract/tank/IHabitat.h"
#include "engine/species/FishData.h"
#include "game/containers/aquariums/SpecialAquariums.h"
#include "game/containers/habitats/Habitat.h"
#include "game/containers/minigames/MiniGameContainer.h"
#include "game/creatures/Creature.h"
#include "game/decorations/Decoration.h"
#include "game/missions/Missions.h"
#include "game/missions/main/MainMissionLevelBased.h"
#include "game/missions/main/MainMissionStageBased.h"
#include "game/missions/main/MainMissionTimeBasedHabitatCatch.h"
#include "game/missions/main/MainMissionTimeBasedHabitatClean.h"
#include "game/missions/main/MainMissionTimeBasedHabitatTakePicture.h"
#include "game/modes/GameReal.h"
#include "gfx/containers/GfxAquarium.h"
#include "gfx/containers/GfxHabitat.h"
#include "gfx/containers/GfxMiniGameContainer.h"
#include "gfx/game/GfxGamePrototype.h"
#include "gfx/game/GfxGameReal.h"
#include "gfx/game/TwinBytes.h"
#include "gfx/items/TwinOf.h"
#include "gfx/items/decorations/GfxDecoration.h"
#include "gfx/missions/HabitatMissions.h"
#include "gfx/missions/MyGfxRandomMissionManager.h"
#include "platform/drawing/Camera.h"
#include "platform/physics/Collider.h"
#include "platform/scene/SceneObject.h"
#include "support/gfx/RealItems.h"

#include <gtest/gtest.h>

#include <cmath>

namespace {

using namespace kt7;
using platform::Vector3;

// Returns the first main mission that is a T or derived from it. Throwing when there is none ends
// the test with a clear message, and callers needn't check for null.
template <class T>
T& MissionOf(tests::GfxStage& stage) {
    for (MainMissionBase* const mission : stage.Game().Missions()->MainMissions())
        if (auto* const found = dynamic_cast<T*>(mission)) return *found;
    throw std::logic_error("there is no such mission");
}

// Starts the mission and waits until its place is shown. Returns the place's twin.
template <class TTwin, class TMission>
TTwin& Begin(tests::GfxStage& stage, TMission& mission) {
    mission.Play();
    // EXPECT rather than ASSERT, because ASSERT returns without a value and this function has to
    // return a twin. If the place has another kind of twin, the cast below throws.
    EXPECT_TRUE(stage.PlayUntilShown());
    return dynamic_cast<TTwin&>(*mission.GetNewOrCurrentMissionContainer()->GfxOnlyUseIfReallyNeeded());
}

// Claims the reward of a mission that has been won, checks that it was paid, and only then stops
// the mission. Rewards in a currency other than coins or game points are claimed without looking
// at a balance.
void ClaimAndLeave(tests::GfxStage& stage, MainMissionBase& mission) {
    // The reward and both balances are read first, because claiming changes the balances and may
    // change what the mission offers next.
    const SimpleMonetaryValueStructBased reward = mission.Reward1();
    const BigInt coins = stage.Game().Funds().Coins().Get(), points = stage.Game().GamePoints().Points().Get();
    EXPECT_TRUE(mission.ClaimReward());
    if (reward.Currency == Currencies::Coin) {
        // "At least", so that other income from the same claim doesn't break the test.
        EXPECT_GE(stage.Game().Funds().Coins().Get(), coins + reward.Amount);
    } else if (reward.Currency == Currencies::GamePoint) {
        EXPECT_GE(stage.Game().GamePoints().Points().Get(), points + reward.Amount);
    }
    mission.Stop();
}

// Each test gets a fixture of its own and with it a new game, so no mission starts with the
// progress of another test.
struct PlayedMissionsTest : testing::Test {
    tests::GfxStage stage;
};

TEST_F(PlayedMissionsTest, Clean) {
    auto& mission = MissionOf<MainMissionTimeBasedHabitatClean>(stage);
    auto& habitat = Begin<GfxHabitat>(stage, mission);
    EXPECT_EQ(habitat.GetHabitatMission(), Shoalcore::HabitatMission::Clean);
    EXPECT_TRUE(habitat.IsPolluted());
    int counts = 0;
    // Adds one for each of the first 20 places that holds garbage. Twin and mission must agree on
    // 10 pieces before any is collected.
    for (int item = 0; item < 20; ++item) counts += habitat.ContainsGarbageItemIdx(item);
    EXPECT_EQ(counts, 10);
    EXPECT_EQ(mission.GarbageCountLeft(), 10);
    while (mission.GarbageCountLeft() > 0) habitat.GarbageItemCollected();
    ClaimAndLeave(stage, mission);
}

TEST_F(PlayedMissionsTest, Catch) {
    auto& mission = MissionOf<MainMissionTimeBasedHabitatCatch>(stage);
    auto& habitat = Begin<GfxHabitat>(stage, mission);
    const Identifier wanted = mission.RequiredCreaturePrototype()->Id();
    // Reads the state anew at each call, because the reports below change it.
    const auto state = [&] {
        return stage.Career().UIContext().SessionManager()->UIData().HabitatCatchMode().State().Get();
    };
    Habitat& place = mission.GetNewOrCurrentMissionHabitat()->AsHabitat();
    stage.Play(3, 20); // the creatures are created one after the other
    // The loop below goes through the engine's creatures. If some were still missing, the mission
    // might run out of fish before it is won.
    ASSERT_EQ(static_cast<int>(habitat.Habitat()->creatures().size()), place.Creatures().Count());
    for (Shoalcore::ICreature* const body : habitat.Habitat()->creatures()) {
        if (mission.CatchCountLeft() == 0) break;
        // Just below 1 must not be enough to catch, and exactly 1 must be.
        habitat.ReportCatchCreatureState(0.999f, body->gfxCreature());
        EXPECT_FALSE(state().CanInvokeCatch);
        habitat.ReportCatchCreatureState(1, body->gfxCreature());
        ASSERT_TRUE(state().CanInvokeCatch);
        // The state refers to the creature only weakly, so it is locked to keep it alive while it
        // is reported as caught.
        const std::shared_ptr<ILogicCreature> creature = state().CreatureInFocus.lock();
        ASSERT_TRUE(creature);
        const int left = mission.CatchCountLeft();
        place.ReportCreatureCaught({creature.get(), &place});
        // Any creature can be caught, but only the required species counts: the number left falls
        // by 1 for it and by 0 for others.
        EXPECT_EQ(left - mission.CatchCountLeft(), creature->Prototype()->Id() == wanted ? 1 : 0);
    }
    EXPECT_EQ(mission.CatchCountLeft(), 0);
    ClaimAndLeave(stage, mission);
}

// Puts one fish of the species in front of the camera, and all others behind it.
struct Photo {
    // Takes the first fish of the species. If there is none, `fish` stays null, so the caller must
    // check it before calling Put. All fish are paused so that they stay where the test puts them.
    Photo(tests::GfxStage& stage, GfxHabitat& habitat, const std::string& species) {
        for (Shoalcore::ICreature* const one : habitat.Habitat()->creatures()) {
            auto& ball = dynamic_cast<tests::BallFish&>(*one);
            ball.Pause(true);
            if (!fish && ball.Species->Name == species) fish = &ball;
            ball.MovePosition({0, 0, -150});
        }
        eye = &platform::Create("Eye").Add<platform::Camera>();
        // The camera gets the shape of the habitat's screen, so that positions across the picture
        // mean the same to Put and to the habitat.
        eye->SetAspect(habitat.ScreenSize().x / habitat.ScreenSize().y);
        stage.Scene().Eye = eye;
    }
    // Makes the fish's length this share of the picture's height. `at` is its position in the picture, from (0, 0) at
    // the lower left to (1, 1). `turned` is in degrees.
    void Put(float share, platform::Vector2 at = {0.5f, 0.5f}, float turned = 0) const {
        // Half the height that the camera sees at distance 1. At distance d the picture is 2 *
        // half * d high.
        const float half = std::tan(eye->FieldOfView() / 2 * platform::ToRadians);
        // With half = 0.5, a fish of 30 cm and a share of 0.6, the distance is 30 / (2 * 0.5 *
        // 0.6) = 50. The picture is 50 high there, and 30 is 0.6 of it.
        const float away = fish->SizeInCmScaled() / (2 * half * share);
        // Moves the range from 0 to 1 to the range from -1 to 1 around the line of sight. So 0.5
        // gives 0, the middle, and 1.2 gives 1.4, which lies beyond the right edge.
        const Vector3 place((at.x * 2 - 1) * half * eye->Aspect() * away, (at.y * 2 - 1) * half * away, away);
        // The transform and the fish's own movement get the same values, so that neither pulls it
        // away from the other.
        fish->Transform().SetPosition(place);
        fish->Transform().SetRotation(platform::FromEuler({0, turned, 0}));
        fish->MovePosition(place);
        fish->MoveRotation(platform::FromEuler({0, turned, 0}));
    }
    tests::BallFish* fish = nullptr;
    platform::Camera* eye = nullptr;
};

// If a photo has several faults, only the first one in this order is reported.
TEST_F(PlayedMissionsTest, PhotosAreJudgedInOrder) {
    using enum HabitatTakePictureRatings;
    auto& mission = MissionOf<MainMissionTimeBasedHabitatTakePicture>(stage);
    auto& habitat = Begin<GfxHabitat>(stage, mission);
    const std::string species = mission.RequiredCreaturePrototype()->Id().Id();
    stage.Play(3, 20);
    const Photo photo(stage, habitat, species);
    ASSERT_TRUE(photo.fish);
    MyMissionHabiatData wanted;
    wanted.creatureId = species;
    // Each check below arranges the scene and rates it again. Most scenes have later faults too,
    // which shows that the earlier one wins.
    const auto rate = [&] { return habitat.AnalyzeMissionPhoto(wanted, std::nullopt); };

    // Behind the camera, like all the others.
    photo.fish->Transform().SetPosition({0, 0, -150});
    EXPECT_EQ(rate(), FishNotInPicture);
    photo.Put(0.6f, {1.2f, 0.5f});
    EXPECT_EQ(rate(), FishNotInPicture);
    platform::SceneObject& rock = platform::Create("Rock");
    rock.Add<platform::BoxCollider>([](platform::BoxCollider& box) { box.SetSize({30, 30, 0.1f}); });
    rock.SetLayer(Shoalcore::EngineLayers::Now().selectableDecoPhyLayer);
    // The frame lets the scene take in the rock's new place before a photo is rated.
    const auto moveRock = [&](float x) { rock.Transform().SetPosition({x, 0, 2}), stage.Frame(); };
    // A fish that is hidden completely counts as not being in the picture, and not as obstructed.
    moveRock(0); // in front of the whole picture
    photo.Put(0.6f);
    EXPECT_EQ(rate(), FishNotInPicture);
    // The rock is 30 wide, so its left edge is at 15.1 - 15 = 0.1, just right of the middle.
    moveRock(15.1f); // in front of the right half of the picture
    // The middle of the fish is barely inside the left edge, so about half of it is cut off. It is
    // also too small, but that comes later in the order.
    photo.Put(0.2f, {0.001f, 0.5f});
    EXPECT_EQ(rate(), FishPartiallyOutsideScreen);
    // Now completely inside the picture, but small, partly behind the rock and turned away. The
    // size is reported first.
    photo.Put(0.2f, {0.5f, 0.5f}, 60);
    EXPECT_EQ(rate(), FishTooSmall);
    // Large enough now, but still partly hidden and turned. Once the rock is gone, only the turn
    // remains as a fault.
    photo.Put(0.75f, {0.5f, 0.5f}, 50);
    EXPECT_EQ(rate(), FishObstructed);
    platform::DestroyNow(&rock);
    EXPECT_EQ(rate(), FishWrongOrientation);
    photo.Put(0.6f);
    EXPECT_EQ(rate(), Success);
    habitat.ReportTakePictureInFocus(true);

    mission.TakePictureDelayed({0, 0, 1e6f, 1e6f})->StartGettingIfNeeded(); // an area larger than the screen
    stage.Play(0.5, 20);
    // The shot is used up although it succeeded.
    EXPECT_EQ(mission.ShotsLeft(), mission.AllowedShotCount() - 1);
    ASSERT_TRUE(mission.LastSuccessfulShot());
    ClaimAndLeave(stage, mission);
}

// Whoever leaves a mission, or the game, finds it in the same place. It only moves when it was won.
TEST_F(PlayedMissionsTest, EachStaysInItsPlaceUntilItIsWon) {
    using Places = MyGfxRandomMissionManager;
    GfxParameters& parameters = dynamic_cast<GfxGamePrototype&>(stage.Game().GfxPrototype()).GfxParameters();
    // Pointers to the three methods let the same checks run for each kind of mission, each with a
    // manager that starts without saved data.
    for (const auto place : {&Places::GetCleanMission, &Places::GetCatchMission, &Places::GetPhotoMission}) {
        Places places(parameters, {});
        const MyMissionHabiatData chosen = (places.*place)(2);
        // The first call chooses a place. Asking again with the same number must not choose anew,
        // and neither must a second manager that is built from the saved data, as after a restart.
        EXPECT_EQ((places.*place)(2), chosen);
        EXPECT_EQ((Places(parameters, places.GetPersistData()).*place)(2), chosen);
    }
}

TEST_F(PlayedMissionsTest, Eat) {
    auto& mission = MissionOf<MainMissionStageBasedMiniGameContainerEat>(stage);
    auto& arena = Begin<GfxMiniGameContainer>(stage, mission);
    ASSERT_TRUE(stage.Scene().HasMiniGame());
    EXPECT_EQ(arena.Stage(), 1u);
    EXPECT_EQ(arena.Difficulty(), 0);
    // The limit of 50 ends the loop if eating gives no energy. The check below then fails instead
    // of the test running forever.
    for (int eaten = 0; mission.CurrentEnergy() < 1 && eaten < 50; ++eaten) arena.FishEaten();
    EXPECT_FLOAT_EQ(mission.CurrentEnergy(), 1);
    EXPECT_TRUE(mission.ClaimReward());
    EXPECT_EQ(mission.HighestRewardedStage(), 1u);
    mission.Stop();
    EXPECT_TRUE(stage.Scene().HasMiniGame()) << "the missions don't cover it yet";
    // Stopping doesn't remove the mini game at once. It goes while the next frames are played.
    stage.Play(0.5);
    EXPECT_FALSE(stage.Scene().HasMiniGame());
}

// The mission comes with a target. Decorations win it if they are placed as in the target, but not if all of them are
// far off.
TEST(AquascapeTest, IsWonByRebuildingTheTarget) {
    tests::GfxStage stage{tests::WithRealItems()};
    // The mission can't be played before the player has gained a level. The frames after the
    // payout let its state follow, which the check below confirms.
    stage.Game().Payout({Currencies::LevelInternalOnly, 1}, true, true);
    stage.Play(1, 10);
    auto& mission = MissionOf<MainMissionLevelBasedAquascape>(stage);
    ASSERT_EQ(mission.DerivedState().Get(), IMainMissionStates::CanBePlayedNow);
    auto& twin = Begin<GfxAquarium>(stage, mission);
    auto& tank = dynamic_cast<MissionAquariumAquascape&>(*mission.GetCurrentMissionAquarium());

    struct Place {
        Vector3 Position;
        platform::Quaternion Rotation;
    };
    // Holds the target's places in the order in which the decorations are bought. The lambda below
    // relies on this when it pairs item i of the tank with place i.
    std::vector<Place> places;
    for (const auto& thing : tank.TargetAquarium()->Decorations().ToArray()) {
        const Bytes data = thing->GfxOnlyUseIfReallyNeeded()->GetGfxData();
        // The places are read from the saved bytes of the target's decorations: a short that is
        // skipped, the position, and then the rotation as three angles. The position is read in a
        // statement of its own because the order of reading matters.
        ConverterFromBytesBasedOnBinaryWriter saved(data);
        saved.ReadUShortOrThrow();
        const Vector3 position = saved.ReadVector3OrThrow();
        places.push_back({position, platform::FromEuler(saved.ReadVector3OrThrow())});
        ASSERT_EQ(tank.BuyDecoration(thing).Value1(), BuyResults::Success);
    }
    stage.Play(5, 20);
    ASSERT_TRUE(mission.PlacedAll());
    // Puts all decorations at their target places, moved by the same offset, and compares after
    // some frames. The rotations are always right, so only the offset decides.
    const auto wins = [&](Vector3 aside) {
        for (size_t i = 0; i < places.size(); ++i) {
            auto& thing = dynamic_cast<GfxDecoration&>(*tank.Decorations().TheItems()[i]->GfxOnlyUseIfReallyNeeded());
            thing.shcDecoration()->SetValidPositionAndRotation(places[i].Position + aside, places[i].Rotation);
        }
        stage.Play(0.5, 20);
        return mission.CompareScapes()->Rating.IsSuccess;
    };
    // The failing attempt comes first, so that the mission stands as won when the reward is
    // claimed.
    EXPECT_FALSE(wins({25, 0, 0}));
    EXPECT_TRUE(wins({2, 0, -1})); // small deviations are allowed
    EXPECT_TRUE(twin.Tank());
    EXPECT_TRUE(mission.ClaimReward());
    mission.Stop();
    EXPECT_EQ(mission.DerivedState().Get(), IMainMissionStates::AlreadyPlayed);
}

// Otherwise the target's stones would stand in the next tank.
TEST(AquascapeTest, NothingIsLeftOfATargetThatWasStillLoading) {
    tests::GfxStage::Settings settings = tests::WithRealItems();
    // With loading threads, the target's items arrive some frames after the start, so a mission
    // can be stopped while they are still on their way.
    settings.LoadThreads = 2;
    tests::GfxStage stage(settings);
    stage.Game().Payout({Currencies::LevelInternalOnly, 1}, true, true);
    stage.Play(1, 10);
    auto& mission = MissionOf<MainMissionLevelBasedAquascape>(stage);
    // Stops after 2, 3, 4 and 5 frames to hit the loading at different points. The same mission is
    // started again each time, so leftovers of one round would also show in the next.
    for (int frames = 2; frames < 6; ++frames) {
        mission.Play();
        for (int i = 0; i < frames; ++i) stage.Frame();
        mission.Stop();
        // Gives items that were still loading the time to arrive. Whatever comes too late must not
        // enter the scene.
        stage.Play(1, 20);
        EXPECT_EQ(platform::World::Now().FindAll<Shoalcore::IDecoration>().size(), 0u) << frames;
    }
}

// The rewards of the first 41 runs must stay the same: x is game points, c coins, M one diamond for a medium run, H
// more diamonds for a hard one.
TEST_F(PlayedMissionsTest, GradesOfAllRuns) {
    auto& game = dynamic_cast<GfxGameReal&>(stage.Game().Gfx());
    // The currencies are tested first, so the amount only decides between the two diamond grades:
    // exactly 1 is M, and any other amount is H.
    const auto grade = [](IGfxMainMissionHabitatRunDefinition& run) {
        const SimpleMonetaryValueStructBased reward = run.Reward1();
        if (reward.Currency == Currencies::GamePoint) return 'x';
        return reward.Currency == Currencies::Coin ? 'c' : reward.Amount == 1 ? 'M' : 'H';
    };
    const auto clean = MakeCleanMission(game);
    const auto caught = MakeCatchMission(game);
    const auto photo = MakePhotoMission(game);
    std::string grades[3];
    // From 0 to 40 inclusive makes 41 runs, and so 41 letters in each string.
    for (uint32_t times = 0; times <= 40; ++times) {
        const auto cleanRun = clean->GetCleanGarbageDefinition(times);
        const auto catchRun = caught->GetCatchCreatureDefinition(times);
        const auto photoRun = photo->GetPictureDefinition(times);
        grades[0] += grade(*cleanRun);
        grades[1] += grade(*catchRun);
        grades[2] += grade(*photoRun);
        // The letters just added for this run. The difficulty checked below must match the reward.
        const char one = grades[1].back(), other = grades[2].back();
        EXPECT_EQ(cleanRun->GarbageCountNeeded(), 10) << times;
        // A harder run asks for more creatures: three for H, two for M, and one for x and c alike.
        EXPECT_EQ(catchRun->CreatureCountNeeded(), one == 'H' ? 3 : one == 'M' ? 2 : 1) << times;
        // For photos it is the other way round, as a harder run allows fewer shots. Run 7 is an M
        // in the third string and allows two.
        EXPECT_EQ(photoRun->AllowedShotCount(), other == 'H' ? 1 : other == 'M' ? 2 : 3) << times;
        EXPECT_TRUE(catchRun->RequiredCreaturePrototype()) << times;
        EXPECT_TRUE(photoRun->RequiredCreaturePrototype()) << times;
        EXPECT_EQ(photoRun->ShowHintsInitially(), times == 0);
    }
    // The letter at index n is the grade of run n, counted from 0. The first string starts with
    // "xMM", so run 0 pays game points and runs 1 and 2 pay one diamond each.
    EXPECT_EQ(grades[0], "xMMcxHMHcMMcHxxxcxcMccxcxxcxMxxHxxxMMxxxc");
    EXPECT_EQ(grades[1], "xHMxcxxxxccccMcxxxHxMccMMHxHMcHMxxcMcxcxM");
    EXPECT_EQ(grades[2], "ccxccxcMMxxHxxcxxHMHHMMcHxxxcMMccMMccMMxc");
}

} // namespace
