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

// A switch of the scene, which may take several frames. Pre runs before finish.
struct LongOperation {
    kt7::Action<> pre, finish;
    kt7::Func<bool> finishCheck;
    kt7::Func<std::optional<float>> progress;
};

// What the engine asks the game about the player's screen, and tells it of the player's gestures. One in the scene; it
// answers before there is a game, too.
class ConnectorManagerBase : public platform::Component, public virtual IConnectorBase {
public:
    ~ConnectorManagerBase() override;

    virtual int OpenModalWindowCount() const = 0; // above 0: the tank can't be touched
    virtual bool Is2DCameraActive() const = 0;
    virtual bool IsNightModeActive() const = 0;
    virtual bool IsSurroundingVisible() const = 0; // the room
    virtual bool DecoHidden() const = 0;
    virtual float BrushSizeEditGravel() const = 0;
    virtual float BrushIntensityEditGravel() const = 0;
    virtual bool HasNoBrushMode() const = 0;
    virtual platform::Vector3 PointerPosition() const = 0; // screen pixels; far outside without a pointer
    virtual HandleType GetHandleType() const = 0;
    virtual std::span<IConnectorSimpleDecorationPt* const> GetAllDecoPrototypes() = 0;

    virtual void StartLongOperation(const LongOperation& operation) = 0;
    virtual std::vector<uint8_t> SerializeRectAquariumComparatorData(const RectAquariumComparatorData& data) const = 0;
    virtual std::optional<RectAquariumComparatorData>
    DeserializeRectAquariumComparatorData(std::span<const uint8_t> bytes) const = 0; // none: unreadable

    // Eggs, lent until they are given back.
    virtual ICreatureEgg* GetCreatureEgg() = 0;
    virtual void RemoveCreatureEgg(ICreatureEgg* egg) = 0;
    virtual void PlaceAllActiveEggs() = 0;

    // Gestures.
    virtual void ReportDecorationRotated(IConnectorDecoration& decoration) = 0;
    virtual void MovedDeco(platform::Vector3 delta) = 0;
    virtual void RotatedDecoAxis(platform::Vector3 axis) = 0;
    virtual void MovedInHabitat(platform::Vector3 amount) = 0;
    virtual void HabitatRotated(platform::Vector2 degrees) = 0;
    virtual void ScatteredPlaced() = 0;
    virtual void ScatteredRemoved() = 0;
};

} // namespace Shoalcore
