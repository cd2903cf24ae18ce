/*
 * Works out the hybrid's mouth, gills, eye and teeth from the two parents in the MergeContext and
 * writes them to its result. The new body outlines must be in place first, since the mouth, gills
 * and eye are fitted to them. Positions are measured on each parent as shares of its body height
 * or half width, mixed, and turned back into coordinates on the new outline, so parents of
 * different size can be combined. MergeEye also reads the side mouth of the result and therefore
 * has to run after MergeMouth.
 */
#include "engine/maths/ShcHelper.h"
#include "engine/maths/WayOut.h"
#include "engine/species/crossbreeding/MergeSteps.h"

// Merges mouth, gills, eye and teeth. Mouths and gills of the same form are blended. If the parents' forms differ, that
// of the parent which the hybrid resembles more (see MergeContext::Nearer) is fitted to the new body.
namespace Shoalcore {
namespace {

using platform::Vector2;

Bezier Blend(const MergeContext& merge, const Bezier& a, const Bezier& b) {
    return Bezier::GetMerged(a, b, merge.mix.meshMergeFactor);
}

// Used as the counterpart of HeightAt: a height measured here on a parent is turned there into a y
// on the new body.
float RelativeHeight(const FishData& species, Vector2 point) {
    return ShcHelper::GetRelativeY(species.bezierSide, point);
}

// Takes the y of the first crossing as the half width, so the top outline is measured from a
// middle line at y = 0. Where the outline has no point at `x`, the result is 1, which leaves a y
// divided by it as it is.
float HalfWidth(const FishData& species, float x) {
    const std::vector<Vector2> crossings = species.bezierTop.GetIntersectionsX(x);
    return crossings.empty() ? 1 : crossings.front().y;
}

// Makes a line of the top view narrower if the new body is narrower than the parent's, so that it stays on the body.
Bezier Narrowed(const Bezier& line, const FishData& parent, const FishData& result) {
    // Both bodies are compared at the x where the line has its largest y, because that is where it
    // would leave a narrower body first.
    const float x = line.maxYPosition().x;
    // With half widths of 8 on the new body and 10 on the parent, the share is 0.8 and each y
    // shrinks to 80 %. With 12 and 10 it is 1.2, and the line stays as it is, since a wider body
    // needs no correction.
    const float share = HalfWidth(result, x) / HalfWidth(parent, x);
    return share < 1 ? line.Copy({}, {1, share}) : line;
}

// The flag and the data are stored before the validation, because that gets the whole fish and
// must find the new mouth in it.
void SetTopMouth(MergeContext& merge, BodyMouthTopData mouth) {
    merge.result.useMouthTopData = true;
    merge.result.mouthTopData = std::move(mouth);
    merge.result.mouthTopData->ValidateAndRepairData(merge.result);
}

// Both parents must have mouthTopData, which is read without a check. Fields that aren't mixed
// here, such as uvRect, keep the defaults of a new BodyMouthTopData.
void MergeTopMouth(MergeContext& merge) {
    const BodyMouthTopData &a = *merge.a.mouthTopData, &b = *merge.b.mouthTopData;
    BodyMouthTopData mouth;
    for (const auto value : {&BodyMouthTopData::upperJawDistance, &BodyMouthTopData::lowerJawDistance,
                             &BodyMouthTopData::upperJawAnimDistance, &BodyMouthTopData::lowerJawAnimDistance,
                             &BodyMouthTopData::maxUpperJawOpenDistance, &BodyMouthTopData::maxLowerJawOpenDistance,
                             &BodyMouthTopData::minLowerJawOpenDistance, &BodyMouthTopData::mouthDarkness})
        mouth.*value = merge.Between(a.*value, b.*value);
    for (const auto line :
         {&BodyMouthTopData::bezierTopMouth, &BodyMouthTopData::bezierUpperLip, &BodyMouthTopData::bezierLowerLip})
        mouth.*line = Blend(merge, a.*line, b.*line);
    SetTopMouth(merge, std::move(mouth));
}

void CopyTopMouth(MergeContext& merge, const FishData& parent) {
    BodyMouthTopData mouth = *parent.mouthTopData;
    // The parent's rectangle isn't taken over, so a copied mouth starts without one.
    mouth.uvRect.reset();
    mouth.bezierTopMouth = Narrowed(mouth.bezierTopMouth, parent, merge.result);
    SetTopMouth(merge, std::move(mouth));
}

// Fits the mouth to the new body. The hinge of the jaws goes to `relativeHeight` of the body's height.
void SetSideMouth(MergeContext& merge, BodyMouthData mouth, float relativeHeight) {
    // The mouth line runs from the opening, its first point, to the hinge of the jaws, its last
    // one.
    const Vector2 hinge = mouth.bezierSideMouth.lastPoint(), opening = mouth.bezierSideMouth.firstPoint();
    // The hinge keeps its x and only changes its height. `way` leads from the old hinge to the old
    // opening and gives the direction in which the new opening is looked for.
    const Vector2 newHinge{hinge.x, HeightAt(merge.result, hinge.x, relativeHeight)}, way = opening - hinge;
    // The way is made a hundred times longer so that it reaches the outline even if the new body
    // is much larger than the mouth.
    const std::optional<Vector2> exit = WayOut(merge.result.bezierSide, newHinge, newHinge + way * 100);
    // Stays 1 if no exit is found or if hinge and opening coincide; the mouth is then moved but
    // keeps its size.
    float stretch = 1;
    if (exit && way.SqrLength() > 0) {
        // Dividing along the longer axis avoids a division by zero or by a tiny number: as the way
        // has a length, its longer component can't be 0.
        const int axis = std::fabs(way.x) > std::fabs(way.y) ? 0 : 1;
        stretch = ((*exit)[axis] - newHinge[axis]) / way[axis];
    }
    // Scales the line around the hinge by the same factor in both directions, which keeps its
    // shape and puts the opening on the outline. Example: hinge (10, 5) and opening (2, 6) give
    // the way (-8, 1). If the new hinge is (10, 6) and the exit (0, 7.25), the stretch is -10 / -8
    // = 1.25, and the opening lands on 10 - 8 * 1.25 = 0 and 6 + 1 * 1.25 = 7.25.
    mouth.bezierSideMouth =
        Changed(mouth.bezierSideMouth, [&](Vector2 point) { return newHinge + (point - hinge) * stretch; });

    // The flag has to be cleared as well, since it decides which of the two mouth forms counts.
    merge.result.useMouthTopData = false;
    merge.result.mouthData = std::move(mouth);
    merge.result.mouthData->ValidateAndRepairData(merge.result);
}

void MergeSideMouth(MergeContext& merge) {
    const BodyMouthData &a = *merge.a.mouthData, &b = *merge.b.mouthData;
    BodyMouthData mouth;
    for (const auto angle : {&BodyMouthData::upperJawAngle, &BodyMouthData::lowerJawAngle,
                             &BodyMouthData::upperJawAnimAngle, &BodyMouthData::lowerJawAnimAngle})
        mouth.*angle = ShcHelper::RoundFloat(merge.Between(a.*angle, b.*angle), 1);
    // With a hammerhead as a parent, the upper jaw swings only as far as the smaller swing of both
    // parents. If they go from 10 to 30 and from 5 to 15 degrees, the swings are 20 and 10, and a
    // mixed angle of 8 gives 18. This replaces the value from the loop above and needs the mixed
    // upperJawAngle, so it must stay below it.
    if (merge.a.isHammerhead() || merge.b.isHammerhead())
        mouth.upperJawAnimAngle = mouth.upperJawAngle + platform::Min(a.upperJawAnimAngle - a.upperJawAngle,
                                                                      b.upperJawAnimAngle - b.upperJawAngle);
    for (const auto value :
         {&BodyMouthData::innerLipWidthRelative, &BodyMouthData::maxUpperJawOpenAngle,
          &BodyMouthData::maxLowerJawOpenAngle, &BodyMouthData::minLowerJawOpenAngle, &BodyMouthData::mouthDarkness})
        mouth.*value = merge.Between(a.*value, b.*value);
    const float factor = merge.mix.meshMergeFactor;
    mouth.lowerJawOpenMoveOffet = platform::Lerp(a.lowerJawOpenMoveOffet, b.lowerJawOpenMoveOffet, factor);
    mouth.lowerJawOpenScale = platform::Lerp(a.lowerJawOpenScale, b.lowerJawOpenScale, factor);
    for (const auto line :
         {&BodyMouthData::bezierSideMouth, &BodyMouthData::bezierUpperLip, &BodyMouthData::bezierLowerLip})
        mouth.*line = Blend(merge, a.*line, b.*line);
    // Each hinge is measured on its own parent's outline, not on the blended line, so different
    // body heights don't distort the result: 0.4 and 0.6 with a factor of 0.5 give the middle of
    // the new body.
    const float height =
        merge.Between(RelativeHeight(merge.a, a.jawOriginPoint()), RelativeHeight(merge.b, b.jawOriginPoint()));
    SetSideMouth(merge, std::move(mouth), height);
}

// Keeps the parent's angles and lips; the mouth line is moved and scaled by SetSideMouth so that
// the hinge has the same relative height as on the parent.
void CopySideMouth(MergeContext& merge, const FishData& parent) {
    BodyMouthData mouth = *parent.mouthData;
    mouth.uvRect.reset();
    SetSideMouth(merge, std::move(mouth), RelativeHeight(parent, parent.mouthData->jawOriginPoint()));
}

// The ends of a gill line, as shares of the body's height or, in the top view, of its half width.
struct GillEnds {
    float first = 0, last = 0;

