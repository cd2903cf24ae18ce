#pragma once

#include "engine/base/ShcManager.h"
#include "platform/scene/World.h"
#include "support/engine/BallFish.h"
#include "support/engine/BlockItems.h"
#include "support/engine/RecordedConnectors.h"
#include "support/engine/StageManager.h"
#include "support/engine/WaterBox.h"

#include <functional>
#include <memory>

namespace tests {

// Which managers of the scene are replaced by stand-ins. Switch off those for which the test adds the real ones.
struct StageSettings {
    bool Manager = true; // also creates the camera, the diver and the game's side of the screen
    bool FishMaker = true, TankMaker = true, ItemMaker = true, MiniGames = true;
    bool Tank = true; // creates a visible tank and makes it the current one
    platform::Vector3 TankSize{60, 40, 40};
    int LoadThreads = 0; // only for an EngineStage
};

// The parts of a stage. Pointers to parts that were switched off are null.
struct StageParts {
    platform::SceneObject* Root = nullptr; // holds the managers, as components of its own or of its children
    Shoalcore::ShcManager* Shc = nullptr;
    StageManager* Manager = nullptr;
    RecordedScreen* Screen = nullptr;
    StageFishMaker* FishMaker = nullptr;
    StageTankMaker* TankMaker = nullptr;
    StageItemMaker* ItemMaker = nullptr;
    StageMiniGames* MiniGames = nullptr;
    WaterBox* Tank = nullptr;
};

// Creates a stage in the current world; for test scenes. `real` may add real managers to the root object. It is called
// before any manager starts.
StageParts SetStage(const StageSettings& settings = {}, const std::function<void(platform::SceneObject&)>& real = {});

// A stage in a world of its own, for tests: with all packages and the engine's types, but without a graphics device.
class EngineStage : public StageParts {
public:
    explicit EngineStage(const StageSettings& settings = {},
                         const std::function<void(platform::SceneObject&)>& real = {});
    ~EngineStage();

    // Runs frames of 1/60 s each.
    void Run(int frames = 1);

    platform::World& World() { return *world_; }

private:
    std::unique_ptr<platform::World> world_;
};

} // namespace tests
