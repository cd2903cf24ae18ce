#pragma once

#include "core/callbacks/Action.h"
#include "engine/contract/game/IConnectorBase.h"
#include "engine/contract/scene/SceneEnums.h"
#include "engine/contract/tank/RectAquariumComparatorData.h"
#include "platform/scene/Component.h"
#include "platform/scene/Ref.h"

#include <cstdint>
#include <optional>
#include <span>
#include <vector>

namespace platform {
class Texture;
}

namespace Shoalcore {

class IConnectorDecoration;
class IConnectorSimpleDecorationPt;
class ICreature;
class ICreatureEgg;
class IHabitat;

// A switch to another scene: `pre` runs first, then `finish`. `finishCheck` returns whether the scene has loaded,
// `progress` which share of it has loaded (0 to 1; none if unknown). Nothing calls finishCheck and progress so far.
struct LongOperation {
    kt7::Action<> pre, finish;
    kt7::Func<bool> finishCheck;
    kt7::Func<std::optional<float>> progress;
};

// The engine's connection to the game as a whole, above all to its user interface. Tanks and items have connectors of
// their own.
class ConnectorManagerBase : public platform::Component, public virtual IConnectorBase {
public:
    ~ConnectorManagerBase() override;

    virtual int OpenModalWindowCount() const = 0; // above 0 while windows hide the tank
    virtual bool Is2DCameraActive() const = 0;
    virtual bool IsNightModeActive() const = 0;
    virtual bool IsSurroundingVisible() const = 0; // whether the room around the tank is shown
    virtual bool DecoHidden() const = 0;
    virtual float BrushSizeEditGravel() const = 0;
    virtual float BrushIntensityEditGravel() const = 0;
    virtual bool HasNoBrushMode() const = 0;
    // Returns the pointer's position in pixels; without a pointer, a point far outside the screen.
    virtual platform::Vector3 PointerPosition() const = 0;
    virtual HandleType GetHandleType() const = 0;
    virtual std::span<IConnectorSimpleDecorationPt* const> GetAllDecoPrototypes() = 0;

    virtual void StartLongOperation(const LongOperation& operation) = 0;
    virtual std::vector<uint8_t> SerializeRectAquariumComparatorData(const RectAquariumComparatorData& data) const = 0;
    virtual std::optional<RectAquariumComparatorData>
    DeserializeRectAquariumComparatorData(std::span<const uint8_t> bytes) const = 0; // none if they can't be read

    // GetCreatureEgg returns an egg, or null if that fails. Give it back with RemoveCreatureEgg.
    virtual ICreatureEgg* GetCreatureEgg() = 0;
    virtual void RemoveCreatureEgg(ICreatureEgg* egg) = 0;
    virtual void PlaceAllActiveEggs() = 0;

    virtual void ReportDecorationRotated(IConnectorDecoration& decoration) = 0;
    virtual void MovedDeco(platform::Vector3 delta) = 0;
    virtual void RotatedDecoAxis(platform::Vector3 axis) = 0;
    virtual void MovedInHabitat(platform::Vector3 amount) = 0;
    virtual void HabitatRotated(platform::Vector2 degrees) = 0;
    virtual void ScatteredPlaced() = 0;
    virtual void ScatteredRemoved() = 0;
};

} // namespace Shoalcore
