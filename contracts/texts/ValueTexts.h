#pragma once

#include "contracts/texts/ErrorTexts.h"
#include "core/texts/LocalisationFormattingParameter.h"
#include "platform/base/NamedEnum.h"

#include <string>
#include <string_view>
#include <vector>

// Values within phrases, and as texts of their own.
namespace kt7 {

// A phrase with its parameters; the first one also chooses the plural form.
std::shared_ptr<const IString> TextWith(std::string_view textId, std::vector<LocalisationValue> parameters,
                                        const IUIContext& uiContext);

std::string PercentageText(double share); // "25%", of 1 for all

PLATFORM_ENUM(TimeUnitLengths, uint8_t, Long, Short)
std::string DaysText(int days, TimeUnitLengths length, const IUIContext& uiContext);
std::string HoursText(int hours, TimeUnitLengths length, const IUIContext& uiContext);
std::string MinutesText(int minutes, TimeUnitLengths length, const IUIContext& uiContext);
// The whole hours; for less the whole minutes; for less the seconds.
std::string DurationAtMostHoursText(double seconds, TimeUnitLengths length, const IUIContext& uiContext);

} // namespace kt7
