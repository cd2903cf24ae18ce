/*
 * Builds a round lamp over a tank, replaces its mesh when its data changes and tells whether a ray
 * meets it. SetSpotlightData only stores the data and marks the mesh as outdated; the next OnFrame
 * rebuilds it, so several changes within a frame cost one rebuild.
 */
#include "engine/items/lamps/Spot.h"

#include "engine/base/EngineLayers.h"
#include "engine/contract/tank/IAquarium.h"
#include "engine/items/lamps/LampMesh.h"
#include "engine/maths/ShcHelper.h"
#include "platform/scene/SceneObject.h"

using namespace platform;

namespace Shoalcore {

Spot& Spot::CreateSpot(IAquarium& aquarium, const SpotlightData& data) {
    return platform::Create("Spot", &aquarium.sceneObject().Transform()).Add<Spot>([&](Spot& made) {
        // OnCreated builds the mesh from both, so they have to be set before it runs.
        made.SetAquarium(&aquarium);
        made.data_ = data;
    });
}

void Spot::OnCreated() {
    RefreshMesh();
    Owner().SetLayer(EngineLayers::Now().borderPhyLayer);
    RefreshLightColor({});
    Globals::Set("_LampMin", Vector4()); // spotlights replace the main lamp
    FinishLoading();
}

void Spot::SetSpotlightData(const SpotlightData& data) {
    if (data_ == data) return;
    data_ = data;
    meshDirty_ = true;
}

void Spot::OnFrame() {
    if (meshDirty_) RefreshMesh();
}

void Spot::RefreshMesh() {
    meshDirty_ = false;
    Show(MakeSpot(*aquarium(), data_));
}

Vector3 Spot::Position() const {
    return {data_.position.x, aquarium()->TopY() + SpotAboveTank + SpotHeight / 2, data_.position.y};
}

bool Spot::Raycast(const Ray& ray) const {
    const Vector3 middle = Position();
    // The flat ends, 1 cm above and below the middle. A way of 0 or less isn't in front of the
    // ray's start.
    for (const float height : {middle.y + SpotHeight / 2, middle.y - SpotHeight / 2}) {
        const std::optional<float> way = Plane(AxisY, Vector3(0, height, 0)).Hit(ray);
        if (!way || *way <= 0) continue;
        const Vector3 hit = ray.At(*way);
        if (Distance(Vector2(hit.x, hit.z), data_.position) < data_.radius) return true;
    }
    // A sphere of the lamp's radius stands in for the round wall, so its hit counts only within
    // the lamp's height.
    const std::optional<Vector3> side = ShcHelper::RaySphereIntersection(ray, middle, data_.radius);
    return side && std::fabs(side->y - middle.y) <= SpotHeight / 2;
}

} // namespace Shoalcore
