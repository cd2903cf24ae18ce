#pragma once

#include <chrono>

namespace platform {

// What a device has never drawn before it compiles first, and a scene that is new would keep the window for seconds.
// While one of these lives, cameras and painters draw only what is new, a few things each, and neither ask what is in
// sight nor tell anybody. So whoever covers the scene meanwhile makes one in each frame until one has left out nothing.
class Rehearsal {
public:
    static constexpr int MostFirstDraws = 8;

    Rehearsal();
    ~Rehearsal();
    Rehearsal(const Rehearsal&) = delete;
    Rehearsal& operator=(const Rehearsal&) = delete;

    static bool IsNeeded(); // a device without a window may take its time
    bool IsComplete() const { return complete_; }

    // For the painter
    static Rehearsal* Now(); // none: everything is drawn
    bool HasTime();          // for one more thing
    void Count(bool isFirstDraw, std::chrono::steady_clock::duration took);

private:
    static constexpr std::chrono::milliseconds Enough{100}, Noticeable{1};

    Rehearsal* outer_;
    bool complete_ = true;
    int firstDraws_ = 0;
    std::chrono::steady_clock::duration spent_{};
};

} // namespace platform
