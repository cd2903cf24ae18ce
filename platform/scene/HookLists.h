#pragma once

#include "platform/scene/Component.h"
#include "platform/scene/FrameCosts.h"

#include <array>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

namespace platform {

// Writes what a hook or routine has thrown to the log, the same line at most once a second. Call it in a catch block.
class FailureLog {
public:
    void Report(const Component& component, std::string_view what);
    void Report(std::string line);

private:
    struct Line {
        int64_t written = 0; // milliseconds
        int left = 0;        // out since then
    };
    std::unordered_map<std::string, Line> lines_;
};

// The components that take part in the frame, in its order: by the type's HookOrder, then by age.
class HookLists {
public:
    static bool Before(const Component* a, const Component* b);

    void AwaitStart(Component& component) { starting_.push_back(&component); }
    // Those that are switched on and have not started. Starts can add further ones; `all` goes on until none is left.
    void RunStarts(bool all);
    void RunPhysicsStep();
    void RunFrame();
    void RunLateFrame();
    // Before the memory of destroyed components is freed.
    void Forget();

    template <class F>
    void Guarded(const Component& component, const char* hook, F&& run) {
        const FrameCosts::Scope work(component);
        try {
            run();
        } catch (...) {
            failures.Report(component, hook);
        }
    }

    FailureLog failures;

private:
    struct List {
        std::vector<Component*> components;
        std::vector<Component*> added; // since the last pass
    };

    template <class F>
    void Run(List& list, const char* hook, F call);

    List physicsStep_, frame_, lateFrame_;
    std::vector<Component*> starting_;
};

} // namespace platform
