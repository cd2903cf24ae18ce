#include "platform/maths/Color.h"

namespace platform {

Color32 Lerp(Color32 p, Color32 q, float t) {
    t = Clamp01(t);
    auto blend = [t](int from, int to) { return static_cast<uint8_t>(from + static_cast<int>((to - from) * t)); };
    return {blend(p.r, q.r), blend(p.g, q.g), blend(p.b, q.b), blend(p.a, q.a)};
}

Hsv ToHsv(Color c) {
    float high = Max(c.r, Max(c.g, c.b)), span = high - Min(c.r, Min(c.g, c.b));
    if (high == 0 || span == 0) return {0, 0, high};
    float hue = high == c.r ? (c.g - c.b) / span : high == c.g ? 2 + (c.b - c.r) / span : 4 + (c.r - c.g) / span;
    return {Repeat(hue / 6, 1), span / high, high};
}

Color FromHsv(float h, float s, float v, float alpha) {
    float sixth = Repeat(h, 1) * 6, part = sixth - std::floor(sixth);
    float low = v * (1 - s), falling = v * (1 - s * part), rising = v * (1 - s * (1 - part));
    switch (static_cast<int>(sixth)) {
    case 0: return {v, rising, low, alpha};
    case 1: return {falling, v, low, alpha};
    case 2: return {low, v, rising, alpha};
    case 3: return {low, falling, v, alpha};
    case 4: return {rising, low, v, alpha};
    default: return {v, low, falling, alpha};
    }
}

} // namespace platform
