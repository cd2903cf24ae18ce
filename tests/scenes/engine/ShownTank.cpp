#include "scenes/engine/ShownTank.h"

#include "engine/base/EngineLayers.h"
#include "engine/base/ShcManager.h"
#include "engine/contract/IAquarium.h"
#include "engine/contract/IDecoration.h"
#include "engine/contract/IFish.h"
#include "engine/contract/IFishLibrary.h"
#include "engine/contract/IGravel.h"
#include "engine/contract/IItemMaker.h"
#include "engine/contract/Single.h"
#include "engine/items/records/BackgroundData.h"
#include "engine/items/records/GravelData.h"
#include "engine/items/records/ScatteredData.h"
#include "engine/items/scattered/ScatteredKinds.h"
#include "engine/scene/effects/CausticRenderCamera.h"
#include "engine/scene/effects/MirrorRenderer.h"
#include "engine/scene/effects/ShadowGenerator.h"
#include "engine/species/FishData.h"
#include "engine/tank/TankMaker.h"
#include "engine/tank/kinds/RectAquarium.h"
#include "platform/content/Content.h"
#include "platform/content/Fields.h"
#include "platform/drawing/Camera.h"
#include "platform/drawing/Light.h"
#include "platform/drawing/Surroundings.h"
#include "platform/physics/Collider.h"
#include "platform/physics/PhysicsWorld.h"
#include "scenes/Shapes.h"
#include "support/engine/BallFish.h"
#include "support/engine/BlockItems.h"
#include "support/engine/EngineStage.h"

#include <cmath>
#include <stdexcept>

namespace scenes {

using namespace platform;
using namespace Shoalcore;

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

ShownTankData ReadTank(std::string_view name) {
    Content& files = World::Now().Files();
    const std::string path = "test/tanks/" + std::string(name) + ".json";
    const std::vector<uint8_t> bytes = files.Source().Read(path);
    FieldReader reader(files, path);
    ShownTankData data;
    TableOf<ShownTankData>().Read(Json::Parse({reinterpret_cast<const char*>(bytes.data()), bytes.size()}), &data,
                                  reader);
    reader.RunLater();
    if (reader.Failed()) throw std::runtime_error(reader.Errors().front());
    return data;
}

// The scene's light and the values that a tank gives to all shaders, while nobody else does.
class StageLight : public Component {
public:
    static constexpr int HookOrder = 100;
    ShadowGenerator* Shadows = nullptr;
    CausticRenderCamera* Caustics = nullptr;
    MirrorRenderer* Mirrors = nullptr;
    tests::StageManager* Manager = nullptr;
    RectAquarium* Tank = nullptr;

    void OnCreated() override {
        light_ = &Create("Main light").Add<Light>();
        light_->Transform().SetEuler({72, -11, 0});
    }
    void OnLateFrame() override {
        light_->SetColor(Manager->LightColor());
        light_->SetIntensity(Manager->LightIntensity());
        if (!Tank) return;
        const Box water = Tank->bounds();
        Globals::Set("_BorderMin", Vector4(water.Min(), 0));
        Globals::Set("_BorderMax", Vector4(water.Max(), 0));
        Globals::Set("_WaterLevel", Tank->waterLevel());
        if (!std::exchange(begun_, true)) {
            Shadows->UpdateShadowData(*Tank);
            Caustics->InitForAquarium(*Tank);
            Single<ShcManager>()->SHADOW_VOLUME.SetOn(true);
            Single<ShcManager>()->CAUSTICS.SetOn(true);
        }
        Shadows->RenderShadow(Tank);
        Caustics->RenderCaustics(Manager->gameTime());
        Mirrors->RenderNext(Tank);
    }

private:
    Light* light_ = nullptr;
    bool begun_ = false;
};

// Keeps what the scene needs as long as its world.
class Keeper : public Component {
public:
    std::unique_ptr<ShownTank> Tank;
};

template <class Real>
void Prefer(SceneObject& root, bool& standIn) {
    standIn = false;
    root.Add<Real>();
}

} // namespace

ShownTank& ShownTank::Show(std::string_view name) {
    Keeper& keeper = Create("ShownTank").Add<Keeper>();
    keeper.Tank.reset(new ShownTank(ReadTank(name)));
    keeper.Tank->Build();
    return *keeper.Tank;
}

