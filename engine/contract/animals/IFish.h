#pragma once

#include "engine/contract/animals/ICreature.h"
#include "platform/maths/Color.h"
#include "platform/scene/Ref.h"

#include <memory>
#include <span>

namespace platform {
class Mesh;
class Texture;
} // namespace platform

namespace Shoalcore {

class AquariumZone;
class FishData;
class FishFinAnimator;
struct CustomFishSprite;

// How much of a fish moves.
PLATFORM_ENUM(FishOptimizationLevel, int32_t, Default, NoAnimation)

class IFish : public virtual ICreature {
public:
    ~IFish() override;

    virtual FishData* fishData() const = 0;
    virtual bool ShoalCompatible(const IFish& other) const = 0; // they may school together
    virtual void TriggerEscape(IFish& attacker) = 0;
    virtual platform::Ref<platform::Mesh> BodyMesh() const = 0;
    virtual platform::Ref<platform::Mesh> FinMesh() const = 0;         // or none
    virtual platform::Ref<platform::Texture> colorTexture() const = 0; // of its skin, as it shows
    virtual FishFinAnimator* FinAnimator() const = 0;                  // or none

    virtual platform::Vector3 heading() const = 0; // the way it swims
    virtual platform::Vector3 mouthPosition() const = 0;
    virtual platform::Vector3 tailPosition() const = 0;
    virtual void SetOptimizationLevel(FishOptimizationLevel level) = 0;
    virtual void UpdateOptimizationLevel(const platform::Camera& camera) = 0; // by how large that sees it
    virtual void SetSelectedColor(platform::Color color) = 0;
    virtual void EnableCustomization(std::span<const CustomFishSprite> stickers) = 0; // none: takes them off
    // Where it stays; none: it chooses.
    virtual void SetFixedZone(std::shared_ptr<AquariumZone> zone) = 0;

    // In habitats.
    virtual void DiverDidDetectMe(platform::Vector3 diverPosition) = 0;
    virtual void DiverDidScareMe() = 0;

    // Steered by a game instead of its moods. Speeds from 0 to 1.
    virtual bool playerControlled() const = 0;
    virtual void SetPlayerControlled(bool controlled) = 0;
    virtual void SetNewPlayerControlledTargetVector(platform::Vector3 direction, float moveSpeed,
                                                    float rotateSpeed) = 0;
    virtual void SetNewPlayerControlledTargetPosition(platform::Vector3 position) = 0;
    virtual float OpenMouth() const = 0; // 0 to 1, reached after a moment
    virtual void SetOpenMouth(float open) = 0;
    virtual void IgnoreCollisionWith(platform::Collider& collider, bool ignore) = 0;
};

} // namespace Shoalcore
