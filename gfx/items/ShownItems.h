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

// What the twins of items do for the container that shows them. A container decides what is shown, when, and what waits
// for it; how one item comes into a tank is its twin's matter. An item that enters follows its logic object from then
// on. Tickets are handed in when it has loaded, or failed. The same objects are the twins of the contract, IGfxCreature
// and the others: a dynamic_cast leads from one to the other.

namespace kt7 {

class ILogicBackground;
class ILogicCreature;
class ILogicDecoration;
class ILogicGravel;
class ILogicLight;

// Refused: it can't be shown, so its kind has no body. New textures cost a frame.
enum class EnterResults { Refused, Entered, EnteredWithNewTextures };

struct CreatureEntry {
    std::optional<float> StartSize;           // cm, from which it grows to its own at once; none: its own
    const platform::Camera* Unseen = nullptr; // it gets a place that this one doesn't see, if there is any
};

class IShownCreature {
public:
    virtual ~IShownCreature();

    virtual ILogicCreature& LogicCreature() = 0;
    virtual Shoalcore::ICreature* shcCreature() const = 0; // none while it is in no tank
    virtual bool IsIn(const Shoalcore::IAquarium& tank) const = 0;
    virtual EnterResults Enter(Shoalcore::IAquarium& tank, Shoalcore::LoadTicket ticket,
                               const CreatureEntry& entry = {}) = 0;
    virtual void Leave() = 0;            // also while it is still loading; nothing when it is in no tank
    virtual Identifier OwnPicture() = 0; // under which its picture is stored; none when it looks like its kind
};

class IShownDecoration {
public:
    virtual ~IShownDecoration();

    virtual ILogicDecoration& LogicDecoration() = 0;
    virtual Shoalcore::IDecoration* shcDecoration() const = 0;
    virtual bool IsIn(const Shoalcore::IAquarium& tank) const = 0;
    // One without a place enters when the tank has loaded, one after the other, and finds its own.
    virtual bool HasPlace() const = 0;
    virtual EnterResults Enter(Shoalcore::IAquarium& tank, Shoalcore::LoadTicket ticket) = 0;
    // Shows where it stands in another tank: not connected, without carpets. None when it can't be shown.
    virtual Shoalcore::IDecoration* EnterAsMarker(Shoalcore::IAquarium& tank, Shoalcore::LoadTicket ticket) = 0;
    virtual void Leave() = 0;
    virtual void SelectAfterLoadFinishes() = 0;
    virtual void WriteBack() = 0; // keeps what only the engine knows, for the save
};

class IShownBackground {
public:
    virtual ~IShownBackground();

    virtual ILogicBackground& LogicBackground() = 0;
    virtual bool IsWall() const = 0;                         // of rock; the others are flat
    virtual const Shoalcore::BackgroundData* FlatData() = 0; // what the tank hangs up; none for walls
    // A wall for the caller to put into the tank. Flat ones only begin to follow their logic object.
    virtual Shoalcore::IBackground3D* Enter(Shoalcore::IAquarium& tank, Shoalcore::LoadTicket ticket) = 0;
    virtual void Leave() = 0; // the tank ends the wall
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
    virtual const Shoalcore::LightData* LightData() = 0; // in the player's colours; none for an unknown kind
    virtual void Enter(Shoalcore::IAquarium& tank) = 0;
    virtual void Leave() = 0;
};

} // namespace kt7
