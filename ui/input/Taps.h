#pragma once

#include "platform/maths/Vector.h"

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace kt7 {

// A control that can be tapped now.
struct TapPlace {
    std::string Name; // of its scene object
    std::string Words;
    platform::Vector2 At; // pixels
};

// Returns all controls that can be tapped now, from the top down.
std::vector<TapPlace> TapPlaces();

// Finds the point to tap for a control that is described by the name of a scene object ("ButtonClone",
// "Commons/ButtonClose"), by the text on the control ("Copy"), or by both if there are several ("ButtonBuy White Cloud
// Minnow"). Waits until the control stands still.
class AwaitedTap {
public:
    explicit AwaitedTap(std::string_view wanted, double patience = 3) : wanted_(wanted), patience_(patience) {}

    // Call it in each frame with the frame's duration in seconds. Returns none while it waits. Throws a
    // std::runtime_error with the reason when `patience` is used up; each frame uses up its duration, but at most 1/60
    // s. Since that can take minutes where frames are slow, it logs the reason after ten real seconds.
    std::optional<platform::Vector2> Find(double seconds);

private:
    const std::string wanted_;
    double patience_;
    std::optional<platform::Vector2> last_;
    int still_ = 0;                // frames in which the control hasn't moved
    std::optional<double> logsAt_; // real seconds; infinite if it has logged the reason
};

} // namespace kt7
