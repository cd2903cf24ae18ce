#pragma once

#include "platform/scene/Component.h"

#include <chrono>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

namespace platform {

// Takes apart what frames cost, while it lives; without one, nothing is measured. Each moment of a frame belongs to one
// step, and to the kind of component whose hook, routine or drawing it is, if any.
class FrameCosts {
    using Clock = std::chrono::steady_clock;

    // How long each has worked, and who does now.
    struct Times {
        std::unordered_map<std::string_view, Clock::duration> Worked;
        std::string_view Now;
        Clock::time_point Since;

        std::string_view PassTo(std::string_view next); // tells who did until now
    };

public:
    struct Share {
        std::string Name;
        double Milliseconds = 0; // in each frame
    };

    FrameCosts();
    FrameCosts(const FrameCosts&) = delete;
    FrameCosts& operator=(const FrameCosts&) = delete;
    ~FrameCosts();

    int Frames() const;          // that have begun since it was made
    double Milliseconds() const; // from one frame to the next
    // The costliest first.
    std::vector<Share> Steps() const { return SharesOf(steps_); }
    std::vector<Share> Kinds() const { return SharesOf(kinds_); }

    // What happens during its life is the work of that step or component, not of who called it.
    class Scope {
    public:
        explicit Scope(std::string_view step) : costs_(present_) {
            if (costs_) Begin(costs_->steps_, step);
        }
        explicit Scope(const Component& component) : costs_(present_) {
            if (costs_) Begin(costs_->kinds_, component.Type().Name);
        }
        Scope(const Scope&) = delete;
        Scope& operator=(const Scope&) = delete;
        ~Scope() {
            if (costs_ && costs_ == present_) times_->PassTo(caller_);
        }

    private:
        void Begin(Times& times, std::string_view worker);

        FrameCosts* costs_;
        Times* times_ = nullptr;
        std::string_view caller_;
    };

private:
    std::vector<Share> SharesOf(const Times& times) const;

    static inline FrameCosts* present_ = nullptr;

    const int firstFrame_;
    const Clock::time_point begun_ = Clock::now();
    Times steps_, kinds_;
};

} // namespace platform
