/*
 * Loads a habitat through the engine's own managers and arranges a view of it for a picture. Show
 * prepares a GameOfHabitat, hands its Twin to the AquariumManager and then drives the world's
 * frames itself until loading has finished; meanwhile the engine asks for the animals through
 * BringAnimals. OtherThings changes the shared recipe just for that time. Afterwards the diver is
 * placed first, because all animals are then positioned relative to him.
 */
#include "scenes/engine/ShownHabitat.h"

#include "engine/animals/bigfish/BF_Target.h"
#include "engine/animals/bigfish/BigFish.h"
#include "engine/animals/bigfish/BigFishLibrary.h"
#include "engine/base/ShcManager.h"
#include "engine/contract/animals/ICreature.h"
#include "engine/contract/animals/IFish.h"
#include "engine/contract/animals/IFishLibrary.h"
#include "engine/contract/items/IGravel.h"
#include "engine/contract/scene/IDiver.h"
#include "engine/contract/scene/Single.h"
#include "engine/contract/tank/IHabitat.h"
#include "engine/scene/AquariumManager.h"
#include "engine/species/FishData.h"
#include "engine/tank/filling/AutoAquariumDefinition.h"
#include "engine/tank/habitats/HabitatLibrary.h"
#include "platform/content/Content.h"
#include "platform/maths/Quaternion.h"
#include "platform/maths/Random.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/World.h"
#include "scenes/engine/ShownTank.h"

#include <chrono>
#include <set>
#include <stdexcept>
#include <thread>

namespace scenes {

using namespace platform;
using namespace Shoalcore;

namespace {

constexpr auto LongestLoad = std::chrono::minutes(2);

// While it exists, the habitat of this recipe gets these decorations instead of its own, if there are any.
class OtherThings {
public:
    // The given recipe is const, so the one to be changed is looked up by its name in the content.
    // The copy in whole_ is taken before the body changes anything, and the destructor writes it
    // back, also after an exception.
    OtherThings(const AutoAquariumDefinition& recipe, std::span<const ShownHabitat::Thing> things)
        : recipe_(*World::Now().Content().Find<AutoAquariumDefinition>(recipe.Name)), whole_(recipe) {
        if (things.empty()) return;
        recipe_.seed = 1; // places of decorations are remembered for each recipe and seed
        recipe_.items.clear();
        for (const ShownHabitat::Thing& thing : things) {
            AutoAquaItemData& item = recipe_.items.emplace_back();
            item.prototypes = {thing.kind};
            // Each thing becomes an item with a single prototype and a single fixed position, so
            // nothing about its kind or place is left to choose.
            item.fixedPositions = {{0, thing.seed, thing.at, {}, One * thing.size}};
        }
    }
    ~OtherThings() { recipe_ = whole_; }

private:
    AutoAquariumDefinition& recipe_;
    const AutoAquariumDefinition whole_;
};

// Plays the game's part: knows all decorations that the recipes name, and adds the animals.
class GameOfHabitat : public Component {
public:
    tests::RecordedHabitat Twin;
    ShownHabitat Shown;

    // The set keeps a name that several recipes use from being taught twice. The screen gets bare
    // pointers while kinds_ owns the prototypes; these stay where they are when the vector grows.
    void TeachDecorations(tests::RecordedScreen& screen) {
        std::set<std::string> names;
        for (const AutoAquariumDefinition* recipe : World::Now().Content().All<AutoAquariumDefinition>())
            for (const AutoAquaItemData& item : recipe->items)
                names.insert(item.prototypes.begin(), item.prototypes.end());
        for (const std::string& name : names) {
            kinds_.push_back(std::make_unique<tests::RecordedPrototype>());
            kinds_.back()->Id = name;
            kinds_.back()->Sizes = {2, 200};
            screen.Prototypes.push_back(kinds_.back().get());
        }
    }

