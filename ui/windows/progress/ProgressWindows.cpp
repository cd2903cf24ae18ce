#include "ui/windows/AllWindows.h"

namespace kt7 {

void RegisterProgressTypes(platform::Content&) {}

void AddProgressWindows(Windows&) {}

} // namespace kt7
