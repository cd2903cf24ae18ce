#pragma once

#include "core/logging/ILoggingManager.h"
#include "core/managers/ManagerBase.h"

namespace kt7 {

class LoggingManager final : public ManagerBase<ILoggingManager> {
public:
    ~LoggingManager() override;

    using ILoggingManager::ReportCaughtException;
    using ILoggingManager::ReportError;
    void ReportError(const std::type_info& theType, std::string_view message) override;
    void ReportCaughtException(const std::type_info& theType, std::exception_ptr exception) override;
};

} // namespace kt7
