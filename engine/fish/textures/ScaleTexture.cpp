/*
 * Builds a mesh of overlapping, randomly varied scales and blends the settings for it. CreateMesh
 * gets the relative sizes of rows and columns from Multipliers, then lays out quads from right to
 * left. Lerp mixes two settings, and Describe sets the limits that content must keep.
 */
#include "engine/fish/textures/ScaleTexture.h"

#include "engine/maths/SeededRandom.h"
#include "platform/maths/Exact.h"

namespace Shoalcore {

namespace {

// Returns the relative sizes of rows or columns: `first` at one edge, 1 in the middle, `last` at the other edge. They
// are scaled so that the whole keeps its length.
std::vector<float> Multipliers(int count, float step, float first, float last, float exponent) {
    std::vector<float> sizes;
    float sum = 0;
    for (int i = 0; i < count; ++i) {
        // Each half of the range is stretched to run from 0 to 1. With `first` 0.5 and exponent 2,
        // place 0.25 gives half 0.5, way 0.25 and size 0.625.
        const float place = step * static_cast<float>(i), half = place < 0.5f ? 2 * place : 2 * (place - 0.5f);
        // The clamp matters for columns, whose places go past 1: two columns give 0, 0.5, 1 and
        // 1.5, and the last would otherwise overshoot `last`.
        const float way = platform::Clamp01(static_cast<float>(platform::Pow(half, exponent)));
        sizes.push_back(place < 0.5f ? first + (1 - first) * way : 1 + (last - 1) * way);
        sum += sizes.back();
    }
    const float whole = static_cast<float>(count);
    if (!platform::NearlyEqual(sum, whole))
        for (float& size : sizes) size *= whole / sum;
    return sizes;
}

} // namespace

TextureMesh ScaleTexture::CreateMesh(SeededRandom& random) const {
    // At least 2 of each, because the next line divides by the count minus 1.
    const int rows = platform::Max(rowCount, 2), columns = platform::Max(colCount, 2);
    const float height = 1 / static_cast<float>(rows - 1), width = 1 / static_cast<float>(columns - 1);
    const std::vector<float> rowSizes = Multipliers(rows, height, bottomScale, topScale, scaleExponent);
    // Twice as many columns at half the step, since neighbouring columns overlap by half a scale.
    const std::vector<float> columnSizes = Multipliers(2 * columns, width * 0.5f, leftScale, rightScale, scaleExponent);
    TextureMesh mesh;
    // The first column is centred on the right edge. With 5 columns of equal size, width is 0.25
    // and each step 0.125, so the tenth is centred at -0.125, and the picture is covered past both
    // sides.
    float left = 1 - width / 2, right = 1 + width / 2;
    for (int column = 2 * columns - 1; column >= 0; --column) { // each column is drawn over the one to its right
        const float columnSize = columnSizes[static_cast<size_t>(column)];
        // Every other column is shifted by half a row, which staggers the scales. `top` holds the
        // smaller y of a row.
        float top = column % 2 == 0 ? -height / 2 : 0;
        for (const float rowSize : rowSizes) {
            const float bottom = top + height * rowSize;
            // The order of the random calls is part of the result: changing it, or skipping one,
            // gives a different skin for the same seed.
            const float grey = 1 - brightVariation * static_cast<float>(random.Next(0, 101)) * 0.01f;
            // Variation only enlarges a scale, by `du` on both sides. Width 0.25, variation 0.2, a
            // draw of 100 and column size 1 make it 0.1 wider.
            const float du = width * (sizeVariation * static_cast<float>(random.Next(0, 101)) * 0.01f) * columnSize;
            const float dv = height * (sizeVariation * static_cast<float>(random.Next(0, 101)) * 0.01f) * rowSize;
            const int first = static_cast<int>(mesh.positions.size());
            mesh.positions.insert(mesh.positions.end(), {{left - du, top - dv, 0},
                                                         {right + du, top - dv, 0},
                                                         {right + du, bottom + dv, 0},
                                                         {left - du, bottom + dv, 0}});
            mesh.coordinates.insert(mesh.coordinates.end(), {{0, 0, 1}, {1, 0, 1}, {1, 1, 1}, {0, 1, 1}});
            mesh.colors.insert(mesh.colors.end(), 4, {grey, grey, grey, 1});
            // A left-out scale keeps its vertices and lacks only triangles, so the indices of the
            // others are unaffected.
            if (noScaleProbability < static_cast<float>(random.Next(0, 10001)) * 0.0001f)
                mesh.triangles.insert(mesh.triangles.end(), {first, first + 1, first + 2, first, first + 2, first + 3});
            top = bottom;
        }
        left -= 0.5f * width * columnSize;
        right -= 0.5f * width * columnSize;
    }
    return mesh;
}

ScaleTexture ScaleTexture::Lerp(const ScaleTexture& a, const ScaleTexture& b, float t) {
    // If only one side is used, it is returned whole, whatever t is, so its values aren't mixed
    // with those of an unused texture.
    if (a.IsUsed() != b.IsUsed()) return a.IsUsed() ? a : b;
    t = platform::Clamp01(t);
    const auto between = [t](float from, float to) { return platform::LerpUnclamped(from, to, t); };
    const auto count = [&](int from, int to) {
        return platform::RoundToInt(between(static_cast<float>(from), static_cast<float>(to)));
    };
    ScaleTexture merged;
    merged.colCount = count(a.colCount, b.colCount);
    merged.rowCount = count(a.rowCount, b.rowCount);
    // Pictures can't be mixed here, so the choice flips once t exceeds 0.5.
    merged.baseTexture = t > 0.5f ? b.baseTexture : a.baseTexture;
    // A new float setting has to be listed here, or the merged texture keeps its default.
    for (const auto value : {&ScaleTexture::brightVariation, &ScaleTexture::noScaleProbability,
                             &ScaleTexture::sizeVariation, &ScaleTexture::leftScale, &ScaleTexture::rightScale,
                             &ScaleTexture::topScale, &ScaleTexture::bottomScale, &ScaleTexture::scaleExponent})
        merged.*value = between(a.*value, b.*value);
    return merged;
}

// The lower limits of 0.01 keep the sum in Multipliers above zero, as it is a divisor there. At
// 200 by 200, CreateMesh lays out 400 * 200 = 80,000 quads.
void ScaleTexture::Describe(platform::Fields<ScaleTexture>& f) {
    f("colCount", &ScaleTexture::colCount).AtLeast(2).AtMost(200);
    f("rowCount", &ScaleTexture::rowCount).AtLeast(2).AtMost(200);
    f("brightVariation", &ScaleTexture::brightVariation).AtLeast(0).AtMost(1);
    f("noScaleProbability", &ScaleTexture::noScaleProbability).AtLeast(0).AtMost(1);
    f("sizeVariation", &ScaleTexture::sizeVariation).AtLeast(0);
    f("baseTexture", &ScaleTexture::baseTexture).Optional();
    f("leftScale", &ScaleTexture::leftScale).AtLeast(0.01);
    f("rightScale", &ScaleTexture::rightScale).AtLeast(0.01);
    f("topScale", &ScaleTexture::topScale).AtLeast(0.01);
    f("bottomScale", &ScaleTexture::bottomScale).AtLeast(0.01);
    f("scaleExponent", &ScaleTexture::scaleExponent).AtLeast(0.01);
}

} // namespace Shoalcore
