#pragma once

#include "engine/contract/tank/PendingLoads.h"

#include <memory>
#include <vector>

namespace Shoalcore {

class Aquarium;
class IConnectorAquarium;
class IConnectorDecoration;

// Nothing uses it so far.
// After much time has passed for a tank at once: what has outgrown its body is made anew by the game, and carpets that
// the water doesn't bear any more go.
class TankTimelapse : public kt7::CallbackTarget {
public:
    explicit TankTimelapse(Aquarium& tank) : tank_(tank) {}

    // Nothing happens for the twin of another tank, or while one runs. The callback may be none.
    void Run(IConnectorAquarium& twin, kt7::Action<> finished);
    bool Running() const { return loads_ && !loads_->AllDone(); }

private:
    bool RemoveOutgrownPlants(std::vector<IConnectorDecoration*>& kept);
    void RemoveStressedCarpets(const IConnectorAquarium& twin);
    void Finished();

    Aquarium& tank_;
    std::unique_ptr<PendingLoads> loads_; // of the last run
    kt7::Action<> finished_;
    bool shadeChanged_ = false;
};

} // namespace Shoalcore
