#include "engine/items/decorations/FreeGround.h"

#include "engine/contract/items/IDecoration.h"
#include "engine/contract/items/IGravel.h"
#include "engine/contract/tank/IAquarium.h"
#include "engine/items/decorations/Decoration.h"
#include "platform/physics/Collider.h"

#include <algorithm>
#include <functional>
#include <utility>

using namespace platform;

namespace Shoalcore {
namespace {

constexpr float RoomToStand = 0.06f, RoomToTopple = 0.15f; // of its size, to each side
constexpr int Steps = 40;                                  // along the tank, and across it
constexpr size_t MostPlaces = 60;
constexpr float Apart = 0.1f; // of its size

// What a place loses, where full room is worth 1.
constexpr float OverPlants = 0.9f, AtTheFarEnd = 0.5f, Unseen = 10;

// Seen from above. Below 0: so far one of them must go aside.
float Between(const Box& a, const Box& b) {
    const Vector3 way = Max(a.Min() - b.Max(), b.Min() - a.Max());
    return Max(way.x, way.z);
}

Box Moved(Box box, Vector3 way) {
    box.Center += way;
    return box;
}

} // namespace

FreeGround::Footprint::Footprint(const IDecoration& thing) : Whole(SolidBounds(thing)) {
    for (const Collider* const part : thing.colliders()) Parts.push_back(part->Bounds());
}

FreeGround::FreeGround(const IAquarium& tank, const IDecoration& thing, bool topples)
    : tank_(tank),
      from_(thing.Position()),
      size_(thing.size()),
      roomWanted_((topples ? RoomToTopple : RoomToStand) * size_),
      own_(thing) {
    if (topples) { // nobody knows to which side
        Vector3& half = own_.Whole.Extents;
        half.x = half.z = Max(half.x, Max(half.y, half.z));
        own_.Parts = {own_.Whole};
    }
    for (const IDecoration* const other : tank.decorations()) {
        if (other == &thing || other->IsBubble()) continue;
        if (other->IsPlant())
            plants_.push_back(other->Position());
        else if (!other->colliders().empty())
            others_.emplace_back(*other);
    }
}

bool FreeGround::IsInside(Vector3 move) const {
    const float height = tank_.bounds().Center.y;
    return std::ranges::all_of(own_.Parts, [&](const Box& part) {
        const Vector3 low = part.Min() + move, high = part.Max() + move;
        return tank_.IsPositionInside({low.x, height, low.z}) && tank_.IsPositionInside({low.x, height, high.z}) &&
               tank_.IsPositionInside({high.x, height, low.z}) && tank_.IsPositionInside({high.x, height, high.z});
    });
}

// 1: all the room that it wants. Below 0 it comes down on others.
float FreeGround::RoomAt(Vector3 move) const {
    const Box whole = Moved(own_.Whole, move);
    float room = roomWanted_;
    for (const Footprint& other : others_) {
        if (Between(whole, other.Whole) >= room) continue;
        for (const Box& own : own_.Parts)
            for (const Box& part : other.Parts) room = Min(room, Between(Moved(own, move), part));
    }
    return room / roomWanted_;
}

float FreeGround::GroundAt(Vector3 place) const {
    return tank_.gravel() ? tank_.gravel()->GetHeightAtPositionFast(place.x, place.z) : tank_.BottomY();
}

bool FreeGround::IsOverPlants(Vector3 move) const {
    const Box whole = Moved(own_.Whole, move);
    return std::ranges::any_of(plants_, [&](Vector3 root) { return Between(whole, {root, {}}) < 0; });
}

std::vector<Vector3> FreeGround::Places(const std::function<bool(Vector3)>& isSeen) const {
    const Box water = tank_.bounds();
    const float length = Max(water.Size().x, water.Size().z);
    std::vector<std::pair<float, Vector3>> found;
    const auto look = [&](Vector3 place) {
        const Vector3 move = place - from_;
        if (!IsInside(move)) return;
        float worth = RoomAt(move) - move.Length() / length * AtTheFarEnd;
        if (IsOverPlants(move)) worth -= OverPlants;
        if (isSeen && !isSeen({place.x, GroundAt(place) + own_.Whole.Extents.y, place.z})) worth -= Unseen;
        found.emplace_back(worth, place);
    };
    look(from_);
    for (int i = 0; i <= Steps; ++i)
        for (int j = 0; j <= Steps; ++j) {
            const Vector3 share(static_cast<float>(i) / Steps, 0, static_cast<float>(j) / Steps);
            const Vector3 place = water.Min() + water.Size() * share;
            look({place.x, from_.y, place.z});
        }
    if (found.empty()) return {{water.Center.x, from_.y, water.Center.z}}; // too large for the tank
    std::ranges::stable_sort(found, std::greater(), &std::pair<float, Vector3>::first);
    std::vector<Vector3> places;
    for (const auto& [worth, place] : found) {
        const auto isNear = [&](Vector3 better) { return (better - place).Length() < Apart * size_; };
        if (places.size() < MostPlaces && std::ranges::none_of(places, isNear)) places.push_back(place);
    }
    return places;
}

} // namespace Shoalcore
