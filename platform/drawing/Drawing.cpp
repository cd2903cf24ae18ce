#include "platform/drawing/Drawing.h"

#include "platform/drawing/DrawingState.h"
#include "platform/scene/World.h"

namespace platform {

void AddDrawing(World& world) {
    world.AddStep(FrameStep::Draw, [&world] { world.Service<DrawingState>().DrawFrame(); });
}

} // namespace platform
