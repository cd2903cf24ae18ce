/*
 * Turns an extension of the body, such as a fin or a horn, into rows of mesh vertices along a
 * path. RefreshPathBorders derives the left and right border from the path and the shape, and Init
 * uses the left one to decide where a vertical tail cuts off the body. AddVerticesAndTriangles
 * then hands over to Builder, which measures the shape, adds and joins the rows, and closes the
 * gap to the body. The differences between the types come from the table in KindOf. Builder relies
 * on the step counts and pointers that Init stores, so Init must come first.
 */
#include "engine/species/addons/BodyExtensionData.h"

#include "engine/fish/body/FishMeshBuilderConfig.h"
#include "engine/maths/ShcHelper.h"
#include "engine/species/FishData.h"
#include "engine/species/addons/AddOnBuilder.h"
#include "platform/base/Log.h"

#include <algorithm>
#include <limits>

namespace Shoalcore {
namespace {

constexpr float gapErrorCloseLength = 0.2f; // how far the faces of AddSkirt reach into the body

// How extensions of a type are built.
struct Kind {
    enum class Follows { Spine, Itself, Head }; // the bones that move the extension beyond its root
    enum class Root { OnBody, Drawn, Middle };  // moved onto the skin, left as authored, or moved to z = 0
    enum class Joint { Skirt, Sewn, Open }; // the gap to the body: closed by AddSkirt or SewTailToBody, or left open

