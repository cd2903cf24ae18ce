/*
 * Downloads a player's published aquariums one at a time and remembers those that arrived.
 * GetPublishedAquarium answers with a known value for a wrong index, a tank that is already there
 * or a missing connection, and otherwise with a delayed value that is filled by the download. A
 * failed download is reported but not remembered.
 */
#include "game/friends/PublishedAquariums.h"

#include "core/async/DelayedValueWithCode.h"
#include "core/dates/DeviceClock.h"
#include "game/core/GameBase.h"
#include "game/core/GameContextImpl.h"

namespace kt7 {

PublishedAquariumsInformation::PublishedAquariumsInformation(GameBase& game, std::vector<std::string> blobNames)
    : game_(game) {
    for (std::string& name : blobNames) tanks_.push_back({std::move(name)});
}
PublishedAquariumsInformation::~PublishedAquariumsInformation() = default;

// Returns whether the list is more than a day old, or was marked as outdated.
bool PublishedAquariumsInformation::IsOutdated() const {
    // Both times are in ticks, so the limit is converted from seconds to ticks below. An age of
    // exactly 86400 seconds doesn't count as outdated yet.
    const int64_t passed =
        DateTimeReplacement::UTCNowCachedCanBeCheated().DateTime().Ticks() - created_.DateTime().Ticks();
    return static_cast<double>(passed) > OutdatedAfterSeconds * DeviceClock::TicksPerSecond;
}

std::shared_ptr<IDelayedValue<IPublishedAquariums::Answer>>
PublishedAquariumsInformation::GetPublishedAquarium(int index) {
    const DelayedValueContext context(*game_.GameContext().ThreadingManager());
    const auto known = [&](Answer answer) {
        return std::make_shared<KnownDelayedValue<Answer>>(context, std::move(answer));
    };
    // Checked before the conversion to size_t, which would turn -1 into a huge index.
    if (index < 0 || index >= AquariumCount()) return known(Answer::OfFirst(GetAquariumResults::ErrorNoAquariumFound));
    const Tank& tank = tanks_[static_cast<size_t>(index)];
    if (tank.Information) return known(Answer::Of(GetAquariumResults::Success, tank.Information));
    const auto fetched = game_.GameContext().CloudStoreManager()->GetAquarium(tank.BlobName);
    if (!fetched) return known(Answer::OfFirst(GetAquariumResults::ErrotNotConnected));

    const auto value = std::make_shared<DelayedValueWithCode<Answer>>(context, ExecutionModes::MainThreadNow);
    // The callbacks hold self, because Friend may replace its list during a download, and this
    // object must still exist when the result is stored.
    value->SetCode(Fn([fetched, index, self = shared_from_this()](const DelayedReport<Answer>& report) {
                       fetched->Get(Fn([index, self, report](const Result<GetAquariumResult>& result) {
                                        const GetAquariumResult& found = result.Value(); // also set after a failure
                                        // After a failure the tank's information stays null, so
                                        // the next request downloads it again.
                                        if (found.Result == GetAquariumResults::Success)
                                            self->tanks_[static_cast<size_t>(index)].Information = found.Aquarium;
                                        report(Answer::Of(found.Result, found.Aquarium));
                                    }),
                                    ExecutionModes::MainThreadNow);
                   }),
                   true);
    return value;
}

} // namespace kt7
