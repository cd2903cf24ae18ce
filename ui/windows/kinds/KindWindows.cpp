#include "ui/windows/AllWindows.h"

namespace kt7 {

void RegisterKindTypes(platform::Content&) {}

void AddKindWindows(Windows&) {}

} // namespace kt7
