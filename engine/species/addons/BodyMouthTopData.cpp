/*
 * Builds a mouth into the belly from a curve drawn in the top view. RefreshAuxiliaryData shifts
 * copies of that curve to get the jaw lines, and Init derives the resolution and the ends of the
 * hole from them. GetTPositions then finds the hole's border on whichever jaw line lies at the
 * given x. Builder uses the same lines to add lips and cavity, so it depends on a finished Init
 * and on uvRect being set.
 */
#include "engine/species/addons/BodyMouthTopData.h"

#include "engine/fish/body/FishMeshBuilderConfig.h"
#include "engine/maths/ShcHelper.h"
#include "engine/species/FishData.h"
#include "engine/species/addons/BodyMouthData.h"
#include "engine/species/addons/MouthBuilder.h"

#include <algorithm>

namespace Shoalcore {

using platform::Vector2, platform::Vector3;

void BodyMouthTopData::Describe(platform::Fields<BodyMouthTopData>& f) {
    f("bezierTopMouth", &BodyMouthTopData::bezierTopMouth);
    f("bezierUpperLip", &BodyMouthTopData::bezierUpperLip);
    f("bezierLowerLip", &BodyMouthTopData::bezierLowerLip);
    // The distances push the two lines in opposite directions. Only values from 0 up keep the
    // upper line ahead of the mouth and the lower one behind it.
    f("upperJawDistance", &BodyMouthTopData::upperJawDistance).AtLeast(0);
    f("lowerJawDistance", &BodyMouthTopData::lowerJawDistance).AtLeast(0);
    f("upperJawAnimDistance", &BodyMouthTopData::upperJawAnimDistance).AtLeast(0);
    f("lowerJawAnimDistance", &BodyMouthTopData::lowerJawAnimDistance).AtLeast(0);
    f("maxUpperJawOpenDistance", &BodyMouthTopData::maxUpperJawOpenDistance);
    f("maxLowerJawOpenDistance", &BodyMouthTopData::maxLowerJawOpenDistance);
    f("minLowerJawOpenDistance", &BodyMouthTopData::minLowerJawOpenDistance);
    f("mouthDarkness", &BodyMouthTopData::mouthDarkness).AtLeast(0);
}

void BodyMouthTopData::RefreshAuxiliaryData(const FishData& parent) {
    fishData_ = &parent;
    // Returns the mouth line, moved along the body by `distance`. Only the corner of the mouth stays in its place.
    const auto pushed = [this](float distance) {
        // Works on a copy, so bezierTopMouth stays as drawn. With control points at x = 3, 4 and 6
        // and a distance of -2, the result has 1, 2 and 6: the shift fades out towards the corner.
        std::vector<Vector2> points = bezierTopMouth.points();
        for (size_t i = 0; i + 1 < points.size(); ++i) points[i].x += distance;
        return Bezier(std::move(points));
    };
    bezierUpperMouth = pushed(-upperJawDistance);
    bezierUpperMouthAnimation = pushed(-upperJawAnimDistance);
    bezierLowerMouth = pushed(lowerJawDistance);
    bezierLowerMouthAnimation = pushed(lowerJawAnimDistance);
}

void BodyMouthTopData::Init(const FishConstructor& constructor, const FishMeshBuilderConfig& config,
                            const FishData& parent) {
    BodyEnhancementData::Init(constructor, config, parent);
    RefreshAuxiliaryData(parent);
    const float steps = static_cast<float>(config.baseBodyWidthSteps);
    mouthLengthSteps_ = platform::Max(3, platform::RoundToInt(bezierTopMouth.lengthApproximation() * steps * 0.04f));
    upperLipHeightSteps_ = platform::CeilToInt(upperJawDistance * steps / 50);
    lowerLipHeightSteps_ = platform::CeilToInt(lowerJawDistance * steps / 50);

    const Vector2 corner = bezierTopMouth.lastPoint(), rear = bezierLowerMouth.maxXPosition();
    startPoint_ = bezierUpperMouth.minXPosition();
    endPoint_ = corner;
    allXPositions_ = {startPoint_.x, corner.x};
    // If the lower jaw line reaches further back than the corner of the mouth, the hole ends at the line's rearmost
    // point.
    if (corner.x < rear.x && !ShcHelper::IsClose(corner.x, rear.x)) {
        // With the corner at x = 10 and the rearmost point at 12, the hole ends at 12, and 10
        // remains as a position of its own. Nearly equal values are left out, which avoids two
        // cross-sections in almost the same place.
        endPoint_ = rear;
        allXPositions_.push_back(rear.x);
    }
    std::sort(allXPositions_.begin(), allXPositions_.end());
    seam_.emplace();
}

// At each x, the hole reaches from the upper or the lower jaw line to the middle of the belly.
std::optional<HoleRange> BodyMouthTopData::GetTPositions(float xPos) const {
    if (!IsInXRange(xPos)) return {};
    const Vector2 corner = bezierTopMouth.lastPoint();
    float z = 0;
    if (platform::NearlyEqual(xPos, corner.x)) {
        z = -corner.y;
    } else {
        // Ahead of the corner, the upper jaw line is the border, behind it the lower one. The y of
        // the drawing becomes z with its sign reversed. Without a crossing, z stays 0, the middle
        // of the body.
        const std::vector<Vector2> crossings =
            (corner.x < xPos ? bezierLowerMouth : bezierUpperMouth).GetIntersectionsX(xPos);
        if (!crossings.empty()) z = -crossings.front().y;
    }
    const bool atBorder = platform::NearlyEqual(xPos, StartX()) || platform::NearlyEqual(xPos, EndX());
    const float t = BodyPlane(*constructor_, true).TOf({xPos, z});
    if (!atBorder) return HoleRange{t, 2};
    // A border point in the middle of the belly has t = 1 and gives {0.998, 1}, while t = 0.9
    // gives {0.9, 1}. The range ends at 1 instead of 2 because the belly itself belongs to the
    // border here.
    return HoleRange{platform::Min(t, 0.998f), 1}; // the border of a hole needs more than one point
}

// Behind the lips is a cavity that ends in one point between back and belly.
class BodyMouthTopData::Builder : public MouthBuilder {
public:
    Builder(BodyMouthTopData& mouth, MeshCreationData& mesh, N_FishSkinnerBase& skinner)
        : MouthBuilder(mouth, mesh, skinner, BodyPlane(*mouth.constructor_, true)), m_(mouth) {
        upper_.hint = BoneHint::UpperJaw;
        upper_.lip = &mouth.bezierUpperLip;
        upper_.rows = mouth.upperLipHeightSteps_;
        upper_.lipHeight = mouth.upperJawDistance;
        upper_.exit = OnPlane(mouth.bezierUpperMouth.firstPoint());
        upper_.normalSign = -1;
        lower_.hint = BoneHint::LowerJaw;
        lower_.lip = &mouth.bezierLowerLip;
        lower_.rows = mouth.lowerLipHeightSteps_;
        lower_.lipHeight = mouth.lowerJawDistance;
        lower_.exit = OnPlane(mouth.bezierLowerMouth.firstPoint());
    }
    void Build() { MouthBuilder::Build(*m_.seam_, m_.mouthLengthSteps_); }

private:
    // Converts a point of the top view to x and z. GetTPositions reverses the same sign; if the
    // two differed, the lips would miss the hole.
    static Vector2 OnPlane(Vector2 point) { return {point.x, -point.y}; }

