#pragma once

#include "contracts/missions/ILevelMission.h"
#include "core/money/SimpleMonetaryValueStructBased.h"

namespace kt7 {

class GameReal;

// The mission to reach a level: its rewards, and what the level unlocks.
class LevelMission final : public ILevelMission {
public:
    LevelMission(GameReal& game, int level);
    ~LevelMission() override;

    MissionTypes MissionType() const override { return MissionTypes::Level; }
    int Level() const override { return level_; }
    const std::vector<SimpleMonetaryValueStructBased>& Rewards() const override { return rewards_; }
    const std::vector<CreaturePrototype*>& UnlockedCreatures() const override { return creatures_; }
    const std::vector<DecorationPrototype*>& UnlockedDecorations() const override { return decorations_; }
    const std::vector<GravelPrototype*>& UnlockedGravels() const override { return gravels_; }
    const std::vector<BackgroundPrototype*>& UnlockedBackgrounds() const override { return backgrounds_; }
    const std::vector<ScatteredPrototype*>& UnlockedScattereds() const override { return scattereds_; }
    Aquarium* UnlockedAquarium() const override { return aquarium_; }

    bool ClaimReward() override; // pays all rewards; if one fails, takes the others back and returns false

private:
    GameReal& game_;
    const int level_;
    std::vector<SimpleMonetaryValueStructBased> rewards_;
    std::vector<CreaturePrototype*> creatures_;
    std::vector<DecorationPrototype*> decorations_;
    std::vector<GravelPrototype*> gravels_;
    std::vector<BackgroundPrototype*> backgrounds_;
    std::vector<ScatteredPrototype*> scattereds_;
    Aquarium* aquarium_ = nullptr;
};

} // namespace kt7
