#include "engine/generators/GeneratorKinds.h"
#include "engine/maths/Bezier3D.h"
#include "engine/maths/ExactTurns.h"

namespace Shoalcore {

using namespace platform;

namespace {

constexpr QuadNoiseOptions Both{.allowNegative = true};

// A long lump with deep grooves.
class DecoMeshGenDriftWood : public QuadMeshGenerator {
public:
    explicit DecoMeshGenDriftWood(const GeneratorInput& input) : QuadMeshGenerator(input) {
        baseHSV_ =
            Vector3{RandomFloatBeween(0.495f, 0.505f), RandomFloatBeween(0.49f, 0.51f), RandomFloatBeween(0.48f, 0.5f)};
        maxColliderSubdivides = 2;
        const Vector3 s = Vector3(RandomFloatBeween(0.8f, 1.2f), 1, 1) * (T() / 35);
        SetAsBox({}, Vector3{RandomFloatBeween(2, 4), RandomFloatBeween(2, 4), RandomFloatBeween(2, 4)}, 1, 1, 1);
        for (int quad = 0; quad < QuadCount(); ++quad) ScaleFaceRandom(quad, 0.9f, 1.1f);
        PrepareUvIslands();
        SubDivide();
        ApplySimplexNoise(s * Vector3(30, 5, 5), 10);
        SubDivide();
        ApplySimplexNoise(s * Vector3(5, 3, 3), 2, Both);
        Smooth(0.7f);
        SubDivide();
        const Vector3 grooves = s * Vector3(1, 5, 5);
        ApplySimplexNoise(s * Vector3(5, 3, 3), grooves, Both);
        SubDivide();
        Smooth(1);
        ApplySimplexNoise(s * Vector3(2, 1, 1), grooves, Both);
        Smooth(0.7f);
        if (T() > 15) SubDivide();
        ApplySimplexNoise(s * Vector3(1, 0.9f, 0.9f), s * Vector3(2, 4, 4), Both);
        Smooth(0.7f);
        Finish();
    }

protected:
    Vector3 GetHSVA(int vertex) override {
        const Vector3 at = Position(vertex);
        return baseHSV_ + Vector3(0.01f * Simplex({0.8f * at.x, at.y + 0.2f, at.z - 2.6f}), 0, 0);
    }
    Vector3 GetHSVB(int vertex) override {
        return baseHSV_ + Vector3(0, 0.1f * Simplex(Position(vertex) * Vector3(0.3f, 1, 1)), 0);
    }

private:
    Vector3 baseHSV_;
};

// A single curved branch, or a root stock with branches up and roots down.
class DecoMeshGenBranchWood : public QuadMeshGenerator {
public:
    explicit DecoMeshGenBranchWood(const GeneratorInput& input) : QuadMeshGenerator(input) {
        maxColliderSubdivides = 0;
        if (RandomBool()) {
            PrepareSimpleStyle();
        } else {
            textureSize_ = T() > 15 ? 2048 : 1024;
            PrepareRootStyleNew();
        }
        Finish(1.1f);
    }

protected:
    Vector3 GetHSVA(int vertex) override {
        const float n = Simplex(Position(vertex) * 0.2f);
        return {0.5f + 0.01f * n, 0.5f - 0.02f * n, 0.5f + 0.02f * n};
    }

private:
    struct Growth {
        int steps;
        float scalePerStep, twistPerStep;
    };

    void ExtrudeQuadAlongBezier(int quad, const Bezier3D& way, Vector3 uvDirection, const Growth& growth) {
        Vector3 former = way.firstPoint();
        for (int i = 1; i < growth.steps; ++i) {
            const float t = static_cast<float>(i) / static_cast<float>(growth.steps - 1);
            const Vector3 now = way.GetBezierPointAtPosition(t), step = now - former;
            Extrude(quad,
                    {.by = step,
                     .uvBy = uvDirection * step.Length(),
                     .twistAngle = growth.twistPerStep,
                     .newQuadNormal = way.GetBezierDerivatePointAtPosition(t).Normalized(),
                     .smoothOriginQuad = i == 1},
                    true);
            quad = QuadCount() - 1;
            ScaleQuad(quad, One * growth.scalePerStep);
            former = now;
        }
    }

    static int StepsAlong(const Bezier3D& way) {
        return CeilToInt(static_cast<double>(way.lengthApproximation() * 0.5f));
    }

