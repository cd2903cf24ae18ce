#include "ui/windows/AllWindows.h"

namespace kt7 {

void RegisterCreatureTypes(platform::Content&) {}

void AddCreatureWindows(Windows&) {}

} // namespace kt7
