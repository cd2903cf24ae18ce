#include "ui/windows/AllWindows.h"

namespace kt7 {

void RegisterMenuTypes(platform::Content&) {}

void AddMenuWindows(Windows&) {}

} // namespace kt7
