#include "engine/base/MeshRecipe.h"
#include "engine/generators/DecorationMaterialDefinition.h"
#include "engine/generators/GeneratorKinds.h"
#include "engine/maths/ExactTurns.h"

#include <array>

namespace Shoalcore {

using namespace platform;

namespace {

// A piece of bamboo between two cuts, built as a chain of internodes. Green bamboo uses the left half of the material
// definition's first textures, yellow bamboo the right half.
template <bool isGreen>
class DecoMeshGenBamboo : public DecoMeshGenerator {
public:
    explicit DecoMeshGenBamboo(const GeneratorInput& input)
        : DecoMeshGenerator(input.seed, input.materialDefinition, input.targetSize, input.growAlgae,
                            input.growScattered),
          draws_(input.seed) {
        const float height = targetSize();
        baseRadius_ = draws_.RandomFloatBeween(0.8f, 1.5f);
        SplitPointDef first = RandomSplitPoint();
        first.relHeightAtStart = draws_.RandomFloatBeween(0.2f, 0.8f);
        first.distToNext *= 1 - first.relHeightAtStart;
        splitPositions_.push_back(first);
        float total = first.distToNext;
        while (total < height) {
            splitPositions_.push_back(RandomSplitPoint());
            total += splitPositions_.back().distToNext;
        }
        SplitPointDef& last = splitPositions_.back();
        last.relHeightAtEnd = (height - (total - last.distToNext)) / last.distToNext;
        splitPositions_.push_back({0, baseRadius_ * draws_.RandomFloatBeween(0.95f, 1.05f), {}, 0, 0});
        mass_ = height * Pi * baseRadius_ * baseRadius_ * 1.2f;
        size_ = {2 * baseRadius_, height, 2 * baseRadius_};
    }

    void RenderTextures() override {
        if (!materialDefinition_) return;
        mainTexture_ = materialDefinition_->texture1Color.Get();
        normalTexture_ = materialDefinition_->texture1Normal.Get();
    }
    void FreeTextures() override {} // the material definition owns them
    bool ShowsPictures() const override { return true; }

    PlainMesh MakeShape() override;

private:
    // An internode, the piece of the stem between two nodes.
    struct SplitPointDef {
        float distToNext, radius;
        Vector3 direction;                              // zero in the last entry, which only marks the end
        float relHeightAtStart = 0, relHeightAtEnd = 1; // fractions of the internode: where the stem is cut
    };

    SplitPointDef RandomSplitPoint() {
        const float length = 6 * baseRadius_ * draws_.RandomFloatBeween(0.9f, 1.1f);
        const float radius = baseRadius_ * draws_.RandomFloatBeween(0.95f, 1.05f);
        const Vector3 direction{draws_.RandomFloatBeween(-0.05f, 0.05f), 1, draws_.RandomFloatBeween(-0.05f, 0.05f)};
        return {length, radius, direction.Normalized()};
    }
    void AddHulls(PlainMesh& shape);
    // Returns the radius at a height from 0 to 1 within the internode: bamboo is thinner between its nodes.
    static float Bulged(const SplitPointDef& point, float bulge, float height) {
        return point.radius * (1 - bulge * ExactSin(Pi * height));
    }

