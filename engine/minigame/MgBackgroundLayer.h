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
    float slotSizeMult = 1;    // its size as a share of a slot
    bool growsOnFirst = false; // towards the player, out of the first decoration of the backdrop

    static void Describe(platform::Fields<DecoInfo>& f);
};

// A backdrop of the fish eater: a wall of decorations that loses itself in the water.
struct MgBackgroundData : platform::Record {
    std::vector<DecoInfo> decoInfo;
    float slotSize = 22;                    // cm
    platform::Color topColor, bottomColor;  // of the water behind, as light
    platform::Color lightColor{1, 1, 1, 1}; // of the main light
    float lightIntensity = 2;
    float fogDistance = 70, fogExponent = 1; // from before the wall on

    static void Describe(platform::Fields<MgBackgroundData>& f);
};

// The wall has no end: a grid of slots, each with one decoration, turned and set back as its place in the grid says.
// Only what is seen is laid out, and drawn in one go for each mesh.
class MgBackgroundLayer {
public:
    static constexpr size_t MostOfAMesh = 500;

    // Drawn for that camera, which looks along +z at the plane z = 0.
    MgBackgroundLayer(platform::Camera& camera, const MgBackgroundData& data);
    MgBackgroundLayer(const MgBackgroundLayer&) = delete;
    ~MgBackgroundLayer();

    // What can't be loaded is left out.
    bool IsLoaded() const { return loads_.Count() == 0; }
    // Once a frame.
    void DrawBackground();

    // For tests: where the slots of a mesh stand now.
    const std::vector<platform::Matrix4>& PlacesOf(size_t mesh) const { return meshData_[mesh].matrices; }
    size_t MeshCount() const { return meshData_.size(); }

private:
    struct MeshData {
        const DecoInfo* info;
        platform::Ref<platform::Mesh> mesh;
        platform::Ref<platform::Material> material;
        std::vector<platform::Matrix4> matrices;
    };
    struct Slots { // both ends belong to it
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
    std::vector<platform::Ref<Shoalcore::ModelledDecoration>> decorations_; // hidden once they have loaded
    std::vector<MeshData> meshData_;
    platform::Ref<platform::Mesh> water_; // far behind the wall, where all is haze
    std::optional<Slots> laidOut_;
    platform::Random random_;
};

} // namespace QVMinGame
