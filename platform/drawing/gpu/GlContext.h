#pragma once

#include "platform/drawing/Device.h"

#include <memory>

namespace platform {

// A current context of OpenGL ES 3.2 or, if the driver offers only that, 3.1, with a window or without any surface.
class GlContext {
public:
    static std::unique_ptr<GlContext> Make(const DeviceSettings& settings); // throws when there is no such device
    virtual ~GlContext() = default;

    virtual SDL_Window* Window() const { return nullptr; }
    virtual Vector2Int Size() const { return {}; } // pixels of the window
    virtual void Present() = 0;
    virtual void SetSyncCount(int) {}
};

} // namespace platform
