// Failures in the graphics layer must not harm a career, and tanks must survive when one game replaces another.

#include "contracts/creatures/Food.h"
#include "contracts/furnishings/BackgroundTypes.h"
#include "contracts/items/GestureSpecifications.h"
#include "contracts/managers/IGameSessionManagerIUIData.h"
#include "contracts/screen/GameUIModes.h"
#include "core/async/IDelayedValue.h"
#include "core/observables/ObservableObject.h"
#include "core/persistence/BytePersister.h"
#include "core/persistence/SaveResults.h"
#include "core/persistence/files/File.h"
#include "core/persistence/storages/IStorageContext.h"
#include "core/persistence/storages/SafeFileSystemStorage.h"
#include "core/ui/IUIContext.h"
#include "engine/contract/tank/IAquarium.h"
#include "game/containers/habitats/Habitats.h"
#include "game/core/GameContextImpl.h"
#include "game/core/GameHost.h"
#include "game/core/TypedGamePersisted.h"
#include "game/creatures/Creature.h"
#include "game/decorations/Decoration.h"
#include "game/decorations/DecorationPrototype.h"
#include "game/decorations/Decorations.h"
#include "game/modes/GameRealRecord.h"
#include "game/placed/Backgrounds.h"
#include "game/placed/LightPrototype.h"
#include "game/placed/ListOfLights.h"
#include "game/standins/GameSessionManagerStandIn.h"
#include "gfx/bridge/ConnectionToGfx.h"
#include "gfx/containers/GfxAquarium.h"
#include "platform/maths/Random.h"
#include "support/game/OwnedTank.h"
#include "support/gfx/RealItems.h"
#include "support/platform/RecordingLog.h"

#include <gtest/gtest.h>

#include <set>
#include <vector>

namespace {

using namespace kt7;

// The tests below count on exactly these three creatures and two decorations. Both decorations
// take the first available prototype, so that list must not be empty.
AquariumCreationData Furnished(GameReal& game) {
    AquariumCreationData data = tests::NewTankData(game);
    data.Creatures.assign(3, tests::CreatureData(game, "WhiteCloudMinnow"));
    data.Decorations.resize(2);
    for (auto& decoration : data.Decorations)
        decoration.Prototype = game.GfxPrototype().GetAvailableDecorationPrototypes().front()->Identifier();
    return data;
}

// Casting to a reference throws std::bad_cast if the twin has another type, so callers need no
// check for null.
GfxAquarium& TwinOf(Aquarium& tank) { return dynamic_cast<GfxAquarium&>(*tank.GfxOnlyUseIfReallyNeeded()); }

// Does what a player can do in the scene, each thing twice, since the first attempt may fail.
class RestlessPlayer {
public:
    // The game must already own two tanks. Both are kept as plain references, so a player must not
    // be used after its game has been replaced; the test makes a new one for each run.
    explicit RestlessPlayer(tests::GfxStage& stage)
        : stage_(stage),
          tank_(*stage.Game().Aquariums().TheItems()[0]),
          other_(*stage.Game().Aquariums().TheItems()[1]) {}