    Vector2 PointOfJaw(const Jaw& jaw, float way) const override {
        const Bezier& line = &jaw == &upper_ ? m_.bezierUpperMouth : m_.bezierLowerMouth;
        // The curves run from the middle to the corner, while way starts at the corner, hence 1 -
        // way.
        return OnPlane(line.GetBezierPointAtPosition(1 - way));
    }
    Vector2 PointOfMouth(float way) const override {
        return OnPlane(m_.bezierTopMouth.GetBezierPointAtPosition(1 - way));
    }
    float WayAt(float column) const override { return column; }
    // Rises from 0 at the corner over 0.75 halfway to 1 in the middle. For a jaw line with three
    // control points, this is also the share of the jaw distance by which the line is shifted at
    // that place, since only its last point is fixed.
    float PowerAt(float way) const override { return 1 - (1 - way) * (1 - way); }
    Vector3 Inwards(Vector3, float) const override { return {0, -1, 0}; }

    void AddThroat() override {
        const Vector2 start = m_.bezierTopMouth.firstPoint();
        // The throat lies midway between back and belly: with crossings at y = -3 and 2, at -0.5.
        // Fewer than two crossings have no such middle, so a point derived from the start of the
        // mouth line replaces it.
        const std::vector<Vector2> crossings = m_.fishData_->bezierSide.GetIntersectionsX(start.x);
        FCResultVertexData vertex;
        vertex.vertex =
            crossings.size() >= 2 ? Vector3((crossings[0] + crossings[1]) * 0.5f) : Vector3(start.x, -start.y - 1, 0);
        vertex.normal = {0, -1, 0}; // points out of the mouth
        vertex.uv = UvOf(0, 0.5f);
        throat_ = Add(vertex, WeightWithoutAddOn(vertex.vertex, BoneHint::None));
    }
    void AddInside(int column, float way) override {
        const auto add = [&](const Jaw& jaw) {
            FCResultVertexData vertex = jaw.edge;
            vertex.uv = UvOf(1, way);
            vertex.uvOverlay = FishData::NoOverlayUv;
            return Add(vertex, column == 0 ? BoneHint::JawOrigin : jaw.hint, PowerAt(way));
        };
        const int lower = add(lower_), upper = add(upper_);
        // Each column after the first adds one triangle per jaw, from the previous edge vertex to
        // the new one and the throat. AddThroat must have run by then. The jaws face each other,
        // hence the opposite order of corners.
        if (column > 0) {
            Triangle(lowerBefore_, lower, throat_);
            Triangle(upperBefore_, throat_, upper);
        }
        lowerBefore_ = lower;
        upperBefore_ = upper;
    }
    Vector2 UvOf(float outerAmount, float way) const {
        return m_.uvRect->TransformUV(mouthUVStartX + (1 - way) * (1 - mouthUVStartX), outerAmount);
    }

    BodyMouthTopData& m_;
    int throat_ = 0, lowerBefore_ = 0, upperBefore_ = 0;
};

void BodyMouthTopData::AddVerticesAndTriangles(MeshCreationData& mesh, N_FishSkinnerBase& skinner) {
    Builder(*this, mesh, skinner).Build();
}

} // namespace Shoalcore
