#pragma once

#include "engine/fish/body/FishConstructor.h"
#include "engine/maths/Seam.h"

namespace Shoalcore {

// The plane in which the outline of an opening in the body is given: x and y for openings on the side, x and z for
// those on the underside (`fromTop`). y points down. z is 0 in the middle plane of the body and negative beside it.
class BodyPlane {
public:
    BodyPlane(const FishConstructor& body, bool fromTop) : body_(body), fromTop_(fromTop) {}

    platform::Vector2 Of(platform::Vector3 position) const { return {position.x, fromTop_ ? position.z : position.y}; }
    FCResultVertexData OnBody(platform::Vector2 point) const {
        return fromTop_ ? body_.GetVertexDataXT(point.x, TOf(point)) : body_.GetVertexDataXY(point.x, point.y);
    }
    // Returns the point's t on the cross-section, 0 to 1.
    float TOf(platform::Vector2 point) const {
        if (!fromTop_) return body_.GetT(point.x, point.y);
        const float t = body_.GetTxz(point.x, point.y, false);
        return t < 0 ? 0.5f : t; // beside the body
    }
    int Nearest(const Seam& seam, platform::Vector2 point) const {
        return fromTop_ ? seam.GetVertexIdxXZ(point) : seam.GetVertexIdx(point);
    }
    std::vector<int> Path(const Seam& seam, platform::Vector2 from, platform::Vector2 to, bool clockwise) const {
        return fromTop_ ? seam.GetVertexIdxListXZ(from, to, clockwise) : seam.GetVertexIdxListXY(from, to, clockwise);
    }
    bool fromTop() const { return fromTop_; }

private:
    const FishConstructor& body_;
    bool fromTop_;
};

} // namespace Shoalcore
