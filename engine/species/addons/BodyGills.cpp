#include "engine/species/addons/BodyGills.h"

#include "engine/fish/body/FishMeshBuilderConfig.h"
#include "engine/species/FishData.h"
#include "engine/species/addons/AddOnBuilder.h"

namespace Shoalcore {

using platform::Vector2, platform::Vector3;

void BodyGills::Init(const FishConstructor& constructor, const FishMeshBuilderConfig& config, const FishData& parent) {
    BodyEnhancementData::Init(constructor, config, parent);
    lines_ = OpenLines();
    vertexDeltasOpenGill.clear();
    startX_ = 200;
    endX_ = -100;
    if (lines_.empty()) return;
    // GetAllXPositions returns this x, so the mesh has a column there.
    startX_ = platform::Min(lines_.front().firstPoint().x, lines_.front().lastPoint().x);
    endX_ = lines_.back().maxXPosition().x;
    seam_.emplace();
}

std::vector<float> BodyGills::GetAllXPositions() const {
    std::vector<float> positions;
    for (const Bezier& line : lines_) {
        positions.push_back(line.firstPoint().x);
        positions.push_back(line.lastPoint().x);
    }
    if (!lines_.empty()) positions.push_back(endX_);
    return positions;
}

// Returns the part of the cross-section that the hole for the gills covers. The hole's upper border connects the first
// points of all gill lines, its lower border the last points.
std::optional<HoleRange> BodyGills::GetTPositions(float xPos) const {
    if (lines_.empty() || !IsInXRange(xPos)) return {};
    const auto border = [&](Vector2 (Bezier::*end)() const) {
        Vector2 before = (lines_.front().*end)();
        for (const Bezier& line : lines_) {
            const Vector2 point = (line.*end)();
            if (point.x >= xPos)
                return platform::Lerp(before.y, point.y, platform::InverseLerp(before.x, point.x, xPos));
            before = point;
        }
        return before.y;
    };
    const BodyPlane plane(*constructor_, fromTop_);
    return HoleRange{plane.TOf({xPos, border(&Bezier::firstPoint)}), plane.TOf({xPos, border(&Bezier::lastPoint)})};
}

// Each flap has an outer and an inner surface, from its hinge to its free edge. Behind that edge, the body's skin
// continues. Below the flap is a pocket that narrows to a point inside the body.
class BodyGills::Builder : public AddOnBuilder {
public:
    Builder(BodyGills& gills, MeshCreationData& mesh, N_FishSkinnerBase& skinner)
        : AddOnBuilder(gills, mesh, skinner, BodyPlane(*gills.constructor_, gills.fromTop_)),
          gills_(gills),
          body_(*gills.constructor_),
          rect_(*gills.uvRect) {}

    void Build();

private:
    struct Flap {
        const Bezier* line = nullptr;
        std::vector<int> hinge, edge; // vertices of the skin, without the ends of the line
    };
    // A row of vertices across a flap, from the hinge to the free edge.
    struct Row {
        std::vector<int> outer, inner;
        int wall = 0; // vertex of the pocket's wall, below the free edge
    };
    // Vertices that all rows of a flap share.
    struct Ends {
        int start = 0, end = 0;           // on the border of the hole
        int innerStart = 0, innerEnd = 0; // at the same places, for the inner surface
        int pocket = 0;
    };

    void AddFlap(Flap& flap, const Flap* before);
    Ends AddEnds(const Bezier& line);
    FCResultVertexData Pocket(Vector3 start, Vector3 end) const;
    Row AddRow(Flap& flap, const Flap* before, float share, int columns);
    Vector2 HingePoint(const Bezier& line, const Flap* before, float share, float edgeX) const;
    void RecordOpening(const Bezier& line, const Flap* before, Vector3 vertex, int index);
    void JoinRows(const Row* before, const Row& row, bool isLast, const Ends& ends);
    void SewIn(const Flap& flap, const Flap* before, bool isLast);

    int AddSkin(const FCResultVertexData& vertex) {
        body_.CheckBelly(mesh.openBelly, vertex.vertex, mesh.vIdx(), 1, true);
        return Add(vertex);
    }
    int AddInside(FCResultVertexData vertex, const platform::BoneWeight& weight, float u, float v, bool facesIn) {
        vertex.uv = rect_.TransformUV(u, v);
        if (facesIn) vertex.normal = -vertex.normal;
        return Add(vertex, weight);
    }
    const platform::BoneWeight& WeightOf(int vertex) const { return mesh.GetWeight(vertex); }

