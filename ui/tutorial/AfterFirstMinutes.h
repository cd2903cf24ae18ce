#pragma once

#include "core/components/ComponentExtensionBase.h"

namespace kt7 {

// What nobody needs in his first minutes, as the tabs of a window: until then it isn't there.
class AfterFirstMinutes final : public ComponentExtensionBase {
public:
    void OnFrame() override;
    static void Describe(platform::Fields<AfterFirstMinutes>&) {}
};

} // namespace kt7
