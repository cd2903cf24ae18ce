#pragma once

#include "core/managers/ManagerBase.h"
#include "core/texts/ILocalisationManager.h"

namespace tests {

// A localisation manager without phrases, which only knows the current language.
class StandInLocalisation : public kt7::ManagerBase<kt7::ILocalisationManager> {
public:
    using IString = std::shared_ptr<const kt7::IString>;

    explicit StandInLocalisation(kt7::SupportedLanguages language = kt7::SupportedLanguages::English)
        : language(language) {}

    kt7::SupportedLanguages language;

    kt7::SupportedLanguages CurrentLanguage() const override { return language; }
    kt7::SupportedLanguages DefaultLanguage() const override { return kt7::SupportedLanguages::English; }
    std::string GetLocalizedString(std::string_view) override { return {}; }
    std::string GetLocalizedString(std::string_view key, const Parameters&) override { return GetLocalizedString(key); }
    IString GetLocalizedIString(std::string_view) override { return {}; }
    IString GetLocalizedIString(std::string_view, Parameters) override { return {}; }
    void OnSettingsChanged() override {}
    void RegisterLanguageChangedListener(const kt7::Action<kt7::SupportedLanguages>&) override {}
    void UnregisterLanguageChangedListener(const kt7::Action<kt7::SupportedLanguages>&) override {}
    void RegisterLanguageAwareUIText(platform::Ref<platform::Text>, IString, bool) override {}
    void RegisterLanguageAwareUIText(platform::Ref<kt7::IOverwritableText>, IString, bool) override {}
    void UnregisterLanguageAwareUIText(platform::Ref<platform::Text>) override {}
    void UnregisterLanguageAwareUIText(platform::Ref<kt7::IOverwritableText>) override {}
    kt7::Bytes Persist() override { return {}; }
    kt7::Result<> Unpersist(const kt7::Bytes&) override { return kt7::Result<>::SUCCESS; }
};

} // namespace tests
