#pragma once

#include <optional>
#include <string>

namespace kt7 {

// Lines from a file or from standard input, without comments and empty ones.
class CommandReader {
public:
    // None: standard input. Throws when there is no such file. Patience: how long to wait for somebody who types.
    explicit CommandReader(const std::string& fileName, int patienceInMilliseconds = 200);
    CommandReader(const CommandReader&) = delete;
    CommandReader& operator=(const CommandReader&) = delete;
    ~CommandReader();

    // None: nothing yet, or the end.
    std::optional<std::string> Next();
    bool HasEnded() const { return ended_ && text_.empty(); }

private:
    void Read();

    const int file_;
    const int patience_;
    std::string text_; // read, not yet answered
    bool ended_ = false;
};

} // namespace kt7
