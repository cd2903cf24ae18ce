#include "engine/base/EngineLayers.h"
#include "engine/contract/tank/IAquarium.h"
#include "engine/fish/N_Fish.h"
#include "engine/fish/ragdoll/N_FishRagdoll.h"
#include "engine/species/FishData.h"
#include "platform/physics/PhysicsWorld.h"
#include "platform/physics/RigidBody.h"
#include "platform/scene/World.h"

namespace Shoalcore {

using namespace platform;

namespace {

constexpr float MostBeyond = 0.1f;   // cm that a fish may get behind the glass when others push it
constexpr float MostInStone = 0.01f; // lengths of the fish that its snout may get into a stone
// How much of the way back a fish takes in each step if only its tail fin is behind the glass. A long fin gets there
// with each beat, and a fish that gave way at once would hop.
constexpr float ShareForFin = 0.2f;

} // namespace

// Forces alone don't keep a fish in the tank if many others push it, and thin tails slip through the glass. So this
// moves the fish back after each physics step.
void N_FishRagdoll::KeepOut() {
    if (parent_.playerControlled()) return;
    if (const IAquarium* tank = GlassAround()) KeepIn(*tank);
    KeepSnoutOut();
}

const IAquarium* N_FishRagdoll::GlassAround() const {
    const IAquarium* tank = parent_.aquarium();
    return tank && tank->Kind() != AquariumKind::Habitat && !parent_.playerControlled() ? tank : nullptr;
}

void N_FishRagdoll::GiveWay(Vector3 offset) {
    const Vector3 way = offset.Normalized();
    for (RigidBody* body : bodies_) {
        body->Shift(offset);
        const Vector3 velocity = body->Velocity();
        if (const float against = Dot(velocity, way); against < 0) body->SetVelocity(velocity - way * against);
    }
}

Vector3 N_FishRagdoll::BackInside(const IAquarium& tank, size_t index) const {
    const RigidBody& body = *bodies_[index];
    const Outline& outline = outlines_[index];
    const Vector3 place = body.Position();
    Vector3 inside = place;
    if (!tank.SetPositionInsideBorders(inside, One * (outline.radius * parent_.Scale()))) return {};
    Vector3 low, high;
    for (const Vector3 corner : outline.corners) {
        const Vector3 at = place + body.Rotation() * (corner * parent_.Scale());
        inside = at;
        if (!tank.SetPositionInsideBorders(inside, One * -MostBeyond)) continue;
        low = Min(low, inside - at);
        high = Max(high, inside - at);
    }
    return (low + high) * (outline.isSoft ? ShareForFin : 1);
}

Vector3 N_FishRagdoll::BackInside(const IAquarium& tank) const {
    Vector3 low, high;
    for (size_t i = 0; i < bodies_.size(); ++i) {
        const Vector3 back = BackInside(tank, i);
        low = Min(low, back);
        high = Max(high, back);
    }
    return low + high;
}

void N_FishRagdoll::KeepIn(const IAquarium& tank) {
    if (const Vector3 back = BackInside(tank); back != Vector3()) GiveWay(back);
    // A fish that doesn't fit between two panes must bend: move each of its bodies by itself.
    for (size_t i = 0; i < bodies_.size(); ++i)
        if (const Vector3 back = BackInside(tank, i); back != Vector3()) bodies_[i]->Shift(back);
}

// Moves a fast fish back if its snout is in an obstacle: in a single step, the snout can get there before the physics
// notices the contact.
void N_FishRagdoll::KeepSnoutOut() {
    const RigidBody& head = headRigidbody();
    const float length = parent_.SizeInCmScaled();
    const Vector3 heading = -(head.Rotation() * AxisX);
    if (head.Velocity().Length() * Clock::StepSeconds() < MostInStone * length) return;
    const Vector3 snout = head.Position() + head.Rotation() * (snout_ * parent_.Scale());
    const Vector3 neck = snout - heading * (distToNeck_ * parent_.Scale());
    const auto hit = PhysicsOf(parent_.Owner())
                         .Raycast({neck, heading}, Distance(neck, snout),
                                  EngineLayers::Now().fishDecoCollisionNoPlantsLayers, Triggers::Ignore);
    if (!hit) return;
    const float depth = Dot(hit->Point - snout, hit->Normal) - MostInStone * length;
    if (depth > 0) GiveWay(hit->Normal * depth);
}

} // namespace Shoalcore
