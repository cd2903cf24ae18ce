/*
 * Checks in which order the UI and a container's graphics twin learn that the container is shown,
 * changed, left and destroyed. Recording versions of the twin, the session manager and the list
 * callbacks write lines into one story that the fixture owns and passes to them by reference. The
 * tests act on a container and compare the lines heard since the last reading. Leaving a container
 * and ending its twin are separate steps: the end may come in a later frame or when the game
 * stops, so the tests let some time pass with Play() between the two.
 */
#include "contracts/gfx/GfxGameEnums.h"
#include "game/containers/aquariums/SpecialAquariums.h"
#include "game/containers/habitats/Habitats.h"
#include "game/core/StartUp.h"
#include "game/decorations/Decoration.h"
#include "game/missions/Missions.h"
#include "game/missions/main/MainMissionTimeBased.h"
#include "game/standins/GameSessionManagerStandIn.h"
#include "support/game/OwnedTank.h"
#include "support/game/ScriptedGraphics.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <string>
#include <utility>
#include <vector>

namespace kt7 {
namespace {

using testing::ElementsAre;
using Story = std::vector<std::string>;

// Records the changes of a list of decorations, each as "WHO: added" and the like.
template <class T>
struct HearingList final : IListOfCallbacks<T> {
    HearingList(Story& heard, std::string who) : story(heard), who(std::move(who)) {}
    void Say(const std::string& what) { story.push_back(who + ": " + what); }
    void OnAdded(T&) override { Say("added"); }
    void OnRemoved(T&) override { Say("removed"); }
    void OnSwapped(T&, T&) override { Say("swapped"); }
    void OnMovedLeft(T&) override { Say("moved left"); }
    void OnMovedRight(T&) override { Say("moved right"); }
    void OnReplaced(T&, T&) override { Say("replaced"); }
    // Records how many items were removed, so one call for the whole list can be told from a call
    // for each item.
    void OnCleared(const std::vector<T*>& items) override { Say("cleared of " + std::to_string(items.size())); }
    Story& story;
    const std::string who;
};

// A twin that records when it is shown, stopped and destroyed.
template <class TTwin, class TLogic>
struct Hearing : TTwin {
    // Keeps a reference to the story, which therefore has to outlive the twin.
    Hearing(Story& heard, ConnectionToGfxDummy& connection, TLogic& container, std::span<const uint8_t> data)
        : TTwin(connection, container, data), story(heard) {}
    // The three overrides only record and don't call the base twin.
    void WorkOnContainer() override { story.push_back("twin shows"); }
    void StopWorkingOnContainerOrPlayingGame() override { story.push_back("twin stops"); }
    void DestroyContainerOrGame() override { story.push_back("twin ends"); }
    Story& story;
};
struct HearingTank final : Hearing<GfxAquariumDummy, ILogicAquarium> {
    using Hearing::Hearing;
    IListOfLogicDecorationsCallbacks* ListOfDecorationsCallbacks() override { return &decorations; }
    // The inherited constructor doesn't mention this member, so this initialiser is used. It runs
    // after the base class has bound the story.
    HearingList<ILogicDecoration> decorations{story, "twin"};
};
struct HearingSession final : GameSessionManagerStandIn {
    explicit HearingSession(Story& heard) : story(heard) {}
    // Records before it calls the base, so the UI's line precedes anything that the base call sets
    // off. Stopping works the same way.
    void WorkOnContainer(ContainerBase& container) override {
        story.push_back("UI shows");
        GameSessionManagerStandIn::WorkOnContainer(container);
    }
    void StopWorkingOnContainer(ContainerBase& container) override {
        story.push_back("UI stops");
        GameSessionManagerStandIn::StopWorkingOnContainer(container);
    }
    // Gives the same list whichever container is current, so the lines say "UI" but not which
    // container changed.
    IListOfCallbacks<Decoration>& ListOfDecorationsCallbacksForCurrentContainer() override { return decorations; }
    Story& story;
    HearingList<Decoration> decorations{story, "UI"};
};

// True for the habitats that each game has from the start.
bool IsShallow(ILogicHabitatPrototype& prototype) {
    return HabitatAbstractedTypeExtensions::AlwaysAddAutomatically(
        HabitatTypeExtensions::GetAbstractedType(prototype.HabitatType()));
}

class ContainerEndsTest : public testing::Test {
protected:
    // Returns the lines so far and leaves the story empty. Calling it without using the result
    // skips lines that a test isn't about.
    Story Heard() { return std::exchange(story, {}); }
    // Shows another player's tank, which only the game keeps alive.
    void Visit() {
        auto tank = AquariumCreationParameters(tests::NewTankData(stage.Game())).CreateForPublished(stage.Game(), {});
        // With this flag it is enough to leave the tank to end it, without a sale.
        tank->AsAquarium().RemoteControl().SetAutoDestroyAfterStopWorkingOn(true);
        tank->AsAquarium().WorkOnContainer();
    }

