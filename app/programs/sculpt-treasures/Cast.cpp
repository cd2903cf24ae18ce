#include "Sculpture.h"
#include "Surface.h"

#include "platform/base/WriteFile.h"
#include "platform/content/Json.h"
#include "platform/drawing/Mesh.h"
#include "platform/drawing/Pictures.h"
#include "platform/maths/Directions.h"
#include "platform/maths/Hull.h"

#include <algorithm>
#include <cstdio>

// Converts a sculpture to what the game draws: a mesh of few triangles, with a picture and a normal map.
namespace sculpt {
namespace {

float Longest(Vector3 size) { return Max(size.x, Max(size.y, size.z)); }

class Sheet {
public:
    explicit Sheet(int side) : side_(side), pixels_(At(side * side), Clear) {}

    void Set(size_t pixel, Color color) { pixels_[pixel] = color; }

    // Extends the painted pieces over their edges and fills the rest with the mean colour, since mipmaps mix the pixels
    // at an edge with those beside it.
    void Spread(std::vector<bool> covered) {
        for (int pass = 0; pass < 12; ++pass) {
            const std::vector<bool> before = covered;
            for (int y = 0; y < side_; ++y)
                for (int x = 0; x < side_; ++x)
                    if (!before[At(y * side_ + x)]) covered[At(y * side_ + x)] = TakeFromAround(x, y, before);
        }
        Color mean;
        float count = 0;
        for (size_t i = 0; i < pixels_.size(); ++i)
            if (covered[i]) mean = mean + pixels_[i], ++count;
        for (size_t i = 0; i < pixels_.size(); ++i)
            if (!covered[i]) pixels_[i] = mean / count;
    }

    // Writes the picture, scaled down if it is wider than `most`.
    void Save(const std::filesystem::path& file, int most) const {
        const int side = Min(side_, most);
        const std::vector<Color32> fine(pixels_.begin(), pixels_.end());
        WritePicture(file, side, side, Scaled(side_, side_, fine, side, side).Pixels);
    }

private:
    bool TakeFromAround(int x, int y, const std::vector<bool>& covered) {
        Color sum;
        float count = 0;
        for (const auto& [dx, dy] : {std::pair(1, 0), {-1, 0}, {0, 1}, {0, -1}, {1, 1}, {-1, -1}}) {
            const int u = x + dx, v = y + dy;
            if (Min(u, v) < 0 || Max(u, v) >= side_ || !covered[At(v * side_ + u)]) continue;
            sum = sum + pixels_[At(v * side_ + u)], ++count;
        }
        if (count > 0) Set(At(y * side_ + x), sum / count);
        return count > 0;
    }

    int side_;
    std::vector<Color> pixels_;
};

class Caster {
public:
    explicit Caster(const Sculpture& sculpture) : what_(sculpture) {
        cell_ = Longest(what_.Around.Size()) / what_.Fineness;
        const Surface fine = FineSurface();
        std::vector<float> weights(fine.Points.size());
        InParallel(weights.size(), [&](size_t i) { weights[i] = WeightOf(ClayAt(fine.Points[i], false).Of); });
        surface_ = Simplified(fine, At(what_.Triangles), weights);
        flat_ = Unfold(surface_, what_.Picture);
        bounds_ = {surface_.Points.front(), {}};
        for (const Vector3 at : surface_.Points) bounds_.Grow(at);
        size_ = Longest(bounds_.Size());
        const Vector3 real = bounds_.Size();
        std::printf("%s: %zu triangles of %zu, %zu corners, %.2f x %.2f x %.2f\n", what_.Name.c_str(),
                    surface_.Triangles.size(), fine.Triangles.size(), flat_.Corners.size(), real.x, real.y, real.z);
        if (!what_.Around.Contains(bounds_.Min()) || !what_.Around.Contains(bounds_.Max()))
            std::puts("  it reaches out of its box, and is cut off there");
        MakeMesh();
    }

