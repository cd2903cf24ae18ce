/*
 * Checks that what the HUD offers for a selected fish or decoration follows that object, and that
 * photo missions end correctly when photos arrive late. The tests enter a tank, request a mode,
 * set the selection through the session and look up buttons by the names of their nodes. Some time
 * is played after each change before the HUD is examined. The photo tests replace the habitat's
 * graphics with a camera that keeps every photo open, so a test can report the results in any
 * order.
 */
#include "contracts/gfx/GfxGameEnums.h"
#include "contracts/items/LockStates.h"
#include "contracts/managers/IGameSessionManagerIUIData.h"
#include "contracts/missions/HabitatTakePictureRatings.h"
#include "contracts/screen/IParticleManager.h"
#include "contracts/screen/IToastManager.h"
#include "contracts/windows/IModalWindowManager.h"
#include "contracts/windows/ModalWindowTypes.h"
#include "core/async/DelayedValueWithCode.h"
#include "core/observables/IObservableObject.h"
#include "core/texts/IString.h"
#include "core/ui/IUIContext.h"
#include "game/creatures/Creature.h"
#include "game/decorations/Decoration.h"
#include "game/decorations/Decorations.h"
#include "game/headless/ScreenshotImplDummy.h"
#include "game/missions/main/MainMissionTimeBasedHabitatTakePicture.h"
#include "game/modes/GameReal.h"
#include "platform/maths/Random.h"
#include "platform/scene/SceneObject.h"
#include "platform/ui/Control.h"
#include "platform/ui/RectTransform.h"
#include "support/game/OwnedTank.h"
#include "support/game/ScriptedGraphics.h"
#include "support/ui/HudTest.h"
#include "ui/encapsulations/creatures/EditCreatureEncapsulation.h"
#include "ui/encapsulations/decorations/EditDecorationEncapsulation.h"
#include "ui/huds/ChosenMark.h"
#include "ui/huds/CreatureMarkers.h"
#include "ui/huds/HudControl.h"
#include "ui/manager/UIManager.h"
#include "ui/widgets/controls/ButtonReplacementV2.h"

