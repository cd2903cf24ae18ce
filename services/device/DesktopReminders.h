#pragma once

#include "services/device/IReminders.h"

#include <chrono>
#include <condition_variable>
#include <mutex>
#include <thread>

namespace kt7 {

// Shows reminders as notifications of the desktop. Uses its own thread, as a minimised game has no frames.
class DesktopReminders final : public IReminders {
public:
    explicit DesktopReminders(std::string picture) : picture_(std::move(picture)) {}
    ~DesktopReminders() override;

    void Schedule(const std::vector<Reminder>& reminders) override;
    void Clear() override;

private:
    using Clock = std::chrono::system_clock; // goes on while the computer sleeps
    struct Waiting {
        Clock::time_point At;
        std::string Title, Text;
    };

    void Run(const std::stop_token& stop);

    const std::string picture_;
    std::mutex mutex_; // guards the following fields, except thread_
    std::condition_variable_any changed_;
    std::vector<Waiting> waiting_;
    bool closeShown_ = false;
    std::jthread thread_; // must be last, so that it is stopped before the other fields are destroyed
};

} // namespace kt7
