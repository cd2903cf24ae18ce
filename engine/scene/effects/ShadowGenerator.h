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

// Draws a height map of the tank's contents from straight above. By this map, shaders find what lies in shadow.
// Items have a map of their own. In tanks, each frame copies it and adds the largest creatures.
class ShadowGenerator : public platform::Component {
public:
    static constexpr int MostCreatures = 30; // the shadows of smaller ones would vanish in the soft edge
    static constexpr int PartsOfItems = 8;   // frames over which a new map of the items is drawn

    bool showShadows() const { return showShadows_; }
    void SetShowShadows(bool show) { showShadows_ = show; }

    void UpdateShadowData(IAquarium& tank); // creates the maps for a new tank
    void SetDirty() { itemsDirty_ = true; }
    // Call it once a frame, after everything has moved. Returns true if it has redrawn the whole map of the items,
    // which takes long. With `itemsMayWait`, changed items are left to a later call.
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
    int nextPart_ = 0; // the part of the new map that is drawn next
    bool inStrips_ = false;
    // Radii in cm within which higher things darken a point: `near_` for the dark edge below things on the ground,
    // `far_` for ambient occlusion.
    float near_ = 1, far_ = 5;
};

} // namespace Shoalcore
