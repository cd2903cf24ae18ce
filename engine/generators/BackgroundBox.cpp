#include "engine/generators/GeneratorKinds.h"

#include <limits>

namespace Shoalcore {

using namespace platform;

namespace {

// A wall of reef rock, roughest at the foot.
class DecoMeshGenBackground : public QuadMeshGenerator {
public:
    explicit DecoMeshGenBackground(const GeneratorInput& input) : QuadMeshGenerator(input) {
        constexpr QuadNoiseOptions gathered{.writeAmountToDataVectorX = true};
        textureSize_ = 2048;
        preciseColliders_ = {16, 8, 1};
        size_ = {200, 100, 20};
        SetAsBackgroundBox({}, size_ * 0.5f, 200, 100);
        PrepareUvIslands();
        const auto forward = [this](float power) -> Strength {
            return [this, power](int vertex) { return Vector3(0, 0, (0.5f + 0.5f * Data(vertex).y) * power); };
        };
        ApplySimplexNoise(forward(10), 0.1f, gathered);
        ApplySimplexNoise(forward(5), 0.5f, gathered);
        Smooth(1);
        ApplySimplexNoise(One, 3, {.allowNegative = true, .writeAmountToDataVectorX = true});
        Smooth(0.5f);
        for (std::vector<Vector3>* places : {&positions, &uvPositions}) {
            float low = std::numeric_limits<float>::max(), high = -low;
            for (const Vector3& place : *places) {
                low = Min(low, place.z);
                high = Max(high, place.z);
            }
            for (Vector3& place : *places) place.z = InverseLerp(low, high, place.z) * size_.z;
        }
        mass_ = 10'000'000;
        SetUvs(textureSize_);
    }

protected:
    Vector3 GetHSVA(int vertex) override {
        const float n = Simplex(Position(vertex) * 0.5f);
        return {0.5f + 0.01f * n, 0.5f - 0.03f * n, 0.5f + 0.04f * n + Darken(vertex)};
    }
    Vector3 GetHSVB(int vertex) override {
        return {0.5f + 0.02f * Simplex(Position(vertex)), 0.5f, 0.5f + Darken(vertex)};
    }

private:
    float Darken(int vertex) { return Clamp(Data(vertex).x * 0.05f, -0.1f, 0.0f); }
};

} // namespace

std::span<const GeneratorKind> BackgroundKinds() {
    using enum ProcMeshType;
    static constexpr GeneratorKind kinds[] = {
        KindMadeBy<DecoMeshGenBackground>(Background),
    };
    return kinds;
}

} // namespace Shoalcore
