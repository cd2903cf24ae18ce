/*
 * Declares a decoration that stands upright on the ground, so it ignores rotation and needs no
 * fixing in place. Its size determines the look of the bubbles, and its position their lifetime.
 */
#pragma once

#include "engine/items/decorations/Decoration.h"
#include "platform/particles/ParticleSystem.h"

namespace Shoalcore {

// An air stone, from which bubbles rise to the water's surface.
class BubbleDecoration : public Decoration {
public:
    // Create and Resize clamp to this range. The bubbles' speed, number and size are interpolated
    // across it, so the limits must differ.
    static constexpr float minBubbleSize = 0.1f, maxBubbleSize = 0.5f;
    static constexpr float WidthPerSize = 4; // width of the area from which bubbles rise, in sizes

    static BubbleDecoration& Create(float size, IAquarium* aquarium);

    DecoClass DecoClasses() const override { return DecoClass::Bubbles; }
    bool IsBubble() const override { return true; }
    void Resize(float size) override;
    void HideGfx(bool hide) override;
    void SetPaused(bool paused) override;

    void SetPosition(platform::Vector3 position) override;
    void SetRotation(platform::Quaternion) override {}
    void AddEulerAngles(platform::Vector3) override {}
    void SetValidPositionAndRotation(platform::Vector3 position, platform::Quaternion rotation) override;
    void FixPosition() override {}
    void UnfixPosition() override {}
    void FindPlaceAndFixPosition() override {}
    void PlaceOnTop() override;
    void SetSelected(bool selected) override;

    // Half the width: size 0.5 gives a radius of 1. SetPosition also keeps this distance from the
    // tank's borders.
    float emitterRadius() const { return WidthPerSize / 2 * size(); }
    platform::ParticleSystem* particles() const { return particles_; }

    void OnCreated() override;
    void OnFrame() override;
    void OnAppPause(bool paused) override;

private:
    void AddParticleSystems();
    void FillColumn();
    void HoldSurface();
    float SlowestSpeed() const;
    void ShowPlacementCylinder(bool show);

    platform::Ref<platform::ParticleSystem> particles_;
    platform::Ref<platform::Transform> surface_; // where bubbles burst
    // Exists only while the placement cylinder is shown.
    platform::Ref<platform::SceneObject> cylinder_;
    // PlaceOnTop sets the first when it finds terrain below. The second holds the state from
    // SetPaused and isn't touched by OnAppPause.
    bool useDirt_ = false, paused_ = false;
    // Counts down in OnFrame. Starting at 0, it lets the first dirt appear at once.
    float nextDirtIn_ = 0; // seconds
};

} // namespace Shoalcore
