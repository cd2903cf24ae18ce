/*
 * Changes tanks, nurseries and games through the logic classes and checks what the staged scene
 * then shows of them. A request such as WorkOnContainer goes to a logic object, frames are played
 * on the stage, and then the tests read the scene, the overlay, the picture files or the gfx twin.
 * The fixture tests share two tanks in one game, while the table of requests builds a new stage
 * for each row. Callbacks that record drawings refer to local variables, so they are taken off
 * again at the end of a test.
 */
#include "contracts/containers/NurseryTypes.h"
#include "contracts/creatures/MaturityStates.h"
#include "contracts/furnishings/BackgroundTypes.h"
#include "contracts/gfx/IConnectionFromGfx.h"
#include "contracts/screen/GameUIModes.h"
#include "contracts/trade/TradeResults.h"
#include "contracts/water/EquipmentFilterLevels.h"
#include "core/money/SimpleMonetaryValueStructBased.h"
#include "engine/contract/animals/ICreature.h"
#include "engine/contract/items/IDecoration.h"
#include "engine/contract/scene/Single.h"
#include "engine/contract/tank/IAquarium.h"
#include "game/containers/aquariums/Aquariums.h"
#include "game/containers/nurseries/Nurseries.h"
#include "game/creatures/Creature.h"
#include "game/creatures/CreaturePrototype.h"
#include "game/creatures/Creatures.h"
#include "game/decorations/Decoration.h"
#include "game/decorations/DecorationPrototype.h"
#include "game/decorations/Decorations.h"
#include "game/modes/GameReal.h"
#include "game/placed/Backgrounds.h"
#include "gfx/bridge/ConnectionToGfx.h"
#include "gfx/containers/GfxAquarium.h"
#include "gfx/game/GfxGameReal.h"
#include "gfx/items/ShownItems.h"
#include "platform/drawing/Camera.h"
#include "platform/drawing/Texture.h"
#include "platform/maths/Random.h"
#include "support/engine/StageManager.h"
#include "support/game/OwnedTank.h"
#include "support/gfx/GfxStage.h"

#include <gtest/gtest.h>

#include <cmath>
#include <map>
#include <optional>
#include <set>

namespace {

using namespace kt7;

// Two tanks with three minnows and two decorations each.
struct TankTest : testing::Test {
    // The order of these members matters: game is bound to the stage, and both tanks are built by
    // Furnished, which already uses game. Moving stage or game down would let Furnished use an
    // unbound reference.
    tests::GfxStage stage;
    GameReal& game = stage.Game();
    Aquarium& tank = tests::OwnTank(game, Furnished());
    Aquarium& other = tests::OwnTank(game, Furnished());

