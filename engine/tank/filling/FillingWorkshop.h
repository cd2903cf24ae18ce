#pragma once

#include "engine/maths/SeededChance.h"
#include "platform/physics/Physics.h"
#include "platform/scene/Ref.h"
#include "platform/scene/Scene.h"

namespace Shoalcore {

// A separate scene in which a filling creates things and lets them fall. Physics in the main scene waits meanwhile.
class FillingWorkshop {
public:
    explicit FillingWorkshop(int32_t seed);
    ~FillingWorkshop() { BringHome(); }
    FillingWorkshop(const FillingWorkshop&) = delete;
    FillingWorkshop& operator=(const FillingWorkshop&) = delete;

    platform::Scene& Scene() const { return *scene_; }
    void BringHome(); // moves everything in it to the main scene

    // While an object of this class exists, the workshop is the active scene, and World::Chance draws the filling's own
    // random numbers.
    class Step {
    public:
        explicit Step(FillingWorkshop& workshop);
        Step(const Step&) = delete;
        Step& operator=(const Step&) = delete;
        ~Step();

    private:
        FillingWorkshop& workshop_;
        SeededChance chance_;
    };

    platform::Random::State Chance; // state of the filling's random numbers between two steps

private:
    platform::Ref<platform::Scene> scene_, home_;
    platform::ScriptedStepping stepping_;
};

} // namespace Shoalcore
