/*
 * Leads the player to what costs or brings in money: the shop, the small offer of packs, the
 * exchange, the bubbles bank, questions before a purchase and rewards for adverts. AskToBuy runs a
 * purchase after the player agrees and hands a failure to HandleBuyError. OfferPacks works out
 * what is missing with MissingOf, lets PacksFor choose suitable packs and opens the small shop.
 * Without a store, ShowSimpleShop falls back to the exchange or a message. Work that is done later
 * goes through Later, Fn or WaitFor, and hasShownDiscount_ remembers that the discount was
 * offered.
 */
#include "contracts/containers/StorageTypes.h"
#include "contracts/missions/IMainMission.h"
#include "contracts/screen/ITutorialManager.h"
#include "contracts/services/IAdManager.h"
#include "contracts/services/IIAPManager.h"
#include "contracts/settings/WebPages.h"
#include "contracts/texts/ILidManager.h"
#include "contracts/trade/TradeResults.h"
#include "contracts/windows/IBlockedOperation.h"
#include "contracts/windows/IShopPurchaseEncapsulation.h"
#include "core/analytics/IAnalyticsManager.h"
#include "core/dates/DateTimeReplacement.h"
#include "core/managers/IInjectionManager.h"
#include "core/results/CodeOf.h"
#include "core/threading/IThreadingManager.h"
#include "game/containers/habitats/HabitatPrototype.h"
#include "game/modes/GameReal.h"
#include "game/shop/ShopPurchaseEncapsulation.h"
#include "ui/manager/UIManager.h"
#include "ui/windows/shop/ShopRecords.h"

#include <algorithm>
#include <iterator>

