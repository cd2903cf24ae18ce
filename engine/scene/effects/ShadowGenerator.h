#pragma once

#include "platform/maths/Geometry.h"
#include "platform/scene/Component.h"
#include "platform/scene/Ref.h"

namespace platform {
class Camera;
class Material;
class RenderTexture;
template <class T>
class Fields;
} // namespace platform

namespace Shoalcore {

class IAquarium;

// Draws from straight above how high everything stands. By that map the shaders find what lies in a shadow, and what is
// closed in by higher things around. Items keep a map of their own, drawn anew after a change and now and then, since
// plants sway; each frame adds the largest creatures.
class ShadowGenerator : public platform::Component {
public:
    static constexpr int MostCreatures = 30; // the soft edge swallows what small ones cast
    static constexpr int FramesBetweenItems = 8;

    bool showShadows() const { return showShadows_; }
    void SetShowShadows(bool show) { showShadows_ = show; }

    void UpdateShadowData(IAquarium& tank); // makes the maps for another tank
    void SetDirty() { itemsDirty_ = true; }
    // Once a frame, when everything has moved. True: the items' map was drawn anew, too, which costs as much as a
    // mirror; unless that can't wait, it is left for another frame when asked.
    bool RenderShadow(IAquarium* tank, bool itemsMayWait = false);
    void ClearShadowData();

    void OnDestroyed() override { ClearShadowData(); }
    static void Describe(platform::Fields<ShadowGenerator>&) {}

private:
    void Place(const platform::Box& area);
    void DrawItems();
    void DrawAround(const platform::Box& area, bool habitat);

    platform::Ref<platform::Camera> camera_;
    platform::Ref<platform::RenderTexture> items_, heightMap_, around_;
    platform::Ref<platform::Material> copy_, mean_;
    platform::Box area_;
    bool showShadows_ = true, itemsDirty_ = true, itemsAreElsewhere_ = true; // elsewhere: drawn for another area
    int maxShadowMapSize_ = 4096;
    int sinceItems_ = 0;
};

} // namespace Shoalcore
