#include "platform/base/Build.h"

namespace platform::Build {

const char* const Version = BUILD_VERSION;
const char* const WayToContent = WAY_TO_CONTENT;

} // namespace platform::Build
