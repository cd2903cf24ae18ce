#include "engine/scene/effects/FloatingDust.h"

#include "engine/base/EngineLayers.h"
#include "engine/base/EngineObjects.h"
#include "engine/contract/tank/IAquarium.h"
#include "engine/scene/AquariumManager.h"
#include "platform/content/Content.h"
#include "platform/drawing/Renderer.h"
#include "platform/maths/Random.h"
#include "platform/scene/SceneObject.h"
#include "platform/scene/World.h"

namespace Shoalcore {

using namespace platform;

namespace {

constexpr float SpecksPerVolume = 0.005f, SpeckSize = 0.033f; // specks per cm³; half a speck's side in cm

} // namespace

void FloatingDust::Build(const IAquarium& tank) {
    Clear();
    if (!object_) {
        object_ = &Create("Dust", &manager_.Transform());
        object_->SetLayer(EngineLayers::Now().aquariumBorderGfxLayer); // mirrored only by the water of round tanks
        MeshRenderer& renderer = object_->Add<MeshRenderer>();
        renderer.SetMaterials({World::Now().Content().Load<Material>("materials/dustMaterial")});
        renderer.SetUsesProbes(false);
    }
    Random& chance = World::Now().Chance();
    std::vector<Vector3> positions, uvs;
    std::vector<Color> colors;
    std::vector<int> triangles;
    const int count = Min(CeilToInt(tank.Volume() * SpecksPerVolume), MostSpecks);
    for (int i = 0; i < count; ++i) {
        const Vector3 place = tank.GetRandomDustPosition();
        const Quaternion turn = chance.Rotation();
        const float phase = 2 * Pi * chance.Value(), h = chance.Float(0.5f, 2) * SpeckSize;
        const float grey = chance.Float(0.8f, 1), alpha = chance.Float(0.3f, 0.66f);
        const bool pointed = chance.Value() > 0.5f;
        positions.insert(positions.end(), {place + turn * Vector3(-h, -h, 0), place + turn * Vector3(h, h, 0),
                                           place + turn * Vector3(-h, h, 0)});
        uvs.insert(uvs.end(), {{0, 0, phase}, {1, 0, phase}, pointed ? Vector3(0, 1, phase) : Vector3(1, 0, phase)});
        colors.insert(colors.end(), 3, Color(grey, grey, grey, alpha));
        for (int corner = 0; corner < 3; ++corner) triangles.push_back(3 * i + corner);
    }
    mesh_ = New<Mesh>();
    mesh_->SetPositions(std::move(positions));
    mesh_->SetUvs(0, std::span<const Vector3>(uvs));
    mesh_->SetColors(std::move(colors));
    mesh_->SetTriangles(triangles);
    object_->Get<MeshRenderer>()->SetMesh(mesh_);
}

FloatingDust::~FloatingDust() { DestroyEngineObject(mesh_.Get()); }

void FloatingDust::Clear() {
    if (object_) object_->Get<MeshRenderer>()->SetMesh(nullptr);
    DestroyEngineObject(std::exchange(mesh_, nullptr).Get());
}

bool FloatingDust::Hidden() const { return !object_ || !object_->Active(); }

void FloatingDust::SetHidden(bool hidden) {
    if (object_) object_->SetActive(!hidden);
}

} // namespace Shoalcore
