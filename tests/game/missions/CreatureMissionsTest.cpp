#include "game/missions/collection/CreatureMissions.h"
#include "game/creatures/CreaturePrototype.h"
#include "game/missions/Missions.h"
#include "game/missions/MissionsRecord.h"
#include "game/modes/GameReal.h"
#include "support/game/CareerStage.h"

#include <gtest/gtest.h>

namespace kt7 {
namespace {

using States = ICreatureCollectionMissionStates;

class CreatureMissionsTest : public testing::Test {
protected:
    Missions& TheMissions() { return *stage.Game().Missions(); }

    tests::CareerStage stage;
};

TEST_F(CreatureMissionsTest, TheFirstBreedingOfAListedKindPaysAtOnce) {
    const auto collection = TheMissions().CreatureCollectionMissions();
    ASSERT_GE(collection.size(), 2u);
    CreatureCollectionMission& mission = *collection[0];
    const SimpleMonetaryValueStructBased reward = mission.Reward();
    IObservableObject<BigInt>& funds =
        reward.Currency == Currencies::Diamond ? stage.Game().Funds().Diamonds() : stage.Game().Funds().Coins();
    const BigInt before = funds.Get();
    std::vector<IMission*> claimed;
    const Action<IMission&> listener = Fn([&claimed](IMission& each) { claimed.push_back(&each); });
    TheMissions().ListenForClaimed(listener);
    for (int i = 0; i < 2; ++i) TheMissions().OnCreatureBredForAndAddedToLibrary(mission.TargetPrototype().get());
    TheMissions().OnCreatureBredForAndAddedToLibrary(nullptr); // a crossing without a kind of its own

    EXPECT_EQ(funds.Get(), before + reward.Amount);
    EXPECT_EQ(claimed, std::vector<IMission*>{&mission});
    EXPECT_EQ(mission.DerivedState().Get(), States::BredClaimed);
    EXPECT_EQ(TheMissions().CreatureCollectionBredClaimedCount().Get(), 1);
    EXPECT_EQ(TheMissions().CreatureCollectionTodoCount().Get(), static_cast<int>(collection.size()) - 1);
    EXPECT_EQ(TheMissions().CreaturesBredForAndAddedToLibraryCountingOnly(), 2);
    EXPECT_EQ(TheMissions().GetCreaturePrototypesCollection({}, true), std::vector{mission.TargetPrototype()});

    stage.Restart();
    CreatureCollectionMission& loaded = *TheMissions().CreatureCollectionMissions()[0];
    EXPECT_EQ(loaded.DerivedState().Get(), States::BredClaimed);
    EXPECT_FALSE(loaded.ClaimReward());
    EXPECT_EQ(TheMissions().CreatureCollectionBredClaimedCount().Get(), 1);
}

TEST_F(CreatureMissionsTest, EntriesOfRemovedContentAreDropped) {
    MissionsCreationData data = TheMissions().GetCreationData();
    const auto removed = data.CollectionMissions.front();
    data.CollectionMissions.front().Target = Identifier("removed");
    data.CollectionMissions.back().DateTimeFirstBredUTC = DateTimeReplacement::UTCNowCachedCanBeCheated();
    TheMissions().MixInIgnoringUnknownEntries(data);
    const auto collection = TheMissions().CreatureCollectionMissions();
    EXPECT_EQ(collection.size(), data.CollectionMissions.size());
    EXPECT_EQ(collection.front()->TargetPrototype()->Id(), removed.Target);
    EXPECT_EQ(collection.front()->DerivedState().Get(), States::Todo);
    EXPECT_EQ(collection.back()->DerivedState().Get(), States::BredUnclaimed);
}

} // namespace
} // namespace kt7