#include <algorithm>
#include <map>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace kt7 {
namespace {

using enum GameUIModes;

// Selects objects directly in the session's edit mode, without a tap in the scene, so these tests
// depend on the HUD's reaction and not on hitting a swimming fish.
class HudChoices : public tests::HudTest {
protected:
    // The pause belongs to the selection: callers examine the buttons right afterwards and need
    // the HUD to have caught up.
    void Choose(Creature* fish) {
        Session().EditCreatureMode().SetSelection(fish);
        Play(0.5);
    }
    // Returns the positions of the buttons for the selected object, by name.
    std::map<std::string, platform::Vector3> Tools() {
        // Two of these maps are equal only if the same names have exactly the same positions, so
        // one comparison finds buttons that moved, appeared or vanished.
        std::map<std::string, platform::Vector3> places;
        for (const HudControl* const tool : Node("WhileChosen").GetAllInChildren<HudControl>(false))
            places[tool->Owner().Name()] = tool->Owner().Transform().Position();
        return places;
    }
    // The node must exist and have a control in it, as the result of the search is used without a
    // check.
    bool CanPress(std::string_view name) {
        return Node(name).GetInChildren<platform::Control>({}, false)->Interactable();
    }
};

// Whatever happens to the selected fish, the buttons act on this fish and stay in place. The coins that fly after a
// sale are those that the player gets.
TEST_F(HudChoices, ToolsBelongToTheChosenFish) {
    Aquarium& tank = TankWithFish(3);
    Enter(tank);
    Request(AquariumEditCreatures);
    EXPECT_FALSE(IsShown("ButtonSelectionDelete"));
    // Looks the fish up anew on each call. Once a fish has left the tank, `fish(0)` is another
    // one, so the steps below can go on using the same index.
    const auto fish = [&tank](int index) { return tank.Creatures().TheItems()[static_cast<size_t>(index)]; };
    Choose(fish(0).get());
    EXPECT_FALSE(IsShown("ButtonAdd"));
    EXPECT_TRUE(IsShown("Corners"));
    const auto places = Tools();

    // Keeps hold of the first fish while the selection changes, so it can be unlocked later
    // whatever is selected then.
    EditCreatureEncapsulation locked(fish(0));
    EXPECT_EQ(locked.RequestLockState(tank, LockStates::Locked).Value(), LockResults::Success);
    Play(0.5);
    EXPECT_FALSE(CanPress("ButtonSelectionDelete"));
    // The other fish was not locked, so the button must be free again: the lock belongs to the
    // fish and not to the button.
    Choose(fish(1).get());
    EXPECT_TRUE(CanPress("ButtonSelectionDelete"));
    Choose(fish(0).get());
    EXPECT_EQ(locked.RequestLockState(tank, LockStates::Unlocked).Value(), LockResults::Success);
    career.stage.Play(86400, 0.01); // it has grown, and may breed
    Play(0.5);
    EXPECT_TRUE(CanPress("ButtonSelectionDelete"));
    // Neither the lock, nor the change of selection, nor the long time in between may have moved a
    // button.
    EXPECT_EQ(Tools(), places);

    int64_t flown = 0;
    // Keeps the highest number reported, so it does not matter what the value is when the test
    // compares it after the flight.
    career.stage.UIContext().ParticleManager()->CoinsFlying().Listen(
        Action<int64_t>(Fn([&flown](int64_t now) { flown = std::max(flown, now); })), true);
    const BigInt before = Game().Funds().Coins().Get();
    IToastManager& toasts = *career.stage.UIContext().ToastManager();
    // Several messages are shown before the sale, so the later check fails if any of them is still
    // on the screen.
    for (const char* text : {"Welcome!", "Has grown", "Is happy"}) toasts.ShowToast(AsDirectString(text));
    Press("ButtonSelectionDelete", 0.5);
    // The sale may ask first. If a window is open, its button 1 is pressed, otherwise the sale has
    // already gone through.
    if (career.Windows().OpeningOrOpenModalWindowCount() > 0) career.Press(1), Play(0.5);
    EXPECT_EQ(tank.Creatures().Count(), 2);
    Play(1.5);
    EXPECT_FALSE(toasts.IsShown()) << "what was said of it ends with the sale";
    // Must be checked along with the next line: without any sale both sides there would be zero
    // and equal.
    EXPECT_GT(flown, 0);
    EXPECT_EQ(Game().Funds().Coins().Get() - before, BigInt(flown));
    EXPECT_FALSE(IsShown("ButtonSelectionDelete"));
    EXPECT_FALSE(IsShown("Corners"));
    EXPECT_TRUE(IsShown("ButtonAdd"));

    // Two fish leave the tank without the HUD's buttons: one is moved to the storage, the other is sold, as in the
    // list.
    Choose(fish(0).get());
    // This goes around the HUD, so it learns of the loss only from the tank. The marks around the
    // selection must vanish all the same.
    EditCreatureEncapsulation(fish(0)).MoveToStorageWithUIIntegration(tank, career.stage.UIContext(), {});
    Play(0.5);
    EXPECT_FALSE(IsShown("Corners"));
    Choose(fish(0).get());
    EditCreatureEncapsulation(fish(0)).SellInWithUIIntegration(tank, career.stage.UIContext(), {});
    Play(0.5);
    if (career.Windows().OpeningOrOpenModalWindowCount() > 0) career.Press(1), Play(0.5);
    // One of the three fish was sold by button, one was stored and one was sold here, so none is
    // left.
    EXPECT_EQ(tank.Creatures().Count(), 0);
    EXPECT_FALSE(IsShown("Corners"));
    Press("ButtonBack"); // the button is called "Done" now
    EXPECT_EQ(Current(), HudTypes::AquariumView);
}

// A lock button is among the buttons for the selected object. While the object is locked, it can't be sold, and another
// button explains why.
TEST_F(HudChoices, WhatIsLockedIsNotSoldByAccident) {
    Aquarium& tank = TankWithFish(1);
    // The purchase's result is dropped on purpose, as the test takes the piece from the tank's
    // list below.
    static_cast<void>(
        tank.BuyDecorationViaPrototype(*Game().Decorations().GetTheOnePrototype(Identifier("dpd10")), nullptr));
    const std::shared_ptr<Creature> fish = tank.Creatures().TheItems()[0];
    const std::shared_ptr<Decoration> piece = tank.Decorations().TheItems()[0];
    // Works for fish and decorations alike through `ILockable`. Just the name of the lock button
    // differs between the two modes.
    const auto check = [this](ILockable& chosen, std::string_view lock) {
        const HudButton& sell = *Node("ButtonSelectionDelete").Get<HudButton>();
        // The first toggle locks and the second unlocks, so the object must be unlocked at the
        // start and is left that way.
        for (const bool isLocked : {true, false}) {
            Toggle(lock);
            Play(0.5);
            EXPECT_EQ(LockStateExtensions::IsLocked(chosen.LockState().Get()), isLocked) << lock;
            EXPECT_EQ(CanPress("ButtonSelectionDelete"), !isLocked) << lock;
            // The explaining button is active exactly while the sale is barred, so the player is
            // never left with a dead button and no reason.
            EXPECT_EQ(sell.ButtonWhy->Owner().Active(), isLocked) << lock;
        }
    };
    Enter(tank);
    Request(AquariumEditCreatures);
    Choose(fish.get());
    check(*fish, "ToggleSelectionLockState");
    // The mode has to change before the selection is set, because each mode has its own selection
    // and buttons.
    Request(AquariumEditDeco);
    Session().EditDecorationMode().SetSelection(piece.get());
    Play(0.5);
    check(*piece, "ToggleLockState");
}

// A decoration that is locked in its own window can't be moved or turned in the tank. Once it is unlocked there, it can
// at once.
TEST_F(HudChoices, ALockedPieceStandsStill) {
    Aquarium& tank = TankWithFish(0);
    static_cast<void>(
        tank.BuyDecorationViaPrototype(*Game().Decorations().GetTheOnePrototype(Identifier("dpd10")), nullptr));
    const std::shared_ptr<Decoration> piece = tank.Decorations().TheItems()[0];
    Enter(tank);
    Request(AquariumEditDeco);
    Session().EditDecorationMode().SetSelection(piece.get());
    Play(0.5);
    EXPECT_TRUE(CanPress("ToggleSelectionEditModeMove"));
    for (const LockStates wanted : {LockStates::Locked, LockStates::Unlocked}) {
        // The lock changes while a window lies over the HUD, and the buttons are examined after it
        // has closed. The HUD must therefore take up a change that was made while it was covered.
        career.UI().ShowInfoMessage(AsDirectString("its window"), {}, {});
        Play(0.5);
        EXPECT_EQ(EditDecorationEncapsulation(piece).RequestLockState(tank, wanted).Value(), LockResults::Success);
        career.Windows().CloseAllModalWindows();
        Play(1);
        const bool isFree = wanted == LockStates::Unlocked;
        EXPECT_EQ(CanPress("ToggleSelectionEditModeMove"), isFree);
        // Locking has to end the running edit mode as well as disable its button. After unlocking,
        // a mode is active again without a new selection.
        EXPECT_EQ(Session().EditDecorationMode().SelectionEditMode().Get() == IGfxDecorationGfxSelectionEditMode::None,
                  !isFree);
    }
}

// Every fish that has a body must have a marker over it, wherever it swims. Others must have none.
TEST_F(HudChoices, MarkersFollowTheFish) {
    Aquarium& tank = TankWithFish(50);
    Enter(tank);
    Request(AquariumEditCreatures);
    const auto check = [&](int wanted) {
        // One frame is enough for the markers to follow the tank, and no longer pause is granted.
        career.Frame();
        const auto markers = Node("Markers").Transform().Children();
        const auto isShown = [](const platform::Transform* marker) { return marker->Owner().ActiveInHierarchy(); };
        // Counts visible markers rather than children, since hidden ones may remain under the
        // node.
        EXPECT_EQ(std::ranges::count_if(markers, isShown), wanted);
        for (const platform::Transform* const marker : markers)
            if (isShown(marker)) {
                EXPECT_NE(marker->Position().XY(), platform::Vector2(0, 15));
            }
    };
    check(50);
    // Sells from the middle of the list, where the fish behind move up. Before the last of the 20
    // sales 31 fish are left, so index 7 always exists.
    for (int i = 0; i < 20; ++i) static_cast<void>(tank.SellCreature(tank.Creatures().TheItems()[7].get()));
    check(30);
    // The markers must survive the change to another mode that shows them, and go away in the
    // plain view.
    Request(AquariumFeed);
    check(30);
    Request(AquariumView);
    EXPECT_FALSE(IsShown("Marker"));
}

// Photo missions in which the test decides when each photo is ready.
class PhotoMissions : public tests::HudTest {
protected:
    using Screenshot = std::shared_ptr<IScreenshot>;
    using Pictures = std::vector<std::shared_ptr<DelayedExecuterClass<Screenshot>>>;

