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

// How strong each filter's stream is, 0 to 1.
struct WaterEmitters {
    std::vector<float> hangOnFilterFlow, canisterFilterFlow;
};

// How algae, lime and wood colour a tank, 0 to 1 each.
struct WaterProperties {
    float greenGlass = 0, greenWater = 0, greenPlants = 0, greenHard = 0, calcGlass = 0, calcHard = 0, tannin = 0;
};

// How a tank is built. Lengths in cm.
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
    float minLight = 0; // where none of them shines
};

// Where a tank stands.
struct RoomPlace {
    const RoomDefinition* room = nullptr;
    int positionIndex = 0;
};

// The game's tank or nursery. A tank loads in this order: SetConnected, DefaultScatteredData, InitGravel,
// InitDecorations, CreateCreatures, InitBackground3D, the lights; then, once all tickets are back, LoadingDidFinish.
class IConnectorAquarium : public virtual IConnectorBase {
public:
    ~IConnectorAquarium() override;

    virtual void SetConnected(IAquarium* aquarium) = 0;
    virtual std::string GivenName() const = 0;
    virtual platform::Box GetBounds() const = 0;
    virtual HoodAndSilicone GetHoodAndSiliconeData() const = 0;
    virtual bool IsRound() const = 0;
    virtual bool IsJellyTank() const = 0;

    // Loading. Whoever starts a load takes a ticket for it.
    virtual const ScatteredData* DefaultScatteredData() const = 0; // what the brush paints first
    virtual IGravel* InitGravel(PendingLoads& loads) = 0;
    virtual void InitDecorations(PendingLoads& loads) = 0;
    virtual IBackground3D* InitBackground3D(PendingLoads& loads) = 0;
    virtual void InitBackground2D() = 0;
    virtual int CreatureCountAtCreationTime() const = 0;
    // Makes them over several frames; one ticket for each that was announced.
    virtual platform::Routine CreateCreatures(std::vector<LoadTicket> tickets) = 0;
    virtual void LoadingDidFinish() = 0; // once
    virtual void RefreshMode() = 0;      // the tank is shown now

    virtual GlobalLight GetGlobalLightData() const = 0;
    virtual bool UsesSpotLights() const = 0;
    virtual SpotLights BuildSpotLightData(int maxSpotLightCount) const = 0;
    virtual std::optional<platform::Color> GetSurroundingItemColor() const = 0; // of the stand
    virtual std::optional<RoomPlace> GetRoomData() const = 0;

    // Water.
    virtual bool IsSimulation() const = 0;
    virtual bool IsFreshWater() const = 0;
    virtual bool IsSaltWater() const = 0;
    virtual float GetWaterMovementRawValue() const = 0;
    virtual WaterEmitters GetWaterEmitterCount() const = 0;
    virtual WaterProperties GetWaterPropertiesRawValue() const = 0;
    virtual float WeightedCoralStressBetween0And1() const = 0;
    virtual float WeightedPlantStressBetween0And1() const = 0;

    // After time has passed: makes anew what has outgrown its body. True: shade must be computed anew.
    virtual bool GrowPlantsDiscrete(std::span<IConnectorDecoration* const> survivors, PendingLoads& loads) = 0;
    virtual bool GrowCreaturesDiscrete(std::span<IConnectorCreature* const> survivors) = 0;

    // A creature eats another one.
    virtual bool SupportsRemoveCreature(const IConnectorCreature& creature) const = 0;
    virtual void RemoveCreature(IConnectorCreature& creature) = 0;

    virtual void InvalidateScatteredRootData() = 0;        // carpets have changed
    virtual void SaveBeforeDestructionOfAllGraphics() = 0; // the last chance
    virtual bool UsesDynamicThumbnail() const = 0;
    virtual void PersistThumbnail(platform::Ref<platform::Texture2D> thumbnail) = 0; // the twin's from now on
};

} // namespace Shoalcore
