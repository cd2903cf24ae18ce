/*
 * Lets the player publish tanks and visit those of others. The searches at random, by code and by
 * link each build a request and share ViewAquarium, which checks the game and the backend, waits
 * for the answer and calls Visit. Tanks whose data is already there reach Visit through
 * ViewPublishedAquarium. Visit throws if the data can't be used, so both of its callers catch,
 * report and show an error. The window data of the session holds the last code, written by links
 * and proposed by the social window.
 */
#include "contracts/managers/IGameSessionManager.h"
#include "contracts/missions/IMainMission.h"
#include "contracts/services/IAdManager.h"
#include "contracts/services/ICloudStoreManager.h"
#include "contracts/texts/ILidManager.h"
#include "core/analytics/IAnalyticsManager.h"
#include "core/managers/IInjectionManager.h"
#include "game/containers/aquariums/Aquarium.h"
#include "game/containers/aquariums/Aquariums.h"
#include "game/containers/aquariums/PublishedAquariumInformation.h"
#include "game/containers/aquariums/SpecialAquariums.h"
#include "game/modes/GameReal.h"
#include "ui/encapsulations/containers/EditAquariumEncapsulation.h"
#include "ui/encapsulations/friends/FriendEncapsulation.h"
#include "ui/manager/UIManager.h"
#include "ui/windows/looks/Choices.h"
#include "ui/windows/social/SocialRecords.h"

#include <algorithm>

