/*
 * Draws the layout of the current tank into a texture, with a camera that is otherwise disabled.
 * RenderSketchOfCurrentAquarium sets the target, lets SetToAutoPosition find the distance at which
 * the tank fits, hides the unwanted things for a single Render call and then copies the pixels to
 * memory. The target must be set before the position, since the distance depends on the camera's
 * aspect ratio.
 */
#include "engine/scene/cameras/SketchyCamera.h"

#include "engine/base/EngineObjects.h"
#include "engine/contract/scene/Single.h"
#include "engine/contract/tank/IAquarium.h"
#include "engine/scene/AquariumManager.h"
#include "engine/scene/cameras/AquariumCamera.h"
#include "engine/scene/cameras/views/OrbitView.h"
#include "engine/scene/effects/FloatingDust.h"
#include "engine/scene/effects/MirrorRenderer.h"
#include "engine/tank/Aquarium.h"
#include "platform/drawing/Camera.h"
#include "platform/scene/SceneObject.h"

#include <cmath>

namespace Shoalcore {

using namespace platform;

namespace {

constexpr float Margin = 6; // cm that the camera stands farther away than necessary

// Hides the tank's creatures, carpets and dust and, unless `outside` is set, also its glass, stand, lamps, water
// surface and room. The destructor undoes that.
class OnlyFurnishing {
public:
    // The former states are read in the initialisers, before the body changes them, so the
    // destructor can bring them back. The manager, the tank and the camera aren't owned and must
    // outlive this object.
    OnlyFurnishing(AquariumManager& manager, IAquarium& tank, Camera& view, bool outside)
        : manager_(manager),
          tank_(tank),
          outside_(tank.GfxIsShown()),
          dustHidden_(manager.Dust().Hidden()),
          creaturesHidden_(AreHidden(tank)) {
        tank.HideCreatures(true, false);
        manager.Dust().SetHidden(true);
        tank.ShowGfx(outside);
        tank.HideScatteredObjects(true);
        manager.Mirrors().SetViewCamera(&view);
    }
    OnlyFurnishing(const OnlyFurnishing&) = delete;
    ~OnlyFurnishing() {
        tank_.HideScatteredObjects(false);
        tank_.ShowGfx(outside_);
        manager_.Dust().SetHidden(dustHidden_);
        tank_.HideCreatures(creaturesHidden_, false);
        manager_.Mirrors().SetViewCamera(manager_.OrbitCamera().myCamera());
    }

private:
    // Only an Aquarium can tell whether its creatures are hidden. Other tanks count as showing
    // them, so the destructor makes theirs visible.
    static bool AreHidden(const IAquarium& tank) {
        const auto* const real = dynamic_cast<const Aquarium*>(&tank);
        return real && real->CreaturesAreHidden();
    }

    AquariumManager& manager_;
    IAquarium& tank_;
    bool outside_, dustHidden_, creaturesHidden_;
};

} // namespace

void SketchyCamera::OnCreated() { Owner().Get<Camera>()->SetEnabled(false); } // it only draws on request

void SketchyCamera::SetToAutoPosition(CameraPositions side) {
    const IAquarium* tank = Single<AquariumManager>()->currentAquarium();
    if (!tank) return;
    Camera& camera = *Owner().Get<Camera>();
    const Box shown = tank->GetDimensionForAutoView(side);
    // From the front or behind, the tank's width lies along x; from the left or right, along z.
    const bool across = side == CameraPositions::Front || side == CameraPositions::Behind;
    const float vertical = std::tan(camera.FieldOfView() / 2 * ToRadians), horizontal = vertical * camera.Aspect();
    const float face = std::abs(across ? shown.Min().z : shown.Min().x);
    const float wide = across ? shown.Extents.x : shown.Extents.z;
    // The distance counts from the origin, so the face's own distance is added to what the wider
    // or taller side needs. With a face at 20, half sizes of 50 and 30 and tangents of 1 and 0.5,
    // that is 20 + Max(50, 60) + 6 = 86.
    const float away = Max(face + Max(wide / horizontal, shown.Extents.y / vertical) + Margin, 0.1f);
    // The front's angle of 180 turns the z axis round, so the camera stands at z = -away and looks
    // at the origin.
    Transform().SetPosition(AngleAxis(OrbitView::AngleOf(side), AxisY) * AxisZ * away);
    Transform().LookAt({});
    camera.SetNear(1);
    camera.SetFar(2000);
}

// Returns null if there is no current tank.
Ref<Texture2D> SketchyCamera::RenderSketchOfCurrentAquarium(int width, int height, bool showOuterGfx) {
    AquariumManager& manager = *Single<AquariumManager>();
    IAquarium* tank = manager.currentAquarium();
    if (!tank) return nullptr;
    Camera& camera = *Owner().Get<Camera>();
    const TemporaryTexture picture({.Width = width, .Height = height, .DepthBits = 24, .Samples = 4});
    camera.SetClear(showOuterGfx ? ClearMode::Sky : ClearMode::Color);
    camera.SetTarget(&*picture);
    SetToAutoPosition(CameraPositions::Front);
    {
        // The block ends right after the rendering, so the tank is complete again before the
        // slower copying of pixels starts.
        const OnlyFurnishing hidden(manager, *tank, camera, showOuterGfx);
        // Must follow the constructor above, which gives the mirrors this camera, and precede
        // Render.
        manager.SetMirrorDirty(true);
        camera.Render();
    }
    camera.SetTarget(nullptr);
    const Ref<Texture2D> sketch = RenderTextureToRAM(*picture, TextureFormat::Argb32);
    sketch->SetWrap(WrapMode::Clamp);
    return sketch;
}

} // namespace Shoalcore
