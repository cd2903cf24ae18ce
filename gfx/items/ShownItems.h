#pragma once

#include "core/identifiers/Identifier.h"
#include "engine/contract/tank/PendingLoads.h"

#include <optional>

namespace platform {
class Camera;
}

namespace Shoalcore {
struct BackgroundData;
class IAquarium;
class IBackground3D;
class ICreature;
class IDecoration;
class IGravel;
struct LightData;
} // namespace Shoalcore

// Interfaces through which a container's twin shows the twins of its items.

namespace kt7 {

class ILogicBackground;
class ILogicCreature;
class ILogicDecoration;
class ILogicGravel;
class ILogicLight;

// Refused: the item can't be shown. EnteredWithNewTextures: painting the textures took about a frame.
enum class EnterResults { Refused, Entered, EnteredWithNewTextures };

struct CreatureEntry {
    // Size in cm for which a fish's body is built, before it is scaled. None: an adult's size.
    std::optional<float> StartSize;
    const platform::Camera* Unseen = nullptr; // the creature is put where this camera doesn't see it, if possible
};

class IShownCreature {
public:
    virtual ~IShownCreature();

    virtual ILogicCreature& LogicCreature() = 0;
    virtual Shoalcore::ICreature* shcCreature() const = 0; // null while it is in no tank, and for big fish
    virtual bool IsIn(const Shoalcore::IAquarium& tank) const = 0;
    virtual EnterResults Enter(Shoalcore::IAquarium& tank, Shoalcore::LoadTicket ticket,
                               const CreatureEntry& entry = {}) = 0;
    virtual void Leave() = 0;            // also stops loading; does nothing if it is in no tank
    virtual Identifier OwnPicture() = 0; // id of its own picture file; None if it has none
};

class IShownDecoration {
public:
    virtual ~IShownDecoration();

    virtual ILogicDecoration& LogicDecoration() = 0;
    virtual Shoalcore::IDecoration* shcDecoration() const = 0;
    virtual bool IsIn(const Shoalcore::IAquarium& tank) const = 0;
    // A decoration without a place must enter after the tank has loaded, one at a time, and finds a place itself.
    virtual bool HasPlace() const = 0;
    virtual EnterResults Enter(Shoalcore::IAquarium& tank, Shoalcore::LoadTicket ticket) = 0;
    // Creates a second body of the decoration in `tank`, at the same position, to show the player where it belongs.
    // This marker isn't connected to the twin and has no carpets. Returns null if it can't be created.
    virtual Shoalcore::IDecoration* EnterAsMarker(Shoalcore::IAquarium& tank, Shoalcore::LoadTicket ticket) = 0;

    virtual void Leave() = 0;
    virtual void SelectAfterLoadFinishes() = 0;
    virtual void WriteBack() = 0; // stores what only the engine knows, such as the position, for the next save
};

class IShownBackground {
public:
    virtual ~IShownBackground();

    virtual ILogicBackground& LogicBackground() = 0;
    virtual bool IsWall() const = 0;                         // a rock wall; all others are flat pictures
    virtual const Shoalcore::BackgroundData* FlatData() = 0; // the picture that the tank shows; null for walls
    // Returns the rock wall, which the caller must put into the tank. For a flat picture, returns null: the caller must
    // show FlatData. The twin itself shows later changes.
    virtual Shoalcore::IBackground3D* Enter(Shoalcore::IAquarium& tank, Shoalcore::LoadTicket ticket) = 0;
    virtual void Leave() = 0; // doesn't destroy the wall; the tank does
    virtual void WriteBack() = 0;
};

class IShownGravel {
public:
    virtual ~IShownGravel();

    virtual ILogicGravel& LogicGravel() = 0;
    virtual Shoalcore::IGravel* Enter(Shoalcore::IAquarium& tank, Shoalcore::LoadTicket ticket) = 0;
    virtual void WriteBack() = 0;
};

class IShownLight {
public:
    virtual ~IShownLight();

    virtual ILogicLight& LogicLight() = 0;
    // Colour and brightness: those of the kind or, if the player can choose them, his own. Null if the kind is unknown.
    virtual const Shoalcore::LightData* LightData() = 0;

    virtual void Enter(Shoalcore::IAquarium& tank) = 0;
    virtual void Leave() = 0;
};

} // namespace kt7
