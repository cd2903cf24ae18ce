/*
 * Fills the current world with objects and cameras that exercise skinning, lighting terms and
 * camera callbacks. Tube builds a straight mesh and leaves the bending to its bones.
 * BuildLightingSheet sets global shader values, renders a height map once, and gives each lighting
 * term two cameras whose Switched component changes global state around their own draw.
 * BuildCameraParts points three cameras at the same bodies and uses layers to decide which of them
 * sees the mirror or the translucent ones. Extra pictures are rendered by disabled cameras that
 * are run by hand.
 */
#include "scenes/DrawingParts.h"

#include "platform/drawing/Camera.h"
#include "platform/drawing/Draw.h"
#include "platform/drawing/Surroundings.h"
#include "scenes/Shapes.h"

#include <cmath>

namespace scenes {

using namespace platform;

// The tube is 18 high whatever the number of bones, which must be at least 1. Rings lie one step
// apart, and a bone starts at the height of the ring with its number, so weights, bind poses and
// the bone list must keep the same order.
TubeParts Tube(Vector3 foot, int bones) {
    constexpr int around = 16;
    const float step = 18.0f / static_cast<float>(bones);
    std::vector<Vector3> positions, bulge;
    std::vector<Vector2> uvs;
    std::vector<BoneWeight> weights;
    std::vector<Matrix4> bindPoses;
    std::vector<int> triangles;
    for (int ring = 0; ring <= bones; ++ring)
        for (int i = 0; i <= around; ++i) {
            // Each ring has 17 vertices: the last lies on the first but has u = 1 instead of 0, so
            // the texture closes without running backwards.
            const float turn = static_cast<float>(i) / around * 2 * Pi, up = static_cast<float>(ring) * step;
            const Vector3 out{std::cos(turn), 0, std::sin(turn)};
            positions.push_back(out * 1.2f + Vector3(0, up, 0));
            // The bulge pushes outward by 2 at height 9 and fades quickly: 2 above or below that
            // it is 2 * exp(-1), about 0.74.
            bulge.push_back(out * (2 * std::exp(-(up - 9) * (up - 9) / 4)));
            uvs.push_back({static_cast<float>(i) / around, up / 18});
            // Each ring hangs on its own bone and the next. At the upper end there is no next
            // bone, so both entries name the last one and the weights still add up to 1.
            const int lower = std::min(ring, bones - 1), upper = std::min(ring + 1, bones - 1);
            weights.push_back({{lower, upper, 0, 0}, {0.6f, 0.4f, 0, 0}});
            // Two triangles join each vertex to the ring above; for vertex 0 they are 0, 17, 18
            // and 0, 18, 1. The last ring and the seam vertex have no neighbour to join.
            if (ring == bones || i == around) continue;
            const int at = ring * (around + 1) + i, next = at + around + 1;
            for (const int corner : {at, next, next + 1, at, next + 1, at + 1}) triangles.push_back(corner);
        }
    // A bind pose undoes the place of its bone in the straight tube. The bones are bent further
    // down, and the difference between the two is what deforms the mesh.
    for (int bone = 0; bone < bones; ++bone) bindPoses.push_back(Translation({0, -static_cast<float>(bone) * step, 0}));

    const Ref<Mesh> mesh = New<Mesh>();
    mesh->SetPositions(std::move(positions));
    mesh->SetUvs(0, uvs);
    mesh->SetTriangles(triangles);
    // Normals need the positions and triangles, and tangents also need the texture coordinates, so
    // all of these are set before.
    mesh->RecalculateNormals();
    mesh->RecalculateTangents();
    mesh->SetBoneWeights(std::move(weights));
    mesh->SetBindPoses(std::move(bindPoses));
    mesh->SetBlendShapes({{"Bulge", {{1, std::move(bulge), {}, {}}}}});

    TubeParts tube{};
    SceneObject& root = Create("Tube");
    root.Transform().SetPosition(foot);
    Transform* parent = &root.Transform();
    std::vector<Ref<Transform>> references;
    for (int bone = 0; bone < bones; ++bone) {
        Transform& made = Create("Bone", parent).Transform();
        // The first bone stays at the foot, and each other one sits a step above its parent.
        if (bone > 0) made.SetLocalPosition({0, step, 0});
        // With more than one bone the angles follow a full cosine wave and add up to zero, so the
        // tube leans one way, then back, and ends upright. For 6 bones they are 30, 15, -15, -30,
        // -15 and 15 degrees. Dividing by the number of bones keeps the overall bend similar for
        // larger counts.
        made.SetLocalEuler({0, 0,
                            60 * std::cos(static_cast<float>(bone) / static_cast<float>(bones) * 2 * Pi) * 3 /
                                static_cast<float>(bones)});
        tube.Bones.push_back(&made);
        references.emplace_back(&made);
        parent = &made;
    }
    // The other bones all hang below the first, so this uneven scale reaches the whole tube
    // through rotated children.
    tube.Bones.front()->SetLocalScale({1.3f, 1, 0.6f});
    tube.Skin = &root.Add<SkinnedRenderer>();
    tube.Skin->SetMesh(mesh);
    tube.Skin->SetMaterials({Paint({1, 0.7f, 0.3f, 1})});
    tube.Skin->SetBones(std::move(references));
    // At 0.8 the bulge adds 1.6 to the radius of 1.2 at mid height.
    tube.Skin->SetBlendWeight(0, 0.8f);
    // The straight mesh tells nothing of the bend and the bulge, so the bounds are given by hand,
    // centred at half the height.
    tube.Skin->SetLocalBounds(Box{{0, 9, 0}, {12, 12, 12}});
    return tube;
}

namespace {

Ref<Texture2D> Pattern(int size, const std::function<Color(float, float)>& color) {
    const Ref<Texture2D> texture = New<Texture2D>(size, size);
    // Rows run from y = 0. The coordinates passed to `color` start at 0 and stop short of 1: with
    // 4 pixels they are 0, 0.25, 0.5 and 0.75.
    std::vector<Color32> pixels;
    for (int y = 0; y < size; ++y)
        for (int x = 0; x < size; ++x)
            pixels.emplace_back(color(static_cast<float>(x) / static_cast<float>(size),
                                      static_cast<float>(y) / static_cast<float>(size)));
    texture->SetPixels(pixels);
    texture->Upload();
    return texture;
}

struct Term {
    const char* Keyword; // null: the term needs only inputs
    // Called with either value before the draw and with false again after it, so what it sets for
    // false is the resting state.
    void (*Set)(bool on);
};

// The box that the global maps cover: x and z from -6 to 6, heights from 0 to 8. The height camera
// in BuildLightingSheet is set to the same box, so the two must change together.
constexpr Vector4 Low{-6, 0, -6, 0}, Size{12, 8, 12, 0};

// Each term of the lighting, with inputs that make it visible.
const Term Terms[] = {
    {nullptr,
     [](bool on) {
         Surroundings::Now().Fog = on;
         Surroundings::Now().FogStart = 8;
         Surroundings::Now().FogEnd = 30;
         Surroundings::Now().FogColor = {0.8f, 0.8f, 0.9f, 1};
     }},
    {"SPOTS",
     [](bool on) {
         Globals::Set("_SpotsUsed", on ? 2 : 0);
         Globals::Set("_MinLight", 0.2f);
         // Four slots are sent, of which the first two are filled, as many as `_SpotsUsed` says.
         Globals::Set("_SpotData", std::vector<Vector4>{{-2, 0, 1, 2}, {3, 1, 1, 1}, {}, {}});
         Globals::Set("_SpotDataColor", std::vector<Vector4>{{1, 0.9f, 0.6f, 1}, {0.5f, 0.7f, 1, 1}, {}, {}});
     }},
    {"USE_UNDERWATER_LIGHTING",
     [](bool) {
         Globals::Set("_UwRGBLightVisibiltyEnds", Vector4(30, 60, 90, 0));
         Globals::Set("_UwFogStart", 10.0f);
         Globals::Set("_UwFogDistance", 30.0f);
         Globals::Set("_UwFogTopColor", Color(0.2f, 0.6f, 0.7f, 1));
         Globals::Set("_UwFogBottomColor", Color(0, 0.1f, 0.3f, 1));
     }},
    {"CAUSTICS", [](bool) {}},
    {"CAUSTIC_OCEAN_OVERRIDE",
     [](bool on) {
         // This term switches the keyword of the caustics along with its own. When off, the border
         // size goes back to 12, the value BuildLightingSheet set.
         GlobalKeyword("CAUSTICS").SetOn(on);
         Globals::Set("_BorderSizeCaustic", on ? Vector4(4, 4, 0, 0) : Vector4(12, 12, 0, 0));
     }},
    {"SHADOW", [](bool) {}},
    {"SHADOW_VOLUME", [](bool) {}},
    {"USE_TERRAIN_SMOOTHING", [](bool) {}},
    {"NOREFLECTION", [](bool) {}},
    {"NIGHT", [](bool on) { Surroundings::Now().Ambient = on ? Color(0.2f, 0.2f, 0.5f, 1) : Color(1, 1, 1, 1); }},
    {"MIRROR", [](bool) {}},
    {"RENDER_LIGHT_SHAFT_SOURCES", [](bool) {}},
};

// Switches a term on or off while its camera draws, and restores everything afterwards.
class Switched : public Component, public CameraListener {
public:
    void OnBeforeRender(Camera&) override {
        // The snapshot comes first, so that it holds the state from before this camera changed
        // anything.
        keep_.emplace();
        if (Shown->Keyword) GlobalKeyword(Shown->Keyword).SetOn(On);
        Shown->Set(On);
    }
    void OnAfterRender(Camera&) override {
        // Runs while the snapshot is still held, so that the values restored last win over
        // whatever it writes.
        Shown->Set(false);
        keep_.reset();
    }

