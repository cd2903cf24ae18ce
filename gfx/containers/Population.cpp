/*
 * Brings the tank in line with the container's list of creatures. Fill asks FirstOutside again and
 * again for a creature that isn't in the tank and hands it to Enter, until none is left. Enter
 * records failures in `refused_`, without which that loop would try the same creature forever;
 * Leave and Forget take the records back.
 */
#include "gfx/containers/Population.h"

#include "contracts/containers/ILogicContainer.h"
#include "contracts/game/ILogicGame.h"
#include "core/callbacks/Guard.h"
#include "engine/species/crossbreeding/Crossbreeding.h"
#include "gfx/game/GfxGamePrototype.h"
#include "gfx/game/GfxParameters.h"
#include "gfx/items/TwinOf.h"
#include "gfx/pictures/IPictures.h"

namespace kt7 {

ILogicCreature* Population::FirstOutside(const Shoalcore::IAquarium& tank) const {
    // Searches from the start each time, because the list can change while Fill waits for a frame.
    for (ILogicCreature* const creature : container_.Creatures().Items()) {
        if (refused_.contains(creature)) continue;
        const IShownCreature* const twin = ExistingTwinOf<IShownCreature>(creature);
        if (!twin || !twin->IsIn(tank)) return creature;
    }
    return nullptr;
}

platform::Routine Population::Fill(Shoalcore::IAquarium& tank, std::vector<Shoalcore::LoadTicket> tickets) {
    // This object can be destroyed during a wait, so the loop tests the token after each one,
    // before it touches a member.
    const platform::Life::Token alive = CallbackLife().Watch();
    co_await platform::NextFrame(); // building the tank has already taken much of this frame
    size_t used = 0;
    while (alive.Alive()) {
        ILogicCreature* const next = FirstOutside(tank);
        if (!next) break;
        Shoalcore::LoadTicket ticket;
        // With two tickets and five creatures, the first two attempts use them up, even if
        // refused; the others get an empty ticket.
        if (used < tickets.size()) ticket = std::move(tickets[used++]);
        if (Enter(tank, *next, std::move(ticket)) == EnterResults::EnteredWithNewTextures)
            co_await platform::NextFrame();
    }
}

EnterResults Population::Enter(Shoalcore::IAquarium& tank, ILogicCreature& creature, Shoalcore::LoadTicket ticket,
                               const CreatureEntry& entry) {
    // Stays Refused unless the twin's Enter returns and the twin is then really in the tank.
    EnterResults result = EnterResults::Refused;
    Guarded("a creature that enters", [&] {
        IShownCreature* const twin = TwinOf<IShownCreature>(&creature);
        const EnterResults entered = twin ? twin->Enter(tank, std::move(ticket), entry) : EnterResults::Refused;
        if (twin && twin->IsIn(tank)) result = entered;
    });
    if (result == EnterResults::Refused) refused_.insert(&creature);
    return result;
}

bool Population::IsKindNeeded(const ILogicCreature& leaving, const Identifier& kind) const {
    // The leaving creature can still be in the list and mustn't count as a reason to keep its
    // kind.
    for (ILogicCreature* const other : container_.Creatures().Items())
        if (other != &leaving && other->Prototype()->Id() == kind) return true;
    return false;
}

void Population::Leave(ILogicCreature& creature, bool allLeave) {
    refused_.erase(&creature);
    IShownCreature* const twin = ExistingTwinOf<IShownCreature>(&creature);
    if (!twin) return;
    const Identifier kind = creature.Prototype()->Id();
    ILogicGame* const game = parameters_.LogicGame();
    // If two hybrids of one kind leave together while both are listed, each would keep the kind
    // needed for the other; `allLeave` skips that test.
    if (Shoalcore::IsMergedIdentifier(kind.Id()) && game && !game->BreedLibrary().ContainsItemWithId(kind) &&
        (allLeave || !IsKindNeeded(creature, kind))) {
        parameters_.Pictures().ForgetCrossbreed(parameters_, kind);
        parameters_.GfxGamePrototype().ForgetCrossedCreaturePrototype(kind);
    }
    if (const Identifier picture = twin->OwnPicture(); !picture.IsNone())
        parameters_.Pictures().Delete(parameters_, picture);
    twin->Leave();
}

} // namespace kt7