    AquariumCreationData Furnished() {
        AquariumCreationData data = tests::NewTankData(game);
        for (int i = 0; i < 3; ++i) data.Creatures.push_back(tests::CreatureData(game, "WhiteCloudMinnow"));
        data.Decorations.resize(2);
        for (auto& decoration : data.Decorations)
            decoration.Prototype = game.GfxPrototype().GetAvailableDecorationPrototypes().front()->Identifier();
        return data;
    }
    static GfxAquarium& TwinOf(Aquarium& aquarium) {
        return dynamic_cast<GfxAquarium&>(*aquarium.GfxOnlyUseIfReallyNeeded());
    }
    static Shoalcore::IAquarium* Shown(Aquarium& aquarium) { return TwinOf(aquarium).Tank(); }
    // Asks for the tank and plays until it is there. A failed assertion leaves only this helper,
    // not the test that called it, so the lines after a Visit still run.
    void Visit(Aquarium& aquarium) {
        aquarium.WorkOnContainer();
        ASSERT_TRUE(stage.PlayUntilShown());
        ASSERT_TRUE(Shown(aquarium));
    }
};

// What is shown of a tank: the items that have bodies in it, and the background.
struct Seen {
    // A multiset, so that an item with two bodies is counted twice and doesn't compare equal to a
    // tank that owns it once.
    std::multiset<const void*> Items;
    const Shoalcore::BackgroundData* Film = nullptr;
};

TEST_F(TankTest, ShowsWhatIsOwnedWhateverIsTraded) {
    game.Payout({Currencies::Coin, 10'000'000}, true, true);
    Visit(tank);
    platform::Random chance(7);
    // The list mustn't be empty, so callers check the count first. The auto return type makes a
    // copy of the element, which keeps a chosen creature alive after the temporary array is gone.
    const auto any = [&](const auto& all) {
        return all[static_cast<size_t>(chance.Below(static_cast<int>(all.size())))];
    };
    const auto minnow = game.Creatures().GetTheOnePrototype(Identifier("WhiteCloudMinnow"));
    const auto films = tank.GetAvailableBackgroundPrototypesShop(false);
    for (BackgroundPrototype* const film : films) static_cast<void>(game.Backgrounds().Buy(*film));
    DecorationPrototype& stone = *game.Decorations().GetTheOnePrototype(Identifier("StoneARound"));
    // Moves a creature by building a second one from its parameters. The original is removed only
    // once the new one has been accepted, so a refusal destroys the copy and leaves the creature
    // where it was.
    const auto move = [&](Aquarium& from, Aquarium& to) {
        if (from.Creatures().Count() == 0) return;
        const auto creature = any(from.Creatures().ToArray());
        const auto moved = creature->GetCreationParameters().Create(game, to.UseCase());
        moved->PrepareForAddTo(to);
        if (!AddResultExtensions::IsSuccess(to.Creatures().Add(moved))) return moved->DestroyItem();
        static_cast<void>(from.Creatures().Remove(creature.get()));
    };
    bool covered = false;
    for (int i = 0; i < 1000; ++i) {
        Aquarium& where = chance.Below(3) > 0 ? tank : other;
        // The limits are percentages added up: below 30 buys a creature, 30 to 49 sells one, 50 to
        // 59 moves one. Only the value 90 sells all decorations, so that happens in about one step
        // of 100.
        const int what = chance.Below(100);
        if (what < 30) {
            static_cast<void>(where.BuyCreatureViaPrototype(*minnow, MaturityStates::Juvenile, nullptr));
        } else if (what < 50) {
            if (where.Creatures().Count() > 0)
                static_cast<void>(where.SellCreature(any(where.Creatures().ToArray()).get()));
        } else if (what < 60) {
            move(where, &where == &tank ? other : tank);
        } else if (what < 65) {
            static_cast<void>(where.BuyDecorationViaPrototype(stone, nullptr));
        } else if (what < 72) {
            if (where.Decorations().Count() > 0)
                static_cast<void>(where.SellDecoration(any(where.Decorations().ToArray()).get()));
        } else if (what < 88) {
            static_cast<void>(where.BuyBackgroundViaPrototypeForFree(
                *any(films), ILogicBackgroundPrototypeIndividualPositions::BackOfAquarium, nullptr));
        } else if (what < 90) {
            static_cast<void>(where.SellAllCreatures());
        } else if (what < 91) {
            static_cast<void>(where.SellAllDecorations());
        } else if (what < 95) {
            stage.Cover(covered = !covered);
        } else {
            (Shown(tank) ? other : tank).WorkOnContainer();
        }
        if (chance.Below(8) == 0) stage.Frame();
    }
    // The steps may end with the window open. A tank asked for under a window isn't shown until it
    // closes, as the rows "ca-" and "ca.b.u" of TankRequestsTest expect, so it is closed before
    // waiting.
    stage.Cover(false);
    ASSERT_TRUE(stage.PlayUntilShown());

    const auto look = [&](Aquarium& aquarium) {
        stage.Play(2, 20); // decorations appear one after the other
        Seen seen{{}, stage.Scene().Film};
        for (const Shoalcore::ICreature* const body : Shown(aquarium)->creatures())
            seen.Items.insert(&dynamic_cast<IShownCreature&>(*body->gfxCreature()).LogicCreature());
        for (const Shoalcore::IDecoration* const body : Shown(aquarium)->decorations())
            seen.Items.insert(&dynamic_cast<IShownDecoration&>(*body->gfxDecoration()).LogicDecoration());
        return seen;
    };
    // The tank on show comes first, so its bodies are compared as the trades left them, before
    // another visit. The list is filled once before the loop, so the visits inside don't change
    // the order.
    for (Aquarium* const aquarium : {Shown(tank) ? &tank : &other, Shown(tank) ? &other : &tank}) {
        if (!Shown(*aquarium)) Visit(*aquarium);
        std::multiset<const void*> owned;
        // An object with several bases can have a different address for each, so the pointer is
        // cast to the logic interface before it becomes a void pointer. Without that, the same
        // item could look like two.
        for (const auto& creature : aquarium->Creatures().TheItems())
            owned.insert(static_cast<ILogicCreature*>(creature.get()));
        for (const auto& decoration : aquarium->Decorations().TheItems())
            owned.insert(static_cast<ILogicDecoration*>(decoration.get()));
        const Seen now = look(*aquarium);
        EXPECT_EQ(now.Items, owned);
        Visit(aquarium == &tank ? other : tank);
        // Emptied so that the film seen next must have been set by the new visit and isn't left
        // from an earlier one.
        stage.Scene().Film = nullptr;
        Visit(*aquarium);
        const Seen anew = look(*aquarium);
        EXPECT_EQ(anew.Items, owned);
        ASSERT_TRUE(now.Film);
        EXPECT_EQ(anew.Film, now.Film);
    }
}

// The last request decides what is shown, whatever came before it, in one frame or in many. The loading overlay must be
// closed then. Each character of `Wishes` is one step:
//     a, b: show tank a or b    n: show the nursery    s: leave tank a    x: sell tank b    g: start another game
//     c, u: a window covers everything, or closes    !: the next scene can't be built    .: a frame    -: half a second
TEST(TankRequestsTest, TheLastOneIsShown) {
    struct Row {
        const char* Wishes;
        char Shown; // '0': no tank
    };
    // Some rows traced: in "ab" both requests fall in one frame and b wins. In "a-cb" the window
    // opens over tank a and the request for b waits, so a stays. In "a-!n" the nursery can't be
    // built and a is shown. In "!a" the only tank asked for can't be built, and b is expected
    // instead.
    constexpr Row rows[] = {
        {"ab", 'b'},     {"a.b.a.b.a.b.a.b.a.b", 'b'},
        {"a-b-a", 'a'},  {"abn", 'n'},
        {"ca.b.u", 'b'}, {"ca-", '0'},
        {"cas-u", '0'},  {"a-cb", 'a'},
        {"bx", '0'},     {"b.x-a", 'a'},
        {"cbxu", '0'},   {"!a-a", 'a'},
        {"!ab", 'a'},    {"a-!b.a", 'a'},
        {"!a", 'b'},     {"a-!n", 'a'},
        {"ag", '0'},     {"a-g", '0'},
        {"cag-u", '0'},  {"a.s.b", 'b'},
        {"a-ba", 'a'},
    };
    for (const Row& row : rows) {
        tests::GfxStage fresh;
        GameReal& career = fresh.Game();
        Aquarium* const first = &tests::OwnTank(career);
        Aquarium* const second = &tests::OwnTank(career);
        const std::shared_ptr<Nursery> nursery =
            Nursery::CreateInternal(career, career.Nurseries()
                                                .GetTheOnePrototype(ILogicNurseryPrototypeNurseryTypes::Rect)
                                                ->GetDefaultCreationParameters()
                                                .CreationData);
        career.Nurseries().Items().Restore(nursery);
        // Looked up before the steps run, because x sells the second tank and g replaces the game.
        // Afterwards the pointers are only compared as addresses.
        const std::map<char, const IGfxContainer*> twins{{'a', first->GfxOnlyUseIfReallyNeeded()},
                                                         {'b', second->GfxOnlyUseIfReallyNeeded()},
                                                         {'n', nursery->GfxOnlyUseIfReallyNeeded()}};
        for (const char wish : std::string_view(row.Wishes)) switch (wish) {
            case 'a': first->WorkOnContainer(); break;
            case 'b': second->WorkOnContainer(); break;
            case 'n': nursery->WorkOnContainer(); break;
            case 's': first->StopWorkingOnContainer(); break;
            case 'x': static_cast<void>(career.Aquariums().Sell(second)); break;
            case 'g': career.StartAnotherNewGame(); break;
            case 'c': fresh.Cover(true); break;
            case 'u': fresh.Cover(false); break;
            case '!': fresh.Scene().FailsToBuild = true; break;
            case '.': fresh.Frame(); break;
            default: fresh.Play(0.5, 20);
            }
        // Must be true for the '0' rows as well, so a true result alone doesn't mean that a tank
        // is in the scene.
        EXPECT_TRUE(fresh.PlayUntilShown()) << row.Wishes;
        EXPECT_FALSE(fresh.Connection().ConnectionFromGfx()->UI().IsPleaseWaitOpen()) << row.Wishes;
        const Shoalcore::IAquarium* const shown = fresh.Scene().Current();
        const auto* const twin = shown ? dynamic_cast<const IGfxContainer*>(shown->gfxAquarium()) : nullptr;
        EXPECT_EQ(twin, row.Shown == '0' ? nullptr : twins.at(row.Shown)) << row.Wishes;
    }
}

// A sale must take away both the scene and the saved picture of the tank. The second file name
// shows that only the matching picture is deleted.
TEST_F(TankTest, ASoldTankLeavesTheSceneAndItsPictureGoes) {
    tests::StageCamera& view = *Shoalcore::Single<tests::StageManager>()->Camera;
    view.Owner().Add<platform::Camera>();
    view.OnThumbnail = [](Shoalcore::IAquarium&) { return platform::New<platform::Texture2D>(4, 4); };
    Visit(tank);
    const std::string picture = TwinOf(tank).ThumbnailIdentifier().Id();
    stage.Pictures().Files = {picture, "tmb_other"};
    static_cast<void>(game.Aquariums().Sell(&tank));
    stage.Play(1, 20);
    EXPECT_FALSE(stage.Scene().Current());
    EXPECT_EQ(stage.Pictures().Files, std::set<std::string>{"tmb_other"});
    view.OnThumbnail = {};
}

// Drawing the thumbnail of a tank takes a while, so it waits until the loading overlay for the next place is shown. If
// the player quits before that, the thumbnail must still be drawn.
TEST_F(TankTest, ATankIsPicturedBehindTheLoadingCircleOfTheNextPlace) {
    tests::StageCamera& view = *Shoalcore::Single<tests::StageManager>()->Camera;
    view.Owner().Add<platform::Camera>();
    std::vector<bool> covered;
    view.OnThumbnail = [&](Shoalcore::IAquarium&) {
        covered.push_back(stage.Connection().ConnectionFromGfx()->UI().IsPleaseWaitOpen());
        return platform::New<platform::Texture2D>(4, 4);
    };
    // Quitting comes second because it ends the game that the first round still needs.
    for (const bool quits : {false, true}) {
        Visit(tank);
        // Visiting can draw pictures itself, so both records are emptied after it. What is counted
        // below comes from leaving the tank.
        stage.Pictures().Files.clear();
        covered.clear();
        other.WorkOnContainer();
        EXPECT_TRUE(covered.empty());
        if (quits)
            game.StopPlayingGame();
        else
            EXPECT_TRUE(stage.PlayUntilShown());
        EXPECT_EQ(covered, std::vector(quits ? 1 : 2, true)); // the next tank also gets its first picture
        EXPECT_TRUE(stage.Pictures().Files.contains(TwinOf(tank).ThumbnailIdentifier().Id()));
    }
    view.OnThumbnail = {};
}

TEST_F(TankTest, ATankIsPicturedOnceWhenItsGameIsReplaced) {
    tests::StageCamera& view = *Shoalcore::Single<tests::StageManager>()->Camera;
    view.Owner().Add<platform::Camera>();
    Visit(tank);
    int drawn = 0;
    // Set after the visit, so a picture drawn on arrival isn't counted. Playing on after the new
    // game has started gives a surplus drawing time to show up.
    view.OnThumbnail = [&](Shoalcore::IAquarium&) {
        ++drawn;
        return platform::New<platform::Texture2D>(4, 4);
    };
    game.StartAnotherNewGame();
    stage.Play(1, 20);
    EXPECT_EQ(drawn, 1);
    view.OnThumbnail = {};
}

TEST_F(TankTest, APhotoToShareOrSaveIsTakenOnlyOnce) {
    Visit(tank);
    int drawn = 0;
    stage.Scene().OnCall = [&](const std::string& call) { drawn += call == "TakePicture"; };
    std::vector<std::shared_ptr<IScreenshot>> taken;
    const auto take = [&](bool isShared) {
        TwinOf(tank)
            .GetScreenshotDelayed(ScreenshotUseCases::Default, isShared, std::nullopt)
            ->Get(Fn([&](const std::shared_ptr<IScreenshot>& photo) { taken.push_back(photo); }),
                  ExecutionModes::MainThreadNow);
    };
    // Both photos are requested before a frame is played, so one drawing has to serve them, yet
    // each must get a texture of its own.
    take(false);
    take(true);
    stage.Play(0.2, 20);
    ASSERT_EQ(taken.size(), 2u);
    EXPECT_EQ(drawn, 1);
    ASSERT_TRUE(taken[0]->Texture()) << "the watermark replaces the picture that it is drawn to";
    EXPECT_NE(taken[0]->Texture(), taken[1]->Texture());
    take(true);
    stage.Play(0.2, 20);
    EXPECT_EQ(drawn, 2) << "a later photo mustn't show what the first one did";
    stage.Scene().OnCall = {};
    // The first photo is let go, and the shared one moves to index 0. Its texture must still be
    // readable, so neither photo may depend on the other.
    taken.erase(taken.begin());
    EXPECT_EQ(taken[0]->Texture()->Width(), 16);
}

TEST_F(TankTest, PicturesOutliveTheirGame) {
    Visit(tank);
    stage.Pictures().Files = {TwinOf(tank).ThumbnailIdentifier().Id()};
    const std::set<std::string> files = stage.Pictures().Files;
    game.StartAnotherNewGame();
    stage.Play(3, 20);
    EXPECT_EQ(stage.Pictures().Files, files);
    EXPECT_FALSE(stage.Scene().Current());
}

TEST(TankValuesTest, BeautyNeedsMoreInLargerTanks) {
    // The need rises by about 1.8 per litre in small tanks, from 354 at 0 to 500 at 80 litres, and
    // is the same 4000 at 2000 and at 5000 litres.
    const std::pair<float, int> needed[] = {{80, 500}, {70, 482}, {10, 372}, {2000, 4000}, {5000, 4000}, {0, 354}};
    for (const auto& [litres, value] : needed) EXPECT_EQ(GfxAquarium::DecoValueForMaxBeauty(litres), value) << litres;
}

TEST_F(TankTest, IncomePricesAndLevels) {
    using Levels = ILogicEquipmentFilterLevelLevels;
    using Money = SimpleMonetaryValueStructBased;
    GfxAquarium& twin = TwinOf(tank);
    EXPECT_EQ(twin.GetPriceBuyEquipmentFilterLevel(Levels::None, 5), Money::Free());
    EXPECT_EQ(twin.GetPriceBuyEquipmentFilterLevel(Levels::Sponge_1, 3), Money(Currencies::Coin, 300));
    EXPECT_EQ(twin.GetPriceBuyEquipmentFilterLevel(Levels::BioBalls_4, 3).Currency, Currencies::Diamond);
    // The more a tank is worth, the smaller is the share of its worth that it earns. The factor is at least 0.5.
    const double cheap = twin.GetPassiveMultiplierCoins(1000), dear = twin.GetPassiveMultiplierCoins(100'000);
    // Quotients are compared, so a factor common to both incomes cancels out. The formula gives
    // about 9.17 for a worth of 1000 and 0.755 for 100,000, a quotient of about 12.1.
    EXPECT_NEAR(cheap / dear, (141.8 * std::pow(1000, -0.3815) - 1) / (141.8 * std::pow(100'000, -0.3815) - 1), 1e-3);
    // For a worth of 1,000,000,000 the formula would fall to about -0.95, so the lower limit of
    // 0.5 applies and the quotient is about 0.66.
    EXPECT_NEAR(twin.GetPassiveMultiplierCoins(1'000'000'000) / dear, 0.5 / (141.8 * std::pow(100'000, -0.3815) - 1),
                1e-3);

    auto& levels = dynamic_cast<GfxGameReal&>(game.Gfx());
    const std::pair<int, int> points[] = {{0, 0}, {1, 851}, {2, 1071}, {10, 6930}};
    for (const auto& [level, value] : points) EXPECT_EQ(levels.GetAdditionalGamePointsForNextLevel(level), value);
    EXPECT_EQ(levels.GetRewardsLevelUp(3).size(), 2u);
    EXPECT_EQ(levels.GetRewardsLevelUp(4).size(), 3u);
    EXPECT_FLOAT_EQ(levels.GetMultiplierBubbles(9), 1);
    EXPECT_FLOAT_EQ(levels.GetMultiplierBubbles(25), 100.0f / 140);
    // The highest level itself still has the full factor; one level above it the factor drops to
    // 0.1.
    EXPECT_FLOAT_EQ(levels.GetMultiplierGamePoints(levels.CurrentMaxLevel()), 1);
    EXPECT_FLOAT_EQ(levels.GetMultiplierGamePoints(levels.CurrentMaxLevel() + 1), 0.1f);
}

} // namespace
