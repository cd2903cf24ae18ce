#pragma once

#include "engine/plants/PlantGenerator.h"
#include "engine/plants/PlantGrowth.h"
#include "engine/plants/PlantMotion.h"
#include "platform/drawing/Renderer.h"

#include <functional>
#include <optional>
#include <vector>

namespace Shoalcore {
class IAquarium;
}

namespace QVPlantEditor {

struct PlantDefinition;
struct PlantTextures;

// A plant whose stems are physical bodies that sway in the water. Call Generate once, while the object is at the
// world's origin, not rotated or scaled.
class Plant : public platform::Component {
public:
    // `size` is in cm.
    void Generate(const PlantDefinition& plantDefinition, int seed, float size, const PlantTextures* plantTextures);
    // Like Generate above, but `grown` was made before by GrowPlant, with the same size. Any thread may call that.
    void Generate(const PlantDefinition& plantDefinition, GrownPlant grown, float size,
                  const PlantTextures* plantTextures);

    // Puts each stem's root on the ground or the item below it, or at `bottomLevel` if there is neither. Levels are
    // heights in the world.
    void PlaceRoots(float watersurfaceLevel, float bottomLevel);
    void ResetRoots();                // puts all roots back at the plant's own height
    void ResetShape();                // puts all stems back to their shape at rest
    void Freeze(bool freeze);         // true: physics doesn't move the stems
    void EnableColliders(bool value); // true: solid; false: triggers
    bool PlacedOnTerrainOnly() const; // every root stands on the ground, none on an item
    bool LostGround(float watersurfaceLevel, float bottomLevel) const; // true if PlaceRoots would move a root
    // Moves the stems with the water, see PlantMotion. Call it once per physics step.
    void ApplyFlow(const Shoalcore::IAquarium& aquarium);
    // Like ApplyFlow, but also while no camera sees the plant. `flowAt` returns the water's flow at a point.
    void Push(const std::function<platform::Vector3(platform::Vector3)>& flowAt);

    void SetSelected(bool isSelected);
    void ShowUnavailable(); // marks the plant red until the next SetSelected
    platform::Ref<platform::Texture> MossTexture() const;
    void SetMossTexture(platform::Ref<platform::Texture> texture);
    float Growth() const { return growth_; } // growth, sickness and moss go from 0 to 1
    void SetGrowth(float growth);
    float Sick() const { return sick_; }
    void SetSick(float sick);
    float Moss() const { return moss_; }
    void SetMoss(float moss);

    platform::SceneObject* GfxSceneObject() const; // null without stems
    const std::vector<platform::Ref<platform::Transform>>& bones() const { return bones_; }
    platform::RigidBody* myRigidbody() const { return body_; } // the roots are attached to it

    void OnDestroyed() override;

private:
    struct Ground {
        float Top = 0;                                            // the plant's origin may stand no higher
        std::vector<float> Heights;                               // one per stem; empty until PlaceRoots is called
        std::vector<platform::Ref<platform::Collider>> Colliders; // one per stem; null if nothing is right below it
    };

    Ground FindGround(float watersurfaceLevel, float bottomLevel) const;
    void MakeBone(const StemBone& grown, int index);
    void ShowMesh(GrownPlant& grown, const PlantTextures* plantTextures);
    void ApplyGrowth();
    void ApplyGrowthToStem(const GrownStem& stem, float relGrowth);
    void HoldRoots(); // attaches the roots to the plant where they are now
    platform::Transform& RootOf(const GrownStem& stem) const { return *bones_[static_cast<size_t>(stem.firstBone)]; }

    platform::Ref<PlantGenerator> generator_;
    platform::Ref<platform::RigidBody> body_;
    std::vector<GrownStem> stems_;
    Ground ground_; // as found by the last PlaceRoots
    std::vector<PlantPiece> pieces_;
    std::optional<PlantMotion> motion_; // none without stems
    std::vector<platform::Ref<platform::Transform>> bones_;
    platform::Ref<platform::SkinnedRenderer> renderer_;
    platform::Ref<platform::Mesh> mesh_;
    platform::Ref<platform::Material> material_;
    PlantScaleType plantScaleType_ = PlantScaleType::All;
    float size_ = 0;         // cm
    float noDecoHeight_ = 0; // cm around the plant in which FindGround looks for what it may stand on
    float minScale_ = 0.25f, mossMultiplier_ = 1;
    float growth_ = 1, sick_ = 0, moss_ = 0;
};

} // namespace QVPlantEditor
