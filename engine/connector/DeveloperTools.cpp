/*
 * Draws marks over scene objects and saves screenshots as PNG files. MarkedObject::Refresh removes
 * the old drawing, asks the derived class for its Marks and builds them into one coloured mesh on
 * a child object, drawn_. The derived classes merely choose the marks, either from the meshes that
 * Meshes() finds or from a stored tank layout. Refresh creates a mesh and a material of its own,
 * and Clear must release them before the next drawing or at the end. ScreenshotTaker works
 * independently of the marks.
 */
#include "engine/connector/DeveloperTools.h"

#include "engine/base/EngineObjects.h"
#include "engine/connector/AquascapeMissions.h"
#include "engine/contract/game/ConnectorManagerBase.h"
#include "engine/contract/scene/Single.h"
#include "platform/base/WriteFile.h"
#include "platform/content/ComponentFields.h"
#include "platform/drawing/Camera.h"
#include "platform/drawing/Renderer.h"
#include "platform/host/Host.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/World.h"

#include <fmt/core.h>

#include <array>

namespace Shoalcore {

using namespace platform;

void MarkedObject::Refresh() {
    Clear();
    std::vector<Vector3> positions;
    std::vector<Color> colors;
    std::vector<int> triangles;
    for (const Mark& mark : Marks()) {
        // An octahedron around the line is visible from all sides.
        const Vector3 way = mark.To - mark.From;
        // A dot has no direction, and normalizing a vector of length 0 would fail, so it goes
        // unturned.
        const Quaternion turn = way.Length() > 1e-5f ? FromTo({0, 1, 0}, way.Normalized()) : Quaternion();
        const int first = static_cast<int>(positions.size());
        const Vector3 middle = (mark.From + mark.To) / 2;
        // The tips lie at the ends of a line: length 2 and width 0.01 give 1. For a dot the width
        // takes over, which makes all six corners equally distant from the middle.
        const float half = Max(way.Length() / 2, mark.Width);
        // The triangles below rely on this order: 0 is the upper tip, 1 to 4 run around the
        // middle, 5 is the lower tip.
        for (const Vector3 corner : {Vector3(0, half, 0),
                                     {mark.Width, 0, 0},
                                     {0, 0, mark.Width},
                                     {-mark.Width, 0, 0},
                                     {0, 0, -mark.Width},
                                     {0, -half, 0}}) {
            positions.push_back(middle + turn * corner);
            colors.push_back(mark.Ink);
        }
        for (int side = 1; side <= 4; ++side) {
            // Wraps around the ring: after 1, 2 and 3 come 2, 3 and 4, and after 4 comes 1.
            const int next = side % 4 + 1;
            // One triangle to the upper tip and one to the lower, in opposite order so that both
            // face outwards. Side 1 of the second mark, where first is 6, gives 6, 8, 7 and 11, 7,
            // 8.
            for (const int corner : {0, next, side, 5, side, next}) triangles.push_back(first + corner);
        }
    }
    // Without marks no child object is made, and drawn_ has nothing for Clear to remove.
    if (positions.empty()) return;
    const Ref<Mesh> mesh = New<Mesh>();
    // With six vertices per mark, 16-bit indices would run out after 10922 marks, which a detailed
    // mesh can exceed.
    mesh->SetIndices(IndexFormat::Bits32);
    mesh->SetPositions(std::move(positions));
    mesh->SetColors(std::move(colors));
    mesh->SetTriangles(triangles);
    // As a child, the drawing follows the object, and mark positions can stay in the local frame.
    // It takes over the layer so that cameras filtering by layer treat both alike.
    drawn_ = &Create("Marks", &Transform());
    drawn_->SetLayer(Owner().Layer());
    MeshRenderer& renderer = drawn_->Add<MeshRenderer>();
    renderer.SetMesh(mesh);
    renderer.SetMaterials({New<Material>(Shader::Find("Unlit"))});
}

void MarkedObject::Clear() {
    if (!drawn_) return;
    // Material and mesh are reached through drawn_, so the object itself has to go last.
    DestroyEngineObject(drawn_->Get<MeshRenderer>()->FirstMaterial());
    DestroyEngineObject(drawn_->Get<MeshRenderer>()->Mesh());
    DestroyEngineObject(drawn_);
}

void MarkedObject::OnDestroyed() { Clear(); }

std::vector<Mesh*> MarkedObject::Meshes() const {
    std::vector<Mesh*> meshes;
    // Leaves out the tool's own drawing, which would otherwise be marked in turn, and renderers
    // that have no mesh.
    for (Renderer* renderer : Owner().GetAllInChildren<Renderer>())
        if (&renderer->Owner() != drawn_.Get() && renderer->Drawn()) meshes.push_back(renderer->Drawn());
    return meshes;
}

std::vector<MarkedObject::Mark> NormalViewer::Marks() const {
    std::vector<Mark> marks;
    for (const Mesh* mesh : Meshes())
        for (size_t i = 0; i < mesh->Normals().size(); ++i) {
            // Normals and positions are parallel lists, so index i means the same vertex in both.
            const Vector3 from = mesh->Positions()[i];
            // The width follows the length: 0.2 gives 0.005.
            marks.push_back({from, from + mesh->Normals()[i] * length, length / 40, color});
        }
    return marks;
}

void NormalViewer::Describe(Fields<NormalViewer>& f) {
    f("length", &NormalViewer::length).AtLeast(0);
    f("color", &NormalViewer::color);
}

std::vector<MarkedObject::Mark> MeshVertexHighlite::Marks() const {
    std::vector<Mark> marks;
    // Equal ends make each mark a dot, with radius as its width.
    for (const Mesh* mesh : Meshes())
        for (const Vector3& vertex : mesh->Positions()) marks.push_back({vertex, vertex, radius});
    return marks;
}

void MeshVertexHighlite::Describe(Fields<MeshVertexHighlite>& f) {
    f("radius", &MeshVertexHighlite::radius).AtLeast(0);
}

std::vector<MarkedObject::Mark> MFBoundsPainter::Marks() const {
    std::vector<Mark> marks;
    for (const Mesh* mesh : Meshes()) {
        const Box box = mesh->Bounds();
        // Bits 1, 2 and 4 choose the upper side in x, y and z: corner 5 has the upper x, the lower
        // y and the upper z.
        const auto corner = [&](int bits) {
            return box.Center + box.Extents * Vector3(bits & 1 ? 1 : -1, bits & 2 ? 1 : -1, bits & 4 ? 1 : -1);
        };
        // Draws an edge only from the corner whose bit for that axis is clear. Corner 0 starts
        // three edges and corner 7 none, so the 12 edges of the box appear once each.
        for (int from = 0; from < 8; ++from)
            for (const int axis : {1, 2, 4})
                if (!(from & axis))
                    marks.push_back({corner(from), corner(from | axis), box.Extents.Length() / 200, {1, 0, 1, 1}});
    }
    return marks;
}

void MFBoundsPainter::Describe(Fields<MFBoundsPainter>&) {}

std::vector<MarkedObject::Mark> AquascapeHighliter::Marks() const {
    using Sample = AquariumComparatorDataSampleType;
    // The order decides the colour of a cell with several kinds, because the loop below stops at
    // the first match: coral together with rock is drawn as coral.
    static constexpr std::pair<Sample, Color> inks[] = {
        {Sample::Shell, {1, 0.9f, 0.7f, 1}},    {Sample::Coral, {1, 0.4f, 0.5f, 1}},
        {Sample::Plant, {0.2f, 0.8f, 0.2f, 1}}, {Sample::Wood, {0.6f, 0.35f, 0.15f, 1}},
        {Sample::Rock, {0.6f, 0.6f, 0.65f, 1}}, {Sample::Gravel, {0.9f, 0.8f, 0.5f, 1}}};
    const ConnectorManagerBase* connector = Single<ConnectorManagerBase>();
    const auto layout = connector
                            ? connector->DeserializeRectAquariumComparatorData(MissionManager::ReadFile(compareData))
                            : std::nullopt;
    std::vector<Mark> marks;
    // Without a connector or a readable layout nothing is marked.
    if (!layout) return marks;
    for (int x = 0; x < layout->counts[0]; ++x)
        for (int y = 0; y < layout->counts[1]; ++y)
            for (int z = 0; z < layout->counts[2]; ++z)
                for (const auto& [kind, ink] : inks) {
                    if (!HasAny(layout->At(x, y, z), kind)) continue;
                    const Vector3 cell(static_cast<float>(x) + 0.5f, static_cast<float>(y) + 0.5f,
                                       static_cast<float>(z) + 0.5f);
                    // The added half leads to the middle of the cell: with a lower bound of -10
                    // and a sample size of 2, x = 3 gives -10 + 3.5 * 2 = -3.
                    const Vector3 center = layout->aquariumBounds.Min() + cell * layout->sampleSize;
                    marks.push_back({center, center, 1.5f, ink});
                    break;
                }
    return marks;
}

void AquascapeHighliter::Describe(Fields<AquascapeHighliter>& f) { f("compareData", &AquascapeHighliter::compareData); }

// Renders the camera three times in a row within one call, once per format, so the scene doesn't
// move on between the pictures. Does nothing without a camera.
void ScreenshotTaker::TakeScreenshots() {
    static constexpr struct {
        const char* Name;
        int Width, Height;
    } formats[] = {{"iPhone", 2796, 1290}, {"iPad", 2752, 2064}, {"Android", 3840, 2160}};
    if (!camera) return;
    const std::filesystem::path into = folder.empty() ? Host::Now().Folder(SystemFolder::Pictures) : folder;
    std::filesystem::create_directories(into);
    // Shared by the pictures of one call, so that their file names belong together:
    // 1234_iPhone.png, 1234_iPad.png.
    const int shot = Clock::TickMs();
    const Ref<RenderTexture> former = camera->Target();
    for (const auto& format : formats) {
        const TemporaryTexture target({.Width = format.Width, .Height = format.Height, .DepthBits = 24});
        camera->SetTarget(&*target);
        camera->Render();
        // Put back right after rendering: target is released at the end of this pass, and the
        // camera must not keep pointing to it.
        camera->SetTarget(former);
        const Ref<Texture2D> picture =
            RenderTextureToRAM(*target, isTransparent ? TextureFormat::Argb32 : TextureFormat::Rgb24);
        const std::vector<uint8_t> png = picture->EncodePng();
        // The PNG bytes are a separate copy, so the picture can go before the file is written.
        DestroyEngineObject(picture);
        WriteFile(into / fmt::format("{}_{}.png", shot, format.Name), png);
    }
}

// The folder isn't among the fields, so it stays empty unless code sets it.
void ScreenshotTaker::Describe(Fields<ScreenshotTaker>& f) {
    f("camera", &ScreenshotTaker::camera).Optional();
    f("isTransparent", &ScreenshotTaker::isTransparent);
}

} // namespace Shoalcore
