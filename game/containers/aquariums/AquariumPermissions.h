#pragma once

#include "game/containers/base/ContainerPermissions.h"

namespace kt7 {

class Aquarium;

// The player's own aquariums allow what their type can hold. Those that are only looked at, and the one of a mission,
// have fixed answers.
class AquariumPermissionsImpl final : public ContainerBasePermissionsBaseImpl {
public:
    explicit AquariumPermissionsImpl(Aquarium& aquarium);

protected:
    PermissionResults Answer(ContainerPermissions permission, bool includeGame) const override;

private:
    Aquarium& aquarium_;
};

} // namespace kt7
