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

// The prefixes of the files with phrases. A key may be in only one of a language's files.
inline const std::vector<std::string> PhraseFilePrefixes = {"ui", "gfx", "test"};

// Where the phrases are, the current language and the default one.
class ILocalisationManagerSettings : public IManagerSettings {
public:
    virtual SupportedLanguages DefaultLanguage() const = 0;
    virtual SupportedLanguages CurrentLanguage() = 0;
    virtual const std::string& Folder() const = 0;
    virtual const std::vector<std::string>& FileNamePrefixes() const = 0;
    virtual const platform::ContentSource& Files() const = 0;
    // Changes the language, and so all texts that the player sees.
    virtual void ChangeCurrentLanguage(SupportedLanguages currentLanguage) = 0;
    // Restores the initial language. The next call of ChangeCurrentLanguage reads the phrases again.
    virtual void Reset() = 0;
};

class LocalisationManagerSettings final : public ManagerSettingsBase<ILocalisationManagerSettings> {
public:
    static constexpr char DEFAULT_FOLDER[] = "strings";

    // Without `currentLanguage`, the game begins in the device's language if it is supported, otherwise in English.
    explicit LocalisationManagerSettings(std::vector<std::string> fileNamePrefixes,
                                         std::optional<SupportedLanguages> currentLanguage = std::nullopt)
        : LocalisationManagerSettings(std::move(fileNamePrefixes), DEFAULT_FOLDER, SupportedLanguages::English,
                                      currentLanguage) {}
    // Without `files`, the phrases are read from the game's own `content/`.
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
    std::optional<SupportedLanguages> currentLanguage_; // none until it is first needed
    bool wasReset_ = false;
};

} // namespace kt7
