/*
 * Holds the choice of language and the source of the phrases. The current language is worked out
 * when it is first asked for and then kept. A change is stored here first and then passed on to
 * the localisation manager, whereas a reset is only stored and takes effect there with the next
 * change.
 */
#include "game/texts/LocalisationManagerSettings.h"

#include "core/engine/IEngineManager.h"
#include "core/managers/IInjectionManager.h"
#include "core/texts/ILocalisationManager.h"
#include "game/texts/SupportedLanguagesExtensions.h"
#include "platform/content/Content.h"
#include "platform/scene/World.h"

namespace kt7 {

LocalisationManagerSettings::LocalisationManagerSettings(std::vector<std::string> fileNamePrefixes, std::string folder,
                                                         SupportedLanguages defaultLanguage,
                                                         std::optional<SupportedLanguages> currentLanguage,
                                                         std::shared_ptr<const platform::ContentSource> files)
    : fileNamePrefixes_(std::move(fileNamePrefixes)),
      folder_(std::move(folder)),
      defaultLanguage_(defaultLanguage),
      currentLanguageDefault_(currentLanguage),
      files_(std::move(files)),
      currentLanguage_(currentLanguage) {}

SupportedLanguages LocalisationManagerSettings::CurrentLanguage() {
    if (!currentLanguage_) {
        auto* engine = InjectionManager() ? InjectionManager()->Get<IEngineManager>() : nullptr;
        // This answer isn't stored, so a later call can still find the engine and take the
        // device's language.
        if (!engine) return defaultLanguage_;
        currentLanguage_ =
            SupportedLanguagesExtensions::FromSystemLanguage(engine->GetSystemLanguage(), defaultLanguage_);
    }
    return *currentLanguage_;
}

const platform::ContentSource& LocalisationManagerSettings::Files() const {
    return files_ ? *files_ : platform::World::Now().Content().Source();
}

void LocalisationManagerSettings::ChangeCurrentLanguage(SupportedLanguages currentLanguage) {
    if (!platform::IsDefined(currentLanguage)) return;
    // The same language is normally ignored, but after a reset it must pass, or the manager
    // wouldn't hear of the reset.
    if (currentLanguage == CurrentLanguage() && !wasReset_) return;
    currentLanguage_ = currentLanguage;
    wasReset_ = false;
    if (auto* manager = InjectionManager()->Get<ILocalisationManager>()) manager->OnSettingsChanged();
}

void LocalisationManagerSettings::Reset() {
    // Without a language given at construction, this is empty again, and the next call of
    // CurrentLanguage asks the device.
    currentLanguage_ = currentLanguageDefault_;
    wasReset_ = true;
}

} // namespace kt7
