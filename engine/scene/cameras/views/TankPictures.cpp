#include "engine/scene/cameras/views/TankPictures.h"

#include "engine/base/EngineObjects.h"
#include "engine/base/FishGeneratorConfig.h"
#include "engine/base/ShcManager.h"
#include "engine/contract/animals/ICreature.h"
#include "engine/contract/scene/Single.h"
#include "engine/contract/tank/IAquarium.h"
#include "engine/contract/tank/IAquariumGlass.h"
#include "engine/contract/tank/IWaterSurface.h"
#include "engine/scene/AquariumManager.h"
#include "engine/scene/cameras/AquariumCamera.h"
#include "engine/scene/cameras/views/OrbitView.h"
#include "engine/scene/cameras/views/SideView.h"
#include "engine/scene/cameras/views/TankEye.h"
#include "engine/scene/effects/CameraPicture.h"
#include "engine/scene/room/Room.h"
#include "engine/scene/room/RoomSlot.h"
#include "platform/drawing/Camera.h"
#include "platform/drawing/Draw.h"
#include "platform/drawing/Rehearsal.h"
#include "platform/scene/SceneObject.h"

#include <optional>

namespace Shoalcore {

using namespace platform;

namespace {

constexpr Color thumbnailBackground{0.5f, 0.53f, 0.55f, 1};

template <class F>
class AtEnd {
public:
    explicit AtEnd(F run) : run_(std::move(run)) {}
    AtEnd(const AtEnd&) = delete;
    ~AtEnd() { run_(); }

private:
    F run_;
};

} // namespace

Ref<Texture2D> TankPictures::Thumbnail(IAquarium& aquarium) {
    AquariumManager& manager = TankEye::Manager();
    Camera& eye = *eye_.camera;
    const bool round = aquarium.Kind() == AquariumKind::Round;
    camera_.SetLookAtTransform(nullptr);

    const AquariumCamera::CameraMode mode = camera_.cameraMode();
    const SideView::State fromSide = side_.Now();
    const OrbitView::Places around = orbit_.Position();
    const float raised = eye_.raised;
    const ClearMode clear = eye.Clear();
    const Color background = eye.Background();
    const bool outside = manager.Options().Values().ShowOuterAquarium;
    CameraPicture* picture = eye_.Picture();
    const CameraPictureSettings settings = picture ? picture->Settings() : CameraPictureSettings();
    const bool mixes = picture && picture->MixesTransparent();
    Room* room = manager.Room().TheRoom();
    const bool roomShown = room && room->IsVisible();
    const AtEnd restore([&] {
        eye.SetClear(clear);
        eye.SetBackground(background);
        eye.SetTarget(nullptr);
        manager.Options().Set(&DisplayValues::ShowOuterAquarium, outside);
        camera_.SetCameraMode(mode);
        eye_.raised = raised;
        side_.Restore(fromSide);
        orbit_.SetPosition(around);
        if (camera_.NostalgicMode())
            side_.Update();
        else
            orbit_.Apply();
        eye_.RefreshClippingPlanes();
        if (roomShown) room->Show(true);
        if (picture) {
            picture->SetMixesTransparent(mixes);
            picture->SetSettings(settings);
        }
    });

    const int size = Single<ShcManager>()->fishGeneratorConfig().thumbGeneratorConfig.thumbSize;
    const TemporaryTexture square({.Width = size, .Height = size, .DepthBits = 24, .Samples = 4});
    eye.SetTarget(&*square);
    camera_.SetCameraMode(round ? AquariumCamera::CameraMode::Aquarium2DRound : AquariumCamera::CameraMode::Aquarium2D);
    side_.Init(); // for a square picture
    side_.RefreshBorders();
    const SideView::State& view = side_.Now();
    manager.Options().Set(&DisplayValues::ShowOuterAquarium, true);
    // Through panes without a background, the thumbnail shows a plain colour behind round tanks, and the same sky as
    // the player's view behind others.
    eye.SetClear(round ? ClearMode::Color : ClearMode::Sky);
    eye.SetBackground(thumbnailBackground);
    if (picture) { // only effects that need no depth, as the target is multisampled
        picture->SetMixesTransparent(false);
        picture->SetSettings({.Bloom = true});
    }
    const float height = round ? Min(view.lowest.y + 2, view.highest.y) : 0;
    eye_.Transform().SetPose({0, height, view.farZ}, {});
    if (roomShown) room->Show(false);
    if (aquarium.glass()) aquarium.glass()->Update();
    if (aquarium.waterSurface()) aquarium.waterSurface()->IsViewedFromAbove(height);
    manager.SetMirrorDirty(true);
    eye.Render();
    if (Rehearsal::Now()) return {};

    const Ref<Texture2D> result = RenderTextureToRAM(*square, TextureFormat::Rgb24);
    result->SetWrap(WrapMode::Clamp);
    return result;
}

Ref<RenderTexture> TankPictures::Screenshot(Camera& camera, bool highQuality) {
    AquariumManager& manager = TankEye::Manager();
    const IAquarium* tank = TankEye::Tank();
    std::optional<DisplayOptions::ScreenshotSet> best;
    if (highQuality && !(tank && tank->Kind() == AquariumKind::Round)) best.emplace(manager.Options());
    if (tank)
        for (ICreature* creature : tank->creatures()) creature->PrepareForScreenshot();
    const Ref<RenderTexture> shot = New<RenderTexture>(camera.PixelWidth(), camera.PixelHeight(), 24);
    const Ref<RenderTexture> target = camera.Target();
    CameraPicture* picture = camera.Owner().Get<CameraPicture>();
    const CameraPictureSettings settings = picture ? picture->Settings() : CameraPictureSettings();
    const AtEnd restore([&] {
        camera.SetTarget(target);
        if (picture) picture->SetSettings(settings);
    });
    camera.SetTarget(shot);
    if (picture) { // in full resolution
        CameraPictureSettings whole = settings;
        whole.ScaleDown = false;
        picture->SetSettings(whole);
    }
    camera.Render();
    return shot;
}

} // namespace Shoalcore
