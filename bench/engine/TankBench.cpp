// Limits for a full tank (150 × 60 × 60 cm, 50 fish, 40 decorations, lawns), without a graphics card. A frame takes at
// most 6 times as long as a step of the same bodies in the physics library alone. It has at most 190 draw calls, of
// which at most 90 are for the fish with their shadows; a frame of an empty tank has 25. Reading the water's current at
// a point takes at most 1.5 times as long as its formula alone.
#include "engine/RegisterTypes.h"
#include "engine/scene/AquariumManager.h"
#include "engine/tank/water/TankCurrent.h"
#include "platform/drawing/Device.h"
#include "platform/host/Packages.h"
#include "platform/maths/Random.h"
#include "platform/physics/Collider.h"
#include "platform/physics/Joint.h"
#include "platform/physics/RigidBody.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/World.h"
#include "scenes/engine/ShownTank.h"

#include <benchmark/benchmark.h>
#include <btBulletDynamicsCommon.h>

#include <BulletCollision/CollisionShapes/btHeightfieldTerrainShape.h>

#include <cmath>
#include <map>

namespace Shoalcore {
namespace {

using namespace platform;

// Shows a tank in a world of its own and times its frames and draw calls. For comparison, BareCopy
// rebuilds the bodies, colliders and joints of that world directly in Bullet and steps them there.
// The last two benchmarks time the water's current at fixed random points against its bare
// formula. The device must be running before the world is created, and the world must be gone
// before the device stops.
class ShownWorld {
public:
    explicit ShownWorld(const char* tank, bool fish = true) {
        Device::Start({.Kind = DeviceKind::Null, .Width = 960, .Height = 540, .Title = ""});
        world_ = std::make_unique<World>(WorldSettings{.Seed = 1, .ContentFolder = CONTENT_FOLDER});
        AddPackages(*world_);
        RegisterEngineTypes(world_->Content());
        scenes::ShownTank::Show(tank,
                                [fish](scenes::ShownTankData& data) {
                                    // Without creatures, the rest of the tank stays the same, so
                                    // the difference in draw calls between Full and FullButForFish
                                    // is the share of the fish.
                                    if (!fish) data.creatures.clear();
                                })
            .Manager()
            .Options()
            .Change(scenes::DisplayQualities()[1]);
        // Two seconds of frames, so that loading and the first movements are over before
        // measuring.
        for (int i = 0; i < 120; ++i) Frame();
    }
    ~ShownWorld() {
        // Releases the world here, because members are destroyed only after this body and so after
        // Stop.
        world_ = nullptr;
        Device::Stop();
    }
    void Frame() { world_->Frame(1.0 / 60); }

private:
    std::unique_ptr<World> world_;
};

void Frames(benchmark::State& state, const char* tank, bool fish) {
    ShownWorld world(tank, fish);
    double draws = 0, most = 0;
    for (auto _ : state) {
        world.Frame();
        draws += Device::Counts().Draws;
        most = std::max<double>(most, Device::Counts().Draws);
    }
    // The average per frame, while most keeps the costliest single frame.
    state.counters["draws"] = draws / static_cast<double>(state.iterations());
    state.counters["most"] = most;
}
BENCHMARK_CAPTURE(Frames, Full, "FullTank", true)->Unit(benchmark::kMicrosecond)->Iterations(600);
BENCHMARK_CAPTURE(Frames, FullButForFish, "FullTank", false)->Unit(benchmark::kMicrosecond)->Iterations(600);
// The flag is true here just to leave the tank's data unchanged.
BENCHMARK_CAPTURE(Frames, Empty, "EmptyTank", true)->Unit(benchmark::kMicrosecond)->Iterations(600);

btVector3 ToBullet(Vector3 v) { return {v.x, v.y, v.z}; }
// Carries over position and rotation but no scale, as a btTransform is meant for rigid poses. Copy
// deals with scale in the shapes.
btTransform PoseOf(const Transform& at) {
    const Quaternion turn = at.Rotation();
    return btTransform(btQuaternion(turn.x, turn.y, turn.z, turn.w), ToBullet(at.Position()));
}

// Copies the bodies, joints and solid colliders of the current world to the physics library. Bodies that sleep or are
// kinematic are fixed there.
class BareCopy {
public:
    // The order matters: bodies come first, because joints are looked up in byBody_ by the bodies
    // that they connect. Colliders without a body are added in between as fixed obstacles.
    BareCopy() {
        world_.setGravity({0, 0, 0});
        // Spares Bullet from updating the bounds of resting and fixed bodies in each step.
        world_.setForceUpdateAllAabbs(false);
        for (RigidBody* body : World::Now().FindAll<RigidBody>()) {
            auto whole = std::make_unique<btCompoundShape>();
            // The inverse pose turns a collider's place in the world into one relative to its
            // body: unrotated, a body at x = 10 and a collider at 12 give 2.
            const btTransform home = PoseOf(body->Transform()).inverse();
            for (const Collider* collider : body->Colliders())
                if (btCollisionShape* const shape = collider->Trigger() ? nullptr : Copy(*collider))
                    whole->addChildShape(home * PoseOf(collider->Transform()), shape);
            // A body with triggers alone, or with colliders that Copy doesn't know, gets no entry
            // in byBody_; its joints are skipped below.
            if (whole->getNumChildShapes() == 0) continue;
            const bool single = whole->getNumChildShapes() == 1;
            // Taken before whole is moved into shapes_. The pointer stays valid, since the move
            // hands over ownership and leaves the shape where it is.
            btCollisionShape* const shape = single ? whole->getChildShape(0) : whole.get();
            shapes_.push_back(std::move(whole));
            const bool moves = !body->Kinematic() && !body->Asleep();
            // Bullet treats a body of mass 0 as static.
            byBody_[body] = &Add(*shape, PoseOf(body->Transform()), moves ? body->Mass() : 0);
            if (moves) moving_.push_back(byBody_[body]);
        }
        for (const Collider* collider : World::Now().FindAll<Collider>())
            if (!collider->Trigger() && !collider->Owner().GetInParents<RigidBody>())
                if (btCollisionShape* const shape = Copy(*collider)) Add(*shape, PoseOf(collider->Transform()), 0);
        for (const Joint* joint : World::Now().FindAll<Joint>()) {
            const auto a = byBody_.find(joint->Connected()), b = byBody_.find(joint->Owner().Get<RigidBody>());
            // Also skips joints that are connected to no body, as a null pointer is never a key.
            if (a == byBody_.end() || b == byBody_.end()) continue;
            // The pose of b relative to a becomes the joint's frame on a, and the identity its
            // frame on b. Both frames therefore coincide at the start, and the joint doesn't pull
            // the bodies together in the first step.
            const btTransform here = b->second->getWorldTransform(), there = a->second->getWorldTransform();
            auto copy = std::make_unique<btGeneric6DofSpring2Constraint>(*a->second, *b->second, there.inverse() * here,
                                                                         btTransform::getIdentity(), RO_ZXY);
            // Equal limits lock all three directions, so the bodies can only turn against each
            // other. The angles are in radians, with the widest range of about 29 degrees to each
            // side around y. All joints get the same limits.
            copy->setLinearLowerLimit({0, 0, 0});
            copy->setLinearUpperLimit({0, 0, 0});
            copy->setAngularLowerLimit({-0.03f, -0.5f, -0.08f});
            copy->setAngularUpperLimit({0.03f, 0.5f, 0.08f});
            // The true turns off collisions between the two connected bodies.
            world_.addConstraint(copy.get(), true);
            joints_.push_back(std::move(copy));
        }
    }
    ~BareCopy() {
        // The world keeps plain pointers and is declared before the lists, so it is destroyed
        // after them. Joints and bodies must leave it first, and joints go before the bodies to
        // which they refer.
        for (const auto& joint : joints_) world_.removeConstraint(joint.get());
        for (const auto& body : bodies_) world_.removeRigidBody(body.get());
    }
    void Step(Random& random) {
        for (btRigidBody* body : moving_) {
            body->activate(true);
            // Keeps nine tenths of the speed and adds a random push. The bodies stay in motion,
            // yet repeated pushes can add up to at most ten times a single one, as 1 / (1 - 0.9) =
            // 10.
            body->setLinearVelocity(body->getLinearVelocity() * 0.9f + ToBullet(random.OnSphere()));
            body->setAngularVelocity(body->getAngularVelocity() * 0.9f + ToBullet(random.OnSphere() * 0.1f));
        }
        // With 0 substeps, Bullet takes exactly one step of the given length and doesn't split or
        // interpolate it.
        world_.stepSimulation(1.0f / 60, 0);
    }
    size_t Moving() const { return moving_.size(); }

private:
    // Returns a new shape that shapes_ owns, or null for a kind of collider without a counterpart
    // here; callers leave those out.
    btCollisionShape* Copy(const Collider& collider) {
        const Vector3 scale = collider.Transform().Scale();
        std::unique_ptr<btCollisionShape> made;
        if (const auto* hull = dynamic_cast<const HullCollider*>(&collider)) {
            auto shape = std::make_unique<btConvexHullShape>();
            for (const Vector3 corner : hull->Corners()) shape->addPoint(ToBullet(corner * scale));
            made = std::move(shape);
        } else if (const auto* box = dynamic_cast<const BoxCollider*>(&collider)) {
            // Bullet expects half the edge lengths: a box of 2 × 4 × 6 becomes 1, 2, 3.
            made = std::make_unique<btBoxShape>(ToBullet(box->Size() * scale * 0.5f));
        } else if (const auto* ball = dynamic_cast<const SphereCollider*>(&collider)) {
            made = std::make_unique<btSphereShape>(ball->Radius() * scale.x);
        } else if (const auto* rod = dynamic_cast<const CapsuleCollider*>(&collider)) {
            // Bullet's height is the distance between the centres of the two round ends, so both
            // radii are taken off: height 5 with radius 1 gives 3. The lower limit keeps short
            // capsules from getting a height of zero or less.
            made = std::make_unique<btCapsuleShape>(rod->Radius(), Max(rod->Height() - 2 * rod->Radius(), 0.01f));
        } else if (const auto* ground = dynamic_cast<const TerrainCollider*>(&collider)) {
            const int side = ground->Side();
            // A row of 33 points has 32 cells, so a size of 60 gives cells of 1.875. Side must be
            // at least 2, or this divides by zero.
            const Vector3 size = ground->Size(), cell = size * (1 / static_cast<float>(side - 1));
            // Bullet doesn't copy the heights but keeps the pointer, so the collider must outlive
            // this shape.
            auto field =
                std::make_unique<btHeightfieldTerrainShape>(side, side, ground->Heights().data(), 0.0f, 1.0f, 1, false);
            field->setLocalScaling({cell.x, size.y, cell.z});
            auto moved = std::make_unique<btCompoundShape>();
            // Bullet centres a height field on its origin, whereas the terrain starts at its
            // corner. Half the size makes up for that.
            moved->addChildShape(btTransform(btQuaternion::getIdentity(), ToBullet(size * 0.5f)), field.get());
            shapes_.push_back(std::move(field));
            made = std::move(moved);
        } else {
            return nullptr;
        }
        shapes_.push_back(std::move(made));
        return shapes_.back().get();
    }
    btRigidBody& Add(btCollisionShape& shape, const btTransform& at, float mass) {
        btVector3 inertia(0, 0, 0);
        if (mass > 0) shape.calculateLocalInertia(mass, inertia);
        bodies_.push_back(
            std::make_unique<btRigidBody>(btRigidBody::btRigidBodyConstructionInfo(mass, nullptr, &shape, inertia)));
        // Without a motion state, the pose has to be set by hand. This comes before the body is
        // added, because the world computes its bounds at that moment and doesn't refresh them
        // later for fixed bodies.
        bodies_.back()->setWorldTransform(at);
        world_.addRigidBody(bodies_.back().get());
        return *bodies_.back();
    }

