#pragma once

#include "engine/items/decorations/FreeGround.h"
#include "platform/maths/Geometry.h"
#include "platform/physics/Contacts.h"

#include <optional>
#include <utility>
#include <vector>

namespace platform {
class Scene;
}

namespace Shoalcore {

class Decoration;
class MyRandom;
struct AutoPlacement;

// How a thing with a body falls, comes to rest and then stands fixed.
class Falling {
public:
    explicit Falling(Decoration& thing) : thing_(thing) {}

    void Begin();
    void Stop();
    void LandAtOnce();
    bool Hangs() const;
    // Over free ground; false: there is none.
    bool SinkFromSurface();
    bool WaitAboveGround(const IsSeenAt& isSeen);
    // Of a filling: lets it fall within this call. Whether it found a place.
    bool Place(platform::Scene& physics, const AutoPlacement& how, MyRandom& random);

    void Touch(const platform::Contact& contact);
    void Step(bool isHeld);
    bool CameToRest() { return std::exchange(cameToRest_, false); } // since it was asked last

private:
    std::optional<float> HeightAboveTerrain() const;
    bool IsBelowTerrain() const;
    bool Topples() const;
    bool IsUpright() const;
    bool KeepsPose() const;
    bool IsFrozen() const;
    void Freeze(bool freeze);
    void DigIn();
    bool RestsOn(const platform::Collider& other, platform::Vector3& pushes) const;
    bool OthersBear() const;
    bool Stands() const;
    bool HangsOn(const platform::Collider* touched, float lowestPoint) const;
    void PassOthers();
    bool PassesOthers() const;
    void ComeToRest();
    bool AtFinalPosistion() const;
    bool SticksInOthers() const;
    void LieDown();
    void RiseToSurface();
    bool MoveAboveGround(const std::vector<platform::Vector3>& places);
    bool FindGround(const IsSeenAt& isSeen);
    bool PlaceSomewhere(platform::Scene& physics, const AutoPlacement& how, MyRandom& random);
    void LetFall(platform::Scene& physics);
    bool IsInReachOfDivers(platform::Scene& physics) const;

    Decoration& thing_;
    bool cameToRest_ = false;
    int stillSteps_ = 0;                               // since it moved, while it touches something
    bool placing_ = false, touchesJustGravel_ = false; // while a filling lets it fall
    std::vector<platform::Vector3> touched_;           // where, since the last physics step
};

// A place in the area for something of this size: x, y and z are drawn in this order.
platform::Vector3 RandomPlace(const platform::Box& area, float size, MyRandom& random);

} // namespace Shoalcore
