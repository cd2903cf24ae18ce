/*
 * Works out which things a recipe puts into a tank, without creating them. PlanFilling goes
 * through the recipe's items in order and hands them to Planning, which puts things back into
 * fixed or remembered places or draws new ones at random. RememberPlaces stores the places that
 * were found for a recipe, seed and tank size, and a later PlanFilling with the same three takes
 * them up. The draws come from the caller's generator, so their number and order decide the
 * layout.
 */
#include "engine/tank/filling/FillingPlan.h"

#include "engine/contract/game/IConnectorSimpleDecorationPt.h"
#include "engine/contract/items/IItemMaker.h"
#include "engine/contract/scene/Single.h"
#include "engine/contract/tank/IHabitat.h"
#include "engine/items/decorations/DecorationLibrary.h"
#include "engine/items/records/DecoData.h"
#include "engine/items/records/DecoGroupDefinition.h"
#include "engine/tank/Aquarium.h"
#include "platform/content/Content.h"
#include "platform/scene/World.h"

#include <map>
#include <optional>
#include <tuple>

namespace Shoalcore {

using namespace platform;

namespace {

constexpr float FarAbove = 10'000; // cm above the tank, where things are created

// Layouts found so far, kept as a service of the World. The tank's size is part of the key, so a
// resized tank does not get places that were found for its old size.
struct FoundPlaces {
    explicit FoundPlaces(World&) {}
    using Key = std::tuple<const AutoAquariumDefinition*, int32_t, float, float, float>;
    // The outer list runs parallel to the recipe's items; an empty inner list means that nothing
    // is known for that item.
    std::map<Key, std::vector<std::vector<AutoAquaItemFixedData>>> Places;
};

FoundPlaces::Key KeyOf(const Aquarium& tank, const AutoAquariumDefinition& recipe, int32_t seed) {
    const Vector3 size = tank.bounds().Size();
    return {&recipe, seed, size.x, size.y, size.z};
}

Quaternion DrawRotation(AutoAquaRotationMode mode, MyRandom& random) {
    switch (mode) {
    case AutoAquaRotationMode::Free:
    case AutoAquaRotationMode::XZLockYFree: {
        // Drawn into separate variables because C++ leaves the order of evaluating arguments open;
        // the same seed must give the same rotation.
        const float a = random.NextFloat(), b = random.NextFloat(), c = random.NextFloat();
        const float tilt = mode == AutoAquaRotationMode::Free ? 360.0f : 5.0f;
        return FromEuler(a * tilt, b * 360, c * tilt);
    }
    case AutoAquaRotationMode::XSnapYFree: {
        const int32_t side = random.NextInt();
        const float turn = random.NextFloat();
        // A `side` of 7 gives 7 % 4 * 90 = 270 degrees.
        return FromEuler(static_cast<float>(side % 4 * 90), turn * 360, 0);
    }
    case AutoAquaRotationMode::Locked: break;
    }
    return {};
}

// "Fern&2" gives "Fern"; a name without '&' comes back whole, since substr then gets npos as its
// length.
std::string BeforeVariant(const std::string& name) { return name.substr(0, name.find('&')); }

class Planning {
public:
    Planning(const Aquarium& tank, const AutoAquariumDefinition& recipe, bool mirrorX, MyRandom& random)
        : tank_(tank), recipe_(recipe), mirrorX_(mirrorX), random_(random) {}

    void Scatter(size_t index) {
        const AutoAquaItemData& item = recipe_.items[index];
        const Vector3 size = tank_.bounds().Size();
        for (int i = 0; i < item.objectsToBePlaced; ++i) {
            const float kept = random_.NextFloat();
            if (kept <= item.discardProbability) continue;
            PlannedThing thing{.item = index, .isPolluted = item.tag == AquaItemPlaceTag::Polluted};
            thing.place.prototypeIdx = random_.NextInt() % static_cast<int32_t>(item.prototypes.size());
            thing.place.seed = random_.NextInt();
            thing.how = {.stack = item.itemShouldStack,
                         .staysStraight = item.itemStaysStraight,
                         .forDivers = thing.isPolluted,
                         .sinkInDefault = item.itemSinkInDefault,
                         .sinkInGravel = item.itemSinkInGravel,
                         .area = tank_.GetBoundsToPlaceIn(item)};
            // Only the centre changes sides, from 30 to -30 for instance; the area keeps its size.
            if (mirrorX_) thing.how.area.Center.x = -thing.how.area.Center.x;
            const std::string& prototype = item.prototypes[static_cast<size_t>(thing.place.prototypeIdx)];
            // An unknown kind ends all remaining attempts of this item.
            if (!Choose(thing, prototype, Min(size.x, size.z))) break;
            // Not yet a place in the tank: a thing of 20 cm begins 10,020 cm above the top. `how`
            // carries the area and the rules for placing it.
            thing.place.position = {0, tank_.TopY() + FarAbove + thing.place.scale.x, 0};
            // Needs the size that Choose has set: a share of 0.2 and a size of 30 cm give a depth
            // of 6 cm.
            thing.how.sinkInDefault *= thing.place.scale.x;
            thing.how.sinkInGravel *= thing.place.scale.x;
            Things.push_back(std::move(thing));
        }
    }

