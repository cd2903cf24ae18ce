/*
 * Simulates dots whose speed is not stored but follows from their last two positions. Update first
 * moves all dots, then lets each constraint correct them once. Whatever shifts a dot in between,
 * be it a constraint or VerletTester's OnFrame, therefore becomes part of its motion.
 */
#include "engine/rigs/VerletEngine.h"

#include "platform/scene/Transform.h"

namespace SwimRigs {

using namespace platform;

VerletEngine::Constraint::~Constraint() = default;

void VerletEngine::Dot::Update() {
    const Vector3 moved = pos - std::exchange(oldPos, pos);
    pos += moved * friction;
}

void VerletEngine::DistanceConstraint::Satisfy() {
    const Vector3 way = d1.pos - d2.pos;
    const float length = way.Length();
    if (NearlyEqual(length, 0)) return; // there is no direction in which to separate them
    // Each dot takes half the error: at length 30 and distance 20, both move 5 closer. If they are
    // too close, the sign flips.
    const Vector3 half = way * ((length - distance) / length / 2);
    d1.pos -= half;
    d2.pos += half;
}

VerletEngine::Dot& VerletEngine::AddDot(Vector3 position, float friction) {
    // Constraints hold references to dots, which stay valid as the vector grows because each dot
    // has its own allocation.
    return *dots_.emplace_back(std::make_unique<Dot>(position, friction));
}

void VerletEngine::Update() {
    for (const std::unique_ptr<Dot>& dot : dots_) dot->Update();
    for (const std::unique_ptr<Constraint>& constraint : constraints_) constraint->Satisfy();
}

Vector3 VerletTester::Place() const { return Transform().Position(); }

void VerletTester::OnCreated() {
    VerletEngine::Dot* before = nullptr;
    for (int i = 0; i < 6; ++i) {
        VerletEngine::Dot& dot = engine_.AddDot({20 * static_cast<float>(i), 0, 0}, 0.9f);
        if (before) engine_.AddConstraint(std::make_unique<VerletEngine::DistanceConstraint>(*before, dot));
        before = &dot;
    }
}

} // namespace SwimRigs
