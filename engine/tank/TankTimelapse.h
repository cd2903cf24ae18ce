#pragma once

#include "engine/contract/tank/PendingLoads.h"

#include <memory>
#include <vector>

namespace Shoalcore {

class Aquarium;
class IConnectorAquarium;
class IConnectorDecoration;

// Adapts a tank after a jump in time. Plants and creatures that have outgrown their bodies are removed, so that the
// game creates them anew.
class TankTimelapse : public kt7::CallbackTarget {
public:
    explicit TankTimelapse(Aquarium& tank) : tank_(tank) {}

    // Calls `finished`, which may be empty, at the end. Does nothing if `twin` belongs to another tank or while an
    // earlier run goes on.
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
