#pragma once

#include "engine/items/scattered/CarpetMesh.h"

#include <unordered_map>

namespace platform {
class Collider;
class Component;
class PhysicsWorld;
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

// The tank of a host, as its carpets ask about it.
class TankSurroundings : public CarpetSurroundings {
public:
    // `host`: owns what takes place. Without a tank carpets only mind solid things.
    TankSurroundings(IAquarium* aquarium, const platform::Component& host);

    // Another number when something there has changed, so that an answer might have too.
    uint64_t ThingsIn(const platform::Box& area);
    // From now on places are asked for that part, whose answers still hold or don't.
    void Begin(GrowthMemory& part, bool stillTrue);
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

    IAquarium* aquarium_;
    const platform::Component& host_;
    platform::PhysicsWorld& physics_;
    platform::Collider* gravel_ = nullptr;
    uint64_t gravelShape_ = 0;
    uint32_t layers_;
    GrowthMemory* part_ = nullptr;
    GrowthMemory::Answers former_;
    std::vector<platform::Sphere> newPlaces_;
    std::vector<platform::Collider*> found_;
};

} // namespace Shoalcore
