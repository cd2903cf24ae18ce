/*
 * Tests the connection through which the graphics side reaches the game: its overlay, its
 * messages, the diver's skills and the creation of content. A career stage supplies the managers
 * and a running game, and the tests let its time pass where the overlay depends on it. Several
 * tests replace or destroy what the connection refers to, since it lives longer than single
 * containers and careers.
 */
#include "game/connection/ConnectionFromGfxManager.h"

#include "contracts/containers/AquariumTypes.h"
#include "contracts/water/WaterTypes.h"
#include "core/managers/IInjectionManager.h"
#include "core/persistence/BytePersister.h"
#include "game/containers/aquariums/Aquarium.h"
#include "game/containers/aquariums/AquariumRecord.h"
#include "game/core/GameHost.h"
#include "game/core/TypedItemPersisted.h"
#include "game/missions/main/MainMissionDefinitions.h"
#include "game/modes/GameReal.h"
#include "game/modes/GameSandbox.h"
#include "game/modes/GameSandboxRecord.h"
#include "game/skills/DiverSkills.h"
#include "game/skills/Skills.h"
#include "game/standins/UIManagerStandIn.h"
#include "support/game/CareerStage.h"
#include "support/game/OwnedTank.h"
#include "support/platform/RecordingLog.h"

#include <gtest/gtest.h>

#include <string>
#include <vector>

