#include "game/connection/ConnectionFromGfxContentCreation.h"

#include "core/logging/Logging.h"
#include "core/persistence/BytePersister.h"
#include "game/connection/ConnectionFromGfxManager.h"
#include "game/containers/aquariums/AquariumRecord.h"
#include "game/containers/aquariums/Aquariums.h"
#include "game/containers/habitats/HabitatPrototype.h"
#include "game/containers/habitats/HabitatRecord.h"
#include "game/containers/habitats/Habitats.h"
#include "game/containers/minigames/MiniGameContainerRecord.h"
#include "game/containers/minigames/MiniGameContainers.h"
#include "game/core/GameBase.h"
#include "game/core/TypedItemPersisted.h"
#include "game/creatures/CreaturePrototype.h"
#include "game/creatures/Creatures.h"

#include <optional>
#include <type_traits>
#include <utility>

namespace kt7 {

namespace {

std::optional<CreatureCreationData> MakeCreature(const ConnectionFromGfxManager& manager, const Identifier& kind,
                                                 MaturityStates maturityState) {
    GameBase* game = manager.CurrentGame();
    const std::shared_ptr<CreaturePrototype> prototype = game ? game->Creatures().GetTheOnePrototype(kind) : nullptr;
    if (!prototype) {
        Logging::LogError(manager, "no creature " + kind.Id() + " for a container");
        return std::nullopt;
    }
    CreatureCreationData creature = prototype->GetDefaultCreationParameters(maturityState).CreationData;
    creature.GfxPersonalizationData = nullptr;
    creature.FedBetween0AndMax = 1;
    creature.CanBreedInSeconds = prototype->GetBreedIntervalInSeconds(maturityState, true);
    creature.RemainingPostalDeliveryTimeInSeconds = 0;
    return creature;
}

template <class TInterface, class TParameters>
class Abstraction final : public TInterface {
public:
    Abstraction(const ConnectionFromGfxManager& manager, TParameters parameters)
        : manager_(manager), parameters_(std::make_shared<TParameters>(std::move(parameters))) {}

    void AddCreatureCreatesGarbage(const Identifier& prototypeIdentifier, MaturityStates maturityState) override {
        // The data of mini games has no creatures.
        if constexpr (requires(TParameters & p) { p.CreationData.Creatures; })
            if (auto creature = MakeCreature(manager_, prototypeIdentifier, maturityState))
                parameters_->CreationData.Creatures.push_back(*std::move(creature));
    }
    std::shared_ptr<TParameters> GetCreationParameters() override { return parameters_; }

private:
    const ConnectionFromGfxManager& manager_;
    std::shared_ptr<TParameters> parameters_;
};

using AquariumAbstraction = Abstraction<IAquariumAbstration, AquariumCreationParameters>;
using HabitatAbstraction = Abstraction<IHabitatAbstraction, HabitatCreationParameters>;
using MiniGameAbstraction = Abstraction<IMiniGameContainerAbstraction, MiniGameContainerCreationParameters>;

template <class TAbstraction, class TContainers, class TType>
std::shared_ptr<TAbstraction> MakeDefault(const ConnectionFromGfxManager& manager, TContainers& containers, TType type,
                                          IndividualWaterTypes waterType, std::span<const uint8_t> gfxData) {
    auto* const prototype = containers.GetTheOnePrototype(type);
    if (!prototype) return nullptr;
    auto parameters = prototype->GetDefaultCreationParameters();
    parameters.CreationData.WaterType = waterType;
    if (!gfxData.empty()) parameters.CreationData.GfxData = Share(Bytes(gfxData.begin(), gfxData.end()));
    return std::make_shared<TAbstraction>(manager, std::move(parameters));
}

// Loads an authored container. Such files are encrypted with a key of their own, so that every build can read them.
Loaded<TypedItemPersisted> Load(const ConnectionFromGfxManager& manager, std::span<const uint8_t> data) {
    const BytePersister persister({*manager.InjectionManager(), PersistableKey::OfContent()},
                                  PersistenceOptions::ZipThenEncrypt);
    auto loaded = persister.LoadNoThrow<TypedItemPersisted>(data, PersistenceSystems::LocalDisk);
    return loaded.Success() ? std::move(loaded).Value() : Loaded<TypedItemPersisted>();
}

} // namespace

using ContentCreationImpl = ConnectionFromGfxManagerContentCreationImpl;

std::shared_ptr<IAquariumAbstration>
ContentCreationImpl::CreateAquarium(ILogicAquariumPrototypeAquariumTypes aquariumType, IndividualWaterTypes waterType,
                                    const SimpleContainerSizeStructBased& simpleContainerSizeStructBased,
                                    const Identifier& aquariumIdOrNoneForNewId) {
    AquariumCreationData data;
    data.Prototype = Aquariums::GetTheOnePrototypeId(aquariumType);
    data.ContainerSize = simpleContainerSizeStructBased;
    data.WaterType = waterType;
    data.CleanlinessBetween0And1 = 1;
    data.WaterChangeNeededInSeconds = IndividualWaterTypesExtensions::GetWaterChangedNeededAfterSeconds(waterType);
    data.IdOrNoneForCreateNew = aquariumIdOrNoneForNewId;
    return std::make_shared<AquariumAbstraction>(manager_, AquariumCreationParameters(std::move(data)));
}

std::shared_ptr<IAquariumAbstration> ContentCreationImpl::CreateAquarium(std::span<const uint8_t> data) {
    const auto item = Load(manager_, data);
    if (!item.Has()) return nullptr;
    auto aquarium = item->UnpersistAquarium();
    if (!aquarium.Success()) return nullptr;
    return std::make_shared<AquariumAbstraction>(manager_, AquariumCreationParameters(std::move(aquarium).Value()));
}

std::shared_ptr<IHabitatAbstraction> ContentCreationImpl::CreateHabitat(std::span<const uint8_t> data) {
    const auto item = Load(manager_, data);
    if (!item.Has()) return nullptr;
    auto habitat = item->UnpersistHabitat();
    if (!habitat.Success()) return nullptr;
    return std::make_shared<HabitatAbstraction>(manager_, HabitatCreationParameters(std::move(habitat).Value()));
}

std::shared_ptr<IHabitatAbstraction> ContentCreationImpl::CreateHabitat(ILogicHabitatPrototypeHabitatTypes habitatType,
                                                                        IndividualWaterTypes waterType,
                                                                        std::span<const uint8_t> gfxData) {
    GameBase* const game = manager_.CurrentGame();
    return game ? MakeDefault<HabitatAbstraction>(manager_, game->Habitats(), habitatType, waterType, gfxData)
                : nullptr;
}

std::shared_ptr<IMiniGameContainerAbstraction>
ContentCreationImpl::CreateMiniGameContainer(ILogicMiniGameContainerPrototypeMiniGameTypes miniGameType,
                                             IndividualWaterTypes waterType, std::span<const uint8_t> gfxData) {
    GameBase* const game = manager_.CurrentGame();
    return game ? MakeDefault<MiniGameAbstraction>(manager_, game->MiniGameContainers(), miniGameType, waterType,
                                                   gfxData)
                : nullptr;
}

} // namespace kt7
