#pragma once

#include "platform/maths/Vector.h"
#include "platform/scene/Component.h"
#include "platform/scene/Ref.h"

namespace platform {
class ParticleSystem;
template <class T>
class Fields;
} // namespace platform

namespace BigFishEngine {

// Something that big fish swim to. It switches itself off when its life is over, and may be used again.
class BF_Target : public platform::Component {
public:
    // Hangs it there, to move along.
    void SetTarget(platform::Transform& parent, platform::Vector3 localOffset);

    virtual bool OpenMouth(platform::Vector3 mouthPosition) const = 0; // whether a mouth there should bite
    virtual void SetAlive() = 0;
    virtual bool IsAlive() const = 0;
    virtual void Pause(bool paused) = 0;
    virtual void Stop() = 0;
    virtual float SecondsRemaining() const = 0;

    void OnFrame() override;
};

// A cloud of bait in the water.
class BF_BloodTarget : public BF_Target {
public:
    bool OpenMouth(platform::Vector3 mouthPosition) const override;
    void SetAlive() override;
    bool IsAlive() const override;
    void Pause(bool paused) override;
    void Stop() override;
    float SecondsRemaining() const override;

    static void Describe(platform::Fields<BF_BloodTarget>& f);

private:
    platform::ParticleSystem& bloodParticles() const; // as long as they are born, the cloud lives

    float openMouthDistSqr_ = 2500;
};

} // namespace BigFishEngine
