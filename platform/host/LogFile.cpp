#include "platform/host/LogFile.h"

#include <chrono>
#include <cstdio>
#include <ctime>
#include <fmt/core.h>

namespace platform {

LogFile::LogFile(std::filesystem::path folder, uintmax_t mostBytes)
    : folder_(std::move(folder)), mostBytes_(mostBytes) {
    Open();
    connection_ = LogConnection([this](LogLevel level, std::string_view text) { Write(level, text); });
}

void LogFile::Open() {
    std::error_code error;
    const uintmax_t size = std::filesystem::file_size(folder_ / "log.txt", error);
    bytes_ = error ? 0 : size;
    file_.open(folder_ / "log.txt", std::ios::binary | std::ios::app);
}

void LogFile::Write(LogLevel level, std::string_view text) {
    static constexpr const char* names[] = {"", "warning: ", "error: "};
    const auto now = std::chrono::system_clock::now();
    const std::time_t seconds = std::chrono::system_clock::to_time_t(now);
    const auto milliseconds =
        std::chrono::duration_cast<std::chrono::milliseconds>(now.time_since_epoch()).count() % 1000;
    std::tm time{};
    gmtime_r(&seconds, &time);
    const std::string line =
        fmt::format("{}-{:02}-{:02} {:02}:{:02}:{:02}.{:03} {}{}\n", time.tm_year + 1900, time.tm_mon + 1, time.tm_mday,
                    time.tm_hour, time.tm_min, time.tm_sec, milliseconds, names[static_cast<int>(level)], text);
    std::fputs(line.c_str() + 11, stderr);
    if (bytes_ + line.size() > mostBytes_ && bytes_ > 0) {
        file_.close();
        std::error_code ignored;
        std::filesystem::rename(folder_ / "log.txt", folder_ / "log-before.txt", ignored);
        std::filesystem::remove(folder_ / "log.txt", ignored);
        file_.clear();
        Open();
    }
    file_ << line << std::flush;
    bytes_ += line.size();
}

} // namespace platform
