/*
 * Describes each kind of container through one small class that answers questions about limits,
 * sizes, matching items and defaults. A shared template base fixes the container type at compile
 * time and holds a reference to the catalogue, which derived classes reach through Catalogue().
 * The aquarium and habitat classes also keep their own type, set once at construction, and an
 * optional list of creatures. The nursery and mini game classes add only fixed answers, and
 * storage needs nothing beyond the base.
 */
#pragma once

#include "contracts/containers/AquariumTypes.h"
#include "contracts/containers/ContainerSizes.h"
#include "contracts/containers/ContainerTypes.h"
#include "contracts/containers/HabitatTypes.h"
#include "contracts/gfx/IGfxContainerPrototypes.h"
#include "engine/contract/tank/HabitatType.h"

#include <optional>
#include <vector>

namespace kt7 {

class GfxGamePrototype;

// The container type is a template argument, so no object has to store it. TInterface must declare
// a virtual ContainerType() with this return type, or the override below doesn't compile.
template <class TInterface, ILogicContainerPrototypeContainerTypes TheType>
class GfxContainerPrototype : public TInterface {
public:
    // Being explicit, it keeps a catalogue from turning silently into a prototype. The nursery and
    // mini game classes inherit this constructor.
    explicit GfxContainerPrototype(GfxGamePrototype& catalogue) : catalogue_(catalogue) {}

    ILogicContainerPrototypeContainerTypes ContainerType() override { return TheType; }

protected:
    // A const prototype still hands out a catalogue that can be changed, because constness doesn't
    // extend through the reference.
    GfxGamePrototype& Catalogue() const { return catalogue_; }

private:
    // Not owned: the catalogue must outlive each prototype that refers to it.
    GfxGamePrototype& catalogue_;
};

class GfxAquariumPrototype final
    : public GfxContainerPrototype<IGfxAquariumPrototype, ILogicContainerPrototypeContainerTypes::Aquarium> {
public:
    GfxAquariumPrototype(GfxGamePrototype& catalogue, ILogicAquariumPrototypeAquariumTypes type)
        : GfxContainerPrototype(catalogue), type_(type) {}

    // The limit is the same for each aquarium type, since type_ isn't consulted.
    int32_t OverallMaximumCreatureCount() override { return 50; }
    int32_t OverallMaximumDecorationCount() override { return 50; }
    float AdditionalHeightInCentimetresForAspectAwareSizeCalculation() override { return 1; }

    std::vector<IGfxPureCreaturePrototype*> GetMatchingPureCreaturePrototypes() override; // without big fish
    std::vector<IGfxDecorationPrototype*> GetMatchingDecorationPrototypes() override;
    std::vector<IGfxBackgroundPrototype*> GetMatchingBackgroundPrototypes() override;
    std::vector<IGfxGravelPrototype*> GetMatchingGravelPrototypes() override;
    std::vector<IGfxScatteredPrototype*> GetMatchingScatteredPrototypes() override;
    std::vector<IGfxLightPrototype*> GetMatchingLightPrototypes() override;

    // Returns the authored first tank for the type RectTutorial, null for others.
    std::shared_ptr<IConnectionFromGfxIContentCreationIAquariumAbstration>
    GetDefaultAquariumAbstractionOrNull(IndividualWaterTypes waterType) override;

    IGfxGravelPrototype* GetDefaultGravelPrototypeMustNotBeNull_UsedIfDefaultAquariumAbstractionIsNull(
        ILogicGravelPrototypeIndividualPositions position, ILogicGravelIndex index,
        IndividualWaterTypes waterType) override;
    // A tank built without an authored aquarium therefore starts with no background, whatever the
    // position and water type. Callers must accept null here, unlike for gravel.
    IGfxBackgroundPrototype* GetDefaultBackgroundPrototypeCanBeNull_UsedIfDefaultAquariumAbstractionIsNull(
        ILogicBackgroundPrototypeIndividualPositions, IndividualWaterTypes) override {
        return nullptr;
    }
    IGfxScatteredPrototype* GetDefaultScatteredPrototypeMustNotBeNull_UsedIfDefaultAquariumAbstractionIsNull(
        ILogicScatteredPrototypeIndividualPositions position, IndividualWaterTypes waterType) override;
    IGfxLightPrototype* GetDefaultLightPrototypeCanBeNull_UsedIfDefaultAquariumAbstractionIsNull(
        ILogicLightPrototypeIndividualPositions position, IndividualWaterTypes waterType) override;

private:
    const ILogicAquariumPrototypeAquariumTypes type_;
    // An optional without a value differs from an empty list, so "not filled yet" and "nothing
    // matches" can be told apart.
    std::optional<std::vector<IGfxPureCreaturePrototype*>> creatures_;
};

class GfxHabitatPrototype final
    : public GfxContainerPrototype<IGfxHabitatPrototype, ILogicContainerPrototypeContainerTypes::Habitat> {
public:
    GfxHabitatPrototype(GfxGamePrototype& catalogue, ILogicHabitatPrototypeHabitatTypes type);

    int GameLevelRequired() override;
    int32_t OverallMaximumCreatureCountWithoutSkills() override;
    std::vector<IGfxPureCreaturePrototype*> GetMatchingPureCreaturePrototypes() override;
    // Returns the fish of a new shallow habitat, the same ones in every game. Empty for other habitats.
    std::vector<IGfxPureCreaturePrototype*> GetDefaultCreaturePrototypes() override;

    SimpleContainerSizeStructBased DefaultSize() override;
    // True for the deep ocean only; each other habitat type gives false.
    bool CanFeedCreatures() override { return type_ == ILogicHabitatPrototypeHabitatTypes::OceanDeep; }

private:
    const ILogicHabitatPrototypeHabitatTypes type_;
    // Members are initialised in the order of their declaration, so type_ already has its value
    // when this one is set. Keep the two in this order.
    const Shoalcore::HabitatType engineType_;
    std::optional<std::vector<IGfxPureCreaturePrototype*>> creatures_;
};

class GfxNurseryPrototype final
    : public GfxContainerPrototype<IGfxNurseryPrototype, ILogicContainerPrototypeContainerTypes::Nursery> {
public:
    using GfxContainerPrototype::GfxContainerPrototype;

    int32_t OverallMaximumCreatureCount() override { return 50; }
};

using GfxStoragePrototype =
    GfxContainerPrototype<IGfxStoragePrototype, ILogicContainerPrototypeContainerTypes::Storage>;

class GfxMiniGameContainerPrototype final
    : public GfxContainerPrototype<IGfxMiniGameContainerPrototype, ILogicContainerPrototypeContainerTypes::MiniGame> {
public:
    using GfxContainerPrototype::GfxContainerPrototype;

    SimpleContainerSizeStructBased DefaultSize() override {
        // A rectangular size of 1 in each dimension, whatever the mini game.
        return SimpleContainerSizeStructBased::CreateRect(1, 1, 1);
    }
};

} // namespace kt7
