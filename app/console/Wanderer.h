#pragma once

#include <map>
#include <random>
#include <string>

namespace kt7 {

// A player without a plan: taps whatever he finds, what is new before the rest, turns the view, tries all keys one
// after the other wherever he is, goes back, and types what nobody expects.
class Wanderer {
public:
    Wanderer(unsigned seed, double until) : Until(until), random_(seed) {}

    const double Until; // seconds of the world's time

    // His next command; what he means by a tap stands behind it as a comment.
    std::string Next();
    // Seconds until then. Mostly he looks what opens; sometimes his finger is quicker.
    double Pause() { return Any(4) > 0 ? 0.7 : 0; }

private:
    int Any(int below) { return static_cast<int>(random_() % static_cast<unsigned>(below)); }

    std::mt19937 random_;
    std::map<std::string, int> tapped_;     // how often each control was
    std::map<std::string, size_t> pressed_; // keys, on each screen
};

} // namespace kt7
