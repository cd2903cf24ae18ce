/*
 * Plays dives in the real scene. The stage asks the manager to change to a recorded habitat or to
 * the recorded home tank, and then runs frames until the new aquarium has finished loading; the
 * change itself is only begun by the request. On top of this the tests collect garbage, break off
 * the loading, and look at reflections, the camera and the thumbnail. The library of layouts and
 * the swarms are tested on the same stage.
 */
#include "engine/base/EngineLayers.h"
#include "engine/contract/scene/Single.h"
#include "engine/contract/tank/IHabitat.h"
#include "engine/scene/AquariumManager.h"
#include "engine/scene/cameras/AquariumCamera.h"
#include "engine/tank/habitats/FishSwarms.h"
#include "engine/tank/habitats/Habitat.h"
#include "engine/tank/habitats/HabitatLibrary.h"
#include "platform/content/Content.h"
#include "platform/drawing/Mesh.h"
#include "platform/drawing/ReflectionProbe.h"
#include "platform/drawing/Renderer.h"
#include "platform/physics/RigidBody.h"
#include "platform/scene/SceneWorks.h"
#include "support/engine/BallFish.h"
#include "support/engine/EngineStage.h"

#include <gtest/gtest.h>

#include <algorithm>

using namespace platform;
using namespace Shoalcore;
using namespace tests;

namespace {

// A base class of its own, listed before EngineStage, so that these records are constructed before
// the stage and destroyed after it. The scene refers to them by address as long as it exists.
struct TwinsOfDive {
    RecordedAquarium Home;
    RecordedHabitat Sea;
    RecordedPrototype Kinds[3];
};

// The real scene and the real habitats. Only the decorations in them are replaced by blocks.
struct DiveStage : TwinsOfDive, EngineStage {
    // The stage's own manager, tank maker and tank are switched off, since the two templates bring
    // the real ones. The lambda runs while the base class is being constructed, so it works on the
    // root alone, and the records are filled in afterwards.
    DiveStage()
        : EngineStage({.Manager = false, .TankMaker = false, .Tank = false}, [](SceneObject& root) {
              root.Add<RecordedScreen>();
              for (const char* package : {"17-tanks", "18-scene"})
                  Instantiate(*World::Now().Content().Load<SceneObject>(std::string("templates/engine/") + package),
                              &root.Transform());
          }) {
        const char* garbage[] = {"Barrel", "Tyre", "Bottle"};
        for (size_t i = 0; i < 3; ++i) {
            Kinds[i].Id = garbage[i];
            // The screen gets the address of a member, so the stage must stay where it was
            // created.
            Root->Get<RecordedScreen>()->Prototypes.push_back(&Kinds[i]);
        }
        Sea = {};
        Sea.Type = HabitatType::Fresh_AmazonBasin;
        Sea.Version = 0;
        Sea.Polluted = true;
        Sea.Garbage = 10;
        Home.MakeGravel = [this](PendingLoads& loads) { return &FlatGravel::Create(*Home.Aquarium); };
    }
    AquariumManager& Manager() const { return *Single<AquariumManager>(); }
    // Only begins the change. Sea.Habitat can still be null until some frames have run.
    void Dive() { Manager().Scenes().SetAquariumOrHabitat(static_cast<IConnectorHabitat*>(&Sea)); }
    bool GoHome() {
        Manager().Scenes().SetAquariumOrHabitat(static_cast<IConnectorAquarium*>(&Home));
        return Load();
    }
    // Runs frames until the current aquarium is ready, and returns false if it isn't after about
    // 300, so a loading that hangs fails the test instead of blocking it.
    bool Load() {
        const auto loaded = [&] {
            return Manager().currentAquarium() && Manager().currentAquarium()->FinishedLoading();
        };
        // Without these frames the former aquarium, which has long been loaded, could be taken for
        // the new one.
        Run(2);
        for (int i = 0; i < 300 && !loaded(); ++i) Run();
        return loaded();
    }
};

} // namespace

