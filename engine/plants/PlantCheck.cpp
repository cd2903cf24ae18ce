/*
 * Looks through all leaves, stems and plants in the content and logs an error for each rule that a
 * record breaks. The rules cover what growing needs, such as outlines with a length and lists that
 * aren't empty. Nothing is repaired or stopped: each check goes on after an error, so one run can
 * report several.
 */
#include "engine/plants/PlantCheck.h"

#include "engine/plants/LeafDefinition.h"
#include "engine/plants/PlantDefinition.h"
#include "engine/plants/StemDefinition.h"
#include "platform/base/Log.h"
#include "platform/content/Content.h"

#include <algorithm>

namespace QVPlantEditor {

using namespace platform;

namespace {

void Demand(bool fulfilled, const Record& record, const char* what) {
    if (!fulfilled) Log(LogLevel::Error, record.Name + ": " + what);
}

void CheckLeaf(const LeafDefinition& d) {
    for (const auto& [mesh, uv] : {std::pair{&d.pointsMeshUp, &d.pointsUvUp}, {&d.pointsMeshDown, &d.pointsUvDown}}) {
        // The size is tested first, as front() and back() need a point. Equal neighbours in x are
        // allowed, so 0, 0.5, 0.5, 1 passes, but 0, 0 fails because the leaf has no length.
        Demand(mesh->size() >= 2 && std::ranges::is_sorted(*mesh, {}, &Vector2::x) && mesh->front().x < mesh->back().x,
               d, "an outline must run from the tip to the base");
        Demand(mesh->size() == uv->size(), d, "each point of an outline needs its place in the picture");
    }
    Demand(d.leafType == LeafType::LeafWithStem || (d.vertexStepsPerCm > 0 && d.maxWidth > 0), d,
           "a blade needs vertexStepsPerCm and maxWidth");
}

void CheckStem(const StemDefinition& d) {
    Demand(!d.leafDefinitions.empty(), d, "a stem needs leafDefinitions");
    // For stems that are just a leaf, the leaf's type and the stem's type must both be grass-like
    // or both not. Null entries are skipped here.
    for (const LeafDefinition* leaf : d.leafDefinitions)
        if (leaf && d.stemType != StemType::Stem)
            Demand((leaf->leafType == LeafType::GrassLike) == (d.stemType == StemType::JustLeafGrassLike), d,
                   "its leaf is of another type");
    // The remaining rules concern stems that carry leaves.
    if (d.stemType != StemType::Stem) return;
    Demand(d.minBoneDistance > 0, d, "minBoneDistance must be above 0");
    Demand(!d.leafAngleOffsets.empty(), d, "leaves need leafAngleOffsets");
    // An empty list passes, as does a count of 0.
    Demand(std::ranges::all_of(d.possibleLeafCountPerGroup, [](int count) { return count >= 0; }), d,
           "possibleLeafCountPerGroup can't be negative");
    // With two rows, a blade is a triangle: only needles may become one.
    for (const LeafDefinition* leaf : d.leafDefinitions)
        Demand(!leaf || leaf->leafType == LeafType::LeafWithStem || leaf->pointsMeshUp.size() == 2 ||
                   leaf->leastRows > 2,
               d, "its leaf would lose its shape on short stems: leastRows must be above 2");
}

} // namespace

void AddPlantCheck(Content& content) {
    content.AddCheck([&content] {
        for (const LeafDefinition* leaf : content.All<LeafDefinition>()) CheckLeaf(*leaf);
        for (const StemDefinition* stem : content.All<StemDefinition>()) CheckStem(*stem);
        for (const PlantDefinition* plant : content.All<PlantDefinition>())
            Demand(!plant->stemDefinitions.empty(), *plant, "a plant needs stemDefinitions");
    });
}

} // namespace QVPlantEditor
