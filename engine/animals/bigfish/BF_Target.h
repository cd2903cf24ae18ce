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

// Something to which big fish swim, such as blood. When IsAlive becomes false, the target deactivates its scene object;
// SetAlive starts it again.
class BF_Target : public platform::Component {
public:
    // Attaches the target to `parent`, so that it moves along.
    void SetTarget(platform::Transform& parent, platform::Vector3 localOffset);

    // Whether a fish whose mouth is at this position should bite.
    virtual bool OpenMouth(platform::Vector3 mouthPosition) const = 0;
    virtual void SetAlive() = 0;
    virtual bool IsAlive() const = 0;
    virtual void Pause(bool paused) = 0;
    virtual void Stop() = 0;
    virtual float SecondsRemaining() const = 0;

    void OnFrame() override;
};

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
    platform::ParticleSystem& bloodParticles() const; // the cloud is alive as long as these particles are

    float openMouthDistSqr_ = 2500;
};

} // namespace BigFishEngine
