/*
 * Pins the balancing of missions to fixed numbers and checks that a habitat mission record
 * survives encoding and decoding. No test leaves state for another, so their order is free. A
 * deliberate change of balance needs new numbers here. Damage to a record is simulated by cutting
 * its bytes short, and the expected answer is then a default record.
 */
#include "game/balance/MissionRules.h"
#include "gfx/missions/MyMissionHabiatData.h"

#include <gtest/gtest.h>

namespace {

using namespace kt7;
using SMVSB = SimpleMonetaryValueStructBased;

TEST(MissionRulesTest, GradesFollowFromTheCount) {
    const struct {
        uint32_t count, constant;
        float seed;
        MissionHardness hardness;
    } rows[] = {{0, 10, 0.9859f, MissionHardness::Hard}, {1, 10, 0.2992f, MissionHardness::Medium},
                {0, 20, 0.6443f, MissionHardness::Easy}, {1, 20, 0.9316f, MissionHardness::Hard},
                {0, 30, 0.5729f, MissionHardness::Easy}, {1, 30, 0.3218f, MissionHardness::Easy}};
    for (const auto& row : rows) {
        // The grade is taken from this computed seed, not from the rounded one in the row. 0.2992
        // must be Medium and 0.3218 Easy, so a boundary that moves past either value is noticed.
        const float seed = MissionRules::GetMissionSeed(row.count, row.constant);
        EXPECT_NEAR(seed, row.seed, 0.0001f) << row.count << " " << row.constant;
        EXPECT_EQ(MissionRules::GetMissionHardness(seed), row.hardness);
    }
}

TEST(MissionRulesTest, TimesAndRewards) {
    using enum MissionHardness;
    EXPECT_EQ(MissionRules::GetMissionTimeInSeconds(180, 0, Easy), 720);
    EXPECT_EQ(MissionRules::GetMissionTimeInSeconds(180, 1, Easy), 695);
    // Losing 25 seconds per step, as from 720 to 695, would end below zero after 40 steps; the
    // expected result is the base of 180.
    EXPECT_EQ(MissionRules::GetMissionTimeInSeconds(180, 40, Easy), 180);
    EXPECT_EQ(MissionRules::GetMissionTimeInSeconds(40, 1, Hard), 80);
    EXPECT_EQ(MissionRules::GetXpReward(1, 2), SMVSB(Currencies::GamePoint, 94));
    // A factor of 2 gives 94, which is 47 per unit. 1.5 times 47 is 70.5, and the expected 70
    // shows that the half is not rounded up.
    EXPECT_EQ(MissionRules::GetXpReward(1, 1.5f), SMVSB(Currencies::GamePoint, 70));
    EXPECT_EQ(MissionRules::GetCoinReward(Easy, 1.5f), SMVSB(Currencies::Coin, 30));
    EXPECT_EQ(MissionRules::GetBonusReward(Hard), SMVSB(Currencies::Diamond, 5));
}

TEST(MissionRulesTest, TheFishEaterPaysMoreInEachRound) {
    constexpr Currencies C = Currencies::Coin, X = Currencies::GamePoint, D = Currencies::Diamond;
    const std::vector<SMVSB> atLevel10 = {{C, 10},  {X, 154}, {C, 12},  {X, 192}, {C, 15},  {X, 231},
                                          {C, 18},  {D, 2},   {X, 270}, {C, 20},  {X, 308}, {C, 25},
                                          {X, 385}, {C, 30},  {X, 462}, {C, 35},  {D, 3},   {X, 539}};
    for (uint32_t stage = 1; stage <= atLevel10.size(); ++stage)
        EXPECT_EQ(FishEaterRules::GetStageReward(stage, 10), atLevel10[stage - 1]) << "stage " << stage;
    EXPECT_FLOAT_EQ(FishEaterRules::GetDifficultyByStage(11, 0, 1), 1);
    EXPECT_FLOAT_EQ(FishEaterRules::GetDifficultyByStage(2, 9, 1), 0);
}

TEST(MissionHabitatTest, RecordsComeBackAndDamagedOnesAreOrdinary) {
    MyMissionHabiatData record;
    record.mainType = Shoalcore::HabitatType::Reef_RedSea;
    record.missionId = 12;
    record.version = 65534;
    record.itemCount = 3;
    record.creatureId = "NeonDamsel";
    const Bytes bytes = record.EncodeMissionHabitatData();
    EXPECT_EQ(MyMissionHabiatData::Decode(bytes), record);
    // Starts with no bytes at all and stops one byte short, because the full length gives the
    // record itself.
    for (size_t length = 0; length < bytes.size(); ++length)
        EXPECT_EQ(MyMissionHabiatData::Decode(std::span(bytes).first(length)), MyMissionHabiatData()) << length;
}

} // namespace
