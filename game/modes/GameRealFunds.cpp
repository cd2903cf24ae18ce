#include "game/modes/GameRealFunds.h"

#include "contracts/game/IBubblesBank.h"

namespace kt7 {

GameRealFundsImpl::GameRealFundsImpl(const GameRealFundsBalances& balances, IBubblesBank& bubblesBank,
                                     const ObservableObjectBaseContext& context)
    : bubblesBank_(bubblesBank),
      coins_(Currencies::Coin, balances.Coins, context),
      diamonds_(Currencies::Diamond, balances.Diamonds, context),
      skillPoints_(Currencies::SkillPoint, balances.SkillPoints, context),
      bubbles_(Currencies::Bubbles, balances.Bubbles, context) {
    bubbles_.Working.ResetMin(0);
    bubbles_.Working.ResetMax(bubblesBank.MaxBubblesCurrentLevel());
}

GameRealFundsImpl::~GameRealFundsImpl() = default;

GameRealFundsImpl::Balance::Balance(Currencies currency, const BigInt& amount,
                                    const ObservableObjectBaseContext& context)
    : Working(currency, amount), Published(amount, context) {}

bool GameRealFundsImpl::CanAfford(const SimpleMonetaryValueStructBased& money) {
    if (money.IsNotApplicable()) return false;
    if (money.IsWatchAd()) return true;
    const Balance* const balance = BalanceOf(money.Currency);
    return balance && balance->Working.Amount() >= money.Amount;
}

bool GameRealFundsImpl::Pay(const SimpleMonetaryValueStructBased& money) {
    if (!CanAfford(money)) return false;
    if (money.IsWatchAd()) return true;
    Balance& balance = *BalanceOf(money.Currency);
    const bool paid = balance.Working.Subtract(money.Amount);
    balance.Published.Set(balance.Working.Amount());
    return paid;
}

bool GameRealFundsImpl::SellFor(const SimpleMonetaryValueStructBased& money) {
    if (money.IsNotApplicable()) return false;
    if (money.IsWatchAd()) return true;
    Balance* const balance = BalanceOf(money.Currency);
    if (!balance) return false;
    if (balance == &bubbles_) bubbles_.Working.ResetMax(bubblesBank_.MaxBubblesCurrentLevel());
    const bool added = balance->Working.Add(money.Amount);
    balance->Published.Set(balance->Working.Amount());
    return added;
}

GameRealFundsImpl::Balance* GameRealFundsImpl::BalanceOf(Currencies currency) {
    for (Balance* const balance : {&coins_, &diamonds_, &skillPoints_, &bubbles_})
        if (balance->Working.Currency() == currency) return balance;
    return nullptr;
}

} // namespace kt7
