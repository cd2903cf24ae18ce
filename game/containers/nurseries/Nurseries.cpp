#include "game/containers/nurseries/Nurseries.h"

#include "contracts/gfx/IGfxGame.h"
#include "game/core/GameBase.h"
#include "game/modes/GameReal.h"
#include "game/modes/GameSandbox.h"
#include "game/skills/AquaristSkills.h"
#include "game/skills/Skills.h"

namespace kt7 {

Nursery::~Nursery() = default;
std::shared_ptr<Nursery> Nursery::CreateInternal(GameBase&, const NurseryCreationData&) { return nullptr; }
NurseryCreationData Nursery::GetCreationData() { return {}; }

NurseryPrototype::~NurseryPrototype() = default;
std::unique_ptr<NurseryPrototype> NurseryPrototype::CreateForGame(GameBase&, const Identifier&) { return nullptr; }

IListOfLogicNurseriesCallbacks* NurseryFamily::SinkOf(GameBase& game) {
    IGfxGame* const gfx = game.GfxIfExists();
    return gfx ? gfx->ListOfNurseriesCallbacks() : nullptr;
}

Nurseries::~Nurseries() = default;
void Nurseries::CollectNotifications(Notifications&) {}

NurseriesReal::NurseriesReal(GameReal& game) : Nurseries(game), gameReal_(game) {}
int NurseriesReal::GetMaxCapacity() { return gameReal_.Skills().AquaristMoreNurseries().GetTotalAmount(*this, false); }

NurseriesSandbox::NurseriesSandbox(GameSandbox& game) : Nurseries(game) {}

} // namespace kt7
