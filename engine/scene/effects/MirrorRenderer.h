#pragma once

#include "engine/contract/scene/MirrorSettings.h"
#include "platform/scene/Component.h"
#include "platform/scene/Ref.h"

#include <vector>

namespace platform {
class Camera;
class RenderTexture;
class Renderer;
template <class T>
class Fields;
} // namespace platform

namespace Shoalcore {

class IAquarium;

// Draws what flat surfaces mirror. They take turns, one in a frame, the one that has waited longest first: its picture
// stays on the surface while the camera moves. After a change all of them may be asked for at once.
class MirrorRenderer : public platform::Component {
public:
    static constexpr int MostObjects = 28;

    void Add(platform::Renderer& surface, const MirrorSettings& settings);
    void Remove(const platform::Renderer& surface);
    void RemoveAll();

    void SetViewCamera(platform::Camera* camera);
    void SetShowFishes(bool show) { showFishes_ = show; } // some modes hide creatures
    void SetComplexMirrors(bool complex) { complex_ = complex; }
    bool ComplexMirrors() const { return complex_; }
    void SetMirrorTextureSize(int pixels) { textureSize_ = pixels; } // the most on a side

    void SetDirty(bool atOnce, IAquarium* tank);
    void Rehearse(IAquarium* tank);   // within a Rehearsal: all, wherever the player looks
    void EndPictures();               // what was drawn so far isn't shown
    void RenderNext(IAquarium* tank); // once a frame

    void OnCreated() override;
    void OnDestroyed() override { RemoveAll(); }
    static void Describe(platform::Fields<MirrorRenderer>&) {}

private:
    struct Mirror {
        platform::Ref<platform::Renderer> surface;
        MirrorSettings settings;
        platform::Ref<platform::RenderTexture> picture;
        bool wanted = true;
        int waited = 0; // frames
    };

    bool FacesView(const Mirror& mirror, platform::Vector3& normal) const;
    void Render(Mirror& mirror, platform::Vector3 normal, IAquarium* tank);
    static void End(Mirror& mirror);

    std::vector<Mirror> mirrors_;
    platform::Ref<platform::Camera> view_, reflection_;
    int textureSize_ = 2048;
    bool showFishes_ = true, complex_ = true, rendering_ = false;
};

} // namespace Shoalcore