    QuadModel draws_; // only used for its random numbers
    Vector3 centerOffset_;
    float baseRadius_;
    std::vector<SplitPointDef> splitPositions_;
};

template <bool isGreen>
PlainMesh DecoMeshGenBamboo<isGreen>::MakeShape() {
    PlainMesh shape;
    std::vector<Vector3>& places = shape.Positions;
    std::vector<Vector2>& uvs = shape.FlatUvs;
    std::vector<int>& triangles = shape.Triangles[0];
    const int sides = Max(RoundToInt(static_cast<double>(2 * 2 * Pi * baseRadius_)), 2);
    float v = (splitPositions_[0].relHeightAtStart + static_cast<float>(draws_.random.Next(6))) / 6 - 0.005f;
    const float firstV = v;
    Vector3 at;
    for (const SplitPointDef& point : splitPositions_) {
        const Quaternion turned = FromTo(AxisY, point.direction);
        const float bulge = draws_.RandomFloatBeween(0.05f, 0.15f);
        float height = point.relHeightAtStart;
        do {
            const float radius = Bulged(point, bulge, height);
            for (int i = 0; i <= sides; ++i) {
                const float around = static_cast<float>(i) / static_cast<float>(sides), angle = 2 * Pi * around;
                places.push_back(at + turned * Vector3(radius * ExactSin(angle), 0, radius * ExactCos(angle)));
                uvs.emplace_back(0.5f * around + (isGreen ? 0 : 0.5f), v);
                const int c = static_cast<int>(places.size()) - 1;
                if (i > 0 && c > sides)
                    triangles.insert(triangles.end(), {c - 1, c - sides - 2, c - sides - 1, c - 1, c - sides - 1, c});
            }
            const float step = Min(point.relHeightAtEnd - height, 0.2f);
            v += step / 6;
            height += step;
            at += point.direction * (step * point.distToNext);
        } while (height < point.relHeightAtEnd && !NearlyEqual(height, point.relHeightAtEnd));
    }
    Vector3 low = places[0], high = low;
    for (const Vector3& place : places) {
        low = Min(low, place);
        high = Max(high, place);
    }
    centerOffset_ = -(low + high) * 0.5f;
    for (Vector3& place : places) place += centerOffset_;

    // Closes both cut ends with slightly hollow surfaces.
    const int lastRing = static_cast<int>(places.size()) - sides - 1;
    const auto close = [&](int first, int step, Vector3 middle, float middleV) {
        for (int i = 0; i <= sides; ++i) {
            const auto from = static_cast<size_t>(first + i * step);
            const Vector3 place = places[from];
            const Vector2 uv = uvs[from];
            places.push_back(place);
            uvs.push_back(uv);
            places.push_back(middle);
            uvs.emplace_back(uv.x, middleV);
            const int c = static_cast<int>(places.size()) - 2;
            if (i > 0) triangles.insert(triangles.end(), {c - 1, c, c - 2, c - 1, c + 1, c});
        }
    };
    const float lastV = uvs.back().y;
    close(0, 1, centerOffset_ + Vector3(0, 0.25f, 0), firstV - 0.05f);
    close(lastRing + sides, -1, at + centerOffset_ - Vector3(0, 0.25f, 0), lastV + 0.05f);

    AddHulls(shape);
    return shape;
}

template <bool isGreen>
void DecoMeshGenBamboo<isGreen>::AddHulls(PlainMesh& shape) {
    std::vector<Vector3> former;
    Vector3 at = centerOffset_;
    for (const SplitPointDef& point : splitPositions_) {
        const Quaternion turned = FromTo(AxisY, point.direction);
        const float radius = Bulged(point, draws_.RandomFloatBeween(0.05f, 0.15f), point.relHeightAtStart);
        std::vector<Vector3> ring;
        for (int i = 0; i < 6; ++i) {
            const float angle = static_cast<float>(i) * Pi / 3;
            ring.push_back(at + turned * Vector3(radius * ExactSin(angle), 0, radius * ExactCos(angle)));
        }
        if (!former.empty()) {
            former.insert(former.end(), ring.begin(), ring.end());
            shape.Hulls.push_back(std::move(former));
        }
        former = std::move(ring);
        at += point.direction * (point.distToNext * (point.relHeightAtEnd - point.relHeightAtStart));
    }
}

} // namespace

std::span<const GeneratorKind> BambooKinds() {
    using enum ProcMeshType;
    static constexpr GeneratorKind kinds[] = {
        KindMadeBy<DecoMeshGenBamboo<true>>(BambooGreen),
        KindMadeBy<DecoMeshGenBamboo<false>>(BambooYellow),
    };
    return kinds;
}

} // namespace Shoalcore
