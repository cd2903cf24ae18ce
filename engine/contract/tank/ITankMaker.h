#pragma once

namespace Shoalcore {

class IAquarium;
class IConnectorAquarium;
class IConnectorHabitat;

// Who builds tanks. They begin to load at once, and end with their scene object.
class ITankMaker {
public:
    virtual ~ITankMaker();

    virtual IAquarium& CreateTank(IConnectorAquarium& connector) = 0; // a box or a round one, as the connector says
    virtual IAquarium& CreateHabitat(IConnectorHabitat& connector) = 0;
    virtual IAquarium& CreateAsDummy() = 0; // 60 × 40 × 40 cm of water, nothing to see
};

} // namespace Shoalcore
