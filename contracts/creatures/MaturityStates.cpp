#include "contracts/creatures/MaturityStates.h"

namespace kt7 {

MaturityStatesAmounts MaturityStatesAmounts::Add(const MaturityStatesAmounts& other) const {
    return {AmountEgg + other.AmountEgg, AmountJuvenile + other.AmountJuvenile, AmountAdult + other.AmountAdult,
            AmountAny + other.AmountAny};
}

int MaturityStatesAmounts::GetAmount(std::optional<MaturityStates> maturityStateOrNull) const {
    if (!maturityStateOrNull) return AmountAny;
    switch (*maturityStateOrNull) {
    case MaturityStates::Egg: return AmountEgg;
    case MaturityStates::Juvenile: return AmountJuvenile;
    case MaturityStates::Adult: return AmountAdult;
    }
    return 0;
}

int MaturityStatesAmounts::GetAmount(std::span<const MaturityStates> maturityStates) const {
    if (maturityStates.empty()) return AmountAny;
    int amount = 0;
    for (const MaturityStates state : maturityStates) amount += GetAmount(state);
    return amount;
}

int MaturityStatesAmounts::GetAmount(ILogicMaturityStatedNurserySuitabilities nurserySuitability) const {
    using namespace MaturityStateExtensions;
    return NurserySuitabilityExtensions::IsSuitable(nurserySuitability)
               ? GetAmount(std::span<const MaturityStates>(SuitableForNursery))
               : GetAmount(std::span<const MaturityStates>(UnsuitableForNursery));
}

} // namespace kt7
