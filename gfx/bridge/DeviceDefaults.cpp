/*
 * Holds the table of default options for each quality level and finds out what the device can do
 * and how big its screen is.
 */
#include "gfx/bridge/DeviceDefaults.h"

#include "platform/drawing/Device.h"
#include "platform/host/Host.h"

#include <array>
#include <cmath>

namespace kt7 {
namespace {

constexpr float BigDiagonal = 7.5f; // inches
constexpr float UsualDpi = 96;      // assumed if the device doesn't report its resolution

// Indexed by GfxQualities. Columns as in DeviceDefaults::Defaults.
constexpr std::array<DeviceDefaults::Defaults, 3> defaults{{
    {ShadowOptions::None, false, false, false, true, false, false, false, false, false, MaximumFramerateOptions::V30},
    {ShadowOptions::Normal, true, true, true, false, true, true, false, true, true, MaximumFramerateOptions::V30},
    {ShadowOptions::Crazy, true, true, true, false, true, true, true, true, true, MaximumFramerateOptions::V60},
}};

} // namespace

const DeviceDefaults::Defaults& DeviceDefaults::Of(GfxQualities quality) {
    const auto index = static_cast<size_t>(quality);
    // A value outside the table, including a negative one, which becomes huge as size_t, gets the
    // second row.
    return defaults[index < defaults.size() ? index : 1];
}

bool DeviceDefaults::SupportsDynamicWaterSurface() { return platform::Device::Abilities().Compute; }

bool DeviceDefaults::IsBigDevice() {
    if (!isBig_) {
        const platform::ScreenInfo screen =
            platform::Host::Exists() ? platform::Host::Now().Screen() : platform::ScreenInfo();
        // Pixels divided by pixels per inch give the diagonal in inches: 2048 x 1536 at 264 dpi is
        // 2560 / 264 = 9.7, so big; 1920 x 1080 at 400 dpi is about 5.5, so not big.
        isBig_ = std::hypot(float(screen.Size.x), float(screen.Size.y)) / (screen.Dpi > 0 ? screen.Dpi : UsualDpi) >=
                 BigDiagonal;
    }
    return *isBig_;
}

} // namespace kt7
