#include "engine/tank/TankMaker.h"

#include "engine/tank/habitats/Habitat.h"
#include "engine/tank/kinds/RoundAquarium.h"

namespace Shoalcore {

IAquarium& TankMaker::CreateTank(IConnectorAquarium& connector) {
    if (connector.IsRound()) return RoundAquarium::Create(connector);
    return RectAquarium::Create(connector);
}

IAquarium& TankMaker::CreateHabitat(IConnectorHabitat& connector) { return Habitat::Create(connector); }
IAquarium& TankMaker::CreateAsDummy() { return RectAquarium::CreateAsDummy(); }

} // namespace Shoalcore
