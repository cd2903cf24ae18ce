#pragma once

#include "platform/maths/Color.h"
#include "platform/maths/Vector.h"

#include <vector>

namespace platform {

struct UiVertex {
    Vector3 Position; // in the graphic's rectangle, with the origin at the pivot
    Color32 Tint{255, 255, 255, 255};
    Vector2 Uv;
};

// The triangles of one graphic. They are drawn in the order in which they were added, and visible from both sides.
class UiMesh {
public:
    void Clear() { vertices_.clear(), triangles_.clear(); }
    int Count() const { return static_cast<int>(vertices_.size()); }
    int Add(const UiVertex& vertex) { return vertices_.push_back(vertex), Count() - 1; }
    UiVertex& At(int index) { return vertices_.at(static_cast<size_t>(index)); }
    void AddTriangle(int a, int b, int c) { triangles_.insert(triangles_.end(), {a, b, c}); }
    // Adds a rectangle. Its corners are added clockwise, beginning at the lower left.
    void AddQuad(Vector2 low, Vector2 high, Vector2 uvLow, Vector2 uvHigh, Color32 tint);

    std::vector<UiVertex>& Vertices() { return vertices_; }
    const std::vector<UiVertex>& Vertices() const { return vertices_; }
    std::vector<int>& Triangles() { return triangles_; }
    const std::vector<int>& Triangles() const { return triangles_; }

private:
    std::vector<UiVertex> vertices_;
    std::vector<int> triangles_;
};

} // namespace platform
