/*
 * Lets the player browse older games, both those the game itself enumerates and those in the
 * cloud, and asks before one game replaces another. Work that takes time goes through WaitFor with
 * a request, an answer for failure and a handler, and the handler shows either a backups window or
 * a message. The cloud way has stages that start one another: sign-in where needed, a lookup
 * whether there is anything, then the fetching of the games. SignInToCloud and LookForCloudBackups
 * share opensCloudBackups_, so that a player on his way to the backups isn't offered them as well.
 */
#include "contracts/services/CloudBackups.h"
#include "contracts/texts/ILidManager.h"
#include "core/managers/IInjectionManager.h"
#include "game/core/GameBase.h"
#include "game/core/GameCloudBackups.h"
#include "ui/manager/UIManager.h"
#include "ui/windows/menu/MenuRecords.h"

namespace kt7 {

void UIManager::ShowBrowseBackups() {
    if (!CheckGameLoaded()) return;
    using Found = Result<std::vector<std::shared_ptr<TypedGamePersisted>>>;
    WaitFor<Found>(
        [this, game = game_] {
            // WaitFor needs a delayed value, but the enumeration is plain code, so it is wrapped
            // in one. The captured `game` keeps that game alive while the request runs, even if
            // game_ changes.
            const auto value = std::make_shared<DelayedValueWithCode<Found>>(uiContext_->DelayedValueContext(),
                                                                             ExecutionModes::MainThreadNow);
            value->SetCode(Fn([game](const DelayedReport<Found>& report) {
                               report(Found::Of(game->EnumerateAllBackupGames(false, true)));
                           }),
                           false);
            return value;
        },
        Found::Fail("no backups could be read"),
        [this](const Found& found) {
            // An empty list is no failure: it still opens the window.
            if (!found.Success()) return ShowErrorMessage(found.Exception().GetErrorString(uiContext_.get()));
            windows_->Show(BackupsWindow{game_, found.Value(), false});
        });
}

// Skips the sign-in if the player is authenticated already; otherwise ShowCloudBackups runs as the
// action after a successful one.
void UIManager::ShowBrowseNetworkBackups() {
    if (!game_) return;
    ICloudBackupable& cloud = InjectionManager()->Get<ICloudBackupManager>()->GetCloudBackupable();
    if (cloud.AuthentificationState().Get() == IAuthenticatableStates::Authenticated) return ShowCloudBackups();
    SignInToCloud(Bind<&UIManager::ShowCloudBackups>(this), true);
}

// Leaves the next step to the caller's action, so a later lookup may still offer the backups.
void UIManager::ShowLoginToNetworkBackup(const Action<>& onSuccess) { SignInToCloud(onSuccess, false); }

void UIManager::SignInToCloud(const Action<>& onSuccess, bool opensBackups) {
    if (!CheckGameLoaded()) return;
    // Stored before the wait, so that a lookup that follows the sign-in already finds it.
    opensCloudBackups_ = opensBackups;
    using Answer = Result<IAuthenticatableStates>;
    ICloudBackupable& cloud = InjectionManager()->Get<ICloudBackupManager>()->GetCloudBackupable();
    WaitFor<Answer>([&cloud] { return cloud.ManualAuthenticate(); },
                    Answer::Of(IAuthenticatableStates::NotAuthenticated),
                    [this, &cloud, onSuccess](const Answer& answer) {
                        // Success alone means that an answer came, not that the player is signed
                        // in; the state must be checked too.
                        if (answer.Success() && answer.Value() == IAuthenticatableStates::Authenticated)
                            return onSuccess();
                        ShowErrorMessage(cloud.AuthenticateErrorMessage());
                    });
}

void UIManager::ShowCloudBackups() {
    if (!CheckGameLoaded()) return;
    using Lookup = GameCloudBackupsLookup;
    WaitFor<Lookup>(
        [game = game_] { return game->CloudBackups().HasNetworkBackedUpGamesIncludingCorrupted(true); }, Lookup(),
        [this](const Lookup& lookup) {
            const ICloudBackupableLookupResult& result = lookup.Result;
            // Comes before the test of Found, since a failed lookup says nothing about whether
            // backups exist.
            if (!ICloudBackupableExtensions::IsSuccess(result.Result))
                return ShowErrorMessage(Texts().GetErrorRetrievingCloudBackups(
                    ICloudBackupableExtensions::GetErrorString(result.Result, *uiContext_)->Value(), result.Details));
            if (lookup.Found) return ShowFoundCloudBackups();
            ShowInfoMessage(
                InjectionManager()->Get<ICloudBackupManager>()->GetCloudBackupable().GetNoBackupsFoundMessage(
                    *uiContext_),
                {}, {});
        });
}

void UIManager::ShowFoundCloudBackups() {
    using Found = GameCloudBackupsFoundGames;
    WaitFor<Found>(
        [game = game_] { return game->CloudBackups().GetAllNetworkBackedUpGames(true, true); }, Found(),
        [this](const Found& found) {
            if (!ICloudBackupableExtensions::IsSuccess(found.Result))
                return ShowInfoMessage(
                    Texts().GetErrorRetrievingCloudBackups(
                        ICloudBackupableExtensions::GetErrorString(found.Result, *uiContext_)->Value(), ""),
                    {}, {});
            // The list may be empty although the lookup found something, because the two are
            // separate requests.
            if (!found.Games.empty()) return windows_->Show(BackupsWindow{game_, found.Games, true});
            ShowInfoMessage(
                InjectionManager()->Get<ICloudBackupManager>()->GetCloudBackupable().GetNoBackupsFoundMessage(
                    *uiContext_),
                {}, {});
        });
}

// Looks for backups in the cloud without a waiting window. If there are any, offers to show them, unless the last
// sign-in was for that.
void UIManager::LookForCloudBackups(const Action<ICloudBackupableLookupResult>& onLookedUp) {
    if (!game_) return;
    // The caller hears the result first, whether good or bad; the question comes after that.
    const Action<GameCloudBackupsLookup> onAnswer =
        InThisGame([this, onLookedUp](const GameCloudBackupsLookup& lookup) {
            onLookedUp(lookup.Result);
            if (!ICloudBackupableExtensions::IsSuccess(lookup.Result.Result) || !lookup.Found || opensCloudBackups_)
                return;
            // Noted past the test above, so a suppressed question doesn't count as an offer.
            game_->CloudBackups().NoteOffer();
            ShowYesNoMessage(Texts().CloudBackupsFound(), Bind<&UIManager::ShowBrowseNetworkBackups>(this), {}, {});
        });
    game_->CloudBackups().HasNetworkBackedUpGamesIncludingCorrupted(false)->Get(onAnswer,
                                                                                ExecutionModes::MainThreadNow);
}

// Calls `onReally` only if the player answers the first question with yes and the second one with no.
void UIManager::ShowTwoQuestions(const Text& first, const Text& second, const Action<>& onReally) {
    // The answers are reversed in the second question, so tapping yes twice changes nothing.
    // Closing either window without a button doesn't run `onReally` either.
    ShowYesNoMessage(first, Fn(this, [this, second, onReally] { ShowYesNoMessage(second, {}, onReally, {}); }), {}, {});
}
void UIManager::ShowStartNewGame(const Action<>& onRealStartNew) {
    ShowTwoQuestions(Texts().StartNewGame1(), Texts().StartNewGame2(), onRealStartNew);
}
void UIManager::ShowRestoreBackupGame(const Action<>& onRealRestore) {
    if (!game_) return;
    if (!game_->ShowReplaceGameConfirmations()) return onRealRestore();
    ShowTwoQuestions(Texts().RestoreBackupGame1(), Texts().RestoreBackupGame2(), onRealRestore);
}
void UIManager::ShowRestoreBackupGameNoSyncInfo(const Action<>& onRealRestore) {
    if (!game_) return;
    if (!game_->ShowReplaceGameConfirmations()) return onRealRestore();
    // One question instead of two, and here yes restores.
    ShowYesNoMessage(Texts().RestoreBackupGameNoSyncInfo(), onRealRestore, {}, {});
}

} // namespace kt7
