#include "ui/windows/AllWindows.h"

namespace kt7 {

void RegisterMissionTypes(platform::Content&) {}

void AddMissionWindows(Windows&) {}

} // namespace kt7
