#pragma once

namespace platform {
class SceneObject;
}

namespace Shoalcore {

class ICreature;

// An egg that lies in a tank and holds a creature. Eggs are lent out by the connector.
class ICreatureEgg {
public:
    virtual ~ICreatureEgg();

    virtual platform::SceneObject& sceneObject() const = 0;
    virtual void SetContent(ICreature& creature) = 0;
    virtual ICreature* Content() const = 0; // none: it is empty
    virtual void PlaceInCurrentTank() = 0;
    virtual void Clear() = 0; // it holds nothing any more
    virtual void Pause(bool pause) = 0;
};

} // namespace Shoalcore
