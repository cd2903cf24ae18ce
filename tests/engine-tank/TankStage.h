#pragma once

#include "engine/contract/items/IItemMaker.h"
#include "engine/contract/scene/Single.h"
#include "engine/contract/tank/ITankMaker.h"
#include "engine/tank/Aquarium.h"
#include "engine/tank/TankMaker.h"
#include "engine/tank/filling/AutoAquariumDefinition.h"
#include "support/engine/EngineStage.h"

#include <gtest/gtest.h>

namespace tests {

struct TwinsOfTank { // the tank refers to them until the world is destroyed
    RecordedAquarium Twin;
    RecordedPrototype Block;
};

// A real tank, while the rest of the engine consists of test doubles. `real` can add real parts.
struct TankStage : TwinsOfTank, EngineStage {
    explicit TankStage(
        StageSettings settings = {},
        const std::function<void(platform::SceneObject&)>& real = [](platform::SceneObject&) {})
        : EngineStage((settings.TankMaker = settings.Tank = false, settings), [&](platform::SceneObject& root) {
              root.Add<Shoalcore::TankMaker>();
              real(root);
          }) {
        Screen->Prototypes.push_back(&Block);
    }

    // Starts to load a tank. Unlike `Show`, this doesn't wait for it.
    Shoalcore::Aquarium& Begin(bool round = false) {
        Twin.Round = round;
        Twin.Bounds = {{}, round ? platform::Vector3(30, 20, 30) : platform::Vector3(30, 20, 20)};
        Shoalcore::IAquarium& made = Shoalcore::Single<Shoalcore::ITankMaker>()->CreateTank(Twin);
        Manager->Current = &made;
        return dynamic_cast<Shoalcore::Aquarium&>(made);
    }
    // Shows a tank with gravel, and waits until it has loaded.
    Shoalcore::Aquarium& Show(bool round = false) {
        Twin.MakeGravel = [this](Shoalcore::PendingLoads& loads) {
            return Shoalcore::Single<Shoalcore::IItemMaker>()->CreateGravel(*Twin.Aquarium, {}, loads.Begin());
        };
        Shoalcore::Aquarium& tank = Begin(round);
        for (int i = 0; i < 100 && !tank.FinishedLoading(); ++i) Run();
        EXPECT_TRUE(tank.FinishedLoading());
        return tank;
    }
};

// A recipe that puts `count` blocks on the ground.
inline Shoalcore::AutoAquariumDefinition Heap(int count) {
    Shoalcore::AutoAquariumDefinition recipe;
    recipe.seed = 7;
    recipe.gravelData.emplace_back();
    Shoalcore::AutoAquaItemData blocks;
    blocks.prototypes = {"Block"};
    blocks.objectsToBePlaced = count;
    recipe.items.push_back(blocks);
    return recipe;
}

} // namespace tests
