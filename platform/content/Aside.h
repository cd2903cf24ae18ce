#pragma once

#include <atomic>
#include <exception>
#include <functional>
#include <memory>
#include <optional>
#include <utility>

namespace platform {

// Lets a loading thread do it; at once where there is none. What is left when the world ends isn't done any more.
void RunAside(std::function<void()> work);

// What a loading thread works out while frames go on. The work knows plain data only and touches nothing of the scene.
// Dropping this drops the result.
template <class T>
class Aside {
public:
    Aside() = default;
    explicit Aside(std::function<T()> work) : state_(std::make_shared<State>()) {
        RunAside([state = state_, work = std::move(work)] {
            try {
                state->Result = work();
            } catch (...) {
                state->Fault = std::current_exception();
            }
            state->Ended = true;
        });
    }

    bool Begun() const { return state_ != nullptr; }
    bool Ended() const { return state_ && state_->Ended; }
    // Once, after its end. Throws what the work has thrown.
    T Take() {
        const std::shared_ptr<State> state = std::exchange(state_, nullptr);
        if (state->Fault) std::rethrow_exception(state->Fault);
        return std::move(*state->Result);
    }

private:
    struct State {
        std::atomic<bool> Ended = false;
        std::optional<T> Result;
        std::exception_ptr Fault;
    };
    std::shared_ptr<State> state_;
};

} // namespace platform
