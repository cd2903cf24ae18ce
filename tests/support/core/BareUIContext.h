#pragma once

#include "core/ui/IUIContext.h"

namespace tests {

// Base of UI contexts for tests: all managers are null, and a subclass overrides those that it has. The contexts for
// observables, delayed values, files and textures throw, which fails the test.
class BareUIContext : public kt7::IUIContext {
public:
    // clang-format off
    kt7::ILidManager* LidManager() const override { return nullptr; }
    kt7::IPhrases* Phrases() const override { return nullptr; }
    kt7::IUIManager* UIManager() const override { return nullptr; }
    kt7::IScreenManager* ScreenManager() const override { return nullptr; }
    kt7::IGlobalSettingsManager* GlobalSettingsManager() const override { return nullptr; }
    kt7::ILoggingManager* LoggingManager() const override { return nullptr; }
    kt7::ILocalisationManager* LocalisationManager() const override { return nullptr; }
    kt7::IDragDropManager* DragDropManager() const override { return nullptr; }
    kt7::ITooltipManager* TooltipManager() const override { return nullptr; }
    kt7::IToastManager* ToastManager() const override { return nullptr; }
    kt7::INotificationsManager* NotificationsManager() const override { return nullptr; }
    kt7::ITutorialManager* TutorialManager() const override { return nullptr; }
    kt7::IReviewManager* ReviewManager() const override { return nullptr; }
    kt7::IModalWindowManager* ModalWindowManager() const override { return nullptr; }
    kt7::IHudManager* HudManager() const override { return nullptr; }
    kt7::IThreadingManager* ThreadingManager() const override { return nullptr; }
    kt7::IBackKeyManager* BackKeyManager() const override { return nullptr; }
    kt7::IInputManager* InputManager() const override { return nullptr; }
    kt7::IEngineUIManager* EngineUIManager() const override { return nullptr; }
    kt7::IThumbnailManager* ThumbnailManager() const override { return nullptr; }
    kt7::ISupportManager* SupportManager() const override { return nullptr; }
    kt7::IGameSessionManager* SessionManager() const override { return nullptr; }
    kt7::IEventManager* EventManager() const override { return nullptr; }
    kt7::IGivenNameManager* GivenNameManager() const override { return nullptr; }
    kt7::IDeveloperManager* DeveloperManager() const override { return nullptr; }
    kt7::IAnalyticsManager* AnalyticsManager() const override { return nullptr; }
    kt7::IParticleManager* ParticleManager() const override { return nullptr; }
    kt7::IConnectionToGfx* ConnectionToGfx() const override { return nullptr; }
    kt7::IAdManager* AdManager() const override { return nullptr; }
    // clang-format on

    kt7::ObservableObjectBaseContext ObservableObjectContext() const override;
    kt7::DelayedValueContext DelayedValueContext() const override;
    kt7::FolderContext FolderContext() const override;
    kt7::TextureCompressorContext TextureCompressorContext() const override;
    kt7::BackKeyHandlerResults OnBackKeyPressedInMainMenu() override;
};

} // namespace tests
