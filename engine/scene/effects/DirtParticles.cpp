#include "engine/scene/effects/DirtParticles.h"

#include "platform/particles/ParticleSystem.h"
#include "platform/scene/SceneObject.h"

namespace Shoalcore {

using namespace platform;

// The dustier the gravel, the slower its clouds rise and the longer they last.
void DirtParticles::Emit(Vector3 position, float size, Color color, float dustiness) {
    ParticleSystem* clouds = Owner().Get<ParticleSystem>();
    if (!clouds || !Owner().Active()) return;
    clouds->SetLifetime({0.5f + 0.3f * dustiness, 1.2f + 0.4f * dustiness});
    clouds->SetSpeed({0.8f - 0.2f * dustiness, 1.2f - 0.3f * dustiness});
    clouds->Emit({.Position = position, .Size = size, .Tint = color});
}

void DirtParticles::Hide(bool hide) { Owner().SetActive(!hide); }

void DirtParticles::Pause(bool pause) {
    ParticleSystem* clouds = Owner().Get<ParticleSystem>();
    if (!clouds) return;
    if (pause)
        clouds->Pause();
    else
        clouds->Play();
}

} // namespace Shoalcore
