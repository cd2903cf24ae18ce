#pragma once

#include "contracts/lists/Encapsulation.h"
#include "contracts/lists/ISortable.h"
#include "core/callbacks/Action.h"
#include "core/values/BigInt.h"

#include <memory>
#include <string>
#include <vector>

namespace kt7 {

class GameBase;
class IString;
class IUIContext;
class TypedGamePersisted;

// Facade of a saved game in the list of backups, on this device or in the cloud.
class TypedGamePersistedEncapsulation final : public virtual Encapsulation, public virtual IDefaultSortable {
public:
    using Text = std::shared_ptr<const IString>;
    using All = std::vector<std::shared_ptr<TypedGamePersistedEncapsulation>>;

    TypedGamePersistedEncapsulation(std::shared_ptr<TypedGamePersisted> game, int sortingRank);
    ~TypedGamePersistedEncapsulation() override;

    // Sorts the games by the time when they were last played, the latest first, and numbers them from 1. Those that
    // can't be read follow at the end.
    static All Create(std::vector<std::shared_ptr<TypedGamePersisted>> games);

    bool IsCorrupted() const;
    bool IsOfOtherVersion() const; // only true for one that IsCorrupted: it isn't damaged
    int DefaultSortingRank() override { return sortingRank_; }
    Text GetName(const IUIContext& ui);
    std::string GetGuid();
    std::string GetDateLastPlayed(const IUIContext& ui); // empty if never played, or more than a day in the future
    int GetLevel();
    BigInt Coins();
    BigInt Diamonds();
    Text GetAquariumCount(const IUIContext& ui);

    void TakeOverBackupWithUIIntegration(const IUIContext& ui, GameBase& currentGame, bool isNetworkBackup);
    void DeleteFromNetworkWithUIIntegration(const IUIContext& ui, GameBase& currentGame, const Action<>& onSuccess);
    // Sends a save that can't be read to support.
    void TransferInvalidGameWithUIIntegration(const IUIContext& ui, GameBase& currentGame);

protected:
    const void* Thing() const override { return game_.get(); }

private:
    std::shared_ptr<TypedGamePersisted> game_;
    int sortingRank_;
};

} // namespace kt7
