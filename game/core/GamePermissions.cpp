#include "game/core/GamePermissions.h"

#include <algorithm>

namespace kt7 {

GameBasePermissionsBaseImpl::~GameBasePermissionsBaseImpl() = default;

PermissionResults GameBasePermissionsBaseImpl::CanXBreedAtAll() {
    // Returns the best of the three permissions: smaller values permit more.
    return std::min({CanXBreedFreshwater(), CanXBreedSaltwater(), CanXBreedDifferentWater()});
}

} // namespace kt7
