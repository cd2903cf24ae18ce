#include "platform/content/Content.h"
#include "platform/drawing/Drawing.h"
#include "platform/drawing/Material.h"
#include "platform/drawing/Pictures.h"
#include "platform/drawing/ShaderFile.h"
#include "platform/drawing/Sprite.h"
#include "platform/scene/World.h"
#include "support/platform/RecordingLog.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

namespace platform {

namespace {

// A temporary content folder with the real shaders.
class AssetKindsTest : public testing::Test {
public:
    AssetKindsTest() {
        std::filesystem::remove_all(folder);
        std::filesystem::create_directories(folder);
        std::filesystem::create_directories(folder / "shaders");
        const std::filesystem::path shaders = std::filesystem::path(CONTENT_FOLDER) / "shaders";
        for (const char* file : {"include", "Lit.shader", "Fault.shader"})
            std::filesystem::create_symlink(shaders / file, folder / "shaders" / file);
        Write("shaders/Mistyped.shader", "@include lit\n@propperty float _Size 1\n");
        const std::vector<uint8_t> png = EncodePng(4, 2, std::vector<Color32>(8, Color32(10, 20, 30)));
        Write("ui.png", {png.begin(), png.end()});
        Write("ui.json", R"({ "heart": { "area": [1, 0, 2, 2], "borders": [1, 0, 1, 0], "pivot": [0, 1] } })");
        Write("sand.material", R"({ "shader": "Lit", "queue": 2100, "keywords": ["NIGHT"], "off": ["Always"],
                                    "values": { "_Color": "#ff0000", "_MainTex": "ui", "_Reflection": 0.5 } })");
        Write("mistyped.material", R"({ "shader": "Mistyped", "values": { "_Size": 2 } })");
        Write("wrong.material", R"({ "shader": "Lit", "values": { "_Colour": "#ff0000" } })");
    }
    ~AssetKindsTest() override { std::filesystem::remove_all(folder); }

    void Write(const char* name, const std::string& text) const {
        std::ofstream(folder / name, std::ios::binary) << text;
    }

    const std::filesystem::path folder =
        std::filesystem::temp_directory_path() / ("drawing-" + std::to_string(getpid()));
};

TEST_F(AssetKindsTest, PicturesAndMaterialsLoad) {
    World world({.ContentFolder = folder});
    AddDrawing(world);
    const Sprite* heart = world.Content().Load<Sprite>("ui#heart");
    ASSERT_TRUE(heart && heart->Picture);
    EXPECT_EQ(heart->Area, Rect(1, 0, 2, 2));
    EXPECT_EQ(heart->Pivot, Vector2(0, 1));
    const Sprite* whole = world.Content().Load<Sprite>("ui");
    ASSERT_TRUE(whole);
    EXPECT_EQ(whole->Area, Rect(0, 0, 4, 2));
    EXPECT_EQ(whole->Picture, heart->Picture);

    const Material* sand = world.Content().Load<Material>("sand");
    ASSERT_TRUE(sand);
    EXPECT_EQ(sand->Get<Color>("_Color"), Color(1, 0, 0, 1));
    EXPECT_EQ(sand->Get<Ref<Texture>>("_MainTex"), heart->Picture);
    EXPECT_EQ(sand->Queue(), 2100);
    EXPECT_TRUE(sand->HasKeyword("NIGHT") && !sand->HasPass("Always"));

    // The pixels can still be read after the device has got the texture.
    whole->Picture->Gpu();
    EXPECT_EQ(dynamic_cast<const Texture2D&>(*whole->Picture).Pixels(), std::vector<Color32>(8, Color32(10, 20, 30)));

    tests::RecordingLog log;
    const Material* mistyped = world.Content().Load<Material>("mistyped");
    ASSERT_TRUE(mistyped) << "it is seen, in magenta";
    EXPECT_TRUE(mistyped->Shader()->File().Faulty);
    EXPECT_TRUE(log.Has("Mistyped.shader:2: @propperty is unknown"));
    EXPECT_FALSE(world.Content().Load<Material>("wrong"));
    EXPECT_TRUE(log.Has("_Colour"));
    EXPECT_FALSE(world.Content().Load<Sprite>("ui#moon"));
}

// As long as nothing draws, only the size of a picture is read: the check must look behind that.
TEST_F(AssetKindsTest, TheCheckFindsDamagedPictures) {
    World world({.ContentFolder = folder});
    AddDrawing(world);
    EXPECT_TRUE(world.Content().Check().empty());
    const std::vector<uint8_t> png = EncodePng(40, 20, std::vector<Color32>(800, Color32(10, 20, 30)));
    Write("ui.png", {png.begin(), png.end() - 30});
    tests::RecordingLog log;
    EXPECT_EQ(world.Content().Check(), std::vector<std::string>{"ui.png: the picture is damaged"});
}

} // namespace

} // namespace platform
