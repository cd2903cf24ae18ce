/*
 * Chooses the parent for each group of fins and moves copies of its fins and extensions onto the
 * hybrid's body. MergeFinsAndExtensions handles the tail, the upper fins, the lower fins and then
 * the hammerhead. Soft fins are fitted by AddSoftFin and extruded parts by AddExtension, which
 * picks a placement by type. Each part that is kept also records its parent and texture in a
 * parallel list. The outline, mouth and gills of the result must be ready before.
 */
#include "engine/fish/body/FishConstructor.h"
#include "engine/maths/ShcHelper.h"
#include "engine/species/crossbreeding/MergeSteps.h"
#include "platform/base/Log.h"

#include <algorithm>

// Fins are never blended. The tail, the upper fins and the lower fins each come from one parent and are fitted to the
// new body.
namespace Shoalcore {
namespace {

using platform::Vector2, platform::Vector3;

// Returns the x behind which the jaws don't move the body.
float MouthEnd(const FishData& species) {
    // A species has either a top mouth or a side mouth, so without the first the second must
    // exist. The ranges of both jaws count, and the result is never negative.
    if (const auto& mouth = species.mouthTopData)
        return platform::Max(0.0f, platform::Max(mouth->bezierLowerMouthAnimation.maxPosition().x,
                                                 mouth->bezierUpperMouthAnimation.maxPosition().x));
    const BodyMouthData& mouth = *species.mouthData;
    return platform::Max(0.0f, platform::Max(mouth.lineLowerMouthAnimation.maxPosition().x,
                                             mouth.lineUpperMouthAnimation.maxPosition().x));
}

float GillEnd(const FishData& species) {
    // Without gill curves on the side, the end of the skull takes their place.
    if (species.useGillTopData || species.gillData->gillBeziers.empty()) return species.skullEndX;
    return species.gillData->gillBeziers.back().bezier.maxPosition().x;
}

Vector2 Nearest(const std::vector<Vector2>& points, Vector2 to) {
    // Without candidates the point itself is returned, so PlaceOnMiddle can go on if its line
    // misses an outline.
    if (points.empty()) return to;
    return *std::min_element(points.begin(), points.end(), [to](Vector2 a, Vector2 b) {
        return platform::SqrDistance(a, to) < platform::SqrDistance(b, to);
    });
}

// Moves the fin's roots onto the new outline, behind the mouth. Returns false if there is no room.
bool PlaceRoots(MergeContext& merge, const FishData& parent, FinData& fin) {
    // A root keeps its parameter along the outline, not its x: a root at t = 0.7 on the parent
    // starts at t = 0.7 on the hybrid.
    const Bezier &from = parent.bezierSide, &onto = merge.result.bezierSide;
    float first = from.GetClosestTOnBezier(fin.bezier.firstPoint());
    float last = from.GetClosestTOnBezier(fin.bezier.lastPoint());
    // The outline runs from the tail along the belly to the snout and back along the upper side.
    // Larger t therefore leads backwards for a back fin and smaller t for the fins below.
    const float step = fin.finType == FinType::BackFin ? 0.025f : -0.025f;
    const float mouthEnd = MouthEnd(merge.result);
    Vector2 front = onto.GetBezierPointAtPosition(first);
    // Shifts both roots by the same step, which keeps their distance in t, until the front one is
    // no longer before the end of the mouth. Running off either end of the outline means that the
    // fin doesn't fit.
    while (front.x < mouthEnd) {
        first += step;
        last += step;
        if (first < 0 || first > 1 || last < 0 || last > 1) return false;
        front = onto.GetBezierPointAtPosition(first);
    }
    const Vector2 rear = onto.GetBezierPointAtPosition(last);

    std::vector<Vector2> points = fin.bezier.points();
    const size_t count = points.size();
    // Two points at each end move with their root, which keeps the direction in which the fin
    // leaves the body. Any points between them move by the mean of both shifts: for shifts of 2
    // and 4 along x, that is 3.
    if (count < 4) return false;
    const Vector2 moveFront = front - points.front(), moveRear = rear - points.back();
    for (size_t i = 0; i < count; ++i) {
        if (i < 2)
            points[i] += moveFront;
        else if (i + 2 >= count)
            points[i] += moveRear;
        else
            points[i] += (moveFront + moveRear) * 0.5f;
    }
    fin.bezier.SetPoints(points);
    if (fin.finType == FinType::TailFin) return true;

    // If the new body covers parts of the fin's edge, moves the curve's inner points outwards by four times the mean
    // depth of these parts.
    constexpr float push = 4;
    Vector2 sum;
    int swallowed = 0;
    // Samples seven places between the roots, from 1/8 to 7/8 of the way.
    for (int k = 1; k < 8; ++k) {
        const float t = platform::LerpUnclamped(first, last, static_cast<float>(k) / 8);
        // The direction is stretched to 100 so that the line reaches far beyond the body. On the
        // upper side, where the outline runs towards the tail, (100, 0) gives out = (0, -100),
        // which points up since y points down.
        const Vector2 way = onto.GetBezierDerivatePointAtPosition(t).Normalized() * 100;
        const Vector2 root = onto.GetBezierPointAtPosition(t), out{way.y, -way.x};
        // If the fin's edge lies outside the body here, this place isn't covered. If it lies on
        // neither side, the place doesn't count either.
        if (!fin.bezier.GetIntersectionWithLine(root, root + out).empty()) continue;
        const std::vector<Vector2> inside = fin.bezier.GetIntersectionWithLine(root, root - out);
        if (inside.empty()) continue;
        // Points from the covered edge outwards to the body's surface, so the sum can be added to
        // the points directly.
        sum += root - inside.front();
        ++swallowed;
    }
    if (swallowed > 0) {
        // The first and last point stay on the outline. Two covered places with depths of 1 and 3
        // in the same direction give a mean of 2, so the inner points move by 8.
        for (size_t i = 1; i + 1 < count; ++i) points[i] += sum * (push / static_cast<float>(swallowed));
        fin.bezier.SetPoints(std::move(points));
    }
    return true;
}

// Copies the fin's shape and movement, then places it. The fin and its origin are added together,
// so an index means the same fin in both lists. A fin that is dropped leaves no entry in either.
void AddSoftFin(MergeContext& merge, FishData& parent, const FinData& source) {
    FinData fin;
    for (const auto value : {&FinData::tOfFirstSpine, &FinData::tOfLastSpine, &FinData::stiffnessOfFirstSpine,
                             &FinData::stiffnessOfLastSpine, &FinData::pelvicAngle, &FinData::maxBackAngle,
                             &FinData::maxFrontAngle, &FinData::relativeDefaultAngle})
        fin.*value = source.*value;
    for (const auto line : {&FinData::bezier, &FinData::bendBezier, &FinData::directionInterpolationBezier})
        fin.*line = source.*line;
    fin.finType = source.finType;
    fin.pecFinType = source.pecFinType;
    fin.isStatic = source.isStatic;
    fin.isSoft = source.isSoft;

    const bool pectoral = source.isPectoralFin();
    if (pectoral) {
        // A pectoral fin that is static or can turn by less than 1 in total is left out. AddFins
        // still counts it as found, so the other parent isn't asked.
        if (source.isStatic || source.maxBackAngle + source.maxFrontAngle < 1) return;
        fin.pectoralXPosition = source.pectoralXPosition;
        // Keeps the fin's distance behind the gills, but at least 1. With the gills ending at 25
        // on the parent and at 30 on the hybrid, a fin at 28 moves to 33 and one at 25.5 to 31.
        if (!merge.result.useGillTopData && !merge.result.gillData->gillBeziers.empty())
            fin.pectoralXPosition =
                GillEnd(merge.result) + platform::Max(1.0f, source.pectoralXPosition - GillEnd(parent));
    } else if (!PlaceRoots(merge, parent, fin)) {
        return;
    }
    (pectoral ? merge.result.pectoralFinData : merge.result.finData).push_back(std::move(fin));
    (pectoral ? merge.pectoralFinOrigins : merge.finOrigins).push_back({&parent, &source.textureData});
}

// Places the hammer on the head. Returns false if it would cut through the mouth.
bool PlaceHammerhead(MergeContext& merge, const FishData& parent, BodyExtensionData& extension) {
    FishData& result = merge.result;
    const Vector3 start = extension.extrusionPath.bezier.firstPoint(), end = extension.extrusionPath.bezier.lastPoint();
    // The hammer keeps its relative height on the head, so a higher or lower head moves it along.
    const float height = ShcHelper::GetRelativeY(parent.bezierSide, start.XY());
    // The hammer should reach at least 1.5 times as far as the half width of the body there. For a
    // half width of 8 and a path ending at z = -10, the scale is 1.2. It never shrinks below 1,
    // and the limit of 0.1 prevents a division by zero.
    const std::vector<Vector2> widths = result.bezierTop.GetIntersectionsX(end.x);
    if (!widths.empty())
        extension.extrusionPath.MovePathAndScale(
            {0, HeightAt(result, start.x, height) - start.y, 0},
            platform::Max(1.0f, 1.5f * widths.front().y / platform::Max(0.1f, std::fabs(end.z))), false);

    if (result.mouthData) {
        BodyMouthData& mouth = *result.mouthData;
        // Fixes the upper jaw in its resting position. The lines tested below depend on these
        // angles, so the mouth is refreshed first.
        mouth.upperJawAnimAngle = mouth.upperJawAngle;
        mouth.maxUpperJawOpenAngle = 0;
        mouth.RefreshAuxiliaryData(result);

        const float width =
            platform::Max(extension.shapeScaleXLeft.firstPoint().x, extension.shapeScaleXRight.firstPoint().x);
        // The outline of the hammer where it leaves the head. The scales are percentages, so 100
        // keeps the size of the shape.
        const Bezier root =
            extension.extrusionShape.Copy(extension.extrusionPath.bezier.firstPoint().XY(),
                                          platform::Vector2(width, extension.shapeScaleY.firstPoint().x) / 100);
        const std::pair<const char*, const LineSegment*> lines[] = {
            {"upper jaw's range", &mouth.lineUpperMouthAnimation},
            {"upper jaw", &mouth.lineUpperMouth},
            {"mouth", &mouth.lineMouth},
            {"lower jaw", &mouth.lineLowerMouth},
            {"lower jaw's range", &mouth.lineLowerMouthAnimation}};
        // The first line of the mouth that the root crosses is enough to reject the hammer, and
        // the log names it.
        for (const auto& [name, line] : lines) {
            if (root.GetIntersectionWithLine(*line).empty()) continue;
            platform::Log(platform::LogLevel::Warning,
                          result.Name + " goes without a hammer, which would cut through its " + name);
            return false;
        }
    }
    // The eye sits on the hammer, so its size comes from the hammer's parent instead of the blend.
    result.eyeData.radius = parent.eyeData.radius;
    result.eyeData.eyeBallRadius = parent.eyeData.eyeBallRadius;
    result.eyeData.insideAmount = parent.eyeData.insideAmount;
    return true;
}

void PlaceTail(MergeContext& merge, const FishData& parent, BodyExtensionData& extension) {
    const bool vertical = extension.type == BodyExtensionType::TailFinVert;
    ExtrusionPath& path = extension.extrusionPath;
    // The point that must stay at its relative height: for a vertical tail the foremost point of
    // the path, otherwise its start.
    const Vector3 pivot = vertical ? path.bezier.minXPosition() : path.bezier.firstPoint();
    // The outline has its two ends at x = 100, so the height is measured slightly in front of
    // them.
    const float x = platform::Min(99.9f, pivot.x);
    const float height = HeightAt(merge.result, x, ShcHelper::GetRelativeY(parent.bezierSide, {x, pivot.y}));
    path.MovePathAndScale({0, height - pivot.y, 0}, 1, vertical);
    if (vertical) return;
    // A body with a horizontal tail fin must end flat.
    std::vector<Vector2> side = merge.result.bezierSide.points();
    // The front point is the lower end and the back point the upper one, which leaves an end 1
    // high around the fin. The fins added after the tail are placed on this changed outline.
    side.front().y = height + 0.5f;
    side.back().y = height - 0.5f;
    merge.result.bezierSide.SetPoints(std::move(side));
}

void PlaceOnSide(MergeContext& merge, const FishData& parent, BodyExtensionData& extension,
                 const FishConstructor& body) {
    const Vector3 start = extension.extrusionPath.bezier.firstPoint();
    // Keeps the extension at least 1 behind the skull. Its path is then moved as a whole, without
    // changing its size.
    const float x = platform::Max(start.x, merge.result.skullEndX + 1);
    const float y = HeightAt(merge.result, x, ShcHelper::GetRelativeY(parent.bezierSide, start.XY()));
    const float z = body.GetVertexDataXY(start.x, y).vertex.z;
    extension.extrusionPath.MovePathAndScale(Vector3(x, y, z) - start, 1, false);
}

void PlaceOnMiddle(MergeContext& merge, const FishData& parent, BodyExtensionData& extension) {
    const Bezier3D& path = extension.extrusionPath.bezier;
    const Vector2 start = path.firstPoint().XY(), end = path.lastPoint().XY();
    // Extends the line from the path's start to its end by 100 both ways from the end, so that it
    // can cross the outline even if the path begins inside the body.
    const Vector2 way = (end - start).Normalized() * 100;
    // The same line is cut with the old and the new outline, and the crossings nearest to the
    // start are compared. If they are at y = -10 and y = -12, the path moves up by 2 and stays as
    // deep in the body as before.
    const Vector2 from = Nearest(parent.bezierSide.GetIntersectionWithLine(end - way, end + way), start);
    const Vector2 to = Nearest(merge.result.bezierSide.GetIntersectionWithLine(end - way, end + way), start);
    extension.extrusionPath.MovePathAndScale(Vector3(to - from), 1, false);
}

void AddExtension(MergeContext& merge, FishData& parent, const BodyExtensionData& source, const FishConstructor& body) {
    BodyExtensionData extension;
    extension.type = source.type;
    extension.constraint = source.constraint;
    extension.extrusionPath = source.extrusionPath;
    for (const auto curve : {&BodyExtensionData::extrusionShape, &BodyExtensionData::shapeScaleXLeft,
                             &BodyExtensionData::shapeScaleXRight, &BodyExtensionData::shapeScaleY})
        extension.*curve = source.*curve;

    // A hammer or tail is recognised by its type. Other extensions with a closed shape belong on
    // the side of the body, those with an open shape on its middle plane. A hammer that doesn't
    // fit is dropped without an entry in the lists.
    if (source.type == BodyExtensionType::Hammerhead) {
        if (!PlaceHammerhead(merge, parent, extension)) return;
    } else if (source.type == BodyExtensionType::TailFinVert || source.type == BodyExtensionType::TailFinHorz) {
        PlaceTail(merge, parent, extension);
    } else if (source.isShapeClosed()) {
        PlaceOnSide(merge, parent, extension, body);
    } else {
        PlaceOnMiddle(merge, parent, extension);
    }
    // The path has been moved, so its borders are computed again before the extension is stored.
    extension.RefreshPathBorders();
    merge.result.extensionData.push_back(std::move(extension));
    merge.extensionOrigins.push_back({&parent, &source.textureData});
}

// Adds the parent's soft fins of `finTypes` or, if it has none, its extensions of `extensionTypes`. Returns false if it
// finds neither.
bool AddFins(MergeContext& merge, FishData& parent, const FishConstructor& body, int finTypes,
             std::initializer_list<BodyExtensionType> extensionTypes) {
    // Soft fins take precedence: a parent that has some of these types doesn't contribute
    // extensions of the same group.
    const std::vector<FinData*> fins = parent.GetFinDataWithType(finTypes);
    for (const FinData* fin : fins) AddSoftFin(merge, parent, *fin);
    if (!fins.empty()) return true;
    bool found = false;
    for (const BodyExtensionType type : extensionTypes) {
        // Skipped before it counts as found, so a ray hybrid can still get its tail from the other
        // parent.
        if (type == BodyExtensionType::TailFinHorz && merge.result.useRayStyleAnimation) continue;
        for (const BodyExtensionData* extension : parent.GetBodyExtensionDatasWithType(type)) {
            AddExtension(merge, parent, *extension, body);
            found = true;
        }
    }
    return found;
}

} // namespace

void MergeFinsAndExtensions(MergeContext& merge) {
    // Built from the merged outline and sections, and used to find the depth of the body's side
    // for extensions.
    const FishConstructor body(merge.result);
    // If the chosen parent has no such fins, takes those of the other.
    const auto add = [&](bool& useA, int finTypes, std::initializer_list<BodyExtensionType> extensionTypes) {
        // The choice is a reference into the mix. After a fallback it therefore names the parent
        // that was asked last, not the one chosen at first.
        if (AddFins(merge, useA ? merge.a : merge.b, body, finTypes, extensionTypes)) return;
        useA = !useA;
        AddFins(merge, useA ? merge.a : merge.b, body, finTypes, extensionTypes);
    };
    // The tail comes first because a horizontal one changes the outline on which the other fins
    // are placed.
    add(merge.mix.useTailOfA, static_cast<int>(FinType::TailFin),
        {BodyExtensionType::TailFinVert, BodyExtensionType::TailFinHorz});
    add(merge.mix.useUpperFinsOfA, static_cast<int>(FinType::BackFin), {BodyExtensionType::BackFin});
    if (!merge.result.useRayStyleAnimation) // rays have wings instead of lower fins
        add(merge.mix.useLowerFinsOfA,
            static_cast<int>(FinType::AnalFin) | static_cast<int>(FinType::PelvicFinL) |
                static_cast<int>(FinType::PectoralFinL),
            {BodyExtensionType::PelvicFinLeft, BodyExtensionType::PectoralFinLeft, BodyExtensionType::AnalFin});

    // At exactly 0.5 both parents qualify, and a hammerhead A wins. The else keeps the hybrid from
    // getting two hammers, even if A's was rejected by PlaceHammerhead.
    const float factor = merge.mix.meshMergeFactor;
    if (merge.a.isHammerhead() && factor <= 0.5f)
        AddExtension(merge, merge.a, *merge.a.hammerheadExtension(), body);
    else if (merge.b.isHammerhead() && factor >= 0.5f)
        AddExtension(merge, merge.b, *merge.b.hammerheadExtension(), body);
    // Called last, when the fins and extensions of the hybrid are complete.
    merge.result.CollectParts();
}

} // namespace Shoalcore
