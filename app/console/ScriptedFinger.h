#pragma once

#include "app/console/Commands.h"
#include "platform/maths/Vector.h"
#include "ui/input/Taps.h"

#include <optional>
#include <string_view>

namespace kt7 {

// A finger that commands put on the screen. One at a time: the next begins when it is free.
class ScriptedFinger {
public:
    // "50 20": a tap at so many per cent of the width and height from the upper left. "12 78 12 68 3s": from there to
    // the second place, where it stays so long.
    void Put(Words places);
    // By the name or the words of a control, once nothing moves there.
    void Tap(std::string_view target) { awaited_.emplace(target, Patience); }

    bool IsFree() const { return !finger_ && !awaited_; }
    bool IsDown() const { return finger_.has_value(); }
    // In each frame until it is free. Throws when it reaches nothing; then it is free.
    void Move();

private:
    static constexpr double Patience = 10; // seconds: other programs may keep the machine busy
    struct Finger {
        platform::Vector2 From, To; // pixels
        double Until;               // seconds of the world's time
        int FramesToGo = 0;         // until it is there; a tap has none
        double DownAt = 0;          // real seconds

        platform::Vector2 Place() const;
    };
    void Press(const Finger& finger);

    std::optional<Finger> finger_;
    std::optional<AwaitedTap> awaited_;
};

} // namespace kt7
