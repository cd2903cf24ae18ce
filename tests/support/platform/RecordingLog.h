#pragma once

#include "platform/base/Log.h"

#include <mutex>
#include <string>
#include <string_view>
#include <vector>

namespace tests {

// Collects all log lines while it exists. An error that is logged while no RecordingLog exists fails the running test.
class RecordingLog {
public:
    struct Line {
        platform::LogLevel level;
        std::string text;
    };

    RecordingLog();
    ~RecordingLog();

    std::vector<Line> Lines() const;
    // Returns how many lines contain the text.
    int Count(std::string_view part) const;
    bool Has(std::string_view part) const { return Count(part) > 0; }
    void Clear();

private:
    mutable std::mutex mutex_;
    std::vector<Line> lines_;
    platform::LogConnection connection_;
};

} // namespace tests
