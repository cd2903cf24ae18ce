/*
 * Gives signed distances to a broken plane, a rough stone and a human face, where a value below
 * zero means inside the solid. Plane and stone get their roughness from noise added to a plain
 * distance. The face is built up in order, so each cut affects only what was joined before it.
 */
#include "Clay.h"

#include <cmath>

namespace sculpt {

float Beyond(Vector3 at, Vector3 place, Vector3 way, const SimplexNoise& rough) {
    return Dot(place - at, way.Normalized()) + 0.045f * rough.At(at * 1.5f) + 0.015f * rough.At(at * 5);
}

float Rubble(Vector3 at, Vector3 half, int seed) {
    const float egg = Egg(at, half);
    // Away from the stone the noise is skipped, and 0.05 is taken off to leave room for its bumps.
    if (egg > 0.12f) return egg - 0.05f;
    const SimplexNoise rough(seed, 5);
    // A half height of 0.06 gives 0.5, which halves the noise weights to 0.02 and 0.007.
    const float much = Min(1.0f, half.y / 0.12f); // flat ones would fall into pieces
    return egg + much * (0.04f * rough.At(at) + 0.014f * rough.At(at * 3));
}

float Face(Vector3 at, float smile) {
    const Vector3 side = Mirrored(at);
    float face = Egg(at - Vector3(0, 0.04f, 0.06f), {0.40f, 0.50f, 0.42f});
    face = Join(face, Egg(at - Vector3(0, -0.24f, -0.04f), {0.30f, 0.27f, 0.30f}), 0.12f);
    face = Join(face, Ball(side - Vector3(0.19f, -0.10f, -0.23f), 0.11f), 0.12f);
    face = Cut(face, Egg(side - Vector3(0.165f, 0.075f, -0.42f), {0.11f, 0.055f, 0.085f}), 0.06f);
    face = Join(face, Stick(side, {0.035f, 0.135f, -0.37f}, {0.17f, 0.165f, -0.345f}, 0.020f, 0.024f), 0.03f);
    face = Join(face, Stick(side, {0.17f, 0.165f, -0.345f}, {0.29f, 0.10f, -0.255f}, 0.024f, 0.012f), 0.03f);
    // Lids, closed but for a line.
    face = Join(face, Egg(side - Vector3(0.16f, 0.06f, -0.315f), {0.085f, 0.046f, 0.05f}), 0.01f);
    // The line between the lids peaks at x 0.16, at y 0.047 - 0.012 = 0.035. Adding to the
    // distance there sinks a groove.
    const float line = 0.047f - 0.25f * (side.x - 0.16f) * (side.x - 0.16f) * 14;
    if (side.z < -0.2f && side.x > 0.07f && side.x < 0.26f)
        face += 0.012f * (1 - Smooth(0.002f, 0.010f, std::fabs(at.y - line + 0.012f)));
    // Nose and lips.
    face = Join(face, Stick(at, {0, 0.12f, -0.365f}, {0, -0.075f, -0.455f}, 0.026f, 0.043f), 0.04f);
    face = Join(face, Ball(side - Vector3(0.050f, -0.085f, -0.405f), 0.037f), 0.025f);
    face = Cut(face, Ball(side - Vector3(0.028f, -0.125f, -0.43f), 0.014f), 0.012f);
    // The corners rise above the middle of the upper lip, at -0.192, once `smile` exceeds 0.013.
    const float corner = -0.205f + smile;
    face = Join(face, Stick(side, {0.015f, -0.192f, -0.405f}, {0.135f, corner, -0.315f}, 0.026f, 0.010f), 0.014f);
    face = Join(face, Stick(at, {-0.03f, -0.243f, -0.385f}, {0.03f, -0.243f, -0.385f}, 0.033f, 0.033f), 0.014f);
    face =
        Join(face, Stick(side, {0.03f, -0.243f, -0.385f}, {0.125f, corner - 0.006f, -0.312f}, 0.033f, 0.010f), 0.014f);
    return Join(face, Ball(at - Vector3(0, -0.38f, -0.285f), 0.07f), 0.07f);
}

} // namespace sculpt
