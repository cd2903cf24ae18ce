#pragma once

#include <cstdint>
#include <string_view>

namespace kt7 {

// A stopwatch on the calendar clock. Nothing uses it so far.
class DubugMillis {
public:
    static DubugMillis Create();

    void Start();
    // Milliseconds since the start.
    double End(std::string_view logMessage = {}) const;
    // In ticks of 100 ns.
    int64_t StartVal() const { return startVal_; }

private:
    int64_t startVal_ = 0;
};

} // namespace kt7
