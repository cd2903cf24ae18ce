/*
 * Offers scenes to look at, each built by a function without parameters that fills the current
 * world with cameras and bodies. DrawingScenes returns the table that pairs these functions with a
 * name and a description. Variants stand side by side, in cells of the screen or in a grid in
 * space, so that a wrong one stands out against its neighbours. The builders only set things up,
 * while Water goes on to act in every frame.
 */
#include "platform/drawing/ComputeProgram.h"
#include "platform/drawing/Device.h"
#include "platform/drawing/Draw.h"
#include "platform/drawing/Pictures.h"
#include "platform/drawing/ReflectionProbe.h"
#include "platform/drawing/Renderer.h"
#include "platform/drawing/Surroundings.h"
#include "platform/scene/World.h"
#include "scenes/DrawingParts.h"
#include "scenes/Scenes.h"
#include "scenes/Shapes.h"

#include <cmath>
#include <functional>

namespace scenes {

using namespace platform;

namespace {

// An asymmetric body: red to the right, green up, blue ahead, and a yellow block on one side only.
SceneObject& Lopsided(Vector3 position) {
    SceneObject& body = Create("Lopsided");
    // Each bar is 4 long and centred 2 out, so all three start at the body's origin. The parts
    // hang below `body`, so moving or mirroring it takes them along.
    Put("x", Block({4, 0.6f, 0.6f}, {2, 0, 0}), Paint({1, 0.1f, 0.1f, 1}), {}, &body.Transform());
    Put("y", Block({0.6f, 4, 0.6f}, {0, 2, 0}), Paint({0.1f, 1, 0.1f, 1}), {}, &body.Transform());
    Put("z", Block({0.6f, 0.6f, 4}, {0, 0, 2}), Paint({0.2f, 0.3f, 1, 1}), {}, &body.Transform());
    Put("side", Block({1, 1, 1}, {3, 1, 0}), Paint({1, 1, 0, 1}), {}, &body.Transform());
    body.Transform().SetPosition(position);
    return body;
}

// A camera that draws one cell of a grid. Cells are counted from the upper left.
Camera& Tile(int index, int columns, int rows, Vector3 from, Vector3 at) {
    Camera& camera = Look(from, at);
    const float width = 1.0f / static_cast<float>(columns), height = 1.0f / static_cast<float>(rows);
    // Viewports count from below and cells from above. Cell 4 of 3 columns and 2 rows lies in
    // column 1 and row 1, so x = 1/3 and y = 1 - 2/2 = 0.
    camera.SetViewport({static_cast<float>(index % columns) * width,
                        1 - static_cast<float>(index / columns + 1) * height, width, height});
    // Cameras with a lower depth draw first, so a camera that fills a texture for a cell needs a
    // depth below 0.
    camera.SetDepth(static_cast<float>(index));
    return camera;
}

void Directions() {
    Sun();
    const Vector3 eye{3, 4, -11}, aim{1, 1, 0};
    for (int tile = 0; tile < 5; ++tile) {
        // The bodies stand 1000 apart, so that each cell shows its own and not its neighbour's.
        const Vector3 place{static_cast<float>(tile) * 1000, 0, 0};
        Camera& camera = Tile(tile, 3, 2, place + eye, place + aim);
        SceneObject& body = Lopsided(place);
        switch (tile) {
        case 1: { // the same body, drawn into a texture first
            Camera& other = Look(place + eye, place + aim, {0.3f, 0.2f, 0.3f, 1});
            other.SetTarget(New<RenderTexture>(160, 160, 24));
            // Comes before all cells, so the screen shows the picture of the same frame.
            other.SetDepth(-1);
            const Ref<Material> shown = Paint(White, "Unlit");
            shown->Set("_MainTex", Ref<Texture>(other.Target()));
            Put("Screen", Block({10, 10, 0.1f}), shown, place + Vector3(0, 200, 0));
            // The cell's camera turns away from the body and looks at the screen 200 above it.
            camera.Transform().SetPosition(place + Vector3(0, 200, -12));
            camera.Transform().LookAt(place + Vector3(0, 200, 0));
            break;
        }
        case 2: { // the body's reflection in a ball
            // Moves to the camera's side before the probe renders; in its old place the body would
            // sit inside the ball.
            body.Transform().SetPosition(place + Vector3(0, 0, -8));
            SceneObject& ball = Put("Ball", Ball(4), Paint(Color(0.1f, 0.1f, 0.1f, 1)), place);
            ball.Get<MeshRenderer>()->FirstMaterial()->Set("_Reflection", 1.0f);
            ReflectionProbe& probe = ball.Add<ReflectionProbe>([](ReflectionProbe& made) {
                made.SetBackground(Color(0.5f, 0.6f, 0.7f, 1));
                made.SetBoxSize({20, 20, 20});
            });
            // Layer 3 is the mask bit 8. The probe sees everything but the ball and the cell's
            // camera sees only the ball, so the body appears just as a reflection.
            ball.SetLayer(3);
            probe.SetCullingMask(~8u);
            probe.Render();
            camera.SetCullingMask(8);
            break;
        }
        case 3: { // the world mirrored at the plane x = place.x
            // Read from right to left: the plane moves to the origin, x is flipped, and the plane
            // moves back. In this cell place.x is 3000, so x = 3002 becomes 2998, where a bare
            // flip would give -3002.
            Matrix4 turn = Translation(place) * Scaling({-1, 1, 1}) * Translation(-place);
            camera.SetWorldToCamera(camera.WorldToCamera() * turn);
            break;
        }
        // Flips the body about its own origin, which should give the same outline as the mirrored
        // view in the cell before.
        case 4: body.Transform().SetLocalScale({-1, 1, 1}); break;
        default: break;
        }
    }
}

void Materials() {
    Sun();
    Look({0, 0, -17}, {});
    // Shows on materials that have no colour of their own, such as the one of "Global value".
    Globals::Set("_Color", Color(0.2f, 0.5f, 1, 1));
    const Ref<Mesh> ball = Ball(1.3f);
    // Five columns 3.4 apart and rows 3.2 apart: index 7 lands in the middle at (0, 0), index 14
    // at (6.8, -3.2).
    const auto place = [](int index) {
        return Vector3(static_cast<float>(index % 5) * 3.4f - 6.8f, 3.2f - static_cast<float>(index / 5) * 3.2f, 0);
    };
    // Unlike Paint it gives the material no colour, so that the global one can come through.
    const auto plain = [](const char* shader = "Lit") {
        const Ref<Material> material = New<Material>(Shader::Find(shader));
        material->SetPass("Always", false);
        return material;
    };

    Put("Own value", ball, Paint({1, 0.6f, 0.2f, 1}), place(0));
    Put("Global value", ball, plain(), place(1));
    const Ref<Material> selected = Paint({1, 0.6f, 0.2f, 1});
    selected->SetPass("Always", true);
    Put("Overlay", ball, selected, place(2));
    const Ref<Material> exchanged = Paint({1, 0.2f, 0.4f, 1});
    // The shader changes after the colour was set, so the picture tells whether the colour carries
    // over.
    exchanged->SetShader(Shader::Find("Unlit"));
    Put("Exchanged shader", ball, exchanged, place(3));
    const Ref<Material> dark = Paint({1, 0.6f, 0.2f, 1});
    dark->SetKeyword("RENDER_LIGHT_SHAFT_SOURCES", true);
    Put("Own keyword", ball, dark, place(4));

    // Blend modes, in front of white and black
    static constexpr std::pair<int, int> blends[] = {{1, 0}, {1, 1}, {2, 0}, {4, 1}, {5, 10}};
    for (int i = 0; i < 5; ++i) {
        const Vector3 at = place(5 + i);
        // The white block ends at the middle of the glass, so the glass lies half over white and
        // half over the background. The camera looks from z = -17, which puts the block at z = 1
        // behind it.
        Put("White", Block({1.4f, 2.8f, 0.1f}), Paint(White, "Unlit"), at + Vector3(-0.7f, 0, 1));
        const Ref<Material> glass = Paint({0.8f, 0.4f, 0.2f, 0.5f}, "Unlit");
        glass->Set("_SrcBlend", blends[i].first);
        glass->Set("_DstBlend", blends[i].second);
        // Blending needs the white block to be in the picture already, so the glass gets a late
        // queue.
        glass->SetQueue(3000);
        Put("Glass", Block({2, 2, 0.1f}), glass, at);
    }

    // Two materials on one mesh, then three translucent panes. Materials with a lower queue are drawn first.
    SceneObject& two = Put("Extra material", ball, Paint({0.3f, 0.7f, 0.3f, 1}), place(10));
    const Ref<Material> shine = Paint({0.5f, 0, 0, 1}, "Unlit");
    shine->Set("_SrcBlend", 1);
    shine->Set("_DstBlend", 1);
    shine->SetQueue(3000);
    // SetMaterials takes the whole list, so the first material is read back and passed along with
    // the new one.
    two.Get<MeshRenderer>()->SetMaterials({two.Get<MeshRenderer>()->FirstMaterial(), shine});
    const auto pane = [&](Color color, float depth, int queue) {
        const Ref<Material> material = Paint(color, "Unlit");
        material->Set("_SrcBlend", 5);
        material->Set("_DstBlend", 10);
        material->SetQueue(queue);
        // A larger depth moves the pane up, to the right and nearer to the camera.
        Put("Pane", Block({2, 2, 0.02f}), material, place(12) + Vector3(depth, depth, -depth));
    };
    // Red is nearest and blue farthest. Red and green share a queue and red is made first, so only
    // their distance can put green before red. Blue goes first by its queue.
    pane({1, 0, 0, 0.7f}, 0.4f, 3000);
    pane({0, 1, 0, 0.7f}, 0, 3000);
    pane({0, 0, 1, 0.7f}, -0.4f, 2900);
    Put("Default value", Ball(1), New<Material>(Shader::Find("Fault")), place(14));
}

void Skinning() {
    Sun();
    Look({0, 0, -26}, {});
    // 300 bones make 301 rings of 17 vertices. With its foot at -9 the tube of height 18 is
    // centred on the camera's axis.
    const TubeParts tube = Tube({-6, -9, 0}, 300);
    Mesh& baked = *New<Mesh>();
    tube.Skin->Bake(baked);
    SceneObject& copy = Put("Baked", &baked, Paint({0.4f, 0.8f, 1, 1}), {});
    // The baked vertices are relative to the renderer, so the copy takes over its pose and stands
    // 11 to the right, at x = 5. The two tubes should have the same shape.
    copy.Transform().SetPose(tube.Skin->Transform().Position() + Vector3(11, 0, 0), tube.Skin->Transform().Rotation());
}

void Lighting() { BuildLightingSheet(); }

// Default arguments don't carry over to a function pointer, so the call is wrapped for the table.
// With an empty note the components report nothing.
void Cameras() { BuildCameraParts(); }

void Textures() {
    Look({0, 0, -14}, {});
    // Quads that are drawn over each other, each as a sub-mesh of its own. Their texture coordinates have three
    // components.
    const Ref<Mesh> layers = New<Mesh>();
    std::vector<Vector3> positions;
    for (int i = 0; i < 3; ++i)
        for (const Vector2 corner : {Vector2(0, 0), Vector2(0, 1), Vector2(1, 1), Vector2(1, 0)}) {
            // The quads reach from 0 to 0.5, 0.1 to 0.7 and 0.2 to 0.9 in both directions, so each
            // later one overlaps those before it.
            const float low = 0.1f * static_cast<float>(i), size = 0.5f + 0.1f * static_cast<float>(i);
            positions.push_back({low + corner.x * size, low + corner.y * size, 0});
        }
    layers->SetPositions(positions);
    // The positions double as texture coordinates, and the span of Vector3 selects the form with
    // three components.
    layers->SetUvs(0, std::span<const Vector3>(positions));
    // The count is raised before triangles are given to sub-meshes 1 and 2.
    layers->SetSubMeshCount(3);
    std::vector<Ref<Material>> colors;
    for (int i = 0; i < 3; ++i) {
        // Each quad owns four vertices: sub-mesh 1 uses 4, 5, 6 and 4, 6, 7.
        layers->SetTriangles({i * 4, i * 4 + 1, i * 4 + 2, i * 4, i * 4 + 2, i * 4 + 3}, i);
        colors.push_back(Paint(FromHsv(static_cast<float>(i) / 3, 0.8f, 1, 0.75f), "Unlit"));
        colors.back()->Set("_SrcBlend", 5);
        colors.back()->Set("_DstBlend", 10);
    }
    const Ref<RenderTexture> drawn = New<RenderTexture>(TargetSettings{.Width = 128, .Height = 128, .Mips = true});
    // The materials stand in the order of the sub-meshes, one for each, and later quads blend over
    // earlier ones.
    DrawToTexture(*drawn, Color(0.1f, 0.1f, 0.1f, 1), *layers, colors);
    const Ref<RenderTexture> small = New<RenderTexture>(16, 16), soft = New<RenderTexture>(128, 128);
    Blit(*drawn, *small);
    // Keeps the 16 by 16 pixels visible as squares when they are stretched over the block.
    small->SetFilter(FilterMode::Point);
    Blur(*drawn, *soft, 12);
    const Ref<Texture2D> read = ReadBack(*drawn, TextureFormat::Rgb24);
    // The single pixel is only a placeholder until Take puts the decoded picture in its place.
    // Rgb24 carries no alpha, so the picture comes back opaque but should otherwise match the
    // first.
    const Ref<Texture2D> reopened = New<Texture2D>(1, 1);
    reopened->Take(*DecodePicture(read->EncodePng()));
    int place = 0;
    for (const Ref<Texture>& texture :
         {Ref<Texture>(drawn), Ref<Texture>(small), Ref<Texture>(soft), Ref<Texture>(reopened)}) {
        const Ref<Material> shown = Paint(White, "Unlit");
        shown->Set("_MainTex", texture);
        // Fills the corners from the upper left: drawn and shrunk above, blurred and reopened
        // below.
        const float x = place % 2 == 0 ? -3.2f : 3.2f, y = place / 2 == 0 ? 3.2f : -3.2f;
        Put("Picture", Block({6, 6, 0.1f}), shown, {x, y, 0});
        ++place;
    }
}

// Water on which drops fall and make waves.
class Water : public Component {
public:
    void OnCreated() override {
        // Without compute shaders `program_` stays null, which OnFrame takes as the sign to do
        // nothing.
        if (!Device::Abilities().Compute) return;
        program_ = ComputeProgram::Find("WaterRipples");
        for (Ref<RenderTexture>& height : heights_)
            height = New<RenderTexture>(
                TargetSettings{.Width = Size, .Height = Size, .Format = TargetFormat::R16F, .Writable = true});
        // Each kernel gets its own bindings. They are made once and never swapped here, so passing
        // the heights on from one texture to the next is left to the kernels.
        for (const char* kernel : {"Initialize", "AddWave", "Update", "Replace"}) {
            program_->SetTarget(program_->Kernel(kernel), "lastWaveTexture", *heights_[0]);
            program_->SetTarget(program_->Kernel(kernel), "currWaveTexture", *heights_[1]);
            program_->SetTarget(program_->Kernel(kernel), "nextWaveTexture", *heights_[2]);
        }
        // The heights are set up before the first drop is added to them.
        Run("Initialize");
        Owner().Get<MeshRenderer>()->FirstMaterial()->Set("_WaveHeightMap", Ref<Texture>(heights_[2]));
        Drop({0.2f, -0.1f}, -2);
    }
    void OnFrame() override {
        if (!program_) return;
        if (World::Now().Time().FrameNumber() % 120 == 0) Drop({-0.5f, 0.3f}, -2);
        // A fixed step instead of the real frame time makes the waves depend on the number of
        // frames and not on the speed of drawing.
        program_->Set("deltaTime", 0.06f);
        Run("Update");
        Run("Replace");
    }

private:
    static constexpr int Size = 96;

