#include "ui/UiTypes.h"

namespace kt7 {

void RegisterUiTypes(platform::Content&) {}

} // namespace kt7
