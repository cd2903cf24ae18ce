#pragma once

#include "core/identifiers/Identifier.h"

#include <cstdint>
#include <memory>
#include <span>

namespace kt7 {

enum class ILogicAquariumPrototypeAquariumTypes : int32_t;
enum class ILogicHabitatPrototypeHabitatTypes : int32_t;
enum class ILogicMiniGameContainerPrototypeMiniGameTypes : int32_t;
enum class IndividualWaterTypes : int32_t;
enum class MaturityStates : uint8_t;
class AquariumCreationParameters;
class HabitatCreationParameters;
class MiniGameContainerCreationParameters;
struct SimpleContainerSizeStructBased;

// Describes a container that doesn't exist yet. The game creates the container from this description.
class IConnectionFromGfxIContentCreationIContainerAbstration {
public:
    virtual ~IConnectionFromGfxIContentCreationIContainerAbstration();

    // Adds a creature of this kind to the container. Does nothing if no game is played, if the game doesn't know the
    // kind, or if the container is for a mini game.
    virtual void AddCreatureCreatesGarbage(const Identifier& prototypeIdentifier, MaturityStates maturityState) = 0;
};

class IConnectionFromGfxIContentCreationIAquariumAbstration
    : public virtual IConnectionFromGfxIContentCreationIContainerAbstration {
public:
    ~IConnectionFromGfxIContentCreationIAquariumAbstration() override;
    virtual std::shared_ptr<AquariumCreationParameters> GetCreationParameters() = 0;
};

class IConnectionFromGfxIContentCreationIHabitatAbstraction
    : public virtual IConnectionFromGfxIContentCreationIContainerAbstration {
public:
    ~IConnectionFromGfxIContentCreationIHabitatAbstraction() override;
    virtual std::shared_ptr<HabitatCreationParameters> GetCreationParameters() = 0;
};

class IConnectionFromGfxIContentCreationIMiniGameContainerAbstraction
    : public virtual IConnectionFromGfxIContentCreationIContainerAbstration {
public:
    ~IConnectionFromGfxIContentCreationIMiniGameContainerAbstraction() override;
    virtual std::shared_ptr<MiniGameContainerCreationParameters> GetCreationParameters() = 0;
};

using IAquariumAbstration = IConnectionFromGfxIContentCreationIAquariumAbstration;
using IHabitatAbstraction = IConnectionFromGfxIContentCreationIHabitatAbstraction;
using IMiniGameContainerAbstraction = IConnectionFromGfxIContentCreationIMiniGameContainerAbstraction;

// Creates descriptions of new containers. The functions with `gfxData` return null if no game is played or if the type
// is unknown. Those with only `data` load an authored container, or return null if that fails.
class IConnectionFromGfxIContentCreation {
public:
    virtual ~IConnectionFromGfxIContentCreation();

    virtual std::shared_ptr<IAquariumAbstration>
    CreateAquarium(ILogicAquariumPrototypeAquariumTypes aquariumType, IndividualWaterTypes waterType,
                   const SimpleContainerSizeStructBased& simpleContainerSizeStructBased,
                   const Identifier& aquariumIdOrNoneForNewId) = 0;
    virtual std::shared_ptr<IAquariumAbstration> CreateAquarium(std::span<const uint8_t> data) = 0;
    virtual std::shared_ptr<IHabitatAbstraction> CreateHabitat(ILogicHabitatPrototypeHabitatTypes habitatType,
                                                               IndividualWaterTypes waterType,
                                                               std::span<const uint8_t> gfxData) = 0;
    virtual std::shared_ptr<IHabitatAbstraction> CreateHabitat(std::span<const uint8_t> data) = 0;
    virtual std::shared_ptr<IMiniGameContainerAbstraction>
    CreateMiniGameContainer(ILogicMiniGameContainerPrototypeMiniGameTypes miniGameType, IndividualWaterTypes waterType,
                            std::span<const uint8_t> gfxData) = 0;
};

} // namespace kt7
