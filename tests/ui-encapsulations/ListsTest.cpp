/*
 * Runs the user interface's lists, filters and sort orders over a career that holds something of
 * everything. The first test builds each list twice to see whether its entries are recognised
 * again, sorts it in every order and counts what the filters let through. The other two go through
 * real backgrounds and missions, checking that a background is unlocked once and then free, and
 * that a lost mission is counted once. The fixture plays the career before it takes its reference
 * to the game, since playing it replaces the game.
 */
#include "game/containers/habitats/Habitats.h"
#include "game/containers/nurseries/Nurseries.h"
#include "game/containers/storages/Storages.h"
#include "game/creatures/BreedLibrary.h"
#include "game/creatures/ListOfCreatures.h"
#include "game/decorations/ListOfDecorations.h"
#include "game/lists/Sorter.h"
#include "game/missions/Missions.h"
#include "game/placed/Backgrounds.h"
#include "game/placed/Lights.h"
#include "game/skills/Skills.h"
#include "support/game/FullCareer.h"
#include "support/game/OwnedTank.h"
#include "support/ui/TappingPlayer.h"
#include "ui/encapsulations/Operations.h"
#include "ui/encapsulations/SkillEncapsulation.h"
#include "ui/encapsulations/containers/EditAquariumEncapsulation.h"
#include "ui/encapsulations/containers/EditHabitatEncapsulation.h"
#include "ui/encapsulations/containers/EditNurseryEncapsulation.h"
#include "ui/encapsulations/creatures/BreedLibraryCreaturePrototypeEncapsulation.h"
#include "ui/encapsulations/creatures/BuyCreatureEncapsulation.h"
#include "ui/encapsulations/creatures/EditCreatureEncapsulation.h"
#include "ui/encapsulations/decorations/BuyDecorationEncapsulation.h"
#include "ui/encapsulations/decorations/StorageItemEncapsulation.h"
#include "ui/encapsulations/missions/MainMissionEncapsulation.h"
#include "ui/encapsulations/placed/BackgroundEncapsulations.h"
#include "ui/encapsulations/placed/LightEncapsulations.h"
#include "ui/encapsulations/placed/SelectStickerPrototypeEncapsulation.h"
#include "ui/lists/ItemFilters.h"
#include "ui/lists/ProgressFilters.h"

#include <gtest/gtest.h>

namespace kt7 {
namespace {

// The lists of the windows, for a career that has something of everything.
class Lists : public testing::Test {
protected:
    // The reference is taken after the career was played. One taken earlier would refer to the
    // game that was replaced.
    static GameReal& Play(tests::CareerStage& stage) {
        tests::PlayFullCareer(stage); // replaces the stage's game
        return stage.Game();
    }
    // Gives one count per filter, in the order in which the filters are named. With 2 own tanks, 1
    // nursery and no gallery tank, the three tank filters give 2, 1, 0.
    template <class... TFilters, class T>
    static std::vector<size_t> Count(const std::vector<std::shared_ptr<T>>& items) {
        return {size_t(FilterGetCount(items, TFilters::Instance().get()))...};
    }
    // Expects that each entry is recognised in a list that was built again, and that the list can be sorted in every
    // order.
    template <class T>
    void ExpectSound(const std::vector<std::shared_ptr<T>>& items, const std::vector<std::shared_ptr<T>>& again) {
        // A failed ASSERT leaves only this helper, and the test that called it goes on with its
        // next list.
        ASSERT_FALSE(items.empty());
        ASSERT_EQ(items.size(), again.size());
        // Compares each entry with each entry of the second list, so 5 entries make 25
        // comparisons. Only equal positions may match, which means that the list has no duplicates
        // and comes in the same order each time.
        for (size_t i = 0; i < items.size(); ++i)
            for (size_t j = 0; j < again.size(); ++j)
                ASSERT_EQ(items[i]->ConsiderSameUnderlyingModel(again[j].get()), i == j) << i << " " << j;
        for (const auto order : platform::EnumValues<MultiStageSortingTypes>()) {
            // Each order sorts a fresh copy, so no order profits from the one before. Only the
            // size is checked afterwards, not the sequence.
            auto sorted = items;
            MultiStageSortingTypeExtensions::CreateSorter(order, ui).Apply(sorted);
            EXPECT_EQ(sorted.size(), items.size());
        }
    }

