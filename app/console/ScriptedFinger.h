#pragma once

#include "app/console/Commands.h"
#include "platform/maths/Vector.h"
#include "ui/input/Taps.h"

#include <optional>
#include <string_view>

namespace kt7 {

// Simulates a finger on the screen. Only one gesture at a time: start the next one when IsFree returns true.
class ScriptedFinger {
public:
    // Positions are percentages of the screen's width and height, from the upper left. "50 20" taps there. "12 78 12 68
    // 3s" drags from the first position to the second, and lifts the finger 3 seconds after it went down.
    void Put(Words places);
    // Taps the control that has this name or shows this text, as soon as it stands still.
    void Tap(std::string_view target) { awaited_.emplace(target, Patience); }

    bool IsFree() const { return !finger_ && !awaited_; }
    bool IsDown() const { return finger_.has_value(); }
    // Continues the current gesture. Must be called in each frame until the finger is free. Throws if the control to
    // tap can't be reached in time.
    void Move();

private:
    static constexpr double Patience = 10; // seconds; long, as other programs may slow down the computer
    struct Finger {
        platform::Vector2 From, To; // pixels
        double Until;               // world time in seconds
        int FramesToGo = 0;         // frames until it reaches `To`; 0 for a tap
        double DownAt = 0;          // real seconds

        platform::Vector2 Place() const;
    };
    void Press(const Finger& finger);

    std::optional<Finger> finger_;
    std::optional<AwaitedTap> awaited_;
};

} // namespace kt7
