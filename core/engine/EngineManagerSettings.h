#pragma once

#include "core/engine/IEngineManager.h"
#include "core/managers/ManagerBase.h"

namespace kt7 {

// Frame rates for EngineManager. `maximumFramerateUIOnly` applies at the start, until the player's options do. Nothing
// uses `maximumFramerate` so far.
class EngineManagerSettings final : public ManagerSettingsBase<IEngineManagerSettings> {
public:
    EngineManagerSettings(MaximumFramerateOptions maximumFramerate, MaximumFramerateOptions maximumFramerateUIOnly)
        : maximumFramerate_(maximumFramerate), maximumFramerateUIOnly_(maximumFramerateUIOnly) {}

    MaximumFramerateOptions MaximumFramerateFallback() const override { return maximumFramerate_; }
    MaximumFramerateOptions MaximumFramerateUIOnlyFallback() const override { return maximumFramerateUIOnly_; }

private:
    const MaximumFramerateOptions maximumFramerate_, maximumFramerateUIOnly_;
};

} // namespace kt7
