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

    std::string Name; // such as "level_up"
    std::vector<std::pair<std::string, Value>> Parameters = {};
};

// A service that records what players do.
class IMeasuring {
public:
    virtual ~IMeasuring();

    virtual void Start(const Action<>& onReady) = 0; // calls `onReady` on any thread, or never if it fails
    virtual void SetProperty(const std::string& name, const std::string& value) = 0;
    virtual void Log(const MeasuredEvent& event) = 0;
    virtual void ReportFailure(const std::string& text) = 0;
    virtual void Forget() = 0; // deletes the player's data and stops
};

} // namespace kt7
