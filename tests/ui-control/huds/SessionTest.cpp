/*
 * Checks how the session manager ties the screen mode, the lighting, the selections and the
 * visibility of the controls to the container on show. The fixture starts a career stage in which
 * the real manager is registered, and the tests ask for changes through Data() and read the
 * results back there. A container is shown with WorkOnContainer followed by a frame, and only then
 * is the mode read. Requests can be refused, and a refused mode leaves the current one in place.
 */
#include "ui/session/GameSessionManager.h"

#include "contracts/containers/AquariumTypes.h"
#include "contracts/containers/NurseryTypes.h"
#include "contracts/screen/IHudManager.h"
#include "contracts/screen/IInputManager.h"
#include "contracts/trade/TradeResults.h"
#include "contracts/widgets/ToggleEncapsulationV2Callbacks.h"
#include "core/ui/IUIContext.h"
#include "game/containers/habitats/Habitat.h"
#include "game/containers/habitats/Habitats.h"
#include "game/containers/nurseries/Nurseries.h"
#include "game/core/GameHost.h"
#include "game/core/StartUp.h"
#include "game/creatures/Creature.h"
#include "game/decorations/Decoration.h"
#include "game/decorations/Decorations.h"
#include "game/placed/Gravel.h"
#include "support/game/OwnedTank.h"

#include <gtest/gtest.h>

#include <map>
#include <memory>
#include <string>

namespace kt7 {
namespace {

using enum GameUIModes;

class Session : public testing::Test {
protected:
    Session()
        : stage({.Configure =
                     [](StartUp& startUp) {
                         // Registering the concrete class for the interface is what lets Manager()
                         // cast the context's session manager back to GameSessionManager.
                         startUp.Use<IGameSessionManager>([] { return std::make_shared<GameSessionManager>(); });
                     },
                 .ContentFolder = CONTENT_FOLDER}) {}

    // The cast is to a reference, so a session manager of another type throws std::bad_cast here
    // instead of giving a null pointer.
    GameSessionManager& Manager() { return dynamic_cast<GameSessionManager&>(*stage.UIContext().SessionManager()); }
    IGameSessionManagerIUIData& Data() { return Manager().UIData(); }
    // The frame after WorkOnContainer gives the session its turn to react, so callers can read
    // AquariumView straight afterwards.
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
    EXPECT_FALSE(mode.Request(AquariumFeed)); // there is no tank
    Aquarium& tank = ShowTank();
    EXPECT_EQ(Mode(), AquariumView);

    // Night is asked for while the tank is merely watched. Feeding keeps it, but AquariumEditDeco
    // puts the light back to day and refuses a new request for night while it lasts.
    const auto night = [&] { return Data().LightingMode().Mode().Get() == GameLightingModes::NightMode; };
    EXPECT_TRUE(Data().LightingMode().Request(GameLightingModes::NightMode, true));
    EXPECT_TRUE(mode.Request(AquariumFeed));
    EXPECT_TRUE(night());
    // The toggle is a second way to the same mode: it reads true while AquariumFeed is on, and
    // setting it to false goes back to AquariumView.
    const auto feeding = mode.GetNewToggleEncapsulationCallbackFeedModeV2();
    EXPECT_TRUE(feeding->Get());
    EXPECT_TRUE(feeding->SetAndReturnIfSet(false));
    EXPECT_EQ(Mode(), AquariumView);
    EXPECT_TRUE(mode.Request(AquariumEditDeco));
    EXPECT_FALSE(night()); // editing needs daylight
    EXPECT_FALSE(Data().LightingMode().Request(GameLightingModes::NightMode, true));

