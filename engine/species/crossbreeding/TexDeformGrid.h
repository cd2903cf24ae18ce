#pragma once

#include <array>
#include <optional>
#include <vector>

#include "platform/base/NamedEnum.h"
#include "platform/maths/Vector.h"

namespace Shoalcore {

class FishData;

PLATFORM_ENUM(TexGridType, int32_t, Default, Ray) // Ray: for flat bodies

// A species' skin, laid flat and cut into fields: around the eye, before and behind the skull, the tail, the fins above
// and below. All grids of a type have the same fields.
class TexGrid {
public:
    TexGrid(const FishData& species, TexGridType type);

    // A place by its field.
    struct Position {
        int slot = 0;                // from head to tail; or one of the fins' fields
        int rect = 0;                // from back to belly
        float right = 0, bottom = 0; // where in the field, 0 to 1, and at most a field beyond it
    };
    Position GetPointPositionData(platform::Vector2 point) const;
    platform::Vector2 CalulateNewPosition(const Position& position) const;

private:
    // Corners by their numbers.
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
    std::vector<float> xPositions_;                // the borders of the slots
    std::vector<std::vector<GridRect>> gridRects_; // by slot
    std::array<GridRect, 5> finRects_;
};

// Moves places on one species' skin to the same places on another's.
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
