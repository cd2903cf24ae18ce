#include "engine/base/FarShapes.h"

#include "engine/base/EngineObjects.h"
#include "platform/drawing/Mesh.h"
#include "platform/scene/SceneObject.h"

#include <algorithm>
#include <set>
#include <type_traits>
#include <utility>

using namespace platform;

namespace Shoalcore {
namespace {

constexpr size_t Worthwhile = 400; // triangles; a sub-mesh with fewer isn't simplified
constexpr float MuchSaved = 0.8f;  // largest share of the last form's triangles that a simpler form may have
constexpr float From[] = {40, 80, 110, 160, 320, 640}; // distances from which simpler forms are used
constexpr float LengthsAway = 250; // at this multiple of its length, something is hardly larger than a pixel

} // namespace

std::vector<SimplerForm> SimplerForms(std::span<const Vector3> points, std::span<const int> triangles, float scale,
                                      bool keepsRim) {
    std::vector<SimplerForm> forms;
    if (triangles.size() < 3 * Worthwhile) return forms;
    EdgeCollapse form(points, triangles, keepsRim);
    size_t before = form.Count();
    for (const float from : From) {
        form.Reduce(from / LengthsAway / scale);
        if (static_cast<float>(form.Count()) > static_cast<float>(before) * MuchSaved) continue;
        before = form.Count();
        forms.push_back({form.Triangles(), from});
    }
    return forms;
}

Ref<Mesh> MakeOf(const Mesh& mesh, std::span<const std::vector<int>> parts) {
    std::vector<int> places(mesh.Positions().size(), -1), used;
    std::vector<std::vector<int>> own(parts.begin(), parts.end());
    for (std::vector<int>& triangles : own)
        for (int& index : triangles) {
            int& place = places[static_cast<size_t>(index)];
            if (place < 0) {
                place = static_cast<int>(used.size());
                used.push_back(index);
            }
            index = place;
        }
    const auto pick = [&used](const auto& all) {
        std::vector<std::remove_cvref_t<decltype(all[0])>> some;
        if (all.empty()) return some;
        some.reserve(used.size());
        for (const int index : used) some.push_back(all[static_cast<size_t>(index)]);
        return some;
    };
    const Ref<Mesh> made = New<Mesh>();
    if (used.size() > 65536) made->SetIndices(IndexFormat::Bits32);
    made->SetPositions(pick(mesh.Positions()));
    made->SetNormals(pick(mesh.Normals()));
    made->SetTangents(pick(mesh.Tangents()));
    made->SetColors(pick(mesh.Colors()));
    for (int channel = 0; channel < Mesh::UvChannels; ++channel)
        if (const auto uvs = pick(mesh.Uvs(channel)); !uvs.empty())
            made->SetUvs(channel, std::span<const Vector4>(uvs));
    if (!mesh.BoneWeights().empty()) {
        made->SetBoneWeights(pick(mesh.BoneWeights()));
        made->SetBindPoses(mesh.BindPoses());
        made->SetBounds(mesh.Bounds()); // bones can move the mesh further than its points reach
    }
    made->SetSubMeshCount(static_cast<int>(own.size()));
    for (size_t part = 0; part < own.size(); ++part) made->SetTriangles(own[part], static_cast<int>(part));
    return made;
}

namespace {

PartForms FormsOf(const std::vector<Vector3>& points, const std::vector<std::vector<int>>& parts,
                  const FarShapeSettings& settings) {
    PartForms forms;
    for (const std::vector<int>& triangles : parts)
        forms.push_back(SimplerForms(points, triangles, settings.Scale, settings.KeepsRim));
    return forms;
}

std::vector<std::vector<int>> PartsOf(const Mesh& mesh) {
    std::vector<std::vector<int>> parts;
    for (int part = 0; part < mesh.SubMeshCount(); ++part) {
        const std::span<const int> triangles = mesh.Triangles(part);
        parts.emplace_back(triangles.begin(), triangles.end());
    }
    return parts;
}

BackgroundWork<PartForms> BeginForms(const Mesh& mesh, std::vector<Vector3> points, const FarShapeSettings& settings) {
    return BackgroundWork<PartForms>(
        [points = std::move(points), parts = PartsOf(mesh), settings] { return FormsOf(points, parts, settings); });
}

std::vector<FarShape> ShapesOf(const Mesh& mesh, const FarShapeSettings& settings, const PartForms& forms) {
    const auto isDrawn = [&](size_t part, float from) { return part == 0 || from < settings.BareFrom; };
    std::set<float> distances;
    if (forms.size() > 1) distances.insert(settings.BareFrom);
    for (size_t part = 0; part < forms.size(); ++part)
        for (const SimplerForm& form : forms[part])
            if (isDrawn(part, form.From)) distances.insert(form.From);
    std::vector<FarShape> shapes;
    std::vector<std::vector<int>> parts = PartsOf(mesh);
    const auto count = [&] {
        size_t corners = 0;
        for (const std::vector<int>& triangles : parts) corners += triangles.size();
        return static_cast<float>(corners);
    };
    float before = count();
    for (const float from : distances) {
        for (size_t part = 0; part < forms.size(); ++part) {
            const auto simpler = std::ranges::find(forms[part], from, &SimplerForm::From);
            if (simpler != forms[part].end()) parts[part] = simpler->Triangles;
            if (!isDrawn(part, from)) parts[part].clear();
        }
        // Each shape has its own vertices. Those of a sea fan's polyps, which get no simpler, would take most memory.
        if (from != settings.BareFrom && count() > before * MuchSaved) continue;
        before = count();
        shapes.push_back({from, MakeOf(mesh, parts)});
    }
    return shapes;
}

} // namespace

void FarShapes::Begin(Renderer& renderer, Ref<Mesh> mesh, FarShapeSettings settings) {
    FarShapes* shapes = renderer.Owner().Get<FarShapes>();
    if (!shapes) shapes = &renderer.Owner().Add<FarShapes>();
    shapes->End();
    shapes->renderer_ = &renderer;
    shapes->mesh_ = mesh;
    if (!mesh) return;
    std::vector<Vector3> points = std::exchange(settings.Points, {});
    if (points.empty()) points = mesh->Positions();
    shapes->forms_ = BeginForms(*mesh, std::move(points), settings);
    shapes->settings_ = std::move(settings);
    shapes->SetEnabled(true);
}

void FarShapes::OnFrame() {
    if (!forms_.Ended()) return;
    SetEnabled(false);
    const PartForms forms = forms_.Take();
    if (!mesh_ || !renderer_ || renderer_->Drawn() != mesh_.Get()) return;
    made_ = ShapesOf(*mesh_, settings_, forms);
    renderer_->SetFarShapes(made_);
}

void FarShapes::End() {
    forms_ = {};
    if (renderer_) renderer_->SetFarShapes({});
    for (const FarShape& shape : std::exchange(made_, {})) Destroy(shape.Shape.Get());
}

SharedFarShapes::SharedFarShapes(Ref<Mesh> mesh, FarShapeSettings settings)
    : mesh_(std::move(mesh)), settings_(std::move(settings)) {}

SharedFarShapes::~SharedFarShapes() {
    if (!made_) return;
    for (const FarShape& shape : *made_) DestroyEngineObject(shape.Shape);
}

const std::vector<FarShape>* SharedFarShapes::Made() {
    if (made_) return &*made_;
    if (!mesh_) return nullptr;
    if (!forms_.Begun())
        forms_ = BeginForms(*mesh_, settings_.Points.empty() ? mesh_->Positions() : settings_.Points, settings_);
    if (!forms_.Ended()) return nullptr;
    return &made_.emplace(ShapesOf(*mesh_, settings_, forms_.Take()));
}

} // namespace Shoalcore
