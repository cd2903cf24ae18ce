/*
 * Wraps a saved game for the list of backups and carries out what the player can do with it:
 * restore it, delete it from the cloud, or send it in if it can't be read. Create sorts the saves
 * and gives each a rank, from which its name is made as well. Each of the three actions asks the
 * player first and works in a callback afterwards. These callbacks copy the save or its id instead
 * of using the facade, so they don't depend on the list that showed it.
 */
#include "ui/encapsulations/TypedGamePersistedEncapsulation.h"

#include "contracts/screen/IToastManager.h"
#include "contracts/services/CloudBackups.h"
#include "contracts/services/ICloudStoreManager.h"
#include "contracts/texts/ILidManager.h"
#include "contracts/windows/Await.h"
#include "core/persistence/files/File.h"
#include "core/results/CodeOf.h"
#include "game/core/GameBase.h"
#include "game/core/GameContextImpl.h"
#include "game/core/TypedGamePersisted.h"

#include <algorithm>
#include <fmt/core.h>

namespace kt7 {

TypedGamePersistedEncapsulation::TypedGamePersistedEncapsulation(std::shared_ptr<TypedGamePersisted> game,
                                                                 int sortingRank)
    : game_(std::move(game)), sortingRank_(sortingRank) {}
TypedGamePersistedEncapsulation::~TypedGamePersistedEncapsulation() = default;

TypedGamePersistedEncapsulation::All
TypedGamePersistedEncapsulation::Create(std::vector<std::shared_ptr<TypedGamePersisted>> games) {
    // Holds the sort keys beside each game, so that the quick info is read once per save and not
    // in each comparison.
    struct Entry {
        bool Corrupted;
        DateTimeReplacement LastPlayed;
        std::shared_ptr<TypedGamePersisted> Game;
    };
    std::vector<Entry> entries;
    for (auto& game : games) {
        const bool corrupted = game->Type == TypedGamePersistedTypes::Corrupted;
        // The quick info of a corrupted save isn't read. It gets a default time, which is the same
        // for all of them.
        const auto lastPlayed =
            corrupted ? DateTimeReplacement() : game->GetQuickInfo().LastInfrequentGameLoopUTCNeverGoingBackwards;
        entries.push_back({corrupted, lastPlayed, std::move(game)});
    }
    // The sort is stable, so saves with equal times keep the order in which they came. This also
    // holds for the corrupted ones, which share one time.
    std::ranges::stable_sort(entries, [](const Entry& x, const Entry& y) {
        // If just one of the two is corrupted, the other goes first whatever the times are. Saves
        // with the times 100, corrupted and 300 end up as 300, 100, corrupted, with the ranks 1, 2
        // and 3.
        if (x.Corrupted != y.Corrupted) return y.Corrupted;
        return x.LastPlayed.DateTime().Ticks() > y.LastPlayed.DateTime().Ticks();
    });
    All all;
    // The size is read before the new element is added, so the first facade gets 0 + 1 = 1.
    for (Entry& entry : entries)
        all.push_back(
            std::make_shared<TypedGamePersistedEncapsulation>(std::move(entry.Game), static_cast<int>(all.size()) + 1));
    return all;
}

bool TypedGamePersistedEncapsulation::IsCorrupted() const { return game_->Type == TypedGamePersistedTypes::Corrupted; }
bool TypedGamePersistedEncapsulation::IsOfOtherVersion() const { return game_->IsOfOtherVersion(); }
TypedGamePersistedEncapsulation::Text TypedGamePersistedEncapsulation::GetName(const IUIContext& ui) {
    // The name depends on the place in the list and not on the save, so the same save can have
    // another name when the list is built anew.
    return ui.LidManager()->GetSaveNameCloudBackups(sortingRank_);
}
std::string TypedGamePersistedEncapsulation::GetGuid() { return game_->Guid().ToString(); }
std::string TypedGamePersistedEncapsulation::GetDateLastPlayed(const IUIContext& ui) {
    // The difference below is positive if the save was played in the future by this device's
    // clock. One that is 3,600 seconds ahead is shown and one that is 90,000 ahead is not; a time
    // in the past gives a negative value and passes.
    const DateTimeReplacement played = game_->GetQuickInfo().LastInfrequentGameLoopUTCNeverGoingBackwards;
    // A time up to a day in the future is possible, since the clocks of two devices may differ.
    const bool isPossible = !played.DateTime().IsNever() &&
                            (played - DateTimeReplacement::UTCNowCachedCanBeCheated()).TotalSeconds() < 86'400;
    return isPossible ? played.AsLocal().ToShortDateTimeString(ui) : "";
}
int TypedGamePersistedEncapsulation::GetLevel() { return game_->GetQuickInfo().Level; }
BigInt TypedGamePersistedEncapsulation::Coins() { return game_->GetQuickInfo().Coins; }
BigInt TypedGamePersistedEncapsulation::Diamonds() { return game_->GetQuickInfo().Diamonds; }
TypedGamePersistedEncapsulation::Text TypedGamePersistedEncapsulation::GetAquariumCount(const IUIContext& ui) {
    return ui.LidManager()->GetAquariumCountCloudBackups(game_->GetQuickInfo().AquariumCount);
}

// Replaces the current game by the saved one. If the save can't be restored, the current game goes on.
void TypedGamePersistedEncapsulation::TakeOverBackupWithUIIntegration(const IUIContext& ui, GameBase& currentGame,
                                                                      bool isNetworkBackup) {
    // Shares ownership of the save, which thus stays alive until the restore has run, even if the
    // facade is gone by then.
    const Action<> restore = Fn(&currentGame, [&ui, &currentGame, isNetworkBackup, saved = game_] {
        GameContextImpl& context = currentGame.GameContext();
        // NoThrow turns an exception into a failed result. An error while reading the save and one
        // while taking it over therefore end in the same handling below.
        const auto taken = NoThrow(ErrorUseCases::Unknown, [&] {
            const auto restored = saved->Unpersist(context, File::None);
            // Rethrows the failure to leave the block before Value is used, which needs a
            // successful result.
            if (!restored.Success()) restored.Exception().Rethrow();
            restored.Value()->TakeOverAsMainGame(currentGame, true, isNetworkBackup);
        });
        if (taken.Success()) return;
        // The report gets the actual exception, while the player sees the same message whatever
        // went wrong.
        context.ReportFailure("taking a backup", taken.Exception());
        ui.UIManager()->ShowErrorMessage(ui.LidManager()->BackupCorrupted());
    });
    // Agreeing doesn't restore at once: the work is handed to the current game, which runs it
    // behind its loading circle.
    ui.UIManager()->ShowRestoreBackupGame(
        Fn(&currentGame, [&currentGame, restore] { currentGame.ReplaceBehindLoadingCircle(restore); }));
}

void TypedGamePersistedEncapsulation::DeleteFromNetworkWithUIIntegration(const IUIContext& ui, GameBase& currentGame,
                                                                         const Action<>& onSuccess) {
    using Answer = ICloudBackupableDeleteResult;
    // The id is read now and copied as text, so the deletion needs neither the facade nor the save
    // later.
    const Action<> remove = Fn(&currentGame, [&ui, &context = currentGame.GameContext(), id = GetGuid(), onSuccess] {
        Await<Answer>(
            ui, true, [&context, id] { return context.CloudBackupManager()->GetCloudBackupable().Delete(id); },
            Answer(ICloudBackupableDeleteResults::ErrorNotAuthenticated),
            [&ui, onSuccess](const Result<Answer>& answer, bool) {
                ILidManager& texts = *ui.LidManager();
                // Two things must hold: the call itself got an answer, and this answer says that
                // the backup was deleted. `onSuccess` runs only then, so a caller hears nothing of
                // a failure through it.
                if (answer.Success() && answer.Value().Result == ICloudBackupableDeleteResults::Success) {
                    ui.ToastManager()->ShowToast(texts.CloudBackupDeleted());
                    return onSuccess();
                }
                const auto code =
                    answer.Success() ? answer.Value().Result : ICloudBackupableDeleteResults::ErrorUnknown;
                ui.UIManager()->ShowErrorMessage(texts.GetErrorDeletingCloudBackup(
                    fmt::format("{}", static_cast<int>(code)), answer.Value().Details));
            });
    });
    ui.UIManager()->ShowYesNoMessage(ui.LidManager()->DeleteBackupConfirm(), remove, {}, {});
}

void TypedGamePersistedEncapsulation::TransferInvalidGameWithUIIntegration(const IUIContext& ui,
                                                                           GameBase& currentGame) {
    using Answer = ICloudStoreManagerTransferInvalidGameResults;
    const Action<> send = Fn(&currentGame, [&ui, &currentGame, saved = game_] {
        Await<Answer>(
            ui, true,
            [&currentGame, saved]() -> std::shared_ptr<IDelayedValue<Result<Answer>>> {
                ICloudStoreManager* const cloud = currentGame.GameContext().CloudStoreManager();
                // Without a cloud manager nothing can be sent. The null request stands for this,
                // and E_NotConnected below is the answer that goes with it.
                if (!cloud) return nullptr;
                // Sends the raw bytes with the id beside them, because a save that can't be read
                // can't be turned into a game first.
                return cloud->TransferInvalidGame(currentGame, saved->ByteDataIfCorruptedOnly_Hacky(), saved->Guid());
            },
            Answer::E_NotConnected,
            [&ui](const Result<Answer>& answer, bool) {
                ILidManager& texts = *ui.LidManager();
                // Folds a failed call and a refusal by the server into one code, so a single test
                // covers both.
                const Answer code = CodeOf(answer);
                if (code == Answer::Success) {
                    ui.ToastManager()->ShowToast(texts.InvalidBackupTransferred());
                    return;
                }
                ui.UIManager()->ShowErrorMessage(
                    texts.GetErrorTransferringInvalidBackup(ICloudStoreManagerExtensions::GetText(code, ui)->Value()));
            });
    });
    ui.UIManager()->ShowYesNoMessage(ui.LidManager()->TransferInvalidBackupConfirm(), send, {}, {});
}

} // namespace kt7
