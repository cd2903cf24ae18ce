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

// Says of a place whether the player sees what stands there. None: nobody looks.
using IsSeenAt = std::function<bool(platform::Vector3)>;

// How a filling puts a decoration down.
struct AutoPlacement {
    bool stack = false;         // may rest on others
    bool staysStraight = false; // upright, whatever is below
    bool forDivers = false;     // who must get at it: garbage
    float sinkInDefault = 0;    // cm into what it rests on
    float sinkInGravel = 0;
    platform::Box area;
};

// A decoration is fixed, or falls freely until it has settled.
class IDecoration : public virtual IAquariumItem, public virtual IScatteredHost {
public:
    ~IDecoration() override;

    virtual IConnectorDecoration* gfxDecoration() const = 0; // its twin in the game, or none
    virtual void SetGfxDecoration(IConnectorDecoration* twin) = 0;
    virtual const std::string& identifier() const = 0; // of its kind
    virtual DecoClass DecoClasses() const = 0;
    virtual bool IsPlant() const = 0;
    virtual bool IsBubble() const = 0;
    virtual float size() const = 0; // cm
    virtual void Resize(float size) = 0;

    virtual platform::Vector3 Position() const = 0;
    virtual platform::Quaternion Rotation() const = 0;
    // By the player's hand: within the tank, and pushing nothing through it.
    virtual void SetPosition(platform::Vector3 position) = 0;
    virtual void SetRotation(platform::Quaternion rotation) = 0;
    virtual void AddEulerAngles(platform::Vector3 degrees) = 0; // as the camera sees them
    virtual void DragFinished() = 0;
    virtual void SetValidPositionAndRotation(platform::Vector3 position, platform::Quaternion rotation) = 0; // exactly
    virtual void FixPosition() = 0;
    virtual void UnfixPosition() = 0;
    virtual void FindPlaceAndFixPosition() = 0; // drops it on what lies below
    virtual bool Hangs() const = 0;             // stands fixed, though nothing bears it any more
    // Lets a new one go below the water's surface, over free ground. False: there is none.
    virtual bool LetSink() = 0;
    // Or holds it just above that, if it can be where the player sees it.
    virtual bool WaitAboveGround(const IsSeenAt& isSeen) = 0;
    // False: there was no place.
    virtual bool PlaceForAutoDeco(platform::Scene& physics, const AutoPlacement& how, MyRandom& random) = 0;

    virtual void SetSelected(bool selected) = 0;
    virtual void SetHighlited(float amount) = 0; // 0 to 1
    virtual void SetAsMissionMarker() = 0;       // shows where the mission wants it
    virtual void SetSickness(float sickness) = 0;
    virtual void ApplyMossSettings() = 0; // those of its twin
    virtual void AddAutoScatteredSpheres(const DecoScatteredData& data, MyRandom& random) = 0;

    // Do nothing on others than plants, and bubbles for the last one.
    virtual void PlaceRoots() = 0;
    virtual void FreezeMotion(bool freeze) = 0;
    virtual void PlaceOnTop() = 0; // of what lies below it now
};

} // namespace Shoalcore
