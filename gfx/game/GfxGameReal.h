/*
 * Ties a real game of the logic to its twin in the graphics layer. The class builds on GfxGame and
 * adds what a real game needs: levels with their rewards, missions, and the update of old saves.
 * Its saved data has two parts, one for the game and one for the random missions, so that each can
 * be read by its own owner.
 */
#pragma once

#include "contracts/missions/ICreatureMissions.h"
#include "gfx/game/GfxGame.h"
#include "gfx/missions/MyGfxRandomMissionManager.h"

#include <optional>

namespace kt7 {

class ILogicGameReal;

// Virtual inheritance keeps a single copy of a base that GfxGame and the interface both inherit
// virtually.
class GfxGameReal final : public GfxGame, public virtual IGfxGameReal {
public:
    GfxGameReal(GfxGamePrototype& catalogue, ILogicGameReal& logicGame, std::span<const uint8_t> data);
    ~GfxGameReal() override;

    GfxGamePrototype& TheCatalogue() const { return Catalogue(); }
    // The manager is a member, so the reference is valid only as long as this twin.
    MyGfxRandomMissionManager& RandomMissions() { return randomMissions_; }
    int32_t PlayerLevel() const;

    Bytes GetGfxData() override;

    int32_t CurrentMaxLevel() override;
    int32_t MaxLevels() override { return 1000; }
    // Levels count from 1, so the first level is passed as 1, not 0.
    BigInt GetAdditionalGamePointsForNextLevel(int32_t levelOneBased) override;
    std::vector<SimpleMonetaryValueStructBased> GetRewardsLevelUp(int32_t newLevel) override;

    std::vector<CollectionMissionDefinition> GetCollectionCreatures() override;
    std::vector<DiscoveryMissionDefinition> GetDiscoveryCreatures() override;
    // A level-based type can have several definitions, while the two methods below return one
    // each. The caller owns the results.
    std::vector<std::unique_ptr<MainMissionLevelBasedDefinition>>
    GetLevelBasedMissionDefinitions(IMainMissionLevelBasedLevelBasedTypes type) override;
    std::unique_ptr<MainMissionTimeBasedDefinition>
    GetTimeBasedMissionDefinition(IMainMissionTimeBasedTimeBasedTypes type) override;
    std::unique_ptr<MainMissionStageBasedDefinition>
    GetStageBasedMissionDefinition(IMainMissionStageBasedStageBasedTypes type) override;

    // If the save is from an early version of the game, deletes all picture files, so that new ones are drawn.
    void ApplyPotentialUpdate(ILogicGameRealUpdateHandler& updateHandler, uint16_t versionLoaded,
                              uint16_t currentVersion) override;

private:
    struct Parts { // the two parts of the twin's saved data
        Bytes Game, RandomMissions;
    };
    // Takes data that is already split, so that the base and randomMissions_ can each be built
    // from their own part.
    GfxGameReal(GfxGamePrototype& catalogue, ILogicGameReal& logicGame, const Parts& parts);
    // Static, so that it can run before the object exists.
    static Parts Read(std::span<const uint8_t> data);

    MyGfxRandomMissionManager randomMissions_;
};

} // namespace kt7
