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

// A container that authored content describes and the logic will build. The graphics side may add creatures first.
class IConnectionFromGfxIContentCreationIContainerAbstration {
public:
    virtual ~IConnectionFromGfxIContentCreationIContainerAbstration();

    // Looks the creature up in the game being played; without one it adds nothing.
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

// Makes containers for missions and the tutorial. Those from bytes need no game and are none when the bytes don't
// hold a container of the kind.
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
