#pragma once

#include "platform/content/Fields.h"

namespace Shoalcore {

PLATFORM_ENUM(ToothType, int32_t, Default)

// The teeth of a jaw.
struct ToothData {
    ToothType toothType = ToothType::Default;
    float toothRangeStart = 0.02f, toothRangeEnd = 0.8f; // where along the jaw, from its hinge
    float toothRootOffsetInOut = 1;                      // how far the roots lie inwards, 0 to 1
    float toothRootOffsetUpDown = 0.5f;                  // how deep they sit
    float toothMinHeight = 1, toothMaxHeight = 2, toothMinWidth = 0.2f, toothMaxWidth = 0.3f;
    platform::Vector3 toothNormalStart{0, 1, 0}, toothNormalEnd{0, 1, 0}; // they point between these
    int toothAmount = 5;

    static ToothData GetMerged(const ToothData& a, const ToothData& b, float factor);
    static void Describe(platform::Fields<ToothData>& f);
};

} // namespace Shoalcore