    void DoEverything() {
        GameReal& game = stage_.Game();
        auto& session = dynamic_cast<GameSessionManagerStandIn&>(*stage_.Career().UIContext().SessionManager());
        // Visits tank_ last, so that it is the tank on show for the touches, selections and
        // pictures that follow.
        for (Aquarium* const visited : {&other_, &tank_}) Twice([=] { visited->WorkOnContainer(); });
        EXPECT_TRUE(stage_.PlayUntilShown());
        // Ends with AquariumView, so the later steps do not start in an editing or feeding mode.
        for (const GameUIModes mode :
             {GameUIModes::AquariumEditDeco, GameUIModes::AquariumFeed, GameUIModes::AquariumView})
            Twice([&] { session.Request(mode); });
        Twice([&] { session.Request(GameGfxDisplayModes::TwoD); });
        Twice([&] { session.Request(GameLightingModes::NightMode); });
        Touch();
        Furnish();
        Select(session.UIData());
        Twice([&] { stage_.Cover(true); });
        Twice([&] { stage_.Cover(false); });
        // Gives four attempts in all. A request that passes through several scene functions can
        // fail once in each of them, so two attempts may not get to the end.
        for (int i = 0; i < 2; ++i) Twice([&] { static_cast<void>(tank_.Get2DThumbnailInfo({})); });
        Twice([&] {
            tank_.GfxOnlyUseIfReallyNeeded()
                ->GetScreenshotDelayed(ScreenshotUseCases::Default, false, std::nullopt)
                ->StartGettingIfNeeded();
        });
        // The capture is evaluated once per round, so both attempts work on the same tank, and
        // holding it keeps the pointer usable after a sale. If WorkOnContainer throws, the sale of
        // that attempt is skipped and the second attempt has to make it.
        for (int i = 0; i < 2; ++i) // sells a tank before the scene has built it
            Twice([&, sold = Hold(&tests::OwnTank(game))] {
                sold->WorkOnContainer();
                static_cast<void>(game.Aquariums().Sell(sold.get()));
            });
        Dive();
    }

private:
    // Playing after each attempt lets effects that need running frames appear before the next one.
    // Since act can succeed both times, it must be something that may be repeated: a purchase may
    // happen twice, for example.
    void Twice(const std::function<void()>& act) {
        for (int i = 0; i < 2; ++i) {
            Guarded("an act of the player", act);
            stage_.Play(0.2, 20);
        }
    }
    void Touch() {
        Twice([&] { static_cast<void>(tank_.PlaceFood({FoodFoodTypes::Level0}, {})); });
        Twice([&] { static_cast<void>(tank_.PlaceKnock({})); });
        Twice([&] { static_cast<void>(tank_.GetCreature({})); });
        Twice([&] { static_cast<void>(tank_.GetDecoration({})); });
        const platform::Rect screen{0, 0, 100, 100};
        TwoDownMovementInfoWithDelta fingers;
        // One record serves both gestures below: the centre between the fingers moved by (5, 5)
        // and their distance changed by 5, so neither rotation nor zoom is given a zero change.
        fingers.ScreenPositionCenterNowChangedSinceLastCall = {5, 5};
        fingers.ScreenPositionDistanceNowChangedSinceLastCall = 5;
        Twice([&] { tank_.Rotate(RotateSpecificationTwoPointersDown(screen, fingers)); });
        Twice([&] { tank_.Zoom(ZoomSpecificationTwoPointersDown(screen, fingers)); });
        Twice([&] { tank_.Move(MoveSpecificationOnePointerDown(screen, OneDownMovementInfoWithDelta{})); });
        // Presses on the scene first without and then with a handle. Each function behind a press
        // can throw once and spoil that press, so six presses are made per round where two might
        // not get through to the release.
        for (const bool handle : {false, true}) {
            stage_.Scene().Handle = handle;
            for (int press = 0; press < 6; ++press) {
                stage_.Finger().At = platform::Vector2(50, 50);
                // The stage must play both while the finger is down and after it is lifted.
                // Without playing in between, the position would be set and cleared before a frame
                // could see it.
                stage_.Play(0.1, 20);
                stage_.Finger().At.reset();
                stage_.Play(0.1, 20);
            }
        }
        stage_.Scene().Handle = false;
    }
    void Furnish() {
        GameReal& game = stage_.Game();
        const auto minnow = game.Creatures().GetTheOnePrototype(Identifier("WhiteCloudMinnow"));
        DecorationPrototype& stone = *game.Decorations().GetTheOnePrototype(Identifier("StoneARound"));
        const auto film = tank_.GetAvailableBackgroundPrototypesShop(false).front();
        // Comes before the purchases, which might otherwise be refused for lack of coins and never
        // reach the graphics.
        game.Payout({Currencies::Coin, 100'000}, true, true);
        static_cast<void>(game.Backgrounds().Buy(*film));
        constexpr auto Back = ILogicBackgroundPrototypeIndividualPositions::BackOfAquarium;
        // Creature and decoration go into the tank that is not on show, while the background goes
        // into the one that is. Up to two of each can be added per run, which is why the final
        // check asks for at least three creatures and two decorations.
        Twice([&] { static_cast<void>(other_.BuyCreatureViaPrototype(*minnow, MaturityStates::Juvenile, nullptr)); });
        Twice([&] { static_cast<void>(other_.BuyDecorationViaPrototype(stone, nullptr)); });
        Twice([&] { static_cast<void>(tank_.BuyBackgroundViaPrototypeForFree(*film, Back, nullptr)); });
        ILogicAquarium& logic = tank_;
        // Reports a removal straight to the graphics, without taking the light out of the list
        // here. The second attempt can therefore report the same light again. Item(0) needs a tank
        // with at least one light.
        Twice([&] { tank_.GfxOnlyUseIfReallyNeeded()->ListOfLightsCallbacks()->OnRemoved(*logic.Lights().Item(0)); });
    }
    void Select(IGameSessionManagerIUIData& ui) {
        using Modes = IGfxDecorationGfxSelectionEditMode;
        // The selections are offered through a read-only interface, so the helper casts to the
        // writable one, inside the guarded act. T is deduced from both arguments and must agree,
        // hence the explicit std::weak_ptr at the calls; a plain shared pointer would not compile.
        const auto set = [this]<class T>(IObservableObject<T>& selection, const T& value) {
            Twice([&] { dynamic_cast<IWritableObservableObject<T>&>(selection).Set(value); });
        };
        for (const auto& creature : tank_.Creatures().ToArray())
            set(ui.EditCreatureMode().Selection(), std::weak_ptr<Creature>(creature));
        set(ui.EditDecorationMode().Selection(), std::weak_ptr<Decoration>(tank_.Decorations().TheItems()[0]));
        // None comes last, so that no move or rotation of the decoration is still active when the
        // player leaves the tank.
        for (const Modes mode : {Modes::Move, Modes::Rotate, Modes::None})
            set(ui.EditDecorationMode().SelectionEditMode(), mode);
    }
    // Goes to the first habitat and returns to tank_, so a run ends in a tank and covers the
    // change in both directions. The habitat must be shown before playing on, or the time would
    // pass without it.
    void Dive() {
        Habitat& habitat = *stage_.Game().Habitats().TheItems()[0];
        Twice([&] { habitat.WorkOnContainer(); });
        EXPECT_TRUE(stage_.PlayUntilShown());
        stage_.Play(3, 20);
        Twice([&] { tank_.WorkOnContainer(); });
    }

    tests::GfxStage& stage_;
    Aquarium &tank_, &other_;
};

// Each function of the scene fails at its first call. So does the first creation of each type of twin, and the first
// time that such a twin enters a tank. The career must go on and keep its tanks with all that is in them.
TEST(OutlivesGraphicsTest, EverythingThrowsOnce) {
    // The log, the set and the hook are declared before the stage and so are destroyed after it.
    // The stage may still call the hook while it shuts down, and the hook refers to the set.
    const tests::RecordingLog log;
    std::set<std::string> failed;
    const auto once = [&](const std::string& call) {
        // Inserting succeeds just once per name: the first "Zoom" throws "no Zoom", the second
        // passes. Names ending in "Kind" neither throw nor get recorded. Scene and item calls
        // share the set, which also serves as the list of what was reached.
        if (!call.ends_with("Kind") && failed.insert(call).second) throw std::runtime_error("no " + call);
    };
    tests::GfxStage stage({.OnSceneCall = once, .OnItemCall = once});
    for (int i = 0; i < 2; ++i) tests::OwnTank(stage.Game(), Furnished(stage.Game()));
    // The set of failures is kept between the runs. What threw in the first run works in the
    // second, which starts from the saved and reloaded career, while a function first reached in
    // the second run still throws there.
    for (int run = 0; run < 2; ++run) {
        GameReal& game = stage.Game();
        // Must stop the test if it fails, because RestlessPlayer takes items 0 and 1. After a run,
        // a count of two also shows that the extra tanks were really sold.
        ASSERT_EQ(game.Aquariums().Count(), 2);
        RestlessPlayer(stage).DoEverything();
        ASSERT_EQ(game.SaveLocally().Value(), SaveResults::Okay);
        stage.Career().Restart();
    }
    std::string missing;
    // These names must match those passed to the hook. A new scene function has to be added here
    // as well, or nothing notices when the player no longer reaches it.
    for (const char* const call : {"Show",
                                   "Forget",
                                   "Options",
                                   "SetOptions",
                                   "IsPaused",
                                   "SetPaused",
                                   "SetNight",
                                   "SetFlat",
                                   "RefreshCameras",
                                   "ShowPreview",
                                   "SetDiverSpeed",
                                   "SetLight",
                                   "SetBackground",
                                   "HideLamps",
                                   "SelectCreature",
                                   "ShowHandle",
                                   "WasUnpaused",
                                   "LooksFromTheSide",
                                   "Turn",
                                   "Zoom",
                                   "Pan",
                                   "Follow",
                                   "ShownCamera",
                                   "CreatureAt",
                                   "ItemAt",
                                   "Feed",
                                   "Knock",
                                   "HasHandle",
                                   "HandleDown",
                                   "HandleDrag",
                                   "HandleUp",
                                   "Play",
                                   "PlayQueued",
                                   "TakePicture",
                                   "CreateCreature",
                                   "CreateDecoration",
                                   "CreateBackground",
                                   "CreateLight",
                                   "CreateGravel",
                                   "a creature enters",
                                   "a decoration enters"})
        if (!failed.contains(call)) missing += std::string(" ") + call;
    // Guards the test itself: a function that was never called has not thrown, so surviving its
    // failure would be unproven. Collecting the names first puts all of them into one message.
    EXPECT_EQ(missing, "");
    ASSERT_EQ(stage.Game().Aquariums().Count(), 2);
    for (const auto& tank : stage.Game().Aquariums().TheItems()) {
        EXPECT_GE(tank->Creatures().Count(), 3);
        EXPECT_GE(tank->Decorations().Count(), 2);
    }
}

// A tank with real items must have the same bytes after it was saved, loaded and saved again.
TEST(OutlivesGraphicsTest, SavedAgainItIsTheSame) {
    tests::GfxStage stage{tests::WithRealItems()};
    Aquarium& tank = tests::OwnTank(stage.Game(), Furnished(stage.Game()));
    tank.WorkOnContainer();
    ASSERT_TRUE(stage.PlayUntilShown());
    stage.Play(10, 30);
    stage.Career().Restart();
    GameContextImpl& context = stage.Career().Context();
    // The options must match those the game file was written with, or it cannot be read back.
    SafeFileSystemStorage saves(context.StorageContext(), Folder::PERSISTENT, PersistenceOptions::ZipThenEncrypt);
    const auto saved = saves.LoadNoThrowBlocking<TypedGamePersisted>(GameHost::FILENAME_GAME);
    ASSERT_TRUE(saved.Success());
    const auto again = saved.Value2()->Unpersist(stage.Career().Context(), File::None);
    ASSERT_TRUE(again.Success());
    // Creates all twins, so that each writes its own data.
    for (const auto& aquarium : again.Value()->Aquariums().TheItems()) {
        // Called for its side effect. Without twins the loaded blocks could be passed on
        // unchanged, and equal bytes would say nothing about how twins read and write them.
        for (const auto& creature : aquarium->Creatures().TheItems()) creature->GfxOnlyUseIfReallyNeeded();
        for (const auto& decoration : aquarium->Decorations().TheItems()) decoration->GfxOnlyUseIfReallyNeeded();
    }
    // Leaves out zip and encryption, so that a difference in the bytes comes from the data itself.
    const BytePersister plain(context.StorageContext().BytePersisterContext, PersistenceOptions::Plain);
    const Bytes first = plain.SaveNoThrow(*saved.Value2(), PersistenceSystems::LocalDisk).Value();
    // Keeps two equal but nearly empty results from passing as a success.
    EXPECT_GT(first.size(), 1000u);
    EXPECT_EQ(plain.SaveNoThrow(*again.Value()->Persist(), PersistenceSystems::LocalDisk).Value(), first);
}

// Loads a tank with about ten thousand damaged blocks of graphics data. No creature or decoration may get lost.
TEST(OutlivesGraphicsTest, DamagedBlocksCostNothing) {
    const tests::RecordingLog log;
    tests::GfxStage stage{tests::WithRealItems()};
    GameReal& game = stage.Game();
    Aquarium& tank = tests::OwnTank(game, Furnished(game));
    tank.WorkOnContainer();
    ASSERT_TRUE(stage.PlayUntilShown());
    // Taken after the tank was shown, so that there is graphics data from real items to damage. It
    // stays unchanged as the starting point of each round.
    const AquariumCreationData sound = tank.GetCreationData();
    // The fixed seed repeats the same damage in each run, so the round number in a failure message
    // is enough to find the case again.
    platform::Random chance(5);
    const auto damage = [&](SharedBytes& block) {
        // Works on a copy and later puts a new block in its place, so blocks still shared with the
        // sound data are not altered. A missing block is replaced by one of 12 bytes, so that
        // there is something to damage.
        Bytes bytes = block ? *block : Bytes(12);
        for (int changes = 1 + chance.Below(4); changes > 0 && !bytes.empty(); --changes)
            bytes[static_cast<size_t>(chance.Below(static_cast<int>(bytes.size())))] =
                static_cast<uint8_t>(chance.Below(256));
        // The new length lies between zero and one more than before: 12 bytes become 0 to 13. This
        // covers cut, emptied and overlong blocks as well as those with changed bytes only.
        bytes.resize(static_cast<size_t>(chance.Below(static_cast<int>(bytes.size()) + 2)));
        block = Share(std::move(bytes));
    };
    for (int i = 0; i < 1000; ++i) {
        AquariumCreationData data = sound.FullCopy();
        damage(data.GfxData);
        // With three creatures and two decorations, a round damages 1 + 3 * 2 + 2 * 2 = 11 blocks,
        // which makes 11,000 in 1000 rounds.
        for (auto& creature : data.Creatures) damage(creature.GfxData), damage(creature.GfxPersonalizationData);
        for (auto& decoration : data.Decorations) damage(decoration.GfxData), damage(decoration.GfxVariantData);
        const auto made = AquariumCreationParameters(data).Create(game);
        ASSERT_TRUE(made) << i;
        ASSERT_EQ(made->Creatures().Count(), 3) << i;
        ASSERT_EQ(made->Decorations().Count(), 2) << i;
        static_cast<void>(made->GetCreationData()); // creates all twins, which write their data
        // Ends each tank within its round, so that a thousand of them do not pile up beside the
        // running game.
        made->DestroyContainer();
    }
}

// Copies of the current game can be created beside it. One is dropped; others replace the game, one after the other.
// The player's tank must be shown each time.
TEST(OutlivesGraphicsTest, ACopyOfTheGameTakesOverAndGivesBack) {
    tests::GfxStage stage;
    tests::OwnTank(stage.Game(), Furnished(stage.Game()));
    // Looks up the tank anew at each call, because a reference kept from an earlier visit would
    // belong to a game that has since been replaced.
    const auto visit = [&] {
        Aquarium& tank = *stage.Game().Aquariums().TheItems()[0];
        tank.WorkOnContainer();
        EXPECT_TRUE(stage.PlayUntilShown());
        Shoalcore::IAquarium* const shown = TwinOf(tank).Tank();
        EXPECT_TRUE(shown);
        EXPECT_EQ(shown, stage.Scene().Current());
        // EXPECT_TRUE does not stop the test, so a missing tank is counted as zero creatures here
        // instead of being dereferenced.
        EXPECT_EQ(shown ? shown->creatures().size() : 0, 3u);
    };
    visit();
    const Shoalcore::IAquarium* const before = stage.Scene().Current();
    const std::string picture = TwinOf(*stage.Game().Aquariums().TheItems()[0]).ThumbnailIdentifier().Id();
    // Pretends that the tank's picture is the one stored file, so that its deletion along with a
    // dropped or replaced game would show.
    stage.Pictures().Files = {picture};
    // Copies whichever game is current at the call. The second round below thus copies a game that
    // is itself a copy.
    const auto copy = [&] {
        return GameRealCreationParameters::CreateFromGame(stage.Game()).Create(stage.Career().Context(), File::None);
    };

    static_cast<void>(copy()); // created and dropped
    stage.Play(2, 20);
    // Compares addresses only: the scene must still show the very same tank, not a rebuilt one
    // that looks alike.
    EXPECT_EQ(stage.Scene().Current(), before);
    EXPECT_TRUE(stage.Connection().Played());
    for (int i = 0; i < 2; ++i) {
        // The handle returned by copy() ends with this statement, so from here on the career
        // itself must keep the new game alive.
        copy()->TakeOverAsMainGame(stage.Game(), true, false);
        stage.Play(3, 20); // meanwhile the replaced game is destroyed
        // Old and new game use the same picture name, as checked below, so destroying the old one
        // must not take the file with it.
        EXPECT_EQ(stage.Pictures().Files, std::set<std::string>{picture});
        EXPECT_TRUE(stage.Connection().Played());
        visit();
        EXPECT_EQ(TwinOf(*stage.Game().Aquariums().TheItems()[0]).ThumbnailIdentifier().Id(), picture);
    }
}

} // namespace
