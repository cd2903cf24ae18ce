#pragma once

#include "core/callbacks/Action.h"

#include <cstdint>

namespace kt7 {

class CreaturePrototype;
struct CatchCreatureResult;
struct CleanGarbageResult;
struct HabitatMissionCatchResult;
struct HabitatMissionCleanResult;
struct MiniGameContainerMissionEatResult;
struct MiniGameContainerMissionEatenMyselfResult;
struct ICloudBackupableLookupResult;

// What the player earned while the game was closed.
struct BackgroundEarningsInfo {
    double Seconds = 0;
    int32_t Coins = 0;
    int32_t GamePoints = 0;

    bool operator==(const BackgroundEarningsInfo&) const = default;
};

// Where the logic tells what happened and the UI hears of it: each operation raises one event.
class IGameSessionManagerIVariousLogic {
public:
    virtual ~IGameSessionManagerIVariousLogic();

    virtual void HandleBubblesBankFull() = 0;
    virtual void HandleCreatureCaughtInHabitatMission(const HabitatMissionCatchResult& result) = 0;
    virtual void HandleCreatureCaughtInHabitat(const CatchCreatureResult& result) = 0;
    virtual void HandleGarbageCleanedInHabitat(const HabitatMissionCleanResult& result) = 0;
    virtual void HandleGarbageCleanedInHabitat(const CleanGarbageResult& result) = 0;
    virtual void HandleEatenMyselfInMiniGame(const MiniGameContainerMissionEatenMyselfResult& result) = 0;
    virtual void HandleCreatureEatenInMiniGame(const MiniGameContainerMissionEatResult& result) = 0;
    // Somebody should look for backups in the cloud and hand what came of it to the callback.
    virtual void HandleAutoLookupNetworkBackups(const Action<ICloudBackupableLookupResult>& onLookedUp) = 0;
    virtual void HandleLargeBackgroundEarnings(const BackgroundEarningsInfo& earnings) = 0;
    virtual void HandleDayChanged(int32_t daysPlayedZeroBased) = 0;

    // Kinds that the player hasn't looked at yet, until a window shows them. Who keeps none of that ignores them.
    virtual void HandleCreaturePrototypeAddedToBreedLibrary(CreaturePrototype& kind) {}
    virtual void HandleCreaturePrototypeNewlyCollected(CreaturePrototype& kind) {}
};

} // namespace kt7
