/*
 * Plays a tank of ball fish through food taps, meals, pauses, nights and tank switches, and checks
 * after each frame that the food pool's two lists still agree with the flakes themselves. A second
 * test follows one flake from the tap until its time is over. Both tests drop food through the
 * manager's pool in screen coordinates, starting from the middle of the view.
 */
#include "engine/scene/FoodParticle.h"
#include "platform/maths/Random.h"
#include "support/engine/SceneStage.h"

#include <gtest/gtest.h>

#include <algorithm>

namespace Shoalcore {
namespace {

using namespace platform;

// Returns the middle of the screen, where the tank is seen.
Vector2 MiddleOf(const AquariumManager& manager) {
    const Camera& view = *manager.aquariumCamera()->myCamera();
    return Vector2(static_cast<float>(view.PixelWidth()), static_cast<float>(view.PixelHeight())) * 0.5f;
}

TEST(Feeding, KeepsEachFlakeInOneListThroughTapsMealsPausesAndSwitches) {
    tests::SceneStage stage;
    AquariumManager& manager = stage.Manager();
    Random chance(3);
    for (int i = 0; i < 6; ++i) stage.Shown().AddCreature(tests::BallFish::Create(4, &stage.Shown(), i));
    const Vector2 middle = MiddleOf(manager);
    size_t most = 0;
    for (int frame = 0; frame < 6000; ++frame) { // ten minutes in frames of 0.1 s
        // One roll picks at most one event per frame. Values 0 to 11 tap for food, about 360 times
        // in 6000 frames, and most other values do nothing.
        const int what = chance.Below(200);
        if (what < 12)
            manager.Food().AddFoodAtPositionKT7(middle + Vector2(chance.Float(-200, 200), chance.Float(-150, 150)),
                                                FoodType::Level1);
        if (what == 20) manager.SetPauseSimulation(!manager.PauseSimulation());
        if (what == 21 && !manager.Food().ActiveParticles().empty())
            manager.Food().ActiveParticles().front()->DeactivateFood();
        if (what == 22 && chance.Below(8) == 0) manager.DeactivateAllFood();
        if (what == 23) manager.SetNightMode(!manager.NightMode());
        if (what == 24) {
            while (!stage.Shown().creatures().empty()) {
                // The object is fetched before the removal, because afterwards front() is another
                // creature or the list is empty.
                SceneObject& fish = stage.Shown().creatures().front()->sceneObject();
                stage.Shown().RemoveCreature(*stage.Shown().creatures().front());
                DestroyNow(&fish);
            }
            manager.Scenes().SetAquariumOrHabitat(static_cast<IConnectorAquarium*>(&stage.Twin));
            stage.Run(2);
            for (int i = 0; i < 6; ++i) stage.Shown().AddCreature(tests::BallFish::Create(4, &stage.Shown(), i));
        }
        stage.World().Frame(0.1);

        const auto &active = manager.Food().ActiveParticles(), &inactive = manager.Food().InactiveParticles();
        // The sum finds a lost flake. A flake in both lists would fail one of the two loops below,
        // since it can't be active and inactive at once.
        ASSERT_EQ(active.size() + inactive.size(), static_cast<size_t>(FoodPool::maxFoodParticles));
        most = std::max(most, active.size());
        for (const FoodParticle* flake : active) ASSERT_TRUE(flake->Owner().Active());
        for (const FoodParticle* flake : inactive) ASSERT_FALSE(flake->Owner().Active());
        for (const ICreature* fish : stage.Shown().creatures()) {
            const IFoodParticle* goal = manager.GetFoodParticle(*fish);
            ASSERT_TRUE(!goal || std::ranges::any_of(active, [&](FoodParticle* one) { return one == goal; }));
        }
    }
    // Without five flakes at once at some time, the checks above would have had little to test.
    EXPECT_GT(most, 4u);
}

TEST(Feeding, SinksAndIsGoneAfterItsTime) {
    tests::SceneStage stage;
    AquariumManager& manager = stage.Manager();
    ASSERT_TRUE(manager.Food().AddFoodAtPositionKT7(MiddleOf(manager), FoodType::Level0).any);
    EXPECT_FALSE(manager.Food().AddFoodAtPositionKT7(MiddleOf(manager), FoodType::Level0).any) << "too soon";
    // The pointer is kept because the pool moves a flake between its lists.
    FoodParticle* flake = manager.Food().ActiveParticles().front();
    const float height = flake->Position().y;
    stage.Run(3 * 60);
    EXPECT_LT(flake->Position().y, height - 2);
    EXPECT_FALSE(flake->LiesStill());
    stage.Run(6 * 60);
    EXPECT_TRUE(flake->LiesStill());
    stage.Run(7 * 60);
    EXPECT_TRUE(manager.Food().ActiveParticles().empty());
}

} // namespace
} // namespace Shoalcore
