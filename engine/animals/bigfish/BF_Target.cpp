#include "engine/animals/bigfish/BF_Target.h"

#include "platform/content/Fields.h"
#include "platform/particles/ParticleSystem.h"
#include "platform/scene/SceneObject.h"

namespace BigFishEngine {

using namespace platform;

void BF_Target::SetTarget(platform::Transform& parent, Vector3 localOffset) {
    Transform().SetParent(&parent);
    Transform().SetLocalPosition(localOffset);
    Transform().SetLocalRotation({});
    Transform().SetLocalScale(One);
}

void BF_Target::OnFrame() {
    if (!IsAlive()) Owner().SetActive(false);
}

void BF_BloodTarget::Describe(Fields<BF_BloodTarget>& f) {
    f("openMouthDistSqr", &BF_BloodTarget::openMouthDistSqr_).AtLeast(0);
}

ParticleSystem& BF_BloodTarget::bloodParticles() const { return *Owner().GetInChildren<ParticleSystem>(); }

bool BF_BloodTarget::OpenMouth(Vector3 mouthPosition) const {
    return SqrDistance(Transform().Position(), mouthPosition) <= openMouthDistSqr_;
}

void BF_BloodTarget::SetAlive() {
    Owner().SetActive(true);
    bloodParticles().Play();
}

bool BF_BloodTarget::IsAlive() const { return Owner().Active() && bloodParticles().IsAlive(); }

void BF_BloodTarget::Pause(bool paused) {
    if (paused)
        bloodParticles().Pause();
    else
        bloodParticles().Play();
}

void BF_BloodTarget::Stop() {
    bloodParticles().Stop();
    bloodParticles().Clear();
    Owner().SetActive(false);
}

float BF_BloodTarget::SecondsRemaining() const {
    return IsAlive() ? bloodParticles().Duration() - bloodParticles().Time() : 0;
}

} // namespace BigFishEngine