    void WritePictures(const std::filesystem::path& folder) const {
        // First decides to which triangle each pixel belongs. So threads never share a pixel, and each run gives the
        // same result.
        constexpr int nobody = -1;
        std::vector<int> owners(At(what_.Picture * what_.Picture), nobody);
        for (const bool within : {true, false})
            for (size_t i = 0; i < flat_.Triangles.size(); ++i)
                EachPixel(flat_.Triangles[i], [&](size_t pixel, Vector3 shares) {
                    const bool inside = Min(shares.x, Min(shares.y, shares.z)) >= 0;
                    if (inside == within && owners[pixel] == nobody) owners[pixel] = static_cast<int>(i);
                });
        Sheet colors(what_.Picture), normals(what_.Picture);
        InParallel(flat_.Triangles.size(), [&](size_t i) {
            const std::array<int, 3>& triangle = flat_.Triangles[i];
            EachPixel(triangle, [&](size_t pixel, Vector3 shares) {
                if (owners[pixel] != static_cast<int>(i)) return;
                const Spot spot = SpotAt(Mixed(mesh_->Positions(), triangle, shares),
                                         Mixed(mesh_->Normals(), triangle, shares).Normalized());
                const Color usual = Painted(spot, what_.Moss);
                colors.Set(pixel, what_.Paint ? what_.Paint(spot, usual) : usual);
                normals.Set(pixel, Seen(spot.Normal, triangle, shares));
            });
        });
        std::vector<bool> covered;
        for (const int owner : owners) covered.push_back(owner != nobody);
        colors.Spread(covered), normals.Spread(covered);
        colors.Save(folder / (what_.Name + ".jpg"), what_.Picture);
        normals.Save(folder / (what_.Name + "Normal.jpg"), 1024); // a smaller size is enough for normals
    }

    void WriteMesh(const std::filesystem::path& folder) const {
        const auto numbers = [](std::span<const Vector3> places, float one, int axes = 3) {
            Json::List all;
            for (const Vector3 at : places)
                for (int axis = 0; axis < axes; ++axis)
                    all.emplace_back(RoundToInt(static_cast<double>(at[axis] * one)));
            return all;
        };
        const auto places = [&](std::vector<Vector3> points) { // scaled so that the longest side is 1
            for (Vector3& at : points) at = (at - bounds_.Center) / size_;
            return numbers(points, 10000);
        };
        std::vector<Vector3> uvs;
        for (size_t i = 0; i < mesh_->Positions().size(); ++i) uvs.push_back(mesh_->Uv(0, i).XYZ());
        Json::List hulls;
        for (const Box& piece : what_.Pieces.empty() ? Cells() : what_.Pieces)
            if (const std::vector<Vector3> hull = HullOf(piece); !hull.empty()) hulls.emplace_back(places(hull));
        const std::span<const int> triangles = mesh_->Triangles();
        const Json file(Json::Object{{"form", "Sculpted"},
                                     {"positions", places(mesh_->Positions())},
                                     {"normals", numbers(mesh_->Normals(), 127)},
                                     {"uvs", numbers(uvs, 4096, 2)},
                                     {"triangles", Json::List(triangles.begin(), triangles.end())},
                                     {"hulls", std::move(hulls)}});
        WriteFile(folder / (what_.Name + ".mesh"), file.CompactText() + "\n");
    }

private:
    // How well a simplified mesh must keep the shape of a material: corners of boulders may be lost, pearls must stay
    // round.
    static float WeightOf(Stuff stuff) { return stuff == Stuff::Stone ? 0.15f : stuff == Stuff::Pearl ? 5.0f : 1.0f; }

    Clay ClayAt(Vector3 at, bool fine) const {
        Clay clay = what_.Form(at, fine);
        clay.Away = Max(clay.Away, -at.y); // nothing lies below the ground
        return clay;
    }
    float AwayAt(Vector3 at, bool fine) const { return ClayAt(at, fine).Away; }

