#include "support/engine/BallFish.h"

#include "engine/base/EngineLayers.h"
#include "engine/contract/game/IConnectorCreature.h"
#include "engine/contract/tank/IAquarium.h"
#include "platform/drawing/Renderer.h"
#include "platform/maths/Random.h"
#include "platform/physics/Physics.h"
#include "platform/scene/World.h"
#include "scenes/Shapes.h"

namespace tests {

using namespace platform;

BallFish& BallFish::Create(float sizeInCm, Shoalcore::IAquarium* aquarium, int32_t seed) {
    const Shoalcore::EngineLayers& layers = Shoalcore::EngineLayers::Now();
    SceneObject& object = platform::Create("Ball");
    object.SetLayer(layers.fishPhyLayer);
    RigidBody& body = object.Add<RigidBody>([&](RigidBody& made) {
        made.SetGravity(false);
        made.SetDrag(1);
        made.SetSpinDrag(2);
        made.SetMass(sizeInCm * sizeInCm * sizeInCm / 2);
    });
    SphereCollider& collider = object.Add<SphereCollider>([&](SphereCollider& made) { made.SetRadius(sizeInCm / 2); });
    const Color colors[] = {
        {0.9f, 0.45f, 0.1f, 1}, {0.2f, 0.5f, 0.85f, 1}, {0.85f, 0.8f, 0.2f, 1}, {0.6f, 0.2f, 0.6f, 1}};
    SceneObject& drawn = scenes::Put("Gfx", scenes::Ball(sizeInCm / 2),
                                     scenes::Paint(colors[static_cast<uint32_t>(seed) % 4]), {}, &object.Transform());
    drawn.SetLayer(layers.fishGfxLayer);

    BallFish& ball = object.Add<BallFish>();
    ball.size_ = sizeInCm;
    ball.seed_ = seed;
    ball.body_ = &body;
    ball.collider_ = &collider;
    if (aquarium) aquarium->AddCreature(ball);
    return ball;
}

void BallFish::SetScale(float scale) {
    scale_ = scale;
    Transform().SetLocalScale({scale, scale, scale});
}

void BallFish::ResetPosition() {
    Target.reset();
    if (aquarium_) body_->SetPosition(aquarium_->GetRandomPosition(SizeInCmScaled() / 2));
}

void BallFish::Pause(bool pause) {
    paused_ = pause;
    body_->SetKinematic(pause);
    if (twin_) twin_->PauseEgg(pause);
}

void BallFish::SetThumbnailPose(int thumbLayer) {
    for (Renderer* renderer : Owner().GetAllInChildren<Renderer>()) renderer->Owner().SetLayer(thumbLayer);
}

Shoalcore::ThumbnailParts BallFish::ThumbnailParts() const {
    std::vector<Vector3> vertices;
    for (const MeshRenderer* renderer : Owner().GetAllInChildren<MeshRenderer>(false))
        for (const Vector3& vertex : renderer->Mesh()->Positions())
            vertices.push_back(Transform().PointToLocal(renderer->Transform().PointToWorld(vertex)));
    return {vertices, &Transform()};
}

Ref<Mesh> BallFish::BodyMesh() const { return Owner().GetInChildren<MeshRenderer>()->Mesh(); }

Ref<Texture> BallFish::colorTexture() const { return nullptr; }

void BallFish::EnableCustomization(std::span<const Shoalcore::CustomFishSprite> stickers) {
    Calls.push_back("EnableCustomization " + std::to_string(stickers.size()));
}

void BallFish::IgnoreCollisionWith(Collider& collider, bool ignore) {
    Physics::IgnorePair(*collider_, collider, ignore);
}

void BallFish::OnPhysicsStep() {
    if (paused_ || !aquarium_ || !Swims) return;
    const Vector3 position = body_->Position();
    if (!controlled_ && (!Target || Distance(position, *Target) < size_))
        Target = aquarium_->GetRandomPosition(SizeInCmScaled());
    if (!Target) return;
    const Vector3 way = *Target - position;
    if (way.Length() < 0.1f) return;
    body_->Push(way.Normalized() * (size_ * 2) + aquarium_->GetFlow(position) - body_->Velocity());
    // Turns slowly into the direction of movement. A fish's head points to -x.
    body_->SetRotation(Slerp(body_->Rotation(), FromTo({-1, 0, 0}, way.Normalized()), 0.05f));
}

void BallFish::OnDestroyed() {
    if (twin_) twin_->SetConnected(nullptr);
}

} // namespace tests
