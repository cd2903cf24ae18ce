#include "engine/tank/filling/TankFilling.h"

#include "engine/base/EngineObjects.h"
#include "engine/contract/ConnectorManagerBase.h"
#include "engine/contract/IAquariumManager.h"
#include "engine/contract/IBackground3D.h"
#include "engine/contract/IConnectorHabitat.h"
#include "engine/contract/IConnectorSimpleDecorationPt.h"
#include "engine/contract/IGravel.h"
#include "engine/contract/IHabitat.h"
#include "engine/contract/IItemMaker.h"
#include "engine/contract/Single.h"
#include "engine/items/decorations/DecorationGroup.h"
#include "engine/items/decorations/DecorationLibrary.h"
#include "engine/items/records/Background3DData.h"
#include "engine/items/records/BackgroundData.h"
#include "engine/items/records/DecoData.h"
#include "engine/items/records/DecoGroupDefinition.h"
#include "engine/maths/SeededChance.h"
#include "engine/tank/Aquarium.h"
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

constexpr float FarAbove = 10'000;                           // where things wait for their place
constexpr auto WorkPerFrame = std::chrono::milliseconds(20); // only the overlay is to be seen meanwhile

// Where a recipe's things came to rest, so that the next visit finds them there.
struct FoundPlaces {
    explicit FoundPlaces(World&) {}
    using Key = std::tuple<const AutoAquariumDefinition*, int32_t, float, float, float>;
    std::map<Key, std::vector<std::vector<AutoAquaItemFixedData>>> Places;
};

FoundPlaces::Key KeyOf(const Aquarium& tank, const AutoAquariumDefinition& definition, int32_t seed) {
    const Vector3 size = tank.bounds().Size();
    return {&definition, seed, size.x, size.y, size.z};
}

Quaternion DrawRotation(AutoAquaRotationMode mode, MyRandom& random) {
    switch (mode) {
    case AutoAquaRotationMode::Free:
    case AutoAquaRotationMode::XZLockYFree: {
        const float a = random.NextFloat(), b = random.NextFloat(), c = random.NextFloat();
        const float tilt = mode == AutoAquaRotationMode::Free ? 360.0f : 5.0f;
        return FromEuler(a * tilt, b * 360, c * tilt);
    }
    case AutoAquaRotationMode::XSnapYFree: {
        const int32_t side = random.NextInt();
        const float turn = random.NextFloat();
        return FromEuler(static_cast<float>(side % 4 * 90), turn * 360, 0);
    }
    case AutoAquaRotationMode::Locked: break;
    }
    return {};
}

std::string BeforeVariant(const std::string& name) { return name.substr(0, name.find('&')); }

} // namespace

// The scene in which things fall. While this lives, the main world of physics stands still.
class TankFilling::Workshop {
public:
    Workshop()
        : scene_(&World::Now().CreateScene("phScene" + std::to_string(World::Now().Time().RealSeconds()), true)),
          home_(&World::Now().ActiveScene()) {}
    ~Workshop() { BringHome(); }
    void BringHome() {
        if (scene_ && home_) {
            for (SceneObject* root : scene_->Roots()) home_->Take(*root);
            scene_->Unload();
        }
        scene_ = nullptr;
    }
    platform::Scene& Scene() const { return *scene_; }
    platform::Scene& Home() const { return *home_; }

private:
    Ref<platform::Scene> scene_, home_;
    ScriptedStepping stepping_;
};

// A piece of the work. Only during it is the workshop the active scene, and the shared generator the filling's own.
class TankFilling::Step {
public:
    explicit Step(TankFilling& filling) : filling_(filling), chance_(filling.chance_) {
        filling.workshop_->Scene().MakeActive();
    }
    Step(const Step&) = delete;
    Step& operator=(const Step&) = delete;
    ~Step() {
        filling_.chance_ = chance_.Reached();
        filling_.workshop_->Home().MakeActive();
    }

private:
    TankFilling& filling_;
    SeededChance chance_;
};

