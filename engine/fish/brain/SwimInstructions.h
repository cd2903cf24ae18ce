#pragma once

#include "engine/fish/brain/TargetInstruction.h"
#include "platform/scene/Ref.h"

#include <array>

namespace platform {
class Collider;
}

// Plans of fish. Lengths in cm, times in seconds.
namespace Shoalcore {

class IConnectorAquarium;

// Swims on without a target. It is at the bottom of each stack and never ends.
class WanderTargetInstruction : public TargetInstruction {
public:
    explicit WanderTargetInstruction(N_FishBrain& brain);
    void Update(float deltaTime) override;
};

class SchoolTargetInstruction : public TargetInstruction {
public:
    SchoolTargetInstruction(N_FishBrain& brain, float validForSeconds);
    void Update(float deltaTime) override;

private:
    std::array<platform::Ref<N_Fish>, 10> targetFishes_;
    float nextFishUpdateInSec_ = 0;
    float alignmentShare_;
};

class AvoidTargetInstruction : public TargetInstruction {
public:
    AvoidTargetInstruction(N_FishBrain& brain, platform::Vector3 avoidVector);
    void Update(float deltaTime) override;
};

// Swims backwards, out of a place where the fish is stuck.
class StuckBreakoutTargetInstruction : public TargetInstruction {
public:
    StuckBreakoutTargetInstruction(N_FishBrain& brain, platform::Vector3 pushVector, float lengthsPerSecond = 1);
    void Update(float deltaTime) override;
    void OnRemove() override;

private:
    platform::Vector3 startPosition_;
};

// Swims to where there is room.
class WayOutTargetInstruction : public TargetInstruction {
public:
    WayOutTargetInstruction(N_FishBrain& brain, platform::Vector3 way, float lengthsPerSecond);
    void Update(float deltaTime) override;
    void OnRemove() override;

private:
    platform::Vector3 startPosition_;
};

class PanicTargetInstruction : public TargetInstruction {
public:
    explicit PanicTargetInstruction(N_FishBrain& brain);
    void Update(float deltaTime) override;
    void OnRemove() override;
};

class AnemoneArrivalTarget : public TargetInstruction {
public:
    AnemoneArrivalTarget(N_FishBrain& brain, platform::Vector3 targetPosition);
    void Update(float deltaTime) override;

private:
    platform::Vector3 targetPosition_;
};

// Hovers at a place and looks around.
class StayTargetInstruction : public TargetInstruction {
public:
    StayTargetInstruction(N_FishBrain& brain, platform::Vector3 targetPosition, float validForSeconds,
                          TargetInstructionType type = TargetInstructionType::Stay);
    void Update(float deltaTime) override;

private:
    platform::Vector3 targetPosition_;
};

class AnemoneStayTargetInstruction : public StayTargetInstruction {
public:
    AnemoneStayTargetInstruction(N_FishBrain& brain, platform::Vector3 targetPosition, float validForSeconds)
        : StayTargetInstruction(brain, targetPosition, validForSeconds, TargetInstructionType::Anemone) {}
};

// Swims to a surface and holds on to it with the mouth.
class SuckTargetInstruction : public TargetInstruction {
public:
    SuckTargetInstruction(N_FishBrain& brain, platform::Vector3 position, platform::Vector3 normal);
    void Update(float deltaTime) override;
    void OnRemove() override;

private:
    bool SurfaceIsThere() const;

    platform::Vector3 position_, normal_;
    float heldFor_ = 0, turnedAwayFor_ = 0; // seconds
};

class AttackTargetInstruction : public TargetInstruction {
public:
    AttackTargetInstruction(N_FishBrain& brain, N_Fish& victim);
    void Update(float deltaTime) override;
    void OnRemove() override;

private:
    void Swallow(float distance);
    void Release(); // lets go of a victim that isn't swallowed yet

    platform::Ref<N_Fish> victim_;
    IConnectorAquarium* connectorAqua_ = nullptr;
    float mouthOpenDist_, eatDistance_, suckDistance_;
    bool reached_ = false, victimCanBeEaten_ = false, swallows_ = false;
};

class EscapeTargetInstruction : public TargetInstruction {
public:
    EscapeTargetInstruction(N_FishBrain& brain, N_Fish& attacker);
    void Update(float deltaTime) override;
    void OnRemove() override;

private:
    platform::Ref<N_Fish> attacker_;
    float nextDirChangeInSec_ = 0;
};

// Nibbling takes several plans, from Start to End. Between these, Arrival is a bite, and Push lets the fish back off.
class NibbleStartTarget : public TargetInstruction {
public:
    NibbleStartTarget(N_FishBrain& brain, platform::Collider* collider);
    void Update(float deltaTime) override;

private:
    platform::Ref<platform::Collider> collider_;
};

class NibbleArrivalTarget : public TargetInstruction {
public:
    NibbleArrivalTarget(N_FishBrain& brain, platform::Collider* collider, platform::Vector3 targetPosition,
                        platform::Vector3 nibbleNormal);
    void Update(float deltaTime) override;

private:
    platform::Ref<platform::Collider> collider_;
    platform::Vector3 targetPosition_, nibbleNormal_;
};

class NibblePushTarget : public TargetInstruction {
public:
    NibblePushTarget(N_FishBrain& brain, platform::Vector3 pushVector);
    void Update(float deltaTime) override;

private:
    std::optional<platform::Vector3> startPosition_; // where the fish was when this plan began
};

class NibbleEndTarget : public TargetInstruction {
public:
    NibbleEndTarget(N_FishBrain& brain, platform::Collider* collider);
    void Update(float deltaTime) override;
    void OnRemove() override;

private:
    platform::Ref<platform::Collider> collider_;
};

class FoodTargetInstruction : public TargetInstruction {
public:
    explicit FoodTargetInstruction(N_FishBrain& brain);
    void Update(float deltaTime) override;
    void OnRemove() override;

private:
    float initialSpeed_;
};

// Is on top of the stack while a mini game steers the fish, with N_FishBrain::SetNewPlayerControlledTargetVector.
class PlayerControlledTargetInstruction : public TargetInstruction {
public:
    explicit PlayerControlledTargetInstruction(N_FishBrain& brain);
    void Update(float) override {}
};

} // namespace Shoalcore
