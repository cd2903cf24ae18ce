#pragma once

#include "core/enums/SupportedLanguages.h"
#include "core/managers/IInjectable.h"
#include "core/texts/IString.h"

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace kt7 {

struct LocalisationFormattingParameter;

// Finds the phrase of a text id in the current language, else in the default one, else the empty text.
// The first parameter also chooses the plural form.
class ILocalisationManager : public IManager {
public:
    using Parameters = std::vector<LocalisationFormattingParameter>;

    virtual SupportedLanguages CurrentLanguage() const = 0;
    virtual SupportedLanguages DefaultLanguage() const = 0;

    virtual std::string GetLocalizedString(std::string_view key) = 0;
    virtual std::string GetLocalizedString(std::string_view key,
                                           const Parameters& parametersFirstConsideringAmount) = 0;

    // Texts that read anew in the language of the moment.
    virtual std::shared_ptr<const IString> GetLocalizedIString(std::string_view key) = 0;
    virtual std::shared_ptr<const IString> GetLocalizedIString(std::string_view key,
                                                               Parameters parametersFirstConsideringAmount) = 0;
};

} // namespace kt7
