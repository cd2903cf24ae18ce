/*
 * Cuts a wedge-shaped mouth into the snout of a fish and fills it with lips, a cavity and teeth.
 * RefreshAuxiliaryData turns the drawn mouth line and its angles into lines from the hinge to the
 * body's outline. From these, Init derives the mesh resolution and the borders of the hole, which
 * GetTPositions reports as a range of t per cross-section. AddVerticesAndTriangles leaves the mesh
 * to Builder, which uses the results of Init, so Init has to run first. uvRect must be set by
 * then, too.
 */
#include "engine/species/addons/BodyMouthData.h"

#include "engine/fish/body/FishMeshBuilderConfig.h"
#include "engine/maths/SeededRandom.h"
#include "engine/maths/ShcHelper.h"
#include "engine/maths/WayOut.h"
#include "engine/species/FishData.h"
#include "engine/species/addons/MouthBuilder.h"
#include "platform/base/Log.h"

#include <fmt/core.h>

#include <algorithm>

namespace Shoalcore {

using platform::Vector2, platform::Vector3;

namespace {
constexpr float LeastExitX = 0.05f;
}

void BodyMouthData::Describe(platform::Fields<BodyMouthData>& f) {
    f("bezierSideMouth", &BodyMouthData::bezierSideMouth);
    f("bezierUpperLip", &BodyMouthData::bezierUpperLip);
    f("bezierLowerLip", &BodyMouthData::bezierLowerLip);
    f("upperJawAngle", &BodyMouthData::upperJawAngle);
    f("lowerJawAngle", &BodyMouthData::lowerJawAngle);
    f("upperJawAnimAngle", &BodyMouthData::upperJawAnimAngle);
    f("lowerJawAnimAngle", &BodyMouthData::lowerJawAnimAngle);
    f("innerLipWidthRelative", &BodyMouthData::innerLipWidthRelative).AtLeast(0).AtMost(1);
    f("maxUpperJawOpenAngle", &BodyMouthData::maxUpperJawOpenAngle);
    f("maxLowerJawOpenAngle", &BodyMouthData::maxLowerJawOpenAngle);
    f("minLowerJawOpenAngle", &BodyMouthData::minLowerJawOpenAngle);
    f("lowerJawOpenMoveOffet", &BodyMouthData::lowerJawOpenMoveOffet);
    f("lowerJawOpenScale", &BodyMouthData::lowerJawOpenScale);
    f("mouthDarkness", &BodyMouthData::mouthDarkness).AtLeast(0);
}

// Needs only the drawn fields and the parent's outline. The parent's address is kept, and Builder
// later takes the teeth from it, so the parent must live until the mesh is built.
void BodyMouthData::RefreshAuxiliaryData(const FishData& parent) {
    fishData_ = &parent;
    const Vector2 origin = jawOriginPoint();
    const auto turned = [this](float degrees) {
        return ShcHelper::NormalizeAngle(mouthAngle + degrees * platform::ToRadians);
    };
    // Has to be set before the calls of turned, which reads the member when called. With the mouth
    // line at 90 degrees and both jaw angles at 10, the jaw lines lie at 100 and 80 degrees,
    // stored in radians.
    mouthAngle = ShcHelper::GetAngle(origin, bezierSideMouth.firstPoint());
    realUpperJawAngle = turned(upperJawAngle);
    realLowerJawAngle = turned(-lowerJawAngle);
    realUpperJawAnimationAngle = turned(upperJawAnimAngle);
    realLowerJawAnimationAngle = turned(-lowerJawAnimAngle);

    const auto far = [&](float angle) { return origin + ShcHelper::GetDirection(angle) * 100; };
    mouthAnimCheckAreaPointUpper = far(realUpperJawAnimationAngle);
    mouthAnimCheckAreaPointLower = far(realLowerJawAnimationAngle);
    mouthAnimCheckAreaPointCenter = far(mouthAngle);

    // Makes `line` run from the hinge at `angle` to the body's outline. Returns its end there, or (0, 0) if it doesn't
    // leave the outline.
    const auto cut = [&](LineSegment& line, float angle, const char* error) {
        // Without an exit, the line keeps this end 100 units from the hinge.
        line = LineSegment(origin, far(angle));
        const std::optional<Vector2> exit = WayOut(parent.bezierSide, line.pointA, line.pointB);
        if (!exit) {
            platform::Log(parent.fishClass == FishClass::Crossbreed ? platform::LogLevel::Warning
                                                                    : platform::LogLevel::Error,
                          fmt::format("{} ({})", error, parent.Name));
            return Vector2();
        }
        return line.pointB = *exit;
    };
    // The mouth's hole can't end at the very tip of the snout: a jaw line that leaves the body before LeastExitX ends
    // there instead.
    const auto keepOffTip = [&](LineSegment& line, Vector2 exit, bool isUpper) {
        // (0, 0) stands for a missing exit and has to pass unchanged, though its x is below the
        // limit. An upper exit at x = 0.02 moves to x = 0.05 and the smallest y of the outline
        // there, since y grows downwards. The line's end moves along, so that both still agree.
        if (exit.x >= LeastExitX || exit == Vector2()) return exit;
        const ShcHelper::Extent body = ShcHelper::GetMinMaxY(parent.bezierSide, LeastExitX);
        return line.pointB = {LeastExitX, isUpper ? body.min : body.max};
    };
    upperJawExitPoint = keepOffTip(lineUpperMouth, cut(lineUpperMouth, realUpperJawAngle, "No upper mouth exit"), true);
    lowerJawExitPoint =
        keepOffTip(lineLowerMouth, cut(lineLowerMouth, realLowerJawAngle, "No lower mouth exit"), false);
    mouthExitPoint = cut(lineMouth, mouthAngle, "No mouth exit");
    cut(lineUpperMouthAnimation, realUpperJawAnimationAngle, "No upper anim mouth exit");
    cut(lineLowerMouthAnimation, realLowerJawAnimationAngle, "No lower anim mouth exit");
}

void BodyMouthData::Init(const FishConstructor& constructor, const FishMeshBuilderConfig& config,
                         const FishData& parent) {
    BodyEnhancementData::Init(constructor, config, parent);
    RefreshAuxiliaryData(parent);
    const float steps = static_cast<float>(config.baseBodyWidthSteps);
    const auto rows = [&](Vector2 exit) {
        // One row per 50 / steps units, rounded up: with 100 steps, a lip 2.6 units high gets 6
        // rows.
        return platform::CeilToInt(platform::Distance(exit, mouthExitPoint) * steps / 50);
    };
    mouthLengthSteps_ = platform::Max(3, platform::RoundToInt(bezierSideMouth.lengthApproximation() * steps * 0.04f));
    upperLipHeightSteps_ = rows(upperJawExitPoint);
    lowerLipHeightSteps_ = rows(lowerJawExitPoint);

    const Vector2 origin = jawOriginPoint();
    // True if one exit is above y = 0 and the other below, as with -0.4 and 0.3. A missing exit
    // has y = 0, which makes this false.
    isEnclosingFirstPoint_ = upperJawExitPoint.y * lowerJawExitPoint.y < 0;
    allXPositions_ = {upperJawExitPoint.x, lowerJawExitPoint.x, origin.x};
    std::sort(allXPositions_.begin(), allXPositions_.end());
    startPoint_ = upperJawExitPoint.x < lowerJawExitPoint.x ? upperJawExitPoint : lowerJawExitPoint;
    endPoint_ = upperJawExitPoint.x > lowerJawExitPoint.x ? upperJawExitPoint : lowerJawExitPoint;
    // With exits at x = 1 and 3 and the hinge at 5, the hole ends at the hinge. With the hinge at
    // 2.5, it ends at the exit at 3.
    originPointIsCentered_ = endPoint_.x >= origin.x;
    if (!originPointIsCentered_) endPoint_ = origin;
    // At the tip of the snout, the back (t = 0) and the belly (t = 1) of the cross-section meet. If the mouth is above
    // the tip, its hole starts at the back.
    const bool isAboveTip = upperJawExitPoint.y + lowerJawExitPoint.y < 0;
    startXT_ = !isAboveTip && constructor.GetT(startPoint_.x, startPoint_.y) > 0.5f ? 1 : 0;
    endXT_ = constructor.GetT(endPoint_.x, endPoint_.y);
    originT_ = constructor.GetT(origin.x, origin.y);
    seam_.emplace();
}

// A mouth around the tip has no front border, so everything ahead of EndX belongs to it.
// Otherwise, with StartX 1 and EndX 4, x = 0.5 is unaffected.
bool BodyMouthData::AffectsXPosition(float xPos) const {
    if (xPos > EndX() && !platform::NearlyEqual(xPos, EndX())) return false;
    return isEnclosingFirstPoint_ || xPos >= StartX() || platform::NearlyEqual(xPos, StartX());
}

// The hole for the mouth is the wedge between the jaw lines. If the mouth reaches around the tip of the snout, the hole
// covers the whole body there.
std::optional<HoleRange> BodyMouthData::GetTPositions(float xPos) const {
    // -1 and 2 lie outside the range of t and mark a side where the hole has no border. At StartX,
    // the only border is the exit of the jaw line that ends there: t = 1 for the lower jaw, 0 for
    // the upper one. Further ahead, the hole takes the whole cross-section.
    if (isEnclosingFirstPoint_) {
        if (ShcHelper::IsClose(xPos, StartX()))
            return ShcHelper::IsClose(xPos, lowerJawExitPoint.x) ? HoleRange{-1, 1} : HoleRange{0, 2};
        if (xPos <= StartX()) return HoleRange{-1, 2};
    }
    if (ShcHelper::IsClose(xPos, StartX())) return HoleRange{startXT_, startXT_};
    if (ShcHelper::IsClose(xPos, EndX())) return HoleRange{endXT_, endXT_};
    const Vector2 origin = jawOriginPoint();
    // The jaw lines meet at the hinge, so intersecting them here would yield no usable range. The
    // jaw that reaches further back decides instead: the upper one opens the hole from the hinge
    // to the back, the lower one from the hinge to the belly.
    if (originPointIsCentered_ && platform::NearlyEqual(xPos, origin.x))
        return upperJawExitPoint.x >= origin.x ? HoleRange{-1, originT_} : HoleRange{originT_, 2};

    const std::optional<Vector2> upper = lineUpperMouth.GetIntersectionX(xPos);
    const std::optional<Vector2> lower = lineLowerMouth.GetIntersectionX(xPos);
    const auto t = [this](Vector2 point) {
        const float share = constructor_->GetT(point.x, point.y);
        // The jaw lines end on the outline, so t is 0 or 1. GetT is imprecise there, since the outline is steep at the
        // snout.
        return point == upperJawExitPoint || point == lowerJawExitPoint ? std::round(share) : share;
    };
    if (upper && lower) return HoleRange{t(*upper), t(*lower)};
    // Only one line crosses this x, so the hole reaches from it to the back or to the belly. With
    // the hinge at x = 5 and exits at 1 (upper) and 3 (lower), the lower line is already over at x
    // = 2. The upper one runs forwards from the hinge, so the hole is {t, 2}.
    if (upper)
        return lineUpperMouth.pointA.x < lineUpperMouth.pointB.x ? HoleRange{-1, t(*upper)} : HoleRange{t(*upper), 2};
    if (lower)
        return lineLowerMouth.pointA.x < lineLowerMouth.pointB.x ? HoleRange{t(*lower), 2} : HoleRange{-1, t(*lower)};
    return {};
}

// Behind the lips, the mesh continues with their inner rims and a cavity that ends in three points in the middle of the
// body.
class BodyMouthData::Builder : public MouthBuilder {
public:
    Builder(BodyMouthData& mouth, MeshCreationData& mesh, N_FishSkinnerBase& skinner);
    void Build();

private:
    // What one jaw carries from column to column. toothRoots gains a point per column, starting at
    // the corner of the mouth, and stays empty for a jaw without tooth data.
    struct Inner {
        const std::vector<ToothData>& teeth;
        std::vector<Vector3> toothRoots;
        int rim = 0, deep = 0; // vertices of the column that was added last
    };

