#pragma once

#include "engine/plants/PlantGenerator.h"
#include "platform/drawing/Renderer.h"
#include "platform/physics/RigidBody.h"

#include <vector>

namespace Shoalcore {
class IAquarium;
}

namespace QVPlantEditor {

struct PlantDefinition;
struct PlantTextures;

// A plant on physical stems that sway in the water. Its object may stand anywhere; Generate is called once, with the
// object at the origin of the world, unturned. Without stems all operations do nothing.
class Plant : public platform::Component {
public:
    void Generate(const PlantDefinition& plantDefinition, int seed, float size, const PlantTextures* plantTextures);

    // Puts every root on what lies below it; what finds nothing stands on bottomLevel.
    void PlaceRoots(float watersurfaceLevel, float bottomLevel);
    void ResetRoots(); // to the plant's height
    void ResetShape();
    void Freeze(bool freeze);
    void EnableColliders(bool value);                     // solid, or only noticed
    bool PlacedOnTerrainOnly() const;                     // each root stands on the ground
    void ApplyFlow(const Shoalcore::IAquarium& aquarium); // once per physics step

    void SetSelected(bool isSelected);
    void SetMossTexture(platform::Ref<platform::Texture> texture);
    float Growth() const { return growth_; } // all three from 0 to 1
    void SetGrowth(float growth);
    float Sick() const { return sick_; }
    void SetSick(float sick);
    float Moss() const { return moss_; }
    void SetMoss(float moss);

    platform::SceneObject* GfxSceneObject() const; // none without stems
    const std::vector<platform::Ref<platform::Transform>>& bones() const { return bones_; }
    platform::RigidBody* myRigidbody() const { return body_; }

    void OnDestroyed() override;

private:
    platform::Ref<platform::RigidBody> body_; // holds the roots
    std::vector<platform::Ref<platform::Transform>> bones_;
    platform::Ref<platform::Renderer> renderer_;
    platform::Ref<platform::Mesh> mesh_;
    platform::Ref<platform::Material> material_;
    float growth_ = 1, sick_ = 0, moss_ = 0;
};

} // namespace QVPlantEditor
