#include "engine/scene/effects/DirtParticles.h"

#include "platform/particles/ParticleSystem.h"
#include "platform/scene/SceneObject.h"

namespace Shoalcore {

using namespace platform;

void DirtParticles::Emit(Vector3 position, float size, Color color) {
    ParticleSystem* clouds = Owner().Get<ParticleSystem>();
    if (clouds && Owner().Active()) clouds->Emit({.Position = position, .Size = size, .Tint = color});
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
