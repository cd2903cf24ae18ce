// Limits for these measurements. A physics step of a tank with 50 fish, 240 decorations and its ground takes at most
// 0.6 times as long as in the physics library alone. A capsule query takes at most a quarter of the time of the
// library's contact test. Letting a stone fall among 300 fixed decorations takes at most 1.5 times as long as letting
// it fall alone. Adding 1,000 fixed colliders at once takes at most 12 times as long as adding 100. In a heap of 40
// stones, the last one falls asleep after at most 30 seconds of the simulation (the counter "seconds").
#include "platform/maths/Random.h"
#include "platform/physics/Collider.h"
#include "platform/physics/Joint.h"
#include "platform/physics/Physics.h"
#include "platform/physics/PhysicsWorld.h"
#include "platform/physics/RigidBody.h"
#include "platform/scene/Scene.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/World.h"

#include <benchmark/benchmark.h>
#include <btBulletDynamicsCommon.h>

#include <BulletCollision/CollisionShapes/btHeightfieldTerrainShape.h>

#include <algorithm>
#include <memory>
#include <vector>

namespace {

using namespace platform;

constexpr int fishCount = 50, segmentCount = 6, decorationCount = 240, side = 41;

std::vector<Vector3> Corners(float size) {
    return {{0, 0, 0},
            {size, size, 0},
            {size, -size, 0},
            {size / 2, size, size},
            {size / 2, size, -size},
            {size / 2, -size, size},
            {size / 2, -size, -size},
            {size, 0, size},
            {size, 0, -size}};
}

Vector3 Place(Random& random) {
    const float x = random.Float(-60, 60), y = random.Float(5, 50), z = random.Float(-30, 30);
    return {x, y, z};
}

RigidBody& Add(Vector3 position, float size, bool kinematic, Transform* parent = nullptr) {
    SceneObject& object = Create("body", parent);
    object.Transform().SetPosition(position);
    object.Add<HullCollider>().SetCorners(Corners(size));
    RigidBody& body = object.Add<RigidBody>();
    body.SetGravity(false);
    body.SetDrag(5);
    body.SetKinematic(kinematic);
    return body;
}

void AddGround() {
    Create("ground").Add<TerrainCollider>([](TerrainCollider& terrain) {
        terrain.SetSize({120, 4, 60});
        terrain.SetHeights(side, std::vector<float>(side * side, 0.5f));
        terrain.Transform().SetPosition({-60, 0, -30});
    });
}

void OurTank(benchmark::State& state) {
    World world;
    AddPhysics(world);
    Random random(1);
    std::vector<RigidBody*> bodies;
    for (int i = 0; i < fishCount; ++i) {
        const Vector3 position = Place(random);
        RigidBody* before = nullptr;
        for (int k = 0; k <= segmentCount; ++k) {
            RigidBody& body = Add(position + Vector3(static_cast<float>(k), 0, 0), 1, false);
            if (before) {
                Joint& joint = body.Owner().Add<Joint>();
                joint.SetAngular(JointAxis::Limited, JointAxis::Limited, JointAxis::Limited);
                joint.SetLimitsX(-2, 2);
                joint.SetLimitY(30);
                joint.SetLimitZ(5);
                joint.Connect(before);
            }
            before = &body;
            bodies.push_back(&body);
        }
    }
    for (int i = 0; i < decorationCount; ++i) Add(Place(random) * Vector3(1, 0.2f, 1), 3, true);
    AddGround();
    PhysicsWorld& physics = PhysicsOf(world.Main());
    for (auto _ : state) {
        for (RigidBody* body : bodies) {
            body->Push(random.OnSphere() * 100);
            body->Turn(random.OnSphere() * 10);
        }
        physics.Step(0.02f);
    }
}
BENCHMARK(OurTank)->Unit(benchmark::kMicrosecond)->MinTime(1);

struct BareWorld {
    btDefaultCollisionConfiguration configuration;
    btCollisionDispatcher dispatcher{&configuration};
    btDbvtBroadphase broadphase;
    btSequentialImpulseConstraintSolver solver;
    btDiscreteDynamicsWorld world{&dispatcher, &broadphase, &solver, &configuration};
    std::vector<std::unique_ptr<btCollisionShape>> shapes;
    std::vector<std::unique_ptr<btRigidBody>> bodies;
    std::vector<std::unique_ptr<btTypedConstraint>> joints;

