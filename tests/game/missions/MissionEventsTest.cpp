/*
 * Reports purchases, sales, time in the water and won missions, and checks which achievements and
 * daily missions count them. A test first chooses the active daily missions, because those count
 * only while active, whereas achievements count at all times. The fixture keeps references to one
 * game and its missions for the whole test.
 */
#include "game/containers/aquariums/Aquarium.h"
#include "game/containers/habitats/Habitat.h"
#include "game/containers/habitats/Habitats.h"
#include "game/core/GameContextImpl.h"
#include "game/creatures/Creature.h"
#include "game/missions/Missions.h"
#include "game/missions/MissionsRecord.h"
#include "game/missions/achievements/AchievementMissions.h"
#include "game/missions/daily/DailyMissionBase.h"
#include "game/missions/main/MainMissionBase.h"
#include "game/standins/GameSessionManagerStandIn.h"
#include "support/game/OwnedTank.h"

#include <gtest/gtest.h>

#include <map>

namespace kt7 {
namespace {

using Achievements = IAchievementMissionTypes;
using Dailys = IDailyMissionTypes;
using MainTypes = IMainMissionTypes;

class MissionEventsTest : public testing::Test {
protected:
    // Takes the way of loading: the present data is mixed in again with only the list of active
    // missions replaced, so the numbers reached so far are kept. The list must not be empty, since
    // that would cause a new draw.
    void MakeCurrent(const std::vector<Dailys>& types) {
        MissionsCreationData data = missions.GetCreationData();
        data.ActiveDailys.clear();
        for (const Dailys type : types) data.ActiveDailys.push_back(static_cast<int32_t>(type));
        missions.MixInIgnoringUnknownEntries(data);
    }
    // Gives 0 for achievements without a whole number, as one test asks for every type. The
    // overload for daily missions casts to a reference and throws std::bad_cast instead.
    int Counted(Achievements type) {
        auto* const counter = dynamic_cast<AchievementMissionBaseWithIntNumber*>(missions.GetAchievementMission(type));
        return counter ? counter->TheActualNumber() : 0;
    }
    int Counted(Dailys type) {
        return dynamic_cast<DailyMissionBaseWithIntNumber&>(*missions.GetDailyMission(type)).TheActualNumber();
    }

    tests::CareerStage stage;
    // Has to stand after `stage`, because members are initialised in the order of their
    // declaration. The references hold only as long as the game isn't restarted.
    GameReal& game = stage.Game();
    Missions& missions = *game.Missions();
};

TEST_F(MissionEventsTest, OnlyPaidCreaturesAndGrownOnesCount) {
    Aquarium& tank = tests::OwnTank(game);
    const auto creature = [&](MaturityStates state) {
        return CreatureCreationParameters(tests::CreatureData(game, "cpd1", state)).Create(game, {});
    };
    const auto adult = creature(MaturityStates::Adult), young = creature(MaturityStates::Juvenile);
    const auto tradeAll = [&] {
        using Money = SimpleMonetaryValueStructBased;
        // Of these four purchases only the one for 5 coins counts, and of the two sales below only
        // that of the adult.
        for (const Money& price : {Money(Currencies::Coin, 5), Money::Free(), Money::WatchAd(), Money::NotApplicable()})
            missions.OnCreatureBought(*adult, tank, price);
        missions.OnCreatureSold(*adult, tank);
        missions.OnCreatureSold(*young, tank);
    };
    // The same trades run twice, first without the two daily missions being active, so the
    // achievements reach 2 and the daily missions only 1.
    MakeCurrent({Dailys::PlayForMinutes});
    tradeAll();
    MakeCurrent({Dailys::PurchaseCreatures, Dailys::SellCreatures});
    tradeAll();
    EXPECT_EQ(Counted(Achievements::PurchaseCreatures), 2);
    EXPECT_EQ(Counted(Achievements::SellCreatures), 2);
    EXPECT_EQ(Counted(Dailys::PurchaseCreatures), 1); // daily missions only count while they are active
    EXPECT_EQ(Counted(Dailys::SellCreatures), 1);
}

TEST_F(MissionEventsTest, TimeInTheWaterCountsWhileNothingCoversIt) {
    const auto dived = [this] {
        return dynamic_cast<AchievementMissionDiveForHours&>(
                   *missions.GetAchievementMission(Achievements::DiveForHours))
            .TheActualNumber();
    };
    auto& session = dynamic_cast<GameSessionManagerStandIn&>(*stage.Context().SessionManager());
    MakeCurrent({Dailys::DiveForMinutes});
    // A second at the player's own tank must not count as diving, which only happens in a habitat.
    game.WorkOnContainer(&tests::OwnTank(game));
    stage.Play(1);
    EXPECT_EQ(dived(), 0);
    game.WorkOnContainer(game.Habitats().TheItems()[0].get());
    stage.Play(1);
    // The habitat stays in use but is covered by a window, so only one of its two seconds counts.
    session.IsWindowOpen = true;
    stage.Play(1);
    EXPECT_NEAR(dived(), 1, 0.05);
    EXPECT_EQ(dynamic_cast<DailyMissionBaseWithFloatNumber&>(*missions.GetDailyMission(Dailys::DiveForMinutes))
                  .TheActualNumber(),
              dived());
}

TEST_F(MissionEventsTest, WonMissionsCountForTheirKindAndForAll) {
    // Lists which achievements rise by 1 for each kind of mission. Aquascapes don't count as won
    // main missions here, and the stage based kind raises nothing.
    const std::map<MainTypes, std::vector<Achievements>> expected = {
        {MainTypes::TakePictureTimeBased, {Achievements::TakeMissionPictures, Achievements::WinMainMissions}},
        {MainTypes::AquascapeLevelBased, {Achievements::FinishMissionAquascapes}},
        {MainTypes::CatchTimeBased, {Achievements::WinMainMissions}},
        {MainTypes::CleanTimeBased, {Achievements::CleanMissionHabitats, Achievements::WinMainMissions}},
        {MainTypes::EatCreatureStageBased, {}},
    };
    MakeCurrent({Dailys::WinMissionClean, Dailys::WinMainMissions});
    int won = 0;
    for (MainMissionBase* const mission : missions.MainMissions()) {
        SCOPED_TRACE(platform::EnumName(mission->Type()));
        std::map<Achievements, int> numbers;
        // Notes the numbers of all achievements, so that one which rises without being expected is
        // found too.
        for (const Achievements type : platform::EnumValues<Achievements>()) numbers[type] = Counted(type);
        for (const Achievements type : expected.at(mission->Type())) ++numbers[type];
        missions.OnClaimed(*mission);
        for (const auto& [type, number] : numbers) EXPECT_EQ(Counted(type), number) << platform::EnumName(type);
        // Unlike the achievement of the same name, the daily mission counts each kind, also
        // aquascapes.
        EXPECT_EQ(Counted(Dailys::WinMainMissions), ++won);
    }
    EXPECT_EQ(Counted(Dailys::WinMissionClean), 1);
    EXPECT_EQ(Counted(Dailys::WinMissionCatch), 0); // not active today
}

} // namespace
} // namespace kt7