TankFilling::TankFilling(Aquarium& tank) : tank_(tank) {}
TankFilling::~TankFilling() { Stop(); }

float TankFilling::Progress() const {
    if (planned_.empty()) return 1;
    const float made = static_cast<float>(sortsMade_) / static_cast<float>(definition_->items.size());
    return (made + static_cast<float>(next_) / static_cast<float>(planned_.size())) / 2;
}

Routine TankFilling::Rest() {
    if (std::chrono::steady_clock::now() - begun_ < WorkPerFrame) co_return;
    co_await NextFrame();
    begun_ = std::chrono::steady_clock::now();
}

void TankFilling::Stop() {
    tank_.StopRoutine(work_);
    if (!std::exchange(workshop_, nullptr)) return;
    for (; next_ < planned_.size(); ++next_) { // what has no place yet, or hasn't loaded
        Planned& planned = planned_[next_];
        if (!planned.object || !planned.decoration) continue;
        const auto items = tank_.decorations();
        if (std::ranges::find(items, planned.decoration) != items.end())
            tank_.RemoveDecoration(*planned.decoration);
        else
            DestroyEngineObject(planned.object.Get());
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
    workshop_ = std::make_unique<Workshop>();
    if (tank_.gravel()) workshop_->Scene().Take(tank_.gravel()->sceneObject());
    chance_ = Random(seed).Save();
    random_.Reinitialise(seed);
    mirrorX_ = definition.canMirrorX && random_.NextBool();
    planned_.clear();
    found_.assign(definition.items.size(), {});
    onBackground_.clear();
    next_ = sortsMade_ = 0;
    garbage_ = 0;
    begun_ = std::chrono::steady_clock::now();
    if (!IsRect(tank_.Kind())) {
        work_ = tank_.StartRoutine(Finish());
        return;
    }
    // A habitat keeps its own gravel; the draw is made all the same.
    const auto& gravels = definition.gravelData;
    const AutoAquaGravelData& gravel = gravels[static_cast<size_t>(random_.NextInt()) % gravels.size()];
    if (tank_.Kind() != AquariumKind::Habitat && tank_.gravel())
        tank_.gravel()->SetGravelData(gravel.gravelDataA, gravel.gravelDataB);
    work_ = tank_.StartRoutine(Work());
}

// All is made before the first thing falls: both draw from one generator.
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
    const IHabitat* habitat = dynamic_cast<IHabitat*>(static_cast<IAquarium*>(&tank_));
    if (!habitat && tank_.gravel()) {
        const Step step(*this);
        MyRandom first(seed_);
        if (definition_->canMirrorX) first.NextBool();
        const auto& gravels = definition_->gravelData;
        tank_.gravel()->MakeRandom(gravels[static_cast<size_t>(first.NextInt()) % gravels.size()], seed_);
    }
    const auto& known = World::Now().Service<FoundPlaces>().Places;
    const auto former = definition_->seed ? known.find(KeyOf(tank_, *definition_, seed_)) : known.end();
    for (size_t i = 0; i < definition_->items.size(); ++i, ++sortsMade_) {
        const AutoAquaItemData& item = definition_->items[i];
        const bool polluted = item.tag == AquaItemPlaceTag::Polluted;
        if (item.prototypes.empty() || (habitat && polluted && habitat->state() != HabitatState::Polluted)) continue;
        if (!item.fixedPositions.empty())
            co_await MakeFixed(i, item.fixedPositions);
        else if (former != known.end() && !former->second[i].empty())
            co_await MakeFixed(i, former->second[i]);
        else
            co_await MakeRandom(i);
    }
    const Step step(*this);
    AddBackground();
}

