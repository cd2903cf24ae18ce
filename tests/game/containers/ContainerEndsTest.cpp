#include "game/containers/aquariums/SpecialAquariums.h"
#include "game/containers/habitats/Habitats.h"
#include "game/core/StartUp.h"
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

// A twin that writes down what it is told.
template <class TTwin, class TLogic>
struct Hearing final : TTwin {
    Hearing(Story& heard, ConnectionToGfxDummy& connection, TLogic& container, std::span<const uint8_t> data)
        : TTwin(connection, container, data), story(heard) {}
    void WorkOnContainer() override { story.push_back("twin shows"); }
    void StopWorkingOnContainerOrPlayingGame() override { story.push_back("twin stops"); }
    void DestroyContainerOrGame() override { story.push_back("twin ends"); }
    Story& story;
};
struct HearingSession final : GameSessionManagerStandIn {
    explicit HearingSession(Story& heard) : story(heard) {}
    void WorkOnContainer(ContainerBase& container) override {
        story.push_back("UI shows");
        GameSessionManagerStandIn::WorkOnContainer(container);
    }
    void StopWorkingOnContainer(ContainerBase& container) override {
        story.push_back("UI stops");
        GameSessionManagerStandIn::StopWorkingOnContainer(container);
    }
    Story& story;
};

// Those that every game has.
bool IsShallow(ILogicHabitatPrototype& prototype) {
    return HabitatAbstractedTypeExtensions::AlwaysAddAutomatically(
        HabitatTypeExtensions::GetAbstractedType(prototype.HabitatType()));
}

class ContainerEndsTest : public testing::Test {
protected:
    Story Heard() { return std::exchange(story, {}); }
    // Shown, and held by the game alone.
    void Visit() {
        auto tank = AquariumCreationParameters(tests::NewTankData(stage.Game())).CreateForPublished(stage.Game(), {});
        tank->AsAquarium().RemoteControl().SetAutoDestroyAfterStopWorkingOn(true);
        tank->AsAquarium().WorkOnContainer();
    }

    Story story;
    tests::CareerStage stage{{.Configure = [this](StartUp& startUp) {
        startUp.Use<IConnectionToGfx>([this] {
            const auto graphics = std::make_shared<tests::ScriptedGraphics>();
            graphics->makeAquarium = [this](auto&&... creation) {
                return std::make_unique<Hearing<GfxAquariumDummy, ILogicAquarium>>(story, creation...);
            };
            graphics->makeHabitat = [this](auto& connection, auto& habitat, auto data) -> std::unique_ptr<IGfxHabitat> {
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
    stage.Play(0.1);
    EXPECT_THAT(Heard(), ElementsAre("UI stops", "twin stops", "twin ends"));
}

TEST_F(ContainerEndsTest, ADeepHabitatThatIsShownWhenItIsSold) {
    Habitats& habitats = stage.Game().Habitats();
    HabitatPrototype& deep = *habitats.GetTheOnePrototype(ILogicHabitatPrototypeHabitatTypes::OceanDeep);
    const auto habitat = deep.GetDefaultCreationParameters().Create(stage.Game());
    habitats.Items().Restore(habitat);
    habitat->WorkOnContainer();
    EXPECT_THAT(Heard(), ElementsAre("UI shows", "twin shows"));
    ASSERT_EQ(habitats.Sell(habitat.get()).Value(), SellResults::Success);
    stage.Play(0.1);
    EXPECT_THAT(Heard(), ElementsAre("UI stops", "twin stops", "twin ends"));
}

TEST_F(ContainerEndsTest, AMissionsHabitatThatIsLeftOrShownAsTheGameEnds) {
    MainMissionTimeBased& mission = *stage.Game().Missions()->MainMissionsTimeBased()[0];
    mission.Play();
    EXPECT_THAT(Heard(), ElementsAre("UI shows", "twin shows"));
    mission.Stop();
    EXPECT_THAT(Heard(), ElementsAre("UI stops", "twin stops", "twin ends"));
    mission.Play();
    Heard();
    stage.Game().StopPlayingGame();
    EXPECT_THAT(Heard(), ElementsAre("twin stops"));
    stage.Game().DestroyGame();
    EXPECT_THAT(Heard(), ElementsAre("twin ends"));
}

TEST_F(ContainerEndsTest, AVisitedTankThatIsLeft) {
    Visit();
    EXPECT_THAT(Heard(), ElementsAre("UI shows", "twin shows"));
    Aquarium& own = tests::OwnTank(stage.Game());
    own.WorkOnContainer(); // another one takes its place
    EXPECT_THAT(Heard(), ElementsAre("UI stops", "twin stops", "UI shows", "twin shows"));
    stage.Play(0.1);
    EXPECT_THAT(Heard(), ElementsAre("twin ends"));
}

TEST_F(ContainerEndsTest, AVisitedTankThatIsShownAgainAndLeftInOneFrame) {
    Visit();
    const auto tank = Hold(stage.Game().AquariumWorkingOn());
    tank->StopWorkingOnContainer();
    tank->WorkOnContainer();
    stage.Play(0.1);
    EXPECT_EQ(stage.Game().AquariumWorkingOn(), tank.get());
    tank->StopWorkingOnContainer();
    tank->WorkOnContainer();
    tank->StopWorkingOnContainer();
    Heard();
    stage.Play(0.1);
    EXPECT_THAT(Heard(), ElementsAre("twin ends"));
}

TEST_F(ContainerEndsTest, AVisitedTankThatIsLeftAsTheGameStops) {
    Visit();
    Heard();
    stage.Game().AquariumWorkingOn()->StopWorkingOnContainer();
    EXPECT_THAT(Heard(), ElementsAre("UI stops", "twin stops"));
    stage.Game().StopPlayingGame();
    EXPECT_THAT(Heard(), ElementsAre("twin ends"));
}

} // namespace
} // namespace kt7
