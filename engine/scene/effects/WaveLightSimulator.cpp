/*
 * Swings a light by one degree about a pitch of 90 degrees while turning it, and wraps both angles
 * to keep them precise.
 */
#include "engine/scene/effects/WaveLightSimulator.h"

#include "platform/scene/SceneObject.h"
#include "platform/scene/World.h"

#include <cmath>

namespace Shoalcore {

using namespace platform;

void WaveLightSimulator::OnFrame() {
    const float seconds = World::Now().Time().FrameSeconds();
    phaseX_ = std::fmod(phaseX_ + seconds * 4.3f, 2 * Pi);
    phaseY_ = std::fmod(phaseY_ + seconds * 100, 360.0f);
    Transform().SetLocalEuler({90 + std::sin(phaseX_), phaseY_, 0});
}

} // namespace Shoalcore
