/*
 * Leads the player through actions that take several steps: visits to other tanks, backups,
 * support, pictures, the shop and rewarded adverts. What has to be waited for goes through
 * WaitFor, which runs the request behind a waiting window and hands the answer, or a given answer
 * for failure, to a handler. The ways to another tank differ in how they get its data and meet in
 * Visit. Questions that buy meet in AskToBuy, whose return value decides whether the question
 * stays open. Two members carry state between calls: openedLink_ keeps a second link out while one
 * is being handled, and hasShownDiscount_ stops a discount from being offered again.
 */
#include "contracts/containers/StorageTypes.h"
#include "contracts/gfx/IConnectionToGfx.h"
#include "contracts/managers/IAdManager.h"
#include "contracts/managers/IBlockedOperation.h"
#include "contracts/managers/ICloudStoreManager.h"
#include "contracts/managers/IGameSessionManager.h"
#include "contracts/managers/IIAPManager.h"
#include "contracts/managers/ISupportManager.h"
#include "contracts/managers/ITutorialManager.h"
#include "contracts/missions/IMainMission.h"
#include "contracts/texts/ILidManager.h"
#include "core/backkey/IBackKeyManager.h"
#include "core/callbacks/Guard.h"
#include "core/dates/DateTimeReplacement.h"
#include "core/engine/IEngineManager.h"
#include "core/managers/IInjectionManager.h"
#include "core/results/CodeOf.h"
#include "game/containers/aquariums/AquariumRecord.h"
#include "game/containers/aquariums/PublishedAquariumInformation.h"
#include "game/containers/aquariums/SpecialAquariums.h"
#include "game/containers/habitats/HabitatPrototype.h"
#include "game/core/GameCloudBackups.h"
#include "game/modes/GameReal.h"
#include "game/placed/BackgroundExternalTextureSpecifics.h"
#include "game/shop/ShopPurchaseEncapsulation.h"
#include "ui/encapsulations/friends/FriendEncapsulation.h"
#include "ui/flows/CropWindow.h"
#include "ui/flows/OwnedPicture.h"
#include "ui/flows/SelectGalleryImageClass.h"
#include "ui/flows/SharingFlows.h"
#include "ui/manager/PrivacyPage.h"
#include "ui/manager/UIManager.h"
#include "ui/windows/looks/Choices.h"
#include "ui/windows/menu/MenuRecords.h"
#include "ui/windows/shop/ShopRecords.h"
#include "ui/windows/social/SocialRecords.h"

#include <algorithm>

