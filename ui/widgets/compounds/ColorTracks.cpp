/*
 * Builds gradients pixel by pixel as textures one pixel thick and shows them in raw images: for a
 * hue strip, a red-to-green progress bar and a slider track. MakeStrip paints a texture, and Show
 * swaps it in and destroys the one it replaces. The hue strip and the slider own the texture in
 * `made_` and remember in `last_` what it was drawn from, so a call with equal inputs draws
 * nothing. A slider that finds its image by name needs Reconfigure before SetColors, because
 * without an image no strip is drawn.
 */
#include "ui/widgets/compounds/ColorTracks.h"

#include "core/ui/IUIContext.h"
#include "platform/content/ComponentFields.h"
#include "platform/drawing/Texture.h"
#include "platform/ui/Graphic.h"
#include "ui/widgets/base/ImageReplacementV2.h"
#include "ui/widgets/controls/SliderReplacementV2.h"

#include <algorithm>
#include <stdexcept>

namespace kt7 {

using platform::Color, platform::Color32, platform::Ref, platform::Texture2D;

namespace {

// Without the two repeated edge pixels this leaves 360 different positions for hues and 100 for
// other gradients.
constexpr int HueSteps = 362, PlainSteps = 102; // pixels; the first and the last one repeat their neighbours

// Creates a texture that is one pixel wide or high. `colorAt` gets the position along it, from 0 to 1.
template <class F>
Ref<Texture2D> MakeStrip(int steps, bool upright, bool reversed, F&& colorAt) {
    // `steps` must be at least 3, as the clamp below needs its lower bound 1 not to exceed `steps
    // - 2`.
    std::vector<Color32> pixels(static_cast<size_t>(steps));
    for (int i = 0; i < steps; ++i) {
        // With 102 steps, i = 0 and i = 1 both use step 1, and i = 100 and i = 101 both use step
        // 100, which gives the doubled edge pixels.
        const int step = std::clamp(i, 1, steps - 2);
        // Reversing changes where a colour is stored, not how it is computed: with 102 steps, the
        // colour for i = 0 goes to pixel 101.
        pixels[static_cast<size_t>(reversed ? steps - 1 - i : i)] =
            Color32(colorAt(static_cast<float>(step) / static_cast<float>(steps)));
    }
    // One side is a single pixel, so the same linear array fits a horizontal and an upright
    // texture.
    const Ref<Texture2D> strip = platform::New<Texture2D>(upright ? 1 : steps, upright ? steps : 1);
    // Point filtering keeps neighbouring pixels from being blended.
    strip->SetFilter(platform::FilterMode::Point);
    strip->SetPixels(pixels);
    strip->Upload();
    return strip;
}

// Replaces the strip that a widget owns. The image gets the new texture before the old one is
// destroyed, so it isn't left with a destroyed one. `now` must not be the texture already in
// `made`, which is destroyed here.
void Show(const Ref<platform::RawImage>& image, Ref<platform::Texture>& made, Ref<platform::Texture> now) {
    if (image) image->SetShown(now);
    platform::Destroy(made.Get());
    made = now;
}

} // namespace

void ColoredRawImage::Describe(platform::Fields<ColoredRawImage>& fields) {
    fields.Base<WithUI>();
    fields("RawImage", &ColoredRawImage::RawImage).Mark("OrSelf");
}
// The strip was created by this widget, so it must destroy it too; the empty texture also detaches
// it from the image.
void ColoredRawImage::DestroyInternal() { Show(RawImage, made_, {}); }

void ColoredRawImage::Reconfigure(FloatRange hueRange, float saturation, float value) {
    const Shown now{hueRange, saturation, value};
    // `last_` is empty at first, so the first call draws. It isn't set while the image is missing,
    // so the same values still draw once there is one.
    if (last_ == now || !RawImage) return;
    last_ = now;
    // The share is mapped linearly onto the hue range: for 0 to 0.33333, step 181 of 362 is share
    // 0.5 and hue 0.1667, a yellow.
    Show(RawImage, made_, MakeStrip(HueSteps, false, false, [&](float share) {
             return platform::FromHsv(hueRange.Min() + hueRange.Difference() * share, saturation, value);
         }));
    // The 2 lies across the one-pixel side; along the gradient the rectangle spans 1, so the whole
    // range appears once.
    RawImage->SetUvRect({0, 0, 1, 2});
}

void ColoredProgressV2::Describe(platform::Fields<ColoredProgressV2>& fields) {
    fields.Base<WithUI>();
    fields("ColoredRawImage", &ColoredProgressV2::ColoredRawImage);
    fields("ImageOverlay", &ColoredProgressV2::ImageOverlay);
    fields("MinAchorToFixSlicedImage", &ColoredProgressV2::MinAchorToFixSlicedImage);
}

// Hues from 0 to a third run from red through yellow to green. The width of the bar is read at the
// time of the call, so a bar that is resized later needs another call.
void ColoredProgressV2::Reconfigure() {
    if (!ColoredRawImage) return;
    ColoredRawImage->Reconfigure({0, 0.33333f}, 1, 1);
    // The strip always has the length of the whole bar; the mask shows the part up to the progress.
    auto& strip = dynamic_cast<platform::RectTransform&>(ColoredRawImage->Transform());
    // A bar 200 wide gives the strip a width of 198; its height is kept.
    strip.SetSizeDelta({dynamic_cast<platform::RectTransform&>(Transform()).Size().x - 2, strip.SizeDelta().y});
    platform::Image* const overlay = ImageOverlay ? ImageOverlay->GetInstanceThinkTwiceBeforeUsing() : nullptr;
    // The mask doubles as the sign that an earlier call has done the steps below, so they happen
    // once per overlay.
    if (!overlay || overlay->Owner().Get<platform::Mask>()) return;
    overlay->Owner().Add<platform::Mask>();
    // A mask clips the children of its object, so the strip has to become a child of the overlay
    // to take on its shape.
    ColoredRawImage->Transform().SetParent(&overlay->Transform());
}

void ColoredProgressV2::SetProgressBetween0And1(float progress) {
    platform::Image* const overlay = ImageOverlay ? ImageOverlay->GetInstanceThinkTwiceBeforeUsing() : nullptr;
    if (!overlay) return;
    // The inner min keeps the lower bound from exceeding 1, which std::clamp requires. With a
    // minimum of 0.1, a progress of 0.04 becomes 0.1 and one of 1.3 becomes 1.
    const float share = std::clamp(progress, std::min(MinAchorToFixSlicedImage, 1.0f), 1.0f);
    // Moves the right edge by its anchor; the left and lower anchors stay as they are.
    overlay->Place().SetAnchors(overlay->Place().AnchorMin(), {share, 1});
}

void SliderWithGradientV2::Describe(platform::Fields<SliderWithGradientV2>& fields) {
    fields.Base<WithUI>();
    fields("RawImage", &SliderWithGradientV2::RawImage).Optional();
    fields("Slider", &SliderWithGradientV2::Slider);
    fields("RawImage_ColorName", &SliderWithGradientV2::RawImage_ColorName);
}
void SliderWithGradientV2::DestroyInternal() { Show(RawImage, made_, {}); }

void SliderWithGradientV2::Reconfigure(const SliderReplacementV2Callbacks& callbacks) {
    if (Slider) Slider->Reconfigure(callbacks);
    GetInChildrenIfNeeded(RawImage, RawImage_ColorName);
}

// Only hue, saturation and value are passed on, so the alpha of the colour has no influence.
void SliderWithGradientV2::SetColors(const SliderWithGradientV2ColorValueTypeInfo& info, Color color) {
    const platform::Hsv hsv = platform::ToHsv(color);
    SetColors(info, hsv.h, hsv.s, hsv.v);
}

void SliderWithGradientV2::SetColors(const SliderWithGradientV2ColorValueTypeInfo& info, float hue, float saturation,
                                     float value) {
    using Types = ColorValueTypes;
    // Rejects values past the last track type, as the switch below would otherwise draw them in
    // its default case, which serves ValueWithMinMax.
    if (info.ColorValueType > Types::ValueWithMinMax) throw std::invalid_argument("there is no such colour track");
    const Types type = info.ColorValueType;
    // The values on which this track's colours depend: it is drawn again only if one of them changes.
    const bool hues = type == Types::Hue || type == Types::HueWithOffset;
    // Inputs that a track ignores are stored as 0. On a Saturation track, for example, moving the
    // saturation from 0.2 to 0.7 leaves the key equal, and the strip isn't drawn again.
    const Shown now = {static_cast<float>(type),
                       hues ? 0 : hue,
                       hues || type == Types::Saturation ? 0 : saturation,
                       type == Types::Saturation ? value : 0,
                       type == Types::HueWithOffset ? info.HueOffset : info.ValueMin,
                       info.ValueMax};
    ShowStrip(now, hues ? HueSteps : PlainSteps, [&](float share) {
        switch (type) {
        case Types::Hue: return platform::FromHsv(share, 1, 1);
        case Types::Saturation: return platform::FromHsv(hue, share, value);
        case Types::Value: return platform::FromHsv(hue, saturation, share);
        case Types::HueWithOffset: {
            // Hues wrap around at 1: share 0.8 with offset 0.5 gives 1.3, drawn as 0.3. One
            // subtraction is enough for offsets from 0 to 1.
            const float turned = share + info.HueOffset;
            return platform::FromHsv(turned > 1 ? turned - 1 : turned, 1, 1);
        }
        // With a range from 0.2 to 0.8, share 0.5 gives the value 0.5.
        default: return platform::FromHsv(hue, saturation, info.ValueMin + share * (info.ValueMax - info.ValueMin));
        }
    });
}

void SliderWithGradientV2::SetColors(Color from, Color to) {
    // The other overload stores the track type in the first place; -1 is none of them, so the two
    // kinds of key can't be taken for each other.
    ShowStrip({-1, from.r, from.g, from.b, to.r, to.g, to.b}, PlainSteps,
              [&](float share) { return platform::Lerp(from, to, share); });
}

void SliderWithGradientV2::ShowStrip(const Shown& now, int steps, const std::function<Color(float share)>& colorAt) {
    if (!RawImage || now == last_) return;
    last_ = now;
    const SliderReplacementV2UI* const view = Slider ? Slider->GetInstanceThinkTwiceBeforeUsing() : nullptr;
    // Without a view or its slider, the strip is drawn from left to right.
    const auto direction = view && view->Slider ? view->Slider->Direction() : platform::SliderDirections::LeftToRight;
    // Relies on the enum listing both horizontal directions before the vertical ones.
    const bool upright = direction >= platform::SliderDirections::BottomToTop;
    // Puts the colour for the low shares at the end where the slider starts.
    const bool reversed =
        direction == platform::SliderDirections::RightToLeft || direction == platform::SliderDirections::TopToBottom;
    Show(RawImage, made_, MakeStrip(steps, upright, reversed, colorAt));
    RawImage->SetUvRect(upright ? platform::Rect(0, 0, 2, 1) : platform::Rect(0, 0, 1, 2));
}

} // namespace kt7
