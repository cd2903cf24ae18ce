#pragma once

namespace platform {
class SceneObject;
}

namespace Shoalcore {

class ICreature;

// An egg that can contain a creature.
class ICreatureEgg {
public:
    virtual ~ICreatureEgg();

    virtual platform::SceneObject& sceneObject() const = 0;
    virtual void SetContent(ICreature& creature) = 0;
    virtual ICreature* Content() const = 0; // null if it is empty
    virtual void PlaceInCurrentTank() = 0;
    virtual void Clear() = 0; // removes the content
    virtual void Pause(bool pause) = 0;
};

} // namespace Shoalcore
