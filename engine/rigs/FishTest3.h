#pragma once

#include "engine/fish/ragdoll/MoveHistory.h"
#include "engine/rigs/RigParts.h"
#include "platform/physics/Contacts.h"
#include "platform/scene/Component.h"
#include "platform/scene/Ref.h"

#include <vector>

// Only tests and test scenes use these classes so far.
namespace SwimRigs {

// The third experiment with a swimming body: the head swims along a curve, the bones follow its path, and forces pull
// the bodies to the bones.
class FishTest3 : public platform::Component, public platform::ContactListener {
public:
    int boneCount = 6;
    float fishLength = 10, fishHeigth = 1;
    float massKg = 0.06f;
    float moveSpeed = 10;                                 // cm per second
    float swimAngle = 20, swimSpeedMult = 0.25f;          // of the beat: amplitude in degrees, factor of the speed
    platform::Ref<platform::SceneObject> meshSceneObject; // the shape of a body, with a box collider
    // Without a tank, targets are within this radius and up to tankRadius * tankY high.
    float tankRadius = 30, tankY = 0;
    bool lookAtMode = false; // turns on the spot
    float lookAtForce = 400, lookAtKdMult = 0.0001f;
    float rollForce = 100, rollKdMult = 0.001f;
    bool rollUpsideDown = false;
    float matchRotationForce = 5000, matchRotationKdMult = 0.000001f;

    void NewTarget();
    bool controlledByPhysics() const { return controlledByPhysics_; }
    const std::vector<platform::RigidBody*>& rigidbodies() const { return bodies_; }

    void OnCreated() override;
    void OnPhysicsStep() override;
    void OnContactBegin(const platform::Contact&) override { collisionEncountered_ = true; }
    void OnContactStay(const platform::Contact&) override { collisionEncountered_ = true; }

private:
    void Animate();
    void MoveHead(platform::Vector3 place);
    void MoveBodies();
    void Turn(size_t body, platform::Quaternion wanted, float force, float kdMult, float pushToo = 0);
    std::vector<platform::Vector3> BodyPositions() const;

    std::vector<platform::RigidBody*> bodies_;
    std::vector<platform::Vector3> bones_; // the positions to which the bodies are pulled
    Shoalcore::MoveHistory moveHistory_;
    SteeringCurve curve_;
    platform::Vector3 unanimatedHeadOffset_, realTargetVector_;
    float swimTimer_ = 0; // radians
    bool controlledByPhysics_ = false, collisionEncountered_ = false;
};

// Reports contacts of the bodies behind the head to FishTest3.
class FishTest3CollisionForwarder : public platform::Component, public platform::ContactListener {
public:
    platform::Ref<FishTest3> target;
    void OnContactBegin(const platform::Contact& contact) override { target->OnContactBegin(contact); }
    void OnContactStay(const platform::Contact& contact) override { target->OnContactStay(contact); }
};

} // namespace SwimRigs
