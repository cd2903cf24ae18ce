/*
 * Turns creatures and a decoration into small pictures on an off-screen device and checks that
 * creatures fit and that drawing them leaves the scene's settings as they were. The device starts
 * once, before the first fixture and its stage are built, and stops after the last test. A
 * creature is used up by its picture, so each drawing creates a new one.
 */
#include "engine/base/CreatureThumbnails.h"

#include "engine/base/FishGeneratorConfig.h"
#include "engine/base/Thumbnail3DConfig.h"
#include "platform/drawing/Device.h"
#include "platform/drawing/Surroundings.h"
#include "support/engine/EngineStage.h"

#include <gtest/gtest.h>

#include <algorithm>

namespace Shoalcore {

using namespace platform;

class ThumbnailTest : public testing::Test {
protected:
    static void SetUpTestSuite() {
        Device::Start({.Kind = DeviceKind::OffScreen, .Width = 16, .Height = 16, .Title = ""});
    }
    static void TearDownTestSuite() { Device::Stop(); }

    // `Borders` counts on this size: its 32s have to change along with it.
    ThumbnailTest() { config.thumbGeneratorConfig.thumbSize = 32; }

    // Returns the first and last column and the lowest and highest row that show something.
    static std::array<int, 4> Borders(const Texture2D& picture) {
        // Starts inside out, so the first visible pixel sets all four borders; a picture without
        // one keeps 32 and -1 and fails the height check.
        std::array<int, 4> borders{32, -1, 32, -1};
        const std::vector<Color32> pixels = picture.Pixels();
        for (int i = 0; i < 32 * 32; ++i) {
            if (pixels[static_cast<size_t>(i)].a < 128) continue;
            // Pixels lie row by row: index 70 is column 6 of row 2.
            borders = {std::min(borders[0], i % 32), std::max(borders[1], i % 32), std::min(borders[2], i / 32),
                       std::max(borders[3], i / 32)};
        }
        return borders;
    }

    tests::EngineStage stage;
    FishGeneratorConfig config;
};

TEST_F(ThumbnailTest, FitsTheCreatureAndPutsTheSceneBack) {
    stage.Shc->CAUSTICS.SetOn(true);
    Surroundings::Now().Fog = true;
    tests::BallFish::Create(60); // on the usual layer: not in the picture
    for (const CreatureType type : {CreatureType::CrabExternal, CreatureType::Fish}) {
        tests::BallFish& ball = tests::BallFish::Create(10);
        ball.Type = type;
        const Ref<SceneObject> object = &ball.Owner();
        const Ref<Texture2D> picture = ComputeCreatureThumbnail(ball, FromEuler(0, -45, 20), &config);
        ASSERT_TRUE(picture);
        // The thumbnail destroys the creature's object, so `ball` mustn't be used from here on.
        EXPECT_FALSE(object);
        const auto [left, right, low, high] = Borders(*picture);
        EXPECT_LE(std::abs(left - (31 - right)), 1); // in the middle
        EXPECT_GE(low, 0);
        // The creature has to span at least 25 of the 32 rows, so one drawn too small fails.
        EXPECT_GE(high - low, 24);
        EXPECT_LE(high, 31);
    }
    EXPECT_TRUE(stage.Shc->CAUSTICS.On());
    EXPECT_FALSE(stage.Shc->NOREFLECTION.On());
    EXPECT_TRUE(Surroundings::Now().Fog);
    EXPECT_EQ(stage.Manager->Border, stage.Tank);
}

// The picture is kept, so it mustn't depend on the tank in which the player first sees the creature.
TEST_F(ThumbnailTest, IsAsBrightInATankWithSpotlights) {
    const auto draw = [&] {
        tests::BallFish& ball = tests::BallFish::Create(10);
        ball.Type = CreatureType::Fish;
        return ComputeCreatureThumbnail(ball, {}, &config)->Pixels();
    };
    // Drawn before the globals change, as the standard for an exact match.
    const std::vector<Color32> usual = draw();
    Globals::Set("_SpotsUsed", 1);
    Globals::Set("_SpotData", std::vector<Vector4>{{-20, 0, 5, 1}, {}, {}, {}}); // lights another place
    Globals::Set("_MinLight", 0.25f);
    EXPECT_TRUE(draw() == usual);
    // Whatever the drawing does to the spotlight values, the tank must find them unchanged.
    EXPECT_EQ(std::get<int>(*Globals::Find("_SpotsUsed")), 1);
}

TEST_F(ThumbnailTest, TurnsThingsInSpace) {
    const TemporaryTexture target({.Width = 32, .Height = 32, .DepthBits = 16});
    tests::BlockDecoration& block = tests::BlockDecoration::Create(10);
    Thumbnail3DConfig& config3D = Thumbnail3DConfig::AddThumbnailConfig(block.Owner(), {}, nullptr, &*target);
    EXPECT_FLOAT_EQ(config3D.cameraSize(), 5.5f);
    // The block itself is switched off as soon as its configuration exists.
    EXPECT_FALSE(block.Owner().Active());
    config3D.RotateView({0, 45, 0});
    config3D.End();
}

} // namespace Shoalcore