    // Must be set before the camera first draws, since both callbacks use it unchecked.
    const Term* Shown = nullptr;
    bool On = false;

private:
    std::optional<KeepSurroundings> keep_;
};

} // namespace

// The bodies are placed first, since the height map is drawn just once and shows only what stands
// there at that moment.
void BuildLightingSheet() {
    Sun({40, 40, 0});
    const Ref<Texture2D> bumps = Pattern(64, [](float x, float y) {
        // Red and green swing between 0.2 and 0.8 around 0.5, so the bumps lean to both sides.
        return Color(0.5f + 0.3f * std::sin(x * 40), 0.5f + 0.3f * std::sin(y * 40), 0.9f, 1);
    });
    const auto bumpy = [&](Color color) {
        const Ref<Material> material = Paint(color);
        material->Set("_BumpMap", Ref<Texture>(bumps));
        return material;
    };
    Put("Gravel", Floor(12, 4), Paint({0.8f, 0.7f, 0.5f, 1}), {});
    const Ref<Material> shiny = bumpy({0.9f, 0.4f, 0.3f, 1});
    shiny->Set("_Reflection", 0.5f);
    Put("Ball", Ball(1.8f), shiny, {-2, 2.5f, 0});
    Put("Stone", Block({2.5f, 3, 2.5f}), bumpy({0.5f, 0.6f, 0.7f, 1}), {3, 0.8f, 1});

    Globals::Set("_Caustic", Ref<Texture>(Pattern(128, [](float x, float y) {
                     // Bright lines appear where the wave crosses zero: there the light is 0.8,
                     // and at a wave of 0.5 it is down to about 0.015.
                     const float wave =
                         std::sin(x * 25 + 2 * std::sin(y * 19)) * std::sin(y * 25 + 2 * std::sin(x * 19));
                     const float light = std::exp(-8 * std::abs(wave)) * 0.8f;
                     return Color(light, light, light, 1);
                 })));
    Globals::Set("_BorderMinCaustic", Vector4(Low.x, Low.z, 0, 0));
    Globals::Set("_BorderSizeCaustic", Vector4(Size.x, Size.z, 0, 0));
    Globals::Set("_WaterLevel", 8.0f);
    Globals::Set("_BorderMin", Low);
    Globals::Set("_BorderMax", Vector4(6, 8, 6, 0));

    // Draws the height of everything from above, which the shadows need.
    SceneObject& above = Create("Above");
    // Looks straight down from a height of 8. A half height of 6 on a square target spans 12 by
    // 12, and the far plane at 8 reaches the ground, which is the box of `Low` and `Size`.
    above.Transform().SetPose({0, 8, 0}, FromEuler(90, 0, 0));
    // Disabled, so that it stays out of the regular drawing and runs only through the Render call
    // below.
    Camera& height = above.Add<Camera>([](Camera& made) { made.SetEnabled(false); });
    height.SetOrthographic(true);
    height.SetHalfHeight(6);
    height.SetNear(0.001f);
    height.SetFar(8);
    height.SetClear(ClearMode::Color);
    height.SetPassName("ShadowHeight");
    height.SetTarget(New<RenderTexture>(256, 256, 16, TargetFormat::Depth));
    height.Render();
    Globals::Set("_ShadowHeight", Ref<Texture>(height.Target()));
    Globals::Set("_BorderMinShadow", Low);
    Globals::Set("_BorderSizeShadow", Size);
    Globals::Set("_ShadowPower", 0.6f);
    Globals::Set("_SmoothShadowOffset", 0.2f);

    Globals::Set("_TerrainBlurColor",
                 Ref<Texture>(Pattern(4, [](float, float) { return Color(0.8f, 0.7f, 0.5f, 1); })));
    Globals::Set("_TerrainBlurNormal", Ref<Texture>(Pattern(4, [](float, float) { return Color(0.5f, 1, 0.5f, 1); })));
    Globals::Set("_TerrainBlurHeight", Ref<Texture>(Pattern(4, [](float, float) { return White; })));
    Globals::Set("_TerrainMin", Low);
    Globals::Set("_TerrainRange", Size);
    Globals::Set("_TerrainSmoothHeightInUv", 0.2f);

    // Each term takes two cells, off and then on, in 6 columns and 4 rows from the upper left.
    // Tile 7 lies at x = 1/6 and y = 1 - 2/4. The twelve terms fill all 24 cells, so another term
    // needs another row.
    int tile = 0;
    for (const Term& term : Terms)
        for (const bool on : {false, true}) {
            Camera& camera = Look({0, 6, -12}, {0, 1, 0});
            camera.SetViewport(
                {static_cast<float>(tile % 6) / 6, 1 - static_cast<float>(tile / 6 + 1) / 4, 1.0f / 6, 1.0f / 4});
            Switched& shown = camera.Owner().Add<Switched>();
            shown.Shown = &term;
            shown.On = on;
            ++tile;
        }
}

namespace {

// A mirror. Draws its reflection whenever a camera is about to draw the surface.
class Mirror : public Component, public RendererListener {
public:
    // Needs a renderer with a material on the same object. The reflection camera sees layer 0
    // only, which leaves out the mirror itself and the translucent bodies.
    void OnCreated() override {
        SceneObject& object = Create("Reflection");
        reflection_ = &object.Add<Camera>([](Camera& made) { made.SetEnabled(false); });
        reflection_->SetTarget(New<RenderTexture>(256, 256, 24));
        reflection_->SetCullingMask(1);
        Owner().Get<MeshRenderer>()->FirstMaterial()->Set("_MainTex", Ref<Texture>(reflection_->Target()));
    }
    void OnBecameVisible() override {
        if (Note) Note("mirror appears");
    }
    void OnWillDraw(Camera& camera) override {
        // The reflection's own camera must not start another reflection.
        if (&camera == reflection_) return;
        if (Note) Note("mirror is drawn by " + camera.Owner().Name());
        const Vector3 normal = -Transform().Forward(), place = Transform().Position();
        Matrix4 turn;
        // The plane is Dot(n, p) + d = 0. For a mirror at z = 3 that faces -z, d is 3 and the
        // matrix turns z into 6 - z: the mirror stays put and a ball at -1 appears at 7.
        const float n[3] = {normal.x, normal.y, normal.z}, d = -Dot(normal, place);
        for (int row = 0; row < 3; ++row) {
            for (int column = 0; column < 3; ++column) turn.At(row, column) -= 2 * n[row] * n[column];
            turn.At(row, 3) = -2 * d * n[row];
        }
        // Mirrors the world before the camera's own view applies. The plane below is taken through
        // this new view, so the view has to be set first.
        reflection_->SetWorldToCamera(camera.WorldToCamera() * turn);
        const Vector3 at = reflection_->WorldToCamera().Point(place),
                      out = reflection_->WorldToCamera().Direction(normal);
        // ObliqueProjection builds on the current projection, so each draw starts again from the
        // camera's plain one. The near plane then moves onto the mirror; otherwise things behind
        // it would show up in the reflection.
        reflection_->SetProjection(camera.Projection());
        reflection_->SetProjection(reflection_->ObliqueProjection({out.x, out.y, out.z, -Dot(out, at)}));
        reflection_->SetClear(ClearMode::Color);
        reflection_->SetBackground({0.4f, 0.4f, 0.5f, 1});
        reflection_->Render();
    }

