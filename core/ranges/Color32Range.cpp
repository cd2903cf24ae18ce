#include "core/ranges/Color32Range.h"

namespace kt7 {

using platform::Color32;
using platform::Hsv;

Color32Range Color32Range::WithFixedColor(Color32 color) {
    return {Types::FixedColor,
            {.ClampFunction = Fn([color](Color32) { return color; }),
             .IsWithinFunction = Fn([color](Color32 value) { return value == color; })}};
}

Color32Range Color32Range::WithFixed(Types type, float Hsv::*part, float fixed) {
    return {type,
            {.ClampFunction = Fn([part, fixed](Color32 value) -> Color32 {
                 Hsv hsv = platform::ToHsv(value);
                 if (hsv.*part == fixed) return value;
                 hsv.*part = fixed;
                 return platform::FromHsv(hsv.h, hsv.s, hsv.v);
             }),
             .IsWithinFunction = Fn([part, fixed](Color32 value) { return platform::ToHsv(value).*part == fixed; })}};
}

Color32Range Color32Range::WithFixedH(float fixedH) { return WithFixed(Types::FixedH, &Hsv::h, fixedH); }
Color32Range Color32Range::WithFixedS(float fixedS) { return WithFixed(Types::FixedS, &Hsv::s, fixedS); }
Color32Range Color32Range::WithFixedV(float fixedV) { return WithFixed(Types::FixedV, &Hsv::v, fixedV); }

} // namespace kt7
