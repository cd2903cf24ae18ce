#pragma once

#include <string>

namespace kt7 {

// For what several programs change: whoever else asks for the file waits until this goes.
class FileLock {
public:
    explicit FileLock(const std::string& path); // creates it, and its folder; throws if that can't be
    FileLock(const FileLock&) = delete;
    ~FileLock();

private:
    const int file_;
};

} // namespace kt7
