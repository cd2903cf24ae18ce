#include "contracts/services/RemoteConfiguration.h"

#include "core/dates/Instants.h"

namespace kt7 {

using Base = IRemoteConfigurationManagerJsonConfigBase;

DateTimeReplacement Base::StartDate() const {
    return DateTimeReplacement(Instants::FromIso8601(StartUtc).value_or(DateTime(DateTime::MaxTicks)));
}
DateTimeReplacement Base::EndDate() const {
    return DateTimeReplacement(Instants::FromIso8601(EndUtc).value_or(DateTime()));
}

} // namespace kt7