namespace kt7 {

using VisitResults = ICloudStoreManagerGetAquariumResults;

namespace {

// Returns the data for the window that visits a tank by its code. It proposes the code that was used last.
SocialWindow SocialOf(const std::shared_ptr<GameBase>& game, const IUIContext& ui) {
    WindowsData& data = ui.SessionManager()->WindowData();
    auto last = data.Get<ModalWindowSocialSessionData>(ModalWindowTypes::Social);
    // On first use an entry with an empty code is stored, so there is always a string to point at.
    if (!last) data.Remember(ModalWindowTypes::Social, last = std::make_shared<ModalWindowSocialSessionData>(""));
    // The window gets the address of the remembered string together with the entry that owns it.
    // It works on the session's own data, and the entry stays alive with it.
    return {game, {last, &last->ServerId}};
}

} // namespace

void UIManager::ShowSocial() { ShowSocialByClosingAllAboveOrCreatingNew(); }
void UIManager::ShowSocialByClosingAllAboveOrCreatingNew() {
    if (CheckGameLoaded()) windows_->ShowByClosingAllAbove(SocialOf(game_, *uiContext_));
}

void UIManager::ShowPublishAquariums(Aquarium* initialSelection) {
    if (CheckGameLoaded()) windows_->Show(PublishWindow{game_, initialSelection ? Hold(initialSelection) : nullptr});
}
void UIManager::ShowPublishedAquariumDetails(const std::shared_ptr<EditAquariumEncapsulation>& aquarium) {
    if (CheckGameLoaded() && aquarium) windows_->Show(PublicationWindow{aquarium});
}

void UIManager::ShowErrorOfVisit(VisitResults result, Search search) {
    // A random search without a hit is not a mistake of the player, so it is shown as information
    // and not as an error.
    if (search == Search::Chance && result == VisitResults::ErrorNoAquariumFound) // the usual message speaks of a code
        return ShowInfoMessage(Texts().GetLocalizedString("aquarium.viewrandom.notfound"), {}, {});
    ShowErrorMessage(Texts().GetErrorViewPublishedAquarium(result, search == Search::Link));
}
bool UIManager::HasBackend() {
    auto* const cloud = InjectionManager()->Get<ICloudStoreManager>();
    return cloud && cloud->HasBackend();
}

// The order of the checks decides the message: a missing game comes before a missing backend, and
// the request is only handed over when both are there.
void UIManager::ViewAquarium(Search search, const TankRequest& request) {
    if (!CheckGameLoaded()) return;
    if (!HasBackend()) return ShowErrorMessage(Texts().ErrorNoBackend());
    using Answer = Result<GetAquariumResult>;
    WaitFor<Answer>(request, Answer::Of({VisitResults::ErrotNotConnected, nullptr}),
                    [this, search](const Answer& answer) {
                        const VisitResults result = answer.Value().Result;
                        // Being offline is handled before the other failures, because its handling
                        // doesn't depend on the kind of search.
                        if (result == VisitResults::ErrotNotConnected) return HandleOfflineError();
                        if (result != VisitResults::Success) return ShowErrorOfVisit(result, search);
                        try {
                            // A success without data is turned into an exception, so it takes the
                            // same way as data that Visit rejects: it is reported and shown as an
                            // internal error.
                            if (!answer.Value().Aquarium) throw InvalidOperationException("a found tank has no data");
                            Visit(*answer.Value().Aquarium, false);
                        } catch (...) {
                            uiContext_->AnalyticsManager()->ReportException(std::current_exception());
                            ShowErrorOfVisit(VisitResults::ErrorInternal, search);
                        }
                    });
}

// The tank is created before anything else changes. If that fails, the exception leaves the player
// in the current tank with all windows still open. Only then does the work move to the new tank,
// the windows close and an advert may follow.
void UIManager::Visit(const PublishedAquariumInformation& information, bool isFromFriend) {
    // The local pointer keeps the game alive until the end of the visit's setup, even if game_
    // should change on the way.
    const std::shared_ptr<GameBase> game = game_;
    const std::shared_ptr<IPublishedAquarium> published = information.Create(*game, isFromFriend);
    if (!published) throw InvalidOperationException("the data of another player's tank can't be used");
    Aquarium& tank = published->AsAquarium();
    // Set before the work begins, so that the tank is already marked as temporary whenever the
    // player leaves it.
    tank.RemoteControl().SetAutoDestroyAfterStopWorkingOn(true);
    tank.WorkOnContainer();
    uiContext_->ModalWindowManager()->CloseAllModalWindows();
    // The visit has taken place by now, so neither a missing manager nor an advert that isn't
    // shown matters.
    if (IAdManager* const adverts = uiContext_->AdManager())
        static_cast<void>(adverts->PotentiallyShowInterstitialAd(IAdManagerInterstitialAdTypes::ViewContainer));
}

void UIManager::ViewRandomAquarium() {
    auto* const cloud = InjectionManager()->Get<ICloudStoreManager>();
    ViewAquarium(Search::Chance, [cloud] { return cloud ? cloud->GetRandomAquarium() : nullptr; });
}
void UIManager::ViewAquariumByCode(const std::string& code) {
    auto* const cloud = InjectionManager()->Get<ICloudStoreManager>();
    // The code is copied into the request, which therefore doesn't depend on the caller's string.
    ViewAquarium(Search::Code, [cloud, code] { return cloud ? cloud->GetAquariumByServerId(code) : nullptr; });
}

// Visits the tank whose link the player has opened outside the game. Meanwhile, ignores further links.
void UIManager::ViewAquariumByCodeFromDeepLink(const std::string& code) {
    // The weak pointer serves as a flag that nobody has to reset. The question and the request
    // share the string; once both have released it, the pointer expires and the next link is
    // accepted.
    if (!openedLink_.expired()) return;
    const auto link = std::make_shared<const std::string>(code);
    openedLink_ = link;
    // An empty code leads nowhere, so the career is left out and the player isn't asked about
    // leaving a mission. OpenLink then shows the error.
    const std::shared_ptr<GameReal> career = code.empty() ? nullptr : Career();
    if (!career || !career->CurrentMissionOrNull()) return OpenLink(link);
    ShowYesNoMessage(Texts().MissionExitConfirmationMessage(), Fn(this, [this, link] { OpenLink(link); }), {}, {});
}

void UIManager::OpenLink(const std::shared_ptr<const std::string>& link) {
    const std::string& code = *link;
    if (code.empty()) return ShowErrorOfVisit(VisitResults::ErrorNoAquariumFound, Search::Link);
    // Links can arrive before a game is loaded. In that case nothing is remembered, and
    // ViewAquarium deals with the missing game.
    if (game_) // the window for codes proposes it next time
        uiContext_->SessionManager()->WindowData().Remember(ModalWindowTypes::Social,
                                                            std::make_shared<ModalWindowSocialSessionData>(code));
    auto* const cloud = InjectionManager()->Get<ICloudStoreManager>();
    // Captures the shared pointer and not a copy of the text, unlike the search by code. This
    // keeps openedLink_ from expiring while the request exists; a copy would let a second link in.
    ViewAquarium(Search::Link, [cloud, link] { return cloud ? cloud->GetAquariumByServerId(*link) : nullptr; });
}

void UIManager::ViewPublishedAquarium(const PublishedAquariumInformation& information) {
    if (!CheckGameLoaded()) return;
    try {
        // The data is already there, so no backend is needed. Errors are caught here because no
        // request lies in between to do it.
        Visit(information, true);
    } catch (...) {
        uiContext_->AnalyticsManager()->ReportException(std::current_exception());
        ShowErrorOfVisit(VisitResults::ErrorInternal, Search::Code);
    }
}

void UIManager::ShowPublishedAquariumsUnusedNowDummy(const std::shared_ptr<FriendEncapsulation>& player) {
    if (!CheckGameLoaded() || !player) return;
    using Tanks = FriendEncapsulation::Aquariums;
    WaitFor<Tanks>([player] { return player->GetAquariumEncapsulations(); }, {},
                   [this](const Tanks& tanks) {
                       if (tanks.empty()) return ShowErrorOfVisit(VisitResults::ErrorNoAquariumFound, Search::Code);
                       Aquarium* const visited = game_->AquariumWorkingOn();
                       // Looks for the tank that is being visited, so the window can start with
                       // it. Entries without information are skipped, and if nothing matches, the
                       // window gets null because the end iterator must not be read.
                       const auto present = std::ranges::find_if(tanks, [visited](const auto& tank) {
                           const auto& information = tank->ToPublishedAquariumInformation();
                           return visited && information &&
                                  information->Aquarium->CreationData.IdOrNoneForCreateNew == visited->Id();
                       });
                       windows_->Show(ChoiceWindow::Of(
                           PublishedAquariumsWindow{tanks, present == tanks.end() ? nullptr : *present}));
                   });
}

} // namespace kt7
