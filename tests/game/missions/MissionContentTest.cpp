/*
 * Checks that the search for faults finds none in the mission content of the headless game and
 * does find those put in on purpose. A subclass appends the extra entries to the collection list
 * of the headless game, so its own entries take part in each check.
 */
#include "game/missions/MissionContent.h"
#include "contracts/missions/ICreatureMissions.h"
#include "game/headless/ConnectionToGfxDummy.h"
#include "game/headless/GfxGameDummy.h"
#include "game/missions/main/MainMissionDefinitions.h"
#include "platform/scene/World.h"

#include <gtest/gtest.h>

namespace kt7 {
namespace {

// The mission content of the headless game, plus the entries in `more`.
class Content final : public GfxGameRealDummy {
public:
    using GfxGameRealDummy::GfxGameRealDummy;
    std::vector<CollectionMissionDefinition> more;

    std::vector<CollectionMissionDefinition> GetCollectionCreatures() override {
        auto all = GfxGameRealDummy::GetCollectionCreatures();
        all.insert(all.end(), more.begin(), more.end());
        return all;
    }
};

TEST(MissionContentTest, ListsAreSoundAndFaultsAreFound) {
    platform::World world;
    ConnectionToGfxDummy connection;
    GfxGameRealPrototypeDummy catalogue{connection};
    Content content(catalogue, Bytes());
    EXPECT_EQ(FindFaultsInMissionContent(content), std::vector<std::string>());

    const SimpleMonetaryValueStructBased reward(Currencies::Diamond, 1);
    // Makes two faults: the identifier "a" occurs twice, and "b" has an empty reward.
    content.more = {{Identifier("a"), reward}, {Identifier("a"), reward}, {Identifier("b"), {}}};
    EXPECT_EQ(FindFaultsInMissionContent(content).size(), 2u);
    content.more.clear();
    // The identifiers differ and the rewards are proper, so the single fault comes from the sheer
    // number of entries.
    for (int i = 0; i < 1000; ++i) content.more.push_back({Identifier(std::to_string(i)), reward});
    EXPECT_EQ(FindFaultsInMissionContent(content).size(), 1u);
}

} // namespace
} // namespace kt7
