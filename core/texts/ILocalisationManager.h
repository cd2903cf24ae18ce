#pragma once

#include "core/callbacks/Action.h"
#include "core/enums/SupportedLanguages.h"
#include "core/persistence/IPersistingManager.h"
#include "core/texts/IString.h"
#include "platform/scene/Ref.h"

#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace platform {
class Text;
}

namespace kt7 {

class IOverwritableText;
struct LocalisationFormattingParameter;

// Finds the phrase of a text id in the current language, else in the default one, else the empty text.
// The first parameter also chooses the plural form. Its saved state is the player's language.
class ILocalisationManager : public IPersistingManager {
public:
    using Parameters = std::vector<LocalisationFormattingParameter>;

    virtual SupportedLanguages CurrentLanguage() const = 0;
    virtual SupportedLanguages DefaultLanguage() const = 0;

    // Line breaks are still written as \n; IString turns them into real ones.
    virtual std::string GetLocalizedString(std::string_view key) = 0;
    virtual std::string GetLocalizedString(std::string_view key,
                                           const Parameters& parametersFirstConsideringAmount) = 0;

    // Texts that read anew in the language of the moment.
    virtual std::shared_ptr<const IString> GetLocalizedIString(std::string_view key) = 0;
    virtual std::shared_ptr<const IString> GetLocalizedIString(std::string_view key,
                                                               Parameters parametersFirstConsideringAmount) = 0;

    // Reads the phrases again.
    virtual void OnSettingsChanged() = 0;

    // Listeners hear of a new language later on the main thread, after the registered texts show it.
    virtual void RegisterLanguageChangedListener(const Action<SupportedLanguages>& listener) = 0;
    virtual void UnregisterLanguageChangedListener(const Action<SupportedLanguages>& listener) = 0;

    // Lets a text on the screen follow the language until it is destroyed. A literal text ends that.
    virtual void RegisterLanguageAwareUIText(platform::Ref<platform::Text> uiText,
                                             std::shared_ptr<const IString> iString, bool applyNow) = 0;
    virtual void RegisterLanguageAwareUIText(platform::Ref<IOverwritableText> uiText,
                                             std::shared_ptr<const IString> iString, bool applyNow) = 0;
    virtual void UnregisterLanguageAwareUIText(platform::Ref<platform::Text> uiText) = 0;
    virtual void UnregisterLanguageAwareUIText(platform::Ref<IOverwritableText> uiText) = 0;
};

} // namespace kt7
