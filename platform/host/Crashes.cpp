#include "platform/host/Crashes.h"

#include <climits>
#include <csignal>
#include <cstdio>
#include <cstring>
#include <fcntl.h>
#include <iterator>
#include <unistd.h>

#ifdef __GLIBC__
#include <execinfo.h>

namespace platform {
namespace {

char crashLog[PATH_MAX]; // path of the log; no std::string, which a crash at the very end would find destroyed

// Calls only functions that work after any crash: none of them allocates memory.
void OnCrash(int signal) {
    alarm(5); // ends the program if the crashed code holds a lock that is needed here
    void* calls[64];
    const int count = backtrace(calls, std::size(calls));
    for (const int file : {open(crashLog, O_WRONLY | O_CREAT | O_APPEND | O_CLOEXEC, 0666), STDERR_FILENO}) {
        for (const char* text : {"error: crashed by SIG", sigabbrev_np(signal), "\n"})
            if (write(file, text, std::strlen(text)) < 0) break;
        backtrace_symbols_fd(calls, count, file);
    }
    raise(signal); // is blocked until this function returns; then it ends the program where it crashed
}

} // namespace

void LogCrashes(const std::filesystem::path& log) {
    struct sigaction former {};
    sigaction(SIGSEGV, nullptr, &former);
    if (former.sa_handler != SIG_DFL && former.sa_handler != OnCrash) return; // a sanitizer's

    std::snprintf(crashLog, sizeof crashLog, "%s", log.c_str());
    void* call = nullptr;
    backtrace(&call, 1); // the first call loads a library, which isn't possible after a crash

    // Lets the main thread report that its own stack has overflowed.
    alignas(16) static char spareStack[1 << 16];
    const stack_t stack{.ss_sp = spareStack, .ss_flags = 0, .ss_size = sizeof spareStack};
    sigaltstack(&stack, nullptr);

    struct sigaction action {};
    action.sa_handler = OnCrash;
    action.sa_flags = SA_ONSTACK | SA_RESETHAND;
    for (const int signal : {SIGSEGV, SIGBUS, SIGFPE, SIGILL, SIGABRT}) sigaction(signal, &action, nullptr);
}

} // namespace platform
#else
void platform::LogCrashes(const std::filesystem::path&) {}
#endif
