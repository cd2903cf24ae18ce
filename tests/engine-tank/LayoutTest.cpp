/*
 * Scores how well a layout matches a pattern, both given as grids of sample flags, and checks how
 * such a grid is sampled from a tank. Grid() makes patterns with a single marked cell, or none if
 * x is negative; the other test puts a block of known size into a stage and counts cells.
 */
#include "engine-tank/TankStage.h"
#include "engine/tank/layout/AquariumComparator.h"

using namespace platform;
using namespace Shoalcore;
using namespace tests;

namespace {

using Sample = RectAquariumComparatorData::Sample;

RectAquariumComparatorData Grid(int side, int x, Sample what) {
    RectAquariumComparatorData grid;
    grid.Resize(side, 8, 8);
    if (x >= 0) grid.At(x, 4, 4) = what;
    return grid;
}

} // namespace

TEST(Layout, SmallDisplacementsCostLittle) {
    const RectAquariumComparatorData pattern = Grid(12, 2, Sample::Rock);
    const struct {
        RectAquariumComparatorData layout;
        float score;
    } cases[] = {{pattern, 1},
                 {Grid(12, 3, Sample::Rock), 5 / 6.0f},
                 {Grid(12, 2, Sample::Rock | Sample::Wood), 0.5f},
                 {Grid(12, 7, Sample::Rock), 1 / 6.0f},
                 {Grid(12, 8, Sample::Rock), 0},
                 {Grid(12, 2, Sample::Plant), 0},
                 {Grid(11, 2, Sample::Rock), 0}};
    // A shift costs a sixth for each cell: from x = 2 to 3 leaves 5/6, to 7 leaves 1/6 and to 8
    // nothing. A second kind in the same cell halves the score, and grids of different size score
    // 0.
    for (const auto& one : cases) EXPECT_NEAR(Compare(pattern, one.layout), one.score, 1e-5f);
    EXPECT_EQ(Compare(Grid(12, -1, Sample::None), pattern), 0);
}

TEST(Layout, IsSampledWithAMarginThatHintsLeaveOut) {
    TankStage stage;
    stage.Show();
    BlockDecoration::Create(3.6f, {0, 0, 0}, stage.Manager->Current).Classes = DecoClass::Wood;
    FlatWall::Create(*stage.Manager->Current); // no decoration, so it doesn't count
    auto sampled = SampleCurrentAquarium();
    ASSERT_TRUE(sampled);
    EXPECT_EQ(std::ranges::count(sampled->samples, Sample::Plant), 0);
    EXPECT_EQ(sampled->counts, (std::array<int, 3>{30, 20, 20}));
    const auto count = [&] { return std::ranges::count(sampled->samples, Sample::Wood); };
    EXPECT_EQ(count(), 4 * 4 * 4);
    PrepareForHintDisplay(*sampled);
    // The block's 4 cells along each axis lose one at either end, so 64 become 8.
    EXPECT_EQ(count(), 2 * 2 * 2);
    stage.Manager->Current = &stage.Manager->dummyAquarium();
    EXPECT_FALSE(SampleCurrentAquarium());
}
