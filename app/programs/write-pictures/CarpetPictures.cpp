#include "Painting.h"
#include "platform/maths/Random.h"

#include <algorithm>

// What grows and lies on things in crowds.
namespace pictures {

using namespace platform;

namespace {

// Tufts side by side, each of many thin blades that come out of the ground close together and fan out. Nearly white.
Canvas Hairgrass() {
    struct Blade {
        float Foot, Lean, Length, Half, Bend;
        Color Paint;
    };
    constexpr int cells = 2, count = 16, side = 256;
    Random chance(17);
    std::vector<Blade> blades;
    for (int i = 0; i < cells * count; ++i) {
        const float light = chance.Float(0.74f, 1.08f);
        const float old = chance.Value() < 0.08f ? 1.2f : 1.0f;
        const float lean = chance.Float(-0.45f, 0.45f);
        const float foot = 0.5f + chance.Float(-0.1f, 0.1f) * (1 - std::fabs(lean));
        const float length = chance.Float(0.5f, 0.98f) * (1 - 0.25f * std::fabs(lean));
        const float half = chance.Float(0.014f, 0.023f);
        blades.push_back({foot, Clamp(lean, 0.03f - foot, 0.97f - foot), length, half, chance.Float(1.2f, 2.2f),
                          Color(light * old, light, light / old * 0.95f)});
    }
    return {cells * side, side, [&](Vector2 at) {
                const int cell = Min(static_cast<int>(at.x * cells), cells - 1);
                const float u = at.x * cells - static_cast<float>(cell);
                const float rise = 0.3f + 0.7f * Smooth(-0.05f, 0.85f, at.y); // feet stand in the dark
                Color color = Color(0.85f, 0.87f, 0.8f, 0) * rise;
                for (int i = cell * count; i < (cell + 1) * count; ++i) {
                    const Blade& blade = blades[static_cast<size_t>(i)];
                    const float t = at.y / blade.Length;
                    if (t > 1) continue;
                    const float half = blade.Half * (1 - 0.85f * t * t * t);
                    const float away = u - blade.Foot - blade.Lean * std::pow(t, blade.Bend);
                    const float cover = Clamp01((half - std::fabs(away)) * side + 0.5f);
                    if (cover <= 0) continue;
                    const float fold = 0.93f + 0.14f * away / half; // one side catches more light
                    color = Lerp(color, blade.Paint * (fold * rise), cover).WithAlpha(Max(color.a, cover));
                }
                return color;
            }};
}

} // namespace

void WriteCarpetPictures(const std::filesystem::path& content) {
    const std::filesystem::path textures = content / "textures" / "carpets";
    Hairgrass().Save(textures / "Hairgrass.png");
}

} // namespace pictures
