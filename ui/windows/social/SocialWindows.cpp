#include "ui/windows/AllWindows.h"

namespace kt7 {

void RegisterSocialTypes(platform::Content&) {}

void AddSocialWindows(Windows&) {}

} // namespace kt7
