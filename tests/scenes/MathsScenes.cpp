/*
 * Draws noise functions and the course of a simulated turning body into one grid of pixels, which
 * then appears as a texture on a flat block. NoisesAndTurns fills a Sheet with four noise squares
 * in its upper half, then with a base line and curves in its lower half, where later dots cover
 * earlier ones. Show has to come last, since it hands over the pixels as they are at that moment.
 */
#include "platform/drawing/Camera.h"
#include "platform/drawing/Material.h"
#include "platform/maths/Noise.h"
#include "platform/maths/RotationController.h"
#include "scenes/Scenes.h"
#include "scenes/Shapes.h"

#include <utility>
#include <vector>

namespace scenes {

using namespace platform;

namespace {

constexpr int Side = 160, Width = 4 * Side, Height = 2 * Side;

class Sheet {
public:
    void Dot(int x, int y, Color32 color) {
        // Dots outside the sheet are dropped, so callers need no checks of their own. Row 0 is the
        // lowest row.
        if (x >= 0 && x < Width && y >= 0 && y < Height) pixels_[static_cast<size_t>(y * Width + x)] = color;
    }
    // Shows the sheet so that it fills the whole picture.
    void Show() const {
        const Ref<Texture2D> texture = New<Texture2D>(Width, Height);
        texture->SetPixels(pixels_);
        texture->SetFilter(FilterMode::Point);
        texture->Upload();
        const Ref<Material> material = Paint(White, "Unlit");
        material->Set("_MainTex", Ref<Texture>(texture));
        Put("Sheet", Block({4, 2, 0.1f}), material, {});
        // The camera sees 2 units in height and, in a picture twice as wide as high, 4 in width:
        // just the front of the block.
        Camera& camera = Look({0, 0, -5}, {});
        camera.SetOrthographic(true);
        camera.SetHalfHeight(1);
    }

private:
    std::vector<Color32> pixels_ = std::vector<Color32>(Width * Height, Color32(250, 250, 250));
};

void DrawNoises(Sheet& sheet) {
    const SimplexNoise simplex(1);
    const WorleyNoise worley(1);
    for (int y = 0; y < Side; ++y)
        for (int x = 0; x < Side; ++x) {
            const Vector2 at(static_cast<float>(x) / 10, static_cast<float>(y) / 10);
            const Vector2 cells = worley.At(at);
            const float values[] = {Perlin(at.x / 2, at.y / 2), 0.5f + 0.5f * simplex.At(at), cells.x,
                                    cells.y - cells.x};
            for (int i = 0; i < 4; ++i) sheet.Dot(i * Side + x, Side + y, Color(values[i], values[i], values[i]));
        }
}

// Draws a curve: how many degrees are left of a half turn, over 4 seconds.
void DrawTurn(Sheet& sheet, float gain, bool faster, Color32 color) {
    const RotationController controller{gain, gain * 0.0001f};
    const Quaternion wanted = AngleAxis(180, AxisY);
    // Starting one degree off leaves 179 degrees to go; at a full 180 both ways round would be
    // equally short.
    Quaternion now = AngleAxis(1, AxisY);
    Vector3 spin;
    constexpr float step = 0.02f;
    for (int i = 0; i < 200; ++i) {
        const float left = Angle(now, wanted);
        // The boost falls from 50 with 180 degrees left, through 25.5 at 135, to 1 at the goal.
        const float factor = faster ? 50 - 49 * std::sqrt(Clamp01(1 - left / 180)) : 1;
        spin += controller.Acceleration(now, wanted, spin, step) * (factor * step);
        spin *= 1 - 3 * step; // the body's drag
        now = (AngleAxis(spin.Length() * step * ToDegrees, spin) * now).Normalized();
        // A half turn ends in row 10 + 144 = 154, below the noises, which begin in row 160; 200
        // steps of 3 pixels fill 600 of the 640 columns.
        for (int x = 0; x < 3; ++x) sheet.Dot(i * 3 + x, 10 + static_cast<int>(left * 0.8f), color);
    }
}

void NoisesAndTurns() {
    Sheet sheet;
    DrawNoises(sheet);
    for (int x = 0; x < Width; ++x) sheet.Dot(x, 10, {0, 0, 0});
    const std::pair<float, Color32> gains[] = {{25, {200, 40, 40}}, {100, {40, 140, 40}}, {360, {40, 40, 200}}};
    for (const auto& [gain, color] : gains) {
        DrawTurn(sheet, gain, false, color);
        DrawTurn(sheet, gain, true, Lerp(color, Color32(255, 255, 255), 0.6f));
    }
    sheet.Show();
}

} // namespace

std::span<const TestScene> MathsScenes() {
    static constexpr TestScene scenes[] = {
        {"NoisesAndTurns",
         "Four noises; below them bodies that turn round with each gain in use, paler where they face away and hurry",
         NoisesAndTurns, 2, Width, Height},
    };
    return scenes;
}

} // namespace scenes
