#pragma once

#include "platform/maths/Vector.h"

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace kt7 {

// A control that a finger reaches now.
struct TapPlace {
    std::string Name; // of its node
    std::string Words;
    platform::Vector2 At; // pixels
};

// All of them, from the top down.
std::vector<TapPlace> TapPlaces();

// Where to tap for a player who knows what he wants: the name of a node ("ButtonClone", "Commons/ButtonClose"), what is
// written on a control ("Copy"), or both where there are several ("ButtonBuy White Cloud Minnow"). It waits until
// nothing moves there.
class AwaitedTap {
public:
    explicit AwaitedTap(std::string_view wanted, double patience = 3) : wanted_(wanted), patience_(patience) {}

    // To be asked in each frame, with its seconds. Throws with what is wrong, such as the name of what covers it, when
    // patience ends.
    std::optional<platform::Vector2> Find(double seconds);

private:
    const std::string wanted_;
    double patience_;
    std::optional<platform::Vector2> last_;
    int still_ = 0; // frames
};

} // namespace kt7
