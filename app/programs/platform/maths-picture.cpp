// Draws the noises side by side, and below them how bodies turn by half a turn over 4 seconds: one curve for each gain
// in use, without and with the factor for those that face away. Usage: maths-picture FILE.png
#include "platform/drawing/Pictures.h"
#include "platform/maths/Noise.h"
#include "platform/maths/RotationController.h"

#include <cstdio>
#include <fstream>

namespace {

using namespace platform;

// Fills one shared pixel buffer of 1024 by 512 and writes it as a PNG. DrawNoises takes rows 256
// to 511, and DrawTurn plots simulated turns in rows 20 to 200, so the two don't overlap. Both
// draw through Dot, and later dots cover earlier ones.
constexpr int Side = 256, Width = 4 * Side, Height = 2 * Side;

std::vector<Color32> pixels(Width* Height, Color32(250, 250, 250));

void Dot(int x, int y, Color32 color) {
    if (x >= 0 && x < Width && y >= 0 && y < Height) pixels[static_cast<size_t>(y * Width + x)] = color;
}

void DrawNoises() {
    const SimplexNoise simplex(1);
    const WorleyNoise worley(1);
    for (int y = 0; y < Side; ++y) {
        for (int x = 0; x < Side; ++x) {
            const Vector2 at(static_cast<float>(x) / 12, static_cast<float>(y) / 12);
            const Vector2 cells = worley.At(at);
            // Simplex noise runs from -1 to 1 and is moved to 0 to 1 for use as a grey: -1 gives
            // 0, 0 gives 0.5.
            const float values[] = {Perlin(at.x / 2, at.y / 2), 0.5f + 0.5f * simplex.At(at), cells.x,
                                    cells.y - cells.x};
            for (int i = 0; i < 4; ++i) Dot(i * Side + x, Side + y, Color(values[i], values[i], values[i]));
        }
    }
}

void DrawTurn(float gain, bool faster, Color32 color) {
    const RotationController controller{gain, gain * 0.0001f};
    const Quaternion wanted = AngleAxis(180, AxisY);
    // Starts 1 degree off, because at exactly 180 degrees both ways round are equally short and
    // the axis would be undecided.
    Quaternion now = AngleAxis(1, AxisY);
    Vector3 spin;
    const float step = 0.02f;
    for (int i = 0; i < 200; ++i) {
        const float left = Angle(now, wanted);
        // The factor falls from 50 at 180 degrees left to 25.5 at 135 and 1 at 0.
        const float factor = faster ? 50 - 49 * std::sqrt(Clamp01(1 - left / 180)) : 1;
        spin += controller.Acceleration(now, wanted, spin, step) * (factor * step);
        spin *= 1 - 3 * step; // the body's drag
        now = (AngleAxis(spin.Length() * step * ToDegrees, spin) * now).Normalized();
        // 200 steps of 5 columns fill 1000 of the 1024; 90 degrees left lands in row 110.
        for (int x = 0; x < 5; ++x) Dot(i * 5 + x, 20 + static_cast<int>(left), color);
    }
}

} // namespace

int main(int argc, char** argv) {
    if (argc != 2) return std::fprintf(stderr, "maths-picture FILE.png\n"), 2;
    DrawNoises();
    // Marks zero degrees left, before the curves so that they stay visible on it.
    for (int x = 0; x < Width; ++x) Dot(x, 20, {0, 0, 0});
    const std::pair<float, Color32> gains[] = {{25, {200, 40, 40}}, {100, {40, 140, 40}}, {360, {40, 40, 200}}};
    for (const auto& [gain, color] : gains) {
        DrawTurn(gain, false, color);
        DrawTurn(gain, true, Lerp(color, Color32(255, 255, 255), 0.6f));
    }
    const std::vector<uint8_t> file = EncodePng(Width, Height, pixels, false);
    std::ofstream(argv[1], std::ios::binary)
        .write(reinterpret_cast<const char*>(file.data()), static_cast<std::streamsize>(file.size()));
    return 0;
}
