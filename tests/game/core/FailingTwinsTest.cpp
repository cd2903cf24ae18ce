/*
 * Makes the creation of a chosen container's graphics twin throw and checks what the career keeps.
 * The fixture wraps the functions that make twins, and they compare each container's name with a
 * field that the tests change between restarts. A test breaks one container, restarts, looks at
 * the remaining game, then clears the name and restarts again to see whether the container
 * returns.
 */
#include "game/containers/habitats/Habitats.h"
#include "game/core/StartUp.h"
#include "game/creatures/Creature.h"
#include "support/game/OwnedTank.h"
#include "support/game/ScriptedGraphics.h"
#include "support/platform/RecordingLog.h"

#include <gtest/gtest.h>

namespace kt7 {
namespace {

class FailingTwinsTest : public testing::Test {
protected:
    static std::string NameOf(ILogicAquarium& aquarium) { return aquarium.GivenName(); }
    // A habitat goes by the name of its type, so habitats of one type would fail together.
    static std::string NameOf(ILogicHabitat& habitat) {
        return platform::EnumName(habitat.HabitatPrototype()->HabitatType());
    }
    // Sorted, so that lists from before and after a restart can be compared whatever the order of
    // the containers.
    std::vector<std::string> Habitats() {
        std::vector<std::string> names;
        for (const auto& habitat : stage.Game().Habitats().TheItems()) names.push_back(NameOf(*habitat));
        std::ranges::sort(names);
        return names;
    }

    std::string broken = "nobody"; // name of the container whose twin can't be created
    tests::RecordingLog log;
    // Declared after `broken`, because members are initialized in this order and the functions set
    // up here read that name.
    tests::CareerStage stage{{.Configure = [this](StartUp& startUp) {
        startUp.Use<IConnectionToGfx>([this] {
            const auto graphics = std::make_shared<tests::ScriptedGraphics>();
            // Keeps a copy of the original function and reads `broken` at each call, so a new name
            // takes effect with the next twin that is made. The generic parameters let it serve
            // both aquariums and habitats.
            const auto unlessBroken = [this](auto make) {
                return [this, make](ConnectionToGfxDummy& connection, auto& container, std::span<const uint8_t> data) {
                    if (NameOf(container) == broken) throw std::runtime_error("no twin");
                    return make(connection, container, data);
                };
            };
            graphics->makeAquarium = unlessBroken(graphics->makeAquarium);
            graphics->makeHabitat = unlessBroken(graphics->makeHabitat);
            return graphics;
        });
    }}};
};

TEST_F(FailingTwinsTest, CostNothingButTheirContainerForNow) {
    // This reference and `creatures` belong to the game before the restart, so they are used only
    // above the loop.
    const auto& habitats = stage.Game().Habitats().TheItems();
    habitats[2]->WorkOnContainer();
    const std::string workedOn = NameOf(*habitats[2]);
    const std::vector<std::string> all = Habitats();

    broken = NameOf(*habitats[0]);
    // The game adds the missing creature when it starts. For that it needs the twin of the habitat.
    auto& creatures = habitats[0]->Creatures();
    creatures.Remove(creatures.TheItems()[0].get());
    for (int i = 0; i < 2; ++i) { // twice, as the second save must also keep the record of the broken habitat
        stage.Restart();
        EXPECT_EQ(stage.Game().Habitats().Count(), 7);
        ASSERT_TRUE(stage.Game().HabitatWorkingOn());
        EXPECT_EQ(NameOf(*stage.Game().HabitatWorkingOn()), workedOn);
    }
    EXPECT_TRUE(log.Has("no twin"));
    broken = "nobody";
    stage.Restart();
    // The habitat is back, so its record outlasted both restarts without a twin.
    EXPECT_EQ(Habitats(), all);
}

TEST_F(FailingTwinsTest, TheCareerStartsWithoutTheTankThatWasShown) {
    Aquarium& tank = tests::OwnTank(stage.Game());
    // The name must be set before the restart, as the tank is recognized by it when its twin is
    // made.
    tank.SetGivenName("Broken");
    tank.WorkOnContainer();
    broken = "Broken";
    stage.Restart();
    EXPECT_EQ(stage.Game().ContainerWorkingOn().Get(), nullptr);
    EXPECT_EQ(stage.Game().Aquariums().Count(), 1);
    // The game must also run while no container is shown.
    stage.Play(2);
    broken = "nobody";
    stage.Restart();
    stage.Game().Aquariums().TheItems()[0]->WorkOnContainer();
    EXPECT_TRUE(stage.Game().AquariumWorkingOn());
}

} // namespace
} // namespace kt7
