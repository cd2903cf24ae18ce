#include "contracts/missions/MissionResults.h"

#include "contracts/managers/Screenshots.h"

#include <utility>

namespace kt7 {

void HabitatTakePictureResult::Release() {
    if (const auto screenshot = std::exchange(Screenshot, nullptr)) screenshot->Release();
}

} // namespace kt7
