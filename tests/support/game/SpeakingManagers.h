/*
 * Bundles the core managers with those for texts and options, so that a test can read phrases and
 * change options without a whole game. A test picks the language at construction or by Speak,
 * reads phrases by Read, and reaches the managers through the public members. The members depend
 * on each other, so their order matters.
 */
#pragma once

#include "contracts/windows/UIContextImpl.h"
#include "game/settings/GlobalSettingsManager.h"
#include "game/texts/LidManager.h"
#include "game/texts/LocalisationManager.h"
#include "game/texts/LocalisationManagerSettings.h"
#include "platform/content/ContentSource.h"
#include "platform/scene/World.h"
#include "support/core/CoreManagers.h"
#include "support/game/GraphicsOfOptions.h"

namespace tests {

// The managers for texts and options, with the phrases of the given content.
class SpeakingManagers {
public:
    explicit SpeakingManagers(const std::filesystem::path& contentFolder,
                              kt7::SupportedLanguages language = kt7::SupportedLanguages::English)
        : SpeakingManagers(std::make_shared<const platform::ContentSource>(contentFolder), language) {}
    SpeakingManagers(std::shared_ptr<const platform::ContentSource> files, kt7::SupportedLanguages language);
    ~SpeakingManagers();

    // The localisation manager was registered with this same settings object, so the change needs
    // no new managers.
    void Speak(kt7::SupportedLanguages language) { settings->ChangeCurrentLanguage(language); }
    std::string Read(std::string_view key) { return localisation->GetLocalizedString(key); }
    // Returns the manager of options, which is created at the first call.
    kt7::GlobalSettingsManager& Options();

    // This comes first and is thus destroyed last, after the managers below.
    platform::World world;
    CoreManagers core;
    // This has no default, as it depends on the content and language given to the constructor.
    std::shared_ptr<kt7::LocalisationManagerSettings> settings;
    std::shared_ptr<kt7::LocalisationManager> localisation = std::make_shared<kt7::LocalisationManager>();
    std::shared_ptr<kt7::LidManager> texts = std::make_shared<kt7::LidManager>();
    std::shared_ptr<GraphicsOfOptions> graphics = std::make_shared<GraphicsOfOptions>();
    std::shared_ptr<NotchedScreen> screen = std::make_shared<NotchedScreen>();
    // This is built from core.injection and has to stay below core.
    kt7::UIContextImpl ui{core.injection};

private:
    // This is empty until the first call of Options.
    std::shared_ptr<kt7::GlobalSettingsManager> options_;
};

} // namespace tests
