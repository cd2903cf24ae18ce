#pragma once

#include "platform/scene/Routine.h"

#include <cstdint>
#include <memory>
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

    void SetTime(int frame, double seconds) {
        time_.frame = frame;
        time_.seconds = seconds;
    }
    // Goes on with those that wait for the frame, a time or a condition, or for the other two moments.
    void RunFrame();
    void RunPhysicsStep();
    void RunEndOfFrame();

private:
    struct Started {
        detail::RoutineState state;
        Routine::Handle root;
        Component* owner = nullptr;
        uint64_t number = 0; // none: ended
        uint32_t slot = 0;
        bool onStack = false; // is running now, so its frame has to stay
    };

    template <class F>
    void Run(F isDue);
    bool IsDueInFrame(Started& started);
    void Resume(Started& started);
    void Stop(Started& started);
    void End(Started& started);

    FailureLog& failures_;
    detail::RoutineTime time_;
    std::vector<std::unique_ptr<Started>> slots_;
    std::vector<uint32_t> free_;
    std::vector<Started*> order_;
    bool holes_ = false;
};

} // namespace platform
