/*
 * Builds a fish body outside a full fish, on a single bone, and searches its mesh for gaps. The
 * constructor prepares the species and makes the mesh; OpenEdges then counts how many faces share
 * each edge and looks up the rims of the holes in that count.
 */
#include "Bodies.h"

#include "engine/fish/body/FishMeshBuilder.h"
#include "platform/content/Content.h"
#include "platform/scene/World.h"
#include "support/engine/OneBone.h"

#include <fmt/core.h>

#include <map>

namespace Shoalcore {

using namespace platform;

namespace {

// Returns its argument so that the preparation can happen inside the initializer list, before the
// constructor data and the configuration are derived from the species.
const FishData& Prepared(FishData& species) {
    species.PrepareAfterLoad();
    return species;
}

} // namespace

BuiltBody::BuiltBody(FishData& species, float sizeInCm)
    : constructor_(Prepared(species)),
      build_(species, constructor_, *World::Now().Content().Find<FishGeneratorConfig>("Default"), sizeInCm) {
    tests::OneBone bone(build_);
    mesh_ = FishMeshBuilder(species, constructor_, bone, build_).GetMesh(bone);
}

std::string BuiltBody::OpenEdges() {
    const platform::Mesh& mesh = *mesh_;
    // All vertices of the body's first column are at the snout: treat them as one.
    const auto vertex = [&](int idx) {
        return mesh.Positions()[static_cast<size_t>(idx)] == mesh.Positions()[0] ? 0 : idx;
    };
    std::map<std::pair<int, int>, int> faces;
    const std::span<const int> triangles = mesh.Triangles();
    for (size_t i = 0; i < triangles.size(); ++i) {
        // The third corner pairs with the first of its own triangle: indices 3, 4 and 5 give the
        // edges 3-4, 4-5 and 5-3.
        const int a = vertex(triangles[i]), b = vertex(triangles[i % 3 == 2 ? i - 2 : i + 1]);
        // Edges between two snout vertices have no length after merging and aren't counted.
        if (a != b) ++faces[std::minmax(a, b)];
    }
    std::string open;
    for (const auto& [name, part] : std::initializer_list<std::pair<const char*, BodyEnhancementData*>>{
             {"mouth", &Parts().mouth()}, {"gills", &Parts().gills()}, {"eye", &Parts().eye}}) {
        if (!part->seam()) continue;
        const std::vector<int>& hole = part->seam()->indices();
        for (size_t i = 0; i < hole.size(); ++i) {
            const int a = hole[i], b = hole[(i + 1) % hole.size()];
            const Vector3 p = mesh.Positions()[static_cast<size_t>(a)], q = mesh.Positions()[static_cast<size_t>(b)];
            if (p.z == 0 && q.z == 0) continue; // in the body's middle plane, where the other half continues
            const int count = faces[std::minmax(vertex(a), vertex(b))];
            // A closed edge has exactly two faces. More are accepted only at the snout, where
            // merging can make one edge out of several. An edge that no triangle uses counts as 0.
            if (count < 2 || (count > 2 && vertex(a) != 0 && vertex(b) != 0))
                open += fmt::format("{}: {} faces at {:.2f} {:.2f} {:.2f}; ", name, count, p.x, p.y, p.z);
        }
        if (hole.size() < 4) open += fmt::format("{}: {} vertices; ", name, hole.size());
    }
    return open;
}

} // namespace Shoalcore
