#include "ui/windows/AllWindows.h"

namespace kt7 {

void RegisterShopTypes(platform::Content&) {}

void AddShopWindows(Windows&) {}

} // namespace kt7
