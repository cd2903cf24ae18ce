#include "core/dates/DateTimeReplacement.h"

#include "core/caches/CachedValue.h"
#include "core/dates/CultureInfo.h"
#include "core/dates/DeviceClock.h"
#include "core/texts/ILocalisationManager.h"
#include "core/ui/IUIContext.h"

namespace kt7 {
namespace {

double deltaTime = 0;
DateTime lastTime;

DateTimeReplacement ReadUtc() {
    const DateTime now = DateTimeReplacement::GetUTCNowRealSystem();
    deltaTime = lastTime.IsNever() ? 0 : (now - lastTime).TotalSeconds();
    lastTime = now;
    return DateTimeReplacement(now);
}

const CultureInfo& CultureOf(const ILocalisationManager* localisationManager) {
    return SupportedLanguagesExtensions::GetCultureInfo(localisationManager ? localisationManager->CurrentLanguage()
                                                                            : SupportedLanguages::English);
}

} // namespace

DateTimeReplacement DateTimeReplacement::UTCNowCachedCanBeCheated() {
    static CachedValue<DateTimeReplacement> now(Fn(ReadUtc), CacheInvalidationOptions::OnUpdate);
    return now.Value();
}

DateTimeReplacement DateTimeReplacement::LocalNowCachedCanBeCheated() {
    static CachedValue<DateTimeReplacement> now(Fn([] { return DateTimeReplacement(GetLocalNowRealSystem()); }),
                                                CacheInvalidationOptions::OnUpdate);
    return now.Value();
}

double DateTimeReplacement::DeltaTime() { return deltaTime; }

DateTime DateTimeReplacement::GetUTCNowRealSystem() {
    return kt7::DateTime(DeviceClock::Now().UtcTicks(), DateTimeKinds::Utc);
}
DateTime DateTimeReplacement::GetLocalNowRealSystem() { return GetUTCNowRealSystem().AsLocal(); }

double DateTimeReplacement::SecondsSinceStartup() { return DeviceClock::Now().FrameTime(); }

std::string DateTimeReplacement::ToShortDateTimeString(const ILocalisationManager* localisationManager) const {
    const CultureInfo& culture = CultureOf(localisationManager);
    const kt7::DateTime local = dateTime_.AsLocal();
    return local.Format(culture.ShortDatePattern, culture) + ", " + local.Format(culture.ShortTimePattern, culture);
}
std::string DateTimeReplacement::ToShortDateTimeString(const IUIContext& uiContext) const {
    return ToShortDateTimeString(uiContext.LocalisationManager());
}

std::string DateTimeReplacement::ToShortDateString(const ILocalisationManager* localisationManager) const {
    const CultureInfo& culture = CultureOf(localisationManager);
    return dateTime_.AsLocal().Format(culture.ShortDatePattern, culture);
}
std::string DateTimeReplacement::ToShortDateString(const IUIContext& uiContext) const {
    return ToShortDateString(uiContext.LocalisationManager());
}

double TimeReplacement::time() { return DeviceClock::Now().FrameTime(); }
float TimeReplacement::deltaTime() { return DeviceClock::Now().FrameDelta(); }

} // namespace kt7
