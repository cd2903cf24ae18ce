/*
 * Builds the scene objects for the block, the ground, the wall and the water surface, and cleans
 * up after them. Each Create places an object on its layer, gives it one box collider and enters
 * that collider in `colliders_`, which the methods of the classes read. The ground, the wall and
 * the surface take their measures from the tank once, so they don't follow a tank that changes
 * later. On destruction, a connected twin is told first.
 */
#include "support/engine/BlockItems.h"

#include "engine/base/EngineLayers.h"
#include "engine/contract/game/IConnectorBackground3D.h"
#include "engine/contract/game/IConnectorDecoration.h"
#include "engine/contract/game/IConnectorGravel.h"
#include "engine/contract/tank/IAquarium.h"
#include "scenes/Shapes.h"

namespace tests {

using namespace platform;
using Shoalcore::EngineLayers;

namespace {

// Center and size are in the object's own space, so they are relative to its position and scale.
BoxCollider& AddBox(SceneObject& object, Vector3 center, Vector3 size) {
    return object.Add<BoxCollider>([&](BoxCollider& made) {
        made.SetCenter(center);
        made.SetSize(size);
    });
}

} // namespace

BlockDecoration& BlockDecoration::Create(float sizeInCm, Vector3 position, Shoalcore::IAquarium* aquarium) {
    const EngineLayers& layers = EngineLayers::Now();
    SceneObject& object = platform::Create("Block");
    object.SetLayer(layers.selectableDecoPhyLayer);
    object.Transform().SetPosition(position);
    // Kinematic, so that the block stays where it is put until UnfixPosition releases it.
    object.Add<RigidBody>([](RigidBody& made) { made.SetKinematic(true); });
    BoxCollider& collider = AddBox(object, {}, {1, 1, 1});
    BlockDecoration& block = object.Add<BlockDecoration>();
    block.cube_ = scenes::Block({1, 1, 1});
    block.paint_ = scenes::Paint({0.5f, 0.48f, 0.45f, 1});
    scenes::Put("Gfx", block.cube_, block.paint_, {}, &object.Transform()).SetLayer(layers.decoGfxLayer);
    block.colliders_ = {&collider};
    // The collider and the visible cube both have edges of length 1, so this one scale on their
    // common object gives both the right size.
    block.Resize(sizeInCm);
    // Comes last, so that the aquarium gets a block that already has its size and its collider.
    if (aquarium) aquarium->AddDecoration(block);
    return block;
}

void BlockDecoration::Resize(float size) {
    size_ = size;
    Transform().SetLocalScale({size, size, size});
}

// The block made its own mesh and material in Create, so it also has to destroy them.
void BlockDecoration::OnDestroyed() {
    if (twin_) twin_->SetConnected(nullptr);
    Destroy(cube_.Get());
    Destroy(paint_.Get());
}

FlatGravel& FlatGravel::Create(Shoalcore::IAquarium& aquarium) {
    const Box bounds = aquarium.bounds();
    SceneObject& object = platform::Create("Gravel");
    object.SetLayer(EngineLayers::Now().selectableDecoPhyLayer);
    // The object sits at the top of the ground, because GetHeightAtPosition returns its y. With a
    // tank floor at -20 it is at -18, and the box below it fills -20 to -18.
    object.Transform().SetPosition({bounds.Center.x, bounds.Min().y + 2, bounds.Center.z});
    FlatGravel& gravel = object.Add<FlatGravel>();
    gravel.colliders_ = {&AddBox(object, {0, -1, 0}, {bounds.Size().x, 2, bounds.Size().z})};
    gravel.SetAquarium(&aquarium);
    return gravel;
}

void FlatGravel::OnDestroyed() {
    if (twin_) twin_->SetConnected(nullptr);
}

FlatWall& FlatWall::Create(Shoalcore::IAquarium& aquarium) {
    const Box bounds = aquarium.bounds();
    SceneObject& object = platform::Create("Wall");
    object.SetLayer(EngineLayers::Now().selectableDecoPhyLayer);
    // The board is 2 thick and lies inside the tank: with a back side at z = 20 it reaches from 18
    // to 20.
    object.Transform().SetPosition({bounds.Center.x, bounds.Center.y, bounds.Max().z - 1});
    FlatWall& wall = object.Add<FlatWall>();
    wall.colliders_ = {&AddBox(object, {}, {bounds.Size().x, bounds.Size().y, 2})};
    wall.SetAquarium(&aquarium);
    return wall;
}

void FlatWall::OnDestroyed() {
    if (twin_) twin_->SetConnected(nullptr);
}

CalmSurface& CalmSurface::Create(Shoalcore::IAquarium& aquarium) {
    const Box bounds = aquarium.bounds();
    SceneObject& object = platform::Create("WaterSurface");
    object.SetLayer(EngineLayers::Now().borderPhyLayer);
    object.Transform().SetPosition({bounds.Center.x, aquarium.waterLevel(), bounds.Center.z});
    CalmSurface& surface = object.Add<CalmSurface>();
    // The box stands on the water level: at a level of 15 it reaches from 15 to 35, so touching it
    // means leaving the water.
    BoxCollider& collider = AddBox(object, {0, 10, 0}, {bounds.Size().x, 20, bounds.Size().z});
    collider.SetTrigger(true);
    surface.colliders_ = {&collider};
    surface.SetAquarium(&aquarium);
    return surface;
}

} // namespace tests
