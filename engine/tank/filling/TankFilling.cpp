#include "engine/tank/filling/TankFilling.h"

#include "engine/base/EngineObjects.h"
#include "engine/contract/game/ConnectorManagerBase.h"
#include "engine/contract/game/IConnectorHabitat.h"
#include "engine/contract/game/IConnectorSimpleDecorationPt.h"
#include "engine/contract/items/IBackground3D.h"
#include "engine/contract/items/IGravel.h"
#include "engine/contract/items/IItemMaker.h"
#include "engine/contract/scene/IAquariumManager.h"
#include "engine/contract/scene/Single.h"
#include "engine/contract/tank/IHabitat.h"
#include "engine/items/decorations/DecorationGroup.h"
#include "engine/items/decorations/DecorationLibrary.h"
#include "engine/items/records/Background3DData.h"
#include "engine/items/records/BackgroundData.h"
#include "engine/items/records/DecoData.h"
#include "engine/items/records/DecoGroupDefinition.h"
#include "engine/maths/SeededChance.h"
#include "engine/tank/Aquarium.h"
#include "engine/tank/TankModes.h"
#include "platform/content/Content.h"
#include "platform/physics/Physics.h"
#include "platform/scene/Scene.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/World.h"

#include <algorithm>
#include <chrono>
#include <map>
#include <tuple>

