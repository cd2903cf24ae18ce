#pragma once

#include <BulletDynamics/ConstraintSolver/btSequentialImpulseConstraintSolver.h>
#include <BulletDynamics/Dynamics/btRigidBody.h>

#include <limits>
#include <vector>

namespace platform {

// Solves groups of bodies that are connected by joints and contacts, by sequential impulses. Moves them exactly as
// Bullet's solver would, but in half the time: it calculates with four numbers at once, and what it goes through in
// each iteration lies side by side. A spin is an angular velocity.
class Solver final : public btSequentialImpulseConstraintSolver {
public:
    // Four floats with which the processor calculates at once
    using Four = float __attribute__((vector_size(16)));
    static Four ToFour(const btVector3& v) { return Four{v.x(), v.y(), v.z()}; }
    struct Matrix {
        Matrix() = default;
        explicit Matrix(const btMatrix3x3& m)
            : X(ToFour(m.getColumn(0))), Y(ToFour(m.getColumn(1))), Z(ToFour(m.getColumn(2))) {}
        Four operator*(Four v) const { return X * v[0] + Y * v[1] + Z * v[2]; }
        Four X, Y, Z; // columns
    };

    // Gives two bodies, A and B, a relative speed in one direction:
    // Speed = Move · (velocity of A − velocity of B) + TurnA · spin of A + TurnB · spin of B
    struct Equation {
        btVector3 Move, TurnA, TurnB;
        float Speed;
        float MinImpulse = -std::numeric_limits<float>::infinity(), MaxImpulse = -MinImpulse;
    };
    // Turns B relative to A. The spring is implicit, so that it is stable with any strength and mass:
    // spin of B − spin of A + Bias + Softness × Impulse = 0
    struct alignas(64) Spring {
        Matrix EffectiveMass; // from an error in this equation to the impulse that corrects it
        Matrix InverseMass;   // from an impulse to the relative spin that it causes
        bool Acceleration;    // Softness is multiplied by InverseMass, see JointDrive
        float Softness, MaxImpulse;
        int A = 0, B = 0; // indices in `gains_`
        Four Bias, Impulse = {};
        Matrix InverseInertiaA = {}, InverseInertiaB = {}; // 0 for frozen axes
    };
    // A constraint of Bullet's world that consists of equations and springs. They depend on the poses of its bodies, so
    // it adds them anew in each step.
    class Constraint : public btTypedConstraint {
    public:
        using btTypedConstraint::btTypedConstraint;
        virtual void AddTo(Solver& solver, float seconds) = 0; // `seconds`: duration of the step

    private:
        void getInfo1(btConstraintInfo1*) final {}
        void getInfo2(btConstraintInfo2*) final {}
        void setParam(int, btScalar, int) final {}
        btScalar getParam(int, int) const final { return 0; }
    };
    // Only for Constraint::AddTo. A and B are the constraint's bodies.
    void Add(const Equation& equation);
    void Add(const Spring& spring);

private:
    // By how much this step has changed a body's velocity and spin so far, along each axis
    struct alignas(32) Gain {
        using Two = float __attribute__((vector_size(8)));
        Two X, Y, Z;
    };
    // An equation or a contact, prepared for the iterations. The numbers of each Four belong to the velocity of A, the
    // spin of A, the velocity of B and the spin of B.
    struct alignas(64) Row {
        Four X, Y, Z;             // factors by which they count in the relative speed
        Four PushX, PushY, PushZ; // by how much an impulse of 1 changes them
        float FirstImpulse;       // the right one if nothing else acted on the two bodies
        float EffectiveMass;      // the impulse that changes the relative speed by 1
        float Impulse, MinImpulse, MaxImpulse;
        int A, B, Iterations;
    };

    void convertJoints(btTypedConstraint** constraints, int count, const btContactSolverInfo& info) override;
    btScalar solveGroupCacheFriendlyIterations(btCollisionObject** bodies, int bodyCount,
                                               btPersistentManifold** contacts, int contactCount,
                                               btTypedConstraint** constraints, int constraintCount,
                                               const btContactSolverInfo& info, btIDebugDraw* draw) override;
    void TakeContacts();
    void ReturnResults();
    bool Iterate(int iteration);
    Row ToRow(const btSolverConstraint& from) const;
    bool Solve(Row& row);
    void Solve(Spring& spring);

    std::vector<Gain> gains_;
    std::vector<Four> spins_; // before this step
    std::vector<Row> equations_, contacts_, frictions_;
    std::vector<Spring> springs_;
    // The bodies and the number of iterations of the constraint that is being added
    const btRigidBody *bodyA_ = nullptr, *bodyB_ = nullptr;
    int a_ = 0, b_ = 0, iterations_ = 0;
};

} // namespace platform
