#include "core/callbacks/Guard.h"

#include "platform/base/Log.h"
#include "platform/base/TypeName.h"

#include <exception>

namespace kt7 {

std::string CurrentExceptionText() noexcept {
    try {
        try {
            throw;
        } catch (const std::exception& exception) {
            return platform::ShortTypeNameOf(exception) + ": " + exception.what();
        } catch (...) {
            return "unknown exception";
        }
    } catch (...) {
        return {}; // out of memory while describing it
    }
}

void ReportException(std::string_view what) noexcept {
    const std::string text = CurrentExceptionText();
    try {
        platform::Log(platform::LogLevel::Error, std::string(what) + " failed: " + text);
    } catch (...) {
    }
}

} // namespace kt7
