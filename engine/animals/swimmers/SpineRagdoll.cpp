#include "engine/animals/swimmers/SpineRagdoll.h"

#include "engine/animals/AnimalSkin.h"
#include "engine/base/EngineLayers.h"
#include "engine/maths/ShcHelper.h"
#include "platform/content/Content.h"
#include "platform/drawing/Mesh.h"
#include "platform/drawing/Renderer.h"
#include "platform/maths/RotationController.h"
#include "platform/physics/Collider.h"
#include "platform/physics/Joint.h"
#include "platform/physics/Physics.h"
#include "platform/physics/RigidBody.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/World.h"

#include <algorithm>
#include <stdexcept>

namespace Shoalcore {

using namespace platform;

namespace {

constexpr float KdMult = 0.001f, SpineForce = 100, BendForce = 400;

// Returns the vertices that follow this bone more than any other, in the bone's frame.
std::vector<Vector3> HullAround(const Mesh& mesh, int bone, const Transform& frame) {
    const auto positions = mesh.Positions();
    const auto weights = mesh.BoneWeights();
    std::vector<Vector3> corners;
    for (size_t i = 0; i < positions.size(); ++i) {
        const auto& [bones, shares] = weights[i];
        const auto most = std::max_element(shares.begin(), shares.end()) - shares.begin();
        if (bones[static_cast<size_t>(most)] == bone) corners.push_back(frame.PointToLocal(positions[i]));
    }
    return corners;
}

} // namespace

void SpineSettings::Describe(Fields<SpineSettings>& f) {
    f("drag", &SpineSettings::drag).AtLeast(0);
    f("spinDrag", &SpineSettings::spinDrag).AtLeast(0);
    f("jointLimit", &SpineSettings::jointLimit).AtLeast(0).AtMost(90);
    f("stiffFrom", &SpineSettings::stiffFrom).AtLeast(1);
}

SpineRagdoll::SpineRagdoll(const AnimalSkin& skin, const SpineSettings& settings) {
    const auto number = [&](const std::string& name) {
        const auto& all = skin.bones();
        const auto found = std::ranges::find_if(all, [&](const auto& bone) { return bone->Owner().Name() == name; });
        return found == all.end() ? -1 : static_cast<int>(found - all.begin());
    };
    const int layer = EngineLayers::Now().fishPhyLayer;
    Transform* head = nullptr;
    for (int i = 0;; ++i) {
        const int at = number(i == 0 ? "Head" : "Spine" + std::to_string(i));
        if (at < 0) break;
        Transform& bone = skin.bone(static_cast<size_t>(at));
        std::vector<Vector3> corners = HullAround(*skin.renderer().Mesh(), at, bone);
        if (head) bone.SetParent(head);
        SceneObject& object = bone.Owner();
        object.SetLayer(layer);
        RigidBody* before = bodies_.empty() ? nullptr : bodies_.back().Get();
        bodies_.emplace_back(&object.Add<RigidBody>([&](RigidBody& body) {
            body.SetGravity(false);
            body.SetDrag(settings.drag);
            body.SetSpinDrag(settings.spinDrag);
            body.SetInterpolated(true);
            body.SetMaxSpin(20);
            body.SetMaxPushOut(50);
        }));
        if (!corners.empty())
            colliders_.push_back(&object.Add<HullCollider>([&](HullCollider& hull) {
                hull.SetCorners(std::move(corners));
                hull.SetMaterial(World::Now().Content().Find<PhysicsMaterial>("fishColliderMaterial"));
            }));
        if (before) {
            const bool stiff = i >= settings.stiffFrom;
            joints_.push_back(&object.Add<Joint>([&](Joint& joint) {
                const JointAxis bends = stiff ? JointAxis::Locked : JointAxis::Limited;
                joint.SetAngular(bends, bends, bends);
                joint.SetLimitsX(-settings.jointLimit, settings.jointLimit);
                joint.SetLimitY(settings.jointLimit);
                joint.SetLimitZ(settings.jointLimit / 2);
                joint.SetProjectDistance(0.1f);
                joint.SetProjectAngle(2);
            }));
            joints_.back()->Connect(before);
        } else {
            head = &bone;
        }
    }
    if (!head) throw std::runtime_error("the body has no bone \"Head\"");
    for (size_t a = 0; a < colliders_.size(); ++a)
        for (size_t b = 0; b < a; ++b) Physics::IgnorePair(*colliders_[a], *colliders_[b]);
    stiffFrom_ = Min(settings.stiffFrom, count());
    lastTargetVector_ = head->Forward();
    lastTargetRotation_ = head->Rotation();
}

Transform& SpineRagdoll::bone(int i) const { return body(i).Transform(); }

void SpineRagdoll::SetPaused(bool paused) {
    paused_ = paused;
    Refresh();
}

void SpineRagdoll::MakeUnresponsive(bool unresponsive) {
    unresponsive_ = unresponsive;
    Refresh();
}

void SpineRagdoll::Refresh() {
    for (const Ref<RigidBody>& body : bodies_) {
        body->SetKinematic(!Moves());
        body->SetCollides(!unresponsive_);
    }
}

void SpineRagdoll::MovePosition(Vector3 position) {
    head().SetPosition(position);
    Rest();
}

void SpineRagdoll::MoveRotation(Quaternion rotation) {
    head().SetRotation(rotation);
    lastTargetRotation_ = rotation;
    lastTargetVector_ = rotation.Forward();
    Rest();
}

void SpineRagdoll::Rest() {
    for (const Ref<RigidBody>& body : bodies_) {
        body->SetVelocity({});
        body->SetSpin({});
    }
}

void SpineRagdoll::ExcludeColliders(std::span<Collider* const> others) {
    for (Collider* own : colliders_)
        for (Collider* other : others) Physics::IgnorePair(*own, *other);
}

void SpineRagdoll::Resize(float length, const std::vector<float>& masses) {
    head().SetLocalScale(One * length);
    for (size_t i = 0; i < bodies_.size(); ++i) bodies_[i]->SetMass(masses[i]);
}

void SpineRagdoll::TurnWay(Vector3 target) {
    lookAtTargetFactor_ = 0.5f + 0.5f * Dot(body(0).Rotation().Forward(), target);
    lastTargetVector_ = RotateTowards(lastTargetVector_, target, maxRotateAnglePerSec * Clock::StepSeconds(), 1);
}

void SpineRagdoll::TurnHead(float force) {
    lastTargetRotation_ = Lerp(LookRotation(lastTargetVector_), lastTargetRotation_, 0.5f);
    for (int i = 0; i < Min(2, count()); ++i) TurnBody(i, lastTargetRotation_, force);
}

void SpineRagdoll::TurnBody(int i, Quaternion wanted, float force) {
    const RotationController control{force, force * KdMult};
    RigidBody& turned = body(i);
    turned.Turn(control.Acceleration(turned.Rotation(), wanted, turned.Spin(), Clock::StepSeconds()));
}

void SpineRagdoll::AlignSpine(std::span<const float> bend) {
    for (int i = 1; i < count(); ++i) {
        const Quaternion wanted = LookRotation(body(i - 1).Position() - body(i).Position());
        if (bend.empty())
            TurnBody(i, wanted, (1 - static_cast<float>(i) / static_cast<float>(count())) * SpineForce);
        else
            TurnBody(i, wanted * AngleAxis(bend[static_cast<size_t>(i)], AxisY), BendForce);
    }
}

Vector3 SpineRagdoll::Reach(Vector3 place, int i) const {
    return ShcHelper::GetAccelerationToReachPoint(place, body(i).Position(), body(i).Velocity(), Clock::StepSeconds());
}

} // namespace Shoalcore