    btDefaultCollisionConfiguration configuration_;
    btCollisionDispatcher dispatcher_{&configuration_};
    btDbvtBroadphase broadphase_;
    btSequentialImpulseConstraintSolver solver_;
    // Refers to the four members above, which therefore have to be declared, and so constructed,
    // before it.
    btDiscreteDynamicsWorld world_{&dispatcher_, &broadphase_, &solver_, &configuration_};
    // Owns the shapes; bodies and compounds refer to them by plain pointers, which stay valid when
    // the vector grows.
    std::vector<std::unique_ptr<btCollisionShape>> shapes_;
    std::vector<std::unique_ptr<btRigidBody>> bodies_;
    std::vector<std::unique_ptr<btTypedConstraint>> joints_;
    std::map<const RigidBody*, btRigidBody*> byBody_;
    std::vector<btRigidBody*> moving_;
};

void BareBodiesOfTank(benchmark::State& state) {
    ShownWorld world("FullTank");
    // Declared after world so that it is destroyed first, since its height fields read the heights
    // of the world's terrain. The world itself stands still while the copy is stepped.
    BareCopy copy;
    Random random(1);
    for (auto _ : state) copy.Step(random);
    state.counters["bodies"] = static_cast<double>(copy.Moving());
}
BENCHMARK(BareBodiesOfTank)->Unit(benchmark::kMicrosecond)->Iterations(600);

std::vector<Vector3> Points() {
    // The fixed seed gives both benchmarks the same points, spread over 150 × 60 × 60 cm.
    Random random(1);
    std::vector<Vector3> points(10'000);
    for (Vector3& point : points) {
        const float x = random.Float(-75, 75), y = random.Float(-30, 30), z = random.Float(-30, 30);
        point = {x, y, z};
    }
    return points;
}

void Current(benchmark::State& state) {
    const std::vector<Vector3> points = Points();
    TankCurrent current;
    const FlowSource filter({75, 30, 0}, {-1, 0, 0}, 0.5f, 15, 100);
    current.Create({{}, {75, 30, 30}}, {&filter, 1});
    for (auto _ : state)
        for (const Vector3 point : points) benchmark::DoNotOptimize(current.At(point, 1, 0.5f));
}
BENCHMARK(Current)->Unit(benchmark::kMicrosecond);

void BareFormula(benchmark::State& state) {
    const std::vector<Vector3> points = Points();
    for (auto _ : state)
        for (const Vector3 point : points) {
            // The 1 and the factor 0.5 below are the values that Current passes to At. s stays
            // between -7.5 and 7.5, and each component of the result between -0.5 and 0.5.
            const float s = std::sin(point.x + point.y + point.z + 1) * 7.5f;
            benchmark::DoNotOptimize(Vector3(std::sin(s), std::sin(1.3f * s), std::cos(1.14f * s)) * 0.5f);
        }
}
BENCHMARK(BareFormula)->Unit(benchmark::kMicrosecond);

} // namespace
} // namespace Shoalcore
