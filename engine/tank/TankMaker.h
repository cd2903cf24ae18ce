#pragma once

#include "engine/contract/tank/ITankMaker.h"
#include "platform/scene/Component.h"

namespace platform {
template <class T>
class Fields;
}

namespace Shoalcore {

class TankMaker : public platform::Component, public virtual ITankMaker {
public:
    IAquarium& CreateTank(IConnectorAquarium& connector) override;
    IAquarium& CreateHabitat(IConnectorHabitat& connector) override;
    IAquarium& CreateAsDummy() override;

    static void Describe(platform::Fields<TankMaker>&) {}
};

} // namespace Shoalcore
