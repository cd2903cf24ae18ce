/*
 * Pins how the list helpers treat the ends: positions beyond either end are clamped to it.
 */
#include "engine/plants/ArrayHelper.h"

#include <gtest/gtest.h>

namespace QVPlantEditor {
namespace {

using List = std::vector<int>;
using namespace ArrayHelper;

TEST(ArrayHelper, KeepsToTheEnds) {
    // An empty list takes over both elements despite the count of 1.
    EXPECT_EQ(Append(List{}, List{1, 2}, 1), (List{1, 2}));
    EXPECT_EQ(Append(List{5}, List{1, 2}, 1), (List{5, 1}));
    EXPECT_EQ(InsertAtPosition(List{1, 2}, 7, 3), (List{1, 2, 3}));
    EXPECT_EQ(InsertAtPosition(List{1, 2}, -3, 3), (List{3, 1, 2}));
}

} // namespace
} // namespace QVPlantEditor
