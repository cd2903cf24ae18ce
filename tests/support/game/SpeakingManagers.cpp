/*
 * Registers the managers for texts at construction and those for options on demand, so that tests
 * of texts alone do without graphics and a screen.
 */
#include "support/game/SpeakingManagers.h"

namespace tests {

using namespace kt7;

SpeakingManagers::SpeakingManagers(std::shared_ptr<const platform::ContentSource> files, SupportedLanguages language)
    : settings(std::make_shared<LocalisationManagerSettings>(PhraseFilePrefixes,
                                                             LocalisationManagerSettings::DEFAULT_FOLDER,
                                                             SupportedLanguages::English, language, std::move(files))) {
    // Settings are registered before the managers that work with them, here and in Options. Keep
    // this order, as a manager may look them up once it is registered.
    core.injection.Register<ILocalisationManagerSettings>(settings);
    core.injection.Register<ILocalisationManager>(localisation);
    core.injection.Register<ILidManager>(texts);
}
SpeakingManagers::~SpeakingManagers() = default;

GlobalSettingsManager& SpeakingManagers::Options() {
    // The pointer also tells whether the registrations were done, so they happen only once. Until
    // then a test can adjust graphics and screen, for example the default quality.
    if (!options_) {
        core.injection.Register<IConnectionToGfx>(graphics);
        core.injection.Register<IScreenManager>(screen);
        core.injection.Register<IGlobalSettingsManagerSettings>(
            std::make_shared<GlobalSettingsManagerSettings>("kt7mobile_settings"));
        options_ = std::make_shared<GlobalSettingsManager>();
        core.injection.Register<IGlobalSettingsManager>(options_);
    }
    return *options_;
}

} // namespace tests
