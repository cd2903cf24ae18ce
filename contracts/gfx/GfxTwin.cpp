#include "contracts/gfx/GfxTwin.h"

#include "core/callbacks/Guard.h"
#include "platform/base/Log.h"
#include "platform/base/TypeName.h"

#include <fmt/core.h>

namespace kt7 {

SharedBytes GfxDataToSave(IGfxDataProvider& provider) {
    Bytes data;
    Guarded("the state of a graphics twin", [&] { data = provider.GetGfxData(); });
    if (data.size() <= MaxGfxData) return Share(std::move(data));
    platform::Log(platform::LogLevel::Error,
                  fmt::format("{} has {} bytes to save, more than {}: left out", platform::TypeNameOf(typeid(provider)),
                              data.size(), MaxGfxData));
    return nullptr;
}

} // namespace kt7
