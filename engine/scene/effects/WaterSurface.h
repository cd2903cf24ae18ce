#pragma once

#include "engine/contract/tank/IWaterSurface.h"
#include "engine/items/AquariumItem.h"
#include "platform/physics/Contacts.h"

#include <array>

namespace platform {
class BoxCollider;
class ComputeProgram;
class RenderTexture;
template <class T>
class Fields;
} // namespace platform

namespace Shoalcore {

// The water surface of a tank. Bodies that touch it make waves, which the GPU computes.
class WaterSurface : public AquariumItem, public virtual IWaterSurface, public platform::TriggerListener {
public:
    static constexpr size_t MostRipplesPerStep = 32; // if there are more, the weakest are dropped

    static WaterSurface& Create(IAquarium& tank);

    platform::Collider* SurfaceCollider() const override;
    std::vector<WaterSurfaceRippleEmitter>& rippleEmitters() override { return emitters_; }
    void AddWave(platform::Vector3 point, float velocity) override;
    void AddJellyHitWave(platform::Vector3 point) override;

    void SetNightMode(bool night) override;
    void SetIsDynamic(bool dynamic) override;
    bool IsDynamic() const { return heights_[0]; }
    void SetCamera(platform::Camera* camera) override;
    bool IsViewedFromAbove(float cameraHeight) override;
    std::optional<platform::Vector3> WaterHitPosition(platform::Vector2 screenPosition) const override;
    bool FingerDidHitWaterSurface(platform::Vector2 screenPosition) override;
    void SetPaused(bool paused) override { paused_ = paused; }

    void OnTriggerStay(platform::Collider& trigger, platform::Collider& other) override;
    void OnFrame() override;
    void OnPhysicsStep() override;
    static void Describe(platform::Fields<WaterSurface>&) {}

protected:
    void DestroyComponents() override;

private:
    void Build();
    void ShowSide(bool above);
    bool PlaySound(float volume); // does nothing and returns false within a second after the last sound
    void Run(const char* kernel);

    IAquarium* tank_ = nullptr;
    platform::Vector3 size_;
    platform::Vector2Int cells_; // size of the grid of wave heights
    platform::Ref<platform::BoxCollider> trigger_;
    platform::Ref<platform::Material> above_, below_, line_;
    platform::Ref<platform::Camera> camera_;
    std::vector<WaterSurfaceRippleEmitter> emitters_;
    bool paused_ = false, fromAbove_ = true;
    double lastSound_ = -10;

    platform::Ref<platform::ComputeProgram> program_;
    // Wave heights of the last, the current and the next step; null while the surface isn't dynamic (see SetIsDynamic)
    std::array<platform::Ref<platform::RenderTexture>, 3> heights_;
    // New waves since the last step: x and z from −1 to 1 across the tank, then the strength of the push
    std::vector<platform::Vector4> ripples_;
};

} // namespace Shoalcore
