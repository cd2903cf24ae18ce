#pragma once

#include "core/callbacks/Action.h"

#include <cstdint>
#include <string>
#include <utility>
#include <variant>
#include <vector>

namespace kt7 {

struct MeasuredEvent {
    using Value = std::variant<int64_t, std::string>;

    std::string Name; // "level_up"
    std::vector<std::pair<std::string, Value>> Parameters = {};
};

// The service that counts what players do.
class IMeasuring {
public:
    virtual ~IMeasuring();

    virtual void Start(const Action<>& onReady) = 0; // from any thread; never, if it can't
    virtual void SetProperty(const std::string& name, const std::string& value) = 0;
    virtual void Log(const MeasuredEvent& event) = 0;
    virtual void ReportFailure(const std::string& text) = 0;
    virtual void Forget() = 0; // and end
};

} // namespace kt7