    Notes Note;

private:
    Camera* reflection_ = nullptr;
};

// Draws at a quarter of the width and height, and enlarges the picture.
class Enlarger : public Component, public CameraListener, public ImageEffect {
public:
    void OnBeforeCull(Camera& camera) override {
        // The viewport is remembered before it shrinks. The middle camera goes from 1/3 by 1 to
        // 1/12 by 1/4 of the screen.
        full_ = camera.Viewport();
        camera.SetViewport({full_.x, full_.y, full_.width / 4, full_.height / 4});
        if (Note) Note("cull by " + camera.Owner().Name());
    }
    void OnBeforeRender(Camera& camera) override {
        if (Note) Note("render by " + camera.Owner().Name());
    }
    void OnAfterRender(Camera& camera) override {
        if (Note) Note("rendered by " + camera.Owner().Name());
    }
    void OnImage(Camera& camera, RenderTexture& source, RenderTexture& destination) override {
        if (Note)
            Note("effect of " + camera.Owner().Name() + (destination.Width() > source.Width() ? " enlarges" : ""));
        // Has to be put back here: otherwise the enlarged picture would land in the small area,
        // and the next frame would take a quarter of the quarter.
        camera.SetViewport(full_);
        source.SetFilter(FilterMode::Point);
        Blit(source, destination);
    }

