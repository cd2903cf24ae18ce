#include "platform/ui/CanvasPainter.h"

#include "platform/drawing/Draw.h"
#include "platform/drawing/DrawingState.h"
#include "platform/drawing/Painter.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Graphic.h"
#include "platform/ui/Signal.h"
#include "platform/ui/UiState.h"

#include <algorithm>

namespace platform {

CanvasPainter::CanvasPainter(const Canvas& canvas) : canvas_(canvas) { mesh_.MarkDynamic(); }
CanvasPainter::~CanvasPainter() { Device::RemoveOverlay(*this); }

// Answers whether anything looks other than before.
bool CanvasPainter::FillMeshes() {
    bool changed = tree_.Refresh(canvas_);
    shown_.resize(tree_.Entries().size());
    const bool marked = contentVersion_ != UiState::ContentVersion();
    for (size_t i = 0; i < shown_.size(); ++i) {
        const CanvasTree::Entry& entry = tree_.Entries()[i];
        const uint32_t version = entry.Place->Version();
        if (std::exchange(shown_[i].Version, version) == version && !marked && !changed) continue;
        changed = true;
        Graphic& graphic = *entry.Item;
        if (!graphic.verticesDirty_ && graphic.filledSize_ == entry.Place->Size()) continue;
        graphic.verticesDirty_ = false;
        graphic.filledSize_ = entry.Place->Size();
        try {
            graphic.FillMesh(graphic.mesh_);
            graphic.finished_ = graphic.mesh_;
            for (Component* component : graphic.Owner().Components())
                if (MeshEffect* effect = As<MeshEffect>(*component); effect && effect->IsOn())
                    effect->Modify(graphic.finished_, entry.Place->LocalRect());
        } catch (...) {
            detail::ReportListener();
            graphic.finished_.Clear();
        }
    }
    // Filling may have marked more: that is for the next frame.
    contentVersion_ = UiState::ContentVersion();
    return changed;
}

void CanvasPainter::Add(const CanvasTree::Entry& entry) {
    const Graphic& graphic = *entry.Item;
    const UiMesh& from = graphic.finished_;
    const float alpha = tree_.Alpha(entry.Group) * graphic.RendererAlpha();
    const bool masks = entry.Kind != CanvasTree::Kinds::Plain;
    if (from.Triangles().empty() || (alpha <= 0 && !masks)) return;
    const bool clipped = graphic.Maskable();

    Batch batch;
    batch.Picture = graphic.MainTexture();
    batch.Look = graphic.OwnMaterial();
    batch.Shapes = clipped && entry.Clip >= 0 ? tree_.Clip(entry.Clip).Shapes : 0;
    batch.Step = entry.Kind == CanvasTree::Kinds::MaskBegin ? 1 : entry.Kind == CanvasTree::Kinds::MaskEnd ? -1 : 0;
    if (masks) {
        const Mask* mask = graphic.Owner().Get<Mask>();
        batch.Hidden = batch.Step < 0 || !mask || !mask->ShowGraphic();
    }
    const float plain = batch.Picture ? 0 : 1;
    if (batches_.empty() || !batches_.back().Fits(batch))
        batches_.push_back(std::move(batch));
    else if (!batches_.back().Picture)
        batches_.back().Picture = batch.Picture;

    const CanvasTree::Edges edges = clipped ? tree_.EdgesOf(entry.Clip) : CanvasTree::Edges();
    const Vector4 inside = edges.Clips ? Vector4(edges.Inside.x, edges.Inside.y, edges.Inside.x + edges.Inside.width,
                                                 edges.Inside.y + edges.Inside.height)
                                       : Vector4(-1e9f, -1e9f, 1e9f, 1e9f);
    const int first = static_cast<int>(positions_.size());
    const Matrix4& toScreen = entry.Place->ToWorld();
    for (const UiVertex& vertex : from.Vertices()) {
        positions_.push_back(toScreen.Point(vertex.Position));
        Color color = vertex.Tint;
        color.a *= alpha;
        colors_.push_back(color);
        uvs_.push_back({vertex.Uv.x, vertex.Uv.y, plain, 0});
        edges_.push_back(inside);
        softness_.push_back(edges.Soft);
    }
    std::vector<int>& triangles = batches_.back().Triangles;
    for (const int corner : from.Triangles()) triangles.push_back(first + corner);
}

void CanvasPainter::Build() {
    batches_.clear();
    positions_.clear();
    colors_.clear();
    uvs_.clear();
    edges_.clear();
    softness_.clear();
    for (const CanvasTree::Entry& entry : tree_.Entries()) Add(entry);
    if (positions_.size() > 65536) mesh_.SetIndices(IndexFormat::Bits32);
    mesh_.SetPositions(positions_);
    mesh_.SetColors(colors_);
    mesh_.SetUvs(0, std::span<const Vector4>(uvs_));
    mesh_.SetUvs(1, std::span<const Vector4>(edges_));
    mesh_.SetUvs(2, std::span<const Vector4>(softness_));
    mesh_.SetSubMeshCount(static_cast<int>(batches_.size()));
    for (size_t i = 0; i < batches_.size(); ++i) {
        mesh_.SetTriangles(batches_[i].Triangles, static_cast<int>(i));
        batches_[i].SubMesh = static_cast<int>(i);
    }
}

void CanvasPainter::Draw() {
    if (FillMeshes()) Build();
    Material& usual = DrawingState::Now().EngineMaterial("Ui");
    static const PropertyId backdrop("_Backdrop");
    for (const Batch& batch : batches_) {
        Stroke stroke;
        stroke.Shape = &mesh_;
        stroke.SubMesh = batch.SubMesh;
        Material* look = batch.Look ? batch.Look.Get() : &usual;
        stroke.Look = look;
        stroke.MainTexture = batch.Picture ? batch.Picture.Get() : nullptr;
        stroke.Flat = true;
        if (batch.Shapes > 0 || batch.Step != 0) stroke.StencilEqual = batch.Step < 0 ? batch.Shapes + 1 : batch.Shapes;
        stroke.StencilStep = batch.Step;
        stroke.Hidden = batch.Hidden;
        std::optional<TemporaryTexture> behind;
        if (look->Has(backdrop)) { // what has been drawn so far, softened
            const Vector2Int size = Device::Size();
            const TemporaryTexture sharp({.Width = std::max(size.x / 2, 1), .Height = std::max(size.y / 2, 1)});
            CopyScreen(*sharp);
            behind.emplace(sharp->Settings());
            Blur(*sharp, **behind, static_cast<float>(size.y) / 40);
            look->Set(backdrop, Ref<Texture>(&**behind));
        }
        Paint(stroke);
    }
}

} // namespace platform