    // A habitat without real graphics whose photos stay unfinished until the test reports a
    // result.
    struct Camera final : GfxHabitatDummy {
        Camera(ConnectionToGfxDummy& connection, ILogicHabitat& habitat, std::span<const uint8_t> data,
               std::shared_ptr<Pictures> pictures)
            : GfxHabitatDummy(connection, habitat, data), connection(connection), pictures(std::move(pictures)) {}
        // Hands out a value that is still open and keeps its executer in the list. The index in
        // the list is thus the order in which the photos were taken, which `Answer` relies on.
        std::shared_ptr<IDelayedValue<Screenshot>> GetScreenshotDelayed(ScreenshotUseCases, bool,
                                                                        const std::optional<platform::Rect>&) override {
            pictures->push_back(std::make_shared<DelayedExecuterClass<Screenshot>>(connection.DelayedContext(),
                                                                                   ExecutionModes::MainThreadNow));
            return pictures->back()->AsDelayedValue();
        }
        ConnectionToGfxDummy& connection;
        // Shared with the fixture, which must empty the same list and not exchange it, or new
        // photos would go where the test does not look.
        const std::shared_ptr<Pictures> pictures;
    };

    // The list comes in as a parameter because the base class is initialised before the member
    // `pictures`, and its graphics factory already needs the list.
    explicit PhotoMissions(const std::shared_ptr<Pictures>& made = std::make_shared<Pictures>())
        : HudTest({.Graphics =
                       [made] {
                           const auto graphics = std::make_shared<tests::ScriptedGraphics>();
                           // Passes on whatever arguments a habitat is created with and adds the
                           // list, so each habitat of this game gets the camera.
                           graphics->makeHabitat = [made](auto&&... creation) {
                               return std::make_unique<Camera>(creation..., made);
                           };
                           return graphics;
                       }}),
          pictures(made) {}

