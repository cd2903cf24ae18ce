/*
 * Matches the language code that a device reports with one of the game's languages, and gives each
 * language its name and default display units. The table `languages` links each language to its
 * code and name. Find searches it by code, and both FromSystemLanguage and IsSupported rest on
 * that search. The functions for units don't use the table: they make one choice for English and
 * another for the rest.
 */
#include "game/texts/SupportedLanguagesExtensions.h"

#include "contracts/texts/ErrorTexts.h"
#include "contracts/texts/ILidManager.h"

#include <optional>

namespace kt7::SupportedLanguagesExtensions {

namespace {

using enum SupportedLanguages;

struct LanguageTexts {
    std::string_view Code;
    NamedText Name;
};

// Holds pointers to members of ILidManager instead of texts, so that the table can be built at
// compile time; GetDisplayText turns such a pointer into a text.
constexpr platform::EnumTable<SupportedLanguages, LanguageTexts> languages({
    {English, {"en", &ILidManager::LanguageEnglish}},
    {German, {"de", &ILidManager::LanguageGerman}},
    {Spanish, {"es", &ILidManager::LanguageSpanish}},
    {French, {"fr", &ILidManager::LanguageFrench}},
    {Italian, {"it", &ILidManager::LanguageItalian}},
    {Japanese, {"ja", &ILidManager::LanguageJapanese}},
    {Korean, {"ko", &ILidManager::LanguageKorean}},
    {Portuguese, {"pt", &ILidManager::LanguagePortuguese}},
    {Russian, {"ru", &ILidManager::LanguageRussian}},
    {Turkish, {"tr", &ILidManager::LanguageTurkish}},
    {Indonesian, {"id", &ILidManager::LanguageIndonesian}},
});

// Returns "de" for "de-DE".
std::string_view CodeOf(std::string_view systemLanguage) {
    // Without a separator, find_first_of returns npos and substr keeps the whole string: "de"
    // stays "de", while "pt_BR" becomes "pt". The result points into the argument and must not
    // outlive it.
    return systemLanguage.substr(0, systemLanguage.find_first_of("-_"));
}

// Compares case-sensitively with the lower-case codes of the table: "fr-CA" finds French, "FR"
// finds nothing.
std::optional<SupportedLanguages> Find(std::string_view systemLanguage) {
    for (const SupportedLanguages language : platform::EnumValues<SupportedLanguages>())
        if (languages[language].Code == CodeOf(systemLanguage)) return language;
    return {};
}

} // namespace

std::span<const SupportedLanguages> AllSorted() {
    static constexpr SupportedLanguages sorted[] = {English,  German, Spanish,    French,  Indonesian, Italian,
                                                    Japanese, Korean, Portuguese, Russian, Turkish};
    // Stops the build if a language is added to the enum but not here. It compares only the
    // counts, so a language listed twice in place of another would pass.
    static_assert(std::size(sorted) == platform::ValueCount<SupportedLanguages>);
    return sorted;
}

SupportedLanguages FromSystemLanguage(std::string_view systemLanguage, SupportedLanguages fallback) {
    return Find(systemLanguage).value_or(fallback);
}
bool IsSupported(std::string_view systemLanguage) { return Find(systemLanguage).has_value(); }
bool IsChinese(std::string_view systemLanguage) { return CodeOf(systemLanguage) == "zh"; }

std::shared_ptr<const IString> GetDisplayText(SupportedLanguages language, const IUIContext& uiContext) {
    return TextOf(languages.Or(language, languages[English]).Name, uiContext);
}

SizeDisplayUnitSystems GetDefaultSizeDisplayUnit(SupportedLanguages language) {
    return language == English ? SizeDisplayUnitSystems::Inches : SizeDisplayUnitSystems::Centimetres;
}
VolumeDisplayUnitSystems GetDefaultVolumeDisplayUnit(SupportedLanguages language) {
    return language == English ? VolumeDisplayUnitSystems::USGallons : VolumeDisplayUnitSystems::Litres;
}
TemperatureDisplayUnitSystems GetDefaultTemperatureDisplayUnit(SupportedLanguages language) {
    return language == English ? TemperatureDisplayUnitSystems::Fahrenheit : TemperatureDisplayUnitSystems::Celsius;
}
SalinityDisplayUnitSystems GetDefaultSalinityDisplayUnit(SupportedLanguages language) {
    return language == English ? SalinityDisplayUnitSystems::GramPerKilogram : SalinityDisplayUnitSystems::Permille;
}
EffectiveLightingDisplayUnitSystems GetDefaultEffectiveLightingDisplayUnit(SupportedLanguages language) {
    return language == English ? EffectiveLightingDisplayUnitSystems::LumenPerUSGallon
                               : EffectiveLightingDisplayUnitSystems::LumenPerLitre;
}

} // namespace kt7::SupportedLanguagesExtensions
