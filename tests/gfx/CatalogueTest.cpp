/*
 * Holds the game's real content to rules of balance, such as what each level unlocks, what animals
 * cost and earn, and what skipping time is worth. The tests take the sold kinds from the catalogue
 * and the plain numbers of creatures from the content, and match the two by name. Most of them
 * only compare values, but those for time warps and for the gallery raise a staged game level by
 * level and buy skills on the way. The last two look at the pictures of items and at the names in
 * all languages.
 */
#include "contracts/containers/HabitatTypes.h"
#include "contracts/creatures/CreatureTypes.h"
#include "contracts/gfx/IGfxBackground.h"
#include "contracts/gfx/IGfxContainerPrototypes.h"
#include "contracts/gfx/IGfxCreaturePrototype.h"
#include "contracts/gfx/IGfxDecoration.h"
#include "contracts/gfx/IGfxGravel.h"
#include "contracts/gfx/IGfxLight.h"
#include "contracts/gfx/IGfxScattered.h"
#include "contracts/items/ItemTraits.h"
#include "contracts/items/TimeWarpOptions.h"
#include "contracts/skills/SkillTypes.h"
#include "contracts/water/EquipmentFilterLevels.h"
#include "core/enums/SupportedLanguages.h"
#include "engine/connector/BalanceRecords.h"
#include "engine/contract/scene/Single.h"
#include "engine/species/CrossbreedLibrary.h"
#include "engine/species/FishData.h"
#include "engine/species/crossbreeding/Crossbreeding.h"
#include "game/balance/Prices.h"
#include "game/balance/ZRConstants.h"
#include "game/containers/aquariums/Aquarium.h"
#include "game/containers/aquariums/AquariumRecord.h"
#include "game/missions/LevelMission.h"
#include "game/missions/Missions.h"
#include "game/modes/GameReal.h"
#include "game/skills/AquaristSkills.h"
#include "game/skills/Skills.h"
#include "game/texts/PhraseCheck.h"
#include "gfx/containers/WildSpecies.h"
#include "gfx/game/GfxGamePrototype.h"
#include "gfx/game/KindNames.h"
#include "platform/content/Content.h"
#include "platform/content/ContentSource.h"
#include "platform/scene/World.h"
#include "support/game/OwnedTank.h"
#include "support/gfx/RealItems.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <map>
#include <set>

// Tests what players can buy, from which level on, and for how much.
namespace {

using namespace kt7;
using Shoalcore::KT7CreatureData;
using SizeClasses = ILogicCreaturePrototypeSizeClasses;
using Types = ILogicCreaturePrototypeTypes;

constexpr int LastFullLevel = 30; // each level up to this one unlocks something new

struct CatalogueTest : testing::Test {
    // Must stay the first member, since members are initialized in this order and the catalogue is
    // taken from the game of this stage.
    tests::GfxStage stage{tests::WithRealItems()};
    GfxGamePrototype& catalogue = dynamic_cast<GfxGamePrototype&>(stage.Game().GfxPrototype());
    platform::Content& files = platform::World::Now().Content();

