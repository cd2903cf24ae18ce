#include "engine/base/EngineLayers.h"
#include "engine/contract/IAquarium.h"
#include "engine/fish/N_Fish.h"
#include "engine/fish/ragdoll/N_FishRagdoll.h"
#include "engine/species/FishData.h"
#include "platform/physics/PhysicsWorld.h"
#include "platform/physics/RigidBody.h"
#include "platform/scene/Transform.h"
#include "platform/scene/World.h"

namespace Shoalcore {

using namespace platform;

namespace {

constexpr float MostBeyond = 0.1f;   // cm that a spine may lie behind the glass, where others push
constexpr float MostInStone = 0.01f; // lengths of the fish, for its snout

} // namespace

// Forces alone lose against a crowd, and thin tails slip through. So after each step the whole fish gives way by as
// much as its worst part is off; the joints feel nothing of it.
void N_FishRagdoll::KeepOut() {
    if (parent_.playerControlled()) return;
    const IAquarium* tank = parent_.aquarium();
    if (tank && tank->Kind() != AquariumKind::Habitat) KeepIn(*tank);
    KeepSnoutOut();
}

void N_FishRagdoll::GiveWay(Vector3 offset) {
    const Vector3 way = offset.Normalized();
    for (RigidBody* body : bodies_) {
        body->Shift(offset);
        const Vector3 velocity = body->Velocity();
        if (const float against = Dot(velocity, way); against < 0) body->SetVelocity(velocity - way * against);
    }
}

void N_FishRagdoll::KeepIn(const IAquarium& tank) {
    const auto off = [&](const RigidBody& body) {
        const Vector3 place = body.Position();
        Vector3 inside = place;
        return tank.SetPositionInsideBorders(inside, One * -MostBeyond) ? inside - place : Vector3();
    };
    Vector3 low, high;
    for (const RigidBody* body : bodies_) {
        const Vector3 back = off(*body);
        low = Min(low, back);
        high = Max(high, back);
    }
    if (low == high) return;
    GiveWay(low + high);
    // What doesn't fit between two panes bends.
    for (RigidBody* body : bodies_)
        if (const Vector3 back = off(*body); back != Vector3()) body->Shift(back);
}

// Who is in a hurry gets into a stone before the solver sees it coming.
void N_FishRagdoll::KeepSnoutOut() {
    const RigidBody& head = headRigidbody();
    const float length = parent_.SizeInCmScaled();
    const Vector3 heading = -(head.Rotation() * AxisX);
    if (Dot(head.Velocity(), heading) * Clock::StepSeconds() < MostInStone * length) return;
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
