#include "engine/animals/jellyfish/JE_Solver.h"

#include "engine/animals/jellyfish/Jelly.h"
#include "engine/contract/animals/ICreature.h"
#include "engine/contract/scene/IAquariumManager.h"
#include "engine/contract/scene/Single.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/World.h"

#include <algorithm>
#include <cmath>

namespace JellyEngine {

using namespace platform;

namespace {

constexpr float Nothing = 1e-5f;        // shorter vectors count as zero
constexpr float SlideAlongWalls = 0.4f; // share of the correction that becomes a movement along the wall

} // namespace

void JE_Solver::SetCylinder(float radius, float halfHeight, float waterLevel) {
    cylinderRadius_ = radius;
    cylinderHeightHalf_ = halfHeight;
    waterLevel_ = waterLevel;
}

void JE_Solver::AddJelly(Jelly& jelly) {
    RemoveJelly(jelly);
    int bucket = 0;
    for (int i = 1; i < dataBucketCount; ++i)
        if (buckets_[i].size() < buckets_[bucket].size()) bucket = i;
    buckets_[bucket].push_back(&jelly);
}

void JE_Solver::RemoveJelly(Jelly& jelly) {
    for (std::vector<Jelly*>& bucket : buckets_) std::erase(bucket, &jelly);
}

float JE_Solver::FloorBelow(Vector3 place, float radius) const {
    return ground_ ? ground_(place, radius) : -cylinderHeightHalf_;
}

void JE_Solver::OnPhysicsStep() {
    if (paused_) return;
    currentDataBucket_ = (currentDataBucket_ + 1) % dataBucketCount;
    accumulatorPerBucket_[currentDataBucket_] = 0;
    for (Jelly* jelly : buckets_[currentDataBucket_]) Simulate(*jelly);
}

void JE_Solver::OnFrame() {
    if (paused_) return;
    for (int i = 0; i < dataBucketCount; ++i) {
        accumulatorPerBucket_[i] += World::Now().Time().FrameSeconds();
        const float share = Clamp01(accumulatorPerBucket_[i] / (dataBucketCount * Clock::StepSeconds()));
        for (Jelly* jelly : buckets_[i]) jelly->Show(share);
    }
}

void JE_Solver::Simulate(Jelly& jelly) {
    if (jelly.paused()) return;
    jelly.UpdateMove(*this);
    jelly.MovePoints();
    jelly.SatisfyLinks();
    KeepInside(jelly);
    jelly.TurnPoints();
    if (!waterHit_) return;
    // Only one ripple per jellyfish and step, as more would add up.
    const auto top = [&](const Jelly::Point& point) {
        const auto index = static_cast<size_t>(&point - jelly.points().data());
        return point.Position.y + jelly.body().points[index].girth * jelly.radius();
    };
    const auto highest = std::ranges::max_element(jelly.points(), {}, top);
    if (top(*highest) >= waterLevel_ - 0.01f) waterHit_(highest->Position);
}

// Returns the nearest position in the water for a point that is surrounded by skin of thickness `girth`.
Vector3 JE_Solver::Inside(Vector3 place, float girth, float floor) const {
    const float away = std::hypot(place.x, place.z), most = Max(cylinderRadius_ - girth, 0.0f);
    if (away > most) {
        place.x *= most / away;
        place.z *= most / away;
    }
    place.y = Max(Min(place.y, waterLevel_ - girth), floor + girth);
    return place;
}

// Moves the points of a jellyfish back into the water. Points that are `rooted` (see BodyPoint) also slide along the
// wall. They are pushed out of other bells, unless collisions between fish are turned off.
void JE_Solver::KeepInside(Jelly& jelly) {
    const Shoalcore::IAquariumManager* manager = Shoalcore::Single<Shoalcore::IAquariumManager>();
    const bool collide = !manager || manager->FishFishCollisionsEnabled();
    const JellyBody& body = jelly.body();
    std::vector<Jelly::Point>& points = jelly.points();
    FloorBelow(jelly.centerPosition(), 2 * jelly.radius()); // stirs up dust; the height isn't needed here
    for (size_t i = 0; i < points.size(); ++i) {
        const bool rooted = body.points[i].rooted;
        Jelly::Point& point = points[i];
        if (collide && rooted)
            for (const std::vector<Jelly*>& bucket : buckets_)
                if (std::any_of(bucket.begin(), bucket.end(), [&](const Jelly* other) {
                        return other != &jelly && other->PlaceOutside(point.Position);
                    }))
                    break;
        const float girth = body.points[i].girth * jelly.radius(), floor = FloorBelow(point.Position, 0);
        const Vector3 target = Inside(point.Position, girth, floor);
        if (!rooted) {
            point.Position = target;
            continue;
        }
        const Vector3 way = target - point.Position;
        const float length = way.Length();
        if (length < Nothing) continue;
        const Vector3 normal = way / length, along = point.Velocity - normal * Dot(normal, point.Velocity);
        const Vector3 slide = along.Length() > Nothing ? along.Normalized() * (length * SlideAlongWalls) : Vector3();
        point.Position = Inside(target + slide, girth, floor);
        if (const int opposite = body.points[i].opposite; opposite >= 0)
            points[static_cast<size_t>(opposite)].PreviousPosition -= slide;
    }
}

Shoalcore::ICreature* JE_Solver::GetClosestIntersecting(const Ray& ray) const {
    const Jelly* closest = nullptr;
    float least = std::numeric_limits<float>::max();
    for (const std::vector<Jelly*>& bucket : buckets_)
        for (const Jelly* jelly : bucket)
            if (const std::optional<float> hit = jelly->Hit(ray); hit && *hit < least) {
                least = *hit;
                closest = jelly;
            }
    for (const platform::Transform* at = closest ? &closest->Transform() : nullptr; at; at = at->Parent())
        if (Shoalcore::ICreature* creature = at->Owner().Get<Shoalcore::ICreature>()) return creature;
    return nullptr;
}

} // namespace JellyEngine
