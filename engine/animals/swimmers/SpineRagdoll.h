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

// How a swimming animal is held together, and how the water brakes it.
struct SpineSettings {
    float drag = 3, spinDrag = 5; // with the power of its strokes they decide how fast it is
    float jointLimit = 25;        // degrees between neighbours
    int stiffFrom = 1000;         // bodies from there on hang on the one before without any turning: a shell

    static void Describe(platform::Fields<SpineSettings>& f);
};

// The physical body of a swimming animal with a spine: a head and a chain of jointed bodies behind it, moved by
// accelerations alone. At rest it looks along +z and its bones are not turned. It finds them by their names in the
// form:
//   "Head" at the neck's joint, above all others;
//   "Spine1", "Spine2" and so on towards the tail, each a body.
// All other bones are moved by the skin's owner: "Jaw", and limbs and fins, see ChildOfTwoBones.
class SpineRagdoll {
public:
    SpineRagdoll(const AnimalSkin& skin, const SpineSettings& settings);

    // Reasons to stand still.
    bool Paused() const { return paused_; }
    void SetPaused(bool paused);
    void MakeUnresponsive(bool unresponsive); // touches nothing, either
    bool Moves() const { return !paused_ && !unresponsive_; }

    // Of the head; all else comes along and rests.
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
    platform::Vector3 lastTargetVector() const { return lastTargetVector_; } // the way, turned to smoothly

protected:
    static constexpr float maxRotateAnglePerSec = 90;

    // How long the animal is in scene units, and what each body weighs.
    void Resize(float length, const std::vector<float>& masses);
    void TurnWay(platform::Vector3 target);
    // The head and its neighbour look along the way.
    void TurnHead(float force);
    void TurnBody(int i, platform::Quaternion wanted, float force);
    // Each body looks at the one before it, turned by `bend` degrees to the side.
    void AlignSpine(std::span<const float> bend = {});
    platform::Vector3 Reach(platform::Vector3 place, int i) const; // the acceleration that leads there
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
