/*
 * Brings a tank up to date after time has passed in one jump. Run removes the plants and creatures
 * whose size no longer fits their bodies, lets `twin` grow the rest and clears or recomputes the
 * carpets. Loads begun on the way are tracked by `loads_`; once they are done, Finished refreshes
 * shadows, probes and algae and calls the callback.
 */
#include "engine/tank/TankTimelapse.h"

#include "engine/contract/animals/ICreature.h"
#include "engine/contract/game/IConnectorCreature.h"
#include "engine/contract/game/IConnectorDecoration.h"
#include "engine/contract/items/IDecoration.h"
#include "engine/contract/scene/IAquariumManager.h"
#include "engine/contract/scene/Single.h"
#include "engine/tank/Aquarium.h"

#include <cmath>

namespace Shoalcore {

namespace {

constexpr float PlantOutgrown = 0.5f;    // cm between the plant's size and its body's
constexpr float CreatureOutgrown = 1.1f; // times the size of its body
constexpr float TooMuchStress = 0.9f;

} // namespace

void TankTimelapse::Run(IConnectorAquarium& twin, kt7::Action<> finished) {
    if (&twin != tank_.gfxAquarium() || Running()) return;
    loads_ = std::make_unique<PendingLoads>(kt7::Fn(this,
                                                    [](IAquariumItem* item) {
                                                        if (auto* const made = dynamic_cast<IDecoration*>(item))
                                                            made->ApplyMossSettings();
                                                    }),
                                            kt7::Bind<&TankTimelapse::Finished>(this));
    // Held until Run returns, so that Finished cannot come before the growth below has begun and
    // `shadeChanged_` is set.
    const LoadTicket untilAllHaveBegun = loads_->Begin();
    finished_ = std::move(finished);

    std::vector<IConnectorDecoration*> plants;
    const bool carpetsAnew = RemoveOutgrownPlants(plants);
    if (carpetsAnew)
        tank_.Carpets().Destroy();
    else
        RemoveStressedCarpets(twin);
    std::vector<IConnectorCreature*> creatures;
    // Walks a copy, as RemoveCreature may change the tank's own list. With a body of 10 cm, a
    // creature of 12 cm is removed and one of 10.5 cm grows in place.
    for (ICreature* creature : std::vector(tank_.creatures().begin(), tank_.creatures().end())) {
        IConnectorCreature* const life = creature->gfxCreature();
        if (life && life->SizeInCentimetres() >= CreatureOutgrown * creature->SizeInCm())
            tank_.RemoveCreature(*creature);
        else if (life)
            creatures.push_back(life);
    }

    shadeChanged_ = twin.GrowPlantsDiscrete(plants, *loads_);
    if (carpetsAnew) tank_.Carpets().Compute();
    // `|=` calls GrowCreaturesDiscrete even if the plants have already changed the shade; `||`
    // would skip it.
    shadeChanged_ |= twin.GrowCreaturesDiscrete(creatures);
}

bool TankTimelapse::RemoveOutgrownPlants(std::vector<IConnectorDecoration*>& kept) {
    bool removed = false;
    for (IDecoration* decoration : std::vector(tank_.decorations().begin(), tank_.decorations().end())) {
        IConnectorDecoration* const item = decoration->gfxDecoration();
        if (!item) continue;
        item->InvalidateSizeRange();
        if (!decoration->IsPlant()) continue;
        // Counts in both directions: beside a body of 20 cm, a plant of 20.4 cm is kept, one of
        // 20.6 or 19.4 cm is removed.
        if (std::abs(item->SizeInCentimetres() - decoration->size()) < PlantOutgrown) {
            kept.push_back(item);
            continue;
        }
        removed = true;
        item->SaveInternalState();
        tank_.RemoveDecoration(*decoration);
    }
    return removed;
}

void TankTimelapse::RemoveStressedCarpets(const IConnectorAquarium& twin) {
    // Salt water condemns plant carpets and fresh water coral carpets, whatever their stress.
    const bool plants = twin.IsSaltWater() || twin.WeightedPlantStressBetween0And1() > TooMuchStress;
    const bool corals = twin.IsFreshWater() || twin.WeightedCoralStressBetween0And1() > TooMuchStress;
    if (!plants && !corals) return;
    for (IScatteredHost* host : tank_.Carpets().Hosts()) host->RemoveStressedScatteredSurfaces(plants, corals);
}

void TankTimelapse::Finished() {
    IAquariumManager* const manager = Single<IAquariumManager>();
    if (manager) {
        manager->HandleFadingData();
        manager->SetMirrorDirty();
        if (shadeChanged_) manager->RefreshShadowAfterAquaChange();
    }
    tank_.RefreshPlantsAfterDecoOrGravelChangedPosition();
    tank_.RefreshReflectionProbes();
    if (manager && manager->NightMode()) tank_.SetNightMode(true);
    tank_.RefreshAutoAlgae();
    // Emptied before the call, so that a callback which starts another Run does not have the new
    // `finished_` cleared behind it.
    if (const kt7::Action<> finished = std::exchange(finished_, {})) finished();
}

} // namespace Shoalcore
