/*
 * Checks that the session's state for the UI keeps up with the game: the mode follows the shown
 * container, selections let go of what has left, controls hide after a rest, and what was gathered
 * in one game doesn't reach the next. The fixture registers the session manager at start-up and
 * reaches it again through the UI context. A test shows a tank, requests modes or sends input,
 * lets frames or seconds pass, and reads the values back. A request answers whether it was
 * granted.
 */
#include "ui/session/GameSessionManager.h"

#include "contracts/containers/AquariumTypes.h"
#include "contracts/widgets/ToggleEncapsulationV2Callbacks.h"
#include "core/ui/IUIContext.h"
#include "game/core/GameHost.h"
#include "game/core/StartUp.h"
#include "game/creatures/Creature.h"
#include "support/game/OwnedTank.h"

#include <gtest/gtest.h>

#include <memory>

namespace kt7 {
namespace {

using enum GameUIModes;

class Session : public testing::Test {
protected:
    Session()
        : stage({.Configure =
                     [](StartUp& startUp) {
                         // Manager() depends on this registration: its cast to a reference throws
                         // if the context holds another kind of session manager.
                         startUp.Use<IGameSessionManager>([] { return std::make_shared<GameSessionManager>(); });
                     },
                 .ContentFolder = CONTENT_FOLDER}) {}

    GameSessionManager& Manager() { return dynamic_cast<GameSessionManager&>(*stage.UIContext().SessionManager()); }
    IGameSessionManagerIUIData& Data() { return Manager().UIData(); }
    // The frame comes after the work on the tank has begun, so that the mode can follow: it is
    // None before and AquariumView afterwards.
    Aquarium& ShowTank() {
        Aquarium& tank = tests::OwnTank(stage.Game());
        tank.WorkOnContainer();
        stage.Frame();
        return tank;
    }
    GameUIModes Mode() { return Data().UIMode().Mode().Get(); }