    Vector2 PointOfJaw(const Jaw& jaw, float way) const override {
        return (&jaw == &upper_ ? m_.lineUpperMouth : m_.lineLowerMouth).GetPointAtPosition(way);
    }
    Vector2 PointOfMouth(float way) const override { return m_.bezierSideMouth.GetBezierPointAtPosition(1 - way); }
    // Packs the columns closer towards the opening: the one halfway is already at way 0.71.
    float WayAt(float column) const override { return std::sin(column * platform::Pi / 2); }
    float PowerAt(float) const override { return 1; }
    // Points to the hinge, with the sideways part fading out at the corner of the mouth. That part
    // is scaled after normalizing, so the result can be shorter than 1.
    Vector3 Inwards(Vector3 vertex, float way) const override {
        const Vector3 direction = (Vector3(m_.jawOriginPoint()) - vertex).Normalized();
        return {direction.x, direction.y, direction.z * way};
    }
    void AddThroat() override;
    void AddInside(int column, float way) override;
    std::array<int, 2> AddRim(const Jaw& jaw, Inner& inner, int column, float way);
    void AddTeeth(const Inner& inner, BoneHint hint, int seed);
    void AddTooth(const ToothData& tooth, Vector3 root, SeededRandom& random, const platform::BoneWeight& weight);

