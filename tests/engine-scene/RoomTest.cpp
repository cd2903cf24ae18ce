#include "engine/scene/room/Room.h"

#include "engine/scene/room/RoomSlot.h"
#include "support/engine/SceneStage.h"

#include <gtest/gtest.h>

namespace Shoalcore {
namespace {

using namespace platform;

TEST(Room, BringsAPlaceToTheTankAndGoesWithTheLastOne) {
    tests::SceneStage stage;
    RoomSlot& slot = stage.Manager().Room();
    RoomDefinition definition;
    definition.roomAquariumPositions = {
        {.center = {100, 130, 50}, .size = {90, 60, 70}, .facingDeg = 90, .useStand = false},
        {.center = {-200, 130, 50}, .size = {90, 60, 70}, .facingDeg = 0, .useStand = true, .anchor = {0, 0.5f, 0.5f}},
        {.center = {}, .size = {50, 50, 50}}};
    definition.roomCameraDefinitions = {{{0, 160, 0}}, {{50, 160, 50}}, {{0, 160, 90}}};
    slot.Set(RoomPlace{&definition, 0});
    Room* const room = slot.TheRoom();
    ASSERT_TRUE(room);

    // The middle of the place's floor must be under the tank, and the tank must face the place's front.
    const auto floor = [&](float lower) { // `lower` is the height of the tank's stand
        return Vector3(0, stage.Shown().BottomY() - lower - stage.Shown().heightOffset(), 0);
    };
    EXPECT_LT(Distance(room->Transform().PointToWorld({100, 100, 50}), floor(0)), 0.01f);
    EXPECT_NEAR(Angle(room->Transform().Rotation(), AngleAxis(-90, AxisY)), 0, 0.1f);

    slot.Set(RoomPlace{&definition, 1}); // another place in the same room
    EXPECT_EQ(slot.TheRoom(), room);
    const float aside = (90 - stage.Shown().bounds().Size().x) / 2; // the tank stands at the place's left end
    EXPECT_LT(Distance(room->Transform().PointToWorld({-200 - aside, 100, 50}), floor(80)), 0.01f);

    const Vector3 place = room->Transform().Position();
    EXPECT_FALSE(room->AddAquariumToSlotIdx(stage.Shown(), 2)) << "too small";
    EXPECT_FALSE(room->AddAquariumToSlotIdx(stage.Shown(), 5)) << "the same place";
    EXPECT_EQ(room->Transform().Position(), place);

    for (const int expected : {2, 1, 0, -1, 2}) {
        slot.ChangeCurrentRoomCameraPosition(-1);
        EXPECT_EQ(slot.RoomCameraIndex(), expected);
        EXPECT_EQ(stage.Manager().OrbitCamera().RoomMode(), expected >= 0);
    }
    slot.ResetCamera();
    EXPECT_FALSE(stage.Manager().OrbitCamera().RoomMode());
    slot.Set({});
    EXPECT_FALSE(slot.TheRoom());
}

} // namespace
} // namespace Shoalcore
