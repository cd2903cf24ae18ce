#include "platform/ui/Signal.h"

#include "platform/base/Log.h"

#include <fmt/core.h>

#include <exception>

namespace platform::detail {

void ReportListener() {
    try {
        throw;
    } catch (const std::exception& failure) {
        Log(LogLevel::Error, fmt::format("A listener of the UI has failed: {}", failure.what()));
    } catch (...) {
        Log(LogLevel::Error, "A listener of the UI has failed");
    }
}

} // namespace platform::detail
