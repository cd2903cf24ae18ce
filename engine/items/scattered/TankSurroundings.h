#pragma once

#include "engine/items/scattered/CarpetMesh.h"

#include <unordered_map>

namespace platform {
class Collider;
class Component;
class PhysicsWorld;
class TerrainCollider;
} // namespace platform

namespace Shoalcore {

class IAquarium;

// What physics answered for a part of a carpet. While a finger paints, nothing around moves, and most roots stay.
class GrowthMemory {
private:
    friend class TankSurroundings;

    struct Place {
        std::array<float, 4> Numbers;
        bool operator==(const Place&) const = default;
    };
    struct PlaceHash {
        size_t operator()(const Place& place) const;
    };
    using Answers = std::unordered_map<Place, bool, PlaceHash>;

    Answers taken_;
};

// What stands somewhere, as two numbers that change with it.
struct ThingsThere {
    uint64_t Solid = 0, Grown = 0;
    bool operator==(const ThingsThere&) const = default;
};

// The tank of a host, as its carpets ask about it.
class TankSurroundings : public CarpetSurroundings {
public:
    // `host`: owns what takes place. Without a tank carpets only mind solid things.
    TankSurroundings(IAquarium* aquarium, const platform::Component& host);

    // Other numbers when something there has changed, so that an answer might have too.
    ThingsThere ThingsIn(const platform::Box& area);
    // From now on places are asked for a part within the area that was looked at last. Its former answers hold as long
    // as the same solid things stand there.
    void Begin(GrowthMemory& part, bool sameSolidThings);
    // Ends the part. Answers the places that were taken since its begin.
    std::vector<platform::Sphere> End();

    bool IsTaken(const platform::QueryShape& place, bool gravelToo) override;
    bool PassesGravel(const platform::Ray& way, float length) override;
    bool IsGrown(platform::Vector3 center, float radius) override;
    void TakePlace(platform::Vector3 center, float radius) override;
    void AddAnemone(platform::Vector3 center, float radius) override;

private:
    bool Ask(const platform::QueryShape& place, bool gravelToo);
    bool Counts(const platform::Collider& collider) const;
    bool IsOpen(const platform::Sphere& place, bool gravelToo) const;
    bool IsAboveGravel(const platform::Sphere& place) const;

    IAquarium* aquarium_;
    const platform::Component& host_;
    platform::PhysicsWorld& physics_;
    platform::Collider* gravel_ = nullptr;
    const platform::TerrainCollider* terrain_ = nullptr;
    float steepest_ = 0; // of the gravel: cm up for one along
    uint64_t gravelShape_ = 0;
    std::vector<platform::Box> solid_; // around what else stands in the area that was looked at last
    uint32_t layers_;
    GrowthMemory* part_ = nullptr;
    GrowthMemory::Answers former_;
    std::vector<platform::Sphere> newPlaces_;
    std::vector<platform::Collider*> found_;
};

} // namespace Shoalcore
