/*
 * Checks two helpers that turn plain inputs into plain results: one mixes the data of two
 * creatures, the other finds a place for a watermark and draws it into a picture. The numbers and
 * pictures are small enough for the expected values to be worked out by hand. Placing and drawing
 * are tested apart, so a wrong rectangle and a wrong cut show up in different tests.
 */
#include "engine/connector/KT7ItemLibrary.h"

#include "engine/connector/TextureWatermarker.h"
#include "platform/scene/World.h"

#include <gtest/gtest.h>

#include <algorithm>

namespace Shoalcore {

using namespace platform;

TEST(KT7CreatureData, OfCrossbreedsTakesTheHigherLevelAndTheLowerPrices) {
    KT7CreatureData a, b;
    a.level = 3, b.level = 7;
    a.priceBaby = 50, b.priceBaby = 20;
    a.adultInSeconds = 30, b.adultInSeconds = 90;
    a.prevalance = Prevalance::Rare_RedSea;
    // Both orders are tried, since a mix that just copied its first parent would pass in one of
    // them.
    for (const KT7CreatureData& mixed : {KT7CreatureData::GetMixed(a, b), KT7CreatureData::GetMixed(b, a)}) {
        EXPECT_EQ(mixed.level, 7);
        EXPECT_EQ(mixed.priceBaby, 20);
        EXPECT_EQ(mixed.adultInSeconds, 30);
        EXPECT_EQ(mixed.prevalance, Prevalance::Default);
    }
    // Rare_RedSea of one parent was not passed on above, but Default_Premium_Diamonds is, even
    // beside the other parent's Rare_RedSea.
    b.prevalance = Prevalance::Default_Premium_Diamonds;
    EXPECT_EQ(KT7CreatureData::GetMixed(a, b).prevalance, Prevalance::Default_Premium_Diamonds);
}

TEST(TextureWatermarker, PlacesTheMark) {
    const auto place = [](WatermarkPosition position) {
        return TextureWatermarker::CalculatePlacement({1000, 800}, {200, 100}, position, 0.15f, 0.02f);
    };
    // The height is 0.15 * 800 = 120, the width keeps the mark's 2:1 shape, and the margin is 0.02
    // * 800 = 16. The y axis starts at the bottom, so the top left mark lies at 800 - 120 - 16 =
    // 664.
    EXPECT_EQ(place(WatermarkPosition::TopLeft), RectInt(16, 664, 240, 120));
    EXPECT_EQ(place(WatermarkPosition::Center), RectInt(380, 340, 240, 120));
    EXPECT_EQ(place(WatermarkPosition::BottomRight), RectInt(744, 16, 240, 120));
}

// The part of a watermark that is outside of the picture must be cut off, which can be all of it.
TEST(TextureWatermarker, CutsTheMarkOffAtAllSides) {
    World world;
    const Ref<Texture2D> mark = New<Texture2D>(2, 2);
    mark->SetPixels(std::vector<Color32>{{255, 0, 0, 255}, {255, 0, 0, 0}, {255, 0, 0, 255}, {255, 0, 0, 0}});
    // The mark's left column is opaque red and its right one transparent. Stretched to 4 x 4, its
    // two left columns are red, which makes 8 pixels. At x = -1 one of these is cut off and 4
    // remain; at (3, -3) a single corner pixel is left.
    for (const auto& [area, red] : {std::pair(RectInt(0, 0, 4, 4), 8),
                                    {RectInt(-2, -2, 4, 4), 0},
                                    {RectInt(-1, 0, 4, 4), 4},
                                    {RectInt(2, 2, 4, 4), 4},
                                    {RectInt(3, -3, 4, 4), 1},
                                    {RectInt(9, 9, 4, 4), 0}}) {
        Ref<Texture2D> picture = New<Texture2D>(4, 4);
        picture->SetPixels(std::vector<Color32>(16, {0, 0, 0, 255}));
        picture = TextureWatermarker::ApplyWatermark(picture, *mark, area);
        EXPECT_EQ(std::ranges::count(picture->Pixels(), Color32(255, 0, 0, 255)), red) << area.x << ", " << area.y;
    }
}

} // namespace Shoalcore
