#pragma once

#include "platform/maths/Vector.h"
#include "platform/physics/Actor.h"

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
    // Must be called when the body's bounds in the broad phase or its index among the moving bodies have changed.
    void Update(const btCollisionObject& body);

    // Calls visit(btBroadphasePair&, bool overlap) for all pairs that could touch, and for those for which the last
    // call has returned true. `overlap` is false if their bounds don't overlap, or if Physics::IgnorePair was called
    // for them.
    template <class F>
    void Visit(F visit) {
        LookWhoIsIgnored();
        for (size_t i = 0; i < pairs_.size(); ++i) {
            Pair& pair = pairs_[i];
            const bool overlap = !pair.Ignored && Overlap(bodies_[pair.A], bodies_[pair.B]);
            if (pair.Again || (overlap && actors_[pair.A]->CouldTouch(*actors_[pair.B])))
                pair.Again = visit(getOverlappingPairArrayPtr()[i], overlap);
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

private:
    struct alignas(32) Body { // so none lies in two lines of memory
        Vector3 Low, High;    // of its bounds in the broad phase
        int Moving = -1;      // index in Bullet's list of moving bodies; -1: it isn't there
    };
    struct Pair {
        // A and B: indices in `bodies_`; Ignored: see PhysicsSystem::Ignores; Again: what the last `visit` has returned
        uint32_t A : 31, Ignored : 1;
        uint32_t B : 31, Again : 1;
    };

    static bool Overlap(const Body& a, const Body& b) {
        return !((a.Low.x > b.High.x) | (a.High.x < b.Low.x) | (a.Low.y > b.High.y) | (a.High.y < b.Low.y) |
                 (a.Low.z > b.High.z) | (a.High.z < b.Low.z));
    }
    void LookWhoIsIgnored();

    std::vector<Body> bodies_;
    std::vector<const Actor*> actors_; // of `bodies_`
    std::vector<int> free_;            // unused elements of `bodies_`
    std::vector<Pair> pairs_;          // in the order of Bullet's pairs
    int ignoring_ = 0;                 // PhysicsSystem::ignoring when `Ignored` was looked up
};

} // namespace platform
