// The program that players start.
#include "platform/base/Log.h"
#include "platform/host/Host.h"

int main(int argc, char** argv) {
    platform::Host host({}, argc, argv);
    return host.Run([] { platform::Log(platform::LogLevel::Info, "There is no aquarium to show yet."); });
}
