/*
 * Checks which hint a window shows next and which hint actions are open to the player. The first
 * tests ask one window again and again, to see where its round begins, that it goes on after
 * loading, and that learnt skills drop out. The last one changes the state of the game step by
 * step and asks whether an action leads anywhere, at the end for a sandbox.
 */
#include "contracts/skills/SkillTypes.h"
#include "contracts/windows/ModalWindowTypes.h"
#include "core/texts/IString.h"
#include "game/core/GameHost.h"
#include "game/core/StartUp.h"
#include "game/hints/HintsImpl.h"
#include "game/modes/GameReal.h"
#include "game/modes/GameSandbox.h"
#include "game/modes/GameSandboxRecord.h"
#include "game/skills/SkillBase.h"
#include "game/skills/Skills.h"
#include "game/texts/LidManager.h"
#include "support/game/OwnedTank.h"

#include <gtest/gtest.h>

#include <set>
#include <string>

namespace kt7 {
namespace {

using Windows = ModalWindowTypes;

// Uses the game's own phrases instead of ids.
struct HintsTest : testing::Test {
    // Each call moves the window on to its next hint, so two calls in a row usually differ. An
    // empty text stands for no hint.
    std::string Next(Windows window) {
        const IHintsHintsData hint = hints->GetNextHintData(window);
        return hint.IsNone() ? "" : hint.Text->Value();
    }

    // The stage normally answers with text ids. The tests below search for words, so the real
    // texts must be in place before the game starts.
    tests::CareerStage stage{{.Configure = [](StartUp& startUp) {
        startUp.Use<ILidManager>(std::shared_ptr<ILidManager>(std::make_shared<LidManager>()));
    }}};
    GameReal& game = stage.Game();
    // Declared last, so it's destroyed before the game that it was created for.
    std::unique_ptr<HintsImpl> hints = HintsImpl::Create(game);
};

TEST_F(HintsTest, WindowsShowTheirHintsInTurn) {
    const std::string first = Next(Windows::PersonalizeCreature);
    EXPECT_FALSE(first.empty());

    const HintsCreationData saved = hints->GetCreationData();
    // A new object would begin with the first hint again. It goes on after `first` because the
    // saved turns are mixed in.
    hints = HintsImpl::Create(game);
    hints->MixInSafely(saved);
    EXPECT_NE(Next(Windows::PersonalizeCreature), first);
    // The lists belong together by position: PersonalizeCreature gets -7 and BuyGravel 900, while
    // 3 has no window. Neither index is usable as it is, yet both windows still show a hint.
    hints->MixInSafely({.NextHintIndexesToShow = {-7, 900, 3},
                        .NextHintIndexesToShowModalWindowTypes = {static_cast<int32_t>(Windows::PersonalizeCreature),
                                                                  static_cast<int32_t>(Windows::BuyGravel)}});
    EXPECT_EQ(Next(Windows::PersonalizeCreature), first);
    EXPECT_FALSE(Next(Windows::BuyGravel).empty());
}

TEST_F(HintsTest, WindowsBeginWithTheirSubjectAndThenTellEverythingOnce) {
    const std::string first = Next(Windows::EquipmentFilters);
    EXPECT_NE(first.find("filter"), std::string::npos) << first;
    std::set<std::string> all{first};
    std::string next = Next(Windows::EquipmentFilters);
    // Ends when the round returns to its first hint. A hint that comes up twice before that fails
    // at the insertion.
    for (; next != first; next = Next(Windows::EquipmentFilters)) EXPECT_TRUE(all.insert(next).second) << next;
    EXPECT_GT(all.size(), 10u);
}

TEST_F(HintsTest, NoWindowRecommendsWhatThePlayerHasLearnt) {
    game.Payout({Currencies::LevelInternalOnly, 100}, true, true);
    const auto recommendsLargerTanks = [this] {
        // Asks 60 times, which has to cover a whole round of the window. With fewer calls than
        // hints, false wouldn't prove that the hint is gone.
        for (int i = 0; i < 60; ++i)
            if (Next(Windows::DetailedSkillList).starts_with("Is your aquarium too small?")) return true;
        return false;
    };
    EXPECT_TRUE(recommendsLargerTanks());
    SkillBase& skill = *game.Skills().GetSkill(ILogicSkillTypes::AquaristLargerTanks);
    // Levels count from one, so the total is also the highest level and nothing is left to
    // recommend.
    skill.SetCurrentLevelOneBased(skill.TotalLevels());
    EXPECT_FALSE(recommendsLargerTanks());
}

TEST_F(HintsTest, LeadOnlyWhereThereIsSomethingToDo) {
    using Actions = IHintsHintActions;
    const auto leads = [this](Actions action, Windows from = Windows::MainMenu) {
        return IHintsExtensions::IsCurrentlyAvailable(action, game, from);
    };
    EXPECT_EQ(Next(Windows::MainMenu), ""); // no hints yet, as beginners have enough to read
    EXPECT_TRUE(leads(Actions::OpenMainMissions));
    // An action isn't offered in the window that it would open.
    EXPECT_FALSE(leads(Actions::OpenMainMissions, Windows::Missions));
    EXPECT_FALSE(leads(Actions::OpenBreedLab));
    EXPECT_FALSE(leads(Actions::ShowNurseries));
    EXPECT_FALSE(leads(Actions::ShowAquariumsDueToFeeding));
    EXPECT_FALSE(leads(Actions::ShowAquariumsDueToWaterChange));

    AquariumCreationData tank = tests::NewTankData(game);
    tank.Creatures = {tests::CreatureData(game, "cpd1", MaturityStates::Juvenile)};
    // Zero makes both needs due at once: the fish is hungry and the water must be changed, without
    // any time passing.
    tank.Creatures[0].FedBetween0AndMax = 0;
    tank.WaterChangeNeededInSeconds = 0;
    tests::OwnTank(game, tank);
    EXPECT_TRUE(leads(Actions::ShowAquariumsDueToFeeding));
    EXPECT_TRUE(leads(Actions::ShowAquariumsDueToWaterChange));
    // A higher level opens the breed lab, and the main menu begins to show hints.
    game.Payout({Currencies::LevelInternalOnly, 30}, true, true);
    EXPECT_TRUE(leads(Actions::OpenBreedLab));
    EXPECT_FALSE(leads(Actions::ShowAquariumsDueToMakeProfit));
    EXPECT_NE(Next(Windows::MainMenu), "");

    // Hints about skills and missions aren't available in a sandbox, which has neither.
    const auto other = GameSandboxCreationParameters::CreateAsNew().Create(stage.Context(), GameHost::FILENAME_GAME);
    stage.Host().RequestTakeOverAsMainGame(other, false);
    // The sandbox has taken the place of the career game, so it's fetched from the host and `game`
    // isn't used any more.
    GameBase& sandbox = *stage.Host().TheGame();
    for (const Actions action : {Actions::OpenBreedLab, Actions::OpenSkillLargerTank, Actions::ShowMissionsClaimable,
                                 Actions::ShowAchievementsClaimable, Actions::NoActionLargerCreaturesOnly})
        EXPECT_FALSE(IHintsExtensions::IsCurrentlyAvailable(action, sandbox, Windows::MainMenu));
}

} // namespace
} // namespace kt7
