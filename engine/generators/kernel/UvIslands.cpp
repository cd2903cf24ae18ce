/*
 * Cuts a quad mesh into rectangular grids of quads, the islands, and lays them out on one texture.
 * PrepareUvIslands grows the islands by joining neighbours whose facing sides end in the same two
 * vertices. SetUvs works on that result: it has each island measured along its edges, packs the
 * islands by size and moves their coordinates into the packed rectangles. An island's corners are
 * indices into uvPlaces, so the two must be renumbered together.
 */
#include "engine/fish/textures/TexturePacker.h"
#include "engine/generators/kernel/QuadModel.h"

#include <algorithm>
#include <numeric>
#include <stdexcept>

namespace Shoalcore {

using namespace platform;

namespace {

using UvIsland = QuadModel::UvIsland;

enum Side { Left, Right, Top, Bottom };
constexpr std::array sides{Left, Right, Top, Bottom};

// Joins two islands: side by side if `sideways` is set, else one above the other.
UvIsland Union(const UvIsland& first, const UvIsland& second, bool sideways) {
    // PrepareUvIslands matches sides by their end vertices alone, so two sides that share both
    // ends but not the number of quads get here and throw.
    if (sideways && first.rows != second.rows) throw std::runtime_error("Cannot union uv-island differnt row counts.");
    if (!sideways && first.columns != second.columns)
        throw std::runtime_error("Cannot union uv-island differnt col counts.");
    UvIsland joined;
    joined.columns = sideways ? first.columns + second.columns : first.columns;
    joined.rows = sideways ? first.rows : first.rows + second.rows;
    if (sideways) {
        // Quads are stored column by column, so an island to the right can simply be appended.
        joined.quads = first.quads;
        joined.quads.insert(joined.quads.end(), second.quads.begin(), second.quads.end());
    } else {
        // Stacked islands have to be interleaved: A, B above C, D, each two columns of one row,
        // becomes A, C, B, D.
        for (int column = 0; column < first.columns; ++column)
            for (const UvIsland* part : {&first, &second})
                for (int row = 0; row < part->rows; ++row) joined.quads.push_back(part->At(column, row));
    }
    return joined;
}

} // namespace

void QuadModel::PrepareUvIslands() {
    std::vector<UvIsland> made;
    std::array<std::unordered_map<uint64_t, int>, 4> bySeam; // islands by the two end vertices of that side
    const auto seam = [&](int number, Side side) {
        const UvIsland& island = made[static_cast<size_t>(number)];
        const int right = island.columns - 1, low = island.rows - 1;
        const auto corner = [&](int column, int row, size_t i) {
            return static_cast<uint64_t>(quads[static_cast<size_t>(island.At(column, row))].corners[i]);
        };
        // Keys run from left to right or from top to bottom, so the two sides that meet at a seam
        // get the same key. Vertices 5 and 9 give 9 << 32 | 5. A quad's corners are 0 top left, 1
        // top right, 2 bottom right and 3 bottom left.
        if (side == Left) return corner(0, 0, 0) | corner(0, low, 3) << 32;
        if (side == Right) return corner(right, 0, 1) | corner(right, low, 2) << 32;
        if (side == Top) return corner(0, 0, 0) | corner(right, 0, 1) << 32;
        return corner(0, low, 3) | corner(right, low, 2) << 32;
    };
    const auto enter = [&](UvIsland island) {
        made.push_back(std::move(island));
        const int number = static_cast<int>(made.size()) - 1;
        // If a key is taken, try_emplace leaves it to the island that was entered earlier.
        for (const Side side : sides) bySeam[side].try_emplace(seam(number, side), number);
        return number;
    };

    std::vector<int> working;
    for (int q = 0; q < QuadCount(); ++q) working.push_back(enter({1, 1, {q}, {}, {}}));
    // The passes look up, right, down and left. The first side is that of the walking island, the
    // second the one on which a partner touches it.
    constexpr std::array<std::pair<Side, Side>, 4> passes{{{Top, Bottom}, {Right, Left}, {Bottom, Top}, {Left, Right}}};
    for (const auto& [own, other] : passes)
        for (size_t i = 0; i + 1 < working.size();) {
            const int walking = working[i];
            const auto found = bySeam[other].find(seam(walking, own));
            // A grid that closes into a ring has equal seams on opposite sides and finds itself.
            // It must not be joined to itself.
            if (found == bySeam[other].end() || found->second == walking) {
                ++i;
                continue;
            }
            const int partner = found->second;
            // Union expects the upper or left island first, and a partner found across the top or
            // left side is that one.
            const bool partnerFirst = own == Top || own == Left;
            UvIsland joined =
                Union(made[static_cast<size_t>(partnerFirst ? partner : walking)],
                      made[static_cast<size_t>(partnerFirst ? walking : partner)], own == Left || own == Right);
            // Both parts must leave the map before the joined island enters it. It shares outer
            // seams with them, and try_emplace would keep the entries of the parts.
            for (const int gone : {walking, partner}) {
                working.erase(std::ranges::find(working, gone));
                for (const Side side : sides) bySeam[side].erase(seam(gone, side));
            }
            working.push_back(enter(std::move(joined)));
        }

    islands.clear();
    for (const int number : working) {
        // Quads get the island's index in the final list, which differs from its number in made.
        for (const int quad : made[static_cast<size_t>(number)].quads)
            quads[static_cast<size_t>(quad)].island = static_cast<int>(islands.size());
        islands.push_back(std::move(made[static_cast<size_t>(number)]));
    }
}

// Gives the island's corners texture coordinates from 0 to 1, and measures its size.
void QuadModel::MeasureIsland(UvIsland& island, int number) {
    const int columns = island.columns, rows = island.rows;
    // The grid has one more vertex than quads in each direction. With 2 columns and 1 row there
    // are 6, and column 1, row 0 has index 2.
    const auto index = [&](int column, int row) { return static_cast<size_t>(column * (rows + 1) + row); };
    std::vector<int> vertex(static_cast<size_t>((columns + 1) * (rows + 1)));
    for (int column = 0; column < columns; ++column)
        for (int row = 0; row < rows; ++row) {
            const auto& [a, b, c, d] = quads[static_cast<size_t>(island.At(column, row))].corners;
            vertex[index(column, row)] = a;
            vertex[index(column + 1, row)] = b;
            vertex[index(column + 1, row + 1)] = c;
            vertex[index(column, row + 1)] = d;
        }
    std::vector<Vector2> uv(vertex.size());
    island.realSizeInWorld = {};
    // Runs along the rows or the columns, depending on how `at` maps line and step to an index. It
    // stores running lengths first and then divides them by the line's total: edges of 1 and 3
    // give 0.25 and 1. The longest line becomes the island's size on this axis.
    const auto measure = [&](int lines, int steps, int axis, const auto& at) {
        for (int line = 0; line <= lines; ++line) {
            float length = 0;
            for (int step = 1; step <= steps; ++step) {
                length += Distance(Position(vertex[at(line, step - 1)]), Position(vertex[at(line, step)]));
                uv[at(line, step)][axis] = length;
            }
            island.realSizeInWorld[axis] = Max(island.realSizeInWorld[axis], length);
            for (int step = 1; step <= steps; ++step) {
                float& share = uv[at(line, step)][axis];
                // If all vertices of a line coincide, there is no length to divide by, so the
                // steps are spread evenly.
                share = length > 0 ? share / length : static_cast<float>(step) / static_cast<float>(steps);
            }
        }
    };
    measure(rows, columns, 0, [&](int row, int column) { return index(column, row); });
    measure(columns, rows, 1, [&](int column, int row) { return index(column, row); });
    island.corners.resize(vertex.size());
    for (size_t i = 0; i < vertex.size(); ++i) {
        // A vertex gets a separate place in each island that uses it, since its uv can differ
        // between them.
        island.corners[i] = static_cast<int>(uvPlaces.size());
        uvPlaces.push_back({vertex[i], number, uv[i]});
    }
}

void QuadModel::SetUvs(int textureSize) {
    // MeasureIsland appends and takes the current size as the next index, so the list must start
    // empty.
    uvPlaces.clear();
    std::vector<Vector2> sizes;
    for (size_t i = 0; i < islands.size(); ++i) {
        MeasureIsland(islands[i], static_cast<int>(i));
        sizes.push_back(islands[i].realSizeInWorld * 10000);
    }
    const std::vector<Rect> rects = TexturePacker::PackTextures(sizes).rects;
    if (rects.size() != islands.size()) throw std::runtime_error("the pieces of the texture can't be packed");
    Vector2 whole;
    for (const Rect& rect : rects) whole = Max(whole, rect.Max());
    // Two pixels as a share of the texture, which must be larger than 0. They stay free on each
    // side of a rectangle, so the uv range shrinks by four: at 1024 pixels the border is about
    // 0.002.
    const float border = 2 / static_cast<float>(textureSize);
    for (UvPlace& place : uvPlaces) {
        const Rect& rect = rects[static_cast<size_t>(place.island)];
        place.uv = rect.Min() / whole + Vector2(border, border) +
                   place.uv * (rect.Size() / whole - Vector2(border, border) * 2);
    }

    // Sorts uvPlaces by vertex.
    std::vector<int> number(positions.size() + 1);
    // Counts go one index higher, so that after the summation number[v] is the first slot of
    // vertex v. Counts of 1, 2 and 1 become 0, 1, 3, 4.
    for (const UvPlace& place : uvPlaces) ++number[static_cast<size_t>(place.vertex) + 1];
    std::partial_sum(number.begin(), number.end(), number.begin());
    std::vector<UvPlace> sorted(uvPlaces.size());
    for (UvIsland& island : islands)
        for (int& corner : island.corners) {
            const UvPlace& place = uvPlaces[static_cast<size_t>(corner)];
            // Takes the vertex's next slot and redirects the corner to it. MeasureIsland made one
            // corner for each place, so this loop fills every slot once.
            corner = number[static_cast<size_t>(place.vertex)]++;
            sorted[static_cast<size_t>(corner)] = place;
        }
    uvPlaces = std::move(sorted);
}

} // namespace Shoalcore
