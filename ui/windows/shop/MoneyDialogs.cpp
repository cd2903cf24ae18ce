/*
 * Fills three money dialogs: the exchange of funds, the earnings made while the player was away,
 * and the advert for another game. Each Configure reads the record the window was opened with and
 * sets up the widgets. In the earnings dialog, Configure works out hourly amounts,
 * OnAdvertsChanged uses them to decide on the offer, and AddHour pays them, so they must be set
 * before the listener is registered. The advert dialog is driven by OnFrame, which counts down and
 * then lets ShowHead add the means to close.
 */
#include "ui/windows/shop/MoneyDialogs.h"

#include "contracts/gfx/GfxGameEnums.h"
#include "contracts/screen/IParticleManager.h"
#include "contracts/services/IAdManager.h"
#include "contracts/services/IIAPManager.h"
#include "contracts/texts/ILidManager.h"
#include "contracts/windows/IBlockedOperation.h"
#include "contracts/windows/IUIManager.h"
#include "core/dates/DateTimeReplacement.h"
#include "core/engine/IEngineManager.h"
#include "core/helpers/RoundingHelper.h"
#include "game/core/GameContextImpl.h"
#include "game/items/ExchangeOptionSpecification.h"
#include "game/modes/GameReal.h"
#include "game/skills/InvestorSkills.h"
#include "game/skills/Skills.h"
#include "platform/content/ComponentFields.h"
#include "ui/widgets/base/TextReplacementV2.h"
#include "ui/widgets/compounds/ImagesAndTexts.h"
#include "ui/widgets/compounds/Offers.h"
#include "ui/widgets/compounds/Thumbnails.h"
#include "ui/widgets/controls/ButtonReplacementV2.h"
#include "ui/windows/WindowFrames.h"

#include <algorithm>

