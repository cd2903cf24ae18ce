/*
 * Answers for box and sphere zones whether a straight path enters them and which point inside is
 * random or nearest. The random points draw on the current World's generator, so a World must
 * exist.
 */
#include "engine/contract/tank/AquariumZone.h"

#include "platform/maths/Random.h"
#include "platform/scene/World.h"

namespace Shoalcore {

using namespace platform;

AquariumZone::~AquariumZone() = default;

bool RectAquariumZone::IsPointingTowards(Vector3 point, Vector3 direction) const {
    return IsInside(point) || bounds_.Hit({point, direction.Normalized()}).has_value();
}

Vector3 RectAquariumZone::GetRandomPointInsideZone() const {
    Random& chance = World::Now().Chance();
    const float x = chance.Value(), y = chance.Value(), z = chance.Value();
    return bounds_.Min() + bounds_.Size() * Vector3(x, y, z);
}

bool SphereAquariumZone::IsPointingTowards(Vector3 point, Vector3 direction) const {
    if (IsInside(point)) return true;
    const Vector3 way = direction * 10'000;
    const float length = way.SqrLength();
    // Picks the path's point nearest the centre; clamping rules out spots behind the start. With
    // the centre 100 cm ahead and a unit direction, share is 0.01. A zero direction tests the
    // start itself.
    const float share = length > 0 ? Clamp01(Dot(center_ - point, way) / length) : 0;
    return IsInside(point + way * share);
}

Vector3 SphereAquariumZone::GetRandomPointInsideZone() const {
    Random& chance = World::Now().Chance();
    const Vector3 way = chance.OnSphere();
    const float share = chance.Value();
    return center_ + way * (radius_ * share);
}

Vector3 SphereAquariumZone::GetClosestPointInZone(Vector3 point) const {
    const Vector3 way = point - center_;
    const float distance = way.Length();
    // A point at the centre returns here unchanged, which avoids dividing by zero.
    return distance <= radius_ ? point : center_ + way * (radius_ / distance);
}

} // namespace Shoalcore
