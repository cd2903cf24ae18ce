#pragma once

#include "core/ranges/Ranges.h"
#include "platform/base/NamedEnum.h"
#include "platform/maths/Color.h"
#include "platform/ui/Image.h"
#include "ui/widgets/compounds/WithUI.h"

#include <array>
#include <functional>
#include <optional>
#include <string>

namespace kt7 {

class ImageReplacementV2;
class SliderReplacementV2;
struct SliderReplacementV2Callbacks;

// Shows a strip with a range of hues.
class ColoredRawImage final : public WithUI {
public:
    platform::Ref<platform::RawImage> RawImage;

    void Reconfigure(FloatRange hueRange, float saturation, float value);
    static void Describe(platform::Fields<ColoredRawImage>& fields);

protected:
    void DestroyInternal() override;

private:
    struct Shown {
        FloatRange HueRange;
        float Saturation, Value;
        bool operator==(const Shown&) const = default;
    };
    std::optional<Shown> last_;
    platform::Ref<platform::Texture> made_;
};

// A progress bar whose colour runs from red to green.
class ColoredProgressV2 final : public WithUI {
public:
    platform::Ref<kt7::ColoredRawImage> ColoredRawImage;
    platform::Ref<ImageReplacementV2> ImageOverlay; // gives the bar its shape
    // The smallest share of the bar that is shown, as a sliced image can't be narrower.
    float MinAchorToFixSlicedImage = 0;

    void Reconfigure();
    void SetProgressBetween0And1(float progress);
    static void Describe(platform::Fields<ColoredProgressV2>& fields);
};

PLATFORM_ENUM(SliderWithGradientV2ColorValueTypes, int32_t, Hue, Saturation, Value, HueWithOffset, ValueWithMinMax)

struct SliderWithGradientV2ColorValueTypeInfo {
    using Types = SliderWithGradientV2ColorValueTypes;

    Types ColorValueType = Types::Hue;
    float HueOffset = 0, ValueMin = 0, ValueMax = 1;

    static SliderWithGradientV2ColorValueTypeInfo FromStandardColorValue(Types type) { return {type, 0, 0, 1}; }
    static SliderWithGradientV2ColorValueTypeInfo FromHueOffset(float offset) {
        return {Types::HueWithOffset, offset, 0, 1};
    }
    static SliderWithGradientV2ColorValueTypeInfo FromValueMinMax(float min, float max) {
        return {Types::ValueWithMinMax, 0, min, max};
    }
};

// A slider whose track shows a colour gradient.
class SliderWithGradientV2 final : public WithUI {
public:
    using ColorValueTypes = SliderWithGradientV2ColorValueTypes;
    using ColorValueTypeInfo = SliderWithGradientV2ColorValueTypeInfo;

    platform::Ref<platform::RawImage> RawImage; // null: the one whose name is in RawImage_ColorName
    platform::Ref<SliderReplacementV2> Slider;
    std::string RawImage_ColorName;

    void Reconfigure(const SliderReplacementV2Callbacks& callbacks);
    // Draw the track as a gradient: either along the component of a colour that `info` names, or from one colour to
    // another.
    void SetColors(const SliderWithGradientV2ColorValueTypeInfo& info, platform::Color color);
    void SetColors(const SliderWithGradientV2ColorValueTypeInfo& info, float hue, float saturation, float value);
    void SetColors(platform::Color from, platform::Color to);
    static void Describe(platform::Fields<SliderWithGradientV2>& fields);

protected:
    void DestroyInternal() override;

private:
    using Shown = std::array<float, 7>; // the type of the track, and the values that its colours depend on
    void ShowStrip(const Shown& now, int steps, const std::function<platform::Color(float share)>& colorAt);

    std::optional<Shown> last_;
    platform::Ref<platform::Texture> made_;
};

} // namespace kt7
