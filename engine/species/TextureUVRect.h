#pragma once

#include "platform/maths/Geometry.h"

namespace Shoalcore {

// Where a part of the body lies in the creature's texture atlas, which counts from 0 to 1.
class TextureUVRect {
public:
    TextureUVRect() = default;
    explicit TextureUVRect(platform::Vector2 dimension) : worldDimension(dimension) {}

    platform::Vector2 worldDimension; // of the part, in units of the body

    platform::Rect uvRect() const { return uvRect_; }
    platform::Rect insideRect() const { return insideRect_; } // without a margin, which keeps neighbours from showing
    void SetUvRect(platform::Rect rect);
    // A place of the part, from 0 to 1, in the atlas. Its y counts the other way.
    platform::Vector2 TransformUV(platform::Vector2 uv) const {
        return {insideRect_.x + insideRect_.width * uv.x, 1 - insideRect_.y - insideRect_.height * uv.y};
    }
    platform::Vector2 TransformUV(float x, float y) const { return TransformUV(platform::Vector2(x, y)); }

private:
    platform::Rect uvRect_, insideRect_;
};

} // namespace Shoalcore
