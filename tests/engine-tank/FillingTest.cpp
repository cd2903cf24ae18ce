/*
 * Runs the automatic filling of a tank frame by frame. One test interrupts it after ever more
 * frames, by a second filling and by Stop(), and looks for leftovers and for physics that no
 * longer moves. The other lets it finish and compares the sizes of the items with a fixed list.
 */
#include "engine-tank/TankStage.h"
#include "engine/tank/filling/TankFilling.h"
#include "platform/maths/Random.h"
#include "platform/physics/RigidBody.h"

using namespace platform;
using namespace Shoalcore;
using namespace tests;

TEST(Filling, MayBreakOffAtEachFrame) {
    const AutoAquariumDefinition recipe = Heap(6);
    size_t objects = 0;
    bool done = false;
    // Goes on until the second filling gets done within the given frames, so the interruptions
    // reach from its start to its end.
    for (int frames = 0; !done && frames < 50; ++frames)
        for (const bool late : {false, true}) {
            TankStage stage;
            Aquarium& tank = stage.Show(false);
            objects = World::Now().FindAll<platform::Transform>(true).size();
            stage.ItemMaker->Late = late; // if true, no item ever finishes loading
            tank.Filling().AutoFill(recipe, 5);
            stage.Run(frames);
            tank.Filling().AutoFill(recipe, 5); // stops the first filling
            stage.Run(frames);
            // Must be asked before Stop(), which ends the filling in either case.
            if (!late) done = !tank.Filling().Running();
            tank.Filling().Stop();
            stage.Run();
            EXPECT_NE(tank.gravel(), nullptr);
            EXPECT_EQ(&World::Now().ActiveScene(), &World::Now().Main());
            // Items that never finished loading must vanish with the filling. Those that did may
            // stay in the tank, so they aren't counted.
            if (late) {
                EXPECT_EQ(World::Now().FindAll<platform::Transform>(true).size(), objects) << frames;
            }
            RigidBody& stone = Create("Stone").Add<RigidBody>();
            stone.Transform().SetPosition({0, 300, 0});
            stage.Run(30);
            EXPECT_LT(stone.Position().y, 299) << "physics stands still after " << frames << " frames";
        }
    EXPECT_TRUE(done);
}

// A recipe must make the same choices each time, whoever else draws random numbers meanwhile. They are also the same
// with all compilers, so the items' sizes can be listed here.
TEST(Filling, TheSameRecipeMakesTheSameChoices) {
    const AutoAquariumDefinition recipe = Heap(8);
    for (const int others : {0, 3}) {
        TankStage stage;
        Aquarium& tank = stage.Show(false);
        tank.Filling().AutoFill(recipe, 11);
        for (int i = 0; i < 200 && tank.Filling().Running(); ++i) {
            // Advances the world's random numbers. A filling that drew from them would make other
            // sizes in the second round.
            for (int draw = 0; draw < others; ++draw) World::Now().Chance().Value();
            stage.Run();
        }
        ASSERT_FALSE(tank.Filling().Running());
        std::vector<float> sizes;
        for (const BlockDecoration* item : World::Now().FindAll<BlockDecoration>()) sizes.push_back(item->size());
        const std::vector<float> wanted{2.9651f, 3.8331f, 3.1339f, 3.1091f, 2.9371f, 2.3853f, 3.9134f, 3.8054f};
        ASSERT_EQ(sizes.size(), wanted.size());
        for (size_t i = 0; i < wanted.size(); ++i) EXPECT_NEAR(sizes[i], wanted[i], 1e-3f) << i;
    }
}
