#include "platform/scene/Routines.h"

#include "platform/scene/Component.h"
#include "platform/scene/HookLists.h"
#include "platform/scene/SceneWorks.h"

#include <algorithm>

namespace platform {

using detail::Waits;

Routines::~Routines() {
    for (size_t i = 0; i < order_.size(); ++i)
        if (order_[i]->number) End(*order_[i]);
}

RoutineHandle Routines::Start(Component& owner, Routine routine) {
    static uint64_t lastNumber = 0;
    if (free_.empty()) {
        free_.push_back(static_cast<uint32_t>(slots_.size()));
        slots_.push_back(std::make_unique<Started>());
        slots_.back()->slot = free_.back();
    }
    Started& started = *slots_[free_.back()];
    free_.pop_back();
    started.root = std::exchange(routine.handle_, {});
    started.owner = &owner;
    started.number = ++lastNumber;
    started.state = {};
    started.state.next = started.root;
    started.state.time = &time_;
    started.root.promise().state = &started.state;
    order_.push_back(&started);

    RoutineHandle handle;
    handle.slot_ = started.slot;
    handle.number_ = started.number;
    Resume(started);
    return handle;
}

void Routines::Stop(RoutineHandle handle) {
    if (Running(handle)) Stop(*slots_[handle.slot_]);
}

void Routines::StopAll(const Component& owner) {
    for (size_t i = 0; i < order_.size(); ++i)
        if (order_[i]->number && order_[i]->owner == &owner) Stop(*order_[i]);
}

bool Routines::Running(RoutineHandle handle) const {
    return handle.number_ && handle.slot_ < slots_.size() && slots_[handle.slot_]->number == handle.number_ &&
           !slots_[handle.slot_]->state.stopped;
}

void Routines::Stop(Started& started) {
    if (started.onStack)
        started.state.stopped = true;
    else
        End(started);
}

void Routines::End(Started& started) {
    started.number = 0;
    holes_ = true;
    std::exchange(started.root, {}).destroy(); // its local variables may start and stop others
}

void Routines::Resume(Started& started) {
    started.onStack = true;
    started.state.waits = Waits::Running;
    started.state.next.resume();
    started.onStack = false;
    if (started.state.finished) {
        if (const std::exception_ptr error = started.root.promise().error) {
            try {
                std::rethrow_exception(error);
            } catch (...) {
                failures_.Report(*started.owner, "a routine");
            }
        }
        End(started);
    } else if (started.state.stopped) {
        End(started);
    }
}

template <class F>
void Routines::Run(F isDue) {
    ++time_.pass;
    const size_t count = order_.size(); // later ones have only begun to wait
    for (size_t i = 0; i < count; ++i) {
        Started& started = *order_[i];
        if (started.number && !started.onStack && isDue(started)) Resume(started);
    }
    if (!holes_) return;
    holes_ = false;
    std::erase_if(order_, [this](const Started* started) {
        if (!started->number) free_.push_back(started->slot);
        return !started->number;
    });
}

bool Routines::IsDueInFrame(Started& started) {
    detail::RoutineState& state = started.state;
    switch (state.waits) {
    case Waits::Frame: return state.frame != time_.frame;
    case Waits::Time: return state.frame != time_.frame && time_.seconds >= state.until;
    case Waits::Condition: {
        if (state.pass == time_.pass) return false;
        started.onStack = true; // the condition lies in the routine's frame and may stop it
        bool met = true;
        try {
            met = (*state.condition)();
        } catch (...) {
            state.error = std::current_exception();
        }
        started.onStack = false;
        if (!state.stopped) return met;
        End(started);
        return false;
    }
    default: return false;
    }
}

void Routines::RunFrame() {
    Run([this](Started& started) { return IsDueInFrame(started); });
}

void Routines::RunPhysicsStep() {
    Run([this](const Started& started) {
        return started.state.waits == Waits::Physics && started.state.pass != time_.pass;
    });
}

void Routines::RunEndOfFrame() {
    Run([this](const Started& started) {
        return started.state.waits == Waits::End && started.state.pass != time_.pass;
    });
}

bool RoutineHandle::Running() const {
    const SceneWorks* works = SceneWorks::NowOrNone();
    return works && works->routines.Running(*this);
}

} // namespace platform
