#include "ui/windows/AllWindows.h"

namespace kt7 {

void RegisterLookTypes(platform::Content&) {}

void AddLookWindows(Windows&) {}

} // namespace kt7
