/*
 * Checks when breeding or catching a creature completes a mission and pays its reward, and what
 * remains of that after a restart. Some tests report events directly to the missions, others go
 * through the breed library or buy habitats, and then they compare balances, states and counters.
 * The last tests change the data of missions before creating or merging them, to see that bad
 * rewards and entries do no damage to the rest.
 */
#include "game/missions/collection/CreatureMissions.h"
#include "contracts/containers/HabitatTypes.h"
#include "contracts/skills/SkillTypes.h"
#include "contracts/trade/TradeResults.h"
#include "game/containers/habitats/Habitats.h"
#include "game/creatures/BreedLibrary.h"
#include "game/creatures/Creature.h"
#include "game/creatures/CreaturePrototype.h"
#include "game/missions/Missions.h"
#include "game/missions/MissionsRecord.h"
#include "game/modes/GameReal.h"
#include "support/game/CareerStage.h"
#include "support/platform/RecordingLog.h"

#include <gtest/gtest.h>

namespace kt7 {
namespace {

using CreatureStates = ICreatureCollectionMissionStates;

class CreatureMissionsTest : public testing::Test {
protected:
    // Looks the missions up at each call, so it also gives the right ones after a restart.
    // References taken before a restart must not be used afterwards.
    Missions& TheMissions() { return *stage.Game().Missions(); }

