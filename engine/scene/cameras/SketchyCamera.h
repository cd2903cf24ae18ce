#pragma once

#include "engine/contract/scene/SceneEnums.h"
#include "platform/scene/Component.h"
#include "platform/scene/Ref.h"

namespace platform {
class Texture2D;
template <class T>
class Fields;
} // namespace platform

namespace Shoalcore {

// Takes pictures of a tank's layout: from the front, without creatures, carpets and dust.
class SketchyCamera : public platform::Component {
public:
    // The caller must destroy the picture.
    platform::Ref<platform::Texture2D> RenderSketchOfCurrentAquarium(int width, int height, bool showOuterGfx);
    void SetToAutoPosition(CameraPositions side);

    void OnCreated() override;
    static void Describe(platform::Fields<SketchyCamera>&) {}
};

} // namespace Shoalcore
