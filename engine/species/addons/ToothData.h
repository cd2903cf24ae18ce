#pragma once

#include "platform/content/Fields.h"

namespace Shoalcore {

PLATFORM_ENUM(ToothType, int32_t, Default)

struct ToothData {
    ToothType toothType = ToothType::Default;
    float toothRangeStart = 0.02f, toothRangeEnd = 0.8f; // range along the jaw, 0 (hinge) to 1
    float toothRootOffsetInOut = 1;                      // 0: at the edge of the lip, 1: at the hinge of the jaws
    float toothRootOffsetUpDown = 0.5f;                  // how deep the roots are
    float toothMinHeight = 1, toothMaxHeight = 2, toothMinWidth = 0.2f, toothMaxWidth = 0.3f;
    // Each tooth points in a random direction between these two.
    platform::Vector3 toothNormalStart{0, 1, 0}, toothNormalEnd{0, 1, 0};
    int toothAmount = 5;

    static ToothData GetMerged(const ToothData& a, const ToothData& b, float factor);
    static void Describe(platform::Fields<ToothData>& f);
};

} // namespace Shoalcore
