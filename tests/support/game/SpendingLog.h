#pragma once

#include "support/game/ServiceStandIns.h"

#include <string>
#include <utility>
#include <vector>

namespace tests {

// Records the item ids under which the player's spending is reported to analytics.
class SpendingLog final : public AnalyticsManagerStandIn {
public:
    void LogSpendCurrency(const kt7::SimpleMonetaryValueStructBased&, const std::string& itemId) override {
        items_.push_back(itemId);
    }
    // Returns the ids since the last call.
    std::vector<std::string> Take() { return std::exchange(items_, {}); }

private:
    std::vector<std::string> items_;
};

} // namespace tests
