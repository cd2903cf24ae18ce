#pragma once

#include "engine/contract/animals/ICreature.h"
#include "platform/drawing/Texture.h"
#include "platform/scene/Component.h"

#include <optional>

namespace platform {
template <class T>
class Fields;
}

namespace Shoalcore {

// Draws an object into a texture, for a view that can be rotated. Only a test uses Thumbnail3DConfig so far.
class Thumbnail3DConfig : public platform::Component {
public:
    // Draws `content` into `target` or, if that is null, into a new texture of 1024 × 1024 pixels.
    static Thumbnail3DConfig& AddThumbnailConfig(platform::SceneObject& content, platform::Quaternion rotation,
                                                 ICreature* creature = nullptr,
                                                 platform::Ref<platform::RenderTexture> target = nullptr,
                                                 bool assumeCenterPosition = true);

    void Refresh();
    void RotateView(platform::Vector3 degrees);
    void End(); // destroys the content, too

    float cameraSize() const { return cameraSize_; } // half the height that is seen

    void OnFrame() override;
    static void Describe(platform::Fields<Thumbnail3DConfig>&) {}

private:
    void Measure(bool assumeCenterPosition);
    void Draw();

    ICreature* creature_ = nullptr;
    platform::Quaternion rotation_;
    platform::Ref<platform::RenderTexture> target_;
    std::optional<platform::TemporaryTexture> own_;
    platform::Vector3 center_;
    float cameraSize_ = 1;
    bool alwaysNew_ = false;
};

} // namespace Shoalcore
