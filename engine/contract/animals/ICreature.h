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

// What decides how a creature is framed in a picture.
struct ThumbnailParts {
    std::vector<platform::Vector3> vertices; // all that must be seen, in the frame of `placed`
    platform::Transform* placed = nullptr;   // moved and turned for the picture
};

// A living thing in the scene: fish, crab, jellyfish, newt or turtle. Ends with its scene object. Lengths in cm.
class ICreature {
public:
    virtual ~ICreature();

    virtual CreatureType creatureType() const = 0;
    // Its twin in the game, or none.
    virtual IConnectorCreature* gfxCreature() const = 0;
    virtual void SetGfxCreature(IConnectorCreature* twin) = 0;
    virtual IAquarium* aquarium() const = 0;
    virtual void SetAquarium(IAquarium* aquarium) = 0;

    virtual platform::SceneObject& sceneObject() const = 0;
    virtual platform::Transform& myTransform() const = 0;
    virtual platform::RigidBody* myRigidbody() const = 0; // jellyfish have none
    virtual platform::Vector3 centerPosition() const = 0;
    virtual platform::Box approxBounds() const = 0; // in its own frame
    virtual std::vector<platform::Collider*> Colliders() const = 0;

    // Keys of its textures and meshes; the second is empty for kinds that share no mesh.
    virtual std::string Identifier() const = 0;
    virtual std::string IdentifierForMesh() const = 0;
    virtual int32_t phenotypeRandomSeed() const = 0;
    virtual float SizeInCm() const = 0;
    virtual float SizeInCmScaled() const = 0; // grown
    virtual float Scale() const = 0;          // by how much it has grown since it was built
    virtual void SetScale(float scale) = 0;

    virtual void ResetPosition() = 0; // to a random place in its tank
    virtual void MovePosition(platform::Vector3 position) = 0;
    virtual void MoveRotation(platform::Quaternion rotation) = 0;
    virtual void ClearBrain() = 0; // forgets what it is about
    virtual void Knock() = 0;      // on the glass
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
    // Frozen within an egg.
    virtual bool IsEgg() const = 0;
    virtual void SetIsEgg(bool isEgg) = 0;

    virtual void SetCamera(platform::Camera* camera) = 0; // that mostly looks at it
    virtual void PrepareForScreenshot() = 0;
    virtual void SetAs3DThumbnail() = 0;
    virtual void SetThumbnailPose(int thumbLayer) = 0; // and puts all that is drawn on that layer
    virtual Shoalcore::ThumbnailParts ThumbnailParts() const = 0;
};

} // namespace Shoalcore
