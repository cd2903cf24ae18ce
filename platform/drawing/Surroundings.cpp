#include "platform/drawing/Surroundings.h"

#include "platform/drawing/CameraRender.h"
#include "platform/drawing/DrawingState.h"

namespace platform {
namespace {

constexpr int SkyCubeSize = 128;

} // namespace

Surroundings& Surroundings::Now() { return DrawingState::Now().Around; }

void Surroundings::RefreshSky() {
    std::unique_ptr<RenderTexture>& cube = DrawingState::Now().SkyCube;
    if (!cube)
        cube =
            std::make_unique<RenderTexture>(TargetSettings{.Width = SkyCubeSize, .Height = SkyCubeSize, .Cube = true});
    RenderCube(*cube, {}, [](Camera& camera) { camera.SetCullingMask(0); });
}

KeepSurroundings::KeepSurroundings() : surroundings_(Surroundings::Now()), keywords_(DrawingState::Now().Keywords()) {}

KeepSurroundings::~KeepSurroundings() {
    Surroundings::Now() = surroundings_;
    DrawingState::Now().SetKeywords(std::move(keywords_));
}

} // namespace platform
