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
// closed in by higher things around. Items keep a map of their own, drawn anew after a change. Since plants sway and a
// diver swims on, the next one is always under way, a part of the items in each frame. Each adds the largest creatures.
class ShadowGenerator : public platform::Component {
public:
    static constexpr int MostCreatures = 30; // the soft edge swallows what small ones cast
    static constexpr int PartsOfItems = 8;

    bool showShadows() const { return showShadows_; }
    void SetShowShadows(bool show) { showShadows_ = show; }

    void UpdateShadowData(IAquarium& tank); // makes the maps for another tank
    void SetDirty() { itemsDirty_ = true; }
    // Once a frame, when everything has moved. True: all items were drawn at once, which costs as much as a mirror;
    // unless that can't wait, it is left for another frame when asked.
    bool RenderShadow(IAquarium* tank, bool itemsMayWait = false);
    void ClearShadowData();

    void OnDestroyed() override { ClearShadowData(); }
    static void Describe(platform::Fields<ShadowGenerator>&) {}

private:
    void LookAt(const platform::Box& area);
    void DrawItems(const platform::Box& area, int part, int parts);
    void Show(const platform::Box& area);

    platform::Ref<platform::Camera> camera_;
    platform::Ref<platform::RenderTexture> items_, nextItems_, heightMap_, around_;
    platform::Ref<platform::Material> copy_, mean_;
    platform::Box area_, nextArea_;
    bool showShadows_ = true, itemsDirty_ = true;
    int maxShadowMapSize_ = 4096;
    int nextPart_ = 0;         // of the next map
    float near_ = 1, far_ = 5; // cm around each point that are looked at together: pebbles, or boulders
};

} // namespace Shoalcore
