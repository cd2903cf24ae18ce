/*
 * Builds decorations, plants, gravel, rock walls and spots on an engine stage and checks how they
 * load, move, resize, root and end. The fixture sets up the stage with a decoration library. A
 * test mostly asks that library for an item, hands over a ticket from a PendingLoads, and runs
 * frames until no ticket is pending before it looks at the result. A replaced operator new lets
 * two tests act out a lack of memory. Its limits are shared by the whole program, so a test that
 * lowers one must raise it again before it ends.
 */
#include "engine/base/EngineLayers.h"
#include "engine/base/MeshRecipe.h"
#include "engine/contract/items/IBackground3D.h"
#include "engine/contract/items/IGravel.h"
#include "engine/contract/items/ILamp.h"
#include "engine/items/decorations/Decoration.h"
#include "engine/items/decorations/DecorationGroup.h"
#include "engine/items/decorations/DecorationLibrary.h"
#include "engine/items/decorations/ModelledDecoration.h"
#include "engine/items/decorations/PlantDecoration.h"
#include "engine/items/decorations/ProceduralDecoration.h"
#include "engine/items/records/Background3DData.h"
#include "engine/items/records/DecoGroupDefinition.h"
#include "engine/items/records/GravelData.h"
#include "engine/items/records/MossData.h"
#include "engine/items/records/ScatteredData.h"
#include "engine/items/scattered/ScatteredKinds.h"
#include "engine/items/wall/Background3D.h"
#include "engine/plants/Plant.h"
#include "engine/plants/PlantGenerator.h"
#include "platform/content/Content.h"
#include "platform/physics/Collider.h"
#include "platform/physics/RigidBody.h"
#include "platform/scene/SceneObject.h"
#include "support/engine/EngineStage.h"
#include "support/engine/SceneStage.h"
#include "support/platform/RecordingLog.h"

#include <gtest/gtest.h>

#include <atomic>
#include <chrono>
#include <cstdint>
#include <cstdlib>
#include <new>
#include <thread>

#ifndef __SANITIZE_ADDRESS__ // its own operator new finds more faults
// SIZE_MAX lets each request pass, so nothing changes until a test lowers a limit. They are atomic
// because loading threads read them while a test writes them. Both are constant-initialized, so
// blocks requested by other static initializers already see valid limits.
static std::atomic<size_t> largestBlock = SIZE_MAX, largestOnLoadingThreads = SIZE_MAX; // that memory is left for
// Taken during static initialization, which runs on the main thread. An earlier allocation doesn't
// read it, since the size check before it is already false while the limit is SIZE_MAX.
static const std::thread::id mainThread = std::this_thread::get_id();

// The limits apply to a single block, not to a sum: with a limit of 20'000, any number of blocks
// of 20'000 bytes pass and one of 20'001 throws. The default operator new[] ends up here too, so
// arrays and the buffers of std::vector are covered.
void* operator new(size_t size) {
    if (size > largestBlock) throw std::bad_alloc();
    if (size > largestOnLoadingThreads && std::this_thread::get_id() != mainThread) throw std::bad_alloc();
    // malloc may return null for zero bytes, which would look like a lack of memory here, while
    // operator new must return a real pointer for size 0. Hence at least one byte is requested.
    if (void* const memory = std::malloc(size ? size : 1)) return memory;
    throw std::bad_alloc();
}
// Both forms of delete must be replaced along with new, since the blocks come from malloc and have
// to go back through free.
void operator delete(void* memory) noexcept { std::free(memory); }
void operator delete(void* memory, size_t) noexcept { std::free(memory); }
#endif

namespace Shoalcore {

using namespace platform;

namespace {

// Each test gets a new fixture, thus its own stage, library and count of pending loads.
class ItemTest : public testing::Test {
protected:
    // With the default of 0 loading threads a test depends on no other thread. The threaded
    // fixture further below passes 2.
    explicit ItemTest(int loadThreads = 0)
        : stage_({.ItemMaker = false, .LoadThreads = loadThreads}, [this](SceneObject& root) {
              library_ = &root.Add<DecorationLibrary>();
              root.Add<QVPlantEditor::PlantGenerator>().baseMaterial =
                  platform::World::Now().Content().Load<Material>("materials/plants");
          }) {}