    void Run(const char* kernel) {
        const int number = program_->Kernel(kernel);
        const std::array<int, 3> group = program_->GroupSize(number);
        // Dispatch counts groups, not pixels: with groups of 8 by 8, 96 pixels take 12 each way.
        // The division rounds down, so a group size that doesn't divide 96 would leave a strip at
        // the edge untouched.
        program_->Dispatch(number, Size / group[0], Size / group[1], 1);
    }
    void Drop(Vector2 at, float push) {
        // The point and the count have to be set before the kernel runs, since a dispatch uses the
        // values of that moment.
        program_->Set("addPoints", std::vector{Vector4(at.x, at.y, push, 0)});
        program_->Set("addCount", 1);
        Run("AddWave");
    }

    Ref<ComputeProgram> program_;
    std::array<Ref<RenderTexture>, 3> heights_;
};

void Waves() {
    Sun({35, 60, 0});
    Look({0, 12, -20}, {0, -2, 0});
    const Ref<Material> water = Paint({0.3f, 0.7f, 0.9f, 1}, "Ripples");
    water->Set("_WaveSize", 1.5f);
    // Water is added last because its OnCreated looks up the renderer and material that Put made.
    Put("Water", Floor(24, 96), water, {}).Add<Water>();
}

} // namespace

std::span<const TestScene> DrawingScenes() {
    // Static, since the returned span only points at the table and doesn't keep it alive.
    static constexpr TestScene scenes[] = {
        {"Directions", "One body five times: as it is, in a target, in a reflecting ball, in a mirror, with scale -1",
         Directions},
        {"Materials", "Values, keywords and shaders; blend numbers; extra material and queues", Materials},
        {"Skinning", "A tube with 300 bones, and the same baked", Skinning},
        {"Lighting", "Each term of the lighting, off and on", Lighting},
        {"Cameras", "A mirror, a small picture enlarged, see-through bodies mixed without order", Cameras},
        {"Textures", "Layers drawn, shrunk, blurred, and read back through a PNG", Textures},
        {"Waves", "Rings around two drops", Waves, 40},
    };
    return scenes;
}

} // namespace scenes