TEST(Dive, TheLastOfTenPiecesClearsTheWater) {
    DiveStage stage;
    stage.Dive();
    ASSERT_TRUE(stage.Load());
    IHabitat& sea = *stage.Sea.Habitat;
    const AutoAquariumDefinition& recipe =
        *Single<HabitatLibrary>()->GetHabitatData(stage.Sea.Type, stage.Sea.Version).definition;
    ASSERT_EQ(sea.PollutionItemsCount(), 10);
    EXPECT_EQ(sea.lightingParameters(), recipe.pollutedLightParams);
    EXPECT_EQ(sea.Landmarks().size(), 10u) << "a diver should see first what he came for";
    while (sea.PollutionItemsCount() > 0) {
        EXPECT_EQ(sea.state(), HabitatState::Polluted);
        IDecoration* piece = nullptr;
        // Whichever piece is left will do; of several, the last one found is taken. If none is
        // found although the count isn't 0, the assertion below ends the test instead of letting
        // the loop go on forever.
        for (BlockDecoration* item : World::Now().FindAll<BlockDecoration>())
            if (sea.IsPollutionCollider(*item->colliders().front())) piece = item;
        ASSERT_NE(piece, nullptr);
        sea.RemovePollutionItem(*piece);
    }
    EXPECT_EQ(stage.Sea.Count("GarbageItemCollected"), 10);
    EXPECT_EQ(sea.state(), HabitatState::Default);
    // The state changes with the last piece, but the light gets 90 frames to reach its clear
    // values.
    stage.Run(90);
    EXPECT_EQ(sea.lightingParameters(), recipe.clearLightParams);
}

// The diver could never collect a piece that isn't there, and the water would stay dirty.
TEST(Dive, PiecesWithoutAPlaceDontCount) {
    DiveStage stage;
    // Must be set before the dive begins, so that it holds for the very first piece.
    stage.ItemMaker->FindsPlaces = false;
    stage.Dive();
    ASSERT_TRUE(stage.Load());
    EXPECT_EQ(stage.Sea.Habitat->PollutionItemsCount(), 0);
    EXPECT_TRUE(dynamic_cast<IAquarium&>(*stage.Sea.Habitat).decorations().empty());
}

// Breaks the dive off after 0 frames, then after 1, 2 and so on, until one run lasts long enough
// for the habitat to load. After each return home, objects and assets are counted against the runs
// before, and a falling stone shows whether physics still works.
TEST(Dive, MayEndAtEachStageOfItsLoading) {
    DiveStage stage;
    stage.Dive();
    ASSERT_TRUE(stage.Load()); // loads the assets, which stay in memory
    ASSERT_TRUE(stage.GoHome());
    for (const bool late : {false, true}) { // if true, items never finish loading
        size_t objects = 0, assets = 0;
        int growth = 0; // runs in a row that left more assets than all before
        bool arrived = false;
        for (int frames = 0; frames < (late ? 8 : 60) && !arrived; ++frames) {
            stage.ItemMaker->Late = late;
            stage.Dive();
            stage.Run(frames);
            arrived = stage.Sea.Habitat && stage.Sea.Habitat->FinishedLoading();
            // From here on items finish loading again, so they can't keep the home tank from
            // getting ready.
            stage.ItemMaker->Late = false;
            ASSERT_TRUE(stage.GoHome()) << frames;
            stage.Run(2);
            EXPECT_EQ(stage.Manager().currentAquarium(), stage.Home.Aquarium);
            EXPECT_EQ(stage.Sea.Habitat, nullptr);
            EXPECT_EQ(&World::Now().ActiveScene(), &World::Now().Main());
            const size_t left = World::Now().FindAll<platform::Transform>(true).size(),
                         made = SceneWorks::Now().AdoptedCount();
            // Each run is compared with what the first ones have left. Once the habitat has loaded, there is nothing to
            // compare, since the blocks in it aren't destroyed with the habitat here.
            if (frames < 4 || arrived) objects = left, assets = made;
            // In the runs that have just set the count this holds by itself; the comparison begins
            // with the fifth run.
            EXPECT_EQ(left, objects) << "something is left over after " << frames << " frames";
            // An asset that a late stage makes may stay in memory for the next dive, but not another one each time.
            growth = made > assets ? growth + 1 : 0;
            // Keeps the highest count so far. If the runs leave 50, 51, 51, 52 and 53 assets,
            // growth is 0, 1, 0, 1 and 2, and only the last fails.
            assets = std::max(assets, made);
            EXPECT_LT(growth, 2) << "meshes or the like are left over after " << frames << " frames";
            RigidBody& stone = Create("Stone").Add<RigidBody>();
            stone.Transform().SetPosition({0, 300, 0});
            stage.Run(10);
            EXPECT_LT(stone.Position().y, 300) << "physics stands still after " << frames << " frames";
            // Must be gone before the next run counts the objects.
            DestroyNow(&stone.Owner());
        }
        // The normal runs must get as far as a loaded habitat within the limit, or some stages of
        // loading would remain untested. With late items it must never get there.
        EXPECT_EQ(arrived, !late);
    }
}

