#include "ui/windows/AllWindows.h"

namespace kt7 {

void RegisterDialogTypes(platform::Content&) {}

void AddDialogWindows(Windows&) {}

} // namespace kt7
