/*
 * Keeps the shop's products, runs temporary sales for those with a discounted twin, and saves the
 * state of both. MakeProducts builds the lists from ProductTable when they are first needed.
 * Payouts and new sales need a game, which PlayGame sets and StopPlayingGame removes; the sales
 * also use its clock. A remotely configured sale passes the checks in
 * DiscountAccordingToSaleConfigIfNeeded before DiscountNow picks a pair.
 */
#include "game/shop/IAPManagerBase.h"

#include "contracts/managers/IGameSessionManager.h"
#include "contracts/managers/IGameSessionManagerIVariousLogic.h"
#include "contracts/services/RemoteConfiguration.h"
#include "contracts/windows/IUIManager.h"
#include "core/callbacks/Guard.h"
#include "core/dates/DateTimeReplacement.h"
#include "core/managers/IInjectionManager.h"
#include "core/observables/ObservableObject.h"
#include "core/persistence/ConverterFromBytesBasedOnBinaryWriter.h"
#include "core/persistence/ConverterToBytesBasedOnBinaryWriter.h"
#include "core/results/Failures.h"
#include "core/threading/IThreadingManager.h"
#include "game/core/GameBase.h"
#include "game/missions/Missions.h"
#include "game/missions/achievements/AchievementMissions.h"
#include "game/modes/GameReal.h"
#include "platform/maths/Random.h"
#include "platform/scene/World.h"

#include <algorithm>

