#pragma once

#include "contracts/items/ItemTraits.h"

#include <cstdint>
#include <memory>
#include <vector>

namespace kt7 {

enum class ILogicBackgroundPrototypeIndividualPositions : int32_t;
enum class ILogicContainerPrototypeContainerTypes : int32_t;
enum class ILogicGravelIndex : int32_t;
enum class ILogicGravelPrototypeIndividualPositions : int32_t;
enum class ILogicLightPrototypeIndividualPositions : int32_t;
enum class ILogicScatteredPrototypeIndividualPositions : int32_t;
enum class IndividualWaterTypes : int32_t;
class IConnectionFromGfxIContentCreationIAquariumAbstration;
class IGfxBackgroundPrototype;
class IGfxDecorationPrototype;
class IGfxGravelPrototype;
class IGfxLightPrototype;
class IGfxPureCreaturePrototype;
class IGfxScatteredPrototype;
struct SimpleContainerSizeStructBased;

// The game's catalogue (IGfxGamePrototype) owns this object.
class IGfxContainerPrototype {
public:
    virtual ~IGfxContainerPrototype();

    virtual ILogicContainerPrototypeContainerTypes ContainerType() = 0;
};

class IGfxAquariumPrototype : public virtual IGfxContainerPrototype {
public:
    ~IGfxAquariumPrototype() override;

    virtual int32_t OverallMaximumCreatureCount() = 0;
    virtual int32_t OverallMaximumDecorationCount() = 0;
    virtual float AdditionalHeightInCentimetresForAspectAwareSizeCalculation() = 0;

    // The kinds that the shop offers for aquariums of this type.
    virtual std::vector<IGfxPureCreaturePrototype*> GetMatchingPureCreaturePrototypes() = 0;
    virtual std::vector<IGfxDecorationPrototype*> GetMatchingDecorationPrototypes() = 0;
    virtual std::vector<IGfxBackgroundPrototype*> GetMatchingBackgroundPrototypes() = 0;
    virtual std::vector<IGfxGravelPrototype*> GetMatchingGravelPrototypes() = 0;
    virtual std::vector<IGfxScatteredPrototype*> GetMatchingScatteredPrototypes() = 0;
    virtual std::vector<IGfxLightPrototype*> GetMatchingLightPrototypes() = 0;

    // The content of a new aquarium.
    virtual std::shared_ptr<IConnectionFromGfxIContentCreationIAquariumAbstration>
    GetDefaultAquariumAbstractionOrNull(IndividualWaterTypes waterType) = 0;
    virtual IGfxGravelPrototype* GetDefaultGravelPrototypeMustNotBeNull_UsedIfDefaultAquariumAbstractionIsNull(
        ILogicGravelPrototypeIndividualPositions position, ILogicGravelIndex index, IndividualWaterTypes waterType) = 0;
    virtual IGfxBackgroundPrototype* GetDefaultBackgroundPrototypeCanBeNull_UsedIfDefaultAquariumAbstractionIsNull(
        ILogicBackgroundPrototypeIndividualPositions position, IndividualWaterTypes waterType) = 0;
    virtual IGfxScatteredPrototype* GetDefaultScatteredPrototypeMustNotBeNull_UsedIfDefaultAquariumAbstractionIsNull(
        ILogicScatteredPrototypeIndividualPositions position, IndividualWaterTypes waterType) = 0;
    virtual IGfxLightPrototype* GetDefaultLightPrototypeCanBeNull_UsedIfDefaultAquariumAbstractionIsNull(
        ILogicLightPrototypeIndividualPositions position, IndividualWaterTypes waterType) = 0;
};

class IGfxHabitatPrototype : public virtual IGfxContainerPrototype, public virtual IGameLevelRequired {
public:
    ~IGfxHabitatPrototype() override;

    virtual int32_t OverallMaximumCreatureCountWithoutSkills() = 0;
    virtual std::vector<IGfxPureCreaturePrototype*> GetMatchingPureCreaturePrototypes() = 0;
    // Returns the kind of each creature in a new habitat.
    virtual std::vector<IGfxPureCreaturePrototype*> GetDefaultCreaturePrototypes() = 0;
    virtual SimpleContainerSizeStructBased DefaultSize() = 0;
    virtual bool CanFeedCreatures() = 0;
};

class IGfxNurseryPrototype : public virtual IGfxContainerPrototype {
public:
    ~IGfxNurseryPrototype() override;

    virtual int32_t OverallMaximumCreatureCount() = 0;
};

class IGfxStoragePrototype : public virtual IGfxContainerPrototype {
public:
    ~IGfxStoragePrototype() override;
};

class IGfxMiniGameContainerPrototype : public virtual IGfxContainerPrototype {
public:
    ~IGfxMiniGameContainerPrototype() override;

    virtual SimpleContainerSizeStructBased DefaultSize() = 0;
};

} // namespace kt7
