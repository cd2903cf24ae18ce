#pragma once

#include "contracts/gfx/IConnectionFromGfx.h"
#include "core/components/ComponentExtensionBaseNoInjection.h"
#include "core/components/RootCanvas.h"
#include "platform/scene/Ref.h"

namespace kt7 {

// Covers the screen while its object is active.
class PleaseWaitOverlay final : public ComponentExtensionBaseNoInjection, public IPleaseWait {
public:
    void Show() override { Owner().SetActive(true); }
    void Hide() override { Owner().SetActive(false); }
};

struct SetupUI {
    platform::Ref<kt7::RootCanvas> RootCanvas;
    platform::Ref<PleaseWaitOverlay> PleaseWaitStartup;     // while a game is loaded or replaced
    platform::Ref<PleaseWaitOverlay> PleaseWaitComputation; // during long work of the graphics side
};

// What the start-up takes from the scene.
class SetupComponent final : public ComponentExtensionBaseNoInjection {
public:
    SetupUI UI;
};

} // namespace kt7
