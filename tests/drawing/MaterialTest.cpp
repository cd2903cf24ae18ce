/*
 * Checks what a material draws with: where its values come from, which shader text it accepts and
 * what ends up on the target. Most tests set material values, globals or keywords, draw into a
 * small off-screen target or the window, read the picture back and compare single pixels.
 * Written() turns shader text into a material, so that a test can use a shader made for one
 * effect. The fixture gives each test its own device and world, which must be there before a
 * shader is looked up or read.
 */
#include "platform/drawing/Material.h"
#include "DrawingFixture.h"
#include "platform/content/Content.h"
#include "platform/drawing/Camera.h"
#include "platform/drawing/Light.h"
#include "platform/drawing/Renderer.h"
#include "platform/drawing/ShaderFile.h"
#include "platform/drawing/Sprite.h"
#include "platform/drawing/Surroundings.h"
#include "platform/scene/SceneObject.h"
#include "scenes/Shapes.h"
#include "support/platform/RecordingLog.h"

#include <map>

namespace platform {

namespace {

class MaterialTest : public DrawingTest {};

TEST_F(MaterialTest, ValuesComeFromMaterialThenGlobalsThenFile) {
    // Nothing has been set yet, so the white comes from the default in the shader's file. The next
    // steps put a global above it, and then the material's own value above both.
    const Ref<Material> material = New<Material>(Shader::Find("Lit"));
    EXPECT_EQ(material->Get<Vector4>("_Color"), Vector4(1, 1, 1, 1));
    Globals::Set("_Color", Color(0.5f, 0, 0, 1));
    EXPECT_EQ(material->Get<Color>("_Color"), Color(0.5f, 0, 0, 1));
    material->Set("_Color", Vector4(0, 1, 0, 1));
    // A name that the shader doesn't declare is kept without an error. Has() denies it, since it
    // asks about the shader's properties, but the value is still there for a later shader: the
    // copy below returns 7.
    material->Set("unknown", 7);
    EXPECT_EQ(material->Get<Color>("_Color"), Color(0, 1, 0, 1));
    EXPECT_TRUE(material->Has("_Color"));
    EXPECT_FALSE(material->Has("unknown"));

    const Ref<Texture2D> texture = New<Texture2D>(1, 1);
    Globals::Set("_MainTex", Ref<Texture>(texture));
    material->Set("_MainTex", Ref<Texture>(New<Texture2D>(2, 2)));
    // Setting a null texture takes the material's own one away instead of hiding the global. The
    // 2x2 texture is gone, and the global 1x1 texture shows through again.
    material->Set("_MainTex", Ref<Texture>());
    EXPECT_EQ(material->Get<Ref<Texture>>("_MainTex"), texture);

    // The disabled pass and the keyword are set before the shader is replaced. Both must outlive
    // the change of shader and the copying, while the pass Main, which nobody disabled, stays on.
    material->SetPass("Always", false);
    material->SetKeyword("NIGHT", true);
    material->SetShader(Shader::Find("Unlit"));
    const Ref<Material> copy = New<Material>(*material);
    EXPECT_EQ(copy->Get<int>("unknown"), 7);
    EXPECT_TRUE(copy->HasKeyword("NIGHT") && !copy->HasPass("Always") && copy->HasPass("Main"));
}

// A material must use the current values of globals, however many others are set that no shader declares.
TEST_F(MaterialTest, DrawnValuesFollowTheirGlobals) {
    const Ref<RenderTexture> target = New<RenderTexture>(4, 4);
    const Ref<Material> look = New<Material>(Shader::Find("Unlit"));
    const Ref<Texture2D> grey = New<Texture2D>(1, 1);
    grey->SetPixels(std::vector<Color32>{Color32(128, 128, 128)});
    grey->Upload();
    // Each call draws with the same material, which isn't touched in between. A value that was
    // remembered from an earlier draw would therefore show up as an old color.
    const auto drawn = [&] {
        const TargetScope scope(*target, Matrix4(), {});
        FillTarget(*look, 0);
        return ReadBack(*target, TextureFormat::Argb32)->Pixels().front();
    };
    // The shader multiplies texture and color: 128 grey times full red gives (128, 0, 0), and
    // times green (0, 128, 0). So one pixel proves that both globals have arrived.
    Globals::Set("_Color", Color(1, 0, 0, 1));
    Globals::Set("_MainTex", Ref<Texture>(grey));
    EXPECT_EQ(drawn(), Color32(128, 0, 0));
    for (int i = 0; i < 500; ++i) Globals::Set("_Nobody" + std::to_string(i), 1.0f);
    EXPECT_EQ(drawn(), Color32(128, 0, 0));
    Globals::Set("_Color", Color(0, 1, 0, 1));
    EXPECT_EQ(drawn(), Color32(0, 128, 0));
    // Without globals, the defaults of the file apply again. White times white gives 255 in each
    // channel.
    Globals::Reset();
    EXPECT_EQ(drawn(), Color32(255, 255, 255));
}

TEST_F(MaterialTest, SurroundingsComeBack) {
    // One keyword is on before the scope and the other one is off, so both directions are tested:
    // what was switched off must come on again, and what was switched on must go off.
    const GlobalKeyword shadow("SHADOW"), night("NIGHT");
    shadow.SetOn(true);
    {
        // The state is saved here and put back by the destructor at the closing brace. The changes
        // must therefore stay within this block.
        const KeepSurroundings keep;
        shadow.SetOn(false);
        night.SetOn(true);
        Surroundings::Now().Fog = true;
    }
    EXPECT_TRUE(shadow.On() && !night.On() && !Surroundings::Now().Fog);
}

TEST_F(MaterialTest, FaultyShadersAreNamed) {
    tests::RecordingLog log;
    // An unknown name is no exception: the result is null, and the log tells which name was
    // wanted.
    EXPECT_FALSE(Shader::Find("NoSuchShader"));
    EXPECT_TRUE(log.Has("NoSuchShader"));

    // Faults are reported with their file and line.
    const std::map<std::string, std::string> files = {
        {"include/base.glsl", ""},
        {"A.shader", "@queue 5\n@pas Main\n"},
        {"B.shader", "@property vectr _X\n"},
        {"C.shader", "\n@include nothing\n"},
        {"D.shader", "@pass Main cull sideways\n"},
    };
    // A path that isn't in the map gives no text. That is how the include in C.shader fails, while
    // the other files have a misspelled command, type or cull mode.
    const ShaderFile::Reader read = [&](const std::string& path) -> std::optional<std::string> {
        const auto found = files.find(path);
        return found == files.end() ? std::nullopt : std::optional(found->second);
    };
    for (const auto& [path, place] : {std::pair("A.shader", "A.shader:2"),
                                      {"B.shader", "B.shader:1"},
                                      {"C.shader", "C.shader:2"},
                                      {"D.shader", "D.shader:1"}}) {
        // The constructor itself must throw. If it returns, the next line records a failure, but
        // the loop still goes on to the other files.
        try {
            ShaderFile file(path, read);
            ADD_FAILURE() << path;
        } catch (const ShaderFault& fault) {
            // Searching backwards from position 0 can only match at the very start, so this tests
            // that the message begins with the place.
            EXPECT_EQ(std::string(fault.what()).rfind(place, 0), 0u) << fault.what();
        }
    }
}

// Returns a material with a shader of this text. The text may include the real shader files.
Ref<Material> Written(const std::string& name, const std::string& code) {
    // The text is served under its own name, and other paths are read from the shaders folder of
    // the current world's content. That lets a text include "lit", but it needs a running world.
    // The function refers to the arguments of Written() and must not be called after it has
    // returned.
    const ShaderFile::Reader read = [&](const std::string& path) -> std::optional<std::string> {
        if (path == name) return code;
        const std::vector<uint8_t> text = World::Now().Content().Source().Read("shaders/" + path);
        return std::string(text.begin(), text.end());
    };
    return New<Material>(New<Shader>(std::make_unique<ShaderFile>(name, read)));
}

// The shader splits two triangles into many, so that it can bend them. Their front must stay the front.
TEST_F(MaterialTest, SplitTrianglesMoveInParts) {
    // Move() lifts a point by _Up * (1 - x * x), which is the full 0.8 in the middle and nothing
    // at x = -1 and x = 1. The color is black and the glow green, so the green seen on the target
    // doesn't depend on any light.
    const Ref<Material> curved = Written("Curved.shader", "@property float _Up 0\n"
                                                          "@include lit\n"
                                                          "void Move(inout Vertex v) {\n"
                                                          "  v.World.y += _Up * (1.0 - v.Local.x * v.Local.x);\n"
                                                          "}\n"
                                                          "void Surface(Point p, inout Look look) {\n"
                                                          "  if (p.World.y > 5.0) discard;\n"
                                                          "  look.Color = vec4(0.0, 0.0, 0.0, 1.0);\n"
                                                          "  look.Glow = vec3(0.0, 1.0, 0.0);\n"
                                                          "}\n"
                                                          "@pass Main\n"
                                                          "@control\n"
                                                          "void main() { Split(0.05); }\n");
    curved->Set("_Up", 0.8f);
    const Ref<Mesh> sheet = New<Mesh>();
    // All four corners are at x = -1 or x = 1, where Move() lifts nothing. Only points that are
    // made by splitting can rise, so without it the sheet would stay flat with its top at y = 0.
    sheet->SetPositions({{-1, -1, 0}, {-1, 0, 0}, {1, 0, 0}, {1, -1, 0}});
    sheet->SetTriangles({0, 1, 2, 0, 2, 3});
    const Ref<RenderTexture> target = New<RenderTexture>(32, 32);
    {
        // The view maps -1 to 1 onto 32 pixels, so the center of row r is at (r + 0.5) / 16 - 1.
        // Row 27 is at 0.72, just below the risen top of 0.8, and row 30 is at 0.91, above it. In
        // column 1, x is -0.91 and the top is at 0.14, well below row 22 at 0.41.
        const TargetScope scope(*target, Orthographic(-1, 1, -1, 1, -1, 1), Color(0, 0, 0, 1));
        DrawNow(*sheet, 0, *curved, 0, Matrix4());
    }
    const Ref<Texture2D> drawn = ReadBack(*target, TextureFormat::Argb32);
    EXPECT_GT(At(*drawn, 16, 27).g, 200); // the middle has risen
    EXPECT_EQ(At(*drawn, 16, 30), Color32(0, 0, 0));
    EXPECT_EQ(At(*drawn, 1, 22), Color32(0, 0, 0)); // the ends haven't
}

TEST_F(MaterialTest, WhatSticksOutOfTheTankIsCutOff) {
    const Ref<Material> sand =
        Written("Sand.shader", "@include lit\n"
                               "@clip tank\n"
                               "void Surface(Point p, inout Look look) { look.Glow = vec3(1.0); }\n"
                               "@pass Main cull off\n");
    const Ref<Mesh> floor = scenes::Floor(2);
    const Ref<RenderTexture> target = New<RenderTexture>(32, 32);
    // The turn by 90 degrees makes the view look along y, so that x and z of the floor spread over
    // the picture. A pixel on the diagonal has the same distance from the middle in both
    // directions.
    const Matrix4 fromAbove = Orthographic(-1, 1, -1, 1, -1, 1) * PoseMatrix({}, FromEuler({90, 0, 0}));
    const auto seen = [&] { // in the middle, in a corner of the tank, outside
        {
            const TargetScope scope(*target, fromAbove, Color(0, 0, 0, 1));
            DrawNow(*floor, 0, *sand, 0, Matrix4());
        }
        const Ref<Texture2D> drawn = ReadBack(*target, TextureFormat::Argb32);
        std::string found;
        // The centers of these pixels are 0.03, 0.41 and 0.78 away from the middle along each
        // axis. Any red counts as seen, since the sand glows white on a black ground.
        for (const int place : {16, 22, 28}) found += At(*drawn, place, place).r > 0 ? 'x' : '-';
        return found;
    };
    EXPECT_EQ(seen(), "xxx"); // no tank is known
    // The box reaches 0.5 to each side. It keeps the pixel at 0.41 and cuts off the one at 0.78.
    Globals::Set("_BorderMin", Vector4(-0.5f, -1, -0.5f, 0));
    Globals::Set("_BorderMaxNoTop", Vector4(0.5f, 9, 0.5f, 0));
    Globals::Set("_CylinderRadius", 0.5f);
    EXPECT_EQ(seen(), "xx-");
    // With the keyword, the radius counts instead of the box. The corner pixel is 0.41 away along
    // both axes, which makes 0.57 in a straight line and is more than 0.5, so it goes too.
    GlobalKeyword("ROUND_AQUARIUM").SetOn(true);
    EXPECT_EQ(seen(), "x--");
}

// The haze in habitats is computed for vertices, but a diver may be near the middle of a large triangle.
TEST_F(MaterialTest, LargeTrianglesAreNoMoreHazyThanSmallOnes) {
    GlobalKeyword("USE_UNDERWATER_LIGHTING").SetOn(true);
    Globals::Set("_UwFogStart", 100.0f);
    Globals::Set("_UwFogDistance", 600.0f);
    Globals::Set("_UwFogLevelColor", Color(0.2f, 0.6f, 0.8f, 1));
    Globals::Set("_UwFogBottomColor", Color(0.2f, 0.6f, 0.8f, 1));
    // The camera is about 82 units from the origin, nearer than the start of the haze at 100,
    // whereas the corners of the ground are hundreds of units away. Haze that is merely blended
    // between far corners would be much too thick here.
    scenes::Look({0, 80, -20}, {});
    const auto seen = [&](int cells) {
        // The ground is black, so the blue that is compared comes from the haze.
        SceneObject& ground = scenes::Put("Ground", scenes::Floor(1000, cells), scenes::Paint({0, 0, 0, 1}), {});
        world->Frame(0.02);
        const Color32 color = At(*Screen(), 60, 40);
        // The ground must be gone at once, or the next call would draw two of them in the same
        // place. It also makes the order of the two calls in the comparison irrelevant.
        DestroyNow(&ground);
        return color;
    };
    EXPECT_NEAR(seen(1).b, seen(50).b, 8);
}

// Objects that the haze hides would otherwise be dark silhouettes before the light shafts in the open water.
TEST_F(MaterialTest, LightShaftsGoOnBehindWhatTheHazeHides) {
    Globals::Set("_WaterLevel", 100.0f);
    Globals::Set("_UwFogDistance", 400.0f);
    const Ref<Material> shafts = New<Material>(Shader::Find("PictureShafts"));
    shafts->Set("_Ahead", Vector4(0, 0, 1, 0));
    shafts->Set("_Shafts", Vector4(0.03f, 0.95f, 1, 0));
    const Ref<RenderTexture> picture = New<RenderTexture>(8, 8), target = New<RenderTexture>(8, 8);
    // The alpha of the picture tells the shader how near things are. The scope inside draws
    // nothing: it is there to clear the picture to black with that alpha, and it ends before the
    // picture is read.
    const auto brightness = [&](float nearness) { // of the shafts before something; 0: open water
        { const TargetScope cleared(*picture, Matrix4(), Color(0, 0, 0, nearness)); }
        Blit(*picture, *target, shafts.Get());
        return At(*ReadBack(*target, TextureFormat::Argb32), 4, 4).r;
    };
    // At 0.4 the shafts are as bright as in open water, so the haze counts as hiding the object.
    // At 0.7 the object is near enough to cover part of them.
    EXPECT_EQ(brightness(0.4f), brightness(0));
    EXPECT_LT(brightness(0.7f), brightness(0));
}

TEST_F(MaterialTest, MoonlightThroughLeavesIsBlueAndDim) {
    // The color is an even grey, so a tint in the result comes from the light and not from the
    // leaf.
    const Ref<Material> leaf = Written("Leaf.shader", "@include lit\n"
                                                      "void Surface(Point p, inout Look look) {\n"
                                                      "  look.Color = vec4(0.3);\n"
                                                      "  look.Through = 1.0;\n"
                                                      "}\n");
    scenes::Look({0, -5, -1}, {});
    // The sun shines straight down and the camera is below the leaf, so what it sees by day and in
    // the first night picture has come through the leaf.
    scenes::Sun({90, 0, 0}, 1);
    scenes::Put("Leaf", scenes::Floor(9), leaf, {}).Transform().SetEuler({180, 0, 0}); // lit from behind
    const auto seen = [&] {
        world->Frame(0.02);
        return At(*Screen(), 60, 40);
    };
    EXPECT_GT(seen().g, seen().b);
    GlobalKeyword("NIGHT").SetOn(true);
    const Color32 behind = seen();
    EXPECT_LT(behind.g, behind.b);
    // Now the light shines upwards onto the side that the camera sees. It must be clearly brighter
    // than the light through the leaf, by more than 20 of 255, which is what makes the latter dim.
    world->FindFirst<Light>()->Transform().SetEuler({-90, 0, 0});
    EXPECT_GT(seen().b, behind.b + 20);
}

TEST_F(MaterialTest, CodeThatDoesNotCompileDrawsMagenta) {
    const Ref<Material> material =
        Written("Broken.shader", "@pass Main cull off\n@fragment\nvoid main() {\n  Result = nothing;\n}\n");
    const Ref<RenderTexture> target = New<RenderTexture>(4, 4);
    tests::RecordingLog log;
    // The log was opened after the material was made, so the message must come from this first
    // draw. The draw goes on with magenta instead of leaving the target as it was.
    Blit(*New<Texture2D>(1, 1), *target, material);
    EXPECT_TRUE(log.Has("Broken.shader:4")) << log.Lines().front().text;
    EXPECT_EQ(At(*ReadBack(*target, TextureFormat::Argb32), 1, 1), Color32(255, 0, 255));
}

TEST_F(MaterialTest, CopiedTreesShareMeshesAndMaterials) {
    const Ref<Mesh> mesh = scenes::Block({1, 1, 1});
    const Ref<Material> material = scenes::Paint(White);
    SceneObject& original = scenes::Put("Block", mesh, material, {});
    // The copy has its own renderer, but it refers to the same mesh and material. A change to
    // either is seen in both objects.
    const SceneObject& copy = Instantiate(original);
    EXPECT_EQ(copy.Get<MeshRenderer>()->Mesh(), mesh);
    EXPECT_EQ(copy.Get<MeshRenderer>()->FirstMaterial(), material);
}

} // namespace

} // namespace platform