    BareWorld() {
        world.setGravity({0, 0, 0});
        world.setForceUpdateAllAabbs(false);
    }
    ~BareWorld() {
        for (const auto& joint : joints) world.removeConstraint(joint.get());
        for (const auto& body : bodies) world.removeRigidBody(body.get());
    }
    btRigidBody& Add(Vector3 position, std::unique_ptr<btCollisionShape> shape, float mass) {
        btVector3 inertia(0, 0, 0);
        if (mass > 0) shape->calculateLocalInertia(mass, inertia);
        bodies.push_back(std::make_unique<btRigidBody>(
            btRigidBody::btRigidBodyConstructionInfo(mass, nullptr, shape.get(), inertia)));
        btRigidBody& body = *bodies.back();
        body.setWorldTransform(btTransform(btQuaternion::getIdentity(), {position.x, position.y, position.z}));
        body.setDamping(0.1f, 0);
        world.addRigidBody(&body);
        shapes.push_back(std::move(shape));
        return body;
    }
    static std::unique_ptr<btCollisionShape> Hull(float size) {
        auto hull = std::make_unique<btConvexHullShape>();
        for (const Vector3 corner : Corners(size)) hull->addPoint({corner.x - size / 2, corner.y, corner.z});
        hull->setMargin(0.005f);
        hull->initializePolyhedralFeatures();
        return hull;
    }
};

void BareTank(benchmark::State& state) {
    BareWorld bare;
    Random random(1);
    std::vector<btRigidBody*> moving;
    for (int i = 0; i < fishCount; ++i) {
        const Vector3 position = Place(random);
        btRigidBody* before = nullptr;
        for (int k = 0; k <= segmentCount; ++k) {
            btRigidBody& body = bare.Add(position + Vector3(static_cast<float>(k), 0, 0), BareWorld::Hull(1), 1);
            if (before) {
                const btTransform own(btQuaternion::getIdentity(), {-0.5f, 0, 0}),
                    other(btQuaternion::getIdentity(), {0.5f, 0, 0});
                auto joint = std::make_unique<btGeneric6DofSpring2Constraint>(*before, body, other, own, RO_ZXY);
                joint->setLinearLowerLimit({0, 0, 0});
                joint->setLinearUpperLimit({0, 0, 0});
                joint->setAngularLowerLimit({-0.03f, -0.5f, -0.08f});
                joint->setAngularUpperLimit({0.03f, 0.5f, 0.08f});
                bare.world.addConstraint(joint.get(), true);
                bare.joints.push_back(std::move(joint));
            }
            before = &body;
            moving.push_back(&body);
        }
    }
    for (int i = 0; i < decorationCount; ++i) bare.Add(Place(random) * Vector3(1, 0.2f, 1), BareWorld::Hull(3), 0);
    const std::vector<float> heights(side * side, 2.0f);
    auto terrain = std::make_unique<btHeightfieldTerrainShape>(side, side, heights.data(), 0.0f, 4.0f, 1, false);
    terrain->setLocalScaling({3, 1, 1.5f});
    bare.Add({0, 2, 0}, std::move(terrain), 0);
    const auto draw = [&](float size) {
        const Vector3 v = random.OnSphere() * size;
        return btVector3(v.x, v.y, v.z);
    };
    for (auto _ : state) {
        for (btRigidBody* body : moving) {
            body->activate(true);
            body->setLinearVelocity(body->getLinearVelocity() * 0.9f + draw(2));
            body->setAngularVelocity(body->getAngularVelocity() + draw(0.2f));
        }
        bare.world.stepSimulation(0.02f, 0);
    }
}
BENCHMARK(BareTank)->Unit(benchmark::kMicrosecond)->MinTime(1);

void CapsuleQueries(benchmark::State& state) {
    World world;
    AddPhysics(world);
    Random random(2);
    for (int i = 0; i < decorationCount; ++i) Add(Place(random) * 0.3f, 3, true); // as dense as in a full tank
    PhysicsWorld& physics = PhysicsOf(world.Main());
    int touching = 0;
    for (auto _ : state) {
        const Vector3 start = Place(random) * 0.3f;
        touching += physics.Touches(Capsule{start, start + Vector3(3, 0, 0), 0.5f}, ~0u);
    }
    benchmark::DoNotOptimize(touching);
}
BENCHMARK(CapsuleQueries);

void ContactTests(benchmark::State& state) {
    BareWorld bare;
    Random random(2);
    for (int i = 0; i < decorationCount; ++i) bare.Add(Place(random) * 0.3f, BareWorld::Hull(3), 0);
    struct Found : btCollisionWorld::ContactResultCallback {
        btScalar addSingleResult(btManifoldPoint&, const btCollisionObjectWrapper*, int, int,
                                 const btCollisionObjectWrapper*, int, int) override {
            ++count;
            return 0;
        }
        int count = 0;
    } found;
    btCapsuleShapeX capsule(0.5f, 3);
    btCollisionObject object;
    object.setCollisionShape(&capsule);
    for (auto _ : state) {
        const Vector3 start = Place(random) * 0.3f;
        object.setWorldTransform(btTransform(btQuaternion::getIdentity(), {start.x + 1.5f, start.y, start.z}));
        bare.world.contactTest(&object, found);
    }
    benchmark::DoNotOptimize(found.count);
}
BENCHMARK(ContactTests);

void FallingStone(benchmark::State& state) {
    World world;
    AddPhysics(world);
    Random random(3);
    AddGround();
    for (int i = 0; i < state.range(0); ++i) { // around the stone, but not below it
        const Vector3 place = Place(random);
        Add(place + Vector3(place.x > 0 ? 5 : -10, 0, 0), 3, true);
    }
    RigidBody& stone = Add({0, 7, 0}, 2, false);
    stone.SetGravity(true);
    PhysicsWorld& physics = PhysicsOf(world.Main());
    for (auto _ : state) {
        stone.SetPosition({0, 7, 0});
        stone.SetVelocity({});
        for (int i = 0; i < 200; ++i) physics.Step(0.01f);
    }
}
BENCHMARK(FallingStone)->Arg(0)->Arg(300);

void FixedColliders(benchmark::State& state) {
    for (auto _ : state) {
        state.PauseTiming();
        auto world = std::make_unique<World>();
        AddPhysics(*world);
        Random random(4);
        for (int i = 0; i < state.range(0); ++i) {
            SceneObject& object = Create("stone");
            object.Transform().SetPosition(Place(random));
            object.Add<HullCollider>().SetCorners(Corners(1));
        }
        state.ResumeTiming();
        Physics::PushTransforms();
        PhysicsOf(world->Main()).Step(0.02f);
        state.PauseTiming();
        world.reset();
        state.ResumeTiming();
    }
}
BENCHMARK(FixedColliders)->Arg(100)->Arg(1000)->Unit(benchmark::kMicrosecond);

void Heap(benchmark::State& state) {
    double slowest = 0;
    for (auto _ : state) {
        World world;
        AddPhysics(world);
        Random random(static_cast<int>(state.range(0)));
        Create("ground").Add<TerrainCollider>([&](TerrainCollider& terrain) { // a hollow in the ground
            std::vector<float> heights;
            for (int i = 0; i < side * side; ++i) {
                const float x = static_cast<float>(i % side) / (side - 1) - 0.5f,
                            z = static_cast<float>(i / side) / (side - 1) - 0.5f;
                heights.push_back(std::min(2 * (x * x + z * z) + random.Float(0, 0.01f), 1.0f));
            }
            terrain.SetSize({60, 20, 60});
            terrain.SetHeights(side, heights);
            terrain.Transform().SetPosition({-30, 0, -30});
        });
        std::vector<RigidBody*> stones;
        for (int i = 0; i < 40; ++i) {
            const float x = random.Float(-6, 6), z = random.Float(-6, 6);
            RigidBody& stone = Add({x, 5 + static_cast<float>(i), z}, random.Float(2, 5), false);
            stone.SetRotation(random.Rotation());
            stone.SetGravity(true);
            stone.SetDrag(0);
            stones.push_back(&stone);
        }
        PhysicsWorld& physics = PhysicsOf(world.Main());
        int steps = 0;
        const auto awake = [](const RigidBody* stone) { return !stone->Asleep(); };
        while (steps < 6000 && std::ranges::any_of(stones, awake)) {
            physics.Step(0.02f);
            ++steps;
        }
        slowest = std::max(slowest, steps * 0.02);
    }
    state.counters["seconds"] = slowest;
}
BENCHMARK(Heap)->DenseRange(1, 8)->Iterations(1)->Unit(benchmark::kMillisecond);

} // namespace