    std::vector<IGfxPureCreaturePrototype*> Animals() { return catalogue.GetAvailablePureCreaturePrototypes(); }
    // Kinds with another source than Standard aren't for sale, such as those that only live in the
    // wild.
    static bool IsSold(IGfxPureCreaturePrototype& kind) { return kind.Source() == ILogicSourcedSources::Standard; }
    // Returns the levels that are required for everything except creatures, in ascending order.
    std::multiset<int> LevelsOfThings() {
        std::multiset<int> levels;
        // Takes lists of any kind of prototype, as the five catalogues return different types. A
        // required level below 1 counts as 1, so that things without a requirement belong to the
        // first level.
        const auto add = [&](const auto& kinds) {
            for (auto* const kind : kinds) levels.insert(std::max(kind->GameLevelRequired(), 1));
        };
        add(catalogue.GetAvailableDecorationPrototypes());
        add(catalogue.GetAvailableGravelPrototypes());
        add(catalogue.GetAvailableScatteredPrototypes());
        add(catalogue.GetAvailableBackgroundPrototypes());
        add(catalogue.GetAvailableLightPrototypes());
        return levels;
    }
};

TEST_F(CatalogueTest, EachLevelBringsAnAnimalAndAThing) {
    // Only sold animals count here. A level whose only new animal lives in the wild would fail.
    std::set<int> animals;
    for (IGfxPureCreaturePrototype* const kind : Animals())
        if (IsSold(*kind)) animals.insert(std::max(kind->GameLevelRequired(), 1));
    const std::multiset<int> things = LevelsOfThings();
    for (int level = 1; level <= LastFullLevel; ++level) {
        EXPECT_TRUE(animals.contains(level)) << "no animal at " << level;
        EXPECT_TRUE(things.contains(level)) << "no thing at " << level;
    }
    // By level 10, both fresh and salt water must offer a sold animal of each of the three sizes,
    // which makes six combinations. The water has to match exactly, so a kind that lives in both
    // counts for neither.
    for (const MultipleWaterTypes water : {MultipleWaterTypes::Fresh, MultipleWaterTypes::Salt})
        for (const SizeClasses size : {SizeClasses::Small, SizeClasses::Medium, SizeClasses::Large})
            EXPECT_TRUE(std::ranges::any_of(Animals(),
                                            [&](auto* kind) {
                                                return IsSold(*kind) && kind->SupportedWaterTypes() == water &&
                                                       kind->SizeClass() == size && kind->GameLevelRequired() <= 10;
                                            }))
                << platform::EnumName(water) << " " << platform::EnumName(size);
}

TEST_F(CatalogueTest, EachHabitatHasItsOwnInhabitants) {
    using Habitats = ILogicHabitatPrototypeHabitatTypes;
    // Goes through the values from 0 up to the one before OceanDeep, and therefore relies on the
    // order of the enumeration.
    for (int type = 0; type < static_cast<int>(Habitats::OceanDeep); ++type) {
        const auto habitat = static_cast<Habitats>(type);
        // The level at which the habitat opens. It comes from a separate interface, hence the
        // cast, which throws if a prototype doesn't have it.
        const int opens =
            dynamic_cast<IGameLevelRequired&>(*catalogue.GetHabitatPrototype(habitat)).GameLevelRequired();
        const auto natives =
            WildSpecies::Matching(catalogue, Shoalcore::PlaceOfHabitat(habitat), {Types::Fish, false, opens});
        // Each habitat needs six or more matching kinds of fish, and at least one of them must be
        // larger than Small.
        EXPECT_GE(natives.size(), 6u) << platform::EnumName(habitat);
        EXPECT_TRUE(std::ranges::any_of(natives, [](auto* kind) { return kind->SizeClass() != SizeClasses::Small; }))
            << platform::EnumName(habitat);
        // Kinds that only live in the wild need at least the level that opens their habitat.
        for (auto* const kind : WildSpecies::Matching(catalogue, Shoalcore::PlaceOfHabitat(habitat), {}))
            if (!IsSold(*kind)) {
                EXPECT_GE(kind->GameLevelRequired(), opens) << kind->Identifier().Id();
            }
    }
    // Big fish are counted whether they are sold or not. Six of them must be within reach by level
    // 70.
    EXPECT_GE(std::ranges::count_if(
                  Animals(),
                  [](auto* kind) { return kind->CreatureType() == Types::BigFish && kind->GameLevelRequired() <= 70; }),
              6);
}

TEST_F(CatalogueTest, NothingComesBeforeItsFeature) {
    const auto levelOf = SkillTypeExtensions::GetGameLevelRequiredNotIndirect;
    const int salt = levelOf(ILogicSkillTypes::FeatureSaltwater), jelly = levelOf(ILogicSkillTypes::FeatureJellywater);
    for (IGfxPureCreaturePrototype* const kind : Animals()) {
        const MultipleWaterTypes waters = kind->SupportedWaterTypes();
        // Only kinds that live in nothing but salt or jelly water are bound to the level of that
        // feature. Kinds for both fresh and salt water get 0, which means no limit.
        const int least = waters == MultipleWaterTypes::Salt ? salt : waters == MultipleWaterTypes::Jelly ? jelly : 0;
        EXPECT_GE(kind->GameLevelRequired(), least) << kind->Identifier().Id();
    }
    for (auto* const kind : catalogue.GetAvailableScatteredPrototypes())
        EXPECT_GE(kind->GameLevelRequired(), levelOf(ILogicSkillTypes::FeatureScattered)) << kind->Identifier().Id();
    // Lights that need no more than level 1 are there from the start and so are exempt from the
    // level of the feature.
    for (auto* const kind : catalogue.GetAvailableLightPrototypes())
        if (kind->GameLevelRequired() > 1) {
            EXPECT_GE(kind->GameLevelRequired(), levelOf(ILogicSkillTypes::FeatureLights)) << kind->Identifier().Id();
        }
}

// Each plant must be meant for one kind of water. Other decorations may support both fresh and
// salt water.
TEST_F(CatalogueTest, PlantsAreOfferedInTheirOwnWaterOnly) {
    for (auto* const kind : catalogue.GetAvailableDecorationPrototypes())
        if (kind->DecorationType() == ILogicDecorationPrototypeTypes::Plant) {
            EXPECT_NE(kind->SupportedWaterTypes(), MultipleWaterTypes::SaltAndFresh) << kind->Identifier().Id();
        }
}

TEST_F(CatalogueTest, TimesAndPricesFollowFromSizeAndLevel) {
    for (const KT7CreatureData* const numbers : files.All<KT7CreatureData>()) {
        SCOPED_TRACE(numbers->Name);
        // This fish has values that were set by hand for the first steps of new players.
        if (numbers->Name == "WhiteCloudMinnow") continue;
        // The name is the only link between the numbers and the prototype. A record without a
        // prototype ends the test here, before the pointer is used.
        IGfxPureCreaturePrototype* const kind = catalogue.GetPureCreaturePrototype(Identifier(numbers->Name));
        ASSERT_TRUE(kind);
        EXPECT_EQ(numbers->breedIntervalInSeconds, numbers->adultInSeconds);
        // This is a division of whole numbers, so a creature that is grown after 3605 seconds has
        // to hatch after 360.
        EXPECT_EQ(numbers->hatchInSeconds, numbers->adultInSeconds / 10);
        // All big fish take two days to grow, and their prices follow no formula that is checked
        // here.
        if (kind->CreatureType() == Types::BigFish) {
            EXPECT_EQ(numbers->adultInSeconds, 2 * 86'400);
            continue;
        }
        const int usual = ZRConstants::GetPriceToBuyFish(kind->SizeClass(), numbers->level);
        // The price must be the usual one times 1, 2, 4 or 8. If the usual price were 50, a price
        // of 200 would pass with 4. A price of 220 also gives 4, but then fails because 50 times 4
        // is 200, and 150 fails because 3 isn't in the set.
        const int times = numbers->priceBaby / usual;
        EXPECT_EQ(numbers->priceBaby, usual * times);
        EXPECT_TRUE(std::set({1, 2, 4, 8}).contains(times)) << times;
    }
}

// Raising a kind of a higher level must bring more coins for its room in the tank than any kind of a lower level that
// grows at least as fast.
TEST_F(CatalogueTest, EachNewKindIsWorthHaving) {
    // Returns the profit from raising one creature, divided by the room it takes. For example, a
    // creature bought for 100 and sold for 300 that needs 4 units gives 50. The cast keeps the
    // fraction, without which close kinds could seem equal.
    const auto gain = [&](const KT7CreatureData& kind) {
        const SizeClasses size = catalogue.GetPureCreaturePrototype(Identifier(kind.Name))->SizeClass();
        return (kind.priceAdult - kind.priceBaby) /
               static_cast<double>(LogicCreaturePrototypeSizeClassExtensions::GetBaseUnitsNeeded(size));
    };
    const auto all = files.All<KT7CreatureData>();
    // Compares each kind with all kinds of lower levels. Pairs of the same level are left out, and
    // so are older kinds that grow more slowly, since those may well bring more.
    for (const KT7CreatureData* const kind : all)
        for (const KT7CreatureData* const older : all)
            if (older->level < kind->level && older->adultInSeconds <= kind->adultInSeconds) {
                EXPECT_GT(gain(*kind), gain(*older)) << kind->Name << " after " << older->Name;
            }
}

// Returns the profit from raising a creature, in coins per minute.
double CoinsAMinute(const KT7CreatureData& kind) {
    // For example, a creature that costs 100, sells for 400 and grows for 3600 seconds brings 5
    // coins a minute. The factor 60.0 also makes this a calculation with fractions.
    return 60.0 * (kind.priceAdult - kind.priceBaby) / kind.adultInSeconds;
}

// Even with all skills of an investor, a newborn creature that is sold at once must bring little compared with a grown
// one. Hybrids, which take the lower price and the shorter time of their parents, must not bring much more than both
// parents.
TEST_F(CatalogueTest, BreedingIsNoShortCut) {
    // The values with all the skills: breeding costs 60 percent of its price, and sales bring 20
    // percent more.
    constexpr double Discount = 0.6, Profit = 1.2;
    const auto all = files.All<KT7CreatureData>();
    for (const KT7CreatureData* const kind : all) {
        IGfxPureCreaturePrototype& sold = *catalogue.GetPureCreaturePrototype(Identifier(kind->Name));
        // Big fish are left out, and so are kinds that are bred for another currency, because
        // their price can't be subtracted from coins.
        if (sold.CreatureType() == Types::BigFish || sold.GetBasePriceBreed().Currency != Currencies::Coin) continue;
        // A newborn sells for half the price of a baby. With a baby price of 100 and a breeding
        // price of 80, this gives 60 - 48 = 12. If the grown creature sells for 400, the limit
        // below is a quarter of 480 - 100, which is 95.
        const double newborn = Profit * kind->priceBaby / 2 - Discount * kind->priceBreed;
        EXPECT_LE(newborn, 0.25 * (Profit * kind->priceAdult - kind->priceBaby)) << kind->Name;
    }
    // Comparing the addresses lets each pair through once and never a kind with itself. Hybrids of
    // the premium diamond class are left out, as are parents whose data isn't FishData.
    for (const KT7CreatureData* const a : all)
        for (const KT7CreatureData* const b : all)
            if (const KT7CreatureData mixed = KT7CreatureData::GetMixed(*a, *b);
                a < b && mixed.prevalance != Shoalcore::Prevalance::Default_Premium_Diamonds &&
                dynamic_cast<Shoalcore::FishData*>(a->data) && dynamic_cast<Shoalcore::FishData*>(b->data)) {
                // With parents that bring 4 and 6 coins a minute, the hybrid may bring up to 9.
                EXPECT_LE(CoinsAMinute(mixed), 1.5 * std::max(CoinsAMinute(*a), CoinsAMinute(*b)))
                    << a->Name << " and " << b->Name;
            }
}

// Diamonds come from new levels. Skipping time must cost more diamonds than it brings in this way, even in the largest
// tank that the player can have, full of any kind and with the best filter.
TEST_F(CatalogueTest, TimeWarpsCostMoreThanTheyBring) {
    GameReal& game = stage.Game();
    constexpr auto Rect = ILogicAquariumPrototypeAquariumTypes::Rect;
    // From this level on, the player is expected to have the skills for faster growth and more points.
    constexpr int ForSkills = 20;
    // Climbs one level at a time in the same game, so that tanks grow with the skills that a
    // player can have by then.
    for (int level = game.Level() + 1; level <= 100; ++level) {
        game.Payout({Currencies::LevelInternalOnly, 1}, true, true);
        game.Payout({Currencies::SkillPoint, 1}, true, true);
        // Buys until the first answer that isn't Success. The purchase itself is in the condition,
        // so the body stays empty.
        while (game.BuyNextSkillLevel(ILogicSkillTypes::AquaristLargerTanks).Value() == BuyResults::Success) {
        }
        const auto largest = game.Skills().AquaristLargerTanksRect().GetSupportedSize(Rect, true, false, false).Rect;
        AquariumCreationData data = tests::NewTankData(game);
        data.ContainerSize = SimpleContainerSizeStructBased::CreateRect(
            largest.XInternalRange.Max(), largest.YInternalRange.Max(), largest.ZInternalRange.Max());
        // The tank is really created, at the largest size the skills allow, because the room for
        // creatures is asked from a tank and not from its measurements.
        const auto tank = AquariumCreationParameters(data).Create(game);
        const int room = tank->GetMaximumCreatureAmounts(ILogicEquipmentFilterLevelLevels::BioBalls_4, true).BaseUnits;
        // Above level 20, creatures need only 60 percent of their time and give 40 percent more
        // points. Level 20 itself is still calculated without skills.
        const double growth = level > ForSkills ? 0.6 : 1, more = level > ForSkills ? 1.4 : 1;
        for (const auto option : platform::EnumValues<TimeWarpOptionSpecificationTimeWarpOptions>()) {
            const Prices::TimeWarp warp = Prices::OfTimeWarp(option);
            // Warps that are paid for in another currency can't bring a gain in diamonds.
            if (warp.Price.Currency != Currencies::Diamond) continue;
            for (const KT7CreatureData* const kind : files.All<KT7CreatureData>()) {
                // Leaves out kinds that are still locked and those that don't grow up within the
                // warp. With the skills, a kind that needs 10,000 seconds takes 6000 and so fits
                // into a warp of 7200.
                if (kind->level > level || kind->adultInSeconds * growth > warp.Seconds) continue;
                const auto size = catalogue.GetPureCreaturePrototype(Identifier(kind->Name))->SizeClass();
                // Rounds down, as only whole creatures fit: a room of 25 holds 6 creatures of 4
                // units each.
                const int count = room / LogicCreaturePrototypeSizeClassExtensions::GetBaseUnitsNeeded(size);
                // For example, 6 creatures with a base of 10 points give 1.5 * 1.4 * 10 * 6 = 126
                // points above level 20. If the next level needs 252, the check below calculates 3
                // * 126 / 252 = 1.5, so the warp must cost at least 2 diamonds.
                const double points = 1.5 * more * kind->gamePointBase * count;
                EXPECT_LT(3 * points / ZRConstants::GetXPToNextLevel(level), warp.Price.AmountAsInt())
                    << count << " " << kind->Name << " at level " << level;
            }
        }
        // Each level creates its own tank, which is removed before the next level begins.
        tank->DestroyContainer();
    }
}

TEST_F(CatalogueTest, KindsToBreed) {
    const auto kinds = files.All<Shoalcore::CrossbreedData>();
    EXPECT_GE(kinds.size(), 30u); // the last level of the achievement needs 25
    // Counts the hybrids whose parents are both available by level 10.
    int early = 0;
    std::set<std::pair<const void*, const void*>> pairs;
    for (Shoalcore::CrossbreedData* const kind : kinds) {
        SCOPED_TRACE(kind->Name);
        // The set holds the parents in the order in which they are written, so on its own it
        // wouldn't notice the same pair the other way round. The check of the order below closes
        // that gap.
        EXPECT_TRUE(pairs.emplace(kind->parentA, kind->parentB).second) << "stands twice";
        // These are copies of the pointers, so sorting them leaves the record unchanged, and the
        // result can be compared with the order it has.
        Shoalcore::FishData *a = kind->parentA, *b = kind->parentB;
        Shoalcore::SortFishData(a, b);
        EXPECT_EQ(a, kind->parentA) << "is known under the name of its other parent";
        const auto levelOf = [&](const Shoalcore::FishData& parent) {
            return catalogue.GetPureCreaturePrototype(Identifier(parent.Name))->GameLevelRequired();
        };
        // The comparison adds 1 or 0, and the parent that comes later decides. Levels 4 and 9
        // count, while 4 and 12 don't.
        early += std::max(levelOf(*a), levelOf(*b)) <= 10;
    }
    EXPECT_GE(early, 10);
}

// Players who spend their skill points on larger tanks must be able to pay for a copy of a tank in the gallery as soon
// as it is shown, with coins, and to buy everything that is in it.
TEST_F(CatalogueTest, TanksOfTheGalleryCanBeCopiedOnceTheyAreShown) {
    GameReal& game = stage.Game();
    const size_t all = game.Missions()->MainMissionsLevelBased().size();
    size_t shown = 0;
    // Stops as soon as all tanks have been shown. If some are still missing after level 100, the
    // last check of the test fails.
    for (int level = game.Level() + 1; level <= 100 && shown < all; ++level) {
        game.Payout({Currencies::LevelInternalOnly, 1}, true, true);
        // The reward is claimed only after the level has been reached, and before the skills are
        // bought. Unlike the test for time warps, this one pays out no extra skill points.
        LevelMission reached(game, level);
        ASSERT_TRUE(reached.ClaimReward());
        while (game.BuyNextSkillLevel(ILogicSkillTypes::AquaristLargerTanks).Value() == BuyResults::Success) {
        }
        Aquarium* const tank = reached.UnlockedAquarium();
        // Not every level shows a tank, and those without one have nothing to check.
        if (!tank) continue;
        ++shown;
        SCOPED_TRACE(tank->GivenName() + ", level " + std::to_string(level));
        EXPECT_EQ(tank->GetPriceBuy(true).Currency, Currencies::Coin);
        // Checks that the catalogue knows a kind and offers it by this level. The assertion only
        // leaves the lambda, so the remaining things in the tank are still checked after a
        // failure.
        const auto isSoldBy = [&](auto* kind) {
            ASSERT_TRUE(kind);
            EXPECT_LE(kind->GameLevelRequired(), level) << kind->Identifier().Id();
        };
        const AquariumCreationData data = tank->GetCreationData();
        for (const auto& animal : data.Creatures) isSoldBy(catalogue.GetPureCreaturePrototype(animal.Prototype));
        for (const auto& thing : data.Decorations) isSoldBy(catalogue.GetDecorationPrototype(thing.Prototype));
        for (const auto& ground : data.Gravels) isSoldBy(catalogue.GetGravelPrototype(ground.Prototype1));
        for (const auto& film : data.Backgrounds) isSoldBy(catalogue.GetBackgroundPrototype(film.Prototype));
    }
    EXPECT_EQ(shown, all);
}

// One of the programs that draw pictures might replace a picture that another one has made.
TEST_F(CatalogueTest, NoTwoThingsHaveTheSamePicture) {
    // Maps the content of each picture to the first file that has it. A second file with the same
    // bytes isn't added, so the message can name both files. Pictures that differ in a single byte
    // count as different.
    std::map<std::vector<uint8_t>, std::string> pictures;
    for (const std::string& file : files.Source().FilesIn("pictures/items/")) {
        const auto [other, isNew] = pictures.try_emplace(files.Source().Read(file), file);
        EXPECT_TRUE(isNew) << file << " is the same as " << other->second;
    }
    // Without this, the test would pass without having compared anything if the folder were empty.
    EXPECT_FALSE(pictures.empty());
}

TEST_F(CatalogueTest, EverythingHasANameInEachLanguage) {
    // The names are collected once from the content, and then each language is checked against the
    // same list.
    const std::vector<std::string> names = KeysOfKindNames(files);
    // Comparing with an empty list, instead of asking whether there are faults, makes a failed
    // test print the faults themselves.
    for (const SupportedLanguages language : platform::EnumValues<SupportedLanguages>())
        EXPECT_EQ(CheckPhrases(language, files.Source(), names).Faults, std::vector<std::string>());
}

} // namespace
