#pragma once

#include "platform/maths/Color.h"

#include <string>
#include <string_view>

namespace kt7 {

// A colour that the player is mixing. It is kept as hue, saturation and value, since grey and black would lose their
// hue in RGB.
class MixedColor {
public:
    explicit MixedColor(platform::Color32 color) { Set(color); }

    float Hue = 0, Saturation = 0, Value = 0; // 0 to 1

    void Set(platform::Color32 color);
    platform::Color32 Now() const;
    std::string Code() const; // six hexadecimal digits
    // Sets the colour from six hexadecimal digits, with or without "#" and blanks around them. Returns false if `code`
    // is anything else.
    bool Read(std::string_view code);
};

} // namespace kt7
