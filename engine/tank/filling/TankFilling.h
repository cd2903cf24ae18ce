#pragma once

#include "engine/contract/IDecoration.h"
#include "engine/maths/MyRandom.h"
#include "engine/tank/filling/AutoAquariumDefinition.h"
#include "platform/maths/Random.h"
#include "platform/scene/Ref.h"
#include "platform/scene/Routine.h"

#include <chrono>
#include <memory>
#include <optional>

namespace platform {
class Scene;
class SceneObject;
} // namespace platform

namespace Shoalcore {

class Aquarium;
class IConnectorSimpleDecorationPt;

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
    struct Planned {
        platform::Ref<platform::SceneObject> object;
        IDecoration* decoration = nullptr; // none: a rock wall
        size_t item = 0;                   // of the recipe
        bool isFixed = false, isPolluted = false;
        AutoPlacement how;
        AutoAquaItemFixedData place;
    };
    class Workshop;
    class Step;

    platform::Routine Work();
    platform::Routine Rest(); // for a frame, if enough has been done in this one
    platform::Routine MakeObjects();
    platform::Routine MakeRandom(size_t index);
    platform::Routine MakeFixed(size_t index, std::span<const AutoAquaItemFixedData> places);
    platform::Routine PlaceObjects();
    bool Create(Planned planned, const std::string& prototype, float sizeBasis, std::optional<float> share);
    void AddBackground();
    void Place(Planned& planned);
    void Plant();                    // decides where carpets grow
    platform::Routine GrowCarpets(); // thing by thing, or the picture would stand still for half a second
    platform::Routine Finish();
    void EmptyTank();

    Aquarium& tank_;
    const AutoAquariumDefinition* definition_ = nullptr;
    int32_t seed_ = 0;
    bool mirrorX_ = false;
    MyRandom random_;
    platform::Random::State chance_{};   // of the shared generator, between the steps
    std::unique_ptr<Workshop> workshop_; // until all is done
    platform::RoutineHandle work_;
    std::chrono::steady_clock::time_point begun_;
    std::vector<Planned> planned_;
    std::vector<std::vector<AutoAquaItemFixedData>> found_; // by item of the recipe: where things came to rest
    std::vector<MiscScatteredData> onBackground_;
    size_t sortsMade_ = 0; // of the recipe
    size_t next_ = 0;      // to be placed
    int garbage_ = 0;      // pieces placed so far
};

} // namespace Shoalcore
