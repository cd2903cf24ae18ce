/*
 * Samples the shapes of a species' body, tail fin and extensions and returns bare corner points,
 * from which N_FishRagdoll makes its hull colliders and its outline against the glass. Points go
 * through the ModelFrame, which flips y, scales percent to cm and subtracts the offset. Thin parts
 * get corners on both sides of their plane, so that their hull has volume.
 */
#include "engine/fish/ragdoll/BodyHulls.h"

#include "engine/fish/body/FishConstructor.h"
#include "engine/species/FishData.h"

namespace Shoalcore::BodyHulls {

using namespace platform;

std::vector<Vector3> OfSpine(const FishConstructor& constructor, const ModelFrame& frame, const Piece& piece) {
    constexpr int HeightSteps = 4;
    std::vector<Vector3> corners;
    const auto cap = [&](float x, const Vector3& back, const Vector3& belly) {
        Vector3 point = frame.Point({x, 0, 0});
        if (piece.capsInMiddle) point.y = (back.y + belly.y) / 2;
        return point;
    };
    for (const float x : {piece.from, piece.to}) {
        const size_t first = corners.size();
        const bool flat = piece.tail && x == piece.to;
        for (int k = 0; k < HeightSteps; ++k) {
            const float t = static_cast<float>(k) / (HeightSteps - 1);
            Vector3 point = frame.Point(constructor.GetVertexDataXT(x, t).vertex);
            if (flat) point.z = 0;
            corners.push_back(point);
            // Mirrors only the two middle corners, so a ring has six and its last one is the
            // belly, which corners.back() below relies on.
            if (!flat && k > 0 && k < HeightSteps - 1) corners.push_back({point.x, point.y, -point.z});
        }
        const Vector3 back = corners[first], belly = corners.back();
        // With from = 10 and capOffset = 10, this point is at x = 0, the snout.
        if (x == piece.from) corners.push_back(cap(x - piece.capOffset, back, belly));
        if (x == piece.to && !flat) corners.push_back(cap(x + piece.endCapOffset, back, belly));
    }
    return corners;
}

// The first tail fin counts; without one, the first tail extension does.
std::vector<Vector3> OfTailFin(const FishData& species, const ModelFrame& frame) {
    const std::vector<FinData*> fins = species.GetFinDataWithType(static_cast<int>(FinType::TailFin));
    if (fins.empty()) {
        for (const BodyExtensionData& extension : species.extensionData)
            if (extension.type == BodyExtensionType::TailFinVert || extension.type == BodyExtensionType::TailFinHorz)
                return OfExtension(extension, frame);
        return {};
    }
    const Vector2 low = fins.front()->bezier.minPosition(), high = fins.front()->bezier.maxPosition();
    std::vector<Vector3> corners;
    for (const float side : {-0.1f, 0.1f})
        for (const Vector2 point : {species.bezierSide.lastPoint(), Vector2(high.x, low.y),
                                    species.bezierSide.firstPoint(), Vector2(high.x, high.y)})
            corners.push_back(frame.Point({point.x, point.y, side}));
    return corners;
}

// Takes the start, middle and end of both edges, 0.1 percent of the length to either side: 12
// corners.
std::vector<Vector3> OfExtension(const BodyExtensionData& extension, const ModelFrame& frame) {
    std::vector<Vector3> corners;
    for (const ExtrusionPath* edge : {&extension.leftPathBorder, &extension.rightPathBorder})
        for (const float t : {0.0f, 0.5f, 1.0f})
            for (const float side : {-0.1f, 0.1f})
                corners.push_back(frame.Point(edge->GetPointAtT(t, extension.constraint) + AxisZ * side));
    return corners;
}

} // namespace Shoalcore::BodyHulls
