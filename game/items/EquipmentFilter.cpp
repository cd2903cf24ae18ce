#include "game/items/EquipmentFilter.h"

#include "core/observables/ObservableObject.h"
#include "game/containers/aquariums/Aquarium.h"
#include "game/core/GameContextImpl.h"
#include "game/items/EquipmentFilterLevel.h"
#include "game/missions/Missions.h"
#include "game/modes/GameReal.h"

namespace kt7 {

using Levels = ILogicEquipmentFilterLevelLevels;

struct EquipmentFilter::State {
    State(IContainerWithEquipmentFilterAndCreatures& container, Levels currentLevel)
        : Container(container), CurrentLevel(nullptr, container.Game().GameContext().ObservableObjectContext()) {
        for (const Levels level : platform::EnumValues<Levels>()) {
            AllLevelsSorted.Add(std::make_shared<EquipmentFilterLevel>(container, level));
            if (level == Levels::None || level == currentLevel)
                CurrentLevel.Set(AllLevelsSorted.TheItems()[AllLevelsSorted.Count() - 1].get());
        }
    }

    IContainerWithEquipmentFilterAndCreatures& Container;
    ListOfEquipmentFilterLevels AllLevelsSorted;
    WritableObservableObject<EquipmentFilterLevel*> CurrentLevel;
};

EquipmentFilter::EquipmentFilter(IContainerWithEquipmentFilterAndCreatures& container, Levels currentLevel)
    : state_(std::make_unique<State>(container, currentLevel)) {}
EquipmentFilter::~EquipmentFilter() = default;

ILogicListOfEquipmentFilterLevels& EquipmentFilter::AllLevelsSorted() { return state_->AllLevelsSorted; }
IObservableObject<EquipmentFilterLevel*>& EquipmentFilter::CurrentLevel() { return state_->CurrentLevel; }

EquipmentFilterLevel* EquipmentFilter::Find(Levels level) {
    for (const auto& item : state_->AllLevelsSorted.TheItems())
        if (item->Level() == level) return item.get();
    return nullptr;
}

Result<BuyResults> EquipmentFilter::CanUpgradeTo(Levels level, IBuyableBaseIContext& context) {
    EquipmentFilterLevel* const target = Find(level);
    if (!target) return Result<BuyResults>::Of(BuyResults::ErrorUnknown);
    Result<BuyResults> result = target->CanBuy(context);
    if (!result.Success() || !BuyResultExtensions::TreatAsSuccessInUI(result.Value())) return result;
    return EquipmentFilterLevelLevelExtensions::CanUpgradeTo(state_->CurrentLevel.Get()->Level(), level)
               ? result
               : Result<BuyResults>::Of(BuyResults::ErrorCurrentlyNotAllowed);
}
Result<BuyResults> EquipmentFilter::UpgradeTo(Levels level, IBuyableBaseIContext& context) {
    const auto passed = [](const Result<BuyResults>& result) {
        return result.Success() && BuyResultExtensions::IsSuccess(result.Value());
    };
    Result<BuyResults> result = CanUpgradeTo(level, context);
    if (!passed(result)) return result;
    EquipmentFilterLevel* const target = Find(level);
    result = target->Buy(context);
    if (passed(result)) state_->CurrentLevel.Set(target);
    return result;
}
SimpleMonetaryValueStructBased EquipmentFilter::GetPriceUpgradeTo(Levels level,
                                                                  const IBuyableBaseIContextBase& context) {
    EquipmentFilterLevel* const target = Find(level);
    return target ? target->GetPriceBuy(context) : SimpleMonetaryValueStructBased::NotApplicable();
}

void EquipmentFilter::OnBought(EquipmentFilterLevel& level) {
    GameReal* const real = state_->Container.Game().AsReal();
    auto* const aquarium = dynamic_cast<Aquarium*>(&state_->Container);
    if (real && real->Missions() && aquarium) real->Missions()->OnFilterBought(level.Level(), *aquarium);
}

SimpleMonetaryValueStructBased EquipmentFilter::GetPriceSell(bool considerSkills,
                                                             const ISellableBaseIContextBase& context) {
    SimpleMonetaryValueStructBased price;
    for (const auto& level : state_->AllLevelsSorted.TheItems()) {
        price.AddWithConversion(level->GetPriceSell(considerSkills, context));
        if (level.get() == state_->CurrentLevel.Get()) break;
    }
    return price;
}

} // namespace kt7
