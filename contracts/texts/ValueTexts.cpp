#include "contracts/texts/ValueTexts.h"

#include "core/helpers/RoundingHelper.h"
#include "core/texts/ILocalisationManager.h"
#include "core/texts/IString.h"
#include "core/ui/IUIContext.h"

#include <utility>

namespace kt7 {

namespace {

// As the value reads by itself: whole numbers without separators.
class PlainFormatter final : public ILocalisationParameterFormatter {
public:
    std::string Get(const LocalisationValue& value) const override {
        if (const auto* number = std::get_if<int64_t>(&value)) return std::to_string(*number);
        if (const auto* text = std::get_if<std::string>(&value)) return *text;
        if (const auto* text = std::get_if<std::shared_ptr<const IString>>(&value))
            return *text ? (*text)->Value() : "";
        if (const auto* number = std::get_if<BigInt>(&value)) return number->ToString();
        return {};
    }
};

std::string NumberWithUnit(int number, std::string_view longUnitId, std::string_view shortUnitId,
                           TimeUnitLengths length, const IUIContext& uiContext) {
    return std::to_string(number) + "\u00a0" +
           TextOf(length == TimeUnitLengths::Long ? longUnitId : shortUnitId, uiContext)->Value();
}

} // namespace

std::shared_ptr<const IString> TextWith(std::string_view textId, std::vector<LocalisationValue> parameters,
                                        const IUIContext& uiContext) {
    static const auto plain = std::make_shared<const PlainFormatter>();
    ILocalisationManager* localisation = uiContext.LocalisationManager();
    if (!localisation) return TextOf(textId, uiContext);
    ILocalisationManager::Parameters formatted;
    for (LocalisationValue& value : parameters) formatted.push_back({std::move(value), plain});
    return localisation->GetLocalizedIString(textId, std::move(formatted));
}

std::string PercentageText(double share) {
    return std::to_string(RoundingHelper::RoundToInt(share * 100, RoundingOptions::RoundArithmetic)) + "%";
}

std::string DaysText(int days, TimeUnitLengths length, const IUIContext& uiContext) {
    return NumberWithUnit(days, "general.unit.days.long", "general.unit.days.short", length, uiContext);
}
std::string HoursText(int hours, TimeUnitLengths length, const IUIContext& uiContext) {
    return NumberWithUnit(hours, "general.unit.hours.long", "general.unit.hours.short", length, uiContext);
}
std::string MinutesText(int minutes, TimeUnitLengths length, const IUIContext& uiContext) {
    return NumberWithUnit(minutes, "general.unit.minutes.long", "general.unit.minutes.short", length, uiContext);
}
std::string DurationAtMostHoursText(double seconds, TimeUnitLengths length, const IUIContext& uiContext) {
    const int whole = RoundingHelper::RoundToInt(seconds, RoundingOptions::RoundUp);
    if (whole >= 3600) return HoursText(whole / 3600, length, uiContext);
    if (whole >= 60) return MinutesText(whole / 60, length, uiContext);
    return NumberWithUnit(whole, "general.unit.seconds.long", "general.unit.seconds.short", length, uiContext);
}

} // namespace kt7
