#include "app/console/CommandReader.h"

#include <gtest/gtest.h>

#include <csignal>
#include <poll.h>
#include <pty.h>
#include <sys/wait.h>
#include <unistd.h>

namespace kt7 {
namespace {

// In the background, the system would stop the game for reading what is typed for another program.
TEST(CommandReaderTest, ReadsATerminalOnlyInTheForeground) {
    int keyboard = -1;
    const pid_t game = forkpty(&keyboard, nullptr, nullptr, nullptr);
    if (game == 0) { // the terminal is its standard input
        const pid_t other = fork();
        if (other == 0) pause();
        signal(SIGTTOU, SIG_IGN); // otherwise it couldn't return to the foreground
        setpgid(other, other);
        tcsetpgrp(STDIN_FILENO, other);
        pollfd typed{STDIN_FILENO, POLLIN, 0};
        poll(&typed, 1, 10'000);
        CommandReader reader("", 0);
        const bool leavesIt = !reader.Next() && !reader.HasEnded();
        tcsetpgrp(STDIN_FILENO, getpgrp());
        const bool readsIt = reader.Next() == "feed";
        kill(other, SIGKILL);
        _exit(leavesIt && readsIt ? 0 : 1);
    }
    EXPECT_EQ(write(keyboard, "feed\n", 5), 5);
    int status = -1;
    waitpid(game, &status, 0);
    EXPECT_EQ(status, 0);
    close(keyboard);
}

} // namespace
} // namespace kt7