// Each reflection probe draws its surroundings six times. So those that nothing reflects aren't drawn, and the others
// come one after the other, or the game would stutter. Yet all must be ready when the loading circle disappears.
TEST(Dive, ReflectionsComeWhileTheSceneIsStillCoveredTheNearestFirst) {
    DiveStage stage;
    const auto probesOfDive = [&] {
        stage.Dive();
        // Not an ASSERT, which can't be used in a function that returns a value.
        EXPECT_TRUE(stage.Load());
        return stage.Sea.Habitat->sceneObject().GetAllInChildren<ReflectionProbe>();
    };
    // The first dive tells where the probes are. The bells must hang there before the second one has loaded.
    std::vector<Vector3> places;
    for (const ReflectionProbe* probe : probesOfDive()) places.push_back(probe->Transform().Position());
    ASSERT_EQ(places.size(), 25u);
    ASSERT_TRUE(stage.GoHome());
    const Ref<Material> bronze = New<Material>(Shader::Find("Lit"));
    bronze->Set("_Reflection", 0.5f);
    // Bells hang at every second place, at the indexes 0 to 24, so 13 of the 25 probes have
    // something that reflects them.
    for (size_t i = 0; i < places.size(); i += 2) {
        MeshRenderer& bell = Create("Bell").Add<MeshRenderer>();
        bell.SetMaterials({bronze});
        bell.Transform().SetPosition(places[i]);
    }
    const auto probes = probesOfDive();
    ASSERT_EQ(probes.size(), places.size());
    std::vector<const ReflectionProbe*> needed;
    // Relies on both dives listing the probes in the same order, so that the same indexes belong
    // to the places with bells.
    for (size_t i = 0; i < probes.size(); i += 2) needed.push_back(probes[i]);
    const Vector3 diver = stage.Manager().diver()->myTransform().Position();
    std::ranges::sort(needed, {},
                      [&](const ReflectionProbe* probe) { return Distance(probe->Transform().Position(), diver); });
    const auto isDrawn = [](const ReflectionProbe* probe) { return probe->Picture() != nullptr; };
    // Counts the needed probes that have a picture and checks that these are the nearest. If 4 are
    // drawn, they must be the first 4 in the sorted list.
    const auto drawn = [&] {
        const auto count = std::ranges::count_if(needed, isDrawn);
        EXPECT_TRUE(std::all_of(needed.begin(), needed.begin() + count, isDrawn)) << count;
        return count;
    };
    // Some may have been drawn already while the habitat was loading.
    auto before = drawn();
    for (int frame = 0; before < 13; ++frame) {
        // At no more than 3 probes a frame, 13 take at least 5 frames if none was drawn before; 6
        // are allowed.
        ASSERT_LT(frame, 6);
        stage.Run();
        const auto now = drawn();
        EXPECT_LE(now, before + 3);
        before = now;
    }
    stage.Run(20);
    // Counts among all probes this time, so the 12 without a bell must still have no picture.
    EXPECT_EQ(std::ranges::count_if(probes, isDrawn), 13);
}

// The camera must begin nearer to young fish, which would hardly be seen from afar, although they come into the tank
// only while it loads.
TEST(Dive, AtHomeTheCameraBeginsNearerToYoungFish) {
    DiveStage stage;
    stage.Root->Get<RecordedScreen>()->Flat = true;
    stage.Home.CreatureCount = 1;
    // Loads the home tank with one fish of the given scale and returns how far the camera is from
    // the front of the tank.
    const auto away = [&stage](float grown) {
        // The coroutine reaches its captures through the lambda, which therefore has to stay in
        // MakeCreatures until the routine has ended. The tickets are taken by value and live in
        // the coroutine itself.
        stage.Home.MakeCreatures = [&stage, grown](std::vector<LoadTicket> tickets) -> Routine {
            BallFish::Create(4, stage.Home.Aquarium).SetScale(grown);
            tickets.front().Done();
            co_return;
        };
        EXPECT_TRUE(stage.GoHome());
        stage.Run(2);
        return stage.Home.Aquarium->bounds().Min().z - stage.Manager().OrbitCamera().Transform().Position().z;
    };
    // If a grown fish puts the camera 100 away, a half-grown one must bring it below 70. The two
    // calls may run in either order, so neither may depend on the other.
    EXPECT_LT(away(0.5f), 0.7f * away(1));
}

// Notes how murky the water is when it is drawn by day.
class Witness : public Component, public RendererListener {
public:
    void OnWillDraw(Camera&) override {
        const auto* const manager = Single<IAquariumManager>();
        if (!manager->NightMode()) Murk = manager->FogColor().a;
    }
    // Stays -1 until something is drawn by day, so the 0 expected below can't come from a picture
    // that was never taken.
    float Murk = -1;
};

