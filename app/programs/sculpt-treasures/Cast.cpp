#include "Clay.h"
#include "Skin.h"

#include "platform/base/WriteFile.h"
#include "platform/drawing/Mesh.h"
#include "platform/drawing/Pictures.h"

#include <algorithm>
#include <cstdio>
#include <fmt/core.h>

// From clay to what the game draws: few triangles, whose picture and normals keep the rest.
namespace sculpt {
namespace {

class Caster {
public:
    explicit Caster(const Sculpture& sculpture) : what_(sculpture) {
        const Vector3 size = what_.Around.Extents * 2;
        size_ = Max(size.x, Max(size.y, size.z));
        cell_ = size_ / what_.Fineness;
        skin_ = SkinOf([&](Vector3 at) { return what_.Form(at, false).Away; }, what_.Around.Min() - One * cell_ * 2,
                       what_.Around.Max() + One * cell_ * 4, cell_);
        Share(static_cast<int>(skin_.Points.size()), [&](int i) {
            Vector3& at = skin_.Points[static_cast<size_t>(i)];
            for (int step = 0; step < 2; ++step)
                at -=
                    NormalAt(at, cell_ * 0.4f, false) * Clamp(what_.Form(at, false).Away, -0.5f * cell_, 0.5f * cell_);
        });
        const size_t fine = skin_.Triangles.size();
        std::vector<float> weights(skin_.Points.size());
        Share(static_cast<int>(weights.size()), [&](int i) {
            const size_t point = static_cast<size_t>(i);
            weights[point] = WeightOf(what_.Form(skin_.Points[point], false).Of);
        });
        Simplify(skin_, what_.Triangles, weights);
        low_ = high_ = skin_.Points.front();
        for (const Vector3 at : skin_.Points) low_ = Min(low_, at), high_ = Max(high_, at);
        const Vector3 under = what_.Around.Min() - low_, over = high_ - what_.Around.Max();
        if (Max(Max(under.x, Max(under.y, under.z)), Max(over.x, Max(over.y, over.z))) > 0)
            std::printf("%s reaches out of its box: %.3f %.3f %.3f below, %.3f %.3f %.3f above\n", what_.Name.c_str(),
                        under.x, under.y, under.z, over.x, over.y, over.z);
        const Vector3 real = high_ - low_;
        size_ = Max(real.x, Max(real.y, real.z));
        flat_ = Unfold(skin_, what_.Picture);
        std::printf("%s: %zu triangles of %zu, %zu corners, %.2f x %.2f x %.2f\n", what_.Name.c_str(),
                    skin_.Triangles.size(), fine, flat_.Corners.size(), real.x, real.y, real.z);
        mesh_ = New<Mesh>();
        std::vector<Vector3> points, normals;
        std::vector<Vector2> uvs;
        std::vector<int> triangles;
        for (const Unfolded::Corner& corner : flat_.Corners) {
            points.push_back(skin_.Points[static_cast<size_t>(corner.Point)]);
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

    void WritePictures(const std::filesystem::path& folder) {
        const size_t pixels = static_cast<size_t>(what_.Picture) * static_cast<size_t>(what_.Picture);
        colors_.assign(pixels, Clear);
        normals_.assign(pixels, Clear);
        covered_.assign(pixels, 0);
        // Whose each pixel is gets decided first: so threads never meet, and each run paints the same.
        std::vector<int> owners(pixels, -1);
        for (const bool within : {true, false})
            for (int i = 0; i < static_cast<int>(flat_.Triangles.size()); ++i)
                EachPixel(flat_.Triangles[static_cast<size_t>(i)], [&](size_t pixel, Vector3 shares) {
                    const bool inside = Min(shares.x, Min(shares.y, shares.z)) >= 0;
                    if (inside == within && owners[pixel] < 0) owners[pixel] = i, covered_[pixel] = 1;
                });
        Share(static_cast<int>(flat_.Triangles.size()), [&](int i) {
            const std::array<int, 3>& t = flat_.Triangles[static_cast<size_t>(i)];
            EachPixel(t, [&](size_t pixel, Vector3 shares) {
                if (owners[pixel] == i) Fill(pixel, t, shares);
            });
        });
        Spread(colors_, covered_), Spread(normals_, covered_);
        std::vector<Color32> colors(colors_.begin(), colors_.end()), normals(normals_.begin(), normals_.end());
        const int side = what_.Picture;
        WriteFile(folder / (what_.Name + ".jpg"), EncodeJpg(side, side, colors, 90));
        WriteFile(folder / (what_.Name + "Normal.jpg"), EncodeJpg(side, side, normals, 90));
    }

    void WriteMesh(const std::filesystem::path& folder) const {
        const Vector3 middle = (low_ + high_) * 0.5f;
        std::string text = "{\"form\": \"Sculpted\"";
        const auto list = [&](const char* name, const std::vector<int>& numbers) {
            text += fmt::format(",\n\"{}\": [", name);
            Append(text, numbers);
        };
        const auto numbers = [](const std::vector<Vector3>& places, float one) {
            std::vector<int> all;
            for (const Vector3 at : places)
                for (int axis = 0; axis < 3; ++axis) all.push_back(RoundToInt(static_cast<double>(at[axis] * one)));
            return all;
        };
        std::vector<Vector3> points;
        for (const Vector3 at : mesh_->Positions()) points.push_back((at - middle) / size_);
        list("positions", numbers(points, 10000));
        list("normals", numbers(mesh_->Normals(), 127));
        std::vector<int> uvs;
        for (const Vector4 uv : mesh_->Uvs(0))
            for (const float share : {uv.x, uv.y}) uvs.push_back(RoundToInt(static_cast<double>(share * 4096)));
        list("uvs", uvs);
        list("triangles", {mesh_->Triangles().begin(), mesh_->Triangles().end()});
        text += ",\n\"hulls\": [";
        for (const std::vector<Vector3>& hull : Hulls()) {
            std::vector<Vector3> corners;
            for (const Vector3 at : hull) corners.push_back((at - middle) / size_);
            text += text.back() == '[' ? "[" : ", [";
            Append(text, numbers(corners, 10000));
        }
        WriteFile(folder / (what_.Name + ".mesh"), text + "]}\n");
    }

private:
    // Nobody misses a corner of a boulder; a pearl is round.
    static float WeightOf(Stuff stuff) { return stuff == Stuff::Stone ? 0.15f : stuff == Stuff::Pearl ? 5.0f : 1.0f; }

    static void Append(std::string& text, const std::vector<int>& numbers) {
        for (size_t i = 0; i < numbers.size(); ++i) text += fmt::format("{}{}", i > 0 ? "," : "", numbers[i]);
        text += "]";
    }

    Vector3 NormalAt(Vector3 at, float step, bool fine) const {
        Vector3 sum;
        for (const Vector3 way : {Vector3(1, -1, -1), Vector3(-1, -1, 1), Vector3(-1, 1, -1), Vector3(1, 1, 1)})
            sum += way * what_.Form(at + way * step, fine).Away;
        const float length = sum.Length();
        return length > 0 ? sum / length : AxisY;
    }

    // What in each piece reaches furthest into many directions.
    std::vector<std::vector<Vector3>> Hulls() const {
        std::vector<std::vector<Vector3>> hulls;
        for (const Box& piece : what_.Pieces) {
            std::vector<Vector3> inside, hull;
            for (const Vector3 at : skin_.Points) {
                const Vector3 off = at - piece.Center;
                if (std::fabs(off.x) <= piece.Extents.x && std::fabs(off.y) <= piece.Extents.y &&
                    std::fabs(off.z) <= piece.Extents.z)
                    inside.push_back(at);
            }
            if (inside.size() < 8) {
                std::printf("  piece %zu has only %zu points\n", hulls.size(), inside.size());
                continue;
            }
            for (int i = 0; i < 48; ++i) {
                const float up = 1 - 2 * (static_cast<float>(i) + 0.5f) / 48, turn = 2.39996f * static_cast<float>(i);
                const float out = std::sqrt(1 - up * up);
                const Vector3 way(out * std::cos(turn), up, out * std::sin(turn));
                const Vector3 furthest =
                    *std::ranges::max_element(inside, {}, [&](Vector3 at) { return Dot(at, way); });
                if (std::ranges::find(hull, furthest) == hull.end()) hull.push_back(furthest);
            }
            hulls.push_back(std::move(hull));
        }
        return hulls;
    }

    // Those that a triangle covers, and a little over its edges, so that none between two stays empty; with the shares
    // of its corners.
    template <class Run>
    void EachPixel(const std::array<int, 3>& t, const Run& run) const {
        std::array<Vector2, 3> at;
        for (size_t k = 0; k < 3; ++k) at[k] = flat_.Corners[static_cast<size_t>(t[k])].At;
        const Vector2 p = at[1] - at[0], q = at[2] - at[0];
        const float area = p.x * q.y - p.y * q.x;
        if (std::fabs(area) < 1e-6f) return;
        const Vector2 low = Min(at[0], Min(at[1], at[2])), high = Max(at[0], Max(at[1], at[2]));
        const float over = 0.6f * (high - low).Length() / std::fabs(area);
        for (int y = Max(FloorToInt(low.y), 0); y <= Min(FloorToInt(high.y), what_.Picture - 1); ++y)
            for (int x = Max(FloorToInt(low.x), 0); x <= Min(FloorToInt(high.x), what_.Picture - 1); ++x) {
                const Vector2 off = Vector2(static_cast<float>(x) + 0.5f, static_cast<float>(y) + 0.5f) - at[0];
                const float second = (off.x * q.y - off.y * q.x) / area, third = (p.x * off.y - p.y * off.x) / area;
                const Vector3 shares(1 - second - third, second, third);
                if (Min(shares.x, Min(shares.y, shares.z)) >= -over)
                    run(static_cast<size_t>(y) * static_cast<size_t>(what_.Picture) + static_cast<size_t>(x), shares);
            }
    }

    void Fill(size_t pixel, const std::array<int, 3>& t, Vector3 shares) {
        const size_t a = static_cast<size_t>(t[0]), b = static_cast<size_t>(t[1]), c = static_cast<size_t>(t[2]);
        const auto mixed = [&](const auto& values) {
            return values[a] * shares.x + values[b] * shares.y + values[c] * shares.z;
        };
        const std::vector<Vector4>& sides = mesh_->Tangents();
        Bake(pixel, mixed(mesh_->Positions()), mixed(mesh_->Normals()),
             sides[a].XYZ() * shares.x + sides[b].XYZ() * shares.y + sides[c].XYZ() * shares.z, sides[a].w);
    }

    void Bake(size_t pixel, Vector3 at, Vector3 normal, Vector3 tangent, float side) {
        normal = normal / Max(normal.Length(), 1e-6f);
        tangent = tangent - normal * Dot(normal, tangent);
        tangent = tangent / Max(tangent.Length(), 1e-6f);
        const Vector3 start = at;
        for (int i = 0; i < 5; ++i) {
            at -= normal * (0.9f * what_.Form(at, true).Away);
            if ((at - start).Length() > 6 * cell_) {
                at = start;
                break;
            }
        }
        const Vector3 real = NormalAt(at, 0.0016f * size_, true);
        Spot spot{at, real, what_.Form(at, true).Of, 0, 0, (at.y - low_.y) / size_};
        float reach = 0.012f * size_, weight = 0.3f;
        for (int i = 0; i < 5; ++i) {
            spot.Hollow += weight * (1 - Clamp01(what_.Form(at + real * reach, i < 2).Away / reach));
            reach *= 2.1f, weight *= 0.85f;
        }
        // What is carved is darker in its lines.
        const float near = 0.0045f * size_;
        spot.Hollow += 0.4f * (1 - Clamp01(what_.Form(at + real * near, true).Away / near));
        const float thin = 0.012f * size_;
        spot.Edge = Clamp01(1.6f * (1 + (what_.Form(at - real * thin, true).Away - what_.Form(at, true).Away) / thin));
        const Color usual = Painted(spot, what_.Moss);
        colors_[pixel] = what_.Paint ? what_.Paint(spot, usual) : usual;
        const Vector3 across = Cross(normal, tangent) * side;
        Vector3 seen(Dot(real, tangent), Dot(real, across), Max(Dot(real, normal), 0.15f));
        seen = seen / seen.Length();
        normals_[pixel] = Color(seen.x * 0.5f + 0.5f, seen.y * 0.5f + 0.5f, seen.z * 0.5f + 0.5f);
    }

    // Over the rims of all pieces, since smaller pictures mix them with what lies between.
    void Spread(std::vector<Color>& colors, std::vector<char> covered) const {
        const int side = what_.Picture;
        for (int pass = 0; pass < 12; ++pass) {
            const std::vector<char> before = covered;
            for (int y = 0; y < side; ++y)
                for (int x = 0; x < side; ++x) {
                    const size_t pixel = static_cast<size_t>(y * side + x);
                    if (before[pixel]) continue;
                    Color sum;
                    float count = 0;
                    for (const auto& [dx, dy] : {std::pair(1, 0), {-1, 0}, {0, 1}, {0, -1}, {1, 1}, {-1, -1}}) {
                        const int nx = x + dx, ny = y + dy;
                        if (nx < 0 || ny < 0 || nx >= side || ny >= side) continue;
                        const size_t other = static_cast<size_t>(ny * side + nx);
                        if (before[other]) sum = sum + colors[other], ++count;
                    }
                    if (count > 0) colors[pixel] = sum / count, covered[pixel] = 1;
                }
        }
        Color mean;
        float count = 0;
        for (size_t i = 0; i < colors.size(); ++i)
            if (covered[i]) mean = mean + colors[i], ++count;
        for (size_t i = 0; i < colors.size(); ++i)
            if (!covered[i]) colors[i] = mean / count;
    }

    const Sculpture& what_;
    float size_ = 1, cell_ = 0.01f;
    Skin skin_;
    Vector3 low_, high_;
    Unfolded flat_;
    Ref<Mesh> mesh_;
    std::vector<Color> colors_, normals_;
    std::vector<char> covered_;
};

} // namespace

void Cast(const Sculpture& sculpture, const std::filesystem::path& content) {
    Caster caster(sculpture);
    caster.WriteMesh(content / "meshes");
    caster.WritePictures(content / "textures/items");
}

} // namespace sculpt
