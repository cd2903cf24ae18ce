#include "engine/generators/GeneratorKinds.h"
#include "engine/maths/ExactTurns.h"

namespace Shoalcore {

using namespace platform;

namespace {

struct AnemoneKind {
    QuadModel::Vector3 hsv;
    const char* tentacles;
    float tentacleSize, height;
    float mostData; // tentacles only grow where Data(vertex).x is above 0 and at most this; 0: no such limit
};

constexpr AnemoneKind foot{{0.5f, 0.1f, 0.6f}, "SpecialAnemoneSand", 0.4f, 1, 0.66f};
constexpr AnemoneKind sand{{0.5f, 0.1f, 0.6f}, "SpecialAnemoneSand", 0.4f, 0.5f, 0.85f};
constexpr AnemoneKind bubbleTip{{0.7f, 0.32f, 0.25f}, "SpecialAnemoneBubbleTip", 0.3f, 0.5f, 0};

// The body of an anemone: a foot that opens into a disc with a sunken middle. Data(vertex).x is 1 in the middle of the
// disc and 0.5 at its rim.
template <const AnemoneKind& kind>
class DecoMeshGenAnemone : public QuadMeshGenerator {
public:
    explicit DecoMeshGenAnemone(const GeneratorInput& input) : QuadMeshGenerator(input) {
        texturesCanHaveRandomOrigin_ = false;
        PrepareStyleA();
        Place();
        CalculateNormals();
        AddGrowth(kind.tentacles, QuadsWhere([&](int vertex) {
                      const float x = Data(vertex).x;
                      return normals[static_cast<size_t>(vertex)].y >= 0.5f &&
                             (kind.mostData == 0 || (x > 0 && x <= kind.mostData));
                  }),
                  160, T() * kind.tentacleSize, 0.7f, 1.2f);
        Weigh(1.6f);
        SetUvs(textureSize_);
    }

protected:
    Vector3 GetHSVA(int) override { return kind.hsv; }
    Vector3 GetHSVB(int) override { return kind.hsv; }
    float GetMixAmount(int vertex) override { return Clamp01((Data(vertex).x - 0.5f) * 10); }

private:
    void PrepareStyleA() {
        constexpr QuadNoiseOptions above{.applyToUvPosition = false};
        SetAsBox({}, {1, kind.height, 1}, 2, 1, 2);
        PrepareUvIslands();
        const float radius = RandomFloatBeween(2, 3);
        constexpr int rim[] = {3, 4, 5, 11, 17, 16, 15, 9}, below[] = {0, 1, 2, 8, 14, 13, 12, 6};
        for (size_t i = 0; i < 8; ++i) {
            const float angle = static_cast<float>(i) * Pi / 4;
            const Vector3 out(ExactSin(angle), 0, ExactCos(angle));
            Position(rim[i]) = out * radius + Vector3(0, Position(rim[i]).y, 0);
            Position(below[i]) = out + Vector3(0, Position(below[i]).y, 0);
            for (const int vertex : {rim[i], below[i]}) UvPosition(vertex) = Position(vertex);
            Data(rim[i]).x = 0.5f;
        }
        constexpr int middle = 10;
        Data(middle).x = 1;
        const auto onDisc = [this](Vector3 power) -> Strength {
            return [this, power](int vertex) { return Data(vertex).x > 0 ? power : Vector3(); };
        };
        ApplySimplexNoise(onDisc({2, 4, 1}), 1, above);
        ApplySimplexNoise(onDisc({0, 4, 0}), 10, above);
        Position(middle).y -= 2;
        SubDivide();
        Smooth(0.66f);
        ApplySimplexNoise({0.5f, 0.1f, 0.5f}, 10, {.allowNegative = true, .applyToUvPosition = false});
        Position(middle).y -= 2;
        SubDivide();
        Smooth(1);
        Position(middle).y -= 0.5f;
        ApplySimplexNoise({0.5f, 0.1f, 0.5f}, 1, above);
        SubDivide();
        Smooth(1);
    }
};

} // namespace

std::span<const GeneratorKind> AnemoneKinds() {
    using enum ProcMeshType;
    static constexpr GeneratorKind kinds[] = {
        KindMadeBy<DecoMeshGenAnemone<foot>>(AnemoneFoot),
        KindMadeBy<DecoMeshGenAnemone<sand>>(AnemoneSand),
        KindMadeBy<DecoMeshGenAnemone<bubbleTip>>(AnemoneBubbleTip),
    };
    return kinds;
}

} // namespace Shoalcore
