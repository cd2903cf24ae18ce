#pragma once

#include <memory>

namespace kt7 {

class Habitat;
class MiniGameContainer;

// Events in habitats and in the arena of "Eat or be eaten". The graphics layer reports the Gfx... ones.

struct GfxCleanGarbageResult {
    bool Removed = false;
};

struct GfxCleanGarbageState {
    bool GarbageInCrosshair = false;

    static constexpr GfxCleanGarbageState Default() { return {}; }
    bool operator==(const GfxCleanGarbageState&) const = default;
};

struct GfxEatCreatureResult {
    bool Eaten = false;
    float EnergyToAdd0_1 = 0;
};

struct GfxEatCreatureEatenMySelfResult {
    bool EatenMyself = false;
};

struct CleanGarbageResult {
    std::shared_ptr<kt7::Habitat> Habitat;
    bool IsRemoved = false;
};

struct EatCreatureResult {
    std::shared_ptr<kt7::MiniGameContainer> MiniGameContainer;
    bool Eaten = false;
    float EnergyToAdd0_1 = 0;
};

struct EatenMyselfResult {
    std::shared_ptr<kt7::MiniGameContainer> MiniGameContainer;
    bool EatenMyself = false;
};

} // namespace kt7
