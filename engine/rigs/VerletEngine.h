#pragma once

#include "platform/maths/Vector.h"
#include "platform/scene/Component.h"

#include <memory>
#include <vector>

// Only tests and test scenes use these classes so far.
namespace SwimRigs {

// A Verlet simulation: dots that keep their motion, and constraints between them.
class VerletEngine {
public:
    struct Dot {
        Dot(platform::Vector3 position, float friction) : pos(position), oldPos(position), friction(friction) {}
        void Update();

        platform::Vector3 pos, oldPos;
        float friction; // the share of its motion that it keeps in each step
    };
    struct Constraint {
        virtual ~Constraint();
        virtual void Satisfy() = 0;
    };
    struct DistanceConstraint : Constraint {
        DistanceConstraint(Dot& d1, Dot& d2) : d1(d1), d2(d2), distance(Distance(d1.pos, d2.pos)) {}
        void Satisfy() override;

        Dot &d1, &d2;
        float distance;
    };

    Dot& AddDot(platform::Vector3 position, float friction);
    void AddConstraint(std::unique_ptr<Constraint> constraint) { constraints_.push_back(std::move(constraint)); }
    void Update();
    const std::vector<std::unique_ptr<Dot>>& dots() const { return dots_; }

private:
    std::vector<std::unique_ptr<Dot>> dots_;
    std::vector<std::unique_ptr<Constraint>> constraints_;
};

// A chain of dots, the first of which follows the scene object that has this component.
class VerletTester : public platform::Component {
public:
    const VerletEngine& engine() const { return engine_; }

    void OnCreated() override;
    void OnFrame() override { engine_.dots().front()->pos = Place(); }
    void OnPhysicsStep() override { engine_.Update(); }

private:
    platform::Vector3 Place() const;

    VerletEngine engine_;
};

} // namespace SwimRigs