    // Finishes a photo. `how` is g for a good one, b for a bad one, n for none.
    void Answer(size_t shot, char how) {
        // The scripted chance decides whether the photo is good (0.0) or bad (0.5), so it must be
        // set before the result is reported. For a missing photo the result is null.
        career.stage.world.Chance().Script({how == 'g' ? 0.0 : 0.5});
        (*pictures)[shot]->ReportResult(how == 'n'
                                            ? nullptr
                                            : std::make_shared<ScreenshotImplDummy>(
                                                  "", ScreenshotUseCases::HabitatMissionPhoto, "test/thumbFish2"));
        Play(0.2);
    }

    const std::shared_ptr<Pictures> pictures;
};

// Two photos are taken at once. The mission must end only once, and is won if one of them is good.
TEST_F(PhotoMissions, NoGoodShotIsLost) {
    using enum ModalWindowTypes;
    // Letter i of `Shots` is the result of photo i, also when the second one is reported first.
    struct Case {
        std::string_view Shots;
        bool SecondComesFirst, TimeRunsOut;
        ModalWindowTypes EndsWith;
    };
    // In "bg" with the time over, the bad photo arrives while the good one is still open, so the
    // mission must wait for it and then be won. In "bn" one photo is bad, the other is missing and
    // time is left, so no window opens and the mission goes on.
    const Case cases[] = {
        {"gb", false, false, MissionTakePictureEndWon},
        {"gb", true, false, MissionTakePictureEndWon},
        {"bg", false, true, MissionTakePictureEndWon},
        {"gn", false, true, MissionTakePictureEndWon},
        {"bb", false, false, MissionTakePictureTaken},
        {"bb", true, true, MissionTakePictureEndLost},
        {"bn", false, false, None},
        {"nn", false, true, MissionTakePictureEndLost},
    };
    for (const Case& each : cases) {
        SCOPED_TRACE(std::string(each.Shots) + (each.SecondComesFirst ? ", second first" : "") +
                     (each.TimeRunsOut ? ", time over" : ""));
        auto& mission =
            dynamic_cast<MainMissionTimeBasedHabitatTakePicture&>(Begin(IMainMissionTypes::TakePictureTimeBased));
        // The list is shared by all cases, and the photos of this case must start at index 0
        // again.
        pictures->clear();
        auto* const shutter = Node("Action").GetInChildren<platform::Button>({}, false);
        // Both clicks come without a frame between them, so the second photo is requested while
        // the first is still open.
        for (int taps = 0; taps < 2; ++taps) shutter->Clicked();
        Play(0.2);
        ASSERT_EQ(pictures->size(), 2u);
        EXPECT_EQ(mission.ShotsUnderWay(), 2);
        // Puts the time far over the limit while both photos are on their way.
        if (each.TimeRunsOut) mission.TheRuntimeData().TimePlayedInSeconds = 1e6;
        for (const size_t shot : {each.SecondComesFirst ? 1 : 0, each.SecondComesFirst ? 0 : 1}) {
            // Checked before each answer, also the second: as long as a photo is open, the mission
            // must not be lost, even if the first was bad and the time is over.
            EXPECT_FALSE(career.Windows().IsTopmost(MissionTakePictureEndLost));
            Answer(shot, each.Shots[shot]);
        }
        Play(1);
        // The right side becomes 1 or 0, so a second window on top of the expected one fails too.
        EXPECT_EQ(career.Windows().OpeningOrOpenModalWindowCount(), each.EndsWith != None);
        if (each.EndsWith != None) {
            EXPECT_TRUE(career.Windows().IsTopmost(each.EndsWith));
        }
        CloseWindows();
        // A mission that did not end, as in "bn", would otherwise still be running when the next
        // case begins its own.
        if (Game().CurrentMissionOrNull()) Game().CurrentMissionOrNull()->Stop();
        Play(0.5);
    }
}

} // namespace
} // namespace kt7