    BodyExtensionType Type;
    bool IsPaintedWithBody = false; // as a part of the body's side view
    Follows Bones = Follows::Itself;
    Root Begins = Root::OnBody;
    Joint Closed = Joint::Skirt;
    float PowerExponent = 0.5f; // the bones' influence is (share of the path) ^ PowerExponent
    // A value above 1 makes the path end before the last row, which AddRow then caps at the end of
    // the path.
    float LastRow = 1;          // the path ends in row `rows - LastRow`
    // Reverses the triangles of a single sheet. Closed shapes ignore it, since JoinRows gives
    // their two surfaces fixed directions.
    bool TurnsFaces = false;
};

const Kind& KindOf(BodyExtensionType type) {
    using T = BodyExtensionType;
    using Follows = Kind::Follows;
    using Root = Kind::Root;
    using Joint = Kind::Joint;
    // Entries are found by Type, so their order is free except for the first, which serves as the
    // fallback. The table is static because Builder keeps a reference to its entry.
    static const Kind kinds[] = {
        {.Type = T::None},
        {.Type = T::BackFin, .IsPaintedWithBody = true},
        {.Type = T::TailFinVert,
         .IsPaintedWithBody = true,
         .Bones = Follows::Spine,
         .Begins = Root::Drawn,
         .Closed = Joint::Sewn},
        {.Type = T::TailFinHorz, .Bones = Follows::Spine, .Begins = Root::Middle, .Closed = Joint::Open},
        {.Type = T::AnalFin, .IsPaintedWithBody = true, .TurnsFaces = true},
        {.Type = T::PelvicFinLeft},
        {.Type = T::PelvicFinRight_Internal},
        {.Type = T::PectoralFinLeft, .PowerExponent = 0.1f},
        {.Type = T::PectoralFinRight_Internal},
        {.Type = T::Hammerhead, .LastRow = 1.9f},
        {.Type = T::_TailFinMixVH_Internal},
        {.Type = T::_TailFinMixHV_Internal},
        {.Type = T::Horn},
        {.Type = T::MantaMouth, .Bones = Follows::Head, .Begins = Root::Drawn},
        {.Type = T::AnalFinRay, .Begins = Root::Drawn},
        {.Type = T::AnalFinRayRight_Internal},
        {.Type = T::Antenna, .PowerExponent = 1},
    };
    const auto found = std::ranges::find(kinds, type, &Kind::Type);
    // A type without an entry is built with the defaults of Kind: moved by its own bones, rooted
    // on the skin and closed by a skirt.
    return found == std::end(kinds) ? kinds[0] : *found;
}

} // namespace

using platform::Vector2, platform::Vector3;

Vector3 ExtrusionPath::GetPointAtT(float t, BodyExtensionConstraint constraint) const {
    Vector3 point = bezier.GetBezierPointAtPosition(t);
    // Keeps a vertical extension in the middle plane of the body, whatever z its path has.
    if (constraint == BodyExtensionConstraint::Vertical) point.z = 0;
    return point;
}

Vector3 ExtrusionPath::GetSlopeAtT(float t) const { return bezier.GetBezierDerivatePointAtPosition(t).Normalized(); }

// Scales the path around a pivot and moves it by `offset`. With a pivot at x = 10, an offset of 5
// and a scale of 2, the pivot goes to 15 and a point at 12 goes to 19. A vertical tail is held at
// its foremost point instead of its first. The borders don't follow until RefreshPathBorders runs
// again.
void ExtrusionPath::MovePathAndScale(Vector3 offset, float scale, bool caseVertTailFin) {
    const Vector3 pivot = caseVertTailFin ? bezier.minXPosition() : bezier.firstPoint();
    std::vector<Vector3> points = bezier.points();
    for (Vector3& point : points) point = pivot + offset + (point - pivot) * scale;
    bezier.SetPoints(std::move(points));
}

// The path borders are left out because RefreshPathBorders derives them from the fields listed
// here.
void BodyExtensionData::Describe(platform::Fields<BodyExtensionData>& f) {
    f("type", &BodyExtensionData::type);
    f("constraint", &BodyExtensionData::constraint);
    f("extrusionPath", &BodyExtensionData::extrusionPath);
    f("extrusionShape", &BodyExtensionData::extrusionShape);
    f("shapeScaleXLeft", &BodyExtensionData::shapeScaleXLeft);
    f("shapeScaleXRight", &BodyExtensionData::shapeScaleXRight);
    f("shapeScaleY", &BodyExtensionData::shapeScaleY);
    f("textureData", &BodyExtensionData::textureData);
}

bool BodyExtensionData::usesSideTextureData() const { return KindOf(type).IsPaintedWithBody; }

void BodyExtensionData::RefreshPathBorders() {
    // Returns the path, moved sideways by the scaled width of the shape.
    const auto border = [this](const Bezier& scale, float width) {
        std::vector<Vector3> points = extrusionPath.bezier.points();
        for (size_t i = 0; i < points.size(); ++i) {
            // Spreads the control points evenly over the path: four points get the shares 0, 1/3,
            // 2/3 and 1. The path needs at least two points, or this divides by 0.
            const float share = static_cast<float>(i) / static_cast<float>(points.size() - 1);
            // The scale is a percentage: a scale of 50 and a width of -8 move the point by -4
            // along the normal.
            points[i] += extrusionPath.bezier.GetNormalAtPosition(share) *
                         (scale.GetBezierPointAtPosition(share).x * width * 0.01f);
        }
        return ExtrusionPath(Bezier3D(std::move(points)));
    };
    // The two ends of the shape's x range give the widths, so a shape that spans x = 0 puts its
    // borders on opposite sides of the path.
    leftPathBorder = border(shapeScaleXLeft, extrusionShape.minPosition().x);
    rightPathBorder = border(shapeScaleXRight, extrusionShape.maxPosition().x);
}

// Measures the box around both borders, so these must be up to date. An extension with its own
// texture may lean sideways, so its height is taken along the slant: 3 in z and 4 in y give 5.
Vector2 BodyExtensionData::Dimension() const {
    const Bezier3D &left = leftPathBorder.bezier, &right = rightPathBorder.bezier;
    const Vector3 size =
        platform::Max(left.maxPosition(), right.maxPosition()) - platform::Min(left.minPosition(), right.minPosition());
    return {size.x, usesSideTextureData() ? size.y : std::sqrt(size.z * size.z + size.y * size.y)};
}

// Returns how far to move the extension from its place on the body to its place in the side view,
// where the body is drawn with its unrolled length and circumference.
Vector2 BodyExtensionData::GetOffsetForSideTexView(const FishData& fData) const {
    if (!usesSideTextureData()) return {};
    const Bezier3D& path = extrusionPath.bezier;
    if (type == BodyExtensionType::TailFinVert) {
        // The tail's foremost point lands behind the unrolled body, at half its height.
        const Vector3 root = path.minXPosition();
        return {fData.maxBodyLengthCircumference() + tailfinOffsetXInTextureView - root.x,
                fData.maxBodyCircumference() * 0.5f - root.y};
    }
    const Bezier3D &left = leftPathBorder.bezier, &right = rightPathBorder.bezier;
    // Stretches the root's x with the body: at x = 50 and an unrolled length of 120, the offset is
    // 10, which leads to 60. In y, an extension that points down begins at the lower rim of the
    // view, and one that points up ends at 0: borders from -30 to -12 get an offset of 12 and fill
    // -18 to 0.
    return {path.firstPoint().x * (fData.maxBodyLengthCircumference() / 100 - 1),
            extrusionPath.PathShowsDown()
                ? fData.maxBodyCircumference() - platform::Min(left.minPosition().y, right.minPosition().y)
                : -platform::Max(left.maxPosition().y, right.maxPosition().y)};
}

void BodyExtensionData::ValidateAndRepairData(FishData& parent) {
    BodyEnhancementData::ValidateAndRepairData(parent);
    RefreshPathBorders();
    // An extension painted with the body needs no textures of its own. Any other needs at least
    // one, and a single sheet keeps just the first, having only one surface.
    if (usesSideTextureData()) {
        textureData.clear();
    } else if (textureData.empty()) {
        textureData.emplace_back().SetType(TextureDataType::Extension);
    } else if (!isShapeClosed()) {
        textureData.resize(1);
    }
}

bool BodyExtensionData::AffectsXPosition(float xPos) const {
    // There is no upper limit, as the tail replaces everything behind startX_. Init must have set
    // startX_ for this build.
    return type == BodyExtensionType::TailFinVert && (xPos >= startX_ || ShcHelper::IsClose(xPos, startX_));
}

std::optional<HoleRange> BodyExtensionData::GetTPositions(float xPos) const {
    // The column at startX_ is the rim of the hole, from back to belly. Columns behind it lie
    // wholly within the hole and have no edge. For other types, startX_ is 1000, so body positions
    // get no hole.
    if (platform::NearlyEqual(xPos, startX_)) return HoleRange{0, 1};
    if (startX_ < xPos) return HoleRange{-1, 2};
    return {};
}

std::vector<float> BodyExtensionData::GetAllXPositions() const {
    // Asks for a column exactly at the cut, so that the body's mesh ends there in a clean row.
    // From 100 on, there is no cut.
    if (startX_ < 100) return {startX_};
    return {};
}

void BodyExtensionData::Init(const FishConstructor& constructor, const FishMeshBuilderConfig& config,
                             const FishData& parent) {
    BodyEnhancementData::Init(constructor, config, parent);
    // Lies far behind the body and so stands for "no hole".
    startX_ = 1000;
    if (type == BodyExtensionType::TailFinVert) {
        // Cuts the body half a unit in front of the tail's left border: a foremost x of 92 gives
        // 91.5. The border must be up to date by now, as Init doesn't refresh it. The seam is
        // created only here, after the base class has cleared it.
        startX_ = leftPathBorder.bezier.minPosition().x - 0.5f;
        if (startX_ < 100) seam_.emplace();
    }
    const float steps = static_cast<float>(config.baseBodyWidthSteps);
    // A path of length 40 with 10 width steps gets 10 rows. The minimum of 3 also keeps the
    // divisor in AddRow positive for each LastRow in the table.
    pathStepCount_ =
        platform::Max(3, platform::RoundToInt(extrusionPath.bezier.lengthApproximation() * steps * 0.025f));
    shapeStepCount_ = platform::RoundToInt(extrusionShape.lengthApproximation() * steps * 0.02f);
    // A closed shape needs an even count, since its two surfaces share it: 13 becomes 12, or 6
    // columns each. The minimum of 6 leaves each surface 3 columns, the same as for a single
    // sheet.
    shapeStepCount_ = isShapeClosed() ? platform::Max(6, shapeStepCount_ / 2 * 2) : platform::Max(3, shapeStepCount_);
}

// Builds the extension's mesh from rows of vertices along its path. A closed shape has two surfaces, so its rows have
// two vertices per column; a single sheet has one.
class BodyExtensionData::Builder : public AddOnBuilder {
public:
    Builder(BodyExtensionData& extension, MeshCreationData& mesh, N_FishSkinnerBase& skinner)
        : AddOnBuilder(extension, mesh, skinner, BodyPlane(*extension.constructor_, false)),
          e_(extension),
          kind_(KindOf(extension.type)),
          body_(*extension.constructor_),
          closed_(extension.isShapeClosed()),
          rows_(extension.pathStepCount_),
          columns_(closed_ ? extension.shapeStepCount_ / 2 : extension.shapeStepCount_) {}

