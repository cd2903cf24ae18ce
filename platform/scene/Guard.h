#pragma once

#include <string_view>

namespace platform {

class Component;

// Writes what was thrown to the log, the same line at most once a second. Call it in a catch block.
void ReportFailure(const Component& component, std::string_view what);

// Calls into a component from outside: an exception goes to the log with object, component and `what`.
template <class F>
void Guarded(const Component& component, std::string_view what, F&& run) {
    try {
        run();
    } catch (...) {
        ReportFailure(component, what);
    }
}

} // namespace platform
