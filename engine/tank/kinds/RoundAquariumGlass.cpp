#include "engine/tank/kinds/RoundAquariumGlass.h"

#include "engine/base/EngineLayers.h"
#include "engine/base/EngineObjects.h"
#include "engine/base/ShcManager.h"
#include "engine/contract/scene/IAquariumCamera.h"
#include "engine/contract/scene/IAquariumManager.h"
#include "engine/contract/scene/Single.h"
#include "engine/items/records/MossData.h"
#include "engine/tank/TankMaterials.h"
#include "engine/tank/kinds/AlgaeOnGlass.h"
#include "engine/tank/kinds/RoundAquarium.h"
#include "platform/drawing/Camera.h"
#include "platform/drawing/Renderer.h"
#include "platform/scene/SceneObject.h"

#include <cmath>

namespace Shoalcore {

using namespace platform;

RoundAquariumGlass::RoundAquariumGlass(RoundAquarium& tank) {
    const IAquariumManager* manager = Single<IAquariumManager>();
    if (manager && manager->aquariumCamera()) camera_ = manager->aquariumCamera()->myCamera();

    const int count = RoundAquarium::MeshPrecisionByRadius(tank.radius());
    const float in = tank.radius(), glass = tank.glassWidth(), out = in + glass, top = tank.heightHalf();
    std::vector<Vector3> positions, normals;
    std::vector<int> rim, outside, floor, inside;
    for (int i = 0; i < count; ++i) {
        const float angle = static_cast<float>(i) * 2 * Pi / static_cast<float>(count);
        const Vector3 way{std::sin(angle), 0, std::cos(angle)};
        positions.insert(positions.end(),
                         {way * out + AxisY * top, way * out - AxisY * (top + glass), way * in + AxisY * top,
                          way * in - AxisY * top, way * out - AxisY * (top + glass)});
        normals.insert(normals.end(), {way, way, -way, -way, -AxisY});
        const int a = 5 * i, b = 5 * ((i + 1) % count);
        rim.insert(rim.end(), {a, b + 2, a + 2, a, b, b + 2});
        outside.insert(outside.end(), {a, a + 1, b + 1, a, b + 1, b});
        inside.insert(inside.end(), {a + 2, b + 3, a + 3, a + 2, b + 2, b + 3});
        if (i > 0 && i + 1 < count) floor.insert(floor.end(), {4, b + 4, a + 4});
    }
    mesh_ = New<Mesh>();
    mesh_->SetPositions(std::move(positions));
    mesh_->SetNormals(std::move(normals));
    mesh_->SetSubMeshCount(4);
    mesh_->SetTriangles(rim, 0);
    mesh_->SetTriangles(outside, 1);
    mesh_->SetTriangles(floor, 2);
    mesh_->SetTriangles(inside, 3);

    for (const float offset : {0.5f, 0.0f, 0.25f, 0.6f}) {
        clean_.push_back(CopyMaterial("roundGlassMaterial"));
        clean_.back()->Set("_DotOffset", offset);
    }
    algae_ = CopyMaterial("roundGlassMaterialAlgae");
    SceneObject& object = Create("GlassRound", &tank.Transform());
    object.SetLayer(EngineLayers::Now().aquariumBorderGfxLayer);
    renderer_ = &object.Add<MeshRenderer>();
    renderer_->SetMesh(mesh_);
    renderer_->SetMaterials(clean_);
    renderer_->SetUsesProbes(false);
    SetNightMode(manager && manager->NightMode());
}

RoundAquariumGlass::~RoundAquariumGlass() {
    if (renderer_) DestroyEngineObject(&renderer_->Owner());
    DestroyEngineObject(mesh_.Get());
    for (const Ref<Material>& material : clean_) DestroyEngineObject(material.Get());
    DestroyEngineObject(algae_.Get());
}

void RoundAquariumGlass::SetCamera(Camera* camera) { camera_ = camera; }

void RoundAquariumGlass::SetNightMode(bool night) {
    ShcManager* shc = Single<ShcManager>();
    if (!shc) return;
    const Ref<Texture> room = night ? shc->defaultReflectionRoundNight() : shc->defaultReflectionRound();
    for (const Ref<Material>& material : clean_) material->Set("_ReflectionMap", room);
}

void RoundAquariumGlass::SetAlgaeDefinition(const MossData* mossA, float powerA, const MossData* mossB, float powerB) {
    std::vector<Ref<Material>> materials = clean_;
    if (mossA && powerA > 0.001f) {
        SetAlgae(*algae_, *mossA, powerA, mossB, powerB);
        materials.push_back(algae_); // one material more than sub-meshes: draws the last one, the inside, again
    }
    renderer_->SetMaterials(std::move(materials));
}

void RoundAquariumGlass::SetActive(bool show) {
    isActive_ = show;
    renderer_->Owner().SetActive(show);
}

} // namespace Shoalcore
