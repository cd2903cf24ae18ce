#include "app/console/CommandReader.h"

#include <cerrno>
#include <fcntl.h>
#include <poll.h>
#include <stdexcept>
#include <unistd.h>

namespace kt7 {
namespace {

// Returns whether this program runs in the background of a terminal, as after a start with `&`. False if `file` is no
// terminal.
bool IsInBackgroundOf(int file) {
    const pid_t foreground = tcgetpgrp(file);
    return foreground > 0 && foreground != getpgrp();
}

} // namespace

CommandReader::CommandReader(const std::string& fileName, int patienceInMilliseconds)
    : file_(fileName.empty() ? STDIN_FILENO : open(fileName.c_str(), O_RDONLY | O_CLOEXEC)),
      patience_(patienceInMilliseconds) {
    if (file_ < 0) throw std::runtime_error("there is no file " + fileName);
}

CommandReader::~CommandReader() {
    if (file_ != STDIN_FILENO) close(file_);
}

std::optional<std::string> CommandReader::Next() {
    while (true) {
        const size_t end = text_.find('\n');
        if (end == text_.npos && !ended_) {
            const size_t before = text_.size();
            Read();
            if (text_.size() == before && !ended_) return std::nullopt;
            continue;
        }
        if (text_.empty()) return std::nullopt;
        std::string line = text_.substr(0, end);
        text_.erase(0, end == text_.npos ? end : end + 1);
        line.erase(std::min(line.find('#'), line.size()));
        const size_t first = line.find_first_not_of(" \t\r");
        if (first != line.npos) return line.substr(first, line.find_last_not_of(" \t\r") + 1 - first);
    }
}

// Waits up to `patience_` milliseconds for input, and reads at most 4 KB of it. A signal such as SIGINT ends the wait,
// so that the program can quit. Reads nothing in the background of a terminal: the system would stop the program.
void CommandReader::Read() {
    pollfd waited{file_, POLLIN, 0};
    if (poll(&waited, 1, patience_) <= 0) return;
    if (IsInBackgroundOf(file_)) {
        poll(nullptr, 0, patience_);
        return;
    }
    char block[4096];
    const ssize_t count = read(file_, block, sizeof block);
    if (count > 0) text_.append(block, static_cast<size_t>(count));
    if (count == 0 || (count < 0 && errno != EINTR && errno != EAGAIN)) ended_ = true;
}

} // namespace kt7
