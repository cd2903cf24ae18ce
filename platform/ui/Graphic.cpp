#include "platform/ui/Graphic.h"

#include "platform/scene/SceneObject.h"
#include "platform/ui/LayoutPass.h"
#include "platform/ui/UiState.h"

#include <stdexcept>

namespace platform {

void UiMesh::AddQuad(Vector2 low, Vector2 high, Vector2 uvLow, Vector2 uvHigh, Color32 tint) {
    const int first = Add({Vector3(low), tint, uvLow});
    Add({Vector3(low.x, high.y, 0), tint, {uvLow.x, uvHigh.y}});
    Add({Vector3(high), tint, uvHigh});
    Add({Vector3(high.x, low.y, 0), tint, {uvHigh.x, uvLow.y}});
    AddTriangle(first, first + 1, first + 2);
    AddTriangle(first, first + 2, first + 3);
}

Graphic::~Graphic() = default;

RectTransform& Graphic::Place() const {
    RectTransform* rect = Owner().Get<RectTransform>();
    if (!rect) throw std::logic_error("\"" + Owner().Name() + "\" has a graphic but no rectangle");
    return *rect;
}

void Graphic::SetTint(Color tint) {
    if (tint == tint_) return;
    tint_ = tint;
    MarkVerticesDirty();
}

void Graphic::SetOwnMaterial(Ref<Material> material) {
    ownMaterial_ = material;
    UiState::ContentChanged();
}

void Graphic::SetMaskable(bool maskable) {
    if (std::exchange(maskable_, maskable) != maskable) UiState::ContentChanged();
}

void Graphic::SetRendererAlpha(float alpha) {
    if (std::exchange(rendererAlpha_, alpha) != alpha) UiState::ContentChanged();
}

void Graphic::MarkVerticesDirty() {
    verticesDirty_ = true;
    UiState::ContentChanged();
}

void Graphic::MarkMaterialDirty() { UiState::ContentChanged(); }

void Graphic::PreferredSizeChanged() { LayoutPass::Mark(Transform()); }

void Graphic::FillMesh(UiMesh& mesh) {
    mesh.Clear();
    const Rect rect = Place().LocalRect();
    mesh.AddQuad(rect.Min(), rect.Max(), {0, 0}, {1, 1}, tint_);
}

void Graphic::Switched(bool on) {
    if (on) verticesDirty_ = true;
    LayoutPass::Mark(Transform());
}

void Graphic::TreeChanged() { LayoutPass::Mark(Transform()); }

void MeshEffect::MarkDirty() {
    if (Graphic* graphic = IsOn() ? Owner().Get<Graphic>() : nullptr) graphic->MarkVerticesDirty();
}

void MeshEffect::Switched(bool on) {
    if (Graphic* graphic = Owner().Get<Graphic>()) graphic->MarkVerticesDirty();
}

namespace {

// For each of `moves`, adds a copy of the mesh, moved by that distance and in another colour. The copies are drawn
// before the original.
void AddBelow(UiMesh& mesh, Color tint, bool followAlpha, std::initializer_list<Vector2> moves) {
    const std::vector<UiVertex> vertices = mesh.Vertices();
    const std::vector<int> triangles = mesh.Triangles();
    mesh.Clear();
    for (const Vector2 move : moves) {
        const int first = mesh.Count();
        for (UiVertex vertex : vertices) {
            vertex.Position += Vector3(move);
            const float alpha = tint.a * (followAlpha ? static_cast<float>(vertex.Tint.a) / 255 : 1);
            vertex.Tint = tint.WithAlpha(alpha);
            mesh.Add(vertex);
        }
        for (const int corner : triangles) mesh.Triangles().push_back(first + corner);
    }
    const int first = mesh.Count();
    for (const UiVertex& vertex : vertices) mesh.Add(vertex);
    for (const int corner : triangles) mesh.Triangles().push_back(first + corner);
}

} // namespace

void DropShadow::Modify(UiMesh& mesh, const Rect&) { AddBelow(mesh, tint_, followAlpha_, {distance_}); }

void Outline::Modify(UiMesh& mesh, const Rect&) {
    const float w = width_, d = width_ * 0.7071f;
    AddBelow(mesh, tint_, true, {{w, 0}, {-w, 0}, {0, w}, {0, -w}, {d, d}, {-d, d}, {d, -d}, {-d, -d}});
}

void RectMask::SetSoftness(Vector2Int softness) {
    if (softness == softness_) return;
    softness_ = softness;
    UiState::ContentChanged();
}

void RectMask::Switched(bool on) { UiState::StructureChanged(); }

void Mask::SetShowGraphic(bool show) {
    if (std::exchange(showGraphic_, show) != show) UiState::ContentChanged();
}

void Mask::Switched(bool on) { UiState::StructureChanged(); }

} // namespace platform
