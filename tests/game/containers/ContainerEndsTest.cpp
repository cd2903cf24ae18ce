#include "game/containers/aquariums/SpecialAquariums.h"
#include "game/core/StartUp.h"
#include "game/headless/ConnectionToGfxDummy.h"
#include "game/headless/GfxContainerDummies.h"
#include "game/headless/GfxGameDummy.h"
#include "game/headless/GfxGamePrototypeDummy.h"
#include "game/standins/GameSessionManagerStandIn.h"
#include "support/game/OwnedTank.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <string>
#include <utility>
#include <vector>

namespace kt7 {
namespace {

using testing::ElementsAre;
using Story = std::vector<std::string>;

// The graphics side of a career whose aquariums write down what they are told.
struct HearingAquarium final : GfxAquariumDummy {
    HearingAquarium(Story& heard, ConnectionToGfxDummy& connection, ILogicAquarium& aquarium,
                    std::span<const uint8_t> data)
        : GfxAquariumDummy(connection, aquarium, data), story(heard) {}
    void WorkOnContainer() override { story.push_back("twin shows"); }
    void StopWorkingOnContainerOrPlayingGame() override { story.push_back("twin stops"); }
    void DestroyContainerOrGame() override { story.push_back("twin ends"); }
    Story& story;
};
struct HearingGame final : GfxGameRealDummy {
    HearingGame(Story& heard, GfxGamePrototypeDummy& catalogue, std::span<const uint8_t> data)
        : GfxGameRealDummy(catalogue, data), story(heard), connection(catalogue.Connection()) {}
    std::unique_ptr<IGfxAquarium> CreateNewAquarium(ILogicAquarium& aquarium, std::span<const uint8_t> data) override {
        return std::make_unique<HearingAquarium>(story, connection, aquarium, data);
    }
    Story& story;
    ConnectionToGfxDummy& connection;
};
struct HearingCatalogue final : GfxGameRealPrototypeDummy {
    HearingCatalogue(Story& heard, ConnectionToGfxDummy& connection)
        : GfxGameRealPrototypeDummy(connection), story(heard) {}
    std::unique_ptr<IGfxGameReal> CreateGame(ILogicGameReal&, std::span<const uint8_t> data) override {
        return std::make_unique<HearingGame>(story, *this, data);
    }
    Story& story;
};
struct HearingInfrastructure final : ConnectionToGfxDummyInfrastructureImpl {
    HearingInfrastructure(Story& heard, ConnectionToGfxDummy& connection)
        : ConnectionToGfxDummyInfrastructureImpl(connection), story(heard), dummy(connection) {}
    std::shared_ptr<IGfxGameRealPrototype> GetGameRealPrototype() override {
        return std::make_shared<HearingCatalogue>(story, dummy);
    }
    Story& story;
    ConnectionToGfxDummy& dummy;
};
struct HearingGraphics final : ManagerBase<IConnectionToGfx> {
    explicit HearingGraphics(Story& heard) : infrastructure(heard, dummy) {}
    IConnectionToGfxIInfrastructure& Infrastructure() override { return infrastructure; }
    IConnectionToGfxIInteractions& Interactions() override { return dummy.Interactions(); }
    IConnectionToGfxIUI& UI() override { return dummy.UI(); }
    IConnectionToGfxIGlobalSettings& GlobalSettings() override { return dummy.GlobalSettings(); }
    void InjectConnectionFromGfx(IConnectionFromGfx&) override {}
    ConnectionToGfxDummy dummy;
    HearingInfrastructure infrastructure;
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
        startUp.Use<IConnectionToGfx>([this] { return std::make_shared<HearingGraphics>(story); });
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

TEST_F(ContainerEndsTest, AVisitedTankThatIsLeft) {
    Visit();
    EXPECT_THAT(Heard(), ElementsAre("UI shows", "twin shows"));
    Aquarium& own = tests::OwnTank(stage.Game());
    own.WorkOnContainer(); // another one takes its place
    EXPECT_THAT(Heard(), ElementsAre("UI stops", "twin stops", "UI shows", "twin shows"));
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
