#include "platform/physics/PieceContacts.h"

#include "platform/physics/Actor.h"

#include <BulletCollision/CollisionDispatch/btCollisionDispatcher.h>
#include <BulletCollision/CollisionDispatch/btCollisionObjectWrapper.h>
#include <BulletCollision/CollisionDispatch/btCompoundCompoundCollisionAlgorithm.h>
#include <BulletCollision/CollisionDispatch/btConvexConvexAlgorithm.h>
#include <BulletCollision/CollisionDispatch/btManifoldResult.h>
#include <BulletCollision/NarrowPhaseCollision/btGjkEpa2.h>
#include <BulletCollision/NarrowPhaseCollision/btGjkEpaPenetrationDepthSolver.h>
#include <LinearMath/btAabbUtil2.h>

#include <new>

namespace platform {
namespace {

using Wrapper = btCollisionObjectWrapper; // a body or one of its colliders

// The contacts of two convex colliders. Most pairs that are close to each other don't touch for a long time. So this
// remembers a plane that divides the two: as long as it does, there is no need to compute anything else.
class ConvexContacts final : public btConvexConvexAlgorithm {
public:
    using btConvexConvexAlgorithm::btConvexConvexAlgorithm;

    void processCollision(const Wrapper* a, const Wrapper* b, const btDispatcherInfo& info,
                          btManifoldResult* result) override {
        const bool touched = !getManifold() || getManifold()->getNumContacts() > 0;
        if (!touched && AreApart(*a, *b)) return;
        btConvexConvexAlgorithm::processCollision(a, b, info, result);
        if (!touched && getManifold()->getNumContacts() == 0) FindPlane(*a, *b);
    }

private:
    static const btConvexShape& ShapeOf(const Wrapper& collider) {
        return static_cast<const btConvexShape&>(*collider.getCollisionShape());
    }
    static btVector3 Farthest(const Wrapper& collider, const btVector3& way) {
        const btTransform& place = collider.getWorldTransform();
        return place(ShapeOf(collider).localGetSupportVertexWithoutMarginNonVirtual(way * place.getBasis()));
    }
    bool AreApart(const Wrapper& a, const Wrapper& b) {
        constexpr float spare = 1e-3f; // for rounding errors
        const float touching =
            getManifold()->getContactBreakingThreshold() + ShapeOf(a).getMargin() + ShapeOf(b).getMargin();
        return (Farthest(b, -normal_) - Farthest(a, normal_)).dot(normal_) > touching + spare;
    }
    void FindPlane(const Wrapper& a, const Wrapper& b) {
        const btTransform &placeA = a.getWorldTransform(), &placeB = b.getWorldTransform();
        btGjkEpaSolver2::sResults found;
        if (btGjkEpaSolver2::Distance(&ShapeOf(a), placeA, &ShapeOf(b), placeB, placeA.getOrigin() - placeB.getOrigin(),
                                      found))
            normal_ = (found.witnesses[1] - found.witnesses[0]) / found.distance;
    }

    btVector3 normal_{0, 1, 0}; // of the plane, from a to b
};

struct MakeConvexContacts final : btConvexConvexAlgorithm::CreateFunc {
    using CreateFunc::CreateFunc;
    btCollisionAlgorithm* CreateCollisionAlgorithm(btCollisionAlgorithmConstructionInfo& info, const Wrapper* a,
                                                   const Wrapper* b) override {
        void* const memory = info.m_dispatcher1->allocateCollisionAlgorithm(sizeof(ConvexContacts));
        return new (memory) ConvexContacts(info.m_manifold, info, a, b, m_pdSolver, m_numPerturbationIterations,
                                           m_minimumPointsPerturbationThreshold);
    }
};

// The contacts of two bodies with a single collider each, or of such a body with terrain. Does what Bullet does for
// compound shapes, but without trees and tables, for which phones would have to wait.
class PieceContacts final : public btCollisionAlgorithm {
public:
    using btCollisionAlgorithm::btCollisionAlgorithm;
    ~PieceContacts() override { Forget(); }

