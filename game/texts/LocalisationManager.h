#pragma once

#include "core/managers/ManagerBase.h"
#include "core/texts/ILocalisationManager.h"
#include "core/texts/LocalizedString.h"

#include <optional>
#include <span>
#include <unordered_map>
#include <unordered_set>

namespace kt7 {

class ILocalisationManagerSettings;
class LanguageDefinitions;

// The event for a change of language. Its argument is the new language.
inline constexpr char EVENT_LANGUAGE[] = "E_LANGUAGE_CHANGE";

class LocalisationManager final : public ManagerBase<ILocalisationManager> {
public:
    LocalisationManager();
    ~LocalisationManager() override;

    SupportedLanguages CurrentLanguage() const override;
    SupportedLanguages DefaultLanguage() const override;

    std::string GetLocalizedString(std::string_view key) override;
    std::string GetLocalizedString(std::string_view key, const Parameters& parametersFirstConsideringAmount) override;
    std::shared_ptr<const IString> GetLocalizedIString(std::string_view key) override;
    std::shared_ptr<const IString> GetLocalizedIString(std::string_view key,
                                                       Parameters parametersFirstConsideringAmount) override;

    void OnSettingsChanged() override;
    void RegisterLanguageChangedListener(const Action<SupportedLanguages>& listener) override;
    void UnregisterLanguageChangedListener(const Action<SupportedLanguages>& listener) override;

    void RegisterLanguageAwareUIText(platform::Ref<platform::Text> uiText, std::shared_ptr<const IString> iString,
                                     bool applyNow) override;
    void RegisterLanguageAwareUIText(platform::Ref<IOverwritableText> uiText, std::shared_ptr<const IString> iString,
                                     bool applyNow) override;
    void UnregisterLanguageAwareUIText(platform::Ref<platform::Text> uiText) override;
    void UnregisterLanguageAwareUIText(platform::Ref<IOverwritableText> uiText) override;

    // The state is one byte: the language.
    Bytes Persist() override;
    Result<> Unpersist(const Bytes& persistedValue) override;

protected:
    void InjectionManagerSetCalledOnceOnly() override;

private:
    // Texts on the screen, of class T, that are rewritten when the language changes.
    template <class T>
    class ShownTexts {
    public:
        void Register(platform::Ref<T> uiText, std::shared_ptr<const IString> iString, bool applyNow);
        void Unregister(const platform::Ref<T>& uiText) { texts_.erase(uiText); }
        void Rewrite();

    private:
        std::unordered_map<platform::Ref<T>, std::shared_ptr<const IString>> texts_;
        size_t sweepAt_ = 64; // at this size, destroyed texts are removed from the map
    };

    void LoadIfNeeded();
    std::string Resolve(std::string_view key, std::span<const LocalisationFormattingParameter> parameters);
    void WarnOnce(const std::string& text);

    ILocalisationManagerSettings* settings_ = nullptr;
    // Both point to the same object if the current language is the default one.
    std::shared_ptr<const LanguageDefinitions> defaultDefinitions_, currentDefinitions_;
    bool loaded_ = false;
    std::optional<SupportedLanguages> lastLanguage_; // of the last load
    ShownTexts<platform::Text> engineTexts_;
    ShownTexts<IOverwritableText> widgetTexts_;
    std::unordered_set<std::string> warnings_; // already logged
};

} // namespace kt7
