#pragma once

#include "engine/contract/tank/IAquarium.h"

#include <functional>
#include <string>

namespace platform {
class RenderTexture;
class RigidBody;
} // namespace platform

namespace Shoalcore {

// A crab, jellyfish, newt or turtle. The class ShcAnimal adapts it to ICreature. Lengths in cm.
class IAnimal {
public:
    virtual ~IAnimal();

    virtual std::string SpeciesName() const = 0;
    virtual platform::SceneObject& sceneObject() const = 0;
    virtual platform::Transform& myTransform() const = 0; // near the animal's centre
    virtual platform::RigidBody* myRigidbody() const = 0; // null for jellyfish
    virtual platform::Vector3 centerPosition() const = 0;
    virtual platform::Renderer& renderer() const = 0; // draws the skin, with a material that no other animal uses

    virtual float sizeInCm() const = 0;
    virtual float relativeSize() const = 0; // 0 (just hatched) to 1 (adult)
    // `size` is a share of an adult's, 0 to 1. `age`, also from 0 to 1, changes the look of jellyfish.
    virtual void SetRelativeSize(float size, float age) = 0;

    // Places the animal with its centre at `position`.
    virtual void SetPose(platform::Vector3 position, platform::Quaternion rotation) = 0;
    virtual PoseInTank FindRestingPlace(const IAquarium& tank) const = 0;
    virtual void Pause(bool pause) = 0;
    virtual void MakeUnresponsive(bool unresponsive) = 0; // true: it neither moves nor collides
    virtual void ResetBrain() = 0;
    virtual void Knock() = 0;
    virtual void SetSickness(float sickness) = 0; // changes how all but crabs move; the caller changes the look

    // Replaces the texture of its skin until ResetColorCustomization is called. The animal owns `texture` from then on.
    virtual void SetCustomizedColorTexture(platform::Ref<platform::RenderTexture> texture) = 0;
    virtual void ResetColorCustomization() = 0;

    // Crabs call it when they stir up the ground, with the place and the strength (0 to 1).
    std::function<void(platform::Vector3, float)> dirtHandler;
};

} // namespace Shoalcore