void ShownTank::Build() {
    Content& files = World::Now().Files();
    const tests::StageParts stage = tests::SetStage(
        {.FishMaker = false, .TankMaker = false, .ItemMaker = false, .Tank = false}, [&](SceneObject& root) {
            root.Add<TankMaker>();
            for (const char* package : {"14-species", "16-fish", "19-items", "20-plants"})
                Instantiate(*files.Load<SceneObject>("templates/engine/" + std::string(package)), &root.Transform());
        });
    stage.Manager->FineGravel = false; // hundreds of thousands of triangles
    const float floor = -data_.size.y / 2;
    Bounds = {{}, data_.size * 0.5f};
    Hood.hoodOutset = 1.5f;
    Round = data_.round;
    Jelly = data_.jelly;
    Simulation = true;
    Light = {data_.lightIntensity, data_.lightColor};
    const float dirt = 1 - data_.cleanliness;
    Water = {.greenGlass = dirt, .greenWater = dirt * 0.6f, .greenPlants = dirt, .greenHard = dirt, .calcHard = 0.1f};
    Scattered = files.Find<ScatteredData>("Hairgrass");
    IItemMaker& maker = *Single<IItemMaker>();

    MakeGravel = [&, floor](PendingLoads& loads) -> IGravel* {
        gravel_ = std::make_unique<tests::RecordedGravel>();
        IGravel* gravel = maker.CreateGravel(*Aquarium,
                                             {.gravelDataA = files.Find<GravelData>(data_.gravelA),
                                              .gravelDataB = files.Find<GravelData>(data_.gravelB),
                                              .seed = 1},
                                             loads.Begin());
        gravel->SetGfxGravel(gravel_.get());
        return gravel;
    };
    MakeDecorations = [&, floor](PendingLoads& loads) {
        for (const ShownItem& item : data_.items) {
            const float height = item.height < 0 ? data_.gravelHeight : item.height;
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
            if (!made) {
                made = &tests::BlockDecoration::Create(item.size, place, nullptr);
                Aquarium->AddDecoration(*made);
            }
            if (item.height < 0) standing_.emplace_back(made);
        }
    };
    int creatures = 0;
    for (const ShownCreatures& some : data_.creatures) creatures += some.count;
    CreatureCount = creatures;
    MakeCreatures = [&](std::vector<LoadTicket> tickets) -> Routine {
        // A coroutine keeps no captures of its lambda: everything here belongs to the tank.
        size_t next = 0;
        for (const ShownCreatures& some : data_.creatures)
            for (int i = 0; i < some.count; ++i) {
                IFishLibrary* library = World::Now().Single<IFishLibrary>();
                const std::shared_ptr<FishData> species = library ? library->GetFishData(some.kind) : nullptr;
                const int seed = static_cast<int>(next) + 1;
                ICreature* made =
                    species ? Single<ShcManager>()->CreateCreature(species.get(), seed, some.size) : nullptr;
                if (!made) made = &tests::BallFish::Create(some.size, nullptr, seed);
                Aquarium->AddCreature(*made);
                tickets[next++].Done();
            }
        co_return;
    };

    SceneObject& works = Create("Works");
    StageLight& light = works.Add<StageLight>([&](StageLight& made) {
        made.Manager = stage.Manager;
        made.Shadows = &works.Add<ShadowGenerator>();
        made.Caustics = &works.Add<CausticRenderCamera>();
        made.Mirrors = &works.Add<MirrorRenderer>();
    });
    stage.Manager->OnMirror = [mirrors = Ref<MirrorRenderer>(light.Mirrors)](Renderer& surface,
                                                                             const MirrorSettings& settings) {
        if (mirrors) mirrors->Add(surface, settings);
    };
    IAquarium& tank = Single<ITankMaker>()->CreateTank(*this);
    stage.Manager->Current = &tank;
    light.Tank = dynamic_cast<RectAquarium*>(&tank);
    if (light.Tank) {
        if (const BackgroundData* film = files.Find<BackgroundData>(data_.background)) light.Tank->AddBackground(*film);
        if (data_.stand) tank.RefreshExteriorGfx(true, tank.floorYPosition());
    }
    if (data_.night) {
        stage.Manager->SetNightMode(true);
        tank.SetNightMode(true);
    }
    eye_ = &scenes::Look({0, 0, -100}, {}, {0.10f, 0.095f, 0.09f, 1});
    eye_->SetFieldOfView(28);
    LookFrom(0, 0);
    for (int i = 0; i < 600 && !tank.FinishedLoading(); ++i) World::Now().Frame(1.0 / 60);
    Furnish();
    if (IAquariumGlass* panes = tank.glass()) panes->SetCamera(eye_);
    light.Mirrors->SetViewCamera(eye_);
}

// Puts down what stands on the ground, and lets carpets grow.
void ShownTank::Furnish() {
    const Vector3 aside(0, 10 * data_.size.y, 0); // else the first ones lie on those that are picked up after them
    for (const Ref<IDecoration>& item : standing_)
        if (item && !item->IsPlant()) item->SetValidPositionAndRotation(item->Position() + aside, item->Rotation());
    for (const Ref<IDecoration>& item : standing_) {
        if (!item) continue;
        const Vector3 at = item->Position();
        const float ground = Aquarium->gravel()->GetHeightAtPosition(at.x, at.z);
        const float raised = item->IsPlant() || item->IsBubble() ? 0 : item->size();
        item->SetValidPositionAndRotation({at.x, ground + raised, at.z}, item->Rotation());
        item->UnfixPosition();
        item->FindPlaceAndFixPosition();
        item->PlaceRoots();
    }
    for (const ShownCarpet& dab : data_.carpets) {
        const Ray down{{dab.at.x, Aquarium->TopY(), dab.at.y - data_.size.z / 2}, -AxisY};
        IScatteredHost* host = Aquarium->gravel();
        const std::optional<RayHit> hit =
            PhysicsOf(World::Now().Main()).Raycast(down, 1000, EngineLayers::Now().fishDecoCollisionNoPlantsLayers);
        if (IAquariumItem* const item = hit ? Aquarium->ItemOf(*hit->Collider) : nullptr)
            if (auto* const other = dynamic_cast<IScatteredHost*>(item)) host = other;
        host->AddScatteredSpheres(down, dab.radius, dab.density, *GetScatteredData(dab.kind), dab.size);
    }
    for (IDecoration* item : Aquarium->decorations()) item->RefreshScatteredSurfaces();
    Aquarium->gravel()->RefreshScatteredSurfaces();
}

void ShownTank::LookFrom(float turned, float raised, float nearer) {
    const float half = std::tan(eye_->FieldOfView() / 2 * ToRadians), wide = half * eye_->Aspect();
    const float away = Max(data_.size.y * 0.56f / half, data_.size.x * 0.535f / wide) / nearer + data_.size.z / 2;
    const Quaternion way = FromEuler(raised, turned, 0);
    eye_->Transform().SetPose(way * Vector3(0, 0, -away), way);
}

} // namespace scenes
