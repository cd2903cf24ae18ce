#pragma once

#include "engine/items/decorations/FreeGround.h"
#include "platform/maths/Geometry.h"
#include "platform/physics/Contacts.h"
#include "platform/physics/RayHit.h"
#include "platform/scene/Ref.h"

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

// Lets a decoration with a rigid body fall until it comes to rest, and then fixes it. Begin, Stop and LandAtOnce
// implement the decoration's UnfixPosition, FixPosition and FindPlaceAndFixPosition.
class Falling {
public:
    explicit Falling(Decoration& thing) : thing_(thing) {}

    void Begin();
    void Stop();
    void LandAtOnce();
    bool Hangs() const;
    // Lets the decoration sink from the surface, above free ground if there is any. Returns false if there is none.
    bool SinkFromSurface();
    // Like SinkFromSurface, but holds the decoration just above the thing on which it would land. Prefers places where
    // `isSeen` is true.
    bool WaitAboveGround(const IsSeenAt& isSeen);
    // For the automatic filling of a tank, see IDecoration::PlaceForAutoDeco.
    AutoPlaced Place(platform::Scene& physics, const AutoPlacement& how, MyRandom& random);

    void Touch(const platform::Contact& contact);
    void Step(bool isHeld);
    bool CameToRest() { return std::exchange(cameToRest_, false); } // true once after each fall

private:
    struct Solid {
        platform::Collider* Part;
        platform::Box Bounds; // in the world
    };
    struct Supports {
        bool Any = false;                    // at least one thing is below it, not only beside it
        platform::Vector3 Pushes;            // sum of the directions in which they push it
        std::vector<platform::Vector3> Feet; // where it stands on them
    };

    std::optional<float> HeightAboveTerrain() const;
    bool IsBelowTerrain() const;
    bool Topples() const;
    bool IsUpright() const;
    bool KeepsPose() const;
    bool IsFrozen() const;
    void Freeze(bool freeze);
    void DigIn();
    static std::vector<Solid> SolidsOf(const IDecoration& thing);
    void AddSupport(const Solid& other, float drop, const std::vector<Solid>& parts, Supports& all) const;
    bool OthersBear(float drop) const;
    bool Stands(const std::vector<platform::Vector3>& points) const;
    bool HangsOn(const platform::Collider* touched, float lowestPoint) const;
    Decoration* TwigBelow(const platform::Collider* touched, float lowestPoint) const;
    void Pass(Decoration& twig, bool passes = true);
    std::optional<platform::RayHit> Below();
    void PassOthers();
    bool PassesOthers() const;
    void ComeToRest();
    bool AtFinalPosistion() const;
    bool IsCarried();
    std::vector<Solid> OtherSolids() const;
    bool SticksIn(const std::vector<Solid>& others) const;
    void LieDown();
    void RiseToSurface();
    bool MoveAboveGround(const std::vector<platform::Vector3>& places);
    bool FindGround(const IsSeenAt& isSeen);
    bool MoveAboveRandomPlace(const AutoPlacement& how, MyRandom& random);
    void TouchAs(const char* surface);
    void BeginToPlace();
    bool FallFurther(platform::Scene& physics);
    bool LiesAsWanted(const AutoPlacement& how);
    bool IsInReachOfDivers(platform::Scene& physics) const;

    Decoration& thing_;
    bool cameToRest_ = false;
    int stillSteps_ = 0; // physics steps since it last moved, while it touches something; below 0 if it just began
    // Only while Place lets it fall. `tries_`: places tried so far; `steps_`: physics steps since it began to fall
    bool placing_ = false, touchesJustGravel_ = false;
    int tries_ = 0, steps_ = 0;
    std::vector<platform::Vector3> touched_;        // contact points since the last physics step
    std::vector<platform::Ref<Decoration>> passed_; // what it sinks through, until it is fixed
};

platform::Vector3 RandomPlace(const platform::Box& area, float size, MyRandom& random);

} // namespace Shoalcore
