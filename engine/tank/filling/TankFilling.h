#pragma once

#include "engine/contract/IDecoration.h"
#include "engine/maths/MyRandom.h"
#include "engine/tank/filling/AutoAquariumDefinition.h"
#include "platform/maths/Random.h"
#include "platform/scene/Ref.h"
#include "platform/scene/Routine.h"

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
    float Progress() const; // 0 to 1, of the placing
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

    platform::Routine LoadObjects();
    platform::Routine PlaceObjects();
    void CreateRandom(size_t index);
    void CreateFixed(size_t index, std::span<const AutoAquaItemFixedData> places);
    bool Create(Planned planned, const std::string& prototype, float sizeBasis, std::optional<float> share);
    void AddBackground();
    void Place(Planned& planned);
    void Finished();
    void EmptyTank();

    Aquarium& tank_;
    const AutoAquariumDefinition* definition_ = nullptr;
    int32_t seed_ = 0;
    bool mirrorX_ = false;
    MyRandom random_;
    platform::Random::State chance_{}; // of the shared generator, between the steps
    std::unique_ptr<Workshop> workshop_;
    platform::RoutineHandle loading_, placing_;
    std::vector<Planned> planned_;
    std::vector<std::vector<AutoAquaItemFixedData>> found_; // by item of the recipe: where things came to rest
    std::vector<MiscScatteredData> onBackground_;
    size_t next_ = 0;
    int garbage_ = 0; // pieces placed so far
    bool allMade_ = false;
};

} // namespace Shoalcore
