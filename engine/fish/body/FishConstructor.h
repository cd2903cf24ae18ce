#pragma once

#include <memory>
#include <optional>

#include "engine/species/BodyShape.h"
#include "platform/maths/Vector.h"

namespace Shoalcore {

class FishData;
struct BodySection;

// A point of a creature's skin. Its position is in the units of the species' definition, where y grows towards the
// belly. Its normal is that of the finished mesh, where y points up.
struct FCResultVertexData {
    platform::Vector3 vertex, normal;
    platform::Vector2 uv;        // in the texture atlas
    platform::Vector2 uvOverlay; // in the texture of its stickers

    static FCResultVertexData Lerp(const FCResultVertexData& a, const FCResultVertexData& b, float t);
};

// Computes points on the skin of a species, for the half at z ≤ 0. A point is given by x, from 0 at the snout to 100 at
// the end of the tail, and by t, from 0 at the back over the side to 1 at the belly.
class FishConstructor {
public:
    explicit FishConstructor(const FishData& fishData) : fishData_(&fishData) {}

    const FishData& fishData() const { return *fishData_; }

    // Returns the point of the skin at `x` and `t`; `t` is clamped to the range from 0 to 1.
    FCResultVertexData GetVertexDataXT(float x, float t) const;
    FCResultVertexData GetVertexDataXT(const BodySection& section, float t) const;
    // Returns the point at x and y as seen from the side. If the body isn't high enough there, the result still has
    // this y.
    FCResultVertexData GetVertexDataXY(float x, float y) const;
    FCResultVertexData GetVertexDataXY(platform::Vector2 position) const {
        return GetVertexDataXY(position.x, position.y);
    }
    // Returns the t of a point as seen from the side, or 0.5 in front of and behind the body.
    float GetT(platform::Vector2 position) const;
    float GetT(float x, float y) const { return GetT(platform::Vector2(x, y)); }
    // Like GetT, but for a point seen from above. A vertical line there crosses the skin twice: `getMin` chooses the
    // crossing nearer to the back. Returns -1 if there is no skin or if z > 0, since only one half of the body is
    // computed.
    float GetTxz(float x, float z, bool getMin) const;

    // Returns by how much a full belly moves a point of the skin, or none if the point isn't near the belly. In
    // `vertex`, y points down; in the result, it points up.
    std::optional<platform::Vector3> GetBellyOffset(platform::Vector3 vertex) const;
    // Stores the result of GetBellyOffset, times `power`, for vertex `idx` of a mesh. With `includeSibling` also for
    // the next vertex, which must be at the same position.
    void CheckBelly(VertexDeltas& deltas, platform::Vector3 vertex, int idx, float power = 1,
                    bool includeSibling = false) const;

private:
    const FishData* fishData_;
};

} // namespace Shoalcore
