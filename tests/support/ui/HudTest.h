#pragma once

#include "contracts/screen/GameUIModes.h"
#include "contracts/screen/HudTypes.h"
#include "support/ui/WindowedCareer.h"

#include <gtest/gtest.h>

#include <memory>
#include <string>
#include <string_view>

namespace kt7 {
class Aquarium;
class ContainerBase;
class IGameSessionManagerIUIData;
class MainMissionBase;
enum class IMainMissionTypes : int32_t;
} // namespace kt7

namespace tests {

// For tests of the controls over tanks and habitats. The player has finished the tutorial.
class HudTest : public testing::Test {
protected:
    explicit HudTest(const WindowedCareer::Settings& settings = {});
    ~HudTest() override;

    void Play(double seconds) { career.Play(seconds, 20); }
    void Enter(kt7::ContainerBase& place); // waits until the place is shown
    void Request(kt7::GameUIModes mode);
    kt7::MainMissionBase& Begin(kt7::IMainMissionTypes type);
    void CloseWindows();
    // Creates a tank of the player's with this many adult fish.
    kt7::Aquarium& TankWithFish(int count);

    std::string Seen(); // the names of all visible controls, each followed by a space
    bool IsShown(std::string_view name);
    platform::SceneObject& Node(std::string_view name); // throws if no visible node has this name
    int ShownHuds();
    // Clicks the button on the control with this name, even if something covers it.
    void Press(std::string_view name, double seconds = 0.2);
    void Toggle(std::string_view name);

    kt7::GameReal& Game() { return career.stage.Game(); }
    kt7::IGameSessionManagerIUIData& Session();
    kt7::HudTypes Current();
    platform::SceneObject& Canvas();

    WindowedCareer career;
};

} // namespace tests
