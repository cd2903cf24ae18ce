/*
 * Answers the engine's questions about a fish from plain fields and the Transform, without a
 * brain, bones or animation. Setters store what they get, and requests that a brain would act on
 * only leave their name in `Calls`. Mouth and tail are derived from the center, the heading and
 * the scaled size, so they agree after a move or a change of scale. Player control and ClearBrain
 * act on the ball through `Target` alone. The moving methods go through the rigid body, which must
 * exist before they are called.
 */
#pragma once

#include "engine/contract/animals/IFish.h"
#include "platform/physics/Collider.h"
#include "platform/physics/RigidBody.h"
#include "platform/scene/SceneObject.h"

#include <vector>

namespace tests {

// Stand-in for creatures of every kind: a ball that swims straight to `Target`. When it arrives, it gets a new random
// target from its tank.
class BallFish : public platform::Component, public virtual Shoalcore::IFish {
public:
    // Creates the ball in a new scene object, and adds it to the aquarium if there is one. `seed` chooses its color.
    static BallFish& Create(float sizeInCm, Shoalcore::IAquarium* aquarium = nullptr, int32_t seed = 0);

    Shoalcore::CreatureType Type = Shoalcore::CreatureType::Fish;
    // May stay null. ShoalCompatible compares these pointers, so two balls without a species count
    // as compatible.
    Shoalcore::FishData* Species = nullptr;
    bool Swims = true;
    // Empty means that the ball has nowhere to go. Tests may set it directly, just as the methods
    // for player control do.
    std::optional<platform::Vector3> Target;
    std::vector<std::string> Calls; // calls that have no other effect

    Shoalcore::CreatureType creatureType() const override { return Type; }
    Shoalcore::IConnectorCreature* gfxCreature() const override { return twin_; }
    void SetGfxCreature(Shoalcore::IConnectorCreature* twin) override { twin_ = twin; }
    Shoalcore::IAquarium* aquarium() const override { return aquarium_; }
    void SetAquarium(Shoalcore::IAquarium* aquarium) override { aquarium_ = aquarium; }
    platform::SceneObject& sceneObject() const override { return Owner(); }
    platform::Transform& myTransform() const override { return Transform(); }
    platform::RigidBody* myRigidbody() const override { return body_; }
    platform::Vector3 centerPosition() const override { return Transform().Position(); }
    // The box is centered on the origin, not on the ball's position. Its second value is half the
    // scaled size: a ball of 10 cm at scale 0.5 gives 2.5 on each axis.
    platform::Box approxBounds() const override { return {{}, platform::Vector3(1, 1, 1) * (SizeInCmScaled() / 2)}; }
    std::vector<platform::Collider*> Colliders() const override { return {collider_}; }
    // Depends on the seed alone: seed 7 gives "Ball&7", and "Ball&7&0" for the mesh. Balls of
    // different size with the same seed therefore share both names.
    std::string Identifier() const override { return "Ball&" + std::to_string(seed_); }
    std::string IdentifierForMesh() const override { return Identifier() + "&0"; }
    int32_t phenotypeRandomSeed() const override { return seed_; }
    float SizeInCm() const override { return size_; }
    float SizeInCmScaled() const override { return size_ * scale_; }
    float Scale() const override { return scale_; }
    void SetScale(float scale) override;
    void ResetPosition() override;
    void MovePosition(platform::Vector3 position) override { body_->SetPosition(position); }
    void MoveRotation(platform::Quaternion rotation) override { body_->SetRotation(rotation); }
    // Only the destination is dropped. Selection, sickness and player control stay as they are.
    void ClearBrain() override { Target.reset(); }
    void Knock() override { Calls.push_back("Knock"); }
    // Switches the whole scene object off or on, not just its picture.
    void Hide(bool hide) override { Owner().SetActive(!hide); }
    void Pause(bool pause) override;
    bool Paused() const { return paused_; }
    // The limit itself is excluded: at a sickness of 0.94 the ball still eats, at 0.95 it doesn't.
    bool CanEatFood() const override { return sickness_ < 0.95f; }
    void SetSelected(bool selected) override { selected_ = selected; }
    bool Selected() const { return selected_; }
    float sickness() const override { return sickness_; }
    // Keeps the value in 0 to 1, so 1.3 is stored as 1.
    void SetSickness(float sickness) override { sickness_ = platform::Clamp01(sickness); }
    const std::optional<Shoalcore::RecolorData>& recolorData() const override { return recolor_; }
    void Recolor(const Shoalcore::RecolorData& data) override { recolor_ = data; }
    void ResetColor() override { recolor_.reset(); }
    bool IsEgg() const override { return egg_; }
    void SetIsEgg(bool isEgg) override { egg_ = isEgg; }
    void SetCamera(platform::Camera*) override {}
    void PrepareForScreenshot() override { Calls.push_back("PrepareForScreenshot"); }
    void SetAs3DThumbnail() override { Pause(true); }
    void SetThumbnailPose(int thumbLayer) override;
    Shoalcore::ThumbnailParts ThumbnailParts() const override;

