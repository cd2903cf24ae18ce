#pragma once

#include <deque>
#include <vector>

namespace platform {

// What each step reads of all bodies, even of those that sleep
struct Activity {
    bool moved = false;   // whether the last step has moved the body
    bool resting = false; // sleeps, and has no pushes or movements left: steps skip the body until something wakes it
    bool settles = false; // wants to be called after each step, see RigidBody::SetAfterStep
};

// Holds the records of all actors side by side. Most bodies sleep, and an Actor is hundreds of times larger than its
// record: if steps looked into each of them, phones would wait for their memory longer than they compute.
class Activities {
public:
    Activity& Take() {
        if (free_.empty()) return all_.emplace_back();
        Activity& taken = *free_.back();
        free_.pop_back();
        return taken = {};
    }
    void Return(Activity& activity) { free_.push_back(&activity); }

private:
    std::deque<Activity> all_; // its elements never move
    std::vector<Activity*> free_;
};

} // namespace platform
