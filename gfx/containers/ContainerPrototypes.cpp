/*
 * Answers which creatures and furnishings suit a tank or habitat, and what a new one contains by
 * default. Aquariums offer nearly the whole catalogue and take its first entries as defaults,
 * unless an authored tutorial tank replaces them. Habitats ask WildSpecies for the kinds living at
 * their place and fill themselves with a repeatable random population. Creature lists are computed
 * on first use and then kept, so later changes to the catalogue don't show in them.
 */
#include "gfx/containers/ContainerPrototypes.h"

#include "contracts/furnishings/GravelTypes.h"
#include "contracts/gfx/IConnectionFromGfx.h"
#include "contracts/gfx/IContentCreation.h"
#include "engine/connector/AquascapeMissions.h"
#include "engine/contract/scene/Single.h"
#include "gfx/containers/WildSpecies.h"
#include "gfx/game/GfxGamePrototype.h"
#include "platform/maths/Random.h"

#include <array>

namespace kt7 {
namespace {

// Null for an empty list, so the defaults below are non-null only if the catalogue has an entry of
// that kind.
template <class T>
T* FirstOf(const std::vector<T*>& kinds) {
    return kinds.empty() ? nullptr : kinds.front();
}

} // namespace

std::vector<IGfxPureCreaturePrototype*> GfxAquariumPrototype::GetMatchingPureCreaturePrototypes() {
    // Tests whether the list was computed, not whether it has entries: an empty result is kept
    // too.
    if (!creatures_) {
        creatures_ = Catalogue().GetAvailablePureCreaturePrototypes();
        // Filters the prototype's own copy; the catalogue keeps big fish and unknown types.
        std::erase_if(*creatures_, [](IGfxPureCreaturePrototype* kind) {
            const ILogicCreaturePrototypeTypes type = kind->CreatureType();
            return type == ILogicCreaturePrototypeTypes::BigFish || type == ILogicCreaturePrototypeTypes::Unknown;
        });
    }
    return *creatures_;
}

std::vector<IGfxDecorationPrototype*> GfxAquariumPrototype::GetMatchingDecorationPrototypes() {
    return Catalogue().GetAvailableDecorationPrototypes();
}
std::vector<IGfxBackgroundPrototype*> GfxAquariumPrototype::GetMatchingBackgroundPrototypes() {
    return Catalogue().GetAvailableBackgroundPrototypes();
}
std::vector<IGfxGravelPrototype*> GfxAquariumPrototype::GetMatchingGravelPrototypes() {
    return Catalogue().GetAvailableGravelPrototypes();
}
std::vector<IGfxScatteredPrototype*> GfxAquariumPrototype::GetMatchingScatteredPrototypes() {
    return Catalogue().GetAvailableScatteredPrototypes();
}
std::vector<IGfxLightPrototype*> GfxAquariumPrototype::GetMatchingLightPrototypes() {
    return Catalogue().GetAvailableLightPrototypes();
}

std::shared_ptr<IAquariumAbstration> GfxAquariumPrototype::GetDefaultAquariumAbstractionOrNull(IndividualWaterTypes) {
    // Only the tutorial tank has authored contents. Null for the others makes the default
    // prototypes below apply.
    if (type_ != ILogicAquariumPrototypeAquariumTypes::RectTutorial) return nullptr;
    const auto* const missions = Shoalcore::Single<Shoalcore::MissionManager>();
    IConnectionFromGfx* const logic = Catalogue().GfxParameters().ConnectionFromGfx();
    const std::vector<uint8_t> authored = missions && logic ? missions->tutorialAquarium() : std::vector<uint8_t>();
    // The data is non-empty only if logic was non-null, so logic can be used here without another
    // check.
    return authored.empty() ? nullptr : logic->ContentCreation().CreateAquarium(authored);
}

IGfxGravelPrototype*
GfxAquariumPrototype::GetDefaultGravelPrototypeMustNotBeNull_UsedIfDefaultAquariumAbstractionIsNull(
    ILogicGravelPrototypeIndividualPositions position, ILogicGravelIndex index, IndividualWaterTypes) {
    const std::vector<IGfxGravelPrototype*> kinds = GetMatchingGravelPrototypes();
    // In Layer1, each index but 0 gets the second kind: index 2 gives kinds[1], index 0 gives
    // kinds[0]. With a single kind, or in another position, it's the first.
    const bool second = position == ILogicGravelPrototypeIndividualPositions::Layer1 && static_cast<int>(index) != 0;
    return second && kinds.size() > 1 ? kinds[1] : FirstOf(kinds);
}

IGfxScatteredPrototype*
GfxAquariumPrototype::GetDefaultScatteredPrototypeMustNotBeNull_UsedIfDefaultAquariumAbstractionIsNull(
    ILogicScatteredPrototypeIndividualPositions, IndividualWaterTypes) {
    return FirstOf(GetMatchingScatteredPrototypes());
}

IGfxLightPrototype* GfxAquariumPrototype::GetDefaultLightPrototypeCanBeNull_UsedIfDefaultAquariumAbstractionIsNull(
    ILogicLightPrototypeIndividualPositions, IndividualWaterTypes) {
    return FirstOf(GetMatchingLightPrototypes());
}

// Keeps both forms of the type: the game's for levels and the seed, the engine's for questions to
// WildSpecies.
GfxHabitatPrototype::GfxHabitatPrototype(GfxGamePrototype& catalogue, ILogicHabitatPrototypeHabitatTypes type)
    : GfxContainerPrototype(catalogue), type_(type), engineType_(Shoalcore::PlaceOfHabitat(type)) {}

int GfxHabitatPrototype::GameLevelRequired() { return HabitatTypeExtensions::GetGameLevelRequired(type_); }

int32_t GfxHabitatPrototype::OverallMaximumCreatureCountWithoutSkills() {
    return WildSpecies::MaxCreatureCount(engineType_);
}

std::vector<IGfxPureCreaturePrototype*> GfxHabitatPrototype::GetMatchingPureCreaturePrototypes() {
    if (!creatures_) creatures_ = WildSpecies::Matching(Catalogue(), engineType_, {});
    return *creatures_;
}

std::vector<IGfxPureCreaturePrototype*> GfxHabitatPrototype::GetDefaultCreaturePrototypes() {
    std::vector<IGfxPureCreaturePrototype*> population;
    // Habitats that aren't filled automatically start empty.
    if (!HabitatAbstractedTypeExtensions::AlwaysAddAutomatically(HabitatTypeExtensions::GetAbstractedType(type_)))
        return population;
    const auto candidates = WildSpecies::Matching(Catalogue(), engineType_,
                                                  {ILogicCreaturePrototypeTypes::Fish, false, GameLevelRequired()});
    // Without this return the loop below would have nothing to draw from and could never reach its
    // count.
    if (candidates.empty()) return population;
    // Seeded with the habitat's type, so the same habitat gets the same population on each call as
    // long as the candidates stay the same.
    platform::Random chance(static_cast<int>(type_));
    // The count must not be negative, as the cast would turn it into a huge number.
    const auto count = static_cast<size_t>(WildSpecies::MaxCreatureCount(engineType_));
    while (population.size() < count) {
        IGfxPureCreaturePrototype* const kind =
            candidates[static_cast<size_t>(chance.Below(static_cast<int>(candidates.size())))];
        const auto group = static_cast<size_t>(WildSpecies::GroupSize(*kind, chance));
        // The last group is cut to fit: with a count of 10 and groups of 4, the loop adds 4, 4 and
        // 2. A kind can be drawn more than once, and a group of 0 just leads to another draw.
        population.insert(population.end(), std::min(group, count - population.size()), kind);
    }
    return population;
}

SimpleContainerSizeStructBased GfxHabitatPrototype::DefaultSize() {
    return SimpleContainerSizeStructBased::CreateRect(100, 20, 100);
}

} // namespace kt7
