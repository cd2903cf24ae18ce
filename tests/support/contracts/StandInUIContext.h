#pragma once

#include "support/contracts/TextIds.h"
#include "support/core/BareUIContext.h"

namespace tests {

// A UI context that has only the managers below; the text manager is always there, the others are set by the test.
class StandInUIContext : public BareUIContext {
public:
    TextIds texts;
    kt7::IUIManager* uiManager = nullptr;
    kt7::IScreenManager* screenManager = nullptr;
    kt7::IGlobalSettingsManager* globalSettingsManager = nullptr;

    kt7::ILidManager* LidManager() const override { return const_cast<TextIds*>(&texts); }
    kt7::IPhrases* Phrases() const override { return LidManager(); }
    kt7::IUIManager* UIManager() const override { return uiManager; }
    kt7::IScreenManager* ScreenManager() const override { return screenManager; }
    kt7::IGlobalSettingsManager* GlobalSettingsManager() const override { return globalSettingsManager; }
};

} // namespace tests
