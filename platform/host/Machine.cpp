#include "platform/host/Machine.h"

#include <fstream>
#include <sys/utsname.h>
#include <unistd.h>

namespace platform {

static utsname System() {
    utsname system{};
    uname(&system);
    return system;
}

std::string DeviceModel() {
    std::ifstream file("/sys/devices/virtual/dmi/id/product_name");
    std::string name;
    return std::getline(file, name) && !name.empty() ? name : System().machine;
}

std::string SystemDescription() {
    const utsname system = System();
    return std::string(system.sysname) + " " + system.release + " " + system.machine;
}

size_t MemoryInUse() {
    std::ifstream file("/proc/self/statm");
    size_t all = 0, present = 0; // pages
    file >> all >> present;
    return present * static_cast<size_t>(sysconf(_SC_PAGESIZE));
}

} // namespace platform
