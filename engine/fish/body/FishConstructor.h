#pragma once

#include <memory>
#include <optional>

#include "engine/species/BodyShape.h"
#include "platform/maths/Vector.h"

namespace Shoalcore {

class FishData;
struct BodySection;

// A point of a creature's skin. Its place counts as authored, y growing towards the belly; its normal as in the
// finished mesh, y upwards.
struct FCResultVertexData {
    platform::Vector3 vertex, normal;
    platform::Vector2 uv;        // in the texture atlas
    platform::Vector2 uvOverlay; // in the picture of its stickers

    static FCResultVertexData Lerp(const FCResultVertexData& a, const FCResultVertexData& b, float t);
};

// Knows the skin of a species: one half of it, at z ≤ 0. A place there is x, from the snout, 0, to the tail's end, 100,
// and t, from the back, 0, over the side to the belly, 1.
class FishConstructor {
public:
    explicit FishConstructor(const FishData& fishData) : fishData_(&fishData) {}

    const FishData& fishData() const { return *fishData_; }

    // Beyond the ends of t lie the ends themselves. Who asks for many points of one x makes its section once.
    FCResultVertexData GetVertexDataXT(float x, float t) const;
    FCResultVertexData GetVertexDataXT(const BodySection& section, float t) const;
    // Seen from the side; y is kept even where the skin doesn't reach it.
    FCResultVertexData GetVertexDataXY(float x, float y) const;
    FCResultVertexData GetVertexDataXY(platform::Vector2 position) const {
        return GetVertexDataXY(position.x, position.y);
    }
    // t of a point seen from the side: 0.5 before and behind the body.
    float GetT(platform::Vector2 position) const;
    float GetT(float x, float y) const { return GetT(platform::Vector2(x, y)); }
    // t of a point seen from above, the one nearer to the back or to the belly; -1 beside the body.
    float GetTxz(float x, float z, bool getMin) const;

    // How far a full belly moves a point of the skin, in the finished mesh's orientation.
    std::optional<platform::Vector3> GetBellyOffset(platform::Vector3 vertex) const;
    // Notes that for a vertex of a mesh which is being built, and for the next one if it lies at the same place.
    void CheckBelly(VertexDeltas& deltas, platform::Vector3 vertex, int idx, float power = 1,
                    bool includeSibling = false) const;

private:
    const FishData* fishData_;
};

} // namespace Shoalcore
