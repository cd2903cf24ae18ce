#pragma once

#include "platform/base/Log.h"

#include <mutex>
#include <string>
#include <string_view>
#include <vector>

namespace tests {

// Collects the log while it lives. An error that no RecordingLog collected fails the running test.
class RecordingLog {
public:
    struct Line {
        platform::LogLevel level;
        std::string text;
    };

    RecordingLog();
    ~RecordingLog();

    std::vector<Line> Lines() const;
    // How many lines hold the text.
    int Count(std::string_view part) const;
    bool Has(std::string_view part) const { return Count(part) > 0; }
    void Clear();

private:
    mutable std::mutex mutex_;
    std::vector<Line> lines_;
    platform::LogConnection connection_;
};

} // namespace tests
