#include "contracts/settings/ControlDefaults.h"

namespace kt7 {

IHabitatControlSettings::~IHabitatControlSettings() = default;
IMiniGameControlSettings::~IMiniGameControlSettings() = default;

} // namespace kt7