    void PutBack(size_t index, const std::vector<AutoAquaItemFixedData>& places) {
        const AutoAquaItemData& item = recipe_.items[index];
        for (const AutoAquaItemFixedData& place : places) {
            PlannedThing thing{
                .item = index, .isFixed = true, .isPolluted = item.tag == AquaItemPlaceTag::Polluted, .place = place};
            // Only x holds the size, so it is spread to all axes. The basis of 0 passed below is
            // not used, as Choose returns early for fixed things.
            thing.place.scale = One * place.scale.x;
            if (!Choose(thing, item.prototypes[static_cast<size_t>(place.prototypeIdx) % item.prototypes.size()], 0))
                break;
            Things.push_back(std::move(thing));
        }
    }

    std::vector<PlannedThing> Things;

private:
    // Chooses the thing's kind and, unless its place is fixed, also its size and rotation.
    bool Choose(PlannedThing& thing, const std::string& prototype, float sizeBasis) {
        const AutoAquaItemData& item = recipe_.items[thing.item];
        const auto wanted = [&] { return Lerp(item.minSizeRelative, item.maxSizeRelative, random_.NextFloat()); };
        Content& files = World::Now().Content();
        thing.group = files.Find<DecoGroupDefinition>(prototype);
        if (thing.group) {
            if (thing.isFixed) return true;
            thing.place.scale = One * (sizeBasis * wanted());
            thing.place.rotation = DrawRotation(item.rotationMode, random_);
            return true;
        }
        const IConnectorSimpleDecorationPt* const kind =
            tank_.Contents().FindPrototype(BeforeVariant(OneOfCollection(thing, prototype)));
        if (!kind) return false;
        thing.kind = kind->Identifier();
        if (thing.isFixed) return true;
        const bool plant = Single<IItemMaker>()->IsPlant(thing.kind);
        Between<float> range = kind->GetSizeMinMaxCm(tank_.bounds());
        if (tank_.Kind() == AquariumKind::Habitat) range.High = 1000;
        // For a stone in a tank 40 cm deep and wider than that, with a largest size of 30 cm and a
        // share of 0.5, this is 30 * 0.5 = 15 cm.
        const float size = plant ? thing.how.area.Size().y * wanted() : Min(range.High, sizeBasis) * wanted();
        // The inner Max keeps the limits in order if the upper one is below the lower: 12 and 8
        // give 12.
        thing.place.scale = One * Clamp(size, range.Low, Max(range.Low, range.High));
        thing.place.rotation =
            plant ? FromEuler(0, random_.NextFloat() * 360, 0) : DrawRotation(item.rotationMode, random_);
        return true;
    }

    std::string OneOfCollection(PlannedThing& thing, const std::string& prototype) {
        const DecoItemCollection* const some = World::Now().Content().Find<DecoItemCollection>(prototype);
        if (!some || some->prototypes.empty()) return prototype;
        // A fixed thing uses its stored index again instead of a draw, so it does not shift the
        // random sequence.
        const int32_t which = thing.isFixed ? thing.place.prototypeIdx : random_.NextInt();
        std::string name = some->prototypes[static_cast<size_t>(which) % some->prototypes.size()]->Name;
        const DecorationLibrary* const library = World::Now().Single<DecorationLibrary>();
        if (some->doNotUseVariants && library && name.find('&') != std::string::npos) {
            const int seed = library->GetSeedForSpecificModelledDecoration(BeforeVariant(name), name);
            // Below 0, the thing keeps the seed it had.
            if (seed >= 0) thing.place.seed = seed;
        }
        return name;
    }

    const Aquarium& tank_;
    const AutoAquariumDefinition& recipe_;
    const bool mirrorX_;
    MyRandom& random_;
};

} // namespace

std::vector<PlannedThing> PlanFilling(const Aquarium& tank, const AutoAquariumDefinition& recipe, int32_t seed,
                                      bool mirrorX, MyRandom& random) {
    // Null for a tank that is not a habitat; such a tank gets its polluted items without a check
    // of the state.
    const IHabitat* const habitat = dynamic_cast<const IHabitat*>(static_cast<const IAquarium*>(&tank));
    const auto& known = World::Now().Service<FoundPlaces>().Places;
    const auto former = recipe.seed ? known.find(KeyOf(tank, recipe, seed)) : known.end();
    Planning planning(tank, recipe, mirrorX, random);
    for (size_t i = 0; i < recipe.items.size(); ++i) {
        const AutoAquaItemData& item = recipe.items[i];
        const bool polluted = item.tag == AquaItemPlaceTag::Polluted;
        if (item.prototypes.empty() || (habitat && polluted && habitat->state() != HabitatState::Polluted)) continue;
        if (!item.fixedPositions.empty())
            planning.PutBack(i, item.fixedPositions);
        else if (former != known.end() && !former->second[i].empty())
            planning.PutBack(i, former->second[i]);
        else
            planning.Scatter(i);
    }
    // A plain return would copy the member, as only local variables are moved by themselves.
    return std::move(planning.Things);
}

void RememberPlaces(const Aquarium& tank, const AutoAquariumDefinition& recipe, int32_t seed,
                    const std::vector<std::vector<AutoAquaItemFixedData>>& found) {
    if (!recipe.seed) return;
    auto& places = World::Now().Service<FoundPlaces>().Places[KeyOf(tank, recipe, seed)];
    // PlanFilling reads one list for each item of the recipe, so `found` must have as many.
    places.resize(found.size());
    for (size_t i = 0; i < found.size(); ++i) // keeps the places of things that are missing this time
        if (!found[i].empty()) places[i] = found[i];
}

} // namespace Shoalcore
