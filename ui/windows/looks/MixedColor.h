#pragma once

#include "platform/maths/Color.h"

#include <string>
#include <string_view>

namespace kt7 {

// A colour that is being mixed. Red, green and blue follow from it and never back, so grey and black keep their hue.
class MixedColor {
public:
    explicit MixedColor(platform::Color32 color) { Set(color); }

    float Hue = 0, Saturation = 0, Value = 0; // 0 to 1

    void Set(platform::Color32 color);
    platform::Color32 Now() const;
    std::string Code() const; // six hexadecimal digits
    // Takes such a code, with or without "#". False: it is none.
    bool Read(std::string_view code);
};

} // namespace kt7
