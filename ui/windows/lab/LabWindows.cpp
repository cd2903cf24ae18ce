#include "ui/windows/AllWindows.h"

namespace kt7 {

void RegisterLabTypes(platform::Content&) {}

void AddLabWindows(Windows&) {}

} // namespace kt7
