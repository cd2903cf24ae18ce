#pragma once

#include "platform/maths/Color.h"
#include "platform/maths/Quaternion.h"
#include "platform/scene/Ref.h"

namespace platform {
class Camera;
class Light;
class RenderTexture;
class World;
} // namespace platform

namespace Shoalcore {

// A picture of everything on one layer. Lengths in scene units.
struct StudioPicture {
    platform::RenderTexture& Target;
    int Layer = 0;
    platform::Vector2 Center{};
    float Size = 10; // edge length of the square that is seen
    float Distance = 10, Near = 0.1f, Far = 20;
    platform::Color Background{0.376f, 0.467f, 0.478f, 0};
    platform::Color Ambient{0.4f, 0.55f, 0.55f, 1};
    platform::Quaternion Around{}; // turns camera and light about the origin
};

// Draws the objects of a single layer, without shadows, reflections and the tint of water.
class ThumbnailStudio {
public:
    static ThumbnailStudio& Get();
    explicit ThumbnailStudio(platform::World&) {}

    void Render(const StudioPicture& picture);

private:
    void Prepare();

    platform::Ref<platform::Camera> camera_;
    platform::Ref<platform::Light> light_;
};

} // namespace Shoalcore
