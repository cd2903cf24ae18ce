#include "game/core/GamePermissions.h"

#include <algorithm>

namespace kt7 {

GameBasePermissionsBaseImpl::~GameBasePermissionsBaseImpl() = default;

PermissionResults GameBasePermissionsBaseImpl::CanXBreedAtAll() {
    // The values rise from permission to none at all.
    return std::min({CanXBreedFreshwater(), CanXBreedSaltwater(), CanXBreedDifferentWater()});
}

} // namespace kt7