namespace kt7 {
namespace {

// Satisfies the constructor of a manager that a test builds by hand; nothing is shown or counted.
class NoOverlay final : public IPleaseWait {
public:
    void Show() override {}
    void Hide() override {}
};

// The stage must be declared before the connection, because members are initialized in the order
// of their declaration and the connection is fetched from the stage. The cast is to a reference,
// so a manager of another class throws at once instead of giving null.
class ConnectionFromGfxTest : public testing::Test {
protected:
    NoOverlay overlay;
    tests::CareerStage stage;
    ConnectionFromGfxManager& connection =
        dynamic_cast<ConnectionFromGfxManager&>(*stage.Managers().Get<IConnectionFromGfxManager>());
};

TEST_F(ConnectionFromGfxTest, CoversTheScreenUntilTheLastOneIsDone) {
    stage.Play(2);
    IConnectionFromGfxIUI& ui = connection.UI();
    ASSERT_FALSE(ui.IsPleaseWaitOpen());
    {
        PleaseWaitTicket first(ui);
        PleaseWaitTicket second(ui);
        // The second Hide of the same ticket must not count, or it would use up the share of the
        // first ticket and uncover the screen too early.
        second.Hide();
        second.Hide();
        EXPECT_TRUE(stage.IsBuilding());
        // Moving hands over the duty to hide. The overlay stays open until the end of this block,
        // where the moved ticket is destroyed, and the emptied one must not hide a second time.
        PleaseWaitTicket moved = std::move(first);
        EXPECT_TRUE(ui.IsPleaseWaitOpen());
    }
    EXPECT_FALSE(ui.IsPleaseWaitOpen());
    EXPECT_FALSE(stage.IsBuilding());

    tests::RecordingLog log;
    // One call too many is logged and leaves the overlay closed. If the count fell below zero, the
    // next Show would have no effect.
    ui.HidePleaseWaitNeededToBeCalledAsOftenAsShowWasCalled();
    EXPECT_FALSE(ui.IsPleaseWaitOpen());
    EXPECT_EQ(log.Count("overlay"), 1);
}

TEST_F(ConnectionFromGfxTest, UncoversTheScreenAlsoForContainersThatAreGone) {
    stage.Play(2);
    GameReal& game = stage.Game();
    Aquarium& tank = tests::OwnTank(game);
    tank.WorkOnContainer();
    EXPECT_TRUE(stage.IsBuilding());
    stage.Play(0.5);
    {
        // This container is worked on half a second after the first one and is destroyed at once.
        // Nobody is left to report that it is done, yet the screen must be uncovered later.
        const auto gone = AquariumCreationParameters(tests::NewTankData(game)).Create(game);
        gone->WorkOnContainer();
        gone->StopWorkingOnContainer();
        gone->DestroyContainer();
    }
    stage.Play(0.7);
    // 1.2 seconds after the first container and 0.7 after the second the screen is still covered.
    // Half a second later, at 1.7 and 1.2, it must be free.
    EXPECT_TRUE(stage.IsBuilding());
    stage.Play(0.5);
    EXPECT_FALSE(stage.IsBuilding());
    EXPECT_FALSE(connection.UI().IsPleaseWaitOpen());
}

TEST_F(ConnectionFromGfxTest, TellsEachThingAgainOnceItsMessageIsClosed) {
    tests::RecordingLog log;
    for (int i = 1; i <= 2; ++i) {
        connection.UI().ShowInformation(IConnectionFromGfxIUIInformationTypes::ScatteredComplexityReached);
        EXPECT_EQ(log.Count("scattered.complexityreached"), i);
    }
}

TEST_F(ConnectionFromGfxTest, FollowsTheDiverOfTheCareerThatIsPlayed) {
    // The observable is fetched once and used to the end, as a listener would do. It has to stay
    // the same object while the careers behind it change.
    IObservableObject<float>& speed = connection.Skills().DiverFasterSwimMultiplier();
    EXPECT_EQ(speed.Get(), 1);
    stage.Game().Skills().DiverTurboDive().SetCurrentLevelOneBased(1);
    EXPECT_EQ(speed.Get(), 1.25f);

    const auto other = GameSandboxCreationParameters::CreateAsNew().Create(stage.Context(), GameHost::FILENAME_GAME);
    // This game is not the one being played, so stopping it must not cut the connection to the
    // current one: level 2 still arrives below as 1.5.
    connection.StopPlayingGame(*other);
    EXPECT_EQ(speed.Get(), 1.25f);
    stage.Game().Skills().DiverTurboDive().SetCurrentLevelOneBased(2);
    EXPECT_EQ(speed.Get(), 1.5f);

    stage.Host().RequestTakeOverAsMainGame(other, false);
    EXPECT_EQ(connection.CurrentGame(), other.get());
    // The career that takes over has not learned the skill, so the value falls back to 1 without
    // any change of a level.
    EXPECT_EQ(speed.Get(), 1);
    stage.Host().RequestStartNewGame();
    EXPECT_EQ(speed.Get(), 1);
    stage.Game().Skills().DiverTurboDive().SetCurrentLevelOneBased(1);
    EXPECT_EQ(speed.Get(), 1.25f);
}

TEST_F(ConnectionFromGfxTest, MakesAquariumsOutOfAuthoredBytes) {
    // The data is copied out, because the aquarium is a temporary of this statement.
    AquariumCreationData data =
        connection.ContentCreation()
            .CreateAquarium(ILogicAquariumPrototypeAquariumTypes::MissionAquascapeRect, IndividualWaterTypes::Fresh,
                            SimpleContainerSizeStructBased::CreateRect(20, 10, 10), Identifier("tank"))
            ->GetCreationParameters()
            ->CreationData;
    EXPECT_EQ(data.CleanlinessBetween0And1, 1);
    TypedItemPersisted item;
    item.Aquarium.emplace(data);
    item.DetermineType();
    const BytePersister persister({stage.Managers(), PersistableKey::OfContent()}, PersistenceOptions::ZipThenEncrypt);
    Bytes bytes = persister.SaveNoThrow(item, PersistenceSystems::LocalDisk).Value();

    // Content can be created from bytes without a game.
    ConnectionFromGfxManager idle(stage.UIContext(), overlay);
    idle.SetInjectionManagerCalledOnceOnly(&stage.Managers());
    const auto aquarium = idle.ContentCreation().CreateAquarium(bytes);
    ASSERT_TRUE(aquarium);
    const AquariumCreationData& read = aquarium->GetCreationParameters()->CreationData;
    EXPECT_EQ(read.Prototype, data.Prototype);
    EXPECT_EQ(read.ContainerSize, data.ContainerSize);
    EXPECT_EQ(read.IdOrNoneForCreateNew, Identifier("tank"));
    {
        tests::RecordingLog log;
        // Without a game the kind cannot be looked up, so no creature is added and the log names
        // the id once.
        aquarium->AddCreatureCreatesGarbage(Identifier("cpd1"), MaturityStates::Adult);
        EXPECT_TRUE(aquarium->GetCreationParameters()->CreationData.Creatures.empty());
        EXPECT_EQ(log.Count("cpd1"), 1);
    }

    const auto here = connection.ContentCreation().CreateAquarium(bytes);
    here->AddCreatureCreatesGarbage(Identifier("cpd1"), MaturityStates::Adult);
    here->AddCreatureCreatesGarbage(Identifier("cpd4"), MaturityStates::Juvenile);
    const std::vector<CreatureCreationData>& creatures = here->GetCreationParameters()->CreationData.Creatures;
    ASSERT_EQ(creatures.size(), 2u);
    EXPECT_EQ(creatures[0].Prototype, Identifier("cpd1"));
    // The maturity decides the starting values: an adult has the size 1 and may breed after a
    // wait, a juvenile starts at 0 and cannot breed.
    EXPECT_EQ(creatures[0].VirtualSizeBetween0And1, 1);
    EXPECT_EQ(creatures[0].BreedState, BreedStates::CanBreedWaitingNeeded);
    EXPECT_EQ(creatures[1].VirtualSizeBetween0And1, 0);
    EXPECT_EQ(creatures[1].BreedState, BreedStates::CannotBreed);
    EXPECT_EQ(creatures[1].FedBetween0AndMax, 1);

    // Bytes of another type of content, no bytes and bytes cut in half all give null instead of an
    // exception.
    EXPECT_FALSE(connection.ContentCreation().CreateHabitat(bytes));
    EXPECT_FALSE(connection.ContentCreation().CreateAquarium({}));
    bytes.resize(bytes.size() / 2);
    EXPECT_FALSE(connection.ContentCreation().CreateAquarium(bytes));
}

TEST_F(ConnectionFromGfxTest, GivesEachHabitatMissionAPlaceWithCreatures) {
    for (const auto& definition : stage.Game().GetMissionDefinitionsTimeBased()) {
        // A definition of another class throws here and fails the test, so every time-based
        // mission must be one with a habitat.
        const auto& mission = dynamic_cast<MainMissionTimeBasedHabitatDefinition&>(*definition);
        const auto habitat = mission.GetNewHabitatCreationParameters(0);
        ASSERT_TRUE(habitat) << mission.Id.Id();
        EXPECT_GE(habitat->CreationData.Creatures.size(), 4u);
        EXPECT_EQ(habitat->CreationData.Creatures.front().Prototype, Identifier("cpd1"));
    }
}

} // namespace
} // namespace kt7
