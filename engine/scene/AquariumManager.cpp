#include "engine/scene/AquariumManager.h"

#include "engine/base/EngineLayers.h"
#include "engine/base/EngineObjects.h"
#include "engine/base/ShcManager.h"
#include "engine/contract/game/ConnectorManagerBase.h"
#include "engine/contract/game/IConnectorAquarium.h"
#include "engine/contract/items/IGravel.h"
#include "engine/contract/scene/IAutoTarget.h"
#include "engine/contract/scene/IMiniGameManager.h"
#include "engine/contract/scene/Single.h"
#include "engine/contract/tank/IAquariumGlass.h"
#include "engine/contract/tank/IHabitat.h"
#include "engine/contract/tank/ITankMaker.h"
#include "engine/contract/tank/IWaterSurface.h"
#include "engine/scene/cameras/AquariumCamera.h"
#include "engine/scene/cameras/Diver.h"
#include "engine/scene/cameras/Drone.h"
#include "engine/scene/cameras/SketchyCamera.h"
#include "engine/scene/effects/CausticRenderCamera.h"
#include "engine/scene/effects/DirtParticles.h"
#include "engine/scene/effects/FloatingDust.h"
#include "engine/scene/effects/MirrorRenderer.h"
#include "engine/scene/effects/ShadowGenerator.h"
#include "engine/scene/effects/WaterSurface.h"
#include "engine/scene/room/RoomSlot.h"
#include "platform/base/FreedMemory.h"
#include "platform/content/Content.h"
#include "platform/content/Fields.h"
#include "platform/drawing/Camera.h"
#include "platform/drawing/Light.h"
#include "platform/drawing/Rehearsal.h"
#include "platform/drawing/Surroundings.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/World.h"

#include <cmath>
#include <limits>
#include <numbers>
#include <utility>

