#include "support/platform/RecordingLog.h"

#include <atomic>
#include <gmock/gmock.h>
#include <gtest/gtest.h>

namespace tests {
namespace {

std::atomic<int> recording = 0;

// Fails a test if an error was logged while no RecordingLog existed.
class UnexpectedErrors : public testing::EmptyTestEventListener {
    void OnTestStart(const testing::TestInfo&) override {
        std::lock_guard lock(mutex_);
        errors_.clear();
    }
    void OnTestEnd(const testing::TestInfo&) override {
        std::lock_guard lock(mutex_);
        for (const std::string& error : errors_) ADD_FAILURE() << "unexpected error in the log: " << error;
        errors_.clear();
    }

    std::mutex mutex_;
    std::vector<std::string> errors_;
    platform::LogConnection connection_{[this](platform::LogLevel level, std::string_view text) {
        if (level != platform::LogLevel::Error || recording > 0) return;
        std::lock_guard lock(mutex_);
        errors_.emplace_back(text);
    }};
};

} // namespace

RecordingLog::RecordingLog()
    : connection_([this](platform::LogLevel level, std::string_view text) {
          std::lock_guard lock(mutex_);
          lines_.push_back({level, std::string(text)});
      }) {
    ++recording;
}

RecordingLog::~RecordingLog() { --recording; }

std::vector<RecordingLog::Line> RecordingLog::Lines() const {
    std::lock_guard lock(mutex_);
    return lines_;
}

int RecordingLog::Count(std::string_view part) const {
    std::lock_guard lock(mutex_);
    int count = 0;
    for (const Line& line : lines_) count += line.text.find(part) != std::string::npos;
    return count;
}

void RecordingLog::Clear() {
    std::lock_guard lock(mutex_);
    lines_.clear();
}

} // namespace tests

int main(int argc, char** argv) {
    testing::InitGoogleMock(&argc, argv);
    testing::UnitTest::GetInstance()->listeners().Append(new tests::UnexpectedErrors);
    return RUN_ALL_TESTS();
}
