/*
 * Shows a ball as the shell of an egg, puts it on the ground of the current tank and turns the
 * creature inside. The mesh and a copy of the material are made on creation and destroyed with the
 * egg. SetContent notes where the creature's centre is, and from the second frame on OnFrame holds
 * that centre at the egg's position while turning it. Removing the content with Clear only ends
 * this; the creature itself isn't touched.
 */
#include "engine/fish/others/CreatureEgg.h"

#include "engine/base/EngineLayers.h"
#include "engine/base/EngineObjects.h"
#include "engine/base/FreeSight.h"
#include "engine/contract/animals/ICreature.h"
#include "engine/contract/scene/IAquariumCamera.h"
#include "engine/contract/scene/IAquariumManager.h"
#include "engine/contract/scene/Single.h"
#include "engine/contract/tank/IAquarium.h"
#include "engine/fish/others/ShcAnimal.h"
#include "platform/content/Fields.h"
#include "platform/drawing/Camera.h"
#include "platform/physics/PhysicsWorld.h"
#include "platform/physics/RigidBody.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/World.h"

#include <cmath>

namespace Shoalcore {

using namespace platform;

namespace {

constexpr float TurnPerSecond = 45; // degrees
constexpr int SeenPlacesToTry = 20; // attempts to find a place that the player sees

// The ball has a diameter of 1, so a scale of 2 * radius gives the egg its size.
Ref<Mesh> UnitBall() {
    constexpr int Rings = 14, Sides = 24;
    std::vector<Vector3> positions;
    std::vector<int> triangles;
    for (int ring = 0; ring <= Rings; ++ring)
        for (int side = 0; side <= Sides; ++side) {
            const float up = Pi * static_cast<float>(ring) / Rings, round = 2 * Pi * static_cast<float>(side) / Sides;
            positions.push_back(Vector3(std::sin(up) * std::cos(round), std::cos(up), std::sin(up) * std::sin(round)));
            if (ring == 0 || side == 0) continue;
            // Each row has Sides + 1 = 25 points, the last at the same place as the first to close
            // the ball. For ring 2 and side 3, `here` is 53 and `above` is 28, so the square
            // between them becomes the triangles 27, 28, 53 and 27, 53, 52.
            const int here = ring * (Sides + 1) + side, above = here - Sides - 1;
            triangles.insert(triangles.end(), {above - 1, above, here, above - 1, here, here - 1});
        }
    const Ref<Mesh> mesh = New<Mesh>();
    // Copied before the halving, while the positions still have length 1 and so serve as normals.
    const std::vector<Vector3> normals = positions;
    for (Vector3& position : positions) position *= 0.5f;
    mesh->SetPositions(std::move(positions));
    mesh->SetNormals(normals);
    mesh->SetTriangles(triangles);
    return mesh;
}

} // namespace

void CreatureEgg::Describe(Fields<CreatureEgg>& f) { f("radius", &CreatureEgg::radius).AtLeast(0.1); }

// Neither result is checked, so the egg needs a rigid body on its own object and a mesh renderer
// there or below.
RigidBody& CreatureEgg::Body() const { return *Owner().Get<RigidBody>(); }
MeshRenderer& CreatureEgg::Shell() const { return *Owner().GetInChildren<MeshRenderer>(); }

void CreatureEgg::OnCreated() {
    Owner().SetLayer(EngineLayers::Now().fishPhyLayer);
    MeshRenderer& renderer = Shell();
    mesh_ = UnitBall();
    renderer.SetMesh(mesh_);
    if (const Ref<Material> pattern = renderer.FirstMaterial()) {
        // A copy of its own, since OnDestroyed destroys it; the shared pattern has to survive for
        // others.
        material_ = New<Material>(*pattern);
        renderer.SetMaterials({material_});
    }
    Transform().SetLocalScale(One * (2 * radius));
}

void CreatureEgg::SetContent(ICreature& creature) {
    creature_ = &creature;
    offset_ = creature.myTransform().PointToLocal(creature.centerPosition());
    contentWait_ = true;
}

void CreatureEgg::Clear() {
    creature_ = nullptr;
    contentWait_ = true;
}

void CreatureEgg::Pause(bool pause) { Body().SetKinematic(pause); }

void CreatureEgg::PlaceInCurrentTank() {
    const IAquariumManager* manager = Single<IAquariumManager>();
    const IAquarium* tank = manager ? manager->currentAquarium() : nullptr;
    // Without a loaded tank the egg stays where it is, and its layer and pause state don't change.
    if (!tank || !tank->FinishedLoading()) return;
    const EngineLayers& layers = EngineLayers::Now();
    Shell().Owner().SetLayer(tank->Kind() == AquariumKind::Round ? layers.decoGfxLayer : layers.fishGfxLayer);

    const IAquariumCamera* const view = manager->aquariumCamera();
    const Camera* const camera = view ? view->myCamera() : nullptr;
    Vector3 place;
    // If no attempt finds a visible place, the last one is used. Without a camera the first one
    // is.
    for (int tries = 0; tries < SeenPlacesToTry; ++tries) {
        place = tank->GetRandomPosition(radius);
        place.y = tank->waterLevel();
        // Looks straight down from the water surface, up to 200 units. With a radius of 2 the
        // egg's centre ends up 2.2 above the ground, a little clear of it. If nothing is hit, the
        // egg starts at the water surface.
        if (const auto ground =
                PhysicsOf(Owner()).Raycast({place, -AxisY}, 200, layers.fishDecoCollisionLayers, Triggers::Ignore))
            place = ground->Point + AxisY * (1.1f * radius);
        if (!camera || IsFreelySeen(*camera, place, UnderButtons)) break;
    }
    Transform().SetPosition(place);
    Pause(tank->Paused());
}

void CreatureEgg::OnFrame() {
    // Repeated in every frame, so a changed radius shows at once.
    Transform().SetLocalScale(One * (2 * radius));
    // The wait is used up only when there is a creature, since the test for one comes first.
    if (!creature_ || std::exchange(contentWait_, false)) return;
    const platform::Transform& content = creature_->myTransform();
    // At 60 frames per second this is 0.75 degrees a frame. Below, multiplying on the right turns
    // about the creature's own x axis, on the left about the vertical axis of the world.
    const float turned = World::Now().Time().FrameSeconds() * TurnPerSecond;
    // Jellyfish tumble, other creatures turn about the vertical axis.
    const Quaternion rotation = creature_->creatureType() == CreatureType::JellyExternal
                                    ? content.Rotation() * AngleAxis(turned, AxisX)
                                    : AngleAxis(turned, AxisY) * content.Rotation();
    const Vector3 place = Transform().Position();
    // SetPose takes the centre itself. For other creatures the origin has to be worked out from
    // it: with an offset of 3 along z, scale 2 and no rotation, it lies 6 behind the egg's centre.
    // Using only the x scale presumes that the scale is uniform.
    if (ShcAnimal* animal = creature_->sceneObject().Get<ShcAnimal>())
        animal->SetPose(place, rotation);
    else // its physical bodies follow
        creature_->myTransform().SetPose(place - rotation * offset_ * content.LocalScale().x, rotation);
}

void CreatureEgg::OnDestroyed() {
    DestroyEngineObject(material_);
    DestroyEngineObject(mesh_);
}

} // namespace Shoalcore
