#pragma once

#include "engine/contract/animals/IFish.h"
#include "engine/contract/game/IConnectorCreature.h"
#include "engine/contract/game/Twin.h"
#include "platform/drawing/Material.h"
#include "platform/scene/Component.h"

namespace platform {
class RenderTexture;
}

namespace Shoalcore {

class FishMaker;
class N_BodyVisual;
class N_FinVisual;
class N_FishBrain;
class N_FishRagdoll;
class N_FishSensors;
class N_FishTextures;
struct FishGeneratorConfig;

// A fish. It neither moves nor collides before the first call of MovePosition. Its transform is that of its head; the
// snout points along -x. Lengths in cm.
class N_Fish : public platform::Component, public virtual IFish {
public:
    N_Fish();
    ~N_Fish() override;
    // Creates a fish in its own scene object, outside of any tank.
    static N_Fish& Create(const FishMaker& maker, FishData& species, const FishGeneratorConfig& config, float sizeInCm,
                          int32_t phenotypeSeed);

    N_FishRagdoll& ragdoll() const { return *ragdoll_; }
    N_BodyVisual& bodyVisual() const { return *bodyVisual_; }
    N_FinVisual* finVisual() const { return finVisual_.get(); } // null without soft fins or a material for them
    N_FishTextures& textures() const { return *textures_; }
    N_FishSensors& sensors() const { return *sensors_; }
    N_FishBrain& brain() const { return *brain_; }
    const FishMaker& Maker() const { return *maker_; }
    // Returns a copy of `pattern` with the textures of this fish, or null if `pattern` is null.
    platform::Ref<platform::Material> MakeMaterial(const platform::Ref<platform::Material>& pattern) const;

    // In cm: how thick a victim may be for this fish to swallow it, and how thick this fish is as a victim.
    float maxFoodSize() const { return maxFoodSizeBase_ * SizeInCmScaled(); }
    float maxSizeAsFood() const { return maxSizeAsFoodBase_ * SizeInCmScaled(); }
    bool closeToDead() const { return sickness_ > 0.95f; }
    platform::Vector3 innerMouthPosition() const;
    float CalcBodyWidth() const;
    float CalcBodyHeight() const;
    bool Paused() const { return paused_; }
    FishOptimizationLevel optimizationLevel() const { return optimizationLevel_; }
    bool CanBeAttackedBy(const N_Fish& other) const;
    bool markedForDeath() const { return markedForDeath_; } // it is being eaten
    void SetMarkedForDeath(bool marked);
    void Recolor(int32_t seed);
    float playerControlZPosition = 0; // z at which the fish is kept while the player steers it

    CreatureType creatureType() const override { return CreatureType::Fish; }
    IConnectorCreature* gfxCreature() const override { return gfxCreature_; }
    void SetGfxCreature(IConnectorCreature* twin) override { gfxCreature_ = twin; }
    IAquarium* aquarium() const override { return aquarium_; }
    void SetAquarium(IAquarium* aquarium) override { aquarium_ = aquarium; }
    platform::SceneObject& sceneObject() const override { return Owner(); }
    platform::Transform& myTransform() const override { return Transform(); }
    platform::RigidBody* myRigidbody() const override;
    platform::Vector3 centerPosition() const override;
    platform::Box approxBounds() const override { return approxBounds_; }
    std::vector<platform::Collider*> Colliders() const override;
    std::string Identifier() const override { return identifier_; }
    std::string IdentifierForMesh() const override { return identifierForMesh_; }
    int32_t phenotypeRandomSeed() const override { return phenotypeRandomSeed_; }
    float SizeInCm() const override { return sizeInCm_; }
    float SizeInCmScaled() const override { return sizeInCm_ * scale_; }
    float Scale() const override { return scale_; }
    void SetScale(float scale) override;
    void ResetPosition() override;
    void MovePosition(platform::Vector3 position) override;
    void MoveRotation(platform::Quaternion rotation) override;
    void ClearBrain() override;
    void Knock() override;
    void Hide(bool hide) override;
    void Pause(bool pause) override;
    bool CanEatFood() const override;
    void SetSelected(bool selected) override;
    float sickness() const override { return sickness_; }
    void SetSickness(float sickness) override;
    const std::optional<RecolorData>& recolorData() const override;
    void Recolor(const RecolorData& data) override;
    void ResetColor() override;
    bool IsEgg() const override;
    void SetIsEgg(bool isEgg) override;
    void SetCamera(platform::Camera* camera) override;
    void PrepareForScreenshot() override;
    void SetAs3DThumbnail() override;
    void SetThumbnailPose(int thumbLayer) override;
    Shoalcore::ThumbnailParts ThumbnailParts() const override;

