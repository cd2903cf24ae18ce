/*
 * Tests that the water type filter lets in prototypes that share a water with it, and that it
 * tells equal filters from different ones.
 */
#include "game/lists/LogicFilters.h"

#include <gtest/gtest.h>

namespace kt7 {
namespace {

struct Prototype {
    MultipleWaterTypes waters;
    MultipleWaterTypes SupportedWaterTypes() { return waters; }
};
using ByWater = WaterTypeFilter<Prototype>;

TEST(WaterTypeFilter, LetsInWhatLivesInOneOfTheWaters) {
    using enum IndividualWaterTypes;
    Prototype salt{MultipleWaterTypes::Salt}, both{MultipleWaterTypes::Salt | MultipleWaterTypes::Fresh};
    const auto isIn = [](IndividualWaterTypes water, Prototype& one) {
        return FilterResultExtensions::IsIn(ByWater(water).Filter(one));
    };
    EXPECT_TRUE(isIn(MagicSaltAndFresh, salt));
    EXPECT_TRUE(isIn(Fresh, both));
    EXPECT_FALSE(isIn(Fresh, salt));
    // None shares no water with a prototype, so even one that lives in both is kept out.
    EXPECT_FALSE(isIn(None, both));

    const ByWater one(Salt), same(Salt), other(Fresh);
    EXPECT_TRUE(one.ConsiderSame(&same));
    EXPECT_FALSE(one.ConsiderSame(&other));
    // A filter of another class is never the same, whatever it lets in.
    EXPECT_FALSE(one.ConsiderSame(SimpleFilterAll<Prototype>::Instance().get()));
}

} // namespace
} // namespace kt7
