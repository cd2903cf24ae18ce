// The program that players start.
#include "platform/base/Log.h"

int main() {
    platform::Log(platform::LogLevel::Info, "There is no aquarium to show yet.");
    return 0;
}
