#include "engine/tank/preview/PreviewAquarium.h"

#include "engine/base/EngineLayers.h"
#include "engine/base/EngineObjects.h"
#include "engine/base/ShcManager.h"
#include "engine/contract/animals/IFish.h"
#include "engine/contract/animals/IFishLibrary.h"
#include "engine/contract/scene/IAquariumManager.h"
#include "engine/contract/scene/Single.h"
#include "engine/fish/fins/FishFinAnimator.h"
#include "engine/scene/effects/CameraPicture.h"
#include "engine/species/FishData.h"
#include "platform/content/Content.h"
#include "platform/content/Fields.h"
#include "platform/drawing/Draw.h"
#include "platform/drawing/Mesh.h"
#include "platform/drawing/Rehearsal.h"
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
// Sizes in cm, except for LeastScreen. A unit of the UI is CmPerUnit wide.
constexpr float CmPerUnit = 0.182f;
constexpr Vector2 PictureSize{1320 * CmPerUnit, 760 * CmPerUnit};
constexpr float TankAbove = 351 * CmPerUnit; // from the lower edge of the screen up to the middle of the tank
constexpr Box Water{{0, 5, 0}, {68, 12, 7}}; // where the fish swim
constexpr Vector2 LeastScreen{960, 540};     // in units of the UI

void SetLayerOfAll(SceneObject& object, int layer) {
    for (Renderer* renderer : object.GetAllInChildren<Renderer>()) renderer->Owner().SetLayer(layer);
}

} // namespace

Camera& PreviewAquariumCamera::myCamera() const { return *Owner().Get<Camera>(); }

void PreviewAquariumCamera::LookAtTank() {
    const float half = Max(LeastScreen.y, LeastScreen.x / myCamera().Aspect()) * CmPerUnit / 2;
    const float away = half / std::tan(myCamera().FieldOfView() / 2 * ToRadians);
    Transform().SetLocalPosition({0, half - TankAbove, -away});
    myCamera().SetNear(away / 2);
    myCamera().SetFar(away * 1.5f);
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
    Globals::Set("_SaltWater", 0.0f);
}

void PreviewAquariumCamera::OnAfterRender(Camera&) { kept_.reset(); }

PreviewAquariumCamera::OfShownScene::OfShownScene() {
    for (const PropertyId id :
         {"_BorderMin", "_BorderMax", "_BorderMaxNoTop", "_WaterLevel", "_SpotsUsed", "_SaltWater"})
        if (const Value* const value = Globals::Find(id)) values_.emplace_back(id, *value);
}

PreviewAquariumCamera::OfShownScene::~OfShownScene() {
    for (const auto& [id, value] : values_) Globals::Set(id, value);
}

void PreviewAquariumCamera::Describe(Fields<PreviewAquariumCamera>& f) {
    f("ambientLight", &PreviewAquariumCamera::ambientLight_);
}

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
        switchedAt_ = World::Now().Time().Seconds();
        isLate_ = false;
        PreviewAquariumCamera& view = View();
        view.Owner().SetActive(true);
        bounds_ = {Transform().Position() + Water.Center, Water.Extents};
        MakeBorders();
        view.LookAtTank();
        isRehearsed_ |= !Rehearsal::IsNeeded();
        if (CameraPicture* picture = view.Owner().Get<CameraPicture>()) picture->SetSettings({.AntiAliasing = true});
        SetBubbles(true);
        if (!fishDatas_.empty()) {
            fishDataIdx_ = (fishDataIdx_ + 1) % fishDatas_.size();
            species_ = Single<IFishLibrary>()->GetFishData(fishDatas_[fishDataShuffled_[fishDataIdx_]]);
        }
        if (!look_.Key()) look_ = World::Now().Content().Begin<Material>("materials/menuTank");
        ShowOnceComplete();
    }
    if (shown) shown();
}

void PreviewAquarium::MakeNextFish() {
    if (creatures().empty() && !skin_) {
        skin_ = Single<ShcManager>()->PaintSkin(*species_);
        if (skin_) return; // that was enough for one frame
    }
    const float size = Min(bounds_.Extents.y, std::sqrt(36 / species_->BodyHeightToWidthRatio()));
    ICreature* const made = Single<ShcManager>()->CreateCreature(species_.get(), 0, size);
    if (made) {
        AddCreature(*made);
        made->ResetPosition();
    }
    skin_ = nullptr; // the fish keep it now
    if (!made || std::ssize(creatures()) >= FishCount) species_ = nullptr;
}

void PreviewAquarium::OnFrame() {
    // Players often return to the menu at once, from one of its windows.
    constexpr double SecondsToKeepLook = 20;
    if (!isShown_ && look_.Key() && World::Now().Time().Seconds() > switchedAt_ + SecondsToKeepLook) look_ = {};
    if (species_ && World::Now().ClaimFrame()) MakeNextFish();
    if (isShown_) View().LookAtTank(); // the window may have another aspect ratio now
    // Puts the fish on this tank's layer: in each frame, since parts of them are created later than the body. The fins
    // aren't children of the fish's object, so their layer is set separately.
    for (ICreature* creature : creatures()) {
        SetLayerOfAll(creature->sceneObject(), Owner().Layer());
        const IFish* fish = dynamic_cast<const IFish*>(creature);
        if (const FishFinAnimator* fins = fish ? fish->FinAnimator() : nullptr) fins->Owner().SetLayer(Owner().Layer());
    }
}

