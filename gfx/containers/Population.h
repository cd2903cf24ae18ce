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

// Puts the creatures of a container's list into its tank or habitat, and removes them again.
class Population : public CallbackTarget {
public:
    // `entry` tells how creatures enter the tank, unless Enter is called with another one.
    Population(GfxParameters& parameters, ILogicContainerWithCreatures& container, const CreatureEntry& entry = {})
        : parameters_(parameters), container_(container), entry_(entry) {}

    // Adds the creatures of the list, over several frames. Each one takes a ticket, as long as there are any.
    platform::Routine Fill(Shoalcore::IAquarium& tank, std::vector<Shoalcore::LoadTicket> tickets);

    EnterResults Enter(Shoalcore::IAquarium& tank, ILogicCreature& creature, Shoalcore::LoadTicket ticket,
                       const CreatureEntry& entry);
    EnterResults Enter(Shoalcore::IAquarium& tank, ILogicCreature& creature, Shoalcore::LoadTicket ticket) {
        return Enter(tank, creature, std::move(ticket), entry_);
    }
    // Removes the creature from the tank and deletes its picture file. Forgets a hybrid's kind if neither the breeding
    // library nor another creature of the tank needs it. `allLeave`: the tank's other creatures leave, too.
    void Leave(ILogicCreature& creature, bool allLeave);
    void Forget() { refused_.clear(); } // must be called when the tank is destroyed

private:
    ILogicCreature* FirstOutside(const Shoalcore::IAquarium& tank) const;
    bool IsKindNeeded(const ILogicCreature& leaving, const Identifier& kind) const;

    GfxParameters& parameters_;
    ILogicContainerWithCreatures& container_;
    const CreatureEntry entry_;
    std::unordered_set<const ILogicCreature*> refused_;
};

} // namespace kt7