namespace kt7 {

using Price = SimpleMonetaryValueStructBased;

// The destructors are defined here, where the includes supply widget types that the header only
// declares.
ModalWindowExchangeUI::~ModalWindowExchangeUI() = default;
ModalWindowOfflineEarningsV2UI::~ModalWindowOfflineEarningsV2UI() = default;
ModalWindowInterstitialAdUIV2::~ModalWindowInterstitialAdUIV2() = default;

// Registers the widgets by name. Configure uses them without null checks, so they must be filled
// before it runs.
void ModalWindowExchangeUI::Describe(platform::Fields<ModalWindowExchangeUI>& fields) {
    fields("Commons", &ModalWindowExchangeUI::Commons);
    fields("ExchangeOption1", &ModalWindowExchangeUI::ExchangeOption1);
    fields("ExchangeOption2", &ModalWindowExchangeUI::ExchangeOption2);
    fields("ExchangeOption3", &ModalWindowExchangeUI::ExchangeOption3);
    fields("ExchangeOption4", &ModalWindowExchangeUI::ExchangeOption4);
    fields("TextNoStore", &ModalWindowExchangeUI::TextNoStore);
}

void ModalWindowExchangeUI::Configure() {
    // The result of AsReal is dereferenced at once, so this window needs a game for which it isn't
    // null.
    GameReal& game = *Given().Game->AsReal();
    Commons->Configure(Closer(), Texts().Exchange());
    // Each option gets this callback, which runs the whole of Configure again. All four options
    // then get fresh specifications, since an exchange in one can change what the others allow.
    const Action<> again = Fn(this, [this] { Configure(); });
    ExchangeOption1->Reconfigure(game.ExchangeOptionSpecification1(), again);
    ExchangeOption2->Reconfigure(game.ExchangeOptionSpecification2(), again);
    ExchangeOption3->Reconfigure(game.ExchangeOptionSpecification3(), again);
    ExchangeOption4->Reconfigure(game.ExchangeOptionSpecification4(), again);
    IIAPManager* const store = game.GameContext().IAPManager();
    const bool hasStore = store && store->HasStore();
    // A missing store manager counts as no store. Null means that there is nothing to say, so the
    // text is hidden.
    TextNoStore->ReconfigureOrHide(hasStore ? nullptr : Texts().GetLocalizedString("iap.nostore"));
}

void ModalWindowOfflineEarningsV2UI::Describe(platform::Fields<ModalWindowOfflineEarningsV2UI>& fields) {
    fields("Commons", &ModalWindowOfflineEarningsV2UI::Commons);
    fields("TextTime", &ModalWindowOfflineEarningsV2UI::TextTime);
    fields("Coins", &ModalWindowOfflineEarningsV2UI::Coins);
    fields("GamePoints", &ModalWindowOfflineEarningsV2UI::GamePoints);
    fields("CoinsAd", &ModalWindowOfflineEarningsV2UI::CoinsAd);
    fields("GamePointsAd", &ModalWindowOfflineEarningsV2UI::GamePointsAd);
    fields("ButtonClaim", &ModalWindowOfflineEarningsV2UI::ButtonClaim);
    fields("ButtonAd", &ModalWindowOfflineEarningsV2UI::ButtonAd);
    fields("ObjectAd", &ModalWindowOfflineEarningsV2UI::ObjectAd);
}

void ModalWindowOfflineEarningsV2UI::Configure() {
    const IUIContext& ui = *UIContext();
    const OfflineEarningsWindow& given = Given();
    // Tanks stop earning after a certain time. If the player was away longer, only that time counts.
    const double most = given.Game->AsReal()->Skills().InvestorSilentTimeBoost().GetTotalSeconds(false);
    // From 99% of the limit on, the full limit counts. With a limit of 7200 seconds, 7150 seconds
    // count as 2 hours, but 3600 seconds stay 1 hour.
    const double hours = (given.Seconds >= most * 0.99f ? most : given.Seconds) / 3600;
    const auto perHour = [hours](int32_t earned) {
        // Short absences are scaled up: 30 coins in half an hour give 60 per hour. For zero hours
        // the result is 0, which avoids a division by zero and gives no reason for an offer.
        return hours > 0 ? RoundingHelper::RoundToInt(earned / hours, RoundingOptions::RoundArithmetic) : 0;
    };
    coinsPerHour_ = perHour(given.Coins);
    pointsPerHour_ = perHour(given.GamePoints);

    Commons->Configure(Closer(), Texts().OfflineEarnings());
    // The first line shows the real absence, even if it is longer than the limit in the second
    // line.
    TextTime->Reconfigure(AsDirectString(Texts().GetOfflineEarningsTimeInfo(given.Seconds)->Value() + "\n" +
                                         Texts().GetOfflineEarningsTimeInfoMax(most)->Value()));
    Coins->Reconfigure(Price(Currencies::Coin, given.Coins));
    GamePoints->Reconfigure(Price(Currencies::GamePoint, given.GamePoints));
    CoinsAd->Reconfigure(Price(Currencies::Coin, coinsPerHour_));
    GamePointsAd->Reconfigure(Price(Currencies::GamePoint, pointsPerHour_));
    ButtonClaim->Reconfigure(ButtonReplacementV2Callbacks(Texts().Okay(), {Closer(), true}));
    // Configure can run more than once. The coins are sent off only while the window is still
    // appearing and no earlier flight is waiting for OnFullyShown.
    if (!flight_ && !IsFullyShown())
        flight_ = ui.ParticleManager()->EmitMonetaryValue(Price(Currencies::Coin, given.Coins));

    IAdManager* const adverts = ui.AdManager();
    // The offer starts hidden and stays so without an advert manager. Otherwise OnAdvertsChanged
    // decides.
    ObjectAd->SetActive(false);
    if (!adverts) return;
    const Action<> onChanged = Bind<&ModalWindowOfflineEarningsV2UI::OnAdvertsChanged>(this);
    // Removing the listener first keeps repeated calls of Configure from adding it twice.
    adverts->HasRewardedAd().Unlisten(onChanged);
    adverts->HasRewardedAd().Listen(onChanged, true);
}

void ModalWindowOfflineEarningsV2UI::OnFullyShown() {
    // The coins get their target only now, when the window has stopped moving. Clearing the field
    // afterwards makes sure that the flight is handed over once.
    if (flight_) Coins->EmitMonetaryValue(flight_);
    flight_ = nullptr;
}

void ModalWindowOfflineEarningsV2UI::OnAdvertsChanged() {
    const IUIContext& ui = *UIContext();
    // One positive amount is enough: 0 coins and 3 points per hour still lead to an offer. The
    // manager can be used unchecked, because Configure registers this listener only if there is
    // one.
    const bool isOffered = (coinsPerHour_ > 0 || pointsPerHour_ > 0) &&
                           IAdManagerExentensions::MightBeAvailable(ui.AdManager()->HasRewardedAd().Get());
    ObjectAd->SetActive(isOffered);
    if (!isOffered) return;
    // The permission is a function, so the availability of the advert can be asked again later
    // instead of being fixed now.
    const auto operation = std::make_shared<OperationWithMethodAndPermission<>>(
        Bind<&ModalWindowOfflineEarningsV2UI::AddHour>(this), Fn([adverts = ui.AdManager()] {
            return adverts->RewardedAdMightBeAvailable(IAdManagerRewardedAdTypes::OfflineEarningAdditionalHour);
        }));
    ButtonAd->Reconfigure(ButtonReplacementV2Callbacks(ui, IconTypesV2::AdColored,
                                                       Texts().GetOfflineEarningsAdTimeInfo(),
                                                       operation->AsButtonEncapsulationV2Callbacks(ui)));
}

// Pays the earnings of one more hour after an advert, even if the window has closed by then.
void ModalWindowOfflineEarningsV2UI::AddHour() {
    // Ignores presses while the window is still appearing or another one lies above it.
    if (!IsTopMost() || !IsFullyShown()) return;
    // The amounts are copied, so that the payout doesn't depend on the window's fields after the
    // advert.
    const Price coins(Currencies::Coin, coinsPerHour_), points(Currencies::GamePoint, pointsPerHour_);
    // Whatever touches the window is kept apart in this action, which is bound to the window. The
    // coins must start from the button before Close.
    const Action<> leave = Fn(this, [this, coins] {
        ButtonAd->EmitMonetaryValueNow(coins);
        Close();
    });
    const std::shared_ptr<GameBase> game = Given().Game;
    // This function captures the shared game and the amounts but not the window itself. The game
    // therefore stays alive until the payout, whatever happens to the dialog.
    const auto blocked = UIContext()->UIManager()->GetNewBlockedOperation(Fn([game, coins, points, leave] {
        leave();
        static_cast<void>(game->Payout(coins, true, false));
        static_cast<void>(game->Payout(points, true, false));
    }));
    // Without a blocked operation, no advert is requested and nothing is paid.
    if (blocked) blocked->RequireRewardedAd(*UIContext(), IAdManagerRewardedAdTypes::OfflineEarningAdditionalHour);
}

namespace {

constexpr double SecondsBlocked = 5;

} // namespace

void ModalWindowInterstitialAdUIV2::Describe(platform::Fields<ModalWindowInterstitialAdUIV2>& fields) {
    fields("Commons", &ModalWindowInterstitialAdUIV2::Commons);
    fields("TextTime", &ModalWindowInterstitialAdUIV2::TextTime);
    fields("TextMessage", &ModalWindowInterstitialAdUIV2::TextMessage);
    fields("Thumbnail", &ModalWindowInterstitialAdUIV2::Thumbnail);
    fields("ButtonAction", &ModalWindowInterstitialAdUIV2::ButtonAction);
}

void ModalWindowInterstitialAdUIV2::Configure() {
    ShowHead();
    TextMessage->Reconfigure(Texts().AdFallbackFernhollowText());
    Thumbnail->Show(
        Given().Game->Get2DThumbnailInfo(IGfxGameThumbnails::AdFernhollow, Get2DThumbnailInfoUseCases::TemporaryOnly));
    // This button isn't tied to the countdown: it opens the address and closes the window at any
    // time.
    ButtonAction->Reconfigure(ButtonReplacementV2Callbacks(
        Texts().GetOnSteam(), {Closer(Fn(this,
                                         [this] {
                                             UIContext()->EngineUIManager()->OpenUrl(Given().Address);
                                             return true;
                                         })),
                               true}));
}

void ModalWindowInterstitialAdUIV2::ShowHead() {
    // Depends on timePassed_, so a later Configure keeps the means to close once the countdown is
    // over.
    Commons->Configure(timePassed_ ? std::optional(Closer()) : std::nullopt, Texts().AdFallbackFernhollowTitle());
}

void ModalWindowInterstitialAdUIV2::OnFrame() {
    if (timePassed_) return;
    const double now = DateTimeReplacement::SecondsSinceStartup();
    // The countdown begins with the first frame, so time spent on opening the window before it
    // doesn't count.
    if (startedAt_ < 0) startedAt_ = now;
    // After 2.7 seconds, 2 have passed and 3 are left. The upper bound keeps the rest from going
    // below 0 if a frame comes late, say after 30 seconds.
    const int passed = static_cast<int>(std::min(now - startedAt_, SecondsBlocked));
    const int left = static_cast<int>(SecondsBlocked) - passed;
    TextTime->Reconfigure(AsDirectString(Texts().GetSeconds(left, ILidManagerTimeUnitOptions::Short)));
    if (left > 0) return;
    // Must be set before ShowHead, which reads it. It also ends the work at the top of this method
    // for later frames.
    timePassed_ = true;
    TextTime->SetEnabled(false);
    ShowHead();
}

void ModalWindowInterstitialAdUIV2::OnClosing() { Given().OnClose(); }

BackKeyHandlerResults ModalWindowInterstitialAdUIV2::OnBackKeyPressed() {
    // Without this check, the back key would get round the countdown.
    return timePassed_ ? ModalWindowUI::OnBackKeyPressed() : BackKeyHandlerResults::NotHandledFinished;
}

} // namespace kt7
