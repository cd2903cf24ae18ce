#pragma once

#include "platform/physics/BulletMath.h"

#include <BulletDynamics/ConstraintSolver/btTypedConstraint.h>

#include <memory>

namespace platform {

class Actor;
class BulletWorld;
class Joint;

// Holds the two bodies of a Joint together, by constraints in Bullet's world. All fields that Project needs lie in one
// line of memory, see Actor.
class alignas(64) JointWorks {
public:
    JointWorks(Joint& joint, Actor& own, Actor& connected);
    ~JointWorks();
    JointWorks(const JointWorks&) = delete;

    // After a step that has moved a body: puts the own one back if the joint has come apart or bends too far.
    void Project();

    Actor& Own() const { return own_; }
    Actor& Connected() const { return connected_; }

private:
    Joint& joint_;
    Actor &own_, &connected_;
    Vector3 ownAnchor_, connectedAnchor_; // scaled, in the frames of the objects
    Quaternion frame_;                    // of the joint, in the own body's frame
    BulletWorld& world_;
    std::unique_ptr<btTypedConstraint> limits_, drive_;
};

} // namespace platform
