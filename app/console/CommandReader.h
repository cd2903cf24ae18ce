#pragma once

#include <optional>
#include <string>

namespace kt7 {

// Reads commands from a file or from standard input, one per line. Skips empty lines and comments, which start with #.
class CommandReader {
public:
    // An empty `fileName` means standard input. Throws if the file can't be opened. Next returns none if it has no line
    // and no input arrives for `patienceInMilliseconds`.
    explicit CommandReader(const std::string& fileName, int patienceInMilliseconds = 200);
    CommandReader(const CommandReader&) = delete;
    CommandReader& operator=(const CommandReader&) = delete;
    ~CommandReader();

    // Returns the next command; none if there is no line yet, or if the input has ended (see HasEnded).
    std::optional<std::string> Next();
    bool HasEnded() const { return ended_ && text_.empty(); }

private:
    void Read();

    const int file_;
    const int patience_;
    std::string text_; // already read, but not returned yet
    bool ended_ = false;
};

} // namespace kt7
