#pragma once

#include "core/managers/IInjectable.h"

#include <exception>

namespace kt7 {

// The way to analytics and crash reporting. None of its operations throws.
class IAnalyticsManager : public IManager {
public:
    virtual void ReportException(std::exception_ptr exception) = 0;
};

} // namespace kt7
