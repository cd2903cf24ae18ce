#pragma once

#include "engine/contract/tank/PendingLoads.h"
#include "platform/content/Record.h"
#include "platform/drawing/Renderer.h"
#include "platform/maths/Matrix4.h"
#include "platform/maths/Random.h"

#include <array>
#include <optional>
#include <vector>

namespace platform {
class Camera;
template <class T>
class Fields;
} // namespace platform

namespace Shoalcore {
struct DecoModelledData;
class ModelledDecoration;
} // namespace Shoalcore

namespace QVMinGame {

// A kind of decoration in the backdrop.
struct DecoInfo {
    const Shoalcore::DecoModelledData* decoData = nullptr;
    float slotSizeMult = 1; // size of the decoration, in slots

    static void Describe(platform::Fields<DecoInfo>& f);
};

// A backdrop of the mini game "Eat or be eaten": a wall of decorations that fades into the water.
struct MgBackgroundData : platform::Record {
    std::vector<DecoInfo> decoInfo;
    float slotSize = 22;                    // cm
    platform::Color topColor, bottomColor;  // of the fog in the water; may exceed 1
    platform::Color lightColor{1, 1, 1, 1}; // of the main light
    float lightIntensity = 2;
    float fogDistance = 70, fogExponent = 1; // fogDistance: cm from the fish to where the fog hides everything

    static void Describe(platform::Fields<MgBackgroundData>& f);
};

// Draws an endless wall of decorations behind the fish: a grid of slots, where a slot's column and row determine its
// decoration, its rotation and its depth.
class MgBackgroundLayer {
public:
    // Maximum number of instances that are drawn of one mesh.
    static constexpr size_t MostOfAMesh = 500;

    // `camera` must look along +z at the plane z = 0. Both parameters must outlive the layer.
    MgBackgroundLayer(platform::Camera& camera, const MgBackgroundData& data);
    MgBackgroundLayer(const MgBackgroundLayer&) = delete;
    ~MgBackgroundLayer();

    bool IsLoaded() const { return loads_.Count() == 0; }
    // Call once per frame.
    void DrawBackground();

    // For tests: the poses at which a mesh is drawn now.
    const std::vector<platform::Matrix4>& PlacesOf(size_t mesh) const { return meshData_[mesh].matrices; }
    size_t MeshCount() const { return meshData_.size(); }

private:
    struct MeshData {
        const DecoInfo* info;
        platform::Ref<platform::Mesh> mesh;
        platform::Ref<platform::Material> material;
        std::vector<platform::Matrix4> matrices;
    };
    struct Slots { // first and last columns and rows, both inclusive
        int left, right, bottom, top;
        friend bool operator==(const Slots&, const Slots&) = default;
    };

    void ObjectLoadFinished(Shoalcore::IAquariumItem* item);
    Slots SeenSlots() const;
    void LayOut(const Slots& slots);
    void Place(MeshData& mesh, platform::Vector3 slotAt);
    void DrawWater(int layer);

    platform::Camera& camera_;
    const MgBackgroundData& data_;
    Shoalcore::PendingLoads loads_;
    std::vector<platform::Ref<Shoalcore::ModelledDecoration>> decorations_; // hidden: only their meshes are drawn
    std::vector<MeshData> meshData_;
    platform::Ref<platform::Mesh> water_; // a plane far behind the wall, covered by fog
    std::optional<Slots> laidOut_;
    platform::Random random_;
};

} // namespace QVMinGame