    // The seed is fixed to 1 so that a kind has the same shape in each run. The result is null for
    // an unknown kind, so callers that may pass one have to check it.
    IDecoration* Make(const char* kind, float size = 8, LoadTicket ticket = {}, IConnectorDecoration* twin = nullptr) {
        return library_->CreateDecoration({.identifier = kind,
                                           .seed = 1,
                                           .size = size,
                                           .position = Vector3(),
                                           .rotation = Quaternion(),
                                           .aquarium = stage_.Tank,
                                           .gfxDecoration = twin},
                                          std::move(ticket));
    }
    // Stops as soon as no load is pending. The limit of 300 frames makes a load that never ends
    // fail in the checks that follow instead of hanging the test run.
    void Load() {
        for (int i = 0; i < 300 && loads_.Count() > 0; ++i) stage_.Run();
    }

    // Must stay declared before stage_. The callback given to stage_ writes this pointer, and
    // members are initialized in order of declaration, so further down its null initializer would
    // wipe what was stored while the stage was constructed.
    DecorationLibrary* library_ = nullptr;
    tests::EngineStage stage_;
    PendingLoads loads_;
};

// Each item must report that it was moved, since the tutorial waits for that.
TEST_F(ItemTest, EachKindTellsThatItWasMoved) {
    for (const char* const kind : {"StoneARound", "AmazonSword", "BubbleDeco"}) {
        IDecoration* const item = Make(kind, 8, loads_.Begin());
        Load();
        ASSERT_TRUE(item) << kind;
        // Forgets what was reported while the item was made and loaded, so that only the move
        // below is counted.
        stage_.Screen->Calls.clear();
        item->SetPosition(item->Position() + Vector3(3, 0, 0));
        EXPECT_EQ(stage_.Screen->Count("MovedDeco"), 1) << kind;
    }
}

// The triangles of modelled items must face outwards. Otherwise one would look through an item at its far side.
TEST_F(ItemTest, NothingModelledIsInsideOut) {
    for (const char* const name : {"SnailShell", "ClayPot", "Amphora", "FallenColumn", "WoodMangrove", "StaghornA"}) {
        const RecipeMesh* const made = World::Now().Content().Load<RecipeMesh>(std::string("meshes/") + name);
        ASSERT_TRUE(made) << name;
        // Three successive entries index the corners of one triangle.
        const std::span<const int> triangles = made->Drawn->Triangles();
        float volume = 0;
        for (size_t i = 0; i + 2 < triangles.size(); i += 3) {
            const auto corner = [&](size_t n) {
                return made->Drawn->Positions()[static_cast<size_t>(triangles[i + n])];
            };
            // Each term is six times the signed volume of the tetrahedron between the origin and
            // the triangle, and the sum over a closed mesh is six times its volume wherever the
            // origin lies. Turning the triangles round flips the sign. For the corners (1,0,0),
            // (0,1,0), (0,0,1) the cross product is (0,0,1) and the term is 1; with the first two
            // swapped it is -1.
            volume += Dot(Cross(corner(0), corner(1)), corner(2));
        }
        EXPECT_GT(volume, 0) << name;
    }
}

// Records that are empty, or whose assets are missing.
struct BrokenRecords {
    DecoModelledData Modelled;
    DecoProceduralData Procedural, NoMaterial;
    DecoPlantData Plant;
    DecoGroupDefinition Group, EmptyGroup;
    GravelData Gravel;
    Background3DData Wall;