namespace Shoalcore {

using namespace platform;

namespace {

constexpr auto WorkPerFrame = std::chrono::milliseconds(20); // long, as only the loading screen is visible

} // namespace

TankFilling::TankFilling(Aquarium& tank) : tank_(tank) {}
TankFilling::~TankFilling() { Stop(); }

float TankFilling::Progress() const {
    if (things_.empty()) return 1;
    return static_cast<float>(made_ + next_) / static_cast<float>(2 * things_.size());
}

Routine TankFilling::Rest() {
    if (std::chrono::steady_clock::now() - begun_ < WorkPerFrame) co_return;
    co_await NextFrame();
    begun_ = std::chrono::steady_clock::now();
}

void TankFilling::Stop() {
    tank_.StopRoutine(work_);
    if (!std::exchange(workshop_, nullptr)) return;
    ReleasePlants();
    for (; next_ < things_.size(); ++next_) { // what hasn't been placed yet
        Thing& thing = things_[next_];
        if (!thing.object || !thing.decoration) continue;
        const auto items = tank_.decorations();
        if (std::ranges::find(items, thing.decoration) != items.end())
            tank_.RemoveDecoration(*thing.decoration);
        else
            DestroyEngineObject(thing.object.Get());
    }
}

void TankFilling::EmptyTank() {
    tank_.Carpets().Destroy();
    if (tank_.gravel()) tank_.gravel()->RemoveAllScatteredSpheres();
    const std::vector<IDecoration*> decorations(tank_.decorations().begin(), tank_.decorations().end());
    for (IDecoration* decoration : decorations) tank_.RemoveDecoration(*decoration);
    const std::vector<ICreature*> creatures(tank_.creatures().begin(), tank_.creatures().end());
    for (ICreature* creature : creatures) tank_.RemoveCreature(*creature);
    tank_.RemoveBackground();
}

void TankFilling::AutoFill(const AutoAquariumDefinition& definition, int32_t seed) {
    if (!definition.IsValid()) return;
    Stop();
    definition_ = &definition;
    seed_ = seed;
    if (tank_.Kind() != AquariumKind::Habitat) {
        tank_.Light().HideColliders(true);
        EmptyTank();
    }
    workshop_ = std::make_unique<FillingWorkshop>(seed);
    if (tank_.gravel()) workshop_->Scene().Take(tank_.gravel()->sceneObject());
    random_.Reinitialise(seed);
    mirrorX_ = definition.canMirrorX && random_.NextBool();
    things_.clear();
    found_.assign(definition.items.size(), {});
    onBackground_.clear();
    next_ = made_ = 0;
    garbage_ = 0;
    begun_ = std::chrono::steady_clock::now();
    if (!IsRect(tank_.Kind())) {
        work_ = tank_.StartRoutine(Finish());
        return;
    }
    // Habitats keep their own gravel, but draw this random number all the same: else all later choices would change.
    const auto& gravels = definition.gravelData;
    const AutoAquaGravelData& gravel = gravels[static_cast<size_t>(random_.NextInt()) % gravels.size()];
    if (tank_.Kind() != AquariumKind::Habitat && tank_.gravel())
        tank_.gravel()->SetGravelData(gravel.gravelDataA, gravel.gravelDataB);
    work_ = tank_.StartRoutine(Work());
}

// Creates everything before the first thing falls, as both take numbers from the same random sequence.
Routine TankFilling::Work() {
    co_await Until{[this] {
        const IGravel* gravel = tank_.gravel();
        return !gravel || gravel->isLoaded() || gravel->LoadFailed();
    }};
    begun_ = std::chrono::steady_clock::now();
    co_await MakeObjects();
    co_await PlaceObjects();
    co_await Finish();
}

Routine TankFilling::MakeObjects() {
    if (tank_.Kind() != AquariumKind::Habitat && tank_.gravel()) {
        const Step step(*workshop_);
        MyRandom first(seed_);
        if (definition_->canMirrorX) first.NextBool();
        const auto& gravels = definition_->gravelData;
        tank_.gravel()->MakeRandom(gravels[static_cast<size_t>(first.NextInt()) % gravels.size()], seed_);
    }
    for (PlannedThing& thing : PlanFilling(tank_, *definition_, seed_, mirrorX_, random_))
        things_.push_back({.plan = std::move(thing)});
    for (; made_ < things_.size(); ++made_) {
        co_await Rest();
        const Step step(*workshop_);
        Make(things_[made_]);
    }
    const Step step(*workshop_);
    AddBackground();
}

void TankFilling::Make(Thing& thing) {
    const PlannedThing& plan = thing.plan;
    IDecoration* made = nullptr;
    if (plan.group) {
        DecorationGroup& group = DecorationGroup::Create(tank_, *plan.group, plan.place.scale.x, {});
        group.AddLoadFinishedData({}, plan.place.position, plan.place.rotation, &tank_);
        made = &group;
    } else {
        made = Single<IItemMaker>()->CreateDecoration({.identifier = plan.kind,
                                                       .seed = plan.place.seed,
                                                       .size = plan.place.scale.x,
                                                       .position = plan.place.position,
                                                       .rotation = plan.place.rotation,
                                                       .aquarium = &tank_});
    }
    if (!made) return;
    thing.object = &made->sceneObject();
    thing.decoration = made;
}

void TankFilling::AddBackground() {
    const auto& backgrounds = definition_->backgroundData;
    if (backgrounds.empty() || tank_.Kind() == AquariumKind::Habitat) return;
    const AutoAquaBackgroundData& chosen = backgrounds[static_cast<size_t>(random_.NextInt()) % backgrounds.size()];
    if (chosen.film) {
        const std::shared_ptr<BackgroundData> own =
            chosen.film->Name == "customColor" ? BackgroundData::GetForGradient(chosen.topColor, chosen.bottomColor)
                                               : nullptr;
        tank_.AddBackground(own ? *own : *chosen.film);
    } else if (chosen.rock) {
        const int32_t seed = random_.NextInt();
        IBackground3D* wall =
            Single<IItemMaker>()->CreateBackground3D(tank_, {.identifier = chosen.rock->Name, .seed = seed});
        if (!wall) return;
        tank_.AddBackground3D(wall);
        onBackground_ = chosen.scattered;
        Thing thing;
        thing.object = &wall->sceneObject();
        things_.push_back(std::move(thing));
    }
}

Routine TankFilling::PlaceObjects() {
    for (; next_ < things_.size(); ++next_) {
        Thing& thing = things_[next_];
        // Skips things that couldn't be loaded or have been removed.
        const auto lost = [&] { return !thing.object || (thing.decoration && thing.decoration->LoadFailed()); };
        co_await Until{[&] { return lost() || !thing.decoration || thing.decoration->isLoaded(); }};
        for (bool falls = true; falls;) {
            co_await Rest();
            if (lost() || !thing.decoration) break;
            const Step step(*workshop_);
            falls = !Place(thing);
        }
    }
}

// Returns false if the thing is still falling. Then it must be called again.
bool TankFilling::Place(Thing& thing) {
    IDecoration& decoration = *thing.decoration;
    PlannedThing& plan = thing.plan;
    const AutoAquaItemData& item = definition_->items[plan.item];
    if (plan.isFixed) {
        decoration.SetValidPositionAndRotation(plan.place.position, plan.place.rotation);
    } else {
        // Otherwise physics would also move the leaves around a falling thing, which takes ten times as long.
        if (!decoration.IsPlant()) tank_.Contents().FreezePlants(true);
        const AutoPlaced placed = tank_.gravel() ? decoration.PlaceForAutoDeco(workshop_->Scene(), plan.how, random_)
                                                 : AutoPlaced::FoundNoPlace;
        if (placed == AutoPlaced::StillFalling) return false;
        if (placed == AutoPlaced::FoundNoPlace) {
            tank_.RemoveDecoration(decoration);
            return true;
        }
        plan.place.position = decoration.Position();
        plan.place.rotation = decoration.Rotation();
    }
    found_[plan.item].push_back(plan.place);
    if (IHabitat* habitat = dynamic_cast<IHabitat*>(static_cast<IAquarium*>(&tank_)); habitat && plan.isPolluted) {
        const int number = garbage_++;
        if (habitat->gfxHabitat() && !habitat->gfxHabitat()->ContainsGarbageItemIdx(number))
            tank_.RemoveDecoration(decoration); // it was collected on an earlier visit
        else
            habitat->AddPollutionItem(decoration);
        return true;
    }
    const int32_t seed = RoundToInt(decoration.Position().x * 100);
    MyRandom own(seed);
    const SeededChance chance(seed);
    if (item.scattered.IsUsed()) {
        if (item.scattered.scMode != AutoScatteredMode::JustGravel)
            decoration.AddAutoScatteredSpheres(item.scattered, own);
        if (item.scattered.scMode != AutoScatteredMode::JustDeco && tank_.gravel())
            tank_.gravel()->AddAutoScatteredSpheres(item.scattered, own, decoration.Position(), decoration.size());
    }
    if (decoration.IsPlant()) decoration.SetSickness(definition_->maxMossAmount);
    return true;
}

void TankFilling::Plant() {
    RememberPlaces(tank_, *definition_, seed_, found_);
    random_.Reinitialise(seed_);
    const SeededChance chance(seed_);
    for (const MiscScatteredData& patch : definition_->gravelScatteredData)
        if (tank_.gravel()) tank_.gravel()->AddAutoScatteredSpheres(patch, random_, mirrorX_);
    for (const MiscScatteredData& patch : onBackground_)
        if (tank_.background3D()) tank_.background3D()->AddAutoScatteredSpheres(patch, random_, mirrorX_);
    tank_.RefreshPlantsAfterDecoOrGravelChangedPosition();
    tank_.ClearZones();
    workshop_->Chance = chance.Reached();
}

Routine TankFilling::GrowCarpets() {
    const std::function<bool()> isLate = [this] { return std::chrono::steady_clock::now() - begun_ >= WorkPerFrame; };
    for (size_t i = 0; i < tank_.Carpets().Hosts().size();) {
        co_await Rest();
        const std::vector<IScatteredHost*> hosts = tank_.Carpets().Hosts(); // one may have been removed
        if (i >= hosts.size()) break;
        const SeededChance chance(workshop_->Chance);
        if (hosts[i]->ComputeSomeSurfaces(isLate)) ++i;
        workshop_->Chance = chance.Reached();
    }
}

void TankFilling::ReleasePlants() { tank_.Contents().FreezePlants(!TankModes::PlantsMove(tank_.Mode())); }

Routine TankFilling::Finish() {
    workshop_->BringHome();
    co_await Rest();
    Plant();
    co_await GrowCarpets();
    const SeededChance chance(workshop_->Chance);
    workshop_.reset();
    ReleasePlants();
    tank_.Carpets().Compute(); // all have grown; this reports the change
    tank_.SetZonesAfterLoadFinished();
    IAquariumManager* manager = Single<IAquariumManager>();
    manager->HandleFadingData();
    const bool habitat = tank_.Kind() == AquariumKind::Habitat;
    if (!habitat) manager->SetMirrorDirty();
    if (definition_->mossData) {
        const auto amount = [this](float least, float most) { return Lerp(least, most, random_.NextFloat()); };
        const float first = amount(definition_->minMossAmount, definition_->maxMossAmount);
        const MossData* second = definition_->mossData2;
        const float other = second ? amount(definition_->minMossAmount2, definition_->maxMossAmount2) : 0;
        const AutoMossDataDefinition moss[] = {{definition_->mossData, 0, 0, first, 0},
                                               {second ? second : definition_->mossData, 0, 0, other, 0}};
        tank_.OverrideMossData(moss, definition_->tannin);
    }
    if (habitat) {
        tank_.SetRelativeFlow(definition_->relativeFlow);
        if (tank_.gravel()) tank_.gravel()->RefreshComplexDisplay();
    } else {
        tank_.Light().HideColliders(false);
    }
    tank_.AddAutoCreatures();
}

} // namespace Shoalcore
