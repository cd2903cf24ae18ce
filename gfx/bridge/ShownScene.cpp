/*
 * Carries out the game's wishes for the scene by translating them into calls to the fish engine.
 * Nearly all methods look up the engine's AquariumManager afresh and do nothing, or return a
 * neutral result, when there is none, so they can be called before the world exists. What depends
 * on the shown tank goes through Current or Tank, which are null without a suitable one. The
 * options and the handle type are also remembered here, independent of the engine. Showing a tank
 * doesn't by itself refresh the cameras or the flat mode; the caller does that afterwards.
 */
#include "gfx/bridge/ShownScene.h"

#include "contracts/creatures/Food.h"
#include "engine/base/EngineObjects.h"
#include "engine/contract/scene/IAutoTarget.h"
#include "engine/contract/scene/IMiniGameManager.h"
#include "engine/contract/scene/Single.h"
#include "engine/scene/AquariumManager.h"
#include "engine/scene/cameras/AquariumCamera.h"
#include "engine/scene/cameras/Diver.h"
#include "engine/scene/cameras/SketchyCamera.h"
#include "engine/scene/editing/Handle.h"
#include "engine/tank/Aquarium.h"
#include "engine/tank/preview/PreviewAquarium.h"
#include "gfx/containers/OpenSea.h"
#include "platform/drawing/Camera.h"
#include "platform/drawing/Texture.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/World.h"

