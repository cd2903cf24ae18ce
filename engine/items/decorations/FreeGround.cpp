#include "engine/items/decorations/FreeGround.h"

#include "engine/contract/items/IGravel.h"
#include "engine/contract/tank/IAquarium.h"
#include "engine/items/decorations/Decoration.h"
#include "engine/items/decorations/PlantDecoration.h"
#include "platform/physics/Collider.h"
#include "platform/physics/RigidBody.h"

#include <algorithm>
#include <functional>

using namespace platform;

namespace Shoalcore {
namespace {

constexpr float RoomToStand = 0.06f, RoomToTopple = 0.1f; // wanted room on each side, in sizes of the decoration
constexpr int Steps = 40;                                 // places that are tried along each side of the tank
constexpr size_t MostPlaces = 60, MostParts = 30;
constexpr float Apart = 0.1f; // least distance between the returned places, in sizes of the decoration

// Deductions from the worth of a place; full room on all sides is worth 1.
constexpr float OverPlants = 100; // these places come last: the plants would then stand on the decoration
constexpr float AtTheFarEnd = 0.5f;

// Returns the gap between two boxes along x or along z, whichever is larger. Below 0, they overlap as seen from above.
float Between(const Box& a, const Box& b) {
    const Vector3 way = Max(a.Min() - b.Max(), b.Min() - a.Max());
    return Max(way.x, way.z);
}

Box Moved(Box box, Vector3 way) {
    box.Center += way;
    return box;
}

Box SpaceOfPlant(const PlantDecoration& plant) { return {plant.Position(), One * plant.Reach()}; }

struct Footprint {
    explicit Footprint(const IDecoration& thing, bool topples) {
        if (const auto* const plant = dynamic_cast<const PlantDecoration*>(&thing)) {
            Whole = SpaceOfPlant(*plant);
            Parts = {Whole};
            return;
        }
        Whole = SolidBounds(thing);
        if (topples) { // it may topple to any side
            Vector3& half = Whole.Extents;
            half.x = half.z = Max(half.x, Max(half.y, half.z));
            Parts = {Whole};
        } else {
            // Neighbouring colliders share a box: branched wood has more than a hundred of them, and the search would
            // take too long.
            const size_t count = thing.colliders().size(), shared = (count + MostParts - 1) / MostParts;
            for (size_t i = 0; i < count; ++i) {
                const Box part = thing.colliders()[i]->Bounds();
                i % shared == 0 ? Parts.push_back(part) : Parts.back().Grow(part);
            }
        }
    }
    Box Whole;
    std::vector<Box> Parts;
};

bool StillTopples(const IDecoration& thing) {
    const RigidBody* const body = thing.myRigidBody();
    return body && !body->Kinematic() && !body->Frozen().TurnX;
}

// Rates new places for a decoration by the walls, decorations and plants around them. `move` is the offset from where
// it stands now.
class Search {
public:
    Search(const IAquarium& tank, const IDecoration& thing, bool topples)
        : tank_(tank), own_(thing, topples), roomWanted_((topples ? RoomToTopple : RoomToStand) * thing.size()) {
        for (const IDecoration* const other : tank.decorations())
            if (other == &thing || other->IsBubble())
                continue;
            else if (const auto* const plant = dynamic_cast<const PlantDecoration*>(other))
                plants_.push_back(SpaceOfPlant(*plant));
            else if (!other->colliders().empty())
                others_.emplace_back(*other, StillTopples(*other));
    }

