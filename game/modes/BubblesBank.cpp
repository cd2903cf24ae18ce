#include "game/modes/BubblesBank.h"

#include "contracts/game/ITimeProgressedGameInfo.h"
#include "contracts/services/IIAPManager.h"
#include "core/helpers/RoundingHelper.h"
#include "game/core/GameContextImpl.h"
#include "game/modes/GameReal.h"
#include "game/shop/ProductTable.h"

#include <algorithm>

namespace kt7 {

namespace IBubblesBankExtensions {

int32_t GetMaxDiamonds(IBubblesBankLevels level) { return ProductTable::RowOf(ProductTable::ProductOf(level)).Amount; }

int32_t GetLevelInt(IBubblesBankLevels level) {
    return platform::IsDefined(level) ? static_cast<int32_t>(level) + 1 : 1;
}

IBubblesBankLevels GetNextLevel(IBubblesBankLevels level) {
    const auto next = static_cast<IBubblesBankLevels>(GetLevelInt(level));
    return platform::IsDefined(next) ? next : IBubblesBankLevels::One;
}

IIAP* GetIAP(IBubblesBankLevels level, GameBase& game) {
    IIAPManager* const shop = game.GameContext().IAPManager();
    return shop ? &shop->Product(ProductTable::ProductOf(level)) : nullptr;
}

} // namespace IBubblesBankExtensions

BubblesBank::BubblesBank(GameReal& game, const BubblesBankCreationData& creationData)
    : game_(game),
      percentageFilled_(0, game.GameContext().ObservableObjectContext()),
      currentLevel_(creationData.Level, game.GameContext().ObservableObjectContext()),
      secondsLeftToPay_(0, game.GameContext().ObservableObjectContext()),
      lastCanPayUTC_(creationData.DateTimeLastCanPayUTC),
      timesPaid_(creationData.TimesPaid) {}

BubblesBank::~BubblesBank() = default;

BubblesBankCreationData BubblesBank::GetCreationData() const {
    return {timesPaid_, currentLevel_.Get(), lastCanPayUTC_};
}

IObservableObject<BigInt>& BubblesBank::CurrentBubbles() { return game_.Funds().Bubbles(); }

BigInt BubblesBank::CurrentBubblesInDiamonds() { return CurrentBubbles().Get() / game_.DivisorBubblesToDiamonds(); }

bool BubblesBank::CanBuy() { return CurrentBubbles().Get() == MaxBubblesCurrentLevel() && secondsLeftToPay_.Get() > 0; }

int32_t BubblesBank::MaxBubblesCurrentLevel() {
    return MaxBubblesInDiamondsCurrentLevel() * game_.DivisorBubblesToDiamonds();
}

int32_t BubblesBank::MaxBubblesInDiamondsCurrentLevel() {
    return IBubblesBankExtensions::GetMaxDiamonds(currentLevel_.Get());
}

int32_t BubblesBank::BubblesPerDiamondIncludingMultiplier() {
    return RoundingHelper::RoundToInt(static_cast<float>(game_.DivisorBubblesToDiamonds()) / game_.BubblesMultiplier(),
                                      RoundingOptions::RoundArithmetic);
}

bool BubblesBank::PayOut(IBubblesBankLevels levelBought) {
    if (!Reset()) return false;
    const int32_t diamonds = IBubblesBankExtensions::GetMaxDiamonds(levelBought);
    if (!game_.Payout({Currencies::Diamond, diamonds}, true, false)) return false;
    ++timesPaid_;
    currentLevel_.Set(IBubblesBankExtensions::GetNextLevel(levelBought));
    return true;
}

std::shared_ptr<IShopPurchaseEncapsulation> BubblesBank::IAPCurrentLevel() {
    IIAP* const product = IBubblesBankExtensions::GetIAP(currentLevel_.Get(), game_);
    return product ? product->AsNewEncapsulation(game_) : nullptr;
}

void BubblesBank::TimeProgressedGame(const ITimeProgressedGameInfo& info) {
    UpdateSecondsLeft(info.UtcNowNeverGoingBackwards());
    const float filled = static_cast<float>(CurrentBubbles().Get().ToDouble());
    percentageFilled_.Set(std::clamp(filled / static_cast<float>(MaxBubblesCurrentLevel()), 0.0f, 1.0f));
}

void BubblesBank::UpdateSecondsLeft(const DateTimeReplacement& now) {
    if (lastCanPayUTC_.DateTime().IsNever()) {
        if (CurrentBubbles().Get() < MaxBubblesCurrentLevel()) return secondsLeftToPay_.Set(0);
        lastCanPayUTC_ = now;
    }
    // If the clock was set back, the time in which the full bank can be bought begins again.
    lastCanPayUTC_ = std::min(lastCanPayUTC_, now);
    const double left = SecondsCanPay - (now - lastCanPayUTC_).TotalSeconds();
    if (left <= 0) Reset();
    secondsLeftToPay_.Set(static_cast<float>(std::max(left, 0.0)));
}

bool BubblesBank::Reset() {
    if (!game_.Pay({Currencies::Bubbles, CurrentBubbles().Get()}, {}, true)) return false;
    lastCanPayUTC_ = {};
    secondsLeftToPay_.Set(0);
    currentLevel_.Set(IBubblesBankLevels::One);
    return true;
}

} // namespace kt7
