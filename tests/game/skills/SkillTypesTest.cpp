/*
 * Checks the fixed tables that belong to the skill types and the byte format in which bought
 * skills are saved. The first test walks the enumeration and compares rank, group and dependencies
 * with simple rules. The second saves a small record, compares its bytes, and then feeds changed
 * copies to LoadedSkills, which turns a refused load into an empty optional.
 */
#include "contracts/skills/SkillTypes.h"
#include "core/persistence/PersistableLoadHelper.h"
#include "core/persistence/PersistableSaveHelper.h"
#include "game/skills/SkillsRecord.h"

#include <gtest/gtest.h>

#include <limits>

namespace kt7 {
namespace {

using Types = ILogicSkillTypes;

TEST(SkillTypesTest, TablesFollowTheirRules) {
    for (const Types type : platform::EnumValues<Types>()) {
        SCOPED_TRACE(platform::EnumName(type));
        const int value = static_cast<int>(type);
        const int rank = SkillTypeExtensions::GetDefaultSortingRank(type);
        // The usual rank is ten times the enumeration value, which leaves gaps for types with
        // higher values. Rank 25, for example, sorts between the 20 and 30 that the values 2 and 3
        // get by this rule.
        switch (type) {
        case Types::InvestorPassiveIncome: EXPECT_EQ(rank, 221); break;
        case Types::InvestorPassiveGamePoints: EXPECT_EQ(rank, 222); break;
        case Types::FeatureJellywater: EXPECT_EQ(rank, 332); break;
        case Types::AquaristLargerTanksRound: EXPECT_EQ(rank, 25); break;
        case Types::AquaristGravelPaint: EXPECT_EQ(rank, 125); break;
        case Types::FeaturePassiveGamePoints: EXPECT_EQ(rank, 440); break;
        default: EXPECT_EQ(rank, 10 * value);
        }
        const std::string name = platform::EnumName(type);
        if (name.starts_with("Feature")) {
            EXPECT_EQ(SkillTypeExtensions::GetGroup(type), ILogicSkillGroupGroups::Features);
        } else if (name.starts_with("Unused")) {
            EXPECT_EQ(SkillTypeExtensions::GetGroup(type), ILogicSkillGroupGroups::None);
        }
        EXPECT_FALSE(SkillTypeExtensions::GetSkillFeatureBeingDependedOn(type).empty());
    }
    // A value past the enumeration gets the largest int, so it sorts last and asks for a level
    // that can't be exceeded.
    const Types beyond = static_cast<Types>(48);
    EXPECT_EQ(SkillTypeExtensions::GetDefaultSortingRank(beyond), std::numeric_limits<int>::max());
    EXPECT_EQ(SkillTypeExtensions::GetGameLevelRequiredNotIndirect(beyond), std::numeric_limits<int>::max());
    EXPECT_EQ(SkillTypeExtensions::GetGroup(beyond), ILogicSkillGroupGroups::None);
}

// EXPECT_TRUE is used because ASSERT_TRUE can't be used in a function that returns a value.
std::optional<SkillsCreationData> LoadedSkills(const Bytes& bytes) {
    PersistableLoadHelper helper(bytes, PersistenceOptions::Plain);
    EXPECT_TRUE(helper.Prepare().Success());
    SkillsPersisted record;
    if (!record.LoadNoThrow(helper, PersistenceSystems::LocalDisk).Success()) return {};
    return record.CreationData;
}

TEST(SkillsRecordTest, BothVersionsLoadAndDamageIsRefused) {
    SkillsCreationData data;
    EXPECT_EQ(data.PassiveGamePointsFromLevel, 10);
    data.Skills = {{Types::AquaristMoreTanks, 25}, {Types::UnusedRobustFish, 3}};

    PersistableSaveHelper helper(PersistenceOptions::Plain);
    ASSERT_TRUE(helper.Prepare().Success());
    ASSERT_TRUE(data.Persist().SaveNoThrow(helper, PersistenceSystems::LocalDisk).Success());
    const Bytes saved = helper.GetBytesAndCleanup().Value();
    // Lowest byte first: version 2 in two bytes, the count 2 in four, the pairs 1, 25 and 7, 3,
    // then level 10 in four.
    EXPECT_EQ(saved, (Bytes{2, 0, 2, 0, 0, 0, 1, 25, 7, 3, 10, 0, 0, 0}));
    EXPECT_EQ(LoadedSkills(saved), data);

    Bytes old(saved.begin(), saved.end() - 4);
    EXPECT_FALSE(LoadedSkills(old)); // the last number of version 2 is missing
    // Version 1 ends after the pairs, so the same ten bytes are now complete.
    old[0] = 1;
    data.PassiveGamePointsFromLevel = 0; // in games of version 1 this feature is on from the start
    EXPECT_EQ(LoadedSkills(old), data);
    old[0] = 0;
    EXPECT_FALSE(LoadedSkills(old));

    Bytes tooLong{2, 0, 0xE9, 3, 0, 0}; // 1001 skills
    // The buffer has the full 2012 bytes for 1001 skills, so that a lack of bytes can't be the
    // reason for the refusal.
    tooLong.resize(6 + 2 * 1001 + 4);
    EXPECT_FALSE(LoadedSkills(tooLong));
}

} // namespace
} // namespace kt7
