#include "engine/species/fins/FinData.h"

#include "engine/base/FishGeneratorConfig.h"
#include "engine/contract/animals/N_FishSkinnerBase.h"
#include "engine/fish/body/FishConstructor.h"
#include "engine/maths/ShcHelper.h"
#include "engine/species/FishData.h"

#include <algorithm>

namespace Shoalcore {
namespace {
constexpr float farDistance = 200; // longer than any fin
}

using platform::Vector2, platform::Vector3;

void FinData::Describe(platform::Fields<FinData>& f) {
    f("finType", &FinData::finType);
    f("bezier", &FinData::bezier);
    f("tOfFirstSpine", &FinData::tOfFirstSpine).AtLeast(0).AtMost(1);
    f("tOfLastSpine", &FinData::tOfLastSpine).AtLeast(0).AtMost(1);
    f("stiffnessOfFirstSpine", &FinData::stiffnessOfFirstSpine).AtLeast(0).AtMost(1);
    f("stiffnessOfLastSpine", &FinData::stiffnessOfLastSpine).AtLeast(0).AtMost(1);
    f("pecFinType", &FinData::pecFinType);
    f("pelvicAngle", &FinData::pelvicAngle);
    f("pectoralXPosition", &FinData::pectoralXPosition).AtLeast(0).AtMost(100);
    f("isStatic", &FinData::isStatic);
    f("isSoft", &FinData::isSoft);
    f("maxBackAngle", &FinData::maxBackAngle);
    f("maxFrontAngle", &FinData::maxFrontAngle);
    f("relativeDefaultAngle", &FinData::relativeDefaultAngle);
    f("bendBezier", &FinData::bendBezier);
    f("directionInterpolationBezier", &FinData::directionInterpolationBezier);
    f("textureData", &FinData::textureData);
}

void FinData::PrepareAfterLoad() {
    const auto bind = [this](TextureDataSimple& data) {
        for (StencilTexAndFillAggregate& marking : data.spriteAggregate)
            if (marking.useFinTexAgg()) marking.finTextureAggregate->AssignFinData(*this, marking);
    };
    for (TextureData& data : textureData) {
        bind(data);
        for (TextureDataSimple& variant : data.auxilliaryData) bind(variant);
    }
}

void FinData::Shape(const FishConstructor& constructor, const FishData& species) {
    if (isPectoralFin())
        DerivePectoralShape(constructor, species);
    else
        DeriveShape(species);
    fishData_ = &species;
}

FinGrid FinData::GridFor(const FishGeneratorConfig& config, float sizeInUnits) const {
    const float steps = platform::Round((isSoft ? 1.5f : 1) *
                                        static_cast<float>(config.lodData.front().GetLengthStepsBySize(sizeInUnits)));
    const auto count = [steps](float length, float divisor, int least) {
        return platform::Max(least, platform::CeilToInt(length * steps / divisor));
    };
    return {isPectoralFin() ? count(seamWidth_, 66, 4)
                            : count(platform::Max(seamWidth_, edgeWidth_), 120, isTailFin() ? 5 : 3),
            count(rayLength_, isPectoralFin() ? 200 : 300, 2)};
}

// Moves the outline onto the body, into the cross-section at pectoralXPosition.
void FinData::DerivePectoralShape(const FishConstructor& constructor, const FishData& species) {
    const ShcHelper::Extent extent = ShcHelper::GetMinMaxY(species.bezierSide, pectoralXPosition);
    const float top = extent.min + 0.001f, unit = (extent.max - 0.001f - top) / 100;
    const Vector2 first = bezier.firstPoint(), last = bezier.lastPoint();
    const auto onBody = [&](Vector2 root) {
        const float y = top + root.y * unit;
        return Vector2(-constructor.GetVertexDataXY(pectoralXPosition, y).vertex.z, y);
    };
    const Vector2 front = onBody(first), rear = onBody(last);
    std::vector<Vector2> points = bezier.points();
    for (Vector2& point : points)
        point = {(front.x + rear.x) / 2 + unit * ((point.x - first.x) + (point.x - last.x)) / 2, top + unit * point.y};
    points.front() = front;
    points.back() = rear;
    pecFinBezier_ = Bezier(std::move(points));

    firstDirVector_ = (pecFinBezier_.GetBezierPointAtPosition(tOfFirstSpine) - front).Normalized();
    lastDirVector_ = (pecFinBezier_.GetBezierPointAtPosition(tOfLastSpine) - rear).Normalized();
    seamWidth_ = platform::Distance(front, rear);
    rayLength_ = pecFinBezier_.dimension().x;
    SetPictureRange(pecFinBezier_.minPosition(), pecFinBezier_.maxPosition());
}

void FinData::DeriveShape(const FishData& species) {
    const Bezier& side = species.bezierSide;
    firstSpineTOnSide_ = side.GetClosestTOnBezier(bezier.firstPoint());
    lastSpineTOnSide_ = side.GetClosestTOnBezier(bezier.lastPoint());
    const Vector2 firstRoot = side.GetBezierPointAtPosition(firstSpineTOnSide_);
    const Vector2 lastRoot = side.GetBezierPointAtPosition(lastSpineTOnSide_);
    const Vector2 firstTip = bezier.GetBezierPointAtPosition(tOfFirstSpine);
    const Vector2 lastTip = bezier.GetBezierPointAtPosition(tOfLastSpine);
    Vector2 low = bezier.minPosition(), high = bezier.maxPosition();
    if (isTailFin()) {
        seamSegmentWidth_ = {platform::Distance(firstRoot, side.lastPoint()),
                             platform::Distance(side.firstPoint(), side.lastPoint()),
                             platform::Distance(lastRoot, side.firstPoint())};
        seamWidth_ = seamSegmentWidth_[0] + seamSegmentWidth_[1] + seamSegmentWidth_[2];
        edgeWidth_ = std::fabs(firstTip.y - lastTip.y);
    } else {
        seamWidth_ = platform::Distance(bezier.firstPoint(), bezier.lastPoint());
        edgeWidth_ = std::fabs(firstTip.x - lastTip.x);
        for (int i = 1; i < 11; ++i) { // extend the texture down to the body
            const Vector2 root = side.GetBezierPointAtPosition(
                platform::LerpUnclamped(firstSpineTOnSide_, lastSpineTOnSide_, static_cast<float>(i) / 11));
            low = platform::Min(low, root);
            high = platform::Max(high, root);
        }
    }

    const Vector2 firstRay = firstTip - firstRoot, lastRay = lastTip - lastRoot;
    rayLength_ = platform::Max(firstRay.Length(), lastRay.Length());
    firstDirVector_ = firstRay.Normalized();
    lastDirVector_ = lastRay.Normalized();
    const Vector2 middle = (bezier.firstPoint() + bezier.lastPoint()) * 0.5f;
    const Vector2 way = (firstDirVector_ + lastDirVector_).Normalized();
    const std::vector<Vector2> tips = bezier.GetIntersectionWithLine(middle, middle + way * 1000);
    if (!tips.empty()) rayLength_ = platform::Max(rayLength_, platform::Distance(middle, tips.front()));
    SetPictureRange(low, high);
}

// Sets the part of the fin's plane that the texture covers: from `low` to `high`, and a margin, since moving rays can
// reach further than they do at rest.
void FinData::SetPictureRange(Vector2 low, Vector2 high) {
    const Vector2 margin = (high - low) * 0.15f;
    for (int axis = 0; axis < 2; ++axis) {
        if (firstDirVector_[axis] > 0 || lastDirVector_[axis] > 0) high[axis] += margin[axis];
        if (firstDirVector_[axis] < 0 || lastDirVector_[axis] < 0) low[axis] -= margin[axis];
    }
    uvMinPos_ = low;
    uvRange_ = high - low;
}

class FinData::MeshBuilder {
public:
    MeshBuilder(const FinData& fin, const FinGrid& grid, const FishConstructor& constructor,
                const N_FishSkinnerBase& skinner, FinType builtAs, bool mirroredZ,
                std::span<const float> tPositionsSideBezier)
        : f_(fin),
          grid_(grid),
          side_(fin.fishData_->bezierSide),
          outline_(fin.isPectoralFin() ? fin.pecFinBezier_ : fin.bezier),
          constructor_(constructor),
          skinner_(skinner),
          type_(builtAs),
          mirroredZ_(mirroredZ),
          columns_(tPositionsSideBezier),
          rays_(static_cast<size_t>(grid.rays)) {}