    Shoalcore::FishData* fishData() const override { return Species; }
    bool ShoalCompatible(const IFish& other) const override { return Species == other.fishData(); }
    void TriggerEscape(IFish&) override { Calls.push_back("TriggerEscape"); }
    platform::Ref<platform::Mesh> BodyMesh() const override;
    platform::Ref<platform::Mesh> FinMesh() const override { return nullptr; }
    platform::Ref<platform::Texture> colorTexture() const override;
    Shoalcore::FishFinAnimator* FinAnimator() const override { return nullptr; }
    // The ball looks along its own negative x axis. Without rotation, a ball of 10 cm at the
    // origin has its mouth at (-5, 0, 0) and its tail at (5, 0, 0).
    platform::Vector3 heading() const override { return Transform().Rotation() * platform::Vector3(-1, 0, 0); }
    platform::Vector3 mouthPosition() const override { return centerPosition() + heading() * (SizeInCmScaled() / 2); }
    platform::Vector3 tailPosition() const override { return centerPosition() - heading() * (SizeInCmScaled() / 2); }
    void SetOptimizationLevel(Shoalcore::FishOptimizationLevel) override {}
    void UpdateOptimizationLevel(const platform::Camera&) override {}
    void SetSelectedColor(platform::Color) override {}
    void EnableCustomization(std::span<const Shoalcore::CustomFishSprite> stickers) override;
    void SetFixedZone(std::shared_ptr<Shoalcore::AquariumZone>) override { Calls.push_back("SetFixedZone"); }
    void DiverDidDetectMe(platform::Vector3) override { Calls.push_back("DiverDidDetectMe"); }
    void DiverDidScareMe() override { Calls.push_back("DiverDidScareMe"); }
    bool playerControlled() const override { return controlled_; }
    void SetPlayerControlled(bool controlled) override { controlled_ = controlled; }
    // Turns a direction into a point to swim to. With a direction of length 1 and a speed of 0.2,
    // the target lies 10 cm ahead of the center. The direction isn't normalized, so its length
    // counts too, and a speed of 0 makes the center itself the target. The last parameter has no
    // effect.
    void SetNewPlayerControlledTargetVector(platform::Vector3 direction, float moveSpeed, float) override {
        Target = centerPosition() + direction * (moveSpeed * 50);
    }
    // Works whether or not `controlled_` is set, as that flag is only stored and returned here.
    void SetNewPlayerControlledTargetPosition(platform::Vector3 position) override { Target = position; }
    float OpenMouth() const override { return mouth_; }
    void SetOpenMouth(float open) override { mouth_ = open; }
    void IgnoreCollisionWith(platform::Collider& collider, bool ignore) override;

    void OnPhysicsStep() override;
    void OnDestroyed() override;

private:
    Shoalcore::IConnectorCreature* twin_ = nullptr;
    Shoalcore::IAquarium* aquarium_ = nullptr;
    // MovePosition and MoveRotation use this without a check for null.
    platform::RigidBody* body_ = nullptr;
    platform::SphereCollider* collider_ = nullptr;
    std::optional<Shoalcore::RecolorData> recolor_;
    float size_ = 1, scale_ = 1, sickness_ = 0, mouth_ = 0;
    int32_t seed_ = 0;
    bool paused_ = false, egg_ = false, selected_ = false, controlled_ = false;
};

} // namespace tests
