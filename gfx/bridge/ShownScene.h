/*
 * Declares the scene implementation that the rest of the bridge reaches through IGfxScene. The
 * engine's manager is looked up on each use and not held, so an object of this class may exist
 * before the engine's world does. Its own state is small: the last options, the chosen handle type
 * and a camera that fills the screen when the others are off.
 */
#pragma once

#include "gfx/bridge/IGfxScene.h"

namespace Shoalcore {
// Declared only, as the header uses pointers to them; the casts in the .cpp need the full types.
class Aquarium;
class AquariumManager;
} // namespace Shoalcore

namespace kt7 {

// The real scene: passes calls on to the fish engine's AquariumManager, if there is one.
class ShownScene final : public IGfxScene {
public:
    Shoalcore::IAquarium* Current() const override;
    void Show(Shoalcore::IConnectorBase* twin) override;
    void Forget(const Shoalcore::IConnectorBase& twin) override;

    const SceneOptions& Options() const override { return options_; }
    void SetOptions(const SceneOptions& options) override;
    bool IsPaused() const override;
    void SetPaused(bool paused) override;
    void SetNight(bool night) override;
    void SetFlat(bool flat) override;
    // Not called by the other methods: call it after the shown tank, the covering or the mini game
    // changes.
    void RefreshCameras(bool covered) override;
    bool IsReadyToBeSeen() const override;
    void ShowPreview(bool show) override;
    bool DiverIsIdle() const override;
    void SetDiverSpeed(float factor) override;

    void SetLight(const Shoalcore::GlobalLight& light) override;
    void SetBackground(Shoalcore::IAquarium& tank, const Shoalcore::BackgroundData& film) override;
    void HideLamps(bool hide) override;
    void SelectCreature(Shoalcore::ICreature* creature) override;
    void ShowHandle(Shoalcore::HandleType type) override;
    bool WasUnpaused() override;

    bool LooksFromTheSide() const override;
    void Turn(float sideways, float up) override;
    void Zoom(float distance) override;
    void Pan(platform::Vector2 pixels) override;
    void Follow(platform::Transform* target) override;
    platform::Camera* ShownCamera() const override;

    Shoalcore::ICreature* CreatureAt(platform::Vector2 screenPosition) override;
    Shoalcore::IAquariumItem* ItemAt(platform::Vector2 screenPosition) override;
    PlaceFoodResults Feed(platform::Vector2 screenPosition, Shoalcore::FoodType food) override;
    void Knock() override;
    float HandleRadius() const override;
    bool HasHandle() const override;
    bool HandleDown() override;
    bool HandleDrag() override;
    void HandleUp() override;

    void Play(Shoalcore::SfxType effect, float volume) override;
    void PlayQueued(Shoalcore::SfxType effect) override;

    platform::Ref<platform::Texture2D> TakePicture() override;
    platform::Ref<platform::Texture2D> TakeSketch(platform::Vector2Int size) override;

private:
    // Null while there is no world or no manager in it; callers check it each time.
    static Shoalcore::AquariumManager* Manager();
    static bool HasMiniGame();
    Shoalcore::Aquarium* Tank() const; // the shown aquarium or nursery; null for a habitat

    // The last options set, kept even if there was no manager to apply them to.
    SceneOptions options_;
    // The last type passed to ShowHandle; it says nothing about whether a decoration is selected.
    Shoalcore::HandleType handle_{};
    platform::Ref<platform::Camera> replacement_; // clears the screen while no other camera is enabled
};

} // namespace kt7
