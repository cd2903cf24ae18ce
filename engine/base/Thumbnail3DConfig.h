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

// Nothing uses it so far.
// A picture of an object that can be turned. It is drawn when something changes; with algae, which sway, in every
// frame.
class Thumbnail3DConfig : public platform::Component {
public:
    // Without a target it makes its own, of 1024 pixels. The content is switched off between its pictures.
    static Thumbnail3DConfig& AddThumbnailConfig(platform::SceneObject& content, platform::Quaternion rotation,
                                                 ICreature* creature = nullptr,
                                                 platform::Ref<platform::RenderTexture> target = nullptr,
                                                 bool assumeCenterPosition = true);

    void Refresh();
    void RotateView(platform::Vector3 degrees);
    void End(); // and its content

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
