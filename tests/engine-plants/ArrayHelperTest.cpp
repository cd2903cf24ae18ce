#include "engine/plants/ArrayHelper.h"

#include <gtest/gtest.h>

namespace QVPlantEditor {
namespace {

using List = std::vector<int>;
using namespace ArrayHelper;

TEST(ArrayHelper, KeepsToTheEnds) {
    EXPECT_EQ(AddElement(List{1, 2}), (List{1, 2, 2}));
    EXPECT_EQ(AddElement(List{}), List{0});
    EXPECT_EQ(Append(List{}, List{1, 2}, 1), (List{1, 2}));
    EXPECT_EQ(Append(List{5}, List{1, 2}, 1), (List{5, 1}));
    EXPECT_EQ(InsertAtPosition(List{1, 2}, 7, 3), (List{1, 2, 3}));
    EXPECT_EQ(InsertAtPosition(List{1, 2}, -3, 3), (List{3, 1, 2}));
    EXPECT_EQ(RemoveAtPosition(List{1, 2}, 2), (List{1, 2}));
    EXPECT_EQ(Remove(List{1, 2, 1}, 1), (List{2, 1}));
    List list{1, 2, 3};
    MoveUp(list, 0);
    MoveDown(list, 2);
    EXPECT_EQ(list, (List{1, 2, 3}));
    MoveUp(list, 2);
    MoveDown(list, 0);
    EXPECT_EQ(list, (List{3, 1, 2}));
}

} // namespace
} // namespace QVPlantEditor
