#pragma once

#include "engine/contract/scene/MirrorSettings.h"
#include "platform/maths/Matrix4.h"
#include "platform/scene/Component.h"
#include "platform/scene/Ref.h"

#include <optional>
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

// Draws the reflections of flat surfaces, usually at most one in a frame: the one that has waited longest.
class MirrorRenderer : public platform::Component {
public:
    static constexpr int MostObjects = 28; // creatures and items in a reflection, the largest ones

    void Add(platform::Renderer& surface, const MirrorSettings& settings);
    void Remove(const platform::Renderer& surface);
    void RemoveAll();

    void SetViewCamera(platform::Camera* camera);
    void SetShowFishes(bool show) { showFishes_ = show; }
    void SetComplexMirrors(bool complex) { complex_ = complex; }
    bool ComplexMirrors() const { return complex_; }
    void SetMirrorTextureSize(int pixels) { textureSize_ = pixels; } // largest width and height of a reflection

    void SetDirty(bool atOnce, IAquarium* tank); // all images are outdated; `atOnce` redraws the visible ones now
    // Draws all mirrors that face the view camera, even those that no camera saw in the last frame.
    void RenderFacing(IAquarium* tank);
    void Rehearse(IAquarium* tank);   // within a platform::Rehearsal: draws all, visible or not
    void EndPictures();               // removes the images of all mirrors
    void RenderNext(IAquarium* tank); // to be called once a frame
    // Draws the mirrors of a tank whose pictures are wrong, or lack much of what the view shows now, for example after
    // it has zoomed out. These new pictures are simpler, so that they take little time.
    void RenderLacking(IAquarium* tank);
    void SetWrong(); // all images show something else than the tank, for example no plants

    void OnCreated() override;
    void OnDestroyed() override { RemoveAll(); }
    static void Describe(platform::Fields<MirrorRenderer>&) {}

private:
    struct Mirror {
        platform::Ref<platform::Renderer> surface;
        MirrorSettings settings;
        platform::Ref<platform::RenderTexture> picture;
        // From the world to the view for which the picture was drawn; none: the picture is missing or wrong.
        std::optional<platform::Matrix4> view;
        bool wanted = true;
        int waited = 0; // frames since it was drawn
    };

    bool FacesView(const Mirror& mirror, platform::Vector3& normal) const;
    // Returns whether more than a quarter of what the view camera sees of the mirror is missing in its picture.
    bool LacksPart(const Mirror& mirror) const;
    // Returns the part of the view in which the mirror appears, in fractions of it. Shaders look up only this part of
    // its picture.
    platform::Rect PartOf(const Mirror& mirror) const;
    // `atOnce` draws a simpler picture, which the usual one replaces when it is the mirror's turn.
    void Render(Mirror& mirror, platform::Vector3 normal, IAquarium* tank, bool atOnce = false);
    static void End(Mirror& mirror);

    std::vector<Mirror> mirrors_;
    platform::Ref<platform::Camera> view_, reflection_;
    int textureSize_ = 2048;
    bool showFishes_ = true, complex_ = true, rendering_ = false;
};

} // namespace Shoalcore
