#pragma once

#include <array>
#include <optional>
#include <vector>

#include "platform/base/NamedEnum.h"
#include "platform/maths/Vector.h"

namespace Shoalcore {

class FishData;

PLATFORM_ENUM(TexGridType, int32_t, Default, Ray) // Ray: if one of the bodies is flat

// Divides the unrolled skin of a species into fields. All grids of a type have the same fields, so points can be
// transferred between species.
class TexGrid {
public:
    TexGrid(const FishData& species, TexGridType type);

    // A point on the skin, relative to a field.
    struct Position {
        int slot = 0;                // column of fields, from head to tail; negative: a value of Fin
        int rect = 0;                // field within the column, from back to belly
        float right = 0, bottom = 0; // position in the field, 0 to 1; outside it, -1 to 2
    };
    Position GetPointPositionData(platform::Vector2 point) const;
    platform::Vector2 CalulateNewPosition(const Position& position) const;

private:
    // Indices of the corners in gridPoints_.
    struct GridRect {
        int topLeft = 0, bottomLeft = 0, topRight = 0, bottomRight = 0;
    };
    struct Bounds;
    enum Fin { TopFin = -1, BottomFin = -2, Tail1 = -3, Tail2 = -4, Tail3 = -5 };

    const GridRect& RectOf(const Position& position) const;
    Bounds CommonBounds() const;
    void InitAsDefault();
    void InitAsRay();

    const FishData& fishData_;
    TexGridType type_;
    std::vector<platform::Vector2> gridPoints_;
    std::vector<float> xPositions_;                // x of the borders between the columns of fields
    std::vector<std::vector<GridRect>> gridRects_; // columns of fields
    std::array<GridRect, 5> finRects_;
};

// Moves points of one species' skin to the corresponding points of another's.
class TexDeformGrid {
public:
    TexDeformGrid(const FishData& source, const FishData& target);
    platform::Vector2 DeformPoint(platform::Vector2 point) const {
        return targetGrid_.CalulateNewPosition(sourceGrid_.GetPointPositionData(point));
    }

private:
    TexDeformGrid(const FishData& source, const FishData& target, TexGridType type);

    TexGrid sourceGrid_, targetGrid_;
};

} // namespace Shoalcore
