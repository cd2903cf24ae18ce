#pragma once

#include "core/components/ComponentExtensionBase.h"

namespace kt7 {

// Hides its object during the player's first minutes, while he follows the tutorial: for controls that he doesn't need
// yet.
class AfterFirstMinutes final : public ComponentExtensionBase {
public:
    void OnFrame() override;
    static void Describe(platform::Fields<AfterFirstMinutes>&) {}
};

} // namespace kt7
