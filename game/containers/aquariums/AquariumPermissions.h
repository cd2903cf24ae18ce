#pragma once

#include "game/containers/base/ContainerPermissions.h"

namespace kt7 {

class Aquarium;

// What the player may do with his own aquariums, and with those that he visits or that belong to a mission
class AquariumPermissionsImpl final : public ContainerBasePermissionsBaseImpl {
public:
    explicit AquariumPermissionsImpl(Aquarium& aquarium);

protected:
    PermissionResults Answer(ContainerPermissions permission, bool includeGame) const override;

private:
    Aquarium& aquarium_;
};

} // namespace kt7
