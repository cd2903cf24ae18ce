#pragma once

#include "engine/contract/tank/IAquarium.h"

#include <functional>
#include <string>

namespace platform {
class RenderTexture;
class RigidBody;
} // namespace platform

namespace Shoalcore {

// A crab, jellyfish, newt or turtle as its own engine has made it. A tank holds it by an adapter. Lengths in cm.
class IAnimal {
public:
    virtual ~IAnimal();

    virtual std::string SpeciesName() const = 0;
    virtual platform::SceneObject& sceneObject() const = 0;
    virtual platform::Transform& myTransform() const = 0; // of its middle; turns with it
    virtual platform::RigidBody* myRigidbody() const = 0; // or none
    virtual platform::Vector3 centerPosition() const = 0;
    virtual platform::Renderer& renderer() const = 0; // its skin, with a material of its own

    virtual float sizeInCm() const = 0;
    virtual float relativeSize() const = 0; // 0 to 1
    // Jellyfish look their age, 0 to 1.
    virtual void SetRelativeSize(float size, float age) = 0;

    virtual void SetPose(platform::Vector3 position, platform::Quaternion rotation) = 0; // puts its centre there
    virtual PoseInTank FindRestingPlace(const IAquarium& tank) const = 0;
    virtual void Pause(bool pause) = 0;
    virtual void MakeUnresponsive(bool unresponsive) = 0; // stands still and touches nothing
    virtual void ResetBrain() = 0;
    virtual void Knock() = 0;
    virtual void SetSickness(float sickness) = 0; // how it moves; its looks are the adapter's

    // In place of its own picture, until that is shown again. The animal's from then on.
    virtual void SetCustomizedColorTexture(platform::Ref<platform::RenderTexture> texture) = 0;
    virtual void ResetColorCustomization() = 0;

    // Told where it stirs up the ground, and how strongly, 0 to 1.
    std::function<void(platform::Vector3, float)> dirtHandler;
};

} // namespace Shoalcore