    void Build();

private:
    // One surface of the shape. A single sheet has only the first.
    struct Surface {
        std::vector<float> height;                 // height above the middle of the shape, for each column
        std::vector<Vector3> toBody;               // how far the first row was moved onto the body, for each column
        std::vector<std::pair<int, Vector3>> root; // vertices of the first row, with the body's normals
        const TextureUVRect* rect = nullptr;
    };
    struct Row {
        float pathT = 0;
        BoneHint hint = BoneHint::None;
        float power = 0;
    };

    void MeasureShape();
    float RelativeHeightAt(float pathT) const;
    void AddRow(int row);
    void AddVertex(const Row& row, bool isFirst, size_t column, Vector3 base, Vector3 extrusion, Surface& surface);
    std::optional<FCResultVertexData> OnBody(Vector3 position) const;
    static void AroundMiddle(FCResultVertexData& onBody, float side);
    Vector2 UvOf(Vector3 base) const;
    void JoinRows(int row);
    void SewTailToBody();
    void AddSkirt(const Surface& surface, bool isLower);

    BodyExtensionData& e_;
    const Kind& kind_;
    const FishConstructor& body_;
    const bool closed_;
    const int rows_, columns_;
    // JoinRows computes indices from here, so nothing else may add vertices to the mesh until all
    // rows are in.
    int firstVertex_ = 0;
    Surface first_, second_;
    std::vector<PointIndexPair> edges_; // pairs of vertices along the edges where both surfaces meet
    std::vector<int> tailRoots_;        // the line along which a vertical tail meets the body
    Vector3 uvMinPos_, uvMaxPos_;
};

void BodyExtensionData::AddVerticesAndTriangles(MeshCreationData& mesh, N_FishSkinnerBase& skinner) {
    Builder(*this, mesh, skinner).Build();
}

// Builds the rows first, then the normals, and last the joint to the body, which copies finished
// vertices, normals included.
void BodyExtensionData::Builder::Build() {
    e_.RefreshPathBorders();
    const Bezier3D &left = e_.leftPathBorder.bezier, &right = e_.rightPathBorder.bezier;
    uvMinPos_ = platform::Min(left.minPosition(), right.minPosition());
    uvMaxPos_ = platform::Max(left.maxPosition(), right.maxPosition());
    // uvRectOne must be set before the build. Without a uvRectTwo, both surfaces show the same
    // picture.
    first_.rect = &*e_.uvRectOne;
    second_.rect = e_.uvRectTwo ? &*e_.uvRectTwo : first_.rect;
    MeasureShape();

    // Limits CalculateNormals to the triangles of this extension.
    const int firstTriangle = mesh.tIdx();
    firstVertex_ = mesh.vIdx();
    for (int row = 0; row < rows_; ++row) {
        AddRow(row);
        if (row > 0) JoinRows(row);
    }
    mesh.CalculateNormals(firstTriangle, mesh.tIdx(), edges_);
    // Must follow CalculateNormals so that the body's normals have the last word at the root,
    // where the shading should pass smoothly from body to extension.
    for (const Surface* surface : {&first_, &second_})
        for (const auto& [vertex, normal] : surface->root) mesh.SetNormal(vertex, normal);

    if (kind_.Closed == Kind::Joint::Sewn) {
        // The seam is missing if the tail begins too far back to cut the body. The fin then stays
        // unsewn.
        if (e_.seam_ && !e_.seam_->indices().empty() && !tailRoots_.empty()) SewTailToBody();
    } else if (kind_.Closed == Kind::Joint::Skirt) {
        AddSkirt(first_, !closed_);
        if (closed_) AddSkirt(second_, true);
    }
}

// Finds the height of both surfaces at each column of the shape. It is 0 at the first and the last column.
void BodyExtensionData::Builder::MeasureShape() {
    const size_t count = static_cast<size_t>(columns_);
    for (Surface* surface : {&first_, &second_}) {
        surface->height.assign(count, 0);
        surface->toBody.assign(count, {});
    }
    const float from = e_.extrusionShape.minPosition().x, to = e_.extrusionShape.maxPosition().x;
    for (size_t i = 1; i + 1 < count; ++i) {
        const float share = static_cast<float>(i) / static_cast<float>(count - 1);
        // The factor 0.99 keeps the samples slightly short of the far end: from -10 to 10 with 5
        // columns, the middle one is taken at -0.1.
        const std::vector<Vector2> crossings = e_.extrusionShape.GetIntersectionsX(from + (to - from) * 0.99f * share);
        if (crossings.empty()) {
            platform::Log(platform::LogLevel::Warning, "AddVerticesAndTriangles extrusionShape height problem");
            // The column keeps the height 0, so the surfaces touch there, but the build goes on.
            continue;
        }
        // Only the outermost crossings count if the outline crosses the column more than twice.
        // With a single crossing, both surfaces get the same height.
        const auto [low, high] =
            std::minmax_element(crossings.begin(), crossings.end(), [](Vector2 a, Vector2 b) { return a.y < b.y; });
        first_.height[i] = low->y;
        second_.height[i] = high->y;
    }
}

// Reads the height, in percent, from a curve that runs from y = 0 at the root to y = -100 at the
// tip: pathT = 0.25 looks at y = -25. If the curve doesn't reach that y, its point at the share
// pathT is used instead.
float BodyExtensionData::Builder::RelativeHeightAt(float pathT) const {
    const std::vector<Vector2> crossings = e_.shapeScaleY.GetIntersectionsY(-100 * pathT);
    return crossings.empty() ? e_.shapeScaleY.GetBezierPointAtPosition(pathT).x : crossings.front().x;
}

void BodyExtensionData::Builder::AddRow(int index) {
    Row row;
    // With 10 rows and a LastRow of 1, row 9 gets 9 / 9 = 1. With 1.9, row 8 gets 8 / 8.1 = 0.99
    // and row 9 is capped at 1, so the last two rows nearly coincide and close the tip.
    row.pathT = platform::Min(static_cast<float>(index) / (static_cast<float>(rows_) - kind_.LastRow), 1.0f);
    // The first row of an extension with its own bones gets no hint, because it has to stay with
    // the body. Those that follow the spine get none in any row.
    if (kind_.Bones == Kind::Follows::Head)
        row.hint = BoneHint::Neck;
    else if (index > 0 && kind_.Bones == Kind::Follows::Itself)
        row.hint = BoneHint::Extension;
    // A smaller exponent lets the bones take hold nearer to the root: at a quarter of the path,
    // 0.5 gives 0.5, while 0.1 gives 0.87. The first row always gets 0.
    row.power = std::pow(row.pathT, kind_.PowerExponent);

    const Vector3 left = e_.leftPathBorder.GetPointAtT(row.pathT, e_.constraint);
    const Vector3 right = e_.rightPathBorder.GetPointAtT(row.pathT, e_.constraint);
    // A closed shape gains its thickness at right angles to both its width and its path. Swapping
    // the operands would exchange the sides of the two surfaces.
    const Vector3 direction =
        closed_ ? platform::Cross(right - left, e_.extrusionPath.GetSlopeAtT(row.pathT)).Normalized() : platform::AxisZ;
    const float height = RelativeHeightAt(row.pathT) * 0.01f;
    for (size_t column = 0; column < static_cast<size_t>(columns_); ++column) {
        // The pair is noted before its vertices exist, so the two calls of AddVertex below must
        // add exactly one vertex each, one right after the other.
        if (closed_ && (column == 0 || column + 1 == static_cast<size_t>(columns_)))
            edges_.push_back({mesh.vIdx(), mesh.vIdx() + 1});
        const float share = static_cast<float>(column) / static_cast<float>(columns_ - 1);
        const Vector3 base = platform::LerpUnclamped(left, right, share);
        AddVertex(row, index == 0, column, base, direction * (height * first_.height[column]), first_);
        if (closed_) AddVertex(row, index == 0, column, base, direction * (height * second_.height[column]), second_);
    }
}

void BodyExtensionData::Builder::AddVertex(const Row& row, bool isFirst, size_t column, Vector3 base, Vector3 extrusion,
                                           Surface& surface) {
    const int index = mesh.vIdx();
    FCResultVertexData vertex;
    // Uses the position before extrusion and before the move onto the body, so neither distorts
    // the picture.
    vertex.uv = surface.rect->TransformUV(UvOf(base));
    vertex.vertex = base + extrusion;
    if (!isFirst) {
        // The shift of the root fades out along the path, which avoids a kink behind the first
        // row: a column moved by 4 at the root is moved by 3 at pathT = 0.25 and by 0 at the tip.
        vertex.vertex += surface.toBody[column] * (1 - row.pathT);
    } else if (kind_.Begins == Kind::Root::Middle) {
        vertex.vertex.z = 0;
    } else if (kind_.Begins == Kind::Root::OnBody) {
        // Where the body has no matching point, the vertex stays as authored and isn't listed in
        // `root`, so AddSkirt passes over it.
        if (std::optional<FCResultVertexData> onBody = OnBody(vertex.vertex)) {
            if (closed_ && std::fabs(base.z) < 1e-3f) AroundMiddle(*onBody, extrusion.z);
            // Must be taken before the position is overwritten, as the later rows need the
            // difference.
            surface.toBody[column] = onBody->vertex - vertex.vertex;
            vertex.vertex = onBody->vertex;
            vertex.normal = onBody->normal;
            surface.root.emplace_back(index, onBody->normal);
        }
    }
    body_.CheckBelly(mesh.openBelly, vertex.vertex, index, 1 - row.power);
    platform::BoneWeight weight = Weight(vertex.vertex, row.hint, row.power);
    if (kind_.Closed == Kind::Joint::Sewn) {
        // Within the body's length, the tail may not stand out beyond the skin, so its z is
        // limited to the body's surface. The weight depends on the position and is computed anew.
        if (vertex.vertex.x <= 100) {
            const float surfaceZ = body_.GetVertexDataXY(base.x, base.y).vertex.z;
            if (vertex.vertex.z > surfaceZ) {
                vertex.vertex.z = surfaceZ;
                weight = Weight(vertex.vertex, row.hint, row.power);
            }
        }
        // The tail meets the body along its left border, which is column 0 of every row, and not
        // along its first row. A closed shape adds two entries per row, one for each surface.
        if (column == 0) tailRoots_.push_back(index);
    }
    vertex.uvOverlay = e_.fishData_->GetOverlayUv(vertex.vertex);
    Add(vertex, weight);
}

// Moves a point to the half of the body on which its surface lies: extensions on the back or the forehead have one
// surface on each half. The edges stay at z = 0.
void BodyExtensionData::Builder::AroundMiddle(FCResultVertexData& onBody, float side) {
    // An extrusion towards negative z keeps the z found on the body, one towards positive z
    // mirrors it, and none at all, as on the edges, sets it to 0.
    const float half = side < 0 ? 1.0f : side > 0 ? -1.0f : 0.0f;
    onBody.vertex.z *= half;
    onBody.normal.z *= half;
}

// Finds the body's surface at a vertex of the first row. A closed shape is looked up from the side
// by x and y, a single sheet from above or below by x and z, depending on where its path points.
std::optional<FCResultVertexData> BodyExtensionData::Builder::OnBody(Vector3 position) const {
    if (closed_) return body_.GetVertexDataXY(position.x, position.y);
    const float t = body_.GetTxz(position.x, position.z, !e_.extrusionPath.PathShowsDown());
    // A negative t means that there is no such point, but one just below 0 is taken as a rounding
    // error and clamped.
    if (t < 0 && !ShcHelper::IsClose(t, 0)) return {};
    return body_.GetVertexDataXT(position.x, platform::Clamp01(t));
}

// Returns the place within the box around the borders, as shares from 0 to 1. For closed shapes, v
// falls with the distance from the corner at the greatest y and the least z, measured in y and z
// together: in a box of 4 by 3, the opposite corner is 5 away and gets v = 0. The box must have a
// length in x.
Vector2 BodyExtensionData::Builder::UvOf(Vector3 base) const {
    const Vector3 range = uvMaxPos_ - uvMinPos_;
    const float u = (base.x - uvMinPos_.x) / range.x;
    if (!closed_) return {u, (base.y - uvMinPos_.y) / range.y};
    const float z = base.z - uvMinPos_.z, y = uvMaxPos_.y - base.y;
    return {u, 1 - std::sqrt(z * z + y * y) / std::sqrt(range.z * range.z + range.y * range.y)};
}

void BodyExtensionData::Builder::JoinRows(int row) {
    for (int column = 1; column < columns_; ++column) {
        const auto at = [&](int i, int j, int surface) {
            // Both surfaces take turns in the mesh: with 5 columns, row 2 and column 3 give place
            // 13, which is vertex 26 or 27 after firstVertex_.
            const int place = i * columns_ + j;
            return firstVertex_ + (closed_ ? 2 * place + surface : place);
        };
        const auto join = [&](int surface, bool turned) {
            const int a = at(row - 1, column - 1, surface), b = at(row - 1, column, surface);
            const int c = at(row, column - 1, surface), d = at(row, column, surface);
            if (turned) {
                Triangle(c, a, b);
                Triangle(c, b, d);
            } else {
                Triangle(c, b, a);
                Triangle(c, d, b);
            }
        };
        // The surfaces face away from each other, so their triangles must run in opposite
        // directions.
        if (closed_) {
            join(1, false);
            join(0, true);
        } else {
            join(0, kind_.TurnsFaces);
        }
    }
}

// Joins the tail fin to the end of the body's mesh. Only uses the part of the fin's root between back and belly.
void BodyExtensionData::Builder::SewTailToBody() {
    const std::vector<int>& hole = e_.seam_->indices();
    // Zip needs both rows in the same direction, so the border of the hole is reversed to match
    // the order of the fin's rows.
    const std::vector<int> bodyEnd(hole.rbegin(), hole.rend());
    std::vector<int>& roots = tailRoots_;
    const auto position = [this](int vertex) { return mesh.vertexArray()[static_cast<size_t>(vertex)]; };

    // Look for the roots nearest to the outline of the back and of the belly. Here y grows towards
    // the belly.
    int top = static_cast<int>(roots.size()) - 1, bottom = 0;
    float fromTop = std::numeric_limits<float>::max(), fromBottom = fromTop;
    for (int k = 0; k < static_cast<int>(roots.size()); ++k) {
        const Vector3 root = position(roots[static_cast<size_t>(k)]);
        // Roots at or behind the end of the body are compared with its outline at 99.9.
        const std::vector<Vector2> crossings = e_.fishData_->bezierSide.GetIntersectionsX(platform::Min(root.x, 99.9f));
        float back = 0, belly = 0;
        if (!crossings.empty()) {
            back = belly = crossings.front().y;
            for (const Vector2 crossing : crossings) {
                back = platform::Min(back, crossing.y);
                belly = platform::Max(belly, crossing.y);
            }
        }
        if (std::fabs(back - root.y) < fromTop) {
            fromTop = std::fabs(back - root.y);
            top = k;
        }
        if (std::fabs(root.y - belly) < fromBottom) {
            fromBottom = std::fabs(root.y - belly);
            bottom = k;
        }
    }
    // The joint between fin and body must begin and end in the middle plane of the body.
    const auto inMiddle = [&](int k) { return platform::NearlyEqual(position(roots[static_cast<size_t>(k)]).z, 0); };
    // `bottom` searches towards the first row and `top` towards the last. `found` can only become
    // true while `bottom` is at least 1, so the step to `bottom - 1` below stays within the list.
    bool found = false;
    while (bottom >= 1 && !(found = inMiddle(bottom))) --bottom;
    while (top < static_cast<int>(roots.size()) - 1 && !inMiddle(top)) ++top;
    int from = bottom, to = top;
    // A single root gives no strip, so a neighbour is added: if both are 4, the range becomes 4 to
    // 5 when the belly is nearer, and otherwise 3 to 4 if a root in the middle plane was found.
    if (bottom == top) {
        if (fromBottom < fromTop && bottom < static_cast<int>(roots.size()) - 1)
            to = bottom + 1;
        else if (found)
            from = bottom - 1;
    }
    if (from > to) std::swap(from, to);
    // Both ends belong to the range, hence the + 1: from 2 to 5 keeps four roots.
    roots = std::vector<int>(roots.begin() + from, roots.begin() + to + 1);

    // The strip between fin and body is painted like the body. So it can't share the fin's vertices, but gets its own,
    // with the body's texture coordinates.
    for (int& root : roots) {
        const Vector3 at = position(root);
        FCResultVertexData vertex = body_.GetVertexDataXY(at.x, at.y);
        // Position and painting come from the body, but normal and weight from the fin, so the
        // strip moves with the fin and is lit like it.
        vertex.normal = mesh.GetVData(root).normal;
        root = Add(vertex, mesh.GetWeight(root));
    }
    Zip(roots, bodyEnd);
}

// Adds faces that reach from the extension into the body. They close the gap that can open when the body bends.
void BodyExtensionData::Builder::AddSkirt(const Surface& surface, bool isLower) {
    // The slope has length 1, so the skirt reaches back against the start of the path by exactly
    // gapErrorCloseLength.
    const Vector3 inwards = e_.extrusionPath.GetSlopeAtT(0) * -gapErrorCloseLength;
    int previousRoot = 0, previous = 0;
    bool isFirst = true;
    for (const auto& [root, normal] : surface.root) {
        FCResultVertexData vertex = mesh.GetVData(root);
        vertex.vertex += inwards;
        // vIdx() is the index that the next line's Add will give to this vertex.
        body_.CheckBelly(mesh.openBelly, vertex.vertex, mesh.vIdx());
        const int inner = Add(vertex, Weight(vertex.vertex, BoneHint::Extension, 0));
        // The first root has no predecessor to join, so n roots give 2 * (n - 1) triangles. Roots
        // that follow each other in the list are joined even if a column between them found no
        // place on the body.
        if (!isFirst) {
            if (isLower) {
                Triangle(root, inner, previous);
                Triangle(root, previous, previousRoot);
            } else {
                Triangle(root, previous, inner);
                Triangle(root, previousRoot, previous);
            }
        }
        isFirst = false;
        previousRoot = root;
        previous = inner;
    }
}

} // namespace Shoalcore
