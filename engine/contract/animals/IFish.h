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

// NoAnimation leaves body and fins stiff, for fish that look tiny.
PLATFORM_ENUM(FishOptimizationLevel, int32_t, Default, NoAnimation)

class IFish : public virtual ICreature {
public:
    ~IFish() override;

    virtual FishData* fishData() const = 0;
    virtual bool ShoalCompatible(const IFish& other) const = 0; // whether both fish may swim in one shoal
    virtual void TriggerEscape(IFish& attacker) = 0;
    virtual platform::Ref<platform::Mesh> BodyMesh() const = 0;
    virtual platform::Ref<platform::Mesh> FinMesh() const = 0;         // may be null
    virtual platform::Ref<platform::Texture> colorTexture() const = 0; // of the skin, without stickers
    virtual FishFinAnimator* FinAnimator() const = 0;                  // null without soft fins

    virtual platform::Vector3 heading() const = 0; // direction in which it swims
    virtual platform::Vector3 mouthPosition() const = 0;
    virtual platform::Vector3 tailPosition() const = 0;
    virtual void SetOptimizationLevel(FishOptimizationLevel level) = 0;
    // Chooses the level by the size at which the camera sees the fish. Keeps the level while the fish isn't visible.
    virtual void UpdateOptimizationLevel(const platform::Camera& camera) = 0;
    virtual void SetSelectedColor(platform::Color color) = 0;
    // Replaces all stickers. An empty span removes them.
    virtual void EnableCustomization(std::span<const CustomFishSprite> stickers) = 0;
    // Keeps the fish in this zone. Null: it chooses its zones itself.
    virtual void SetFixedZone(std::shared_ptr<AquariumZone> zone) = 0;

    // DiverDidDetectMe: the diver has begun to look at the fish, which gives up its plans and swims away from him.
    // DiverDidScareMe: he has come too near, so the fish panics.
    virtual void DiverDidDetectMe(platform::Vector3 diverPosition) = 0;
    virtual void DiverDidScareMe() = 0;

    // In a mini game, the player can steer the fish. Speeds are from 0 to 1.
    virtual bool playerControlled() const = 0;
    virtual void SetPlayerControlled(bool controlled) = 0;
    virtual void SetNewPlayerControlledTargetVector(platform::Vector3 direction, float moveSpeed,
                                                    float rotateSpeed) = 0;
    virtual void SetNewPlayerControlledTargetPosition(platform::Vector3 position) = 0;
    virtual float OpenMouth() const = 0; // 0 to 1
    // Moves the mouth a step towards `open`. Call it in each frame until OpenMouth has reached the value.
    virtual void SetOpenMouth(float open) = 0;
    virtual void IgnoreCollisionWith(platform::Collider& collider, bool ignore) = 0;
};

} // namespace Shoalcore
