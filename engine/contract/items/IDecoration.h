#pragma once

#include "engine/contract/items/IAquariumItem.h"
#include "engine/contract/items/IScatteredHost.h"
#include "engine/contract/scene/SceneEnums.h"

#include <functional>
#include <string>

namespace platform {
class Scene;
}

namespace Shoalcore {

class IConnectorDecoration;
class MyRandom;

// Returns whether the player can see something at this position. An empty function accepts every place.
using IsSeenAt = std::function<bool(platform::Vector3)>;

// How an automatically furnished tank places a decoration.
struct AutoPlacement {
    bool stack = false;         // may lie on other decorations
    bool staysStraight = false; // upright, even on a slope
    bool forDivers = false;     // garbage: a diver must be able to reach it
    float sinkInDefault = 0;    // cm that it sinks into what it lies on; on nothing but gravel, sinkInGravel applies
    float sinkInGravel = 0;
    platform::Box area;
};
enum class AutoPlaced { StillFalling, Placed, FoundNoPlace };

// A decoration stands fixed, or falls until it has come to rest.
class IDecoration : public virtual IAquariumItem, public virtual IScatteredHost {
public:
    ~IDecoration() override;

    virtual IConnectorDecoration* gfxDecoration() const = 0; // its object in the graphics layer, or null
    virtual void SetGfxDecoration(IConnectorDecoration* twin) = 0;
    virtual const std::string& identifier() const = 0; // name of its kind
    virtual DecoClass DecoClasses() const = 0;
    virtual bool IsPlant() const = 0;
    virtual bool IsBubble() const = 0;
    virtual float size() const = 0; // cm
    virtual void Resize(float size) = 0;

    virtual platform::Vector3 Position() const = 0;
    virtual platform::Quaternion Rotation() const = 0;
    // Moves the decoration towards this position, but not through walls. Most kinds move by at most 10 cm per call.
    virtual void SetPosition(platform::Vector3 position) = 0;
    virtual void SetRotation(platform::Quaternion rotation) = 0;
    // Turns the decoration about the camera's axes. Plants only turn about the vertical axis, air stones never.
    virtual void AddEulerAngles(platform::Vector3 degrees) = 0;
    virtual void DragFinished() = 0;
    // Sets the pose of a loaded decoration, even inside a wall. Air stones only take x and z.
    virtual void SetValidPositionAndRotation(platform::Vector3 position, platform::Quaternion rotation) = 0;
    virtual void FixPosition() = 0;
    virtual void UnfixPosition() = 0;
    virtual void FindPlaceAndFixPosition() = 0; // if it is falling, drops it at once onto what lies below
    virtual bool Hangs() const = 0;             // it stands fixed, but nothing supports it any more
    // Lets a new decoration sink from the water's surface to free ground. Returns false if other decorations leave no
    // ground free; the new one then comes to rest on them or among them.
    virtual bool LetSink() = 0;
    // Like LetSink, but the decoration doesn't fall yet, and plants stand on the ground at once. Chooses a place that
    // the player sees, if possible.
    virtual bool WaitAboveGround(const IsSeenAt& isSeen) = 0;
    // Moves the decoration to a random place on the ground or on other decorations, as `how` says. Call this again
    // while it returns StillFalling.
    virtual AutoPlaced PlaceForAutoDeco(platform::Scene& physics, const AutoPlacement& how, MyRandom& random) = 0;

    virtual void SetSelected(bool selected) = 0;
    virtual void SetHighlited(float amount) = 0; // 0 to 1
    virtual void SetAsMissionMarker() = 0; // turns it into the marker that shows where a mission wants a decoration
    virtual void SetSickness(float sickness) = 0;
    virtual void ApplyMossSettings() = 0; // takes the moss settings from gfxDecoration()
    virtual void AddAutoScatteredSpheres(const DecoScatteredData& data, MyRandom& random) = 0;

    // For plants: PlaceRoots puts the roots of all stems onto the ground, FreezeMotion keeps the stems from moving.
    virtual void PlaceRoots() = 0;
    virtual void FreezeMotion(bool freeze) = 0;
    virtual void PlaceOnTop() = 0; // for air stones: moves the stone onto what lies there now
};

} // namespace Shoalcore
