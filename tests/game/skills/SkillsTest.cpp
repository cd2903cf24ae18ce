/*
 * Tests the skills inside a running game: what they cost, when a purchase is refused, what each
 * level yields, how the result is saved and how it is described to the player. The fixture sets up
 * a game, and its helpers raise the player's level and hand out money before purchases are tried.
 * Tests that look at effects skip the purchase and set a skill's level directly, which also lets
 * them try levels beyond the last one. The test of the texts has its own stage, since it needs a
 * particular text manager.
 */
#include "game/skills/Skills.h"
#include "contracts/containers/ContainerSizeRanges.h"
#include "core/observables/ObservableObjectHelper.h"
#include "core/persistence/PersistableSaveHelper.h"
#include "core/texts/IString.h"
#include "game/core/GameContextImpl.h"
#include "game/core/StartUp.h"
#include "game/modes/GameReal.h"
#include "game/skills/AquaristSkills.h"
#include "game/skills/DiverSkills.h"
#include "game/skills/FeatureSkills.h"
#include "game/skills/InvestorSkills.h"
#include "game/skills/ScientistSkills.h"
#include "game/skills/SkillsRecord.h"
#include "game/texts/LidManager.h"
#include "support/game/CareerStage.h"

#include <gtest/gtest.h>

#include <algorithm>