    Vector3 NormalAt(Vector3 at, float step, bool fine) const {
        Vector3 sum;
        for (const Vector3 way : {Vector3(1, -1, -1), Vector3(-1, -1, 1), Vector3(-1, 1, -1), Vector3(1, 1, 1)})
            sum += way * AwayAt(at + way * step, fine);
        const float length = sum.Length();
        return length > 0 ? sum / length : AxisY;
    }

    Surface FineSurface() const {
        Surface fine = SurfaceOf([&](Vector3 at) { return AwayAt(at, false); }, what_.Around.Min() - One * cell_ * 2,
                                 what_.Around.Max() + One * cell_ * 4, cell_);
        InParallel(fine.Points.size(), [&](size_t i) {
            Vector3& at = fine.Points[i];
            for (int step = 0; step < 2; ++step)
                at -= NormalAt(at, cell_ * 0.4f, false) * Clamp(AwayAt(at, false), -0.5f * cell_, 0.5f * cell_);
        });
        return fine;
    }

    void MakeMesh() {
        std::vector<Vector3> points, normals;
        std::vector<Vector2> uvs;
        std::vector<int> triangles;
        for (const Unfolded::Corner& corner : flat_.Corners) {
            points.push_back(surface_.Points[At(corner.Point)]);
            normals.push_back(NormalAt(points.back(), cell_ * 1.5f, false));
            uvs.push_back(corner.At / static_cast<float>(what_.Picture));
        }
        for (const std::array<int, 3>& t : flat_.Triangles) triangles.insert(triangles.end(), t.begin(), t.end());
        mesh_->SetPositions(std::move(points));
        mesh_->SetNormals(std::move(normals));
        mesh_->SetUvs(0, std::span<const Vector2>(uvs));
        mesh_->SetTriangles(triangles);
        mesh_->RecalculateTangents();
    }

    // Divides the bounding box into cells as wide as a fifth of its longest side. They overlap a little, so that there
    // is no gap between two colliders.
    std::vector<Box> Cells() const {
        const float wide = 0.2f * size_;
        std::vector<Box> cells;
        const Vector3 high = bounds_.Max();
        for (float x = bounds_.Min().x; x < high.x; x += wide)
            for (float y = bounds_.Min().y; y < high.y; y += wide)
                for (float z = bounds_.Min().z; z < high.z; z += wide)
                    cells.push_back(Box::FromMinMax({x, y, z}, Vector3(x, y, z) + One * (1.1f * wide)));
        return cells;
    }

    // Returns the convex hull of the mesh's points in `piece`, reduced to the extreme points in 48 directions. Empty if
    // there are fewer than 8 points.
    std::vector<Vector3> HullOf(const Box& piece) const {
        constexpr int Ways = 48;
        std::vector<Vector3> inside, hull;
        std::ranges::copy_if(surface_.Points, std::back_inserter(inside),
                             [&](Vector3 at) { return piece.Contains(at); });
        if (inside.size() < 8) return {};
        for (int i = 0; i < Ways; ++i) {
            const Vector3 way = SpreadDirection(i, Ways);
            const Vector3 furthest = *std::ranges::max_element(inside, {}, [&](Vector3 at) { return Dot(at, way); });
            if (std::ranges::find(hull, furthest) == hull.end()) hull.push_back(furthest);
        }
        ConvexHull(hull); // throws if the hull is flat; better here than in the game
        return hull;
    }

    template <class V>
    static V Mixed(const std::vector<V>& values, const std::array<int, 3>& triangle, Vector3 shares) {
        return values[At(triangle[0])] * shares.x + values[At(triangle[1])] * shares.y +
               values[At(triangle[2])] * shares.z;
    }

