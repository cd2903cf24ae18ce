/*
 * Turns a tank's JSON record into a tank that the engine's own managers load and draw.
 * ShownTank::Show reads the record, lets the caller change it and calls Build, which sets the
 * values and callbacks that the engine uses and hands the tank over last. Gravel, decorations and
 * animals are made in those callbacks, while loading. When that is done, RefreshMode places the
 * camera, and Furnish puts the standing items onto the finished ground before it paints carpets
 * over them.
 */
#include "scenes/engine/ShownTank.h"

#include "engine/animals/crabs/CrabLibrary.h"
#include "engine/animals/jellyfish/Jelly.h"
#include "engine/animals/jellyfish/JellyData.h"
#include "engine/animals/jellyfish/JellyLibrary.h"
#include "engine/animals/tetrapods/Tetrapod.h"
#include "engine/animals/tetrapods/TetrapodLibrary.h"
#include "engine/base/EngineLayers.h"
#include "engine/base/ShcManager.h"
#include "engine/contract/animals/IFish.h"
#include "engine/contract/animals/IFishLibrary.h"
#include "engine/contract/items/IDecoration.h"
#include "engine/contract/items/IGravel.h"
#include "engine/contract/items/IItemMaker.h"
#include "engine/contract/scene/Single.h"
#include "engine/contract/tank/IAquarium.h"
#include "engine/fish/others/ShcAnimal.h"
#include "engine/items/records/BackgroundData.h"
#include "engine/items/records/GravelData.h"
#include "engine/items/records/ScatteredData.h"
#include "engine/items/scattered/ScatteredKinds.h"
#include "engine/scene/AquariumManager.h"
#include "engine/scene/cameras/AquariumCamera.h"
#include "engine/species/FishData.h"
#include "engine/tank/kinds/RectAquarium.h"
#include "platform/content/Content.h"
#include "platform/content/Fields.h"
#include "platform/drawing/Camera.h"
#include "platform/physics/Collider.h"
#include "platform/physics/PhysicsWorld.h"
#include "support/engine/BallFish.h"
#include "support/engine/BlockItems.h"
#include "support/engine/EngineStage.h"

#include <cmath>
#include <stdexcept>

