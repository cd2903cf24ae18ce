#include "contracts/containers/HabitatTypes.h"
#include "contracts/game/ILogicGame.h"
#include "contracts/gfx/IConnectionFromGfx.h"
#include "contracts/gfx/IGfxContainerPrototypes.h"
#include "contracts/gfx/IGfxGamePrototype.h"
#include "contracts/settings/IGlobalSettingsManager.h"
#include "core/ui/IUIContext.h"
#include "game/modes/GameReal.h"
#include "game/settings/GameGlobalSettings.h"
#include "gfx/bridge/ConnectionToGfx.h"
#include "gfx/game/GfxGamePrototype.h"
#include "gfx/game/GfxGameReal.h"
#include "platform/maths/Random.h"
#include "support/gfx/GfxStage.h"

#include <gtest/gtest.h>

namespace {

using namespace kt7;

struct BridgeTest : testing::Test {
    tests::GfxStage stage;
};

// The second connection takes the place of the first, so nothing is done twice.
TEST_F(BridgeTest, IsInjectedTwice) {
    IConnectionFromGfx& logic = *stage.Connection().ConnectionFromGfx();
    stage.Connection().InjectConnectionFromGfx(logic);
    stage.Scene().Sounds.clear();
    stage.Connection().UI().ReportCoinsSpent(3);
    stage.Connection().UI().ReportCoinsEarned(3, true);
    stage.Connection().UI().ReportCoinsEarned(3, false);
    stage.Connection().UI().ReportSkillPointsEarned(1); // silent
    using Sfx = Shoalcore::SfxType;
    EXPECT_EQ(stage.Scene().Sounds, (std::vector{Sfx::Coins, Sfx::Peep, Sfx::Coins}));

    auto& bloom =
        stage.Career().UIContext().GlobalSettingsManager()->GlobalSettings().Switch(GameGlobalSettingsSwitches::Bloom);
    for (const bool on : {false, true}) {
        bloom.Set(on);
        EXPECT_EQ(stage.Scene().Options().Bloom, on);
    }
}

TEST_F(BridgeTest, EachShallowHabitatHasItsFish) {
    using Types = ILogicHabitatPrototypeHabitatTypes;
    IGfxGamePrototype& catalogue = stage.Game().GfxPrototype();
    for (const Types type : platform::EnumValues<Types>()) {
        IGfxHabitatPrototype& habitat = *catalogue.GetHabitatPrototype(type);
        const auto fish = habitat.GetDefaultCreaturePrototypes();
        if (type >= Types::OceanDeep) {
            EXPECT_TRUE(fish.empty()) << platform::EnumName(type);
            continue;
        }
        EXPECT_EQ(static_cast<int32_t>(fish.size()), habitat.OverallMaximumCreatureCountWithoutSkills())
            << platform::EnumName(type);
        EXPECT_FALSE(fish.empty()) << platform::EnumName(type);
        EXPECT_EQ(fish, habitat.GetDefaultCreaturePrototypes()); // the same in every game
    }
}

// Nothing that the graphics side saved can end a career, and creatures never take each other's pictures.
TEST_F(BridgeTest, DamagedSavesGoOnWithNewNumbers) {
    GfxGameRealPrototype catalogue(stage.Connection());
    auto& played = dynamic_cast<GfxGamePrototype&>(stage.Game().GfxPrototype()).GfxParameters();
    auto& logic = dynamic_cast<ILogicGameReal&>(*played.LogicGame());
    const auto twinOf = [&](std::span<const uint8_t> data) {
        return std::make_unique<GfxGameReal>(catalogue, logic, data);
    };
    const auto first = twinOf({});
    EXPECT_EQ(first->GetNewUId(), 0u);
    const Bytes saved = first->GetGfxData();
    EXPECT_EQ(twinOf(saved)->GetGfxData(), saved);
    EXPECT_EQ(twinOf(saved)->GetNewUId(), 1u);
    for (size_t length = 1; length < 14; ++length)
        EXPECT_GT(twinOf(std::span(saved).first(length))->GetNewUId(), 1000u) << length;

    platform::Random chance(3);
    for (int i = 0; i < 300; ++i) {
        Bytes mutated = saved;
        mutated[static_cast<size_t>(chance.Below(static_cast<int>(saved.size())))] =
            static_cast<uint8_t>(chance.Below(256));
        ASSERT_FALSE(twinOf(mutated)->GetGfxData().empty()) << i;
    }
}

} // namespace
