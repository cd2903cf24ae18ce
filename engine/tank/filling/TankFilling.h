#pragma once

#include "engine/maths/MyRandom.h"
#include "engine/tank/filling/FillingPlan.h"
#include "engine/tank/filling/FillingWorkshop.h"
#include "platform/scene/Ref.h"
#include "platform/scene/Routine.h"

#include <chrono>
#include <memory>

namespace platform {
class SceneObject;
} // namespace platform

namespace Shoalcore {

class Aquarium;

// Fills a tank from a recipe. The same recipe and seed make the same choices, whatever else draws from the shared
// generator meanwhile; where things come to rest is left to physics, in a scene of its own so that nothing else moves.
class TankFilling {
public:
    explicit TankFilling(Aquarium& tank);
    ~TankFilling();

    void AutoFill(const AutoAquariumDefinition& definition, int32_t seed);
    void Stop(); // what has its place stays; physics goes on as before
    bool Running() const { return workshop_ != nullptr; }
    float Progress() const; // 0 to 1
    const AutoAquariumDefinition* definition() const { return definition_; }

private:
    struct Thing {
        PlannedThing plan{};
        platform::Ref<platform::SceneObject> object{};
        IDecoration* decoration = nullptr; // none: a rock wall
    };
    using Step = FillingWorkshop::Step;

    platform::Routine Work();
    platform::Routine Rest(); // for a frame, if enough has been done in this one
    platform::Routine MakeObjects();
    platform::Routine PlaceObjects();
    void Make(Thing& thing);
    void AddBackground();
    void Place(Thing& thing);
    void Plant();                    // decides where carpets grow
    platform::Routine GrowCarpets(); // thing by thing, or the picture would stand still for half a second
    platform::Routine Finish();
    void EmptyTank();

    Aquarium& tank_;
    const AutoAquariumDefinition* definition_ = nullptr;
    int32_t seed_ = 0;
    bool mirrorX_ = false;
    MyRandom random_;
    std::unique_ptr<FillingWorkshop> workshop_; // until all is done
    platform::RoutineHandle work_;
    std::chrono::steady_clock::time_point begun_;
    std::vector<Thing> things_;
    std::vector<std::vector<AutoAquaItemFixedData>> found_; // by item of the recipe: where things came to rest
    std::vector<MiscScatteredData> onBackground_;
    size_t made_ = 0, next_ = 0; // the next one to be made, and to be placed
    int garbage_ = 0;            // pieces placed so far
};

} // namespace Shoalcore
