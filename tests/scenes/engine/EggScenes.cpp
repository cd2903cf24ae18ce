/*
 * Builds a still picture of several kinds of animal, each once inside an egg and once out of it.
 * Fish come ready from the stage's creature factory, while newt, turtle, crab and jellyfish go
 * through Bring, which runs frames until the animal exists. Each creature is marked as an egg
 * before it becomes the egg's content. The world is stepped while the scene is still being built,
 * so the order of the calls decides what each animal has gone through when the picture is taken.
 */
#include "engine/animals/crabs/CrabLibrary.h"
#include "engine/animals/jellyfish/JellyLibrary.h"
#include "engine/animals/tetrapods/Tetrapod.h"
#include "engine/animals/tetrapods/TetrapodLibrary.h"
#include "engine/contract/animals/IFishLibrary.h"
#include "engine/contract/scene/Single.h"
#include "engine/fish/others/CreatureEgg.h"
#include "engine/fish/others/ShcAnimal.h"
#include "engine/species/FishData.h"
#include "platform/content/Content.h"
#include "platform/scene/World.h"
#include "scenes/Scenes.h"
#include "scenes/Shapes.h"
#include "support/engine/EngineStage.h"

#include <functional>

namespace scenes {

using namespace platform;
using namespace Shoalcore;

namespace {

// The library hands over the animal through a callback, perhaps some frames later, so this steps
// the world until the adapter has one. The callback holds references to locals, which the waiting
// loop keeps alive. If no animal ever arrives, the loop does not end.
template <class Adapter, class Library, class Species>
ICreature& Bring(IAquarium& tank, Library& library, const Species& species, float size) {
    Adapter& adapter = Adapter::Create(&tank);
    library.CreateCreature(species, adapter, [&](auto* made) {
        adapter.InitAfterLoad(*made, size);
        return true;
    });
    while (!adapter.animal()) World::Now().Frame(1.0 / 60);
    return adapter;
}

// All kinds that live in nurseries. Upper row: in their eggs. Lower row: one second after hatching.
void BuildEggs() {
    const tests::StageParts stage =
        tests::SetStage({.FishMaker = false, .TankSize = {60, 30, 30}}, [](SceneObject& root) {
            for (const char* package :
                 {"templates/engine/14-species", "templates/engine/16-fish", "templates/engine/21-animals"})
                Instantiate(*World::Now().Content().Load<SceneObject>(package), &root.Transform());
        });
    IAquarium& tank = *stage.Tank;
    const auto fish = [&](const char* name) -> ICreature& {
        ICreature* made = stage.Shc->CreateCreature(Single<IFishLibrary>()->GetFishData(name).get(), &tank, 1, 1);
        made->SetScale(2);
        return *made;
    };
    const auto newt = [&](const char* name) -> ICreature& {
        auto& library = *Single<TetrapodEngine::TetrapodLibrary>();
        const auto& species = *library.GetTetrapodData(name);
        // Dividing by the species' own size brings small and large kinds to a common 3.8: a
        // species of size 10 gets the factor 0.38.
        return Bring<ShcTetrapod>(tank, library, species, 3.8f / species.size);
    };
    const std::function<ICreature&()> kinds[] = {
        [&]() -> ICreature& { return fish("NeonDamsel"); },
        [&]() -> ICreature& { return fish("BristlenoseCatfish"); },
        [&]() -> ICreature& { return newt("FireBelliedNewt"); },
        [&]() -> ICreature& { return newt("RedEaredSlider"); },
        [&]() -> ICreature& {
            auto& library = *Single<CrabEngine::CrabLibrary>();
            return Bring<ShcCrab>(tank, library, *library.GetCrabData("PantherCrab"), 0.2f);
        },
        [&]() -> ICreature& {
            auto& library = *Single<JellyEngine::JellyLibrary>();
            return Bring<ShcJelly>(tank, library, *CatalogueOf<JellyEngine::JellyData>().front(), 0.1f);
        }};
    // Six columns, 5 apart, run from -12.5 to 12.5 and so lie evenly about the middle.
    float x = -12.5f;
    for (const auto& make : kinds) {
        for (const bool hatches : {false, true}) {
            ICreature& creature = make();
            creature.SetIsEgg(true);
            creature.ResetPosition();
            SceneObject& egg = Instantiate(*World::Now().Content().Load<SceneObject>("templates/CreatureEgg"));
            egg.Transform().SetPosition({x, hatches ? -3.0f : 3.0f, 0});
            egg.Get<CreatureEgg>()->Pause(true);
            egg.Get<CreatureEgg>()->SetContent(creature);
            // These 45 frames are three quarters of a second in which the animal can settle inside
            // the paused egg. Animals from earlier rounds live through them too.
            for (int i = 0; i < 45; ++i) World::Now().Frame(1.0 / 60);
            if (!hatches) continue;
            egg.Get<CreatureEgg>()->Clear();
            egg.SetActive(false);
            creature.SetIsEgg(false);
            // Twenty frames give a third of a second outside the egg. Pausing afterwards keeps
            // this pose while later columns step the world.
            for (int i = 0; i < 20; ++i) World::Now().Frame(1.0 / 60);
            creature.Pause(true);
        }
        x += 5;
    }
    Look({0, 0, -60}, {}, {0.28f, 0.42f, 0.48f, 1});
    Camera::Main()->SetFieldOfView(13);
    Sun({60, 20, 0});
}

} // namespace

std::span<const TestScene> EggScenes() {
    static const TestScene all[] = {
        {"Eggs", "Fish, newt, turtle, crab and jellyfish: each in the middle of its egg, and below just hatched",
         BuildEggs, 2, 1200, 560, false},
    };
    return all;
}

} // namespace scenes
