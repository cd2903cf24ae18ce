#pragma once

#include "engine/rigs/RigParts.h"
#include "platform/scene/Component.h"
#include "platform/scene/Ref.h"

#include <vector>

// Nothing uses RagdollTest, BoxTest and TestCamera so far. Only tests and test scenes use the other classes.
namespace SwimRigs {

// A chain of jointed bodies that doesn't move by itself.
class FishRagdoll : public platform::Component {
public:
    struct Segment {
        platform::RigidBody* rigidbody = nullptr;
        platform::Joint* joint = nullptr; // to the one before
    };
    // Creates the bodies. `neckPosition` and `tailStartPosition` are z coordinates, `weight` is that of the whole
    // chain.
    void Init(float neckPosition, float tailStartPosition, float weight, int boneCount);

    platform::RigidBody& headRigidbody() const { return *head_; }
    const std::vector<Segment>& segments() const { return segments_; }

private:
    platform::RigidBody* head_ = nullptr;
    std::vector<Segment> segments_;
};

class RagdollTest : public platform::Component {
public:
    int amount = 1, segments = 5;
    float neck = 1, tail = 4, weight = 5;

    void OnCreated() override;
};

// Applies a smoothly changing torque to a body.
class RagDollMuscle {
public:
    explicit RagDollMuscle(platform::RigidBody& rigidbody);
    void AddSwimTorque(float swimTorque);

private:
    platform::RigidBody& rigidbody_;
    float lastSwimTorque_ = 0;
};

// The head of a spine without physics. It swims on and turns to a new random direction every second. The SpineSegments
// follow it.
class SpineMover : public platform::Component {
public:
    void OnPhysicsStep() override;

private:
    platform::Vector3 targetVector_;
    float nextTargetInSeconds_ = 0;
};

class SpineSegment : public platform::Component {
public:
    platform::Ref<platform::Transform> parentTransform;

    void OnStart() override;
    void OnPhysicsStep() override;

private:
    platform::Vector3 baseVector_, oldAngularDelta_; // `oldAngularDelta_` in degrees
};

// Logs all colliders in a box that is as large as its object's scale.
class BoxTest : public platform::Component {
public:
    uint32_t layerMask = ~0u;

    void OnPhysicsStep() override;
};

class TestCamera : public platform::Component {
public:
    float renderScale = 0.5f; // below 1: lowers the resolution, always by the same factor

    void OnFrame() override;

private:
    float oldScale_ = 1;
};

} // namespace SwimRigs