Routine TankFilling::MakeRandom(size_t index) {
    const AutoAquaItemData& item = definition_->items[index];
    const Vector3 size = tank_.bounds().Size();
    for (int i = 0; i < item.objectsToBePlaced; ++i) {
        co_await Rest();
        const Step step(*this);
        const float kept = random_.NextFloat();
        if (kept <= item.discardProbability) continue;
        Planned planned;
        planned.item = index;
        planned.isPolluted = item.tag == AquaItemPlaceTag::Polluted;
        planned.place.prototypeIdx = random_.NextInt() % static_cast<int32_t>(item.prototypes.size());
        planned.place.seed = random_.NextInt();
        planned.how = {.stack = item.itemShouldStack,
                       .staysStraight = item.itemStaysStraight,
                       .sinkInDefault = item.itemSinkInDefault,
                       .sinkInGravel = item.itemSinkInGravel,
                       .area = tank_.GetBoundsToPlaceIn(item)};
        if (mirrorX_) planned.how.area.Center.x = -planned.how.area.Center.x;
        const std::string& prototype = item.prototypes[static_cast<size_t>(planned.place.prototypeIdx)];
        if (!Create(std::move(planned), prototype, Min(size.x, size.z), {})) break;
    }
}

Routine TankFilling::MakeFixed(size_t index, std::span<const AutoAquaItemFixedData> places) {
    const AutoAquaItemData& item = definition_->items[index];
    for (const AutoAquaItemFixedData& place : places) {
        co_await Rest();
        const Step step(*this);
        Planned planned;
        planned.item = index;
        planned.isFixed = true;
        planned.isPolluted = item.tag == AquaItemPlaceTag::Polluted;
        planned.place = place;
        const size_t which = static_cast<size_t>(place.prototypeIdx) % item.prototypes.size();
        if (!Create(std::move(planned), item.prototypes[which], 0, place.scale.x)) break;
    }
}

bool TankFilling::Create(Planned planned, const std::string& prototype, float sizeBasis, std::optional<float> given) {
    const AutoAquaItemData& item = definition_->items[planned.item];
    Content& files = World::Now().Files();
    const Vector3 above{0, tank_.TopY() + FarAbove, 0};
    const auto wanted = [&] { return Lerp(item.minSizeRelative, item.maxSizeRelative, random_.NextFloat()); };
    const auto keep = [&](IDecoration* made, float size) {
        if (!made) return;
        planned.object = &made->sceneObject();
        planned.decoration = made;
        planned.place.scale = {size, size, size};
        planned.how.sinkInDefault *= size;
        planned.how.sinkInGravel *= size;
        planned_.push_back(std::move(planned));
    };

    if (const DecoGroupDefinition* group = files.Find<DecoGroupDefinition>(prototype)) {
        const float size = given ? *given : sizeBasis * wanted();
        const Quaternion rotation = given ? planned.place.rotation : DrawRotation(item.rotationMode, random_);
        DecorationGroup& made = DecorationGroup::Create(tank_, *group, size, {});
        made.AddLoadFinishedData({}, given ? planned.place.position : above + AxisY * size, rotation, &tank_);
        keep(&made, size);
        return true;
    }

    std::string name = prototype;
    if (const DecoItemCollection* some = files.Find<DecoItemCollection>(prototype); some && !some->prototypes.empty()) {
        const int32_t which = given ? planned.place.prototypeIdx : random_.NextInt();
        name = some->prototypes[static_cast<size_t>(which) % some->prototypes.size()]->Name;
        const DecorationLibrary* library = World::Now().Single<DecorationLibrary>();
        if (some->doNotUseVariants && library && name.find('&') != std::string::npos) {
            const int seed = library->GetSeedForSpecificModelledDecoration(BeforeVariant(name), name);
            if (seed >= 0) planned.place.seed = seed;
        }
    }
    name = BeforeVariant(name);
    const IConnectorSimpleDecorationPt* kind = tank_.Contents().FindPrototype(name);
    if (!kind) return false;

    IItemMaker& maker = *Single<IItemMaker>();
    float size = given.value_or(0);
    Quaternion rotation = planned.place.rotation;
    if (!given) {
        const bool plant = maker.IsPlant(name);
        Between<float> range = kind->GetSizeMinMaxCm(tank_.bounds());
        if (tank_.Kind() == AquariumKind::Habitat) range.High = 1000;
        size = plant ? planned.how.area.Size().y * wanted() : Min(range.High, sizeBasis) * wanted();
        size = Clamp(size, range.Low, Max(range.Low, range.High));
        rotation = plant ? FromEuler(0, random_.NextFloat() * 360, 0) : DrawRotation(item.rotationMode, random_);
    }
    keep(maker.CreateDecoration({.identifier = kind->Identifier(),
                                 .seed = planned.place.seed,
                                 .size = size,
                                 .position = given ? planned.place.position : above + AxisY * size,
                                 .rotation = rotation,
                                 .aquarium = &tank_}),
         size);
    return true;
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
        Planned planned;
        planned.object = &wall->sceneObject();
        planned_.push_back(std::move(planned));
    }
}

