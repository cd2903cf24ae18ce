#pragma once

#include <cstdint>
#include <filesystem>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace platform {

// The files of the content folder, by their paths relative to it. Any thread may use it. The paths come from index.txt,
// which the build writes because a phone's package can't be listed like a folder; without that file, the folder is
// listed.
class ContentSource {
public:
    explicit ContentSource(std::filesystem::path folder);

    std::span<const std::string> Files() const { return files_; } // sorted by their bytes
    std::span<const std::string> FilesIn(std::string_view prefix) const;
    // Returns the file `path` with the first of the extensions for which there is one. If `extensions` is empty,
    // returns the file `path` itself or, if there is none, a file `path` with any extension.
    std::optional<std::string> Find(std::string_view path, std::span<const std::string> extensions = {}) const;
    // Throws if the file can't be read.
    std::vector<uint8_t> Read(std::string_view file) const;

    // Returns the folder "content" beside the program or one level higher, else that of the installed program.
    static std::filesystem::path OfProgram();

private:
    std::filesystem::path folder_;
    std::vector<std::string> files_;
};

} // namespace platform
