#include "platform/content/ContentSource.h"

#include "platform/base/Build.h"

#include <algorithm>
#include <fstream>
#include <stdexcept>

namespace platform {

ContentSource::ContentSource(std::filesystem::path folder) : folder_(std::move(folder)) {
    if (std::ifstream index(folder_ / "index.txt"); index) {
        for (std::string line; std::getline(index, line);)
            if (!line.empty()) files_.push_back(line);
    } else if (std::error_code error; std::filesystem::is_directory(folder_, error)) {
        using Walk = std::filesystem::recursive_directory_iterator;
        for (const auto& entry : Walk(folder_, std::filesystem::directory_options::follow_directory_symlink))
            if (entry.is_regular_file()) files_.push_back(entry.path().lexically_relative(folder_).generic_string());
    }
    std::sort(files_.begin(), files_.end());
}

std::span<const std::string> ContentSource::FilesIn(std::string_view prefix) const {
    const auto begin = std::lower_bound(files_.begin(), files_.end(), prefix);
    const auto end = std::find_if_not(begin, files_.end(), [&](const std::string& f) { return f.starts_with(prefix); });
    return {begin, end};
}

std::optional<std::string> ContentSource::Find(std::string_view path, std::span<const std::string> extensions) const {
    const auto has = [this](const std::string& file) { return std::binary_search(files_.begin(), files_.end(), file); };
    for (const std::string& extension : extensions)
        if (std::string file = std::string(path) + extension; has(file)) return file;
    if (!extensions.empty()) return {};
    if (has(std::string(path))) return std::string(path);
    for (const std::string& file : FilesIn(std::string(path) + "."))
        if (file.find_first_of("./", path.size() + 1) == file.npos) return file;
    return {};
}

std::vector<uint8_t> ContentSource::Read(std::string_view file) const {
    const std::filesystem::path path = folder_ / file;
    std::ifstream stream(path, std::ios::binary | std::ios::ate);
    if (!stream) throw std::runtime_error(path.string() + " can't be opened");
    std::vector<uint8_t> bytes(static_cast<size_t>(stream.tellg()));
    stream.seekg(0);
    stream.read(reinterpret_cast<char*>(bytes.data()), static_cast<std::streamsize>(bytes.size()));
    if (!stream) throw std::runtime_error(path.string() + " can't be read");
    return bytes;
}

std::filesystem::path ContentSource::OfProgram() {
    std::error_code error;
    const std::filesystem::path program = std::filesystem::read_symlink("/proc/self/exe", error).parent_path();
    for (const char* const way : {"content", "../content"})
        if (std::filesystem::is_directory(program / way, error)) return (program / way).lexically_normal();
    return (program / Build::WayToContent).lexically_normal();
}

} // namespace platform
