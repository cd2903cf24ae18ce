#pragma once

#include "engine/contract/animals/IFoodParticle.h"
#include "platform/scene/Component.h"
#include "platform/scene/Ref.h"

namespace platform {
class Mesh;
class RigidBody;
class SceneObject;
template <class T>
class Fields;
} // namespace platform

namespace Shoalcore {

class FoodPool;

// A flake of food, which sinks and disappears after a while. FoodPool creates all flakes at the start and reuses them.
class FoodParticle : public platform::Component, public virtual IFoodParticle {
public:
    static constexpr float maxFoodLifetimeInSeconds = 15;

    // Returns the mesh of a flake, which shows one of the texture's pictures. The caller must destroy the mesh.
    static platform::Ref<platform::Mesh> MakePicture(int number);
    static FoodParticle& Create(FoodPool& pool, const platform::Ref<platform::Mesh>& picture);

    platform::Vector3 Position() const override;
    FoodType foodType() const override { return foodType_; }
    bool LiesStill() const override;
    void DeactivateFood() override;

    void ActivateFood(platform::Vector3 position, FoodType food, bool onWaterSurface);
    void SetPaused(bool paused);

    void OnPhysicsStep() override;
    static void Describe(platform::Fields<FoodParticle>&) {}

private:
    FoodPool* pool_ = nullptr;
    platform::Ref<platform::RigidBody> body_;
    platform::Ref<platform::SceneObject> gfx_;
    FoodType foodType_ = FoodType::Level0;
    float floatTime_ = 0, lifetime_ = 0; // seconds left; floatTime_ goes on below 0 while the flake sinks
    float downForce_ = 0;                // cm/s²
    platform::Vector3 torque_;
};

} // namespace Shoalcore
