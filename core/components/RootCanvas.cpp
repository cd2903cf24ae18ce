#include "core/components/RootCanvas.h"

#include "platform/ui/Canvas.h"

namespace kt7 {

RootCanvas::~RootCanvas() = default;

platform::Canvas* RootCanvas::Canvas() {
    if (!canvas_) canvas_ = Owner().Get<platform::Canvas>();
    return canvas_.Get();
}

} // namespace kt7
