/*
 * Registers a check that looks for item records that would be too costly to draw or would build a
 * faulty wall. For carpets it tests the single meshes, then builds a sample and counts its
 * vertices. For rock walls it adds up the worst case of the noise layers. Findings are only
 * logged, and the records stay unchanged.
 */
#include "engine/items/ItemCheck.h"

#include "engine/items/records/Background3DData.h"
#include "engine/items/records/ScatteredData.h"
#include "engine/items/scattered/CarpetMesh.h"
#include "platform/base/Log.h"
#include "platform/content/Content.h"

#include <cmath>

using namespace platform;

namespace Shoalcore {
namespace {

// The messages below repeat both limits as text and have to change with them.
constexpr size_t MostPerMesh = 40; // vertices
constexpr float MostPerCm2 = 25;   // vertices, at medium size and density; a whole tank may have 250,000

void Complain(const Record& record, const std::string& fault) {
    Log(LogLevel::Error, ShortTypeNameOf(record) + "/" + record.Name + ": " + fault);
}

// Returns how many vertices a carpet has per cm², at medium size and density.
float CarpetWeight(const ScatteredData& kind) {
    constexpr int count = 100;
    const float size = (kind.minSize + kind.maxSize) / 2;
    std::vector<VertexNormalSizeAndSeed> roots;
    // The roots stand 50 apart and have different seeds, so the result is an average over 100
    // variants.
    for (int i = 0; i < count; ++i) roots.push_back({{50.0f * static_cast<float>(i), 0, 0}, AxisY, size, i * 7919});
    OpenWater around;
    const size_t vertices = BuildCarpet(kind, roots, around).Positions.size();
    // Vertices for each root times the mean density: 2,000 vertices are 20 for each root, and at a
    // density of 1.5 that makes 30, above the limit.
    return static_cast<float>(vertices) / count * (kind.MinDensityAtSize(size) + kind.MaxDensityAtSize(size)) / 2;
}

} // namespace

void AddItemCheck(Content& content) {
    content.AddCheck([&content] {
        for (const ScatteredData* kind : content.All<ScatteredData>()) {
            if (kind->hidden) continue; // only habitats grow it, large and far apart
            for (const Asset<Mesh>& mesh : kind->meshes)
                if (const Mesh* const shape = mesh.Get(); shape && shape->Positions().size() > MostPerMesh)
                    Complain(*kind, "a mesh has more than 40 vertices");
            if (CarpetWeight(*kind) > MostPerCm2) Complain(*kind, "takes more than 25 vertices on each cm²");
        }
        for (const Background3DData* wall : content.All<Background3DData>()) {
            float top = wall->baseTopOffset, bottom = wall->baseBottomOffset;
            for (const NoiseData& layer : wall->noiseData) {
                const bool back = layer.bothDirections;
                // Noise in both directions can always reach its full negative offset, other noise
                // only if its offset is negative. A base of 3 with layers of 2 in both directions
                // and -1.5 in one ends at -0.5 and is reported.
                top += back ? -std::fabs(layer.topOffset) : Min(layer.topOffset, 0.0f);
                bottom += back ? -std::fabs(layer.bottomOffset) : Min(layer.bottomOffset, 0.0f);
            }
            if (top <= 0 || bottom <= 0) Complain(*wall, "could reach behind its pane");
        }
    });
}

} // namespace Shoalcore
