/*
 * Checks that what the player owns in tanks, habitats, nurseries and storages comes through saving
 * and loading unchanged, even where an entry is of a kind that the game doesn't know. The tests
 * feed creation data into a running game and read it back with GetCreationData, either at once or
 * after a restart of the stage. Some compare containers as lines of text, others compare the saved
 * bytes of whole records. The remaining ones go to the edges: impossible sizes, lists that are
 * full, and records with one item too many.
 */
#include "core/persistence/SaveResults.h"
#include "game/containers/habitats/Habitats.h"
#include "game/containers/nurseries/Nurseries.h"
#include "game/containers/storages/Storages.h"
#include "game/core/AvailablePrototypes.h"
#include "game/creatures/BreedLibrary.h"
#include "game/placed/Gravel.h"
#include "game/placed/Gravels.h"
#include "game/placed/ListOfGravels.h"
#include "game/placed/Scattered.h"
#include "game/placed/Scattereds.h"
#include "support/game/OwnedTank.h"
#include "support/game/SavedRecords.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <string>
#include <vector>

#include <fmt/core.h>

namespace kt7 {
namespace {

using tests::Loaded, tests::Saved;

// Lists each container with the number of its creatures, and the last one in its data: a creature of an unknown kind,
// which is only kept for newer versions of the game.
template <class TCollection>
void ListIn(std::vector<std::string>& containers, TCollection& collection) {
    for (const auto& container : collection.TheItems()) {
        // The live count leaves out creatures of unknown kinds, but the data includes them. With
        // 120 creatures of which one is unknown, the text says "119 live of 120".
        const auto data = container->GetCreationData();
        // back() needs at least one creature in the data, so a container without any must be gone
        // before its collection is listed.
        containers.push_back(fmt::format("{} {}: {} live of {}, last {}", container->Prototype()->Id().Id(),
                                         container->GivenName(), container->Creatures().Count(), data.Creatures.size(),
                                         data.Creatures.back().Prototype.Id()));
    }
}
std::vector<std::string> Owned(GameReal& game) {
    std::vector<std::string> containers;
    ListIn(containers, game.Aquariums());
    ListIn(containers, game.Habitats());
    ListIn(containers, game.Nurseries());
    ListIn(containers, game.Storages());
    return containers;
}

TEST(OwnedContainersTest, NoneIsLostHoweverManyThereAre) {
    tests::CareerStage stage;
    GameReal& game = stage.Game();
    // Takes the parameters by value and returns the changed copy, so it works for the parameters
    // of all four kinds of container. The unknown creature is put at index 3 on purpose: the
    // expected text has it last, which shows that kept creatures are written after the live ones.
    const auto crowded = [&](auto parameters) {
        auto& creatures = parameters.CreationData.Creatures;
        creatures.assign(120, tests::CreatureData(game, "cpd1"));
        creatures[3].Prototype = Identifier("of-a-newer-game");
        return parameters;
    };
    const auto overfill = [&](auto& collection, auto type) {
        const auto parameters = crowded(collection.GetTheOnePrototype(type)->GetDefaultCreationParameters());
        // The number of rounds is worked out once, before the first container is added, as Count()
        // grows in the loop. With a maximum of 5 and 2 present, 5 - 2 + 1 = 4 are added, which
        // makes 6: one more than allowed. Restore has to take that one too, because a container
        // that is already owned may not vanish.
        for (int left = collection.GetMaxCapacity() - collection.Count() + 1; left > 0; --left)
            collection.Items().Restore(parameters.Create(game));
    };
    // Runs until there is one tank more than the maximum, as overfill does for the other
    // collections.
    while (game.Aquariums().Count() <= game.Aquariums().GetMaxCapacity())
        tests::OwnTank(game, crowded(AquariumCreationParameters(tests::NewTankData(game))).CreationData);
    overfill(game.Habitats(), ILogicHabitatPrototypeHabitatTypes::OceanDeep);
    overfill(game.Nurseries(), ILogicNurseryPrototypeNurseryTypes::Rect);
    overfill(game.Storages(), ILogicStoragePrototypeStorageTypes::FutureType);
    // Without this removal, Owned would ask for the last creature of an empty list. It also makes
    // the numbers work: the first call of overfill counted this storage and so added as many as
    // the maximum, and now the second call adds just one of the default type.
    game.Storages().Items().Remove(game.Storages().TheItems()[0].get()); // the empty storage that the game began with
    overfill(game.Storages(), ILogicStoragePrototypeStorageTypes::Default);

    const std::vector<std::string> owned = Owned(game);
    // Ten containers have to match, over all four collections. A container that lost a creature,
    // or lists the unknown one elsewhere than last, isn't counted.
    EXPECT_EQ(
        std::ranges::count_if(
            owned, [](const std::string& text) { return text.ends_with("119 live of 120, last of-a-newer-game"); }),
        3 + 2 + 3 + 2);
    // The containers were put in directly instead of being bought, so the game is told that its
    // save may be out of date.
    game.SetSaveMightBeDirty();
    // Two rounds are needed. The first shows that the crowded game can be written and read, the
    // second that a game which was itself loaded from such a save passes everything on again.
    for (int run = 0; run < 2; ++run) {
        stage.Restart();
        // The game is fetched from the stage anew, since the reference from the start of the test
        // belongs to the game before the restart. The lists must agree in their order too.
        EXPECT_EQ(Owned(stage.Game()), owned);
        stage.Game().SetSaveMightBeDirty();
    }
}

// A field that the game doesn't write back is lost with the next save.
TEST(OwnedContainersTest, EachFieldOfASaveIsSavedAgain) {
    tests::CareerStage stage;
    GameReal& game = stage.Game();
    // Builds a container from the parameters, asks it for its data and compares both as saved
    // bytes. A field that the container drops then shows up as a difference, but only if its value
    // here isn't the default. That's why the code below sets so many fields to unusual values; a
    // new field needs a line there as well.
    const auto expectSame = [&game](const auto& parameters) {
        // Three kinds of container go through this lambda, so a failure has to name the record it
        // belongs to.
        SCOPED_TRACE(parameters.CreationData.RecordName);
        EXPECT_EQ(Saved(parameters.Create(game)->GetCreationData()), Saved(parameters.CreationData));
    };
    CreatureCreationData fish = tests::CreatureData(game, "cpd1");
    // Each of the blocks for graphics in this test has bytes of its own, from 1 up to 15, so that
    // two blocks which trade places are noticed as well.
    fish.GfxData = Share({1});
    fish.GfxPersonalizationData = Share({2, 3});
    // The names of the fish and the tank contain letters beyond ASCII, which must survive too.
    fish.GivenName = "Zoë";
    fish.LockState = LockStates::Locked;
    DecorationCreationData stone;
    stone.Prototype = Identifier("dpd1");
    stone.GfxData = Share({4});
    stone.GfxVariantData = Share({5, 6});
    stone.VirtualSizeBetween0And1 = 0.5f;
    stone.LockState = LockStates::Locked;

    AquariumCreationParameters tank(tests::NewTankData(game));
    // A reference into tank, so everything set through t is part of what expectSame gets.
    AquariumCreationData& t = tank.CreationData;
    t.GfxData = Share({7});
    t.GivenName = "Søndag";
    t.ContainerSize = SimpleContainerSizeStructBased::CreateRect(5, 4, 4);
    t.EquipmentFilterLevel = ILogicEquipmentFilterLevelLevels::ActiveCarbon_2;
    t.HiddenProfitCoinsForeground = 0.25;
    t.IdOrNoneForCreateNew = Identifier("aq7");
    t.LastPublicationUTC = DateTimeReplacement(DateTime(638000000000000000, DateTimeKinds::Utc));
    t.LastPublicationRandomness = "x9";
    t.ServerAssignedPublicationId = 77;
    t.Creatures = {fish};
    t.Decorations = {stone};
    t.Backgrounds.resize(1);
    // The kind is looked up instead of being named by its identifier. The loop doesn't stop at a
    // match, so if several kinds are of this type, the last one is taken.
    for (IGfxBackgroundPrototype* const kind : game.GfxPrototype().GetAvailableBackgroundPrototypes())
        if (kind->Type() == ILogicBackgroundPrototypeTypes::Internal3D) t.Backgrounds[0].Prototype = kind->Identifier();
    t.Backgrounds[0].SpecificsData = Share({0}); // the version of this block, which is otherwise empty
    t.Backgrounds[0].GfxData = Share({8});
    t.Backgrounds[0].GfxVariantData = Share({9, 10});
    // The data of a new tank already comes with one gravel. In that case resize keeps the entry,
    // and the lines below overwrite its fields.
    t.Gravels.resize(1);
    GravelCreationData& gravel = t.Gravels[0];
    gravel.Prototype1 = Identifier("gpd1");
    gravel.Prototype2 = Identifier("gpd2");
    gravel.GfxData = Share({11});
    // Four different offsets, so that mixing up the two gravels, or hue and saturation, changes
    // the bytes.
    gravel.HueOffset1 = 0.1f;
    gravel.HueOffset2 = 0.2f;
    gravel.SaturationOffset1 = 0.3f;
    gravel.SaturationOffset2 = 0.4f;
    t.Lights.resize(1);
    t.Lights[0].Prototype = Identifier("lpd1");
    t.Lights[0].SpecificsData = Share({0});
    t.Lights[0].GfxData = Share({12});
    t.Scattereds.resize(1);
    t.Scattereds[0].Prototype = Identifier("spd1");
    t.Scattereds[0].GfxData = Share({13});
    expectSame(tank);

    // Nursery and storage start from the default parameters of their prototype, which fill in
    // whatever isn't set below.
    auto nursery =
        game.Nurseries().GetTheOnePrototype(ILogicNurseryPrototypeNurseryTypes::Rect)->GetDefaultCreationParameters();
    nursery.CreationData.GfxData = Share({14});
    nursery.CreationData.GivenName = "Mandag";
    nursery.CreationData.WaterType = IndividualWaterTypes::Salt;
    nursery.CreationData.EquipmentFilterLevel = ILogicEquipmentFilterLevelLevels::ActiveCarbon_2;
    nursery.CreationData.Creatures = {fish};
    expectSame(nursery);

    auto storage =
        game.Storages().GetTheOnePrototype(ILogicStoragePrototypeStorageTypes::Default)->GetDefaultCreationParameters();
    storage.CreationData.GfxData = Share({15});
    storage.CreationData.GivenName = "Tirsdag";
    // A level other than the first, since that is what a new storage has and what an unknown level
    // falls back to.
    storage.CreationData.Level = ILogicStorageLevelLevels::Three;
    storage.CreationData.Creatures = {fish};
    storage.CreationData.Decorations = {stone};
    expectSame(storage);
}

TEST(OwnedContainersTest, SizesThatNoTankCanHaveAreRepaired) {
    tests::CareerStage stage;
    AquariumCreationData data = tests::NewTankData(stage.Game());
    // A copy of the size that a new tank has. The loop overwrites the one in data, and each
    // repaired tank must end up with this size again.
    const SimpleContainerSizeStructBased sound = data.ContainerSize;
    // The cases are a size that was never set, a round size for a tank that isn't round, a
    // negative length, and sides that each fit into an int while their product, 2^30 * 2^30 * 4 =
    // 2^62, is far beyond 32 bits.
    for (const auto& size : {SimpleContainerSizeStructBased(), SimpleContainerSizeStructBased::CreateRound(5, 5),
                             SimpleContainerSizeStructBased::CreateRect(-8, 4, 4),
                             SimpleContainerSizeStructBased::CreateRect(1 << 30, 1 << 30, 4)}) {
        data.ContainerSize = size;
        EXPECT_EQ(tests::OwnTank(stage.Game(), data).ContainerSize().AsStruct(), sound);
    }
}

TEST(OwnedContainersTest, ATankOfAnUnknownTypeStays) {
    tests::CareerStage stage;
    AquariumCreationData data = tests::NewTankData(stage.Game());
    data.Prototype = Identifier("99");
    data.GivenName = "Odd";
    // Being worked on is part of what must survive: after the restart the game has to open this
    // very tank, not merely list it.
    tests::OwnTank(stage.Game(), data).WorkOnContainer();
    stage.Restart();
    // An assertion instead of an expectation, as the next line dereferences the pointer.
    ASSERT_TRUE(stage.Game().AquariumWorkingOn());
    EXPECT_EQ(stage.Game().AquariumWorkingOn()->GivenName(), "Odd");
    // Lets the opened tank run for a while, because an unknown type must get through ordinary
    // frames as well.
    stage.Play(2);
}

// A tank from a later version may have gravel and carpets of kinds that this version doesn't know. Gravel of a known
// kind must be shown instead. The unknown kinds must stay in the save until the player replaces them.
TEST(OwnedContainersTest, GroundOfUnknownKindsCanBeReplaced) {
    tests::CareerStage stage;
    GameReal& game = stage.Game();
    game.Payout({Currencies::LevelInternalOnly, 30}, true, true); // else the player can't change the ground cover yet
    AquariumCreationData data = tests::NewTankData(game);
    // The test changes the entries at index 0 below, so it must stop here if a new tank has none.
    ASSERT_EQ(data.Gravels.size(), 1u);
    ASSERT_EQ(data.Scattereds.size(), 1u);
    const Identifier later("of-a-newer-game");
    data.Gravels[0].Prototype1 = data.Scattereds[0].Prototype = later;
    Aquarium& tank = tests::OwnTank(game, data);
    constexpr auto layer = GravelFamily::ThePosition;
    ASSERT_TRUE(tank.Gravels().GetAtPosition(layer));
    // Compares addresses: the gravel shown must be the first available prototype itself.
    EXPECT_EQ(&tank.Gravels().GetAtPosition(layer)->GetGravelPrototype(ILogicGravelIndex::One),
              game.Available().GetAvailableGravelPrototypes().front());
    // What is shown and what is saved differ here. If the data named the gravel shown instead, one
    // save in this version would wipe out the choice made in the later one.
    EXPECT_EQ(tank.GetCreationData().Gravels, data.Gravels);
    EXPECT_EQ(tank.GetCreationData().Scattereds, data.Scattereds);

    GravelPrototype& gravel = *tank.GetAvailableGravelPrototypesShop().front();
    ScatteredPrototype& cover = *tank.GetAvailableScatteredPrototypesShop().front();
    // Both kinds are unlocked first, so that the purchases below depend on the tank alone.
    game.Gravels().UnlockForFree(gravel);
    game.Scattereds().UnlockForFree(cover);
    EXPECT_EQ(tank.BuyGravelViaPrototypeForFree(gravel, layer, ILogicGravelIndex::One).Value(), BuyResults::Success);
    EXPECT_EQ(
        tank.BuyScatteredViaPrototypeForFree(cover, ScatteredFamily::ThePosition, ILogicScatteredIndex::One).Value(),
        BuyResults::Success);
    // Now the purchase counts: the data names the new kinds, and the identifiers kept until now
    // are gone.
    EXPECT_EQ(tank.GetCreationData().Gravels.at(0).Prototype1, gravel.Id());
    EXPECT_EQ(tank.GetCreationData().Scattereds.at(0).Prototype, cover.Id());
}

TEST(OwnedContainersTest, ListsFullOfUnknownEntriesCanBeSaved) {
    tests::CareerStage stage;
    GameReal& game = stage.Game();
    std::vector<std::string> unknown;
    // The numbers at the end make the entries distinct, so a list that drops duplicates or changes
    // the order would be noticed after the restart.
    for (int i = 0; i < 1000; ++i) unknown.push_back("of-a-newer-game-" + std::to_string(i));
    game.BreedLibrary().FromCreationData(unknown);
    game.Gravels().MixIn({unknown});
    const auto crossed = game.Creatures().GetTheOneCrossedPrototype(Identifier("cpd1cpd31"));
    ASSERT_TRUE(crossed);
    // Entries of unknown kinds take up room like any others. A known one is therefore refused
    // here, or the list could grow longer than a save may hold.
    EXPECT_EQ(game.BreedLibrary().Items().Add(crossed), AddResults::ErrorNoCapacity);
    EXPECT_EQ(game.Gravels().Buy(*game.Gravels().GetTheOnePrototype(Identifier("gpd1"))).Value(),
              BuyResults::ErrorNoCapacity);
    // Saves explicitly to see the result, which a restart wouldn't report.
    ASSERT_EQ(game.SaveLocally().Value(), SaveResults::Okay);
    stage.Restart();
    EXPECT_EQ(stage.Game().BreedLibrary().GetCreationData(), unknown);
    EXPECT_EQ(stage.Game().Gravels().GetCreationData().Bought, unknown);
}

// Reads a record with the maximum number of items, and one with an item more, which must be refused. The bytes are made
// by hand, since the game doesn't write such a record.
template <class TData, class TItem>
void ReadsUpTo(size_t limit, std::vector<TItem> TData::*items) {
    // The bytes of a default item. They serve both to find the list in the record and to make it
    // longer.
    const Bytes item = *Saved(TItem());
    for (const size_t count : {limit, limit + 1}) {
        // Starts with one item fewer than the limit, which can still be written in the usual way,
        // and adds the rest by hand.
        TData data;
        (data.*items).resize(limit - 1);
        // The list begins with its count in four bytes, the lowest first. For a limit of 1000 the
        // count is 999, or 0x03E7, which gives E7 03 00 00. The first item is added to the
        // pattern, so that the same four bytes elsewhere in the record are less likely to match.
        Bytes list(4);
        list[0] = static_cast<uint8_t>(limit - 1), list[1] = static_cast<uint8_t>((limit - 1) >> 8);
        list.insert(list.end(), item.begin(), item.end());
        Bytes bytes = *Saved(data);
        const auto found = std::search(bytes.begin(), bytes.end(), list.begin(), list.end());
        ASSERT_NE(found, bytes.end());
        // Kept as an index, because inserting makes iterators into the vector invalid. Only the
        // lowest byte of the count is replaced next. That is enough for the limits in use: 999,
        // 1000 and 1001 share the second byte 03, and 99 to 101 fit into one byte.
        const auto place = found - bytes.begin();
        *found = static_cast<uint8_t>(count);
        // Adds one item for the limit itself and two for the count above it, right behind the four
        // bytes of the count. Since all items are equal, their place in the list doesn't matter.
        for (size_t more = limit - 1; more < count; ++more)
            bytes.insert(bytes.begin() + place + 4, item.begin(), item.end());
        // The record at the limit must load, which proves that the bytes made by hand are well
        // formed. The refusal of the longer one is then due to its count.
        EXPECT_EQ(Loaded<TData>(bytes).has_value(), count == limit) << TData::RecordName << " with " << count;
    }
}

TEST(OwnedContainersTest, RecordsBeyondTheLimitsArentRead) {
    // The pointer to the member tells the template both the record and the type of its items, so
    // another list needs only another line here.
    ReadsUpTo(1000, &AquariumCreationData::Creatures);
    ReadsUpTo(1000, &HabitatCreationData::Creatures);
    ReadsUpTo(1000, &NurseryCreationData::Creatures);
    ReadsUpTo(1000, &StorageCreationData::Creatures);
    ReadsUpTo(100, &AquariumCreationData::Decorations);
    ReadsUpTo(100, &StorageCreationData::Decorations);
}

} // namespace
} // namespace kt7
