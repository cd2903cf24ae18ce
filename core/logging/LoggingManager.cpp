#include "core/logging/LoggingManager.h"

#include "core/callbacks/Guard.h"
#include "core/logging/Logging.h"

#include <string>

namespace kt7 {

LoggingManager::~LoggingManager() = default;

void LoggingManager::ReportError(const std::type_info& theType, std::string_view message) {
    Logging::LogError(theType, message);
}

void LoggingManager::ReportCaughtException(const std::type_info& theType, std::exception_ptr exception) {
    if (!exception) return;
    try {
        std::rethrow_exception(std::move(exception));
    } catch (...) {
        Logging::LogError(theType, "caught " + CurrentExceptionText());
    }
}

} // namespace kt7
