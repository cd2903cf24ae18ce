/*
 * Draws a wall of decorations behind the fish, and a plane of water behind that. The constructor
 * sets up light and fog and starts to load the decorations; each one that finishes is hidden and
 * leaves its mesh and material to the wall. Drawing waits for the last load. Then the slots in
 * view are filled from random numbers seeded by column and row, so a slot looks the same whenever
 * the camera returns to it, though nothing is kept for slots out of view.
 */
#include "engine/minigame/MgBackgroundLayer.h"

#include "engine/base/EngineLayers.h"
#include "engine/base/EngineObjects.h"
#include "engine/contract/scene/IAquariumManager.h"
#include "engine/contract/scene/OceanLightParameters.h"
#include "engine/contract/scene/Single.h"
#include "engine/items/decorations/DecorationLibrary.h"
#include "engine/items/decorations/ModelledDecoration.h"
#include "platform/content/Content.h"
#include "platform/content/Fields.h"
#include "platform/drawing/Camera.h"
#include "platform/drawing/Draw.h"
#include "platform/drawing/Surroundings.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/World.h"

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <limits>

namespace QVMinGame {

using namespace platform;
using Shoalcore::Single;

void DecoInfo::Describe(Fields<DecoInfo>& f) {
    f("decoData", &DecoInfo::decoData);
    f("slotSizeMult", &DecoInfo::slotSizeMult).AtLeast(0.01);
}

void MgBackgroundData::Describe(Fields<MgBackgroundData>& f) {
    using T = MgBackgroundData;
    f("decoInfo", &T::decoInfo);
    // SeenSlots divides by the slot size, so it must stay above 0.
    f("slotSize", &T::slotSize).AtLeast(1);
    f("topColor", &T::topColor);
    f("bottomColor", &T::bottomColor);
    f("lightColor", &T::lightColor);
    f("lightIntensity", &T::lightIntensity).AtLeast(0);
    f("fogDistance", &T::fogDistance).AtLeast(1);
    f("fogExponent", &T::fogExponent).AtLeast(0.01);
}

MgBackgroundLayer::MgBackgroundLayer(Camera& camera, const MgBackgroundData& data)
    : camera_(camera),
      data_(data),
      loads_(kt7::Fn([this](Shoalcore::IAquariumItem* item) { ObjectLoadFinished(item); }), {}) {
    if (auto* const manager = Single<Shoalcore::IAquariumManager>()) {
        manager->SetLightColor(data.lightColor);
        manager->SetLightIntensity(data.lightIntensity);
    }
    // Removes the light of the lamps in the tank that was shown before.
    Surroundings::Now().Ambient = data.lightColor;
    Globals::Set("_SpotsUsed", 0);
    Globals::Set("_MinLight", 1.0f);
    constexpr float Endless = std::numeric_limits<float>::max();
    Shoalcore::OceanLightParameters water;
    // Lets the fog begin 2 cm before the plane of the fish: with the camera at z = -60 it starts
    // 58 cm away.
    water.fogStart = std::fabs(camera.Transform().Position().z) - 2;
    water.fogDistance = data.fogDistance;
    water.fogExponent = data.fogExponent;
    water.fogTopColor = data.topColor;
    water.fogBottomColor = data.bottomColor;
    water.rGBLightVisibiltyEnds = {Endless, Endless, Endless};
    water.Apply();

    auto* const library = data.decoInfo.empty() ? nullptr : World::Now().Single<Shoalcore::DecorationLibrary>();
    for (const DecoInfo& info : data.decoInfo)
        if (library)
            decorations_.emplace_back(
                library->CreateDecoration(*info.decoData, info.decoData->maxSizeCm, loads_.Begin()));
}

MgBackgroundLayer::~MgBackgroundLayer() {
    for (const Ref<Shoalcore::ModelledDecoration>& decoration : decorations_)
        if (decoration) Shoalcore::DestroyEngineObject(&decoration->sceneObject());
    Shoalcore::DestroyEngineObject(water_.Get());
}

// Hides the decoration itself, but keeps its mesh and material for drawing the wall.
void MgBackgroundLayer::ObjectLoadFinished(Shoalcore::IAquariumItem* item) {
    auto* const decoration = dynamic_cast<Shoalcore::ModelledDecoration*>(item);
    if (!decoration) return;
    decoration->sceneObject().SetActive(false);
    const auto info = std::ranges::find(data_.decoInfo, &decoration->record(), &DecoInfo::decoData);
    // A decoration without a mesh or material is left out, and the others fill its slots. `info`
    // points into data_.decoInfo, so that list mustn't change while the layer lives.
    if (info == data_.decoInfo.end() || !decoration->mesh() || decoration->materials().empty()) return;
    meshData_.push_back({&*info, decoration->mesh(), decoration->materials().front(), {}});
    std::ranges::sort(meshData_, {}, &MeshData::info); // the wall mustn't depend on which loads first
    // One more mesh changes which mesh each slot picks, so the old layout no longer holds.
    laidOut_.reset();
}

// Returns the visible slots and one more on every side.
MgBackgroundLayer::Slots MgBackgroundLayer::SeenSlots() const {
    const float slot = data_.slotSize;
    const Vector3 eye = camera_.Transform().Position();
    // The height of the view half a slot behind the plane of the fish. With the eye at y = 0 and z
    // = -60, slots of 22 and a field of view of 60 degrees, it is about 82; `up` is then 63, which
    // gives rows -3 to 3.
    const float height = 2 * (std::fabs(eye.z) + slot / 2) * std::tan(camera_.FieldOfView() / 2 * ToRadians);
    const float up = height / 2 + slot, aside = height / 2 * camera_.Aspect() + slot;
    return {static_cast<int>(std::floor((eye.x - aside) / slot)), static_cast<int>(std::ceil((eye.x + aside) / slot)),
            static_cast<int>(std::floor((eye.y - up) / slot)), static_cast<int>(std::ceil((eye.y + up) / slot))};
}

void MgBackgroundLayer::LayOut(const Slots& slots) {
    laidOut_ = slots;
    for (MeshData& mesh : meshData_) mesh.matrices.clear();
    const float slot = data_.slotSize;
    for (int i = slots.left; i <= slots.right; ++i)
        for (int j = slots.bottom; j <= slots.top; ++j) {
            // Unsigned, so that the products wrap around, also for negative columns and rows.
            const uint32_t seed = (static_cast<uint32_t>(i) * 73'856'093u) ^ (static_cast<uint32_t>(j) * 19'349'663u);
            // Widened to 64 bits before std::abs, since the lowest 32-bit value has no positive
            // counterpart in 32 bits.
            const auto place = static_cast<int64_t>(static_cast<int32_t>(seed));
            // Seeding anew for each slot makes the numbers drawn in Place independent of which
            // slots were filled before.
            random_.Seed(static_cast<int32_t>(seed));
            const Vector3 at(slot * static_cast<float>(i), slot * static_cast<float>(j), 0);
            Place(meshData_[static_cast<size_t>(std::abs(place)) % meshData_.size()], at);
        }
}

void MgBackgroundLayer::Place(MeshData& mesh, Vector3 slotAt) {
    if (mesh.matrices.size() >= MostOfAMesh) return;
    const float slot = data_.slotSize, scale = mesh.info->slotSizeMult * slot;
    const Quaternion rotation = random_.Rotation();
    const float back = random_.Value() < 0.5f ? slot : 0;
    // Keeps the center at least half the decoration's size behind the fish. With slots of 22, a
    // slotSizeMult of 1 gives a depth of 11 or 33, while 4 gives a size of 88 and so a depth of 44
    // in both cases.
    mesh.matrices.push_back(PoseMatrix(slotAt + AxisZ * Max(slot / 2 + back, scale / 2), rotation, One * scale));
}

// Draws the plane behind the wall. It borrows the material of a decoration, since the fog hides what the plane looks
// like.
void MgBackgroundLayer::DrawWater(int layer) {
    if (!water_) {
        water_ = New<Mesh>();
        water_->SetPositions({{-1, -1, 0}, {-1, 1, 0}, {1, 1, 0}, {1, -1, 0}});
        water_->SetNormals(std::vector<Vector3>(4, -AxisZ));
        water_->SetTriangles({0, 1, 2, 0, 2, 3});
    }
    const Vector3 eye = camera_.Transform().Position();
    // Serves as distance and as scale, so the plane reaches 45 degrees to each side of the view
    // axis. At 0.6 of the far distance it isn't clipped.
    const float away = camera_.Far() * 0.6f;
    const Matrix4 place = PoseMatrix(eye + AxisZ * away, Quaternion(), One * away);
    DrawInstanced(camera_, layer, *water_, 0, *meshData_.front().material, {&place, 1});
}

void MgBackgroundLayer::DrawBackground() {
    // LayOut takes a remainder by the number of meshes and DrawWater uses the first one, so both
    // need at least one mesh.
    if (!IsLoaded() || meshData_.empty()) return;
    // An empty laidOut_ differs from any Slots, so the first draw lays out, too. Later the
    // matrices are reused until the camera brings other slots into view.
    if (const Slots seen = SeenSlots(); laidOut_ != seen) LayOut(seen);
    const int layer = Shoalcore::EngineLayers::Now().decoGfxLayer;
    DrawWater(layer);
    for (const MeshData& mesh : meshData_)
        if (!mesh.matrices.empty()) DrawInstanced(camera_, layer, *mesh.mesh, 0, *mesh.material, mesh.matrices);
}

} // namespace QVMinGame
