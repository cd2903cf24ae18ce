/*
 * Checks how the mini game without graphics bites while it is visited. The dummy twin reports its
 * bites to Arena, which takes the place of the game's logic and counts them, and the managers pass
 * the time. Each side knows the other, so a bite can end the visit that it belongs to.
 */
#include "contracts/containers/ILogicMiniGameContainer.h"
#include "contracts/gfx/GfxGameEnums.h"
#include "contracts/gfx/GfxInteractions.h"
#include "game/headless/ConnectionToGfxDummy.h"
#include "game/headless/GfxContainerDummies.h"
#include "support/core/CoreManagers.h"

#include <gtest/gtest.h>

#include <stdexcept>

using namespace kt7;

namespace {

// An arena that counts bites. All its other functions are unused here.
class Arena final : public ILogicMiniGameContainer {
public:
    // Runs inside the twin's own bite, so the twin must cope with being stopped before this call
    // returns. The bite is counted before the comparison: with endsAfter at 3, the third bite is
    // the last.
    void ReportCreatureEaten(const GfxEatCreatureResult& result) override {
        ++bites;
        energy += result.EnergyToAdd0_1;
        if (bites == endsAfter) twin->StopWorkingOnContainerOrPlayingGame();
    }

    // The count of bites is never negative, so -1 lets the visit go on without end.
    int bites = 0, endsAfter = -1;
    float energy = 0;
    IGfxMiniGameContainer* twin = nullptr;

    // clang-format off
    void ReportEatenMyself(const GfxEatCreatureEatenMySelfResult&) override {}
    IGfxMiniGameContainer* GfxOnlyUseIfReallyNeeded() override { return twin; }
    IGfxMiniGameContainer* GfxIfExistsOnlyUseIfReallyNeeded() override { return twin; }
    ILogicMiniGameContainerPrototype* MiniGameContainerPrototype() override { return nullptr; }
    // Functions that return a reference can't answer with null, so these throw if they are called
    // after all.
    ILogicVirtualStick& VirtualStick() override { throw std::logic_error("not asked"); }
    IObservableObject<uint32_t>& CurrentStage1Based() override { throw std::logic_error("not asked"); }
    uint32_t TimesCurrentStageReplayed() override { return 0; }
    ILogicContainerPrototype* Prototype() override { return nullptr; }
    IGfxGameCreationUseCases UseCase() const override { return IGfxGameCreationUseCases::MiniGameMission; }
    IContainerSize& ContainerSize() override { throw std::logic_error("not asked"); }
    IndividualWaterTypes CurrentWaterType() const override { return IndividualWaterTypes::Fresh; }
    int DefaultSortingRank() override { return 0; }
    std::string GivenName() const override { return {}; }
    IObservableObject<std::string>& GivenNameObservable() override { throw std::logic_error("not asked"); }
    IGivenNameManagerGivenNameTypes GivenNameType() const override { return IGivenNameManagerGivenNameTypes::Empty; }
    // clang-format on
};

class HeadlessFishEater : public testing::Test {
protected:
    HeadlessFishEater() {
        managers.injection.RegisterUnowned<IConnectionToGfx>(connection);
        // The arena is built before the twin, which needs it in its constructor, so the way back
        // can only be set here.
        arena.twin = &twin;
    }

    void Seconds(int seconds) {
        // A little more than a second each, so that rounding can't delay a bite to the next frame.
        // Even nine frames add only 0.09 seconds, too little for an extra bite.
        for (int i = 0; i < seconds; ++i) managers.Frame(1.01);
    }

    ConnectionToGfxDummy connection;
    Arena arena;
    GfxMiniGameContainerDummy twin{connection, arena, {}};
    tests::CoreManagers managers;
};

TEST_F(HeadlessFishEater, BitesOnceASecondWhileItIsShown) {
    twin.WorkOnContainer();
    Seconds(5);
    EXPECT_EQ(arena.bites, 5);
    // Each bite adds 0.1, so five make 0.5.
    EXPECT_NEAR(arena.energy, 0.5f, 0.001f);
    twin.StopWorkingOnContainerOrPlayingGame();
    // A second stop must change nothing.
    twin.StopWorkingOnContainerOrPlayingGame();
    Seconds(3);
    EXPECT_EQ(arena.bites, 5);
}

TEST_F(HeadlessFishEater, StopsWithTheBiteThatEndsTheVisit) {
    arena.endsAfter = 3;
    twin.WorkOnContainer();
    Seconds(9);
    EXPECT_EQ(arena.bites, 3);
}

TEST_F(HeadlessFishEater, NeverEatsTwiceAfterQuickVisits) {
    // If the stopped visits went on biting, four visits of four seconds would give up to 16 bites
    // instead of 4.
    for (int i = 0; i < 3; ++i) {
        twin.WorkOnContainer();
        twin.StopWorkingOnContainerOrPlayingGame();
    }
    twin.WorkOnContainer();
    Seconds(4);
    EXPECT_EQ(arena.bites, 4);
}

} // namespace
