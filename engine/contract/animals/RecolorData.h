#pragma once

#include "platform/maths/Color.h"

#include <string>

namespace Shoalcore {

// Replaces the six main hues of a creature's skin. Alpha is the strength: 0 keeps the old colour.
struct RecolorData {
    platform::Color redReplace{1, 0, 0, 0}, greenReplace{0, 1, 0, 0}, blueReplace{0, 0, 1, 0},
        yellowReplace{1, 1, 0, 0}, lilaReplace{1, 0, 1, 0}, cyanReplace{0, 1, 1, 0};

    static RecolorData Empty() { return {}; }
    bool IsEmpty() const { return *this == Empty(); }
    std::string ToString() const;

    friend bool operator==(const RecolorData&, const RecolorData&) = default;
};

} // namespace Shoalcore
