#include "game/creatures/CreatureSurroundings.h"

#include "contracts/containers/HabitatTypes.h"
#include "contracts/gfx/GfxGameEnums.h"
#include "game/containers/aquariums/Aquarium.h"
#include "game/containers/nurseries/Nursery.h"
#include "game/core/GameBase.h"
#include "game/creatures/CreaturePrototype.h"

namespace kt7 {

CreatureSurroundings CreatureSurroundings::Of(ContainerBase* containerOrNull) {
    CreatureSurroundings surroundings;
    if (!containerOrNull) return surroundings;
    surroundings.AutomateFeeding = containerOrNull->Game().AutomateFeeding();
    switch (containerOrNull->ContainerType()) {
    case ILogicContainerPrototypeContainerTypes::Storage: surroundings.DeliversPost = true; break;
    case ILogicContainerPrototypeContainerTypes::Nursery:
        surroundings.LetsLive = surroundings.IsForEggs = true;
        surroundings.AmountFedAfterwards = CreaturePrototype::InitialAmountFed;
        surroundings.Nursery = dynamic_cast<kt7::Nursery*>(containerOrNull);
        break;
    case ILogicContainerPrototypeContainerTypes::Habitat: {
        using Types = ILogicHabitatPrototypeHabitatTypes;
        const Types type = containerOrNull->Prototype()->Id().GetEnumValue<Types>();
        surroundings.LetsLive = HabitatAbstractedTypeExtensions::CanBuy(HabitatTypeExtensions::GetAbstractedType(type));
        surroundings.AmountFedAfterwards = 1.0f;
        break;
    }
    case ILogicContainerPrototypeContainerTypes::Aquarium: {
        auto* const aquarium = dynamic_cast<Aquarium*>(containerOrNull);
        if (!aquarium || !IGfxGameExtensions::IsStandard(aquarium->UseCase())) {
            surroundings.AmountFedAfterwards = 1.0f;
            break;
        }
        surroundings.LetsLive = surroundings.LetsStarve = true;
        surroundings.SecondsUntilWaterHurts = aquarium->WaterAffectsHappinessInSecondsIfNotChanged();
        surroundings.Beautifiable = aquarium;
        break;
    }
    default: break;
    }
    return surroundings;
}

float CreatureSurroundings::GrowthFactor() const {
    if (!growthFactor_) growthFactor_ = Beautifiable ? 1 + Beautifiable->GetBeautyValueFrom0To1() : 1;
    return *growthFactor_;
}

} // namespace kt7
