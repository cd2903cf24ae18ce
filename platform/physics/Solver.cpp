#include "platform/physics/Solver.h"

#include <cmath>

namespace platform {

void Solver::convertJoints(btTypedConstraint** constraints, int count, const btContactSolverInfo& info) {
    equations_.clear();
    springs_.clear();
    for (int i = 0; i < count; ++i) {
        auto& constraint = static_cast<Constraint&>(*constraints[i]);
        bodyA_ = &constraint.getRigidBodyA();
        bodyB_ = &constraint.getRigidBodyB();
        a_ = getOrInitSolverBody(constraint.getRigidBodyA(), info.m_timeStep);
        b_ = getOrInitSolverBody(constraint.getRigidBodyB(), info.m_timeStep);
        const int own = constraint.getOverrideNumSolverIterations();
        iterations_ = own > 0 ? own : info.m_numIterations;
        constraint.AddTo(*this, info.m_timeStep);
    }
}

void Solver::Add(const Equation& equation) {
    const btRigidBody &a = *bodyA_, &b = *bodyB_;
    const btVector3 &moveA = equation.Move, moveB = -equation.Move;
    const btVector3 turnA = a.getInvInertiaTensorWorld() * equation.TurnA,
                    turnB = b.getInvInertiaTensorWorld() * equation.TurnB;
    float inverseMass = (moveA * a.getInvMass()).dot(moveA);
    inverseMass += turnA.dot(equation.TurnA);
    inverseMass += (moveB * b.getInvMass()).dot(moveB);
    inverseMass += turnB.dot(equation.TurnB);
    const float effectiveMass = std::fabs(inverseMass) > SIMD_EPSILON ? 1 / inverseMass : 0;
    const float speed = (moveA.dot(a.getLinearVelocity()) + equation.TurnA.dot(a.getAngularVelocity())) +
                        (moveB.dot(b.getLinearVelocity()) + equation.TurnB.dot(b.getAngularVelocity()));
    btSolverConstraint row;
    row.m_contactNormal1 = moveA;
    row.m_contactNormal2 = moveB;
    row.m_relpos1CrossNormal = equation.TurnA;
    row.m_relpos2CrossNormal = equation.TurnB;
    row.m_angularComponentA = turnA * m_tmpSolverBodyPool[a_].m_angularFactor;
    row.m_angularComponentB = turnB * m_tmpSolverBodyPool[b_].m_angularFactor;
    row.m_rhs = equation.Speed * effectiveMass - speed * effectiveMass;
    row.m_jacDiagABInv = effectiveMass;
    row.m_appliedImpulse = 0;
    row.m_lowerLimit = equation.MinImpulse;
    row.m_upperLimit = equation.MaxImpulse;
    row.m_solverBodyIdA = a_;
    row.m_solverBodyIdB = b_;
    equations_.push_back(ToRow(row));
    equations_.back().Iterations = iterations_;
}

void Solver::Add(const Spring& spring) {
    Spring& added = springs_.emplace_back(spring);
    added.A = a_;
    added.B = b_;
    const auto inverseInertia = [this](const btRigidBody& body, int index) {
        btMatrix3x3 inverse = body.getInvInertiaTensorWorld();
        for (int axis = 0; axis < 3; ++axis)
            inverse[axis] *= m_tmpSolverBodyPool[index].m_angularFactor[axis]; // 0 for frozen axes
        return Matrix(inverse);
    };
    added.InverseInertiaA = inverseInertia(*bodyA_, a_);
    added.InverseInertiaB = inverseInertia(*bodyB_, b_);
}

Solver::Row Solver::ToRow(const btSolverConstraint& from) const {
    const auto four = [](int axis, const btVector3& speedA, const btVector3& spinA, const btVector3& speedB,
                         const btVector3& spinB) {
        return Four{speedA[axis], spinA[axis], speedB[axis], spinB[axis]};
    };
    const btVector3 &moveA = from.m_contactNormal1, &moveB = from.m_contactNormal2;
    const btVector3 pushA = moveA * m_tmpSolverBodyPool[from.m_solverBodyIdA].internalGetInvMass(),
                    pushB = moveB * m_tmpSolverBodyPool[from.m_solverBodyIdB].internalGetInvMass();
    Row row;
    Four* const factors[] = {&row.X, &row.Y, &row.Z};
    Four* const pushes[] = {&row.PushX, &row.PushY, &row.PushZ};
    for (int axis = 0; axis < 3; ++axis) {
        *factors[axis] = four(axis, moveA, from.m_relpos1CrossNormal, moveB, from.m_relpos2CrossNormal);
        *pushes[axis] = four(axis, pushA, from.m_angularComponentA, pushB, from.m_angularComponentB);
    }
    row.FirstImpulse = from.m_rhs;
    row.EffectiveMass = from.m_jacDiagABInv;
    row.Impulse = from.m_appliedImpulse;
    row.MinImpulse = from.m_lowerLimit;
    row.MaxImpulse = from.m_upperLimit;
    row.A = from.m_solverBodyIdA;
    row.B = from.m_solverBodyIdB;
    return row;
}

btScalar Solver::solveGroupCacheFriendlyIterations(btCollisionObject** bodies, int bodyCount,
                                                   btPersistentManifold** contacts, int contactCount,
                                                   btTypedConstraint** constraints, int constraintCount,
                                                   const btContactSolverInfo& info, btIDebugDraw* draw) {
    // Pushes bodies out of overlaps, which gives them no speed.
    solveGroupCacheFriendlySplitImpulseIterations(bodies, bodyCount, contacts, contactCount, constraints,
                                                  constraintCount, info, draw);
    TakeContacts();
    for (int i = 0; i < info.m_numIterations && Iterate(i); ++i) {
    }
    ReturnResults();
    return 0;
}

// Copies the bodies, contacts and frictions that Bullet has prepared for the iterations.
void Solver::TakeContacts() {
    gains_.clear();
    spins_.clear();
    for (int i = 0; i < m_tmpSolverBodyPool.size(); ++i) {
        const btSolverBody& body = m_tmpSolverBodyPool[i];
        const btVector3 &speed = body.m_deltaLinearVelocity, &spin = body.m_deltaAngularVelocity;
        const auto along = [&](int axis) { return Gain::Two{speed[axis], spin[axis]}; };
        gains_.push_back({along(0), along(1), along(2)});
        spins_.push_back(ToFour(body.m_angularVelocity));
    }
    contacts_.clear();
    for (int i = 0; i < m_tmpSolverContactConstraintPool.size(); ++i)
        contacts_.push_back(ToRow(m_tmpSolverContactConstraintPool[i]));
    frictions_.clear();
    for (int i = 0; i < m_tmpSolverContactFrictionConstraintPool.size(); ++i)
        frictions_.push_back(ToRow(m_tmpSolverContactFrictionConstraintPool[i]));
}

void Solver::ReturnResults() {
    for (int i = 0; i < m_tmpSolverBodyPool.size(); ++i) {
        const Gain& gain = gains_[static_cast<size_t>(i)];
        m_tmpSolverBodyPool[i].m_deltaLinearVelocity = {gain.X[0], gain.Y[0], gain.Z[0]};
        m_tmpSolverBodyPool[i].m_deltaAngularVelocity = {gain.X[1], gain.Y[1], gain.Z[1]};
    }
    for (int i = 0; i < m_tmpSolverContactConstraintPool.size(); ++i)
        m_tmpSolverContactConstraintPool[i].m_appliedImpulse = contacts_[static_cast<size_t>(i)].Impulse;
    for (int i = 0; i < m_tmpSolverContactFrictionConstraintPool.size(); ++i)
        m_tmpSolverContactFrictionConstraintPool[i].m_appliedImpulse = frictions_[static_cast<size_t>(i)].Impulse;
}

// Returns false if nothing has changed: then, further iterations are needless.
bool Solver::Iterate(int iteration) {
    bool changes = false;
    for (Row& row : equations_)
        if (iteration < row.Iterations) changes |= Solve(row);
    for (Spring& spring : springs_) Solve(spring);
    for (Row& row : contacts_) changes |= Solve(row);
    for (size_t i = 0; i < frictions_.size(); ++i) {
        const btSolverConstraint& from = m_tmpSolverContactFrictionConstraintPool[static_cast<int>(i)];
        const float pressure = contacts_[static_cast<size_t>(from.m_frictionIndex)].Impulse;
        if (pressure <= 0) continue;
        frictions_[i].MaxImpulse = from.m_friction * pressure;
        frictions_[i].MinImpulse = -frictions_[i].MaxImpulse;
        changes |= Solve(frictions_[i]);
    }
    return changes;
}

// Returns whether the impulse has changed.
bool Solver::Solve(Row& row) {
    Gain &a = gains_[static_cast<size_t>(row.A)], &b = gains_[static_cast<size_t>(row.B)];
    const auto join = [](Gain::Two a, Gain::Two b) { return __builtin_shufflevector(a, b, 0, 1, 2, 3); };
    const auto split = [](Four from, Gain::Two& a, Gain::Two& b) {
        a = __builtin_shufflevector(from, from, 0, 1);
        b = __builtin_shufflevector(from, from, 2, 3);
    };
    const Four x = join(a.X, b.X), y = join(a.Y, b.Y), z = join(a.Z, b.Z);
    const Four gained = row.X * x + row.Y * y + row.Z * z;
    float change = row.FirstImpulse - (gained[0] + gained[1]) * row.EffectiveMass;
    change -= (gained[2] + gained[3]) * row.EffectiveMass;
    float impulse = row.Impulse + change;
    if (impulse < row.MinImpulse || impulse > row.MaxImpulse) {
        impulse = impulse < row.MinImpulse ? row.MinImpulse : row.MaxImpulse;
        change = impulse - row.Impulse;
    }
    row.Impulse = impulse;
    split(x + row.PushX * change, a.X, b.X);
    split(y + row.PushY * change, a.Y, b.Y);
    split(z + row.PushZ * change, a.Z, b.Z);
    return change != 0;
}

// Corrects the error that is left in the spring's equation.
void Solver::Solve(Spring& spring) {
    Gain &a = gains_[static_cast<size_t>(spring.A)], &b = gains_[static_cast<size_t>(spring.B)];
    const Four spinA = spins_[static_cast<size_t>(spring.A)] + Four{a.X[1], a.Y[1], a.Z[1]},
               spinB = spins_[static_cast<size_t>(spring.B)] + Four{b.X[1], b.Y[1], b.Z[1]};
    const Four before = spring.Impulse;
    const Four eased = (spring.Acceleration ? spring.InverseMass * before : before) * spring.Softness;
    Four impulse = before - spring.EffectiveMass * (spinB - spinA + spring.Bias + eased);
    const float size = std::sqrt(impulse[0] * impulse[0] + impulse[1] * impulse[1] + impulse[2] * impulse[2]);
    if (size > spring.MaxImpulse) impulse *= spring.MaxImpulse / size;
    spring.Impulse = impulse;
    const Four turnA = spring.InverseInertiaA * (impulse - before), turnB = spring.InverseInertiaB * (impulse - before);
    a.X[1] -= turnA[0], a.Y[1] -= turnA[1], a.Z[1] -= turnA[2];
    b.X[1] += turnB[0], b.Y[1] += turnB[1], b.Z[1] += turnB[2];
}

} // namespace platform
