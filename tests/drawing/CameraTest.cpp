#include "platform/drawing/Camera.h"
#include "DrawingFixture.h"
#include "platform/drawing/ReflectionProbe.h"
#include "platform/drawing/Renderer.h"
#include "platform/drawing/Surroundings.h"
#include "platform/scene/SceneObject.h"
#include "scenes/DrawingParts.h"
#include "scenes/Shapes.h"

#include <gmock/gmock.h>

namespace platform {

namespace {

class CameraTest : public DrawingTest {};

TEST_F(CameraTest, RaysHitWhatIsDrawnThere) {
    Camera& camera = scenes::Look({5, 3, -20}, {0, 0, 0}, {0, 0, 0, 1});
    camera.SetViewport({0.25f, 0, 0.75f, 1});
    scenes::Put("Dot", scenes::Ball(0.5f), scenes::Paint({1, 0, 0, 1}, "Unlit"), {3, 2, 1});
    for (const bool orthographic : {false, true}) {
        camera.SetOrthographic(orthographic);
        camera.SetHalfHeight(8);
        world->Frame(0.02);
        const Vector3 at = camera.WorldToScreen({3, 2, 1});
        const Ref<Texture2D> screen = Screen();
        EXPECT_EQ(At(*screen, static_cast<int>(at.x), static_cast<int>(at.y)), Color32(255, 0, 0));
        EXPECT_EQ(At(*screen, static_cast<int>(at.x), 79 - static_cast<int>(at.y)), Color32(0, 0, 0));
        const Ray ray = camera.ScreenRay(at.XY());
        const Vector3 away = Vector3(3, 2, 1) - ray.Origin;
        EXPECT_LT(Cross(away, ray.Direction).Length(), 0.01f);
    }
    EXPECT_LT(camera.WorldToScreen({10, 6, -40}).z, 0);
}

TEST_F(CameraTest, ScaleOfTheObjectPlaysNoPart) {
    Camera& camera = scenes::Look({0, 0, -5}, {});
    const Matrix4 before = camera.WorldToCamera();
    camera.Transform().SetLocalScale({0, 0, 0});
    EXPECT_EQ(camera.WorldToCamera(), before);
    EXPECT_LT(before.Point({0, 0, 5}).z, 0);
}

TEST_F(CameraTest, ThingsAreVisibleUntilAFramePassesWithoutThem) {
    Camera& camera = scenes::Look({0, 0, -5}, {});
    const Renderer& block =
        *scenes::Put("Block", scenes::Block({1, 1, 1}), scenes::Paint(White), {}).Get<MeshRenderer>();
    EXPECT_FALSE(block.IsVisible());
    world->Frame(0.02);
    EXPECT_TRUE(block.IsVisible());
    camera.Transform().SetEuler({0, 180, 0});
    world->Frame(0.02);
    EXPECT_TRUE(block.IsVisible());
    world->Frame(0.02);
    EXPECT_FALSE(block.IsVisible());
}

// At the start, the loading screen must appear although the tank of the main menu isn't complete.
TEST_F(CameraTest, TheLastFrameIsKeptOnceThereIsOne) {
    constexpr Color32 red(255, 0, 0), green(0, 255, 0);
    Camera& camera = scenes::Look({0, 0, -5}, {}, {1, 0, 0, 1});
    const auto shown = [&](bool keeps) {
        if (keeps) KeepLastFrame();
        world->Frame(0.02);
        return At(*Screen(), 0, 0);
    };
    EXPECT_EQ(shown(true), red);
    camera.SetBackground({0, 1, 0, 1});
    EXPECT_EQ(shown(true), red);
    EXPECT_EQ(shown(false), green);
}

// If a bone's scale mirrors the mesh, its front must stay visible.
TEST_F(CameraTest, MirroredBonesShowTheFront) {
    scenes::Look({0, 0, -5}, {}, {0, 0, 0, 1});
    const Ref<Mesh> sheet = New<Mesh>();
    sheet->SetPositions({{-1, -1, 0}, {-1, 1, 0}, {1, 1, 0}, {1, -1, 0}});
    sheet->SetTriangles({0, 1, 2, 0, 2, 3});
    sheet->SetBoneWeights(std::vector<BoneWeight>(4, {{0, 0, 0, 0}, {1, 0, 0, 0}}));
    sheet->SetBindPoses({Matrix4()});
    SkinnedRenderer& skin = Create("Skin").Add<SkinnedRenderer>();
    skin.SetMesh(sheet);
    skin.SetMaterials({scenes::Paint(White, "Unlit")});
    Transform& bone = Create("Bone").Transform();
    skin.SetBones({&bone});
    for (const float side : {1.0f, -1.0f}) {
        bone.SetLocalScale({side, 1, 1});
        world->Frame(0.02);
        EXPECT_EQ(At(*Screen(), 60, 40), Color32(255, 255, 255)) << side;
    }
}

// Bodies that are drawn in one draw call keep their own poses and blend shapes.
TEST_F(CameraTest, BodiesOfOneKindAreDrawnInOneGo) {
    scenes::Look({0, 0, -5}, {}, {0, 0, 0, 1});
    const Ref<Mesh> sheet = New<Mesh>();
    sheet->SetPositions({{-0.2f, -0.2f, 0}, {-0.2f, 0.2f, 0}, {0.2f, 0.2f, 0}, {0.2f, -0.2f, 0}});
    sheet->SetTriangles({0, 1, 2, 0, 2, 3});
    sheet->SetBoneWeights(std::vector<BoneWeight>(4, {{1, 0, 0, 0}, {1, 0, 0, 0}}));
    sheet->SetBindPoses({Matrix4(), Matrix4()});
    sheet->SetBlendShapes({{"Up", {{1, std::vector<Vector3>(4, {0, 1, 0}), {}, {}}}}});
    const Ref<Material> white = scenes::Paint(White, "Unlit");
    white->SetInstanced(true);
    std::vector<SkinnedRenderer*> skins;
    for (const float x : {-1.0f, 0.0f, 1.0f}) {
        skins.push_back(&Create("Skin").Add<SkinnedRenderer>());
        Transform& bone = Create("Bone").Transform();
        bone.SetPosition({x, 0, 0});
        skins.back()->SetMesh(sheet);
        skins.back()->SetBones({&Create("Root").Transform(), &bone});
        skins.back()->SetMaterials({New<Material>(*white)});
        skins.back()->SetLocalBounds(Box{{}, {9, 9, 9}});
    }
    skins[1]->SetBlendWeight(0, 1);
    world->Frame(0.02);
    EXPECT_EQ(Device::Counts().Draws, 1);
    Camera& camera = *Camera::Main();
    const auto at = [&](float x, float y) {
        const Vector3 place = camera.WorldToViewport({x, y, 0});
        const RectInt area = camera.PixelArea();
        return At(*Screen(), static_cast<int>(place.x * static_cast<float>(area.width)),
                  static_cast<int>(place.y * static_cast<float>(area.height)));
    };
    for (const float x : {-1.0f, 0.0f, 1.0f}) {
        EXPECT_EQ(at(x, x == 0 ? 1.0f : 0.0f), Color32(255, 255, 255)) << x;
        EXPECT_EQ(at(x, x == 0 ? 0.0f : 1.0f), Color32(0, 0, 0)) << x;
    }
    skins[2]->FirstMaterial()->Set("_Color", Color(1, 0, 0, 1));
    world->Frame(0.02);
    EXPECT_EQ(Device::Counts().Draws, 2);
    EXPECT_EQ(at(1, 0), Color32(255, 0, 0));
}

// The null device calls the same hooks and counts the same numbers as a real one.
TEST_F(CameraTest, HooksAndCountsAreThoseOfTheNullDevice) {
    std::vector<std::string> notes[2];
    FrameCounts counts[2];
    for (const int run : {0, 1}) {
        Begin(run == 0 ? DeviceKind::OffScreen : DeviceKind::Null);
        scenes::BuildCameraParts([&](const std::string& note) { notes[run].push_back(note); });
        world->Frame(0.02);
        counts[run] = Device::Counts();
    }
    EXPECT_THAT(notes[0],
                testing::ElementsAre("mirror appears", "mirror is drawn by left", "cull by middle", "render by middle",
                                     "rendered by middle", "effect of middle enlarges", "mix of right"));
    EXPECT_EQ(notes[0], notes[1]);
    EXPECT_EQ(counts[0].Draws, counts[1].Draws);
    EXPECT_EQ(counts[0].Triangles, counts[1].Triangles);
    EXPECT_EQ(counts[0].Passes, counts[1].Passes);
}

TEST_F(CameraTest, NullTargetsReadNeutral) {
    Begin(DeviceKind::Null);
    const Ref<RenderTexture> target = New<RenderTexture>(4, 4, 24);
    Camera& camera = scenes::Look({0, 0, -5}, {}, {1, 0, 0, 1});
    camera.SetTarget(target);
    camera.Render();
    EXPECT_EQ(At(*ReadBack(*target, TextureFormat::Argb32), 2, 2), Color32(255, 0, 0));
    scenes::Put("Block", scenes::Block({1, 1, 1}), scenes::Paint(White), {});
    camera.Render();
    EXPECT_EQ(At(*ReadBack(*target, TextureFormat::Argb32), 2, 2), Color32(128, 128, 128, 128));
    EXPECT_FALSE(Device::Abilities().Compute);
}

// An image effect that copies the picture, or fills it if `color` is set. Records the sizes.
class Tint : public Component, public ImageEffect {
public:
    void OnImage(Camera&, RenderTexture& source, RenderTexture& destination) override {
        sizes.emplace_back(destination.Width(), destination.Height());
        if (color) {
            const Ref<Material> paint = scenes::Paint(*color, "Unlit");
            const TargetScope scope(destination, Matrix4(), {});
            FillTarget(*paint, 0);
        } else {
            Blit(source, destination);
        }
    }
    std::optional<Color> color;
    std::vector<Vector2Int> sizes;
};

TEST_F(CameraTest, TheLastEffectDrawsWhereTheCameraDraws) {
    Camera& camera = scenes::Look({0, 0, -5}, {}, {0, 0, 1, 1});
    camera.SetViewport({0.5f, 0, 0.5f, 0.5f});
    scenes::Put("Block", scenes::Block({1, 1, 1}), scenes::Paint({1, 0, 0, 1}, "Unlit"), {});
    Tint &first = camera.Owner().Add<Tint>(), &last = camera.Owner().Add<Tint>();
    const Ref<RenderTexture> target = New<RenderTexture>(120, 80, 24);
    for (const bool window : {true, false}) {
        camera.SetTarget(window ? Ref<RenderTexture>() : target);
        last.color.reset();
        world->Frame(0.02);
        EXPECT_EQ(last.sizes.back(), Vector2Int(60, 40));
        const auto shown = [&] { return window ? Screen() : ReadBack(*target, TextureFormat::Argb32); };
        EXPECT_EQ(At(*shown(), 90, 20), Color32(255, 0, 0)) << window;
        EXPECT_EQ(At(*shown(), 62, 2), Color32(0, 0, 255)) << window;
        EXPECT_NE(At(*shown(), 30, 20), Color32(0, 0, 255)) << "beside the viewport";
        last.color = Color(0, 1, 0, 1);
        world->Frame(0.02);
        EXPECT_EQ(At(*shown(), 90, 20), Color32(0, 255, 0)) << window;
        EXPECT_NE(At(*shown(), 30, 20), Color32(0, 255, 0)) << window;
    }
    EXPECT_EQ(first.sizes, last.sizes);
}

TEST_F(CameraTest, ChangesOnlyThePartThatItMayDraw) {
    Camera& camera = scenes::Look({0, 0, -5}, {}, {0, 0, 1, 1});
    const Ref<RenderTexture> target = New<RenderTexture>(120, 80, 24);
    camera.SetTarget(target);
    camera.SetViewport({0.5f, 0, 0.5f, 1});
    world->Frame(0.02);
    scenes::Put("Wall", scenes::Block({20, 20, 1}), scenes::Paint({1, 0, 0, 1}, "Unlit"), {});
    camera.SetDrawnPart({0.5f, 0.25f, 0.5f, 0.75f});
    world->Frame(0.02);
    const Ref<Texture2D> drawn = ReadBack(*target, TextureFormat::Argb32);
    const Color32 red(255, 0, 0), blue(0, 0, 255);
    EXPECT_EQ(At(*drawn, 91, 21), red);
    EXPECT_EQ(At(*drawn, 119, 79), red);
    EXPECT_EQ(At(*drawn, 88, 21), blue);
    EXPECT_EQ(At(*drawn, 91, 18), blue);
}

TEST_F(CameraTest, TheWindowShowsNothingOfTheFormerFrame) {
    Camera& camera = scenes::Look({0, 0, -5}, {}, {0, 0, 1, 1});
    world->Frame(0.02);
    EXPECT_EQ(At(*Screen(), 60, 40), Color32(0, 0, 255));
    camera.SetViewport({0, 0, 0.25f, 1});
    world->Frame(0.02);
    EXPECT_EQ(At(*Screen(), 60, 40), Color32(0, 0, 0)) << "beside the viewport";
    camera.SetViewport({0, 0, 1, 1});
    camera.SetDrawnPart({0, 0, 0.25f, 1});
    world->Frame(0.02);
    EXPECT_EQ(At(*Screen(), 60, 40), Color32(0, 0, 0)) << "beside the part that the camera may draw";
    camera.SetEnabled(false);
    world->Frame(0.02);
    EXPECT_EQ(At(*Screen(), 5, 40), Color32(0, 0, 0)) << "without a camera";
}

// The first camera's objects must hide what is behind them, also if the second camera has an image effect.
TEST_F(CameraTest, ClearingNothingKeepsTheDepthForEffectsToo) {
    Camera& first = scenes::Look({0, 0, -5}, {}, {0, 0, 0, 1});
    first.SetKeepsDepth(true);
    first.SetCullingMask(1 << 1);
    scenes::Put("Near", scenes::Block({1, 1, 1}), scenes::Paint({1, 0, 0, 1}, "Unlit"), {}).SetLayer(1);
    Camera& second = scenes::Look({0, 0, -5}, {});
    second.SetDepth(1);
    second.SetCullingMask(1 << 2);
    second.SetClear(ClearMode::Nothing);
    scenes::Put("Far", scenes::Block({6, 1, 1}), scenes::Paint({0, 1, 0, 1}, "Unlit"), {0, 0, 3}).SetLayer(2);
    for (const bool effect : {false, true}) {
        if (effect) second.Owner().Add<Tint>();
        world->Frame(0.02);
        EXPECT_EQ(At(*Screen(), 60, 40), Color32(255, 0, 0)) << effect;
        EXPECT_EQ(At(*Screen(), 85, 40), Color32(0, 255, 0)) << effect;
    }
}

TEST_F(CameraTest, DrawsWhatIsWanted) {
    Camera& camera = scenes::Look({0, 0, -20}, {}, {0, 0, 0, 1});
    const Ref<Mesh> block = scenes::Block({1, 1, 1}), ball = scenes::Ball(0.5f);
    const Ref<Material> look = scenes::Paint(White, "Lit");
    look->SetInstanced(true);
    std::vector<SceneObject*> things;
    for (int i = 0; i < 8; ++i) {
        const float at = static_cast<float>(i);
        things.push_back(&scenes::Put("Thing", i % 2 ? block : ball, look, {at - 4, 0, at}));
        things.back()->Transform().SetLocalScale(One * (1 + at));
    }
    const auto draws = [&] {
        world->Frame(0.02);
        return Device::Counts().Draws;
    };
    EXPECT_EQ(draws(), 2) << "equal things are gathered, however they stand";
    look->SetInstanced(false);
    EXPECT_EQ(draws(), 8);
    camera.SetMost(3);
    EXPECT_EQ(draws(), 3);
    world->Frame(0.02);
    for (size_t i = 0; i < things.size(); ++i) EXPECT_EQ(things[i]->Get<Renderer>()->IsVisible(), i >= 5) << i;
    camera.SetMost(-1);
    camera.SetPassName("ShadowHeight");
    EXPECT_EQ(draws(), 8);
    look->SetPass("ShadowHeight", false);
    EXPECT_EQ(draws(), 0);
}

TEST_F(CameraTest, AReflectionDrawnInPartsIsTheSame) {
    scenes::Look({0, 0, -12}, {}).SetCullingMask(8);
    SceneObject& ball = scenes::Put("Ball", scenes::Ball(4), scenes::Paint({0.1f, 0.1f, 0.1f, 1}), {});
    ball.SetLayer(3);
    ball.Get<MeshRenderer>()->FirstMaterial()->Set("_Reflection", 1.0f);
    auto& probe = ball.Add<ReflectionProbe>([](ReflectionProbe& made) { made.SetBoxSize({20, 20, 20}); });
    probe.SetCullingMask(~8u);
    probe.SetBackground(Color(0, 0, 1, 1));
    for (int i = 0; i < 12; ++i) { // one behind the other, in front of the ball
        const float away = static_cast<float>(i);
        scenes::Put("Block", scenes::Block({2 + away, 2 + away, 1}),
                    scenes::Paint(Color(away / 12, 1 - away / 12, 0, 1), "Unlit"), {0, 0, -20 - 2 * away});
    }
    const auto shown = [&] {
        world->Frame(0.02);
        return Screen()->Pixels();
    };
    probe.Render();
    const auto whole = shown();
    probe.SetBackground(Color(0, 0, 0.9f, 1));
    for (int step = 0; step < 18; ++step) probe.RenderSide(step / 3, step % 3, 3);
    EXPECT_NE(shown(), whole) << "it was drawn anew";
    probe.SetBackground(Color(0, 0, 1, 1));
    for (int step = 0; step < 18; ++step) probe.RenderSide(step / 3, step % 3, 3);
    EXPECT_EQ(shown(), whole);
}

// Destroys a reflection probe while it is drawing. The probe's texture and all drawn objects must live until this face
// is finished.
class EndsProbe : public Component, public RendererListener {
public:
    void OnWillDraw(Camera&) override {
        ++faces;
        if (probe) DestroyNow(&probe->Owner());
    }
    Ref<ReflectionProbe> probe;
    int faces = 0;
};

TEST_F(CameraTest, AHookMayEndTheProbeThatDraws) {
    SceneObject& block = scenes::Put("Block", scenes::Block({30, 30, 30}), scenes::Paint(White), {});
    EndsProbe& hook = block.Add<EndsProbe>();
    hook.probe = &Create("Probe").Add<ReflectionProbe>();
    hook.probe->Render();
    EXPECT_FALSE(hook.probe);
    EXPECT_EQ(hook.faces, 1);
    world->Frame(0.02);
    world->Frame(0.02);
}

TEST_F(CameraTest, AMeshCanLiveOnTheDeviceAlone) {
    scenes::Look({0, 0, -5}, {}, {0, 0, 1, 1});
    const Ref<Mesh> block = scenes::Block({2, 2, 2});
    scenes::Put("Block", block, scenes::Paint({0, 1, 0, 1}, "Unlit"), {});
    const std::vector<int> triangles(block->Triangles().begin(), block->Triangles().end());
    block->LeaveToDevice();
    EXPECT_FALSE(block->Positions().empty()) << "the device hasn't got it yet";
    const auto seen = [this] {
        world->Frame(0.02);
        return At(*Screen(), 60, 40);
    };
    EXPECT_EQ(seen(), Color32(0, 255, 0));
    EXPECT_TRUE(block->Positions().empty());
    EXPECT_EQ(seen(), Color32(0, 255, 0));
    block->SetTriangles(std::span<const int>());
    EXPECT_EQ(seen(), Color32(0, 0, 255));
    block->SetTriangles(triangles);
    EXPECT_EQ(seen(), Color32(0, 255, 0));
}

// Draws with another camera while a camera is rendering, which must not change that camera's picture.
class Photographer : public Component, public CameraListener {
public:
    void OnAfterRender(Camera& camera) override {
        SceneObject& object = Create("Thumbnail");
        Camera& other = object.Add<Camera>([](Camera& made) { made.SetEnabled(false); });
        other.SetClear(ClearMode::Color);
        other.SetBackground({1, 1, 1, 1});
        other.SetTarget(New<RenderTexture>(16, 16, 24));
        {
            const KeepSurroundings keep;
            GlobalKeyword("NOREFLECTION").SetOn(true);
            other.Render();
        }
        Destroy(&object);
        const Ref<Material> green = scenes::Paint({0, 1, 0, 1}, "Unlit");
        DrawNow(*scenes::Block({1, 1, 1}), 0, *green, 0, Translation({0, 0, 0}));
    }
};

TEST_F(CameraTest, PicturesWithinPictures) {
    Camera& camera = scenes::Look({0, 0, -5}, {}, {0, 0, 1, 1});
    camera.Owner().Add<Photographer>();
    world->Frame(0.02);
    const Ref<Texture2D> screen = Screen();
    EXPECT_EQ(At(*screen, 60, 40), Color32(0, 255, 0));
    EXPECT_EQ(At(*screen, 2, 2), Color32(0, 0, 255));
    EXPECT_FALSE(GlobalKeyword("NOREFLECTION").On());
}

} // namespace

} // namespace platform
