#pragma once

#include "engine/contract/animals/CreatureEnums.h"
#include "engine/contract/animals/RecolorData.h"
#include "platform/maths/Geometry.h"
#include "platform/maths/Quaternion.h"

#include <optional>
#include <string>
#include <vector>

namespace platform {
class Camera;
class Collider;
class RigidBody;
class SceneObject;
class Transform;
} // namespace platform

namespace Shoalcore {

class IAquarium;
class IConnectorCreature;

// Data for the camera that takes a creature's thumbnail.
struct ThumbnailParts {
    std::vector<platform::Vector3> vertices; // everything that must be in the picture, in the local frame of `placed`
    platform::Transform* placed = nullptr;   // the object to move and turn for the picture
};

// An animal in the scene. It is destroyed together with its scene object. Lengths in cm.
class ICreature {
public:
    virtual ~ICreature();

    virtual CreatureType creatureType() const = 0;
    // The creature's twin in the graphics layer, or null.
    virtual IConnectorCreature* gfxCreature() const = 0;
    virtual void SetGfxCreature(IConnectorCreature* twin) = 0;
    virtual IAquarium* aquarium() const = 0;
    virtual void SetAquarium(IAquarium* aquarium) = 0;

    virtual platform::SceneObject& sceneObject() const = 0;
    virtual platform::Transform& myTransform() const = 0;
    virtual platform::RigidBody* myRigidbody() const = 0; // may be null
    virtual platform::Vector3 centerPosition() const = 0;
    virtual platform::Box approxBounds() const = 0; // in its local frame
    virtual std::vector<platform::Collider*> Colliders() const = 0;

    // Fish with the same Identifier share their textures, those with the same IdentifierForMesh share their mesh.
    virtual std::string Identifier() const = 0;
    virtual std::string IdentifierForMesh() const = 0;
    virtual int32_t phenotypeRandomSeed() const = 0;
    virtual float SizeInCm() const = 0;       // fish: size when the body was built; others: present size
    virtual float SizeInCmScaled() const = 0; // the present size
    // The present size: for fish as a share of SizeInCm, for others as a share of an adult's size.
    virtual float Scale() const = 0;
    virtual void SetScale(float scale) = 0;

    virtual void ResetPosition() = 0; // puts it at a new place in its tank
    virtual void MovePosition(platform::Vector3 position) = 0;
    virtual void MoveRotation(platform::Quaternion rotation) = 0;
    virtual void ClearBrain() = 0; // drops what it was about to do
    virtual void Knock() = 0;      // the player knocked on the glass
    virtual void Hide(bool hide) = 0;
    virtual void Pause(bool pause) = 0;
    virtual bool CanEatFood() const = 0;

    virtual void SetSelected(bool selected) = 0;
    virtual float sickness() const = 0; // 0 to 1
    virtual void SetSickness(float sickness) = 0;
    virtual const std::optional<RecolorData>& recolorData() const = 0;
    bool isRecolored() const { return recolorData().has_value(); }
    virtual void Recolor(const RecolorData& data) = 0;
    virtual void ResetColor() = 0;
    virtual bool IsEgg() const = 0;
    virtual void SetIsEgg(bool isEgg) = 0;

    virtual void SetCamera(platform::Camera* camera) = 0; // the camera that usually shows it
    virtual void PrepareForScreenshot() = 0;
    virtual void SetAs3DThumbnail() = 0;
    virtual void SetThumbnailPose(int thumbLayer) = 0; // shows it on this layer only and straightens its fins
    virtual Shoalcore::ThumbnailParts ThumbnailParts() const = 0;
};

} // namespace Shoalcore
