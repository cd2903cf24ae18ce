#pragma once

#include <string>
#include <string_view>

namespace kt7 {

// Writes the exception being handled to the log as an error. Only inside a catch block.
void ReportException(std::string_view what) noexcept;

// The message of the exception being handled. Only inside a catch block.
std::string CurrentExceptionText() noexcept;

// Runs code whose failure may not disturb others; `what` names it in the log. Answers whether it went through.
template <class F>
bool Guarded(std::string_view what, F&& code) {
    try {
        code();
        return true;
    } catch (...) {
        ReportException(what);
        return false;
    }
}

} // namespace kt7