TEST(Dive, TheHomeTankIsPicturedClearAlsoAtNight) {
    DiveStage stage;
    stage.Root->Get<RecordedScreen>()->Night = true;
    stage.Home.Simulation = true;
    stage.Home.Water.greenWater = 1;
    ASSERT_TRUE(stage.GoHome());
    // A single triangle is enough to have something to draw, which is when the Witness is called.
    const Ref<Mesh> shape = New<Mesh>();
    shape->SetPositions({{-1, -1, 0}, {0, 1, 0}, {1, -1, 0}});
    shape->SetTriangles({0, 1, 2});
    SceneObject& stone = Create("Stone");
    stone.SetLayer(EngineLayers::Now().decoGfxLayer);
    stone.Add<MeshRenderer>().SetMesh(shape);
    const Witness& witness = stone.Add<Witness>();
    stage.Run(3);
    // It is night and the water is murky, both before the picture and after it. The Witness
    // ignores the night, so what it notes comes from the picture, for which day and clear water
    // are set for a moment.
    EXPECT_GT(stage.Manager().FogColor().a, 0.5f);
    dynamic_cast<Aquarium&>(*stage.Home.Aquarium).CreateAndPersistThumbnail(false);
    EXPECT_EQ(witness.Murk, 0);
    EXPECT_GT(stage.Manager().FogColor().a, 0.5f);
}

TEST(HabitatLibrary, ARecipeWithoutGravelIsReplaced) {
    // Declared before the stage, so it outlives the habitat that receives its address.
    const AutoAquariumDefinition bare;
    DiveStage stage;
    EXPECT_TRUE(Habitat::Create(&bare, nullptr, 1, HabitatState::Default, HabitatMission::None).gravel());
}

TEST(HabitatLibrary, EachPlaceHasALayoutOfItsOwn) {
    DiveStage stage;
    const HabitatLibrary& library = *Single<HabitatLibrary>();
    const auto layout = [&](HabitatType type, int version) { return library.GetHabitatData(type, version).definition; };
    const AutoAquariumDefinition* const reef = layout(HabitatType::Reef_RedSea, -1);
    ASSERT_TRUE(reef);
    EXPECT_NE(layout(HabitatType::Reef_Oceania, -1), reef);
    // A version needn't have a layout of its own: 5 leads to the same one as 0. So a caller may
    // pass a number without knowing how many layouts a place has.
    EXPECT_EQ(layout(HabitatType::Reef_RedSea, 5), layout(HabitatType::Reef_RedSea, 0));
    EXPECT_EQ(layout(HabitatType::Deep_Ocean, 3), layout(HabitatType::Deep_Ocean, -1)); // it has only one
    EXPECT_EQ(library.GetHabitatSpec(static_cast<HabitatType>(8)), library.GetHabitatSpec(HabitatType::Mission_Catch));
    EXPECT_EQ(HabitatLibrary::GetWaterType(HabitatType::Deep_Ocean), WaterType::Salt);
    EXPECT_EQ(HabitatLibrary::GetWaterType(HabitatType::Test_Empty), std::nullopt);
}

TEST(Swarms, ComeAndGoOutOfSight) {
    DiveStage stage;
    QVFishSwarmManager& swarms = *Single<QVFishSwarmManager>();
    // Counted before the swarm exists, to be compared once it has been destroyed.
    const size_t objects = World::Now().FindAll<platform::Transform>().size();
    swarms.AddSwarm({.fishCount = 40, .swimSpeed = 600, .swarmBounds = {{}, {40, 20, 40}}}, {{}, {100, 50, 100}}, 150);
    const platform::Transform& swarm = World::Now().FindFirst<QVFishSwarm>()->Transform();
    int paths = 1;
    Vector3 before = swarm.Position();
    for (int i = 0; i < 600; ++i) {
        stage.Run();
        const Vector3 now = swarm.Position();
        // At a speed of 600, a sixtieth of a second covers 10, so a longer step can't have been
        // swum.
        if (Distance(now, before) > 10.1f) { // it has disappeared and starts again somewhere else
            ++paths;
            // Both the point where the swarm vanished and the one where it appears again must be
            // far out, in x or in z.
            for (const Vector3 end : {now, before}) EXPECT_GT(Max(std::abs(end.x), std::abs(end.z)), 220) << i;
        }
        before = now;
    }
    EXPECT_GT(paths, 5);
    swarms.SetPause(true);
    stage.Run(5);
    EXPECT_EQ(swarm.Position(), before);
    swarms.DestroyAllSwarms();
    // The reference to the swarm's transform must not be used any more here; the frames let its
    // objects disappear before they are counted.
    stage.Run(2);
    EXPECT_EQ(World::Now().FindAll<platform::Transform>().size(), objects);
}
