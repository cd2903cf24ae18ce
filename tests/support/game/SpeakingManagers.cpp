#include "support/game/SpeakingManagers.h"

#include "game/standins/UIStandIns.h"

namespace tests {

using namespace kt7;

SpeakingManagers::SpeakingManagers(std::shared_ptr<const platform::ContentSource> files, SupportedLanguages language)
    : settings(std::make_shared<LocalisationManagerSettings>(PhraseFilePrefixes,
                                                             LocalisationManagerSettings::DEFAULT_FOLDER,
                                                             SupportedLanguages::English, language, std::move(files))) {
    core.injection.Register<ILocalisationManagerSettings>(settings);
    core.injection.Register<ILocalisationManager>(localisation);
    core.injection.Register<ILidManager>(texts);
}
SpeakingManagers::~SpeakingManagers() = default;

GlobalSettingsManager& SpeakingManagers::Options() {
    if (!options_) {
        core.injection.Register<IConnectionToGfx>(std::make_shared<ConnectionToGfxDummy>());
        core.injection.Register<IScreenManager>(std::make_shared<ScreenManagerStandIn>());
        core.injection.Register<IGlobalSettingsManagerSettings>(
            std::make_shared<GlobalSettingsManagerSettings>("kt7mobile_settings"));
        options_ = std::make_shared<GlobalSettingsManager>();
        core.injection.Register<IGlobalSettingsManager>(options_);
    }
    return *options_;
}

} // namespace tests
