#include "engine/tank/TankMaker.h"

#include "engine/tank/kinds/RectAquarium.h"

#include <stdexcept>

namespace Shoalcore {

IAquarium& TankMaker::CreateTank(IConnectorAquarium& connector) { return RectAquarium::Create(connector); }
IAquarium& TankMaker::CreateHabitat(IConnectorHabitat&) { throw std::logic_error("no habitats yet"); }
IAquarium& TankMaker::CreateAsDummy() { return RectAquarium::CreateAsDummy(); }

} // namespace Shoalcore
