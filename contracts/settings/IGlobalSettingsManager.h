#pragma once

#include "core/managers/IInjectable.h"

#include <cstdint>

namespace kt7 {

class GameGlobalSettings;
enum class LoadResults : uint8_t;
enum class SaveResults : uint8_t;

// Loads and saves the settings of this device.
class IGlobalSettingsManager : public IManager {
public:
    virtual GameGlobalSettings& GlobalSettings() = 0;
    virtual SaveResults Save() = 0;
    virtual LoadResults Load() = 0;
};

} // namespace kt7