void PreviewAquarium::OnLateFrame() {
    if (!isShown_ || View().myCamera().Enabled()) return;
    if (backdrop_ && !isRehearsed_) Rehearse();
    ShowOnceComplete();
}

// Draws the tank before it is visible for the first time, so that the graphics driver compiles its shaders.
void PreviewAquarium::Rehearse() {
    constexpr int Least = 4, Most = 40; // frames; fins and the first bubbles are there after four
    const Rehearsal rehearsal;
    View().myCamera().Render();
    isRehearsed_ = ++rehearsals_ >= Least && (rehearsal.IsComplete() || rehearsals_ >= Most);
}

// Shows the tank if its picture is loaded and its shaders are compiled. Otherwise, the player still sees the last frame
// before the menu opened. If the picture is late, the menu appears without the tank, so that its buttons can be used.
void PreviewAquarium::ShowOnceComplete() {
    if (!backdrop_ && !look_.Running()) MakeBackdrop();
    const bool isComplete = backdrop_ && isRehearsed_;
    View().myCamera().SetEnabled(isComplete);
    // Most slow starts need less, so that the menu doesn't first appear in front of a dark ground.
    constexpr double SecondsToWait = 4;
    isLate_ |= !backdrop_ && World::Now().Time().Seconds() > switchedAt_ + SecondsToWait;
    if (!isComplete && !isLate_) KeepLastFrame();
}

void PreviewAquarium::Hide() {
    if (!std::exchange(isShown_, false)) return;
    switchedAt_ = World::Now().Time().Seconds();
    species_ = nullptr;
    skin_ = nullptr;
    View().Owner().SetActive(false);
    SetBubbles(false);
    RemoveAllCreatures();
    Outside().ClearBorders();
    EndBackdrop();
}

void PreviewAquarium::EndBackdrop() {
    DestroyEngineObject(std::exchange(backdrop_, nullptr).Get());
    DestroyEngineObject(std::exchange(picture_, nullptr).Get());
}

void PreviewAquarium::OnDestroyed() {
    EndBackdrop();
    RectAquarium::OnDestroyed();
}

void PreviewAquarium::RemoveAllCreatures() {
    const std::vector<ICreature*> all(creatures().begin(), creatures().end());
    for (auto one = all.rbegin(); one != all.rend(); ++one) RemoveCreature(**one);
}

void PreviewAquarium::AddCreature(ICreature& creature) {
    RectAquarium::AddCreature(creature);
    creature.SetCamera(&View().myCamera());
}

void PreviewAquarium::MakeBorders() { Outside().AddBorderBoxes(Water); } // in this object's coordinates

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
    SceneObject& object = platform::Create("Backdrop", &Transform());
    object.SetLayer(Owner().Layer());
    object.Transform().SetLocalPosition(AxisZ * (Water.Extents.z + 1));
    const Vector2 half = PictureSize / 2;
    const Ref<Mesh> mesh = New<Mesh>();
    // Wide or tall screens show more than the picture: its edges are stretched there, which nobody notices on a plain
    // wall and on wood.
    std::vector<Vector3> places;
    std::vector<Vector2> uvs;
    std::vector<int> triangles;
    const std::pair<float, float> columns[] = {{-3, 0.001f}, {-1, 0.001f}, {1, 0.999f}, {3, 0.999f}},
                                  rows[] = {{-1, 0}, {1, 0.999f}, {5, 0.999f}};
    constexpr int Rows = std::size(rows);
    for (const auto& [x, u] : columns)
        for (const auto& [y, v] : rows) {
            const int at = static_cast<int>(places.size());
            places.emplace_back(x * half.x, y * half.y, 0.0f);
            uvs.emplace_back(u, v);
            if (x < 3 && y < 5)
                triangles.insert(triangles.end(), {at, at + 1, at + Rows, at + Rows, at + 1, at + Rows + 1});
        }
    mesh->SetPositions(std::move(places));
    mesh->SetUvs(0, std::move(uvs));
    mesh->SetTriangles(triangles);
    MeshRenderer& renderer = object.Add<MeshRenderer>();
    renderer.SetMesh(mesh);
    renderer.SetMaterials({look_.Get()});
    renderer.SetUsesProbes(false);
    backdrop_ = &object;
    picture_ = mesh;
}

void PreviewAquarium::SetBubbles(bool on) {
    ParticleSystem* bubbles = Owner().GetInChildren<ParticleSystem>();
    if (bubbles) bubbles->Owner().SetActive(on);
}

void PreviewAquarium::OnAppPause(bool paused) {
    if (isShown_) SetBubbles(!paused);
}

} // namespace Shoalcore