    // A branch or root out of a quad, along a way of its own.
    void ExtrudeQuad(int quad, Vector3 direction, float length, Vector3 uvDirection, float twistMax) {
        const bool simple = length < 8 || RandomBool();
        const float distortion = (simple ? RandomFloatBeween(0.25f, 0.5f) : RandomFloatBeween(0.15f, 0.25f)) * length;
        const Bezier3D way = Bezier3D::GetRandom({}, direction * length, distortion, random, simple ? 1 : 2);
        const int steps = StepsAlong(way);
        const auto share = static_cast<float>(steps);
        const float scalePerStep = ExactPow(RandomFloatBeween(0.3f, 0.6f), 1 / share);
        const float twist = RandomFloatBeween(-twistMax, twistMax) / share;
        ExtrudeQuadAlongBezier(quad, way, uvDirection, {steps, scalePerStep, twist});
    }

    void PrepareSimpleStyle() {
        const float height = RandomFloatBeween(1.2f, 2.5f);
        SetAsBox({}, {1, height, 1}, 1, 1, 1);
        const bool simple = RandomBool();
        const Bezier3D way =
            Bezier3D::GetRandom({}, {0, 10 * height, 0}, height * (simple ? 3 : 1.5f), random, simple ? 1 : 2);
        const float twist = RandomFloatBeween(-500, 500);
        const int steps = StepsAlong(way);
        const auto share = static_cast<float>(steps);
        ExtrudeQuadAlongBezier(4, way, {0, way.lengthApproximation() / share, 0},
                               {steps, ExactPow(2, -1 / share), twist / share});
        PrepareUvIslands();
        ApplySimplexNoise({0.15f, 0.01f, 0.15f}, 2, Both);
        SubDivide();
        Smooth(RandomFloatBeween(0.5f, 0.9f));
        SubDivide();
        Smooth(RandomFloatBeween(0.5f, 0.9f));
        ApplySimplexNoise({0.15f, 0.01f, 0.15f}, 2, Both);
        Smooth(0.5f);
    }

    void PrepareRootStyleNew() {
        SetAsBox({}, {2, 0.5f, 1}, 2, 1, 1);
        for (int quad = 0; quad < QuadCount(); ++quad) ScaleFaceRandom(quad, 0.9f, 1.1f);
        std::array<float, 8> a{};
        for (float& draw : a) draw = RandomFloatBeween(0.5f, 0.8f);
        OffsetEdge(12, {0, 0, -2});
        OffsetEdge(6, {0, 0, 2});
        OffsetEdge(4, {0, 0, 1});
        OffsetEdge(14, {0, 0, -1});
        struct Limb {
            int quad;
            bool optional;
            Vector3 direction;
            float twist;
        };
        // Each out of a side of the block; later quads first, so the numbers of the others stay.
        const Limb limbs[] = {{8, true, {a[1], 1, 0}, 400},       {6, false, {0, 1, -a[2]}, 400},
                              {5, false, {a[6], -1, -a[7]}, 400}, {4, true, {-a[0], 1, 0}, 10},
                              {3, true, {0, 1, a[3]}, 400},       {1, true, {-a[4], -1, a[5]}, 10}};
        for (const Limb& limb : limbs) {
            if (limb.optional && !RandomBool()) continue;
            const bool up = limb.direction.y > 0;
            const float length = up ? RandomFloatBeween(12, 18) : RandomFloatBeween(3, 12);
            ExtrudeQuad(limb.quad, limb.direction.Normalized(), length, {0, up ? 1.0f : -1.0f, 0}, limb.twist);
        }
        PrepareUvIslands();
        SubDivide();
        Smooth(RandomFloatBeween(0.5f, 0.9f));
        SubDivide();
        Smooth(RandomFloatBeween(0.5f, 0.9f));
        ApplySimplexNoise({0.15f, 0.01f, 0.15f}, 2, Both);
        Smooth(0.5f);
        Twist({}, AxisY, RandomFloatPlusMinus() * 60);
    }
};

} // namespace

std::span<const GeneratorKind> WoodKinds() {
    using enum ProcMeshType;
    static constexpr GeneratorKind kinds[] = {
        KindMadeBy<DecoMeshGenDriftWood>(WoodA),
        KindMadeBy<DecoMeshGenBranchWood>(WoodB),
    };
    return kinds;
}

} // namespace Shoalcore