    BodyGills& gills_;
    const FishConstructor& body_;
    const TextureUVRect& rect_;
};

void BodyGills::AddVerticesAndTriangles(MeshCreationData& mesh, N_FishSkinnerBase& skinner) {
    if (!lines_.empty()) Builder(*this, mesh, skinner).Build();
}

void BodyGills::Builder::Build() {
    std::vector<Flap> flaps(gills_.lines_.size());
    for (size_t i = 0; i < flaps.size(); ++i) {
        const Flap* before = i > 0 ? &flaps[i - 1] : nullptr;
        flaps[i].line = &gills_.lines_[i];
        AddFlap(flaps[i], before);
        SewIn(flaps[i], before, i + 1 == flaps.size());
    }
}

void BodyGills::Builder::AddFlap(Flap& flap, const Flap* before) {
    const Bezier& line = *flap.line;
    const double share = double{line.lengthApproximation()} / gills_.fishData_->maxBodyCircumference();
    const int rows = platform::Max(3, platform::RoundToInt(share * gills_.config_->baseBodyHeightSteps * 1.66));
    const int columns =
        platform::Max(2, platform::RoundToInt(double{line.dimension().x} / 100 * gills_.config_->baseBodyWidthSteps));

    const Ends ends = AddEnds(line);
    std::optional<Row> last;
    for (int i = 1; i + 1 < rows; ++i) {
        Row row = AddRow(flap, before, static_cast<float>(i) / static_cast<float>(rows - 1), columns);
        JoinRows(last ? &*last : nullptr, row, i + 2 == rows, ends);
        last = std::move(row);
    }
}

BodyGills::Builder::Ends BodyGills::Builder::AddEnds(const Bezier& line) {
    Ends ends;
    ends.start = plane.Nearest(*gills_.seam_, line.firstPoint());
    ends.end = plane.Nearest(*gills_.seam_, line.lastPoint());
    const FCResultVertexData start = mesh.GetVData(ends.start), end = mesh.GetVData(ends.end);
    ends.innerStart = AddInside(start, WeightOf(ends.start), 0, 0, true);
    ends.innerEnd = AddInside(end, WeightOf(ends.end), 0, 1, true);
    const FCResultVertexData pocket = Pocket(start.vertex, end.vertex);
    ends.pocket = AddInside(pocket, Weight(pocket.vertex), 0, 0.5f, false);
    return ends;
}

FCResultVertexData BodyGills::Builder::Pocket(Vector3 start, Vector3 end) const {
    const Vector3 middle = (start + end) * 0.5f;
    if (!gills_.fromTop_) {
        FCResultVertexData pocket = body_.GetVertexDataXY(middle.x, middle.y);
        pocket.vertex.z *= 0.25f;
        return pocket;
    }
    // The pocket ends just below the back.
    FCResultVertexData pocket = body_.GetVertexDataXT(middle.x, body_.GetTxz(middle.x, middle.z, true));
    pocket.vertex.y += 0.75f;
    return pocket;
}

BodyGills::Builder::Row BodyGills::Builder::AddRow(Flap& flap, const Flap* before, float share, int columns) {
    const Bezier& line = *flap.line;
    const FCResultVertexData edge = plane.OnBody(line.GetBezierPointAtPosition(share));
    const FCResultVertexData hinge = plane.OnBody(HingePoint(line, before, share, edge.vertex.x));
    Row row;
    row.outer.push_back(AddSkin(hinge));
    row.inner.push_back(AddInside(hinge, WeightOf(row.outer.back()), 0, share, true));
    flap.hinge.push_back(row.outer.back());
    for (int column = 1; column < columns; ++column) {
        const float way = static_cast<float>(column) / static_cast<float>(columns - 1);
        const FCResultVertexData vertex = column + 1 < columns ? FCResultVertexData::Lerp(hinge, edge, way) : edge;
        RecordOpening(line, before, vertex.vertex, mesh.vIdx());
        row.outer.push_back(AddSkin(vertex));
        row.inner.push_back(AddInside(vertex, WeightOf(row.outer.back()), way, share, true));
    }
    flap.edge.push_back(AddSkin(edge));
    row.wall = AddInside(edge, WeightOf(flap.edge.back()), 1, share, false);
    return row;
}

// Returns where a row of the flap has its hinge: on the straight line between the ends of `line`, or just behind the
// edge of the previous flap if that reaches further back.
Vector2 BodyGills::Builder::HingePoint(const Bezier& line, const Flap* before, float share, float edgeX) const {
    Vector2 point = platform::LerpUnclamped(line.firstPoint(), line.lastPoint(), share);
    if (!before) return point;
    const std::vector<Vector2> crossings = before->line->GetIntersectionsY(point.y);
    if (crossings.empty()) return point;
    const float gap = (edgeX - point.x) / 20;
    point.x = platform::Min(platform::Max(point.x, crossings.front().x + gap), edgeX - gap);
    return point;
}

// Stores how far the open gills move a vertex: the flap turns about its hinge, most in its middle and not at all at the
// ends of its line.
void BodyGills::Builder::RecordOpening(const Bezier& line, const Flap* before, Vector3 vertex, int index) {
    const Vector2 from = line.firstPoint(), to = line.lastPoint();
    const float share = (plane.Of(vertex).y - line.minPosition().y) / line.dimension().y;
    const Vector2 hinge = platform::LerpUnclamped(from, to, platform::Clamp01(share));
    float hingeX = hinge.x;
    if (before) {
        const std::vector<Vector2> crossings = before->line->GetIntersectionsY(hinge.y);
        if (!crossings.empty()) hingeX = platform::Max(hingeX, crossings.front().x);
    }
    const float angle =
        std::sqrt(platform::Max(0.0f, std::sin(platform::Pi * share))) * gills_.openGillAngle * platform::ToRadians;
    const float length = vertex.x - hingeX, out = -length * std::sin(angle);
    const Vector3 offset(length * std::cos(angle) - length, gills_.fromTop_ ? out : 0, gills_.fromTop_ ? 0 : out);
    gills_.vertexDeltasOpenGill[index] = gills_.vertexDeltasOpenGill[index + 1] = offset;
}

void BodyGills::Builder::JoinRows(const Row* before, const Row& row, bool isLast, const Ends& ends) {
    const size_t last = row.outer.size() - 1;
    Triangle(row.inner[0], before ? before->inner[0] : ends.innerStart, ends.pocket);
    Triangle(before ? before->wall : ends.innerStart, row.wall, ends.pocket);
    for (size_t i = 1; i <= last; ++i) {
        if (before) {
            Triangle(row.outer[i - 1], before->outer[i - 1], before->outer[i]);
            Triangle(row.outer[i], row.outer[i - 1], before->outer[i]);
            Triangle(row.inner[i - 1], before->inner[i], before->inner[i - 1]);
            Triangle(row.inner[i], before->inner[i], row.inner[i - 1]);
        } else {
            Triangle(row.outer[i], row.outer[i - 1], ends.start);
            Triangle(row.inner[i - 1], row.inner[i], ends.innerStart);
        }
        if (isLast) {
            Triangle(row.outer[i - 1], row.outer[i], ends.end);
            Triangle(row.inner[i], row.inner[i - 1], ends.innerEnd);
        }
    }
    if (isLast) {
        Triangle(ends.innerEnd, row.inner[0], ends.pocket);
        Triangle(row.wall, ends.innerEnd, ends.pocket);
    }
}

void BodyGills::Builder::SewIn(const Flap& flap, const Flap* before, bool isLast) {
    const Seam& seam = *gills_.seam_;
    const Vector2 start = flap.line->firstPoint(), end = flap.line->lastPoint();
    if (!before) {
        Zip(plane.Path(seam, start, end, false), flap.hinge);
    } else {
        Zip(before->edge, flap.hinge);
        const std::array<int, 2> first{before->edge.front(), flap.hinge.front()};
        const std::array<int, 2> last{before->edge.back(), flap.hinge.back()};
        Zip(first, plane.Path(seam, before->line->firstPoint(), start, true));
        Zip(plane.Path(seam, before->line->lastPoint(), end, false), last);
    }
    if (isLast) Zip(flap.edge, plane.Path(seam, start, end, true));
}

} // namespace Shoalcore
