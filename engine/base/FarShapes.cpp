#include "engine/base/FarShapes.h"

#include "engine/base/EngineObjects.h"
#include "platform/base/Log.h"
#include "platform/drawing/Mesh.h"
#include "platform/scene/SceneObject.h"

#include <algorithm>
#include <new>
#include <set>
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
    const Ref<Mesh> made = New<Mesh>();
    if (used.size() > 65536) made->SetIndices(IndexFormat::Bits32);
    made->CopyVertices(mesh, used);
    if (!mesh.BoneWeights().empty())
        made->SetBounds(mesh.Bounds()); // bones can move the mesh further than its points reach
    made->SetSubMeshCount(static_cast<int>(own.size()));
    for (size_t part = 0; part < own.size(); ++part) made->SetTriangles(own[part], static_cast<int>(part));
    return made;
}

namespace {

using Parts = std::vector<std::vector<int>>; // triangles by sub-mesh

Parts PartsOf(const Mesh& mesh) {
    Parts parts;
    for (int part = 0; part < mesh.SubMeshCount(); ++part) {
        const std::span<const int> triangles = mesh.Triangles(part);
        parts.emplace_back(triangles.begin(), triangles.end());
    }
    return parts;
}

size_t CountCorners(const Parts& parts) {
    size_t corners = 0;
    for (const std::vector<int>& triangles : parts) corners += triangles.size();
    return corners;
}

std::vector<SimplerParts> Simplify(const std::vector<Vector3>& points, Parts parts, const FarShapeSettings& settings) {
    const auto isDrawn = [&](size_t part, float from) { return part == 0 || from < settings.BareFrom; };
    std::vector<std::vector<SimplerForm>> forms; // by sub-mesh
    std::set<float> distances;
    if (parts.size() > 1) distances.insert(settings.BareFrom);
    for (size_t part = 0; part < parts.size(); ++part) {
        forms.push_back(SimplerForms(points, parts[part], settings.Scale, settings.KeepsRim));
        for (const SimplerForm& form : forms[part])
            if (isDrawn(part, form.From)) distances.insert(form.From);
    }
    std::vector<SimplerParts> simpler;
    size_t before = CountCorners(parts);
    for (const float from : distances) {
        for (size_t part = 0; part < parts.size(); ++part) {
            const auto form = std::ranges::find(forms[part], from, &SimplerForm::From);
            if (form != forms[part].end()) parts[part] = form->Triangles;
            if (!isDrawn(part, from)) parts[part].clear();
        }
        // Each shape has its own vertices. Those of a sea fan's polyps, which get no simpler, would take most memory.
        const size_t count = CountCorners(parts);
        if (from != settings.BareFrom && static_cast<float>(count) > static_cast<float>(before) * MuchSaved) continue;
        before = count;
        simpler.push_back({parts, from});
    }
    return simpler;
}

// The work ends without forms if memory is short: then the mesh looks the same from everywhere.
BackgroundWork<std::vector<SimplerParts>> BeginForms(const Mesh& mesh, std::vector<Vector3> points,
                                                     const FarShapeSettings& settings) {
    return BackgroundWork<std::vector<SimplerParts>>([points = std::move(points), parts = PartsOf(mesh), settings] {
        try {
            return Simplify(points, parts, settings);
        } catch (const std::bad_alloc&) {
            Log(LogLevel::Warning, "Too little memory to simplify what is far away");
            return std::vector<SimplerParts>();
        }
    });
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
    shapes->simplifying_ = BeginForms(*mesh, std::move(points), settings);
    shapes->SetEnabled(true);
}

void FarShapes::OnFrame() {
    if (!simplifying_.Ended()) return;
    SetEnabled(false);
    forms_ = simplifying_.Take();
    if (!mesh_ || !renderer_ || renderer_->Drawn() != mesh_.Get()) return;
    std::vector<FarShape> shapes;
    for (SimplerParts& form : forms_) shapes.push_back({form.From, {}, [this, &form] { return Make(form); }});
    renderer_->SetFarShapes(std::move(shapes));
}

Ref<Mesh> FarShapes::Make(SimplerParts& form) {
    if (!mesh_ || form.Triangles.empty()) return {};
    try {
        made_.push_back(MakeOf(*mesh_, form.Triangles));
        made_.back()->LeaveToDevice();
        return made_.back();
    } catch (const std::bad_alloc&) {
        form.Triangles.clear(); // never tries this form again
        return {};
    }
}

void FarShapes::End() {
    simplifying_ = {};
    if (renderer_) renderer_->SetFarShapes({});
    forms_.clear();
    for (const Ref<Mesh>& mesh : std::exchange(made_, {})) Destroy(mesh.Get());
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
    made_.emplace();
    for (const SimplerParts& form : forms_.Take()) made_->push_back({form.From, MakeOf(*mesh_, form.Triangles)});
    return &*made_;
}

} // namespace Shoalcore