    std::shared_ptr<tests::TappingPlayer> player;
    tests::CareerStage stage{{.Configure = tests::TappingPlayer::Installer(player)}};
    // Has to stand after the stage, which it is initialised from, and before the user interface's
    // context, which is then taken from the stage with the finished career.
    GameReal& game = Play(stage);
    IUIContext& ui = stage.UIContext();
};

TEST_F(Lists, EachFilterAndOrderWorksOnTheRealThings) {
    Aquarium& tank = *game.Aquariums().TheItems()[0];
    // Noted before the lists are built and compared at the end of the test, so the coins have to
    // survive all the steps between.
    const BigInt coins = game.Funds().Coins().Get();

    // Each call wraps the creatures anew. ExpectSound thus compares two sets of different objects
    // that stand for the same creatures.
    const auto creatures = [&] { return Wrap<EditCreatureEncapsulation>(tank.Creatures().TheItems()); };
    ExpectSound(creatures(), creatures());
    // The filter has to let every creature of this tank through.
    EXPECT_EQ(Count<SimpleEditCreatureEncapsulationFilterNurseryUnsuitable>(creatures())[0], creatures().size());
    const auto looks =
        Count<SimpleEditCreatureEncapsulationFilterCanPlaceStickers, SimpleEditCreatureEncapsulationFilterCanRecolor>(
            creatures());
    EXPECT_EQ(looks[0], 0u);                     // these creatures take no stickers
    EXPECT_EQ(looks[1], creatures().size() - 1); // one creature is locked

    // Tanks and nurseries share one list. The middle argument stays empty, and accordingly the
    // filter for gallery tanks finds none below.
    const auto tanks = [&] {
        return EditNurseryOrAquariumEncapsulation::Create(game.Aquariums().Items().ToArray(), {},
                                                          game.Nurseries().Items().ToArray());
    };
    ExpectSound(tanks(), tanks());
    // The extra parentheses keep the preprocessor from taking the commas between the filters for
    // further macro arguments.
    EXPECT_EQ(
        (Count<SimpleNurseryOrAquariumEncapsulationFilterOwnTanks, SimpleNurseryOrAquariumEncapsulationFilterNurseries,
               SimpleNurseryOrAquariumEncapsulationFilterGalleryTanks>(tanks())),
        (std::vector<size_t>{2, 1, 0}));

    const auto habitats = [&] { return Wrap<EditHabitatEncapsulation>(game.Habitats().Items().ToArray()); };
    ExpectSound(habitats(), habitats());
    EXPECT_EQ(Count<SimpleHabitatEncapsulationFilterAddedAutomatically>(habitats())[0], habitats().size());

    // Lists what lies in the career's first storage, which holds 1 creature and 2 decorations.
    const auto stored = [&] { return StorageItemEncapsulation::Create(*game.Storages().TheItems()[0]); };
    ExpectSound(stored(), stored());
    EXPECT_EQ((Count<SimpleStorageEncapsulationFilterCreature, SimpleStorageEncapsulationFilterDecoration>(stored())),
              (std::vector<size_t>{1, 2}));

    // Brings four sources into one list: the shop, the breed library, the storages and the
    // nurseries. The empty argument leaves a further source out.
    const auto shop = [&] {
        return BuyCreatureEncapsulation::Create(
            tank.GetAvailableCreaturePrototypesShop(), tank.GetAvailableCreaturePrototypesBreedLibrary(), {},
            MaturityStates::Juvenile, tank.GetAvailableCreaturesStorages(), tank.GetAvailableCreaturesNurseries());
    };
    ExpectSound(shop(), shop());
    const auto origins =
        Count<SimpleBuyCreatureEncapsulationFilterShop, SimpleBuyCreatureEncapsulationFilterBreedLibraryOrCollection,
              SimpleBuyCreatureEncapsulationFilterStorage, SimpleBuyCreatureEncapsulationFilterNursery>(shop());
    // The four filters have to divide the list between them. An entry that none of them takes, or
    // that two of them take, would upset the sum: with 10 entries, one taken twice would give 11.
    EXPECT_EQ(origins[0] + origins[1] + origins[2] + origins[3], shop().size());

    const auto decorations = [&] {
        return BuyDecorationEncapsulation::Create(tank.GetAvailableDecorationPrototypesShop(),
                                                  tank.GetAvailableDecorationsStorage(),
                                                  tank.GetAvailableDecorationsOtherContainers());
    };
    ExpectSound(decorations(), decorations());
    const auto backgrounds = [&] {
        return Wrap<BuyBackgroundEncapsulation>(tank.GetAvailableBackgroundPrototypesShop(true));
    };
    ExpectSound(backgrounds(), backgrounds());
    const auto lights = [&] {
        return Wrap<EditLightPrototypeEncapsulation>(tank.GetAvailableLightPrototypesShop(true));
    };
    ExpectSound(lights(), lights());
    const auto library = [&] {
        return Wrap<BreedLibraryCreaturePrototypeEncapsulation>(game.BreedLibrary().TheItems());
    };
    ExpectSound(library(), library());
    // The career has put exactly one kind into the library.
    EXPECT_EQ(Count<SimpleBreedLabEncapsulationFilterLibrary>(library())[0], 1u);

    const auto missions = [&] { return MissionEncapsulation::CreateMissions(*game.Missions()); };
    ExpectSound(missions(), missions());
    const auto kinds =
        Count<SimpleMissionEncapsulationFilterMain, SimpleMissionEncapsulationFilterDaily,
              SimpleMissionEncapsulationFilterCollection, SimpleMissionEncapsulationFilterDiscoveries>(missions());
    // As with the creatures in the shop, each mission should fall under one of the four filters. A
    // new sort of mission without a filter would make the sum too small.
    EXPECT_EQ(kinds[0] + kinds[1] + kinds[2] + kinds[3], missions().size());
    EXPECT_GT(kinds[0], 2u);
    const auto achievements = [&] { return MissionEncapsulation::CreateAchievements(*game.Missions()); };
    ExpectSound(achievements(), achievements());
    const auto skills = [&] { return Wrap<SkillEncapsulation>(game.Skills().GetAllSkills()); };
    ExpectSound(skills(), skills());

    // Asking whether something can be bought must not change anything.
    for (const auto& entry : shop()) entry->CanBuyFor(tank);
    for (const auto& entry : decorations()) entry->CanBuyFor(tank);
    for (const auto& entry : backgrounds())
        entry->CanBuyForAndSetIn(tank, ILogicBackgroundPrototypeIndividualPositions::BackOfAquarium);
    // Covers the whole test and not only the questions about buying, because the coins were noted
    // at its start.
    EXPECT_EQ(game.Funds().Coins().Get(), coins);
    EXPECT_EQ(tank.Creatures().TheItems().Count(), int(creatures().size()));
}

TEST_F(Lists, ABackgroundIsUnlockedOnceAndSetForFree) {
    Aquarium& tank = *game.Aquariums().TheItems()[0];
    constexpr auto Back = ILogicBackgroundPrototypeIndividualPositions::BackOfAquarium;
    // Enough of both currencies is paid out that several backgrounds can be unlocked one after the
    // other.
    game.Payout({Currencies::Coin, 1'000'000}, true, true);
    game.Payout({Currencies::Diamond, 1'000}, true, true);
    int set = 0, unlocked = 0;
    for (const auto& entry : Wrap<BuyBackgroundEncapsulation>(tank.GetAvailableBackgroundPrototypesShop(true))) {
        // The forecast has to be asked for before the attempt, because setting or unlocking a
        // background may change the answer.
        const BuyResults can = entry->CanSetIn(tank, Back);
        player->Read();
        const int before = set;
        entry->SetInWithUIIntegration(tank, Back, ui, Fn([&] { ++set; }));
        // The difference is 1 if the callback ran and 0 if not, and it has to agree with the
        // forecast. A background that can't be set must therefore not call back.
        EXPECT_EQ(set - before, BuyResultExtensions::IsSuccess(can)) << platform::EnumName(can) << player->Read();
        // Only backgrounds that could not be set but can be bought go on to be unlocked. One that
        // was just set is finished.
        if (set != before || entry->CanBuyForAndSetIn(tank, Back) != BuyResults::Success) continue;
        entry->BuyForAndSetInWithUIIntegration(tank, Back, ui, Fn([&] { ++unlocked; }));
        // An unlocked background costs nothing from then on and may be used in the tank.
        EXPECT_TRUE(entry->GetPriceBuyFor(game).IsZero());
        EXPECT_TRUE(entry->CanUse(tank));
    }
    // At least two backgrounds must have been set or unlocked, or the loop would have checked next
    // to nothing.
    EXPECT_GT(set + unlocked, 1);
}

TEST_F(Lists, AMissionIsPlayedEndedAndBookedOnce) {
    for (MainMissionTimeBased* const mission : game.Missions()->MainMissionsTimeBased()) {
        const auto facade = MainMissionEncapsulation::Create(mission);
        ASSERT_TRUE(facade);
        // A mission that is done can't be started now, so it is passed over.
        if (facade->IsDone()) continue;
        facade->PlayWithUIIntegration(ui);
        EXPECT_FALSE(facade->IsSuccess());
        // Noted after the start and before the end, so that the comparison below covers just the
        // ending of the run.
        const BigInt coins = game.Funds().Coins().Get();
        facade->OpenEndUIMission(ui);
        facade->OnOpenedEndUIMission();
        // The second call is deliberate: the end may be opened repeatedly, but the failure must be
        // booked once, so the counter is 1 and not 2.
        facade->OnOpenedEndUIMission();
        EXPECT_EQ(mission->TimesFailedSinceLastRewardOrSkip(), 1u) << platform::EnumName(mission->Type());
        // A lost run pays no coins and costs none.
        EXPECT_EQ(game.Funds().Coins().Get(), coins);
        facade->StopPlayingWithUIIntegration(ui);
        // The mission must still be able to describe itself after the run was stopped.
        EXPECT_FALSE(facade->GetDescription(ui)->Value().empty());
    }
}

} // namespace
} // namespace kt7
