#pragma once

#include "core/enums/SupportedLanguages.h"
#include "core/managers/ManagerBase.h"

#include <memory>
#include <optional>
#include <string>
#include <vector>

namespace platform {
class ContentSource;
}

namespace kt7 {

// The files of phrases that the game reads. Of a key in several the first one holds.
inline const std::vector<std::string> PhraseFilePrefixes = {"ui", "gfx", "test"};

// Where the phrases are, and which languages the player and the game speak.
class ILocalisationManagerSettings : public IManagerSettings {
public:
    virtual SupportedLanguages DefaultLanguage() const = 0;
    virtual SupportedLanguages CurrentLanguage() = 0;
    virtual const std::string& Folder() const = 0;
    virtual const std::vector<std::string>& FileNamePrefixes() const = 0;
    virtual const platform::ContentSource& Files() const = 0;
    // Everything the player sees changes with it. Ignores values that are no language.
    virtual void ChangeCurrentLanguage(SupportedLanguages currentLanguage) = 0;
    // Back to the values of the start. The next change reads the phrases again, even if the language stays.
    virtual void Reset() = 0;
};

class LocalisationManagerSettings final : public ManagerSettingsBase<ILocalisationManagerSettings> {
public:
    static constexpr char DEFAULT_FOLDER[] = "strings";

    // Without a language it is that of the device.
    explicit LocalisationManagerSettings(std::vector<std::string> fileNamePrefixes,
                                         std::optional<SupportedLanguages> currentLanguage = std::nullopt)
        : LocalisationManagerSettings(std::move(fileNamePrefixes), DEFAULT_FOLDER, SupportedLanguages::English,
                                      currentLanguage) {}
    // The files are those of the world, unless others are given.
    LocalisationManagerSettings(std::vector<std::string> fileNamePrefixes, std::string folder,
                                SupportedLanguages defaultLanguage, std::optional<SupportedLanguages> currentLanguage,
                                std::shared_ptr<const platform::ContentSource> files = nullptr);

    SupportedLanguages DefaultLanguage() const override { return defaultLanguage_; }
    SupportedLanguages CurrentLanguage() override;
    const std::string& Folder() const override { return folder_; }
    const std::vector<std::string>& FileNamePrefixes() const override { return fileNamePrefixes_; }
    const platform::ContentSource& Files() const override;
    void ChangeCurrentLanguage(SupportedLanguages currentLanguage) override;
    void Reset() override;

private:
    const std::vector<std::string> fileNamePrefixes_;
    const std::string folder_;
    const SupportedLanguages defaultLanguage_;
    const std::optional<SupportedLanguages> currentLanguageDefault_;
    const std::shared_ptr<const platform::ContentSource> files_;
    std::optional<SupportedLanguages> currentLanguage_; // none until it is asked for
    bool wasReset_ = false;
};

} // namespace kt7
