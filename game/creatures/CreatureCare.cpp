#include "core/helpers/RoundingHelper.h"
#include "game/creatures/Creature.h"
#include "game/missions/Missions.h"
#include "game/modes/GameReal.h"

#include <algorithm>
#include <limits>

namespace kt7 {

void Creature::SetAmountBeingFedSafely(float value) {
    amountFed_.Set(std::clamp(value, 0.0f, FoodTypeExtensions::MaxAmountFed));
    amountFedBetween0And1_.Set(std::clamp(value, 0.0f, 1.0f));
}
float Creature::HungerInSecondsDerivedFromAmountFed() {
    return amountFed_.Get() * FoodTypeExtensions::SecondsEatingForAmountFedEqualsOne;
}
bool Creature::ConsideredAsHungry() { return amountFed_.Get() < FoodTypeExtensions::MaxAmountFedToTreatAsHungryInUI; }
bool Creature::UsePercentageForFeedingInUI() {
    return LogicCreaturePrototypeTypeClassExtensions::UsePercentageFed(prototype_->CreatureType());
}

Result<FeedResults> Creature::CanFeed(Food food) {
    const float amount = FoodTypeExtensions::GetAmountBetween0AndMaxWhenEaten(food.Type);
    if (amountFed_.Get() >= amount) return Result<FeedResults>::Of(FeedResults::ErrorNotHungry);
    if (amountFed_.Get() >= FeedResultExtensions::PercentageNearlyNotHungry * amount)
        return Result<FeedResults>::Of(FeedResults::SuccessNearlyNotHungry);
    const bool affordable = Game().CanAfford(FoodTypeExtensions::GetPrice(food.Type));
    return Result<FeedResults>::Of(affordable ? FeedResults::Success : FeedResults::ErrorInsufficientFunds);
}
Result<FeedResults> Creature::Feed(Food food) {
    const Result<FeedResults> result = CanFeed(food);
    if (!FeedResultExtensions::IsSuccess(result.Value())) return result;
    if (!Game().Pay(FoodTypeExtensions::GetPrice(food.Type), "food_" + platform::EnumName(food.Type), true))
        return Result<FeedResults>::Of(FeedResults::ErrorInsufficientFunds);
    SetAmountBeingFedSafely(FoodTypeExtensions::GetAmountBetween0AndMaxWhenEaten(food.Type));
    Game().SetSaveMightBeDirty();
    return result;
}

SimpleMonetaryValueStructBased Creature::GetPriceInstantGrow(bool) { return Gfx().GetBasePriceInstantGrow(); }
int Creature::GetGamePointsInstantGrow(bool considerSkills) {
    return SkillValues::AdjustGamePoints(Game(), Gfx().GetBaseGamePointsInstantGrow(), considerSkills);
}
Result<InstantGrowResults> Creature::CanInstantGrow() {
    const auto answer = [](InstantGrowResults result) { return Result<InstantGrowResults>::Of(result); };
    if (!PermissionResultExtensions::Has(CanInstantGrowDueToType()))
        return answer(InstantGrowResults::ErrorNotSupported);
    if (IsLocked()) return answer(InstantGrowResults::ErrorLocked);
    if (!Game().CanAfford(GetPriceInstantGrow(true))) return answer(InstantGrowResults::ErrorInsufficientFunds);
    return answer(MaturityStateExtensions::CanGrowInstantly(maturityState_.Get())
                      ? InstantGrowResults::Success
                      : InstantGrowResults::ErrorCurrentlyNotAllowed);
}
Result<InstantGrowResults> Creature::InstantGrow() {
    const Result<InstantGrowResults> result = CanInstantGrow();
    if (!InstantGrowResultExtensions::IsSuccess(result.Value())) return result;
    if (!Game().Pay(GetPriceInstantGrow(true), "grow_" + prototype_->Id().Id(), true))
        return Result<InstantGrowResults>::Of(InstantGrowResults::ErrorInsufficientFunds);
    Game().AddGamePoints(GetGamePointsInstantGrow(true), true);

    const MaturityStates state = maturityState_.Get();
    GameReal* const real = Game().AsReal();
    if (MaturityStateExtensions::IsEgg(state) && real && real->Missions())
        real->Missions()->OnCreatureRaisedInNurseryViaInstantGrow(*this);
    SetMaturityState(MaturityStateExtensions::GetStateOnInstantGrow(state));
    return result;
}

void Creature::SetRemainingDeliverySeconds(float seconds) {
    remainingDeliverySeconds_.Set(seconds);
    postalDeliveryState_.Set(seconds > 0 ? PostalDeliveryStates::InDelivery : PostalDeliveryStates::Delivered);
}
float Creature::GetPostalDeliveryTimeInSeconds(bool considerSkills) {
    return prototype_->GetPostalDeliveryTimeInSeconds(considerSkills);
}
SimpleMonetaryValueStructBased Creature::GetPriceDeliverNow() { return prototype_->GetPriceDeliverNow(); }
void Creature::StartPostalDelivery() { SetRemainingDeliverySeconds(GetPostalDeliveryTimeInSeconds(true)); }

Result<PostalDeliveryResults> Creature::CanDeliverNow() {
    const auto answer = [](PostalDeliveryResults result) { return Result<PostalDeliveryResults>::Of(result); };
    if (PostalDeliveryStateExtensions::IsDelivered(postalDeliveryState_.Get()))
        return answer(PostalDeliveryResults::ErrorAlreadyDelivered);
    return answer(Game().CanAfford(GetPriceDeliverNow()) ? PostalDeliveryResults::Success
                                                         : PostalDeliveryResults::ErrorInsufficientFunds);
}
Result<PostalDeliveryResults> Creature::DeliverNow() {
    const Result<PostalDeliveryResults> result = CanDeliverNow();
    if (!PostalDeliveryResultExtensions::IsSuccess(result.Value())) return result;
    if (!Game().Pay(GetPriceDeliverNow(), "deliver_" + prototype_->Id().Id(), true))
        return Result<PostalDeliveryResults>::Of(PostalDeliveryResults::ErrorInsufficientFunds);
    ForceDelivered();
    return result;
}

SimpleMonetaryValueStructBased Creature::GetPriceBuy(const IBuyableBaseIContextBase& context) {
    return prototype_->GetPriceBuy(maturityState_.Get(), context);
}
int Creature::GetGamePointsBuy(bool considerSkills, const IBuyableBaseIContextBase& context) {
    return prototype_->GetGamePointsBuy(maturityState_.Get(), considerSkills, context);
}

SimpleMonetaryValueStructBased Creature::GetPriceSell(bool considerSkills, bool considerHappiness,
                                                      const ISellableBaseIContextBase& context) {
    if (PostalDeliveryStateExtensions::IsInDelivery(postalDeliveryState_.Get()))
        return SimpleMonetaryValueStructBased::Free();
    auto price = prototype_->GetPriceSell(maturityState_.Get(), virtualSize_.Get(), flags_, considerSkills, context);
    if (considerHappiness)
        price.Amount = RoundingHelper::RoundToInt(happiness_.Get() * static_cast<float>(price.AmountAsInt()),
                                                  RoundingOptions::RoundArithmetic);
    return price;
}
int Creature::GetGamePointsSell(bool considerSkills, bool considerHappiness, const ISellableBaseIContextBase& context) {
    if (PostalDeliveryStateExtensions::IsInDelivery(postalDeliveryState_.Get())) return 0;
    const int points =
        prototype_->GetGamePointsSell(maturityState_.Get(), virtualSize_.Get(), flags_, considerSkills, context);
    return considerHappiness ? RoundingHelper::RoundToInt(happiness_.Get() * static_cast<float>(points),
                                                          RoundingOptions::RoundArithmetic)
                             : points;
}
// Returns as many bubbles as the player's profit in coins: what the creature brings above the price of a juvenile.
int Creature::GetBubblesSell(bool considerSkills, bool considerHappiness, const ISellableBaseIContextBase& context) {
    if (PostalDeliveryStateExtensions::IsInDelivery(postalDeliveryState_.Get())) return 0;
    SimpleMonetaryValueStructBased profit = GetPriceSell(considerSkills, considerHappiness, context);
    if (!profit.SubtractWithConversion(prototype_->GetPriceBuy(MaturityStates::Juvenile, context.AsBuyableContext())))
        return 0;
    const BigInt coins = profit.Currency == Currencies::Coin      ? profit.Amount
                         : profit.Currency == Currencies::Diamond ? profit.Amount * Game().FactorDiamondsToCoins()
                                                                  : BigInt(0);
    return std::max(0, coins.ToClamped<int32_t>());
}

} // namespace kt7