namespace kt7 {
namespace {

using Types = ILogicSkillTypes;

// The stage owns the game, and the two references below it point into that game. Members are
// initialised in the order of their declaration, so the stage has to stay first.
class SkillsTest : public testing::Test {
protected:
    // Levels are paid out like a currency, and just the missing number is paid. The player can't
    // be taken down again: if the level is already higher, nothing is paid and the last check
    // fails. A failed ASSERT leaves this helper but not the test that called it.
    void ReachLevel(int level) {
        const int more = level - game.Level();
        if (more > 0) {
            ASSERT_TRUE(game.Payout({Currencies::LevelInternalOnly, more}, true, true));
        }
        ASSERT_EQ(game.Level(), level);
    }
    // The amount is far above what the tests spend. Even if each level cost as much as the last
    // one, the Diamond rows of the price table would come to 2 * 18 * 190 + 9 * 90 + 2 * 400 =
    // 8450.
    void GiveFunds() {
        for (const Currencies currency : {Currencies::SkillPoint, Currencies::Diamond})
            ASSERT_TRUE(game.SellFor({currency, 100'000}, true, true));
    }
    // A refused purchase is an ordinary BuyResults value inside the returned result, so Value()
    // can be read for refusals too.
    BuyResults Buy(Types type) { return game.BuyNextSkillLevel(type).Value(); }

    tests::CareerStage stage;
    GameReal& game = stage.Game();
    Skills& skills = game.Skills();
};

TEST_F(SkillsTest, SkillsAreBoughtLevelByLevelForRisingPrices) {
    struct Row {
        Types Type;
        int Levels;
        Currencies Currency;
        // The prices of the first and the last level. They are equal for skills with one level,
        // but also for ScientistStickerUpgrade, whose two levels cost 1 each.
        int First, Last;
    };
    constexpr auto SP = Currencies::SkillPoint;
    constexpr auto D = Currencies::Diamond;
    constexpr Row rows[] = {
        {Types::AquaristMoreTanks, 18, D, 20, 190},      {Types::AquaristMoreNurseries, 18, D, 20, 190},
        {Types::ScientistXLibraryUpgrade, 9, D, 10, 90}, {Types::DiverMoreDeepHabitats, 2, D, 200, 400},
        {Types::AquaristLargerTanks, 7, SP, 4, 10},      {Types::AquaristLargerTanksRound, 4, SP, 4, 7},
        {Types::AquaristMoreDeco, 3, SP, 2, 6},          {Types::AquaristBetterFood, 4, SP, 2, 8},
        {Types::AquaristBackgroundPaint, 2, SP, 2, 3},   {Types::AquaristGravelPaint, 1, SP, 4, 4},
        {Types::AquaristPartyLighting, 1, SP, 5, 5},     {Types::AquaristWallpaper, 1, SP, 8, 8},
        {Types::ScientistGrowthBoost, 4, SP, 2, 8},      {Types::ScientistBreedBoost, 4, SP, 1, 4},
        {Types::ScientistStickerUpgrade, 2, SP, 1, 1},   {Types::ScientistRecolorUpgrade, 2, SP, 1, 1},
        {Types::ScientistBrackishXBreed, 1, SP, 2, 2},   {Types::DiverTurboDive, 2, SP, 2, 4},
        {Types::DiverSharkRising, 4, SP, 2, 8},          {Types::DiverExpressDelivery, 4, SP, 2, 8},
        {Types::InvestorSilentTimeBoost, 4, SP, 1, 4},   {Types::InvestorSilentProfitBoost, 4, SP, 1, 4},
        {Types::InvestorProfitBoost, 4, SP, 2, 8},       {Types::InvestorGamePointBoost, 4, SP, 2, 8},
        {Types::InvestorBreedDiscount, 4, SP, 1, 4},     {Types::InvestorHybridDiscount, 4, SP, 1, 4},
        {Types::InvestorPassiveIncome, 4, SP, 2, 8},     {Types::InvestorPassiveGamePoints, 4, SP, 2, 8},
    };
    // Besides these rows, there are 13 features and the entry for ILogicSkillTypes::None.
    EXPECT_EQ(skills.AllSkillsCount(), static_cast<int>(std::size(rows)) + 14);
    // The level has to be raised before the loop, which requires that no row is locked by level.
    // 40 leaves room above the 30 that AquaristLargerTanksRound asks for.
    ReachLevel(40);
    GiveFunds();
    for (const Row& row : rows) {
        SCOPED_TRACE(platform::EnumName(row.Type));
        SkillBase& skill = *skills.GetSkill(row.Type);
        ASSERT_EQ(skill.TotalLevels(), row.Levels);
        ASSERT_FALSE(skill.IsLevelLocked());
        EXPECT_EQ(skill.CurrentLevelOneBased(), 0);
        // The price is always that of the next level, so at level 0 it is the price of level 1.
        EXPECT_EQ(game.GetPriceBuyNextSkillLevel(row.Type), SimpleMonetaryValueStructBased(row.Currency, row.First));
        for (int level = 1; level <= row.Levels; ++level) {
            // The last price has to be read before the purchase, as there is no next level
            // afterwards. With a single level, this reads the first price again.
            if (level == row.Levels) {
                EXPECT_EQ(game.GetPriceBuyNextSkillLevel(row.Type),
                          SimpleMonetaryValueStructBased(row.Currency, row.Last));
            }
            // This must stop the test on failure: after a refused purchase, the levels and prices
            // of the following rounds would all be off by one.
            ASSERT_EQ(Buy(row.Type), BuyResults::Success);
            EXPECT_EQ(skill.CurrentLevelOneBased(), level);
        }
        EXPECT_TRUE(skill.GetIsActivatedFully());
        EXPECT_EQ(skill.GetLevelInternal(true), row.Levels);
        // Money is still there, so this refusal comes from the missing next level.
        EXPECT_EQ(Buy(row.Type), BuyResults::ErrorCurrentlyNotAllowed);
        // A context that is for free gives a price of zero, even for a skill with no level left to
        // buy.
        EXPECT_TRUE(skill.GetPriceBuy(IBuyableBaseContextBaseImpl::ForFree()).IsZero());
    }
}

TEST_F(SkillsTest, RefusalsTakeNoMoney) {
    // The test needs a player whose level is still too low for FeatureLights. If new games started
    // at a higher level, the refusals below would have other reasons.
    ASSERT_LT(game.Level(), 4);
    // The purchases are refused first for lack of money, then because the player's level is too low, and last because
    // the feature is on already.
    EXPECT_EQ(Buy(Types::AquaristWallpaper), BuyResults::ErrorInsufficientFunds);
    // This skill needs the feature for lights first.
    EXPECT_EQ(Buy(Types::AquaristPartyLighting), BuyResults::ErrorCurrentlyNotAllowed);
    // No skill stands behind this type, although it is a valid enumeration value. The purchase
    // reports that as ErrorNull, and the price is marked as not applicable instead of being zero.
    EXPECT_EQ(Buy(Types::UnusedRobustFish), BuyResults::ErrorNull);
    EXPECT_TRUE(game.GetPriceBuyNextSkillLevel(Types::UnusedRobustFish).IsNotApplicable());
    // None does have an entry among the skills, so it is refused like a real skill and not with
    // ErrorNull.
    EXPECT_EQ(Buy(Types::None), BuyResults::ErrorCurrentlyNotAllowed);
    GiveFunds();
    // The balances are noted after the funds were given and before the next refusals. With enough
    // money at hand, a purchase that charged first and refused later would show up as a difference
    // here.
    const BigInt diamonds = game.Funds().Diamonds().Get(), points = game.Funds().SkillPoints().Get();
    EXPECT_EQ(Buy(Types::FeatureLights), BuyResults::ErrorInsufficientLevel);
    EXPECT_EQ(Buy(Types::DiverSharkRising), BuyResults::ErrorCurrentlyNotAllowed);
    EXPECT_EQ(game.Funds().Diamonds().Get(), diamonds);
    EXPECT_EQ(game.Funds().SkillPoints().Get(), points);

    // Reaching the level turns the feature on without a purchase. That is why buying it is now
    // refused for another reason than before, and why the skill that depends on it can be
    // activated.
    ReachLevel(7);
    EXPECT_EQ(Buy(Types::FeatureLights), BuyResults::ErrorCurrentlyNotAllowed); // on already
    EXPECT_TRUE(skills.GetSkill(Types::AquaristPartyLighting)->IsActivatableDueToDependency());
    EXPECT_EQ(skills.GetSkill(Types::AquaristPartyLighting)->GameLevelRequired(), 7);
    EXPECT_EQ(skills.GetSkill(Types::ScientistStickerUpgrade)->GameLevelRequired(), 5);
    EXPECT_EQ(skills.GetSkill(Types::AquaristLargerTanksRound)->GameLevelRequired(), 30);
    // The entry for None asks for level 1, so it doesn't hold back a new player.
    EXPECT_EQ(skills.GetSkill(Types::None)->GameLevelRequired(), 1);
}

TEST_F(SkillsTest, EachLevelHasItsValueAndOneBeyondTheTableTheNeutralOne) {
    // The position in `expected` is the level: the first number belongs to level 0, the skill not
    // yet bought. `value` is called anew after each change of level. `beyond` is what the skill
    // yields at level 25, and the level goes back to 0 at the end so that a second check of the
    // same skill starts afresh.
    const auto check = [](SkillBase& skill, auto value, std::initializer_list<double> expected, double beyond) {
        SCOPED_TRACE(platform::EnumName(skill.Type()));
        uint8_t level = 0;
        for (const double each : expected) {
            skill.SetCurrentLevelOneBased(level++);
            // The tolerance takes up the rounding of numbers such as 0.9, which binary floating
            // point can't hold exactly. The level was already raised in the line above, hence the
            // - 1, and without int() it would be printed as a character.
            EXPECT_NEAR(static_cast<double>(value()), each, 1e-6) << int(level) - 1;
        }
        // 25 is more than the 18 levels of the longest skills. Multipliers then fall back to their
        // value at level 0, whereas amounts go on growing with the level.
        skill.SetCurrentLevelOneBased(25);
        EXPECT_NEAR(static_cast<double>(value()), beyond, 1e-6);
        skill.SetCurrentLevelOneBased(0);
    };
    // These two build the function that `check` calls for each level. The inner lambda refers to
    // the skill itself, not to the parameter, so it stays valid after the outer one has returned.
    const auto multiplier = [](auto& skill) { return [&skill] { return skill.GetMultiplier(false); }; };
    const auto additional = [](auto& skill) { return [&skill] { return skill.GetAdditionalAmount(false); }; };
    // clang-format off
    check(skills.ScientistGrowthBoost(), multiplier(skills.ScientistGrowthBoost()), {1, 0.9, 0.8, 0.7, 0.6}, 1);
    check(skills.ScientistBreedBoost(), multiplier(skills.ScientistBreedBoost()), {1, 0.9, 0.8, 0.7, 0.6}, 1);
    check(skills.DiverExpressDelivery(), multiplier(skills.DiverExpressDelivery()), {1, 0.9, 0.8, 0.7, 0.6}, 1);
    check(skills.DiverTurboDive(), multiplier(skills.DiverTurboDive()), {1, 1.25, 1.5}, 1);
    check(skills.InvestorSilentTimeBoost(), multiplier(skills.InvestorSilentTimeBoost()), {1, 2, 3, 4, 5}, 1);
    // One hour times the multiplier: level 2 gives 3 * 3600 = 10800. Beyond the table the
    // multiplier is 1, which leaves the plain hour.
    check(skills.InvestorSilentTimeBoost(), [&] { return skills.InvestorSilentTimeBoost().GetTotalSeconds(false); }, {3600, 7200, 10800, 14400, 18000}, 3600);
    check(skills.InvestorSilentProfitBoost(), [&] { return skills.InvestorSilentProfitBoost().GetTotalMultiplier(false); }, {0.5, 0.6, 0.7, 0.8, 0.9}, 0.5);
    check(skills.InvestorProfitBoost(), multiplier(skills.InvestorProfitBoost()), {1, 1.05, 1.1, 1.15, 1.2}, 1);
    check(skills.InvestorGamePointBoost(), multiplier(skills.InvestorGamePointBoost()), {1, 1.1, 1.2, 1.3, 1.4}, 1);
    check(skills.InvestorPassiveIncome(), multiplier(skills.InvestorPassiveIncome()), {1, 1.2, 1.4, 1.6, 1.8}, 1);
    // The list covers just the first of the 18 levels. Each level adds one tank, so level 25 gives
    // 25.
    check(skills.AquaristMoreTanks(), additional(skills.AquaristMoreTanks()), {0, 1, 2, 3}, 25);
    // The total is the 2 tanks of a new game plus one for each level, so level 25 gives 2 + 25 =
    // 27.
    check(skills.AquaristMoreTanks(), [&] { return skills.AquaristMoreTanks().GetTotalAmount(skills.Aquariums(), false); }, {2, 3, 4}, 27);
    check(skills.AquaristMoreNurseries(), [&] { return skills.AquaristMoreNurseries().GetTotalAmount(skills.Nurseries(), false); }, {2, 3, 4}, 27);
    // Ten places to begin with and ten more for each level: 10 + 25 * 10 = 260.
    check(skills.ScientistXLibraryUpgrade(), [&] { return skills.ScientistXLibraryUpgrade().GetTotalAmount(skills.BreedLibrary(), false); }, {10, 20, 30}, 260);
    check(skills.DiverMoreDeepHabitats(), [&] { return skills.DiverMoreDeepHabitats().GetTotalAmount(skills.Habitats(), false); }, {1, 2, 3}, 26);
    check(skills.ScientistRecolorUpgrade(), [&] { return skills.ScientistRecolorUpgrade().GetTotalAmount(skills.Creatures(), false); }, {1, 2, 3}, 26);
    // 20 to begin with and 10 more for each level: 20 + 25 * 10 = 270.
    check(skills.AquaristMoreDeco(), [&] { return skills.AquaristMoreDeco().GetTotalAmount(false); }, {20, 30, 40, 50}, 270);
    // Three for each level: 25 * 3 = 75.
    check(skills.DiverSharkRising(), additional(skills.DiverSharkRising()), {0, 3, 6, 9, 12}, 75);
    // The food type is compared as a number. It is a choice and not an amount, so beyond the table
    // it falls back to type 0.
    check(skills.AquaristBetterFood(), [&] { return static_cast<int>(skills.AquaristBetterFood().GetFoodType(false)); }, {0, 1, 2, 3, 4}, 0);
    // clang-format on

    SkillInvestorPassiveGamePoints& passive = skills.InvestorPassiveGamePoints();
    // The level is set while the feature is still locked, to show that the skill's own level isn't
    // enough.
    passive.SetCurrentLevelOneBased(4);
    EXPECT_EQ(passive.GetMultiplier(false), 0); // 0 until level 10 unlocks the feature
    ReachLevel(10);
    // The skill's level wasn't touched in between. Level 4 now counts, with 1 + 4 * 0.2 = 1.8.
    EXPECT_FLOAT_EQ(passive.GetMultiplier(false), 1.8f);
}

TEST_F(SkillsTest, TankSizesGrowWithTheirSkills) {
    using Aquariums = ILogicAquariumPrototypeAquariumTypes;
    SkillAquaristLargerTanksRect& rect = skills.AquaristLargerTanksRect();
    // Puts the upper limits of the three ranges into one tuple, so that a single comparison covers
    // all sides and a failure prints them together.
    const auto maxima = [&](Aquariums type, bool oversize) {
        const auto size = rect.GetSupportedSize(type, true, oversize, false).Rect;
        return std::tuple(size.XInternalRange.Max(), size.YInternalRange.Max(), size.ZInternalRange.Max());
    };
    EXPECT_EQ(maxima(Aquariums::Rect, false), std::tuple(10, 8, 8));
    rect.SetCurrentLevelOneBased(7);
    EXPECT_EQ(maxima(Aquariums::RectTutorial, true), std::tuple(32, 22, 22));
    // The mission's tank has limits of its own. They stay below those of the tutorial tank,
    // although the skill's level and the oversize flag are the same.
    EXPECT_EQ(maxima(Aquariums::MissionAquascapeRect, true), std::tuple(20, 20, 20));
    // The skill has 7 levels. Level 8 is beyond its table and gives the same size as level 0.
    rect.SetCurrentLevelOneBased(8);
    EXPECT_EQ(maxima(Aquariums::Rect, false), std::tuple(10, 8, 8));
    // The skill is still at level 8, so the limits are 10, 8 and 8: 11 is too long, while 8 just
    // fits.
    EXPECT_TRUE(rect.IsOversize(Aquariums::Rect, SimpleContainerSizeStructBased::CreateRect(11, 8, 8), true).OverSizeX);
    // The skill for rectangular tanks doesn't judge round ones, so not even a height of 99 counts
    // as oversize here.
    EXPECT_FALSE(
        rect.IsOversize(Aquariums::Round, SimpleContainerSizeStructBased::CreateRound(9, 99), true).OverSize());

    SkillAquaristLargerRoundTanks& round = skills.AquaristLargerTanksRound();
    round.SetCurrentLevelOneBased(2);
    // Radius and height are judged separately. At level 2, a radius of 9 is over its limit, while
    // a height of 16 is still within.
    const auto over = round.IsOversize(Aquariums::Round, SimpleContainerSizeStructBased::CreateRound(9, 16), true);
    EXPECT_TRUE(over.OverSizeRadius);
    EXPECT_FALSE(over.OverSizeHeight);
}

TEST_F(SkillsTest, AdjustedAmountsAreOneSinglePrecisionProduct) {
    // Sets the level first and then asks for the price, so each call stands for itself. The level
    // stays set after the call.
    const auto sell = [&](int level, BigInt coins, SkillInvestorProfitBoostUseCases useCase) {
        skills.InvestorProfitBoost().SetCurrentLevelOneBased(static_cast<uint8_t>(level));
        return skills.InvestorProfitBoost()
            .AdjustPriceSell({Currencies::Coin, coins}, useCase, RoundingOptions::RoundUp)
            .Amount;
    };
    constexpr auto creature = SkillInvestorProfitBoostUseCases::Creature;
    // 1 * 1.2 is 1.2, and rounding up makes it 2. A price of 0 stays 0.
    EXPECT_EQ(sell(4, 1, creature), 2);
    EXPECT_EQ(sell(4, 0, creature), 0);
    // The float nearest to 1.2 is about 1.20000005. A product in double precision would keep that
    // excess, and rounding up would give 13.
    EXPECT_EQ(sell(4, 10, creature), 12); // halfway between two floats: rounded to exactly 12
    EXPECT_EQ(sell(4, 25, creature), 31); // as a float it is 30.000002, which is rounded up
    // The boost depends on the use case: at the same level 4, a decoration still sells for 25.
    EXPECT_EQ(sell(4, 25, SkillInvestorProfitBoostUseCases::Decoration), 25);
    // A float can't hold this number, so it must not be converted.
    EXPECT_EQ(sell(0, 16'777'217, creature), 16'777'217);
    const SimpleMonetaryValueStructBased diamonds(Currencies::Diamond, 25);
    EXPECT_EQ(skills.InvestorProfitBoost().AdjustPriceSell(diamonds, creature, RoundingOptions::RoundUp), diamonds);

    skills.InvestorBreedDiscount().SetCurrentLevelOneBased(4);
    // The discount takes the price below 1, and rounding down would make it 0. The result is still
    // 1, so a price that isn't zero doesn't turn into a gift.
    EXPECT_EQ(skills.InvestorBreedDiscount().AdjustPriceBreed({Currencies::Coin, 1}, RoundingOptions::RoundDown).Amount,
              1);
    skills.InvestorGamePointBoost().SetCurrentLevelOneBased(1);
    // 7 * 1.1 is 7.7, which is rounded up to 8. Zero points stay zero even when rounding up.
    EXPECT_EQ(skills.InvestorGamePointBoost().AdjustGamePoints(7, RoundingOptions::RoundUp), 8);
    EXPECT_EQ(skills.InvestorGamePointBoost().AdjustGamePoints(0, RoundingOptions::RoundUp), 0);
}

TEST_F(SkillsTest, WhatWasBoughtIsSavedInAFixedLayout) {
    PersistableSaveHelper helper(PersistenceOptions::Plain);
    ASSERT_TRUE(helper.Prepare().Success());
    ASSERT_TRUE(skills.GetCreationData().Persist().SaveNoThrow(helper, PersistenceSystems::LocalDisk).Success());
    const Bytes saved = helper.GetBytesAndCleanup().Value();
    // Version, number of skills, two bytes for each skill (type and level) in the order of the skill tree, and the
    // level that unlocks passive game points.
    Bytes expected = {2, 0, 42, 0, 0, 0};
    // The skill tree doesn't follow the numeric order: 46 comes before 19, for instance. Six
    // values between 0 and 47 aren't saved at all, among them 7, which is UnusedRobustFish. Moving
    // an entry in the tree changes the saved bytes and this list with them.
    for (const uint8_t type : {0,  12, 46, 19, 34, 1,  2,  45, 3,  38, 39, 5,  6,  8,  9,  10, 13, 14, 42, 15, 47,
                               16, 17, 18, 20, 21, 22, 23, 24, 25, 35, 37, 36, 29, 30, 31, 32, 33, 44, 40, 41, 43}) {
        expected.push_back(type);
        // The level is taken from the running game, so the test pins down the layout and not the
        // levels with which a new game starts.
        expected.push_back(skills.GetSkill(static_cast<Types>(type))->CurrentLevelOneBased());
    }
    for (const uint8_t byte : {10, 0, 0, 0}) expected.push_back(byte);
    // 6 bytes at the front, 2 * 42 for the skills and 4 at the end make 94. The size is compared
    // first, as a wrong number of skills is easier to see there than in two long lists of bytes.
    EXPECT_EQ(saved.size(), 94u);
    EXPECT_EQ(saved, expected);

    // Counts how often listeners of DiverTurboDive are told. Loading its new level has to tell
    // them exactly once.
    int told = 0;
    skills.DiverTurboDive()
        .GetObservable(stage.Context().ObservableObjectContext())
        .Listen(Fn([&told] { ++told; }), false);
    SkillsCreationData data;
    // A mixture as a save may hold it: an ordinary level, a type without a skill, a level above
    // the 18 that can be bought, and None.
    data.Skills = {
        {Types::DiverTurboDive, 1}, {Types::UnusedRobustFish, 3}, {Types::AquaristMoreTanks, 25}, {Types::None, 0}};
    data.PassiveGamePointsFromLevel = 0;
    // The entry for UnusedRobustFish finds no skill and is passed over, while the entries after it
    // still take effect.
    skills.MixInIgnoringUnknownEntries(data);
    EXPECT_EQ(told, 1);
    // Level 25 is more than the skill has, and it counts as fully activated.
    EXPECT_TRUE(skills.AquaristMoreTanks().GetIsActivatedFully());
    // The level that unlocks the feature is 0 in this data, so the feature is on although the
    // player never reached level 10.
    EXPECT_TRUE(skills.FeaturePassiveGamePoints().GetIsActivatedFully());
    EXPECT_TRUE(skills.AquaristMoreTanks().IsActivatableDueToDependency()) << "it depends on none";
}

TEST(SkillTextsTest, DescriptionsTellWhatTheNextLevelYields) {
    // The expected strings depend on the wording and the number formats of LidManager, so it is
    // registered as the text manager while the game starts up.
    tests::CareerStage stage({.Configure = [](StartUp& startUp) {
        startUp.Use<ILidManager>(std::shared_ptr<ILidManager>(std::make_shared<LidManager>()));
    }});
    Skills& skills = stage.Game().Skills();
    // The numbers follow from the values of the levels. AquaristMoreTanks shows totals, 2 + 1 = 3
    // and 2 + 18 = 20. ScientistGrowthBoost and ScientistBreedBoost have the same multipliers, 0.9
    // to 0.6, but the first shows what remains, 90%, and the second what is saved, 10%.
    const struct {
        Types Type;
        const char* Next; // the description for the next level, and for the last one
        const char* Last;
    } rows[] = {
        {Types::AquaristMoreTanks, "3", "20"},
        {Types::ScientistStickerUpgrade, "1", "2"},
        {Types::AquaristMoreDeco, "30", "50"},
        {Types::AquaristBetterFood, "18\u00A0h", "48\u00A0h"},
        {Types::AquaristBackgroundPaint, "in any color", "in two colors that blend"},
        {Types::AquaristLargerTanks, "28\u00A0\u00D7\u00A016\u00A0\u00D7\u00A016\u00A0in",
         "60\u00A0\u00D7\u00A040\u00A0\u00D7\u00A040\u00A0in"},
        {Types::AquaristLargerTanksRound, "radius\u00A014\u00A0\u00D7\u00A028\u00A0in",
         "radius\u00A020\u00A0\u00D7\u00A040\u00A0in"},
        {Types::ScientistGrowthBoost, "90%", "60%"},
        {Types::ScientistBreedBoost, "10%", "40%"},
        {Types::DiverTurboDive, "25%", "50%"},
        {Types::DiverSharkRising, "11", "20"},
        {Types::InvestorProfitBoost, "5%", "20%"},
        {Types::InvestorSilentProfitBoost, "60%", "90%"},
        {Types::InvestorSilentTimeBoost, "2\u00A0h", "5\u00A0h"},
        {Types::InvestorPassiveGamePoints, "", ""}, // empty, as the feature isn't unlocked yet
        {Types::AquaristWallpaper, "", ""},
    };
    for (const auto& row : rows) {
        SCOPED_TRACE(platform::EnumName(row.Type));
        SkillBase& skill = *skills.GetSkill(row.Type);
        // A function and not a value, because the text has to be read again after the level has
        // changed.
        const auto shown = [&] {
            return skill.GetDescriptionParameter1NextLevelIfPossible(stage.UIContext())->Value();
        };
        EXPECT_EQ(shown(), row.Next);
        // At the last level there is no next one, so the description keeps to the level that has
        // been reached.
        skill.SetCurrentLevelOneBased(skill.TotalLevels());
        EXPECT_EQ(shown(), row.Last);
    }
    // The loop has left this skill at its last level, but the player is still below level 10. The
    // description therefore names the level from which the skill will work.
    EXPECT_EQ(skills.InvestorPassiveGamePoints().GetDescription(stage.UIContext())->Value(),
              "Your aquariums earn more XP by themselves, from level 10 on.");
}

} // namespace
} // namespace kt7
