#pragma once

#include "contracts/texts/DisplayUnits.h"
#include "core/enums/SupportedLanguages.h"

#include <memory>
#include <span>
#include <string_view>

namespace kt7::SupportedLanguagesExtensions {

inline constexpr auto Default = SupportedLanguages::English;
// Returns all languages in the order of the settings window.
std::span<const SupportedLanguages> AllSorted();

// Finds the language for a device's code, such as "de-DE". Returns `fallback` if the game doesn't support it.
SupportedLanguages FromSystemLanguage(std::string_view systemLanguage, SupportedLanguages fallback);
bool IsSupported(std::string_view systemLanguage);
bool IsChinese(std::string_view systemLanguage); // unused so far

// Returns the name of the language in that language, such as "Deutsch".
std::shared_ptr<const IString> GetDisplayText(SupportedLanguages language, const IUIContext& uiContext);

SizeDisplayUnitSystems GetDefaultSizeDisplayUnit(SupportedLanguages language);
VolumeDisplayUnitSystems GetDefaultVolumeDisplayUnit(SupportedLanguages language);
// Unused so far: nothing shows temperature, salinity or light.
TemperatureDisplayUnitSystems GetDefaultTemperatureDisplayUnit(SupportedLanguages language);
SalinityDisplayUnitSystems GetDefaultSalinityDisplayUnit(SupportedLanguages language);
EffectiveLightingDisplayUnitSystems GetDefaultEffectiveLightingDisplayUnit(SupportedLanguages language);

} // namespace kt7::SupportedLanguagesExtensions