    Notes Note;

private:
    Rect full_;
};

// Blends translucent bodies so that the order in which they are drawn doesn't matter. Opaque bodies hide them.
class Mixer : public Component, public ImageEffect {
public:
    void OnImage(Camera& camera, RenderTexture& source, RenderTexture& destination) override {
        if (Note) Note("mix of " + camera.Owner().Name());
        // The targets have the size of the source because they are drawn against its depth, and
        // use half floats since sums can exceed 1.
        const TargetSettings sums{.Width = source.Width(), .Height = source.Height(), .Format = TargetFormat::Rgba16F};
        const TemporaryTexture sum(sums), cover(sums);
        // The clear values stand for a picture without translucent bodies: nothing summed yet, and
        // the background fully visible.
        Pass(camera, source, *sum, "TransparentSum", {0, 0, 0, 0});
        Pass(camera, source, *cover, "TransparentCoverage", {1, 1, 1, 1});
        const Ref<Material> mix = New<Material>(Shader::Find("MixTransparent"));
        mix->Set("_AccumTex", Ref<Texture>(&*sum));
        mix->Set("_RevealageTex", Ref<Texture>(&*cover));
        Blit(source, destination, mix);
        // A new material is made for each image, so it has to go at once or they would pile up
        // frame by frame.
        DestroyNow(mix);
    }

