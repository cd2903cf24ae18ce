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

// Results of the last physics queries for a patch of a carpet, which save new queries while the player paints.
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

// Hashes of what stands in an area: solid things, and other carpets.
struct ThingsThere {
    uint64_t Solid = 0, Grown = 0;
    bool operator==(const ThingsThere&) const = default;
};

// Finds out what is in the way of a carpet that grows on an item in a tank.
class TankSurroundings : public CarpetSurroundings {
public:
    enum class Obstacles { All, OnlyHost };

    // `host` is the item on which the carpet grows. `aquarium` may be null.
    TankSurroundings(IAquarium* aquarium, const platform::Component& host, Obstacles obstacles = Obstacles::All);

    // Returns hashes of what stands in the area. As long as they stay the same, so do the results of queries there.
    ThingsThere ThingsIn(const platform::Box& area);
    // Starts the queries for a patch, within the area of the last ThingsIn. `sameSolidThings`: the results that `part`
    // remembers are still valid.
    void Begin(GrowthMemory& part, bool sameSolidThings);
    // Ends the queries for the patch. Returns the places that were taken since Begin.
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
    Obstacles obstacles_;
    platform::PhysicsWorld& physics_;
    platform::Collider* gravel_ = nullptr;
    const platform::TerrainCollider* terrain_ = nullptr;
    float steepest_ = 0; // greatest slope of the gravel: height per length
    uint64_t gravelShape_ = 0;
    std::vector<platform::Box> solid_; // bounds of solid things in the area of the last ThingsIn
    uint32_t layers_;
    GrowthMemory* part_ = nullptr;
    GrowthMemory::Answers former_;
    std::vector<platform::Sphere> newPlaces_;
    std::vector<platform::Collider*> found_;
};

} // namespace Shoalcore