    // Group has a part of a kind that the library doesn't know, EmptyGroup has no parts.
    // Procedural gets one default material reference, so its list isn't empty but the entry names
    // nothing.
    BrokenRecords() {
        Modelled.Name = Procedural.Name = NoMaterial.Name = Plant.Name = Group.Name = Wall.Name = "Broken";
        Procedural.materialDefinitionReferences.emplace_back();
        Group.size = EmptyGroup.size = 10;
        Group.parts.push_back({"Nothing", 1, 6, {}, {}});
    }
};

// However loading ends, each sort of item must report that exactly once: to its twin and to whoever waits for the load.
TEST_F(ItemTest, LoadsEndOnceHoweverTheyEnd) {
    // Crosses each way to create an item with each way its load can end. The helpers below return
    // functions that take a ticket, so that one loop can treat all sorts alike. They hold on to
    // the records by reference or pointer, so the records must outlive the table of cases.
    BrokenRecords broken;
    tests::RecordedDecoration twin;
    tests::RecordedGravel twinOfGravel;
    tests::RecordedBackground3D twinOfWall;
    IAquarium& tank = *stage_.Tank;
    const auto kind = [&](const char* name) {
        return [this, name, &twin](LoadTicket ticket) -> AquariumItem* {
            return dynamic_cast<AquariumItem*>(Make(name, 10, std::move(ticket), &twin));
        };
    };
    // The broken records aren't in the library, so these items are connected by hand: first the
    // tank and the twin, in both directions, and only then the ticket. If creation has already
    // destroyed the item, null is returned and the ticket is dropped unused, which has to count as
    // an end of the load as well.
    const auto enter = [&](Decoration& made, LoadTicket ticket) {
        if (made.Destroyed()) return static_cast<AquariumItem*>(nullptr);
        made.SetAquarium(&tank);
        made.SetGfxDecoration(&twin);
        twin.SetConnected(&made);
        made.AddLoadFinishedData(std::move(ticket), Vector3(), Quaternion(), &tank);
        return static_cast<AquariumItem*>(&made);
    };
    // The pointer is captured by value, since the parameter is gone by the time the returned
    // function runs.
    const auto gravel = [&](const GravelData* data) {
        return [&, data](LoadTicket ticket) -> AquariumItem* {
            IGravel* const made = library_->CreateGravel(tank, {.gravelDataA = data, .seed = 1}, std::move(ticket));
            made->SetGfxGravel(&twinOfGravel);
            twinOfGravel.SetConnected(made);
            return dynamic_cast<AquariumItem*>(made);
        };
    };
    const auto wall = [&](const Background3DData& record) {
        return [&](LoadTicket ticket) -> AquariumItem* {
            Background3D& made = Background3D::Create(tank, record, 1, nullptr, std::move(ticket));
            made.SetGfxBackground(&twinOfWall);
            twinOfWall.SetConnected(&made);
            return &made;
        };
    };
    // Groups are connected to no twin here, so their end shows only in the ticket, the log and the
    // reference to the item.
    const auto group = [&](const DecoGroupDefinition& definition) {
        return [&](LoadTicket ticket) -> AquariumItem* {
            return &DecorationGroup::Create(tank, definition, 20, std::move(ticket));
        };
    };
    DecoGroupDefinition pair;
    pair.size = 10;
    for (const char* part : {"Stones2PackA", "StoneARound"}) pair.parts.push_back({part, 1, 6, {}, {}});
    Content& files = World::Now().Content();
    const struct {
        const char* Name;
        std::function<AquariumItem*(LoadTicket)> Create;
        // Whether the load should deliver an item if nothing destroys it first.
        bool Arrives;
    } cases[] = {
        {"modelled", kind("Stones2PackA"), true},
        {"generated", kind("StoneARound"), true},
        {"plant", kind("AmazonSword"), true},
        {"air stone", kind("BubbleDeco"), true},
        {"group", group(pair), true},
        {"gravel", gravel(files.Find<GravelData>("SandWarm")), true},
        {"wall", wall(*files.Find<Background3DData>("RockWall")), true},
        {"modelled without asset",
         [&](LoadTicket t) { return enter(ModelledDecoration::Create(broken.Modelled, 9, nullptr), std::move(t)); },
         false},
        {"generated without asset",
         [&](LoadTicket t) {
             return enter(ProceduralDecoration::Create(broken.Procedural, 9, 1, nullptr), std::move(t));
         },
         false},
        {"plant without asset",
         [&](LoadTicket t) { return enter(PlantDecoration::Create(broken.Plant, 9, 1), std::move(t)); }, false},
        {"group of unknown parts", group(broken.Group), false},
        {"group without parts", group(broken.EmptyGroup), false},
        {"gravel without asset", gravel(&broken.Gravel), false},
        {"wall without asset", wall(broken.Wall), false},
    };
    // Left lets the load take its course, Destroyed removes the item directly after its creation,
    // Resized changes its size at that same moment. The trace below prints them as 0, 1 and 2.
    enum Endings { Left, Destroyed, Resized };
    for (const auto& [name, create, arrives] : cases)
        for (const Endings ending : {Left, Destroyed, Resized}) {
            SCOPED_TRACE(std::string(name) + " " + std::to_string(ending));
            // A new log in each round, so that messages of earlier rounds don't count.
            const tests::RecordingLog log;
            int ends = 0, arrivals = 0;
            // The callback gets null when a load ends without an item, so ends counts each call
            // and arrivals only those that brought something.
            PendingLoads loads(kt7::Fn([&](IAquariumItem* item) { ++ends, arrivals += item != nullptr; }), {});
            // The reference turns false once its item is destroyed, which the checks below rely
            // on.
            const Ref<AquariumItem> item = create(loads.Begin());
            // Tells if a message is due. An item destroyed before its load could fail has nothing
            // to report, but if creation itself returned nothing, the failure came first and must
            // be in the log. This must be worked out before the next line, which empties the
            // reference.
            const bool fails = !arrives && (ending != Destroyed || !item);
            if (ending == Destroyed && item) DestroyNow(&item->Owner());
            // What isn't an IDecoration can't be resized, so for it this ending is the same as
            // Left. The cast also yields null if there is no item.
            if (auto* const decoration = dynamic_cast<IDecoration*>(item.Get()); ending == Resized && decoration)
                decoration->Resize(12);
            for (int i = 0; i < 300 && loads.Count() > 0; ++i) stage_.Run();
            // Some more frames, so that a second, belated end would be counted too.
            stage_.Run(3);
            EXPECT_EQ(ends, 1);
            const bool there = arrives && ending != Destroyed;
            EXPECT_EQ(arrivals, there ? 1 : 0);
            EXPECT_EQ(item && item->isLoaded(), there) << "else its twin would save what it never had";
            EXPECT_EQ(log.Count("can't be built"), fails ? 1 : 0);
            if (!there) {
                EXPECT_FALSE(twin.Decoration || twinOfGravel.Gravel || twinOfWall.Background) << "told that it is gone";
                EXPECT_FALSE(item);
                continue;
            }
            // An item that did arrive must also let go of its twin when it is removed later.
            DestroyNow(&item->Owner());
            stage_.Run();
            EXPECT_FALSE(twin.Decoration || twinOfGravel.Gravel || twinOfWall.Background);
        }
}

// A part that can't be made is left out without failing the group, unlike a group in which no part
// can be made.
TEST_F(ItemTest, AGroupIsOneBodyOfThePartsThatCouldBeMade) {
    DecoGroupDefinition pair;
    pair.Name = "Pair";
    pair.size = 10;
    // The list is still empty when the first part is described, so that one goes to x = -5 and the
    // two after it to x = 5.
    for (const char* kind : {"Stones2PackA", "Nothing", "StoneARound"})
        pair.parts.push_back({kind, 1, 6, {pair.parts.empty() ? -5.0f : 5.0f, 2, 0}, {}});
    DecorationGroup& group = DecorationGroup::Create(*stage_.Tank, pair, 20, loads_.Begin());
    Load();
    EXPECT_EQ(loads_.Count(), 0);
    ASSERT_TRUE(group.isLoaded());
    ASSERT_EQ(group.parts().size(), 2u);
    // Parts grow with their group: a part of 6 in a group defined with size 10 but made with size
    // 20 becomes 6 * 20 / 10 = 12.
    EXPECT_FLOAT_EQ(group.parts()[0]->size(), 12);
    EXPECT_EQ(group.colliders().size(), group.parts()[0]->colliders().size() + group.parts()[1]->colliders().size());

    // This one is removed before any frame runs. Its parts exist from the start, so they have to
    // go with it, and its ticket must end as well.
    DecorationGroup& ended = DecorationGroup::Create(*stage_.Tank, pair, 20, loads_.Begin());
    const Ref<Decoration> part = ended.parts().front();
    DestroyNow(&ended.Owner());
    stage_.Run(3);
    EXPECT_EQ(loads_.Count(), 0);
    EXPECT_FALSE(part);
}

// No frame is run here, so the tickets must have ended by the time the calls return.
TEST_F(ItemTest, UnknownKindsAreNotMade) {
    EXPECT_FALSE(Make("Nothing", 10, loads_.Begin()));
    EXPECT_FALSE(library_->CreateBackground3D(*stage_.Tank, {.identifier = "Nothing"}, loads_.Begin()));
    EXPECT_EQ(loads_.Count(), 0);
}

// Walls are shaped by their seed, so several are tried. The drawn corners may pass z = 20 only by
// a rounding error, while the colliders are allowed slightly more.
TEST_F(ItemTest, ARockWallStaysInFrontOfItsPane) {
    for (int seed = 0; seed < 20; ++seed) {
        IBackground3D* const wall =
            library_->CreateBackground3D(*stage_.Tank, {.identifier = "RockWall", .seed = seed}, loads_.Begin());
        Load();
        ASSERT_TRUE(wall->isLoaded());
        for (const Collider* part : wall->colliders()) EXPECT_LE(part->Bounds().Max().z, 20.06f) << seed;
        for (const Vector3 corner : dynamic_cast<Background3D&>(*wall).shape()->Positions)
            ASSERT_LE(corner.z, 20.001f) << seed;
        // Removed before the next round, so that each wall is made in a tank without the others.
        DestroyNow(&wall->sceneObject());
    }
}

// Plants put down their roots again whenever the player comes to the tank. They must not climb up the wall by that.
TEST_F(ItemTest, PlantsClimbNoRockWall) {
    const auto* const sand = World::Now().Content().Find<GravelData>("SandWarm");
    const IGravel& ground = *library_->CreateGravel(*stage_.Tank, {.gravelDataA = sand, .seed = 1}, loads_.Begin());
    library_->CreateBackground3D(*stage_.Tank, {.identifier = "RockWall", .seed = 1}, loads_.Begin());
    IDecoration& plant = *Make("AmazonSword", 16, loads_.Begin());
    Load();
    ASSERT_TRUE(plant.isLoaded());
    // Close to the wall, whose corners reach up to z = 20, so that the roots come near it.
    plant.SetPosition({0, ground.GetHeightAtPosition(0, 17), 17});
    // Repeated because a plant that gains a little height each time would show it only after
    // several rounds.
    for (int i = 0; i < 5; ++i) plant.PlaceRoots();
    EXPECT_NEAR(plant.Position().y, ground.GetHeightAtPosition(0, 17), 1);
}

// A raised step lies under one side of the plant, so turning it brings other roots above the step.
TEST_F(ItemTest, PlantsThatAreTurnedStandOnWhatIsBelowThemThen) {
    SceneObject& step = platform::Create("Step");
    step.SetLayer(EngineLayers::Now().selectableDecoPhyLayer);
    step.Transform().SetPosition({10, stage_.Tank->BottomY(), 0});
    // The box is 20 wide around x = 10 and so begins at x = 0, right where the plant is put. It is
    // 6 high around the bottom, which leaves 3 above it.
    step.Add<BoxCollider>([](BoxCollider& made) { made.SetSize({20, 6, 40}); });
    auto& plant = dynamic_cast<PlantDecoration&>(*Make("Ludwigia", 20, loads_.Begin()));
    Load();
    plant.SetPosition({});
    const auto heights = [&] {
        std::vector<float> found;
        for (const Ref<platform::Transform>& bone : plant.plant()->bones()) found.push_back(bone->Position().y);
        return found;
    };
    plant.SetRotation(FromEuler(0, 150, 0));
    // The heights are noted before the roots are placed anew. If turning has already fitted the
    // plant to what is below it, the extra PlaceRoots changes nothing.
    const std::vector<float> turned = heights();
    plant.PlaceRoots();
    for (size_t i = 0; i < turned.size(); ++i) EXPECT_NEAR(turned[i], heights()[i], 0.01f) << i;
}

TEST_F(ItemTest, PlantsThatAreTurnedAndResizedStayWhereTheyAre) {
    // One unit from the end of the tank, with the second plant only 2 further in, so both the pane
    // and the neighbour are in the way.
    const Vector3 corner(stage_.Tank->bounds().Max().x - 1, stage_.Tank->BottomY(), 0);
    std::vector<IDecoration*> plants;
    for (const Vector3 place : {corner, corner - AxisX * 2}) { // saved when they could stand so close
        plants.push_back(Make("AmazonSword", 16, loads_.Begin()));
        Load();
        plants.back()->SetValidPositionAndRotation(place, Quaternion());
        plants.back()->PlaceRoots();
    }
    for (IDecoration* const plant : plants) {
        // Read only after both plants have rooted, since what counts is that turning and resizing
        // don't shift them from there.
        const Vector3 place = plant->Position();
        plant->SetRotation(FromEuler(0, 70, 0));
        EXPECT_LT(Distance(plant->Position(), place), 0.001f);
        plant->Resize(12);
        EXPECT_LT(Distance(plant->Position(), place), 0.001f);
    }
}

// Plants must not root on garbage, since they would drop when it is collected.
TEST_F(ItemTest, PlantsStandOnNoGarbage) {
    tests::SeaBox& sea = tests::SeaBox::Create();
    IDecoration& plant = *Make("AmazonSword", 16, loads_.Begin());
    Load();
    plant.SetAquarium(&sea);
    // A block of 10 with its centre 5 above the bottom has its top at 10, so a plant put there
    // must end up above 9. Once the block counts as garbage, the same call must bring the plant
    // down to the bottom.
    auto& barrel = tests::BlockDecoration::Create(10, {0, sea.BottomY() + 5, 0}, &sea);
    plant.SetPosition({0, sea.BottomY(), 0});
    EXPECT_GT(plant.Position().y, sea.BottomY() + 9);
    sea.AddPollutionItem(barrel);
    plant.SetPosition({0, sea.BottomY(), 0});
    EXPECT_LT(plant.Position().y, sea.BottomY() + 1);
}

// Moss and selection are set before the resize and must both still show on the materials that are
// in use after it.
TEST_F(ItemTest, WhatIsResizedKeepsItsLook) {
    const MossData* const moss = World::Now().Content().Find<MossData>("MossA");
    for (const char* kind : {"StoneARound", "Stones2PackA"}) {
        auto& stone = dynamic_cast<Decoration&>(*Make(kind, 8, loads_.Begin()));
        Load();
        stone.ApplyOverrideMossSettings(moss, 0.7f, nullptr, 0);
        stone.SetSelected(true);
        const float mass = stone.myRigidBody()->Mass();
        stone.Resize(12);
        EXPECT_FLOAT_EQ(stone.size(), 12);
        // From 8 to 12 is a factor of 1.5, which makes 3.375 times the volume. The bound of 2
        // leaves room for differences in shape, but a mass that grew only with the length would
        // fail.
        EXPECT_GT(stone.myRigidBody()->Mass(), 2 * mass);
        const Material& look = *stone.materials().front();
        EXPECT_TRUE(look.HasKeyword("MOSS")) << kind;
        EXPECT_TRUE(look.HasPass("Always")) << kind;
        stone.SetSelected(false);
    }
    // A resized plant grows a new mesh, which must look the same.
    auto& plant = dynamic_cast<PlantDecoration&>(*Make("AmazonSword", 8, loads_.Begin()));
    Load();
    plant.ApplyOverrideMossSettings(moss, 0.7f, nullptr, 0);
    plant.SetSickness(0.5f);
    plant.SetSelected(true);
    plant.Resize(12);
    // Runs a frame before the material is fetched, so that the renderer of the resized plant is
    // the one looked at.
    stage_.Run();
    const Ref<Material> look = plant.Owner().GetInChildren<SkinnedRenderer>()->FirstMaterial();
    for (const char* const shown : {"MOSS", "SICK"}) EXPECT_TRUE(look->HasKeyword(shown)) << shown;
    EXPECT_EQ(look->Get<Ref<Texture>>("_MossTex"), moss->texture.Get());
    EXPECT_TRUE(look->HasPass("Always"));
}

TEST_F(ItemTest, SpotsArePickedWhereTheyAreSeen) {
    const ISpot& spot = *library_->CreateSpot(*stage_.Tank, {.position = {5, 3}, .radius = 4});
    const float under = stage_.Tank->TopY() + 0.51f; // lower side of the spotlight, which is 2 cm high
    // The spot is a disc around x = 5, z = 3 with radius 4, so it ends at x = 9: a ray at 8.9 hits
    // and one at 9.1 misses. From the side, it must be hit 1 above its lower face but neither 2.5
    // above nor 0.5 below. The last ray starts above it and points away.
    const struct {
        Ray From;
        bool Hits;
    } rays[] = {
        {{{5, under + 30, 3}, -AxisY}, true},     {{{5, 0, 3}, AxisY}, true},
        {{{8.9f, under + 30, 3}, -AxisY}, true},  {{{9.1f, under + 30, 3}, -AxisY}, false},
        {{{5, under + 1, -40}, AxisZ}, true}, // from the side
        {{{5, under + 2.5f, -40}, AxisZ}, false}, {{{5, under - 0.5f, -40}, AxisZ}, false},
        {{{5, under + 30, 3}, AxisY}, false},
    };
    for (const auto& [from, hits] : rays) EXPECT_EQ(spot.Raycast(from), hits) << from.Origin.x << " " << from.Origin.y;
}

// Players own plants and stones by their seed: each must come back in its own shape.
TEST_F(ItemTest, SeedsGiveEachItsShape) {
    // Collects the corners of both sorts of renderers, so that it serves stones and plants alike.
    // They are copied before the item is destroyed, and the item is gone before the next one is
    // made.
    const auto shapeOf = [&](const char* kind, int seed) {
        NewDecoration wanted;
        wanted.identifier = kind, wanted.seed = seed;
        IDecoration& made = *library_->CreateDecoration(wanted, loads_.Begin());
        Load();
        std::vector<Vector3> corners;
        for (const MeshRenderer* part : made.sceneObject().GetAllInChildren<MeshRenderer>())
            corners.insert(corners.end(), part->Mesh()->Positions().begin(), part->Mesh()->Positions().end());
        for (const SkinnedRenderer* part : made.sceneObject().GetAllInChildren<SkinnedRenderer>())
            corners.insert(corners.end(), part->Mesh()->Positions().begin(), part->Mesh()->Positions().end());
        DestroyNow(&made.sceneObject());
        return corners;
    };
    for (const char* const kind : {"StoneARound", "AmazonSword"}) {
        const std::vector<Vector3> shape = shapeOf(kind, 1);
        EXPECT_FALSE(shape.empty());
        EXPECT_TRUE(shapeOf(kind, 1) == shape) << kind;
        EXPECT_FALSE(shapeOf(kind, 2) == shape) << kind;
    }
}

// The same fixture with two loading threads, for tests in which loading and removal overlap.
struct ItemTestWithThreads : ItemTest {
    ItemTestWithThreads() : ItemTest(2) {}
};

// Loading threads go on with what is removed meanwhile. That must disturb neither them nor the others.
TEST_F(ItemTestWithThreads, GeneratedThingsMayBeRemovedWhileTheyAreMade) {
    constexpr const char* Kinds[] = {"StoneARound", "CoralBrain", "GorgoniaA", "BambooGreen", "AmazonSword"};
    std::vector<IDecoration*> kept;
    // The outer counter is also the number of frames between making and removing, so removal comes
    // at 0 to 11 frames and meets the loads at different stages.
    for (int frames = 0; frames < 12; ++frames)
        for (const char* const kind : Kinds) {
            const Ref<IDecoration> removed = Make(kind, 12, loads_.Begin());
            // In rounds 0, 4 and 8 a second item of the same kind is made and kept. These 15 show
            // whether removing their neighbours harmed them.
            if (frames % 4 == 0) kept.push_back(Make(kind, 12, loads_.Begin()));
            for (int i = 0; i < frames; ++i) {
                stage_.Run();
                // Gives the loading threads real time to get on, since frames alone could pass
                // before they have done any work.
                std::this_thread::sleep_for(std::chrono::milliseconds(1));
            }
            DestroyNow(&removed->sceneObject());
        }
    while (loads_.Count() > 0) stage_.Run();
    for (const IDecoration* const one : kept) {
        ASSERT_TRUE(one->isLoaded());
        EXPECT_FALSE(one->sceneObject().GetInChildren<Renderer>()->Drawn()->Triangles().empty());
        EXPECT_FALSE(one->sceneObject().GetAllInChildren<Collider>().empty());
    }
}

#ifndef __SANITIZE_ADDRESS__
TEST_F(ItemTestWithThreads, WhatFindsNoMemoryFailsAndMayBeMadeLater) {
    constexpr const char* Kinds[] = {"StoneARound", "CoralBrain", "GorgoniaA", "AmazonSword", "Stones2PackA"};
    std::vector<Ref<IDecoration>> made;
    // Adds five more items to the list, waits for their loads, and returns how many in the whole
    // list are loaded, earlier ones included. The time limit takes the place of a count of frames,
    // as the threads work at their own pace.
    const auto makeAll = [&] {
        for (const char* const kind : Kinds) made.emplace_back(Make(kind, 12, loads_.Begin()));
        const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(20);
        while (loads_.Count() > 0 && std::chrono::steady_clock::now() < end) stage_.Run();
        EXPECT_EQ(loads_.Count(), 0);
        return std::ranges::count_if(made, [](const Ref<IDecoration>& one) { return one && one->isLoaded(); });
    };
    EXPECT_EQ(makeAll(), 5); // from now on, their assets are loaded
    {
        const tests::RecordingLog log;
        // Only blocks above 1000 bytes on loading threads fail. The main thread, with the stage
        // and the test itself, still gets what it asks for.
        largestOnLoadingThreads = 1000;
        // The five from before plus the modelled one. The other four fail, which is the number of
        // messages expected below.
        EXPECT_EQ(makeAll(), 6) << "only the modelled one needs no further memory";
        largestOnLoadingThreads = SIZE_MAX;
        EXPECT_EQ(log.Count("can't be built"), 4);
        EXPECT_EQ(log.Count("FarShapes"), 0) << "what can't be simplified keeps its shape";
    }
    // With the limit lifted, the five new ones must load: 6 + 5 = 11. So the failures have left
    // nothing behind that hinders a later attempt.
    EXPECT_EQ(makeAll(), 11);
}

TEST_F(ItemTest, TheGroundAndItsCarpetsDontHaltATankThatLacksMemory) {
    const NewGravel sand{.gravelDataA = World::Now().Content().Find<GravelData>("SandWarm"), .seed = 4};
    IGravel& ground = *library_->CreateGravel(*stage_.Tank, sand, loads_.Begin());
    Load();
    const ScatteredData& moss = *GetScatteredData("JavaMoss");
    ground.AddScatteredSpheres({{20, 18, -10}, -AxisY}, 3, moss.maxDensity, moss, moss.minSize);
    // Not loaded yet when memory runs short below, so this second gravel is the one that fails.
    library_->CreateGravel(*stage_.Tank, sand, loads_.Begin());
    {
        const tests::RecordingLog log;
        // This fixture has no loading threads, so the limit must hold on the main thread too. It
        // is lifted again before the checks, which may need memory themselves.
        largestBlock = 20'000;
        ground.ComputeScatteredSurfaces();
        Load();
        largestBlock = SIZE_MAX;
        EXPECT_EQ(loads_.Count(), 0);
        EXPECT_EQ(log.Count("Too little memory for the carpets"), 1);
        EXPECT_EQ(log.Count("Gravel can't be built"), 1);
    }
    // The same call with enough memory must now fill the carpets, so the failed attempt did no
    // lasting harm.
    ground.ComputeScatteredSurfaces();
    EXPECT_FALSE(ground.placedRootsCounts().empty());
}
#endif

TEST_F(ItemTest, VariantsAreChosenBySeed) {
    EXPECT_EQ(library_->GetDecorationVersionsCount("Stones2PackA"), 3);
    for (const char* variant : {"Stones2PackA&A", "Stones2PackA&B", "Stones2PackA&C"}) {
        // The way there and back: the seed found for a variant must lead to that same variant when
        // its data is looked up.
        const int seed = library_->GetSeedForSpecificModelledDecoration("Stones2PackA", variant);
        ASSERT_GE(seed, 0);
        EXPECT_EQ(library_->GetDecoModelledData("Stones2PackA", seed)->Name, variant);
    }
    EXPECT_EQ(library_->GetSeedForSpecificModelledDecoration("Stones2PackA", "Stones2PackA&Z"), -1);
    // Any int must choose a variant. Negative seeds matter since -7 % 3 is -1 in C++, which is no
    // index into three variants.
    for (const int seed : {-7, 0, 1'000'000'007})
        EXPECT_TRUE(library_->GetDecoModelledData("Stones2PackA", seed)) << seed;
}

TEST_F(ItemTest, TheCatalogueKnowsEachSort) {
    const WaterType all = WaterType::Fresh | WaterType::Salt | WaterType::Brack;
    const struct {
        const char* Id;
        bool Seeded, Upright, Algae, Variants;
        DecoClass Class;
        // Left empty where the kind of water isn't checked: the comparison below then falls back
        // on the value it is compared with.
        std::optional<WaterType> Water;
    } sorts[] = {
        {"Stones2PackA", false, true, true, true, DecoClass::Rock, {}},
        {"SunCoral", false, true, true, false, DecoClass::Coral, WaterType::Salt},
        {"StoneARound", true, false, true, false, DecoClass::Rock, {}},
        {"AmazonSword", true, true, true, false, DecoClass::Plant, {}},
        {"BubbleDeco", false, true, false, false, DecoClass::Bubbles, all},
        {"Nothing", false, false, false, false, DecoClass{}, WaterType{}},
    };
    for (const auto& sort : sorts) {
        SCOPED_TRACE(sort.Id);
        const DecorationMetaData about = library_->GetDecorationMetaData(sort.Id);
        EXPECT_EQ(about.usesRandomSeed, sort.Seeded);
        EXPECT_EQ(about.placeUpright, sort.Upright);
        EXPECT_EQ(about.canBeOvergrownByAlgae, sort.Algae);
        EXPECT_EQ(about.decoClasses, sort.Class);
        EXPECT_EQ(library_->HasVariantThumbnails(sort.Id), sort.Variants);
        // Sorts without variants count as one version, and so does a kind that doesn't exist.
        EXPECT_EQ(library_->GetDecorationVersionsCount(sort.Id), sort.Variants ? 3 : 1);
        EXPECT_EQ(about.waterType, sort.Water.value_or(about.waterType));
        // The unknown kind is the only row with an empty class, and the only one that must have no
        // thumbnail.
        EXPECT_EQ(library_->GetDecorationThumbnail(sort.Id, 1) != nullptr, sort.Class != DecoClass{});
    }
    const std::vector<std::string> ids = library_->GetAllDecorationPrototypeIds();
    EXPECT_GT(ids.size(), 20u);
    EXPECT_EQ(ids.back(), "BubbleDeco");
    // What must hold for each id in the catalogue, so that additions are covered too: a positive
    // smallest size, a range that isn't reversed, and at least one kind of water to live in.
    for (const std::string& id : ids) {
        const DecorationMetaData about = library_->GetDecorationMetaData(id);
        EXPECT_GT(about.minSize, 0) << id;
        EXPECT_GE(about.maxSize, about.minSize) << id;
        EXPECT_NE(about.waterType, WaterType{}) << id;
    }
}

} // namespace

} // namespace Shoalcore
