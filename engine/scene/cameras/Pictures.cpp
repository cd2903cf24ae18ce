/*
 * Draws the tank into textures instead of onto the screen: square thumbnails with a fixed view and
 * background, and screenshots in the camera's own pixel size. Both kinds borrow a camera, so its
 * target and picture settings, and for thumbnails also the mode, position and display options, are
 * saved first and put back by an AtEnd object when the method ends. GetPNGSceenshot builds on
 * GetSceenshot: it copies the pixels to memory, encodes them and destroys both textures.
 */
#include "engine/base/EngineObjects.h"
#include "engine/base/FishGeneratorConfig.h"
#include "engine/base/ShcManager.h"
#include "engine/contract/IAquarium.h"
#include "engine/contract/IAquariumGlass.h"
#include "engine/contract/ICreature.h"
#include "engine/contract/IWaterSurface.h"
#include "engine/contract/Single.h"
#include "engine/scene/AquariumManager.h"
#include "engine/scene/cameras/AquariumCamera.h"
#include "engine/scene/effects/CameraPicture.h"
#include "engine/scene/room/Room.h"
#include "engine/scene/room/RoomSlot.h"
#include "platform/drawing/Camera.h"
#include "platform/drawing/Draw.h"
#include "platform/scene/SceneObject.h"

#include <optional>

// The tank's pictures: thumbnails and screenshots.
namespace Shoalcore {

using namespace platform;

namespace {

constexpr Color thumbnailBackground{0.5f, 0.53f, 0.55f, 1};

// Runs a function at the end of the scope, so the state is also put back after an early return or
// an exception. It can't be copied, as each copy would run the function once more.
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

Ref<Texture2D> AquariumCamera::RenderThumbnail(IAquarium& aquarium) {
    AquariumManager& manager = Manager();
    const bool round = aquarium.Kind() == AquariumKind::Round;
    SetLookAtTransform(nullptr);

    // These values must be read before the steps below change them. They are copies, so later
    // changes to the camera don't reach them.
    const CameraMode mode = mode_;
    const Vector3 place = place_;
    const float zoom = zoom_;
    const PositionData position = position_, target = target_;
    const ClearMode clear = camera_->Clear();
    const Color background = camera_->Background();
    const bool outside = manager.Options().Values().ShowOuterAquarium;
    CameraPicture* picture = Owner().Get<CameraPicture>();
    const CameraPictureSettings settings = picture ? picture->Settings() : CameraPictureSettings();
    const bool mixes = picture && picture->MixesTransparent();
    Room* room = manager.Room().TheRoom();
    const bool roomShown = room && room->IsVisible();
    // The lambda captures by reference, so it has to stand below the variables it reads: they are
    // destroyed later. The order inside matters too: place_, zoom_ and the positions are written
    // after SetCameraMode and RecalcNostalgicBorders, so the saved values win over whatever those
    // calls set.
    const AtEnd restore([&] {
        camera_->SetClear(clear);
        camera_->SetBackground(background);
        camera_->SetTarget(nullptr);
        manager.Options().Set(&DisplayValues::ShowOuterAquarium, outside);
        SetCameraMode(mode);
        place_ = place;
        zoom_ = zoom;
        if (NostalgicMode()) RecalcNostalgicBorders();
        position_ = position;
        target_ = target;
        if (NostalgicMode())
            UpdateNostalgicMode();
        else
            ApplyPositions();
        RefreshClippingPlanes();
        if (roomShown) room->Show(true);
        if (picture) {
            picture->SetMixesTransparent(mixes);
            picture->SetSettings(settings);
        }
    });

    const int size = Single<ShcManager>()->fishGeneratorConfig().thumbGeneratorConfig.thumbSize;
    const TemporaryTexture square({.Width = size, .Height = size, .DepthBits = 24, .Samples = 4});
    camera_->SetTarget(&*square);
    SetCameraMode(round ? CameraMode::Aquarium2DRound : CameraMode::Aquarium2D);
    InitNostalgicMode(); // for a square
    RecalcNostalgicBorders();
    manager.Options().Set(&DisplayValues::ShowOuterAquarium, true);
    camera_->SetClear(ClearMode::Color);
    camera_->SetBackground(thumbnailBackground);
    if (picture) { // no step that reads depth: there are four samples
        picture->SetMixesTransparent(false);
        picture->SetSettings({.Bloom = true});
    }
    // A round tank is seen from 2 above the lowest camera height, but not from above the highest:
    // with limits of 3 and 4 the height is 4, with -10 and 10 it is -8.
    const float height = round ? Min(lowest_.y + 2, highest_.y) : 0;
    Transform().SetPose({0, height, farZ_}, {});
    if (roomShown) room->Show(false);
    if (aquarium.glass()) aquarium.glass()->Update();
    // The surface gets the height of this picture's viewpoint, which can differ from the height of
    // the view before.
    if (aquarium.waterSurface()) aquarium.waterSurface()->IsViewedFromAbove(height);
    manager.SetMirrorDirty(true);
    camera_->Render();

    // Copies the pixels out while the temporary texture still exists; it goes away at the end of
    // the method.
    const Ref<Texture2D> result = RenderTextureToRAM(*square, TextureFormat::Rgb24);
    result->SetWrap(WrapMode::Clamp);
    return result;
}

// The caller must destroy the returned texture, as GetPNGSceenshot does.
Ref<RenderTexture> AquariumCamera::GetSceenshot(Camera& camera, bool highQuality) {
    AquariumManager& manager = Manager();
    const IAquarium* tank = Tank();
    // Holds the screenshot options until the method returns, thus during the rendering. It stays
    // empty for round tanks, even if high quality is wanted.
    std::optional<DisplayOptions::ScreenshotSet> best;
    if (highQuality && !(tank && tank->Kind() == AquariumKind::Round)) best.emplace(manager.Options());
    if (tank)
        for (ICreature* creature : tank->creatures()) creature->PrepareForScreenshot();
    // The size is read while the camera still has its former target.
    const Ref<RenderTexture> shot = New<RenderTexture>(camera.PixelWidth(), camera.PixelHeight(), 24);
    const Ref<RenderTexture> target = camera.Target();
    CameraPicture* picture = camera.Owner().Get<CameraPicture>();
    const CameraPictureSettings settings = picture ? picture->Settings() : CameraPictureSettings();
    const AtEnd restore([&] {
        camera.SetTarget(target);
        if (picture) picture->SetSettings(settings);
    });
    camera.SetTarget(shot);
    if (picture) { // never enlarged
        // Changes a copy, so that `settings` keeps the values to be restored.
        CameraPictureSettings whole = settings;
        whole.ScaleDown = false;
        picture->SetSettings(whole);
    }
    camera.Render();
    return shot;
}

std::vector<uint8_t> AquariumCamera::GetPNGSceenshot(Camera& camera, bool highQuality) {
    const Ref<RenderTexture> shot = GetSceenshot(camera, highQuality);
    const Ref<Texture2D> pixels = RenderTextureToRAM(*shot, TextureFormat::Rgb24);
    std::vector<uint8_t> png = pixels->EncodePng();
    // The PNG is a vector of its own, so both textures can go before it is returned.
    DestroyEngineObject(pixels.Get());
    DestroyEngineObject(shot.Get());
    return png;
}

} // namespace Shoalcore