namespace kt7 {

using namespace Shoalcore;

// Not cached, so no pointer can outlive the world it came from.
AquariumManager* ShownScene::Manager() {
    return platform::World::Exists() ? platform::World::Now().Single<AquariumManager>() : nullptr;
}

IAquarium* ShownScene::Current() const { return Manager() ? Manager()->currentAquarium() : nullptr; }
Shoalcore::Aquarium* ShownScene::Tank() const { return dynamic_cast<Shoalcore::Aquarium*>(Current()); }

// Mini games and tanks are set through different calls. A null twin fails the cast and so clears
// the aquarium or habitat, not the mini game.
void ShownScene::Show(IConnectorBase* twin) {
    AquariumManager* const manager = Manager();
    if (!manager) return;
    if (auto* const game = dynamic_cast<QVMinGame::IConnectorMiniGame*>(twin))
        manager->Scenes().SetMiniGame(game);
    else
        manager->Scenes().SetAquariumOrHabitat(twin);
}

void ShownScene::Forget(const IConnectorBase& twin) {
    AquariumManager* const manager = Manager();
    if (!manager) return;
    // Casting the pointer gives null for other twins, where casting the reference would throw.
    if (const auto* const game = dynamic_cast<const QVMinGame::IConnectorMiniGame*>(&twin))
        manager->Scenes().Forget(game);
    else
        manager->Scenes().Forget(&twin);
}

bool ShownScene::HasMiniGame() {
    const auto* const games =
        platform::World::Exists() ? platform::World::Now().Single<QVMinGame::IMiniGameManager>() : nullptr;
    return games && games->currentGame();
}

void ShownScene::SetOptions(const SceneOptions& options) {
    // Stored before the manager is looked up, so Options() is right even without one. Nothing
    // passes the stored options on later: call this again once a manager exists.
    options_ = options;
    AquariumManager* const manager = Manager();
    if (!manager) return;
    // Starts from the current values, so that settings not listed here survive the change.
    DisplayValues values = manager->Options().Values();
    values.CausticsEnabled = options.Caustics;
    values.AAEnabled = options.AntiAliasing;
    values.BloomEnabled = options.Bloom;
    values.LensDirtEnabled = options.LensDirt;
    values.FishFishCollisionsEnabled = options.FishFishCollisions;
    values.PlantPlantCollisionsEnabled = options.PlantPlantCollisions;
    values.PlantFishCollisionsEnabled = options.PlantFishCollisions;
    values.ScaleDownMode = options.Downscaling;
    values.ComplexMirrors = options.ComplexMirror;
    values.DepthOfFieldEnabled = options.DepthOfField;
    values.AOEnabled = options.AmbientOcclusion;
    values.GodRayEnabled = options.GodRays;
    values.InteractiveWaterEnabled = options.DynamicWater;
    values.ShowOuterAquarium = true;
    values.TerrainSmoothingEnabled = true;
    values.ComplexGravel = false;
    // Anything other than None and Normal ends up as the strongest option, including a value added
    // to the enum later.
    values.ShadowOption = options.Shadows == ShadowOptions::None     ? ShadowOption::ShadowOptionNone
                          : options.Shadows == ShadowOptions::Normal ? ShadowOption::ShadowOptionNormal
                                                                     : ShadowOption::ShadowOptionCrazy;
    manager->Options().Change(values);
    manager->Picker().SetHandleRelativeScreenHeight(options.HandleSize);
    SoundValues sound = manager->Sound().Values();
    // The engine's own music stays off whatever the options say; only the effects follow the
    // player's choice.
    sound.MasterVolume = 1;
    sound.MusicOption = MusicPlayOption::MusicPlayOptionNone;
    sound.MusicVolume = 0;
    // Switching the sound off lowers the effects to the engine's minimum, not to a literal 0.
    sound.SfxVolume = options.Sound ? 1 : SceneSound::SfxMinimumVolume;
    sound.PlayUnderwaterSound = options.UnderwaterSound;
    sound.PlayBubbleSound = options.BubbleSound;
    manager->Sound().Set(sound);
}

bool ShownScene::IsPaused() const { return Manager() && Manager()->PauseSimulation(); }
void ShownScene::SetPaused(bool paused) {
    if (!Manager()) return;
    Manager()->SetPauseSimulation(paused);
    // The open sea is paused separately, to keep it in step with the engine's simulation.
    OpenSea::Pause(paused);
}
void ShownScene::SetNight(bool night) {
    if (Manager()) Manager()->SetNightMode(night);
}

// The mode depends on the shape of the tank shown at the time of the call: flat gives
// Aquarium2DRound for a round tank and Aquarium2D for others or none. Call it again after showing
// a tank of another shape.
void ShownScene::SetFlat(bool flat) {
    if (!Manager()) return;
    using enum AquariumCamera::CameraMode;
    const bool round = Current() && Current()->Kind() == AquariumKind::Round;
    Manager()->OrbitCamera().SetCameraMode(round ? (flat ? Aquarium2DRound : Aquarium3DRound)
                                                 : (flat ? Aquarium2D : Aquarium3D));
}

// A current tank implies a manager, so Manager() needs no check after the first line. Habitats are
// seen through the diver's camera, everything else through the orbit camera.
platform::Camera* ShownScene::ShownCamera() const {
    if (!Current()) return nullptr;
    const bool dives = Current()->Kind() == AquariumKind::Habitat;
    return dives ? Manager()->TheDiver().myCamera() : Manager()->OrbitCamera().myCamera();
}

void ShownScene::RefreshCameras(bool covered) {
    AquariumManager* const manager = Manager();
    if (!manager) return;
    // Null means that neither engine camera may draw: the loop below then disables both.
    const platform::Camera* const shown = covered ? nullptr : ShownCamera();
    for (platform::Camera* const camera : {manager->OrbitCamera().myCamera(), manager->TheDiver().myCamera()})
        if (camera) camera->SetEnabled(camera == shown);
    // Created on the first call that finds a manager, then reused and only switched on or off.
    if (!replacement_)
        replacement_ = &platform::Create("Replacement camera").Add<platform::Camera>([](platform::Camera& camera) {
            camera.SetClear(platform::ClearMode::Color);
            camera.SetBackground({0.02f, 0.05f, 0.08f, 1});
            // With an empty mask the camera draws no objects and just fills the screen with its
            // background colour.
            camera.SetCullingMask(0);
            camera.SetDepth(-100);
        });
    // Needed when the scene is covered or there is nothing to show. An uncovered mini game without
    // a tank gets no replacement, but a covered one does.
    replacement_->SetEnabled(!shown && (covered || !HasMiniGame()));
}

// Without a manager there is nothing to wait for, so the answer is yes; DiverIsIdle follows the
// same rule.
bool ShownScene::IsReadyToBeSeen() const { return !Manager() || Manager()->IsReadyToBeSeen(); }

void ShownScene::ShowPreview(bool show) {
    auto* const tank = platform::World::Exists() ? platform::World::Now().Single<PreviewAquarium>() : nullptr;
    if (tank) show ? tank->Show() : tank->Hide();
}

bool ShownScene::DiverIsIdle() const { return !Manager() || Manager()->TheDiver().IsIdle(); }
void ShownScene::SetDiverSpeed(float factor) {
    if (Manager()) Manager()->TheDiver().SetSkillSpeedMultiplier(factor);
}

void ShownScene::SetLight(const GlobalLight& light) {
    if (!Tank()) return;
    Tank()->Light().SetGlobalLight(light);
    // Comes after SetGlobalLight, so that the lamp and spots are refreshed with the new light.
    Tank()->Light().RefreshLampAndSpots();
}
void ShownScene::SetBackground(IAquarium& tank, const BackgroundData& film) {
    // Works on the given tank, which needn't be the shown one. Tanks that aren't a
    // Shoalcore::Aquarium are left alone.
    if (auto* const real = dynamic_cast<Shoalcore::Aquarium*>(&tank)) real->AddBackground(film);
}
void ShownScene::HideLamps(bool hide) {
    if (Tank()) Tank()->Light().Hide(hide);
}
void ShownScene::SelectCreature(ICreature* creature) {
    if (Tank()) Tank()->SetSelectedCreature(creature);
}
void ShownScene::ShowHandle(HandleType type) {
    // Remembered even without a manager, because HasHandle relies on it.
    handle_ = type;
    if (Manager()) Manager()->Picker().ShowHandle(type, nullptr);
}
bool ShownScene::WasUnpaused() { return Tank() && Tank()->WasUnpaused(); }

bool ShownScene::LooksFromTheSide() const { return Manager() && Manager()->OrbitCamera().NostalgicMode(); }

void ShownScene::Turn(float sideways, float up) {
    if (!Manager()) return;
    Manager()->OrbitCamera().ChangeAngle(sideways);
    Manager()->OrbitCamera().ChangeUpDownAngle(up);
}

void ShownScene::Zoom(float distance) {
    if (!Manager()) return;
    // Zooming by hand first stops the automatic target and the following of a creature, so that
    // neither goes on steering the camera. Turn and Pan leave both running.
    if (IAutoTarget* const target = Manager()->autoTarget()) target->SetMoving(false);
    Follow(nullptr);
    Manager()->OrbitCamera().ChangeDistance(distance);
}

void ShownScene::Pan(platform::Vector2 pixels) {
    if (Manager()) Manager()->OrbitCamera().ScreenPosMoved(pixels);
}
void ShownScene::Follow(platform::Transform* target) {
    if (Manager()) Manager()->OrbitCamera().SetLookAtTransform(target);
}

ICreature* ShownScene::CreatureAt(platform::Vector2 screenPosition) {
    return Manager() ? Manager()->Picker().CreatureAt(screenPosition) : nullptr;
}
IAquariumItem* ShownScene::ItemAt(platform::Vector2 screenPosition) {
    // Empty both when nothing was hit and when there is no manager; callers get null in either
    // case.
    const auto picked = Manager() ? Manager()->Picker().ItemAt(screenPosition) : std::nullopt;
    return picked ? picked->item : nullptr;
}

PlaceFoodResults ShownScene::Feed(platform::Vector2 screenPosition, FoodType food) {
    if (!Manager()) return PlaceFoodResults::ErrorUnknown;
    const FoodPool::Fed fed = Manager()->Food().AddFoodAtPositionKT7(screenPosition, food);
    // The test for any food comes first: directlyFed matters only if something was fed at all.
    return !fed.any          ? PlaceFoodResults::ErrorUnknown
           : fed.directlyFed ? PlaceFoodResults::SuccessDirectlyFed
                             : PlaceFoodResults::SuccessPlacedInContainer;
}

void ShownScene::Knock() {
    if (Manager()) Manager()->Picker().Knock();
}

// A chosen type isn't enough: a decoration must be selected in the current tank. While this is
// true, SceneTouch gives new presses to the handle alone.
bool ShownScene::HasHandle() const {
    return handle_ != HandleType::None && Current() && Current()->selectedDecoration();
}
float ShownScene::HandleRadius() const {
    // HasHandle requires a current tank and thereby a manager, so Manager() can be used directly
    // here.
    const Handle* const handle = HasHandle() ? Manager()->Picker().TheHandle() : nullptr;
    return handle ? handle->Scale() : 0;
}
bool ShownScene::HandleDown() { return Manager() && Manager()->Picker().HandleMouseButtonDown(); }
bool ShownScene::HandleDrag() { return Manager() && Manager()->Picker().HandleMouseButtonPressed(); }
void ShownScene::HandleUp() {
    if (Manager()) Manager()->Picker().HandleMouseButtonUp();
}

void ShownScene::Play(SfxType effect, float volume) {
    if (Manager()) Manager()->Sound().Play(effect, volume);
}
void ShownScene::PlayQueued(SfxType effect) {
    if (Manager()) Manager()->Sound().PlayManaged(effect);
}

platform::Ref<platform::Texture2D> ShownScene::TakePicture() {
    platform::Camera* const camera = ShownCamera();
    if (!camera) return nullptr;
    // The orbit camera does the drawing but is given the shown camera, so habitats are pictured
    // from the diver's view.
    const platform::Ref<platform::RenderTexture> drawn = Manager()->OrbitCamera().GetSceenshot(*camera, true);
    if (!drawn) return nullptr;
    // Copies the pixels to main memory without an alpha channel. This has to happen before the
    // render texture is destroyed.
    const platform::Ref<platform::Texture2D> picture = RenderTextureToRAM(*drawn, platform::TextureFormat::Rgb24);
    // Destroyed explicitly, so that render textures don't pile up with each picture.
    DestroyEngineObject(drawn.Get());
    return picture;
}

platform::Ref<platform::Texture2D> ShownScene::TakeSketch(platform::Vector2Int size) {
    return Manager() ? Manager()->Sketches().RenderSketchOfCurrentAquarium(size.x, size.y, true) : nullptr;
}

} // namespace kt7