    // Calls `run` for each pixel that the triangle covers or nearly covers, so that no pixel between two triangles
    // stays empty. `run` also gets the pixel's barycentric coordinates.
    template <class Run>
    void EachPixel(const std::array<int, 3>& t, const Run& run) const {
        const Vector2 a = flat_.Corners[At(t[0])].At, b = flat_.Corners[At(t[1])].At, c = flat_.Corners[At(t[2])].At;
        const Vector2 p = b - a, q = c - a;
        const float area = p.x * q.y - p.y * q.x;
        if (std::fabs(area) < 1e-6f) return;
        const Vector2 low = Min(a, Min(b, c)), high = Max(a, Max(b, c));
        const float over = 0.6f * (high - low).Length() / std::fabs(area);
        for (int y = Max(FloorToInt(low.y), 0); y <= Min(FloorToInt(high.y), what_.Picture - 1); ++y)
            for (int x = Max(FloorToInt(low.x), 0); x <= Min(FloorToInt(high.x), what_.Picture - 1); ++x) {
                const Vector2 off = Vector2(static_cast<float>(x) + 0.5f, static_cast<float>(y) + 0.5f) - a;
                const float second = (off.x * q.y - off.y * q.x) / area, third = (p.x * off.y - p.y * off.x) / area;
                const Vector3 shares(1 - second - third, second, third);
                if (Min(shares.x, Min(shares.y, shares.z)) >= -over) run(At(y * what_.Picture + x), shares);
            }
    }

    // Finds the spot of the detailed surface that lies above or below a point of the simplified mesh. Takes the point
    // itself if the surface is too far away.
    Spot SpotAt(Vector3 coarse, Vector3 normal) const {
        Vector3 at = coarse;
        for (int i = 0; i < 5; ++i) at -= normal * (0.9f * AwayAt(at, true));
        if ((at - coarse).Length() > 6 * cell_) at = coarse;
        const Vector3 real = NormalAt(at, 0.0016f * size_, true);
        Spot spot{at, real, ClayAt(at, true).Of, 0, 0, (at.y - bounds_.Min().y) / size_};
        const auto closed = [&](float reach, bool fine) {
            return 1 - Clamp01(AwayAt(at + real * reach, fine) / reach);
        };
        float reach = 0.012f * size_, weight = 0.3f;
        for (int i = 0; i < 5; ++i) {
            spot.Hollow += weight * closed(reach, i < 2);
            reach *= 2.1f, weight *= 0.85f;
        }
        spot.Hollow += 0.4f * closed(0.0045f * size_, true); // darkens carved lines
        const float thin = 0.012f * size_;
        spot.Edge = Clamp01(1.6f * (1 + (AwayAt(at - real * thin, true) - AwayAt(at, true)) / thin));
        return spot;
    }

    // Converts a normal of the detailed surface to the colour of the normal map.
    Color Seen(Vector3 real, const std::array<int, 3>& triangle, Vector3 shares) const {
        const Vector3 normal = Mixed(mesh_->Normals(), triangle, shares).Normalized();
        const Vector3 side = Mixed(mesh_->Tangents(), triangle, shares).XYZ();
        const Vector3 tangent = (side - normal * Dot(normal, side)).Normalized();
        const Vector3 across = Cross(normal, tangent) * mesh_->Tangents()[At(triangle[0])].w;
        const Vector3 seen = Vector3(Dot(real, tangent), Dot(real, across), Max(Dot(real, normal), 0.15f)).Normalized();
        return {seen.x * 0.5f + 0.5f, seen.y * 0.5f + 0.5f, seen.z * 0.5f + 0.5f};
    }

    const Sculpture& what_;
    float cell_, size_ = 1; // size_: longest side of bounds_
    Surface surface_;
    Unfolded flat_;
    Box bounds_;
    const Ref<Mesh> mesh_ = New<Mesh>();
};

} // namespace

void Cast(const Sculpture& sculpture, const std::filesystem::path& content) {
    const Caster caster(sculpture);
    caster.WriteMesh(content / "meshes");
    caster.WritePictures(content / "textures/items");
}

} // namespace sculpt
