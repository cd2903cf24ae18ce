/*
 * Declares the list of one player's aquariums, with a blob name for each and the content once it
 * was downloaded. Friend asks IsOutdated to decide about a new query and then replaces the whole
 * object instead of changing this one.
 */
#pragma once

#include "core/callbacks/CallbackTarget.h"
#include "core/dates/DateTimeReplacement.h"
#include "game/friends/IFriend.h"

#include <string>
#include <vector>

namespace kt7 {

// A player's published aquariums, as the backend listed them at one moment.
class PublishedAquariumsInformation final : public IPublishedAquariums,
                                            public CallbackTarget,
                                            public std::enable_shared_from_this<PublishedAquariumsInformation> {
public:
    static constexpr double OutdatedAfterSeconds = 86'400;

    PublishedAquariumsInformation(GameBase& game, std::vector<std::string> blobNames);
    ~PublishedAquariumsInformation() override;

    int AquariumCount() const override { return static_cast<int>(tanks_.size()); }
    std::shared_ptr<IDelayedValue<Answer>> GetPublishedAquarium(int index) override;

    bool IsOutdated() const;
    // Resets only the time, so tanks that were already downloaded stay available.
    void MarkAsOutdated() { created_ = {}; }

private:
    struct Tank {
        std::string BlobName;
        std::shared_ptr<const PublishedAquariumInformation> Information = nullptr; // null until it was downloaded
    };

    GameBase& game_;
    DateTimeReplacement created_ = DateTimeReplacement::UTCNowCachedCanBeCheated();
    // Filled in the constructor and never resized afterwards, so an index stays valid while a
    // download is running.
    std::vector<Tank> tanks_;
};

} // namespace kt7
