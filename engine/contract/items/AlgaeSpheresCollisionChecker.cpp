/*
 * Finds out quickly whether a new sphere would overlap those already placed. Small spheres are
 * entered by index into a hash grid, large ones into a list of their own, and a query tests exact
 * distances only for the candidates that these yield. The indices point into spheres_, so all
 * three containers must change together.
 */
#include "engine/contract/items/AlgaeSpheresCollisionChecker.h"

#include "platform/maths/Maths.h"

#include <algorithm>
#include <bit>

using namespace platform;

namespace Shoalcore {
namespace {

// Edge length of a cell, and radius of the largest spheres that are entered into cells, in cm.
constexpr float CellSize = 2, MostInCells = 3;

// Calls `visit` with the key of each cell that the sphere's bounding box touches, until `visit` returns true. Returns
// whether it did.
template <class F>
bool AnyCell(Vector3 center, float radius, F visit) {
    // Rounds down, also below zero. Centre 3 with radius 1.5 spans 1.5 to 4.5, which gives cells 0
    // to 2 on that axis.
    const auto at = [](float v) { return FloorToInt(v / CellSize); };
    for (int x = at(center.x - radius); x <= at(center.x + radius); ++x)
        for (int y = at(center.y - radius); y <= at(center.y + radius); ++y)
            for (int z = at(center.z - radius); z <= at(center.z + radius); ++z) {
                // Keeps 21 bits per axis, so negative cells fit too. Distant cells may share a
                // key, which only costs extra distance tests.
                const auto part = [](int v) { return static_cast<uint64_t>(v) & 0x1FFFFF; };
                if (visit(part(x) << 42 | part(y) << 21 | part(z))) return true;
            }
    return false;
}

} // namespace

void AlgaeSpheresCollisionChecker::ClearAll() {
    spheres_.clear();
    cells_.clear();
    large_.clear();
}

void AlgaeSpheresCollisionChecker::Clear(const Object* parent) {
    if (std::erase_if(spheres_, [&](const Sphere& one) { return one.Parent == parent; }) == 0) return;
    // Erasing has shifted the later spheres, so the stored indices are stale and must be built
    // anew.
    cells_.clear();
    large_.clear();
    for (size_t i = 0; i < spheres_.size(); ++i) Enter(i);
}

void AlgaeSpheresCollisionChecker::AddSphere(Vector3 center, float radius, const Object* parent) {
    spheres_.push_back({center, radius, parent});
    Enter(spheres_.size() - 1);
}

void AlgaeSpheresCollisionChecker::Enter(size_t index) {
    const Sphere& sphere = spheres_[index];
    // Written as a negation so that a NaN radius also goes to the list instead of the grid.
    if (!(sphere.Radius <= MostInCells))
        large_.push_back(static_cast<uint32_t>(index));
    else
        AnyCell(sphere.Center, sphere.Radius, [&](uint64_t cell) {
            cells_[cell].push_back(static_cast<uint32_t>(index));
            return false;
        });
}

bool AlgaeSpheresCollisionChecker::HasCollision(Vector3 center, float radius) const {
    if (spheres_.empty()) return false;
    const auto overlaps = [&](uint32_t index) {
        const Sphere& other = spheres_[index];
        const float reach = other.Radius + radius;
        // Without the first test, a negative sum would turn positive when squared.
        return reach > 0 && SqrDistance(other.Center, center) < reach * reach;
    };
    if (!(radius <= MostInCells)) { // too large to visit all its cells
        for (uint32_t i = 0; i < spheres_.size(); ++i)
            if (overlaps(i)) return true;
        return false;
    }
    // Large spheres are in no cell, so the grid alone would miss them.
    if (std::ranges::any_of(large_, overlaps)) return true;
    return AnyCell(center, radius, [&](uint64_t cell) {
        const auto found = cells_.find(cell);
        return found != cells_.end() && std::ranges::any_of(found->second, overlaps);
    });
}

uint64_t AlgaeSpheresCollisionChecker::PlacesIn(const Box& area) const {
    uint64_t all = 0;
    for (const Sphere& sphere : spheres_) {
        if (SqrDistance(area.Closest(sphere.Center), sphere.Center) > sphere.Radius * sphere.Radius) continue;
        uint64_t one = 1;
        for (const float number : {sphere.Center.x, sphere.Center.y, sphere.Center.z, sphere.Radius}) {
            one = (one ^ std::bit_cast<uint32_t>(number)) * 0x9E3779B97F4A7C15u;
            one ^= one >> 29;
        }
        // A wrapping sum ignores order, yet still counts identical spheres, which XOR would cancel
        // out in pairs.
        all += one;
    }
    return all;
}

} // namespace Shoalcore
