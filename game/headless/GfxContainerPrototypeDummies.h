/*
 * Stands in for the graphical prototypes of the game's containers, with fixed limits and sizes and
 * without any drawing. A shared template supplies the container type and holds the catalogue of
 * the game prototype, and each kind of container adds its own answers on top. Requests for
 * matching creatures, decorations and the like go straight to that catalogue, unfiltered. The
 * catalogue is held by reference, so it must outlive the containers made from it.
 */
#pragma once

#include "contracts/containers/AquariumTypes.h"
#include "contracts/containers/ContainerSizes.h"
#include "contracts/containers/ContainerTypes.h"
#include "contracts/containers/HabitatTypes.h"
#include "contracts/gfx/IGfxContainerPrototypes.h"
#include "contracts/gfx/IGfxGamePrototype.h"

#include <memory>
#include <vector>

namespace kt7 {

// Implements the part that is the same for each container interface. TheType is a template
// argument, so the type is fixed at compile time and a subclass cannot be constructed with a wrong
// one.
template <class TInterface, ILogicContainerPrototypeContainerTypes TheType>
class GfxContainerPrototypeBaseDummy : public TInterface {
public:
    explicit GfxContainerPrototypeBaseDummy(IGfxGamePrototype& catalogue) : catalogue_(catalogue) {}

