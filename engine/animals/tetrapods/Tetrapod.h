#pragma once

#include "engine/animals/AnimalSkin.h"
#include "engine/animals/tetrapods/TP_Brain.h"
#include "engine/animals/tetrapods/TP_Ragdoll.h"
#include "engine/animals/tetrapods/TetrapodLimb.h"
#include "engine/contract/animals/IAnimal.h"
#include "platform/scene/Component.h"
#include "platform/scene/Transform.h"

#include <optional>
#include <vector>

namespace TetrapodEngine {

// A living newt or turtle.
class Tetrapod : public platform::Component, public virtual Shoalcore::IAnimal {
public:
    // Without `isSimulated`, the animal stands still for a picture.
    void Init(const TetrapodData& species, Shoalcore::AnimalAddrData& assets,
              platform::AssetLoad<Shoalcore::AnimalAddrData> load, const platform::Material& look, bool isSimulated);

    TP_Ragdoll& ragdoll() { return *ragdoll_; }
    TP_Brain& brain() { return *brain_; }

    std::string SpeciesName() const override { return species_->Name; }
    platform::SceneObject& sceneObject() const override { return Owner(); }
    platform::Transform& myTransform() const override { return ragdoll_->middle(); }
    platform::RigidBody* myRigidbody() const override { return &ragdoll_->body(0); }
    platform::Vector3 centerPosition() const override { return myTransform().PointToWorld(center_); }
    platform::Renderer& renderer() const override;
    float sizeInCm() const override { return sizeInCm_; }
    float relativeSize() const override { return relativeSize_; }
    void SetRelativeSize(float size, float age) override;
    void SetPose(platform::Vector3 position, platform::Quaternion rotation) override;
    Shoalcore::PoseInTank FindRestingPlace(const Shoalcore::IAquarium& tank) const override;
    void Pause(bool pause) override { ragdoll_->SetPaused(pause || !isSimulated_); }
    void MakeUnresponsive(bool unresponsive) override { ragdoll_->MakeUnresponsive(unresponsive); }
    void ResetBrain() override {}
    void Knock() override { brain_->Knock(); }
    void SetSickness(float sickness) override { brain_->SetSick(sickness > 0.9f); }
    void SetCustomizedColorTexture(platform::Ref<platform::RenderTexture> texture) override;
    void ResetColorCustomization() override { skin_.colors.Reset(); }

    void OnPhysicsStep() override;
    void OnFrame() override;
    void OnDestroyed() override;
    static void Describe(platform::Fields<Tetrapod>&) {}

private:
    // Returns the newts and turtles that this animal would touch in the given pose.
    std::vector<const Tetrapod*> OthersAt(platform::Vector3 middle, platform::Quaternion rotation) const;
    void MakeRoom();
    void MoveLimbs(float seconds);
    void MoveJaw(float seconds);

    const TetrapodData* species_ = nullptr;
    platform::AssetLoad<Shoalcore::AnimalAddrData> load_; // keeps the body's assets in memory
    Shoalcore::AnimalSkin skin_;
    std::optional<TP_Ragdoll> ragdoll_;
    std::optional<TP_Brain> brain_;
    std::vector<TetrapodLimb> limbs_; // left arm, right arm, left leg, right leg
    platform::Ref<platform::Transform> jaw_;
    float jawAngle_ = 0;       // degrees
    platform::Vector3 center_; // of its skin, in the frame of its middle bone
    float sizeInCm_ = 1, relativeSize_ = -1;
    bool isSimulated_ = true;
};

} // namespace TetrapodEngine
