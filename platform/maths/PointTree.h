#pragma once

#include "platform/maths/Vector.h"

#include <memory>
#include <span>
#include <vector>

namespace platform {

// Finds points near a place. Keeps its own copy of them.
class PointTree {
public:
    explicit PointTree(std::span<const Vector3> points);
    ~PointTree();

    // The indices of the points at most that far away, in rising order, in place of what `out` held.
    void Within(Vector3 center, float radius, std::vector<int>& out) const;
    bool AnyWithin(Vector3 center, float radius) const;

private:
    struct Index;
    std::unique_ptr<Index> index_;
};

} // namespace platform