    ILogicContainerPrototypeContainerTypes ContainerType() override { return TheType; }

protected:
    // Const although it hands out a mutable reference: the constness covers the prototype, not the
    // catalogue it refers to.
    IGfxGamePrototype& Catalogue() const { return catalogue_; }

private:
    IGfxGamePrototype& catalogue_;
};

// Offers everything in the catalogue as matching, whatever the water type. The methods that give a
// default take an IndividualWaterTypes but leave it unnamed, so salt and fresh water get the same
// answers.
class GfxAquariumPrototypeDummy final
    : public GfxContainerPrototypeBaseDummy<IGfxAquariumPrototype, ILogicContainerPrototypeContainerTypes::Aquarium> {
public:
    using GfxContainerPrototypeBaseDummy::GfxContainerPrototypeBaseDummy;

    int32_t OverallMaximumCreatureCount() override { return 50; }
    int32_t OverallMaximumDecorationCount() override { return 100; }
    float AdditionalHeightInCentimetresForAspectAwareSizeCalculation() override { return 20; }

    // Asks the catalogue anew at each call instead of keeping a list, so the answer follows
    // whatever the catalogue returns at that moment. The other matching methods work the same way.
    std::vector<IGfxPureCreaturePrototype*> GetMatchingPureCreaturePrototypes() override {
        return Catalogue().GetAvailablePureCreaturePrototypes();
    }
    std::vector<IGfxDecorationPrototype*> GetMatchingDecorationPrototypes() override {
        return Catalogue().GetAvailableDecorationPrototypes();
    }
    std::vector<IGfxBackgroundPrototype*> GetMatchingBackgroundPrototypes() override {
        return Catalogue().GetAvailableBackgroundPrototypes();
    }
    std::vector<IGfxGravelPrototype*> GetMatchingGravelPrototypes() override {
        return Catalogue().GetAvailableGravelPrototypes();
    }
    std::vector<IGfxScatteredPrototype*> GetMatchingScatteredPrototypes() override {
        return Catalogue().GetAvailableScatteredPrototypes();
    }
    std::vector<IGfxLightPrototype*> GetMatchingLightPrototypes() override {
        return Catalogue().GetAvailableLightPrototypes();
    }

    // Always null, which is what brings the methods below for the single defaults into use.
    std::shared_ptr<IConnectionFromGfxIContentCreationIAquariumAbstration>
        GetDefaultAquariumAbstractionOrNull(IndividualWaterTypes) override;
    // Takes its answer from GetMatchingGravelPrototypes by position, so the order of the gravels
    // in the catalogue decides which ones are the defaults.
    IGfxGravelPrototype* GetDefaultGravelPrototypeMustNotBeNull_UsedIfDefaultAquariumAbstractionIsNull(
        ILogicGravelPrototypeIndividualPositions position, ILogicGravelIndex index, IndividualWaterTypes) override;
    IGfxBackgroundPrototype* GetDefaultBackgroundPrototypeCanBeNull_UsedIfDefaultAquariumAbstractionIsNull(
        ILogicBackgroundPrototypeIndividualPositions, IndividualWaterTypes) override {
        return nullptr;
    }
    // Needs at least one scattered prototype in the catalogue, because front() on an empty vector
    // is undefined. Backgrounds and lights may be null and have no such condition.
    IGfxScatteredPrototype* GetDefaultScatteredPrototypeMustNotBeNull_UsedIfDefaultAquariumAbstractionIsNull(
        ILogicScatteredPrototypeIndividualPositions, IndividualWaterTypes) override {
        return GetMatchingScatteredPrototypes().front();
    }
    IGfxLightPrototype*
    GetDefaultLightPrototypeCanBeNull_UsedIfDefaultAquariumAbstractionIsNull(ILogicLightPrototypeIndividualPositions,
                                                                             IndividualWaterTypes) override {
        return nullptr;
    }
};

// One class serves all habitat types: type_ is the only thing that tells two habitats of the same
// catalogue apart, and the level, size, default creatures and feeding rule are derived from it.
class GfxHabitatPrototypeDummy final
    : public GfxContainerPrototypeBaseDummy<IGfxHabitatPrototype, ILogicContainerPrototypeContainerTypes::Habitat> {
public:
    GfxHabitatPrototypeDummy(IGfxGamePrototype& catalogue, ILogicHabitatPrototypeHabitatTypes type)
        : GfxContainerPrototypeBaseDummy(catalogue), type_(type) {}

    // Spreads the habitats over the levels 2 to 12 by the number of their type. Type 0 needs level
    // 2, type 10 needs level 12, and type 11 starts again at level 2.
    int GameLevelRequired() override { return static_cast<int>(type_) % 11 + 2; }
    int32_t OverallMaximumCreatureCountWithoutSkills() override { return 50; }
    std::vector<IGfxPureCreaturePrototype*> GetMatchingPureCreaturePrototypes() override {
        return Catalogue().GetAvailablePureCreaturePrototypes();
    }
    // Returns the kinds that live in the habitat, except discoveries: the game chooses those itself (see
    // Habitat::NextWildKind).
    std::vector<IGfxPureCreaturePrototype*> GetNonDiscoveries();
    // Gives the result of GetNonDiscoveries for types that are added automatically, and an empty
    // list for the others.
    std::vector<IGfxPureCreaturePrototype*> GetDefaultCreaturePrototypes() override;
    SimpleContainerSizeStructBased DefaultSize() override;
    // Feeding goes by whether the abstracted type can be bought, a different question from the one
    // that decides the default creatures.
    bool CanFeedCreatures() override {
        return HabitatAbstractedTypeExtensions::CanBuy(HabitatTypeExtensions::GetAbstractedType(type_));
    }

private:
    ILogicHabitatPrototypeHabitatTypes type_;
};

// Needs no catalogue for its own answer; it takes one because the shared constructor asks for it.
class GfxNurseryPrototypeDummy final
    : public GfxContainerPrototypeBaseDummy<IGfxNurseryPrototype, ILogicContainerPrototypeContainerTypes::Nursery> {
public:
    using GfxContainerPrototypeBaseDummy::GfxContainerPrototypeBaseDummy;

    int32_t OverallMaximumCreatureCount() override { return 50; }
};

using GfxStoragePrototypeDummy =
    GfxContainerPrototypeBaseDummy<IGfxStoragePrototype, ILogicContainerPrototypeContainerTypes::Storage>;

class GfxMiniGameContainerPrototypeDummy final
    : public GfxContainerPrototypeBaseDummy<IGfxMiniGameContainerPrototype,
                                            ILogicContainerPrototypeContainerTypes::MiniGame> {
public:
    using GfxContainerPrototypeBaseDummy::GfxContainerPrototypeBaseDummy;

    // A size of one in each direction, the same for every mini game container.
    SimpleContainerSizeStructBased DefaultSize() override {
        return SimpleContainerSizeStructBased::CreateRect(1, 1, 1);
    }
};

} // namespace kt7
