/*
 * Manages other players and fetches the lists of their published aquariums. PublishedAquariums
 * returns at once with the list known so far, and QueryServer replaces it when an answer arrives,
 * with isQuerying_ holding back a second request in the meantime. Friends keeps the players unique
 * by game id and limits their number, with a higher limit while records are loaded.
 */
#include "game/friends/Friends.h"

#include "core/async/IDelayedValue.h"
#include "game/core/GameBase.h"
#include "game/core/GameContextImpl.h"

#include <algorithm>
#include <cstring>

namespace kt7 {
namespace {

constexpr AllowedLength MostOfGuid(128);

}

void Friend::Persisted::LoadVersion(uint16_t version, IPersistableLoadHelper& helper, PersistenceSystems,
                                    const std::any&) {
    if (version != 1) FailWith("unknown friend version");
    const Bytes guid = helper.ReadBytesOrThrow(MostOfGuid);
    // The size must match exactly, because the copy below fills an array of fixed size.
    if (guid.size() != CreationData.OtherGameGuid.Bytes.size()) FailWith("a friend has no game");
    std::ranges::copy(guid, CreationData.OtherGameGuid.Bytes.begin());
    CreationData.GivenName = helper.ReadStringOrThrow();
}
void Friend::Persisted::SaveLatestVersion(IPersistableSaveHelper& helper, PersistenceSystems) const {
    const auto& guid = CreationData.OtherGameGuid.Bytes;
    helper.WriteBytesOrThrow(Bytes(guid.begin(), guid.end()), MostOfGuid);
    helper.WriteStringOrThrow(CreationData.GivenName.value_or(""));
}

Friend::Friend(GameBase& game, const CreationData& data)
    : game_(game),
      player_(ICloudStoreManagerPlayerInfo::FromGameId(data.OtherGameGuid)),
      name_(IGivenNameManagerGivenNameTypes::Friend, game) {
    name_.SetGivenName(data.GivenName.value_or(player_.GameName));
}
Friend::~Friend() = default;

int Friend::DefaultSortingRank() {
    uint32_t words[4];
    static_assert(sizeof words == sizeof player_.GameId.Bytes);
    std::memcpy(words, player_.GameId.Bytes.data(), sizeof words);
    // Folds the id into one number, so the rank is the same in every session. Words of 1, 2, 4 and
    // 8 give 15, for example. Different ids can have the same rank.
    return static_cast<int32_t>(words[0] ^ words[1] ^ words[2] ^ words[3]);
}

Friend::Persisted Friend::Persist() const {
    Persisted record;
    // Saves the current name, so a friend created without one keeps the name that was taken from
    // his game.
    record.CreationData = {player_.GameId, GivenName()};
    return record;
}

std::shared_ptr<IPublishedAquariums> Friend::PublishedAquariums() {
    const bool isFirst = !published_;
    if (isFirst) published_ = std::make_shared<PublishedAquariumsInformation>(game_, std::vector<std::string>());
    // A list that was just created isn't old yet, so the first call needs its own condition.
    if (isFirst || published_->IsOutdated()) QueryServer();
    return published_;
}

// Requests the list of aquariums. After a failure, the old list is kept.
void Friend::QueryServer() {
    using Results = ICloudStoreManagerGetAquariumsFromUserResults;
    if (isQuerying_) return;
    ICloudStoreManager* const cloud = game_.GameContext().CloudStoreManager();
    const auto answer = cloud ? cloud->GetAquariumsFromUser(player_) : nullptr;
    // Without an answer to wait for, the list is marked so that the next call of
    // PublishedAquariums tries again.
    if (!answer) return published_->MarkAsOutdated();
    // Set before Get, because the callback clears it. If that ran during the call, setting the
    // flag afterwards would block all later queries.
    isQuerying_ = true;
    answer->Get(Fn(this,
                   [this](const Result<GetAquariumsFromUserResult>& result) {
                       isQuerying_ = false;
                       const GetAquariumsFromUserResult& list = result.Value();
                       // Success replaces the whole object, so callers who hold the old list have
                       // to ask again to see the new one. A missing connection leads to a new
                       // attempt at the next call, while after other failures the old list stays
                       // until its time is up.
                       if (ICloudStoreManagerExtensions::IsSuccess(list.Result))
                           published_ = std::make_shared<PublishedAquariumsInformation>(game_, list.BlobNames);
                       else if (list.Result == Results::ErrotNotConnected)
                           published_->MarkAsOutdated();
                   }),
                ExecutionModes::MainThreadNow);
}

std::shared_ptr<Friend> Friends::GetWithGameId(const Guid& guid) const {
    const auto found = std::ranges::find(list_, guid, [](const auto& each) { return each->PlayerInfo().GameId; });
    return found == list_.end() ? nullptr : *found;
}
bool Friends::Add(const std::shared_ptr<Friend>& other) {
    if (list_.size() >= most_ || GetWithGameId(other->PlayerInfo().GameId)) return false;
    list_.push_back(other);
    return true;
}
// Compares pointers, not game ids, so another object for the same player removes nothing.
bool Friends::Remove(const std::shared_ptr<Friend>& other) { return std::erase(list_, other) > 0; }

std::vector<Friend::Persisted> Friends::Persist() const {
    std::vector<Friend::Persisted> records;
    for (const auto& each : list_) records.push_back(each->Persist());
    return records;
}
Friends Friends::Unpersist(GameBase& game, const std::vector<Friend::Persisted>& records) {
    Friends friends;
    // Lets a save with more friends than MaxCapacity load completely. With 30 different records,
    // all 30 are added, and afterwards Add refuses new ones until fewer than 20 are left.
    friends.most_ = MaxCapacityOfRecords;
    for (const Friend::Persisted& record : records) friends.Add(std::make_shared<Friend>(game, record.CreationData));
    friends.most_ = MaxCapacity;
    return friends;
}

} // namespace kt7