    // u falls from 1 at the hinge (way 0) to 0.25 at the opening (way 1), which keeps clear of the
    // teeth's part of the texture. v is 1 at the edge of the lips and 0 in the throat.
    Vector2 UvOf(float outerAmount, float way) const {
        return m_.uvRect->TransformUV(mouthUVStartX + (1 - way) * (1 - mouthUVStartX), outerAmount);
    }

    BodyMouthData& m_;
    Inner upperInner_, lowerInner_;
    int lowerThroat_ = 0, upperThroat_ = 0, deepThroat_ = 0;
};

void BodyMouthData::AddVerticesAndTriangles(MeshCreationData& mesh, N_FishSkinnerBase& skinner) {
    Builder(*this, mesh, skinner).Build();
}

BodyMouthData::Builder::Builder(BodyMouthData& mouth, MeshCreationData& mesh, N_FishSkinnerBase& skinner)
    : MouthBuilder(mouth, mesh, skinner, BodyPlane(*mouth.constructor_, false)),
      m_(mouth),
      upperInner_{mouth.fishData_->upperToothData, {}},
      lowerInner_{mouth.fishData_->lowerToothData, {}} {
    upper_.hint = BoneHint::UpperJaw;
    upper_.lip = &mouth.bezierUpperLip;
    upper_.rows = mouth.upperLipHeightSteps_;
    upper_.lipHeight = platform::Distance(mouth.mouthExitPoint, mouth.upperJawExitPoint);
    upper_.exit = mouth.upperJawExitPoint;
    upper_.normalSign = -1;
    lower_.hint = BoneHint::LowerJaw;
    lower_.lip = &mouth.bezierLowerLip;
    lower_.rows = mouth.lowerLipHeightSteps_;
    lower_.lipHeight = platform::Distance(mouth.mouthExitPoint, mouth.lowerJawExitPoint);
    lower_.exit = mouth.lowerJawExitPoint;
}

void BodyMouthData::Builder::Build() {
    // Has to come before the teeth, because the tooth roots are collected while the columns are
    // added. The seeds differ so that the jaws don't draw the same random numbers.
    MouthBuilder::Build(*m_.seam_, m_.mouthLengthSteps_);
    AddTeeth(upperInner_, BoneHint::UpperJaw, 1);
    AddTeeth(lowerInner_, BoneHint::LowerJaw, 2);
}

// Adds the three points where the cavity ends: one unit from the hinge towards each jaw, and one
// unit behind it. With the hinge at (5, 0) and the opening at (1, 0), the deep point is (6, 0).
// AddInside connects each column to them, so they must exist before the first one.
void BodyMouthData::Builder::AddThroat() {
    const Vector2 hinge = m_.jawOriginPoint();
    const Vector2 out = (m_.bezierSideMouth.firstPoint() - hinge).Normalized();
    const auto add = [&](Vector2 point, Vector2 weightAt, BoneHint hint) {
        FCResultVertexData vertex;
        vertex.vertex = Vector3(point);
        vertex.normal = {out.x, -out.y, 0};
        vertex.uv = UvOf(0, 0.5f);
        return Add(vertex, WeightWithoutAddOn(Vector3(weightAt), hint));
    };
    const Vector2 low = hinge + (m_.lowerJawExitPoint - m_.mouthExitPoint).Normalized();
    const Vector2 high = hinge + (m_.upperJawExitPoint - m_.mouthExitPoint).Normalized();
    lowerThroat_ = add(low, low, BoneHint::LowerJaw);
    upperThroat_ = add(high, high, BoneHint::UpperJaw);
    deepThroat_ = add(hinge - out, hinge, BoneHint::JawOrigin);
}

void BodyMouthData::Builder::AddInside(int column, float way) {
    const Inner lowerBefore = lowerInner_, upperBefore = upperInner_;
    const auto [lowerRim, lowerDeep] = AddRim(lower_, lowerInner_, column, way);
    const auto [upperRim, upperDeep] = AddRim(upper_, upperInner_, column, way);
    // The first column is the corner of the mouth. It has no predecessor to connect to and only
    // closes the gap to the throat.
    if (column == 0) {
        Triangle(lowerRim, lowerThroat_, deepThroat_);
        Triangle(upperRim, deepThroat_, upperThroat_);
        return;
    }
    // Per jaw, two triangles span the strip between outer and inner rim, and one joins the inner
    // rim to the throat. The upper jaw lists its corners in the opposite order, since its surface
    // faces the other way.
    Triangle(lowerBefore.rim, lowerRim, lowerDeep);
    Triangle(lowerDeep, lowerBefore.deep, lowerBefore.rim);
    Triangle(lowerDeep, lowerThroat_, lowerBefore.deep);
    Triangle(upperBefore.rim, upperDeep, upperRim);
    Triangle(upperDeep, upperBefore.rim, upperBefore.deep);
    Triangle(upperDeep, upperBefore.deep, upperThroat_);
}

// Repeats the edge of the lip as a new vertex, because the inside has its own texture coordinates.
// The second vertex lies further in: with innerLipWidthRelative 0.1, a tenth of the way to the
// hinge, at v = 0.9. In the first column, the jaws meet, so neither jaw's hint applies.
std::array<int, 2> BodyMouthData::Builder::AddRim(const Jaw& jaw, Inner& inner, int column, float way) {
    const Vector3 hinge(m_.jawOriginPoint());
    const BoneHint hint = column == 0 ? BoneHint::None : jaw.hint;
    FCResultVertexData vertex = jaw.edge;
    if (!inner.teeth.empty())
        inner.toothRoots.push_back(platform::Lerp(vertex.vertex, hinge, inner.teeth.front().toothRootOffsetInOut));
    vertex.uvOverlay = FishData::NoOverlayUv;
    vertex.uv = UvOf(1, way);
    inner.rim = Add(vertex, hint);
    vertex.vertex = platform::Lerp(vertex.vertex, hinge, m_.innerLipWidthRelative);
    vertex.uv = UvOf(1 - m_.innerLipWidthRelative, way);
    vertex.normal = mesh.GetVData(deepThroat_).normal;
    inner.deep = Add(vertex, hint);
    return {inner.rim, inner.deep};
}

// Spaces the teeth by the length along the roots, since the columns are unevenly spaced. With a
// length of 10, a range from 0.2 to 0.8 and 4 teeth, they sit at 2, 4, 6 and 8. A single tooth
// sits at the start of the range.
void BodyMouthData::Builder::AddTeeth(const Inner& inner, BoneHint hint, int seed) {
    if (inner.teeth.empty() || inner.teeth.front().toothAmount < 1) return;
    const ToothData& tooth = inner.teeth.front();
    const std::vector<Vector3>& roots = inner.toothRoots;
    std::vector<float> lengths{0};
    for (size_t i = 1; i < roots.size(); ++i)
        lengths.push_back(lengths.back() + platform::Distance(roots[i], roots[i - 1]));
    const float spacing = tooth.toothAmount < 2 ? 0
                                                : (tooth.toothRangeEnd - tooth.toothRangeStart) * lengths.back() /
                                                      static_cast<float>(tooth.toothAmount - 1);
    SeededRandom random(seed); // a generator of its own, so that building a mesh doesn't affect other random numbers
    const platform::BoneWeight weight = WeightWithoutAddOn({}, hint);
    float at = tooth.toothRangeStart * lengths.back();
    size_t i = 1;
    for (int k = 0; k < tooth.toothAmount; ++k, at += spacing) {
        while (i + 1 < lengths.size() && at > lengths[i]) ++i;
        AddTooth(tooth, platform::Lerp(roots[i - 1], roots[i], platform::InverseLerp(lengths[i - 1], lengths[i], at)),
                 random, weight);
    }
}

// Adds a tooth: a pyramid with three sides.
void BodyMouthData::Builder::AddTooth(const ToothData& tooth, Vector3 root, SeededRandom& random,
                                      const platform::BoneWeight& weight) {
    const auto between = [&random](float from, float to) {
        return platform::LerpUnclamped(from, to, static_cast<float>(random.NextDouble()));
    };
    // Each tooth draws five numbers in a fixed order: width, height and three axes. Another order
    // or count would change the teeth that follow, too.
    const float width = between(tooth.toothMinWidth, tooth.toothMaxWidth);
    const float height = between(tooth.toothMinHeight, tooth.toothMaxHeight);
    const Vector3 &start = tooth.toothNormalStart, &end = tooth.toothNormalEnd;
    Vector3 direction;
    for (int axis = 0; axis < 3; ++axis) direction[axis] = between(start[axis], end[axis]);
    direction = direction.Normalized();
    const platform::Quaternion turn = platform::LookRotation(direction);
    root -= direction * tooth.toothRootOffsetUpDown;

    const auto add = [&](Vector3 way, Vector3 place, Vector2 uv) {
        FCResultVertexData vertex;
        vertex.vertex = root + turn * place;
        const Vector3 normal = (turn * way).Normalized();
        vertex.normal = {normal.x, -normal.y, normal.z};
        vertex.uv = m_.uvRect->TransformUV(uv);
        return Add(vertex, weight);
    };
    // Before the turn, the tooth points along z. In the texture, its tip is at u = 0.1, v = 0, and
    // the corners of its base are at v = 1 with u = 0.2, 0.05 and 0.05. width is the distance from
    // the axis to a corner.
    const int tip = add(platform::AxisZ, {0, 0, height}, {toothUVEndX / 2, 0});
    for (int i = 0; i < 3; ++i) {
        const float angle = static_cast<float>(i) * 2 * platform::Pi / 3;
        const Vector3 side(std::cos(angle), std::sin(angle), 0);
        add(side, side * width, {(side.x + 1) * 0.5f * toothUVEndX, 1});
    }
    // Relies on the corners directly following the tip in the mesh, so nothing else may be added
    // in between. The base stays open.
    Triangle(tip + 1, tip, tip + 2);
    Triangle(tip + 2, tip, tip + 3);
    Triangle(tip + 1, tip + 3, tip);
}

} // namespace Shoalcore
