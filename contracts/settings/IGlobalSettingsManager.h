#pragma once

#include "core/managers/IInjectable.h"

#include <cstdint>

namespace kt7 {

class GameGlobalSettings;
enum class LoadResults : uint8_t;
enum class SaveResults : uint8_t;

// Keeps the player's device options in a file of their own. The object lives as long as the program.
class IGlobalSettingsManager : public IManager {
public:
    virtual GameGlobalSettings& GlobalSettings() = 0;
    virtual SaveResults Save() = 0;
    virtual LoadResults Load() = 0;
};

} // namespace kt7
