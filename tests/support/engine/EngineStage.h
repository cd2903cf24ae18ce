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

// Stand-ins for the scene's managers. Switch off those whose real ones the test puts in.
struct StageSettings {
    bool Manager = true; // with camera, diver and the game's screen
    bool FishMaker = true, TankMaker = true, ItemMaker = true, MiniGames = true;
    bool Tank = true; // a box of water, shown
    platform::Vector3 TankSize{60, 40, 40};
};

// The managers that a stage has; none for those switched off.
struct StageParts {
    platform::SceneObject* Root = nullptr; // the managers lie on it and below
    Shoalcore::ShcManager* Shc = nullptr;
    StageManager* Manager = nullptr;
    RecordedScreen* Screen = nullptr;
    StageFishMaker* FishMaker = nullptr;
    StageTankMaker* TankMaker = nullptr;
    StageItemMaker* ItemMaker = nullptr;
    StageMiniGames* MiniGames = nullptr;
    WaterBox* Tank = nullptr;
};

// Fills the present world, for scenes. `real` adds the real managers, beside the others and before any of them wakes.
StageParts SetStage(const StageSettings& settings = {}, const std::function<void(platform::SceneObject&)>& real = {});

// A world of its own with such a stage, for tests: all packages, the engine's types, no device.
class EngineStage : public StageParts {
public:
    explicit EngineStage(const StageSettings& settings = {},
                         const std::function<void(platform::SceneObject&)>& real = {});
    ~EngineStage();

    // Frames of a 60th of a second.
    void Run(int frames = 1);

    platform::World& World() { return *world_; }

private:
    std::unique_ptr<platform::World> world_;
};

} // namespace tests
