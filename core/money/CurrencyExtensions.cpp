#include "core/money/CurrencyExtensions.h"

#include "core/results/Failures.h"

#include <atomic>
#include <string>

namespace kt7::CurrencyExtensions {

namespace {
std::atomic<int> factorDiamondsToCoins = 10;
}

IconTypesV2 GetIconV2(Currencies currency) {
    switch (currency) {
    case Currencies::Coin: return IconTypesV2::CoinColored;
    case Currencies::Diamond: return IconTypesV2::DiamondColored;
    case Currencies::GamePoint: return IconTypesV2::XPColored;
    case Currencies::SkillPoint: return IconTypesV2::SkillColored;
    case Currencies::LevelInternalOnly: return IconTypesV2::LevelColored;
    case Currencies::Bubbles: return IconTypesV2::Info;
    }
    return IconTypesV2::None;
}

ColorsV2 GetShineColor(Currencies currency) {
    switch (currency) {
    case Currencies::Coin: return ColorsV2::ShineCoins;
    case Currencies::Diamond: return ColorsV2::ShineDiamonds;
    case Currencies::GamePoint: return ColorsV2::ShineXP;
    default: return ColorsV2::White;
    }
}

int FactorDiamondsToCoins() { return factorDiamondsToCoins; }

void SetFactorDiamondsToCoins(int factor) {
    if (factor < 1) throw ArgumentException("a diamond can't be worth " + std::to_string(factor) + " coins");
    factorDiamondsToCoins = factor;
}

} // namespace kt7::CurrencyExtensions
