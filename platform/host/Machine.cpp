#include "platform/host/Machine.h"

#include <cstdlib>
#include <fstream>
#include <string_view>
#include <sys/utsname.h>
#include <unistd.h>

namespace platform {
namespace {

struct LocaleParts {
    std::string_view Language, Region; // empty if the name has none
};

// Splits a name such as "de_DE.UTF-8@euro", or the first of several with ":" between them. "C" and "POSIX" have no
// language.
LocaleParts PartsOf(std::string_view name) {
    name = name.substr(0, name.find_first_of(".@:"));
    const size_t end = name.find('_');
    const std::string_view language = name.substr(0, end);
    if (language.size() < 2 || language.size() > 3) return {};
    return {language, end == name.npos ? std::string_view() : name.substr(end + 1)};
}

std::string_view Variable(const char* name) {
    const char* value = std::getenv(name);
    return value ? value : "";
}

utsname System() {
    utsname system{};
    uname(&system);
    return system;
}

} // namespace

std::string DeviceModel() {
    std::ifstream file("/sys/devices/virtual/dmi/id/product_name");
    std::string name;
    return std::getline(file, name) && !name.empty() ? name : System().machine;
}

std::string SystemDescription() {
    const utsname system = System();
    return std::string(system.sysname) + " " + system.release + " " + system.machine;
}

// As with gettext, the first of LC_ALL, LC_MESSAGES and LANG that isn't empty names the locale, and LANGUAGE lists the
// languages that the player prefers to that of the locale. In the locale "C", LANGUAGE doesn't count.
std::string SystemLanguage() {
    std::string_view locale;
    for (const char* name : {"LC_ALL", "LC_MESSAGES", "LANG"})
        if (locale.empty()) locale = Variable(name);
    LocaleParts parts = PartsOf(locale);
    const LocaleParts preferred = PartsOf(Variable("LANGUAGE"));
    if (!preferred.Language.empty() && locale != "C" && locale != "POSIX")
        parts = {preferred.Language, preferred.Region.empty() ? parts.Region : preferred.Region};
    if (parts.Language.empty()) return "en-US";
    return std::string(parts.Language) + (parts.Region.empty() ? "" : "-") + std::string(parts.Region);
}

size_t MemoryInUse() {
    std::ifstream file("/proc/self/statm");
    size_t all = 0, present = 0; // pages
    file >> all >> present;
    return present * static_cast<size_t>(sysconf(_SC_PAGESIZE));
}

} // namespace platform
