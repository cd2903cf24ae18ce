#pragma once

#include "platform/maths/Geometry.h"

namespace Shoalcore {

// The place of a body part in the creature's texture atlas, as shares of the atlas.
class TextureUVRect {
public:
    TextureUVRect() = default;
    explicit TextureUVRect(platform::Vector2 dimension) : worldDimension(dimension) {}

    platform::Vector2 worldDimension; // size of the part, in the units of FishData

    platform::Rect uvRect() const { return uvRect_; }
    // Returns uvRect without its margin, which keeps neighbouring parts of the atlas from showing at the edges.
    platform::Rect insideRect() const { return insideRect_; }
    void SetUvRect(platform::Rect rect);
    // Converts coordinates within the part (0 to 1) to texture coordinates in the atlas. The y axes point in opposite
    // directions.
    platform::Vector2 TransformUV(platform::Vector2 uv) const {
        return {insideRect_.x + insideRect_.width * uv.x, 1 - insideRect_.y - insideRect_.height * uv.y};
    }
    platform::Vector2 TransformUV(float x, float y) const { return TransformUV(platform::Vector2(x, y)); }

private:
    platform::Rect uvRect_, insideRect_;
};

} // namespace Shoalcore
