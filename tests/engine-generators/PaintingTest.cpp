#include "engine/generators/DecorationMaterialDefinition.h"
#include "engine/generators/kernel/DecoPainting.h"
#include "engine/maths/SeededRandom.h"
#include "platform/content/Content.h"
#include "platform/drawing/Device.h"
#include "platform/drawing/Draw.h"
#include "platform/host/Packages.h"
#include "platform/scene/World.h"

#include <gtest/gtest.h>

#include <memory>

namespace Shoalcore {

using namespace platform;

namespace {

// Paints a square in the middle of the atlas with two patterns: red lava, and bluish pores.
class PaintingTest : public testing::Test {
protected:
    PaintingTest() {
        Device::Start({.Kind = DeviceKind::OffScreen, .Width = 16, .Height = 16, .Title = "", .StrictShaders = true});
        world_ = std::make_unique<World>(WorldSettings{.Seed = 1, .ContentFolder = ""});
        AddPackages(*world_);
        files_ = TemporaryPictures();
    }
    ~PaintingTest() override {
        world_.reset();
        Device::Stop();
    }

    Ref<Mesh> Square(float from, float to, Color adjustments, Vector3 second = {0.5f, 0.5f, 0.5f}) {
        const Ref<Mesh> mesh = New<Mesh>();
        mesh->SetPositions({{from, from, 0}, {to, from, 0}, {to, to, 0}, {from, to, 0}});
        mesh->SetNormals(std::vector<Vector3>(4, AxisY));
        mesh->SetUvs(0, std::vector<Vector3>{{0, 0, 0}, {1, 0, 0}, {1, 0, 1}, {0, 0, 1}});
        mesh->SetUvs(1, std::vector<Vector3>(4, second));
        mesh->SetColors(std::vector<Color>(4, adjustments));
        mesh->SetTriangles({0, 2, 1, 0, 3, 2});
        return mesh;
    }
    // Paints the square and returns the colour in its middle.
    Color Paint(Color adjustments, Vector3 second = {0.5f, 0.5f, 0.5f}) {
        const DecoTextures textures =
            PaintDecoration(*Square(0.2f, 0.8f, adjustments, second), files_, 10, 64, nullptr, true);
        const auto& color = dynamic_cast<const Texture2D&>(*textures.color);
        return color.Pixels({32, 32, 1, 1})[0];
    }

    std::unique_ptr<World> world_;
    DecorationMaterialDefinition files_;

private:
    static DecorationMaterialDefinition TemporaryPictures() {
        DecorationMaterialDefinition definition;
        definition.texture1Color = Asset<Texture2D>("textures/decorations/LavaRed");
        definition.texture1Normal = Asset<Texture2D>("textures/decorations/LavaRedNormal");
        definition.texture2Color = Asset<Texture2D>("textures/decorations/FinePores");
        definition.texture2Normal = Asset<Texture2D>("textures/decorations/FinePoresNormal");
        return definition;
    }
};

TEST_F(PaintingTest, MixesPatternsAndColours) {
    const Color first = Paint({0.5f, 0.5f, 0.5f, 0}), second = Paint({0.5f, 0.5f, 0.5f, 1});
    EXPECT_GT(first.r, first.b * 1.2f);        // only the first pattern
    EXPECT_GT(second.b, second.r);             // only the second pattern
    EXPECT_EQ(Paint({0.9f, 1, 0, 1}), second); // the colour of a pattern that isn't seen doesn't matter
    EXPECT_LT(Paint({0.5f, 0.5f, 0, 0}).r, 0.01f);
    const Color grey = Paint({0.5f, 0, 0.5f, 0}), bright = Paint({0.5f, 0.5f, 1, 0}),
                turned = Paint({0.5f + 1.0f / 3, 0.5f, 0.5f, 0});
    EXPECT_NEAR(grey.r, grey.b, 0.01f);
    EXPECT_GT(bright.r, first.r * 1.7f);
    EXPECT_GT(turned.g, turned.r);
}

// Small stones are drawn with the smallest mipmaps, which would get darker if parts of the atlas stayed empty.
TEST_F(PaintingTest, FillsTheWholeAtlas) {
    for (const auto& [readable, compressed] : {std::pair(true, false), {false, false}, {false, true}}) {
        Device::Abilities().KeepsCompressed = compressed;
        const DecoTextures textures =
            PaintDecoration(*Square(0.4f, 0.7f, {0.5f, 0.5f, 0.5f, 0}), files_, 10, 128, nullptr, readable);
        RenderTexture& seen = *New<RenderTexture>(128, 128);
        for (const Ref<Texture>& texture : {textures.color, textures.normal}) {
            Blit(*texture, seen);
            const Ref<Texture2D> pixels = ReadBack(seen, TextureFormat::Argb32);
            for (const Color32 pixel : pixels->Raw()) ASSERT_GT(pixel.r + pixel.g + pixel.b, 30);
        }
    }
}

TEST_F(PaintingTest, DrawsTwelveNumbersForItsOrigin) {
    SeededRandom painted(3), counted(3);
    PaintDecoration(*Square(0, 1, {0.5f, 0.5f, 0.5f, 0}), files_, 10, 64, &painted, false);
    for (int i = 0; i < 12; ++i) counted.NextDouble();
    EXPECT_EQ(painted.Next(), counted.Next());
}

} // namespace

} // namespace Shoalcore
