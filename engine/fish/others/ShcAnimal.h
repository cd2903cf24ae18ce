/*
 * Lets a tank handle crabs, tetrapods and jellyfish like its other creatures. A wrapper is created
 * and added to the tank first, and InitAfterLoad attaches the animal later; until then, queries
 * give neutral values and most orders do nothing or are only noted. Position and rotation go
 * through SetPose, which works with the animal's centre. The derived classes add their type and
 * the few reactions in which they differ.
 */
#pragma once

#include "engine/contract/animals/IAnimal.h"
#include "engine/contract/animals/ICreature.h"
#include "engine/contract/game/IConnectorCreature.h"
#include "engine/contract/game/Twin.h"
#include "platform/drawing/Material.h"
#include "platform/scene/Component.h"
#include "platform/scene/SceneObject.h"

namespace Shoalcore {

// Adapter that makes an IAnimal a creature of a tank. It exists before the animal has loaded, and destroys the animal
// with itself.
class ShcAnimal : public platform::Component, public virtual ICreature {
public:
    // Call it once, as soon as the animal has loaded. `relativeSize` is a share of an adult's size.
    virtual void InitAfterLoad(IAnimal& animal, float relativeSize);
    IAnimal* animal() const { return animal_; } // null until it has loaded
    // Moves the animal's centre to `position`, even if the animal is still in an egg.
    void SetPose(platform::Vector3 position, platform::Quaternion rotation);

    // Null if there is no twin. The twin supplies the sickness and a factor for the size, and is
    // told when this object is destroyed.
    IConnectorCreature* gfxCreature() const override { return gfxCreature_; }
    void SetGfxCreature(IConnectorCreature* twin) override { gfxCreature_ = twin; }
    // Null outside a tank, so the code that uses it has to check.
    IAquarium* aquarium() const override { return aquarium_; }
    void SetAquarium(IAquarium* aquarium) override { aquarium_ = aquarium; }
    platform::SceneObject& sceneObject() const override { return Owner(); }
    // Changes from the wrapper's transform to the animal's once it has loaded, so callers
    // shouldn't keep the reference from before.
    platform::Transform& myTransform() const override { return animal_ ? animal_->myTransform() : Transform(); }
    platform::RigidBody* myRigidbody() const override { return animal_ ? animal_->myRigidbody() : nullptr; }
    platform::Vector3 centerPosition() const override;
    // A cube as wide as the animal's size, whatever its real shape or rotation; before loading its
    // size is 0.
    platform::Box approxBounds() const override { return {{}, platform::One * SizeInCm()}; }
    std::vector<platform::Collider*> Colliders() const override;
    std::string Identifier() const override { return animal_ ? animal_->SpeciesName() : std::string(); }
    std::string IdentifierForMesh() const override { return {}; }
    int32_t phenotypeRandomSeed() const override { return 0; }
    float SizeInCm() const override { return animal_ ? animal_->sizeInCm() : 0; }
    float SizeInCmScaled() const override { return SizeInCm(); }
    // 0 before loading, which isn't a valid size but a sign that there is no animal yet.
    float Scale() const override { return animal_ ? animal_->relativeSize() : 0; }
    void SetScale(float scale) override;
    void ResetPosition() override;
    // Keeps the present rotation, as MoveRotation keeps the present centre. The animal therefore
    // turns about its centre, not about the origin of its transform.
    void MovePosition(platform::Vector3 position) override { SetPose(position, myTransform().Rotation()); }
    void MoveRotation(platform::Quaternion rotation) override { SetPose(centerPosition(), rotation); }
    // Does nothing here, as does Knock. ShcCrab overrides this one and ShcTetrapod the other.
    void ClearBrain() override {}
    void Knock() override {}
    // Switches the wrapper's object off. The animal was made its child in InitAfterLoad and so
    // disappears with it.
    void Hide(bool hide) override { Owner().SetActive(!hide); }
    void Pause(bool pause) override;
    bool CanEatFood() const override { return true; }
    void SetSelected(bool selected) override;
    float sickness() const override { return sickness_; }
    void SetSickness(float sickness) override;
    const std::optional<RecolorData>& recolorData() const override { return recolorData_; }
    void Recolor(const RecolorData& data) override;
    void ResetColor() override;
    bool IsEgg() const override { return isEgg_; }
    void SetIsEgg(bool isEgg) override;
    void SetCamera(platform::Camera*) override {}
    void PrepareForScreenshot() override {}
    void SetAs3DThumbnail() override {}
    void SetThumbnailPose(int thumbLayer) override;
    Shoalcore::ThumbnailParts ThumbnailParts() const override;

    void OnFrame() override;
    void OnDestroyed() override;

protected:
    template <class T>
    static T& CreateWrapper(const char* name, IAquarium* tank);
    platform::Ref<platform::Material> material() const;
    // Ask this instead of paused_ when deciding whether the animal may act: an egg rests even in a
    // running tank.
    bool IsPaused() const { return paused_ || isEgg_; }

private:
    // Null before loading, so each use needs a check.
    platform::Ref<IAnimal> animal_;
    Twin<IConnectorCreature> gfxCreature_;
    IAquarium* aquarium_ = nullptr;
    // Empty while the animal has its natural colours. Recolor fills it only if there is a material
    // to colour.
    std::optional<RecolorData> recolorData_;
    // Between 0 and 1, as SetSickness clamps it.
    float sickness_ = 0;
    bool paused_ = false, isEgg_ = false;
};

// Makes a new object with the wrapper on it and adds it to the tank, if there is one. The tank
// thus gets the creature before its animal has loaded, when its size is still 0 and its identifier
// empty.
template <class T>
T& ShcAnimal::CreateWrapper(const char* name, IAquarium* tank) {
    T& made = platform::Create(name).Add<T>();
    if (tank) tank->AddCreature(made);
    return made;
}

// Adds dirt that the crab stirs up from the gravel, and clears its brain whenever its position is
// reset.
class ShcCrab : public ShcAnimal {
public:
    static ShcCrab& Create(IAquarium* tank) { return CreateWrapper<ShcCrab>("CrabWrapper", tank); }

    CreatureType creatureType() const override { return CreatureType::CrabExternal; }
    void InitAfterLoad(IAnimal& animal, float relativeSize) override;
    void ResetPosition() override;
    void ClearBrain() override;

private:
    void StirUpDirt(platform::Vector3 position, float power);
};

// Differs from the base class only in its type and in passing knocks on to the animal.
class ShcTetrapod : public ShcAnimal {
public:
    static ShcTetrapod& Create(IAquarium* tank) { return CreateWrapper<ShcTetrapod>("TetrapodWrapper", tank); }

    CreatureType creatureType() const override { return CreatureType::TetrapodExternal; }
    void Knock() override;
};

// Starts at a random place in a random rotation and ignores requests to move or turn it. SetPose
// still works, so an egg can hold and turn it.
class ShcJelly : public ShcAnimal {
public:
    static ShcJelly& Create(IAquarium* tank) { return CreateWrapper<ShcJelly>("JellyWrapper", tank); }

    CreatureType creatureType() const override { return CreatureType::JellyExternal; }
    void InitAfterLoad(IAnimal& animal, float relativeSize) override;
    void ResetPosition() override;
    void MovePosition(platform::Vector3) override {} // it drifts with the water
    void MoveRotation(platform::Quaternion) override {}
    void OnFrame() override; // makes it glow at night

private:
    float glowVal_ = 0; // random, so that each one flickers differently
};

} // namespace Shoalcore
