#pragma once

#include "engine/contract/game/IConnectorBase.h"
#include "engine/contract/items/SpotlightData.h"
#include "engine/contract/tank/PendingLoads.h"
#include "platform/maths/Geometry.h"
#include "platform/scene/Ref.h"
#include "platform/scene/Routine.h"

#include <optional>
#include <span>
#include <string>
#include <vector>

namespace platform {
class Texture2D;
}

namespace Shoalcore {

class IAquarium;
class IBackground3D;
class IConnectorCreature;
class IConnectorDecoration;
class IGravel;
struct RoomDefinition;
struct ScatteredData;

// Strength of each filter's current, 0 to 1.
struct WaterEmitters {
    std::vector<float> hangOnFilterFlow, canisterFilterFlow;
};

// How strongly algae (green), lime (calc) and driftwood (tannin) colour parts of a tank, 0 to 1.
struct WaterProperties {
    float greenGlass = 0, greenWater = 0, greenPlants = 0, greenHard = 0, calcGlass = 0, calcHard = 0, tannin = 0;
};

// The tank's frame. Lengths in cm. Only `hoodOutset` is used so far.
struct HoodAndSilicone {
    float siliconeWidth = 0;
    platform::Color siliconeColor{0, 0, 0, 1};
    float hoodHeight = 0, hoodOutset = 0;
};

struct GlobalLight {
    float intensity = 1;
    platform::Color color{1, 1, 1, 1};
};

struct SpotLights {
    std::vector<SpotlightData> lights;
    float minLight = 0; // brightness outside their cones
};

// A place in a room where a tank can stand.
struct RoomPlace {
    const RoomDefinition* room = nullptr;
    int positionIndex = 0;
};

// A tank or nursery of the game, as the fish engine sees it. While the engine's own tank (IAquarium) loads, it calls
// these functions in this order: SetConnected, DefaultScatteredData, InitGravel, InitDecorations, CreateCreatures,
// InitBackground3D, the functions for light and InitBackground2D. LoadingDidFinish follows when loading has ended.
class IConnectorAquarium : public virtual IConnectorBase {
public:
    ~IConnectorAquarium() override;

    virtual void SetConnected(IAquarium* aquarium) = 0;
    virtual std::string GivenName() const = 0;
    virtual platform::Box GetBounds() const = 0;
    virtual HoodAndSilicone GetHoodAndSiliconeData() const = 0;
    virtual bool IsRound() const = 0;
    virtual bool IsJellyTank() const = 0;

    // Functions with the parameter `loads` take a ticket from it for each thing that loads in the background.
    virtual const ScatteredData* DefaultScatteredData() const = 0; // the kind of carpet that the brush paints at first
    virtual IGravel* InitGravel(PendingLoads& loads) = 0;
    virtual void InitDecorations(PendingLoads& loads) = 0;
    virtual IBackground3D* InitBackground3D(PendingLoads& loads) = 0;
    virtual void InitBackground2D() = 0;
    virtual int CreatureCountAtCreationTime() const = 0;
    // Creates the creatures over several frames. `tickets` contains as many tickets as CreatureCountAtCreationTime has
    // returned.
    virtual platform::Routine CreateCreatures(std::vector<LoadTicket> tickets) = 0;
    virtual void LoadingDidFinish() = 0;
    virtual void RefreshMode() = 0; // called when the tank is shown

    virtual GlobalLight GetGlobalLightData() const = 0;
    virtual bool UsesSpotLights() const = 0;
    virtual SpotLights BuildSpotLightData(int maxSpotLightCount) const = 0;
    // Colour of the tank's stand; none: the usual one.
    virtual std::optional<platform::Color> GetSurroundingItemColor() const = 0;
    virtual std::optional<RoomPlace> GetRoomData() const = 0;

    virtual bool IsSimulation() const = 0; // whether water and creatures change over time
    virtual bool IsFreshWater() const = 0;
    virtual bool IsSaltWater() const = 0;
    virtual float GetWaterMovementRawValue() const = 0;
    virtual WaterEmitters GetWaterEmitterCount() const = 0;
    virtual WaterProperties GetWaterPropertiesRawValue() const = 0;
    virtual float WeightedCoralStressBetween0And1() const = 0;
    virtual float WeightedPlantStressBetween0And1() const = 0;

    // After a jump in time, the tank removes plants and creatures whose bodies no longer fit their size. These
    // functions create them anew; `survivors` are those that the tank has kept. Return whether the shadows must be
    // computed anew. The game's tanks create nothing there yet.
    virtual bool GrowPlantsDiscrete(std::span<IConnectorDecoration* const> survivors, PendingLoads& loads) = 0;
    virtual bool GrowCreaturesDiscrete(std::span<IConnectorCreature* const> survivors) = 0;

    // For creatures that eat others, which none in the game's tanks does yet. SupportsRemoveCreature returns whether a
    // creature may be eaten, RemoveCreature reports that it has been swallowed.
    virtual bool SupportsRemoveCreature(const IConnectorCreature& creature) const = 0;
    virtual void RemoveCreature(IConnectorCreature& creature) = 0;

    virtual void InvalidateScatteredRootData() = 0;        // called when carpets have changed
    virtual void SaveBeforeDestructionOfAllGraphics() = 0; // the last call before the tank's objects are destroyed
    virtual bool UsesDynamicThumbnail() const = 0;
    // Takes ownership of the tank's picture.
    virtual void PersistThumbnail(platform::Ref<platform::Texture2D> thumbnail) = 0;
};

} // namespace Shoalcore
