#pragma once

#include "game/containers/base/ContainerPermissions.h"

namespace kt7 {

class Aquarium;

// What the player may do with an aquarium. For his own ones, that depends on their type and, for some actions, on what
// he has unlocked. Visited aquariums and those of missions have fixed permissions.
class AquariumPermissionsImpl final : public ContainerBasePermissionsBaseImpl {
public:
    explicit AquariumPermissionsImpl(Aquarium& aquarium);

protected:
    PermissionResults Answer(ContainerPermissions permission, bool includeGame) const override;

private:
    Aquarium& aquarium_;
};

} // namespace kt7
