#include "game/containers/habitats/Habitats.h"

#include "contracts/gfx/IGfxGame.h"
#include "game/core/GameBase.h"
#include "game/modes/GameReal.h"
#include "game/modes/GameSandbox.h"

namespace kt7 {

Habitat::~Habitat() = default;
std::shared_ptr<Habitat> Habitat::CreateInternal(GameBase&, const HabitatCreationData&) { return nullptr; }
HabitatCreationData Habitat::GetCreationData() { return {}; }

HabitatPrototype::~HabitatPrototype() = default;
std::unique_ptr<HabitatPrototype> HabitatPrototype::CreateForGame(GameBase&, const Identifier&) { return nullptr; }

IListOfLogicHabitatsCallbacks* HabitatFamily::SinkOf(GameBase& game) {
    IGfxGame* const gfx = game.GfxIfExists();
    return gfx ? gfx->ListOfHabitatsCallbacks() : nullptr;
}

Habitats::~Habitats() = default;
void Habitats::EnsureAutomaticallyAdded() {}

HabitatsRealGame::HabitatsRealGame(GameReal& game) : Habitats(game) {}
int HabitatsRealGame::GetMaxCapacity() { return Count() + DefaultCapacityDeepWater(); }
void HabitatsRealGame::MixIn(const HabitatsRealGameCreationData&) {}
HabitatsRealGameCreationData HabitatsRealGame::GetCreationDataReal() const { return {}; }

HabitatsSandbox::HabitatsSandbox(GameSandbox& game) : Habitats(game) {}
int HabitatsSandbox::GetMaxCapacity() { return Count() + DefaultCapacityDeepWater(); }

} // namespace kt7
