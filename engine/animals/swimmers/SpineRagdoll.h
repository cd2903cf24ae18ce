#pragma once

#include "platform/maths/Quaternion.h"
#include "platform/scene/Ref.h"

#include <cstdint>
#include <span>
#include <vector>

namespace platform {
class Collider;
class Joint;
class RigidBody;
class SceneObject;
class Transform;
template <class T>
class Fields;
} // namespace platform

namespace Shoalcore {

class AnimalSkin;

struct SpineSettings {
    float drag = 3, spinDrag = 5; // how strongly the water slows down its movement and its rotation
    float jointLimit = 25;        // maximum angle between neighbours, in degrees
    int stiffFrom = 1000;         // from this part of the spine on, the joints are rigid, as in a shell

    static void Describe(platform::Fields<SpineSettings>& f);
};

// The physical body of a swimming animal with a spine: a head and a chain of jointed parts behind it. At rest it looks
// along +z, and its bones aren't rotated. The constructor finds the bones by their names:
//     "Head" is at the snout; all other bones descend from it in the tree.
//     "Spine1", "Spine2" and so on follow towards the tail.
// The head and each bone of the spine get a rigid body. Other bones, such as "Jaw", limbs and fins, must be moved by
// the animal's own class.
class SpineRagdoll {
public:
    SpineRagdoll(const AnimalSkin& skin, const SpineSettings& settings);

    // The animal stands still while it is paused or unresponsive.
    bool Paused() const { return paused_; }
    void SetPaused(bool paused);
    void MakeUnresponsive(bool unresponsive); // also turns off its collisions
    bool Moves() const { return !paused_ && !unresponsive_; }

    // MovePosition and MoveRotation place the head. The other parts move with it, and all of them lose their speed.
    void MovePosition(platform::Vector3 position);
    void MoveRotation(platform::Quaternion rotation);
    void ExcludeColliders(std::span<platform::Collider* const> others);

    int count() const { return static_cast<int>(bodies_.size()); }
    platform::RigidBody& body(int i) const { return *bodies_[static_cast<size_t>(i)]; } // 0 is the head
    platform::Transform& bone(int i) const;
    platform::Transform& head() const { return bone(0); }
    platform::Transform& middle() const { return bone((count() - 1) / 2); }

    // 0: the head looks away from where the brain wants to go, 1: it looks there.
    float lookAtTargetFactor() const { return lookAtTargetFactor_; }
    platform::Vector3 lastTargetVector() const { return lastTargetVector_; } // direction to the target, smoothed

protected:
    static constexpr float maxRotateAnglePerSec = 90;

    // Sets the length of the whole animal (in scene units) and the mass of each part.
    void Resize(float length, const std::vector<float>& masses);
    void TurnWay(platform::Vector3 target);
    // Turns the head and the next part towards lastTargetVector.
    void TurnHead(float force);
    void TurnBody(int i, platform::Quaternion wanted, float force);
    // Turns each part towards the previous one, plus `bend` degrees to the right.
    void AlignSpine(std::span<const float> bend = {});
    // Returns an acceleration for RigidBody::Push that draws part `i` gradually towards `place`. Its value is the
    // change of velocity that would take the part there within one physics step.
    platform::Vector3 Reach(platform::Vector3 place, int i) const;
    platform::Quaternion lastTargetRotation() const { return lastTargetRotation_; }
    int stiffFrom() const { return stiffFrom_; } // the first body of a shell; count() without one
    bool hasShell() const { return stiffFrom_ < count(); }

private:
    void Refresh();
    void Rest();

    std::vector<platform::Ref<platform::RigidBody>> bodies_;
    std::vector<platform::Joint*> joints_;
    std::vector<platform::Collider*> colliders_;
    int stiffFrom_ = 0;
    bool paused_ = false, unresponsive_ = false;
    float lookAtTargetFactor_ = 0;
    platform::Quaternion lastTargetRotation_;
    platform::Vector3 lastTargetVector_;
};

} // namespace Shoalcore
