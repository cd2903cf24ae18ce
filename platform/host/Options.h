#pragma once

#include "platform/host/Host.h"

#include <array>
#include <map>

namespace platform {

// What the command line says.
struct Options {
    enum class Devices { Window, OffScreen, Null };

    Devices Device = Devices::Window;
    std::optional<Vector2Int> Size; // none: a window as it was last time, else two thirds of the screen
    float Dpi = 0;
    std::array<int, 4> SafeArea{}; // pixels at left, top, right and bottom that are not safe
    std::filesystem::path Data;
    std::string Link;
    std::optional<int> Seed;
    double Seconds = 0; // 0: until somebody ends it
    bool RealTime = false, CheckContent = false, Help = false, Version = false;
    std::map<std::string, std::string, std::less<>> More;

    // Throws std::invalid_argument for what it doesn't know.
    static Options Read(const HostSettings& settings, int argc, char** argv);
    static std::string HelpText(const HostSettings& settings);
};

} // namespace platform
