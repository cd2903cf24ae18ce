#include "engine/scene/effects/GodraySystem.h"

#include "platform/content/Fields.h"
#include "platform/drawing/Camera.h"
#include "platform/particles/ParticleSystem.h"
#include "platform/scene/SceneObject.h"

#include <cmath>

namespace Shoalcore {

using namespace platform;

namespace {

constexpr float StripDepth = 150, Ahead = 50; // cm
constexpr float StripWidth = 1.5f;            // times the width of the view

} // namespace

void GodraySystem::Describe(Fields<GodraySystem>& f) {
    f("raysUntilDepth", &GodraySystem::raysUntilDepth).AtLeast(1);
    f("areaMult", &GodraySystem::areaMult).AtLeast(0);
}

void GodraySystem::SetViewingCamera(Camera* camera) { camera_ = camera; }

void GodraySystem::OnFrame() {
    ParticleSystem* const shafts = Owner().Get<ParticleSystem>();
    if (!shafts || !habitat_ || !camera_) return;
    const float level = habitat_->waterLevel();
    const auto onSurface = [&](Vector2 corner) {
        const Ray ray = camera_->ViewportRay(corner);
        if (std::fabs(ray.Direction.y) < 1e-6f) return Vector3();
        return ray.Origin + ray.Direction * ((level - ray.Origin.y) / ray.Direction.y);
    };
    const Vector3 left = onSurface({0, 1}), right = onSurface({1, 1}), middle = (left + right) * 0.5f;
    const Vector3 eye = camera_->Transform().Position(), forward = camera_->Transform().Forward();
    const float width = StripWidth * Distance(left, right);
    const float away = Clamp01(Distance(eye, middle) / habitat_->viewRange());
    const float deep = Clamp01((level - eye.y) / raysUntilDepth);

    // Rotated so that the particles fly downwards.
    Transform().SetPose(Vector3(middle.x + Ahead * forward.x, level + 1, middle.z + Ahead * forward.z),
                        FromEuler(90, camera_->Transform().Rotation().Euler().y, 0));
    EmitterShape strip = shafts->Emitter();
    strip.Kind = EmitShape::Box;
    strip.Scale = {width, StripDepth, 1};
    shafts->SetEmitter(strip);
    shafts->SetRate((2 - 2 * away) * (2 - 2 * deep) * StripDepth * width * areaMult);
}

} // namespace Shoalcore
