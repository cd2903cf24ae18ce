#pragma once

#include "engine/maths/SeededChance.h"
#include "platform/physics/Physics.h"
#include "platform/scene/Ref.h"
#include "platform/scene/Scene.h"

namespace Shoalcore {

// The scene in which the things of a filling are made and fall. While it lives, the main world of physics stands still.
class FillingWorkshop {
public:
    explicit FillingWorkshop(int32_t seed);
    ~FillingWorkshop() { BringHome(); }
    FillingWorkshop(const FillingWorkshop&) = delete;
    FillingWorkshop& operator=(const FillingWorkshop&) = delete;

    platform::Scene& Scene() const { return *scene_; }
    void BringHome(); // all that lies there

    // A piece of the work. Only during it is the workshop the active scene, and the shared generator the filling's own.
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

    platform::Random::State Chance; // of the shared generator, between the steps

private:
    platform::Ref<platform::Scene> scene_, home_;
    platform::ScriptedStepping stepping_;
};

} // namespace Shoalcore
