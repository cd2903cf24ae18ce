#include "engine/scene/ColorsInTexture.h"

#include "platform/drawing/Draw.h"

#include <cmath>

namespace Shoalcore {

using namespace platform;

namespace {

constexpr int Side = 256;
constexpr float LeastSaturation = 0.1f, HueRange = 0.083f;

struct Class {
    float hue;
    float ColorsInTexture::*amount;
};
constexpr Class classes[] = {{0, &ColorsInTexture::red},       {0.333f, &ColorsInTexture::green},
                             {0.667f, &ColorsInTexture::blue}, {0.167f, &ColorsInTexture::yellow},
                             {0.833f, &ColorsInTexture::lila}, {0.5f, &ColorsInTexture::cyan}};

} // namespace

ColorsInTexture ColorsInTexture::Of(const Texture& picture) {
    const TemporaryTexture small({.Width = Side, .Height = Side});
    Blit(picture, *small);
    const Ref<Texture2D> read = ReadBack(*small, TextureFormat::Argb32);
    const ColorsInTexture colors = Of(read->Raw());
    Destroy(read.Get());
    return colors;
}

ColorsInTexture ColorsInTexture::Of(std::span<const Color32> pixels) {
    ColorsInTexture colors;
    const float share = 1.0f / Max(static_cast<float>(pixels.size()), 1.0f);
    for (const Color32 pixel : pixels) {
        const Hsv hsv = ToHsv(pixel);
        if (hsv.s < LeastSaturation) {
            colors.grey += share;
            continue;
        }
        for (const Class& one : classes) {
            const float apart = std::abs(hsv.h - one.hue);
            if (Min(apart, 1 - apart) <= HueRange) colors.*one.amount += hsv.s * hsv.v * share;
        }
    }
    return colors;
}

} // namespace Shoalcore
