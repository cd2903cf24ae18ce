#pragma once

#include "contracts/texts/DisplayUnits.h"
#include "core/enums/SupportedLanguages.h"

#include <memory>
#include <span>
#include <string_view>

// What hangs on the language alone.
namespace kt7::SupportedLanguagesExtensions {

inline constexpr auto Default = SupportedLanguages::English;
// In the order of the settings.
std::span<const SupportedLanguages> AllSorted();

// For the code of a device's language, such as "de-DE".
SupportedLanguages FromSystemLanguage(std::string_view systemLanguage, SupportedLanguages fallback);
bool IsSupported(std::string_view systemLanguage);

// Its name in the language of the moment.
std::shared_ptr<const IString> GetDisplayText(SupportedLanguages language, const IUIContext& uiContext);

SizeDisplayUnitSystems GetDefaultSizeDisplayUnit(SupportedLanguages language);
VolumeDisplayUnitSystems GetDefaultVolumeDisplayUnit(SupportedLanguages language);

} // namespace kt7::SupportedLanguagesExtensions