    Notes Note;

private:
    static void Pass(Camera& camera, RenderTexture& source, RenderTexture& target, const char* pass, Color clear) {
        SceneObject& object = Create("Mixed");
        Camera& mixed = object.Add<Camera>([](Camera& made) { made.SetEnabled(false); });
        // Comes first, since the lines after it replace part of what it copies, such as the
        // viewport, the layers and the targets.
        mixed.CopyFrom(camera);
        mixed.SetViewport({0, 0, 1, 1});
        // Mask 2 selects layer 1, where BuildCameraParts puts the translucent bodies.
        mixed.SetCullingMask(2);
        mixed.SetTarget(&target);
        mixed.SetDepthTarget(&source);
        // The borrowed depth still holds the opaque bodies that must hide the translucent ones, so
        // the camera may clear nothing. The colour is cleared separately by the scope below.
        mixed.SetClear(ClearMode::Nothing);
        { TargetScope scope(target, Matrix4(), clear); }
        mixed.SetPassName(pass);
        mixed.Render();
        DestroyNow(&object);
    }
};

} // namespace

// Each component gets its own copy of `note`, so whatever the callback refers to must live as long
// as the scene.
void BuildCameraParts(Notes note) {
    Sun({30, -30, 0});
    const auto tile = [](const char* name, float x, uint32_t mask) -> Camera& {
        Camera& camera = Look({2, 4, -14}, {0, 1, 0});
        camera.Owner().SetName(name);
        camera.SetViewport({x, 0, 1.0f / 3, 1});
        camera.SetCullingMask(mask);
        return camera;
    };
    Put("Ground", Floor(14), Paint({0.6f, 0.6f, 0.5f, 1}), {0, -1.5f, 0});
    Put("Ball", Ball(1.5f), Paint({1, 0.4f, 0.2f, 1}), {-1.5f, 0, -1});
    Put("Block", Block({1, 3, 1}), Paint({0.3f, 0.6f, 1, 1}), {2, 0, -2});

    SceneObject& mirror = Put("Mirror", Block({7, 6, 0.1f}), Paint(White, "Mirror"), {0, 1.5f, 3});
    mirror.SetLayer(2);
    mirror.Add<Mirror>([&](Mirror& made) { made.Note = note; });
    // The mask 1 | 4 shows layers 0 and 2. Only this one of the three cameras sees the mirror, so
    // only it sets off a reflection.
    tile("left", 0, 1 | 4);

    tile("middle", 1.0f / 3, 1).Owner().Add<Enlarger>([&](Enlarger& made) { made.Note = note; });

    for (int i = 0; i < 3; ++i) {
        const Ref<Material> jelly = Paint(FromHsv(static_cast<float>(i) / 3, 0.7f, 1, 0.5f));
        SceneObject& body = Put("Jelly", Ball(1.6f), jelly,
                                {static_cast<float>(i) * 1.3f - 1, 2, static_cast<float>(i % 2) * 1.5f - 1});
        // None of the three cameras has layer 1 in its mask; the bodies reach the picture through
        // the passes of Mixer.
        body.SetLayer(1);
    }
    tile("right", 2.0f / 3, 1).Owner().Add<Mixer>([&](Mixer& made) { made.Note = note; });
}

} // namespace scenes
