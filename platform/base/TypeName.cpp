#include "platform/base/TypeName.h"

#include <cstdlib>
#include <cxxabi.h>
#include <memory>

namespace platform {

std::string TypeNameOf(const std::type_info& type) {
    int status = 0;
    const std::unique_ptr<char, void (*)(void*)> text(abi::__cxa_demangle(type.name(), nullptr, nullptr, &status),
                                                      std::free);
    return status == 0 ? text.get() : type.name();
}

} // namespace platform
