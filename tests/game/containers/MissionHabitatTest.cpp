/*
 * Dives in the habitats of the time-based missions and in one of the player's own, and checks
 * which events follow a catch or a removed piece of garbage. The fixture listens to the general
 * and the mission form of both events and notes their names in order. A mission has to be played
 * before its habitat can be found as the current one, and is stopped before the next begins.
 */
#include "game/containers/habitats/MissionHabitat.h"

#include "contracts/creatures/CatchCreature.h"
#include "contracts/gfx/GfxInteractions.h"
#include "contracts/missions/MissionResults.h"
#include "contracts/screen/GameUIModes.h"
#include "contracts/screen/Screenshots.h"
#include "core/events/IEventManager.h"
#include "game/containers/habitats/Habitats.h"
#include "game/core/GameContextImpl.h"
#include "game/creatures/Creature.h"
#include "game/missions/Missions.h"
#include "game/missions/main/MainMissionTimeBased.h"
#include "game/modes/GameReal.h"
#include "support/game/CareerStage.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <string>
#include <utility>
#include <vector>

namespace kt7 {
namespace {

using Kinds = IMainMissionTimeBasedTimeBasedTypes;
using HabitatTypes = ILogicHabitatPrototypeHabitatTypes;
using testing::ElementsAre, testing::IsEmpty;

class MissionHabitatTest : public testing::Test {
protected:
    MissionHabitatTest() {
        Follow<CatchCreatureResult>("E_CREATURE_CAUGHT");
        Follow<HabitatMissionCatchResult>("E_CREATURE_CAUGHT_MISSION");
        Follow<CleanGarbageResult>("E_GARBAGE_CLEANED");
        Follow<HabitatMissionCleanResult>("E_GARBAGE_CLEANED_MISSION");
    }
    template <class T>
    void Follow(const char* event) {
        // Only the name is noted, not the result. The pointer to it may be kept because the names
        // are string literals, which live as long as the program.
        const Action<T> hear = Fn([this, event](const T&) { heard.push_back(event); });
        stage.Context().EventManager()->AddListener(event, hear);
    }
    // Reports a caught creature and a removed piece of garbage, and returns the events that follow.
    std::vector<std::string> Dive(Habitat& habitat, ILogicCreature* caught, bool removed) {
        habitat.ReportCreatureCaught(GfxCatchCreatureResult{caught, &habitat});
        habitat.ReportGarbageCleaned(GfxCleanGarbageResult{removed});
        stage.Frame();
        // Hands over the list and leaves it empty, so the next dive doesn't see these events
        // again.
        return std::exchange(heard, {});
    }

    // Declared before the stage and so destroyed after it: the listeners write into this list,
    // which must exist as long as they can be called.
    std::vector<std::string> heard;
    tests::CareerStage stage;
};

TEST_F(MissionHabitatTest, MissionsJudgeWhatTheyAskFor) {
    struct Case {
        Kinds Kind;
        HabitatTypes Habitat;
        GameUIModes Mode;
        const char *Caught, *Cleaned;
    };
    // The order must follow the values of Kinds, because the loop uses the kind of a mission as
    // index. A mission replaces only the event it judges: catching changes the first, cleaning the
    // second, and taking pictures neither.
    const Case cases[] = {{Kinds::TakePicture, HabitatTypes::Mission_Photo, GameUIModes::HabitatMissionPhoto,
                           "E_CREATURE_CAUGHT", "E_GARBAGE_CLEANED"},
                          {Kinds::Catch, HabitatTypes::Mission_Catch, GameUIModes::HabitatMissionCatch,
                           "E_CREATURE_CAUGHT_MISSION", "E_GARBAGE_CLEANED"},
                          {Kinds::Clean, HabitatTypes::Mission_Clean, GameUIModes::HabitatMissionClean,
                           "E_CREATURE_CAUGHT", "E_GARBAGE_CLEANED_MISSION"}};
    const auto& missions = stage.Game().Missions()->MainMissionsTimeBased();
    ASSERT_EQ(missions.size(), std::size(cases));
    for (MainMissionTimeBased* const mission : missions) {
        const Case& c = cases[static_cast<size_t>(mission->TypeTimeBased())];
        SCOPED_TRACE(c.Caught);
        mission->Play();
        EXPECT_GT(mission->AllowedTimeInSeconds(), 0);
        auto* const habitat = dynamic_cast<MissionHabitatTimeBased*>(stage.Game().HabitatWorkingOn());
        ASSERT_TRUE(habitat);
        EXPECT_EQ(habitat->Prototype()->HabitatType(), c.Habitat);
        EXPECT_EQ(habitat->GameUIMode(), c.Mode);
        // Holds for all three kinds, not only for the mission about pictures.
        EXPECT_EQ(habitat->CanGetScreenshot(ScreenshotUseCases::HabitatMissionPhoto).Value(),
                  GetScreenshotResults::Success);
        // Stops the test before Item(0) is asked for in an empty habitat.
        ASSERT_GT(habitat->Creatures().Count(), 0);
        EXPECT_THAT(Dive(*habitat, habitat->Creatures().Item(0), true), ElementsAre(c.Caught, c.Cleaned));
        // No creature and no removed garbage: neither report may cause an event.
        EXPECT_THAT(Dive(*habitat, nullptr, false), IsEmpty());
        mission->Stop();
        EXPECT_EQ(stage.Game().HabitatWorkingOn(), nullptr);
    }
    // Habitats of missions are current while they are played but never join the player's own,
    // which are still the eight of a new game.
    EXPECT_EQ(stage.Game().Habitats().Count(), 8);
}

TEST_F(MissionHabitatTest, OtherHabitatsJudgeNothing) {
    Habitat& reef = *stage.Game().Habitats().TheItems()[0];
    // The picture for a mission is refused outside missions, while the ordinary picture of the
    // same habitat is allowed.
    EXPECT_EQ(reef.CanGetScreenshot(ScreenshotUseCases::HabitatMissionPhoto).Value(),
              GetScreenshotResults::ErrorCurrentlyNotAllowed);
    EXPECT_EQ(reef.CanGetScreenshot(ScreenshotUseCases::HabitatPhoto).Value(), GetScreenshotResults::Success);
    ILogicCreature* const caught = reef.Creatures().Item(0);
    // Without a mission both events keep their general form, as in the mission about pictures.
    EXPECT_THAT(Dive(reef, caught, true), ElementsAre("E_CREATURE_CAUGHT", "E_GARBAGE_CLEANED"));
    while (reef.Creatures().Count() > 0) reef.Creatures().Remove(reef.Creatures().TheItems()[0].get());
    // The creature had left the habitat before it was caught.
    EXPECT_THAT(Dive(reef, caught, true), ElementsAre("E_GARBAGE_CLEANED"));
}

} // namespace
} // namespace kt7