    // Declared before the stage and so destroyed after it, because twins and session write into
    // the story for as long as the stage lives.
    Story story;
    tests::CareerStage stage{{.Configure = [this](StartUp& startUp) {
        startUp.Use<IConnectionToGfx>([this] {
            const auto graphics = std::make_shared<tests::ScriptedGraphics>();
            graphics->makeAquarium = [this](auto&&... creation) {
                return std::make_unique<HearingTank>(story, creation...);
            };
            // The line doesn't name the decoration, so two that end together give two equal lines.
            graphics->onDecorationEnds = [this] { story.push_back("decoration ends"); };
            // The return type is spelled out because the two branches return pointers to different
            // classes.
            graphics->makeHabitat = [this](auto& connection, auto& habitat, auto data) -> std::unique_ptr<IGfxHabitat> {
                // These habitats exist without a test asking for them, so they get a twin that
                // records nothing and can't mix its lines into the story.
                if (IsShallow(*habitat.HabitatPrototype()))
                    return std::make_unique<GfxHabitatDummy>(connection, habitat, data);
                return std::make_unique<Hearing<GfxHabitatDummy, ILogicHabitat>>(story, connection, habitat, data);
            };
            return graphics;
        });
        startUp.Use<IGameSessionManager>([this] { return std::make_shared<HearingSession>(story); });
    }}};
};

TEST_F(ContainerEndsTest, ATankThatIsShownWhenItIsSold) {
    Aquarium& tank = tests::OwnTank(stage.Game());
    tank.WorkOnContainer();
    EXPECT_THAT(Heard(), ElementsAre("UI shows", "twin shows"));
    ASSERT_EQ(stage.Game().Aquariums().Sell(&tank).Value(), SellResults::Success);
    stage.Play(0.5);
    // The story is read after the sale and the play together, so this fixes the order but not the
    // moment at which the twin ends.
    EXPECT_THAT(Heard(), ElementsAre("UI stops", "twin stops", "twin ends"));
}

// The UI is notified first, then the twin. A removed item is destroyed last.
TEST_F(ContainerEndsTest, ChangesOfAListAreToldInOrder) {
    Aquarium& tank = tests::OwnTank(stage.Game());
    // Returns a plain pointer, which stays valid after the local one is gone because the list
    // keeps the decoration.
    const auto add = [&] {
        DecorationCreationData data;
        data.Prototype = Identifier("dpd1");
        auto decoration = DecorationCreationParameters(data).Create(stage.Game(), IGfxGameCreationUseCases::Standard);
        decoration->Gfx();
        EXPECT_EQ(tank.Decorations().Add(decoration), AddResults::Success);
        return decoration.get();
    };
    add(); // the tank isn't shown and has no twin yet, so nobody is notified
    EXPECT_THAT(Heard(), ElementsAre());
    tank.WorkOnContainer();
    Heard();
    Decoration* const second = add();
    EXPECT_THAT(Heard(), ElementsAre("UI: added", "twin: added"));
    // The second decoration changes places with the first. One move is thus told twice to each
    // listener, and both hear of the swap before either hears of the move.
    tank.Decorations().MoveLeft(second);
    EXPECT_THAT(Heard(), ElementsAre("UI: swapped", "twin: swapped", "UI: moved left", "twin: moved left"));
    // The decoration is destroyed within this call, without a frame in between, so the pointer
    // must not be used afterwards.
    tank.Decorations().Remove(second);
    EXPECT_THAT(Heard(), ElementsAre("UI: removed", "twin: removed", "decoration ends"));
    // The first decoration is still there, so the list holds two when it is cleared.
    add();
    Heard();
    tank.Decorations().Clear();
    EXPECT_THAT(Heard(), ElementsAre("UI: cleared of 2", "twin: cleared of 2", "decoration ends", "decoration ends"));
    // The UI follows the tank only while it is shown. The twin outlives this, as the tank is still
    // owned, and goes on hearing of changes.
    tank.StopWorkingOnContainer();
    Heard();
    add();
    EXPECT_THAT(Heard(), ElementsAre("twin: added"));
}

TEST_F(ContainerEndsTest, ADeepHabitatThatIsShownWhenItIsSold) {
    Habitats& habitats = stage.Game().Habitats();
    HabitatPrototype& deep = *habitats.GetTheOnePrototype(ILogicHabitatPrototypeHabitatTypes::OceanDeep);
    const auto habitat = deep.GetDefaultCreationParameters().Create(stage.Game());
    // Puts the habitat into the game's list without a purchase, so that the sale finds it. The
    // test keeps its own pointer, so the twin's end doesn't depend on the last owner letting go.
    habitats.Items().Restore(habitat);
    habitat->WorkOnContainer();
    EXPECT_THAT(Heard(), ElementsAre("UI shows", "twin shows"));
    ASSERT_EQ(habitats.Sell(habitat.get()).Value(), SellResults::Success);
    stage.Play(0.5);
    EXPECT_THAT(Heard(), ElementsAre("UI stops", "twin stops", "twin ends"));
}

TEST_F(ContainerEndsTest, AMissionsHabitatThatIsLeftOrShownAsTheGameEnds) {
    MainMissionTimeBased& mission = *stage.Game().Missions()->MainMissionsTimeBased()[0];
    mission.Play();
    EXPECT_THAT(Heard(), ElementsAre("UI shows", "twin shows"));
    mission.Stop();
    EXPECT_THAT(Heard(), ElementsAre("UI stops", "twin stops"));
    stage.Play(0.5);
    EXPECT_THAT(Heard(), ElementsAre("twin ends"));
    // The first twin has ended, so playing again creates a new one.
    mission.Play();
    Heard();
    stage.Game().Missions()->MainMissionsTimeBased()[1]->Play(); // replaces the first mission
    EXPECT_THAT(Heard(), ElementsAre("UI stops", "twin stops", "UI shows", "twin shows"));
    stage.Game().StopPlayingGame(); // before the first mission's habitat has ended
    // The first line is the end of the first mission's twin, which was still pending. The second
    // is the other mission's twin, which is stopped here but ends only with the game.
    EXPECT_THAT(Heard(), ElementsAre("twin ends", "twin stops"));
    stage.Game().DestroyGame();
    EXPECT_THAT(Heard(), ElementsAre("twin ends"));
}

TEST_F(ContainerEndsTest, AVisitedTankThatIsLeft) {
    Visit();
    EXPECT_THAT(Heard(), ElementsAre("UI shows", "twin shows"));
    Aquarium& own = tests::OwnTank(stage.Game());
    own.WorkOnContainer(); // replaces the visited tank
    EXPECT_THAT(Heard(), ElementsAre("UI stops", "twin stops", "UI shows", "twin shows"));
    stage.Play(0.5);
    // Only the visited tank ends. The player's own tank is still shown and keeps its twin.
    EXPECT_THAT(Heard(), ElementsAre("twin ends"));
}

TEST_F(ContainerEndsTest, AVisitedTankThatIsShownAgainAndLeftInOneFrame) {
    Visit();
    // Keeps the tank alive for the whole test, so it can still be used after it has been left.
    const auto tank = Hold(stage.Game().AquariumWorkingOn());
    tank->StopWorkingOnContainer();
    // Showing the tank again before the next frame has to cancel the end that leaving it set up.
    tank->WorkOnContainer();
    stage.Play(0.5);
    EXPECT_EQ(stage.Game().AquariumWorkingOn(), tank.get());
    tank->StopWorkingOnContainer();
    tank->WorkOnContainer();
    // Left twice within one frame, yet the twin may end only once.
    tank->StopWorkingOnContainer();
    Heard();
    stage.Play(0.5);
    EXPECT_THAT(Heard(), ElementsAre("twin ends"));
}

TEST_F(ContainerEndsTest, AVisitedTankThatIsLeftAsTheGameStops) {
    Visit();
    Heard();
    stage.Game().AquariumWorkingOn()->StopWorkingOnContainer();
    EXPECT_THAT(Heard(), ElementsAre("UI stops", "twin stops"));
    // Stopping the game carries out the pending end at once, without another frame.
    stage.Game().StopPlayingGame();
    EXPECT_THAT(Heard(), ElementsAre("twin ends"));
}

} // namespace
} // namespace kt7
