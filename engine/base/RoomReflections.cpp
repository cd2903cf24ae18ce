#include "engine/base/RoomReflections.h"

#include "platform/maths/Color.h"
#include "platform/maths/Curves.h"

#include <array>
#include <cmath>
#include <vector>

namespace Shoalcore {

using namespace platform;

namespace {

constexpr int Side = 64;

// Returns 1 inside a rectangle around the origin and 0 outside, with a soft edge.
float Pane(float x, float y, float halfWidth, float halfHeight, float soft) {
    return (1 - Smooth(halfWidth - soft, halfWidth + soft, std::fabs(x))) *
           (1 - Smooth(halfHeight - soft, halfHeight + soft, std::fabs(y)));
}

Color RoomAt(Vector3 to, bool night, bool roundGlass) {
    const Color wall = night ? Color(0.035f, 0.045f, 0.08f, 1) : Color(0.36f, 0.355f, 0.34f, 1);
    const Color ceiling = night ? Color(0.03f, 0.035f, 0.06f, 1) : Color(0.46f, 0.46f, 0.45f, 1);
    const Color table = night ? Color(0.03f, 0.025f, 0.03f, 1) : Color(0.3f, 0.215f, 0.15f, 1);
    const Color light = night ? Color(0.13f, 0.19f, 0.34f, 1) : Color(0.95f, 0.98f, 1, 1);

    Color seen = Lerp(wall, ceiling, Smooth(0.25f, 0.8f, to.y));
    seen = Lerp(seen, table, Smooth(0.02f, 0.14f, -to.y));
    if (to.z < 0 && to.y > -0.05f) { // the window is in the wall in front of the tank, a little to the left
        const float x = -to.x / to.z + 0.55f, y = -to.y / to.z - 0.42f;
        const float glow = Max(0.0f, 1 - Vector2(x, y).Length() / 1.9f);
        if (to.y > 0) seen = Lerp(seen, light, 0.4f * glow * glow);
        const float width = roundGlass ? 0.34f : 0.5f; // round glass widens the reflection by itself
        const float frame = std::min(1.0f, Smooth(0.012f, 0.04f, std::fabs(x)) * Smooth(0.012f, 0.04f, std::fabs(y)));
        seen = Lerp(seen, light, Pane(x, y, width, 0.36f, roundGlass ? 0.1f : 0.05f) * frame);
    }
    seen.a = 1;
    return seen;
}

} // namespace

Ref<CubeTexture> MakeRoomReflection(bool night, bool roundGlass) {
    // One entry for each face of the cube: +x, −x, +y, −y, +z, −z.
    static constexpr Vector3 middles[] = {{1, 0, 0}, {-1, 0, 0}, {0, 1, 0}, {0, -1, 0}, {0, 0, 1}, {0, 0, -1}};
    static constexpr Vector3 columns[] = {{0, 0, -1}, {0, 0, 1}, {1, 0, 0}, {1, 0, 0}, {1, 0, 0}, {-1, 0, 0}};
    static constexpr Vector3 rows[] = {{0, 1, 0}, {0, 1, 0}, {0, 0, -1}, {0, 0, 1}, {0, 1, 0}, {0, 1, 0}};
    std::array<Ref<Texture2D>, 6> faces;
    for (size_t face = 0; face < 6; ++face) {
        std::vector<Color32> pixels;
        pixels.reserve(static_cast<size_t>(Side) * Side);
        for (int y = 0; y < Side; ++y) {
            for (int x = 0; x < Side; ++x) {
                const float u = (static_cast<float>(x) + 0.5f) * 2 / Side - 1;
                const float v = (static_cast<float>(y) + 0.5f) * 2 / Side - 1;
                const Vector3 to = (middles[face] + columns[face] * u + rows[face] * v).Normalized();
                pixels.push_back(Color32(RoomAt(to, night, roundGlass)));
            }
        }
        faces[face] = New<Texture2D>(Side, Side);
        faces[face]->SetPixels(pixels);
    }
    const Ref<CubeTexture> cube = New<CubeTexture>(faces);
    for (const Ref<Texture2D>& face : faces) Destroy(face);
    return cube;
}

} // namespace Shoalcore
