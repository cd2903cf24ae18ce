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

// A player who knows everything, over the controls of his tanks and dives.
class HudTest : public testing::Test {
protected:
    explicit HudTest(const WindowedCareer::Settings& settings = {});
    ~HudTest() override;

    void Play(double seconds) { career.Play(seconds, 20); }
    void Enter(kt7::ContainerBase& place); // it is there when this returns
    void Request(kt7::GameUIModes mode);
    kt7::MainMissionBase& Begin(kt7::IMainMissionTypes type);
    void CloseWindows();
    // A tank of the player's with so many adult fish.
    kt7::Aquarium& TankWithFish(int count);

    std::string Seen(); // the names of the controls that can be seen
    bool IsShown(std::string_view name);
    platform::SceneObject& Node(std::string_view name); // one that is shown now
    int ShownHuds();
    // On the control with this name, wherever it lies.
    void Press(std::string_view name, double seconds = 0.2);
    void Toggle(std::string_view name);

    kt7::GameReal& Game() { return career.stage.Game(); }
    kt7::IGameSessionManagerIUIData& Session();
    kt7::HudTypes Current();
    platform::SceneObject& Canvas();

    WindowedCareer career;
};

} // namespace tests
