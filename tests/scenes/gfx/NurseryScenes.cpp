/*
 * Shows one nursery with creatures at two stages of growth. The creation data is completed first,
 * as the nursery is made from it; the nursery then joins the game's items, and the career goes
 * there and lets time pass.
 */
#include "contracts/containers/NurseryTypes.h"
#include "engine/contract/animals/ICreatureEgg.h"
#include "game/containers/nurseries/Nurseries.h"
#include "game/creatures/Creature.h"
#include "game/modes/GameReal.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/World.h"
#include "scenes/Scenes.h"
#include "scenes/gfx/ShownCareer.h"
#include "support/game/OwnedTank.h"

namespace scenes {

using namespace platform;
using namespace kt7;

namespace {

// A nursery in which some creatures are still in their eggs, and others have hatched.
void BuildNursery() {
    ShownCareer& career = ShownCareer::Begin();
    GameReal& game = career.Game();
    NurseryCreationData data = game.Nurseries()
                                   .GetTheOnePrototype(ILogicNurseryPrototypeNurseryTypes::Rect)
                                   ->GetDefaultCreationParameters()
                                   .CreationData;
    data.WaterType = IndividualWaterTypes::Fresh;
    // Egg stands here twice, so each of the three kinds gets two eggs and one juvenile, nine
    // creatures in all.
    for (const auto maturity : {MaturityStates::Egg, MaturityStates::Egg, MaturityStates::Juvenile})
        for (const char* const kind : {"DemansonsCichlid", "WhiteCloudMinnow", "BristlenoseCatfish"}) {
            // The entry is added first and then changed in place through back(), so the size goes
            // to the creature just added.
            data.Creatures.push_back(tests::CreatureData(game, kind, maturity));
            data.Creatures.back().VirtualSizeBetween0And1 = 0;
        }
    const std::shared_ptr<Nursery> nursery = Nursery::CreateInternal(game, data);
    game.Nurseries().Items().Restore(nursery);
    career.GoTo(*nursery);
    // GoTo returns once the place has loaded; these 4 seconds at 20 frames each add 80 frames of
    // life.
    career.Play(4, 20);
}

} // namespace

std::span<const TestScene> NurseryScenes() {
    static constexpr TestScene scenes[] = {
        {"Nursery", "Eggs on the ground, each with its young one within, and some that have hatched", BuildNursery, 3,
         960, 540, false},
    };
    return scenes;
}

} // namespace scenes
