/*
 * Reads an aquarium and a habitat from their content bytes, through the content creation that a
 * running career provides, and checks the creation data that comes out. It also checks that the
 * level-based missions are ready and only wait for a higher level.
 */
#include "contracts/gfx/IContentCreation.h"
#include "core/managers/IInjectionManager.h"
#include "game/connection/ConnectionFromGfxManager.h"
#include "game/containers/habitats/HabitatRecord.h"
#include "game/headless/HeadlessValues.h"
#include "game/missions/Missions.h"
#include "game/missions/main/MainMissionDefinitions.h"
#include "game/missions/main/MainMissionLevelBased.h"
#include "support/game/OwnedTank.h"

#include <gtest/gtest.h>

namespace kt7 {
namespace {

TEST(MissionContainersTest, AreReadFromTheContent) {
    tests::CareerStage stage;
    auto& creation = stage.Managers().Get<IConnectionFromGfxManager>()->ContentCreation();
    const auto tank = creation.CreateAquarium(headless::LoadBytes("test/aqua1"));
    ASSERT_TRUE(tank);
    const AquariumCreationData& target = tank->GetCreationParameters()->CreationData;
    EXPECT_TRUE(target.IsUsable());
    EXPECT_EQ(target.Decorations.size(), 5u);
    EXPECT_EQ(target.Gravels.size(), 1u);
    EXPECT_EQ(target.WaterType, IndividualWaterTypes::Fresh);
    // Without its aquarium such a mission would be in the error state. Waiting for a level shows
    // that the content was found.
    for (MainMissionLevelBased* const mission : stage.Game().Missions()->MainMissionsLevelBased())
        EXPECT_EQ(mission->DerivedState().Get(), IMainMissionStates::CanBePlayedLaterWithLevel);

    const Bytes habitat = headless::LoadBytes("test/habitat1");
    ASSERT_TRUE(creation.CreateHabitat(habitat));
    EXPECT_EQ(creation.CreateHabitat(habitat)->GetCreationParameters()->CreationData.Creatures.size(), 8u);
    // Bytes of a habitat must give null here and not a half-filled aquarium.
    EXPECT_FALSE(creation.CreateAquarium(habitat));
}

} // namespace
} // namespace kt7
