#include "core/targets/BuildTarget.h"

namespace kt7::BuildTarget {

BuildTargets GetRuntime() {
#if defined(__ANDROID__)
    return BuildTargets::Google;
#else
    return BuildTargets::Unsupported;
#endif
}

} // namespace kt7::BuildTarget
