#pragma once

#include "platform/host/Host.h"

#include <mutex>

namespace platform {

// The folders of the device, or temporary ones that go with this object.
class Folders {
public:
    explicit Folders(std::string program) : program_(std::move(program)) {}
    Folders(const Folders&) = delete;
    ~Folders();

    // All below that folder; empty: where the system wants them. Before the first use.
    void Settle(const std::filesystem::path& data);
    const std::filesystem::path& Get(SystemFolder folder);
    // Until this object goes no other program gets them. False: another one has them.
    bool Lock();
    // Asks that one to come to the front, and waits a moment for its answer. One that was just ending leaves them to
    // us.
    enum class Answers { None, IsInFront, HasEnded };
    Answers CallOwner();
    void Answer() const;

private:
    void MakeTemporary();
    std::filesystem::path LockFile() const { return persistent_ / "lock"; }

    std::string program_;
    std::mutex mutex_;
    std::filesystem::path persistent_, temporary_, pictures_, toRemove_;
    int lock_ = -1; // an open file
};

} // namespace platform