    FishData* fishData() const override { return species_.get(); }
    bool ShoalCompatible(const IFish& other) const override { return other.fishData() == species_.get(); }
    void TriggerEscape(IFish&) override {}
    platform::Ref<platform::Mesh> BodyMesh() const override;
    platform::Ref<platform::Mesh> FinMesh() const override;
    platform::Ref<platform::Texture> colorTexture() const override;
    FishFinAnimator* FinAnimator() const override;
    platform::Vector3 heading() const override;
    platform::Vector3 mouthPosition() const override;
    platform::Vector3 tailPosition() const override;
    void SetOptimizationLevel(FishOptimizationLevel level) override;
    void UpdateOptimizationLevel(const platform::Camera& camera) override;
    void SetSelectedColor(platform::Color color) override;
    void EnableCustomization(std::span<const CustomFishSprite> stickers) override;
    void SetFixedZone(std::shared_ptr<AquariumZone> zone) override;
    void DiverDidDetectMe(platform::Vector3 diverPosition) override;
    void DiverDidScareMe() override;
    bool playerControlled() const override { return playerControlled_; }
    void SetPlayerControlled(bool controlled) override { playerControlled_ = controlled; }
    void SetNewPlayerControlledTargetVector(platform::Vector3 direction, float moveSpeed, float rotateSpeed) override;
    void SetNewPlayerControlledTargetPosition(platform::Vector3 position) override;
    float OpenMouth() const override;
    void SetOpenMouth(float open) override;
    void IgnoreCollisionWith(platform::Collider& collider, bool ignore) override;

    void OnEnabled() override;
    void OnDisabled() override;
    void OnFrame() override;
    void OnPhysicsStep() override;
    void OnLateFrame() override;
    void OnDestroyed() override;

private:
    void Build(const FishGeneratorConfig& config, float sizeInCm);
    std::vector<platform::Ref<platform::Material>> Materials() const; // of body and fins
    void ShowColors();
    void DisableCustomization();
    void ApplyScale();
    platform::Routine StopFinAnim();
    platform::Quaternion HeadingAtHome() const;
    float RoomBeforeTheGlass(platform::Vector3 place) const;

    const FishMaker* maker_ = nullptr;
    std::shared_ptr<FishData> species_;
    float sizeInCm_ = 1, scale_ = 1, wantedScale_ = 1;
    int32_t phenotypeRandomSeed_ = 0;
    std::string identifier_, identifierForMesh_;
    platform::Box approxBounds_;
    // What maxFoodSize and maxSizeAsFood return, divided by the fish's length.
    float maxFoodSizeBase_ = 0, maxSizeAsFoodBase_ = 0;

    // Created in this order: later parts use earlier ones.
    std::unique_ptr<N_FishRagdoll> ragdoll_;
    std::unique_ptr<N_FishTextures> textures_;
    std::unique_ptr<N_BodyVisual> bodyVisual_;
    std::unique_ptr<N_FinVisual> finVisual_;
    std::unique_ptr<N_FishSensors> sensors_;
    std::unique_ptr<N_FishBrain> brain_;
    platform::Ref<platform::RenderTexture> customizeTexture_; // shows its stickers; null if it has none

    IAquarium* aquarium_ = nullptr;
    Twin<IConnectorCreature> gfxCreature_;
    bool paused_ = false, playerControlled_ = false, markedForDeath_ = false;
    float sickness_ = 0;
    FishOptimizationLevel optimizationLevel_ = FishOptimizationLevel::Default;
    platform::RoutineHandle stopFinAnimRoutine_;
};

} // namespace Shoalcore
