#pragma once

#include "platform/scene/Routine.h"

#include <cstdint>
#include <deque>
#include <vector>

namespace platform {

class Component;
class FailureLog;

// All started routines of a world, in the order of their start.
class Routines {
public:
    explicit Routines(FailureLog& failures) : failures_(failures) {}
    ~Routines();

    RoutineHandle Start(Component& owner, Routine routine);
    void Stop(RoutineHandle handle);
    void StopAll(const Component& owner);
    bool Running(RoutineHandle handle) const;

    void BeginFrame(double seconds) {
        seconds_ = seconds;
        frameStart_ = ++pass_;
    }
    // Goes on with those that wait for the frame, a time or a condition, or for the other two moments.
    void RunFrame();
    void RunPhysicsStep();
    void RunEndOfFrame();

private:
    struct alignas(64) Started {
        detail::RoutineState state;
        Routine::Handle root;
        Component* owner = nullptr;
        uint64_t number = 0; // none: over
        uint32_t slot = 0;
    };

    template <class F>
    void Run(F isDue);
    bool IsDueInFrame(Started& started);
    void Resume(Started& started);
    void Finish(Started& started);
    void Stop(Started& started);
    void End(Started& started);
    void Sweep();

    FailureLog& failures_;
    double seconds_ = 0;
    uint32_t pass_ = 0;         // rises with each look at the routines, so that new waits are told from older ones
    uint32_t frameStart_ = 0;   // its value when the frame began
    uint32_t waiting_ = 0;      // one bit for each kind of wait that may have somebody
    std::deque<Started> slots_; // which never move
    std::vector<uint32_t> free_;
    std::vector<Started*> order_;
    bool holes_ = false;
};

} // namespace platform
