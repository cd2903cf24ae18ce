#pragma once

#include "platform/maths/Vector.h"
#include "platform/scene/Component.h"

#include <memory>
#include <vector>

// Nothing in the game uses it so far, only test scenes.
namespace SwimRigs {

// Dots that keep on moving, and what holds them together.
class VerletEngine {
public:
    struct Dot {
        Dot(platform::Vector3 position, float friction) : pos(position), oldPos(position), friction(friction) {}
        void Update();

        platform::Vector3 pos, oldPos;
        float friction; // share of its motion that it keeps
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
    void Update(); // one step
    const std::vector<std::unique_ptr<Dot>>& dots() const { return dots_; }

private:
    std::vector<std::unique_ptr<Dot>> dots_;
    std::vector<std::unique_ptr<Constraint>> constraints_;
};

// A chain that hangs on its object.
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
