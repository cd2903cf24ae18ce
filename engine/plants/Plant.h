#pragma once

#include "engine/plants/PlantGenerator.h"
#include "engine/plants/PlantGrowth.h"
#include "platform/drawing/Renderer.h"
#include "platform/physics/Collider.h"
#include "platform/physics/Joint.h"
#include "platform/physics/RigidBody.h"

#include <functional>
#include <vector>

namespace Shoalcore {
class IAquarium;
}

namespace QVPlantEditor {

struct PlantDefinition;
struct PlantTextures;

// A plant on physical stems that sway in the water. Generate is called once, with the object at the origin of the
// world, neither turned nor scaled. Without stems all operations do nothing.
class Plant : public platform::Component {
public:
    // Without textures the plant is white.
    void Generate(const PlantDefinition& plantDefinition, int seed, float size, const PlantTextures* plantTextures);

    // Puts every root on what lies below it; what finds nothing stands on bottomLevel.
    void PlaceRoots(float watersurfaceLevel, float bottomLevel);
    void ResetRoots(); // to the plant's height
    void ResetShape();
    void Freeze(bool freeze);
    void EnableColliders(bool value);                                  // solid, or only noticed
    bool PlacedOnTerrainOnly() const;                                  // each root stands on the ground
    bool LostGround(float watersurfaceLevel, float bottomLevel) const; // PlaceRoots would move it
    // Once per physics step. What no camera sees isn't pushed.
    void ApplyFlow(const Shoalcore::IAquarium& aquarium);
    void Push(const std::function<platform::Vector3(platform::Vector3)>& flowAt); // whoever sees it

    void SetSelected(bool isSelected);
    void ShowUnavailable(); // red, until it is selected or no longer
    platform::Ref<platform::Texture> MossTexture() const;
    void SetMossTexture(platform::Ref<platform::Texture> texture);
    float Growth() const { return growth_; } // these three go from 0 to 1
    void SetGrowth(float growth);
    float Sick() const { return sick_; }
    void SetSick(float sick);
    float Moss() const { return moss_; }
    void SetMoss(float moss);

    platform::SceneObject* GfxSceneObject() const; // none without stems
    const std::vector<platform::Ref<platform::Transform>>& bones() const { return bones_; }
    platform::RigidBody* myRigidbody() const { return body_; } // holds the roots

    void OnDestroyed() override;

private:
    // A piece of a stem in the scene.
    struct Bone {
        platform::Ref<platform::RigidBody> Body;
        platform::Ref<platform::Collider> Collider;
        platform::Ref<platform::Joint> Joint;
        int HangsFrom;
        platform::JointDrive Drive; // of a healthy plant
        // At rest, seen from the stem's lowest bone
        platform::Vector3 Position;
        platform::Quaternion Rotation;
        platform::Vector3 Pushed; // by the water, when that was last felt
    };

    // What lies below it.
    struct Ground {
        float Top = 0;                                            // where its middle may stand
        std::vector<float> Heights;                               // by stem; empty before they are placed
        std::vector<platform::Ref<platform::Collider>> Colliders; // by stem; none: over nothing
    };

    Ground FindGround(float watersurfaceLevel, float bottomLevel) const;
    void MakeBone(const StemBone& grown, int index);
    void ShowMesh(GrownPlant& grown, const PlantTextures* plantTextures);
    void ApplyGrowth();
    void ApplyGrowthToStem(const GrownStem& stem, float relGrowth);
    void HoldRoots(); // where they stand now
    void LetSleep(size_t stem);
    platform::Transform& RootOf(const GrownStem& stem) const { return *bones_[static_cast<size_t>(stem.firstBone)]; }

    platform::Ref<PlantGenerator> generator_;
    platform::Ref<platform::RigidBody> body_;
    std::vector<GrownStem> stems_;
    Ground ground_;          // as the roots were placed
    std::vector<bool> calm_; // by stem: hardly bent, may sleep while it sways
    size_t watched_ = 0;
    std::vector<Bone> pieces_;
    std::vector<platform::Ref<platform::Transform>> bones_;
    platform::Ref<platform::SkinnedRenderer> renderer_;
    platform::Ref<platform::Mesh> mesh_;
    platform::Ref<platform::Material> material_;
    PlantScaleType plantScaleType_ = PlantScaleType::All;
    float noDecoHeight_ = 0; // how far around is looked for ground
    float minScale_ = 0.25f, mossMultiplier_ = 1;
    float growth_ = 1, sick_ = 0, moss_ = 0;
};

} // namespace QVPlantEditor