namespace kt7 {

namespace {

constexpr float SecondsBeforePaidOut = 0.5f;

// Passes the wish for an advert on to the function given at construction. The context argument is
// ignored, because that function brings along what it needs.
class PaidByAdvert final : public IBlockedOperation {
public:
    using Types = IAdManagerRewardedAdTypes;
    explicit PaidByAdvert(Action<Types> watch) : watch_(std::move(watch)) {}
    void RequireRewardedAd(const IUIContext&, Types type) override { watch_(type); }

private:
    const Action<Types> watch_;
};

} // namespace

// Also false if no shop manager is registered, so callers needn't test for one.
bool UIManager::HasStore() {
    auto* const shop = InjectionManager()->Get<IIAPManager>();
    return shop && shop->HasStore();
}
void UIManager::ShowShopByClosingAllAboveOrCreatingNew(const std::shared_ptr<IShopPurchaseEncapsulation>& toScrollTo) {
    if (CheckGameLoaded()) windows_->ShowByClosingAllAbove(ShopWindow{game_, toScrollTo});
}
void UIManager::ShowShopByClosingAllAboveOrCreatingNewSaleIfExists() {
    if (!CheckGameLoaded()) return;
    auto* const shop = InjectionManager()->Get<IIAPManager>();
    // Without a manager this is false, which also keeps the next statement from using a null shop.
    // With no sale, the shop opens without a product to scroll to.
    const bool hasSale = shop && shop->HasAnyDiscountedConsumablesOrNonConsumables(true, false);
    ShowShopByClosingAllAboveOrCreatingNew(
        hasSale ? shop->Product(IIAPManagerProducts::MultiPackA).AsNewEncapsulation(*game_) : nullptr);
}
void UIManager::ShowShopFeederOrCleanerByClosingAllAboveOrCreatingNew() {
    ShowShopByClosingAllAboveOrCreatingNew(nullptr);
}
void UIManager::ShowExchange() {
    // Doesn't open a second window: the money display in the first one calls this function, too.
    if (CheckGameLoaded() && Career()) windows_->ShowIfNotOpen(ExchangeWindow{game_});
}
// Later gets a delay of two seconds. The store, the game and the career are therefore checked when
// the time is up, not at the moment the bank fills.
void UIManager::OnBubblesBankFull() { Later(2, Bind<&UIManager::ShowBubblesBankIfNotOpen>(this)); }
void UIManager::ShowBubblesBankIfNotOpen() {
    if (!HasStore()) return; // only a store turns bubbles into diamonds
    if (CheckGameLoaded() && Career()) windows_->ShowIfNotOpen(BubblesBankWindow{game_});
}

// Starts with the whole price and takes off what the player owns: a price of 100 coins with 30
// coins owned leaves 70. A currency other than the three below keeps its full amount. It needs a
// game, which OfferPacks tests before it calls this method or PacksFor.
UIManager::Price UIManager::MissingOf(const Price& wanted) const {
    Price need = wanted;
    IGame::IFunds& funds = game_->Funds();
    const auto reduce = [&](IObservableObject<BigInt>& owned) {
        // The owned amount is labelled with the wanted currency. That is only right because each
        // call below runs just for its own currency.
        static_cast<void>(need.Subtract(Price(wanted.Currency, owned.Get())));
    };
    if (wanted.Currency == Currencies::Coin) reduce(funds.Coins());
    if (wanted.Currency == Currencies::SkillPoint) reduce(funds.SkillPoints());
    if (wanted.Currency == Currencies::Diamond) reduce(funds.Diamonds());
    return need;
}

// Returns up to three packs of the currency, if possible beginning with the smallest one that covers what is missing.
std::vector<std::shared_ptr<IShopPurchaseEncapsulation>> UIManager::PacksFor(const Price& wanted) const {
    // The choice below relies on the order of this list, as it takes the first pack that covers
    // the need.
    const auto packs = game_->GetIAPsForCurrencySortedAsNewList(wanted.Currency, false);
    const Price need = MissingOf(wanted);
    const auto covers = [&need](const std::shared_ptr<IShopPurchaseEncapsulation>& pack) {
        // Packs that don't pay out an amount of money fail this cast and so never count as
        // covering.
        auto* const pays = dynamic_cast<IShopPurchaseEncapsulationConsumableWithMonetaryValue*>(pack.get());
        return pays && pays->MonetaryReward().AmountAsInt() >= need.AmountAsInt();
    };
    constexpr std::ptrdiff_t Most = 3;
    // With five packs and the second one covering, covering is 1 and first is min(1, 2) = 1, which
    // gives packs 1 to 3. If none covers, find_if stops at the end, covering is 5 and first is 2,
    // so the last three are offered. With two packs, count - Most is -1; max lifts it to 0, and
    // the end is limited to 2.
    const std::ptrdiff_t count = std::ssize(packs), covering = std::ranges::find_if(packs, covers) - packs.begin(),
                         first = std::max<std::ptrdiff_t>(0, std::min(covering, count - Most));
    return {packs.begin() + first, packs.begin() + std::min(first + Most, count)};
}

// Returns true only if the window was opened. A player who asked for the currency gets a neutral
// message and no missing amount; after a failed purchase, the message says that more is required
// and the amount goes along.
bool UIManager::OfferPacks(const Price& price, bool isAskedFor) {
    if (!game_) return false;
    const ShopSimpleWindow window{game_,
                                  isAskedFor ? Texts().GetIAPMonetaryValueMessage(price.Currency)
                                             : Texts().GetIAPMonetaryValueRequiredMessage(price.Currency),
                                  PacksFor(price), isAskedFor ? std::nullopt : std::optional(MissingOf(price))};
    // The window reads its first pack without a test, so an empty list must not get past this
    // line. If the same kind of window is already on top, no second one is stacked on it.
    if (window.Packs.empty() || uiContext_->ModalWindowManager()->IsTopmost(window.Type())) return false;
    windows_->Show(window);
    return true;
}

void UIManager::ShowSimpleShop(const Price& missingAmount) {
    if (!CheckGameLoaded()) return;
    if (!HasStore()) {
        // Only coins and diamonds lead to the exchange, and only in a career. For skill points, or
        // outside a career, the message that there is no store remains.
        const bool isExchanged =
            missingAmount.Currency == Currencies::Coin || missingAmount.Currency == Currencies::Diamond;
        return isExchanged && Career() ? ShowExchange() : ShowInfoMessage(Texts().NoStore(), {}, {});
    }
    // Nothing happens if there are no packs or the small shop is already on top, so the result
    // isn't needed.
    static_cast<void>(OfferPacks(missingAmount, true));
}

void UIManager::ShowSimpleShop(const std::shared_ptr<IIAP>& purchase) {
    if (!CheckGameLoaded() || !purchase) return;
    const std::shared_ptr<IShopPurchaseEncapsulation> offer = ShopPurchaseEncapsulation::Create(*purchase, *game_);
    // The list always holds this one offer, which satisfies the window's need for a first pack.
    windows_->Show(
        ShopSimpleWindow{.Game = game_, .Message = offer->Description(), .Packs = {offer}, .Title = offer->Title()});
}

// The flag is set only after an offer was found. A call that fails earlier, for example during the
// tutorial, uses nothing up, and a later call can try again.
bool UIManager::ShowDiscountedConsumableIfNeededOnlyOncePerColdStartedSession() {
    auto* const shop = InjectionManager()->Get<IIAPManager>();
    if (!game_ || !shop || hasShownDiscount_) return false;
    IModalWindowManager& stack = *uiContext_->ModalWindowManager();
    ITutorialManager* const tutorial = uiContext_->TutorialManager();
    // A tutorial can forbid such interruptions, and a player who already has either shop open
    // needs no hint to it.
    if ((tutorial && !tutorial->ShowConfirmationMessagesOrSimilar()) || stack.IsOpen(ModalWindowTypes::Shop) ||
        stack.IsOpen(ModalWindowTypes::ShopSimple))
        return false;
    const DateTimeReplacement now = game_->UTCNowNeverGoingBackwards();
    const auto offers = shop->DiscountableConsumables();
    const auto offer =
        std::ranges::find_if(offers, [&now](IDiscountableIAP* each) { return each->IsCurrentlyDiscounted(now); });
    if (offer == offers.end()) return false;
    hasShownDiscount_ = true;
    ShowSimpleShop(Watch(&(*offer)->Discounted()).lock());
    return true;
}

void UIManager::ShowPurchaseSucceeded(const std::shared_ptr<IIAP>& purchase, bool) {
    if (!CheckGameLoaded() || !purchase) return;
    // The callback shares ownership of the purchase, so it still exists when the delay is over,
    // even if the caller has let go of it.
    Later(SecondsBeforePaidOut, Fn(this, [this, purchase] { windows_->Show(PaidOutWindow{game_, purchase}); }));
}

// If the player lacks money, the question stays open.
void UIManager::AskToBuy(const Text& question, const Price& price, const Func<Result<BuyResults>>& buy) {
    // The returned bool tells the question whether it is done. Success gives true, and so does a
    // failure that no pack could cure; a curable one gives false. The player can then buy a pack
    // and confirm again, so buy may run more than once and has to cope with that.
    ShowConfirmationMessage(question, price,
                            Fn(this,
                               [this, price, buy] {
                                   const BuyResults result = CodeOf(buy());
                                   if (BuyResultExtensions::IsSuccess(result)) return true;
                                   HandleBuyError(result, price);
                                   return !BuyResultExtensions::CanBeHelpedWithIAP(result);
                               }),
                            {}, {});
}

void UIManager::ShowConfirmBuyHabitatForDiscovery(HabitatPrototype& kind, const Price& price,
                                                  const Func<Result<BuyResults>>& buy) {
    AskToBuy(Texts().GetUnlockHabitatConfirmation(kind.GetFixedName(*uiContext_), price), price, buy);
}
void UIManager::ShowConfirmBuyStorageLevel(int32_t currentLevel, int32_t buyLevel, const Price& price,
                                           const Func<Result<BuyResults>>& buy) {
    // The question names the slots gained between the two levels, not the total. The numbers are
    // cast without a range check, so both must be valid levels.
    const int slots = StorageLevelLevelExtensions::GetAdditionalSlotsForParameterLevel(
        static_cast<ILogicStorageLevelLevels>(currentLevel), static_cast<ILogicStorageLevelLevels>(buyLevel));
    AskToBuy(Texts().GetBuyStorageLevelConfirmation(slots, price), price, buy);
}

void UIManager::ShowBuyTimeBasedMissionHints(IMainMissionTimeBased& mission) {
    const Price price = mission.PriceShowHint();
    // The handler refers to the mission by reference, so the mission has to exist for as long as
    // the question can be answered. If it is a CallbackTarget, Fn receives it as the owner of the
    // handler, just as it receives this elsewhere. The lambda is called on the spot so that buy
    // can be const.
    const Func<Result<BuyResults>> buy = [&]() -> Func<Result<BuyResults>> {
        if (auto* const target = dynamic_cast<CallbackTarget*>(&mission))
            return Fn(target, [&mission] { return mission.BuyHints(); });
        return Fn([&mission] { return mission.BuyHints(); });
    }();
    AskToBuy(Texts().GetShowHabitatMapHints(price), price, buy);
}

void UIManager::ShowFallbackInterstitial(IAdManagerInterstitialAdTypes type, const Action<>& onClose) {
    if (!CheckGameLoaded()) return;
    const std::string page(WebPages::Fernhollow);
    if (page.empty()) return onClose(); // there is nothing to promote
    // Logged only after the checks above, so adverts that are skipped don't appear in the
    // statistics.
    uiContext_->AnalyticsManager()->LogInterstitialAd(platform::EnumName(type), "Fernhollow");
    windows_->Show(InterstitialWindow{game_, page, onClose});
}

// Returns an operation that shows an advert. `action` runs when the advert grants the reward.
std::shared_ptr<IBlockedOperation> UIManager::GetNewBlockedOperation(const Action<>& action) {
    if (!CheckGameLoaded()) return nullptr;
    using Answer = Result<IAdManagerRewardedResults>;
    const Action<> reward = InThisGame(action);
    // The callback of the advert only queues the reward. The reward itself runs on the main thread
    // in the next frame, outside the advert's own call.
    const Action<> onReward =
        Fn(this, [this, reward] { uiContext_->ThreadingManager()->ExecuteOnMainThreadNextFrame(reward); });
    // Availability is tested when the player asks for the advert, not when the operation is made,
    // since it can change in between. Without a loaded game the method has already returned null,
    // which callers must expect.
    return std::make_shared<PaidByAdvert>(Fn(this, [this, onReward](IAdManagerRewardedAdTypes type) {
        IAdManager* const adverts = uiContext_->AdManager();
        if (!adverts || IAdManagerExentensions::ReallyUnavailable(adverts->HasRewardedAd().Get()))
            return ShowErrorMessage(Texts().ErrorNoAdAvailable());
        WaitFor<Answer>([adverts, onReward, type] { return adverts->ShowRewardedAd(onReward, type); },
                        Answer::Of(IAdManagerRewardedResults::Unavailable),
                        [this](const Answer& answer) {
                            // The answer only decides whether an error is shown. The reward
                            // doesn't depend on it, as it comes through onReward.
                            const IAdManagerRewardedResults result = CodeOf(answer);
                            if (AdManagerResultExtensions::IsErrorShowMessage(result))
                                ShowErrorMessage(AdManagerResultExtensions::GetErrorString(result, *uiContext_));
                        });
    }));
}

} // namespace kt7