    tests::CareerStage stage;
};

TEST_F(CreatureMissionsTest, TheFirstBreedingOfAListedKindPaysAtOnce) {
    const auto collection = TheMissions().CreatureCollectionMissions();
    // Stops the test here, as the lines below access the first mission without a check.
    ASSERT_GE(collection.size(), 2u);
    CreatureCollectionMission& mission = *collection[0];
    const SimpleMonetaryValueStructBased reward = mission.Reward();
    // The reward may be in either currency, so the test watches the balance that it goes to.
    IObservableObject<BigInt>& funds =
        reward.Currency == Currencies::Diamond ? stage.Game().Funds().Diamonds() : stage.Game().Funds().Coins();
    const BigInt before = funds.Get();
    std::vector<IMission*> claimed;
    const Action<IMission&> listener = Fn([&claimed](IMission& each) { claimed.push_back(&each); });
    TheMissions().ListenForClaimed(listener);
    // The second breeding of the same kind must raise the counter but not pay again.
    for (int i = 0; i < 2; ++i) TheMissions().OnCreatureBredForAndAddedToLibrary(mission.TargetPrototype().get());
    TheMissions().OnCreatureBredForAndAddedToLibrary(nullptr); // the child of this crossing has no kind of its own

    EXPECT_EQ(funds.Get(), before + reward.Amount);
    // Compares addresses: exactly this mission was claimed, and once.
    EXPECT_EQ(claimed, std::vector<IMission*>{&mission});
    EXPECT_EQ(mission.DerivedState().Get(), CreatureStates::BredClaimed);
    EXPECT_EQ(TheMissions().CreatureCollectionBredClaimedCount().Get(), 1);
    EXPECT_EQ(TheMissions().CreatureCollectionTodoCount().Get(), static_cast<int>(collection.size()) - 1);
    // Both breedings count, but not the crossing that was reported with null.
    EXPECT_EQ(TheMissions().CreaturesBredForAndAddedToLibraryCountingOnly(), 2);
    EXPECT_EQ(TheMissions().GetCreaturePrototypesCollection({}, true), std::vector{mission.TargetPrototype()});

    stage.Restart();
    CreatureCollectionMission& loaded = *TheMissions().CreatureCollectionMissions()[0];
    EXPECT_EQ(loaded.DerivedState().Get(), CreatureStates::BredClaimed);
    // A claimed mission stays claimed after loading, so a restart can't bring the reward twice.
    EXPECT_FALSE(loaded.ClaimReward());
    EXPECT_EQ(TheMissions().CreatureCollectionBredClaimedCount().Get(), 1);
}

TEST_F(CreatureMissionsTest, OnlyPaidCrossingsCount) {
    GameReal& game = stage.Game();
    // The level and the skill points come first, since the skills below are bought with them.
    game.PayoutIAP({Currencies::LevelInternalOnly, 30});
    game.Payout({Currencies::SkillPoint, 1000}, false, true);
    for (const auto skill : {ILogicSkillTypes::FeatureXBreedAtAll, ILogicSkillTypes::FeatureXBreedFreshwater,
                             ILogicSkillTypes::FeatureXBreedSaltwater, ILogicSkillTypes::ScientistBrackishXBreed})
        static_cast<void>(game.BuyNextSkillLevel(skill));
    const auto kind = TheMissions().CreatureCollectionMissions()[0]->TargetPrototype();
    const SimpleMonetaryValueStructBased price(Currencies::Coin, 1);
    for (int i = 0; i < 3; ++i)
        EXPECT_EQ(game.BreedLibrary().Buy(kind, price, BreedLibraryBuyUseCases::Specific), BuyResults::Success);
    // All three purchases succeed but the counter stops at 1, so a successful Buy alone doesn't
    // count as a breeding.
    EXPECT_EQ(TheMissions().CreaturesBredForAndAddedToLibraryCountingOnly(), 1);
}

TEST_F(CreatureMissionsTest, TheFirstCatchOfAWildKindPaysAtOnce) {
    GameReal& game = stage.Game();
    CreatureDiscoveryMission& mission = *TheMissions().CreatureDiscoveryMissions()[0];
    const SimpleMonetaryValueStructBased reward = mission.Reward();
    // The test reads only the diamonds, so it stops if the reward is in another currency.
    ASSERT_EQ(reward.Currency, Currencies::Diamond);
    const BigInt before = game.Funds().Diamonds().Get();
    const CatchCreatureResult caught{
        mission.TargetPrototype()->GetDefaultCreationParameters(MaturityStates::Adult).Create(game, {}), nullptr};
    // Doesn't count, as the creature belongs to the mission.
    TheMissions().OnCreatureCaughtInMission(*caught.Creature, true);
    EXPECT_EQ(TheMissions().CreatureDiscoveriesDiscoveredClaimedCount().Get(), 0);
    TheMissions().OnCreatureCaughtInHabitatOutsideMission({}); // the creature got away
    // Two catches of the same kind: the reward is paid for the first, while both count.
    for (int i = 0; i < 2; ++i) TheMissions().OnCreatureCaughtInHabitatOutsideMission(caught);

    EXPECT_EQ(game.Funds().Diamonds().Get(), before + reward.Amount);
    EXPECT_EQ(mission.DerivedState().Get(), ICreatureDiscoveryMissionStates::DiscoveredClaimed);
    EXPECT_EQ(TheMissions().CreatureDiscoveriesDiscoveredClaimedCount().Get(), 1);
    // Neither the catch within a mission nor the creature that got away is in this number.
    EXPECT_EQ(TheMissions().CreaturesCaughtInHabitatOutsideMissionCountingOnly(), 2);
    stage.Restart();
    EXPECT_EQ(TheMissions().CreatureDiscoveriesDiscoveredClaimedCount().Get(), 1);
    EXPECT_EQ(TheMissions().CreaturesCaughtInHabitatOutsideMissionCountingOnly(), 2);
}

// Unlocking a reef doesn't take one of the places for deep habitats.
TEST_F(CreatureMissionsTest, ReefsCanBeUnlockedWithAllDeepPlacesTaken) {
    GameReal& game = stage.Game();
    // Level and coins are given in advance, so that neither of them limits the purchases below.
    ASSERT_TRUE(game.Payout({Currencies::LevelInternalOnly, 39}, true, true));
    ASSERT_TRUE(game.Payout({Currencies::Coin, 1'000'000}, true, true));
    Habitats& habitats = game.Habitats();
    HabitatPrototype& deep = *habitats.GetTheOnePrototype(HabitatAbstractedTypeExtensions::TypeToBeBought);
    // Buys in the condition until the first refusal, so the body stays empty.
    while (BuyResultExtensions::IsSuccess(habitats.Buy(deep).Value())) {
    }
    // Makes sure that the loop ended for lack of places. Without this check, running out of coins
    // would look the same.
    EXPECT_EQ(habitats.CanBuy(deep).Value(), BuyResults::ErrorNoCapacity);
    int unlocked = 0;
    for (CreatureDiscoveryMission* const mission : TheMissions().CreatureDiscoveryMissions()) {
        // Habitats that can be used from the start have nothing to unlock.
        if (mission->CanUseHabitat()) continue;
        EXPECT_EQ(mission->CanBuyHabitat().Value(), BuyResults::Success);
        EXPECT_EQ(mission->BuyHabitat().Value(), BuyResults::Success);
        EXPECT_TRUE(mission->CanUseHabitat());
        ++unlocked;
    }
    // Without this, the test would also pass if the loop had skipped all missions.
    EXPECT_GT(unlocked, 0);
}

TEST_F(CreatureMissionsTest, ARewardThatCannotBePaidStaysUnclaimed) {
    CreatureCollectionMissionCreationData data = TheMissions().CreatureCollectionMissions()[0]->GetCreationData();
    // This reward can't be paid out, which makes the claim fail even when the mission is done.
    data.Reward = SimpleMonetaryValueStructBased::NotApplicable();
    const auto mission = CreatureCollectionMission::Create(stage.Game(), data, nullptr);
    // Refused because nothing has been bred yet. The second claim below is refused because of the
    // reward.
    EXPECT_FALSE(mission->ClaimReward());
    EXPECT_TRUE(mission->MarkAsBredIfNeededAndReturnIfMarked(*mission->TargetPrototype()));
    EXPECT_FALSE(mission->ClaimReward());
    // The failed payment must leave the state alone, or the reward would be lost.
    EXPECT_EQ(mission->DerivedState().Get(), CreatureStates::BredUnclaimed);
}

// Duplicate and unknown entries of a save must be skipped with a warning.
TEST_F(CreatureMissionsTest, EachKindHasOneMission) {
    MissionsCreationData data = TheMissions().GetCreationData();
    const size_t kinds = data.CollectionMissions.size();
    // Adds two bad entries: a second one for the first kind, and one with a target that no
    // creature has.
    data.CollectionMissions.push_back(data.CollectionMissions[0]);
    data.CollectionMissions.push_back({Identifier("unknown"), {}, {}, {}});
    const tests::RecordingLog log;
    const auto missions = Missions::Create(stage.Game(), data);
    EXPECT_EQ(missions->CreatureCollectionMissions().size(), kinds);
    // One warning for each of the two bad entries.
    EXPECT_EQ(log.Count("no mission for"), 2);
}

TEST_F(CreatureMissionsTest, EntriesOfRemovedContentAreDropped) {
    MissionsCreationData data = TheMissions().GetCreationData();
    // Copied before the change, since the id is needed for the comparison at the end.
    const auto removed = data.CollectionMissions.front();
    data.CollectionMissions.front().Target = Identifier("removed");
    // A date of breeding without a claim, which must survive the merge.
    data.CollectionMissions.back().DateTimeFirstBredUTC = DateTimeReplacement::UTCNowCachedCanBeCheated();
    TheMissions().MixInIgnoringUnknownEntries(data);
    const auto collection = TheMissions().CreatureCollectionMissions();
    // The number stays the same: the unknown entry adds no mission, and the kind that lost its
    // entry keeps the one it had.
    EXPECT_EQ(collection.size(), data.CollectionMissions.size());
    EXPECT_EQ(collection.front()->TargetPrototype()->Id(), removed.Target);
    // Nothing in the data refers to this kind any more, so its mission stays undone.
    EXPECT_EQ(collection.front()->DerivedState().Get(), CreatureStates::Todo);
    // The bad entry at the front hasn't kept the later ones from being merged.
    EXPECT_EQ(collection.back()->DerivedState().Get(), CreatureStates::BredUnclaimed);
}

} // namespace
} // namespace kt7
