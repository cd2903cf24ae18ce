#include "engine/scene/cameras/FirstView.h"

#include "engine/base/EngineLayers.h"
#include "engine/contract/animals/ICreature.h"
#include "engine/contract/items/IScatteredSurface.h"
#include "engine/contract/tank/IHabitat.h"
#include "platform/drawing/Camera.h"
#include "platform/maths/Random.h"
#include "platform/physics/PhysicsWorld.h"
#include "platform/scene/World.h"

#include <algorithm>
#include <cmath>
#include <span>
#include <vector>

namespace Shoalcore {

using namespace platform;

namespace {

constexpr int MostTries = 101, PlacesToCompare = 16;
constexpr float NearAnimals = 180;                                  // cm
constexpr float LowestFirstLook = -0.12f, HighestFirstLook = 0.15f; // y of the direction, whose length is 1
constexpr float WorthOfAnimals = 4; // weight of an animal in the score; a landmark has 1
constexpr float Near = 130;         // cm in front of the diver that should be free
constexpr float InView = 0.85f;     // cosine of the largest angle to the middle at which a thing is in view

// The best direction to look from a place (as a point to look at), and a score for what is visible there.
struct Sight {
    Vector3 Target;
    float Much = 0;
};

// Returns a score for the animals in this direction. Near ones count more; large ones count from farther away.
float AnimalsSeen(Vector3 eye, Vector3 way, std::span<ICreature* const> animals) {
    constexpr float Range = 250, Far = 2.5f; // cm for small animals; for large ones, multiples of their size
    float much = 0;
    for (const ICreature* animal : animals) {
        const Vector3 there = animal->centerPosition() - eye;
        const float away = there.Length();
        if (Dot(way, there) > InView * away) much += Max(1 - away / Max(Range, Far * animal->SizeInCm()), 0.0f);
    }
    return much;
}

Sight BestSight(Vector3 eye, const std::vector<Vector3>& landmarks, std::span<ICreature* const> animals,
                float viewRange) {
    // Nearer landmarks would fill the view; farther ones vanish in the haze.
    const float near = 0.3f * viewRange, far = 0.7f * viewRange;
    std::vector<Vector3> targets = landmarks;
    for (const ICreature* animal : animals) targets.push_back(animal->centerPosition());
    Sight best{{0, eye.y, 0}, 0};
    for (const Vector3& middle : targets) {
        Vector3 way = (middle - eye).Normalized();
        if (way.y > HighestFirstLook) { // higher up there is only the bright surface
            way = Vector3(way.x, 0, way.z).Normalized();
            way.y = HighestFirstLook;
            way = way.Normalized();
        }
        float backdrop = 0, hidden = 0;
        for (const Vector3& other : landmarks) {
            const float away = Distance(eye, other);
            if (away > far || Dot(way, other - eye) < InView * away) continue;
            if (away < near)
                hidden += 2;
            else
                backdrop += 1 - away / far;
        }
        // In habitats with landmarks, animals in front of open water count less: when they swim away, only water is
        // left.
        const float lasting = landmarks.empty() ? 1 : Min(0.3f + backdrop, 1.0f);
        const float much = WorthOfAnimals * lasting * AnimalsSeen(eye, way, animals) + backdrop - hidden;
        if (much > best.Much) best = {eye + Vector3(way.x, Max(way.y, LowestFirstLook), way.z) * 100, much};
    }
    return best;
}

// Returns the distance along `look` to the first sphere; at most Near.
float LengthBefore(std::span<const Sphere> grown, const Ray& look) {
    float length = Near;
    for (const Sphere& one : grown) {
        const Vector3 way = one.Center - look.Origin;
        const float along = Dot(way, look.Direction), aside = way.SqrLength() - along * along;
        if (along > 0 && aside < one.Radius * one.Radius)
            length = Min(length, Max(along - std::sqrt(one.Radius * one.Radius - aside), 0.0f));
    }
    return length;
}

class Search {
public:
    Search(const IHabitat& habitat, PhysicsWorld& physics, const Camera& eye, float bodyRadius)
        : habitat_(habitat), physics_(physics), eye_(eye), bodyRadius_(bodyRadius), landmarks_(habitat.Landmarks()) {
        if (habitat.habitatMission() != HabitatMission::Clean) animals_ = habitat.creatures(); // else he seeks garbage
        for (const IScatteredSurface* carpet : habitat.scatteredSurfaces()) carpet->AddPlaces(grown_);
        const OceanLightParameters& light = habitat.lightingParameters(); // polluted water is less clear
        viewRange_ = Min(habitat.viewRange(), light.fogStart + light.fogDistance);
    }