Routine TankFilling::PlaceObjects() {
    for (; next_ < planned_.size(); ++next_) {
        Planned& planned = planned_[next_];
        // What has failed or is gone by now is left out.
        const auto lost = [&] { return !planned.object || (planned.decoration && planned.decoration->LoadFailed()); };
        co_await Until{[&] { return lost() || !planned.decoration || planned.decoration->isLoaded(); }};
        co_await Rest();
        if (lost() || !planned.decoration) continue;
        const Step step(*this);
        Place(planned);
    }
}

void TankFilling::Place(Planned& planned) {
    IDecoration& decoration = *planned.decoration;
    const AutoAquaItemData& item = definition_->items[planned.item];
    if (planned.isFixed) {
        decoration.SetValidPositionAndRotation(planned.place.position, planned.place.rotation);
    } else {
        if (!tank_.gravel() || !decoration.PlaceForAutoDeco(workshop_->Scene(), planned.how, random_)) {
            tank_.RemoveDecoration(decoration);
            return;
        }
        planned.place.position = decoration.Position();
        planned.place.rotation = decoration.Rotation();
    }
    found_[planned.item].push_back(planned.place);
    if (IHabitat* habitat = dynamic_cast<IHabitat*>(static_cast<IAquarium*>(&tank_)); habitat && planned.isPolluted) {
        const int number = garbage_++;
        if (habitat->gfxHabitat() && !habitat->gfxHabitat()->ContainsGarbageItemIdx(number))
            tank_.RemoveDecoration(decoration); // collected already
        else
            habitat->AddPollutionItem(decoration);
        return;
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
}

void TankFilling::Plant() {
    if (definition_->seed) {
        auto& places = World::Now().Service<FoundPlaces>().Places[KeyOf(tank_, *definition_, seed_)];
        places.resize(found_.size());
        for (size_t i = 0; i < found_.size(); ++i) // what lies there on some visits only, too
            if (!found_[i].empty()) places[i] = found_[i];
    }
    random_.Reinitialise(seed_);
    const SeededChance chance(seed_);
    for (const MiscScatteredData& patch : definition_->gravelScatteredData)
        if (tank_.gravel()) tank_.gravel()->AddAutoScatteredSpheres(patch, random_, mirrorX_);
    for (const MiscScatteredData& patch : onBackground_)
        if (tank_.background3D()) tank_.background3D()->AddAutoScatteredSpheres(patch, random_, mirrorX_);
    tank_.RefreshPlantsAfterDecoOrGravelChangedPosition();
    tank_.ClearZones();
    chance_ = chance.Reached();
}

Routine TankFilling::GrowCarpets() {
    for (size_t i = 0; i < tank_.Carpets().Hosts().size(); ++i) {
        co_await Rest();
        const std::vector<IScatteredHost*> hosts = tank_.Carpets().Hosts(); // one may have gone
        if (i >= hosts.size()) break;
        const SeededChance chance(chance_);
        hosts[i]->ComputeScatteredSurfaces();
        chance_ = chance.Reached();
    }
}

Routine TankFilling::Finish() {
    workshop_->BringHome();
    Plant();
    co_await GrowCarpets();
    workshop_.reset();
    const SeededChance chance(chance_);
    tank_.Carpets().Compute(); // tells of those that stand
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
