/*
 * Gives a career levels and skill points, then buys three times in the skill window and checks
 * that each purchase adds one skill level and costs points.
 */
#include "contracts/managers/IModalWindowManager.h"
#include "core/money/SimpleMonetaryValueStructBased.h"
#include "game/modes/GameReal.h"
#include "game/skills/SkillBase.h"
#include "game/skills/Skills.h"
#include "support/ui/WindowedCareer.h"
#include "ui/manager/UIManager.h"

#include <gtest/gtest.h>

namespace {

using namespace kt7;

TEST(SkillList, TeachesForAsLongAsThereArePoints) {
    tests::WindowedCareer career;
    GameReal& game = career.stage.Game();
    static_cast<void>(game.Payout({Currencies::LevelInternalOnly, 59}, true, true));
    static_cast<void>(game.Payout({Currencies::SkillPoint, 20}, true, true));
    career.Windows().CloseAllModalWindows();
    career.Frame();
    // Sums the levels of all skills, because the test doesn't choose which skill the tapped button
    // belongs to.
    const auto learnt = [&game] {
        int levels = 0;
        for (SkillBase* const skill : game.Skills().GetAllSkills()) levels += skill->CurrentLevelOneBased();
        return levels;
    };
    career.UI().ShowDetailedSkillOverview({});
    for (int i = 0; i < 3; ++i) {
        const BigInt points = game.Funds().SkillPoints().Get();
        const int before = learnt();
        career.Tap("ButtonBuy");
        // A purchase may open a confirmation or go through at once; only if another window covers
        // the list is there something to confirm.
        if (!career.Windows().IsTopmost(ModalWindowTypes::DetailedSkillList)) career.Tap("general.yes");
        career.Play(0.2);
        EXPECT_EQ(learnt(), before + 1);
        EXPECT_LT(game.Funds().SkillPoints().Get(), points);
    }
}

} // namespace