    FirstView Best() const {
        FirstView best{{}, {-1, 0, 0}};
        float most = -1;
        for (int i = 0, free = 0; i < MostTries && free < PlacesToCompare; ++i) {
            const Vector3 place = ChancePlace(i % 2 == 1);
            if (physics_.Touches(Sphere{place, bodyRadius_}, obstacles_, Triggers::Ignore)) continue;
            const std::vector<Sphere> grown = GrownNear(place);
            if (std::ranges::any_of(
                    grown, [&](const Sphere& one) { return Distance(one.Center, place) < one.Radius + bodyRadius_; }))
                continue;
            ++free;
            const Sight sight = BestSight(place, landmarks_, AnimalsInSight(place), viewRange_);
            const float clear = ClearShare(place, LookRotation(sight.Target - place), grown);
            // Even a single leaf in front spoils the view, so the free share of the view counts most.
            const float much = (0.5f + sight.Much) * std::pow(clear, 4.0f);
            if (much > most) best = {place, sight.Target}, most = much;
        }
        return best;
    }

private:
    Vector3 ChancePlace(bool nearSomebody) const {
        Random& chance = World::Now().Chance();
        const Box box = habitat_.bounds();
        const Vector3 low = box.Min() + One * bodyRadius_, high = box.Max() - One * bodyRadius_;
        float x = chance.Float(low.x, high.x), z = chance.Float(low.z, high.z);
        if (nearSomebody && !animals_.empty()) {
            const auto who = static_cast<size_t>(chance.Below(static_cast<int>(animals_.size())));
            const Vector3 home = animals_[who]->centerPosition();
            x = Clamp(home.x + chance.Float(-NearAnimals, NearAnimals), low.x, high.x);
            z = Clamp(home.z + chance.Float(-NearAnimals, NearAnimals), low.z, high.z);
        }
        // Height above the bottom of the water, as a share of the water's depth
        const float height = habitat_.isOpenWaterHabitat() || landmarks_.empty() ? 0.75f : 0.36f;
        return {x, box.Min().y + height * box.Size().y, z};
    }

    // Returns the corals and plants of carpets near `eye`. Most of them have no colliders, so physics doesn't find
    // them.
    std::vector<Sphere> GrownNear(Vector3 eye) const {
        std::vector<Sphere> near;
        for (const Sphere& one : grown_)
            if ((one.Center - eye).SqrLength() < (Near + one.Radius) * (Near + one.Radius)) near.push_back(one);
        return near;
    }

    std::vector<ICreature*> AnimalsInSight(Vector3 eye) const {
        std::vector<ICreature*> seen;
        for (ICreature* animal : animals_) {
            const Vector3 way = animal->centerPosition() - eye;
            if (!physics_.Raycast({eye, way.Normalized()}, way.Length(), obstacles_, Triggers::Ignore))
                seen.push_back(animal);
        }
        return seen;
    }

    // Returns how free the view is, 0 to 1: the average free distance ahead, as a share of `Near`.
    float ClearShare(Vector3 at, Quaternion turn, std::span<const Sphere> grown) const {
        constexpr int Columns = 9, Rows = 5;
        constexpr float Radius = 1.5f; // cm
        const float up = std::tan(eye_.FieldOfView() / 2 * ToRadians), aside = up * eye_.Aspect();
        float clear = 0;
        for (int i = 0; i < Columns * Rows; ++i) {
            const float x = static_cast<float>(i % Columns) / (Columns - 1) * 2 - 1,
                        y = static_cast<float>(i / Columns) / (Rows - 1) * 2 - 1;
            const Vector3 way = turn * Vector3(0.95f * x * aside, 0.95f * y * up, 1).Normalized();
            const auto hit = physics_.SphereCast({at, way}, Radius, Near, obstacles_, Triggers::Ignore);
            clear += Min(hit ? hit->Distance : Near, LengthBefore(grown, {at, way})) / Near;
        }
        return clear / (Columns * Rows);
    }

    const IHabitat& habitat_;
    PhysicsWorld& physics_;
    const Camera& eye_;
    const float bodyRadius_;
    const uint32_t obstacles_ = EngineLayers::Now().fishDecoCollisionLayers;
    const std::vector<Vector3> landmarks_;
    std::span<ICreature* const> animals_;
    std::vector<Sphere> grown_; // corals and plants of all carpets
    float viewRange_ = 0;
};

} // namespace

FirstView FindFirstView(const IHabitat& habitat, PhysicsWorld& physics, const Camera& eye, float bodyRadius) {
    return Search(habitat, physics, eye, bodyRadius).Best();
}

} // namespace Shoalcore