    tests::CareerStage stage;
};

TEST_F(Session, ScreensFollowTheShownContainerAndAskForPermission) {
    IUIMode& mode = Data().UIMode();
    EXPECT_EQ(Mode(), None);
    EXPECT_FALSE(mode.Request(AquariumFeed)); // no tank
    Aquarium& tank = ShowTank();
    EXPECT_EQ(Mode(), AquariumView);

    const auto night = [&] { return Data().LightingMode().Mode().Get() == GameLightingModes::NightMode; };
    EXPECT_TRUE(Data().LightingMode().Request(GameLightingModes::NightMode, true));
    EXPECT_TRUE(mode.Request(AquariumFeed));
    EXPECT_TRUE(night());
    // The toggle is another handle on the same mode: it reads true while feeding, and setting it
    // to false leads back to the plain view.
    const auto feeding = mode.GetNewToggleEncapsulationCallbackFeedModeV2();
    EXPECT_TRUE(feeding->Get());
    EXPECT_TRUE(feeding->SetAndReturnIfSet(false));
    EXPECT_EQ(Mode(), AquariumView);
    EXPECT_TRUE(mode.Request(AquariumEditDeco));
    EXPECT_FALSE(night()); // one edits by day
    EXPECT_FALSE(Data().LightingMode().Request(GameLightingModes::NightMode, true));

    stage.Game().StopWorkingOnContainer(tank);
    stage.Frame();
    EXPECT_EQ(Mode(), None);
}

TEST_F(Session, NoSelectionNamesWhatIsGone) {
    Aquarium& tank = ShowTank();
    // Selections are handed out as weak references, so lock() gives null when nothing is selected.
    EXPECT_EQ(Data().EditGravelMode()->Selection().Get().lock(), nullptr);
    ASSERT_TRUE(Data().UIMode().Request(AquariumEditGravel));
    // Entering the gravel mode selects something by itself, and leaving it for another mode clears
    // that again.
    EXPECT_NE(Data().EditGravelMode()->Selection().Get().lock(), nullptr);
    EXPECT_FALSE(Data().EditGravelMode()->RequestRecolorMode(EditGravelRecolorModes::Index1)); // not yet learnt

    ASSERT_TRUE(Data().UIMode().Request(AquariumEditCreatures));
    EXPECT_EQ(Data().EditGravelMode()->Selection().Get().lock(), nullptr);
    const auto kinds = tank.GetAvailableCreaturePrototypesShop();
    ASSERT_FALSE(kinds.empty());
    // The test keeps its own share of the creature, so it is still alive after its removal from
    // the tank. The null selection at the end therefore shows that the selection was dropped, not
    // merely that the object had ended.
    const auto creature = std::shared_ptr<Creature>(
        tank.BuyCreatureViaPrototype(*kinds.front(), MaturityStates::Juvenile, nullptr).Value2());
    ASSERT_NE(creature, nullptr);
    Data().EditCreatureMode().SetSelection(creature.get());
    EXPECT_EQ(Data().EditCreatureMode().Selection().Get().lock(), creature);
    EXPECT_EQ(tank.Creatures().Remove(creature.get()), RemoveResults::Success);
    EXPECT_EQ(Data().EditCreatureMode().Selection().Get().lock(), nullptr);

    // Selects gravel once more, so that stopping the game has a selection to clear.
    ASSERT_TRUE(Data().UIMode().Request(AquariumEditGravel));
    EXPECT_NE(Data().EditGravelMode()->Selection().Get().lock(), nullptr);
    GameBase& game = stage.Game();
    Manager().StopPlayingGame(game);
    EXPECT_EQ(Data().EditGravelMode()->Selection().Get().lock(), nullptr);
    // Without a game no tank can be viewed, but the display mode doesn't depend on one and is
    // still granted.
    EXPECT_FALSE(Data().UIMode().Request(AquariumView));
    EXPECT_TRUE(Data().GfxDisplayMode().Request(GameGfxDisplayModes::TwoD, false));
    Manager().PlayGame(game);
}

TEST_F(Session, ControlsHideWhenThePlayerRestsAndComeBack) {
    ShowTank();
    const auto state = [&] { return Data().UIModeDisplayState().State().Get(); };
    using enum GameUIModeDisplayStates;
    ASSERT_TRUE(Data().UIModeDisplayState().Request(PartiallyHidden));
    // The controls hide fully after five seconds of rest, and a tap starts the count again. At 9.8
    // seconds in all only 4.9 have passed since the tap, so they are still partly shown; 0.2 more
    // make 5.1 and they are gone.
    stage.Play(4.9);
    Manager().HandleTap({}, IInputManagerTapSources::Finger); // five seconds more
    stage.Play(4.9);
    EXPECT_EQ(state(), PartiallyHidden);
    stage.Play(0.2);
    EXPECT_EQ(state(), FullyHidden);
    Manager().HandleDoubleTap({}, IInputManagerTapSources::Finger); // is nothing
    EXPECT_EQ(state(), FullyHidden);
    // Once the controls are hidden, a double tap leaves them so, while a movement with one finger
    // down brings them back.
    Manager().HandleOneDownMovement({});
    EXPECT_EQ(state(), PartiallyHidden);
}

TEST_F(Session, NothingPassesToTheNextGame) {
    struct Filters final : IWindowSessionData {};
    Aquarium& tank = ShowTank();
    CreaturePrototype& kind = *tank.GetAvailableCreaturePrototypesShop().front();
    Manager().VariousLogic().HandleCreaturePrototypeNewlyCollected(kind);
    // The same kind is reported twice but counted once, since the count is of kinds and not of
    // reports.
    Manager().VariousLogic().HandleCreaturePrototypeNewlyCollected(kind);
    EXPECT_EQ(Manager().VariousLogic().UnviewedInCollection().Count().Get(), 1);
    EXPECT_EQ(Manager().VariousLogic().UnviewedInCollection().CountOf({&kind}), 1);
    Manager().WindowData().Remember(ModalWindowTypes::Shop, std::make_shared<Filters>());
    EXPECT_NE(Manager().WindowData().Get<Filters>(ModalWindowTypes::Shop), nullptr);

    // The tank and the kind belong to the game that ends here, so neither is used after this.
    stage.Game().StartAnotherNewGame();
    stage.Play(1);
    EXPECT_EQ(Manager().VariousLogic().UnviewedInCollection().Count().Get(), 0);
    EXPECT_EQ(Manager().WindowData().Get(ModalWindowTypes::Shop), nullptr);
}

} // namespace
} // namespace kt7
