#pragma once

namespace Shoalcore {

class IAquarium;
class IConnectorAquarium;
class IConnectorHabitat;

// Creates tanks. They start loading at once and are destroyed together with their scene object.
class ITankMaker {
public:
    virtual ~ITankMaker();

    virtual IAquarium& CreateTank(IConnectorAquarium& connector) = 0;
    virtual IAquarium& CreateHabitat(IConnectorHabitat& connector) = 0;
    virtual IAquarium& CreateAsDummy() = 0; // an invisible tank of 60 × 40 × 40 cm
};

} // namespace Shoalcore
