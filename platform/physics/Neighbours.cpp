#include "platform/physics/Neighbours.h"

namespace platform {

namespace {

uint32_t IndexOf(const btBroadphaseProxy& proxy) {
    return static_cast<uint32_t>(static_cast<btCollisionObject*>(proxy.m_clientObject)->getUserIndex());
}

bool IgnoreEachOther(const btBroadphasePair& pair) {
    const Actor &a = ActorOf(*pair.m_pProxy0), &b = ActorOf(*pair.m_pProxy1);
    return a.system.IgnoreEachOther(a, b);
}

} // namespace

void Neighbours::Enter(btCollisionObject& body) {
    if (free_.empty()) {
        free_.push_back(static_cast<int>(bodies_.size()));
        bodies_.emplace_back();
        actors_.emplace_back();
        pairsOf_.push_back(0);
    }
    body.setUserIndex(free_.back());
    actors_[static_cast<size_t>(free_.back())] = &ActorOf(body);
    free_.pop_back();
}

void Neighbours::Leave(btCollisionObject& body) {
    free_.push_back(body.getUserIndex());
    body.setUserIndex(-1);
}

void Neighbours::Update(const btCollisionObject& body) {
    const btBroadphaseProxy& proxy = *body.getBroadphaseHandle();
    bodies_[static_cast<size_t>(body.getUserIndex())] = {FromBullet(proxy.m_aabbMin), FromBullet(proxy.m_aabbMax),
                                                         body.getWorldArrayIndex(), ActorOf(body).touches};
}

void Neighbours::Update(btCollisionObject& a, btCollisionObject& b) {
    if (const btBroadphasePair* const pair = findPair(a.getBroadphaseHandle(), b.getBroadphaseHandle()))
        pairs_[static_cast<size_t>(pair - getOverlappingPairArrayPtr())].Ignored = IgnoreEachOther(*pair);
}

void Neighbours::UpdateIgnored() {
    rulesVersion_ = PhysicsSystem::rulesVersion;
    for (size_t i = 0; i < pairs_.size(); ++i) pairs_[i].Ignored = IgnoreEachOther(getOverlappingPairArrayPtr()[i]);
}

void Neighbours::Remove(size_t pair, btDispatcher* dispatcher) {
    const btBroadphasePair& removed = getOverlappingPairArrayPtr()[pair];
    removeOverlappingPair(removed.m_pProxy0, removed.m_pProxy1, dispatcher);
}

btBroadphasePair* Neighbours::addOverlappingPair(btBroadphaseProxy* a, btBroadphaseProxy* b) {
    btBroadphasePair* const pair = btHashedOverlappingPairCache::addOverlappingPair(a, b);
    if (static_cast<size_t>(getNumOverlappingPairs()) > pairs_.size()) {
        pairs_.push_back({IndexOf(*pair->m_pProxy0), IgnoreEachOther(*pair), IndexOf(*pair->m_pProxy1), false});
        ++pairsOf_[pairs_.back().A], ++pairsOf_[pairs_.back().B];
    }
    return pair;
}

void* Neighbours::removeOverlappingPair(btBroadphaseProxy* a, btBroadphaseProxy* b, btDispatcher* dispatcher) {
    if (const btBroadphasePair* const pair = findPair(a, b)) { // Bullet replaces it by the last one
        Pair& ended = pairs_[static_cast<size_t>(pair - getOverlappingPairArrayPtr())];
        --pairsOf_[ended.A], --pairsOf_[ended.B];
        ended = pairs_.back();
        pairs_.pop_back();
    }
    return btHashedOverlappingPairCache::removeOverlappingPair(a, b, dispatcher);
}

// Bullet would look into all of its pairs, for each body that leaves.
void Neighbours::removeOverlappingPairsContainingProxy(btBroadphaseProxy* proxy, btDispatcher* dispatcher) {
    const uint32_t body = IndexOf(*proxy);
    for (size_t i = 0; pairsOf_[body] > 0;)
        if (pairs_[i].A == body || pairs_[i].B == body)
            Remove(i, dispatcher);
        else
            ++i;
}

} // namespace platform