namespace kt7 {

namespace {

using VisitResults = ICloudStoreManagerGetAquariumResults;

constexpr float SecondsBeforePaidOut = 0.5f;

// Connects code that wants an advert to be watched with the callback that shows it. It knows
// nothing about rewards; GetNewBlockedOperation puts them into the callback.
class PaidByAdvert final : public IBlockedOperation {
public:
    using Types = IAdManagerRewardedAdTypes;
    explicit PaidByAdvert(Action<Types> watch) : watch_(std::move(watch)) {}
    void RequireRewardedAd(const IUIContext&, Types type) override { watch_(type); }

private:
    const Action<Types> watch_;
};

} // namespace

// Made anew for each flow. Media is a pointer and is tested before use, as in
// ShowSelectGalleryImageAndCropImage.
FlowContext UIManager::Flows() const { return {*uiContext_, InjectionManager()->Get<IDeviceMedia>()}; }

// The request is passed on as a function, so that the flow starts it and not the caller. It may
// return nullptr, as the requests to the cloud do without a manager; `failed` is what the handler
// gets in place of a real answer. Choose it so that the handler takes its error path.
template <class T>
void UIManager::WaitFor(std::function<std::shared_ptr<IDelayedValue<T>>()> request, T failed,
                        std::function<void(const T&)> onAnswer, bool cancellable) {
    // Some handlers use game_ without a test of their own, for example the one in
    // ShowPublishedAquariumsUnusedNowDummy, so this wrapping must stay.
    const Action<T> goOn = InThisGame(std::move(onAnswer));
    ShowPleaseWait(std::make_shared<ServiceFlow<T>>(Flows(), std::move(request), std::move(failed), goOn, cancellable));
}

// Other players' tanks

void UIManager::ShowErrorOfVisit(VisitResults result, Search search) {
    if (search == Search::Chance && result == VisitResults::ErrorNoAquariumFound) // he typed no code
        return ShowInfoMessage(Texts().GetLocalizedString("aquarium.viewrandom.notfound"), {}, {});
    // The flag lets the text speak of a link instead of a typed code.
    ShowErrorMessage(Texts().GetErrorViewPublishedAquarium(result, search == Search::Link));
}

// A missing manager counts as a missing backend, so callers need just this one test.
bool UIManager::HasBackend() {
    auto* const cloud = InjectionManager()->Get<ICloudStoreManager>();
    return cloud && cloud->HasBackend();
}

// Common way of the three searches. `request` fetches the tank, and `search` matters only for the
// wording of errors.
void UIManager::ViewAquarium(Search search, const TankRequest& request) {
    if (!CheckGameLoaded()) return;
    // Tested before the wait, so the player doesn't sit through a request that can't succeed.
    if (!HasBackend()) return ShowErrorMessage(Texts().ErrorNoBackend());
    using Answer = Result<GetAquariumResult>;
    // The answer for failure is the offline code, so a request that brings nothing is reported as
    // a missing connection.
    WaitFor<Answer>(request, Answer::Of({VisitResults::ErrotNotConnected, nullptr}),
                    [this, search](const Answer& answer) {
                        const VisitResults result = answer.Value().Result;
                        // Must come before the general test, which would show the text of a failed
                        // search for a missing connection.
                        if (result == VisitResults::ErrotNotConnected) return HandleOfflineError();
                        if (result != VisitResults::Success) return ShowErrorOfVisit(result, search);
                        try {
                            // Thrown inside the try on purpose: missing data takes the same way as
                            // data that Visit can't use, with a report and an internal error.
                            if (!answer.Value().Aquarium) throw InvalidOperationException("a found tank has no data");
                            Visit(*answer.Value().Aquarium, false);
                        } catch (...) {
                            uiContext_->AnalyticsManager()->ReportException(std::current_exception());
                            ShowErrorOfVisit(VisitResults::ErrorInternal, search);
                        }
                    });
}

// A friend's tank leaves a running mission alone.
void UIManager::Visit(const PublishedAquariumInformation& information, bool isFromFriend) {
    // A copy of the pointer, so that the game stays alive while the steps below stop missions and
    // close windows.
    const std::shared_ptr<GameBase> game = game_;
    const std::shared_ptr<IPublishedAquarium> published = information.Create(*game, isFromFriend);
    // Nothing has been changed up to here. If the data is unusable, the mission still runs and the
    // windows stay open, and the callers can simply show an error.
    if (!published) throw InvalidOperationException("the data of another player's tank can't be used");
    Aquarium& tank = published->AsAquarium();
    // Set before the tank is entered, so that it is already in force when the player leaves it
    // again.
    tank.RemoteControl().SetAutoDestroyAfterStopWorkingOn(true);
    const std::shared_ptr<GameReal> career = Career();
    // The condition covers both tests: without a career, or for a friend's tank, the mission is
    // null and is left alone.
    if (IMainMission* const mission = career && !isFromFriend ? career->CurrentMissionOrNull() : nullptr) {
        // Comes before Stop, so that the mission knows that no reward is due by the time it ends.
        mission->DoNotClaimReward();
        mission->Stop();
    }
    tank.WorkOnContainer();
    // The dialogs that led here would cover the tank.
    uiContext_->ModalWindowManager()->CloseAllModalWindows();
    // The advert comes last. A fallback advert is a window too, and the closing above must not hit
    // it. Its result doesn't matter for the visit.
    if (IAdManager* const adverts = uiContext_->AdManager())
        static_cast<void>(adverts->PotentiallyShowInterstitialAd(IAdManagerInterstitialAdTypes::ViewContainer));
}

void UIManager::ViewRandomAquarium() {
    auto* const cloud = InjectionManager()->Get<ICloudStoreManager>();
    // The test for null is a second guard, since ViewAquarium already stops when there is no
    // manager.
    ViewAquarium(Search::Chance, [cloud] { return cloud ? cloud->GetRandomAquarium() : nullptr; });
}
void UIManager::ViewAquariumByCode(const std::string& code) {
    auto* const cloud = InjectionManager()->Get<ICloudStoreManager>();
    // The code is copied into the request, which may run after this method has returned.
    ViewAquarium(Search::Code, [cloud, code] { return cloud ? cloud->GetAquariumByServerId(code) : nullptr; });
}
// One at a time, and never out of a mission without asking. Questions and waiting windows keep the link that they
// belong to.
void UIManager::ViewAquariumByCodeFromDeepLink(const std::string& code) {
    // openedLink_ is a weak pointer and needs no reset. The callbacks below own the link; once the
    // last of them is gone, because the player said no or the answer was handled, it expires and
    // the next link gets through. A link that arrives earlier is dropped and not kept for later.
    if (!openedLink_.expired()) return;
    const auto link = std::make_shared<const std::string>(code);
    openedLink_ = link;
    // An empty code ends in an error message and never leaves the mission, so there is nothing to
    // ask about.
    const std::shared_ptr<GameReal> career = code.empty() ? nullptr : Career();
    if (!career || !career->CurrentMissionOrNull()) return OpenLink(link);
    ShowYesNoMessage(Texts().MissionExitConfirmationMessage(), Fn(this, [this, link] { OpenLink(link); }), {}, {});
}

void UIManager::OpenLink(const std::shared_ptr<const std::string>& link) {
    const std::string& code = *link;
    // Without a code there is nothing to look up, so the server isn't asked at all.
    if (code.empty()) return ShowErrorOfVisit(VisitResults::ErrorNoAquariumFound, Search::Link);
    if (game_) // the window for codes shows it next time
        uiContext_->SessionManager()->WindowData().Remember(ModalWindowTypes::Social,
                                                            std::make_shared<ModalWindowSocialSessionData>(code));
    auto* const cloud = InjectionManager()->Get<ICloudStoreManager>();
    // Captures the link and not a copy of its text: this is what keeps openedLink_ from expiring
    // during the wait.
    ViewAquarium(Search::Link, [cloud, link] { return cloud ? cloud->GetAquariumByServerId(*link) : nullptr; });
}
// The data is at hand already, so there is no request and no wait. The tank counts as a friend's,
// which lets a running mission go on.
void UIManager::ViewPublishedAquarium(const PublishedAquariumInformation& information) {
    if (!CheckGameLoaded()) return;
    try {
        // Visit throws if the data can't be used. Without the catch, a friend's broken tank would
        // be an exception in the caller.
        Visit(information, true);
    } catch (...) {
        uiContext_->AnalyticsManager()->ReportException(std::current_exception());
        ShowErrorOfVisit(VisitResults::ErrorInternal, Search::Code);
    }
}

void UIManager::ShowPublishedAquariumsUnusedNowDummy(const std::shared_ptr<FriendEncapsulation>& player) {
    if (!CheckGameLoaded() || !player) return;
    using Tanks = FriendEncapsulation::Aquariums;
    // The answer for failure is an empty list, so a failed request and a player without tanks lead
    // to the same message.
    WaitFor<Tanks>([player] { return player->GetAquariumEncapsulations(); }, {},
                   [this](const Tanks& tanks) {
                       if (tanks.empty()) return ShowErrorOfVisit(VisitResults::ErrorNoAquariumFound, Search::Code);
                       Aquarium* const visited = game_->AquariumWorkingOn();
                       // Looks for the tank that the player is in now, to mark it in the list. Its
                       // id is compared with the one that the published data was created from;
                       // entries without data are passed over, and without a visited tank nothing
                       // matches.
                       const auto present = std::ranges::find_if(tanks, [visited](const auto& tank) {
                           const auto& information = tank->ToPublishedAquariumInformation();
                           return visited && information &&
                                  information->Aquarium->CreationData.IdOrNoneForCreateNew == visited->Id();
                       });
                       // Without a match the window gets null and opens with no tank marked.
                       windows_->Show(ChoiceWindow::Of(
                           PublishedAquariumsWindow{tanks, present == tanks.end() ? nullptr : *present}));
                   });
}

// Backups

void UIManager::ShowBrowseBackups() {
    if (!CheckGameLoaded()) return;
    using Found = Result<std::vector<std::shared_ptr<TypedGamePersisted>>>;
    WaitFor<Found>(
        [this, game = game_] {
            // The enumeration has no delayed value of its own, so this gives it one, which WaitFor
            // can handle like an answer from a server. The lambdas hold the game and not this
            // object's member.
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
            // Only a failed reading is an error. A list without entries is passed to the window as
            // it is.
            if (!found.Success()) return ShowErrorMessage(found.Exception().GetErrorString(uiContext_.get()));
            windows_->Show(BackupsWindow{game_, found.Value(), false});
        });
}

void UIManager::ShowBrowseNetworkBackups() {
    if (!game_) return;
    ICloudBackupable& cloud = InjectionManager()->Get<ICloudBackupManager>()->GetCloudBackupable();
    // With a player who is signed in already, the manual sign-in and its wait are left out.
    if (cloud.AuthentificationState().Get() == IAuthenticatableStates::Authenticated) return ShowCloudBackups();
    ShowLoginToNetworkBackup(Bind<&UIManager::ShowCloudBackups>(this));
}

// Runs `onSuccess` only after a sign-in that succeeded. On failure, or without a loaded game, the
// action is dropped, so it must not be needed for cleaning up.
void UIManager::ShowLoginToNetworkBackup(const Action<>& onSuccess) {
    if (!CheckGameLoaded()) return;
    using Answer = Result<IAuthenticatableStates>;
    // Captured by reference in the request and in the handler, so it must live until the answer is
    // there.
    ICloudBackupable& cloud = InjectionManager()->Get<ICloudBackupManager>()->GetCloudBackupable();
    WaitFor<Answer>([&cloud] { return cloud.ManualAuthenticate(); },
                    Answer::Of(IAuthenticatableStates::NotAuthenticated),
                    [this, &cloud, onSuccess](const Answer& answer) {
                        // Two tests, as the call can work and still report a player who isn't
                        // signed in.
                        if (answer.Success() && answer.Value() == IAuthenticatableStates::Authenticated)
                            return onSuccess();
                        ShowErrorMessage(cloud.AuthenticateErrorMessage());
                    });
}

// First of two requests: it finds out whether there is anything. The games themselves are fetched
// by ShowFoundCloudBackups after a find.
void UIManager::ShowCloudBackups() {
    if (!CheckGameLoaded()) return;
    using Lookup = GameCloudBackupsLookup;
    WaitFor<Lookup>(
        [game = game_] { return game->CloudBackups().HasNetworkBackedUpGamesIncludingCorrupted(true); }, Lookup(),
        [this](const Lookup& lookup) {
            const ICloudBackupableLookupResult& result = lookup.Result;
            // An error must be ruled out first; otherwise a broken connection would be told as "no
            // backups".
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

// Expects a lookup that has just found something, but still copes with an empty list, as the cloud
// is asked again.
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
            if (!found.Games.empty()) return windows_->Show(BackupsWindow{game_, found.Games, true});
            ShowInfoMessage(
                InjectionManager()->Get<ICloudBackupManager>()->GetCloudBackupable().GetNoBackupsFoundMessage(
                    *uiContext_),
                {}, {});
        });
}

// Once, after the player has signed in: nobody waits for it, and only a find is told.
void UIManager::LookForCloudBackups(const Action<ICloudBackupableLookupResult>& onLookedUp) {
    if (!game_) return;
    const Action<GameCloudBackupsLookup> onAnswer =
        InThisGame([this, onLookedUp](const GameCloudBackupsLookup& lookup) {
            // Called for failures as well, and before the question, so the caller can rely on
            // hearing the result. Errors aren't shown to the player here.
            onLookedUp(lookup.Result);
            if (ICloudBackupableExtensions::IsSuccess(lookup.Result.Result) && lookup.Found)
                ShowYesNoMessage(Texts().CloudBackupsFound(), Bind<&UIManager::ShowBrowseNetworkBackups>(this), {}, {});
        });
    game_->CloudBackups().HasNetworkBackedUpGamesIncludingCorrupted(false)->Get(onAnswer,
                                                                                ExecutionModes::MainThreadNow);
}

// Help and the law

void UIManager::ShowOpenSupportCase() {
    if (!CheckGameLoaded()) return;
    if (!HasBackend()) return ShowErrorMessage(Texts().ErrorNoBackend());
    ISupportManager* const support = uiContext_->SupportManager();
    // Without a support manager the text is empty, and the case can still be opened.
    const std::string information = support ? support->CollectSupportInformation(*game_) : "";
    // Copied before the question is asked, so the text is on the clipboard even if the player
    // cancels or no mail can be opened.
    uiContext_->EngineUIManager()->CopyToClipboard(information);
    ShowChooseMessage(Texts().SupportCaseMessage(), Fn(this, [this, information] { OpenSupportCase(information); }), {},
                      Texts().Okay(), Texts().Cancel(), {}, nullptr);
}

// Opens the case on the server first and the mail only after that has worked, so no mail is
// prepared for a case that doesn't exist. `information` is the text that was put on the clipboard.
void UIManager::OpenSupportCase(const std::string& information) {
    // Time has passed since the question was shown, so the game is tested again.
    if (!game_) return;
    using Results = ICloudStoreManagerOpenSupportCaseResults;
    auto* const cloud = InjectionManager()->Get<ICloudStoreManager>();
    // The last argument makes this wait one that can't be cancelled, unlike the searches for
    // tanks.
    WaitFor<Result<Results>>([cloud, game = game_] { return cloud ? cloud->OpenSupportCase(*game) : nullptr; },
                             Result<Results>::Of(Results::E_NotConnected),
                             [this, information](const Result<Results>& answer) {
                                 const Results result = CodeOf(answer);
                                 if (result == Results::E_NotConnected) return HandleOfflineError();
                                 if (result != Results::Success)
                                     return ShowErrorMessage(Texts().GetErrorOpenSupportCase(result));
                                 uiContext_->EngineUIManager()->OpenEMail(
                                     Texts().SupportCaseEMailAddress()->Value(), Texts().SupportCaseSubject()->Value(),
                                     Texts().GetSupportCasePrefilledMessage(information)->Value());
                             },
                             false);
}

void UIManager::ShowPrivacyUI() {
    if (!CheckGameLoaded()) return;
    IAdManager* const adverts = uiContext_->AdManager();
    // Without adverts, or if they need no options, the policy is all there is to show, so the
    // question is left out.
    if (!adverts || !adverts->NeedsPrivacyOptions()) return OpenPrivacyPolicy();
    // Here no isn't a refusal: the first button opens the options and the second one the policy.
    // Closing the window opens neither.
    ShowChooseMessage(Texts().PrivacyOptionsInfo(), Fn([adverts] { adverts->ShowPrivacyOptionsIfNeeded(); }),
                      Bind<&UIManager::OpenPrivacyPolicy>(this), Texts().PrivacyOptionsOptions(),
                      Texts().PrivacyOptionsPolicy(), {}, Texts().PrivacyOptionsHeader());
}

void UIManager::OpenPrivacyPolicy() {
    const std::string address = PrivacyPage::AddressOfPolicy();
    // An empty address means that there is no page to open.
    if (address.empty()) return ShowErrorMessage(Texts().ErrorNotSupported());
    uiContext_->EngineUIManager()->OpenUrl(address);
}

// Pictures

void UIManager::ShowShareText(const std::string& text) {
    // Logged after a successful share, so attempts that fail or are given up don't count.
    const Action<ShareTextResultResults> onResult = Fn(this, [this](ShareTextResultResults result) {
        if (ShareTextResultsExtensions::IsSuccess(result)) uiContext_->AnalyticsManager()->LogShare("text", "share");
    });
    ShowPleaseWait(std::make_shared<ShareTextClass>(Flows(), text, true, onResult));
}

void UIManager::ShowTakeScreenshotAndShareOrSave(IScreenshotProvider& provider, ScreenshotUseCases useCase,
                                                 const std::optional<platform::Rect>& screenRect) {
    // Makes the actions for both buttons, which differ only in `share`. The outer lambda may
    // capture by reference because it is used up within this call; the inner one copies, as it
    // runs when the player answers.
    const auto take = [&](bool share) {
        // The provider is only watched: the question must not keep it alive, and Photograph does
        // nothing if it is gone by then.
        return Fn(this, [this, provider = Watch(&provider), useCase, screenRect, share] {
            Photograph(provider, useCase, screenRect, share);
        });
    };
    ShowChooseMessage(Texts().ScreenshotShareOrSave(), take(true), take(false), Texts().ScreenshotShareOrSave_Share(),
                      Texts().ScreenshotShareOrSave_Save(), {}, nullptr);
}

void UIManager::Photograph(const std::weak_ptr<IScreenshotProvider>& provider, ScreenshotUseCases useCase,
                           const std::optional<platform::Rect>& screenRect, bool share) {
    // Held from here on, so that the provider can't vanish while the flow is being set up.
    const std::shared_ptr<IScreenshotProvider> held = provider.lock();
    if (!held) return;
    const Action<bool> onResult = Fn(this, [this, useCase, share](bool succeeded) {
        if (!succeeded) return;
        // Read when the picture is done and not when it was asked for. There may be no game or
        // container then, and the picture is still logged.
        const std::shared_ptr<ContainerBase> container = game_ ? game_->ContainerWorkingOn().Get() : nullptr;
        if (container) uiContext_->ConnectionToGfx()->UI().ReportPictureTaken(*container);
        uiContext_->AnalyticsManager()->LogShare(platform::EnumName(useCase), share ? "share" : "save");
    });
    // Both flows take the same arguments and report to the same callback; only what happens to the
    // picture differs.
    if (share)
        ShowPleaseWait(std::make_shared<TakeScreenshotAndShareClass>(Flows(), *held, useCase, screenRect, onResult));
    else
        ShowPleaseWait(
            std::make_shared<TakeScreenshotAndSaveAsGalleryImageClass>(Flows(), *held, useCase, screenRect, onResult));
}

void UIManager::ShowSaveAsGalleryImage(const std::shared_ptr<IScreenshot>& screenshot, ScreenshotUseCases useCase,
                                       const Action<SaveGalleryImageResultResults>& onResult) {
    // Logged when the saving starts, whatever comes of it, while Photograph waits for success.
    uiContext_->AnalyticsManager()->LogShare(platform::EnumName(useCase), "save");
    ShowPleaseWait(std::make_shared<SaveAsGalleryImageClass>(Flows(), screenshot, true, onResult));
}

// Each step holds the block of the back key, and the picture: both go with the last one, whatever the way out.
void UIManager::ShowSelectGalleryImageAndCropImage(BackgroundExternalTextureSpecifics& specifics,
                                                   std::optional<float> allowedAspectRatio,
                                                   std::optional<int32_t> maximumResultWidth) {
    if (!CheckGameLoaded()) return;
    using Texture = platform::Texture2D;
    // `use` holds a copy, and `use` itself is copied into the handler and into the callback of the
    // crop window. The back key is free again when the last of these copies is destroyed, so no
    // way out needs to release it.
    const auto keys = std::make_shared<BackKeyBlock>(*uiContext_->BackKeyManager());
    // Bound to `specifics`, on which it acts, and not to this object. `use` tests it before it
    // does any work.
    const Func<Result<SaveResults>, platform::Ref<Texture>> apply =
        Fn(&specifics,
           [&specifics](const platform::Ref<Texture>& picture) { return specifics.ApplyTextureWithNewId(picture); });
    // Last step: cuts out the area, scales it and applies it. The picture comes as an argument
    // because the callback of the crop window owns it.
    const auto use = [this, keys, apply, maximumResultWidth](const std::shared_ptr<Texture>& picture,
                                                             const std::optional<platform::RectInt>& area) {
        // No area means that the player chose none; the background stays as it was.
        if (!area || !apply) return;
        // The size is worked out before the scaling, so the pixels are brought to the permitted
        // width in one go.
        const platform::Vector2Int size = SizeOfCrop({area->width, area->height}, maximumResultWidth);
        // Owned by this lambda only, while `apply` gets a plain pointer. Whatever it needs from
        // the picture it must take during the call.
        const std::shared_ptr<Texture> cropped =
            OwnedPicture(platform::Scaled(area->width, area->height, picture->Pixels(*area), size.x, size.y));
        const SaveResults saved = CodeOf(apply(cropped.get()));
        if (!SaveResultExtensions::IsSuccess(saved))
            ShowErrorMessage(SaveResultExtensions::GetErrorString(saved, *uiContext_));
    };
    // Success opens the crop window. Results that the UI treats as success, and a refused
    // permission, end quietly, and the rest show their error.
    const Action<LoadGalleryImageResult> onLoaded = InThisGame([this, use, allowedAspectRatio](
                                                                   const LoadGalleryImageResult& loaded) {
        if (LoadGalleryImageResultExtensions::IsSuccess(loaded.Result))
            windows_->Show(
                CropWindow{loaded.Texture, allowedAspectRatio,
                           Fn(this, [use, picture = loaded.Texture](const std::optional<platform::RectInt>& area) {
                               use(picture, area);
                           })});
        else if (!LoadGalleryImageResultExtensions::TreatAsSuccessInUI(loaded.Result) &&
                 loaded.Result != LoadGalleryImageResultResults::ErrorNoPermission) // the player has read that already
            ShowErrorMessage(LoadGalleryImageResultExtensions::GetErrorString(loaded.Result, *uiContext_));
    });
    const FlowContext flows = Flows();
    // Only one picker can be open. Instead of starting a second one, the busy result goes through
    // the normal handler, so the player reads it like any other error.
    if (flows.Media && flows.Media->IsPicking())
        onLoaded({LoadGalleryImageResultResults::ErrorFileChooserBusy, {}, nullptr});
    else
        ShowPleaseWait(std::make_shared<SelectGalleryImageClass>(flows, onLoaded));
}

// Questions about the whole game. The second one is answered with no.

void UIManager::ShowTwoQuestions(const Text& first, const Text& second, const Action<>& onReally) {
    // The second window is made only after a yes to the first. `onReally` sits in the place for no
    // there, so a player who taps yes again by habit keeps his game.
    ShowYesNoMessage(first, Fn(this, [this, second, onReally] { ShowYesNoMessage(second, {}, onReally, {}); }), {}, {});
}
void UIManager::ShowStartNewGame(const Action<>& onRealStartNew) {
    ShowTwoQuestions(Texts().StartNewGame1(), Texts().StartNewGame2(), onRealStartNew);
}
void UIManager::ShowRestoreBackupGame(const Action<>& onRealRestore) {
    if (!game_) return;
    // If the game asks for no confirmations, the restoring starts at once.
    if (!game_->ShowReplaceGameConfirmations()) return onRealRestore();
    ShowTwoQuestions(Texts().RestoreBackupGame1(), Texts().RestoreBackupGame2(), onRealRestore);
}
void UIManager::ShowRestoreBackupGameNoSyncInfo(const Action<>& onRealRestore) {
    if (!game_) return;
    if (!game_->ShowReplaceGameConfirmations()) return onRealRestore();
    // A single question in which yes restores, unlike in ShowRestoreBackupGame, where the last
    // answer has to be no.
    ShowYesNoMessage(Texts().RestoreBackupGameNoSyncInfo(), onRealRestore, {}, {});
}
void UIManager::ShowClearThumbs(const Action<>& onRealClear) {
    ShowYesNoMessage(Texts().ClearThumbsMessage(), onRealClear, {}, {});
}
void UIManager::ShowOpenInBrowser(const Action<>& realAction) {
    // There is no way to refuse here: ShowInfoMessage runs the action for the button and also when
    // the window is closed in another way.
    ShowInfoMessage(Texts().OpenInBrowser(), realAction, {});
}

// The shop

void UIManager::ShowShopByClosingAllAboveOrCreatingNew(const std::shared_ptr<IShopPurchaseEncapsulation>& toScrollTo) {
    // Null is allowed for `toScrollTo`; the shop then opens without going to an offer.
    if (CheckGameLoaded()) windows_->ShowByClosingAllAbove(ShopWindow{game_, toScrollTo});
}
void UIManager::ShowShopByClosingAllAboveOrCreatingNewSaleIfExists() {
    if (!CheckGameLoaded()) return;
    auto* const shop = InjectionManager()->Get<IIAPManager>();
    const bool hasSale = shop && shop->HasAnyDiscountedConsumablesOrNonConsumables(true, false);
    // `hasSale` includes the test of `shop`, which makes the access to the product possible.
    // Without a sale this is the same as opening the shop normally.
    ShowShopByClosingAllAboveOrCreatingNew(
        hasSale ? shop->Product(IIAPManagerProducts::MultiPackA).AsNewEncapsulation(*game_) : nullptr);
}
void UIManager::ShowShopFeederOrCleanerByClosingAllAboveOrCreatingNew() {
    ShowShopByClosingAllAboveOrCreatingNew(nullptr);
}
bool UIManager::HasStore() {
    auto* const shop = InjectionManager()->Get<IIAPManager>();
    return shop && shop->HasStore();
}
// Reacts to missing funds. Without a store, coins and diamonds can still be had by exchange, but
// only in a career; example: missing coins there open the exchange, missing skill points lead to
// the message that there is no store.
void UIManager::ShowSimpleShop(const Price& missingAmount) {
    if (!CheckGameLoaded()) return;
    if (!HasStore()) {
        const bool isExchanged =
            missingAmount.Currency == Currencies::Coin || missingAmount.Currency == Currencies::Diamond;
        return isExchanged && Career() ? ShowExchange() : ShowInfoMessage(Texts().NoStore(), {}, {});
    }
    static_cast<void>(OffersShop(missingAmount, true));
}
// Offers a single purchase in the small shop window, which takes its title and text from the offer
// itself.
void UIManager::ShowSimpleShop(const std::shared_ptr<IIAP>& purchase) {
    if (!CheckGameLoaded() || !purchase) return;
    const std::shared_ptr<IShopPurchaseEncapsulation> offer = ShopPurchaseEncapsulation::Create(*purchase, *game_);
    windows_->Show(
        ShopSimpleWindow{.Game = game_, .Message = offer->Description(), .Packs = {offer}, .Title = offer->Title()});
}

// Returns true if an offer was made. The early ways out leave hasShownDiscount_ alone, so the next
// call can try again.
bool UIManager::ShowDiscountedConsumableIfNeededOnlyOncePerColdStartedSession() {
    auto* const shop = InjectionManager()->Get<IIAPManager>();
    if (!game_ || !shop || hasShownDiscount_) return false;
    IModalWindowManager& stack = *uiContext_->ModalWindowManager();
    ITutorialManager* const tutorial = uiContext_->TutorialManager();
    // Doesn't disturb a tutorial that wants no such messages, nor a player who is already in one
    // of the shops.
    if ((tutorial && !tutorial->ShowConfirmationMessagesOrSimilar()) || stack.IsOpen(ModalWindowTypes::Shop) ||
        stack.IsOpen(ModalWindowTypes::ShopSimple))
        return false;
    // Taken once, so that the offers are all judged by the same moment.
    const DateTimeReplacement now = DateTimeReplacement::UTCNowCachedCanBeCheated();
    const auto offers = shop->DiscountableConsumables();
    // The first offer with a discount wins, so the order in the shop's list decides between
    // several.
    const auto offer =
        std::ranges::find_if(offers, [&now](IDiscountableIAP* each) { return each->IsCurrentlyDiscounted(now); });
    if (offer == offers.end()) return false;
    // Set only when there is something to show; a search without a find doesn't use up the one
    // chance.
    hasShownDiscount_ = true;
    ShowSimpleShop(Watch(&(*offer)->Discounted()).lock());
    return true;
}

void UIManager::ShowPurchaseSucceeded(const std::shared_ptr<IIAP>& purchase, bool) {
    if (!CheckGameLoaded() || !purchase) return;
    // Waits half a second before the window appears. The purchase is held by the callback until
    // then.
    Later(SecondsBeforePaidOut, Fn(this, [this, purchase] { windows_->Show(PaidOutWindow{game_, purchase}); }));
}

void UIManager::ShowFallbackInterstitial(IAdManagerInterstitialAdTypes type, const Action<>& onClose) {
    if (!CheckGameLoaded()) return;
    const std::string page = FERNHOLLOW_PAGE;
    // `onClose` has to be called here too, since whoever asked for the advert goes on from there.
    if (page.empty()) return onClose(); // there is nothing to promote
    uiContext_->AnalyticsManager()->LogInterstitialAd(platform::EnumName(type), "Fernhollow");
    windows_->Show(InterstitialWindow{game_, page, onClose});
}

// Questions that buy. They stay while the player may still get the funds.

void UIManager::AskToBuy(const Text& question, const Price& price, const Func<Result<BuyResults>>& buy) {
    ShowConfirmationMessage(question, price,
                            Fn(this,
                               [this, price, buy] {
                                   // The return value closes the question or keeps it. Success
                                   // gives true and closes it. If funds are missing,
                                   // HandleBuyError offers packs or advice, and false keeps the
                                   // question, so the player can press yes again afterwards. Any
                                   // other error is shown and closes it, as another try wouldn't
                                   // help.
                                   const BuyResults result = CodeOf(buy());
                                   if (BuyResultExtensions::IsSuccess(result)) return true;
                                   HandleBuyError(result, price);
                                   return !BuyResultExtensions::CanBeHelpedWithIAP(result);
                               }),
                            {}, {});
}

void UIManager::ShowConfirmBuyHabitatForDiscovery(HabitatPrototype& kind, const Price& price,
                                                  const Func<Result<BuyResults>>& buy) {
    // The price in the text is the one passed on for the error handling, so the player sees the
    // amount that packs are offered for.
    AskToBuy(Texts().GetUnlockHabitatConfirmation(kind.GetFixedName(*uiContext_), price), price, buy);
}
void UIManager::ShowConfirmBuyStorageLevel(int32_t currentLevel, int32_t buyLevel, const Price& price,
                                           const Func<Result<BuyResults>>& buy) {
    // The question names the slots gained between the two levels, not the level itself. Both
    // numbers are cast unchecked, so they must be values of the enum.
    const int slots = StorageLevelLevelExtensions::GetAdditionalSlotsForParameterLevel(
        static_cast<ILogicStorageLevelLevels>(currentLevel), static_cast<ILogicStorageLevelLevels>(buyLevel));
    AskToBuy(Texts().GetBuyStorageLevelConfirmation(slots, price), price, buy);
}
void UIManager::ShowBuyTimeBasedMissionHints(IMainMissionTimeBased& mission) {
    // Read once, so the question and the handling of errors use the same price.
    const Price price = mission.PriceShowHint();
    // The interface doesn't say whether a mission can be the target of a callback, so this is
    // found out at run time. If it can, the callback is bound to the mission; if not, the mission
    // has to outlive the question.
    const Func<Result<BuyResults>> buy = [&]() -> Func<Result<BuyResults>> {
        if (auto* const target = dynamic_cast<CallbackTarget*>(&mission))
            return Fn(target, [&mission] { return mission.BuyHints(); });
        return Fn([&mission] { return mission.BuyHints(); });
    }();
    AskToBuy(Texts().GetShowHabitatMapHints(price), price, buy);
}

// What the player gets for watching an advert. The reward runs the action; how the showing ended only matters for
// errors.
std::shared_ptr<IBlockedOperation> UIManager::GetNewBlockedOperation(const Action<>& action) {
    // Callers must expect null when no game is loaded.
    if (!CheckGameLoaded()) return nullptr;
    using Answer = Result<IAdManagerRewardedResults>;
    // Bound to the game now and not when the advert ends, so the action belongs to the game in
    // which it was requested.
    const Action<> reward = InThisGame(action);
    // Puts the action off to the next frame on the main thread, so it doesn't run inside the
    // callback of the advert.
    const Action<> onReward =
        Fn(this, [this, reward] { uiContext_->ThreadingManager()->ExecuteOnMainThreadNextFrame(reward); });
    return std::make_shared<PaidByAdvert>(Fn(this, [this, onReward](IAdManagerRewardedAdTypes type) {
        IAdManager* const adverts = uiContext_->AdManager();
        // Tested when the player wants to watch and not when the operation is made, since adverts
        // can come and go in between. The action doesn't run in this case.
        if (!adverts || IAdManagerExentensions::ReallyUnavailable(adverts->HasRewardedAd().Get()))
            return ShowErrorMessage(Texts().ErrorNoAdAvailable());
        WaitFor<Answer>([adverts, onReward, type] { return adverts->ShowRewardedAd(onReward, type); },
                        Answer::Of(IAdManagerRewardedResults::Unavailable),
                        [this](const Answer& answer) {
                            // Doesn't touch the reward, which comes through `onReward` alone.
                            // Paying out here as well would run the action twice.
                            const IAdManagerRewardedResults result = CodeOf(answer);
                            if (AdManagerResultExtensions::IsErrorShowMessage(result))
                                ShowErrorMessage(AdManagerResultExtensions::GetErrorString(result, *uiContext_));
                        });
    }));
}

} // namespace kt7
