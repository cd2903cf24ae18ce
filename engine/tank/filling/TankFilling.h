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

// Fills a tank from a recipe, over many frames. Things fall to their places in a separate scene.
class TankFilling {
public:
    explicit TankFilling(Aquarium& tank);
    ~TankFilling();

    void AutoFill(const AutoAquariumDefinition& definition, int32_t seed);
    void Stop(); // keeps what has been placed and removes the rest
    bool Running() const { return workshop_ != nullptr; }
    float Progress() const; // 0 to 1
    const AutoAquariumDefinition* definition() const { return definition_; }

private:
    struct Thing {
        PlannedThing plan{};
        platform::Ref<platform::SceneObject> object{};
        IDecoration* decoration = nullptr; // null for a rock wall
    };
    using Step = FillingWorkshop::Step;

    platform::Routine Work();
    platform::Routine Rest(); // waits for the next frame if this one has taken long enough
    platform::Routine MakeObjects();
    platform::Routine PlaceObjects();
    void Make(Thing& thing);
    void AddBackground();
    bool Place(Thing& thing);
    void ReleasePlants();
    void Plant(); // decides where carpets will grow
    // Grows the carpets of one host after the other, as all together would freeze the picture.
    platform::Routine GrowCarpets();
    platform::Routine Finish();
    void EmptyTank();

    Aquarium& tank_;
    const AutoAquariumDefinition* definition_ = nullptr;
    int32_t seed_ = 0;
    bool mirrorX_ = false;
    MyRandom random_;
    std::unique_ptr<FillingWorkshop> workshop_; // null if nothing is being filled
    platform::RoutineHandle work_;
    std::chrono::steady_clock::time_point begun_;
    std::vector<Thing> things_;
    std::vector<std::vector<AutoAquaItemFixedData>> found_; // where things came to rest, for each item of the recipe
    std::vector<MiscScatteredData> onBackground_;
    size_t made_ = 0, next_ = 0; // indices in things_: what is created next, and what is placed next
    int garbage_ = 0;            // pieces placed so far
};

} // namespace Shoalcore