    // Runs over many frames as a coroutine. Kinds known to the BigFishLibrary are requested all at
    // once and arrive through callbacks; others are looked up as fish species and made one per
    // frame. An unknown kind adds nothing.
    Routine BringAnimals() {
        int seed = 0, wanted = 0;
        auto* sea = Single<BigFishEngine::BigFishLibrary>();
        for (const ShownHabitat::Animals& some : Shown.animals) {
            if (const auto* kind = sea->GetBigFishData(some.kind)) {
                // Converts cm to metres and then to a share of the kind's range. With sizes from 1
                // to 3 metres, 200 cm gives (2 - 1) / 2 = 0.5. Sizes outside the range give values
                // below 0 or above 1.
                const float grown = (some.size / 100 - kind->minSize) / (kind->maxSize - kind->minSize);
                for (int i = 0; i < some.count; ++i)
                    sea->CreateCreature(*kind, *Twin.Habitat, [this, grown](BigFishEngine::BigFish* made) {
                        if (made) made->SetRelativeSize(grown);
                        // Counts failed loads too. Otherwise the loop at the end would wait
                        // forever for a fish that doesn't come.
                        ++bigOnes_;
                        return true;
                    });
                wanted += some.count;
                continue;
            }
            const std::shared_ptr<FishData> species = Single<IFishLibrary>()->GetFishData(some.kind);
            for (int i = 0; species && i < some.count; ++i) {
                if (ICreature* made = Single<ShcManager>()->CreateCreature(species.get(), ++seed, some.size))
                    Twin.Habitat->AddCreature(*made);
                co_await NextFrame();
            }
        }
        while (bigOnes_ < wanted) co_await NextFrame();
        Twin.Habitat->AllCreaturesAdded();
    }

private:
    // Callbacks received so far. BringAnimals compares it with the number of big fish it
    // requested.
    int bigOnes_ = 0;
    std::vector<std::unique_ptr<tests::RecordedPrototype>> kinds_;
};

} // namespace

void ShownHabitat::Show() const {
    tests::RecordedScreen& screen = SetRealStage();
    GameOfHabitat& game = Create("ShownHabitat").Add<GameOfHabitat>();
    // A copy, because BringAnimals reads it in later frames. Like all settings of the Twin, it
    // must be there before the manager gets the Twin.
    game.Shown = *this;
    game.TeachDecorations(screen);
    game.Twin.Type = type;
    game.Twin.Version = version;
    game.Twin.Polluted = polluted;
    game.Twin.Mission = polluted ? HabitatMission::Clean : HabitatMission::None;
    game.Twin.MakeCreatures = [&game] { return game.BringAnimals(); };
    AquariumManager& manager = *Single<AquariumManager>();
    World& world = World::Now();
    {
        // Lives until the end of this block, so the changed recipe is in place during the whole
        // loading and is restored before the animals are arranged.
        const OtherThings others(*Single<HabitatLibrary>()->GetHabitatData(type, version).definition, things);
        manager.Scenes().SetAquariumOrHabitat(&game.Twin);
        // Loading takes more frames on a slow machine. If the picture must be the same, time stands still meanwhile.
        const double frame = things.empty() ? 1.0 / 60 : 0;
        const auto end = std::chrono::steady_clock::now() + LongestLoad;
        // Waits for the habitat to appear and then to finish. After the time limit, a habitat that
        // exists is shown as far as it has come; only a missing one is an error.
        while (!(game.Twin.Habitat && game.Twin.Habitat->FinishedLoading()) && std::chrono::steady_clock::now() < end) {
            world.Frame(frame);
            std::this_thread::sleep_for(std::chrono::milliseconds(1)); // for the loading threads
        }
    }
    if (!game.Twin.Habitat) throw std::runtime_error("there is no habitat");
    const Box map = game.Twin.Habitat->bounds();
    IDiver& diver = *manager.diver();
    // A place of 0.5 on each side is the middle of the map. `raised` is negated because a positive
    // angle about x turns the view downwards.
    if (place)
        diver.myTransform().SetPose(map.Min() + map.Size() * *place, FromEuler(-raised, turned, 0));
    else
        diver.myTransform().SetEuler({-raised, diver.myTransform().Euler().y, 0});
    // The fixed seed repeats the same arrangement in each run. One more or one fewer draw shifts
    // everything placed after it. Values within braces are evaluated from left to right, so their
    // order is certain.
    Random chance(7); // puts all animals in front of the diver, at various distances
    for (ICreature* creature : game.Twin.Habitat->creatures()) {
        const Transform& eye = diver.myTransform();
        // From 50 to 240 cm, plus twice the animal's length: one of 10 cm is 70 to 260 cm away.
        // The offsets below grow with this distance, which keeps near and far animals within the
        // same angle of view.
        const float away = chance.Float(0.5f, 2.4f) * 100 + creature->SizeInCm() * 2;
        const float aside = chance.Float(-0.6f, 0.6f) * away;
        Vector3 place = eye.PointToWorld({aside, chance.Float(-0.25f, 0.3f) * away, away});
        const IFish* fish = dynamic_cast<IFish*>(creature);
        const IGravel* ground = game.Twin.Habitat->gravel();
        // Fish of the bottom keep their x and z but go down to the gravel, a tenth of their length
        // above it. The gravel's height counts from the lowest point of the map.
        if (fish && ground && fish->fishData()->bottomBehaviour > 0.5f)
            place.y = map.Min().y + ground->GetHeightAtPosition(place.x, place.z) + creature->SizeInCm() * 0.1f;
        // The spot was chosen by the diver's view alone and may lie outside the habitat.
        creature->MovePosition(game.Twin.Habitat->GetClosestInsidePosition(place));
    }
    // Big fish keep a distance of 1 to 1.8 times their own length, so one of 3 metres is 300 to
    // 540 cm away. They are turned by -70 or 80 degrees from the diver's direction, which shows
    // them nearly from the side.
    for (auto* fish : world.FindAll<BigFishEngine::BigFish>()) {
        const float away = 100 * fish->sizeInMetres() * chance.Float(1, 1.8f);
        fish->SetRotation(AngleAxis(diver.myTransform().Euler().y + (chance.Value() < 0.5f ? -70.0f : 80.0f), AxisY));
        fish->SetPosition(diver.myTransform().PointToWorld(
            {chance.Float(-0.3f, 0.3f) * away, chance.Float(-0.15f, 0.15f) * away, away}));
    }
    diver.SetPositionSet(true);
    diver.ActivateDiver(true);
    if (!feeds) return;
    auto* blood = Single<BigFishEngine::BigFishLibrary>()->GetNewBloodTarget(diver.myTransform(), {0, 0, 5});
    for (auto* fish : world.FindAll<BigFishEngine::BigFish>())
        if (fish->bigFishData().attractedByBlood) {
            // Replaces the place given above: these fish start 420 cm in front of the diver,
            // turned half around to face him, and then get the blood as their target.
            fish->SetPosition(diver.myTransform().PointToWorld({chance.Float(-90, 90), chance.Float(-20, 60), 420}));
            fish->SetRotation(AngleAxis(180, AxisY) * diver.myTransform().Rotation());
            fish->brain().SetTarget(blood);
        }
}

} // namespace scenes
