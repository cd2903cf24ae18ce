// Runs the server over which players share tanks. Only games on the same machine can reach it. Usage:
//     backend FOLDER [PORT]
// It saves its data in FOLDER. With PORT 0, it uses any free port.
#include "server/Backend.h"

#include <charconv>
#include <csignal>
#include <cstdio>
#include <exception>
#include <optional>
#include <string>
#include <string_view>

static std::optional<uint16_t> PortIn(std::string_view text) {
    uint16_t port = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), port);
    return error == std::errc() && end == text.data() + text.size() ? std::optional(port) : std::nullopt;
}

int main(int argc, char** argv) {
    if (argc < 2 || argc > 3 || argv[1][0] == '-' || (argc == 3 && !PortIn(argv[2]))) {
        std::fputs(
            "backend FOLDER [PORT]\nRuns the server for shared aquariums; saves its data in FOLDER. With PORT 0, "
            "it uses any free port.\n",
            stderr);
        return 2;
    }
    try {
        kt7::Backend::Settings settings{.Folder = argv[1], .Say = [](const std::string& line) {
                                            std::printf("%s\n", line.c_str());
                                            std::fflush(stdout);
                                        }};
        if (argc == 3) settings.Port = PortIn(argv[2]);
        sigset_t ends;
        sigemptyset(&ends);
        sigaddset(&ends, SIGINT);
        sigaddset(&ends, SIGTERM);
        pthread_sigmask(SIG_BLOCK, &ends, nullptr); // blocked in the server's thread, too, which inherits this
        const kt7::Backend backend(settings);
        for (const char* const player : {"anna", "ben"})
            std::printf("aquarium --backend %s --data %s\n", backend.GameFile().c_str(), player);
        std::fflush(stdout);
        int signal = 0;
        sigwait(&ends, &signal);
        return 0;
    } catch (const std::exception& failure) {
        std::fprintf(stderr, "%s\n", failure.what());
        return 1;
    }
}