    FinMesh Build();

private:
    struct Ray {
        Vector2 root, tip, direction;
        float reach = 0;            // distance between root and outline
        Vector3 direction3;         // in the frame of the mesh
        std::optional<Vector2> gap; // a corner of the body between this ray and the previous one
    };

    void LayRay(size_t i);
    Vector2 TailRoot(size_t i);
    Vector2 RootOnBody(size_t i, Vector2 direction);
    void CloseGap(size_t i, float t);
    void Enlarge(size_t i);
    void AddPoint(size_t i, int step);
    void AddRoot(size_t i, Vector3 position, Vector3 scaled);
    Vector3 AuxNormal(const Ray& ray) const;

    float ShareOf(size_t i) const { return static_cast<float>(i) / static_cast<float>(grid_.rays - 1); }
    Vector2 OnSide(float t) const { return side_.GetBezierPointAtPosition(t); }
    Vector3 Scaled(Vector3 point) const {
        const Vector3 scaled = (point + skinner_.modelOffset()) * skinner_.modelScale();
        return {scaled.x, -scaled.y, scaled.z};
    }
    int GridPoint(size_t i, int step) const { return static_cast<int>(i) * grid_.steps + step; }

    const FinData& f_;
    const FinGrid grid_;
    const Bezier &side_, &outline_;
    const FishConstructor& constructor_;
    const N_FishSkinnerBase& skinner_;
    const FinType type_;
    const bool mirroredZ_;
    const std::span<const float> columns_;
    std::vector<Ray> rays_;
    FinMesh mesh_;
    bool pastLast_ = false, pastFirst_ = false; // whether the tail's upper and lower corner already have a ray
    std::optional<std::pair<float, Vector2>> gapFrom_;
};

FinMesh FinData::FillMeshData(const FinGrid& grid, const FishConstructor& constructor, const N_FishSkinnerBase& skinner,
                              FinType builtAs, bool mirroredZ, std::span<const float> tPositionsSideBezier) const {
    return MeshBuilder(*this, grid, constructor, skinner, builtAs, mirroredZ, tPositionsSideBezier).Build();
}

FinMesh FinData::MeshBuilder::Build() {
    for (size_t i = 0; i < rays_.size(); ++i) LayRay(i);
    for (size_t i = 1; i < rays_.size(); ++i) Enlarge(i);
    for (size_t i = 0; i < rays_.size(); ++i)
        for (int step = 0; step < grid_.steps; ++step) AddPoint(i, step);
    return std::move(mesh_);
}

void FinData::MeshBuilder::LayRay(size_t i) {
    Ray& ray = rays_[i];
    const float share = ShareOf(i);
    const float way = f_.directionInterpolationBezier.IsEmpty()
                          ? share
                          : platform::Clamp01(f_.directionInterpolationBezier.GetBezierPointYAtPosition(share));
    ray.direction = platform::LerpUnclamped(f_.firstDirVector_, f_.lastDirVector_, way);
    const Vector2 d = ray.direction;
    ray.direction3 = f_.isPectoralFin() ? Vector3(0, -d.y, mirroredZ_ ? d.x : -d.x) : Vector3(d.x, -d.y, 0);
    if (f_.finType == FinType::PelvicFinL)
        ray.direction3 =
            platform::AngleAxis(mirroredZ_ ? -f_.pelvicAngle : f_.pelvicAngle, platform::AxisX) * ray.direction3;
    ray.direction3 = ray.direction3.Normalized();

    ray.root = f_.isTailFin() ? TailRoot(i) : RootOnBody(i, d);
    if (i == 0) {
        ray.tip = outline_.GetBezierPointAtPosition(f_.tOfFirstSpine);
    } else if (i + 1 == rays_.size()) {
        ray.tip = outline_.GetBezierPointAtPosition(f_.tOfLastSpine);
    } else {
        ray.tip = ray.root + d;
        float farthest = -1;
        for (const Vector2 crossing : outline_.GetIntersectionWithLine(ray.root, ray.root + d * farDistance)) {
            if (platform::SqrDistance(crossing, ray.root) <= farthest) continue;
            farthest = platform::SqrDistance(crossing, ray.root);
            ray.tip = crossing;
        }
    }
    ray.reach = platform::Distance(ray.tip, ray.root);
}

// Returns the root of ray `i` of a tail fin. The roots run along the end of the back, down the tail and along the end
// of the belly. Both corners of the tail get a ray.
Vector2 FinData::MeshBuilder::TailRoot(size_t i) {
    const auto [back, tail, belly] = f_.seamSegmentWidth_;
    const float first = f_.firstSpineTOnSide_, last = f_.lastSpineTOnSide_;
    const float halfSpacing = f_.seamWidth_ / static_cast<float>(grid_.rays - 1) * 0.5f;
    float way = ShareOf(i) * f_.seamWidth_;
    if (way < back && first < 0.9999f) {
        const float share = platform::Clamp01(way / back);
        const bool atCorner = i > 0 && back - way < halfSpacing;
        pastLast_ = pastLast_ || atCorner || share >= 0.99f;
        return atCorner ? side_.lastPoint() : OnSide(platform::LerpUnclamped(first, 1, share));
    }
    way -= back;
    const bool endsAtCorner = last < 0.0001f;
    if (endsAtCorner || way < tail) {
        if (!pastLast_) {
            pastLast_ = true;
            return side_.lastPoint();
        }
        if (tail - way < halfSpacing) {
            pastFirst_ = true;
            return side_.firstPoint();
        }
        return platform::Lerp(side_.lastPoint(), side_.firstPoint(), way / (tail + (endsAtCorner ? belly : 0)));
    }
    if (!pastFirst_) {
        pastFirst_ = true;
        return side_.firstPoint();
    }
    return OnSide(platform::Clamp01((way - tail) / belly) * last);
}

Vector2 FinData::MeshBuilder::RootOnBody(size_t i, Vector2 direction) {
    if (f_.isPectoralFin()) {
        if (i == 0) return outline_.firstPoint();
        if (i + 1 == rays_.size()) return outline_.lastPoint();
        const float y = platform::LerpUnclamped(outline_.firstPoint().y, outline_.lastPoint().y, ShareOf(i));
        return {-constructor_.GetVertexDataXY(f_.pectoralXPosition, y).vertex.z, y};
    }
    // The body's mesh is straight between its columns, so take the root from that straight line, not from the curved
    // outline. Then move it a little into the body.
    const float t = platform::LerpUnclamped(f_.firstSpineTOnSide_, f_.lastSpineTOnSide_, ShareOf(i));
    const auto next = std::lower_bound(columns_.begin(), columns_.end(), t);
    if (next == columns_.begin() || next == columns_.end()) return OnSide(t) - direction * 0.5f;
    const float before = *(next - 1);
    const Vector2 onEdge = platform::Lerp(OnSide(before), OnSide(*next), platform::InverseLerp(before, *next, t));
    rays_[i].root = onEdge - direction * 0.5f;
    if (type_ == FinType::BackFin || type_ == FinType::AnalFin) CloseGap(i, t);
    return rays_[i].root;
}

// If a corner of the body's mesh protrudes between this ray and the previous one, stores the corner in Ray::gap:
// triangles must close the gap there.
void FinData::MeshBuilder::CloseGap(size_t i, float t) {
    const Vector2 root = rays_[i].root;
    if (gapFrom_) {
        const auto [from, rootBefore] = *gapFrom_;
        const bool above = type_ == FinType::BackFin;
        for (const float column : columns_) {
            if (column <= platform::Min(from, t) || column >= platform::Max(from, t)) continue;
            const Vector2 corner = OnSide(column);
            if (!ShcHelper::IsLeft(above ? rootBefore : root, above ? root : rootBefore, corner)) continue;
            rays_[i].gap = corner;
            break;
        }
    }
    gapFrom_ = {t, root};
}

// If the outline bulges between the tips of two rays, lengthens the rays that are too short for it. Otherwise the
// texture would be cut off there.
void FinData::MeshBuilder::Enlarge(size_t i) {
    Ray &a = rays_[i - 1], &b = rays_[i];
    const Vector2 middle = (a.root + b.root) * 0.5f, way = (a.direction + b.direction).Normalized();
    const std::vector<Vector2> crossings = outline_.GetIntersectionWithLine(middle, middle + way * farDistance);
    if (crossings.empty()) return;
    const Vector2 top = *std::max_element(crossings.begin(), crossings.end(), [&](Vector2 p, Vector2 q) {
        return platform::SqrDistance(p, middle) < platform::SqrDistance(q, middle);
    });
    const Vector2 tangent =
        outline_.GetBezierDerivatePointAtPosition(outline_.GetClosestTOnBezier(top)).Normalized() * farDistance;
    const LineSegment edge(top - tangent, top + tangent);
    const float longest = outline_.dimension().Length();
    for (Ray* ray : {&a, &b}) {
        const std::optional<Vector2> hit = edge.GetIntersection(ray->root, ray->root + ray->direction * farDistance);
        if (!hit || platform::Distance(*hit, ray->root) <= ray->reach) continue;
        ray->tip = ray->root + platform::ClampLength(*hit - ray->root, longest);
    }
}

void FinData::MeshBuilder::AddPoint(size_t i, int step) {
    const Ray& ray = rays_[i];
    const float height = static_cast<float>(step) / static_cast<float>(grid_.steps - 1);
    const Vector2 point = platform::LerpUnclamped(ray.root, ray.tip, height);
    const bool pectoral = f_.isPectoralFin();
    const Vector3 position =
        pectoral ? Vector3(f_.pectoralXPosition, point.y, mirroredZ_ ? point.x : -point.x) : Vector3(point);

    const Vector2 place = (point - f_.uvMinPos_) / f_.uvRange_;
    const Vector2 uv =
        f_.uvRect->TransformUV(platform::Clamp(place.x, -0.05f, 1.05f), platform::Clamp(place.y, -0.05f, 1.05f));
    const bool hasStickers = !pectoral && !f_.fishData_->useTopTextureProjection();
    const Vector2 overlay = hasStickers ? f_.fishData_->GetOverlayUv(position) : FishData::NoOverlayUv;
    mesh_.uvs.insert(mesh_.uvs.end(), 2, uv);
    mesh_.uvsCustomize.insert(mesh_.uvsCustomize.end(), 2, overlay);

    if (step == 0) {
        AddRoot(i, position, Scaled(position));
        return;
    }
    const float share = f_.isTailFin() ? std::sin(ShareOf(i) * platform::Pi) : ShareOf(i);
    mesh_.particles.push_back(
        {Scaled(position), platform::Clamp01(platform::Lerp(f_.stiffnessOfFirstSpine, f_.stiffnessOfLastSpine, share)),
         !f_.isSoft});
    mesh_.bones.push_back({GridPoint(i, step - 1), GridPoint(i, step)});
    if (i == 0) return;
    mesh_.bones.push_back({GridPoint(i - 1, step), GridPoint(i, step)});
    // Two triangles for each side, in the order front, back, front, back.
    const int inner = 2 * GridPoint(i, step - 1), outer = 2 * GridPoint(i, step);
    const int innerBefore = 2 * GridPoint(i - 1, step - 1), outerBefore = 2 * GridPoint(i - 1, step);
    const auto add = [this](int a, int b, int c) { mesh_.triangles.insert(mesh_.triangles.end(), {c, a, b}); };
    add(outerBefore, outer, inner);
    add(outerBefore + 1, inner + 1, outer + 1);
    add(outerBefore, inner, innerBefore);
    add(outerBefore + 1, innerBefore + 1, inner + 1);
}

Vector3 FinData::MeshBuilder::AuxNormal(const Ray& ray) const {
    if (f_.isPectoralFin()) return ray.direction3;
    const Vector2 tangent = side_.GetBezierDerivatePointAtPosition(side_.GetClosestTOnBezier(ray.root)).Normalized();
    return {tangent.y, tangent.x, 0};
}

void FinData::MeshBuilder::AddRoot(size_t i, Vector3 position, Vector3 scaled) {
    const Ray& ray = rays_[i];
    RootFishFinVerletParticle root;
    root.finType = type_;
    root.position = scaled;
    if (!f_.isTailFin()) root.auxNormal = AuxNormal(ray);
    root.boneWeight = skinner_.GetBoneWeight(position, BoneHint::None, nullptr, 1);
    if (const std::optional<Vector3> belly = constructor_.GetBellyOffset(position))
        root.bellyOffset = *belly * skinner_.modelScale();
    root.lengthToTop = platform::Distance(ray.root, ray.tip) * skinner_.modelScale();

    float down = 0, up = 0;
    if (!f_.bendBezier.IsEmpty()) {
        const float bend = f_.bendBezier.GetBezierPointYAtPosition(ShareOf(i));
        down = bend * f_.maxBackAngle;
        up = -bend * f_.maxFrontAngle;
        if (type_ == FinType::PectoralFinR) {
            std::swap(down, up);
            down = -down;
            up = -up;
        } else if (type_ != FinType::PectoralFinL && type_ != FinType::BackFin) {
            down = -down;
            up = -up;
        }
    }
    const Vector3 axis = f_.isPectoralFin() ? platform::AxisY : platform::AxisZ;
    root.upDirection = platform::AngleAxis(up, axis) * ray.direction3;
    root.downDirection = platform::AngleAxis(down, axis) * ray.direction3;

    if (i > 0 && ray.gap) {
        const int here = GridPoint(i, 0), before = GridPoint(i - 1, 0);
        const Vector3 gap(*ray.gap);
        mesh_.gapCloseInfos.push_back({FinType::None, here, before, gap, Scaled(gap), 2 * here, 2 * before});
        mesh_.gapCloseInfos.push_back({type_, before, here, gap, Scaled(gap), 2 * before + 1, 2 * here + 1});
    }
    mesh_.roots.push_back(root);
}

} // namespace Shoalcore
