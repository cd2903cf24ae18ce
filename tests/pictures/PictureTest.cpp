#include "app/startup/AllTypes.h"
#include "platform/drawing/Device.h"
#include "platform/drawing/Draw.h"
#include "platform/drawing/DrawingState.h"
#include "platform/drawing/Pictures.h"
#include "platform/drawing/gpu/Gpu.h"
#include "platform/host/Packages.h"
#include "platform/scene/World.h"
#include "scenes/Scenes.h"
#include "support/platform/RecordingLog.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <cstdlib>
#include <filesystem>
#include <fstream>
#include <functional>
#include <iterator>
#include <memory>
#include <vector>

// Draws each test scene and compares it with tests/scenes/pictures/NAME.png. All pictures, and a page that shows them
// side by side, are written to build/PRESET/pictures. NEW_PICTURES=1 writes new expectations.
namespace scenes {

static void PrintTo(const TestScene& scene, std::ostream* out) { *out << scene.About; }

} // namespace scenes

namespace platform {

namespace {

// Shows one scene after the other, in a new world unless the last one has the same start.
class Stage {
public:
    void Show(const scenes::TestScene& scene) {
        const bool isSame = last_ && !scene.Start && last_->Build == scene.Build; // on another screen
        if (!isSame && !(last_ && scene.Start && last_->Start == scene.Start)) Begin(scene);
        last_ = &scene;
        const Vector2Int size(scene.Width, scene.Height);
        if (Device::Size() != size) Backend::Now().Resize(size);
        DrawingState::Now().Unseen = !scene.Compared;
        if (!isSame) scene.Build();
    }

    void End() {
        if (!world_) return;
        const tests::RecordingLog log; // what fails now belongs to a former scene
        world_ = nullptr;
        Device::Stop();
        for (const tests::RecordingLog::Line& line : log.Lines())
            if (line.level == LogLevel::Error) ADD_FAILURE() << "after " << last_->Name << ": " << line.text;
        last_ = nullptr;
    }

private:
    void Begin(const scenes::TestScene& scene) {
        End();
        Device::Start({.Kind = DeviceKind::OffScreen,
                       .Width = scene.Width,
                       .Height = scene.Height,
                       .Title = "",
                       .StrictShaders = true});
        world_ = std::make_unique<World>(WorldSettings{.Seed = 1, .ContentFolder = CONTENT_FOLDER});
        AddPackages(*world_);
        kt7::RegisterAllTypes(world_->Content());
    }

    std::unique_ptr<World> world_;
    const scenes::TestScene* last_ = nullptr;
};

// Returns all scenes in an order in which those that can share a world stay together, although the tests are dealt out
// to several runs of this program like cards: these scenes come first, in one part for each run.
std::vector<scenes::TestScene> Dealt() {
    std::vector<scenes::TestScene> all(scenes::All().begin(), scenes::All().end());
    std::ranges::stable_sort(all, std::greater(), &scenes::TestScene::Start);
    const auto others = std::ranges::stable_partition(all, [&](const scenes::TestScene& scene) {
        return scene.Start || std::ranges::count(scenes::All(), scene.Build, &scenes::TestScene::Build) > 1;
    });
    const std::vector<scenes::TestScene> sharing(all.begin(), others.begin());
    const char* const shards = std::getenv("GTEST_TOTAL_SHARDS");
    const size_t runs = shards ? std::max(std::strtoul(shards, nullptr, 10), 1ul) : 1;
    const size_t rows = sharing.size() / runs, longer = sharing.size() % runs; // the first parts have a row more
    for (size_t i = 0; i < sharing.size(); ++i)
        all[i] = sharing[i % runs * rows + std::min(i % runs, longer) + i / runs];
    return all;
}

void Write(const std::filesystem::path& file, const Picture& picture) {
    std::filesystem::create_directories(file.parent_path());
    const std::vector<uint8_t> png = EncodePng(picture.Width, picture.Height, picture.Pixels, false);
    std::ofstream(file, std::ios::binary)
        .write(reinterpret_cast<const char*>(png.data()), static_cast<long>(png.size()));
}

std::optional<Picture> Read(const std::filesystem::path& path) {
    std::ifstream file(path, std::ios::binary);
    const std::vector<char> bytes(std::istreambuf_iterator<char>(file), {});
    return DecodePicture({reinterpret_cast<const uint8_t*>(bytes.data()), bytes.size()});
}

bool Differs(Color32 a, Color32 b) {
    return std::abs(a.r - b.r) > 8 || std::abs(a.g - b.g) > 8 || std::abs(a.b - b.b) > 8;
}

// Returns whether the expected picture has no similar pixel at this place or beside it: details may move by a pixel,
// since each version of a graphics driver rounds a little differently.
bool IsWrong(const Picture& drawn, const Picture& expected, int x, int y) {
    const auto at = [&](int column, int row) { return static_cast<size_t>(row * drawn.Width + column); };
    const Color32 color = drawn.Pixels[at(x, y)];
    if (!Differs(color, expected.Pixels[at(x, y)])) return false;
    for (int row = std::max(y - 1, 0); row <= std::min(y + 1, drawn.Height - 1); ++row)
        for (int column = std::max(x - 1, 0); column <= std::min(x + 1, drawn.Width - 1); ++column)
            if (!Differs(color, expected.Pixels[at(column, row)])) return false;
    return true;
}

class PictureTest : public testing::TestWithParam<scenes::TestScene> {
protected:
    static void TearDownTestSuite() { stage.End(); }
    void TearDown() override {
        if (HasFailure()) stage.End();
    }