namespace scenes {

using namespace platform;
using namespace Shoalcore;

// These names are the keys in the JSON records. A new member must be listed here too, or a record
// can't set it.
void ShownItem::Describe(Fields<ShownItem>& f) {
    f("kind", &ShownItem::kind);
    f("size", &ShownItem::size);
    f("seed", &ShownItem::seed);
    f("at", &ShownItem::at);
    f("height", &ShownItem::height);
    f("turned", &ShownItem::turned);
}

void ShownCreatures::Describe(Fields<ShownCreatures>& f) {
    f("kind", &ShownCreatures::kind);
    f("count", &ShownCreatures::count);
    f("size", &ShownCreatures::size);
}

void ShownCarpet::Describe(Fields<ShownCarpet>& f) {
    f("kind", &ShownCarpet::kind);
    f("at", &ShownCarpet::at);
    f("radius", &ShownCarpet::radius);
    f("size", &ShownCarpet::size);
    f("density", &ShownCarpet::density);
}

void ShownTankData::Describe(Fields<ShownTankData>& f) {
    using T = ShownTankData;
    f("size", &T::size);
    f("round", &T::round);
    f("jelly", &T::jelly);
    f("stand", &T::stand);
    f("night", &T::night);
    f("gravelA", &T::gravelA);
    f("gravelB", &T::gravelB);
    f("background", &T::background);
    f("wall", &T::wall);
    f("gravelHeight", &T::gravelHeight);
    f("gravelHeightBack", &T::gravelHeightBack);
    f("cleanliness", &T::cleanliness);
    f("lightIntensity", &T::lightIntensity);
    f("lightColor", &T::lightColor);
    f("items", &T::items);
    f("carpets", &T::carpets);
    f("creatures", &T::creatures);
}

namespace {

// The data starts with the defaults of the struct, and the record is read over them. A failure
// throws just the first of the reader's errors.
ShownTankData ReadTank(std::string_view name) {
    Content& files = World::Now().Content();
    const std::string path = "test/tanks/" + std::string(name) + ".json";
    const std::vector<uint8_t> bytes = files.Source().Read(path);
    FieldReader reader(files, path);
    ShownTankData data;
    TableOf<ShownTankData>().Read(Json::Parse({reinterpret_cast<const char*>(bytes.data()), bytes.size()}), &data,
                                  reader);
    // Must precede the check, so that errors from postponed steps are noticed as well.
    reader.RunLater();
    if (reader.Failed()) throw std::runtime_error(reader.Errors().front());
    return data;
}

// Keeps the tank alive as long as the scene's world.
class Keeper : public Component {
public:
    std::unique_ptr<ShownTank> Tank;
};

} // namespace

// Switches off the parts that SetStage would otherwise provide, and loads the engine's templates
// under the same root in their place. The callback has to run within SetStage, because `screen` is
// set there and dereferenced at the end.
tests::RecordedScreen& SetRealStage() {
    tests::RecordedScreen* screen = nullptr;
    tests::SetStage({.Manager = false,
                     .FishMaker = false,
                     .TankMaker = false,
                     .ItemMaker = false,
                     .MiniGames = false,
                     .Tank = false},
                    [&](SceneObject& root) {
                        screen = &root.Add<tests::RecordedScreen>();
                        for (const char* package : {"14-species", "16-fish", "17-tanks", "18-scene", "19-items",
                                                    "20-plants", "21-animals", "21-minigame"})
                            Instantiate(
                                *World::Now().Content().Load<SceneObject>(std::string("templates/engine/") + package),
                                &root.Transform());
                    });
    Single<AquariumManager>()->Options().Change({.ComplexGravel = false, // needs hundreds of thousands of triangles
                                                 .TerrainSmoothingEnabled = true,
                                                 .CausticsEnabled = true,
                                                 .AOEnabled = false,
                                                 .AAEnabled = true,
                                                 .BloomEnabled = true,
                                                 .GodRayEnabled = true,
                                                 .InteractiveWaterEnabled = true,
                                                 .ShowOuterAquarium = true,
                                                 .ShadowOption = ShadowOption::ShadowOptionCrazy});
    return *screen;
}

// The Keeper is a component of the world and owns the tank, so the returned reference is valid as
// long as the Keeper exists. `change` runs before Build, because Build derives values such as the
// floor and the dirt from the data.
ShownTank& ShownTank::Show(std::string_view name, const std::function<void(ShownTankData&)>& change) {
    Keeper& keeper = Create("ShownTank").Add<Keeper>();
    ShownTankData data = ReadTank(name);
    if (change) change(data);
    // The constructor is private, so std::make_unique couldn't call it.
    keeper.Tank.reset(new ShownTank(std::move(data)));
    keeper.Tank->Build();
    return *keeper.Tank;
}

// Each level starts as a copy of the one below and changes only what differs, so a change to a
// lower level also reaches the higher ones unless they set that option themselves.
std::array<DisplayValues, 3> DisplayQualities() {
    const DisplayValues minimal{.TerrainSmoothingEnabled = true,
                                .CausticsEnabled = true,
                                .ComplexMirrors = false,
                                .ScaleDownMode = true,
                                .ShowOuterAquarium = true};
    DisplayValues medium = minimal;
    medium.AAEnabled = medium.BloomEnabled = medium.LensDirtEnabled = medium.DepthOfFieldEnabled = true;
    medium.GodRayEnabled = medium.InteractiveWaterEnabled = medium.ComplexMirrors = true;
    medium.ScaleDownMode = false;
    medium.ShadowOption = ShadowOption::ShadowOptionNormal;
    DisplayValues maximum = medium;
    maximum.AOEnabled = true;
    maximum.ShadowOption = ShadowOption::ShadowOptionCrazy;
    return {minimal, medium, maximum};
}

// Sets everything that the engine will ask the tank for. The callbacks run during loading,
// possibly after this method has returned, so they may rely on members, on objects that outlive
// the call and on copies, but not on its local values.
void ShownTank::Build() {
    Content& files = World::Now().Content();
    screen_ = &SetRealStage();
    // The origin is the middle of the tank: with a height of 40, the floor is at -20.
    const float floor = -data_.size.y / 2;
    Bounds = {{}, data_.size * 0.5f};
    Hood.hoodOutset = 1.5f;
    Round = data_.round;
    Jelly = data_.jelly;
    Simulation = true;
    Light = {data_.lightIntensity, data_.lightColor};
    // One number drives all kinds of green: a cleanliness of 0.7 gives 0.3 on glass, plants and
    // hard things, and 0.27 in the water. The chalk doesn't depend on it.
    const float dirt = 1 - data_.cleanliness;
    Water = {.greenGlass = dirt, .greenWater = dirt * 0.9f, .greenPlants = dirt, .greenHard = dirt, .calcHard = 0.1f};
    Scattered = files.Find<ScatteredData>("Hairgrass");
    IItemMaker& maker = *Single<IItemMaker>();

    // gravel_ owns the recorded counterpart, as the engine's gravel is given only a pointer to it.
    MakeGravel = [&](PendingLoads& loads) -> IGravel* {
        gravel_ = std::make_unique<tests::RecordedGravel>();
        IGravel* gravel = maker.CreateGravel(*Aquarium,
                                             {.gravelDataA = files.Find<GravelData>(data_.gravelA),
                                              .gravelDataB = files.Find<GravelData>(data_.gravelB),
                                              .seed = 1},
                                             loads.Begin());
        gravel->SetGfxGravel(gravel_.get());
        return gravel;
    };
    // Without a kind of wall, the callback stays unset.
    if (!data_.wall.empty())
        MakeBackground = [&](PendingLoads& loads) {
            return maker.CreateBackground3D(*Aquarium, {.identifier = data_.wall, .seed = 3}, loads.Begin());
        };
    // `floor` is a local number of Build and is therefore copied, while `maker` refers to an
    // object outside of Build.
    MakeDecorations = [&, floor](PendingLoads& loads) {
        for (const ShownItem& item : data_.items) {
            // For an item that stands on the ground, this height is provisional. The gravel's true
            // height at its place is used later, in Furnish.
            const float height = item.height < 0 ? data_.gravelHeight : item.height;
            // Converts from the record's axes, which start at the floor and the front pane, to the
            // middle of the tank. In a tank of 60 x 40 x 40, an item 10 from the front and 3 high
            // comes to y = -17 and z = -10.
            const Vector3 place{item.at.x, floor + height, item.at.y - data_.size.z / 2};
            decorations_.push_back(std::make_unique<tests::RecordedDecoration>());
            decorations_.back()->Size = item.size;
            IDecoration* made = maker.CreateDecoration({.identifier = item.kind,
                                                        .seed = item.seed,
                                                        .size = item.size,
                                                        .position = place,
                                                        .rotation = FromEuler(item.turned),
                                                        .aquarium = Aquarium,
                                                        .gfxDecoration = decorations_.back().get()},
                                                       loads.Begin());
            // A kind that the maker can't make becomes a plain block of the same size, so its
            // place stays visible. It is created apart from the maker and must be added to the
            // tank here.
            if (!made) {
                made = &tests::BlockDecoration::Create(item.size, place, nullptr);
                Aquarium->AddDecoration(*made);
            }
            // Items with a height of their own stay out of this list, so Furnish doesn't move
            // them.
            if (item.height < 0) standing_.emplace_back(made);
        }
    };
    // Must be the exact number of animals, because MakeCreatures uses up one ticket for each:
    // counts of 3 and 2 need 5 tickets.
    int creatures = 0;
    for (const ShownCreatures& some : data_.creatures) creatures += some.count;
    CreatureCount = creatures;
    MakeCreatures = [&](std::vector<LoadTicket> tickets) -> Routine {
        // A coroutine doesn't keep its lambda's captures alive: it may use only members of the tank and its own
        // variables.
        size_t next = 0;
        auto* jellyfish = World::Now().Single<JellyEngine::JellyLibrary>();
        auto* crabs = World::Now().Single<CrabEngine::CrabLibrary>();
        auto* tetrapods = World::Now().Single<TetrapodEngine::TetrapodLibrary>();
        for (const ShownCreatures& some : data_.creatures)
            for (int i = 0; i < some.count; ++i) {
                const auto bring = [&](auto& library, const auto& kind, ShcAnimal& one, float grown) {
                    // The ticket moves into a shared pointer so that the callback can be copied
                    // and still hold the same one. It is taken before the request, which keeps
                    // `next` in step even if the animal arrives much later.
                    const auto ticket = std::make_shared<LoadTicket>(std::move(tickets[next++]));
                    library.CreateCreature(kind, one, [&one, grown, ticket](auto* made) {
                        if (made) one.InitAfterLoad(*made, grown);
                        // Also done when nothing was made, or loading would wait for this animal
                        // without end.
                        ticket->Done();
                        return true;
                    });
                };
                // Jellyfish come first, then crabs, tetrapods and fish; the first library that
                // knows the kind gets it. Each of these libraries may be absent.
                if (const JellyEngine::JellyData* kind = jellyfish ? jellyfish->GetJellyData(some.kind) : nullptr) {
                    // Gives a group of jellyfish three sizes in turn: 0.6, 0.8 and 1 times the
                    // wanted size, as a share of the kind's radius.
                    const float grown = some.size / kind->radius * (0.6f + 0.4f * static_cast<float>(i % 3) / 2);
                    bring(*jellyfish, *kind, ShcJelly::Create(Aquarium), grown);
                    continue;
                }
                if (const auto* kind = crabs ? crabs->GetCrabData(some.kind) : nullptr) {
                    bring(*crabs, *kind, ShcCrab::Create(Aquarium), some.size / kind->size);
                    continue;
                }
                if (const auto* kind = tetrapods ? tetrapods->GetTetrapodData(some.kind) : nullptr) {
                    bring(*tetrapods, *kind, ShcTetrapod::Create(Aquarium), some.size / kind->size);
                    continue;
                }
                IFishLibrary* library = World::Now().Single<IFishLibrary>();
                const std::shared_ptr<FishData> species = library ? library->GetFishData(some.kind) : nullptr;
                // Follows from the animal's place in the list, so each fish has a different seed
                // but gets the same one in each run.
                const int seed = static_cast<int>(next) + 1;
                ICreature* made =
                    species ? Single<ShcManager>()->CreateCreature(species.get(), seed, some.size) : nullptr;
                // An unknown species is shown as a ball of the same size.
                if (!made) made = &tests::BallFish::Create(some.size, nullptr, seed);
                Aquarium->AddCreature(*made);
                // The fish is already there, so its ticket is done at once, unlike those of the
                // animals that arrive through a callback.
                tickets[next++].Done();
            }
        co_return;
    };

    AquariumManager& manager = Manager();
    screen_->Night = data_.night;
    // Comes last, after all values and callbacks are set. The cast picks the one of the tank's
    // base types that is meant here.
    manager.Scenes().SetAquariumOrHabitat(static_cast<IConnectorAquarium*>(this));
}

AquariumManager& ShownTank::Manager() const { return *Single<AquariumManager>(); }
Camera& ShownTank::Eye() const { return *Manager().OrbitCamera().myCamera(); }

// Only a rectangular tank takes a film on its back pane. With another shape, or a name that isn't
// in the content, there is none.
void ShownTank::InitBackground2D() {
    const BackgroundData* film = World::Now().Content().Find<BackgroundData>(data_.background);
    if (RectAquarium* tank = dynamic_cast<RectAquarium*>(Aquarium); tank && film) tank->AddBackground(*film);
}

void ShownTank::RefreshMode() {
    if (data_.stand) Aquarium->RefreshExteriorGfx(true, Aquarium->floorYPosition());
    AquariumCamera& camera = Manager().OrbitCamera();
    const float half = std::tan(Eye().FieldOfView() / 2 * ToRadians), wide = half * Eye().Aspect();
    // The larger distance wins, so both height and width fit, with a little more than half of each
    // side as a margin. Suppose half = 0.4 and wide = 0.6 for a tank of 60 x 40 x 40: the height
    // needs 56 and the width 53.5, so the camera is 56 + 20 = 76 from the middle. Half the depth
    // is added because the front pane is that much nearer. With nearer_ = 2 it is 28 + 20 = 48.
    const float away = Max(data_.size.y * 0.56f / half, data_.size.x * 0.535f / wide) / nearer_ + data_.size.z / 2;
    // `upDownAngle` isn't exactly the camera's height above the horizon, so convert it.
    const float up = std::asin(Min(std::tan(raised_ * ToRadians), 0.7f)) * ToDegrees;
    // An angle of 180 looks at the front pane. For raised_ = 30, `up` is about 35 degrees; the
    // limit of 0.7 keeps it below 45 however high the camera should be.
    camera.SetToPosition({.distance = away, .angle = 180 + turned_, .upDownAngle = up, .lookAtPoint = {}});
    camera.ApplyPositions();
}

// Puts down what stands on the ground, and lets carpets grow.
void ShownTank::Furnish() {
    // Lift all items first. Otherwise some would be put onto others that still have to be placed.
    const Vector3 aside(0, 10 * data_.size.y, 0);
    // Plants stay where they are. In a tank of height 40, the others go up by 400, far out of the
    // way.
    for (const Ref<IDecoration>& item : standing_)
        if (item && !item->IsPlant()) item->SetValidPositionAndRotation(item->Position() + aside, item->Rotation());
    for (const Ref<IDecoration>& item : standing_) {
        // The reference can be empty if the item has gone since it was made.
        if (!item) continue;
        const Vector3 at = item->Position();
        const float ground = Aquarium->gravel()->GetHeightAtPosition(at.x, at.z);
        // Most items start one size above the ground and find their place from there; plants and
        // bubbles start right on it. The lifted height is dropped here, and only x and z are kept.
        const float raised = item->IsPlant() || item->IsBubble() ? 0 : item->size();
        item->SetValidPositionAndRotation({at.x, ground + raised, at.z}, item->Rotation());
        // The position has to be free again before a new place can be found and fixed.
        item->UnfixPosition();
        item->FindPlaceAndFixPosition();
        item->PlaceRoots();
    }
    for (const ShownCarpet& dab : data_.carpets) {
        // Points straight down from the top of the tank at the dab's place. This works only now
        // that the items have their final places, as the ray has to meet them.
        const Ray down{{dab.at.x, Aquarium->TopY(), dab.at.y - data_.size.z / 2}, -AxisY};
        IScatteredHost* host = Aquarium->gravel();
        const std::optional<RayHit> hit =
            PhysicsOf(World::Now().Main()).Raycast(down, 1000, EngineLayers::Now().fishDecoCollisionNoPlantsLayers);
        // The carpet grows on the item that the ray meets first if that can carry one, and
        // otherwise on the gravel. Plants are left out of the layers, so they don't catch the ray.
        if (IAquariumItem* const item = hit ? Aquarium->ItemOf(*hit->Collider) : nullptr)
            if (auto* const other = dynamic_cast<IScatteredHost*>(item)) host = other;
        host->AddScatteredSpheres(down, dab.radius, dab.density, *GetScatteredData(dab.kind), dab.size);
    }
    // Once after all dabs, for each decoration and the gravel, since any of them may have received
    // roots.
    for (IDecoration* item : Aquarium->decorations()) item->RefreshScatteredSurfaces();
    Aquarium->gravel()->RefreshScatteredSurfaces();
}

// May be called before the tank is loaded. Then the values are only kept, and LoadingDidFinish
// applies them through RefreshMode.
void ShownTank::LookFrom(float turned, float raised, float nearer) {
    turned_ = turned, raised_ = raised, nearer_ = nearer;
    if (Aquarium) RefreshMode();
}

} // namespace scenes