namespace Shoalcore {

using namespace platform;

namespace {

constexpr float Everywhere = 999'999;
constexpr Vector3 smallOffsetVector{0.02f, 0.02f, 0.02f}; // cm from a tank's bounds to the border in shaders
constexpr float FogPerAlpha = 200;                        // cm: how much nearer fog begins at alpha 1 than at 0
constexpr int MostRehearsals = 200;                       // frames for one tank; it usually takes about 30

// In seconds. Floats are only exact enough for some hours: after days, plants and water would move in steps. So both
// times begin anew when most movements are where they began: PlantSway repeats after 512 s, and in the sines of
// shaders, time is multiplied by numbers with at most three decimals.
constexpr double GameTimeRound = 64 * 512, ShaderTimeRound = 5 * 1000 * 2 * std::numbers::pi;

} // namespace

AquariumManager::AquariumManager() = default;
AquariumManager::~AquariumManager() = default;

void AquariumManager::OnCreated() {
    const EngineLayers& layers = EngineLayers::Now();
    SetCollidingLayers(layers);
    camera_ = World::Now().FindFirst<AquariumCamera>(true);
    diver_ = World::Now().FindFirst<Diver>(true);
    drone_ = World::Now().FindFirst<Drone>(true);
    sketches_ = World::Now().FindFirst<SketchyCamera>(true);
    dirt_ = World::Now().FindFirst<DirtParticles>(true);
    light_ = Owner().GetInChildren<Light>();
    light_->SetCullingMask(layers.lightLayers);
    mirrors_ = &Owner().Add<MirrorRenderer>();
    mirrors_->SetViewCamera(camera_->myCamera());
    shadows_ = &Owner().Add<ShadowGenerator>();
    caustics_ = &Owner().Add<CausticRenderCamera>();
    dust_ = std::make_unique<FloatingDust>(*this);
    room_ = std::make_unique<RoomSlot>(*this);
    autoTarget_ = World::Now().FindFirst<IAutoTarget>(true);
    Surroundings::Now().Ambient = {0.6f, 0.6f, 0.6f, 1};
    Surroundings::Now().Sky = World::Now().Content().Load<Material>("materials/skyBoxMaterial");
    RefreshSkybox();
    food_.Begin();
    picking_.Begin();
    dummyAquarium();
}

ConnectorManagerBase* AquariumManager::connectorManager() const { return World::Now().Single<ConnectorManagerBase>(); }
IAquariumCamera* AquariumManager::aquariumCamera() const { return camera_.Get(); }
IDiver* AquariumManager::diver() const { return diver_.Get(); }

IAquarium& AquariumManager::dummyAquarium() {
    if (!dummy_) dummy_ = &Single<ITankMaker>()->CreateAsDummy();
    return *dummy_;
}

bool AquariumManager::IsReadyToBeSeen() const {
    if (current_) return shownWhole_;
    const auto* const games = World::Now().Single<QVMinGame::IMiniGameManager>();
    return !games || !games->currentGame() || games->IsLoaded();
}

void AquariumManager::OnFrame() {
    sound_.OnFrame();
    if (!current_) return;
    picking_.OnFrame();
    RefreshAboveWater();
    if (paused_) return;
    food_.OnFrame();
    if (paused_) return;
    totalTime_ += World::Now().Time().FrameSeconds();
    gameTime_ = static_cast<float>(std::fmod(totalTime_, GameTimeRound));
    const double shown = std::fmod(totalTime_, ShaderTimeRound);
    Globals::Set("_MyTime", Vector4(float(shown / 20), float(shown), float(2 * shown), float(3 * shown)));
}

void AquariumManager::RefreshAboveWater() {
    if (!current_ || current_ == dummy_ || current_->Kind() == AquariumKind::Habitat) return;
    IWaterSurface* water = current_->waterSurface();
    const float eye = drone_->IsActivated() ? std::numeric_limits<float>::lowest() : camera_->Transform().Position().y;
    current_->SetAboveWater(water && water->IsViewedFromAbove(eye));
}

void AquariumManager::SetCurrentAquarium(IAquarium* aquarium) {
    current_ = aquarium;
    shownWhole_ = false;
    rehearsals_ = 0;
    isRehearsed_ = false;
}

// Draws the current tank before the player sees it, so that the graphics driver compiles the shaders in time. Returns
// true once nothing is left to compile, or after MostRehearsals calls.
bool AquariumManager::Rehearse() {
    if (!Rehearsal::IsNeeded() || isRehearsed_) return true;
    if (rehearsals_++ == 0) return false; // the frame in which loading ends is long enough already
    const Rehearsal rehearsal;
    if (options_.showShadows()) shadows_->RenderShadow(current_);
    caustics_->RenderCaustics(totalTime_);
    mirrors_->Rehearse(current_);
    current_->RehearseReflectionProbes();
    Camera& view = *(current_->Kind() == AquariumKind::Habitat ? diver_->myCamera() : camera_->myCamera());
    view.Render();
    shadows_->SetDirty();
    if (rehearsal.IsComplete()) {
        mirrors_->EndPictures();
        // Draws once more with empty mirrors, since a mirror is empty when it first comes into view.
        view.Render();
        // Thumbnails and photos are drawn with other settings, so they need rehearsals of their own.
        if (current_->gfxAquarium()) camera_->RenderThumbnail(*current_);
        DestroyEngineObject(camera_->GetSceenshot(view, true).Get());
    }
    isRehearsed_ = rehearsal.IsComplete() || rehearsals_ > MostRehearsals;
    if (isRehearsed_) mirrors_->EndPictures();
    return false;
}

void AquariumManager::OnLateFrame() {
    const bool isSeen = camera_->myCamera()->IsOn() || diver_->myCamera()->IsOn() || drone_->IsActivated();
    const bool isLoaded = !current_ || current_->FinishedLoading();
    // Once shown, a scene needs new shadows, caustics and reflections only while a camera is on.
    if (shownWhole_ ? isSeen : isLoaded && (!current_ || Rehearse())) {
        // Once the scene is shown, draws at most one of these in a frame, as each takes long: the shadow map of all
        // items, or a mirror.
        itemsHadTheirTurn_ =
            options_.showShadows() && shadows_->RenderShadow(current_, shownWhole_ && itemsHadTheirTurn_);
        if (current_ && !paused_) caustics_->RenderCaustics(totalTime_);
        if (current_ && !std::exchange(shownWhole_, true)) {
            // Habitats draw their probes themselves, over several frames.
            if (current_->Kind() != AquariumKind::Habitat) current_->RefreshReflectionProbes();
            mirrors_->RenderFacing(current_); // so that no mirror is empty at first
            GiveBackFreedMemory();            // memory that was needed only for loading
        }
        if (!itemsHadTheirTurn_) mirrors_->RenderNext(current_);
        mirrors_->RenderLacking(current_); // in any frame, since its simple pictures take little time
    }
    RefreshFogDistances();
}

void AquariumManager::RefreshFogDistances() {
    if (!current_ || current_ == dummy_ || diver_->IsActivated()) return;
    const float near = fogColor_.a * FogPerAlpha;
    if (drone_->IsActivated()) {
        Surroundings::Now().FogStart = -near;
        Surroundings::Now().FogEnd = FogPerAlpha - near + farFogDistance_;
        return;
    }
    const Vector3 eye = camera_->Transform().Position();
    const float entry = current_->bounds().Hit({eye, camera_->Transform().Forward()}).value_or(0);
    const float before = (entry + Distance(current_->GetClosestInsidePosition(eye), eye)) / 2;
    Surroundings::Now().FogStart = before - near;
    Surroundings::Now().FogEnd = FogPerAlpha - near + before + farFogDistance_;
}

void AquariumManager::SetPauseSimulation(bool pause) {
    paused_ = pause;
    if (current_) current_->Pause(pause);
    if (dirt_) dirt_->Pause(pause);
    food_.Pause(pause);
    diver_->SetPaused(pause);
}

void AquariumManager::SetNightMode(bool night) {
    night_ = night;
    ShcManager& shc = *Single<ShcManager>();
    shc.NIGHT.SetOn(night && !shc.USE_UNDERWATER_LIGHTING.On()); // habitats are always lit by the sun
    if (current_) {
        current_->SetNightMode(night);
        if (IAquariumGlass* glass = current_->glass()) glass->SetNightMode(night);
        if (IWaterSurface* water = current_->waterSurface()) water->SetNightMode(night);
        room_->SetNightMode(night);
        if (current_->FinishedLoading()) current_->RefreshReflectionProbes(); // else it happens after loading
        if (realTimeSimulation_ || current_->isSimulated()) current_->RefreshAutoAlgae();
    }
    SetMirrorDirty(true);
}

Color AquariumManager::LightColor() const { return light_->Color(); }
void AquariumManager::SetLightColor(Color color) {
    light_->SetColor(color);
    if (current_) current_->RefreshMainLightColor();
}
float AquariumManager::LightIntensity() const { return light_->Intensity(); }
void AquariumManager::SetLightIntensity(float intensity) { light_->SetIntensity(intensity); }

void AquariumManager::SetFogColor(Color color) {
    fogColor_ = color;
    Surroundings& around = Surroundings::Now();
    around.FogColor = color.WithAlpha(1);
    around.Fog = color.a > 0.001f;
    if (around.Fog) farFogDistance_ = current_ ? current_->bounds().Size().Length() : 200;
}

void AquariumManager::SetBorderInShader(const IAquarium* aquarium) {
    const AquariumKind kind = aquarium ? aquarium->Kind() : AquariumKind::Simple;
    Vector3 low{-Everywhere, -Everywhere, -Everywhere}, high = -low;
    float top = Everywhere, radius = Everywhere;
    if (kind == AquariumKind::Rect || kind == AquariumKind::Round) {
        low = aquarium->bounds().Min() + smallOffsetVector;
        high = aquarium->bounds().Max() - smallOffsetVector;
        if (kind == AquariumKind::Round) {
            low.y = 1 - aquarium->bounds().Extents.y;
            radius = aquarium->bounds().Extents.x;
        }
    }
    Globals::Set("_BorderMin", Vector4(low, 0));
    Globals::Set("_BorderMax", Vector4(high, 0));
    Globals::Set("_BorderSize", aquarium ? Vector4(high - low, 0) : Vector4(high, 0));
    Globals::Set("_BorderMaxNoTop", Vector4(high.x, top, high.z, 0));
    Globals::Set("_CylinderRadius", radius);
    const IConnectorAquarium* const twin = aquarium ? aquarium->gfxAquarium() : nullptr;
    Globals::Set("_SaltWater", twin && kind != AquariumKind::Habitat && twin->IsSaltWater() ? 1.0f : 0.0f);
    Globals::Set("_WaterLevel", aquarium ? aquarium->waterLevel() : 9'999'999.0f);
    if (!aquarium) return;
    const Vector3 extents = aquarium->bounds().Extents;
    Globals::Set("_BorderAspectRatioXZ", extents.x / extents.z);
    if (kind == AquariumKind::Habitat) return; // ShadowGenerator sets the rest: the shadows' area moves with the diver
    const Box shadows = aquarium->GetShadowAreaBounds();
    Globals::Set("_BorderMinShadow", Vector4(shadows.Min(), 0));
    Globals::Set("_BorderSizeShadow", Vector4(shadows.Size(), 0));
    Globals::Set("_ShadowRange", std::numeric_limits<float>::max());
}

void AquariumManager::SetRoomDisplayed(bool displayed) { room_->SetDisplayed(displayed); }

void AquariumManager::AddMirror(Renderer& surface, const MirrorSettings& settings) { mirrors_->Add(surface, settings); }
void AquariumManager::RemoveMirror(Renderer& surface) { mirrors_->Remove(surface); }

void AquariumManager::SetMirrorDirty(bool atOnce) {
    if (!mirrors_) return;
    shadows_->SetDirty();
    mirrors_->SetDirty(atOnce, current_);
}

void AquariumManager::SetViewChanged() {
    if (mirrors_) mirrors_->SetDirty(false, current_);
}

void AquariumManager::HandleFadingData() {
    if (current_ && current_->gravel()) current_->gravel()->RefreshFadingData();
}

void AquariumManager::RefreshShadowAfterAquaChange() {
    if (!current_) return;
    shadows_->UpdateShadowData(*current_);
    shadows_->RenderShadow(current_);
}

void AquariumManager::RefreshCameraAfterModeChange() {
    if (!current_) return;
    const EngineLayers& layers = EngineLayers::Now();
    using enum AquariumMode;
    const AquariumMode mode = current_->Mode();
    const bool creatures = mode == Playing || mode == Photo || mode == EditBackground || mode == EditCreatures ||
                           mode == EditSpotlights || mode == ThumbnailRound;
    uint32_t seen = MaskOf(layers.decoGfxLayer) | MaskOf(layers.aquariumBorderGfxLayer) | MaskOf(layers.roomGfxLayer) |
                    MaskOf(layers.waterGfxLayer);
    if (creatures) seen |= MaskOf(layers.fishGfxLayer);
    camera_->myCamera()->SetCullingMask(seen);
    mirrors_->SetShowFishes(creatures);
    mirrors_->SetWrong(); // some modes hide decorations
}

void AquariumManager::ResetRoomCamera() { room_->ResetCamera(); }
void AquariumManager::UpdateRoomLight() { room_->UpdateLight(); }

void AquariumManager::HideDirtParticles(bool hide) {
    if (dirt_) dirt_->Hide(hide);
}

void AquariumManager::EmitDirtParticle(Vector3 position, float size, Color color, float dustiness) {
    if (dirt_) dirt_->Emit(position, size, color, dustiness);
}

IWaterSurface* AquariumManager::CreateWaterSurface(IAquarium& aquarium) { return &WaterSurface::Create(aquarium); }

void AquariumManager::OnAppPause(bool paused) {
    if (!paused || !current_ || !current_->FinishedLoading()) return;
    const IConnectorAquarium* twin = current_->gfxAquarium();
    if (!twin || twin->UsesDynamicThumbnail()) current_->CreateAndPersistThumbnail(false);
}

void AquariumManager::Describe(Fields<AquariumManager>& f) {
    f("realTimeSimulation", &AquariumManager::realTimeSimulation_);
}

} // namespace Shoalcore
