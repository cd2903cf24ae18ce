#include "game/texts/LocalisationManager.h"

#include "contracts/texts/IOverwritableText.h"
#include "core/events/IEventManager.h"
#include "core/managers/IInjectionManager.h"
#include "core/targets/BuildTarget.h"
#include "game/texts/LanguageDefinitions.h"
#include "game/texts/LocalisationManagerSettings.h"
#include "platform/base/Log.h"
#include "platform/ui/Text.h"

#include <fmt/core.h>

#include <algorithm>

namespace kt7 {

namespace {

void Write(platform::Text& uiText, const std::string& text) { uiText.SetString(text); }
void Write(IOverwritableText& uiText, const std::string& text) { uiText.OverwriteText(text); }

std::string ValueOf(const std::shared_ptr<const IString>& text) { return text ? text->Value() : std::string(); }

} // namespace

template <class T>
void LocalisationManager::ShownTexts<T>::Register(platform::Ref<T> uiText, std::shared_ptr<const IString> iString,
                                                  bool applyNow) {
    if (!uiText) return;
    if (dynamic_cast<const LocalizedString*>(iString.get())) {
        if (texts_.size() >= sweepAt_) {
            std::erase_if(texts_, [](const auto& entry) { return !entry.first; });
            sweepAt_ = std::max<size_t>(64, texts_.size() * 2);
        }
        texts_[uiText] = iString;
    } else {
        texts_.erase(uiText);
    }
    if (applyNow) Write(*uiText, ValueOf(iString));
}

template <class T>
void LocalisationManager::ShownTexts<T>::Rewrite() {
    std::erase_if(texts_, [](const auto& entry) { return !entry.first; });
    // Iterates over a copy, as writing a text may register, change or destroy others.
    std::vector<platform::Ref<T>> all;
    for (const auto& [uiText, iString] : texts_) all.push_back(uiText);
    for (const platform::Ref<T>& uiText : all) {
        if (const auto shown = texts_.find(uiText); uiText && shown != texts_.end()) {
            const std::shared_ptr<const IString> iString = shown->second;
            Write(*uiText, ValueOf(iString));
        }
    }
}

LocalisationManager::LocalisationManager() = default;
LocalisationManager::~LocalisationManager() = default;

void LocalisationManager::InjectionManagerSetCalledOnceOnly() {
    settings_ = InjectionManager()->Get<ILocalisationManagerSettings>();
    LoadIfNeeded();
}

SupportedLanguages LocalisationManager::CurrentLanguage() const { return settings_->CurrentLanguage(); }
SupportedLanguages LocalisationManager::DefaultLanguage() const { return settings_->DefaultLanguage(); }

void LocalisationManager::WarnOnce(const std::string& text) {
    if (warnings_.insert(text).second) platform::Log(platform::LogLevel::Warning, text);
}

void LocalisationManager::LoadIfNeeded() {
    if (loaded_) return;
    loaded_ = true;
    const SupportedLanguages current = CurrentLanguage();
    const auto load = [this](SupportedLanguages language) {
        return std::make_shared<LanguageDefinitions>(platform::EnumName(language), settings_->Folder(),
                                                     settings_->FileNamePrefixes(), settings_->Files(),
                                                     [this](const std::string& text) { WarnOnce(text); });
    };
    defaultDefinitions_ = load(DefaultLanguage());
    currentDefinitions_ = defaultDefinitions_;
    if (current != DefaultLanguage()) {
        const std::shared_ptr<LanguageDefinitions> definitions = load(current);
        definitions->CopyMissingKeys(defaultDefinitions_);
        currentDefinitions_ = definitions;
    }

    const bool changed = lastLanguage_ && *lastLanguage_ != current;
    lastLanguage_ = current;
    if (!changed) return;
    engineTexts_.Rewrite();
    widgetTexts_.Rewrite();
    if (auto* events = InjectionManager()->Get<IEventManager>())
        events->Invoke(EVENT_LANGUAGE, current, ExecutionModes::MainThreadLater);
}

void LocalisationManager::OnSettingsChanged() {
    loaded_ = false;
    LoadIfNeeded();
}

std::string LocalisationManager::Resolve(std::string_view key,
                                         std::span<const LocalisationFormattingParameter> parameters) {
    LoadIfNeeded();
    // Keeps the phrases of both languages alive: formatting a parameter can run any code, even a change of language.
    const std::shared_ptr<const LanguageDefinitions> current = currentDefinitions_, fallback = defaultDefinitions_;
    if (std::optional<std::string> phrase = current->GetLocalizedString(key, parameters)) return std::move(*phrase);
    if (current != fallback)
        if (std::optional<std::string> phrase = fallback->GetLocalizedString(key, parameters))
            return std::move(*phrase);
    WarnOnce(fmt::format("there is no phrase for \"{}\" with {} values", key, parameters.size()));
    return BuildTargetsExtensions::IsEditor(BuildTarget::Get(true)) ? std::string(key) : std::string();
}

std::string LocalisationManager::GetLocalizedString(std::string_view key) { return Resolve(key, {}); }
std::string LocalisationManager::GetLocalizedString(std::string_view key,
                                                    const Parameters& parametersFirstConsideringAmount) {
    return Resolve(key, parametersFirstConsideringAmount);
}

std::shared_ptr<const IString> LocalisationManager::GetLocalizedIString(std::string_view key) {
    return std::make_shared<const LocalizedString>(std::string(key), LocalizedStringContext(this));
}
std::shared_ptr<const IString> LocalisationManager::GetLocalizedIString(std::string_view key,
                                                                        Parameters parametersFirstConsideringAmount) {
    return std::make_shared<const LocalizedString>(std::string(key), LocalizedStringContext(this),
                                                   std::move(parametersFirstConsideringAmount));
}

void LocalisationManager::RegisterLanguageChangedListener(const Action<SupportedLanguages>& listener) {
    InjectionManager()->Get<IEventManager>()->AddListener(EVENT_LANGUAGE, listener);
}
void LocalisationManager::UnregisterLanguageChangedListener(const Action<SupportedLanguages>& listener) {
    InjectionManager()->Get<IEventManager>()->RemoveListener(EVENT_LANGUAGE, listener);
}

void LocalisationManager::RegisterLanguageAwareUIText(platform::Ref<platform::Text> uiText,
                                                      std::shared_ptr<const IString> iString, bool applyNow) {
    engineTexts_.Register(uiText, std::move(iString), applyNow);
}
void LocalisationManager::RegisterLanguageAwareUIText(platform::Ref<IOverwritableText> uiText,
                                                      std::shared_ptr<const IString> iString, bool applyNow) {
    widgetTexts_.Register(uiText, std::move(iString), applyNow);
}
void LocalisationManager::UnregisterLanguageAwareUIText(platform::Ref<platform::Text> uiText) {
    engineTexts_.Unregister(uiText);
}
void LocalisationManager::UnregisterLanguageAwareUIText(platform::Ref<IOverwritableText> uiText) {
    widgetTexts_.Unregister(uiText);
}

Bytes LocalisationManager::Persist() { return {static_cast<uint8_t>(SavedNumber(CurrentLanguage()))}; }

Result<> LocalisationManager::Unpersist(const Bytes& persistedValue) {
    if (!persistedValue.empty())
        settings_->ChangeCurrentLanguage(static_cast<SupportedLanguages>(persistedValue.front()));
    return Result<>::SUCCESS;
}

} // namespace kt7
