#pragma once

#include "platform/maths/Vector.h"
#include "platform/physics/PhysicsSystem.h"

#include <BulletCollision/BroadphaseCollision/btOverlappingPairCache.h>

#include <cstdint>
#include <vector>

namespace platform {

// The pairs of bodies that the broad phase has found close to each other. In thickets, these are thousands, of which
// few touch. So all that a step needs to tell them apart lies here side by side: if it looked into the bodies, which
// are scattered in memory, phones would wait for their memory longer than they compute.
class Neighbours final : public btHashedOverlappingPairCache {
public:
    // Must be called before a body enters the broad phase, and after it has left.
    void Enter(btCollisionObject& body);
    void Leave(btCollisionObject& body);
    // Must be called when the body's bounds in the broad phase, its index among the moving bodies or Actor::touches
    // have changed.
    void Update(const btCollisionObject& body);
    // Must be called when a joint between the two has been added or removed, as it may keep them from touching.
    void Update(btCollisionObject& a, btCollisionObject& b);

    // Calls visit(btBroadphasePair&, const Actor&, const Actor&, bool mayTouch) for all pairs that may touch, and for
    // those for which it returned true the last time. Leaves out pairs of which both rest: what could change their
    // contacts also wakes them. Removes pairs whose bodies are both fixed or kinematic: the broad phase finds them
    // again when one of the two can move freely.
    template <class F>
    void Visit(F visit) {
        if (rulesVersion_ != PhysicsSystem::rulesVersion) UpdateIgnored();
        for (size_t i = 0; i < pairs_.size(); ++i) {
            Pair& pair = pairs_[i];
            const Body &bodyA = bodies_[pair.A], &bodyB = bodies_[pair.B];
            if (bodyA.Moving < 0 && bodyB.Moving < 0 && !pair.Again) {
                Remove(i--, nullptr);
                continue;
            }
            const bool mayTouch = !pair.Ignored && MayTouch(bodyA, bodyB);
            if (!mayTouch && !pair.Again) continue;
            const Actor &a = *actors_[pair.A], &b = *actors_[pair.B];
            if (a.Rests() && b.Rests()) continue;
            if (pair.Again || a.CouldTouch(b)) pair.Again = visit(getOverlappingPairArrayPtr()[i], a, b, mayTouch);
        }
    }
    // Calls visit(int, int) with the indices of all pairs of moving bodies.
    template <class F>
    void VisitMoving(F visit) const {
        for (const Pair& pair : pairs_)
            if (const int a = bodies_[pair.A].Moving, b = bodies_[pair.B].Moving; a >= 0 && b >= 0) visit(a, b);
    }

    btBroadphasePair* addOverlappingPair(btBroadphaseProxy* a, btBroadphaseProxy* b) override;
    void* removeOverlappingPair(btBroadphaseProxy* a, btBroadphaseProxy* b, btDispatcher* dispatcher) override;
    void removeOverlappingPairsContainingProxy(btBroadphaseProxy* proxy, btDispatcher* dispatcher) override;

private:
    struct alignas(32) Body { // so none lies in two lines of memory
        Vector3 Low, High;    // of its bounds in the broad phase
        int Moving = -1;      // index in Bullet's list of moving bodies; -1: it isn't there
        bool Touches = true;  // Actor::touches
    };
    struct Pair {
        // A and B: indices in `bodies_`; Ignored: PhysicsSystem::IgnoreEachOther; Again: what the last `visit` has
        // returned
        uint32_t A : 31, Ignored : 1;
        uint32_t B : 31, Again : 1;
    };

    static bool MayTouch(const Body& a, const Body& b) {
        return (a.Moving >= 0 || b.Moving >= 0) && a.Touches && b.Touches &&
               !((a.Low.x > b.High.x) | (a.High.x < b.Low.x) | (a.Low.y > b.High.y) | (a.High.y < b.Low.y) |
                 (a.Low.z > b.High.z) | (a.High.z < b.Low.z));
    }
    void UpdateIgnored();
    void Remove(size_t pair, btDispatcher* dispatcher); // puts the last pair into its place

    std::vector<Body> bodies_;
    std::vector<const Actor*> actors_; // of `bodies_`
    std::vector<int> pairsOf_;         // number of pairs of each of `bodies_`
    std::vector<int> free_;            // unused elements of `bodies_`
    std::vector<Pair> pairs_;          // in the order of Bullet's pairs
    int rulesVersion_ = 0;             // PhysicsSystem::rulesVersion when `Ignored` was determined
};

} // namespace platform
