#pragma once

#include "engine/contract/scene/IAquariumManager.h"
#include "engine/scene/DisplayOptions.h"
#include "engine/scene/FoodPool.h"
#include "engine/scene/SceneSound.h"
#include "engine/scene/SceneSwitch.h"
#include "engine/scene/editing/Picking.h"
#include "platform/scene/Component.h"
#include "platform/scene/Ref.h"

#include <memory>

namespace platform {
class Light;
template <class T>
class Fields;
} // namespace platform

namespace Shoalcore {

class AquariumCamera;
class CausticRenderCamera;
class Diver;
class Drone;
class DirtParticles;
class FloatingDust;
class IAutoTarget;
class MirrorRenderer;
class RoomSlot;
class ShadowGenerator;
class SketchyCamera;

// Manages the engine's 3D scene: connects its parts and runs them once a frame. Most functions pass the call on to one
// of the parts.
class AquariumManager : public platform::Component, public virtual IAquariumManager {
public:
    // Runs after fins and cameras, so that shadows and mirrors show the same frame as the picture.
    static constexpr int HookOrder = 50;

    AquariumManager();
    ~AquariumManager() override;

    SceneSwitch& Scenes() { return scenes_; }
    DisplayOptions& Options() { return options_; }
    const DisplayOptions& Options() const { return options_; }
    SceneSound& Sound() { return sound_; }
    FoodPool& Food() { return food_; }
    Picking& Picker() { return picking_; }
    MirrorRenderer& Mirrors() { return *mirrors_; }
    ShadowGenerator& Shadows() { return *shadows_; }
    CausticRenderCamera& Caustics() { return *caustics_; }
    AquariumCamera& OrbitCamera() { return *camera_; }
    Diver& TheDiver() { return *diver_; }
    Drone& TheDrone() { return *drone_; }
    SketchyCamera& Sketches() { return *sketches_; }
    IAutoTarget* autoTarget() const { return autoTarget_; }
    RoomSlot& Room() { return *room_; }
    FloatingDust& Dust() { return *dust_; }

    ConnectorManagerBase* connectorManager() const override;
    IAquarium* currentAquarium() const override { return current_; }
    void SetCurrentAquarium(IAquarium* aquarium); // doesn't load or destroy tanks; SceneSwitch does
    IAquarium& dummyAquarium() override;
    IAquariumCamera* aquariumCamera() const override;
    IDiver* diver() const override;
    bool IsReadyToBeSeen() const override;

    float gameTime() const override { return gameTime_; }
    bool PauseSimulation() const override { return paused_; }
    void SetPauseSimulation(bool pause) override;
    bool realTimeSimulation() const override { return realTimeSimulation_; }

    bool NightMode() const override { return night_; }
    void SetNightMode(bool night) override;
    platform::Color LightColor() const override;
    void SetLightColor(platform::Color color) override;
    float LightIntensity() const override;
    void SetLightIntensity(float intensity) override;
    platform::Color FogColor() const override { return fogColor_; }
    void SetFogColor(platform::Color color) override;
    void SetBorderInShader(const IAquarium* aquarium) override;

    bool FishFishCollisionsEnabled() const override { return options_.Values().FishFishCollisionsEnabled; }
    bool ScaleDownMode() const override { return options_.Values().ScaleDownMode; }
    bool InteractiveWaterEnabled() const override { return options_.Values().InteractiveWaterEnabled; }
    bool TerrainSmoothingEnabled() const override { return options_.Values().TerrainSmoothingEnabled; }
    bool ComplexGravel() const override { return options_.Values().ComplexGravel; }
    bool roomVisibleUI() const override { return false; } // the game has no rooms yet
    void SetRoomDisplayed(bool displayed) override;
    void ApplyOptions() override { options_.ApplyAll(); }

    void PlaySound(SfxType effect, float volume) override { sound_.Play(effect, volume); }
    void RefreshSound() override { sound_.Refresh(); }
    IFoodParticle* GetFoodParticle(const ICreature& creature) const override { return food_.ParticleOf(creature); }
    void DeactivateAllFood() override { food_.DeactivateAll(); }
    std::optional<PickedItem> GetAquariumItemAtScreenPosition(platform::Vector2 screenPosition, bool ignoreGravel,
                                                              bool includePlants) override {
        return picking_.ItemAt(screenPosition, ignoreGravel, includePlants);
    }
    void ShowHandle(HandleType type, IDecoration* decoration) override { picking_.ShowHandle(type, decoration); }

    void AddMirror(platform::Renderer& surface, const MirrorSettings& settings) override;
    void RemoveMirror(platform::Renderer& surface) override;
    void SetMirrorDirty(bool atOnce) override; // redraws the shadows, too
    // Redraws the mirrors after a camera has moved, but not the shadows.
    void SetViewChanged();

    void HandleFadingData() override;
    void RefreshShadowAfterAquaChange() override;
    void RefreshCameraAfterModeChange() override;
    void ResetRoomCamera() override;
    void UpdateRoomLight() override;
    void HideDirtParticles(bool hide) override;
    void EmitDirtParticle(platform::Vector3 position, float size, platform::Color color, float dustiness) override;
    IWaterSurface* CreateWaterSurface(IAquarium& aquarium) override;

    void OnCreated() override;
    void OnFrame() override;
    void OnLateFrame() override;
    void OnAppPause(bool paused) override;
    static void Describe(platform::Fields<AquariumManager>& f);

private:
    void RefreshAboveWater();
    bool Rehearse();
    void RefreshFogDistances();

    SceneSwitch scenes_{*this};
    DisplayOptions options_{*this};
    SceneSound sound_{*this};
    FoodPool food_{*this};
    Picking picking_{*this};

    // Components of the scene's content, found by OnCreated
    platform::Ref<AquariumCamera> camera_;
    platform::Ref<Diver> diver_;
    platform::Ref<Drone> drone_;
    platform::Ref<SketchyCamera> sketches_;
    platform::Ref<platform::Light> light_;
    platform::Ref<DirtParticles> dirt_;
    // Created by OnCreated
    platform::Ref<MirrorRenderer> mirrors_;
    platform::Ref<ShadowGenerator> shadows_;
    platform::Ref<CausticRenderCamera> caustics_;
    std::unique_ptr<FloatingDust> dust_;
    std::unique_ptr<RoomSlot> room_;
    IAutoTarget* autoTarget_ = nullptr; // found, not created; may be null

    IAquarium* current_ = nullptr;
    IAquarium* dummy_ = nullptr;
    double totalTime_ = 0; // without pauses, in seconds
    float gameTime_ = 0;   // the same, but begins anew after some hours
    bool paused_ = false, night_ = false, realTimeSimulation_ = true;
    // `shownWhole_`: the current tank has loaded and is drawn. `itemsHadTheirTurn_`: the last frame redrew the shadow
    // map of all items, so this one draws a mirror instead.
    bool shownWhole_ = false, itemsHadTheirTurn_ = false;
    int rehearsals_ = 0; // calls of Rehearse for the current tank
    bool isRehearsed_ = false;
    platform::Color fogColor_;
    float farFogDistance_ = 200;
};

} // namespace Shoalcore
