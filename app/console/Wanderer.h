#pragma once

#include <map>
#include <random>
#include <string>

namespace kt7 {

// Plays at random, to find errors: taps, drags, presses keys and types unusual texts. Prefers controls that it hasn't
// tapped yet.
class Wanderer {
public:
    Wanderer(unsigned seed, double until) : Until(until), random_(seed) {}

    const double Until; // world time in seconds

    // Returns the next command. For a tap on a control, a comment behind the command names the control.
    std::string Next();
    // Returns the seconds to wait before the next command: mostly long enough for a window to open, sometimes 0.
    double Pause() { return Any(4) > 0 ? 0.7 : 0; }

private:
    int Any(int below) { return static_cast<int>(random_() % static_cast<unsigned>(below)); }

    std::mt19937 random_;
    std::map<std::string, int> tapped_;     // number of taps by control
    std::map<std::string, size_t> pressed_; // number of pressed keys by screen
};

} // namespace kt7
