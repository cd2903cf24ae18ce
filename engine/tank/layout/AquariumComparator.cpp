/*
 * Turns the layout of a box-shaped tank into a grid of flags for the kinds of decoration, and
 * rates how closely one such grid resembles another. Sampling asks the physics world what touches
 * each cell, then spreads the flags by one cell, so that small shifts matter less. The comparison
 * looks for the best partner near each filled cell of the pattern. Both grids need the same cell
 * counts, which follow from the tank's size.
 */
#include "engine/tank/layout/AquariumComparator.h"

#include "engine/base/EngineLayers.h"
#include "engine/contract/items/IDecoration.h"
#include "engine/contract/scene/IAquariumManager.h"
#include "engine/contract/scene/Single.h"
#include "engine/contract/tank/IAquarium.h"
#include "platform/maths/Maths.h"
#include "platform/physics/Collider.h"
#include "platform/physics/PhysicsWorld.h"
#include "platform/scene/SceneObject.h"

#include <bit>
#include <cmath>

namespace Shoalcore {

using namespace platform;

namespace {

using Sample = RectAquariumComparatorData::Sample;

constexpr float Cell = 2; // cm
// Counted along each axis for the search; the distance in a straight line then lowers the score.
constexpr int Reach = 5;  // cells; things that are farther away don't match

int CountBits(Sample flags) { return std::popcount(static_cast<unsigned>(flags)); }

// A decoration of several classes gets several flags. Classes that aren't in the table add
// nothing, so a decoration with only such classes leaves its cells as they were.
Sample SampleOf(DecoClass classes) {
    static constexpr std::pair<DecoClass, Sample> same[] = {{DecoClass::Rock, Sample::Rock},
                                                            {DecoClass::Wood, Sample::Wood},
                                                            {DecoClass::Coral, Sample::Coral},
                                                            {DecoClass::Plant, Sample::Plant},
                                                            {DecoClass::Shell, Sample::Shell}};
    Sample flags = Sample::None;
    for (const auto& [deco, flag] : same)
        if (kt7::HasAny(classes, deco)) flags |= flag;
    return flags;
}

// Calls `visit` for each cell within `reach` that lies inside the grid, including the cell itself.
template <class F>
void ForNeighbours(const RectAquariumComparatorData& data, int x, int y, int z, int reach, F visit) {
    // Cutting the ranges off at the walls keeps the indices valid. With a reach of 1, a cell in
    // the middle has 27 visits, but one in a corner has 8.
    const auto& [countX, countY, countZ] = data.counts;
    for (int i = Max(x - reach, 0); i <= Min(x + reach, countX - 1); ++i)
        for (int j = Max(y - reach, 0); j <= Min(y + reach, countY - 1); ++j)
            for (int k = Max(z - reach, 0); k <= Min(z + reach, countZ - 1); ++k) visit(i, j, k);
}

template <class F>
void ForCells(const RectAquariumComparatorData& data, F visit) {
    for (int x = 0; x < data.counts[0]; ++x)
        for (int y = 0; y < data.counts[1]; ++y)
            for (int z = 0; z < data.counts[2]; ++z) visit(x, y, z);
}

} // namespace

std::optional<RectAquariumComparatorData> SampleCurrentAquarium() {
    IAquariumManager* manager = Single<IAquariumManager>();
    IAquarium* tank = manager ? manager->currentAquarium() : nullptr;
    // The test for a null tank comes first: a tank that isn't null implies a manager, which the
    // next test dereferences.
    if (!tank || tank == &manager->dummyAquarium() || !IsRect(tank->Kind())) return {};
    RectAquariumComparatorData data;
    data.sampleSize = {Cell, Cell, Cell};
    data.aquariumBounds = tank->bounds();
    // Rounds to 0.1 cm before rounding up to whole cells, so that a tiny excess doesn't add a
    // cell: 60.04 cm gives 30 cells, not 31. A side of 61 cm gives 31, the last of which extends
    // beyond the tank.
    const auto count = [&](int axis) { return CeilToInt(Round(tank->bounds().Size()[axis] * 10) * 0.1f / Cell); };
    data.Resize(count(0), count(1), count(2));

    const EngineLayers& layers = EngineLayers::Now();
    PhysicsWorld& physics = PhysicsOf(tank->sceneObject());
    const Vector3 low = tank->bounds().Min();
    std::array<Collider*, 10> found{};
    ForCells(data, [&](int x, int y, int z) {
        // Adding 1, half of Cell, leads from the cell's lower corner to its middle. It must change
        // along with Cell.
        const Vector3 middle = low +
                               Vector3(static_cast<float>(x), static_cast<float>(y), static_cast<float>(z)) * Cell +
                               Vector3(1, 1, 1);
        const size_t touched = physics.Overlap(TurnedBox{middle, {1, 1, 1}, {}},
                                               MaskOf(layers.plantPhyLayer) | MaskOf(layers.selectableDecoPhyLayer),
                                               Triggers::Ignore, found);
        // `found` is reused for all cells, so entries from `touched` on may be left over from an
        // earlier one.
        for (size_t i = 0; i < touched; ++i) {
            const IDecoration* const decoration = found[i]->Owner().GetInParents<IDecoration>();
            if (decoration) data.At(x, y, z) |= SampleOf(decoration->DecoClasses()); // else gravel or a rock wall
        }
    });
    // The spreading reads from a copy. If it read the grid it writes to, flags would travel on
    // from cell to cell in the loop's direction.
    const RectAquariumComparatorData sampled = data;
    ForCells(data, [&](int x, int y, int z) {
        ForNeighbours(sampled, x, y, z, 1, [&](int i, int j, int k) { data.At(x, y, z) |= sampled.At(i, j, k); });
    });
    return data;
}

// Clears each cell that has an empty neighbour, which takes the outermost layer off. In a row
// where only cell 5 was filled, sampling fills 4 to 6 and this leaves 5 again. Gaps of up to two
// cells between decorations stay closed, and cells beyond the grid don't count as empty.
void PrepareForHintDisplay(RectAquariumComparatorData& data) {
    const RectAquariumComparatorData whole = data;
    ForCells(data, [&](int x, int y, int z) {
        bool inside = whole.At(x, y, z) > Sample::Gravel;
        ForNeighbours(whole, x, y, z, 1, [&](int i, int j, int k) { inside &= whole.At(i, j, k) != Sample::None; });
        if (!inside) data.At(x, y, z) = Sample::None;
    });
}

// Only filled cells of the pattern count, so the order of the arguments matters: things placed
// where the pattern is empty cost nothing by themselves. Different cell counts or an empty pattern
// give 0.
float Compare(const RectAquariumComparatorData& pattern, const RectAquariumComparatorData& toCheck) {
    if (pattern.counts != toCheck.counts) return 0;
    float sum = 0;
    int count = 0;
    ForCells(pattern, [&](int x, int y, int z) {
        const Sample wanted = pattern.At(x, y, z);
        if (wanted == Sample::None) return;
        float best = 0;
        ForNeighbours(toCheck, x, y, z, Reach, [&](int i, int j, int k) {
            const Sample there = toCheck.At(i, j, k);
            if (there == Sample::None) return;
            const float away =
                Vector3(static_cast<float>(i - x), static_cast<float>(j - y), static_cast<float>(k - z)).Length();
            // Shared flags divided by all flags of both cells. The divisor is at least 1, since
            // `wanted` isn't empty here.
            const float alike =
                static_cast<float>(CountBits(wanted & there)) / static_cast<float>(CountBits(wanted | there));
            // If rock is wanted and a cell two away has rock and wood, this gives (1 - 2/6) * 1/2
            // = 1/3. Corners of the searched cube are farther than six cells away and give 0.
            best = Max(best, Max(0.0f, 1 - away / (Reach + 1)) * alike);
        });
        sum += best;
        ++count;
    });
    return count == 0 ? 0 : Clamp01(sum / static_cast<float>(count));
}

} // namespace Shoalcore
