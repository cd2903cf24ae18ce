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

// What a host remembers of the places that it has asked physics about: while a finger paints, nothing around moves.
class GrowthMemory {
public:
    // Forgets everything when what stands in that box has moved since.
    void Check(platform::PhysicsWorld& physics, const platform::Box& area, uint32_t layers);

private:
    friend class TankSurroundings;

    struct Place {
        std::array<float, 4> Numbers;
        bool operator==(const Place&) const = default;
    };
    struct PlaceHash {
        size_t operator()(const Place& place) const;
    };

    std::unordered_map<Place, bool, PlaceHash> taken_;
    uint64_t things_ = 0;
};

// The tank of a host, as its carpets ask about it.
class TankSurroundings : public CarpetSurroundings {
public:
    // `host`: owns what takes place. Without a tank carpets only mind solid things.
    TankSurroundings(IAquarium* aquarium, const platform::Component& host, GrowthMemory& memory,
                     const platform::Box& area);

    bool IsTaken(const platform::QueryShape& place, bool gravelToo) override;
    bool PassesGravel(const platform::Ray& way, float length) override;
    bool IsGrown(platform::Vector3 center, float radius) override;
    void TakePlace(platform::Vector3 center, float radius) override;
    void AddAnemone(platform::Vector3 center, float radius) override;

private:
    bool Ask(const platform::QueryShape& place, bool gravelToo);

    IAquarium* aquarium_;
    const platform::Component& host_;
    GrowthMemory& memory_;
    platform::PhysicsWorld& physics_;
    platform::Collider* gravel_ = nullptr;
    uint32_t layers_;
    std::vector<platform::Collider*> found_;
};

} // namespace Shoalcore