    void processCollision(const Wrapper* a, const Wrapper* b, const btDispatcherInfo& info,
                          btManifoldResult* result) override {
        if (contacts_ && contacts_->getNumContacts() > 0) {
            result->setPersistentManifold(contacts_);
            result->refreshContactPoints();
        }
        const Piece one(*a), other(*b);
        if (!TestAabbAgainstAabb2(one.Low, one.High, other.Low, other.High)) return Forget();
        if (!ActorOf(*a->getCollisionObject()).CouldTouch(ActorOf(*b->getCollisionObject()))) return;
        if (!gCompoundCompoundChildShapePairCallback(one.Collider.m_shape, other.Collider.m_shape)) return;
        if (!exact_)
            exact_ = m_dispatcher->findAlgorithm(&one.Collider, &other.Collider, nullptr, BT_CONTACT_POINT_ALGORITHMS);
        result->setBody0Wrap(&one.Collider);
        result->setBody1Wrap(&other.Collider);
        result->setShapeIdentifiersA(-1, one.Collider.m_index);
        result->setShapeIdentifiersB(-1, other.Collider.m_index);
        exact_->processCollision(&one.Collider, &other.Collider, info, result);
        result->setBody0Wrap(a);
        result->setBody1Wrap(b);
        if (!contacts_) contacts_ = result->getPersistentManifold();
    }
    btScalar calculateTimeOfImpact(btCollisionObject*, btCollisionObject*, const btDispatcherInfo&,
                                   btManifoldResult*) override {
        return 1;
    }
    void getAllContactManifolds(btManifoldArray& all) override {
        if (contacts_) all.push_back(contacts_);
    }

private:
    struct Piece {
        explicit Piece(const Wrapper& body)
            : Place(PartOf(body) ? body.getWorldTransform() * PartOf(body)->m_transform : body.getWorldTransform()),
              Collider(&body, PartOf(body) ? PartOf(body)->m_childShape : body.getCollisionShape(),
                       body.getCollisionObject(), Place, -1, PartOf(body) ? 0 : -1) {
            Collider.getCollisionShape()->getAabb(Place, Low, High);
        }
        btTransform Place;
        Wrapper Collider;
        btVector3 Low, High; // of its bounds
    };

    // Returns null for terrain.
    static const btCompoundShapeChild* PartOf(const Wrapper& body) {
        const btCollisionShape* const shape = body.getCollisionShape();
        if (!shape->isCompound()) return nullptr;
        return const_cast<btCompoundShape*>(static_cast<const btCompoundShape*>(shape))->getChildList();
    }
    void Forget() {
        if (!exact_) return;
        exact_->~btCollisionAlgorithm();
        m_dispatcher->freeCollisionAlgorithm(exact_);
        exact_ = nullptr;
        contacts_ = nullptr;
    }

    btCollisionAlgorithm* exact_ = nullptr;    // for the two colliders; null while their bounds don't overlap
    btPersistentManifold* contacts_ = nullptr; // those of `exact_`
};

struct MakePieceContacts final : btCollisionAlgorithmCreateFunc {
    btCollisionAlgorithm* CreateCollisionAlgorithm(btCollisionAlgorithmConstructionInfo& info, const Wrapper* a,
                                                   const Wrapper* b) override {
        // Size of the elements in the dispatcher's pool
        constexpr int size = sizeof(btCompoundCompoundCollisionAlgorithm);
        static_assert(sizeof(PieceContacts) <= size && sizeof(ConvexContacts) <= size);
        void* const memory = info.m_dispatcher1->allocateCollisionAlgorithm(size);
        const bool isCompoundA = a->getCollisionShape()->isCompound(),
                   isCompoundB = b->getCollisionShape()->isCompound();
        if (IsSingle(*a) && IsSingle(*b)) return new (memory) PieceContacts(info);
        if (isCompoundA && isCompoundB) return new (memory) btCompoundCompoundCollisionAlgorithm(info, a, b, false);
        return new (memory) btCompoundCollisionAlgorithm(info, a, b, isCompoundB);
    }

private:
    static bool IsSingle(const Wrapper& body) {
        const btCollisionShape* const shape = body.getCollisionShape();
        return !shape->isCompound() || static_cast<const btCompoundShape*>(shape)->getNumChildShapes() == 1;
    }
};

} // namespace

void AddPieceContacts(btCollisionDispatcher& dispatcher) {
    static MakePieceContacts pieces;
    dispatcher.registerCollisionCreateFunc(COMPOUND_SHAPE_PROXYTYPE, COMPOUND_SHAPE_PROXYTYPE, &pieces);
    dispatcher.registerCollisionCreateFunc(COMPOUND_SHAPE_PROXYTYPE, TERRAIN_SHAPE_PROXYTYPE, &pieces);
    dispatcher.registerCollisionCreateFunc(TERRAIN_SHAPE_PROXYTYPE, COMPOUND_SHAPE_PROXYTYPE, &pieces);
    static btGjkEpaPenetrationDepthSolver overlaps;
    static MakeConvexContacts convex(&overlaps); // for other pairs of simple shapes, Bullet has quicker ways
    for (const int other :
         {BOX_SHAPE_PROXYTYPE, SPHERE_SHAPE_PROXYTYPE, CAPSULE_SHAPE_PROXYTYPE, CONVEX_HULL_SHAPE_PROXYTYPE}) {
        dispatcher.registerCollisionCreateFunc(CONVEX_HULL_SHAPE_PROXYTYPE, other, &convex);
        dispatcher.registerCollisionCreateFunc(other, CONVEX_HULL_SHAPE_PROXYTYPE, &convex);
    }
    dispatcher.registerCollisionCreateFunc(BOX_SHAPE_PROXYTYPE, CAPSULE_SHAPE_PROXYTYPE, &convex);
    dispatcher.registerCollisionCreateFunc(CAPSULE_SHAPE_PROXYTYPE, BOX_SHAPE_PROXYTYPE, &convex);
}

} // namespace platform
