#pragma once

#include "core/callbacks/CallbackTarget.h"
#include "core/persistence/PersistedWithVersionBase.h"
#include "core/values/Guid.h"
#include "game/friends/PublishedAquariums.h"
#include "game/items/GivenNameHelper.h"

#include <optional>
#include <string>
#include <vector>

namespace kt7 {

// Another player, whose published tanks can be visited. Nothing saves friends so far.
class Friend final : public IFriend, public CallbackTarget {
public:
    struct CreationData {
        Guid OtherGameGuid;
        std::optional<std::string> GivenName = {}; // none: the name of his game
    };
    class Persisted final : public PersistedWithVersionBase {
    public:
        Friend::CreationData CreationData;

        uint16_t LATEST_VERSION() const override { return 1; }

    protected:
        void LoadVersion(uint16_t version, IPersistableLoadHelper& helper, PersistenceSystems sourceSystem,
                         const std::any& parameter) override;
        void SaveLatestVersion(IPersistableSaveHelper& helper, PersistenceSystems targetSystem) const override;
    };

    Friend(GameBase& game, const CreationData& data);
    ~Friend() override;

    std::string GivenName() const override { return name_.GivenName(); }
    IGivenNamedWritable& Name() { return name_; }
    int DefaultSortingRank() override;
    const ICloudStoreManagerPlayerInfo& PlayerInfo() const override { return player_; }
    GameBase& Game() const override { return game_; }
    std::shared_ptr<IPublishedAquariums> PublishedAquariums() override;
    Persisted Persist() const;

private:
    void QueryServer();

    GameBase& game_;
    const ICloudStoreManagerPlayerInfo player_;
    GivenNameHelper name_;
    std::shared_ptr<PublishedAquariumsInformation> published_; // null until it is first requested
    bool isQuerying_ = false;
};

// Other players, in the order in which they were added. Removing and saving them is unused so far.
class Friends {
public:
    static constexpr size_t MaxCapacity = 20, MaxCapacityOfRecords = 100;

    const std::vector<std::shared_ptr<Friend>>& List() const { return list_; }
    std::shared_ptr<Friend> GetWithGameId(const Guid& guid) const; // null if there is none
    bool Add(const std::shared_ptr<Friend>& other); // false if he is already in the list, or if it is full
    bool Remove(const std::shared_ptr<Friend>& other);

    std::vector<Friend::Persisted> Persist() const;
    static Friends Unpersist(GameBase& game, const std::vector<Friend::Persisted>& records);

private:
    size_t most_ = MaxCapacity;
    std::vector<std::shared_ptr<Friend>> list_;
};

} // namespace kt7
