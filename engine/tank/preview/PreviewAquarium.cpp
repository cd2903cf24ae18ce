#include "engine/tank/preview/PreviewAquarium.h"

#include "engine/base/EngineLayers.h"
#include "engine/base/EngineObjects.h"
#include "engine/base/ShcManager.h"
#include "engine/contract/IAquariumManager.h"
#include "engine/contract/IFish.h"
#include "engine/contract/IFishLibrary.h"
#include "engine/contract/Single.h"
#include "engine/fish/fins/FishFinAnimator.h"
#include "engine/scene/effects/CameraPicture.h"
#include "engine/species/FishData.h"
#include "platform/content/Content.h"
#include "platform/content/Fields.h"
#include "platform/drawing/Mesh.h"
#include "platform/drawing/Renderer.h"
#include "platform/drawing/Surroundings.h"
#include "platform/maths/Random.h"
#include "platform/particles/ParticleSystem.h"
#include "platform/physics/Collider.h"
#include "platform/physics/PhysicsWorld.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/World.h"

#include <algorithm>
#include <cmath>
#include <numeric>

namespace Shoalcore {

using namespace platform;

namespace {

constexpr int MostTries = 50;
constexpr float Softness = 5;              // pixels on a screen that is 1000 high
constexpr Vector3 HalfSize{60, 60, 37.5f}; // on a square screen; its height follows that of the screen

void SetLayerOfAll(SceneObject& object, int layer) {
    for (Renderer* renderer : object.GetAllInChildren<Renderer>()) renderer->Owner().SetLayer(layer);
}

} // namespace

// Camera

Camera& PreviewAquariumCamera::myCamera() const { return *Owner().Get<Camera>(); }

void PreviewAquariumCamera::SetDistance(const Box& water) {
    const float half = myCamera().HorizontalFieldOfView() / 2 * ToRadians, deep = water.Extents.z;
    const float away = Max(water.Extents.x / std::tan(half), 3.5f * deep) - deep;
    Transform().SetLocalPosition({0, 0, -away});
    myCamera().SetNear(Max(away - 2 * deep, 0.01f));
    myCamera().SetFar(away + 2 * deep);
}

void PreviewAquariumCamera::OnBeforeRender(Camera&) {
    kept_.emplace();
    Surroundings::Now().Fog = false;
    Surroundings::Now().Ambient = ambientLight_;
    for (const char* effect : {"SHADOW", "SHADOW_VOLUME", "CAUSTICS", "CAUSTIC_OCEAN_OVERRIDE",
                               "USE_UNDERWATER_LIGHTING", "ROUND_AQUARIUM", "NIGHT"})
        GlobalKeyword(effect).SetOn(false);
    for (const char* border : {"_BorderMin", "_BorderMax", "_BorderMaxNoTop"})
        Globals::Set(border, Vector4(One * (std::string_view(border) == "_BorderMin" ? -999'999.0f : 999'999.0f), 0));
    Globals::Set("_WaterLevel", 9'999'999.0f);
    Globals::Set("_SpotsUsed", 0);
}

void PreviewAquariumCamera::OnAfterRender(Camera&) { kept_.reset(); }

PreviewAquariumCamera::OfShownScene::OfShownScene() {
    for (const PropertyId id : {"_BorderMin", "_BorderMax", "_BorderMaxNoTop", "_WaterLevel", "_SpotsUsed"})
        if (const Value* const value = Globals::Find(id)) values_.emplace_back(id, *value);
}

PreviewAquariumCamera::OfShownScene::~OfShownScene() {
    for (const auto& [id, value] : values_) Globals::Set(id, value);
}

void PreviewAquariumCamera::Describe(Fields<PreviewAquariumCamera>& f) {
    f("ambientLight", &PreviewAquariumCamera::ambientLight_);
}

// Tank

void PreviewAquarium::Describe(Fields<PreviewAquarium>& f) { f("fishDatas", &PreviewAquarium::fishDatas_); }

PreviewAquariumCamera& PreviewAquarium::View() const { return *Owner().GetInChildren<PreviewAquariumCamera>(); }

void PreviewAquarium::OnCreated() {
    floorYPosition_ = 0;
    maxFishSpeedInCmSec_ = 200;
    fishDataShuffled_.resize(fishDatas_.size());
    std::iota(fishDataShuffled_.begin(), fishDataShuffled_.end(), size_t{0});
    Random& chance = World::Now().Chance();
    const int count = static_cast<int>(fishDatas_.size());
    for (size_t& one : fishDataShuffled_) std::swap(one, fishDataShuffled_[static_cast<size_t>(chance.Below(count))]);
    if (count > 0) fishDataIdx_ = static_cast<size_t>(chance.Below(count));
    View().Owner().SetActive(false);
    SetBubbles(false);
}

void PreviewAquarium::Show(const std::function<void()>& shown) {
    if (!std::exchange(isShown_, true)) {
        PreviewAquariumCamera& view = View();
        view.Owner().SetActive(true);
        bounds_ = {Transform().Position(), HalfSize * Vector3(1, 1 / view.myCamera().Aspect(), 1)};
        MakeBorders();
        view.SetDistance(bounds_);
        if (CameraPicture* picture = view.Owner().Get<CameraPicture>()) picture->SetSettings({.Blur = Softness});
        MakeBackdrop();
        SetBubbles(true);
        std::shared_ptr<FishData> species;
        if (!fishDatas_.empty()) {
            fishDataIdx_ = (fishDataIdx_ + 1) % fishDatas_.size();
            species = Single<IFishLibrary>()->GetFishData(fishDatas_[fishDataShuffled_[fishDataIdx_]]);
        }
        for (int i = 0; species && i < FishCount; ++i) {
            const float size = Min(bounds_.Extents.y, std::sqrt(100 / species->BodyHeightToWidthRatio()));
            ICreature* made = Single<ShcManager>()->CreateCreature(species.get(), 0, size);
            if (!made) break;
            AddCreature(*made);
            made->ResetPosition();
        }
    }
    if (shown) shown();
}

// Parts of fish come after their bodies, and their fins stand beside them.
void PreviewAquarium::OnFrame() {
    for (ICreature* creature : creatures()) {
        SetLayerOfAll(creature->sceneObject(), Owner().Layer());
        const IFish* fish = dynamic_cast<const IFish*>(creature);
        if (const FishFinAnimator* fins = fish ? fish->FinAnimator() : nullptr) fins->Owner().SetLayer(Owner().Layer());
    }
}

void PreviewAquarium::Hide() {
    if (!std::exchange(isShown_, false)) return;
    View().Owner().SetActive(false);
    SetBubbles(false);
    RemoveAllCreatures();
    Outside().ClearBorders();
    if (backdrop_) DestroyEngineObject(backdrop_.Get());
}

void PreviewAquarium::RemoveAllCreatures() {
    const std::vector<ICreature*> all(creatures().begin(), creatures().end());
    for (auto one = all.rbegin(); one != all.rend(); ++one) RemoveCreature(**one);
}

void PreviewAquarium::AddCreature(ICreature& creature) {
    RectAquarium::AddCreature(creature);
    creature.SetCamera(&View().myCamera());
}

// The walls stand along the edges of the view, so that nobody leaves the picture.
void PreviewAquarium::MakeBorders() {
    Outside().AddBorderBoxes({{}, bounds_.Extents}); // below this object
    const Camera& camera = View().myCamera();
    const float across = camera.HorizontalFieldOfView() / 2, up = camera.FieldOfView() / 2;
    const Vector3 size = bounds_.Size();
    const struct {
        const char* Name;
        Vector3 Turned, At, Size;
    } walls[] = {{"leftBorder", {0, -across, 0}, {-0.95f * size.x, 0, 0}, {size.x, 2 * size.y, 3 * size.z}},
                 {"rightBorder", {0, across, 0}, {0.95f * size.x, 0, 0}, {size.x, 2 * size.y, 3 * size.z}},
                 {"topBorder", {-up, 0, 0}, {0, 0.95f * size.y, 0}, {2 * size.x, size.y, 3 * size.z}},
                 {"bottomBorder", {up, 0, 0}, {0, -0.95f * size.y, 0}, {2 * size.x, size.y, 3 * size.z}}};
    for (const auto& wall : walls) {
        SceneObject& object = platform::Create(wall.Name, &Outside().BorderObject().Transform());
        object.SetLayer(EngineLayers::Now().borderPhyLayer);
        object.Transform().SetPose(bounds_.Center + wall.At, FromEuler(wall.Turned));
        Outside().AddBorderCollider(object.Add<BoxCollider>([&](BoxCollider& made) { made.SetSize(wall.Size); }));
    }
}

PoseInTank PreviewAquarium::GetRandomPositionAndRotation(const Box& object) const {
    Random& chance = World::Now().Chance();
    PoseInTank pose;
    for (int i = 0; i < MostTries; ++i) {
        pose.rotation = FromEuler(0, chance.Float(0, 360), 0);
        const float x = chance.Value(), y = chance.Value(), z = chance.Value();
        pose.position = bounds_.Min() + bounds_.Size() * Vector3(x, y, z);
        const Vector3 middle = pose.position + AxisY * object.Center.y,
                      ahead = pose.rotation * AxisX * object.Extents.x;
        const Capsule body{middle - ahead, middle + ahead, Max(object.Extents.y, object.Extents.z)};
        if (!PhysicsOf(Owner()).Touches(body, EngineLayers::Now().fishDecoCollisionNoPlantsLayers)) return pose;
    }
    pose.position = Transform().Position();
    return pose;
}

void PreviewAquarium::MakeBackdrop() {
    SceneObject& object = platform::Create("LaunchBg", &Transform());
    object.SetLayer(Owner().Layer());
    object.Transform().SetPosition(bounds_.Center + AxisZ * (bounds_.Extents.z + 1));
    constexpr float half = 500;
    const Ref<Mesh> mesh = New<Mesh>();
    mesh->SetPositions({{-half, -half, 0}, {half, -half, 0}, {half, half, 0}, {-half, half, 0}});
    mesh->SetUvs(0, {{0, 0}, {1, 0}, {1, 1}, {0, 1}});
    mesh->SetTriangles({0, 2, 1, 0, 3, 2});
    MeshRenderer& renderer = object.Add<MeshRenderer>();
    renderer.SetMesh(mesh);
    renderer.SetMaterials({World::Now().Files().Load<Material>("materials/launchBgMaterial")});
    renderer.SetUsesProbes(false);
    backdrop_ = &object;
}

void PreviewAquarium::SetBubbles(bool on) {
    ParticleSystem* bubbles = Owner().GetInChildren<ParticleSystem>();
    if (bubbles) bubbles->Owner().SetActive(on);
}

void PreviewAquarium::OnAppPause(bool paused) {
    if (isShown_) SetBubbles(!paused);
}

} // namespace Shoalcore