    static GillEnds Between(GillEnds a, GillEnds b, float factor) {
        return {platform::Lerp(a.first, b.first, factor), platform::Lerp(a.last, b.last, factor)};
    }
};

GillEnds EndsFromSide(const FishData& species, const Bezier& gill) {
    return {RelativeHeight(species, gill.firstPoint()), RelativeHeight(species, gill.lastPoint())};
}

// A point with y = 4 where the half width is 10 gives 0.4. MergeTopGills multiplies this by the
// half width of the new body.
GillEnds EndsFromTop(const FishData& species, const Bezier& gill) {
    const Vector2 first = gill.firstPoint(), last = gill.lastPoint();
    return {first.y / HalfWidth(species, first.x), last.y / HalfWidth(species, last.x)};
}

// These overloads let MergeGillLines treat side gills, which wrap their curve, and top gills,
// which are plain curves, in the same way. The non-const ones return a reference into the gill, so
// that assigning to it changes the gill itself.
Bezier& LineOf(GillBezier& gill) { return gill.bezier; }
const Bezier& LineOf(const GillBezier& gill) { return gill.bezier; }
Bezier& LineOf(Bezier& gill) { return gill; }
const Bezier& LineOf(const Bezier& gill) { return gill; }

// The mean of the shifts of both ends: if the first point moves by (4, 0) and the last by (6, 0),
// the offset is (5, 0).
template <class Gill>
Vector2 OffsetBetween(const Gill& from, const Gill& to) {
    const Bezier &a = LineOf(from), &b = LineOf(to);
    return ((b.firstPoint() - a.firstPoint()) + (b.lastPoint() - a.lastPoint())) * 0.5f;
}

// Merges the gill lines of both parents. Their number is between those of the parents. A parent with fewer lines
// repeats its last one, at the distances of the other parent's lines.
template <class Gill, class Blended, class Ends, class Add>
void MergeGillLines(const MergeContext& merge, const std::vector<Gill>& ofA, const std::vector<Gill>& ofB,
                    const Blended& blended, const Ends& endsOf, const Add& add) {
    const size_t countA = ofA.size(), countB = ofB.size();
    // Parents with 3 and 5 lines and a factor of 0.5 give 4. If neither has lines, the count is 0
    // and the loop doesn't run, so at least one of the pointers below is set.
    const int count = merge.Between(static_cast<int>(countA), static_cast<int>(countB));
    for (size_t k = 0; k < static_cast<size_t>(count); ++k) {
        // The check for an empty list must come first: countA is unsigned, so countA - 1 would
        // wrap around to a huge index.
        const Gill* a = ofA.empty() ? nullptr : &ofA[platform::Min(k, countA - 1)];
        const Gill* b = ofB.empty() ? nullptr : &ofB[platform::Min(k, countB - 1)];
        // If only one parent has lines, its first `count` lines are taken without blending,
        // together with their ends on that parent.
        if (!a || !b) {
            add(a ? *a : *b, a ? endsOf(merge.a, LineOf(*a)) : endsOf(merge.b, LineOf(*b)));
            continue;
        }
        Gill gill = blended(*a, *b);
        if (k >= countB) LineOf(gill) = LineOf(gill).Copy(OffsetBetween(ofA[countB - 1], ofA[k]), {1, 1});
        if (k >= countA) LineOf(gill) = LineOf(gill).Copy(OffsetBetween(ofB[countA - 1], ofB[k]), {1, 1});
        // The ends come from the parents' own lines and bodies, because the blended line belongs
        // to neither body. Moving it to these ends is left to `add`.
        add(gill,
            GillEnds::Between(endsOf(merge.a, LineOf(*a)), endsOf(merge.b, LineOf(*b)), merge.mix.meshMergeFactor));
    }
}

void SetTopGills(MergeContext& merge, BodyGillTopData gills) {
    merge.result.useGillTopData = true;
    merge.result.gillTopData = std::move(gills);
    merge.result.gillTopData->ValidateAndRepairData(merge.result);
}

void MergeTopGills(MergeContext& merge) {
    const BodyGillTopData &a = *merge.a.gillTopData, &b = *merge.b.gillTopData;
    BodyGillTopData gills;
    gills.openGillAngle = merge.Between(a.openGillAngle, b.openGillAngle);
    gills.gillDarkness = merge.Between(a.gillDarkness, b.gillDarkness);
    const auto blended = [&](const Bezier& ofA, const Bezier& ofB) { return Blend(merge, ofA, ofB); };
    MergeGillLines(merge, a.topBeziers, b.topBeziers, blended, EndsFromTop, [&](const Bezier& gill, GillEnds ends) {
        const Vector2 first = gill.firstPoint(), last = gill.lastPoint();
        // Turns the mixed shares into the y that each end should have on the new body, at the x of
        // the blended line.
        const float from = ends.first * HalfWidth(merge.result, first.x);
        const float to = ends.last * HalfWidth(merge.result, last.x);
        // A line whose ends have nearly the same y would lead to a division by almost 0, so it is
        // only moved.
        const float stretch = platform::NearlyEqual(first.y, last.y) ? 1 : (to - from) / (last.y - first.y);
        // The offset makes up for the stretch, which also moves the first point. Example: ends at
        // 2 and 6 that should go to 3 and 11 give a stretch of 8 / 4 = 2 and an offset of 3 - 2 *
        // 2 = -1, so 2 becomes 3 and 6 becomes 11.
        gills.topBeziers.push_back(gill.Copy({0, from - first.y * stretch}, {1, stretch}));
    });
    SetTopGills(merge, std::move(gills));
}

void CopyTopGills(MergeContext& merge, const FishData& parent) {
    BodyGillTopData gills;
    gills.openGillAngle = parent.gillTopData->openGillAngle;
    gills.gillDarkness = parent.gillTopData->gillDarkness;
    for (const Bezier& gill : parent.gillTopData->topBeziers)
        gills.topBeziers.push_back(Narrowed(gill, parent, merge.result));
    SetTopGills(merge, std::move(gills));
}

void SetSideGills(MergeContext& merge, BodyGillData gills) {
    merge.result.useGillTopData = false;
    merge.result.gillData = std::move(gills);
    merge.result.gillData->ValidateAndRepairData(merge.result);
}

// Returns the line with all its points inside the outline; the first one must be there already. Control points outside
// are moved onto the outline, anchors a little further in.
Bezier KeptInside(const Bezier& outline, const Bezier& line) {
    // Each third point is an anchor; the points directly before and after it are its control
    // points.
    std::vector<Vector2> points = line.points();
    const auto exit = [&](Vector2 from, Vector2 to) -> std::optional<Vector2> {
        const std::vector<Vector2> exits = outline.GetIntersectionWithLine(from, to);
        return exits.empty() ? std::nullopt : std::optional(exits.front());
    };
    Vector2 previous = points.front();
    for (size_t i = 0; i < points.size(); i += 3) {
        if (i > 0) {
            // Where the straight way from the previous anchor crosses the outline, this anchor is
            // taken to be outside.
            if (const std::optional<Vector2> at = exit(previous, points[i])) {
                // Goes 10 % further than the way back to the outline. With the previous anchor at
                // 0, this one at 20 and the outline at 10, the shift is -11 and the anchor lands
                // on 9.
                const Vector2 shift = (*at - points[i]) * 1.1f;
                points[i] += shift;
                // Both control points move along with the anchor, so that the curve keeps its
                // direction there.
                points[i - 1] += shift;
                if (i + 1 < points.size()) points[i + 1] += shift;
            }
            // Has to be set before the control points are checked, as they are measured from the
            // corrected anchor.
            previous = points[i];
            if (const std::optional<Vector2> at = exit(previous, points[i - 1])) points[i - 1] = *at;
        }
        if (i + 1 < points.size())
            if (const std::optional<Vector2> at = exit(previous, points[i + 1])) points[i + 1] = *at;
    }
    return Bezier(std::move(points));
}

void MergeSideGills(MergeContext& merge) {
    const BodyGillData &a = *merge.a.gillData, &b = *merge.b.gillData;
    BodyGillData gills;
    gills.openGillAngle = merge.Between(a.openGillAngle, b.openGillAngle);
    gills.gillDarkness = merge.Between(a.gillDarkness, b.gillDarkness);
    // Stands in for the lines of a parent whose useGillData() is false, so that MergeGillLines
    // takes lines from the other parent alone. If parent A has 5 lines, B has none and the factor
    // is 0.4, the hybrid gets 3.
    const std::vector<GillBezier> none;
    const auto blended = [&](const GillBezier& ofA, const GillBezier& ofB) {
        return GillBezier::GetMerged(ofA, ofB, merge.mix);
    };
    MergeGillLines(merge, a.useGillData() ? a.gillBeziers : none, b.useGillData() ? b.gillBeziers : none, blended,
                   EndsFromSide, [&](const GillBezier& gill, GillEnds ends) {
                       const Vector2 first = gill.bezier.firstPoint(), last = gill.bezier.lastPoint();
                       const float from = HeightAt(merge.result, first.x, ends.first);
                       const float to = HeightAt(merge.result, last.x, ends.last);
                       const float stretch =
                           platform::NearlyEqual(first.y, last.y) ? 1 : std::fabs((to - from) / (last.y - first.y));
                       GillBezier fitted = gill.Copy({0, from - first.y * stretch}, {1, stretch});
                       // The first point is now at its share of the new body's height, which
                       // KeptInside needs as its start. The rest of the line can still bulge out,
                       // because only the ends were fitted.
                       fitted.bezier = KeptInside(merge.result.bezierSide, fitted.bezier);
                       gills.gillBeziers.push_back(std::move(fitted));
                   });
    SetSideGills(merge, std::move(gills));
}

void CopySideGills(MergeContext& merge, const FishData& parent) {
    BodyGillData gills;
    gills.openGillAngle = parent.gillData->openGillAngle;
    gills.gillDarkness = parent.gillData->gillDarkness;
    for (const GillBezier& gill : parent.gillData->gillBeziers) {
        const Vector2 first = gill.bezier.firstPoint(), last = gill.bezier.lastPoint();
        const GillEnds ends = EndsFromSide(parent, gill.bezier);
        const float from = HeightAt(merge.result, first.x, ends.first);
        const float to = HeightAt(merge.result, last.x, ends.last);
        const float stretch = platform::NearlyEqual(first.y, last.y) ? 1 : std::fabs((from - to) / (first.y - last.y));
        GillBezier fitted = gill.Copy({0, from - first.y * stretch}, {stretch, stretch});
        std::vector<Vector2> points = fitted.bezier.points();
        // Sets the end to its height directly, which also covers level lines, whose stretch is 1.
        points.back().y = to;
        fitted.bezier.SetPoints(std::move(points));
        gills.gillBeziers.push_back(std::move(fitted));
    }
    SetSideGills(merge, std::move(gills));
}

} // namespace

// The flag of a parent tells which mouth data it must have: mouthTopData if it is set, otherwise
// mouthData. The functions called here rely on this and don't check it.
void MergeMouth(MergeContext& merge) {
    if (merge.a.useMouthTopData && merge.b.useMouthTopData)
        MergeTopMouth(merge);
    else if (!merge.a.useMouthTopData && !merge.b.useMouthTopData)
        MergeSideMouth(merge);
    else if (merge.Nearer().useMouthTopData)
        CopyTopMouth(merge, merge.Nearer());
    else
        CopySideMouth(merge, merge.Nearer());
    merge.result.RefreshCalculatedProperties();
}

// A parent without useGillTopData must have gillData even if it shows no gills, since the side
// functions read its angle and darkness in any case.
void MergeGills(MergeContext& merge) {
    if (merge.a.useGillTopData && merge.b.useGillTopData)
        MergeTopGills(merge);
    else if (!merge.a.useGillTopData && !merge.b.useGillTopData)
        MergeSideGills(merge);
    else if (merge.Nearer().useGillTopData)
        CopyTopGills(merge, merge.Nearer());
    else
        CopySideGills(merge, merge.Nearer());
}

void MergeEye(MergeContext& merge) {
    const BodyEyeData &a = merge.a.eyeData, &b = merge.b.eyeData;
    BodyEyeData& eye = merge.result.eyeData;
    const Bezier& side = merge.result.bezierSide;
    eye.radius = merge.Between(a.radius, b.radius);
    eye.eyeBallRadius = merge.Between(a.eyeBallRadius, b.eyeBallRadius);
    // A hammerhead's insideAmount isn't mixed in; the value comes from the other parent, or from
    // `b` if both are hammerheads. Otherwise negative amounts count as 0 before mixing: -0.4 and
    // 0.6 with a factor of 0.5 give 0.3, not 0.1.
    if (merge.a.isHammerhead())
        eye.insideAmount = b.insideAmount;
    else if (merge.b.isHammerhead())
        eye.insideAmount = a.insideAmount;
    else
        eye.insideAmount = merge.Between(platform::Max(0.0f, a.insideAmount), platform::Max(0.0f, b.insideAmount));

    eye.center = platform::Lerp(a.center, b.center, merge.mix.meshMergeFactor);
    const float height = merge.Between(RelativeHeight(merge.a, a.center), RelativeHeight(merge.b, b.center));
    // The height is only corrected where the outline has both a back and a belly at this x.
    // Elsewhere the y interpolated above stays.
    if (side.GetIntersectionsX(eye.center.x).size() >= 2) eye.center.y = HeightAt(merge.result, eye.center.x, height);

    // Shrinks the eye, at most to a tenth of its size, so that it is inside the outline and doesn't touch the mouth.
    float radius = eye.radius;
    // Can only lower the radius. An eye at y = 10 with a crossing at y = 7 is limited to 2.99.
    // Later probes start from the radius already lowered.
    const auto keepOff = [&radius](float from, float to) {
        radius = platform::Min(radius, std::fabs(from - to) - 0.01f);
    };
    for (const Vector2 at : side.GetIntersectionsX(eye.center.x - radius)) keepOff(eye.center.y, at.y);
    for (const Vector2 at : side.GetIntersectionsY(eye.center.y - radius)) keepOff(eye.center.x, at.x);
    for (const Vector2 at : side.GetIntersectionsY(eye.center.y + radius)) keepOff(eye.center.x, at.x);
    if (merge.result.mouthData) {
        const LineSegment& mouth = merge.result.mouthData->lineUpperMouth;
        if (const auto at = mouth.GetIntersectionX(eye.center.x - radius)) keepOff(eye.center.y, at->y);
        if (const auto at = mouth.GetIntersectionY(eye.center.y + radius)) keepOff(eye.center.x, at->x);
    }
    // eye.radius still holds the mixed value here, so 5 can't fall below 0.5, even if the distance
    // was 0 and `radius` became negative.
    eye.radius = platform::Max(radius, eye.radius * 0.1f);
    // Must follow the line above, since the limit is twice the final radius.
    eye.eyeBallRadius = platform::Min(eye.eyeBallRadius, 2 * eye.radius);
    eye.ValidateAndRepairData(merge.result);
}

void MergeTeeth(MergeContext& merge) {
    const float factor = merge.mix.meshMergeFactor;
    // Each jaw is handled on its own. Only the first entry of a parent's list is used, and a jaw
    // that is toothless in both parents is left untouched.
    for (const auto jaw : {&FishData::upperToothData, &FishData::lowerToothData}) {
        const std::vector<ToothData>&a = merge.a.*jaw, &b = merge.b.*jaw;
        if (a.empty() && b.empty()) continue;
        if (!a.empty() && !b.empty()) {
            merge.result.*jaw = {ToothData::GetMerged(a.front(), b.front(), factor)};
            continue;
        }
        // The more the hybrid resembles the toothless parent, the smaller its teeth are.
        ToothData tooth = a.empty() ? b.front() : a.front();
        // With a factor of 0.25, the teeth of `b` shrink to a quarter if `a` is toothless, while
        // those of `a` keep three quarters if `b` is.
        const float share = a.empty() ? factor : 1 - factor;
        tooth.toothMinHeight *= share;
        tooth.toothMaxHeight *= share;
        merge.result.*jaw = {tooth};
    }
}

} // namespace Shoalcore
