#include "platform/drawing/Light.h"

#include "platform/drawing/DrawingState.h"

namespace platform {

void Light::Switched(bool on) { DrawingState::Keep(DrawingState::Now().Lights, *this, on); }

} // namespace platform
