/*
 * Checks which creature kinds the game offers in the lab and as partners for crossing. One career
 * passes through three states: its start, a payout of 98 levels, and a skill bought until no
 * purchase succeeds. The partners are compared with the lab's own lists, so the test doesn't
 * depend on which kinds exist.
 */
#include "game/core/AvailablePrototypes.h"

#include "contracts/skills/SkillTypes.h"
#include "contracts/water/WaterTypes.h"
#include "game/core/GamePermissions.h"
#include "game/creatures/CreaturePrototype.h"
#include "game/modes/GameReal.h"
#include "support/game/CareerStage.h"

#include <gtest/gtest.h>

#include <set>
#include <string>

namespace kt7 {
namespace {

using Ids = std::set<std::string>;

// Copies the ids, so a set taken earlier keeps its content when the career advances. Order and
// duplicates don't count.
Ids IdsOf(const AvailablePrototypes::Creatures& kinds) {
    Ids ids;
    for (const auto& kind : kinds) ids.insert(kind->Id().Id());
    return ids;
}

TEST(AvailablePrototypes, PartnersForCrossingFollowLevelAndPermissions) {
    tests::CareerStage stage;
    GameReal& game = stage.Game();
    AvailablePrototypes& available = game.Available();
    const auto lab = [&](std::optional<IndividualWaterTypes> water = {}) {
        return IdsOf(available.GetAvailableCreaturePrototypesBreedLab(water));
    };
    const auto partners = [&](MultipleWaterTypes waters) {
        return IdsOf(available.GetAvailableCreaturePrototypesBreedLabAccordingToPermissions(waters));
    };
    // Must be taken before the payout, as the starting level can't be looked at afterwards.
    const Ids atFirst = lab();
    EXPECT_TRUE(partners(MultipleWaterTypes::SaltAndFresh).empty()); // crossing needs a higher level
    game.Payout({Currencies::LevelInternalOnly, 98}, true, true);

    const Ids all = lab(), fresh = lab(IndividualWaterTypes::Fresh), salt = lab(IndividualWaterTypes::Salt);
    EXPECT_LT(atFirst.size(), all.size());
    EXPECT_TRUE(lab(IndividualWaterTypes::Jelly).empty());
    for (const auto& kind : available.GetAvailableCreaturePrototypesBreedLab({}))
        EXPECT_EQ(kind->CreatureType(), ILogicCreaturePrototypeTypes::Fish);

    EXPECT_EQ(partners(MultipleWaterTypes::Fresh), fresh);
    EXPECT_EQ(partners(MultipleWaterTypes::Salt), salt);
    EXPECT_EQ(partners(MultipleWaterTypes::SaltAndFresh), all);
    EXPECT_TRUE(partners(MultipleWaterTypes::Jelly).empty());
    game.Payout({Currencies::SkillPoint, 1000}, true, true);
    // Each pass buys one level. The first result other than Success ends the loop, whatever its
    // reason, so the permission is asserted next.
    while (game.BuyNextSkillLevel(ILogicSkillTypes::ScientistBrackishXBreed).Value() == BuyResults::Success) {
    }
    ASSERT_EQ(game.Permissions().CanXBreedDifferentWater(), PermissionResults::Permission);
    // The same call gave just the fresh water kinds before the skill was bought.
    EXPECT_EQ(partners(MultipleWaterTypes::Fresh), all);
}

} // namespace
} // namespace kt7
