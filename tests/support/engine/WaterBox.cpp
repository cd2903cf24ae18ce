/*
 * Keeps a box of water with six wall colliders and the creatures, decorations and zones put into
 * it. Create makes the component and calls SetSize, which sets the bounds that the position
 * queries and Show rely on. Adding a creature or decoration also records its colliders, so that a
 * hit can be traced back to its owner. Removing one clears these records before its scene object
 * is destroyed; as the lists hold plain pointers, a creature or decoration must leave through the
 * Remove methods.
 */
#include "support/engine/WaterBox.h"

#include "engine/base/EngineLayers.h"
#include "engine/contract/animals/IFish.h"
#include "engine/contract/game/IConnectorAquarium.h"
#include "engine/contract/game/IConnectorCreature.h"
#include "engine/contract/game/IConnectorDecoration.h"
#include "engine/contract/items/IDecoration.h"
#include "engine/contract/tank/AquariumZone.h"
#include "platform/maths/Random.h"
#include "platform/physics/Collider.h"
#include "platform/scene/World.h"
#include "scenes/Shapes.h"

namespace tests {

using namespace platform;
using Shoalcore::CameraPositions;

WaterBox& WaterBox::Create(Vector3 size, Vector3 center) {
    WaterBox& tank = platform::Create("WaterBox").Add<WaterBox>();
    tank.SetSize(size, center);
    return tank;
}

void WaterBox::SetSize(Vector3 size, Vector3 center) {
    bounds_ = {center, size / 2};
    SceneObject& borders = platform::Create("AquariumBorder", &Transform());
    borders.SetLayer(Shoalcore::EngineLayers::Now().borderPhyLayer);
    constexpr float thickness = 20;
    for (int axis = 0; axis < 3; ++axis)
        for (const float side : {-1.0f, 1.0f}) {
            // Each wall lies outside the water and its inner face touches the bounds. For a 60 cm
            // long tank centred at 0, the x walls are centred at (60 + 20) / 2 = 40 on either side
            // and reach from 30 to 50. The other two measures are larger by twice the thickness,
            // which closes the edges and corners.
            Vector3 wall = size + Vector3(1, 1, 1) * (2 * thickness), place = center;
            (&wall.x)[axis] = thickness;
            (&place.x)[axis] += side * ((&size.x)[axis] + thickness) / 2;
            BoxCollider& collider = borders.Add<BoxCollider>([&](BoxCollider& made) {
                made.SetCenter(place);
                made.SetSize(wall);
            });
            borders_.push_back(&collider);
        }
}

void WaterBox::Show() {
    const Vector3 size = bounds_.Size(), low = bounds_.Min();
    const int layer = Shoalcore::EngineLayers::Now().aquariumBorderGfxLayer;
    const auto add = [&](Vector3 part, Vector3 center, Color color) {
        scenes::Put("Gfx", scenes::Block(part), scenes::Paint(color), center, &Transform()).SetLayer(layer);
    };
    // The slab is 1 cm thick and its centre lies half of that lower, so its top is level with the
    // bottom of the water.
    add({size.x, 1, size.z}, {bounds_.Center.x, low.y - 0.5f, bounds_.Center.z}, {0.75f, 0.67f, 0.5f, 1});
    for (int corner = 0; corner < 4; ++corner) {
        // Bit 0 of the corner picks the side in x, bit 1 the one in z: corner 2 is at low x and
        // high z.
        const float x = corner & 1 ? bounds_.Max().x : low.x, z = corner & 2 ? bounds_.Max().z : low.z;
        add({0.6f, size.y, 0.6f}, {x, bounds_.Center.y, z}, {0.3f, 0.4f, 0.42f, 1});
    }
}

void WaterBox::Pause(bool pause) {
    paused_ = pause;
    for (Shoalcore::ICreature* creature : creatures_) creature->Pause(pause);
    for (Shoalcore::IDecoration* decoration : decorations_) decoration->SetPaused(pause);
}

float WaterBox::MaxExtents() const { return std::max({bounds_.Extents.x, bounds_.Extents.y, bounds_.Extents.z}); }

float WaterBox::Volume() const {
    const Vector3 size = bounds_.Size();
    return size.x * size.y * size.z;
}

// Flattens the box to the wall on the given side; for other values the whole box is returned.
Box WaterBox::GetDimensionForAutoView(CameraPositions side) const {
    Vector3 low = bounds_.Min(), high = bounds_.Max();
    if (side == CameraPositions::Front) high.z = low.z;
    if (side == CameraPositions::Behind) low.z = high.z;
    if (side == CameraPositions::Left) high.x = low.x;
    if (side == CameraPositions::Right) low.x = high.x;
    return Box::FromMinMax(low, high);
}

Vector3 WaterBox::GetRandomPosition(float distanceFromWalls) const {
    Random& chance = World::Now().Chance();
    Vector3 place = bounds_.Center;
    for (int axis = 0; axis < 3; ++axis) {
        // A margin wider than half the tank leaves no room, and the centre is used on that axis.
        const float room = std::max((&bounds_.Extents.x)[axis] - distanceFromWalls, 0.0f);
        (&place.x)[axis] += chance.Float(-room, room);
    }
    return place;
}

Shoalcore::PoseInTank WaterBox::GetRandomPositionAndRotation(const Box& object) const {
    const Vector3 size = object.Size(); // a fish's position is at its snout: the whole length counts
    // One margin serves all axes since the turn about y is random. An object of 20 x 8 x 4 gets
    // 20.
    const Vector3 place = GetRandomPosition(std::max({size.x, size.y / 2, size.z / 2}));
    return {place, FromEuler(0, World::Now().Chance().Float(0, 360), 0)};
}

std::optional<Shoalcore::GlassPoint> WaterBox::GetRandomGlassSuckPosition(const Shoalcore::IFish& fish) const {
    // Only x stays random; y and z are replaced. The normal points from the high z wall into the
    // water.
    Vector3 place = GetRandomPosition(5);
    place.y = std::min(fish.myTransform().Position().y + fish.SizeInCm() / 2, waterLevel());
    place.z = bounds_.Max().z;
    return Shoalcore::GlassPoint{place, {0, 0, -1}};
}

bool WaterBox::SetPositionInsideBorders(Vector3& position, Vector3 halfSize) const {
    // An object too big for the tank is centred on that axis instead of getting a negative range.
    const Vector3 room = Max(bounds_.Extents - halfSize, Vector3());
    const Vector3 inside = Box{bounds_.Center, room}.Closest(position);
    const bool moved = inside != position;
    position = inside;
    return moved;
}

// The result views the stored vector, so adding a zone of the same type can invalidate it.
std::span<const std::shared_ptr<Shoalcore::AquariumZone>> WaterBox::Zones(Shoalcore::ZoneType type) const {
    const auto found = zones_.find(type);
    if (found == zones_.end()) return {};
    return found->second;
}

void WaterBox::AddZone(std::shared_ptr<Shoalcore::AquariumZone> zone) {
    zones_[zone->zoneType()].push_back(std::move(zone));
}

void WaterBox::AddCreature(Shoalcore::ICreature& creature) {
    creatures_.push_back(&creature);
    // Colliders made after this point are not recorded, and CreatureOf returns null for them.
    for (const Collider* collider : creature.Colliders()) creatureOf_[collider] = &creature;
    creature.SetAquarium(this);
    creature.ResetPosition();
}

void WaterBox::RemoveCreature(Shoalcore::ICreature& creature) {
    std::erase(creatures_, &creature);
    // Searches by owner, so it also works if the creature's list of colliders has changed since.
    std::erase_if(creatureOf_, [&](const auto& entry) { return entry.second == &creature; });
    if (creature.gfxCreature()) creature.gfxCreature()->SetConnected(nullptr);
    Destroy(&creature.sceneObject());
}

Shoalcore::ICreature* WaterBox::CreatureOf(const Collider& collider) const {
    const auto found = creatureOf_.find(&collider);
    return found == creatureOf_.end() ? nullptr : found->second;
}

void WaterBox::AddDecoration(Shoalcore::IDecoration& decoration) {
    decorations_.push_back(&decoration);
    decoration.SetAquarium(this);
    for (Collider* collider : decoration.colliders()) AddDecoCollider(decoration, *collider);
}

void WaterBox::RemoveDecoration(Shoalcore::IDecoration& decoration) {
    std::erase(decorations_, &decoration);
    // Otherwise the selection would point to a destroyed decoration.
    if (selected_ == &decoration) selected_ = nullptr;
    std::erase_if(items_, [&](const auto& entry) { return entry.second == &decoration; });
    if (decoration.gfxDecoration()) decoration.gfxDecoration()->SetConnected(nullptr);
    Destroy(&decoration.sceneObject());
}

Shoalcore::IAquariumItem* WaterBox::ItemOf(const Collider& collider) const {
    const auto found = items_.find(&collider);
    return found == items_.end() ? nullptr : found->second;
}

bool WaterBox::HasBubbles() const {
    return std::ranges::any_of(decorations_, [](const auto* decoration) { return decoration->IsBubble(); });
}

void WaterBox::HideCreatures(bool hide, bool resetPositions) {
    // Hide and ResetPosition must not add or remove creatures, since the loop runs over the live
    // list.
    for (Shoalcore::ICreature* creature : creatures_) {
        creature->Hide(hide);
        if (resetPositions) creature->ResetPosition();
    }
}

void WaterBox::Knock() {
    for (Shoalcore::ICreature* creature : creatures_) creature->Knock();
}

Ref<Texture2D> WaterBox::CreateAndPersistThumbnail(bool returnResult) {
    // Only the call is recorded; the result is null whatever the argument.
    Calls.push_back("CreateAndPersistThumbnail");
    return nullptr;
}

void WaterBox::OnDestroyed() {
    if (twin_) twin_->SetConnected(nullptr);
}

} // namespace tests