    static Picture Draw(const scenes::TestScene& scene) {
        stage.Show(scene);
        // Without an expectation, a few frames are enough.
        const int frames = scene.Compared ? scene.Frames : std::min(scene.Frames, 4);
        // Mirrors and shadows are renewed in turns: only after these frames are all complete.
        const int drawn = scene.Compared ? 4 : 1;
        for (int left = frames; left > 0; --left) {
            DrawingState::Now().Unseen = left > drawn; // without a graphics card, drawing a frame takes up to a second
            World::Now().Frame(1.0 / 60);
        }
        EXPECT_EQ(Device::Counts().Temporaries, 0);
        Picture picture{scene.Width, scene.Height, {}};
        const Ref<RenderTexture> copy = New<RenderTexture>(scene.Width, scene.Height);
        CopyScreen(*copy);
        picture.Pixels = ReadBack(*copy, TextureFormat::Rgb24)->Pixels();
        if (scene.Start) scene.Start->Clear();
        return picture;
    }

private:
    static inline Stage stage;
};

TEST_P(PictureTest, LooksAsExpected) {
    const scenes::TestScene& scene = GetParam();
    const std::string name(scene.Name);
    const std::filesystem::path expectation =
        std::filesystem::path(SOURCE_FOLDER) / "tests/scenes/pictures" / (name + ".png");
    const std::filesystem::path results =
        std::filesystem::read_symlink("/proc/self/exe").parent_path().parent_path() / "pictures";
    const Picture drawn = Draw(scene);
    Write(results / (name + ".png"), drawn);
    if (!scene.Compared) return;
    if (std::getenv("NEW_PICTURES")) Write(expectation, drawn);

    const std::optional<Picture> expected = Read(expectation);
    ASSERT_TRUE(expected && expected->Pixels.size() == drawn.Pixels.size())
        << "no expectation: NEW_PICTURES=1 writes it";
    Picture difference = drawn;
    int wrong = 0;
    for (size_t i = 0; i < drawn.Pixels.size(); ++i) {
        const int place = static_cast<int>(i);
        const bool differs = IsWrong(drawn, *expected, place % drawn.Width, place / drawn.Width);
        wrong += differs;
        difference.Pixels[i] =
            differs ? Color32(255, 0, 0) : Color32(Lerp(Color(drawn.Pixels[i]), Color(1, 1, 1, 1), 0.8f));
    }
    Write(results / (name + "-expected.png"), *expected);
    Write(results / (name + "-difference.png"), difference);
    EXPECT_LE(wrong, scene.Width * scene.Height / 200) << "see " << (results / "index.html").string();
}

INSTANTIATE_TEST_SUITE_P(Scenes, PictureTest, testing::ValuesIn(Dealt()),
                         [](const auto& info) { return std::string(info.param.Name); });

// Writes a page that shows all pictures, their expectations and the differences.
TEST(Pictures, HaveAPage) {
    const std::filesystem::path results =
        std::filesystem::read_symlink("/proc/self/exe").parent_path().parent_path() / "pictures";
    std::filesystem::create_directories(results);
    std::ofstream page(results / "index.html");
    page << "<title>Pictures</title><table><tr><th>Scene<th>Drawn<th>Expected<th>Difference\n";
    for (const scenes::TestScene& scene : scenes::All()) {
        page << "<tr><td><b>" << scene.Name << "</b><br>" << scene.About;
        for (const char* kind : {"", "-expected", "-difference"})
            page << "<td><img src=\"" << scene.Name << kind << ".png\">";
        page << '\n';
    }
    EXPECT_TRUE(page.good());
}

} // namespace

} // namespace platform
