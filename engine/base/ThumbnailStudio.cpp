/*
 * Takes one picture at a time with a camera and a light that are created at the first use and
 * sleep in between. Render first sets up guard objects, then changes the global shader and
 * lighting state, and finally aims the camera and draws. The guards end in reverse order when
 * Render returns: the camera goes back to sleep before the tank's shader values return.
 */
#include "engine/base/ThumbnailStudio.h"

#include "engine/base/EngineLayers.h"
#include "engine/base/ShcManager.h"
#include "engine/contract/scene/IAquariumManager.h"
#include "engine/contract/scene/Single.h"
#include "platform/drawing/Camera.h"
#include "platform/drawing/Light.h"
#include "platform/drawing/Surroundings.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/World.h"

namespace Shoalcore {

using namespace platform;

namespace {

// While an object of this class exists, shaders ignore the walls and spotlights of the shown tank.
class WithoutTank {
public:
    WithoutTank() : manager_(World::Now().Single<IAquariumManager>()) {
        if (manager_) manager_->SetBorderInShader(nullptr);
        // If the value was never set, the destructor leaves 0 behind.
        if (const Value* const used = Globals::Find(SpotsUsed)) spotsUsed_ = *used;
        Globals::Set(SpotsUsed, 0);
    }
    ~WithoutTank() {
        Globals::Set(SpotsUsed, spotsUsed_);
        // Asks for the current aquarium again instead of remembering the one from the start.
        if (manager_) manager_->SetBorderInShader(manager_->currentAquarium());
    }
    WithoutTank(const WithoutTank&) = delete;

private:
    static constexpr const char* SpotsUsed = "_SpotsUsed";

    IAquariumManager* manager_;
    Value spotsUsed_ = 0;
};

// While an object of this class exists, the studio's camera and light are active.
class Awake {
public:
    // The light hangs below the camera's object, so this one call wakes both.
    explicit Awake(Camera& camera) : camera_(camera) { camera.Owner().SetActive(true); }
    ~Awake() {
        // Lets go of the texture, which belongs to the caller.
        camera_.SetTarget(nullptr);
        camera_.Owner().SetActive(false);
    }
    Awake(const Awake&) = delete;

private:
    Camera& camera_;
};

} // namespace

ThumbnailStudio& ThumbnailStudio::Get() { return World::Now().Service<ThumbnailStudio>(); }

void ThumbnailStudio::Prepare() {
    if (camera_ && light_) return;
    SceneObject& object = Create("ThumbnailStudio");
    // Inactive before the camera is added; Awake switches it on for each picture.
    object.SetActive(false);
    object.KeepAcrossScenes();
    camera_ = &object.Add<Camera>();
    camera_->SetEnabled(false); // only renders when it is asked to
    camera_->SetOrthographic(true);
    camera_->SetClear(ClearMode::Color);
    SceneObject& lamp = Create("Light", &object.Transform());
    lamp.Transform().SetLocalEuler({24, -16, 0});
    light_ = &lamp.Add<Light>();
    light_->SetIntensity(0.6f); // as bright as a fish's flank in a tank: a brighter one would bleach the colours
}

void ThumbnailStudio::Render(const StudioPicture& picture) {
    Prepare();
    // Both guards need names: an unnamed one would end at once, before anything is drawn.
    const KeepSurroundings keep;
    const WithoutTank noTank;
    if (const ShcManager* shc = Single<ShcManager>()) {
        for (const GlobalKeyword* off :
             {&shc->CAUSTICS, &shc->SHADOW, &shc->SHADOW_VOLUME, &shc->USE_UNDERWATER_LIGHTING,
              &shc->USE_TERRAIN_SMOOTHING, &shc->MOSS, &shc->CAUSTIC_OCEAN_OVERRIDE, &shc->NIGHT})
            off->SetOn(false);
        shc->NOREFLECTION.SetOn(true);
    }
    Surroundings::Now().Fog = false;
    Surroundings::Now().Ambient = picture.Ambient;

    const Awake awake(*camera_);
    const Vector3 away(0, 0, -picture.Distance);
    const Quaternion view = LookRotation(-away);
    // With Distance 10, Center (2, 1) and no turn, the camera stands at (2, 1, -10) and looks
    // along +z. A half turn about y takes it to (-2, 1, 10), looking along -z.
    camera_->Transform().SetPose(picture.Around * (away + Vector3(picture.Center.x, picture.Center.y, 0)),
                                 picture.Around * view);
    camera_->SetHalfHeight(picture.Size / 2);
    camera_->SetNear(picture.Near);
    camera_->SetFar(picture.Far);
    camera_->SetBackground(picture.Background);
    camera_->SetCullingMask(MaskOf(picture.Layer));
    // The light gets the same mask as the camera, so it leaves the objects on other layers alone.
    light_->SetCullingMask(MaskOf(picture.Layer));
    camera_->SetTarget(&picture.Target);
    camera_->Render();
}

} // namespace Shoalcore