    bool IsInside(Vector3 move) const {
        const float height = tank_.bounds().Center.y;
        const auto isInside = [&](const Box& part) {
            const Vector3 low = part.Min() + move, high = part.Max() + move;
            return tank_.IsPositionInside({low.x, height, low.z}) && tank_.IsPositionInside({low.x, height, high.z}) &&
                   tank_.IsPositionInside({high.x, height, low.z}) && tank_.IsPositionInside({high.x, height, high.z});
        };
        return isInside(own_.Whole) || (!IsRect(tank_.Kind()) && std::ranges::all_of(own_.Parts, isInside));
    }
    // Returns how much free room the decoration has around it: 1 if it has all that it needs, below 0 if it would come
    // down on other decorations.
    float Room(Vector3 move) const {
        const Box whole = Moved(own_.Whole, move);
        float room = roomWanted_;
        for (const Footprint& other : others_) {
            if (Between(whole, other.Whole) >= room) continue;
            for (const Box& own : own_.Parts) {
                const Box moved = Moved(own, move);
                if (Between(moved, other.Whole) >= room) continue;
                for (const Box& part : other.Parts) room = Min(room, Between(moved, part));
            }
        }
        return room / roomWanted_;
    }
    bool IsOverPlants(Vector3 move) const {
        const Box whole = Moved(own_.Whole, move);
        return std::ranges::any_of(plants_, [&](const Box& plant) { return Between(whole, plant) < 0; });
    }
    bool IsSeen(Vector3 place, const IsSeenAt& isSeen) const {
        const IGravel* const gravel = tank_.gravel();
        const float ground = gravel ? gravel->GetHeightAtPositionFast(place.x, place.z) : tank_.BottomY();
        return !isSeen || isSeen({place.x, ground + own_.Whole.Extents.y, place.z});
    }

private:
    const IAquarium& tank_;
    const Footprint own_;
    const float roomWanted_; // to each side
    std::vector<Footprint> others_;
    std::vector<Box> plants_;
};

struct Found {
    Vector3 Place;
    float Worth;
    bool IsSeen;
};

std::vector<Vector3> Places(const IAquarium& tank, const IDecoration& thing, bool topples, const IsSeenAt& isSeenAt) {
    const Search search(tank, thing, topples);
    const Box water = tank.bounds();
    const Vector3 from = thing.Position();
    const float length = Max(water.Size().x, water.Size().z);
    std::vector<Found> found;
    const auto look = [&](float x, float z) {
        const Vector3 place(x, from.y, z), move = place - from;
        if (!search.IsInside(move)) return;
        const float room = search.Room(move);
        const bool isSeen = search.IsSeen(place, isSeenAt);
        const bool isOverPlants = search.IsOverPlants(move);
        if (topples && (room < 1 || !isSeen || isOverPlants)) return;
        const float lost = move.Length() / length * AtTheFarEnd + (isOverPlants ? OverPlants : 0);
        found.push_back({place, room - lost, isSeen});
    };
    look(from.x, from.z);
    for (int i = 0; i <= Steps; ++i)
        for (int j = 0; j <= Steps; ++j)
            look(water.Min().x + water.Size().x * static_cast<float>(i) / Steps,
                 water.Min().z + water.Size().z * static_cast<float>(j) / Steps);
    if (std::ranges::any_of(found, &Found::IsSeen)) std::erase_if(found, [](const Found& one) { return !one.IsSeen; });
    std::ranges::stable_sort(found, std::greater(), &Found::Worth);
    std::vector<Vector3> places;
    for (const Found& one : found) {
        const auto isNear = [&](Vector3 better) { return (better - one.Place).Length() < Apart * thing.size(); };
        if (places.size() < MostPlaces && std::ranges::none_of(places, isNear)) places.push_back(one.Place);
    }
    return places;
}

} // namespace

std::vector<Vector3> PlacesToStand(const IAquarium& tank, const IDecoration& thing, const IsSeenAt& isSeen) {
    std::vector<Vector3> places = Places(tank, thing, false, isSeen);
    const Vector3 middle = tank.bounds().Center;
    if (places.empty()) places.emplace_back(middle.x, thing.Position().y, middle.z); // it is too large for the tank
    return places;
}

std::vector<Vector3> PlacesToTopple(const IAquarium& tank, const IDecoration& thing, const IsSeenAt& isSeen) {
    return Places(tank, thing, true, isSeen);
}

} // namespace Shoalcore