    stage.Game().StopWorkingOnContainer(tank);
    stage.Frame();
    EXPECT_EQ(Mode(), None);
}

// Requests every mode in every place: which requests are granted, and what is selected and lit then.
TEST_F(Session, EachScreenIsGivenWhereItBelongs) {
    GameBase& game = stage.Game();
    Aquarium& tank = tests::OwnTank(game);
    const auto nursery = game.Nurseries()
                             .GetTheOnePrototype(ILogicNurseryPrototypeNurseryTypes::Rect)
                             ->GetDefaultCreationParameters()
                             .Create(game);
    // The nursery is put straight into the game's list instead of being bought, so funds and level
    // play no part in this test.
    game.Nurseries().Items().Restore(nursery);
    const std::pair<const char*, ContainerBase*> places[] = {
        {"tank", &tank}, {"nursery", nursery.get()}, {"habitat", game.Habitats().TheItems()[0].get()}};
    std::map<std::string, std::string> given;
    for (const auto& [name, place] : places) {
        place->WorkOnContainer();
        stage.Frame();
        for (const GameUIModes wanted : platform::EnumValues<GameUIModes>()) {
            const GameUIModes before = Mode();
            // Night is tried anew before each request. The answer is dropped because the mode left
            // by the last pass may refuse it; what counts is that it is day afterwards in modes
            // other than the three for watching.
            static_cast<void>(Data().LightingMode().Request(GameLightingModes::NightMode, false));
            // CanRequest is asked before Request, since a granted request changes the mode from
            // which the answer is worked out.
            const bool can = Data().UIMode().CanRequest(wanted);
            EXPECT_EQ(Data().UIMode().Request(wanted), can);
            EXPECT_EQ(Mode(), can ? wanted : before);
            // The names are collected in the order in which EnumValues gives them, each followed
            // by a space. The expected texts below therefore end with a space and depend on the
            // order of the enumeration.
            if (can) given[name] += platform::EnumName(wanted) + " ";

            const bool watches = Mode() == AquariumFeed || Mode() == AquariumKnock || Mode() == AquariumView;
            if (!watches) {
                EXPECT_EQ(Data().LightingMode().Mode().Get(), GameLightingModes::DayMode);
            }
            const auto isSelected = [&](auto* mode) { return mode->Selection().Get().lock() != nullptr; };
            const bool inTank = place == &tank;
            // Gravel and light are selected by entering their mode. After a refused request the
            // former mode still decides, so a refusal during AquariumEditGravel leaves the gravel
            // selected.
            EXPECT_EQ(isSelected(Data().EditGravelMode()), inTank && Mode() == AquariumEditGravel);
            EXPECT_EQ(isSelected(Data().EditLightMode()), inTank && Mode() == AquariumEditLight);
        }
    }
    EXPECT_EQ(given["tank"], "AquariumEditCreatures AquariumEditDeco AquariumEditGravel AquariumEditBackground "
                             "AquariumFeed AquariumKnock AquariumView "); // light and moss aren't learnt yet
    EXPECT_EQ(given["nursery"], "NurseryGeneral NurseryEditCreatures ");
    EXPECT_EQ(given["habitat"], "HabitatGeneral HabitatPhoto HabitatCatch ");
}

TEST_F(Session, SelectionsFollowTheListsOfTheirTank) {
    AquariumCreationData data = tests::NewTankData(stage.Game());
    data.Decorations.resize(2);
    for (DecorationCreationData& decoration : data.Decorations) decoration.Prototype = Identifier("dpd1");
    Aquarium& tank = tests::OwnTank(stage.Game(), data);
    tank.WorkOnContainer();
    stage.Frame();
    ASSERT_TRUE(Data().UIMode().Request(AquariumEditGravel));
    const std::shared_ptr<Gravel> gravel = Data().EditGravelMode()->Selection().Get().lock();
    ASSERT_TRUE(gravel);
    // The replacement comes from a second tank. The selection must move to the new object by
    // itself, with no new request for the mode.
    const auto other = tests::OwnTank(stage.Game()).Gravels().TheItems()[0];
    ASSERT_TRUE(tank.Gravels().Replace(gravel.get(), other));
    EXPECT_EQ(Data().EditGravelMode()->Selection().Get().lock(), other);

    ASSERT_TRUE(Data().UIMode().Request(AquariumEditDeco));
    const auto selected = [&] { return Data().EditDecorationMode().Selection().Get().lock(); };
    const auto first = tank.Decorations().TheItems()[0], second = tank.Decorations().TheItems()[1];
    Data().EditDecorationMode().SetSelection(second.get());
    // Three events are told apart here: removing the first decoration leaves the second selected,
    // leaving AquariumEditDeco drops the selection, and clearing the list drops it while the mode
    // stays.
    EXPECT_EQ(tank.Decorations().Remove(first.get()), RemoveResults::Success);
    EXPECT_EQ(selected(), second); // another decoration was removed
    ASSERT_TRUE(Data().UIMode().Request(AquariumView));
    EXPECT_EQ(selected(), nullptr);
    ASSERT_TRUE(Data().UIMode().Request(AquariumEditDeco));
    Data().EditDecorationMode().SetSelection(second.get());
    tank.Decorations().Clear();
    EXPECT_EQ(selected(), nullptr);
    EXPECT_EQ(Data().EditGravelMode()->Selection().Get().lock(), nullptr);

    ASSERT_TRUE(Data().UIMode().Request(AquariumEditGravel));
    // The tank is sold while its gravel is being edited, so after a frame both the selection and
    // the mode must have let go of it.
    ASSERT_EQ(stage.Game().Aquariums().Sell(&tank).Value(), SellResults::Success);
    stage.Frame();
    EXPECT_EQ(Data().EditGravelMode()->Selection().Get().lock(), nullptr);
    EXPECT_NE(Mode(), AquariumEditGravel);
}

TEST_F(Session, NoSelectionNamesWhatIsGone) {
    Aquarium& tank = ShowTank();
    EXPECT_EQ(Data().EditGravelMode()->Selection().Get().lock(), nullptr);
    ASSERT_TRUE(Data().UIMode().Request(AquariumEditGravel));
    EXPECT_NE(Data().EditGravelMode()->Selection().Get().lock(), nullptr);
    EXPECT_FALSE(Data().EditGravelMode()->RequestRecolorMode(EditGravelRecolorModes::Index1)); // not yet learnt

    ASSERT_TRUE(Data().UIMode().Request(AquariumEditCreatures));
    EXPECT_EQ(Data().EditGravelMode()->Selection().Get().lock(), nullptr);
    const auto kinds = tank.GetAvailableCreaturePrototypesShop();
    ASSERT_FALSE(kinds.empty());
    // This shared pointer keeps the creature alive after its removal from the tank. The selection
    // is then empty because it was reset, not because a weak pointer expired.
    const auto creature = std::shared_ptr<Creature>(
        tank.BuyCreatureViaPrototype(*kinds.front(), MaturityStates::Juvenile, nullptr).Value2());
    ASSERT_NE(creature, nullptr);
    Data().EditCreatureMode().SetSelection(creature.get());
    EXPECT_EQ(Data().EditCreatureMode().Selection().Get().lock(), creature);
    EXPECT_EQ(tank.Creatures().Remove(creature.get()), RemoveResults::Success);
    EXPECT_EQ(Data().EditCreatureMode().Selection().Get().lock(), nullptr);

    // Gravel is selected again so that stopping the game has something to drop. Without a game,
    // the request for a screen is refused, while the one for the display mode is still granted.
    ASSERT_TRUE(Data().UIMode().Request(AquariumEditGravel));
    EXPECT_NE(Data().EditGravelMode()->Selection().Get().lock(), nullptr);
    GameBase& game = stage.Game();
    Manager().StopPlayingGame(game);
    EXPECT_EQ(Data().EditGravelMode()->Selection().Get().lock(), nullptr);
    EXPECT_FALSE(Data().UIMode().Request(AquariumView));
    EXPECT_TRUE(Data().GfxDisplayMode().Request(GameGfxDisplayModes::TwoD, false));
    Manager().PlayGame(game);
}

TEST_F(Session, AnotherViewOfATankIsSaved) {
    ShowTank();
    using enum GameGfxDisplayModes;
    for (const GameGfxDisplayModes mode : {ThreeD, TwoD}) {
        ASSERT_TRUE(stage.Game().SaveLocally().Success());
        // The mark must be clear at this point, or the check after the request couldn't show that
        // the change of view set it.
        ASSERT_FALSE(stage.Game().SaveMightBeDirty());
        EXPECT_TRUE(Data().GfxDisplayMode().Request(mode, true));
        EXPECT_TRUE(stage.Game().SaveMightBeDirty());
    }
}

TEST_F(Session, ControlsHideWhenThePlayerRestsAndComeBack) {
    ShowTank();
    const auto state = [&] { return Data().UIModeDisplayState().State().Get(); };
    using enum GameUIModeDisplayStates;
    ASSERT_TRUE(Data().UIModeDisplayState().Request(PartiallyHidden));
    // The waits bracket five seconds. The tap comes at 4.9 and starts the count anew, so at 9.8
    // the controls are still there; another 0.2 makes 5.1 since the tap and hides them.
    stage.Play(4.9);
    Manager().HandleTap({}, IInputManagerTapSources::Finger); // the controls stay for five more seconds
    stage.Play(4.9);
    EXPECT_EQ(state(), PartiallyHidden);
    stage.Play(0.2);
    EXPECT_EQ(state(), FullyHidden);
    Manager().HandleDoubleTap({}, IInputManagerTapSources::Finger); // has no effect
    EXPECT_EQ(state(), FullyHidden);
    Manager().HandleOneDownMovement({});
    EXPECT_EQ(state(), PartiallyHidden);
}

TEST_F(Session, FingersMoveATankOnceItIsBuilt) {
    ShowTank();
    IHudManager& hud = *stage.UIContext().HudManager();
    OneDownMovementInfoWithDelta drag;
    drag.ScreenPositionNow = {300, 0};
    TwoDownMovementInfoWithDelta pinch;
    pinch.TwoPointersDownGestureType = IInputManagerTwoPointersDownGestureTypes::Pinch;
    // The same two gestures are offered twice. Right after the tank is shown both are turned down,
    // and two seconds later both go to the graphics, so the difference comes from time and not
    // from the input.
    EXPECT_EQ(hud.HandleOneDownMovement(drag), IInputHandlerHandleOneDownMovementResults::NotHandled);
    EXPECT_EQ(hud.HandleTwoDownMovement(pinch), IInputHandlerHandleTwoDownMovementResults::NotHandled);
    stage.Play(2);
    EXPECT_EQ(hud.HandleOneDownMovement(drag), IInputHandlerHandleOneDownMovementResults::HandledByGfx);
    EXPECT_EQ(hud.HandleTwoDownMovement(pinch), IInputHandlerHandleTwoDownMovementResults::HandledByGfx);
}

TEST_F(Session, NothingPassesToTheNextGame) {
    struct Filters final : IWindowSessionData {};
    Aquarium& tank = ShowTank();
    CreaturePrototype& kind = *tank.GetAvailableCreaturePrototypesShop().front();
    Manager().VariousLogic().HandleCreaturePrototypeNewlyCollected(kind);
    // The kind is reported twice on purpose: it must count once, both in the total and for the
    // kind itself.
    Manager().VariousLogic().HandleCreaturePrototypeNewlyCollected(kind);
    EXPECT_EQ(Manager().VariousLogic().UnviewedInCollection()->Count().Get(), 1);
    EXPECT_EQ(Manager().VariousLogic().UnviewedInCollection()->CountOf({&kind}), 1);
    Manager().WindowData().Remember(ModalWindowTypes::Shop, std::make_shared<Filters>());
    EXPECT_NE(Manager().WindowData().Get<Filters>(ModalWindowTypes::Shop), nullptr);

    // Both stores are filled by now, so the zero and the null below show that the change of game
    // emptied them.
    stage.Game().StartAnotherNewGame();
    stage.Play(1);
    EXPECT_EQ(Manager().VariousLogic().UnviewedInCollection()->Count().Get(), 0);
    EXPECT_EQ(Manager().WindowData().Get(ModalWindowTypes::Shop), nullptr);
}

} // namespace
} // namespace kt7
