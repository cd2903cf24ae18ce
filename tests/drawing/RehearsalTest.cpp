/*
 * Renders a scene again and again under a Rehearsal until it says that it is complete, and counts
 * the first draws in each pass. The null device is enough for this, since its backend counts draws
 * and no picture is looked at.
 */
#include "platform/drawing/Rehearsal.h"
#include "DrawingFixture.h"
#include "platform/drawing/Camera.h"
#include "platform/drawing/Renderer.h"
#include "platform/drawing/gpu/Gpu.h"
#include "platform/scene/SceneObject.h"
#include "scenes/DrawingParts.h"
#include "scenes/Shapes.h"

namespace platform {
namespace {

struct RehearsalTest : DrawingTest {
    RehearsalTest() : DrawingTest(DeviceKind::Null) {}
};

// A rehearsal draws what hasn't been drawn before, only a few things at a time. It includes objects behind the camera,
// since the player may turn.
TEST_F(RehearsalTest, NoFrameMeetsMoreThanAFewNewThings) {
    Camera& camera = scenes::Look({0, 0, -5}, {});
    const char* const shaders[] = {"Lit", "Unlit", "Deco", "Stand", "Lamp", "Egg", "Food", "Jelly", "Animal"};
    float z = -40;
    for (const char* const shader : shaders)
        scenes::Put(shader, scenes::Ball(0.5f), New<Material>(Shader::Find(shader)), {0, 0, z += 8});
    // Returns how many first draws happened during the call, as the difference of a running count.
    const auto newIn = [](auto&& draw) {
        const int before = Backend::Now().Counts.FirstDraws;
        draw();
        return Backend::Now().Counts.FirstDraws - before;
    };
    int all = 0;
    for (bool isComplete = false; !isComplete;) {
        const int now = newIn([&] {
            // The rehearsal must exist while the camera renders, and it is asked afterwards.
            const Rehearsal rehearsal;
            camera.Render();
            isComplete = rehearsal.IsComplete();
        });
        ASSERT_TRUE(now > 0 || isComplete) << "it would never end";
        ASSERT_LE(now, Rehearsal::MostFirstDraws);
        all += now;
    }
    EXPECT_GE(all, static_cast<int>(std::size(shaders)));
    // The objects stand at z = -32 to 32 and the camera at -5, so four were behind it. Turning
    // round must meet nothing new.
    camera.Transform().SetEuler({0, 180, 0});
    EXPECT_EQ(newIn([&] { camera.Render(); }), 0);
}

} // namespace
} // namespace platform
