#pragma once

#include <cstdint>
#include <filesystem>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace platform {

// The files of the content folder. They are found through the index that the build writes (a phone's package can't be
// listed like a folder); a folder without one is listed. Paths are relative, with "/". May be used from any thread.
class ContentSource {
public:
    explicit ContentSource(std::filesystem::path folder);

    std::span<const std::string> Files() const { return files_; } // sorted by their bytes
    // The files whose path begins so.
    std::span<const std::string> FilesIn(std::string_view prefix) const;
    // The file of that path without extension, with the first extension that there is. Without extensions: any, and the
    // path itself too.
    std::optional<std::string> Find(std::string_view path, std::span<const std::string> extensions = {}) const;
    // Throws when the file can't be read.
    std::vector<uint8_t> Read(std::string_view file) const;

    // The folder "content" beside the program or one above it, else where it was installed.
    static std::filesystem::path OfProgram();

private:
    std::filesystem::path folder_;
    std::vector<std::string> files_;
};

} // namespace platform