namespace kt7 {
namespace {

constexpr AllowedLength MostOfDetails(1'048'576);
constexpr AllowedLength MostOfPair(DiscountableIAP::MaxLengthPersistedData);
constexpr float SecondsBeforeSaleIsShown = 3;

} // namespace

IAPManagerBase::IAPManagerBase() = default;
IAPManagerBase::~IAPManagerBase() = default;

void IAPManagerBase::InjectionManagerSetCalledOnceOnly() {
    // Created here because it needs the injection manager. Availability and SetAvailability
    // dereference it, so they mustn't be called earlier.
    availability_ = std::make_unique<WritableObservableObject<IIAPManagerAvailabilities>>(
        IIAPManagerAvailabilities::UnavailableNotInitialized, ObservableObjectBaseContext(*InjectionManager()));
}

// A game that isn't a GameBase gives null here and so counts as no game.
void IAPManagerBase::PlayGame(IGame& game) { game_ = dynamic_cast<GameBase*>(&game); }
void IAPManagerBase::StopPlayingGame(IGame& game) {
    // Ignores a game that isn't the current one, so stopping the old game after starting the next
    // doesn't remove the new one.
    if (game_ == dynamic_cast<GameBase*>(&game)) game_ = nullptr;
}

void IAPManagerBase::MakeProducts() {
    // The lists are built once and then stay, since pairs_ refers to the products and
    // discountables_ points into pairs_. Product uses the enum's value as index, so the rows must
    // be in the order of the enum.
    if (!products_.empty()) return;
    for (const ProductRow& row : ProductTable::Rows())
        if (row.Parts.empty())
            products_.push_back(std::make_shared<ConsumableIAPBaseWithMonetaryValue>(*this, row));
        else
            products_.push_back(std::make_shared<ConsumableIAPBaseWithMonetaryValues>(*this, row));
    for (const IIAPManagerProducts product : ProductTable::WithTwin()) {
        const auto index = static_cast<size_t>(product);
        // The discounted twin must be the row directly behind its product: the product with value
        // 4 is paired with row 5.
        pairs_.push_back(std::make_unique<DiscountableIAP>(*products_[index], *products_[index + 1]));
        discountables_.push_back(pairs_.back().get());
    }
}

IAPBase& IAPManagerBase::Product(IIAPManagerProducts product) {
    MakeProducts();
    return *products_.at(static_cast<size_t>(product));
}

DiscountableIAP* IAPManagerBase::PairOf(IIAPManagerProducts product) {
    IIAP* const wanted = &Product(product);
    const auto pair = std::ranges::find_if(pairs_, [wanted](const auto& each) {
        // Either half finds the pair, so callers can ask with the normal or the discounted
        // product.
        return &each->Undiscounted() == wanted || &each->Discounted() == wanted;
    });
    return pair == pairs_.end() ? nullptr : pair->get();
}

IIAP& IAPManagerBase::Offered(IIAPManagerProducts product, const DateTimeReplacement& utcNow) {
    // Without a store, the caller gets exactly the product asked for. With one, asking for either
    // half gives the half that is valid now.
    DiscountableIAP* const pair = HasStore() ? PairOf(product) : nullptr;
    return pair ? pair->GetDiscountedIfSoOrUndiscounted(utcNow) : Product(product);
}

double IAPManagerBase::GetDiscountedSecondsLeft(IIAPManagerProducts product, const DateTimeReplacement& utcNow) {
    DiscountableIAP* const pair = PairOf(product);
    return pair ? pair->GetDiscountedSecondsLeft(utcNow) : 0;
}

std::span<IDiscountableIAP* const> IAPManagerBase::DiscountableConsumables() {
    if (!HasStore()) return {};
    MakeProducts();
    return discountables_;
}

bool IAPManagerBase::HasAnyDiscountedConsumablesOrNonConsumables(bool consumables, bool) {
    // The products made here are all consumables, so asking only for the others gives false.
    if (!game_ || !consumables) return false;
    const DateTimeReplacement now = game_->UTCNowNeverGoingBackwards();
    return std::ranges::any_of(DiscountableConsumables(),
                               [&now](IDiscountableIAP* each) { return each->IsCurrentlyDiscounted(now); });
}

IObservableObject<IIAPManagerAvailabilities>& IAPManagerBase::Availability() { return *availability_; }
void IAPManagerBase::SetAvailability(IIAPManagerAvailabilities availability) { availability_->Set(availability); }

void IAPManagerBase::SetPrices(std::span<const StorePrice> prices) {
    MakeProducts();
    for (const StorePrice& price : prices) {
        const auto product =
            std::ranges::find_if(products_, [&price](const auto& each) { return each->Row().Id == price.ProductId; });
        // The store may list products that the table doesn't have; they are skipped and don't
        // affect the currency either.
        if (product == products_.end()) continue;
        (*product)->InjectStoreDescription(price);
        // There is one currency for the whole shop, so the last known product in the list decides.
        currencyCode_ = price.CurrencyCode.empty() ? "??" : price.CurrencyCode;
    }
}

bool IAPManagerBase::TryActualPayout(IAPBase& product) { return game_ && product.PayOutTo(*game_); }

bool IAPManagerBase::DiscountNow(float secondsToDiscount) {
    // Allows one sale at a time. The last check also calls MakeProducts on its way, so pairs_ is
    // filled before a pair is chosen below.
    if (!game_ || !HasStore() || HasAnyDiscountedConsumablesOrNonConsumables(true, false)) return false;
    const int chosen = platform::World::Now().Chance().Below(static_cast<int>(pairs_.size()));
    pairs_[static_cast<size_t>(chosen)]->SetDiscountedNow(game_->UTCNowNeverGoingBackwards(), secondsToDiscount);
    return true;
}

bool IAPManagerBase::DiscountAccordingToSaleConfigIfNeeded(float secondsToDiscount) {
    using Remote = IRemoteConfigurationManager;
    auto* const values = InjectionManager()->Get<Remote>();
    if (!game_ || !HasStore() || !values) return false;
    const IRemoteConfigurationManagerJson value =
        values->GetValue(Remote::JsonConfigs::SaleIAP, Remote::SaleConfig::None());
    const auto* const sale = std::get_if<Remote::SaleConfig>(&value);
    // The ids have to increase from sale to sale: after sale 4, a configuration with id 4 or 3 is
    // ignored, and 5 can start.
    if (!sale || sale->IncreasingId <= lastUsedSaleId_ || !sale->IsValid() ||
        !sale->IsActiveNow(game_->UTCNowNeverGoingBackwards()))
        return false;
    // Applies only to a GameReal with missions; in other modes the sale can start regardless of
    // the days played. A player with exactly the required number of days passes.
    if (GameReal* const career = game_->AsReal(); career && career->Missions()) {
        const auto* const days = dynamic_cast<AchievementMissionPlayOnDays*>(
            career->Missions()->GetAchievementMission(IAchievementMissionTypes::PlayOnDays));
        if (days && days->TheActualNumber() < DiscountOnlyIfPlayedMoreThanDays) return false;
    }
    if (!DiscountNow(secondsToDiscount)) return false;
    // Set only after the sale has started, so one that was held up by another running sale can
    // still start later.
    lastUsedSaleId_ = sale->IncreasingId;
    if (auto* const session = InjectionManager()->Get<IGameSessionManager>())
        session->VariousLogic().SetShowSalesHint(true);
    InjectionManager()->Get<IThreadingManager>()->ExecuteOnMainThreadLater(Bind<&IAPManagerBase::ShowSale>(this),
                                                                           SecondsBeforeSaleIsShown);
    return true;
}

void IAPManagerBase::ShowSale() {
    // Looked up when the delay is over, not when the sale starts, and without a UI manager nothing
    // is shown.
    if (auto* const ui = InjectionManager()->Get<IUIManager>())
        ui->ShowDiscountedConsumableIfNeededOnlyOncePerColdStartedSession();
}

Bytes IAPManagerBase::Persist() {
    // Without the pairs, the record would contain no sales, and Unpersist would take the id and
    // the details for them.
    MakeProducts();
    ConverterToBytesBasedOnBinaryWriter writer;
    writer.WriteByteOrThrow(LatestVersion);
    for (const auto& pair : pairs_) writer.WriteBytesOrThrow(pair->Persist(), MostOfPair);
    writer.WriteIntOrThrow(lastUsedSaleId_);
    writer.WriteBytesOrThrow(PersistImplementationDetails(), MostOfDetails);
    return writer.GetBytesAndCleanup().Value();
}

// Accepts damaged data: after a failure, the game would no longer save this manager's state and so lose new purchases.
Result<> IAPManagerBase::Unpersist(const Bytes& persistedValue) {
    MakeProducts();
    const auto forgetSales = [this] {
        for (const auto& pair : pairs_) pair->Unpersist({});
        lastUsedSaleId_ = 0;
    };
    // Comes first, so that empty data or data of a newer version leaves no sale from before.
    forgetSales();
    Bytes details;
    const bool isSound = Guarded("reading the record of purchases", [&] {
        if (persistedValue.empty() || persistedValue[0] > LatestVersion) return;
        ConverterFromBytesBasedOnBinaryWriter reader(persistedValue, 1);
        std::vector<Bytes> sales;
        // Version 0 has no sales. The record doesn't say how many follow, so a change in the
        // number of pairs needs a new version.
        while (persistedValue[0] >= 1 && sales.size() < pairs_.size())
            sales.push_back(reader.ReadBytesOrThrow(MostOfPair));
        const int32_t saleId = persistedValue[0] >= 2 ? reader.ReadIntOrThrow() : 0;
        const uint32_t length = reader.ReadUIntOrThrow();
        // The reader started behind the version byte, hence the added 1. The details must stay the
        // last field, because they are taken as everything up to the end.
        details.assign(persistedValue.begin() + 1 + reader.Cleanup(), persistedValue.end()); // the last field
        if (details.size() != length || length > static_cast<uint32_t>(MostOfDetails.Count))
            throw InvalidPersistedDataException::Invalid();
        // Applied only when the whole record has been read and its length fits.
        for (size_t i = 0; i < sales.size(); ++i) pairs_[i]->Unpersist(sales[i]);
        lastUsedSaleId_ = saleId;
    });
    // Needed again because restoring one of the pairs may fail after others have already got their
    // sales back.
    if (!isSound) forgetSales();
    // Called in each case: with empty bytes if reading stopped before the details, and with the
    // bytes found if only their length was wrong.
    UnpersistImplementationDetails(details);
    return Result<>::SUCCESS;
}

} // namespace kt7
