#pragma once

#include "contracts/trade/TradeResults.h"
#include "core/money/SimpleMonetaryValueStructBased.h"
#include "core/results/Result.h"
#include "game/containers/habitats/Habitats.h"

#include <memory>

// What missions and skills ask of habitats, as far as these answer it already.
namespace kt7::HabitatCalls {

template <class T = Habitats>
bool CanUse(T& habitats, HabitatPrototype& prototype) {
    if constexpr (requires { habitats.CanUse(prototype); }) return habitats.CanUse(prototype);
    return false;
}
template <class T = Habitats>
SimpleMonetaryValueStructBased GetPriceBuy(T& habitats, HabitatPrototype& prototype) {
    if constexpr (requires { habitats.GetPriceBuyViaPrototype(prototype); })
        return habitats.GetPriceBuyViaPrototype(prototype);
    return SimpleMonetaryValueStructBased::NotApplicable();
}
template <class T = Habitats>
Result<BuyResults> CanBuy(T& habitats, HabitatPrototype& prototype) {
    if constexpr (requires { habitats.CanBuy(prototype); }) return habitats.CanBuy(prototype);
    return Result<BuyResults>::Of(BuyResults::ErrorNotSupported);
}
template <class T = Habitats>
Result<BuyResults> Buy(T& habitats, HabitatPrototype& prototype) {
    if constexpr (requires { habitats.Buy(prototype); }) return habitats.Buy(prototype);
    return Result<BuyResults>::Of(BuyResults::ErrorNotSupported);
}
template <class T = Habitat>
bool IsDivingActively(T& habitat) {
    if constexpr (requires { habitat.IsDivingActively(); }) return habitat.IsDivingActively();
    return false;
}
template <class TResult, class TParameters, class TMission>
std::shared_ptr<TResult> CreateForMission(const TParameters& parameters, GameBase& game, TMission& mission) {
    if constexpr (requires { parameters.CreateForMission(game, mission); })
        return parameters.CreateForMission(game, mission);
    return nullptr;
}
template <class T = HabitatPrototype>
int GetDefaultCreatureAmount(T& prototype) {
    if constexpr (requires { prototype.GetMaximumCreatureAmounts(prototype.DefaultSize(), false); })
        return prototype.GetMaximumCreatureAmounts(prototype.DefaultSize(), false);
    return 0;
}

} // namespace kt7::HabitatCalls
