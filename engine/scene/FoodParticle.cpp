#include "engine/scene/FoodParticle.h"

#include "engine/base/EngineLayers.h"
#include "engine/contract/tank/IAquarium.h"
#include "engine/scene/AquariumManager.h"
#include "engine/scene/FoodPool.h"
#include "platform/content/Content.h"
#include "platform/drawing/Renderer.h"
#include "platform/maths/Random.h"
#include "platform/physics/Collider.h"
#include "platform/physics/RigidBody.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/World.h"

#include <cmath>

namespace Shoalcore {

using namespace platform;

namespace {

constexpr float foodMass = 0.01f;  // g; the water surface doesn't push such light bodies down
constexpr float stillSpeed = 0.5f; // cm/s; sinking flakes are faster
constexpr Vector2 pictureCenters[] = {{0.25f, 0.25f}, {0.75f, 0.25f}, {0.75f, 0.75f}, {0.25f, 0.75f}};

} // namespace

Ref<Mesh> FoodParticle::MakePicture(int picture) {
    static constexpr Vector2 corners[] = {{-1, -1}, {1, -1}, {1, 1}, {-1, 1}};
    std::vector<Vector3> positions, normals;
    std::vector<Vector2> uvs;
    for (const float side : {1.0f, -1.0f})
        for (const Vector2 corner : corners) {
            positions.emplace_back(corner * 0.5f);
            normals.emplace_back(0.0f, 0.0f, side);
            uvs.push_back(pictureCenters[picture % 4] + corner * 0.25f);
        }
    const Ref<Mesh> mesh = New<Mesh>();
    mesh->SetPositions(std::move(positions));
    mesh->SetNormals(std::move(normals));
    mesh->SetUvs(0, std::span<const Vector2>(uvs));
    mesh->SetTriangles({0, 1, 2, 0, 2, 3, 4, 6, 5, 4, 7, 6});
    return mesh;
}

FoodParticle& FoodParticle::Create(FoodPool& pool, const Ref<Mesh>& picture) {
    const EngineLayers& layers = EngineLayers::Now();
    Content& files = World::Now().Content();
    SceneObject& object = platform::Create("Food", &pool.Manager().Transform());
    object.SetActive(false);
    object.SetLayer(layers.fishPhyLayer);
    FoodParticle& flake = object.Add<FoodParticle>();
    flake.pool_ = &pool;
    flake.body_ = &object.Add<RigidBody>([](RigidBody& body) {
        body.SetMass(foodMass);
        body.SetGravity(false);
        body.SetDrag(1);
        body.SetSpinDrag(2);
        body.SetInterpolated(true);
    });
    object.Add<BoxCollider>([&](BoxCollider& box) {
        box.SetSize(One * Width);
        box.SetMaterial(files.Find<PhysicsMaterial>("foodColliderMaterial"));
    });
    SceneObject& gfx = platform::Create("Gfx", &object.Transform());
    gfx.Transform().SetLocalEuler({90, 0, 0}); // the picture lies flat
    gfx.SetLayer(layers.decoGfxLayer);
    MeshRenderer& renderer = gfx.Add<MeshRenderer>();
    renderer.SetMesh(picture);
    renderer.SetMaterials({files.Load<Material>("materials/foodMaterial")});
    renderer.SetUsesProbes(false);
    flake.gfx_ = &gfx;
    return flake;
}

Vector3 FoodParticle::Position() const { return body_ ? body_->Position() : Transform().Position(); }

bool FoodParticle::LiesStill() const { return floatTime_ < -1 && body_->Velocity().Length() < stillSpeed; }

void FoodParticle::ActivateFood(Vector3 position, FoodType food, bool onWaterSurface) {
    if (Owner().Active() || !pool_->Activate(*this)) return;
    Random& chance = World::Now().Chance();
    const auto turn = [&] { return static_cast<float>(chance.Below(360)); };
    foodType_ = food;
    Vector3 angles{0, turn(), 0};
    if (!onWaterSurface) angles.x = turn(), angles.z = turn();
    floatTime_ = onWaterSurface ? chance.Float(0.5f, 2.5f) : chance.Float(0.1f, 0.5f);
    lifetime_ = maxFoodLifetimeInSeconds;
    downForce_ = chance.Float(3, 5);
    torque_.x = chance.Float(-1, 1);
    torque_.z = chance.Float(-1, 1);
    Owner().SetActive(true);
    Transform().SetPose(position, FromEuler(angles));
    gfx_->Transform().SetLocalScale(One);
    body_->SetVelocity({});
    body_->SetSpin({});
    SetPaused(pool_->Manager().PauseSimulation());
    pool_->Assign(*this);
}

void FoodParticle::DeactivateFood() {
    if (Owner().Active() && pool_->Deactivate(*this)) Owner().SetActive(false);
}

void FoodParticle::SetPaused(bool paused) { body_->SetKinematic(paused); }

void FoodParticle::OnPhysicsStep() {
    const IAquarium* tank = pool_->Manager().currentAquarium();
    if (pool_->Manager().PauseSimulation() || !tank) return;
    floatTime_ -= Clock::StepSeconds();
    lifetime_ -= Clock::StepSeconds();
    const Vector3 flow = tank->GetFlow(Position());
    if (floatTime_ > 0) {
        const float seconds = static_cast<float>(World::Now().Time().Seconds());
        body_->Push({flow.x, 0.5f * std::sin(downForce_ + 2 * seconds), flow.z});
    } else {
        body_->Push(flow - Vector3(0, downForce_, 0));
        body_->Turn(torque_ * (2 * tank->relativeFlow() + 1));
    }
    if (lifetime_ < 1) gfx_->Transform().SetLocalScale(One * Max(lifetime_, 0.0f));
    if (lifetime_ <= 0) DeactivateFood();
}

} // namespace Shoalcore
