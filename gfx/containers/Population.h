#pragma once

#include "core/callbacks/CallbackTarget.h"
#include "engine/contract/tank/PendingLoads.h"
#include "gfx/items/ShownItems.h"
#include "platform/scene/Routine.h"

#include <unordered_set>
#include <vector>

namespace kt7 {

class GfxParameters;
class ILogicContainerWithCreatures;
class ILogicCreature;

// Keeps the creatures of a container's list in its tank or habitat, also while the list changes.
class Population : public CallbackTarget {
public:
    // Entry: how each of them begins.
    Population(GfxParameters& parameters, ILogicContainerWithCreatures& container, const CreatureEntry& entry = {})
        : parameters_(parameters), container_(container), entry_(entry) {}

    // All of them, over several frames. One ticket for each, as many as there are.
    platform::Routine Fill(Shoalcore::IAquarium& tank, std::vector<Shoalcore::LoadTicket> tickets);
    EnterResults Enter(Shoalcore::IAquarium& tank, ILogicCreature& creature, Shoalcore::LoadTicket ticket,
                       const CreatureEntry& entry);
    EnterResults Enter(Shoalcore::IAquarium& tank, ILogicCreature& creature, Shoalcore::LoadTicket ticket) {
        return Enter(tank, creature, std::move(ticket), entry_);
    }
    // With its picture, and its kind if that was crossed and nobody else is of it. When all leave, none is.
    void Leave(ILogicCreature& creature, bool allLeave);
    void Forget() { refused_.clear(); } // the tank is gone

private:
    ILogicCreature* FirstOutside(const Shoalcore::IAquarium& tank) const;
    bool IsKindNeeded(const ILogicCreature& leaving, const Identifier& kind) const;

    GfxParameters& parameters_;
    ILogicContainerWithCreatures& container_;
    const CreatureEntry entry_;
    std::unordered_set<const ILogicCreature*> refused_;
};

} // namespace kt7
