#pragma once

#include <BulletDynamics/ConstraintSolver/btSequentialImpulseConstraintSolver.h>
#include <BulletDynamics/Dynamics/btRigidBody.h>

#include <limits>
#include <vector>

namespace platform {

// Solves groups of bodies that are connected by joints and contacts. Moves them exactly as Bullet's solver would, but
// in half the time: it calculates with four numbers at once, and what it goes through again and again lies side by
// side.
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

    // Keeps two bodies, A and B, from moving or turning relative to each other in one direction.
    struct Hold {
        btVector3 Move, TurnA, TurnB; // how much A's speed and both spins count; B's speed counts as -Move
        float Wanted;                 // relative speed
        float Low = -std::numeric_limits<float>::infinity(), High = -Low; // limits of the impulse
    };
    // Turns B relative to A.
    struct alignas(64) Spring {
        Matrix Answer;                 // from a relative spin to the impulse that ends it
        Matrix Mobility;               // from an impulse to the relative spin that it causes
        bool Relative;                 // the spring's strength is multiplied by the inertia
        float Softness, Most;          // Most: limit of the impulse
        int A = 0, B = 0;              // indices in `gains_`
        Four Pull, Given = {};         // Pull: the opposite of the wanted relative spin; Given: the impulse so far
        Matrix TurnA = {}, TurnB = {}; // from an impulse to the spin that it causes
    };
    // A constraint that the solver can use: in each step, it adds what it wants.
    class Part : public btTypedConstraint {
    public:
        using btTypedConstraint::btTypedConstraint;
        virtual void AddTo(Solver& solver) = 0;

    private:
        void getInfo1(btConstraintInfo1*) final {}
        void getInfo2(btConstraintInfo2*) final {}
        void setParam(int, btScalar, int) final {}
        btScalar getParam(int, int) const final { return 0; }
    };
    // For Part::AddTo: between its two bodies.
    void Add(const Hold& hold);
    void Add(const Spring& spring);

private:
    // What a body has gained in this step: its speed and its spin along each axis
    struct alignas(32) Gain {
        using Two = float __attribute__((vector_size(8)));
        Two X, Y, Z;
    };
    // An equation for two bodies. Each Four stands for the speed of A, its spin, the speed of B and its spin.
    struct alignas(64) Row {
        Four X, Y, Z;             // how much these count
        Four PushX, PushY, PushZ; // what an impulse of 1 adds to them
        float Wanted, Yield;    // impulse while nothing has been gained; what a relative speed of 1 takes away from it
        float Given, Low, High; // impulse so far, and its limits
        int A, B, Iterations;
    };

    void convertJoints(btTypedConstraint** parts, int count, const btContactSolverInfo& info) override;
    btScalar solveGroupCacheFriendlyIterations(btCollisionObject** bodies, int bodyCount,
                                               btPersistentManifold** contacts, int contactCount,
                                               btTypedConstraint** parts, int partCount,
                                               const btContactSolverInfo& info, btIDebugDraw* draw) override;
    void TakeContacts();
    void ReturnResults();
    bool Iterate(int iteration);
    Row ToRow(const btSolverConstraint& from) const;
    bool Solve(Row& row);
    void Solve(Spring& spring);

    std::vector<Gain> gains_;
    std::vector<Four> spins_; // before this step
    std::vector<Row> holds_, contacts_, frictions_;
    std::vector<Spring> springs_;
    // The bodies and the number of iterations of the part that is being added
    const btRigidBody *bodyA_ = nullptr, *bodyB_ = nullptr;
    int a_ = 0, b_ = 0, iterations_ = 0;
};

} // namespace platform
