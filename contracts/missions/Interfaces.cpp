#include "contracts/missions/IAchievementMission.h"
#include "contracts/missions/IMission.h"

namespace kt7 {

IAchievementsServer::~IAchievementsServer() = default;
IMission::~IMission() = default;
IMissionICallbacks::~IMissionICallbacks() = default;

} // namespace kt7
