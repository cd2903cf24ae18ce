#include "game/core/StartUp.h"

#include "contracts/pictures/ThumbnailManager.h"
#include "core/backkey/BackKeyManager.h"
#include "core/binding/DataBindingManager.h"
#include "core/engine/EngineManagerSettings.h"
#include "core/events/EventManager.h"
#include "core/identifiers/IdentifierManager.h"
#include "core/identifiers/UniqueULongManager.h"
#include "core/logging/LoggingManager.h"
#include "core/persistence/PersistenceManager.h"
#include "core/results/Failures.h"
#include "core/threading/ThreadingManager.h"
#include "core/ui/IUIContext.h"
#include "game/core/GameHost.h"
#include "game/items/GivenNameManager.h"
#include "game/settings/BuiltInConfiguration.h"
#include "game/settings/GlobalSettingsManager.h"
#include "game/standins/GameSessionManagerStandIn.h"
#include "game/standins/UIManagerStandIn.h"
#include "game/standins/UIStandIns.h"
#include "game/texts/LidManager.h"
#include "game/texts/LocalisationManager.h"
#include "game/texts/LocalisationManagerSettings.h"

#include <algorithm>

namespace kt7 {

// Only declared here, since StartUp just uses these types as keys.
class CloudBackupDummyManager;
class IAdManagerSettings;
class IIAPManager;
class IAnalyticsManagerSettings;
class IAppleICloudManager;
class IAppleICloudManagerSettings;
class ICloudBackupManager;
class ICloudBackupManagerSettings;
class ICloudStoreManager;
class ICloudStoreManagerSettings;
class IConnectionFromGfxManager;
class IConnectionToGfx;
class IDeepLinkManager;
class IDeepLinkManagerSettings;
class IDeviceMedia;
class IDeveloperManagerSettings;
class IDragDropManager;
class IDragDropManagerSettings;
class IGooglePlayGamesManager;
class IGooglePlayGamesManagerSettings;
class IHudManagerSettings;
class IIAPManager;
class IIAPManagerSettings;
class IInputManagerSettings;
class IModalWindowManagerSettings;
class INotificationsManager;
class INotificationsManagerSettings;
class IParticleManager;
class IParticleManagerSettings;
class IPlatformAchievements;
class IRemoteConfigurationManagerSettings;
class IReviewManagerSettings;
class IScreenManagerSettings;
class ISupportManager;
class ISupportManagerSettings;
class IToastManagerSettings;
class ITooltipManager;
class ITooltipManagerSettings;
class ITutorialManagerSettings;
class IUIManagerSettings;

StartUp::StartUp(IUIContext& uiContext) : uiContext_(uiContext) {
    AddPlaces<IConnectionToGfx, IEventManager, IEngineManagerSettings, IEngineManager, IAnalyticsManagerSettings,
              IAnalyticsManager, IThreadingManager, IDataBindingManager, ILocalisationManagerSettings,
              ILocalisationManager, ILidManager, ILoggingManager, IPersistenceManagerSettings, IPersistenceManager,
              ISupportManagerSettings, ISupportManager, IScreenManagerSettings, IScreenManager, IBackKeyManagerSettings,
              IBackKeyManager, IDeviceMedia, IInputManagerSettings, IInputManager, IDragDropManagerSettings,
              IDragDropManager, ITooltipManagerSettings, ITooltipManager, IToastManagerSettings, IToastManager,
              IModalWindowManagerSettings, IHudManagerSettings, IGameSessionManager, IUIManagerSettings, IUIManager,
              IGlobalSettingsManagerSettings, IGlobalSettingsManager, ITutorialManagerSettings, ITutorialManager,
              IModalWindowManager, IHudManager, IGivenNameManager, IIdentifierManager, IUniqueULongManager,
              IThumbnailManagerSettings, IThumbnailManager, IDeveloperManagerSettings, IDeveloperManager,
              ICloudStoreManagerSettings, ICloudStoreManager, IIAPManagerSettings, IIAPManager, IAdManagerSettings,
              IAdManager, IGooglePlayGamesManagerSettings, IGooglePlayGamesManager, IPlatformAchievements,
              CloudBackupDummyManager, IAppleICloudManagerSettings, IAppleICloudManager, ICloudBackupManagerSettings,
              ICloudBackupManager, INotificationsManagerSettings, INotificationsManager, IReviewManagerSettings,
              IReviewManager, IDeepLinkManagerSettings, IDeepLinkManager, IParticleManagerSettings, IParticleManager,
              IRemoteConfigurationManagerSettings, IRemoteConfigurationManager, IConnectionFromGfxManager>();

    const auto make = [this]<class T, class TManager>() { Use<T>([] { return std::make_shared<TManager>(); }); };
#define MAKE(Interface, Manager) make.operator()<Interface, Manager>()
    MAKE(IEventManager, EventManager);
    Use<IEngineManagerSettings>([] {
        return std::make_shared<EngineManagerSettings>(MaximumFramerateOptions::V30, MaximumFramerateOptions::V60);
    });
    MAKE(IThreadingManager, ThreadingManager);
    MAKE(IDataBindingManager, DataBindingManager);
    Use<ILocalisationManagerSettings>([] { return std::make_shared<LocalisationManagerSettings>(PhraseFilePrefixes); });
    MAKE(ILocalisationManager, LocalisationManager);
    MAKE(ILidManager, LidManager);
    MAKE(ILoggingManager, LoggingManager);
    MAKE(IPersistenceManager, PersistenceManager);
    MAKE(IScreenManager, ScreenManagerStandIn);
    Use<IBackKeyManager>(
        [&uiContext] { return std::make_shared<BackKeyManager>(dynamic_cast<IBackKeyCallbacks*>(&uiContext)); });
    MAKE(IInputManager, InputManagerStandIn);
    MAKE(IToastManager, ToastManagerStandIn);
    MAKE(IGameSessionManager, GameSessionManagerStandIn);
    MAKE(IUIManager, UIManagerStandIn);
    Use<IGlobalSettingsManagerSettings>(
        [] { return std::make_shared<GlobalSettingsManagerSettings>(GameHost::FILENAME_SETTINGS); });
    MAKE(IGlobalSettingsManager, GlobalSettingsManager);
    MAKE(ITutorialManager, TutorialManagerStandIn);
    MAKE(IModalWindowManager, ModalWindowManagerStandIn);
    MAKE(IHudManager, HudManagerStandIn);
    MAKE(IGivenNameManager, GivenNameManager);
    MAKE(IIdentifierManager, IdentifierManager);
    MAKE(IUniqueULongManager, UniqueULongManager);
    Use<IThumbnailManagerSettings>([] { return std::make_shared<ThumbnailManagerSettings>(15); });
    MAKE(IThumbnailManager, ThumbnailManager);
    MAKE(IRemoteConfigurationManager, BuiltInConfiguration);
#undef MAKE
}

StartUp::Maker& StartUp::MakerOf(Key type) {
    const auto place = std::ranges::find(places_, type, &Place::Type);
    if (place == places_.end()) throw InvalidOperationException("this manager has no place at start-up");
    return place->Make;
}

void StartUp::RegisterAll(IInjectionManager& injectionManager) const {
    for (const Place& place : places_)
        if (place.Make) place.Make(injectionManager);
}

} // namespace kt7
