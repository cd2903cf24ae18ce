#include "engine/maths/OutlineMesh.h"

#include "engine/maths/Bezier.h"
#include "engine/maths/MathLib.h"
#include "engine/maths/ShcHelper.h"
#include "platform/maths/Exact.h"

namespace Shoalcore {

using platform::Color;
using platform::Vector2;
using platform::Vector3;

namespace {

// A cross-section of the band, with one vertex on either side.
struct Rung {
    Vector2 inner, outer;
    float alpha;
    float along; // position along the outline, in repeats of the pattern
};

float Outset(const OutlineStyle& style, float t) {
    const double angle = 6.283185307179586 * t * style.repeatCount;
    const float wave = static_cast<float>(0.5 + 0.5 * platform::Sin(2 * angle) * platform::Cos(3 * angle));
    return platform::Lerp(style.minOutset, style.maxOutset, wave);
}

// Returns the cross-sections in counter-clockwise order, whichever way the outline runs.
std::vector<Rung> RungsOf(const Bezier& outline, const OutlineStyle& style, float repeats) {
    const float length = outline.lengthApproximation();
    const float density = style.isBorder ? 2 : 1.5f - 0.84f * platform::Clamp01(length / 100);
    const int count = platform::Max(platform::RoundToInt(length * density), 3);
    const bool clockwise = outline.IsClockwise();

    std::vector<Rung> rungs;
    Vector2 before;
    float way = 0;
    for (int i = 0; i < count; ++i) {
        const float share = static_cast<float>(i) / static_cast<float>(count - 1), t = clockwise ? 1 - share : share;
        const Vector2 p = outline.GetBezierPointAtPosition(t);
        const Vector2 along = outline.GetBezierDerivatePointAtPosition(t).Normalized();
        const Vector2 aside = Vector2(-along.y, along.x) * Outset(style, t);
        Rung rung;
        if (style.isBorder) {
            rung = {p + aside / 2, p - aside / 2, style.color.a, 0};
            if (style.isFading) rung.alpha *= static_cast<float>(platform::Sin(platform::Pi * t));
        } else {
            rung = {p, clockwise ? p + aside : p - aside, style.color.a, 0};
        }
        if (i > 0) {
            way += Distance(p, before);
            const Rung& last = rungs.back();
            // In a tight bend, one side of the band would run backwards, and the pattern would overlap itself: repeat
            // the last vertex there instead.
            const Vector2 step = p - before;
            if (Dot(rung.inner - last.inner, step) < 0) rung.inner = last.inner;
            if (Dot(rung.outer - last.outer, step) < 0) rung.outer = last.outer;
        }
        rung.along = way;
        before = p;
        rungs.push_back(rung);
    }
    for (Rung& rung : rungs) rung.along *= way > 0 ? repeats / way : 0;
    return rungs;
}

} // namespace

TextureMesh MakeOutlineMesh(const Bezier& outline, const OutlineStyle& style) {
    TextureMesh mesh;
    if (outline.IsEmpty()) return mesh;
    const float repeats = platform::Max(style.repeatCount, 0.01f);
    const std::vector<Rung> rungs = RungsOf(outline, style, repeats);

    // Adds the two vertices of a cross-section. With `joined`, also the quad between them and the last two.
    const auto write = [&](const Rung& rung, float u, bool joined) {
        const int first = static_cast<int>(mesh.positions.size());
        for (const bool inner : {false, true}) {
            mesh.positions.emplace_back(inner ? rung.inner : rung.outer);
            const Vector3 place{u, inner ? 1.0f : 0.0f, 1};
            mesh.coordinates.push_back(style.coordinates ? style.coordinates(place) : place);
            mesh.colors.push_back(style.color.WithAlpha(rung.alpha));
        }
        if (joined)
            mesh.triangles.insert(mesh.triangles.end(), {first - 2, first, first - 1, first, first + 1, first - 1});
    };

    std::vector<int> inside; // one inner vertex for each cross-section
    constexpr float Same = 0.001f;
    float pattern = 0; // number of the current repeat
    for (size_t i = 0; i < rungs.size(); ++i) {
        const Rung& rung = rungs[i];
        while (i > 0 && rung.along > pattern + 1 + Same) { // a repeat ends between the last cross-section and this one
            const Rung& last = rungs[i - 1];
            const float share = platform::InverseLerp(last.along, rung.along, pattern + 1);
            const Rung seam{Lerp(last.inner, rung.inner, share), Lerp(last.outer, rung.outer, share),
                            platform::Lerp(last.alpha, rung.alpha, share), pattern + 1};
            write(seam, 1, true);
            write(seam, 0, false);
            ++pattern;
        }
        write(rung, platform::Clamp01(rung.along - pattern), i > 0);
        inside.push_back(static_cast<int>(mesh.positions.size()) - 1);
        if (rung.along > pattern + 1 - Same && i + 1 < rungs.size()) {
            write(rung, 0, false);
            ++pattern;
        }
    }
    const int last = static_cast<int>(mesh.positions.size()) - 2;
    const bool meets = ShcHelper::IsClose(rungs.front().inner, rungs.back().inner);
    if ((!style.isBorder || style.connectEnds) &&
        !(meets && ShcHelper::IsClose(rungs.front().outer, rungs.back().outer)))
        mesh.triangles.insert(mesh.triangles.end(), {last, 0, last + 1, 0, 1, last + 1});

    if (!style.isBorder) {
        if (meets) inside.pop_back();
        // The whole inside takes its colour from one point of the pattern: steeply changing coordinates in thin
        // triangles would select a coarse mip level.
        const Vector3 middle{0.5f, 1, 1};
        for (int& vertex : inside) {
            mesh.positions.push_back(Vector3(mesh.positions[static_cast<size_t>(vertex)]));
            mesh.colors.push_back(Color(mesh.colors[static_cast<size_t>(vertex)]));
            mesh.coordinates.push_back(style.coordinates ? style.coordinates(middle) : middle);
            vertex = static_cast<int>(mesh.positions.size()) - 1;
        }
        MathLib::TriangulateConcavePolygonIndexVersion(mesh.positions, inside, mesh.triangles,
                                                       MathLib::TriangulationCase::XY);
    }
    return mesh;
}

} // namespace Shoalcore
